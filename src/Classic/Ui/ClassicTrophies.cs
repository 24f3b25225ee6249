/*
 * Shows a scrolling list of achievements with a trophy or a percentage for each, and a button that
 * leads back. Build makes the frame once, while DrawRows draws the rows from the array that the
 * list tells.
 */
namespace Zephyrine;

/// <summary>All achievements of the classic game, and how far the player is with each.</summary>
public sealed class ClassicTrophies : ZP1_BasePanel
{
    protected override void Build(SceneObject content)
    {
        var card = Card(content, "成就", 1080);
        // The number comes from the constant in ZP1_RecordManager, so the promise keeps to the
        // rule.
        string promise = $"每完成{ZP1_RecordManager.AchievementsPerMultiplier}项，得分倍数加1";
        Kit.Text(card, promise, Frame.At(Frame.Top, 0, -104, 560, 40), 30, Kit.Pale);
        Kit.List(card, Frame.Fill(24, 150, 24, 150), Layout.Column(8, widens: true))
            .Content!.Object.Draw(static () => ClassicAchievements.All.ToArray(), DrawRows);
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 28, 360, 104), "返回", "Back", 48, ReturnMenu, "Back");
    }

    static void DrawRows(SceneObject list, (string Text, float Percent)[] achievements)
    {
        foreach (var (text, percent) in achievements)
        {
            var row = Kit.Picture(list, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, 560, 72), text).Object;
            Kit.Text(row, text, Frame.Fill(24, 10, 120, 10), 34, Kit.Quiet, Frame.Left);
            // The percentage is cut, not rounded: 99.7 shows as 99%, so 100% never stands in place
            // of a trophy.
            if (percent >= 100)
                Kit.Picture(row, "Trophy", Frame.At(Frame.Right, -22, 2, 60, 60));
            else
                Kit.Text(row, $"{(int)percent}%", Frame.Fill(420, 10, 24, 10), 34, Kit.Gold, Frame.Right);
        }
    }
}
