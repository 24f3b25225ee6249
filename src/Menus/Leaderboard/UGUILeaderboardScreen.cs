/*
 * Ranks the player and his rivals by the kind whose tab is chosen. OnActive starts at the high
 * score and Compare follows a pressed tab; both raise _turns. Refresh reads the chosen tab, has
 * LocalLeaderboard order the runners and gives them to LeaderboardList, together with _turns and
 * the height of the list, so that a new visit or another height counts as a change even if the
 * runners are the same.
 */
namespace Zephyrine;

/// <summary>The player among his rivals, by everything that is compared.</summary>
[Menu("FE_Leaderboard")]
public sealed class UGUILeaderboardScreen : ZPMenu
{
    /// <summary>
    /// The list ends 200 above the bottom: the round buttons reach up to 44 + 126 = 170, which
    /// leaves 30 between.
    /// </summary>
    const float Width = 656,
        TabHeight = 76,
        TabTop = BarHeight + 14,
        ListTop = TabTop + TabHeight + 16,
        ListBottom = 200;

    /// <summary>
    /// The tabs stand in this order. Build divides the width by a fixed 5, so another kind needs
    /// that number changed too.
    /// </summary>
    static readonly (LeaderboardKind Kind, string Text)[] _kinds =
    [
        (LeaderboardKind.HighScore, "得分"),
        (LeaderboardKind.HighScoreNoResurrect, "不复活"),
        (LeaderboardKind.DistanceRun, "距离"),
        (LeaderboardKind.CoinsCollected, "金币"),
        (LeaderboardKind.RegionHighScore, "本图"),
    ];

    Tabs<LeaderboardKind> _tabs = null!;
    SceneObject _list = null!;
    MenuButton _achievements = null!;

    /// <summary>A player who turns to a page again finds himself in the middle of it again.</summary>
    int _turns;

    static readonly PerGame<string> _source = new(static () => "");

    protected override string Title => "TOP RUNNERS";

    /// <summary>Notes what has led to the leaderboards.</summary>
    public static void UpdateLeaderboardSource(string inSource)
    {
        _source.Value = inSource;
        KorvexLog.Log("UISystem", "Updated source for leaderboard is: {0} ", inSource);
    }

    public static string GetCurrentLeaderboardSource() => _source.Value;

    protected override void Build(SceneObject page)
    {
        // Stays empty until Refresh, which draws into it and needs its height to know how many
        // rows fit.
        _list = Kit.Node(page, "List", Frame.Column(Width, ListBottom, ListTop));
        var tabs = Kit.Row(page, "Tabs", Frame.At(Frame.Top, 0, -TabTop, Width, TabHeight), 8);
        _tabs = new(tabs, Width / 5 - 8, TabHeight, 36) { LeadsBack = true };
        foreach (var (kind, text) in _kinds)
            _tabs.Add(kind, text, clicked: () => Compare(kind), name: kind.ToString());
        AddPlay(page, StartGame);
        Frame left = Frame.At(Frame.Bottom, -274, 44, 126, 126),
            right = Frame.At(Frame.Bottom, 274, 44, 126, 126);
        MenuButton.Create(page, right, "UGUIPlayerProfileScreen", "Person", "我的");
        // Only this button is kept in a field, because OnActive shows or hides it by whether the
        // game service is available.
        _achievements = MenuButton.Create(page, left, "FE_Achievements", "Trophy", "成就", ZPGameServicesHelper.OpenAchievements);
    }

    public override void OnActive()
    {
        // Tab and turn are set before the base class goes on, so a refresh from there already
        // finds the new state.
        _tabs.Choose(LeaderboardKind.HighScore);
        _turns++;
        base.OnActive();
        _achievements.IsShown = KorvexGameServicesManager.IsGameServiceAvailable;
        int rivals = ConfigData.Latest<SocialLeaderboardConfigData>().DefaultLeaderboardList.Count;
        Reports.Send(
            "Social_LeaderboardScreenOpen",
            ("Source", Time.LocalNow.ToString("yyyy-MM-dd")),
            ("DefaultFriendCount", rivals),
            ("OnlineFriendCount", 0),
            ("TotalFriendCount", rivals)
        );
    }

    void Compare(LeaderboardKind kind)
    {
        // The choice must come before Refresh, which asks the tabs what to compare.
        _tabs.Choose(kind);
        _turns++;
        Refresh();
    }

    /// <summary>Another copy of the save may have run better.</summary>
    protected override void Refresh() =>
        _list.Show(
            (
                _turns,
                _list.Area!.Size.Y,
                LocalLeaderboard.ReorderItems(_tabs.Chosen, ZPWorldInfo.RunnerGame?.Stage.GameRegionID ?? 0).ToArray()
            ),
            static (place, told) => LeaderboardList.Draw(place, told.Item3)
        );
}
