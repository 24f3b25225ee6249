using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>The value of the player that a constraint checks: level, runs, purchases, distance, scores, coins or gems.</summary>
public enum DealConstraintType
{
    N,
    L,
    R,
    P,
    D,
    S,
    SN,
    C,
    G,
}

/// <summary>Whether a player may see a deal. If he is above a maximum, he never will.</summary>
public enum DealConstraintStatus
{
    Success,
    Failed,
    FailedMax,
}

/// <summary>The range in which a value of the player must be; -1 for no limit.</summary>
public sealed class DealConstraint : Record
{
    const int NoBound = -1;

    [Key("T", Always = true)]
    public DealConstraintType Type;

    [Key("Mn", Always = true, Default = 0)]
    public int Min = NoBound;

    [Key("Mx", Always = true, Default = 0)]
    public int Max = NoBound;

    public bool HasMetMinConstraint(PlayerStats player) => FigureOf(player) is { } figure && (Min == NoBound || figure >= Min);

    public bool HasMetMaxConstraint(PlayerStats player) => FigureOf(player) is { } figure && (Max == NoBound || figure <= Max);

    int? FigureOf(PlayerStats player) =>
        Type switch
        {
            DealConstraintType.L => player.GetCurrentRank(),
            DealConstraintType.R => player.GameStatsMgr.GetCumulativeStat(Stat.TotalRuns),
            DealConstraintType.P => player.iapPurchaseCount,
            DealConstraintType.D => player.GameStatsMgr.GetCumulativeStat(Stat.TotalDistance),
            DealConstraintType.S => player.GameStatsMgr.GetCumulativeStat(Stat.HighScore),
            DealConstraintType.SN => player.GameStatsMgr.GetCumulativeStat(Stat.HighScoreNoRessurection),
            DealConstraintType.C => player.GameStatsMgr.GetCumulativeStat(Stat.TotalCoinsCollected),
            DealConstraintType.G => player.GameStatsMgr.GetCumulativeStat(Stat.TotalGemsCollected),
            _ => null,
        };
}
