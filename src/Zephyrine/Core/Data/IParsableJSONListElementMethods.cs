namespace Zephyrine;

/// <summary>Turns records and lists of records into JSON text and back.</summary>
public static class IParsableJSONListElementMethods
{
    const string CountKey = "Count",
        EntryKey = "Entry";

    public static string ToJSONString(this IParsableJSONListElement element) => element.ToDict() is { } dict ? Json.Write(dict) : "";

    /// <summary>False when the text is no JSON object or the element refuses it.</summary>
    public static bool FromJSONString(this IParsableJSONListElement element, string? text) =>
        Json.Read(text) is Dict dict && element.FromDict(dict);

    /// <summary>{"Count":2,"Entry0":{...},"Entry1":{...}}</summary>
    public static Dict ListToDict<T>(List<T> list)
        where T : IParsableJSONListElement
    {
        var dict = new Dict { [CountKey] = list.Count };
        for (int i = 0; i < list.Count; i++)
            dict[EntryKey + i] = list[i].ToDict();
        return dict;
    }

    /// <summary>Null when the count is negative or an entry is missing or no object.</summary>
    public static List<T>? ListFromDict<T>(Dict dict)
        where T : IParsableJSONListElement, new()
    {
        int count = DictionaryHelper.ReadInt(dict, CountKey);
        if (count < 0)
            return null;
        var list = new List<T>();
        for (int i = 0; i < count; i++)
        {
            if (dict.GetValueOrDefault(EntryKey + i) is not Dict entry)
                return null;
            var element = new T();
            element.FromDict(entry);
            list.Add(element);
        }
        return list;
    }
}
