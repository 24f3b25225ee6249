using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>The player's runner waits on the road: from here everything begins.</summary>
[Menu("FE_Title")]
public sealed class UGUITitleScreen : ZPMenu
{
    /// <summary>Tells others in the settings whether the title has been reached: 1, or 0.</summary>
    public const string ActiveSetting = "MAIN_UI_ACTIVE";

    const float SecondsToApproach = 1.1f;

    /// <summary>Beside the runner, his pet and the idol stand four buttons at most on each side.</summary>
    const float SideTop = -352,
        SideSize = 108,
        SideStep = 119;

    /// <summary>Between the side buttons and the edge: room for their badges.</summary>
    const float SideEdge = 20;

    /// <summary>Units by which the parts move out to their edges.</summary>
    const float WayOut = 420;

    /// <summary>The way to the classic game.</summary>
    public static Action EnterClassic = static () => { };

    /// <summary>Buttons that are not always there, and how much is new behind them: null while they are not.</summary>
    readonly List<(MenuButton Button, Func<int?> CountNews)> _guests = [];
    Area[] _edges = [];
    PlayerPlate _player = null!;
    Button _play = null!;
    SceneObject _rightColumn = null!;
    DailyPlate _daily = null!;
    TotemPlate _totem = null!;
    ExpandableButton _more = null!;
    OfferButton _offer = null!;
    MenuButton _boost = null!;
    WinBackPlate _winBack = null!;
    UGUIRegionChallengeButton _challenge = null!;
    UIMenuDirectoryWidget _directory = null!;

    /// <summary>The runs with which the player came home; null until he has.</summary>
    int? _runs;
    bool _hasSettled,
        _wasSeen;
    float _approach;

    public override Backdrop Backdrop => Backdrop.Clear;

    public override SceneObject Walked => _more.IsExpanded ? _more.Tray : Object;
    public override Control? Main => _more.IsExpanded ? null : _play;

    static ZPAlertManager Alerts => ZPAlertManager.Current;

    /// <summary>Whether the player has run before. If not, the title shows little but the way to his first run.</summary>
    static bool HasRun => GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(Stat.TotalRuns) > 0;

