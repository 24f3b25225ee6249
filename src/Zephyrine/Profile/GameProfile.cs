using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>The players of this device, and what the one who plays brings into a run and takes from it.</summary>
public sealed class GameProfile : Component
{
    public const string LogChannel = "GameProfile";

    static readonly PerGame<GameProfile> _instance = new(() =>
    {
        var holder = SceneObject.Create("GameProfile");
        holder.IsKept = true;
        return holder.Add<GameProfile>();
    });

    /// <summary>It stands as soon as somebody asks for it.</summary>
    public static GameProfile SharedInstance => _instance.Value;

    readonly List<PlayerStats> _players = [];

    /// <summary>The last run beat the stored best score.</summary>
    public bool IsBestScoreRecord { get; private set; }

    public static PlayerStats GetActiveUserData() => SharedInstance.GetUserData();

    PlayerStats GetUserData()
    {
        if (_players.Count == 0) _players.Add(new(0));
        return _players[0];
    }

    // What a run is played with. Artifacts change it.

    /// <summary>Metres a second.</summary>
    public static float GetMaxSpeed() => 21;
    public static float GetMinSpeed() => 10;
    /// <summary>Metres.</summary>
    public static float GetBoostDistance() => BonusItemProtoData.SharedInstance.BoostRunDistance;
    public static float GetBoltDistance() => BonusItemProtoData.SharedInstance.BoltRunDistance;
    public static float GetCoinMultiplierBoost() => 1;
    /// <summary>Seconds.</summary>
    public static float GetMagnetDurationBoost() => 10;
    public static float GetShieldDurationBoost() => 10;
    /// <summary>Gems, added with their sign.</summary>
    public static int GetResurrectionDiscount() => 0;
    /// <summary>Points that fill the power meter.</summary>
    public static float GetCoinMeterFillCount() => 200;
    public static int GetScoreMultiplier() => 10;

    /// <summary>Books a run that was ended with saving. Gems were the player's at once; the net ones are a bonus on top.</summary>
    public void UpdateStatsForSession(int inScore, int inCoins, int inGems, int inNetEarnedGems, int inDistance, bool inUsedResurrection, int inGameRegionID)
    {
        var player = GetUserData();
        var stats = player.GameStatsMgr;
        var run = ZPWorldInfo.RunnerGame?.Tally.Stats ?? new();
        IsBestScoreRecord = stats.GetCumulativeStat(Type.HighScore) < inScore;

        Book(Type.TotalRuns, 1);
        Book(Type.LifetimePlayerV119, 1);
        Book(Type.TotalCoinsCollected, inCoins);
        Book(Type.TotalGemsCollected, inGems);
        Book(Type.TotalDistance, inDistance);
        Book(Type.TotalHeadStartsUsed, run.HeadStartsThisRun);
        Book(Type.TotalMegaHeadStartsUsed, run.MegaHeadStartsThisRun);
        Book(Type.TotalStumbles, run.StumblesThisRun);
        Book(Type.HighScore, inScore);
        if (!inUsedResurrection) Book(Type.HighScoreNoRessurection, inScore);
        Book(Type.HighCoinCount, inCoins);
        Book(Type.HighGemCount, inGems);
        Book(Type.LongestDistance, inDistance);
        Book(Type.LongestDistanceNoCoins, run.DistanceForFirstCoin < 0 ? inDistance : run.DistanceForFirstCoin);

        if (inCoins > 0) player.AwardCurrency(RewardType.Coins, inCoins, "EndOfRun", inPostGameReward: true);
        if (inNetEarnedGems > 0) player.AwardCurrency(RewardType.Gems, inNetEarnedGems, "EndOfRun", inPostGameReward: true);

        void Book(Type type, int value) => stats.UpdateStat(player.activePlayerCharacter, inGameRegionID, type, value);
    }
}
