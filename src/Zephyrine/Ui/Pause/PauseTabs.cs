/*
 * Gives the pause menu its tabs: the numbers of the run, the records, four kinds of goals and a
 * leaderboard. InitializePauseTab builds the widgets of a tab and has to run before
 * UpdatePauseItem, which fills them from the present state of the game and can be called again and
 * again. The goal tabs differ only in title, gate and list, so PauseGoalsTab builds and fills the
 * cards for all four.
 */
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
        // Each number is handed over as a function, since the run goes on after the tab is built
        // and a value read here would soon be out of date. The cast cuts the distance down to
        // whole units: 1234.9 gives 1234.
        Add(2, ("Trophy", "得分:", static () => Stats.Score), ("running_man", "距离:", static () => (int)Stats.DistanceTraveled), ("Icon_Coin", "金币:", static () => Stats.CoinCountTotal), ("Icon_Gem", "钻石:", static () => Stats.GemCountTotal));
        // Goals and rivals both start right below the numbers, for the rivals only use the room
        // when no goals are shown. Bottom is counted from the rows, so it is read after they are
        // in place.
        _goals = GoalList.Create(Object, Bottom);
        _rivals = RivalRows.Create(Object, Width, -Bottom, Rivals);
    }

    public override void UpdatePauseItem()
    {
        base.UpdatePauseItem();
        // The answer of ShowRun decides between the two: true hides the rivals, false lets them
        // show the score reached so far.
        if (_goals.ShowRun()) _rivals.Object.Active = false;
        else _rivals.Show(Stats.Score);
    }
}

/// <summary>The player's records, of single runs and of all together.</summary>
public sealed class UGUIPauseMenuTabStats : UGUIPauseMenuTabNumbers
{
    public override string TitleString => "跑分";

    public override void InitializePauseTab()
    {
        base.InitializePauseTab();
        Add(1, Record("Trophy", "最高得分:", Type.HighScore), Record("Heart", "最高得分(无复活):", Type.HighScoreNoRessurection), Record("running_man", "最长距离:", Type.LongestDistance),
            Record("Icon_Coin", "最多金币:", Type.HighCoinCount), Record("Icon_Gem", "最多钻石:", Type.HighGemCount));
        Add(1, Record("Restart", "累计奔跑次数:", Type.TotalRuns), Record("Icon_MapGeneric", "累计里程:", Type.TotalDistance), Record("store_coins_medium", "累计金币:", Type.TotalCoinsCollected),
            Record("store_gems_medium", "累计钻石:", Type.TotalGemsCollected));

        // The stat is looked up when the function runs, not when the tab is built.
        static (string, string, Func<long>) Record(string icon, string name, Type stat) => (icon, name, () => Player.GameStatsMgr.GetCumulativeStat(stat));
    }
}

/// <summary>The goals of one kind.</summary>
public abstract class PauseGoalsTab : UGUIPauseMenuTabBase
{
    const int Most = 3;
    const float Gap = 12;

    /// <summary>
    /// Made once and used again: a refresh fills or hides these cards and creates none.
    /// </summary>
    readonly GoalCard[] _cards = new GoalCard[Most];
    HintCard _none = null!;

    /// <summary>
    /// Asked anew at each use, several times in one refresh, so it has to give the same goals in
    /// the same order until the refresh is over, and an empty list rather than null.
    /// </summary>
    protected abstract IReadOnlyList<ObjectiveProtoData> Goals { get; }

    public override void InitializePauseTab()
    {
        _none = HintCard.Create(Object, Width, -8);
        for (int i = 0; i < Most; i++)
        {
            _cards[i] = GoalCard.Create(Object, Width);
            // The first card starts 8 below the top, and each next one lies a card's height and a
            // gap of 12 further down.
            _cards[i].Object.Area!.Position = new(0, -8 - i * (GoalCard.Height + Gap));
        }
    }

    public override void UpdatePauseItem()
    {
        _none.Object.Active = Goals.Count == 0;
        if (Goals.Count == 0) _none.Show("Calendar", "暂时没有挑战");
        // Goals beyond the third are left out, and cards without a goal are hidden so that they
        // don't show an old one: with two goals, cards 0 and 1 are filled and card 2 goes.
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
    /// <summary>
    /// The node is anchored from bottom to top with no height of its own, so the list gets the
    /// whole height of the tab.
    /// </summary>
    public override void InitializePauseTab() => _list = LeaderboardList.Create(Kit.Node(Object, "List", new(Frame.Bottom, Frame.Top, Frame.Middle, default, new(Width, 0))), Width);
    /// <summary>
    /// Places the score of the moment, so the rank can change between two looks at the tab.
    /// </summary>
    public override void UpdatePauseItem() => _list.Show(LocalLeaderboard.PlaceRun(Stats.Score, keepsBest: false));
}
