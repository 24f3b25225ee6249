namespace Zephyrine;

/// <summary>What a run has counted so far.</summary>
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

    /// <summary>Metres as the run counts them; the remainder has not given its point yet.</summary>
    public float DistanceTraveled,
        DistanceRemainder;
    public float TimeInRun;
    public int PowerMetersUsedThisRun,
        PowerupsCollectedThisRun;

    /// <summary>-1 until the first coin.</summary>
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

    /// <summary>Who ran.</summary>
    public int Character = CharacterManager.DefaultCharacterID;

    /// <summary>Gems for the next revival.</summary>
    public int ResurrectionCost = 1;
    public Dictionary<int, int> ZoneExitCounts = [];

    public GameStats Copy() => Copier.Copy(this);
}
