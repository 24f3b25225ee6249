namespace Zephyrine;

/// <summary>A smooth line that passes through all its points but the first and the last, which only bend its ends.</summary>
/// <param name="points">Four or more.</param>
public sealed class CRSpline(params Vector3[] points)
{
    /// <param name="t">0 is the second point, 1 the last but one.</param>
    public Vector3 Interp(float t)
    {
        float along = t * (points.Length - 3);
        int section = Math.Clamp((int)along, 0, points.Length - 4);
        float u = along - section;
        var (a, b, c, d) = (points[section], points[section + 1], points[section + 2], points[section + 3]);
        return 0.5f * ((-a + 3 * b - 3 * c + d) * (u * u * u) + (2 * a - 5 * b + 4 * c - d) * (u * u) + (-a + c) * u + 2 * b);
    }
}
