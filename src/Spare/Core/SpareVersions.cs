using System.Text.RegularExpressions;

namespace Zephyrine;

/// <summary>Versions as other programs write them.</summary>
public static partial class SpareVersions
{
    extension(ApplicationVersionInfo)
    {
        /// <summary>The version of a text in the strict form of semantic versions; what stands behind the third number is dropped.</summary>
        public static ApplicationVersionInfo? FromSemVerString(string? text) =>
            text is not null && Semantic().IsMatch(text) ? ApplicationVersionInfo.FromNumbers(text) : null;

        /// <summary>The version of an engine's text such as "2021.3.5f1".</summary>
        public static ApplicationVersionInfo? FromKeldaVersionString(string? text) =>
            text is not null && Engine().IsMatch(text) ? ApplicationVersionInfo.FromNumbers(Letter().Replace(text, ".")) : null;
    }

    [GeneratedRegex(
        @"^(0|[1-9]\d*)\.(0|[1-9]\d*)\.(0|[1-9]\d*)(?:-((?:0|[1-9]\d*|\d*[a-zA-Z-][0-9a-zA-Z-]*)(?:\.(?:0|[1-9]\d*|\d*[a-zA-Z-][0-9a-zA-Z-]*))*))?(?:\+([0-9a-zA-Z-]+(?:\.[0-9a-zA-Z-]+)*))?$"
    )]
    private static partial Regex Semantic();

    [GeneratedRegex(@"^\d+\.\d+\.\d+[A-Za-z]\d+$")]
    private static partial Regex Engine();

    [GeneratedRegex("[A-Za-z]")]
    private static partial Regex Letter();
}
