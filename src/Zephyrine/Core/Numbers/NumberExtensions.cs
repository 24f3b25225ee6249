namespace Zephyrine;

/// <summary>Rounding, bounds and comparisons that allow for a small difference.</summary>
public static class NumberExtensions
{
    /// <summary>The nearest multiple of a step; one halfway goes to the even multiple.</summary>
    public static float MRound(this float value, float step) => MathF.Round(value / step) * step;

    public static bool AreEqual<T>(this T a, T b, T tolerance) where T : INumber<T> => a == b || T.Abs(a - b) <= T.Abs(tolerance);
    public static bool GreaterThanOrEqual<T>(this T a, T b, T tolerance) where T : INumber<T> => a > b || a.AreEqual(b, tolerance);
    public static bool LessThanOrEqual<T>(this T a, T b, T tolerance) where T : INumber<T> => a < b || a.AreEqual(b, tolerance);
}
