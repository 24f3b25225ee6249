/*
 * A menu page that holds the leaderboard list and a button that starts a run; Build makes both,
 * and OnActive fills the list.
 */
namespace Zephyrine;

/// <summary>The player among his rivals.</summary>
[Menu("FE_Leaderboard")]
public sealed class UGUILeaderboardScreen : ZPMenu
{
    const float Width = 656;

    LeaderboardList _list = null!;

    protected override string Title => "排行榜";

    protected override void Build(SceneObject page)
    {
        _list = LeaderboardList.Create(Kit.Node(page, "List", new(Frame.Bottom, Frame.Top, Frame.Middle, new(0, 30), new(Width, -BarHeight - 210))), Width);
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 44, 400, 126), "开始奔跑", size: 58, clicked: StartGame, name: "Play");
    }

    public override void OnActive()
    {
        base.OnActive();
        // Reordered on each activation, so the list reflects the standings at that moment, not
        // those when the page was built.
        _list.Show(LocalLeaderboard.ReorderItems());
    }
}
