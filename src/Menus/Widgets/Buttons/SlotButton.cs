namespace Zephyrine;

/// <summary>Something that can be changed, such as a hat: it shows what is there now, and how much is new.</summary>
public sealed class SlotButton(SceneObject button, string icon, Frame place) : Component
{
    readonly Picture _empty = Kit.Picture(button, icon, place, "Empty", Color.White.Fade(0.55f));
    readonly RemotePicture _portrait = RemotePicture.Create(button, place);
    readonly Label _badge = Kit.Badge(button);

    /// <param name="icon">Stands in an empty place.</param>
    public static SlotButton Create(SceneObject parent, Frame frame, string icon, string text, Action pressed)
    {
        var button = Kit.Button(parent, "Plate_Pill", frame, pressed, name: text).Object;
        Kit.Text(button, text, Frame.Below(34, 10, 6), 27, Kit.Quiet);
        float side = frame.Growth.X * 0.66f;
        return button.Add(new SlotButton(button, icon, Frame.At(Frame.Top, 0, -10, side, side)));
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
