using System.Globalization;

namespace Zephyrine;

/// <summary>Conversions of single JSON values that a caller already holds.</summary>
public static class JSONTools
{
    public static int ReadInt(object? value) => Stored.Int(value);
    public static uint ReadUInt(object? value) => Stored.UInt(value);
    public static double ReadDouble(object? value) => Stored.Double(value);
    public static float ReadFloat(object? value) => Stored.Float(value);
    public static bool ReadBool(object? value, bool fallback = false) => value as bool? ?? fallback;
    public static string? ReadString(object? value, string? fallback = null) => value as string ?? fallback;

    /// <summary>A list of three numbers, or one to three numbers as text in parentheses.</summary>
    public static Vector3 ReadVector3(object? value)
    {
        if (value is not string text) return Stored.Vector3(value) ?? default;
        var parts = text.Replace("(", "").Replace(")", "").Split(',');
        var vector = Vector3.Zero;
        for (int i = 0; i < parts.Length && parts.Length <= 3; i++)
            vector[i] = float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out float part) ? part : 0;
        return vector;
    }

    public static DateTime ReadDateTime(object? value, DateTime fallback) => value switch
    {
        null => fallback,
        DateTime date => date,
        _ => DateTime.TryParse(Stored.TextOf(value), CultureInfo.InvariantCulture, out var date) ? date : fallback,
    };

    /// <summary>The member of exactly that name, else the default. A number gives the default, too: enumerations are stored by name.</summary>
    public static T ReadEnum<T>(object? value, T fallback = default) where T : struct, Enum =>
        value is string or T && Stored.Member(typeof(T), value) is T member ? member : fallback;

    /// <summary>The member of that name or number; a number need not be a member's.</summary>
    public static T ReadEnumUnsafe<T>(object value) where T : struct, Enum => Enum.Parse<T>(Stored.TextOf(value));

    public static List<int>? ReadIntList(object? value) => ReadList(value, Stored.Int);
    public static List<float>? ReadFloatList(object? value) => ReadList(value, Stored.Float);
    public static List<string>? ReadStringList(object? value) => ReadList(value, Stored.TextOf);

    /// <summary>Names that are no members are left out.</summary>
    public static List<T>? ReadEnumList<T>(object? value) where T : struct, Enum =>
        Stored.List(value)?.Cast<object?>().Select(item => Stored.Member(typeof(T), item)).OfType<T>().ToList();

    /// <summary>Appends a new element for every dictionary of the list; false when there is no list.</summary>
    public static bool ObjectListToFromDictList<T>(object? value, List<T>? elements) where T : IParsableJSONListElement, new()
    {
        if (Stored.List(value) is not { } list || elements is null) return false;
        foreach (object? item in list)
        {
            if (item is not Dict dict) continue;
            var element = new T();
            element.FromDict(dict);
            elements.Add(element);
        }
        return true;
    }

    public static List<object?> ToDictListToObjectList<T>(List<T>? elements) where T : IParsableJSONListElement =>
        [.. (elements ?? []).Where(element => element is not null).Select(element => element.ToDict())];

    static List<T>? ReadList<T>(object? value, Func<object?, T> read) => Stored.List(value)?.Cast<object?>().Select(read).ToList();
}
