/*
 * Holds the answers of the play services as typed records, whose fields carry the key under which
 * each value stands in the dictionary. FromDict of Record fills them, and only the score
 * submission adds a step of its own, since its three results cannot tell from their own data which
 * time span they belong to. State and type of an achievement are kept as plain numbers and read as
 * enums. A snapshot nests its metadata, with the owner as a player, and its contents, which are
 * handed out as bytes.
 */
using System.Text;

namespace Zephyrine;

// What the play services of other phones tell about players, scores, achievements and saved games. A missing key is an empty value.

public sealed class KorvexGooglePlayServicesPlayer : Record
{
    [Key("displayName")]
    public string DisplayName = "";

    [Key("playerId")]
    public string PlayerId = "";

    [Key("retrievedTimestamp")]
    public long RetrievedTimestamp;

    [Key("title")]
    public string Title = "";

    /// <summary>
    /// The id alone decides: a player with a name but no id is not valid, and one with an id but an
    /// empty name is.
    /// </summary>
    public bool IsValidPlayer => PlayerId.Length > 0;
}

public sealed class KorvexGooglePlayServicesAchievement : Record
{
    public enum AchievementStateEnum
    {
        /// <summary>
        /// Starting at -1 makes Unlocked 0, Revealed 1 and Hidden 2. The numbers are cast from the
        /// dictionary's value, so a new order would change the meaning of the data.
        /// </summary>
        Uninitialized = -1,
        Unlocked,
        Revealed,
        Hidden,
    }

    public enum AchievementTypeEnum
    {
        /// <summary>
        /// Counts on to Standard 0 and Incremental 1, which the cast in AchievementType relies on.
        /// </summary>
        Uninitialized = -1,
        Standard,
        Incremental,
    }

    [Key("achievementId")]
    public string AchievementId = "";

    [Key("currentSteps")]
    public int CurrentSteps;

    [Key("currentStepsFormattedString")]
    public string FormattedCurrentStepsString = "";

    [Key("description")]
    public string Description = "";

    /// <summary>Milliseconds since 1970.</summary>
    [Key("lastUpdatedTimestamp")]
    public long LastUpdatedTimestamp;

    [Key("achievementName")]
    public string AchievementName = "";

    /// <summary>
    /// Starts at -1 because 0 would make an unfilled record read as Unlocked.
    /// </summary>
    [Key("achievementState")]
    int _state = -1;

    [Key("achievementType")]
    int _type = -1;

    [Key("totalSteps")]
    public int TotalSteps;

    [Key("totalStepsFormattedString")]
    public string FormattedTotalStepsString = "";

    [Key("xpValue")]
    public long XpValue;

    /// <summary>
    /// A bare cast checks nothing: 1 gives Revealed, while 7 gives a value without a name, which
    /// prints as 7.
    /// </summary>
    public AchievementStateEnum AchievementState => (AchievementStateEnum)_state;
    public AchievementTypeEnum AchievementType => (AchievementTypeEnum)_type;

    /// <summary>
    /// The timestamp is divided by 1000.0 and not by 1000, so that parts of a second survive: 1500
    /// becomes 1.5.
    /// </summary>
    public override string ToString() =>
        $"<KorvexGooglePlayServicesAchievement> AchievementName:({AchievementName}) AchievementId:({AchievementId})"
        + $" AchievementType:{AchievementType} AchievementState:{AchievementState}"
        + $" LastUpdatedTimestamp(MS Since Epoch):{LastUpdatedTimestamp}"
        + $" LastUpdateAsDateTimeLocal:({Epoch.LocalDate(LastUpdatedTimestamp / 1000.0)})"
        + $" XpValue:{XpValue} CurrentSteps:{CurrentSteps} FormattedCurrentStepsString:({FormattedCurrentStepsString})"
        + $" TotalSteps:{TotalSteps} FormattedTotalStepsString:({FormattedTotalStepsString}) Description:({Description})";
}

public static class KorvexGooglePlayServicesLeaderboard
{
    public enum LeaderboardTimeSpan
    {
        Uninitialized = -1,
        Daily,
        Weekly,
        AllTime,
    }
}

/// <summary>Whether a score is the best of its day, its week, or ever.</summary>
public sealed class KorvexGooglePlayServicesScoreSubmissionData : Record
{
    [Key("leaderboardId")]
    public string LeaderboardId = "";

    [Key("playerId")]
    public string PlayerId = "";

