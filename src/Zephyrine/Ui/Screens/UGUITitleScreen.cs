/*
 * Runs the title page: the player's plate, money, best score, side buttons and the way into a run.
 * Build creates everything once, and OnActive refreshes it, claims waiting rewards and opens
 * whatever dialogs are due. Update then does what must wait for the runner: once the game is in
 * its ready state, it settles any region challenge and moves the camera in. _hasSettled and
 * _approach carry that progress from frame to frame.
 */
namespace Zephyrine;

/// <summary>The player's runner waits on the road: from here everything begins.</summary>
[Menu("FE_Title")]
public sealed class UGUITitleScreen : ZPMenu
{
    const float SecondsToApproach = 1.1f, SideTop = -336, SideStep = 132, PlateScale = 0.78f;
    /// <summary>That many buttons fit beside the runner; more of them shrink.</summary>
    const int SidesThatFit = 5;

    /// <summary>
    /// The menu name also serves to find the button again: BadgeOf looks up four of these by it, so
    /// a name changed here must be changed there too.
    /// </summary>
    static readonly (string Menu, string Icon, string Text)[] _sides =
        [("UGUICoinSet", "Icon_Coin", "金币"), ("FE_Leaderboard", "Trophy", "排行榜"), ("UGUIWatchAdsScreen", "Video", "免费奖励"), ("UGUIWeeklyRewardsAdScreen", "Gift", "本周好礼"), ("FE_RewardedAd", "powerup_coin_bonus", "Boost"), ("UGUIScrollStoreScreen", "Scroll_Icon", "卷轴")];

    PlayerPlate _player = null!;
    Label _best = null!;
    DailyPlate _daily = null!;
    TotemPlate _totem = null!;
    SceneObject _sideColumn = null!;
    Area _news = null!;
    Label _watchAds = null!, _weekly = null!, _boost = null!, _scrolls = null!;
    WinBackPlate _winBack = null!;
    UGUIRegionChallengeButton _challenge = null!;
    /// <summary>
    /// OnActive clears this, so that challenges are looked at again each time the title is shown.
    /// </summary>
    bool _hasSettled;
    /// <summary>
    /// How far the camera has come, from 0 to 1, before easing.
    /// </summary>
    float _approach;

    public override Backdrop Backdrop => Backdrop.Clear;

