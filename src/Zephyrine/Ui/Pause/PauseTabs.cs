using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>What this run has brought, and the goals that it can bring closer.</summary>
public sealed class UGUIPauseMenuTabCurrentRun : UGUIPauseMenuTabNumbers
{
    GoalList _goals = null!;

    public override string TitleString => "当前奔跑";
    protected override (string, long)[] Numbers => [("得分:", Stats.Score), ("金币:", Stats.CoinCountTotal), ("钻石:", Stats.GemCountTotal)];

    public override void InitializePauseTab()
    {
        base.InitializePauseTab();
        _goals = GoalList.Create(Object, Bottom + 8);
    }

    public override void UpdatePauseItem()
    {
        base.UpdatePauseItem();
        _goals.ShowRun();
    }
}

/// <summary>The player's records.</summary>
public sealed class UGUIPauseMenuTabStats : UGUIPauseMenuTabNumbers
{
    static readonly (string Name, Type Stat)[] _records =
    [
        ("最高得分:", Type.HighScore), ("最高得分(无复活):", Type.HighScoreNoRessurection), ("最长距离:", Type.LongestDistance), ("最多金币:", Type.HighCoinCount), ("最多钻石:", Type.HighGemCount),
        ("累计奔跑次数:", Type.TotalRuns), ("累计里程:", Type.TotalDistance), ("累计金币:", Type.TotalCoinsCollected), ("累计钻石:", Type.TotalGemsCollected),
    ];

    public override string TitleString => "跑分";
    protected override (string, long)[] Numbers => [.. _records.Select(record => (record.Name, (long)Player.GameStatsMgr.GetCumulativeStat(record.Stat)))];
}

/// <summary>The goals of one kind.</summary>
public abstract class PauseGoalsTab : UGUIPauseMenuTabBase
{
    const int Most = 3;
    const float Gap = 12;

    readonly GoalCard[] _cards = new GoalCard[Most];
    Label _none = null!;

    protected abstract IReadOnlyList<ObjectiveProtoData> Goals { get; }

    public override void InitializePauseTab()
    {
        _none = Kit.Text(Object, "暂时没有挑战", Frame.At(Frame.Top, 0, -120, Width, 80), 44, Kit.Light, name: "None");
        for (int i = 0; i < Most; i++)
        {
            _cards[i] = GoalCard.Create(Object, Width);
            _cards[i].Object.Area!.Position = new(0, -8 - i * (GoalCard.Height + Gap));
        }
    }

    public override void UpdatePauseItem()
    {
        _none.Object.Active = Goals.Count == 0;
        for (int i = 0; i < Most; i++)
        {
            _cards[i].Object.Active = i < Goals.Count;
            if (i < Goals.Count) _cards[i].Show(Goals[i], inPlay: true);
        }
    }
}

/// <summary>The objectives that raise the player's rank.</summary>
public sealed class UGUIPauseMenuTabObjectives : PauseGoalsTab
{
    public override string TitleString => "等级任务";
    public override bool IsOpen => ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.objectivesActive;
}

/// <summary>The challenges of the day.</summary>
public sealed class UGUIPauseMenuTabDaily : PauseGoalsTab
{
    public override string TitleString => "每日挑战";
    public override bool IsOpen => NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.NewChallengeActive;
}

/// <summary>The challenges of the week.</summary>
public sealed class UGUIPauseMenuTabWeekly : PauseGoalsTab
{
    public override string TitleString => "每周挑战";
    public override bool IsOpen => NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);
    protected override IReadOnlyList<ObjectiveProtoData> Goals => Player.WeeklyChallengesActive;
}

/// <summary>The tasks that pay keys.</summary>
public sealed class UGUIPauseMenuTabMissions : PauseGoalsTab
{
    public override string TitleString => "任务";
    public override bool IsOpen => MissionsManager.IsOpen;
    protected override IReadOnlyList<ObjectiveProtoData> Goals => MissionsManager.GetSortedMissionsList(Player);
}

/// <summary>Where this run would place the player.</summary>
public sealed class UGUIPauseMenuLeaderboard : UGUIPauseMenuTabBase
{
    LeaderboardList _list = null!;

    public override string TitleString => "排行榜";
    public override void InitializePauseTab() => _list = LeaderboardList.Create(Kit.Node(Object, "List", new(Frame.Bottom, Frame.Top, Frame.Middle, default, new(Width, 0))), Width);
    public override void UpdatePauseItem() => _list.Show(LocalLeaderboard.PlaceRun(Stats.Score, keepsBest: false));
}
