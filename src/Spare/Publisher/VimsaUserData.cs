namespace Zephyrine;

/// <summary>What a player did on one day, for those who count it. It lies among the settings.</summary>
public sealed class VimsaUserData : Record
{
    public const string VIMSAUSERDATA_KEY = "VIMSAUSERDATA_KEY";

    static readonly PerGame<VimsaUserData> _current = new(static () =>
    {
        VimsaUserData kept = new();
        return kept.FromJSONString(World.Current.Settings.Text(VIMSAUSERDATA_KEY)) ? kept : new();
    });

    public static VimsaUserData Current => _current.Value;

    [Key("LoginCountToday", Always = true)]
    public int LoginCountToday;

    [Key("OnlineTimeToday", Always = true)]
    public float OnlineTimeToday;

    [Key("GameCountToday", Always = true)]
    public int GameCountToday;

    [Key("HighestScoreToday", Always = true)]
    public long HighestScoreToday;

    [Key("LongestDistanceToday", Always = true)]
    public long LongestDistanceToday;

    [Key("TotalScoreToday", Always = true)]
    public long TotalScoreToday;

    [Key("TotalDistanceToday", Always = true)]
    public long TotalDistanceToday;

    [Key("TotalResurrectCountToday", Always = true)]
    public int TotalResurrectCountToday;

    [Key("TotalUsePropCountOnStartToday", Always = true)]
    public int TotalUsePropCountOnStartToday;

    [Key("Today", Always = true)]
    public string Today = "";

    /// <summary>All counts begin anew; the day stays.</summary>
    public override void Reset()
    {
        string today = Today;
        base.Reset();
        Today = today;
    }

    public static void SaveUserData()
    {
        World.Current.Settings.Set(VIMSAUSERDATA_KEY, Current.ToJSONString());
        World.Current.Settings.Save();
    }
}

/// <summary>The publisher's words for events.</summary>
public static class VimsaEventManager
{
    /// <summary>The names of the lessons, in their order.</summary>
    static readonly string[] _lessons = ["SildeTurn", "SildeUpJump", "SildeDownJump", "TiltCollectCoins", "FullTank", "ReadytoRun"];

    /// <summary>Empty for a number that is no lesson.</summary>
    public static string GetGuideName(int tutorialID) => _lessons.ElementAtOrDefault(tutorialID) ?? "";

    /// <summary>An event as one text; what is empty leaves no trace.</summary>
    public static string JoinStr(string eventID, string param, string paramValue, string extStr) =>
        string.Join('_', [eventID, .. ((string[])[param, paramValue, extStr]).Where(static text => text.Length > 0)]);

    /// <summary>Reports that the player has got or lost things.</summary>
    public static void itemFlow(int goodsType, int goodId, int afterCount, int count, int reason, int addOrReduce, string extStr) =>
        Reports.Send(
            "itemFlow",
            ("goodsType", goodsType),
            ("goodId", goodId),
            ("afterCount", afterCount),
            ("count", count),
            ("reason", reason),
            ("addOrReduce", addOrReduce),
            ("extStr", extStr)
        );
}
