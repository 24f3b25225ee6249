/*
 * Plays one clip of a track piece and fires its particles, sounds and camera shakes at set
 * moments. Created readies the audio sources and picks the clip state; Enabled poses the part at
 * its first frame and starts it unless something else is to do so. PlayAnimation, also called by
 * TrackTriggerAnimation, writes the events into the clip as marks that carry a name and a list
 * index. ClipEvent receives these and uses the index to look the event up again, so the event
 * lists must keep their order once the clip has been marked.
 */
namespace Zephyrine;

/// <summary>
/// A moving part of a piece, such as a falling tree. It holds the first frame of its clip until the runner comes, stumbles
/// on it, or, where nothing starts it, until the piece is shown. Dust, sounds and shakes come at moments of the clip.
/// </summary>
public sealed class TrackPieceAnimation : Component
{
    const string LogChannel = "TrackPieceAnimation";
    const string AnimEventName_FireParticles = "AnimEvent_FireParticles",
        AnimEventName_PlaySound = "AnimEvent_PlaySound",
        AnimEventName_PlayCameraShake = "AnimEvent_PlayCameraShake";
    const float UsualMinDistance = 1,
        UsualMaxDistance = 50;

    /// <summary>For a player without a clip.</summary>
    public Clip? replacementClip;

    /// <summary>Silent whenever the part is shown.</summary>
    public List<ParticleSystem> ParticleSystems = [];
    public List<KorvexAnimEventParticle> AnimParticleEvents = [];
    public List<KorvexAnimEventSound> AnimSoundEvents = [];
    public List<KorvexAnimEventCameraShake> AnimCameraShakeEvents = [];

    AnimationPlayer? _player;
    ClipState? _state;
    /// <summary>
    /// Never reset, because the marks stay in the clip: marking again each time the part is played
    /// would fire each event several times.
    /// </summary>
    bool _eventsMarked;

    string Who => $"Piece:{Object.Name} Animation:({_state?.Name})";

    protected override void Created()
    {
        PrepareEvents();
        _player = Object.Get<AnimationPlayer>();
        if (_player is { States.Count: 0 } && replacementClip is not null)
            _player.Add(replacementClip);
        // Only the first state is ever posed, played or marked; further clips of the player are
        // left alone.
        _state = _player is { States: [var first, ..] } ? first : null;
        if (_player is null || _state is not null)
            return;
        KorvexAssert.Resource($"Missing MainAnimationState in TrackPiece object {Object.Name}", KorvexAssert.Type.Always);
    }

    protected override void Enabled()
    {
        PoseAtFirstFrame();
        foreach (var system in ParticleSystems)
            StopAndClearParticleSystem(system);
        // A trigger on the same object starts the clip when it is set off, so the part must wait
        // in its pose.
        if (Object.Get<TrackTriggerAnimation>() is not null)
            return;
        if (
            _player is { PlayAutomatically: true }
            || Object.Get<TrackPieceCollisionInfo>() is not { } volume
            || volume.PlayAnimationAutomatically()
        )
            PlayAnimation(1);
    }

    void PoseAtFirstFrame()
    {
        if (_state is null)
            return;
        // The state must be enabled with full weight for Sample to apply its pose. It is disabled
        // again afterwards, so that the part rests there until it is played.
        _state.Enabled = true;
        _state.Time = 0;
        _state.Speed = 0;
        _state.Weight = 1;
        _player!.Sample();
        _state.Enabled = false;
    }

