using System.Globalization;

namespace Zephyrine;

/// <summary>Texts made of numbers, and numbers read from texts.</summary>
public static class KorvexStringHelper
{
    public static int NumberOfCharInString(string text, char character) => text.Count(c => c == character);

    /// <summary>The ending of 1st, 2nd, 3rd and 4th.</summary>
    public static string GetOrdinalSuffix(int value) =>
        Math.Abs((long)value) switch
        {
            11 or 12 or 13 => "th",
            var n => (n % 10) switch
            {
                1 => "st",
                2 => "nd",
                3 => "rd",
                _ => "th",
            },
        };

    /// <summary>Reads "1,2,3"; anything else gives zero and is reported.</summary>
    public static Vector3 StringToVector3(string text)
    {
        if (text.Split(',') is [var x, var y, var z] && Number(x, out float a) && Number(y, out float b) && Number(z, out float c))
            return new(a, b, c);
        KorvexAssert.Code($"Invalid Vector3 string: {text}", KorvexAssert.Type.Always);
        return Vector3.Zero;
    }

    /// <summary>Cuts a text into pieces of one length; the last may be shorter.</summary>
    public static string[] Split(this string text, int length) =>
        text.Length == 0 || length <= 0 ? [] : [.. text.Chunk(length).Select(piece => new string(piece))];

    static bool Number(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