    protected override void Build(SceneObject page)
    {
        _player = PlayerPlate.Create(page, Frame.At(Frame.TopLeft, 16, -18, 250, 84));
        UICurrencyWidget.Create(page, MoneyType.Coins, Frame.At(Frame.TopRight, -172, -34, 170, 52));
        UICurrencyWidget.Create(page, MoneyType.Gems, Frame.At(Frame.TopRight, -14, -34, 146, 52));
        Kit.Picture(page, "Emblem", Frame.At(Frame.Top, 0, -76, 700, 270), "Emblem");
        _best = Kit.Text(page, "", Frame.At(Frame.Top, 0, -262, 600, 50), 38, Kit.Light, name: "Best");
        // The column is narrow, for a pet that waits beside its runner.
        _daily = DailyPlate.Create(page, Frame.At(Frame.TopLeft, 12, SideTop, 176, 150));
        _totem = TotemPlate.Create(page, Frame.At(Frame.TopLeft, 12, SideTop - 126, 176, 168));
        _daily.Object.LocalScale = _totem.Object.LocalScale = new(PlateScale);
        _challenge = UGUIRegionChallengeButton.Create(page, Frame.At(Frame.Top, 24, -322, 344, 92));
        // Only the starting place: OnActive moves the news down to make room for the plates above.
        _news = NewsButtons.Create(page, Frame.At(Frame.TopLeft, 12, SideTop, SideStep, 3 * SideStep)).Object.Area!;
        _sideColumn = Kit.Node(page, "Sides", Frame.At(Frame.TopRight, -14, SideTop, MenuButton.Size, SidesThatFit * SideStep));
        _sideColumn.Add(new Layout { Gap = new(0, SideStep - MenuButton.Size), Align = Frame.Top });
        var place = Frame.At(Frame.Top, 0, 0, MenuButton.Size, MenuButton.Size);
        foreach (var (menu, icon, text) in _sides) MenuButton.Create(_sideColumn, place, menu, icon, text);
        MenuButton.Create(_sideColumn, place, "Classic", "Relic", "经典模式", ClassicScene.Enter);
        _watchAds = BadgeOf("UGUIWatchAdsScreen");
        _weekly = BadgeOf("UGUIWeeklyRewardsAdScreen");
        _boost = BadgeOf("FE_RewardedAd");
        _scrolls = BadgeOf("UGUIScrollStoreScreen");
        _winBack = WinBackPlate.Create(page, Frame.At(Frame.Bottom, 2, 320, 200, 56));
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 176, 500, 136), "开始奔跑", size: 68, clicked: StartGame, name: "Play");
        UIMenuDirectoryWidget.Create(page, Frame.At(Frame.Bottom, 0, 34, 680, 120));
    }

    /// <summary>
    /// Finds the label inside a side button's badge. The search takes in inactive objects, as a
    /// badge may be hidden at the time. A name that matches no button fails here, while the page is
    /// being built.
    /// </summary>
    Label BadgeOf(string button) => _sideColumn.Find(button)!.Find("Badge")!.Below<Label>(inactive: true)!;

    /// <summary>Prizes for watching are there only as long as one can be won, and the shop for scrolls once there are some.</summary>
    void UpdateSideButtons()
    {
        // From the label, the first parent is the badge and the second the button, so this hides
        // the whole button.
        _scrolls.Object.Parent!.Parent!.Active = ScrollsManager.IsScrollsEnabled(CheckFTUE: true);
        Kit.SetBadge(_scrolls, ScrollPage.CountNews());
        bool hasRun = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns) > 0;
        Show(_watchAds, SocialWatchAdsManager.CanShow(), SocialWatchAdsManager.Open);
        Show(_weekly, WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable, WeeklyFeaturedRewardManager.IsExpiring ? 1 : 0);
        Show(_boost, RewardedAdManager.IsBoostOn, RewardedAdManager.IsBoosted ? 0 : 1);
        int count = _sideColumn.Children.Count(static button => button.Active);
        // Five or fewer buttons keep their full size, since 5 / 4 = 1.25 is capped at 1. With all
        // seven showing, the column shrinks to 5 / 7, about 0.71, and so keeps its height.
        _sideColumn.LocalScale = new(MathF.Min(1, (float)SidesThatFit / count));

        void Show(Label badge, bool isOffered, int news)
        {
            // Besides its own offer, each of these buttons needs a player who has finished at
            // least one counted run and a video that is ready to play.
            badge.Object.Parent!.Parent!.Active = hasRun && isOffered && AdManager.IsAdAvailable(AdType.Video);
            Kit.SetBadge(badge, news);
        }
    }

    public override void OnActive()
    {
        base.OnActive();
        _player.Refresh();
        _daily.Refresh();
        _totem.Refresh();
        // The plates must be refreshed first, as their Active decides the place. The daily plate
        // ends at 336 + 150 * 0.78 = 453, the totem starts at 462 and ends near 593. The news thus
        // start at 604 below a totem, at 462 below the daily plate alone, and at 336 with neither.
        _news.Position = new(12, SideTop - (_totem.Object.Active ? 268 : _daily.Object.Active ? 126 : 0));
        UpdateSideButtons();
        RecordManager.Instance.CheckNVXDialog();
        _winBack.Refresh();
        WeeklyFeaturedRewardManager.ClaimRewards();
        OfferWallManager.Instance.AskForRewards();
        UGUIRewardDialogWidget.Open("Duplicate Items Found", DuplicateItemManager.ProcessRewardsForDuplicateItems(GameProfile.GetActiveUserData()));
        ZPWorldInfo.RegionChallengeMgr.Refresh();
        RegionChallengeAlerts.Check();
        _challenge.SetRegionChallengeButtonState();
        _hasSettled = false;
        UIPromotionsDialogWidget.Offer();
        NewsButtons.Offer();
    }

    /// <summary>Here runs count for no challenge any more, and one that is over shows what it brought.</summary>
    void SettleChallenge()
    {
        var challenges = ZPWorldInfo.RegionChallengeMgr;
        // Takes up to two passes. With a challenge still active, the first leaves it and the flag
        // stays false; when the game is ready again, Update calls once more, finds none active,
        // and shows the results of one not yet rewarded.
        _hasSettled = challenges.ActiveChallenge is null;
        // The track is built anew, and then the rest follows.
        if (!_hasSettled) RegionChallengeHelper.ExitChallenge();
        else if (challenges.GetUnRewardedChallenge() is not null) RegionChallengeHelper.PushRegionChallengePage();
    }

    protected override void Update()
    {
        // Another copy of the save may bring a better one while the title is open.
        int best = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore);
        _best.Object.Active = best > 0;
        _best.Write(best, "最高得分 #,##0");
        if (HearsKeys && Input.IsAnyPressed && !Input.IsBackPressed) StartGame();
        // The best score and the keys above work without a runner; the challenge and the camera do
        // not.
        if (ZPWorldInfo.RunnerGame is not { } game) return;
        if (!_hasSettled && IsForemost && game.ActiveGameState == game.ReadyState) SettleChallenge();
        // Another region may come while the title is open.
        _approach = game.ActiveGameState == game.ReadyState ? MathF.Min(1, _approach + Time.Delta / SecondsToApproach) : 0;
        // Eases in and out: a quarter of the way gives 0.0625 * 2.5, about 0.16, and half gives
        // exactly 0.5. Leaving the ready state puts the progress back to 0, so the next approach
        // starts from afar.
        if (_approach > 0) game.Stage.TheCamera?.Approach(_approach * _approach * (3 - 2 * _approach));
    }
}
