namespace Zephyrine;

/// <summary>Pairs of texts that content authors keep, such as the newer names of menus.</summary>
public sealed class StringsTable : Asset
{
    public sealed record StringPair
    {
        public string Key = "", Value = "";
    }

    public List<StringPair> StringMap = [];

    /// <summary>The text of the first pair with exactly that key, or null.</summary>
    public string? GetValue(string key) => StringMap.Find(pair => pair.Key == key)?.Value;
}
