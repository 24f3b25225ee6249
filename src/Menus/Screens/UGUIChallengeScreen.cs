namespace Zephyrine;

/// <summary>All that the player works towards: the challenges of the day with their stars and streak, and the objectives of his rank.</summary>
[Menu("FE_Challenges")]
public sealed class UGUIChallengeScreen : ZPMenu
{
    /// <summary>Names this place to the advertisements.</summary>
    public const string Location = "UGUIChallengeScreen";
    const float Width = 656,
        TabTop = -ZPMenu.BarHeight - 14,
        TabHeight = 92,
        Top = TabTop - TabHeight - 16,
        HeadHeight = 216,
        HintHeight = 600,
        Gap = 14,
        WeeklyHeadHeight = 90;
    const int Tabs = 4;

    public enum Tab
    {
        Daily,
        Weekly,
        Global,
        Objectives,
    }

    /// <summary>The page that the screen shall open with.</summary>
    static readonly PerGame<Tab?> _asked = new();
    static readonly PerGame<HashSet<Tab>> _closed = new(static () => []);

    readonly Dictionary<Tab, (SceneObject Body, Picture Face)> _pages = [];
    readonly List<GoalCard> _challenges = [],
        _weekly = [],
        _objectives = [];
    SceneObject _dailyHead = null!,
        _weeklyHead = null!,
        _objectivesHead = null!,
        _play = null!;
    HintCard _dailyHint = null!,
        _weeklyHint = null!,
        _objectivesHint = null!;
    UGUIDigitalCountdownTimer _weekEnd = null!;
    UGUIRegionChallengePage _global = null!;
    Tab _open;

    protected override string Title => "挑战";
    protected override FTUEScreen Explains =>
        _open switch
        {
            Tab.Daily => FTUEScreen.DailyChallenges,
            Tab.Weekly => FTUEScreen.WeeklyChallenges,
            Tab.Global => FTUEScreen.GlobalChallenges,
            _ => FTUEScreen.Objectives,
        };

    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build(SceneObject page)
    {
        BuildDaily(Add(page, Tab.Daily, "每日"));
        BuildWeekly(Add(page, Tab.Weekly, "每周"));
        _global = UGUIRegionChallengePage.Create(Add(page, Tab.Global, "全球挑战"), Top, Width);
        BuildObjectives(Add(page, Tab.Objectives, "等级任务"));
        MenuButton.Create(page, Frame.At(Frame.Bottom, 282, 47, 116, 116), "FE_RegionSelect", "Icon_MapGeneric", "地图");
        _play = AddPlay(page, OnPlayButtonClicked);
        page.Add(new EachSecond(Refresh));
    }

    /// <summary>Pages that the game has at present; the others have no tab.</summary>
    public static bool CanBeEnabled(Tab which) => !Closed.Contains(which);

    internal static HashSet<Tab> Closed => _closed.Value;

    /// <summary>The tabs that are left stand together in the middle.</summary>
    void ArrangeTabs()
    {
        int count = _pages.Keys.Count(CanBeEnabled),
            place = 0;
        foreach (var (which, (_, face)) in _pages)
        {
            face.Object.Active = CanBeEnabled(which);
            if (face.Object.Active)
                face.Object.Area!.Position = new((place++ - (count - 1) / 2f) * Width / Tabs, TabTop);
        }
        if (count > 0 && !CanBeEnabled(_open))
            _open = _pages.Keys.First(CanBeEnabled);
    }

    SceneObject Add(SceneObject page, Tab which, string title)
    {
        var place = Frame.At(Frame.Top, 0, TabTop, Width / Tabs - 8, TabHeight);
        var tab = Kit.Button(page, "Button_Wood", place, title, 38, () => OnTab(which), which + "Tab");
        // Only the way of a region challenge fills a window that is higher than usual; cards keep to its middle.
        var body = Kit.Node(page, which.ToString(), which == Tab.Global ? Frame.Fill() : Frame.Sized(Screen.Width, Screen.LeastHeight));
        _pages[which] = (body, (Picture)tab.Face!);
        return body;
    }

    void BuildDaily(SceneObject page)
    {
        _dailyHead = DailyHead.Create(page, Width, Top);
        Cards(page, Top - DailyHead.Height - Gap, _challenges, NewDailyChallengeManager.MaxChallengesCount);
        _dailyHint = HintCard.Create(page, Width, Top, HintHeight);
    }

