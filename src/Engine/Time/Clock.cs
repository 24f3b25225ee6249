namespace Engine;

/// <summary>The game's clocks. They move only with its ticks, so a test turns them by hand.</summary>
public sealed class Clock
{
    public const float Step = 1f / 60;

    /// <summary>Speed of game time; interface and real time ignore it.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Game seconds of this tick.</summary>
    public float Delta { get; private set; } = Step;

    /// <summary>Game seconds since the start.</summary>
    public double Now { get; private set; }

    /// <summary>Real seconds since the start.</summary>
    public double RealNow { get; private set; }
    public long Frame { get; private set; }

    /// <summary>Where dates come from; replace it to move the calendar.</summary>
    public Func<DateTime> Calendar { get; set; } = static () => DateTime.UtcNow;
    public DateTime UtcNow => Calendar();
    public DateTime LocalNow => Calendar().ToLocalTime();

    internal void Advance()
    {
        Frame++;
        Delta = Step * Scale;
        Now += Delta;
        RealNow += Step;
    }
}

/// <summary>Short names for the running game's clocks.</summary>
public static class Time
{
    public const float RealDelta = Clock.Step;
    public static float Delta => World.Current.Clock.Delta;
    public static double Now => World.Current.Clock.Now;
    public static double RealNow => World.Current.Clock.RealNow;
    public static long Frame => World.Current.Clock.Frame;
    public static float Scale
    {
        get => World.Current.Clock.Scale;
        set => World.Current.Clock.Scale = value;
    }
    public static DateTime UtcNow => World.Current.Clock.UtcNow;
    public static DateTime LocalNow => World.Current.Clock.LocalNow;
    public static DateTime Today => LocalNow.Date;
}
