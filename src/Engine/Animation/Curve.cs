namespace Engine;

/// <summary>One key of a curve: its time, its value and the slopes with which the curve arrives and leaves.</summary>
public readonly record struct CurveKey(float Time, float Value, float Arrive = 0, float Leave = 0);

/// <summary>A smooth line through keys; before the first and after the last key it stays level.</summary>
public sealed class Curve
{
    public List<CurveKey> Keys = [];

    public Curve() { }

    public Curve(params ReadOnlySpan<CurveKey> keys) => Keys.AddRange(keys);

    public float At(float time)
    {
        if (Keys.Count == 0)
            return 0;
        if (time <= Keys[0].Time)
            return Keys[0].Value;
        if (time >= Keys[^1].Time)
            return Keys[^1].Value;
        int next = 1;
        while (Keys[next].Time <= time)
            next++;
        CurveKey a = Keys[next - 1],
            b = Keys[next];
        float span = b.Time - a.Time,
            t = (time - a.Time) / span,
            rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * a.Value + t * span * a.Leave) + t * t * ((3 - 2 * t) * b.Value - rest * span * b.Arrive);
    }
}
