using System.Diagnostics.CodeAnalysis;

namespace Zephyrine;

/// <summary>Pairs of texts that content authors keep, such as the words of the request for a review.</summary>
public sealed class StringsTable : Asset
{
    public sealed record StringPair
    {
        public string Key = "",
            Value = "";
    }

    public List<StringPair> StringMap = [];

    /// <summary>The text of the first pair with exactly that key.</summary>
    public bool TryGetValue(string key, [NotNullWhen(true)] out string? value) =>
        (value = StringMap.Find(pair => pair.Key == key)?.Value) is not null;
}
