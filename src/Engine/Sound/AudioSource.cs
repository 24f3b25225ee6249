namespace Engine;

/// <summary>
/// Plays sounds: one main sound, and any number once over it. Pausing holds what sounds at that moment; what starts
/// later is heard.
/// </summary>
public sealed class AudioSource : Component
{
    const float LowestPitch = 0.1f,
        HighestPitch = 6;

    static readonly PerGame<List<AudioSource>> _all = new(() => []);

    readonly List<Voice> _voices = [];
    Voice? _main;

    /// <summary>The main sound.</summary>
    public Sound? Clip;
    public bool Loop;

    /// <summary>The share of the main sound that it leaves out at first: two alike, begun together, would add up to one louder sound.</summary>
    public float LeavesOut;

    /// <summary>Starts the main sound whenever its object is switched on.</summary>
    public bool PlayOnStart;

    /// <summary>Metres up to which it is heard in full, and from which on not at all.</summary>
    public float MinDistance = 1,
        MaxDistance = 50;

    /// <summary>0 is heard the same everywhere, 1 from its place in the scene.</summary>
    public float SpatialBlend;

    /// <summary>Where it is heard that has no place in the scene: -1 is left, 1 is right.</summary>
    public float Side;
    public SoundGroup Group;

    /// <summary>How often one sound may sound over itself; the oldest gives way.</summary>
    public int MostAlike = 8;

    /// <summary>From 0 to 1; a value that is no number is refused.</summary>
    public float Volume
    {
        get;
        set
        {
            if (!float.IsNaN(value))
                field = Math.Clamp(value, 0, 1);
        }
    } = 1;
    public float Pitch
    {
        get;
        set
        {
            if (!float.IsNaN(value))
                field = Math.Clamp(value, LowestPitch, HighestPitch);
        }
    } = 1;

    /// <summary>All that are switched on.</summary>
    public static IReadOnlyList<AudioSource> All => _all.Value;

    /// <summary>Something sounds that is not paused.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var voice in _voices)
                if (!voice.IsPaused)
                    return true;
            return false;
        }
    }

    /// <summary>The frame of the main sound that is heard now; 0 without a sound device.</summary>
    public int Frame => _main?.Frame ?? 0;

    /// <summary>Plays the main sound.</summary>
    public void Play()
    {
        if (_main is not null)
            End(_main);
        _main = Start(Clip, Loop, 1, 0, (int)(LeavesOut * (Clip?.Frames ?? 0)));
    }

    /// <summary>Plays the main sound from a frame on, at once in full, while what was the main sound until now fades away.</summary>
    /// <param name="fade">Seconds.</param>
    public void PlayFrom(int frame, float fade)
    {
        _main?.FadeOut(fade);
        _main = Start(Clip, Loop, 1, 0, frame);
    }

    /// <summary>Goes on with another place of the main sound, or with a new one, in step with where it would have been.</summary>
    /// <param name="frames">How far ahead of the present place that is, or behind it.</param>
    /// <param name="blend">Seconds in which one turns into the other.</param>
    public void Leap(int frames, float blend)
    {
        if (_main is not { } before)
            return;
        _main = Start(Clip, Loop, 1, 0, frames, blend, before);
        before.FadeOut(blend);
    }

    /// <summary>Plays a sound once over whatever sounds here, with a share of the volume.</summary>
    /// <param name="pitch">0 is the present pitch of the source; either way the sound keeps it.</param>
    public void PlayOnce(Sound? sound, float share = 1, float pitch = 0) => Start(sound, false, share, pitch > 0 ? pitch : Pitch);

    /// <summary>Ends all that sounds here or is paused.</summary>
    public void Stop()
    {
        foreach (var voice in _voices)
            Mixer.Current.Release(voice, stop: true);
        _voices.Clear();
        _main = null;
    }

    /// <summary>Lets all that sounds here die away.</summary>
    public void FadeOut(float seconds)
    {
        foreach (var voice in _voices)
            voice.FadeOut(seconds);
    }

    public void Pause()
    {
        foreach (var voice in _voices)
            voice.IsPaused = true;
    }

    public void Resume()
    {
        foreach (var voice in _voices)
            voice.IsPaused = false;
    }

    protected internal override void Enabled()
    {
        _all.Value.Add(this);
        if (PlayOnStart)
            Play();
    }

    protected internal override void Disabled()
    {
        _all.Value.Remove(this);
        Stop();
    }

    protected internal override void LateUpdate()
    {
        if (_voices.Count == 0)
            return;
        var (left, right) = Loudness();
        for (int i = _voices.Count - 1; i >= 0; i--)
        {
            var voice = _voices[i];
            Steer(voice, left, right);
            if (voice.Advance(Time.RealDelta))
                continue;
            _voices.RemoveAt(i);
            if (voice == _main)
                _main = null;
            Mixer.Current.Release(voice, stop: voice.HasFaded);
        }
    }

    void End(Voice voice)
    {
        _voices.Remove(voice);
        if (voice == _main)
            _main = null;
        Mixer.Current.Release(voice, stop: true);
    }

    Voice? Start(Sound? sound, bool loops, float share, float ownPitch, int frame = 0, float blend = 0, Voice? lead = null)
    {
        if (sound is not { IsDestroyed: false, Frames: > 0 } || !IsOn || float.IsNaN(share))
            return null;
        if (!loops)
            MakeRoom(sound);
        if (Mixer.Current.Take(sound.NextTake(), loops, share, ownPitch) is not { } voice)
            return null;
        voice.Kind = sound;
        voice.StartAt(frame, blend, lead);
        var (left, right) = Loudness();
        Steer(voice, left, right);
        voice.Settle();
        voice.IsSounding = true;
        _voices.Add(voice);
        return voice;
    }

    void MakeRoom(Sound sound)
    {
        int alike = 0;
        Voice? oldest = null;
        foreach (var voice in _voices)
        {
            if (voice.Kind != sound)
                continue;
            oldest ??= voice;
            alike++;
        }
        if (alike >= MostAlike)
            End(oldest!);
    }

    void Steer(Voice voice, float left, float right)
    {
        float level = voice.Level;
        voice.Set(left * level, right * level, voice.OwnPitch > 0 ? voice.OwnPitch : Pitch);
    }

    (float Left, float Right) Loudness()
    {
        float volume = Volume * Mixer.Current.LoudnessOf(Group);
        if (SpatialBlend <= 0 || AudioListener.Active is not { } listener)
            return (volume * Math.Min(1, 1 - Side), volume * Math.Min(1, 1 + Side));
        var way = Object.Position - listener.Object.Position;
        float distance = way.Length(),
            near = Math.Clamp((MaxDistance - distance) / Math.Max(MaxDistance - MinDistance, 0.01f), 0, 1);
        // Close by, a sound is all around; it never leaves one ear quite.
        float side = distance > 0.01f ? Vector3.Dot(way, listener.Object.Right) / Math.Max(distance, MinDistance) * 0.7f : 0;
        float left = near * near * Math.Min(1, 1 - side),
            right = near * near * Math.Min(1, 1 + side);
        return (volume * float.Lerp(1, left, SpatialBlend), volume * float.Lerp(1, right, SpatialBlend));
    }
}
