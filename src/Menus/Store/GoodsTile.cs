namespace Zephyrine;

/// <summary>One of several like things that stand side by side: its picture, what it holds, and its price.</summary>
public sealed class GoodsTile : Component
{
    public const float Width = 210,
        Height = 298;
    const float IconSize = 122,
        SmallIconSize = 74;

    /// <summary>Radians.</summary>
    const float BadgeTilt = -0.12f;

    Picture _icon = null!;
    Label _title = null!,
        _text = null!,
        _usual = null!,
        _time = null!,
        _badge = null!;
    DeedButton _deed = null!;
    Button _whole = null!;
    RemotePicture _image = null!;
    string _shown = "";

    public static GoodsTile Create(SceneObject parent, string name)
    {
        var plate = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, Width, Height), name);
        var node = plate.Object;
        var shine = Kit.Picture(node, "Glow", Frame.At(Frame.Top, 0, -26, IconSize * 1.5f, IconSize * 1.4f), "Shine");
        (shine.Tint, shine.CatchesTouches) = (Color.Hex("FFC23C70"), false);
        var icon = Kit.Picture(node, "Question", Frame.At(Frame.Top, 0, -50, IconSize, IconSize), "Icon");
        icon.CatchesTouches = false;
        var badge = Kit.Picture(node, "Button_Red", Frame.At(Frame.TopLeft, 2, -90, 72, 42), "Badge");
        (badge.CatchesTouches, badge.Object.LocalRotation) = (false, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, BadgeTilt));
        return node.Add(
            new GoodsTile
            {
                _usual = Kit.Text(node, "", Frame.Above(28, -142, 12), 24, Kit.Pale, name: "Usual"),
                _time = Kit.Text(node, "", Frame.Above(28, -46, 12), 22, Kit.Light, name: "Time"),
                _badge = Kit.Text(badge.Object, "", Frame.Fill(6, 4, 6, 2), 26, Kit.Light),
                _whole = node.Add(new Button { Face = plate, IsEnabled = false }),
                _icon = icon,
                _image = RemotePicture.Create(icon.Object, Frame.Fill()),
                _title = Kit.Text(node, "", Frame.Above(36, -12, 12), 28, Kit.Pale, name: "Title"),
                _text = Kit.Text(node, "", Frame.Above(42, -168, 10), 34, Kit.Gold, name: "Text"),
                _deed = DeedButton.Create(node, Frame.At(Frame.Bottom, 0, 14, Width - 28, 68), 32),
            }
        );
    }

    public void Show(StoreItemInfo item)
    {
        var deal = item.GetActiveDeal();
        if (Kit.Sprite(item.IconName) is { } sprite)
            _icon.Sprite = sprite;
        ShowImage(item.IconImageUrl);
        (_title.Text, _text.Text) = (item.Title, item.Amount.Length > 0 ? item.Amount : item.Description);
        // Only an amount that the offer replaces is struck out. Its own words stand there otherwise.
        (_usual.Text, _usual.IsStruck) =
            item.Amount != item.UsualAmount ? (deal is { UseStrikethrough: true } ? item.UsualAmount : "", true)
            : item.TellsAmount ? ("", false)
            : (item.Description, false);
        _time.Text = DealPage.TimeLeftOf(item);
        _badge.Text = deal is { ButtonLabel.Length: > 0 } ? deal.ButtonLabel : DealPage.RibbonOf(item);
        _badge.Object.Parent!.Active = _badge.Text != "";
        // Where more is to be read, the picture makes room for it.
        _icon.Object.Area!.Frame =
            _time.Text + _usual.Text + _badge.Text == ""
                ? Frame.At(Frame.Top, 0, -50, IconSize, IconSize)
                : Frame.At(Frame.Top, 0, -72, SmallIconSize, SmallIconSize);
        StorePage.Offer(_deed, item, "Store");
        // Nobody buys a chest without knowing what may be in it.
        _whole.IsEnabled = item.ProductData.ProductType == DealProductType.Chest;
        _whole.Clicked = () => UIStoreProductPreviewWidget.Open(item, "Store");
    }

    /// <summary>Shows a remote image in place of the icon, which stays where none comes.</summary>
    void ShowImage(string image)
    {
        if (image == _shown)
            return;
        _shown = image;
        _icon.Tint = image == "" ? Color.White : Color.Clear;
        _image.Failed = () => _icon.Tint = Color.White;
        _image.Show(image);
    }
}
