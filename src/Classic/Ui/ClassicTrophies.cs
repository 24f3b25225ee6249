namespace Zephyrine;

/// <summary>All achievements of the classic game, and how far the player is with each.</summary>
public sealed class ClassicTrophies : ZP1_BasePanel
{
    const float RowHeight = 72;

    readonly List<(Label Share, SceneObject Trophy)> _rows = [];
    SceneObject _list = null!;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "成就", 1080);
        Kit.Text(
            card,
            $"每完成{ZP1_RecordManager.AchievementsPerMultiplier}项，得分倍数加1",
            Frame.At(Frame.Top, 0, -104, 560, 40),
            30,
            Kit.Pale
        );
        _list = Kit.List(card, Frame.Fill(24, 150, 24, 150), Layout.Column(8, widens: true)).Content!.Object;
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 28, 360, 104), "返回", "Back", 48, ReturnMenu, "Back");
    }

    void AddRow(string text)
    {
        var row = Kit.Picture(_list, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, 560, RowHeight), text).Object;
        Kit.Text(row, text, Frame.Fill(24, 10, 120, 10), 34, Kit.Quiet, Frame.Left);
        _rows.Add(
            (
                Kit.Text(row, "", Frame.Fill(420, 10, 24, 10), 34, Kit.Gold, Frame.Right),
                Kit.Picture(row, "Trophy", Frame.At(Frame.Right, -22, 2, 60, 60)).Object
            )
        );
    }

    protected override void Refresh()
    {
        int row = 0;
        foreach (var (text, percent) in ClassicAchievements.All)
        {
            // The hidden achievement gets a row only when the player has it.
            if (row == _rows.Count)
                AddRow(text);
            var (share, trophy) = _rows[row++];
            trophy.Active = percent >= 100;
            share.Text = percent >= 100 ? "" : $"{(int)percent}%";
        }
    }

    protected override void Update()
    {
        if (IsLeft)
            ReturnMenu();
    }
}
