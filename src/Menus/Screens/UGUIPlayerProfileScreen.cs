/*
 * Shows the active player's page: a head with portrait, name, rank and score multiplier, and below
 * it two tabs, one for records and one for finds. Build lays all of this out once. The head is
 * drawn by DrawHead from a tuple of values that a function gathers, and the records are described
 * by a table. Refresh only renews the badge on the tab of finds.
 */
using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>The player's own page: his rank, what he has reached, and what he has found.</summary>
[Menu("UGUIPlayerProfileScreen")]
public sealed class UGUIPlayerProfileScreen : ZPMenu
{
    /// <summary>
    /// Heights count downwards from the top as negative numbers, each part starting 14 below the
    /// one before. The content thus begins 232 + 14 + 88 + 14 = 348 below HeadTop, and a change to
    /// one height moves everything under it.
    /// </summary>
    const float Width = 672,
        HeadTop = -ZPMenu.BarHeight - 16,
        HeadHeight = 232,
        TabTop = HeadTop - HeadHeight - 14,
        TabHeight = 88,
        Top = TabTop - TabHeight - 14;

    /// <summary>
    /// Each entry has an icon, a caption, the source of its value and sometimes a unit. The streak
    /// is read from the player by a function, because it is not taken from a Stat like the others.
    /// </summary>
    static readonly Number[] _records =
    [
        new("Trophy", "最高得分", Stat.HighScore),
        new("Heart", "不复活最高得分", Stat.HighScoreNoRessurection),
        new("running_man", "最长距离", Stat.LongestDistance, " 米"),
        new("Icon_Coin", "最多金币", Stat.HighCoinCount),
        new("Icon_Gem", "最多钻石", Stat.HighGemCount),
        new("Restart", "累计奔跑次数", Stat.TotalRuns),
        new("Icon_MapGeneric", "累计里程", Stat.TotalDistance, " 米"),
        new("store_coins_medium", "累计金币", Stat.TotalCoinsCollected),
        new("store_gems_medium", "累计钻石", Stat.TotalGemsCollected),
        new("Calendar", "完成的每日挑战", Stat.TotalDailyChallengesCompleted),
        new("Star", "最长连胜", static () => Player.LongestDailyStreak, " 天"),
    ];

    Tabs<string> _tabs = null!;
    Label _news = null!;

    protected override string Title => "我的";

    /// <summary>
    /// Looked up at each use, so the values are those of the user who is active at that moment.
    /// </summary>
    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, HeadTop, Width, HeadHeight), "Head").Object;
        // DrawHead takes its values only from this tuple, so anything new in the head must be
        // added both here and to its parameter.
        head.Draw(
            static () =>
                (
                    CharacterManager.ActiveCharacterData?.DisplayName ?? "",
                    CharacterManager.ActiveCharacterData?.BuildPortraitURL(),
                    Player.GetCurrentRank(),
                    PlayerRank.GetMaxRank(),
                    Player.GetCurrentRankProgress(),
                    GameProfile.GetScoreMultiplier()
                ),
            DrawHead
        );
        // Each tab is 672 / 2 - 8 = 328 wide, so two of them with a gap of 8 take 664 and fit the
        // width.
        _tabs = new(Kit.Row(page, "Tabs", Frame.At(Frame.Top, 0, TabTop, Width, TabHeight), 8), Width / 2 - 8, TabHeight, 40);
        SceneObject records = Kit.Node(page, "Records", Frame.Fill()),
            finds = Kit.Node(page, "Finds", Frame.Fill());
        _tabs.Add("Records", "战绩", records);
        _news = Kit.Badge(_tabs.Add("Finds", "收集册", finds));
        NumberCard.Create(records, Width, Top, _records);
        // Top is negative, so its sign is turned to make an inset from the upper edge.
        ArtifactBook.Create(finds, Frame.Fill(12, 0, 12, -Top));
    }

    static void DrawHead(SceneObject head, (string Name, string? Portrait, int Rank, int Last, float Progress, int Multiplier) told)
    {
        // The portrait ends at 22 + 184 = 206, which leaves 20 before the text; the text then has
        // 672 - 226 - 30 = 416.
        const float left = 226,
            room = Width - left - 30;
        var sky = Kit.Picture(head, "Plate_Sky", Frame.At(Frame.Left, 22, 2, 184, 184)).Object;
        RemotePicture.Create(sky, Frame.Fill(10, 2, 10, 10)).Show(told.Portrait);
        Kit.Text(head, told.Name, Frame.At(Frame.TopLeft, left, -20, room, 60), 50, Kit.Gold, Frame.Left, "Name");
        Kit.Text(head, $"等级 {told.Rank} / {told.Last}", Frame.At(Frame.TopLeft, left, -84, room, 40), 32, Kit.Quiet, Frame.Left, "Rank");
        Kit.Bar(head, "Bar_Magic", Frame.At(Frame.TopLeft, left, -130, room, 32)).SetQuietly(told.Progress);
        Kit.Text(head, $"得分倍数 x{told.Multiplier}", Frame.At(Frame.TopLeft, left, -172, room, 38), 28, Kit.Quiet, Frame.Left);
    }

    public override void OnActive()
    {
        base.OnActive();
        _tabs.Report();
    }

    protected override void Refresh()
    {
        // Finds that the game no longer has do not count: nobody can go and look at them.
        int unviewed = CollectablesManager.Categories.Sum(static category => Player.GetNumUnviewedCollectablesInCategory(category.Id));
        // The larger count is shown and not the sum, so that a find that is both unrewarded and
        // unviewed is not counted twice: 3 and 2 give 3.
        Kit.SetBadge(_news, Math.Max(Player.GetNumUnRewardedCollectables(), unviewed));
    }
}
