namespace Zephyrine;

/// <summary>The counts of a run.</summary>
public sealed class GameStats
{
    public int StumblesThisRun,
        JumpsThisRun,
        DucksThisRun;
    public int ResurrectsUseGemsThisRun,
        ResurrectsVideoAdThisRun,
        ResurrectsThisRun;
    public int HeadStartsThisRun,
        MegaHeadStartsThisRun;

    /// <summary>Metres that are shown and counted; the remainder has not given a point yet.</summary>
    public float DistanceTraveled,
        DistanceRemainder;
    public float TimeInRun;
    public int PowerMetersUsedThisRun,
        PowerupsCollectedThisRun;

    /// <summary>Metres to the first coin; -1 before it.</summary>
    public int DistanceForFirstCoin = -1;
    public bool NewBestRegionChallengeRun,
        NewHighScore;
    public int BestHighScore,
        Score,
        ScoreMultiplier = 1,
        CoinMultiplierBoost = 1;
    public int CoinCountTotal,
        GemCountTotal,
        ScrollCountTotal;
    public int[] CollectedBonusItemPerRun = new int[Enum.GetValues<BonusItemType>().Length];
    public DeathTypes DeathType = DeathTypes.None;

    /// <summary>The character that ran.</summary>
    public int Character = CharacterManager.DefaultCharacterID;

    /// <summary>The price of the next revival in gems.</summary>
    public int ResurrectionCost = 1;
    public Dictionary<int, int> ZoneExitCounts = [];

    public GameStats Copy() => Copier.Copy(this);
}
