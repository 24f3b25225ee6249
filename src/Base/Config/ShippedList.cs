namespace Zephyrine;

/// <summary>The lists of records among the shipped files, each with a hash over it.</summary>
public static class ShippedList
{
    /// <summary>Reads a list; empty when its file is missing or was changed. Records that are of no use are left out.</summary>
    public static List<T> Load<T>(string fileName, string logChannel)
        where T : Record, new()
    {
        if (ShippedConfigManager.LoadConfigFile(fileName) is { Length: > 0 } text)
            return Read<T>(text);
        KorvexLog.Error(logChannel, "No {0} in shipped config data", fileName);
        return [];
    }

    public static List<T> Read<T>(string text)
        where T : Record, new()
    {
        List<T> records = [];
        if (Json.Read(text) is not Dict wrapper || !SaveLoad.Load(wrapper) || wrapper[SaveLoad.DataDictKey] is not List<object?> elements)
            return records;
        foreach (object? element in elements)
            if (element is Dict dict && new T() is var record && record.FromDict(dict))
                records.Add(record);
        return records;
    }

    /// <summary>The text for a list, as the game will want to read it.</summary>
    public static string Write(IEnumerable<Record> records) =>
        Json.Write(SaveLoad.Save(records.Select(object? (r) => r.ToDict()).ToList()));
}
