namespace Zephyrine;

/// <summary>Somebody or something in a row of choices: its portrait, and below what it costs or whether it is chosen.</summary>
public sealed class PortraitCard(Picture plate, string image, RemotePicture portrait, SceneObject missing) : Component
{
    public const float Width = 148,
        Height = 172;
    const float IconSize = 30;
    static readonly Color _dark = Color.Hex("B8A898");

    readonly SceneObject _look = Kit.Node(plate.Object, "Look", Frame.Fill());

    /// <param name="portrait">A remote image; empty for a card that stands for nothing.</param>
    /// <param name="missing">Takes the place of an image that does not come.</param>
    public static PortraitCard Create(SceneObject parent, string portrait, Action pressed, string name, string missing = "Portrait_Blank")
    {
        var button = Kit.Button(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, Width, Height), pressed, name);
        var place = Frame.At(Frame.Top, 0, -10, 112, 112);
        var picture = RemotePicture.Create(button.Object, place, "Portrait");
        var instead = Kit.Picture(button.Object, missing, place, "Missing").Object;
        picture.Failed = () => instead.Active = true;
        if (portrait == "")
            Kit.Picture(button.Object, "Close", Frame.At(Frame.Top, 0, -30, 72, 72), "Sign", Color.White.Fade(0.5f));
        return button.Object.Add(new PortraitCard((Picture)button.Face!, portrait, picture, instead));
    }

    /// <param name="isShown">The player looks at it now.</param>
    /// <param name="isChosen">It is in use.</param>
    /// <param name="icon">Before the caption.</param>
    public void Write(
        string caption,
        string? icon = null,
        bool isShown = false,
        bool isChosen = false,
        bool isOwned = true,
        bool isNew = false
    )
    {
        plate.Sprite = Kit.Sprite(isShown ? "Card_Gold" : "Card_Wood");
        // A portrait that has not come is asked for now and then.
        missing.Active = false;
        portrait.Show(image);
        portrait.Object.Get<Picture>()!.Tint = isOwned || isShown ? Color.White : _dark;
        _look.Show((caption, icon, isChosen, isNew), Draw);
    }

    static void Draw(SceneObject card, (string Caption, string? Icon, bool IsChosen, bool IsNew) told)
    {
        var row = Kit.Row(card, "Row", Frame.Below(38, 12, 6), 4);
        if (!string.IsNullOrEmpty(told.Icon))
            Kit.Picture(row, told.Icon, Frame.Sized(IconSize), "Icon");
        Kit.Text(row, told.Caption, Frame.Sized(60, 36), 26, Kit.Pale).Object.Add(new TextFit { MostWidth = Width - 20 });
        if (told.IsChosen)
        {
            var disc = Kit.Picture(card, "Disc", Frame.At(Frame.TopRight, 4, 4, 46, 46), "Chosen", Color.Hex("3E9A1E"));
            Kit.Picture(disc.Object, "Check", Frame.Fill(5, 5, 5, 5));
        }
        else if (told.IsNew)
            Kit.Picture(card, "New", Frame.At(Frame.TopRight, 4, 4, 44, 44), "News");
    }
}
