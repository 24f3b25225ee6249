using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>What this run has brought, and the goals that it can bring closer. Who has none yet sees whom he would pass next.</summary>
public sealed class UGUIPauseMenuTabCurrentRun : UGUIPauseMenuTabNumbers
{
    const int Rivals = 6;

    GoalList _goals = null!;
    RivalRows _rivals = null!;

    public override string TitleString => "当前奔跑";

    public override void InitializePauseTab()
    {
        base.InitializePauseTab();
        Add(
            2,
            ("Trophy", "得分:", static () => Stats.Score),
            ("running_man", "距离:", static () => (int)Stats.DistanceTraveled),
            ("Icon_Coin", "金币:", static () => Stats.CoinCountTotal),
            ("Icon_Gem", "钻石:", static () => Stats.GemCountTotal)
        );
        _goals = GoalList.Create(Object, Bottom);
        _rivals = RivalRows.Create(Object, Width, -Bottom, Rivals);
    }

    public override void UpdatePauseItem()
    {
        base.UpdatePauseItem();
        if (_goals.ShowRun())
            _rivals.Object.Active = false;
        else
            _rivals.Show(Stats.Score);
    }
}

/// <summary>The player's records, of single runs and of all together.</summary>
public sealed class UGUIPauseMenuTabStats : UGUIPauseMenuTabNumbers
{
    public override string TitleString => "跑分";

    public override void InitializePauseTab()
    {
        base.InitializePauseTab();
        Add(
            1,
            Record("Trophy", "最高得分:", Type.HighScore),
            Record("Heart", "最高得分(无复活):", Type.HighScoreNoRessurection),
            Record("running_man", "最长距离:", Type.LongestDistance),
            Record("Icon_Coin", "最多金币:", Type.HighCoinCount),
            Record("Icon_Gem", "最多钻石:", Type.HighGemCount)
        );
        Add(
            1,
            Record("Restart", "累计奔跑次数:", Type.TotalRuns),
            Record("Icon_MapGeneric", "累计里程:", Type.TotalDistance),
            Record("store_coins_medium", "累计金币:", Type.TotalCoinsCollected),
            Record("store_gems_medium", "累计钻石:", Type.TotalGemsCollected)
        );

        static (string, string, Func<long>) Record(string icon, string name, Type stat) =>
            (icon, name, () => Player.GameStatsMgr.GetCumulativeStat(stat));
    }
}

/// <summary>The goals of one kind, and what they lead to together.</summary>
public abstract class PauseGoalsTab : UGUIPauseMenuTabBase
{
    const float Top = 8,
        Gap = 12,
        HeadHeight = 132;

    readonly List<GoalCard> _cards = [];
    SceneObject _list = null!,
        _head = null!;
    HintCard _none = null!;
    Label _text = null!,
        _count = null!;
    Slider _bar = null!;

    protected abstract IReadOnlyList<ObjectiveProtoData> Goals { get; }
    protected abstract string Icon { get; }

    /// <summary>What is reached of what is needed.</summary>
    protected abstract (string Text, float Share, string Count) Whole { get; }

    /// <summary>Said where all are done; without it there were none.</summary>
    protected virtual string? AllDone => null;

    public override void InitializePauseTab()
    {
        _none = HintCard.Create(Object, Width, AllDone is null ? -Top : -Top - HeadHeight - Gap);
        _head = Kit.Picture(Object, "Plate_Parchment", Frame.At(Frame.Top, 0, -Top, Width, HeadHeight), "Head").Object;
        Kit.Picture(_head, Icon, Frame.At(Frame.Left, 28, 2, 88, 88), "Icon");
        _text = Kit.Text(_head, "", Frame.At(Frame.TopLeft, 140, -16, Width - 180, 50), 40, Kit.Gold, Frame.Left, "Text");
        _bar = Kit.Bar(_head, "Bar_Magic", Frame.At(Frame.BottomLeft, 140, 24, Width - 180, 38));
        _count = Kit.Text(_bar.Object, "", Frame.Fill(8, 1, 8, 3), 28, Kit.Light, name: "Count");
        _list = Kit.List(
            Object,
            Frame.Fill(0, 0, 0, Top + HeadHeight + Gap),
            new Layout { Gap = new(0, Gap), Align = Frame.Top }
        ).Content!.Object;
        // The day goes on while the run stands still.
        Object.Add(new EachSecond(ShowWhole));
    }

    void ShowWhole()
    {
        var (text, share, count) = Whole;
        (_text.Text, _count.Text) = (text, count);
        _bar.SetQuietly(share);
    }

    public override void UpdatePauseItem()
    {
        _none.Object.Active = Goals.Count == 0;
        _head.Active = Goals.Count > 0 || AllDone is not null;
        if (Goals.Count == 0)
            _none.Show(Icon, AllDone ?? "暂时没有挑战");
        ShowWhole();
        while (_cards.Count < Goals.Count)
            _cards.Add(GoalCard.Create(_list, Width));
        for (int i = 0; i < _cards.Count; i++)
        {
            _cards[i].Object.Active = i < Goals.Count;
            if (i < Goals.Count)
                _cards[i].Show(Goals[i], inPlay: true);
        }
    }

