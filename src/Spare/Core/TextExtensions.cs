/*
 * Adds builder methods that return the builder they were given, so that calls can be chained, and
 * string tests whose names fix the kind of comparison. Culture tests follow language rules, while
 * the case-sensitive and case-insensitive ones compare character values and suit keys and paths.
 */
using System.Text;

namespace Zephyrine;

/// <summary>Indented texts, and comparisons by their names.</summary>
public static class TextExtensions
{
    /// <summary>
    /// Two levels of size 4 give 8 spaces, or 2 tabs; indentSize plays no part with tabs.
    /// </summary>
    public static StringBuilder AppendIndent(this StringBuilder text, int indent, bool useTabs, int indentSize) =>
        useTabs ? text.Append('\t', indent) : text.Append(' ', indent * indentSize);

    public static StringBuilder AppendNewLineAndIndent(this StringBuilder text, int indent, bool useTabs, int indentSize) =>
        text.Append('\n').AppendIndent(indent, useTabs, indentSize);

    /// <summary>Appends "key:value", behind a comma when something stands before it.</summary>
    public static StringBuilder AddStringBuilderKeyValue(this StringBuilder text, string? key, string? value) =>
        text.Append(text.Length > 0 ? "," : "").Append(key ?? "nullKey").Append(':').Append(value ?? "nullVal");

    /// <summary>
    /// The answer can differ between devices, as it depends on the culture of the running thread.
    /// </summary>
    public static bool ContainsCurrentCulture(this string text, string part) => text.Contains(part, StringComparison.CurrentCulture);

    public static bool ContainsCurrentCultureIgnoreCase(this string text, string part) =>
        text.Contains(part, StringComparison.CurrentCultureIgnoreCase);

    public static bool ContainsInvariantCulture(this string text, string part) => text.Contains(part, StringComparison.InvariantCulture);

    public static bool ContainsInvariantCultureIgnoreCase(this string text, string part) =>
        text.Contains(part, StringComparison.InvariantCultureIgnoreCase);

    public static bool ContainsCaseSensitive(this string text, string part) => text.Contains(part, StringComparison.Ordinal);

    public static bool ContainsCaseInsensitive(this string text, string part) => text.Contains(part, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Can be called on null: two nulls are equal, but null and an empty text are not.
    /// </summary>
    public static bool EqualsCaseInsensitive(this string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);
}
