namespace Zephyrine;

/// <summary>Conversions of single JSON values that a caller already holds.</summary>
public static class JSONTools
{
    /// <summary>The member of exactly that name, else the default. A number gives the default, too: enumerations are stored by name.</summary>
    public static T ReadEnum<T>(object? value, T fallback = default)
        where T : struct, Enum => value is string or T && Stored.Member(typeof(T), value) is T member ? member : fallback;

    public static List<string>? ReadStringList(object? value) => Stored.List(value)?.Cast<object?>().Select(Stored.TextOf).ToList();

    /// <summary>Appends a new element for every dictionary of the list; false when there is no list.</summary>
    public static bool ObjectListToFromDictList<T>(object? value, List<T>? elements)
        where T : IParsableJSONListElement, new()
    {
        if (Stored.List(value) is not { } list || elements is null)
            return false;
        foreach (object? item in list)
        {
            if (item is not Dict dict)
                continue;
            var element = new T();
            element.FromDict(dict);
            elements.Add(element);
        }
        return true;
    }
}
