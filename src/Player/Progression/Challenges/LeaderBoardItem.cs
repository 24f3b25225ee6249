namespace Zephyrine;

/// <summary>A row of the leaderboard.</summary>
/// <param name="Rank">From 1.</param>
/// <param name="IsRising">The rival has beaten his own best today.</param>
/// <param name="IsRecord">The player's best run, which is shown beside the present one.</param>
public readonly record struct LeaderBoardItem(
    string Name,
    long Score,
    int Rank,
    bool IsPlayer,
    bool IsRising = false,
    bool IsRecord = false
)
{
    public uint Number => NumberOf(Name);

    /// <summary>A number made from a rival's name, which makes each of them differ and stay the same.</summary>
    public static uint NumberOf(string name)
    {
        uint number = 17;
        foreach (char letter in name)
            number = number * 31 + letter;
        return number;
    }
}
