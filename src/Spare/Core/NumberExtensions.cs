namespace Zephyrine;

/// <summary>Rounding, bounds and comparisons that allow for a small difference.</summary>
public static class NumberExtensions
{
    /// <summary>The nearest whole number; one halfway goes to the even neighbour.</summary>
    public static float Round(this float value) => MathF.Round(value);

    public static float Ceil(this float value) => MathF.Ceiling(value);

    public static float Floor(this float value) => MathF.Floor(value);

    public static int RoundToInt(this float value) => (int)MathF.Round(value);

    public static int CeilToInt(this float value) => (int)MathF.Ceiling(value);

    public static int FloorToInt(this float value) => (int)MathF.Floor(value);

    public static float Pow(this float value, float power) => MathF.Pow(value, power);

    public static float Pow(this int value, float power) => MathF.Pow(value, power);

    /// <summary>The square root.</summary>
    public static float Sqr(this float value) => MathF.Sqrt(value);

    public static T Clamp<T>(this T value, T min, T max)
        where T : INumber<T> =>
        value < min ? min
        : value > max ? max
        : value;

    /// <summary>The nearest multiple of a step; one halfway goes to the even multiple.</summary>
    public static float MRound(this float value, float step) => MathF.Round(value / step) * step;

    public static int MRoundToInt(this float value, float step) => value.MRound(step).RoundToInt();

    /// <summary>Strictly between: neither bound belongs to the range.</summary>
    public static bool IsBetween<T>(this T value, T low, T high)
        where T : INumber<T> => low < value && value < high;

    /// <summary>Brings a number into a range that closes to a ring; both ends belong to it.</summary>
    public static int Wrap(this int value, int min, int max)
    {
        KorvexAssert.Code(min < max, "Invalid range for integer wrap", KorvexAssert.Type.Always);
        int range = max - min + 1;
        return range == 0 ? min : ((value - min) % range + range) % range + min;
    }

    public static bool AreEqual<T>(this T a, T b, T tolerance)
        where T : INumber<T> => a == b || T.Abs(a - b) <= T.Abs(tolerance);

    public static bool GreaterThan<T>(this T a, T b, T tolerance)
        where T : INumber<T> => a > b && !a.AreEqual(b, tolerance);

    public static bool LessThan<T>(this T a, T b, T tolerance)
        where T : INumber<T> => a < b && !a.AreEqual(b, tolerance);

    public static bool GreaterThanOrEqual<T>(this T a, T b, T tolerance)
        where T : INumber<T> => a > b || a.AreEqual(b, tolerance);

    public static bool LessThanOrEqual<T>(this T a, T b, T tolerance)
        where T : INumber<T> => a < b || a.AreEqual(b, tolerance);

    public static bool IsApproximately(this Vector3 a, Vector3 b, float distance) => Vector3.Distance(a, b) <= distance;

    /// <summary>All parts are the same but for the last digits.</summary>
    public static bool IsApproximatelyUniform(this Vector2 v) => IsNear(v.X, v.Y);

    public static bool IsApproximatelyUniform(this Vector3 v) => IsNear(v.X, v.Y) && IsNear(v.Y, v.Z);

    public static bool IsApproximatelyUniform(this Vector4 v) => IsNear(v.X, v.Y) && IsNear(v.Y, v.Z) && IsNear(v.Z, v.W);

    static bool IsNear(float a, float b) => Math.Abs(b - a) < Math.Max(1e-6f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);
}
