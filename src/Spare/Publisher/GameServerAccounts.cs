/*
 * Holds request paths and bodies as plain data: no method here fills, checks or sends them.
 * RegisterRequest joins three of the records, for the sign-in, the possessions and the profile,
 * and PlayerStatsModelClass nests one more for further counts. Nested records, texts and maps
 * start out empty rather than null, so a caller can fill a new request field by field. Each field
 * carries its key as a literal, so renaming the field leaves that spelling, capitals included, as
 * it was.
 */
namespace Zephyrine;

// What the game's own server takes to know a player and his scores, where it keeps accounts.

/// <summary>Paths on the server to which these requests are sent.</summary>
public static class GameServerPaths
{
    /// <summary>
    /// Each path begins with a slash and names no host; the last alone lies outside /api.
    /// </summary>
    public const string AuthenticateRestURL = "/api/authenticate",
        AuthenticationDeleteRestURL = "/api/player/delete",
        PlayerScoreRestURL = "/api/player/scores",
        AllTimePlayerScoreRestURL = "/alltime";
}

public sealed class AuthRequest : Record
{
    [Key("platform", Always = true)]
    public string platform = "";

    [Key("deviceId", Always = true)]
    public string deviceId = "";

    [Key("appVersion", Always = true)]
    public string appVersion = "";

    [Key("userId", Always = true)]
    public string userId = "";

    [Key("accessToken", Always = true)]
    public string accessToken = "";

    /// <summary>
    /// The only text in this record that does not start out empty: a request for another provider
    /// has to replace it.
    /// </summary>
    [Key("authProvider", Always = true)]
    public string authProvider = "FACEBOOK";

    [Key("idToken", Always = true)]
    public string idToken = "";
}

public sealed class RegisterRequest : Record
{
    [Key("authRequest", Always = true)]
    public AuthRequest authRequest = new();

    [Key("stats", Always = true)]
    public PlayerStatsModelClass stats = new();

    [Key("profile", Always = true)]
    public ProfileDataModelClass profile = new();
}

/// <summary>What a player owns. Tokens are counted by the number of the character or region for which they are.</summary>
public sealed class PlayerStatsModelClass : Record
{
    /// <summary>
    /// The numbers are keys in the form of text, so tokens for character 9 stand under "9".
    /// </summary>
    [Key("characterTokens", Always = true)]
    public Dictionary<string, int> characterTokens = [];

    [Key("regionTokens", Always = true)]
    public Dictionary<string, int> regionTokens = [];

    /// <summary>
    /// Counted apart from characterTokens; nothing in this record subtracts one from the other.
    /// </summary>
    [Key("usedCharacterTokens", Always = true)]
    public Dictionary<string, int> usedCharacterTokens = [];

    [Key("usedRegionTokens", Always = true)]
    public Dictionary<string, int> usedRegionTokens = [];

    [Key("coinCount", Always = true)]
    public long coinCount;

    [Key("specialCurrencyCount", Always = true)]
    public long specialCurrencyCount;

    [Key("lifetimeCoins", Always = true)]
    public long lifetimeCoins;

    [Key("lifetimeGems", Always = true)]
    public long lifetimeGems;

    [Key("otherStats", Always = true)]
    public ExtraPlayerStats otherStats = new();
}

public sealed class ExtraPlayerStats : Record
{
    [Key("MissionKeyCount", Always = true)]
    public int MissionKeyCount;

    [Key("ChallengeStarCount", Always = true)]
    public int ChallengeStarCount;
}

public sealed class ProfileDataModelClass : Record
{
    [Key("HasConnectedToFacebook", Always = true)]
    public bool HasConnectedToFacebook;

    [Key("FacebookScore", Always = true)]
    public long FacebookScore;

    [Key("FBID", Always = true)]
    public string FBID = "";
}

public sealed class ScoreData : Record
{
    [Key("score", Always = true)]
    public long score;

    [Key("sendLeaderboard", Always = true)]
    public bool sendLeaderboard;

    [Key("allTimeHighScore", Always = true)]
    public long allTimeHighScore;

    /// <summary>
    /// This key begins with a capital, unlike the others of this record.
    /// </summary>
    [Key("WeeklyLeaderboardID", Always = true)]
    public string WeeklyLeaderboardID = "";
}
