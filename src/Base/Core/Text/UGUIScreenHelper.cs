namespace Zephyrine;

/// <summary>How screens write numbers.</summary>
public static class UGUIScreenHelper
{
    /// <summary>Digits in groups of three: 1,234,567.</summary>
    public static string GetDefaultFormattedStatString(long value) => $"{value:#,###0}";
}
