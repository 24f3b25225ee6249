using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Something that a player reaches once and keeps for good.</summary>
/// <param name="Id">The name in saves.</param>
/// <param name="Count">How far the player has come; the run that goes on is not in his statistics yet.</param>
public sealed record Achievement(string Id, string Icon, string Title, string Text, int Goal, Func<PlayerStats, GameStats, int> Count)
{
    static readonly GameStats _noRun = new();
    static readonly PerGame<Turn> _turn = new(static () => new());

    sealed class Turn
    {
        public int Next;
    }

    /// <summary>In the order in which most players reach them.</summary>
    public static readonly Achievement[] All =
    [
        new(
            "distance1",
            "running_man",
            "脚底生风",
            "单局跑出1,000米",
            1000,
            Best(Type.LongestDistance, static run => (int)run.DistanceTraveled)
        ),
        new("runs1", "Restart", "越挫越勇", "跑10局", 10, Sum(Type.TotalRuns, static _ => 0)),
        new("coins1", "Icon_Coin", "盆满钵满", "单局收集300枚金币", 300, Best(Type.HighCoinCount, static run => run.CoinCountTotal)),
        new("score1", "Trophy", "小有名气", "单局获得100,000分", 100_000, Best(Type.HighScore, static run => run.Score)),
        new("rivals1", "GreenArrow", "后来居上", "排行榜上超过5位对手", 5, static (player, run) =>
            LocalLeaderboard.CountPassed(Math.Max(player.GameStatsMgr.GetCumulativeStat(Type.HighScore), run.Score))
        ),
        // The first entry of the list means "no pet".
        new("pets1", "Heart", "动物之友", "拥有3只宠物", 3, static (player, _) => player.CharacterPets.Count - 1),
        new("hats1", "hat", "百变造型", "拥有5顶帽子", 5, static (player, _) => player.CharacterAttachments.Count - 1),
        new("runners1", "Person", "呼朋引伴", "拥有4位角色", 4, static (player, _) => player.Characters.Count),
        new("days1", "Calendar", "每天都来", "完成20个每日挑战", 20, Sum(Type.TotalDailyChallengesCompleted, static _ => 0)),
        new(
            "nocoins1",
            "SilverRank",
            "分文不取",
            "不碰金币跑出500米",
            500,
            Best(Type.LongestDistanceNoCoins, static run =>
                run.DistanceForFirstCoin < 0 ? (int)run.DistanceTraveled : run.DistanceForFirstCoin
            )
        ),
        new(
            "distance2",
            "running_man",
            "一骑绝尘",
            "单局跑出5,000米",
            5000,
            Best(Type.LongestDistance, static run => (int)run.DistanceTraveled)
        ),
        new("gems1", "Icon_Gem", "珠光宝气", "总共收集100颗钻石", 100, Sum(Type.TotalGemsCollected, static run => run.GemCountTotal)),
        new("score2", "Trophy", "名震山谷", "单局获得1,000,000分", 1_000_000, Best(Type.HighScore, static run => run.Score)),
        new(
            "coins2",
            "store_coins_huge",
            "富甲一方",
            "总共收集50,000枚金币",
            50_000,
            Sum(Type.TotalCoinsCollected, static run => run.CoinCountTotal)
        ),
        new(
            "distance3",
            "Icon_MapGeneric",
            "万水千山",
            "总共跑出300,000米",
            300_000,
            Sum(Type.TotalDistance, static run => (int)run.DistanceTraveled)
        ),
        new("rivals2", "Crown", "山中第一", "登上排行榜第一名", 1, static (player, run) =>
            LocalLeaderboard.IsFirst(Math.Max(player.GameStatsMgr.GetCumulativeStat(Type.HighScore), run.Score)) ? 1 : 0
        ),
    ];

    static Func<PlayerStats, GameStats, int> Best(Type stat, Func<GameStats, int> inRun) =>
        (player, run) => Math.Max(player.GameStatsMgr.GetCumulativeStat(stat), inRun(run));

    static Func<PlayerStats, GameStats, int> Sum(Type stat, Func<GameStats, int> inRun) =>
        (player, run) => player.GameStatsMgr.GetCumulativeStat(stat) + inRun(run);

    /// <summary>When the player reached it; null before.</summary>
    public DateTime? Reached => KorvexGameServicesManager.Data.Achievements.TryGetValue(Id, out var day) ? day : null;

    /// <summary>How far the player has come between two runs, up to the goal.</summary>
    public int Progress => Math.Clamp(Count(GameProfile.GetActiveUserData(), _noRun), 0, Goal);

    void Check(GameStats run)
    {
        if (!KorvexGameServicesManager.Data.Achievements.ContainsKey(Id) && Count(GameProfile.GetActiveUserData(), run) >= Goal)
            KorvexGameServicesManager.ReportAchievement(this);
    }

    /// <summary>Checks one achievement; call it in each frame of a run, so that all have their turn several times a second.</summary>
    public static void Watch(GameStats run)
    {
        var turn = _turn.Value;
        turn.Next = (turn.Next + 1) % All.Length;
        All[turn.Next].Check(run);
    }

    /// <summary>Checks all, after a run was added to the statistics or something was bought.</summary>
    public static void CheckAll()
    {
        foreach (var achievement in All)
            achievement.Check(_noRun);
    }
}
