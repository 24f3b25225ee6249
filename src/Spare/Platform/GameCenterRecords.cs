/*
 * Holds the values of players, scores, leaderboards, achievements and challenges as
 * KorvexGameCenterManager reads them from the text of its messages. The records stay flat: where
 * one belongs inside another, a private string field keeps it as JSON, and a public property turns
 * it into an object and back. Those properties share FromText and ToText of the base class, which
 * agree that empty text stands for null. The state of a challenge is handled in the same way, as a
 * plain number behind an enum.
 */
namespace Zephyrine;

// What the game center of some phones tells about players, scores and achievements. Records within records travel as texts of their own.

public abstract class GameCenterRecord : Record
{
    /// <summary>Null for no text. One that cannot be read is a record without values.</summary>
    internal static T? FromText<T>(string text)
        where T : Record, new() => text.Length == 0 ? null : PlatformMessages.Make<T>(Json.Read(text));

    /// <summary>
    /// The counterpart of FromText: null becomes empty text, which FromText gives back as null, so
    /// clearing a nested record by setting its property to null survives the way there and back.
    /// </summary>
    internal static string ToText(Record? record) => record is null ? "" : Json.Write(record.ToDict());
}

public sealed class KorvexGameCenterPlayer : GameCenterRecord
{
    [Key("PlayerID", Always = true)]
    public string PlayerID = "";

    [Key("IsFriend", Always = true)]
    public bool IsFriend;

    [Key("DisplayName", Always = true)]
    public string DisplayName = "";

    [Key("Alias", Always = true)]
    public string Alias = "";
}

public sealed class KorvexGameCenterScore : GameCenterRecord
{
    [Key("Context", Always = true)]
    public ulong Context;

    [Key("Date", Always = true, Keep = true)]
    public DateTime Date;

    [Key("FormattedValue", Always = true)]
    public string FormattedValue = "";

    [Key("PlayerID", Always = true)]
    public string PlayerID = "";

    /// <summary>
    /// The player as JSON text, empty for none. It is stored apart from PlayerID, and setting the
    /// one leaves the other as it was.
    /// </summary>
    [Key("Player", Always = true)]
    string _player = "";

    [Key("DisplayName", Always = true)]
    public string DisplayName = "";

    [Key("Rank", Always = true)]
    public int Rank;

    [Key("Value", Always = true)]
    public long Value;

    public KorvexGameCenterPlayer? Player
    {
        // Reads the text anew at each call, so two calls give two objects. A change to the
        // returned player reaches the score only when it is assigned back to the property.
        get => FromText<KorvexGameCenterPlayer>(_player);
        set => _player = ToText(value);
    }
}

public sealed class KorvexGameCenterLeaderboard : GameCenterRecord
{
    [Key("LeaderboardID", Always = true)]
    public string LeaderboardID = "";

    [Key("LeaderboardTitle", Always = true)]
    public string LeaderboardTitle = "";
}

public sealed class KorvexGameCenterAchievement : GameCenterRecord
{
    [Key("Identifier", Always = true)]
    public string Identifier = "";

    [Key("PercentComplete", Always = true)]
    public float PercentComplete;

    /// <summary>
    /// A value of its own, not worked out from PercentComplete; whoever sets one of them must see
    /// to the other.
    /// </summary>
    [Key("Completed", Always = true)]
    public bool Completed;

    [Key("LastReportedDate", Always = true, Keep = true)]
    public DateTime LastReportedDate;
}

public sealed class KorvexGameCenterAchievementDescription : GameCenterRecord
{
    [Key("Identifier", Always = true)]
    public string Identifier = "";

    [Key("Title", Always = true)]
    public string Title = "";

    [Key("UnachievedDescription", Always = true)]
    public string UnachievedDescription = "";

    [Key("AchievedDescription", Always = true)]
    public string AchievedDescription = "";

    [Key("MaximumPoints", Always = true)]
    public int MaximumPoints;

    [Key("Hidden", Always = true)]
    public bool Hidden;

    [Key("Replayable", Always = true)]
    public bool Replayable;

    [Key("GroupIdentifier", Always = true)]
    public string GroupIdentifier = "";
}

public sealed class KorvexGameCenterChallenge : GameCenterRecord
{
    /// <summary>
    /// The order counts, since State casts between these names and the number in _state: Pending is
    /// 1 and Declined is 3. A name put in between would give the numbers after it another meaning.
    /// </summary>
    public enum ChallengeState
    {
        /// <summary>
        /// Being 0, this is also the state of a new challenge whose _state was not set.
        /// </summary>
        Invalid,
        Pending,
        Completed,
        Declined,
    }

    [Key("IssueDate", Always = true, Keep = true)]
    public DateTime IssueDate;

    [Key("IssuingPlayerID", Always = true)]
    public string IssuingPlayerID = "";

    [Key("ReceivingPlayerID", Always = true)]
    public string ReceivingPlayerID = "";

    [Key("IssuingPlayer", Always = true)]
    string _issuingPlayer = "";

    [Key("ReceivingPlayer", Always = true)]
    string _receivingPlayer = "";

    [Key("Message", Always = true)]
    public string Message = "";

    [Key("State", Always = true)]
    int _state;

    [Key("CompletionDate", Always = true, Keep = true)]
    public DateTime CompletionDate;

    [Key("Score", Always = true)]
    string _score = "";

    [Key("Achievement", Always = true)]
    string _achievement = "";

    public KorvexGameCenterPlayer? IssuingPlayer
    {
        get => FromText<KorvexGameCenterPlayer>(_issuingPlayer);
        set => _issuingPlayer = ToText(value);
    }

    public KorvexGameCenterPlayer? ReceivingPlayer
    {
        get => FromText<KorvexGameCenterPlayer>(_receivingPlayer);
        set => _receivingPlayer = ToText(value);
    }

    public ChallengeState State
    {
        // The cast checks nothing: a number outside 0 to 3 comes out as a value without a name, so
        // a switch over the state needs a default.
        get => (ChallengeState)_state;
        set => _state = (int)value;
    }

    public KorvexGameCenterScore? Score
    {
        get => FromText<KorvexGameCenterScore>(_score);
        set => _score = ToText(value);
    }

    public KorvexGameCenterAchievement? Achievement
    {
        get => FromText<KorvexGameCenterAchievement>(_achievement);
        set => _achievement = ToText(value);
    }
}
