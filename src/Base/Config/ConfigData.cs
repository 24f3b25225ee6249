namespace Zephyrine;

/// <summary>
/// What one line of the configuration text says: "index;keyword;{record}". Behind the keyword may stand "#" and an
/// object of requirements, or ":" and the lowest version of the game that the line is for.
/// </summary>
public abstract class ConfigData : Record
{
    public virtual int Index => LineAttribute.Of(GetType()).Index;
    public string Keyword => LineAttribute.Of(GetType()).Keyword;

    static readonly PerGame<Dictionary<Type, ConfigData>> _latest = new(() => []);

    /// <summary>
    /// What the last line of a kind said, or the last one for today where lines have days of their own; a record with its defaults until
    /// such a line came.
    /// </summary>
    public static T Latest<T>()
        where T : ConfigData, new()
    {
        if (_latest.Value.TryGetValue(typeof(T), out var known))
        {
            for (var line = known; line is not null; line = line.Before)
                if (line.IsForToday)
                    return (T)line;
            return (T)known;
        }
        T record = new();
        _latest.Value[typeof(T)] = record;
        return record;
    }

    internal static void Keep(ConfigData record) => _latest.Value[record.GetType()] = record;

    /// <summary>Whom the line is for; everybody without.</summary>
    public GameRequirements? Requirements { get; set; }

    /// <summary>The lowest version of the game that the line is for, such as "1.2"; counts where there are no requirements.</summary>
    public string MinAppVersion { get; set; } = "";

    /// <summary>What cannot be read of whom the line is for, or has no effect there.</summary>
    internal IEnumerable<string> IdleConditions { get; private set; } = [];

    internal void ReadHeader(string header)
    {
        char mark = PromoFile.MarkOf(header);
        if (header.Split(mark, 2) is not [_, { Length: > 0 } condition])
            return;
        IdleConditions = [condition];
        if (mark == ':')
        {
            MinAppVersion = condition;
            if (ApplicationVersionInfo.FromString(condition) is not null)
                IdleConditions = [];
            return;
        }
        Requirements = new();
        if (ReadObject(condition) is not { } asked)
            return;
        Requirements.FromDict(asked);
        IdleConditions = Requirements.FindIdle(asked);
    }

    internal bool IsForPlayer => Requirements is null ? Audience.Includes(MinAppVersion, null) : Audience.Includes(Requirements);

    /// <summary>The record as a line. A semicolon inside is written as an escape: it would end the field.</summary>
    public string Serialize() => $"{Index};{Keyword}{Escape(Condition)};{Escape(Json.Write(ToDict()))}";

    string Condition =>
        Requirements?.ToDict() is { Count: > 0 } wanted ? "#" + Json.Write(wanted)
        : MinAppVersion.Length == 0 ? ""
        : ":" + Shorten(MinAppVersion);

    static string Escape(string text) => text.Replace(";", "\\u003b");

    /// <summary>"5.3.0.0" says no more than "5.3", and "2.0" no more than "2".</summary>
    static string Shorten(string version)
    {
        while (version.EndsWith(".0", StringComparison.Ordinal))
            version = version[..^2];
        return version;
    }

    /// <summary>A line that is not says nothing, or nothing for this game: what was said before it stays in force.</summary>
    internal virtual bool IsInForce => true;

    /// <summary>On other days a line before it counts, if there is one for them.</summary>
    internal virtual bool IsForToday => true;

    /// <summary>The one of its kind that stands before it in the same text.</summary>
    internal ConfigData? Before { get; set; }

    /// <summary>Reads the third field of a line; false when it is no object or the record can do nothing with it.</summary>
    public bool Deserialize(string body) => ReadObject(body) is { } dict && FromDict(dict);

    /// <summary>An object that was written in several lines may stand in one, with "\n" in the place of each break.</summary>
    internal static Dict? ReadObject(string text) => (Json.Read(text) ?? Json.Read(text.Replace("\\n", "\n"))) as Dict;
}

/// <summary>A line whose whole body is one other record.</summary>
public abstract class WrappedConfigData<T> : ConfigData
    where T : Record, new()
{
    public readonly T Body = new();

    public override Dict ToDict() => Body.ToDict();

    public override IEnumerable<string> FindIdle(Dict dict) => Body.FindIdle(dict);

    public override bool FromDict(Dict dict)
    {
        Body.FromDict(dict);
        return true;
    }
}

/// <summary>A line that tells of one content bundle.</summary>
public abstract class BundleConfigData<T> : WrappedConfigData<T>
    where T : KorvexAssetBundleInfo, new()
{
    public T BundleInfo => Body;
}
