using System.Collections;
using System.Globalization;

namespace Engine;

/// <summary>What a value found in a dictionary means to the type that reads it; a value of another kind reads as 0, false or null.</summary>
public static class Stored
{
    static readonly CultureInfo _plain = CultureInfo.InvariantCulture;

    public static bool Bool(object? value) => value is true;

    /// <summary>Whole numbers keep their low 32 bits; text and reals count when they hold a whole number.</summary>
    public static int Int(object? value) =>
        value switch
        {
            int n => n,
            long n => (int)n,
            null => 0,
            _ => int.TryParse(TextOf(value), NumberStyles.Integer, _plain, out int n) ? n : 0,
        };

    public static uint UInt(object? value) =>
        value switch
        {
            uint n => n,
            long n => (uint)n,
            _ => 0,
        };

    public static long Int64(object? value) =>
        value switch
        {
            long n => n,
            int n => n,
            _ => 0,
        };

    public static ulong UInt64(object? value) =>
        value switch
        {
            ulong n => n,
            long n => (ulong)n,
            uint n => n,
            int n => (uint)n,
            _ => 0,
        };

    public static double Double(object? value) =>
        value switch
        {
            double n => n,
            long n => n,
            float n => n,
            int n => n,
            _ => 0,
        };

    public static float Float(object? value) => (float)Double(value);

    public static IList? List(object? value) => value is IList list and not IDictionary ? list : null;

    /// <summary>The text of any value: numbers in plain decimals, enumerations by name, nothing as an empty text.</summary>
    public static string TextOf(object? value) =>
        value switch
        {
            string text => text,
            float real => Json.Text(real),
            double real => Json.Text(real),
            _ => Convert.ToString(value, _plain) ?? "",
        };

    /// <summary>The member of an enumeration by its exact name or its number, or null when there is none.</summary>
    public static object? Member(Type type, object? value)
    {
        if (value is string name)
            return Enum.IsDefined(type, name) ? Enum.Parse(type, name) : null;
        if (value is not (long or int or Enum))
            return null;
        var member = Enum.ToObject(type, value);
        return Enum.IsDefined(type, member) ? member : null;
    }

    /// <summary>Colours as "#RRGGBB" or "#RRGGBBAA", as names, or as numbers in parentheses: "RGBA(1, 0.5, 0, 1)".</summary>
    public static Color? Color(object? value)
    {
        if (value is not string text)
            return null;
        int open = text.IndexOf('('),
            close = text.IndexOf(')');
        if (open < 0)
            return Engine.Color.TryHex(text, out var color) ? color : null;
        if (close < open)
            return null;
        var parts = text[(open + 1)..close].Split(',');
        if (parts.Length < 3)
            return null;
        Span<float> numbers = [0, 0, 0, 1];
        for (int i = 0; i < Math.Min(4, parts.Length); i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, _plain, out numbers[i]))
                return null;
        return new(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    public static string Hex(Color color)
    {
        uint bits = System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(color.Packed);
        return color.A == 1 ? $"#{bits >> 8:X6}" : $"#{bits:X8}";
    }

    public static Vector2? Vector2(object? value) => Numbers(value, 2) is { } n ? new(n[0], n[1]) : null;

    public static Vector3? Vector3(object? value) => Numbers(value, 3) is { } n ? new(n[0], n[1], n[2]) : null;

    public static Quaternion? Quaternion(object? value) => Numbers(value, 4) is { } n ? new(n[0], n[1], n[2], n[3]) : null;

    sealed class Nobody : Record;

    static readonly Nobody _nobody = new();

    /// <summary>A value of any kind that records can hold, in the form in which they store it.</summary>
    public static object? Write(object value, DateForm date = default) => StoredForm.Of(value.GetType(), date).Write(value, _nobody);

    /// <summary>Reads what <see cref="Write"/> gave; null when the stored value is of another kind.</summary>
    public static T? Read<T>(object? stored, DateForm date = default)
        where T : class => StoredForm.Of(typeof(T), date).Read(stored, null, _nobody) as T;

    static float[]? Numbers(object? value, int count) =>
        List(value) is { } list && list.Count == count ? [.. list.Cast<object?>().Select(Float)] : null;
}
