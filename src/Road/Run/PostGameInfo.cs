namespace Zephyrine;

/// <summary>What the last run brought its player, for the screens that show it.</summary>
public sealed class PostGameInfo
{
    static readonly PerGame<PostGameInfo> _last = new(() => new());

    public static PostGameInfo Last
    {
        get => _last.Value;
        private set => _last.Value = value;
    }

    /// <summary>The player has read the news of this run.</summary>
    public bool IsTold;
    public int RegionID = -1;

    /// <summary>The player's rank before and after the objectives of the run.</summary>
    public int PlayerRank = 1,
        NewPlayerRank = 1;

    /// <summary>What the player had before the rewards.</summary>
    public int Coins,
        Gems;

    /// <summary>What the balances gained: from challenges, from challenges and all that the run found, and from objectives.</summary>
    public int ChallengeCoins,
        ChallengeGems,
        ItemCoins,
        ItemGems,
        ObjectiveCoins,
        ObjectiveGems;

    /// <summary>All coins and gems of the run together. The player owns them at once, but sees them only when he opens the chest.</summary>
    public int CoinsInChest,
        GemsInChest;
    public List<ObjectiveProtoData> CompletedObjectives = [];

    /// <summary>The objectives of the run as it left them, and the state of all goals for the pages that list them.</summary>
    public List<ObjectiveProtoData> ActiveObjectives = [],
        Foremost = [];
    public List<NewChallengeData> CompletedNewChallenges = [];
    public List<ChallengeProtoData> CompletedChallenges = [];
    public List<RewardData> ItemsFound = [],
        ObjectiveRewards = [],
        NewChallengeRewards = [],
        ChallengeRewards = [],
        MissionRewards = [],
        OfferWallRewards = [],
        GlobalChallengeRewards = [];

    /// <summary>Gives the player all that a saved run has earned.</summary>
    public static void Settle(PlayerStats player, int region)
    {
        PostGameInfo info = new()
        {
            RegionID = region,
            PlayerRank = player.GetCurrentRank(),
            Coins = player.CoinCount,
            Gems = player.SpecialCurrencyCount,
            Foremost = [.. GoalManager.Foremost],
        };
        Last = info;
        if (ZPWorldInfo.RunnerGame?.Challenge.Played is { } challenge)
            info.GlobalChallengeRewards = RegionChallengeRewards.AwardTiers(player, challenge);
        if (NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true))
        {
            info.CompletedNewChallenges = NewDailyChallengeManager.GetNonAwardedChallenges(player, inRequireComplete: true);
            info.NewChallengeRewards = NewDailyChallengeManager.AwardNewChallenges(player, info.CompletedNewChallenges);
            info.CompletedChallenges = ChallengeManager.GetNotAwardedChallenges(player).FindAll(c => c.IsComplete);
            info.ChallengeRewards = ChallengeManager.AwardChallenges(player, info.CompletedChallenges);
            info.MissionRewards = MissionsManager.AwardMissions(
                player,
                MissionsManager.GetNonAwardedMissions(player, inRequireComplete: true)
            );
        }
        (info.ChallengeCoins, info.ChallengeGems) = (player.CoinCount - info.Coins, player.SpecialCurrencyCount - info.Gems);
        info.ItemsFound = RunFinds.Of(ZPWorldInfo.RunnerGame?.Tally.Stats, region).Award(player);
        (info.ItemCoins, info.ItemGems) = (player.CoinCount - info.Coins, player.SpecialCurrencyCount - info.Gems);
        info.OfferWallRewards = OfferWallManager.Instance.ProcessRewards();
        FTUEManager.SetPostGameFTUETrigger();
        // The run may have unlocked the potions: then the player gets his free ones.
        player.GiveFreePotionsOnFirstLaunch();
        info.CompletedObjectives = ObjectivesManager.DetermineCompletedObjectives(player);
        info.ActiveObjectives = [.. player.objectivesActive];
        ObjectivesManager.FillActiveObjectives(player);
        info.NewPlayerRank = player.GetCurrentRank();
        if (info.NewPlayerRank > info.PlayerRank)
            Reports.Send("PlayerLevelReached", ("PlayerLevel", info.NewPlayerRank), ("DSI", Currencies.DaysSinceInstall));
        var (coins, gems) = (player.CoinCount, player.SpecialCurrencyCount);
        info.ObjectiveRewards = ProgressRewards.AwardObjectives(player, info.CompletedObjectives, info.PlayerRank);
        (info.ObjectiveCoins, info.ObjectiveGems) = (player.CoinCount - coins, player.SpecialCurrencyCount - gems);
        (info.CoinsInChest, info.GemsInChest) = (player.CoinCount - info.Coins, player.SpecialCurrencyCount - info.Gems);
        GoalManager.FillCurrentGoals(player);
        // One save holds the run and what it paid.
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
