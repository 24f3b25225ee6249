namespace Zephyrine;

/// <summary>All that there is to reach, and when the player did.</summary>
[Menu("FE_Achievements")]
public sealed class UGUIAchievementsScreen : ZPMenu
{
    const float Width = 656,
        Height = 136,
        Well = 96,
        Left = Well + 38,
        Right = 150;
    static readonly Color _dark = new(0.32f, 0.3f, 0.3f);

    readonly Card[] _cards = new Card[Achievement.All.Length];
    Label _count = null!;

    readonly record struct Card(Picture Plate, Picture Icon, Label Text, Slider Bar, Label Share, Label Day, SceneObject Check);

    protected override string Title => "成就";

    protected override void Build(SceneObject page)
    {
        // Another copy of the save may have reached more.
        page.Add(new EachSecond(Refresh));
        _count = Kit.Text(page, "", Frame.At(Frame.Top, 0, -BarHeight - 8, Width, 50), 38, Kit.Light, name: "Count");
        var list = Kit.List(page, Frame.Column(Width + 16, top: BarHeight + 64), Layout.Column(10, top: 6, bottom: 40));
        for (int i = 0; i < _cards.Length; i++)
            _cards[i] = Make(list.Content!.Object, Achievement.All[i]);
    }

    static Card Make(SceneObject list, Achievement achievement)
    {
        var plate = Kit.Picture(list, "Card_Wood", Frame.At(Frame.Top, 0, 0, Width, Height), achievement.Id);
        plate.CatchesTouches = false;
        var node = plate.Object;
        var well = Kit.Picture(node, "Plate_Sky", Frame.At(Frame.Left, 18, 2, Well, Well)).Object;
        var icon = Kit.Picture(well, achievement.Icon, Frame.Fill(8, 8, 8, 8), "Icon");
        Kit.Text(node, achievement.Title, Frame.At(Frame.TopLeft, Left, -12, Width - Left - Right, 46), 38, Kit.Gold, Frame.Left, "Title");
        var bar = Kit.Bar(node, "Bar_Gold", Frame.At(Frame.BottomLeft, Left, 18, Width - Left - 24, 28));
        return new(
            plate,
            icon,
            Kit.Text(node, achievement.Text, Frame.At(Frame.TopLeft, Left, -56, Width - Left - 24, 34), 28, Kit.Pale, Frame.Left, "Text"),
            bar,
            Kit.Text(bar.Object, "", Frame.Fill(8, 0, 8, 0), 24, Kit.Light, name: "Share"),
            Kit.Text(node, "", Frame.At(Frame.BottomLeft, Left, 16, Width - Left - 24, 30), 26, Kit.Quiet, Frame.Left, "Day"),
            Kit.Picture(node, "Check", Frame.At(Frame.TopRight, -22, -14, 64, 64)).Object
        );
    }

    public override void OnActive()
    {
        base.OnActive();
        Refresh();
    }

    void Refresh()
    {
        Achievement.CheckAll();
        int reached = 0;
        foreach (var (i, achievement) in Achievement.All.Index())
        {
            var card = _cards[i];
            var day = achievement.Reached;
            if (day is not null)
                reached++;
            card.Check.Active = card.Day.Object.Active = day is not null;
            card.Bar.Object.Active = day is null;
            card.Plate.Sprite = Kit.Sprite(day is null ? "Card_Wood" : "Card_Gold");
            card.Icon.Tint = day is null ? _dark : Color.White;
            card.Text.Look = day is null ? Kit.Pale : Kit.Quiet;
            card.Day.Text = day is { } date ? $"{date:yyyy年M月d日}达成" : "";
            card.Bar.SetQuietly((float)achievement.Progress / achievement.Goal);
            card.Share.Text = $"{achievement.Progress:#,##0}/{achievement.Goal:#,##0}";
        }
        _count.Text = $"已达成 {reached}/{_cards.Length}";
    }
}
