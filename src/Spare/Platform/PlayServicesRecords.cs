/*
 * Turns the dictionaries and JSON texts that a phone's play services hand over into typed records.
 * Each concrete class passes itself as T, so the builders it inherits from PlayServicesRecord
 * return its own type. They create an empty record and let FromDict fill it, with the Key
 * attributes tying fields to entry names, so a field can be renamed but its key must match the
 * sender. Records nest: a snapshot holds metadata, which holds its owner, and a score submission
 * holds three results that it labels itself after reading.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Zephyrine;

/// <summary>What the play services of other phones tell about players, scores, achievements and saved games. A missing key is an empty value.</summary>
public abstract class PlayServicesRecord<T> : Record
    where T : PlayServicesRecord<T>, new()
{
    /// <summary>False when nothing was told.</summary>
    public static bool BuildFromDictionary(Dict? told, [NotNullWhen(true)] out T? record)
    {
        // Null input leaves the record null, so FromDict below is skipped and the answer is false.
        // What FromDict returns is ignored: an incomplete dictionary still yields a record and
        // true.
        record = told is null ? null : new();
        KorvexLog.WarnIf(told is null, "GooglePlayServices", "Tried to build {0} with a null dictionary object", typeof(T).Name);
        record?.FromDict(told!);
        return record is not null;
    }

    /// <summary>
    /// Null input still logs the warning, then gives a new record with its initial values, so
    /// callers need no null check.
    /// </summary>
    public static T BuildFromDictionaryNoNullReturn(Dict? told) => BuildFromDictionary(told, out var record) ? record : new();

    /// <summary>
    /// JSON whose top level is not an object, such as a list, becomes null through the cast and
    /// ends as an empty record.
    /// </summary>
    public static T BuildFromJsonStringNoNullReturn(string text) => BuildFromDictionaryNoNullReturn(Json.Read(text) as Dict);
}

public sealed class KorvexGooglePlayServicesPlayer : PlayServicesRecord<KorvexGooglePlayServicesPlayer>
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
    /// Tells a player who was really told from the empty record that stands in for null input.
    /// </summary>
    public bool IsValidPlayer => PlayerId.Length > 0;
}

public sealed class KorvexGooglePlayServicesAchievement : PlayServicesRecord<KorvexGooglePlayServicesAchievement>
{
    /// <summary>
    /// The numbers are cast straight from the service's value, so the order matters: Unlocked is 0,
    /// Revealed 1, Hidden 2.
    /// </summary>
    public enum AchievementStateEnum
    {
        Uninitialized = -1,
        Unlocked,
        Revealed,
        Hidden,
    }

    /// <summary>
    /// Also cast from a number: Standard is 0 and Incremental 1.
    /// </summary>
    public enum AchievementTypeEnum
    {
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
    /// Kept as a plain number and turned into the enum on reading. A record that FromDict has not
    /// filled holds -1, which reads as Uninitialized.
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
    /// The cast checks no range: a state of 7 becomes an enum value without a name, which ToString
    /// prints as 7.
    /// </summary>
    public AchievementStateEnum AchievementState => (AchievementStateEnum)_state;
    public AchievementTypeEnum AchievementType => (AchievementTypeEnum)_type;

    /// <summary>
    /// Keeps order and count: an entry that is not a dictionary becomes an empty achievement with a
    /// warning, so indexes still match the input.
    /// </summary>
    public static List<KorvexGooglePlayServicesAchievement> BuildAchievementListFromList(List<object?> told) =>
        told.ConvertAll(static one => BuildFromDictionaryNoNullReturn(one as Dict));

    /// <summary>
    /// Dividing by 1000.0 instead of 1000 keeps fractions of a second: 1500 milliseconds become
    /// 1.5.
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
public sealed class KorvexGooglePlayServicesScoreSubmissionData : PlayServicesRecord<KorvexGooglePlayServicesScoreSubmissionData>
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
    /// The base call must come first, so that the labels land on the result objects the fields hold
    /// after reading, even if reading has put new ones there. A submission built from null never
    /// gets here, and its results stay Uninitialized.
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

public sealed class KorvexGooglePlayServicesScoreSubmissionDataResult
    : PlayServicesRecord<KorvexGooglePlayServicesScoreSubmissionDataResult>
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
    /// Has no key, because the result's own dictionary is not asked for it: the submission that
    /// holds the result sets it. A result built by itself keeps Uninitialized.
    /// </summary>
    public KorvexGooglePlayServicesLeaderboard.LeaderboardTimeSpan TimeSpanType = KorvexGooglePlayServicesLeaderboard
        .LeaderboardTimeSpan
        .Uninitialized;

    public override string ToString() =>
        $"<KorvexGooglePlayServicesScoreSubmissionDataResult> type:{TimeSpanType} FormattedScore:({FormattedScore})"
        + $" NewBest:{NewBest} RawScore:{RawScore} ScoreTag:({ScoreTag})";
}

/// <summary>A saved game that lies with the service.</summary>
public sealed class KorvexGooglePlayServicesSnapshot : PlayServicesRecord<KorvexGooglePlayServicesSnapshot>
{
    [Key("snapshotName")]
    public string SnapshotName = "";

    /// <summary>
    /// Starts as an empty object, like the contents below, so an unfilled snapshot can be read
    /// without null checks.
    /// </summary>
    [Key("snapshotMetadata")]
    public KorvexGooglePlayServicesSnapshotMetadata Metadata = new();

    [Key("snapshotContents")]
    public KorvexGooglePlayServicesSnapshotContents Contents = new();
}

public sealed class KorvexGooglePlayServicesSnapshotMetadata : PlayServicesRecord<KorvexGooglePlayServicesSnapshotMetadata>
{
    /// <summary>
    /// In PlayedTime and ProgressValue -1 means unknown, which differs from the 0 that a new record
    /// starts with.
    /// </summary>
    public const long PLAYED_TIME_UNKNOWN = -1,
        PROGRESS_VALUE_UNKNOWN = -1;

    [Key("coverImageAspectRatio")]
    public float CoverImageAspectRatio;

    [Key("coverImageUri")]
    public string CoverImageUri = "";

    [Key("description")]
    public string Description = "";

    [Key("lastModifiedTimestamp")]
    public long LastModifiedTimestamp;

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
public sealed class KorvexGooglePlayServicesSnapshotContents : PlayServicesRecord<KorvexGooglePlayServicesSnapshotContents>
{
    /// <summary>Null until the service has told it.</summary>
    [Key("snapshotUtf8StringData", Default = "")]
    string? _data = null;

    /// <summary>
    /// False for null and for an empty text alike; the getters below keep the two apart.
    /// </summary>
    public bool HasDataContents => _data is { Length: > 0 };

    public string? GetDataContentsAsUtf8EncodedString() => _data;

    /// <summary>
    /// Encodes anew at each call, so a caller may change the array without touching the record.
    /// Null stays null, an empty text gives an empty array, and "é" gives two bytes.
    /// </summary>
    public byte[]? GetDataContentsAsByteArray() => _data is null ? null : Encoding.UTF8.GetBytes(_data);
}
