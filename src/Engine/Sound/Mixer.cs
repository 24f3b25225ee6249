using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The parts of a mix that are louder or quieter as a whole.</summary>
public enum SoundGroup
{
    World,
    Player,
    Interface,
    Music,

    /// <summary>Videos, which are heard while all else is silent.</summary>
    Video,
}

/// <summary>
/// Mixes everything that sounds into one stream. The game starts and steers voices; <see cref="Fill"/> runs on the audio
/// thread and neither waits nor allocates.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second of the stream.</summary>
    public const int Rate = 44100;

    const int MostVoices = 64;
    const int StretchFrames = 128;

    /// <summary>No sample gets above this; louder moments are turned down as a whole.</summary>
    const float Ceiling = 0.95f;

    /// <summary>How much of full loudness comes back with each stretch after a loud moment.</summary>
    const float Recovery = 0.01f;

    /// <summary>How much of it goes, or comes back, with each stretch while it is hushed.</summary>
    const float Hushing = 0.125f;

    /// <summary>Stretches for which it stays silent after it was held: the game pauses its voices meanwhile, and these die away.</summary>
    const int Return = Rate * 4 / 10 / StretchFrames;

    static readonly PerGame<Mixer> _current = new(() => new Mixer());

    readonly Voice[] _voices = [.. Enumerable.Range(0, MostVoices).Select(_ => new Voice())];
    readonly float[] _levels = [1, 1, 1, 1, 1],
        _volumes = [1, 1, 1, 1, 1];
    volatile bool _isHeard,
        _isHushed,
        _isHeld;

    // The stretch that goes out, and the one after it: the loudness bends down before a peak arrives.
    float[] _now = new float[2 * StretchFrames],
        _next = new float[2 * StretchFrames];
    float _gain = 1,
        _allowed = 1,
        _open = 1;
    int _taken = 2 * StretchFrames,
        _silentFor;

    /// <summary>The running game's mixer.</summary>
    public static Mixer Current => _current.Value;

    /// <summary>How much louder all of it goes out than the sum of the voices.</summary>
    public float Drive { get; set; } = 1;

    /// <summary>Lets all of it fade away for a moment in which the audio thread will be held up: it would break off.</summary>
    public bool IsHushed
    {
        get => _isHushed;
        set => _isHushed = value;
    }

    /// <summary>Lets all of it fade away and then stand still, while nobody sees the game.</summary>
    public bool IsHeld
    {
        set => _isHeld = value;
    }

    /// <summary>False once its device has gone: until another one asks, sounds end by the game's clock alone.</summary>
    public bool IsHeard
    {
        set => _isHeard = value;
    }

    /// <summary>How loud a group is beside the others; 1 at first.</summary>
    public float this[SoundGroup group]
    {
        get => _levels[(int)group];
        set => _levels[(int)group] = value;
    }

    /// <summary>
    /// Sets the listener's volume for a group, on top of its place in the mix. Loud music rises slower, as all else would be turned down
    /// beside it.
    /// </summary>
    public void SetVolume(SoundGroup group, float volume) =>
        _volumes[(int)group] = group == SoundGroup.Music ? Math.Min(volume, 0.25f + volume / 2) : volume;

    internal float LoudnessOf(SoundGroup group) => _levels[(int)group] * _volumes[(int)group];

    /// <summary>Writes the next samples, left and right in turn.</summary>
    public void Fill(Span<float> stereo)
    {
        _isHeard = true;
        while (!stereo.IsEmpty)
        {
            if (_taken == _now.Length)
            {
                if (_isHeld && _open == 0)
                {
                    stereo.Clear();
                    return;
                }
                Mix();
            }
            int count = Math.Min(stereo.Length, _now.Length - _taken);
            _now.AsSpan(_taken, count).CopyTo(stereo);
            _taken += count;
            stereo = stereo[count..];
        }
    }

    /// <summary>A voice that is ready to be steered and then handed over; null when too much sounds already.</summary>
    internal Voice? Take(Sound sound, bool loops, float share, float ownPitch)
    {
        foreach (var voice in _voices)
        {
            if (voice.IsHeld || voice.IsSounding)
                continue;
            voice.IsHeld = true;
            voice.Begin(sound, loops, share, ownPitch);
            return voice;
        }
        return null;
    }

    internal void Release(Voice voice, bool stop)
    {
        if (stop)
            voice.Stop();
        // Only the audio thread ends a stopped voice, and without a sound device there is none.
        if (!_isHeard)
            voice.IsSounding = false;
        voice.IsHeld = false;
    }

    void Mix()
    {
        (_now, _next) = (_next, _now);
        _taken = 0;
        Array.Clear(_next);
        foreach (var voice in _voices)
            if (voice.IsSounding)
                voice.Join();
        foreach (var voice in _voices)
            if (voice.IsSounding)
                voice.Mix(_next);

        float peak = Ceiling,
            drive = Drive;
        foreach (ref float sample in _next.AsSpan())
            peak = Math.Max(peak, Math.Abs(sample *= drive));
        // Both ends of the ramp lie below what this stretch allows, so all between does.
        float allowed = Ceiling / peak,
            end = Math.Min(Math.Min(_allowed, allowed), _gain + Recovery);
        _silentFor = _isHeld ? Return : Math.Max(0, _silentFor - 1);
        float open = Math.Clamp(_open + (_isHushed || _silentFor > 0 ? -Hushing : Hushing), 0, 1);
        Bend(_gain, end);
        Bend(_open, open);
        _gain = end;
        _allowed = allowed;
        _open = open;
    }

    /// <summary>Leads the loudness of the stretch that goes out from one value to another.</summary>
    void Bend(float from, float to)
    {
        if (from >= 1 && to >= 1)
            return;
        float step = (to - from) / StretchFrames;
        foreach (ref var frame in MemoryMarshal.Cast<float, Vector2>(_now.AsSpan()))
        {
            frame *= from;
            from += step;
        }
    }
}
