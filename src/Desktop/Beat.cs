namespace Desktop;

/// <summary>Counts the ticks that are due between two pictures. In step with the screen, each picture gets as many as the one before.</summary>
public sealed class Beat
{
    /// <summary>Ticks that a picture may come early or late and still count as in step.</summary>
    const float Jitter = 0.1f;

    /// <summary>
    /// The same tolerance for the average. Pictures that come faster or slower than the screen's would speed the game up, or slow it down.
    /// </summary>
    const float Drift = 0.02f;

    /// <summary>How much one picture counts in that average.</summary>
    const float Weight = 0.05f;

    float _drift;

    /// <param name="seconds">Since the picture before.</param>
    public float Count(float seconds)
    {
        float passed = seconds / Clock.Step,
            whole = MathF.Round(passed);
        _drift += (whole - passed - _drift) * Weight;
        return MathF.Abs(whole - passed) < Jitter && MathF.Abs(_drift) < Drift ? whole : passed;
    }
}
