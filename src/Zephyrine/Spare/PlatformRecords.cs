/*
 * Holds what game service messages carry once PlatformMessages has read them: it makes an empty
 * record, fills it from the parsed text by the Key names, and hands it to the listeners. A key
 * must therefore match the sender's spelling, capitals included, whatever the field is called.
 * Fields that a message leaves out keep their initial values. A score's player and a challenge's
 * players, score and achievement are kept as raw JSON text, and the properties here parse such
 * text when asked; the score submission holds its results as records directly.
 */
namespace Zephyrine;

// What a phone's game services tell about players, scores and achievements. Records within records travel as texts of their own.

public sealed class KorvexGameCenterPlayer : Record
{
    [Key("PlayerID")]
    public string PlayerID = "";

    [Key("IsFriend")]
    public bool IsFriend;

    [Key("DisplayName")]
    public string DisplayName = "";

    [Key("Alias")]
    public string Alias = "";
}

public sealed class KorvexGameCenterScore : Record
{
    [Key("Context")]
    public ulong Context;

    [Key("Date")]
    public DateTime Date;

    [Key("FormattedValue")]
    public string FormattedValue = "";

    [Key("PlayerID")]
    public string PlayerID = "";

    /// <summary>
    /// Kept unparsed, since the sender puts the player here as JSON within JSON; Player reads it.
    /// </summary>
    [Key("Player")]
    public string PlayerText = "";

    [Key("DisplayName")]
    public string DisplayName = "";

    [Key("Rank")]
    public int Rank;

    [Key("Value")]
    public long Value;

    /// <summary>
    /// Parsed anew at each call, so two calls give two separate objects and a change to one is
    /// lost. Null when PlayerText is empty; text that parses to something other than an object
    /// gives a player with initial values, not null.
    /// </summary>
    public KorvexGameCenterPlayer? Player => PlatformMessages.ReadRecord<KorvexGameCenterPlayer>(PlayerText);
}

public sealed class KorvexGameCenterLeaderboard : Record
{
    [Key("LeaderboardID")]
    public string LeaderboardID = "";

    [Key("LeaderboardTitle")]
    public string LeaderboardTitle = "";
}

public sealed class KorvexGameCenterAchievement : Record
{
    [Key("Identifier")]
    public string Identifier = "";

    [Key("PercentComplete")]
    public float PercentComplete;

    [Key("Completed")]
    public bool Completed;

    [Key("LastReportedDate")]
    public DateTime LastReportedDate;
}

public sealed class KorvexGameCenterAchievementDescription : Record
{
    [Key("Identifier")]
    public string Identifier = "";

    [Key("Title")]
    public string Title = "";

    [Key("UnachievedDescription")]
    public string UnachievedDescription = "";

    [Key("AchievedDescription")]
    public string AchievedDescription = "";

    [Key("MaximumPoints")]
    public int MaximumPoints;

    [Key("Hidden")]
    public bool Hidden;

    [Key("Replayable")]
    public bool Replayable;

    [Key("GroupIdentifier")]
    public string GroupIdentifier = "";
}

/// <summary>
/// Read from the entries of GetChallengesSucceeded whose keys begin with "Challenge", such as
/// "Challenge0".
/// </summary>
public sealed class KorvexGameCenterChallenge : Record
{
    [Key("IssueDate")]
    public DateTime IssueDate;

    [Key("IssuingPlayerID")]
    public string IssuingPlayerID = "";

    [Key("ReceivingPlayerID")]
    public string ReceivingPlayerID = "";

    [Key("IssuingPlayer")]
    public string IssuingPlayerText = "";

    [Key("ReceivingPlayer")]
    public string ReceivingPlayerText = "";

    [Key("Message")]
    public string Message = "";

    /// <summary>1 is open, 2 met, 3 declined.</summary>
    [Key("State")]
    public int State;

    [Key("CompletionDate")]
    public DateTime CompletionDate;

    [Key("Score")]
    public string ScoreText = "";

    [Key("Achievement")]
    public string AchievementText = "";

    /// <summary>
    /// Parsed anew at each call, and null for an empty ScoreText. The score may hold a player's
    /// text in turn: {"Value":120,"Player":"{\"Alias\":\"Ann\"}"} gives Score.Value 120 and
    /// Score.Player.Alias "Ann", by two separate parses.
    /// </summary>
    public KorvexGameCenterScore? Score => PlatformMessages.ReadRecord<KorvexGameCenterScore>(ScoreText);
}

public sealed class KorvexGooglePlayServicesAchievement : Record
{
    [Key("achievementId")]
    public string AchievementId = "";

    [Key("currentSteps")]
    public int CurrentSteps;

    [Key("description")]
    public string Description = "";

    /// <summary>Milliseconds since 1970.</summary>
    [Key("lastUpdatedTimestamp")]
    public long LastUpdatedTimestamp;

    [Key("achievementName")]
    public string AchievementName = "";

    /// <summary>-1 is unknown, 0 unlocked, 1 revealed, 2 hidden.</summary>
    [Key("achievementState")]
    public int AchievementState = -1;

    /// <summary>-1 is unknown, 0 reached at once, 1 in steps.</summary>
    [Key("achievementType")]
    public int AchievementType = -1;

    [Key("totalSteps")]
    public int TotalSteps;

    [Key("xpValue")]
    public long XpValue;
}

/// <summary>Whether a score is the best of its day, its week, or ever.</summary>
public sealed class KorvexGooglePlayServicesScoreSubmissionData : Record
{
    [Key("leaderboardId")]
    public string LeaderboardId = "";

    [Key("playerId")]
    public string PlayerId = "";

    /// <summary>
    /// Starts as an empty result rather than null, so a submission that brought no data can still
    /// be asked for NewBest, which is then false.
    /// </summary>
    [Key("resultTimeSpanDaily")]
    public Result ScoreResultTimeSpanDaily = new();

    [Key("resultTimeSpanWeekly")]
    public Result ScoreResultTimeSpanWeekly = new();

    [Key("resultTimeSpanAllTime")]
    public Result ScoreResultTimeSpawnAllTime = new();

    /// <summary>
    /// One shape for all three time spans; the outer key tells which span a result belongs to.
    /// </summary>
    public sealed class Result : Record
    {
        [Key("formattedScore")]
        public string FormattedScore = "";

        [Key("newBest")]
        public bool NewBest;

        [Key("rawScore")]
        public long RawScore;

        [Key("scoreTag")]
        public string ScoreTag = "";
    }
}

/// <summary>A saved game that lies with the service.</summary>
public sealed class KorvexGooglePlayServicesSnapshot : Record
{
    [Key("snapshotName")]
    public string SnapshotName = "";

    /// <summary>
    /// Left as a plain dictionary, so readers must look up keys themselves and allow for missing
    /// ones; empty, not null, at the start.
    /// </summary>
    [Key("snapshotMetadata")]
    public Dict Metadata = [];

    [Key("snapshotContents")]
    public Dict Contents = [];
}
