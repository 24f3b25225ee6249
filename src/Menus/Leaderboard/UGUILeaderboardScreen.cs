namespace Zephyrine;

/// <summary>The player among his rivals, by everything that is compared.</summary>
[Menu("FE_Leaderboard")]
public sealed class UGUILeaderboardScreen : ZPMenu
{
    const float Width = 656,
        TabHeight = 76,
        TabTop = BarHeight + 14,
        ListTop = TabTop + TabHeight + 16,
        ListBottom = 210;

    static readonly (LeaderboardKind Kind, string Text)[] _kinds =
    [
        (LeaderboardKind.HighScore, "得分"),
        (LeaderboardKind.HighScoreNoResurrect, "不复活"),
        (LeaderboardKind.DistanceRun, "距离"),
        (LeaderboardKind.CoinsCollected, "金币"),
        (LeaderboardKind.RegionHighScore, "本图"),
    ];

    readonly Picture[] _tabs = new Picture[_kinds.Length];
    LeaderboardList _list = null!;
    MenuButton _achievements = null!;
    LeaderboardKind _kind;
    List<LeaderBoardItem> _shown = [];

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
        _list = LeaderboardList.Create(Kit.Node(page, "List", Frame.Column(Width, ListBottom, ListTop)), Width);
        const float step = Width / 5;
        foreach (var (i, (kind, text)) in _kinds.Index())
            _tabs[i] = (Picture)
                Kit.Button(
                    page,
                    "Button_Wood",
                    Frame.At(Frame.Top, (i - 2) * step, -TabTop, step - 8, TabHeight),
                    text,
                    36,
                    () => Compare(kind),
                    kind.ToString()
                ).Face!;
        // Another copy of the save may have run better.
        page.Add(new EachSecond(Refresh));
        AddPlay(page, StartGame);
        MenuButton.Create(page, Frame.At(Frame.Bottom, 274, 44, 126, 126), "UGUIPlayerProfileScreen", "Person", "我的");
        _achievements = MenuButton.Create(
            page,
            Frame.At(Frame.Bottom, -274, 44, 126, 126),
            "FE_Achievements",
            "Trophy",
            "成就",
            ZPGameServicesHelper.OpenAchievements
        );
    }

    public override void OnActive()
    {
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
        Compare(LeaderboardKind.HighScore);
    }

    void Compare(LeaderboardKind kind)
    {
        (_kind, _shown) = (kind, []);
        foreach (var (i, tab) in _tabs.Index())
            Kit.SetChosen(tab, _kinds[i].Kind == kind);
        Refresh();
    }

    void Refresh()
    {
        var runners = LocalLeaderboard.ReorderItems(_kind, ZPWorldInfo.RunnerGame?.Stage.GameRegionID ?? 0);
        if (!runners.SequenceEqual(_shown))
            _list.Show(_shown = runners);
    }
}
