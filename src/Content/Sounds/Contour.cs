namespace Content;

/// <summary>A value over time: pairs of seconds and value with straight lines between, or one constant number.</summary>
public readonly struct Contour(params float[] points)
{
    readonly float[] _points = points;

    public static implicit operator Contour(float constant) => new(0, constant);

    public float At(float time)
    {
        var points = _points;
        if (points.Length == 2 || time <= points[0])
            return points[1];
        for (int i = 2; i < points.Length; i += 2)
        {
            if (time >= points[i])
                continue;
            float share = (time - points[i - 2]) / (points[i] - points[i - 2]);
            return points[i - 1] + (points[i + 1] - points[i - 1]) * share;
        }
        return points[^1];
    }
}
