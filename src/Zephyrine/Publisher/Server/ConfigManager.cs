namespace Zephyrine;

/// <summary>
/// Tables that the publisher may change without a new version of the game. At each start his server is asked for the numbers of their
/// versions, and then for the tables that are newer than here; they count from the next look on. Whatever is wrong with them, those of
/// the game's own configuration serve.
/// <para>
/// A table is the text "seal:::records" at "/config/3.8.0/NAME.txt", with its records in JSON. Its seal is <see cref="NetRequest.Sign"/>
/// of the name and the records' text. The versions stand in such a table, too: "ConfigVersion".
/// </para>
/// </summary>
public static class ConfigManager
{
    public const string VideoBoxes = "ConfigPostBoxVideo";
    /// <summary>The set of tables that this game can read.</summary>
    public const string Config_AppVersion = "3.8.0";
    const string LogChannel = "ConfigManager", Versions = "ConfigVersion", Parting = ":::";

    static readonly string[] _tables = [VideoBoxes];

    static string? PathOf(string table) => World.Current.DataFolder is { } folder ? Path.Combine(folder, "config", Config_AppVersion, table + ".txt") : null;

    public static void LoadConfig()
    {
        if (NetRequest.HasServer && World.Current.DataFolder is not null) Download(Versions, text =>
        {
            if (CheckAndReturn(Versions, text) is not { } versions) return;
            foreach (var entry in versions)
                if (entry.GetValueOrDefault("configName") is string table && _tables.Contains(table) && Stored.Int(entry.GetValueOrDefault("confVersion")) is var version && version > VersionOf(table))
                    Download(table, newer => Store(table, version, newer));
        });
    }

    static void Download(string table, Action<string> done) => _ = new WebJob($"{PlatformGameSettings.PublisherURL.TrimEnd('/')}/config/{Config_AppVersion}/{table}.txt", done: job =>
    {
        if (job.IsSuccess) done(job.Text);
        else KorvexLog.Log(LogChannel, "no table {0}: {1}", table, job.Error);
    });

    static string KeyOf(string table) => table + Config_AppVersion;
    static int VersionOf(string table) => ReadStored(table) is null ? 0 : World.Current.Settings.Int(KeyOf(table));

    static List<Dict>? ReadStored(string table) => PathOf(table) is { } path && KorvexFileSystem.ReadIfThere(path) is { } text ? CheckAndReturn(table, text) : null;

    /// <summary>Only a sound table takes the place of the one before, and only what is on the disk has its version.</summary>
    static void Store(string table, int version, string text)
    {
        if (CheckAndReturn(table, text) is null || KorvexFileSystem.WriteFile(PathOf(table)!, text) != KorvexFileSystem.Status.Ok) return;
        World.Current.Settings.Set(KeyOf(table), version);
        World.Current.Settings.Save();
    }

    /// <summary>The records of a table that came from the server; those of the game when there is none.</summary>
    public static List<T> Datas<T>(string table, List<T> shipped) where T : Record, new()
    {
        if (ReadStored(table) is not { } entries) return shipped;
        List<T> records = [];
        foreach (var entry in entries)
        {
            T record = new();
            if (record.FromDict(entry)) records.Add(record);
        }
        return records;
    }

    static List<Dict>? CheckAndReturn(string table, string text)
    {
        int end = text.IndexOf(Parting, StringComparison.Ordinal);
        string body = end < 0 ? "" : text[(end + Parting.Length)..];
        if (end >= 0 && PlatformGameSettings.PublisherKey.Length > 0 && text[..end] == NetRequest.Sign(table, body) && Json.Read(body) is List<object?> entries) return [.. entries.OfType<Dict>()];
        KorvexLog.Warn(LogChannel, "the table {0} is not sound, and left alone", table);
        return null;
    }
}

/// <summary>Something that a letter's box may hold, behind a video.</summary>
public sealed class ConfigPostBoxVideo : Record
{
    [Key("Index")] public int Index;
    [Key("costType", Required = true)] public string CostType = "";
    [Key("count")] public int Count;
    [Key("param")] public int Param;
    [Key("weight")] public float Weight;

    /// <summary>Null when there is nothing to be had.</summary>
    public static RewardData? Draw()
    {
        var rows = ConfigManager.Datas(ConfigManager.VideoBoxes, ConfigData.Latest<PublisherConfigData>().VideoBoxes).FindAll(row => row.Weight > 0);
        return WeightedDraw.Pick(rows, row => row.Weight, World.Current.Random.NextDouble() * rows.Sum(row => row.Weight)) is { } row ? Goods.Read(row.CostType, row.Count, row.Param) : null;
    }
}
