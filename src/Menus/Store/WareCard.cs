namespace Zephyrine;

/// <summary>One thing of the store in a row of its own: what it is, how much of it the player has, and what he can do with it now.</summary>
public sealed class WareCard(Button button, SceneObject look, Label line, DeedButton deed) : Component
{
    public const float Width = 656,
        Height = 152;
    const float Left = 138,
        DeedWidth = 176,
        Room = Width - Left - DeedWidth - 34;
    const float GainWidth = 66,
        PipSize = 18,
        PipGap = 4;

    /// <param name="Count">On a badge, for what can be had more than once.</param>
    /// <param name="Level">Reached ones of all levels, for what grows.</param>
    /// <param name="Now">What the reached level brings.</param>
    /// <param name="Next">What the next one will bring.</param>
    /// <param name="Image">A remote one that takes the place of the icon, which stands in for an image that does not come.</param>
    /// <param name="Ribbon">Praises the price.</param>
    /// <param name="Was">Stands struck out above the price of today.</param>
    public readonly record struct Ware(
        string Icon,
        string Title,
        int Count = 0,
        int Level = 0,
        int Levels = 0,
        string Now = "",
        string Next = "",
        bool IsChosen = false,
        string Image = "",
        string Ribbon = "",
        string Was = ""
    );

    /// <summary>Says what the press of the moment does.</summary>
    public DeedButton Deed => deed;

    public static WareCard Create(SceneObject parent, string name)
    {
        var button = Kit.Button(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, Width, Height), name: name);
        button.IsEnabled = false;
        var node = button.Object;
        return node.Add(
            new WareCard(
                button,
                Kit.Node(node, "Look", Frame.Fill()),
                Kit.Text(node, "", default, 29, Kit.Pale, Frame.TopLeft, "Text"),
                DeedButton.Create(node, Frame.At(Frame.Right, -18, 2, DeedWidth, 90), 36)
            )
        );
    }

    /// <summary>What a press of the card itself does, beside its deed.</summary>
    public Action? Pressed
    {
        set
        {
            button.Clicked = value;
            button.IsEnabled = value is not null;
        }
    }

    /// <param name="text">It may count down.</param>
    /// <param name="thing">Takes the place of the icon.</param>
    public void Tell(Ware ware, string text, RewardData? thing = null)
    {
        ((Picture)button.Face!).Sprite = Kit.Sprite(ware.IsChosen ? "Card_Gold" : "Card_Wood");
        bool isAlone = ware.Levels == 0;
        // Without levels the words stand in the middle.
        float top = isAlone ? 26 : 14;
        // The levels take the place of a second line.
        (line.Text, line.Wraps, line.Look) = (text, isAlone, ware.IsChosen ? Kit.Quiet : Kit.Pale);
        line.Object.Area!.Frame = Frame.At(Frame.TopLeft, Left, -top - 48, Room, isAlone ? 68 : 34);
        deed.Object.Area!.Position = new(-18, ware.Was == "" ? 2 : -12);
        look.Show((ware, thing?.Type, thing?.Value), (card, _) => Draw(card, ware, thing, top));
    }

    static void Draw(SceneObject card, Ware ware, RewardData? thing, float top)
    {
        var well = Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Left, 18, 2, 106, 112), "Well").Object;
        if (thing is not null)
            RewardLook.Show(well, thing, Frame.Sized(92, 98));
        else
        {
            var icon = Kit.Picture(well, Kit.Sprite(ware.Icon) is null ? "Question" : ware.Icon, Frame.Fill(8, 8, 8, 8), "Icon");
            icon.CatchesTouches = false;
            RemotePicture.Replace(icon, ware.Image, beyond: 2);
        }
        var count = Kit.Badge(well);
        count.Object.Parent!.Area!.Frame = Frame.At(Frame.BottomRight, 8, -8, 46, 46);
        Kit.SetBadge(count, ware.Count);
        Ribbon.Draw(card, ware.Ribbon, Frame.At(Frame.TopLeft, -4, 10, 92, ware.Ribbon.Contains('\n') ? 80 : 56), 28, 0.14f);
        Kit.Text(card, ware.Title, Frame.At(Frame.TopLeft, Left, -top, Room, 46), 38, Kit.Gold, Frame.Left, "Title");
        Kit.Text(card, ware.Was, Frame.At(Frame.TopRight, -18, -6, DeedWidth, 34), 26, Kit.Pale, name: "Was").IsStruck = true;
        if (ware.Levels > 0)
            DrawLevels(card, ware);
    }

    static void DrawLevels(SceneObject card, Ware ware)
    {
        var levels = Kit.Row(card, "Levels", Frame.At(Frame.BottomLeft, Left, 22, Room, PipSize), PipGap, Frame.Left);
        for (int i = 0; i < ware.Levels; i++)
        {
            var pip = Kit.Picture(levels, "Disc", Frame.Sized(PipSize));
            (pip.CatchesTouches, pip.Tint) = (false, Color.Hex(i < ware.Level ? "FFC23C" : "241610C0"));
        }
        var place = Frame.At(Frame.BottomLeft, Left + ware.Levels * (PipSize + PipGap) + 2, 17, 2 * GainWidth + 32, 34);
        var gain = Kit.Row(card, "Gain", place, 4, Frame.Left);
        Add(ware.Now, 25, Kit.Pale);
        if (ware.Next != "")
            Kit.Picture(gain, "Next", Frame.Sized(24));
        Add(ware.Next, 28, Kit.Light);

        void Add(string text, float size, Lettering look)
        {
            if (text == "")
                return;
            var label = Kit.Text(gain, text, Frame.Sized(0, 34), size, look);
            float most = ware.Now == "" || ware.Next == "" ? 2 * GainWidth : GainWidth;
            label.Object.Area!.Size = new(MathF.Min(label.NaturalWidth + 4, most), 34);
        }
    }
}
