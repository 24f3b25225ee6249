/*
 * Four tabs share one screen: daily, weekly and objectives are GoalPages filled here, while the
 * global one is a UGUIRegionChallengePage. Open stores the wanted tab in _asked and pushes the
 * menu; OnActive takes it from there. Both OnActive and a tap on a tab end in Turn, which chooses
 * the page and calls Refresh. Refresh first refills the daily challenges, then draws the chosen
 * page from the player's data, after the managers have brought that data up to date.
 */
namespace Zephyrine;

/// <summary>All that the player works towards: the challenges of the day with their stars and streak, and the objectives of his rank.</summary>
[Menu("FE_Challenges")]
public sealed class UGUIChallengeScreen : ZPMenu
{
    /// <summary>Names this place to the advertisements.</summary>
    public const string Location = "UGUIChallengeScreen";
    /// <summary>
    /// Offsets run downwards from the top as negative numbers: Top is TabTop - 92 - 16, so the
    /// heads begin 108 below the upper edge of the tabs.
    /// </summary>
    const float Width = 656,
        TabTop = -BarHeight - 14,
        TabHeight = 92,
        Top = TabTop - TabHeight - 16,
        HeadHeight = 216,
        WeeklyHeadHeight = 90;

    /// <summary>
    /// The names are used as text, too: Daily names its page node "Daily" and its tab "DailyTab",
    /// so renaming a member renames both.
    /// </summary>
    public enum Tab
    {
        Daily,
        Weekly,
        Global,
        Objectives,
    }

    /// <summary>The page that the screen shall open with.</summary>
    static readonly PerGame<Tab?> _asked = new();
    /// <summary>
    /// Empty to begin with, so no tab is closed until one is added through Closed. The tabs are
    /// sifted in OnActive, so a change made while the screen is open waits for the next activation.
    /// </summary>
    static readonly PerGame<HashSet<Tab>> _closed = new(static () => []);

    Tabs<Tab> _tabs = null!;
    GoalPage _daily = null!,
        _weekly = null!,
        _objectives = null!;
    UGUIRegionChallengePage _global = null!;
    SceneObject _play = null!;

    protected override string Title => "挑战";
    protected override FTUEScreen Explains =>
        _tabs.Chosen switch
        {
            Tab.Daily => FTUEScreen.DailyChallenges,
            Tab.Weekly => FTUEScreen.WeeklyChallenges,
            Tab.Global => FTUEScreen.GlobalChallenges,
            _ => FTUEScreen.Objectives,
        };

    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build(SceneObject page)
    {
        // Each tab is 656 / 4 - 8 = 156 wide; four of them with three gaps of 8 take 648 of the
        // 656.
        _tabs = new(Kit.Row(page, "Tabs", Frame.At(Frame.Top, 0, TabTop, Width, TabHeight), 8), Width / 4 - 8, TabHeight, 38);
        // Only the way of a region challenge fills a window that is higher than usual; cards keep to its middle.
        var middle = Frame.Sized(Screen.Width, Screen.LeastHeight);
        SceneObject daily = Add(Tab.Daily, "每日", middle),
            weekly = Add(Tab.Weekly, "每周", middle),
            global = Add(Tab.Global, "全球挑战", Frame.Fill()),
            objectives = Add(Tab.Objectives, "等级任务", middle);
        var dailyHead = DailyHead.Create(daily, Width, Top);
        _daily = new(daily, Width, Top, dailyHead, NewDailyChallengeManager.MaxChallengesCount, FTUEModule.DailyChallenges, "Star");
        var week = Head(weekly, WeeklyHeadHeight);
        week.Draw(static () => ChallengeManager.EndOfWeek, DrawWeek);
        // Below those of the week stands the score that a rival dares the player to beat.
        _weekly = new(weekly, Width, Top, week, ChallengeManager.ChallengesPerWeek + 1, FTUEModule.DailyChallenges, "Calendar");
        _global = UGUIRegionChallengePage.Create(global, Top, Width);
        var rank = Head(objectives, HeadHeight);
        rank.Draw(
            static () => (Player.GetCurrentRank(), Player.HasMaxRank(), Player.GetCurrentRankProgress(), GameProfile.GetScoreMultiplier()),
            DrawRank
        );
        _objectives = new(objectives, Width, Top, rank, ObjectivesManager.MaxActive, FTUEModule.Objectives, "Trophy");
        MenuButton.Create(page, Frame.At(Frame.Bottom, 282, 47, 116, 116), "FE_RegionSelect", "Icon_MapGeneric", "地图");
        _play = AddPlay(page, OnPlayButtonClicked);

        // Makes the body of a page and binds it to its tab; a tap on the tab leads to OnTab.
        SceneObject Add(Tab which, string title, Frame frame)
        {
            var body = Kit.Node(page, which.ToString(), frame);
            _tabs.Add(which, title, body, () => OnTab(which), which + "Tab");
            return body;
        }
        static SceneObject Head(SceneObject body, float height) =>
            Kit.Picture(body, "Plate_Parchment", Frame.At(Frame.Top, 0, Top, Width, height)).Object;
    }

