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

    readonly List<(DebugPage Page, Picture Face)> _pages = [];
    DebugPage _open = null!;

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
        const float step = Width / TabsInRow;
        float top = TabTop - (pages.Length + TabsInRow - 1) / TabsInRow * TabHeight;
        foreach (var (i, content) in pages.Index())
        {
            var tab = Kit.Button(
                page,
                "Button_Wood",
                Frame.At(
                    Frame.Top,
                    (i % TabsInRow - (TabsInRow - 1) / 2f) * step,
                    TabTop - i / TabsInRow * TabHeight,
                    step - 4,
                    TabHeight - 4
                ),
                content.Title,
                24,
                () => Open(content),
                content.Title
            );
            var card = Kit.Picture(page, "Plate_Parchment", Frame.Fill(15, 24, 15, 10 - top), "Page " + content.Title).Object;
            card.Add(content);
            content.Begin();
            _pages.Add((content, (Picture)tab.Face!));
        }
        _open = pages[0];
    }

    public override void OnActive()
    {
        base.OnActive();
        Open(_open);
    }

    void Open(DebugPage chosen)
    {
        _open = chosen;
        foreach (var (page, face) in _pages)
        {
            page.Object.Active = page == chosen;
            Kit.SetChosen(face, page == chosen);
        }
        chosen.Open();
    }
}
