using System.Globalization;

namespace Zephyrine;

/// <summary>
/// Reads a configuration text line by line and hands each record to the part of the game that asked for its keyword. A bad
/// line costs only itself.
/// </summary>
public sealed class PromoFile
{
    public const string LogChannel = "PromoFile";
    const string CommentMark = "//",
        ErrorEvent = "ConfigParseError";
    const int FieldCount = 3,
        LongestReportedLine = 100;

    /// <summary>Keywords of earlier versions; lines that still bear them are no reason to complain.</summary>
    static readonly HashSet<string> _deprecatedKeywords =
    [
        "Character",
        "MysteryBox",
        "VideoAdCycle",
        "VideoAdCycleSetup",
        "CardAdCycleSetup",
        "RegionChallenge",
        "CharacterData",
        "DownloadableCharacterData",
        "PROMO",
        "InGameChestsLevels",
        "SaveMeWOR",
        "DailyChallenge",
        "WeeklyChallenge",
    ];

    /// <summary>Told before a text is read, so that the parts of the game ask for their lines.</summary>
    public static Action<PromoFile> Asking { internal get; set; } = static _ => { };

    /// <summary>Told the number of each line that was taken.</summary>
    public static Action<int> Numbered { private get; set; } = static _ => { };

    readonly record struct Handler(int ErrorCode, Func<ConfigData> MakeRecord, Func<ConfigData, bool> Process);

    readonly Dictionary<string, Handler> _handlers = [];

    /// <summary>What the last line of each kind in this text said.</summary>
    readonly Dictionary<Type, ConfigData> _said = [];

    /// <summary>Asks for the records of one kind. The function tells whether it could use the record.</summary>
    public void AddPromoLineHandler<T>(Func<T, bool> process)
        where T : ConfigData, new()
    {
        var line = LineAttribute.Of(typeof(T));
        foreach (string keyword in line.Keywords)
            if (!_handlers.TryAdd(keyword, new(line.ErrorCode, static () => new T(), record => process((T)record))))
                KorvexAssert.Code(
                    $"PromoFile.AddPromoLineHandler: Keyword {keyword} already has a handler defined",
                    KorvexAssert.Type.Always
                );
    }

    /// <summary>The same for a function that can use each record.</summary>
    public void AddPromoLineHandler<T>(Action<T> process)
        where T : ConfigData, new() =>
        AddPromoLineHandler<T>(record =>
        {
            process(record);
            return true;
        });

    /// <summary>Makes sure that every kind of record is understood, whether or not a part of the game asks for it yet.</summary>
    void KeepTheRest()
    {
        foreach (var (keyword, handler) in _plainHandlers.Value)
            _handlers.TryAdd(keyword, handler);
    }

    /// <summary>Looking through all types takes long: the first configuration does it, not whoever only names this class.</summary>
    static readonly Lazy<(string Keyword, Handler Handler)[]> _plainHandlers = new(static () =>
        [
            .. from type in GameTypes.All
            where type.IsSubclassOf(typeof(ConfigData)) && !type.IsAbstract
            let line = LineAttribute.Of(type)
            where !line.IsUnread
            from keyword in line.Keywords
            select (keyword, new Handler(line.ErrorCode, () => (ConfigData)Activator.CreateInstance(type)!, static _ => true)),
        ]
    );

    /// <summary>
    /// Hands on all lines of a text, in their order. False when it has lines and this game understands none of them; the first
    /// error among the lines of a usable text is shown to the player.
    /// </summary>
    public bool ProcessPromo(string text)
    {
        _handlers.Clear();
        _said.Clear();
        Asking(this);
        KeepTheRest();
        int accepted = 0,
            lines = 0,
            error = 0,
            number = 0;
        // Only returns and line feeds end a line: the words in it may hold other breaks.
        using var reader = new StringReader(text);
        while (reader.ReadLine() is { } line)
        {
            number++;
            if (string.IsNullOrWhiteSpace(line) || line.StartsWith(CommentMark, StringComparison.Ordinal))
                continue;
            lines++;
            var fields = line.Split(';');
            string header = fields.ElementAtOrDefault(1) ?? "",
                keyword = GetPromoLineKeyword(header);
            if (!_handlers.TryGetValue(keyword, out var handler) && fields.Length > 1)
            {
                KorvexLog.WarnIf(!_deprecatedKeywords.Contains(keyword), LogChannel, "Unknown keyword {0} in line {1}.", keyword, number);
                continue;
            }
            if (fields.Length == FieldCount && Process(handler, header, fields[2], number))
            {
                accepted++;
                if (int.TryParse(fields[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int index))
                    Numbered(index);
                continue;
            }
            // Lines may hold codes that are worth something: the log names the line only.
            KorvexLog.Error(
                LogChannel,
                "Failed to parse promo line {0} ({1}) with error code {2}: {3}",
                number,
                keyword,
                handler.ErrorCode,
                fields.Length != FieldCount ? $"semicolons part it into {fields.Length} fields in place of {FieldCount}"
                    : ConfigData.ReadObject(fields[2]) is not null ? "it lacks what the game needs"
                    : "its last field is no JSON object"
            );
            Reports.Send(
                ErrorEvent,
                ("Keyword", keyword),
                ("ErrorCode", handler.ErrorCode),
                ("Line", line[..Math.Min(line.Length, LongestReportedLine)])
            );
            if (error == 0)
                error = handler.ErrorCode;
        }
        if (accepted == 0 && lines > 0)
        {
            KorvexLog.Warn(LogChannel, "Failed to parse promo. None of its {0} lines is usable", lines);
            return false;
        }
        if (error != 0)
            ErrorHandler.ContinueError(error);
        return true;
    }

    /// <summary>A line that is not for this player is fine as it is.</summary>
    bool Process(Handler handler, string header, string body, int number)
    {
        try
        {
            var record = handler.MakeRecord();
            record.ReadHeader(header);
            if (!record.IsForPlayer)
                return true;
            if (ConfigData.ReadObject(body) is not { } said || !record.FromDict(said))
                return false;
            string idle = string.Join("\", \"", record.FindIdle(said).Concat(record.IdleConditions).Distinct());
            KorvexLog.WarnIf(
                idle.Length > 0,
                LogChannel,
                "Line {0}: \"{1}\" of {2} without effect in this game",
                number,
                idle,
                record.Keyword
            );
            if (!handler.Process(record))
                return false;
            if (record.IsInForce)
            {
                record.Before = _said.GetValueOrDefault(record.GetType());
                ConfigData.Keep(_said[record.GetType()] = record);
            }
            return true;
        }
        catch (Exception fault)
        {
            KorvexLog.Error(LogChannel, "Exception trying to process promo line {0}: {1}", number, fault);
            return false;
        }
    }

    /// <summary>The part of a line's second field that names its kind.</summary>
    public static string GetPromoLineKeyword(string header) => header.Split(MarkOf(header))[0];

    /// <summary>What stands between the keyword and whom the line is for.</summary>
    internal static char MarkOf(string header) => header.Contains('#') ? '#' : ':';
}
