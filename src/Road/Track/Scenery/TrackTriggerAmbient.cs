namespace Zephyrine;

/// <summary>Fades a sound of the surroundings in or out.</summary>
public abstract class TrackTriggerAmbient : TrackPieceTrigger
{
    public enum Type
    {
        Stop,
        Start,
    }

    public Type SoundType;
    public float Pitch = 1,
        Volume = 1;

    /// <summary>Seconds.</summary>
    public float FadeTime = 0.25f;

    bool _isOn;

    protected override void DoTrigger(float currentSpeed, float relSpeed) => Play(SoundType == Type.Start);

    /// <summary>On a branch that the runner did not take, only a sound that this trigger has started ends.</summary>
    protected override void OnDisableTrigger()
    {
        if (_isOn)
            Play(false);
    }

    /// <summary>The piece goes back to its pool, and the trigger may come again elsewhere.</summary>
    protected override void Disabled() => _isOn = false;

    void Play(bool on)
    {
        _isOn = on;
        if (AudioManager.Instance is { } audio)
            Play(audio, on);
    }

    protected abstract void Play(AudioManager audio, bool on);
}

/// <summary>The one sound that goes on from piece to piece.</summary>
public sealed class TrackTriggerAmbientPersistent : TrackTriggerAmbient
{
    public bool Loop;
    public Sound? Sound;
    protected override bool Lasts => true;

    /// <summary>Before a run the place is heard at half its volume, as from a distance.</summary>
    public void PlayFromAfar() =>
        AudioManager.Instance?.PlayAmbientPersistentSound(Sound, SoundType == Type.Start, Loop, Volume / 2, Pitch, FadeTime);

    protected override void Play(AudioManager audio, bool on) => audio.PlayAmbientPersistentSound(Sound, on, Loop, Volume, Pitch, FadeTime);
}

/// <summary>A sound at a place on the piece. It comes from an audio source there, or from one of the manager's.</summary>
public abstract class TrackTriggerAmbientAlpha : TrackTriggerAmbient
{
    AudioSource? _source;

    /// <summary>Null leaves the clip of the source as it is.</summary>
    protected abstract Sound? Clip { get; }

    protected override void Created() => _source = Object.Below<AudioSource>();

    protected override void Disabled() => OnDisableTrigger();

    protected override void Play(AudioManager audio, bool on)
    {
        if (_source.Live() is not { } source)
            PlayPooled(audio, on);
        else if (on)
        {
            source.Clip = Clip ?? source.Clip;
            source.Pitch = Pitch;
            source.Volume = Volume;
            audio.AddUnmanagedAmbientSource(source);
            source.Play();
        }
        else
        {
            audio.RemoveUnamangedAmbientSource(source);
            source.Stop();
        }
    }

    protected abstract void PlayPooled(AudioManager audio, bool on);
}

/// <summary>Any sound at a place on the piece.</summary>
public sealed class TrackTriggerAmbientSoundAlpha : TrackTriggerAmbientAlpha
{
    public Sound? Sound;

    protected override Sound? Clip => Sound;

    protected override void PlayPooled(AudioManager audio, bool on) => audio.PlayAmbientSound(Sound, Object, on, Volume, Pitch, FadeTime);
}

/// <summary>Water at a place on the piece.</summary>
public sealed class TrackTriggerAmbientWaterAlpha : TrackTriggerAmbientAlpha
{
    protected override Sound? Clip => null;

    protected override void PlayPooled(AudioManager audio, bool on) => audio.PlayAmbientWater(Object, on, Volume, Pitch, FadeTime);
}
