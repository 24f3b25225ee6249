namespace Zephyrine;

public enum EaseType
{
    Linear,
    EaseInQuad,
    EaseOutQuad,
    EaseInOutQuad,
    EaseInCubic,
    EaseOutCubic,
    EaseInOutCubic,
    EaseInQuart,
    EaseOutQuart,
    EaseInOutQuart,
    EaseInQuint,
    EaseOutQuint,
    EaseInOutQuint,
    EaseInSine,
    EaseOutSine,
    EaseInOutSine,
    EaseInExpo,
    EaseOutExpo,
    EaseInOutExpo,
    EaseInCirc,
    EaseOutCirc,
    EaseInOutCirc,
}

/// <summary>
/// Values and points on their way, one for each request: along a time or in steps, with curves between two points, or along a smooth
/// line through many. So many slices make one step more.
/// </summary>
public static class ZP1_Interpolate
{
    const int Forms = 3;

    /// <summary>The value after some time. After the whole time it stays at the end.</summary>
    public delegate float Function(float start, float distance, float elapsedTime, float duration);

    /// <summary>Slowly away and fast to the end, by the share of the time. The other forms mirror these.</summary>
    static readonly Func<float, float>[] _curves =
    [
        Easing.Of(Engine.Ease.InQuad),
        Easing.Of(Engine.Ease.InCubic),
        static t => t * t * t * t,
        static t => t * t * t * t * t,
        Easing.Of(Engine.Ease.InSine),
        // This curve never comes quite to rest.
        static t =>
            MathF.Pow(2, 10 * (t - 1)),
        static t => 1 - MathF.Sqrt(1 - t * t),
    ];

    /// <summary>Null for a number that is no curve.</summary>
    public static Function? Ease(EaseType type)
    {
        if (!Enum.IsDefined(type))
            return null;
        if (type == EaseType.Linear)
            return Over(static t => t);
        var (family, form) = Math.DivRem((int)type - 1, Forms);
        var away = _curves[family];
        return Over(
            form switch
            {
                0 => away,
                1 => t => 1 - away(1 - t),
                _ => t => t < 0.5f ? away(2 * t) / 2 : 1 - away(2 - 2 * t) / 2,
            }
        );

        static Function Over(Func<float, float> curve) =>
            (start, distance, elapsed, duration) => start + distance * curve(elapsed > duration ? 1 : elapsed / duration);
    }

    public static Vector3 Ease(Function ease, Vector3 start, Vector3 distance, float elapsedTime, float duration) =>
        new(
            ease(start.X, distance.X, elapsedTime, duration),
            ease(start.Y, distance.Y, elapsedTime, duration),
            ease(start.Z, distance.Z, elapsedTime, duration)
        );

    /// <summary>Seconds since the first request, up to the first value that reaches the duration.</summary>
    public static IEnumerable<float> NewTimer(float duration)
    {
        float elapsed = 0;
        while (elapsed < duration)
        {
            yield return elapsed;
            elapsed += Time.Delta;
            if (elapsed >= duration)
                yield return elapsed;
        }
    }

    public static IEnumerable<float> NewCounter(int start, int end, int step)
    {
        for (int i = start; i <= end; i += step)
            yield return i;
    }

    static IEnumerable<float> Steps(int slices) => NewCounter(0, slices + 1, 1);

    public static IEnumerable<Vector3> NewEase(Function ease, Vector3 start, Vector3 end, float total, IEnumerable<float> driver) =>
        driver.Select(elapsed => Ease(ease, start, end - start, elapsed, total));

    public static IEnumerable<Vector3> NewEase(Function ease, Vector3 start, Vector3 end, float duration) =>
        NewEase(ease, start, end, duration, NewTimer(duration));

    public static IEnumerable<Vector3> NewEase(Function ease, Vector3 start, Vector3 end, int slices) =>
        NewEase(ease, start, end, slices + 1, Steps(slices));

    /// <summary>The point that a bent line through the first and the last point has reached; those between only draw it towards them.</summary>
    /// <param name="points">Overwritten.</param>
    public static Vector3 Bezier(Function ease, Vector3[] points, float elapsedTime, float duration)
    {
        for (int count = points.Length - 1; count > 0; count--)
        for (int i = 0; i < count; i++)
            points[i] = Ease(ease, points[i], points[i + 1] - points[i], elapsedTime, duration);
        return points[0];
    }

    /// <param name="toVector3">Asked anew at each step, so that the line follows nodes that move.</param>
    public static IEnumerable<Vector3> NewBezier<T>(
        Function ease,
        IReadOnlyList<T> nodes,
        Func<T, Vector3> toVector3,
        float maxStep,
        IEnumerable<float> steps
    ) => nodes.Count < 2 ? [] : steps.Select(elapsed => Bezier(ease, [.. nodes.Select(toVector3)], elapsed, maxStep));

    public static IEnumerable<Vector3> NewBezier(Function ease, Vector3[] points, float duration) =>
        NewBezier(ease, points, Identity, duration, NewTimer(duration));

    public static IEnumerable<Vector3> NewBezier(Function ease, Vector3[] points, int slices) =>
        NewBezier(ease, points, Identity, slices + 1, Steps(slices));

    public static IEnumerable<Vector3> NewBezier(Function ease, SceneObject[] nodes, float duration) =>
        NewBezier(ease, nodes, TransformDotPosition, duration, NewTimer(duration));

    public static IEnumerable<Vector3> NewBezier(Function ease, SceneObject[] nodes, int slices) =>
        NewBezier(ease, nodes, TransformDotPosition, slices + 1, Steps(slices));

    /// <summary>Through all nodes; in a loop it never ends.</summary>
    public static IEnumerable<Vector3> NewCatmullRom<T>(IReadOnlyList<T> nodes, Func<T, Vector3> toVector3, int slices, bool loop)
    {
        int count = nodes.Count;
        if (count < 2)
            yield break;
        yield return toVector3(nodes[0]);
        for (int current = 0; loop || current < count - 1; current = loop ? (current + 1) % count : current + 1)
        for (int step = 1; step <= slices + 1; step++)
            yield return CatmullRom(Node(current - 1), Node(current), Node(current + 1), Node(current + 2), step, slices + 1);

        Vector3 Node(int place) => toVector3(nodes[loop ? (place + count) % count : Math.Clamp(place, 0, count - 1)]);
    }

    public static IEnumerable<Vector3> NewCatmullRom(Vector3[] points, int slices, bool loop) =>
        NewCatmullRom(points, Identity, slices, loop);

    public static IEnumerable<Vector3> NewCatmullRom(SceneObject[] nodes, int slices, bool loop) =>
        NewCatmullRom(nodes, TransformDotPosition, slices, loop);

    /// <summary>Between the second and the third point.</summary>
    public static Vector3 CatmullRom(Vector3 previous, Vector3 start, Vector3 end, Vector3 next, float elapsedTime, float duration) =>
        new CRSpline(previous, start, end, next).Interp(elapsedTime / duration);

    public static Vector3 Identity(Vector3 point) => point;

    public static Vector3 TransformDotPosition(SceneObject node) => node.Position;
}