    [Key("resultTimeSpanDaily")]
    public KorvexGooglePlayServicesScoreSubmissionDataResult ScoreResultTimeSpanDaily = new();

    [Key("resultTimeSpanWeekly")]
    public KorvexGooglePlayServicesScoreSubmissionDataResult ScoreResultTimeSpanWeekly = new();

    [Key("resultTimeSpanAllTime")]
    public KorvexGooglePlayServicesScoreSubmissionDataResult ScoreResultTimeSpawnAllTime = new();

    /// <summary>
    /// The spans are set after the base has read the dictionary, so they land on the results that
    /// the fields hold then. They are set even when the base answers false, and that answer is
    /// passed on unchanged.
    /// </summary>
    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        ScoreResultTimeSpanDaily.TimeSpanType = KorvexGooglePlayServicesLeaderboard.LeaderboardTimeSpan.Daily;
        ScoreResultTimeSpanWeekly.TimeSpanType = KorvexGooglePlayServicesLeaderboard.LeaderboardTimeSpan.Weekly;
        ScoreResultTimeSpawnAllTime.TimeSpanType = KorvexGooglePlayServicesLeaderboard.LeaderboardTimeSpan.AllTime;
        return isComplete;
    }

    public override string ToString() =>
        $"<KorvexGooglePlayServicesScoreSubmissionData> LeaderboardId:({LeaderboardId}) PlayerId:({PlayerId})"
        + $" TimeSpanDaily:({ScoreResultTimeSpanDaily}) TimeSpanWeekly:({ScoreResultTimeSpanWeekly})"
        + $" TimeSpanAllTime:({ScoreResultTimeSpawnAllTime})";
}

public sealed class KorvexGooglePlayServicesScoreSubmissionDataResult : Record
{
    [Key("formattedScore")]
    public string FormattedScore = "";

    [Key("newBest")]
    public bool NewBest;

    [Key("rawScore")]
    public long RawScore;

    [Key("scoreTag")]
    public string ScoreTag = "";

    /// <summary>
    /// Has no key, so it stays Uninitialized until the FromDict of the submission that owns this
    /// result sets it.
    /// </summary>
    public KorvexGooglePlayServicesLeaderboard.LeaderboardTimeSpan TimeSpanType = KorvexGooglePlayServicesLeaderboard
        .LeaderboardTimeSpan
        .Uninitialized;

    public override string ToString() =>
        $"<KorvexGooglePlayServicesScoreSubmissionDataResult> type:{TimeSpanType} FormattedScore:({FormattedScore})"
        + $" NewBest:{NewBest} RawScore:{RawScore} ScoreTag:({ScoreTag})";
}

/// <summary>A saved game that lies with the service.</summary>
public sealed class KorvexGooglePlayServicesSnapshot : Record
{
    [Key("snapshotName")]
    public string SnapshotName = "";

    [Key("snapshotMetadata")]
    public KorvexGooglePlayServicesSnapshotMetadata Metadata = new();

    [Key("snapshotContents")]
    public KorvexGooglePlayServicesSnapshotContents Contents = new();
}

public sealed class KorvexGooglePlayServicesSnapshotMetadata : Record
{
    [Key("coverImageAspectRatio")]
    public float CoverImageAspectRatio;

    [Key("coverImageUri")]
    public string CoverImageUri = "";

    [Key("description")]
    public string Description = "";

    [Key("lastModifiedTimestamp")]
    public long LastModifiedTimestamp;

    /// <summary>
    /// Begins as an empty player, whose IsValidPlayer is false, so it can be asked before anything
    /// is filled in.
    /// </summary>
    [Key("owner")]
    public KorvexGooglePlayServicesPlayer Owner = new();

    [Key("playedTime")]
    public long PlayedTime;

    [Key("progressValue")]
    public long ProgressValue;

    [Key("uniqueName")]
    public string UniqueName = "";
}

/// <summary>The data of a saved game, which travel as a text.</summary>
public sealed class KorvexGooglePlayServicesSnapshotContents : Record
{
    [Key("snapshotUtf8StringData")]
    string _data = "";

    public bool HasDataContents => _data.Length > 0;

    /// <summary>
    /// Encodes anew at each call, so changing the array leaves the record as it was. An empty text
    /// gives an array of length 0, and the length can exceed that of the text: "é" is one character
    /// but two bytes.
    /// </summary>
    public byte[] GetDataContentsAsByteArray() => Encoding.UTF8.GetBytes(_data);
}
