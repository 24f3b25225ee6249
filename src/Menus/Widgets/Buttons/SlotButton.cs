namespace Zephyrine;

/// <summary>Something that can be changed, such as a hat: it shows what is there now, and how much is new.</summary>
public sealed class SlotButton : Component
{
    Picture _empty = null!;
    RemotePicture _portrait = null!;
    Label _badge = null!;

    /// <param name="icon">Stands in an empty place.</param>
    public static SlotButton Create(SceneObject parent, Frame frame, string icon, string text, Action pressed)
    {
        var button = Kit.Button(parent, "Plate_Pill", frame, pressed, text).Object;
        float side = frame.Growth.X * 0.66f;
        var place = Frame.At(Frame.Top, 0, -10, side, side);
        var empty = Kit.Picture(button, icon, place, "Empty");
        empty.Tint = Color.White.Fade(0.55f);
        Kit.Text(button, text, Frame.Below(34, 10, 6), 27, Kit.Quiet);
        return button.Add(
            new SlotButton
            {
                _empty = empty,
                _portrait = RemotePicture.Create(button, place),
                _badge = Kit.Badge(button),
            }
        );
    }

    /// <summary>Stands in its badge.</summary>
    public int News
    {
        set => Kit.SetBadge(_badge, value);
    }

    /// <param name="portrait">A remote image, or null for an empty place.</param>
    public void Show(string? portrait)
    {
        _empty.Object.Active = string.IsNullOrEmpty(portrait);
        _portrait.Show(portrait);
    }
}
