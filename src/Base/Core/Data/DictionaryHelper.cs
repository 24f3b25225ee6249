namespace Zephyrine;

/// <summary>
/// Single reads and writes of string-keyed dictionaries, for what a record's key list cannot say. A written scalar equal to
/// its default is left out, and the first write of a key wins. A read gives the default only when the key is missing.
/// </summary>
public static class DictionaryHelper
{
    public static void AddInt(Dict dict, string key, int value, int fallback = 0, bool always = false)
    {
        if (always || value != fallback)
            dict.TryAdd(key, value);
    }

    public static bool ReadBool(Dict dict, string key, bool fallback = false) =>
        dict.TryGetValue(key, out object? value) ? Stored.Bool(value) : fallback;

    public static int ReadInt(Dict dict, string key, int fallback = 0) =>
        dict.TryGetValue(key, out object? value) ? Stored.Int(value) : fallback;

    public static string? ReadString(Dict dict, string key, string? fallback = null) =>
        dict.TryGetValue(key, out object? value) ? value as string : fallback;

    public static T ReadEnum<T>(Dict dict, string key, T fallback = default)
        where T : struct, Enum => dict.TryGetValue(key, out object? value) ? JSONTools.ReadEnum(value, fallback) : fallback;

    public static bool ReadStringList(Dict dict, string key, ref List<string>? list)
    {
        if (!dict.TryGetValue(key, out object? value))
            return false;
        list = JSONTools.ReadStringList(value);
        return true;
    }

    /// <summary>Appends a new element for every object of the stored list.</summary>
    public static bool ReadCustomList<T>(Dict dict, string key, List<T>? list)
        where T : IParsableJSONListElement, new() => JSONTools.ObjectListToFromDictList(dict.GetValueOrDefault(key), list);
}