    /// <summary>Starts the clip, or lets it go on.</summary>
    /// <param name="speedFactor">1 is the clip's own speed.</param>
    public void PlayAnimation(float speedFactor)
    {
        if (_player is null || _state is null)
            return;
        // Set before the check below, so a clip that is already running only changes its speed and
        // does not start again. It also replaces the 0 left by PoseAtFirstFrame.
        _state.Speed = speedFactor;
        if (!_player.IsPlaying())
            _player.Play(_state.Name);
        if (_eventsMarked)
            return;
        _eventsMarked = true;
        Mark(AnimSoundEvents, AnimEventName_PlaySound);
        Mark(AnimParticleEvents, AnimEventName_FireParticles);
        Mark(AnimCameraShakeEvents, AnimEventName_PlayCameraShake);

        void Mark<T>(List<T> events, string name)
            where T : KorvexAnimEvent
        {
            // An event outside the clip is skipped, but the others keep their list index, which
            // ClipEvent relies on. In a clip of 2 seconds, events at 0.5, 2 and 1 leave marks with
            // the indices 0 and 2.
            for (int i = 0; i < events.Count; i++)
                if (events[i].Time >= 0 && events[i].Time < _state.Length)
                    _state.Clip.Mark(events[i].Time, name, i);
        }
    }

    void PrepareEvents()
    {
        foreach (var particles in AnimParticleEvents)
            particles.ParticleSystems.ForEach(StopAndClearParticleSystem);
        foreach (var sound in AnimSoundEvents)
        {
            // An event without a source gets one of its own on this object, fully spatial. It is
            // stored in the event, so that ClipEvent finds it there.
            var source = sound.SoundAudioSource ??= Object.Add(new AudioSource { SpatialBlend = 1 });
            // A distance of 0 counts as not set and gives the usual 1 or 50.
            source.MinDistance = sound.AudioMinDistance == 0 ? UsualMinDistance : sound.AudioMinDistance;
            source.MaxDistance = sound.AudioMaxDistance == 0 ? UsualMaxDistance : sound.AudioMaxDistance;
            (source.PlayOnStart, source.Clip) = (false, sound.SoundAudioClip ?? source.Clip);
        }
    }

    // Other parts may use the same clip with other events: an index that this part does not have is ignored.

    protected override void ClipEvent(string name, int value)
    {
        switch (name)
        {
            // Find returns null for an index out of range; the pattern then fails, and the event
            // does nothing beyond the warning.
            case AnimEventName_FireParticles when Find(AnimParticleEvents, value, "particle") is { } particles:
                foreach (var system in particles.ParticleSystems)
                {
                    if (!system.IsAlive())
                        continue;
                    // Puts the system at its beginning before it plays, so that each mark gives
                    // the same burst from the start.
                    system.Simulate(0);
                    system.Play();
                }
                break;
            case AnimEventName_PlaySound when Find(AnimSoundEvents, value, "sound") is { SoundAudioSource: { } source } sound:
                // One source may serve several sounds.
                source.Clip = sound.SoundAudioClip ?? source.Clip;
                if (source.Clip is null)
                    KorvexLog.Warn(
                        LogChannel,
                        "{0} Wanted to play sound for index:{1} but audio source has no clip to play, source is:{2}",
                        Who,
                        value,
                        source.Object.Name
                    );
                source.Volume = sound.AudioVolumeFactor;
                source.Play();
                break;
            case AnimEventName_PlayCameraShake when Find(AnimCameraShakeEvents, value, "camera shake") is { } shake:
                if (shake.ShakeParams is null)
                    KorvexLog.Warn(LogChannel, "{0} Wanted to play camera shake for index:{1} but ShakeParams doesn't exist", Who, value);
                else
                    ZPWorldInfo.RunnerGame.Live()?.Stage.TheCamera?.Shake(shake.ShakeParams);
                break;
        }
    }

    T? Find<T>(List<T> events, int index, string kind)
        where T : class
    {
        if (index >= 0 && index < events.Count)
            return events[index];
        KorvexLog.Warn(
            LogChannel,
            "{0} Invalid {1} index:{2} called in animation event callback, there are {3}",
            Who,
            kind,
            index,
            events.Count
        );
        return null;
    }

    /// <summary>Ends a system and what it has thrown out; the next play begins it anew.</summary>
    public static void StopAndClearParticleSystem(ParticleSystem? system)
    {
        // Callers may pass entries that are missing or already destroyed; these are passed over.
        if (!system.IsAlive())
            return;
        (system.PlaysOnStart, system.Emits) = (false, true);
        system.Stop(clears: true);
    }
}
