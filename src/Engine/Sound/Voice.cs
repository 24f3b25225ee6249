namespace Engine;

/// <summary>
/// One sounding copy of a sound. The game's thread turns its knobs and counts its life by the game's clock, so the game
/// behaves the same without a sound device; the audio thread only makes samples of it.
/// </summary>
sealed class Voice
{
    const float FullScale = 1f / 32768;

    /// <summary>
    /// What is left of the loudness after each stretch of a voice that is held, and of one that ends; below the last value it is silent. Loops
    /// end as gently as they are held, if they have not faded already: a waterfall must not break off as its place is left behind.
    /// </summary>
    const float Ebbing = 0.94f,
        Ending = 0.75f,
        Silence = 0.002f;

    // The game's side.
    /// <summary>Belongs to a source; the audio thread may still be fading it out afterwards.</summary>
    public bool IsHeld;

    /// <summary>Its own share of the source's volume, and the pitch that it keeps; 0 follows the source.</summary>
    public float Share,
        OwnPitch;

    /// <summary>What was asked for, of which it may be another take.</summary>
    public Sound? Kind;
    float _length,
        _faded,
        _fadePerSecond;
    double _seconds;

    // Knobs: written by the game, read by the audio thread.
    volatile Sound? _sound;
    volatile float _left,
        _right,
        _pitch;
    volatile bool _loops,
        _stopped,
        _paused,
        _sounding;

    /// <summary>What is left after each stretch from the stop on.</summary>
    float _ending;

    /// <summary>Whose place it takes up, so many frames further on.</summary>
    Voice? _lead;
    int _ahead;

    // The audio thread's side.
    double _position;
    float _heardLeft,
        _heardRight;

    /// <summary>The audio thread has it. Setting it hands everything written before over to the other thread.</summary>
    public bool IsSounding
    {
        get => _sounding;
        set => _sounding = value;
    }
    public bool IsPaused
    {
        get => _paused;
        set => _paused = value;
    }

    public void Begin(Sound sound, bool loops, float share, float ownPitch)
    {
        Share = share;
        OwnPitch = ownPitch;
        _length = sound.Seconds;
        _seconds = 0;
        _sound = sound;
        _loops = loops;
        _stopped = false;
        _paused = false;
        _position = 0;
        _lead = null;
        (_faded, _fadePerSecond) = (1, 0);
    }

    /// <summary>The frame that is heard now.</summary>
    public int Frame => (int)Volatile.Read(ref _position);

    /// <summary>Its share, and how far it has faded in or out: two voices that change places keep their common loudness.</summary>
    public float Level => Share * MathF.Sqrt(_faded);

    public bool HasFaded => _faded <= 0;

    /// <param name="frame">Counted from where the leading voice is, if there is one.</param>
    /// <param name="blend">Seconds in which it fades in.</param>
    public void StartAt(int frame, float blend, Voice? lead)
    {
        _position = lead is null ? frame : 0;
        _ahead = frame;
        _lead = lead;
        if (blend > 0)
            (_faded, _fadePerSecond) = (0, 1 / blend);
    }

    public void FadeOut(float seconds) => _fadePerSecond = -1 / MathF.Max(seconds, 0.001f);

    /// <summary>Lets the audio thread fade it out and forget it.</summary>
    public void Stop()
    {
        _ending = _loops && !HasFaded ? Ebbing : Ending;
        _stopped = true;
    }

    public void Set(float left, float right, float pitch) => (_left, _right, _pitch) = (left, right, pitch);

    /// <summary>Starts with the loudness that is set, not faded in: attacks stay crisp.</summary>
    public void Settle() => (_heardLeft, _heardRight) = (_left, _right);

    /// <summary>Lets time pass on the game's side; false when the sound is over.</summary>
    public bool Advance(float seconds)
    {
        if (_paused)
            return true;
        _seconds += seconds * _pitch;
        _faded = Math.Clamp(_faded + _fadePerSecond * seconds, 0, 1);
        return (_loops || _seconds < _length) && (_faded > 0 || _fadePerSecond >= 0);
    }

    /// <summary>On the audio thread, before any voice of the stretch is made: only then both are in step.</summary>
    public void Join()
    {
        if (_lead is not { } lead)
            return;
        _position = Math.Max(0, lead._position + _ahead);
        _lead = null;
    }

    /// <summary>Adds the next stretch to interleaved stereo. Changes of loudness are spread over the stretch.</summary>
    public void Mix(Span<float> stereo)
    {
        if (_sound is not { Frames: > 0 } sound)
        {
            IsSounding = false;
            return;
        }
        bool silent = _paused || _stopped;
        // A sound made for looping has no end of its own: played once, it fades.
        float fade = _loops || sound.LoopStart == 0 ? 1 : Math.Min(1, (float)(sound.Frames - _position) / sound.LoopStart);
        float left = (silent ? Ebb(_heardLeft) : _left * fade) * FullScale,
            right = (silent ? Ebb(_heardRight) : _right * fade) * FullScale;
        float l = _heardLeft * FullScale,
            r = _heardRight * FullScale;
        if (silent && l == 0 && r == 0)
        {
            if (_stopped)
                End();
            return;
        }
        int frames = stereo.Length / 2;
        float leftStep = (left - l) / frames,
            rightStep = (right - r) / frames;
        (_heardLeft, _heardRight) = (left / FullScale, right / FullScale);

        var samples = sound.Samples.Span;
        int channels = sound.Channels,
            last = sound.Frames,
            loop = _loops ? Math.Clamp(sound.LoopStart, 0, last - 1) : -1;
        double step = _pitch * sound.Rate / Mixer.Rate,
            position = _position;
        for (int i = 0; i < stereo.Length; i += 2)
        {
            int at = (int)position;
            float t = (float)(position - at);
            float a = Curve(samples, at, t, 0, channels, last, loop);
            float b = channels == 1 ? a : Curve(samples, at, t, 1, channels, last, loop);
            stereo[i] += a * l;
            stereo[i + 1] += b * r;
            l += leftStep;
            r += rightStep;
            position += step;
            if (position < last)
                continue;
            if (loop < 0)
            {
                End();
                return;
            }
            position = loop + (position - last) % (last - loop);
        }
        _position = position;
    }

    float Ebb(float level) => level < Silence ? 0 : level * (_stopped ? _ending : Ebbing);

    void End()
    {
        _sound = null;
        IsSounding = false;
    }

    /// <summary>The smooth curve through four neighbouring samples: pitched sounds stay clean.</summary>
    static float Curve(ReadOnlySpan<short> samples, int at, float t, int channel, int channels, int last, int loop)
    {
        float before,
            here,
            next,
            after;
        if (at > 0 && at + 2 < last)
        {
            int i = at * channels + channel;
            before = samples[i - channels];
            here = samples[i];
            next = samples[i + channels];
            after = samples[i + 2 * channels];
        }
        else
        {
            (before, here, next, after) = (Sample(samples, at - 1), Sample(samples, at), Sample(samples, at + 1), Sample(samples, at + 2));
        }
        float slope = 0.5f * (next - before),
            bend = before - 2.5f * here + 2 * next - 0.5f * after;
        return here + t * (slope + t * (bend + t * (0.5f * (after - before) + 1.5f * (here - next))));

        float Sample(ReadOnlySpan<short> samples, int frame)
        {
            if (frame >= last)
                frame = loop < 0 ? -1 : loop + (frame - last) % (last - loop);
            return frame < 0 ? 0 : samples[frame * channels + channel];
        }
    }
}
