namespace Zephyrine;

/// <summary>
/// What happens by itself when a player comes home: to the title, or to the end of what his run brought. Whatever is given or offered
/// there has its place in one of these lists.
/// </summary>
public static class Homecoming
{
    const int SecondsAfterWelcome = 120;

    static ZPAlertManager Alerts => ZPAlertManager.Current;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>What is due to the player on the title, and what there is to tell him: all of it, in this order.</summary>
    static readonly Action[] _onTitle =
    [
        static () => SilentGiveAway.Grant(Player),
        BeginDay,
        TellOfRank,
        static () => RecordManager.Instance.CheckNVXDialog(),
        // A player who has to choose between two saves gets late purchases with the save that he goes on with.
        static () => ZPKeldaStoreManager.Instance.HandOverLate(),
        WelcomeBack,
        static () => WeeklyFeaturedRewardManager.ClaimRewards(),
        static () => OfferWallManager.Instance.AskForRewards(),
        static () => UGUIRewardDialogWidget.Open("Duplicate Items Found", DuplicateItemManager.ProcessRewardsForDuplicateItems(Player)),
        static () => ZPWorldInfo.RegionChallengeMgr.Refresh(),
        RegionChallengeAlerts.Check,
        ChallengeReminders.Check,
        PotionGift.Remind,
        DealPrompts.TellOfNewDeals,
        DealPrompts.TellOfLastChance,
    ];

    static readonly Func<bool>[] _forSale = [UIMapLTODialogWidget.Offer, UIPromotionsDialogWidget.Offer];

    /// <summary>Then one thing at a time: the first that answers true has the stage, and the rest comes after the next run.</summary>
    static readonly Func<bool>[] _offeredOnTitle = [Welcome, NewsButtons.Offer, .. _forSale];

    /// <summary>What is due to the player at the end of the results: all of it, in this order.</summary>
    static readonly Action[] _afterRun = [Reimbursements.CheckForReimbursements, DealPrompts.ProcessDealAvailablePrompt];

    static readonly Func<bool>[] _offeredAfterRun =
    [
        static () => FeatureNews.Tell(PostGameInfo.Last),
        static () => PostGamePrompts.Offer(PostGameInfo.Last),
    ];

    /// <summary>
    /// The run after which something was offered: a player who only looks into another menu is not stopped again as he comes back.
    /// </summary>
    static readonly PerGame<PostGameInfo?> _offered = new();

    public static void ToTitle()
    {
        foreach (var step in _onTitle)
            step();
        // If an answer led the player to another page, the rest stays closed: it would open over that page.
        var title = WorldInfo.UISystemController?.ActiveMenu;
        WorldInfo.UISystemController?.Wait(() =>
        {
            if (
                WorldInfo.UISystemController.ActiveMenu == title
                && _offered.Value != PostGameInfo.Last
                && Array.Exists(_offeredOnTitle, static offer => offer())
            )
                _offered.Value = PostGameInfo.Last;
        });
    }

    /// <summary>Offers may come once the player has read all messages.</summary>
    public static void AfterMessages() => Array.Exists(_forSale, static offer => offer());

    public static void AfterRun()
    {
        foreach (var step in _afterRun)
            step();
        bool isTaken = Array.Exists(_offeredAfterRun, static offer => offer());
        if (!isTaken || ConfigData.Latest<AdsConfigData>().ShowAdsOnPostGamePopups)
            Interstitials.ShowAfterRun();
        if (!isTaken)
            WorldInfo.UISystemController?.ShowAskForReviewDialog();
    }

    /// <summary>Yesterday's goals pay what they earned, and make room for those of today.</summary>
    public static void BeginDay()
    {
        UGUIRewardDialogWidget.Open("Daily Challenge Rewards", NewDailyChallengeManager.RefillAwardedActiveChallenges(Player));
        ChallengeManager.UpdateFriendChallenges(Player);
        DailyCollectablesManager.Instance.RefreshDailyCollectables();
    }

    /// <summary>
    /// Celebrates a new rank of which the player has not heard, because he closed the window during the run or left its results at once.
    /// </summary>
    static void TellOfRank()
    {
        int rank = Player.RankNews;
        if (rank == 0)
            return;
        Player.RankNews = 0;
        var (type, value) = ProgressRewards.GetRewardForLevel(rank);
        string gift =
            type == RewardType.Power ? $"解锁{PowerStore.PowerFromID(value)?.Title}!" : $"+{value:#,##0} {RewardLook.Of(type).Word}";
        WorldInfo.UISystemController?.Tell("恭喜您!", $"已达到等级 {rank}!\n{gift}", rightNow: false);
    }

    /// <summary>A player who was away has the stage for his gifts alone.</summary>
    static void WelcomeBack()
    {
        if (UGUIWinBackDialogWidget.Greet())
            _offered.Value = PostGameInfo.Last;
    }

    static bool Welcome()
    {
        if (!UIWelcomeScreen.Offer())
            return false;
        Alerts.StartOneTimeCooldown(new(SecondsAfterWelcome));
        return true;
    }
}
