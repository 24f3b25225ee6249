namespace Zephyrine;

/// <summary>Brings values into the form that reports have room for.</summary>
public static class ZPAnalyticsHelper
{
    const int MaxParameterLength = 100;

    public static string? SanitizeEventAttributeLength(string? text) =>
        text?.Length > MaxParameterLength ? text[..MaxParameterLength] : text;
}
