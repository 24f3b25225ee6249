namespace Zephyrine;

/// <summary>Measures frames a second, smoothed over the last dozen.</summary>
/// <param name="clock">Seconds of real time.</param>
public sealed class FrameCounter(Func<double> clock)
{
    const float AvgFactor = 0.1f;

    /// <summary>Seconds; faster frames count as this long.</summary>
    const float ShortestFrame = 0.01f;

    double _last = -1;

    public float FPS { get; private set; }
    public float FrameTime { get; private set; }
    public float Dt { get; private set; }

    /// <summary>Call it once a frame. A stall of more than a second does not count.</summary>
    public void Update()
    {
        double now = clock();
        if (_last < 0 || Dt > 1)
            _last = now;
        Dt = (float)(now - _last);
        FrameTime += (Dt - FrameTime) * AvgFactor;
        if (FrameTime > ShortestFrame)
            FPS = 1 / FrameTime;
        _last = now;
    }
}