    /// <summary>Pages that the game has at present; the others have no tab.</summary>
    public static bool CanBeEnabled(Tab which) => !Closed.Contains(which);

    internal static HashSet<Tab> Closed => _closed.Value;

    static void DrawWeek(SceneObject head, DateTime end)
    {
        Kit.Text(head, "每周挑战", Frame.At(Frame.Left, 28, 2, 300, 60), 48, Kit.Gold, Frame.Left);
        Kit.Text(head, "", Frame.At(Frame.Right, -28, 2, 280, 36), 28, Kit.Quiet, Frame.Right, "Next").CountTo(end, "新挑战: ");
    }

    /// <summary>
    /// The prize is that of the next rank: at rank 7 the icon and the caption are those of 8. At
    /// the last rank only the caption changes, so IconOfRank is also called with one more than the
    /// last rank.
    /// </summary>
    static void DrawRank(SceneObject head, (int Rank, bool IsLast, float Progress, int Multiplier) told)
    {
        Kit.Text(head, $"等级 {told.Rank}", Frame.At(Frame.TopLeft, 24, -18, 400, 76), 60, Kit.Gold, name: "Rank");
        Kit.Bar(head, "Bar_Magic", Frame.At(Frame.TopLeft, 34, -104, 380, 38)).SetQuietly(told.Progress);
        Kit.Text(head, $"得分倍数 x{told.Multiplier}", Frame.At(Frame.BottomLeft, 24, 24, 400, 38), 30, Kit.Quiet);
        var prize = Kit.Picture(head, "Plate_Sky", Frame.At(Frame.Right, -20, 2, 190, HeadHeight - 30), "Prize").Object;
        Kit.Picture(prize, RewardLook.IconOfRank(told.Rank + 1), Frame.At(Frame.Top, 0, -14, 112, 112), "Icon");
        Kit.Text(prize, told.IsLast ? "最高等级" : $"等级 {told.Rank + 1}", Frame.Below(36, 14, 6), 28, Kit.Quiet);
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
        // A global challenge is due if the featured one has its region requirements met, or if
        // there is one without its reward. With no tab asked for and none due, null is stored and
        // OnActive stays on the tab chosen last; so a null from TabOf can be passed on as it is.
        var challenges = ZPWorldInfo.RegionChallengeMgr;
        bool isGlobalDue =
            challenges.GetFeatureChallenge() is { RegionRequirementsMet: true } || challenges.GetUnRewardedChallenge() is not null;
        _asked.Value = tab ?? (isGlobalDue ? Tab.Global : null);
        WorldInfo.UISystemController?.PushMenu("FE_Challenges");
    }

    public override void OnActive()
    {
        // The request counts once: it is cleared so that a later return to the screen stays on the
        // tab that was open. Keep may drop the tab that was asked for, so Turn goes by
        // _tabs.Chosen as it stands afterwards.
        _tabs.Choose(_asked.Value ?? _tabs.Chosen, slides: false);
        _asked.Value = null;
        _tabs.Keep(CanBeEnabled);
        base.OnActive();
        _tabs.Report();
        Turn(_tabs.Chosen);
    }

    void OnTab(Tab which)
    {
        if (which == Tab.Daily)
            Reports.Send("daychallenge", ("daychallenge", ""));
        else if (which == Tab.Weekly)
            Reports.Send("weekchallenge", ("weekchallenge", ""));
        // Explains goes by the chosen tab, so Turn has to choose it before ExplainPage is called.
        Turn(which);
        ExplainPage();
    }

