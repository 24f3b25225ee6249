namespace Engine;

/// <summary>
/// Plays sounds: one main sound, and any number once over it. Pausing holds what sounds at that moment; what starts
/// later is heard.
/// </summary>
public sealed class AudioSource : Component
{
    const float LowestPitch = 0.1f, HighestPitch = 6;

    static readonly PerGame<List<AudioSource>> _all = new(() => []);

    readonly List<Voice> _voices = [];
    Voice? _main;

    /// <summary>The main sound.</summary>
    public Sound? Clip;
    public bool Loop;
    /// <summary>Starts the main sound whenever its object is switched on.</summary>
    public bool PlayOnStart;
    /// <summary>Metres up to which it is heard in full, and from which on not at all.</summary>
    public float MinDistance = 1, MaxDistance = 50;
    /// <summary>0 is heard the same everywhere, 1 from its place in the scene.</summary>
    public float SpatialBlend;

    /// <summary>From 0 to 1; a value that is no number is refused.</summary>
    public float Volume { get; set { if (!float.IsNaN(value)) field = Math.Clamp(value, 0, 1); } } = 1;
    public float Pitch { get; set { if (!float.IsNaN(value)) field = Math.Clamp(value, LowestPitch, HighestPitch); } } = 1;

    /// <summary>All that are switched on.</summary>
    public static IReadOnlyList<AudioSource> All => _all.Value;

    /// <summary>Something sounds that is not paused.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var voice in _voices)
                if (!voice.IsPaused) return true;
            return false;
        }
    }

    /// <summary>Plays the main sound from its beginning.</summary>
    public void Play()
    {
        if (_main is not null)
        {
            _voices.Remove(_main);
            Mixer.Current.Release(_main, stop: true);
        }
        _main = Start(Clip, Loop, 1, 0);
    }

    /// <summary>Plays a sound once over whatever sounds here, with a share of the volume; it keeps the present pitch.</summary>
    public void PlayOnce(Sound? sound, float share = 1) => Start(sound, false, share, Pitch);

    /// <summary>Ends all that sounds here or is paused.</summary>
    public void Stop()
    {
        foreach (var voice in _voices) Mixer.Current.Release(voice, stop: true);
        _voices.Clear();
        _main = null;
    }

    public void Pause()
    {
        foreach (var voice in _voices) voice.IsPaused = true;
    }

    public void Resume()
    {
        foreach (var voice in _voices) voice.IsPaused = false;
    }

    protected internal override void Enabled()
    {
        _all.Value.Add(this);
        if (PlayOnStart) Play();
    }

    protected internal override void Disabled()
    {
        _all.Value.Remove(this);
        Stop();
    }

    protected internal override void LateUpdate()
    {
        if (_voices.Count == 0) return;
        var (left, right) = Loudness();
        for (int i = _voices.Count - 1; i >= 0; i--)
        {
            var voice = _voices[i];
            Steer(voice, left, right);
            if (voice.Advance(Time.RealDelta)) continue;
            _voices.RemoveAt(i);
            if (voice == _main) _main = null;
            Mixer.Current.Release(voice, stop: false);
        }
    }

    Voice? Start(Sound? sound, bool loops, float share, float ownPitch)
    {
        if (sound is not { IsDestroyed: false, Frames: > 0 } || !IsOn || float.IsNaN(share)) return null;
        if (Mixer.Current.Take(sound.NextTake(), loops, share, ownPitch) is not { } voice) return null;
        var (left, right) = Loudness();
        Steer(voice, left, right);
        voice.Settle();
        voice.IsSounding = true;
        _voices.Add(voice);
        return voice;
    }

    void Steer(Voice voice, float left, float right) =>
        voice.Set(left * voice.Share, right * voice.Share, voice.OwnPitch > 0 ? voice.OwnPitch : Pitch);

    (float Left, float Right) Loudness()
    {
        if (SpatialBlend <= 0 || AudioListener.Active is not { } listener) return (Volume, Volume);
        var way = Object.Position - listener.Object.Position;
        float distance = way.Length(), near = Math.Clamp((MaxDistance - distance) / Math.Max(MaxDistance - MinDistance, 0.01f), 0, 1);
        // Close by, a sound is all around; it never leaves one ear quite.
        float side = distance > 0.01f ? Vector3.Dot(way, listener.Object.Right) / Math.Max(distance, MinDistance) * 0.7f : 0;
        float left = near * near * Math.Min(1, 1 - side), right = near * near * Math.Min(1, 1 + side);
        return (Volume * float.Lerp(1, left, SpatialBlend), Volume * float.Lerp(1, right, SpatialBlend));
    }
}
