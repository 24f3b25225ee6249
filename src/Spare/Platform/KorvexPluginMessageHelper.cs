namespace Zephyrine;

/// <summary>Lists and maps of texts as one text, in the form in which plug-ins of phones hand them over. No item may hold the mark between them.</summary>
public static class KorvexPluginMessageHelper
{
    public const string LogChannel = "PluginCore",
        KorvexEventTokenSeparator = "<!--!>";

    /// <summary>The items, empty ones too; null without a message.</summary>
    public static string[]? SplitEventMessage(string? message) => message?.Split(KorvexEventTokenSeparator);

    public static string[]? StringToArray(string? message) => SplitEventMessage(message);

    public static List<string> StringToList(string? message) => [.. SplitEventMessage(message) ?? []];

    /// <summary>Keys and values in turn. An odd number of them makes no map; of two equal keys the later one counts.</summary>
    public static Dictionary<string, string> StringToDictionary(string? message)
    {
        Dictionary<string, string> map = [];
        if (SplitEventMessage(message) is { } items && items.Length % 2 == 0)
            foreach (string[] pair in items.Chunk(2))
                map[pair[0]] = pair[1];
        return map;
    }

    /// <summary>Empty items at the beginning leave no trace.</summary>
    public static string ArrayToString(string[]? items)
    {
        KorvexLog.ErrorIf(items is null, LogChannel, "NULL array sent to ArrayToString, defaulting to empty string return value");
        return Join(items ?? []);
    }

    public static string ListToString(List<string>? items) => ArrayToString(items?.ToArray());

    public static string DictionaryToString(Dictionary<string, string> map) =>
        Join(map.Select(static pair => pair.Key + KorvexEventTokenSeparator + pair.Value));

    static string Join(IEnumerable<string> items) =>
        items.Aggregate("", static (text, item) => text.Length == 0 ? item : text + KorvexEventTokenSeparator + item);
}
