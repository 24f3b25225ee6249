namespace Zephyrine;

/// <summary>Rounding, bounds and comparisons that allow for a small difference.</summary>
public static class NumberExtensions
{
    /// <summary>The nearest multiple of a step; one halfway goes to the even multiple.</summary>
    public static float MRound(this float value, float step) => MathF.Round(value / step) * step;
    public static int MRoundToInt(this float value, float step) => (int)value.MRound(step);

    /// <summary>Strictly between: neither bound belongs to the range.</summary>
    public static bool IsBetween<T>(this T value, T low, T high) where T : INumber<T> => low < value && value < high;

    /// <summary>Brings a number into a range that closes to a ring; both ends belong to it.</summary>
    public static int Wrap(this int value, int min, int max)
    {
        KorvexAssert.Code(min < max, "Invalid range for integer wrap", KorvexAssert.Type.Always);
        int range = max - min + 1;
        return range == 0 ? min : ((value - min) % range + range) % range + min;
    }

    public static bool AreEqual<T>(this T a, T b, T tolerance) where T : INumber<T> => a == b || T.Abs(a - b) <= T.Abs(tolerance);
    public static bool GreaterThan<T>(this T a, T b, T tolerance) where T : INumber<T> => a > b && !a.AreEqual(b, tolerance);
    public static bool LessThan<T>(this T a, T b, T tolerance) where T : INumber<T> => a < b && !a.AreEqual(b, tolerance);
    public static bool GreaterThanOrEqual<T>(this T a, T b, T tolerance) where T : INumber<T> => a > b || a.AreEqual(b, tolerance);
    public static bool LessThanOrEqual<T>(this T a, T b, T tolerance) where T : INumber<T> => a < b || a.AreEqual(b, tolerance);

    public static bool IsApproximately(this Vector3 a, Vector3 b, float distance) => Vector3.Distance(a, b) <= distance;
}
