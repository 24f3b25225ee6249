/*
 * Shows a card for each achievement and, above the cards, how many are reached. Build makes only
 * the empty label and the scrolling list; Refresh fills them, after Achievement has checked its
 * state. The list is given the days and progress of that moment together with the function that
 * draws them, and DrawCard chooses between two looks by whether there is a day.
 */
namespace Zephyrine;

/// <summary>All that there is to reach, and when the player did.</summary>
[Menu("FE_Achievements")]
public sealed class UGUIAchievementsScreen : ZPMenu
{
    /// <summary>
    /// Room is what title and text may take: 656 - 134 - 190 - 40 = 292, which ends 18 before the
    /// right-hand block.
    /// </summary>
    const float Width = 656,
        Height = 136,
        Well = 96,
        Left = Well + 38,
        DoneWidth = 190,
        Room = Width - Left - DoneWidth - 40;
    static readonly Color _dark = new(0.32f, 0.3f, 0.3f);

    Label _count = null!;
    SceneObject _list = null!;

    protected override string Title => "成就";

    protected override void Build(SceneObject page)
    {
        _count = Kit.Text(page, "", Frame.At(Frame.Top, 0, -BarHeight - 8, Width, 50), 38, Kit.Light, name: "Count");
        // The content is kept, not the list around it, because the cards must be children of the
        // part that scrolls.
        _list = Kit.List(page, Frame.Column(Width + 16, top: BarHeight + 64), Layout.Column(10, top: 6, bottom: 40)).Content!.Object;
    }

    protected override void Refresh()
    {
        // Another copy of the save may have reached more.
        Achievement.CheckAll();
        // Counted after CheckAll, so that whatever it has just found reached is included.
        _count.Text = $"已达成 {Achievement.All.Count(static achievement => achievement.Reached is not null)}/{Achievement.All.Length}";
        _list.Show(
            Array.ConvertAll(Achievement.All, static achievement => (achievement.Reached, achievement.Progress)),
            static (list, told) =>
            {
                // Zip pairs by position, so the told values must keep the order of
                // Achievement.All.
                foreach (var (achievement, (day, progress)) in Achievement.All.Zip(told))
                    DrawCard(list, achievement, day, progress);
            }
        );
    }

    static void DrawCard(SceneObject list, Achievement achievement, DateTime? day, int progress)
    {
        var place = Frame.At(Frame.Top, 0, 0, Width, Height);
        var card = Kit.Picture(list, day is null ? "Card_Wood" : "Card_Gold", place, achievement.Id, isSolid: false).Object;
        var well = Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Left, 18, 2, Well, Well)).Object;
        Kit.Picture(well, achievement.Icon, Frame.Fill(8, 8, 8, 8), "Icon", day is null ? _dark : Color.White);
        Kit.Text(card, achievement.Title, Frame.At(Frame.TopLeft, Left, -20, Room, 46), 38, Kit.Gold, Frame.Left, "Title");
        var look = day is null ? Kit.Pale : Kit.Quiet;
        Kit.Text(card, achievement.Text, Frame.At(Frame.TopLeft, Left, -74, Room, 36), 29, look, Frame.Left, "Text");
        var done = Kit.Node(card, "Done", Frame.At(Frame.Right, -22, 2, DoneWidth, Well));
        if (day is null)
        {
            var bar = Kit.Bar(done, "Bar_Gold", Frame.Sized(DoneWidth, 38));
            // The cast comes before the division: 3 of 10 gives 0.3, where whole numbers would
            // give 0.
            bar.SetQuietly((float)progress / achievement.Goal);
            Kit.Text(bar.Object, $"{progress:#,##0}/{achievement.Goal:#,##0}", Frame.Fill(8, 0, 8, 0), 26, Kit.Light, name: "Share");
            // Check mark and day below are only for a reached achievement; from here on the day is
            // not null.
            return;
        }
        Kit.Picture(done, "Check", Frame.At(Frame.Top, 0, 0, 58, 58));
        Kit.Text(done, $"{day:yyyy年M月d日}", Frame.Below(32), 26, Kit.Quiet, name: "Day");
    }
}