    void OnPlayButtonClicked()
    {
        Reports.Send("ButtonClicked", ("Source", Title + "_Play"));
        // The usual game starts at once unless a region challenge is running; only then is the
        // player asked which of the two he wants.
        if (!RegionChallengeHelper.DetermineQuickAccessState(out _, out bool isRunning, out _) || !isRunning)
            StartUsualGame();
        else
            UIMenuButtonPopup.Open(StartUsualGame, () =>
            {
                // Opening the tab first runs OnBecameActive on the global page before its play
                // button is pressed on the player's behalf.
                OnTab(Tab.Global);
                _tabs.Report();
                _global.PlayButtonClicked();
            });
    }

    /// <summary>
    /// The region page is made active before Refresh, because Refresh asks for its IsLocked to
    /// decide whether the common play button is seen.
    /// </summary>
    void Turn(Tab which)
    {
        ZPAlertManager.Current.RemoveAlertsOfType(AlertMessageType.NewChallenge);
        _tabs.Choose(which);
        if (which == Tab.Global)
            _global.OnBecameActive();
        Refresh();
    }

    /// <summary>
    /// The refill runs whichever tab is open, and what it returns goes to the reward dialog. The
    /// global tab has no branch below, as Turn has already called its page. The play button is
    /// hidden in one case: on the global tab when its page is not locked.
    /// </summary>
    protected override void Refresh()
    {
        // Midnight may pass while the screen is open.
        UGUIRewardDialogWidget.Open("Daily Challenge Rewards", NewDailyChallengeManager.RefillAwardedActiveChallenges(Player));
        if (_tabs.Chosen == Tab.Daily)
            ShowDaily();
        else if (_tabs.Chosen == Tab.Weekly)
            ShowWeekly();
        else if (_tabs.Chosen == Tab.Objectives)
            ShowObjectives();
        // A region challenge is begun by its own button, once there is one.
        _play.Active = _tabs.Chosen != Tab.Global || _global.IsLocked;
    }

    void ShowDaily()
    {
        // The streak is checked and the skip costs are drawn before Show is given the challenges.
        // While daily challenges are closed, the page gets an empty list and a text instead.
        bool isOpen = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
        if (isOpen)
            Player.CheckForDailyStreakReset();
        NewDailyChallengeManager.DrawSkipCosts(Player);
        _daily.Show(isOpen, isOpen ? Player.NewChallengeActive : [], isOpen ? null : "暂时没有挑战", (challenge, place) =>
            () => Skip(challenge, place)
        );
    }

    void Skip(NewChallengeData challenge, int place)
    {
        // A video pays only when it is over, and by then the challenge may have left the list, so
        // that Replace gives false. The one now at the same index then gets a skip cost of type
        // Special; if the list has become shorter, ElementAtOrDefault gives null and nothing is
        // marked. For other costs, false from Replace leads to an offer of more of that currency.
        if (challenge.SkipCost.Cost == CostType.Ad)
            PlayerServices.Current.Videos.WatchForReward(Location, () =>
            {
                // Midnight may have brought other challenges while the video ran: then the one in this place is skipped for nothing.
                if (!Replace(challenge) && Player.NewChallengeActive.ElementAtOrDefault(place) is { } next)
                    next.SkipCost = new() { Cost = CostType.Special };
                Refresh();
            });
        else if (Replace(challenge))
            AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        else
            UICurrencyWidget.OfferMore(challenge.SkipCost.Cost);
    }

    static bool Replace(NewChallengeData challenge) => NewDailyChallengeManager.ReplaceActiveChallenge(Player, challenge);

    void ShowWeekly()
    {
        // Both updates come before the lists are read. The week's own challenges stand first and
        // those of friends after them, and both depend on the same switch as the daily ones.
        ChallengeManager.UpdateExpiredChallenges(Player);
        ChallengeManager.UpdateFriendChallenges(Player);
        List<ChallengeProtoData> challenges = NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true)
            ? [.. Player.WeeklyChallengesActive, .. Player.FriendChallengesActive]
            : [];
        _weekly.Show(challenges.Count > 0, challenges, challenges.Count > 0 ? null : "这周没有挑战，下周再来看看。");
    }

    void ShowObjectives()
    {
        // Closed gives no goals and no text; open with nothing left gives the text; open with
        // goals gives their cards. A slot for which no replacement is offered gets null in place
        // of an action.
        bool isOpen = ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
        var goals = isOpen ? Player.objectivesActive : [];
        _objectives.Show(isOpen, goals, isOpen && goals.Count == 0 ? "等级任务全都完成了！" : null, static (_, slot) =>
            ObjectivesManager.OffersReplacementAtSlot(Player, slot) ? () => ObjectivesManager.ReplaceObjectiveAtSlot(Player, slot) : null
        );
    }
}
