using System.Text.RegularExpressions;

namespace Content;

/// <summary>What can be read from the text of a source without compiling it.</summary>
static partial class SourceText
{
    /// <summary>Types that do not stand inside others.</summary>
    [GeneratedRegex(
        @"^(?:(?:public|internal|file|static|sealed|abstract|readonly|partial|unsafe|ref) )*(?:class|struct|interface|enum|record struct|record) (?<name>\w+)",
        RegexOptions.Multiline
    )]
    internal static partial Regex Type();
}
