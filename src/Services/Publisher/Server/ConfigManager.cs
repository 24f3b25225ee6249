using System.Globalization;

namespace Zephyrine;

/// <summary>
/// Tables that the publisher can change without a new version of the game. Each start asks the server for their versions, and downloads
/// newer tables, which are used when they are next read. If a table is missing or damaged, the game's own configuration is used.
/// <para>
/// A table is the text "seal:::records" at "3.8.0/NAME.txt" of <see cref="PlatformGameSettings.PublisherTablesURL"/>, with its records in
/// JSON. Its seal is <see cref="RecordManager.getCheckSum"/> of them; with <see cref="PlatformGameSettings.PublisherStrict"/> it is
/// <see cref="NetRequest.Sign"/> of the name and the records' text. The versions are in such a table, too: "ConfigVersion".
/// </para>
/// </summary>
public static class ConfigManager
{
    public const string VideoBoxes = "ConfigPostBoxVideo";

    /// <summary>The contents of the gift boxes of a day: the first, the second, and all later ones.</summary>
    public static readonly string[] BoxTables = [VideoBoxes, "ConfigPostBoxVideoSecond", "ConfigSecondGemVideo"];
    static readonly HashSet<string> _tables = [.. BoxTables, ConfigCharacterDataBundleInfo.Table];

    /// <summary>The version of the tables' format.</summary>
    public const string Config_AppVersion = "3.8.0";
    const string LogChannel = "ConfigManager",
        Versions = "ConfigVersion",
        Parting = ":::";

    /// <summary>Characters of the seal; anything before it is ignored.</summary>
    const int SealLength = 32;

    static string? Folder => World.Current.DataFolder is { } folder ? Path.Combine(folder, "config") : null;

    static string? PathOf(string table) => Folder is { } folder ? Path.Combine(folder, Config_AppVersion, table + ".txt") : null;

    static string Config_RemotePath =>
        PlatformGameSettings.PublisherTablesURL is { Length: > 0 } own ? own.TrimEnd('/')
        : PlatformGameSettings.PublisherURL is { Length: > 0 } server ? server.TrimEnd('/') + "/config"
        : "";

    public static void LoadConfig()
    {
        if (Config_RemotePath.Length == 0 || Folder is not { } folder)
            return;
        CheckAppVersion(folder);
        Download(Versions, text =>
        {
            if (CheckAndReturn(Versions, text) is not { } versions)
                return;
            foreach (var entry in versions)
                if (
                    entry.GetValueOrDefault("configName") is string table
                    && _tables.Contains(table)
                    && Stored.Int(entry.GetValueOrDefault("confVersion")) is var version
                    && version > VersionOf(table)
                )
                    Download(table, newer => Store(table, version, newer));
        });
    }

    /// <summary>Deletes stored tables of another format.</summary>
    static void CheckAppVersion(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        try
        {
            foreach (string set in Directory.GetDirectories(folder))
                if (Path.GetFileName(set) != Config_AppVersion)
                    Directory.Delete(set, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KorvexLog.Warn(LogChannel, "old tables stay: {0}", error.Message);
        }
    }

    static void Download(string table, Action<string> done) =>
        _ = new WebJob($"{Config_RemotePath}/{Config_AppVersion}/{table}.txt", done: job =>
        {
            if (job.IsSuccess)
                done(job.Text);
            else
                KorvexLog.Log(LogChannel, "no table {0}: {1}", table, job.Fault);
        });

    static string KeyOf(string table) => table + Config_AppVersion;

    /// <summary>The version of a stored table; lower than any other when there is none.</summary>
    static int VersionOf(string table) => ReadStored(table) is null ? int.MinValue : World.Current.Settings.Int(KeyOf(table));

    static List<Dict>? ReadStored(string table) =>
        PathOf(table) is { } path && KorvexFileSystem.ReadIfThere(path) is { } text ? CheckAndReturn(table, text) : null;

    /// <summary>Stores a table if it is valid, and its version only when the table is on the disk.</summary>
    static void Store(string table, int version, string text)
    {
        if (CheckAndReturn(table, text) is null || KorvexFileSystem.WriteFile(PathOf(table)!, text) != KorvexFileSystem.Status.Ok)
            return;
        World.Current.Settings.Set(KeyOf(table), version);
        World.Current.Settings.Save();
    }

    /// <summary>The records of a downloaded table, or the shipped ones when there is none.</summary>
    public static List<T> Datas<T>(string table, List<T> shipped)
        where T : Record, new()
    {
        if (ReadStored(table) is not { } entries)
            return shipped;
        List<T> records = [];
        foreach (var entry in entries)
        {
            T record = new();
            if (record.FromDict(entry))
                records.Add(record);
        }
        return records;
    }

    static List<Dict>? CheckAndReturn(string table, string text)
    {
        int end = text.IndexOf(Parting, StringComparison.Ordinal);
        string body = end < 0 ? "" : text[(end + Parting.Length)..];
        bool isSound = end >= 0 && PlatformGameSettings.PublisherKey.Length > 0 && IsSound(table, text[..end], body);
        if (isSound && Json.Read(body) is List<object?> entries)
            return [.. entries.OfType<Dict>()];
        KorvexLog.Warn(LogChannel, "the table {0} is not sound, and left alone", table);
        return null;
    }

    static bool IsSound(string table, string seal, string body)
    {
        if (PlatformGameSettings.PublisherStrict)
            return seal == NetRequest.Sign(table, body);
        // A line end at the end of the file does not belong to the records.
        if (body.EndsWith("\r\n", StringComparison.Ordinal))
            body = body[..^2];
        if (body.EndsWith('\n'))
            body = body[..^1];
        return seal[Math.Max(0, seal.Length - SealLength)..] == RecordManager.getCheckSum(body);
    }
}

/// <summary>Goods that a letter's box may contain, behind a video.</summary>
public sealed class ConfigPostBoxVideo : Record
{
    [Key("Index", IsIdle = true)]
    public int Index;

    /// <summary>A name or a number.</summary>
    [Key("costType", Required = true)]
    public object? CostType;

    [Key("count")]
    public int Count;

    /// <summary>The table for later boxes has this in place of the count.</summary>
    [Key("value")]
    public int Value;

    [Key("param")]
    public int Param;

    [Key("weight")]
    public float Weight;

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        // Tables may contain numbers as texts.
        if (
            dict.GetValueOrDefault("weight") is string text
            && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float weight)
        )
            Weight = weight;
        return isComplete;
    }
}
