using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>What this run has brought, and the goals that it can bring closer. A player without any sees whom he would pass next.</summary>
public sealed class UGUIPauseMenuTabCurrentRun() : UGUIPauseMenuTabBase("当前奔跑")
{
    static readonly Number[] _numbers =
    [
        new("Trophy", "得分:", static () => Tally.Score),
        new("running_man", "距离:", static () => (int)Tally.Metres),
        new("Icon_Coin", "金币:", static () => Stats.CoinCountTotal),
        new("Icon_Gem", "钻石:", static () => Stats.GemCountTotal),
    ];

    public override void InitializePauseTab()
    {
        base.InitializePauseTab();
        NumberCard.Create(Object, Width, 0, _numbers, small: 2);
        var goals = Kit.Node(Object, "Goals", Frame.At(Frame.Top, 0, 0, Width, 0));
        goals.Add(Layout.Column(10, fits: true));
        goals.Draw(
            static () => (Tell(ObjectivesManager.IsObjectivesEnabled(checkFTUE: true) ? GoalManager.Foremost : []), Tally.Score),
            DrawGoals
        );
    }

    static void DrawGoals(SceneObject place, (GoalLook[] Goals, int Score) told)
    {
        foreach (var goal in told.Goals)
            GoalCard.Create(place, Width).Show(goal);
        if (told.Goals.Length == 0)
            RivalRows.Create(place, Width, 5, told.Score);
    }
}

/// <summary>The player's records, of single runs and of all together.</summary>
public sealed class UGUIPauseMenuTabStats() : UGUIPauseMenuTabBase("跑分")
{
    static readonly Number[] _best =
    [
        new("Trophy", "最高得分:", Type.HighScore),
        new("Heart", "最高得分(无复活):", Type.HighScoreNoRessurection),
        new("running_man", "最长距离:", Type.LongestDistance),
        new("Icon_Coin", "最多金币:", Type.HighCoinCount),
        new("Icon_Gem", "最多钻石:", Type.HighGemCount),
    ];
    static readonly Number[] _all =
    [
        new("Restart", "累计奔跑次数:", Type.TotalRuns),
        new("Icon_MapGeneric", "累计里程:", Type.TotalDistance),
        new("store_coins_medium", "累计金币:", Type.TotalCoinsCollected),
        new("store_gems_medium", "累计钻石:", Type.TotalGemsCollected),
    ];

    public override void InitializePauseTab()
    {
        base.InitializePauseTab();
        NumberCard.Create(Object, Width, 0, _best);
        NumberCard.Create(Object, Width, 0, _all);
    }
}

/// <summary>The goals of one kind, and what they lead to together.</summary>
/// <param name="allDone">The text when all goals are done; null for a page that then had none.</param>
public abstract class PauseGoalsTab(string title, string icon, string? allDone = null) : UGUIPauseMenuTabBase(title)
{
    const float Top = 8,
        Gap = 12,
        HeadHeight = 132;

    protected abstract IReadOnlyList<ObjectiveProtoData> Goals { get; }

    /// <summary>What has to open such goals first, if the player has yet to open them.</summary>
    protected virtual FTUEModule? Lock => null;
    bool HasHead => Lock is null && (Goals.Count > 0 || allDone is not null);

    /// <summary>What is reached of what is needed.</summary>
    protected abstract (string Text, float Share, string Count) Whole { get; }

    public override void InitializePauseTab()
    {
        // The day goes on while the run stands still.
        Kit.Node(Object, "Head", Frame.At(Frame.Top, 0, -Top, Width, HeadHeight)).Draw(() => HasHead ? Whole : default, DrawHead);
        Kit.Node(Object, "Goals", Frame.Fill(0, 0, 0, Top + HeadHeight + Gap))
            .Draw(() => (Tell(Lock is null ? Goals : []), Lock), DrawGoals);
    }

    void DrawHead(SceneObject place, (string Text, float Share, string Count) whole)
    {
        if (whole == default)
            return;
        var head = Kit.Picture(place, "Plate_Parchment", Frame.Fill()).Object;
        Kit.Picture(head, icon, Frame.At(Frame.Left, 28, 2, 88, 88));
        Kit.Text(head, whole.Text, Frame.At(Frame.TopLeft, 140, -16, Width - 180, 50), 40, Kit.Gold, Frame.Left);
        var bar = Kit.Bar(head, "Bar_Magic", Frame.At(Frame.BottomLeft, 140, 24, Width - 180, 38));
        bar.SetQuietly(whole.Share);
        Kit.Text(bar.Object, whole.Count, Frame.Fill(8, 1, 8, 3), 28, Kit.Light);
    }

