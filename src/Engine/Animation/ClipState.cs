namespace Engine;

/// <summary>How one clip of a player stands: what is playing, how far, how fast and how strongly.</summary>
public sealed class ClipState
{
    internal readonly List<SceneObject> Roots = [];

    /// <summary>For each track of the clip its place among the player's joints, or -1 when this state leaves it alone.</summary>
    internal int[]? Joints;
    float _goal,
        _fade;

    internal ClipState(string name, Clip clip) => (Name, Clip, Wrap) = (name, clip, clip.Wrap);

    public string Name { get; }
    public Clip Clip { get; }
    public float Length => Clip.Length;

    /// <summary>Takes part in the pose; a finished clip still does, until something else takes its place.</summary>
    public bool Enabled { get; set; }
    public float Weight { get; set; } = 1;

    /// <summary>In seconds; it grows beyond the length while a clip loops.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>Higher layers take their weight first, lower ones share what is left.</summary>
    public int Layer { get; set; }
    public Wrap Wrap { get; set; }

    /// <summary>The time as a share of the length.</summary>
    public float Share
    {
        get => Length > 0 ? Time / Length : 0;
        set => Time = value * Length;
    }

    /// <summary>A clip that does not repeat has reached its end and holds its last pose.</summary>
    public bool IsFinished => Wrap == Wrap.Once && (Speed < 0 ? Time <= 0 : Time >= Length);
    public bool IsPlaying => Enabled && !IsFinished;

    /// <summary>Limits the state to this bone and all below it, beside those named before.</summary>
    public void Mix(SceneObject bone)
    {
        Roots.Add(bone);
        Joints = null;
    }

    internal bool IsLeaving => _fade > 0 && _goal <= 0;

    /// <summary>Seconds until the end; a loop has none.</summary>
    internal float Rest => Wrap != Wrap.Once || Speed <= 0 ? float.PositiveInfinity : MathF.Max(0, (Length - Time) / Speed);

    internal void Start(float weight)
    {
        if (!Enabled || IsFinished)
            Time = 0;
        Enabled = true;
        Weight = weight;
        _fade = 0;
    }

    internal void Stop() => (Enabled, Time, _fade) = (false, 0, 0);

    internal void FadeTo(float weight, float seconds)
    {
        if (!Enabled)
        {
            if (weight <= 0)
                return;
            Start(0);
        }
        else if (IsFinished && weight > 0)
            Time = 0;
        (_goal, _fade) = (weight, seconds);
        if (seconds <= 0)
            Arrive();
    }

    internal void Advance(float seconds)
    {
        if (_fade > 0)
        {
            if (_fade <= seconds + 1e-5f)
                Arrive();
            else
            {
                Weight += (_goal - Weight) * seconds / _fade;
                _fade -= seconds;
            }
        }
        if (!Enabled || IsFinished)
            return;
        Time += seconds * Speed;
        if (Wrap == Wrap.Once)
            Time = Math.Clamp(Time, 0, Length);
    }

    void Arrive()
    {
        (Weight, _fade) = (_goal, 0);
        if (_goal <= 0)
            Stop();
    }

    /// <summary>Where in the clip a time lies.</summary>
    internal float Folded(float time)
    {
        if (Length <= 0)
            return 0;
        return Wrap switch
        {
            Wrap.Loop => Space.Repeat(time, Length),
            Wrap.PingPong => Length - MathF.Abs(Space.Repeat(time, 2 * Length) - Length),
            _ => Math.Clamp(time, 0, Length),
        };
    }
}
