namespace Zephyrine;

/// <summary>An invented player of the leaderboard.</summary>
public sealed class DefaultLeaderboardData : Record
{
    [Key("NK")]
    public string Name = "";

    [Key("SK")]
    public long Score;
}