    void DrawGoals(SceneObject place, (GoalLook[] Goals, FTUEModule? Lock) told)
    {
        if (told.Goals.Length == 0)
        {
            // Without a head it stands in its place.
            var hint = HintCard.Create(place, Width, HasHead ? 0 : HeadHeight + Gap);
            if (told.Lock is { } module)
                hint.ShowLock(module, icon);
            else
                hint.Show(icon, allDone ?? "暂时没有挑战");
            return;
        }
        var list = Kit.List(place, Frame.Fill(), Layout.Column(Gap));
        foreach (var goal in told.Goals)
            GoalCard.Create(list.Content!.Object, Width).Show(goal);
    }

    protected static (string, float, string) Count(string text, int done, int all) =>
        (text, (float)done / Math.Max(1, all), $"{done}/{all}");
}

/// <summary>The objectives that raise the player's rank.</summary>
public sealed class UGUIPauseMenuTabObjectives() : PauseGoalsTab("等级任务", "Trophy", "等级任务全都完成了！")
{
    protected override FTUEModule? Lock => ObjectivesManager.IsObjectivesEnabled(checkFTUE: true) ? null : FTUEModule.Objectives;
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.objectivesActive;
    protected override (string, float, string) Whole =>
        ($"等级 {Player.GetCurrentRank()}", Player.GetCurrentRankProgress(), $"得分倍数 x{Stats.ScoreMultiplier}");
}

/// <summary>The challenges of the day.</summary>
public sealed class UGUIPauseMenuTabDaily() : PauseGoalsTab("每日挑战", "Star")
{
    public override bool IsOpen => NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.NewChallengeActive;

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
        EachSecond.TellNow(Object);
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
public sealed class UGUIPauseMenuTabWeekly() : PauseGoalsTab("每周挑战", "Calendar")
{
    public override bool IsOpen => NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.WeeklyChallengesActive;
    protected override (string, float, string) Whole =>
        Count("这周完成", Player.WeeklyChallengesActive.Count(GoalCard.IsReached), Player.WeeklyChallengesActive.Count);
}

/// <summary>The score that a rival dares the player to beat.</summary>
public sealed class UGUIPauseMenuTabFriend() : PauseGoalsTab("对手挑战", "Trophy")
{
    public override bool IsOpen => Goals.Count > 0;
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.FriendChallengesActive;
    protected override (string, float, string) Whole
    {
        get
        {
            int wanted = Goals.Count > 0 ? Goals[0].StatValue : 0,
                missing = Math.Max(0, wanted - Tally.Score);
            string text = missing > 0 ? $"还差 {missing:#,##0} 分" : "你已经领先!";
            return (text, Math.Clamp((float)Tally.Score / Math.Max(1, wanted), 0, 1), $"{Tally.Score:#,##0}/{wanted:#,##0}");
        }
    }
}

/// <summary>The tasks that pay keys.</summary>
public sealed class UGUIPauseMenuTabMissions() : PauseGoalsTab("Daily Quests", "Key")
{
    public override bool IsOpen => MissionsManager.IsOpen;
    protected override IReadOnlyList<ObjectiveProtoData> Goals => MissionsManager.GetSortedMissionsList(Player);

    /// <summary>Whoever has read of a mission here sees nothing new in it on its own page.</summary>
    public override void UpdatePauseItem() => Player.MissionsActive.ForEach(static mission => mission.Seen = true);

    protected override (string, float, string) Whole =>
        Count("任务宝箱的钥匙", Math.Min(Player.MissionKeyCount, MissionsManager.KeysRequired), MissionsManager.KeysRequired);
}

/// <summary>Where this run stands in the region challenge that it counts for.</summary>
public sealed class UGUIPauseMenuTabRegionChallenge() : UGUIPauseMenuTabBase("全球挑战")
{
    UGUIRegionChallengeConstruct _map = null!;

    static RunChallenge? Challenge => ZPWorldInfo.RunnerGame?.Challenge;

    public override bool IsOpen => Challenge?.Played is not null;

    public override void InitializePauseTab() => _map = UGUIRegionChallengeConstruct.Create(Object, Frame.Column(Width));

    public override void UpdatePauseItem()
    {
        if (Challenge is { Played: { } challenge } run)
            _map.Show(challenge, run.Value, best: run.Record, passed: run.TierBefore);
    }
}

/// <summary>Where this run would place the player.</summary>
public sealed class UGUIPauseMenuLeaderboard() : UGUIPauseMenuTabBase("排行榜")
{
    public override bool IsOpen => LocalLeaderboard.IsEnabled;

    public override void InitializePauseTab()
    {
        var list = Kit.Node(Object, "List", Frame.Column(Width));
        list.Draw(
            () => (list.Area!.Size.Y, LocalLeaderboard.PlaceRun(Tally.Score, keepsBest: false).ToArray()),
            static (place, told) => LeaderboardList.Draw(place, told.Item2)
        );
    }
}