    protected override void Build(SceneObject page)
    {
        // The idol and the runner in the world behind: other buttons tell what they do.
        Behind("Idol", Frame.At(Frame.Middle, 203, -96, 130, 210), EnterClassic);
        Behind("Runner", Frame.At(Frame.Middle, 0, -18, 230, 570), OpenCharacters);
        SceneObject top = Edge("Above"),
            left = Edge("Left"),
            right = Edge("Right"),
            bottom = Edge("Below"),
            last = Edge("Tray");
        _edges = [top.Area!, left.Area!, right.Area!, bottom.Area!, last.Area!];
        _player = PlayerPlate.Create(top, Frame.At(Frame.TopLeft, 16, -18, 250, 84));
        UICurrencyWidget.Create(top, MoneyType.Coins, Frame.At(Frame.TopRight, -172, -34, 170, 52));
        UICurrencyWidget.Create(top, MoneyType.Gems, Frame.At(Frame.TopRight, -14, -34, 146, 52));
        Kit.Picture(top, "Emblem", Frame.At(Frame.Top, 0, -78, 700, 270), "Emblem").Object.Add<Glint>();
        Kit.Node(top, "Record", Frame.At(Frame.Top, 0, -322, 250, 42))
            .Draw(static () => GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(Stat.HighScore), DrawRecord);

        var button = Frame.At(Frame.Top, 0, 0, SideSize, SideSize);
        var leftColumn = Column(left, Frame.TopLeft, SideEdge);
        _daily = DailyPlate.Create(leftColumn, button);
        _totem = TotemPlate.Create(leftColumn, button);
        _rightColumn = Column(right, Frame.TopRight, -SideEdge);
        Add("FE_Leaderboard", "Trophy", "排行榜", static () => LocalLeaderboard.IsEnabled ? 0 : null, OpenTopRunners);
        Add("FE_Achievements", "Trophy", "成就", CountAchievements, ZPGameServicesHelper.OpenAchievements);
        Add("UGUIWatchAdsScreen", "Video", "免费奖励", CountDailyVideos);
        MenuButton.Create(_rightColumn, button, "Classic", "Relic", "经典模式", EnterClassic);

        _challenge = UGUIRegionChallengeButton.Create(bottom, Frame.At(Frame.Bottom, 0, 320, 328, 84));
        _winBack = WinBackPlate.Create(bottom, Frame.At(Frame.BottomRight, -10, 334, 174, 56));
        _play = Kit.Button(bottom, "Button_Green", Frame.At(Frame.Bottom, 0, 176, 500, 136), "开始奔跑", 68, Play, "Play");
        _directory = UIMenuDirectoryWidget.Create(bottom, Frame.At(Frame.Bottom, 0, 34, 680, 120));

        // Last, so that its tray opens before everything else.
        _more = ExpandableButton.Create(last, Frame.At(Frame.TopRight, -SideEdge, SideTop, SideSize, SideSize), "List", "更多");
        NewsButtons.Create(leftColumn, _more, button);
        _more.AddMenu("UGUICoinSet", "Icon_Coin", "金币样式", To("UGUICoinSet"));
        AddMore("UGUIScrollStoreScreen", "Scroll_Icon", "卷轴商店", CountScrollWares);
        AddMore("UGUIWeeklyRewardsAdScreen", "Gift", "本周好礼", CountWeeklyPrizes);
        AddMore("FE_RewardedAd", "powerup_coin_bonus", "Boost", CountBoosts);
        _boost = _guests[^1].Button;
        AddMore("MoreGames", "Play", "更多游戏", static () => PlatformGameSettings.MoreGamesURL.Length > 0 ? 0 : null, OpenMoreGames);
        _offer = OfferButton.Over(_more.AddMenu("Offer", "Icon_ChestFree", "礼包", () => _offer.Open()), GiftSystem.GiftType.MainPage);

        void Behind(string name, Frame frame, Action clicked) =>
            Kit.Node(page, name, frame).Add(new Shade { Tint = Color.Clear }).Object.Add(new Button { Clicked = clicked, Shrinks = false });
        SceneObject Edge(string name) => Kit.Node(page, name, Frame.Fill());
        static SceneObject Column(SceneObject edge, Vector2 corner, float aside) =>
            Kit.Grid(edge, "Column", Frame.At(corner, aside, SideTop, SideSize, 4 * SideStep), columns: 1, SideStep - SideSize, Frame.Top);
        void Add(string name, string icon, string text, Func<int?> countNews, Action? clicked = null) =>
            _guests.Add((MenuButton.Create(_rightColumn, button, name, icon, text, clicked ?? To(name)), countNews));
        void AddMore(string name, string icon, string text, Func<int?> countNews, Action? clicked = null) =>
            _guests.Add((_more.AddMenu(name, icon, text, clicked ?? To(name)), countNews));
    }

    static void DrawRecord(SceneObject place, int best)
    {
        if (best == 0)
            return;
        var plate = Kit.Picture(place, "Plate_Well", Frame.Fill()).Object;
        Kit.Text(plate, $"最高得分 {best:#,##0}", Frame.Fill(16, 4, 16, 4), 28, Kit.Light);
    }

    /// <summary>Each part comes from its own edge, and leaves by it.</summary>
    protected override void Arrive(float presence)
    {
        if (_edges is not [var top, var left, var right, var bottom, var last])
            return;
        float away = (1 - presence) * WayOut;
        (top.Position, left.Position, bottom.Position) = (new(0, away), new(-away, 0), new(0, -away));
        right.Position = last.Position = new(away, 0);
    }

    /// <summary>A player who has run some times may be offered prizes for watching.</summary>
    static bool IsExperienced => HasRun && FTUEManager.HasCompletedFTUEModule(FTUEModule.BaseRun);
    static bool CanWatch => IsExperienced && AdManager.IsAdAvailable(AdType.Video);

    /// <summary>Achievements stand behind the leaderboard where there is one.</summary>
    static int? CountAchievements() => !LocalLeaderboard.IsEnabled && KorvexGameServicesManager.IsGameServiceAvailable ? 0 : null;

    static int? CountDailyVideos() => CanWatch && SocialWatchAdsManager.CanShow() ? SocialWatchAdsManager.Open : null;

    static int? CountScrollWares() => ScrollsManager.IsScrollsEnabled(CheckFTUE: true) ? ScrollPage.CountNews() : null;

    static int? CountWeeklyPrizes() =>
        !CanWatch || !WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable ? null
        : WeeklyFeaturedRewardManager.IsExpiring ? 1
        : 0;

    static int? CountBoosts() =>
        !IsExperienced || !RewardedAdManager.IsBoostOn ? null
        : RewardedAdManager.IsBoosted ? 0
        : CanWatch || GameProfile.GetActiveUserData().IsAdRemovalPurchased() ? 1
        : null;

