using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>What a constraint compares: level, runs, purchases, distance, scores, coins or gems.</summary>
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

/// <summary>Whether a player may see a deal; one whose maximum he has passed will never be his.</summary>
public enum DealConstraintStatus
{
    Success,
    Failed,
    FailedMax,
}

/// <summary>A range that one figure of the player must lie in; -1 is no bound.</summary>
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
