/*
 * Starts a list of particle systems when the trigger goes off, each by its own chance and with an
 * optional sound. The systems are stopped and cleared when the piece is enabled and when the
 * trigger is disabled, so none carries on from an earlier use.
 */
namespace Zephyrine;

/// <summary>Lets particles fly, perhaps, and perhaps with a sound.</summary>
public sealed class TrackTriggerActivateParticles : TrackPieceTrigger
{
    public enum ParticleStartMode
    {
        StartAtBeginning,
        StartAtRandom,
    }

    public sealed class ParticleSystemInfo
    {
        public float ChanceToActivate = 1;
        public ParticleStartMode StartMode;
        public ParticleSystem? ParticleSys;
        public ParticleSoundInfo OptionalOneTimeSoundInfo;
    }

    public struct ParticleSoundInfo
    {
        public AudioSource? Source;
        public Sound? Clip;
        public float VolumeFactor,
            Pitch;
    }

    const float UsualDuration = 5;

    public List<ParticleSystemInfo> ParticleSystemInfos = [];

    protected override void Enabled() => DisableParticleSystems();

    protected override void OnDisableTrigger() => DisableParticleSystems();

    protected override void DoTrigger(float currentSpeed, float relSpeed) => PlayParticleSystem();

    public void PlayParticleSystem()
    {
        var random = World.Current.Random;
        foreach (var info in ParticleSystemInfos)
        {
            // NextSingle is at least 0 and below 1, so a chance of 1 always passes and 0 never
            // does. An entry that fails here loses its sound too.
            if (info.ParticleSys.Live() is not { Object.ActiveInHierarchy: true } system || random.NextSingle() >= info.ChanceToActivate)
                continue;
            // A random start runs the system ahead by part of its duration: a draw of 0.5 with a
            // duration of 4 begins at 2 seconds. Without a positive duration, UsualDuration is
            // used.
            system.Simulate(
                info.StartMode == ParticleStartMode.StartAtRandom
                    ? random.NextSingle() * (system.Duration > 0 ? system.Duration : UsualDuration)
                    : 0
            );
            system.Play();
            var sound = info.OptionalOneTimeSoundInfo;
            if (sound.Source.Live() is not { } source)
                continue;
            source.Loop = false;
            source.Clip = sound.Clip;
            source.Pitch = sound.Pitch;
            source.Volume = sound.VolumeFactor;
            source.Play();
        }
    }

    public void DisableParticleSystems()
    {
        foreach (var info in ParticleSystemInfos)
            TrackPieceAnimation.StopAndClearParticleSystem(info.ParticleSys);
    }
}