    protected static (string, float, string) Count(string text, int done, int all) =>
        (text, (float)done / Math.Max(1, all), $"{done}/{all}");
}

/// <summary>The objectives that raise the player's rank.</summary>
public sealed class UGUIPauseMenuTabObjectives : PauseGoalsTab
{
    public override string TitleString => "等级任务";
    public override bool IsOpen => ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.objectivesActive;
    protected override string Icon => "Trophy";
    protected override string AllDone => "等级任务全都完成了！";
    protected override (string, float, string) Whole =>
        ($"等级 {Player.GetCurrentRank()}", Player.GetCurrentRankProgress(), $"得分倍数 x{Stats.ScoreMultiplier}");
}

/// <summary>The challenges of the day.</summary>
public sealed class UGUIPauseMenuTabDaily : PauseGoalsTab
{
    public override string TitleString => "每日挑战";
    public override bool IsOpen => NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.NewChallengeActive;
    protected override string Icon => "Star";

    /// <summary>A run that began before midnight may pause on a day without challenges.</summary>
    public override void UpdatePauseItem()
    {
        if (Goals.Count == 0 && NewDailyChallengeManager.CanChallengesRefill(Player))
        {
            NewDailyChallengeManager.PrepareForRun(Player);
            GoalManager.FillCurrentGoals(Player);
        }
        if (Goals.Count == 0)
            UISimpleMessageMgr.ShowMessage("挑战数据有更新,请再试一次");
        base.UpdatePauseItem();
    }

    protected override (string, float, string) Whole
    {
        get
        {
            string text =
                $"连胜 {Player.CurrentDailyStreak} 天 · 还剩 {KorvexDateTimeHelper.GetCountDownString(Time.Today.AddDays(1) - Time.LocalNow)}";
            int done = Player.NewChallengeActive.Count(GoalCard.IsReached),
                all = Player.NewChallengeActive.Count;
            // The run that completes the first one of today adds a day when it ends.
            int tomorrow = Player.CurrentDailyStreak + (Player.HasCompletedDailyChallengeToday() ? 1 : 2);
            return done == all && DailyAwards.GiveDailyAwardForDay(tomorrow) is { } award
                ? (text, 1, $"明天: {RewardLook.TextOf(award)}")
                : Count(text, done, all);
        }
    }
}

/// <summary>The challenges of the week.</summary>
public sealed class UGUIPauseMenuTabWeekly : PauseGoalsTab
{
    public override string TitleString => "每周挑战";
    public override bool IsOpen => NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.WeeklyChallengesActive;
    protected override string Icon => "Calendar";
    protected override (string, float, string) Whole =>
        Count("这周完成", Player.WeeklyChallengesActive.Count(GoalCard.IsReached), Player.WeeklyChallengesActive.Count);
}

/// <summary>The score that a rival dares the player to beat.</summary>
public sealed class UGUIPauseMenuTabFriend : PauseGoalsTab
{
    public override string TitleString => "对手挑战";
    public override bool IsOpen => Goals.Count > 0;
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.FriendChallengesActive;
    protected override string Icon => "Trophy";
    protected override (string, float, string) Whole
    {
        get
        {
            int wanted = Goals.Count > 0 ? Goals[0].StatValue : 0,
                missing = Math.Max(0, wanted - Stats.Score);
            string text = missing > 0 ? $"还差 {missing:#,##0} 分" : "你已经领先!";
            return (text, Math.Clamp((float)Stats.Score / Math.Max(1, wanted), 0, 1), $"{Stats.Score:#,##0}/{wanted:#,##0}");
        }
    }
}

/// <summary>The tasks that pay keys.</summary>
public sealed class UGUIPauseMenuTabMissions : PauseGoalsTab
{
    public override string TitleString => "Daily Quests";
    public override bool IsOpen => MissionsManager.IsOpen;
    protected override IReadOnlyList<ObjectiveProtoData> Goals => MissionsManager.GetSortedMissionsList(Player);
    protected override string Icon => "Key";
    protected override (string, float, string) Whole =>
        Count("任务宝箱的钥匙", Math.Min(Player.MissionKeyCount, MissionsManager.KeysRequired), MissionsManager.KeysRequired);
}

/// <summary>Where this run would place the player.</summary>
public sealed class UGUIPauseMenuLeaderboard : UGUIPauseMenuTabBase
{
    LeaderboardList _list = null!;

    public override string TitleString => "排行榜";
    public override bool IsOpen => LocalLeaderboard.IsEnabled;

    public override void InitializePauseTab() =>
        _list = LeaderboardList.Create(Kit.Node(Object, "List", new(Frame.Bottom, Frame.Top, Frame.Middle, default, new(Width, 0))), Width);

    public override void UpdatePauseItem() => _list.Show(LocalLeaderboard.PlaceRun(Stats.Score, keepsBest: false));
}
