namespace Zephyrine;

/// <summary>
/// Helps those who work on the game: money and tokens, the run, challenges and goals, features and the log. A new tool is a row of
/// one of its pages, or a page of its own in the list below.
/// </summary>
[Menu("FE_Debug")]
public sealed class UGUIDebugScreen : ZPMenu
{
    const float TabTop = -BarHeight - 12,
        TabHeight = 70,
        Width = 690;
    const int TabsInRow = 5;

    protected override string Title => "Debug Screen";

    protected override void Build(SceneObject page)
    {
        DebugPage[] pages =
        [
            new UGUIDebugCell_Currency(),
            new UIInGameDebugMenu(),
            new UGUIDailyChallengeDebugPage(),
            new UGUIDebugCell_RegionChallengeData(),
            new UIDebugObjectiveEditScreen(),
            new UGUIDebug_BoolStatePopup(),
            new UGUIDebug_LogChannelPopup(),
            new UGUIDebugCell_Server(),
            new UIDebugTexturesScreen(),
        ];
        int rows = (pages.Length + TabsInRow - 1) / TabsInRow;
        var place = Frame.At(Frame.Top, 0, TabTop, Width - 4, rows * TabHeight);
        Tabs<DebugPage> tabs = new(Kit.Grid(page, "Tabs", place, TabsInRow, 4, Frame.TopLeft), Width / TabsInRow - 4, TabHeight - 4, 24);
        foreach (var content in pages)
        {
            var body = Kit.Node(page, "Page " + content.Title, Frame.Fill());
            tabs.Add(content, content.Title, body);
            Kit.Picture(body, "Plate_Parchment", Frame.Fill(15, 24, 15, 10 - TabTop + rows * TabHeight)).Object.Add(content);
        }
    }
}