    public override void OnActive()
    {
        if (!_wasSeen)
        {
            World.Current.Settings.Set(ActiveSetting, 1);
            Reports.Send("HomePage", ("homeUI", ""));
        }
        (_wasSeen, _runs, _hasSettled) = (true, null, false);
        _offer.Begin();
        base.OnActive();
        Alerts.OnAlertsFinishedEvent -= Homecoming.AfterMessages;
        Alerts.OnAlertsFinishedEvent += Homecoming.AfterMessages;
        _player.Refresh();
    }

    protected override void Refresh()
    {
        // Another device may have sent its runs, and midnight pass, while the title is open.
        if (FTUEManager.Runs != _runs)
        {
            _runs = FTUEManager.Runs;
            Homecoming.ToTitle();
        }
        else
            Homecoming.BeginDay();
        _winBack.Refresh();
        _challenge.SetRegionChallengeButtonState();
        // A challenge may end while the title is open, or come to a new device only now.
        _hasSettled &= ZPWorldInfo.RegionChallengeMgr.GetUnRewardedChallenge() is null;
        _daily.Refresh();
        _totem.ShowToday(canBeLocked: HasRun);
        _offer.Refresh();
        if (!HasRun)
            _offer.Object.Active = false;
        foreach (var (button, countNews) in _guests)
        {
            var news = countNews();
            (button.IsShown, button.News) = (news is not null, news ?? 0);
        }
        _boost.Text = RewardedAdManager.IsBoosted ? RewardedAdManager.GetHUDBannerLabel() : "Boost";
        _more.Object.Area!.Position = new(-SideEdge, SideTop - SideStep * _rightColumn.Children.Count(static button => button.Active));
        _directory.OffersFreeMap = HasRun;
        _directory.Refresh();
    }

    public override void OnInactive()
    {
        base.OnInactive();
        Alerts.OnAlertsFinishedEvent -= Homecoming.AfterMessages;
    }

    public override void OnBackButtonPressed()
    {
        if (_more.IsExpanded)
            _more.Hide();
        else
            base.OnBackButtonPressed();
    }

    static void OpenMoreGames()
    {
        if (KorvexNetworkHelper.CheckNetworkStatus())
            Links.Open(PlatformGameSettings.MoreGamesURL, "Web_MoreGames");
        else
            ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
    }

    void OpenCharacters()
    {
        const string characters = "FE_CharacterSelect";
        // The tap that skips the fly-in must not open the character page.
        if (_approach >= 1 && !UIMenuDirectoryWidget.IsShut(characters))
            WorldInfo.UISystemController?.PushMenu(characters);
    }

    static void OpenTopRunners()
    {
        const string source = "Social_FE_MainMenu_MoveToLeaderBoard";
        Reports.Send("Social_ButtonClicked", ("Source", "Main menu Sreen"), ("ButtonClicked", source));
        UGUILeaderboardScreen.UpdateLeaderboardSource(source);
        ZPGameServicesHelper.OpenLeaderboard();
    }

    static void Play()
    {
        Reports.Send("ButtonClicked", ("Source", "Title_Play"));
        StartUsualGame();
    }

    /// <summary>On the title, runs no longer count for a challenge, and one that is over shows what it brought.</summary>
    void SettleChallenge()
    {
        var challenges = ZPWorldInfo.RegionChallengeMgr;
        _hasSettled = challenges.ActiveChallenge is null;
        // The track is built anew, and then the rest follows.
        if (!_hasSettled)
            RegionChallengeHelper.ExitChallenge();
        else if (challenges.GetUnRewardedChallenge() is not null)
            // The prize waits for the end of the greeting, or the player would miss how far he has come.
            WorldInfo.UISystemController?.Wait(() =>
            {
                if (IsForemost)
                    RegionChallengeHelper.PushRegionChallengePage();
            });
    }

    protected override void Update()
    {
        if (ZPWorldInfo.RunnerGame is not { } game)
            return;
        if (!_hasSettled && IsForemost && game.ActiveGameState == game.ReadyState)
            SettleChallenge();
        // Another region may come while the title is open.
        _approach = game.ActiveGameState == game.ReadyState ? MathF.Min(1, _approach + Time.Delta / SecondsToApproach) : 0;
        if (_approach > 0)
            game.Stage.TheCamera?.Approach(_approach * _approach * (3 - 2 * _approach));
    }
}
