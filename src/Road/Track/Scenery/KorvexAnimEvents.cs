namespace Zephyrine;

/// <summary>Something that happens at a moment of a piece's animation.</summary>
public abstract class KorvexAnimEvent
{
    /// <summary>Seconds into the clip.</summary>
    public float Time;
}

public sealed class KorvexAnimEventParticle : KorvexAnimEvent
{
    public List<ParticleSystem> ParticleSystems = [];
}

public sealed class KorvexAnimEventSound : KorvexAnimEvent
{
    public Sound? SoundAudioClip;

    /// <summary>Metres; 0 takes the usual distance.</summary>
    public float AudioMinDistance = 1,
        AudioMaxDistance = 50;
    public float AudioVolumeFactor = 1;

    /// <summary>Plays the sound; the part gets one of its own when there is none.</summary>
    public AudioSource? SoundAudioSource;
}

public sealed class KorvexAnimEventCameraShake : KorvexAnimEvent
{
    public CameraShake? ShakeParams;
}
