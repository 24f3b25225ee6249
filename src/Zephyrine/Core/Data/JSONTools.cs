namespace Zephyrine;

/// <summary>Conversions of single JSON values that a caller already holds.</summary>
public static class JSONTools
{
    /// <summary>The member of exactly that name, else the default. A number gives the default, too: enumerations are stored by name.</summary>
    public static T ReadEnum<T>(object? value, T fallback = default)
        where T : struct, Enum => value is string or T && Stored.Member(typeof(T), value) is T member ? member : fallback;

    public static List<int>? ReadIntList(object? value) => ReadList(value, Stored.Int);

    public static List<float>? ReadFloatList(object? value) => ReadList(value, Stored.Float);

    public static List<string>? ReadStringList(object? value) => ReadList(value, Stored.TextOf);

    /// <summary>Names that are no members are left out.</summary>
    public static List<T>? ReadEnumList<T>(object? value)
        where T : struct, Enum => Stored.List(value)?.Cast<object?>().Select(item => Stored.Member(typeof(T), item)).OfType<T>().ToList();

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

    public static List<object?> ToDictListToObjectList<T>(List<T>? elements)
        where T : IParsableJSONListElement =>
        [.. (elements ?? []).Where(element => element is not null).Select(element => element.ToDict())];

    static List<T>? ReadList<T>(object? value, Func<object?, T> read) => Stored.List(value)?.Cast<object?>().Select(read).ToList();
}
