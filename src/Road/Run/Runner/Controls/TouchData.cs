namespace Zephyrine;

/// <summary>What one finger does.</summary>
public sealed class TouchData(int id)
{
    public enum TouchType
    {
        None,
        Tap,
        Swipe,
    }

    public int TouchId => id;

    /// <summary>Where the touch began, and where it is or was last.</summary>
    public Vector2 Start { get; internal set; }
    public Vector2 End { get; internal set; }

    /// <summary>Seconds in which the finger moved.</summary>
    public float Duration { get; internal set; }
    public double StartTime { get; internal set; }
    public double EndTime { get; internal set; } = double.NegativeInfinity;
    public bool IsTouching { get; internal set; }

    /// <summary>A handler has taken the touch: it becomes neither a swipe nor a tap.</summary>
    public bool WasProcessed { get; internal set; }

    /// <summary>Quick taps in a row.</summary>
    public int TapCount { get; internal set; }
    public TouchType Type => Way == default ? TouchType.None : TouchType.Swipe;

    /// <summary>Where the last swipe of this touch went: along one of the two axes, or nowhere yet.</summary>
    internal Vector2 Way { get; set; }

    public void Reset()
    {
        Start = default;
        End = default;
        Way = default;
        Duration = 0;
        TapCount = 0;
        StartTime = 0;
        EndTime = double.NegativeInfinity;
        IsTouching = false;
        WasProcessed = false;
    }
}