    void BuildWeekly(SceneObject page)
    {
        var head = _weeklyHead = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, WeeklyHeadHeight)).Object;
        Kit.Text(head, "每周挑战", Frame.At(Frame.Left, 28, 2, 300, 60), 48, Kit.Gold, Frame.Left);
        _weekEnd = Kit.Text(head, "", Frame.At(Frame.Right, -28, 2, 280, 36), 28, Kit.Quiet, Frame.Right, "Next")
            .Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "新挑战: " });
        // Below those of the week stands the score that a rival dares the player to beat.
        Cards(page, Top - WeeklyHeadHeight - Gap, _weekly, ChallengeManager.ChallengesPerWeek + 1);
        _weeklyHint = HintCard.Create(page, Width, Top, HintHeight);
    }

    void BuildObjectives(SceneObject page)
    {
        var head = _objectivesHead = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, HeadHeight)).Object;
        head.Draw(
            static () => (Player.GetCurrentRank(), Player.HasMaxRank(), Player.GetCurrentRankProgress(), GameProfile.GetScoreMultiplier()),
            DrawRank
        );
        Cards(page, Top - HeadHeight - Gap, _objectives, ObjectivesManager.MaxActive);
        _objectivesHint = HintCard.Create(page, Width, Top, HintHeight);
    }

    static void DrawRank(SceneObject head, (int Rank, bool IsLast, float Progress, int Multiplier) told)
    {
        Kit.Text(head, $"等级 {told.Rank}", Frame.At(Frame.TopLeft, 24, -18, 400, 76), 60, Kit.Gold, name: "Rank");
        Kit.Bar(head, "Bar_Magic", Frame.At(Frame.TopLeft, 34, -104, 380, 38)).SetQuietly(told.Progress);
        Kit.Text(head, $"得分倍数 x{told.Multiplier}", Frame.At(Frame.BottomLeft, 24, 24, 400, 38), 30, Kit.Quiet);
        var prize = Kit.Picture(head, "Plate_Sky", Frame.At(Frame.Right, -20, 2, 190, HeadHeight - 30), "Prize").Object;
        Kit.Picture(prize, RewardLook.IconOfRank(told.Rank + 1), Frame.At(Frame.Top, 0, -14, 112, 112), "Icon");
        Kit.Text(prize, told.IsLast ? "最高等级" : $"等级 {told.Rank + 1}", Frame.Below(36, 14, 6), 28, Kit.Quiet);
    }

    static void Cards(SceneObject page, float top, List<GoalCard> cards, int count)
    {
        for (int i = 0; i < count; i++)
        {
            var card = GoalCard.Create(page, Width);
            card.Object.Area!.Position = new(0, top - i * (GoalCard.Height + Gap));
            cards.Add(card);
        }
    }

    /// <summary>The page of that title; the configuration may write it in several ways.</summary>
    public static Tab? TabOf(string? title) =>
        title?.ToUpperInvariant() switch
        {
            "DAILY" or "每日挑战" => Tab.Daily,
            "WEEKLY" or "每周挑战" => Tab.Weekly,
            "GLOBAL" or "全球挑战" => Tab.Global,
            "OBJECTIVES" or "等级任务" => Tab.Objectives,
            _ => null,
        };

    /// <summary>Leads to one of its pages, else to a global challenge that runs or still pays, else to the page that was open last.</summary>
    public static void Open(Tab? tab)
    {
        var challenges = ZPWorldInfo.RegionChallengeMgr;
        bool isGlobalDue =
            challenges.GetFeatureChallenge() is { RegionRequirementsMet: true } || challenges.GetUnRewardedChallenge() is not null;
        _asked.Value = tab ?? (isGlobalDue ? Tab.Global : null);
        WorldInfo.UISystemController?.PushMenu("FE_Challenges");
    }

    public override void OnActive()
    {
        (_open, _asked.Value) = (_asked.Value ?? _open, null);
        ArrangeTabs();
        base.OnActive();
        Reports.Send("TabClicked", ("Source", _open.ToString()));
        Turn(_open);
    }

    void OnTab(Tab which)
    {
        Reports.Send("TabClicked", ("Source", which.ToString()));
        if (which == Tab.Daily)
            Reports.Send("daychallenge", ("daychallenge", ""));
        else if (which == Tab.Weekly)
            Reports.Send("weekchallenge", ("weekchallenge", ""));
        Turn(which);
        ExplainPage();
    }

    void OnPlayButtonClicked()
    {
        Reports.Send("ButtonClicked", ("Source", Title + "_Play"));
        if (!RegionChallengeHelper.DetermineQuickAccessState(out _, out bool isRunning, out _) || !isRunning)
            StartUsualGame();
        else
            UIMenuButtonPopup.Open(StartUsualGame, () =>
            {
                OnTab(Tab.Global);
                _global.PlayButtonClicked();
            });
    }

    void Turn(Tab which)
    {
        ZPAlertManager.Current.RemoveAlertsOfType(AlertMessageType.NewChallenge);
        if (which != _open)
            Kit.SlideIn(_pages[which].Body, which > _open);
        _open = which;
        foreach (var (tab, (body, face)) in _pages)
        {
            body.Active = tab == which;
            Kit.SetChosen(face, tab == which);
        }
        if (which == Tab.Global)
            _global.OnBecameActive();
        Refresh();
    }

    void Refresh()
    {
        // Midnight may pass while the screen is open.
        UGUIRewardDialogWidget.Open("Daily Challenge Rewards", NewDailyChallengeManager.RefillAwardedActiveChallenges(Player));
        if (_open == Tab.Daily)
            ShowDaily();
        else if (_open == Tab.Weekly)
            ShowWeekly();
        else if (_open == Tab.Objectives)
            ShowObjectives();
        // A region challenge is begun by its own button, once there is one.
        _play.Active = _open != Tab.Global || _global.IsLocked;
    }

    void ShowDaily()
    {
        bool isOpen = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
        if (isOpen)
            Player.CheckForDailyStreakReset();
        _dailyHead.Active = isOpen;
        _dailyHint.ShowLock(FTUEModule.DailyChallenges, "Star");
        if (!isOpen && !_dailyHint.Object.Active)
            _dailyHint.Show("Star", "暂时没有挑战");
        var challenges = isOpen ? Player.NewChallengeActive : [];
        NewDailyChallengeManager.DrawSkipCosts(Player);
        for (int i = 0; i < _challenges.Count; i++)
        {
            _challenges[i].Object.Active = i < challenges.Count;
            if (i >= challenges.Count)
                continue;
            var (challenge, place) = (challenges[i], i);
            _challenges[i].Show(challenge, skip: () => Skip(challenge, place));
        }
    }

    void Skip(NewChallengeData challenge, int place)
    {
        if (challenge.SkipCost.Cost != CostType.Ad)
        {
            if (Replace(challenge))
                AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
            else
                UICurrencyWidget.OfferMore(challenge.SkipCost.Cost);
        }
        else
            PlayerServices.Current.Videos.WatchForReward(Location, () =>
            {
                // Midnight may have brought other challenges while the video ran: then the one in this place is skipped for nothing.
                if (Replace(challenge) || Player.NewChallengeActive.ElementAtOrDefault(place) is not { } next)
                    return;
                next.SkipCost = new() { Cost = CostType.Special };
                ShowDaily();
            });
    }

    bool Replace(NewChallengeData challenge)
    {
        bool isReplaced = NewDailyChallengeManager.ReplaceActiveChallenge(Player, challenge);
        if (isReplaced)
            ShowDaily();
        return isReplaced;
    }

    void ShowWeekly()
    {
        ChallengeManager.UpdateExpiredChallenges(Player);
        ChallengeManager.UpdateFriendChallenges(Player);
        _weekEnd.StartCountdownTimer(ChallengeManager.EndOfWeek, DateTimeKind.Local);
        var challenges = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true)
            ? [.. Player.WeeklyChallengesActive, .. Player.FriendChallengesActive]
            : new List<ChallengeProtoData>();
        _weeklyHead.Active = challenges.Count > 0;
        for (int i = 0; i < _weekly.Count; i++)
        {
            _weekly[i].Object.Active = i < challenges.Count;
            if (i < challenges.Count)
                _weekly[i].Show(challenges[i]);
        }
        _weeklyHint.ShowLock(FTUEModule.DailyChallenges, "Calendar");
        if (challenges.Count == 0 && !_weeklyHint.Object.Active)
            _weeklyHint.Show("Calendar", "这周没有挑战，下周再来看看。");
    }

    void ShowObjectives()
    {
        bool isOpen = ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
        _objectivesHead.Active = isOpen;
        _objectivesHint.ShowLock(FTUEModule.Objectives, "Trophy");
        _objectivesHint.Object.Area!.Position = new(0, isOpen ? Top - HeadHeight - Gap : Top);
        if (isOpen && Player.objectivesActive.Count == 0)
            _objectivesHint.Show("Trophy", "等级任务全都完成了！");
        for (int i = 0; i < _objectives.Count; i++)
        {
            bool shows = isOpen && i < Player.objectivesActive.Count;
            _objectives[i].Object.Active = shows;
            if (!shows)
                continue;
            int slot = i;
            _objectives[i]
                .Show(
                    Player.objectivesActive[i],
                    skip: !ObjectivesManager.OffersReplacementAtSlot(Player, slot)
                        ? null
                        : () =>
                        {
                            if (ObjectivesManager.ReplaceObjectiveAtSlot(Player, slot))
                                ShowObjectives();
                        }
                );
        }
    }
}
