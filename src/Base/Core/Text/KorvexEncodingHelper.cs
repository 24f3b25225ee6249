using System.Globalization;

namespace Zephyrine;

/// <summary>Numbers from texts that identify something.</summary>
public static class KorvexEncodingHelper
{
    const int MostDigits = 8;

    /// <summary>The value of the last hexadecimal digits of a text, whatever stands between them; -1 when it has none.</summary>
    public static int ConvertHexStringToInt(string text, int digitCount)
    {
        string digits = string.Concat(text.Where(char.IsAsciiHexDigit));
        KorvexAssert.Code(
            text.All(c => char.IsAsciiHexDigit(c) || !char.IsLetter(c)),
            $"ConvertHexStringToInt: Invalid character in string '{text}'",
            KorvexAssert.Type.Always
        );
        KorvexAssert.Code(digits.Length > 0, $"ConvertHexStringToInt: Cleaned string is empty for '{text}'", KorvexAssert.Type.Always);
        if (digitCount is < 1 or > MostDigits)
            digitCount = MostDigits;
        if (digits.Length > digitCount)
            digits = digits[^digitCount..];
        return digits.Length == 0 ? -1 : int.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }
}
