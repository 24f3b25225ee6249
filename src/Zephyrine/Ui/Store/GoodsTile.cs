/*
 * Shows one store item as a tile with a picture, title, text and price button. Create builds an
 * empty tile, and Show fills it and may be called again for another item. Buying goes through
 * StorePage.Offer, while the tile as a whole can be pressed only for a chest.
 */
namespace Zephyrine;

/// <summary>One of several like things that stand side by side: its picture, what it holds, and its price.</summary>
public sealed class GoodsTile : Component
{
    public const float Width = 210, Height = 298;
    const float IconSize = 122;

    Picture _icon = null!;
    Label _title = null!, _text = null!;
    DeedButton _deed = null!;
    Button _whole = null!;

    public static GoodsTile Create(SceneObject parent, string name)
    {
        var plate = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, Width, Height), name);
        var node = plate.Object;
        var shine = Kit.Picture(node, "Glow", Frame.At(Frame.Top, 0, -26, IconSize * 1.5f, IconSize * 1.4f), "Shine");
        (shine.Tint, shine.CatchesTouches) = (Color.Hex("FFC23C70"), false);
        var icon = Kit.Picture(node, "Question", Frame.At(Frame.Top, 0, -50, IconSize, IconSize), "Icon");
        // The picture lies over the plate and would otherwise take the touches meant for the whole
        // tile.
        icon.CatchesTouches = false;
        return node.Add(new GoodsTile
        {
            _whole = node.Add(new Button { Face = plate, IsEnabled = false }),
            _icon = icon, _title = Kit.Text(node, "", Frame.Above(36, -12, 12), 28, Kit.Pale, name: "Title"), _text = Kit.Text(node, "", Frame.Above(42, -168, 10), 34, Kit.Gold, name: "Text"),
            _deed = DeedButton.Create(node, Frame.At(Frame.Bottom, 0, 14, Width - 28, 68), 32),
        });
    }

    public void Show(StoreItemInfo item)
    {
        // A name without a sprite leaves the picture as it is, which on a new tile is the question
        // mark.
        if (Kit.Sprite(item.ProductData.IconName) is { } sprite) _icon.Sprite = sprite;
        (_title.Text, _text.Text) = (item.ProductData.Title, item.ProductData.Description);
        StorePage.Offer(_deed, item, "Store");
        // Nobody buys a chest without knowing what may be in it.
        _whole.IsEnabled = item.ProductData.ProductType == DealProductType.Chest;
        // Assigned anew for each item, so that the preview opens for the one now shown.
        _whole.Clicked = () => UIStoreProductPreviewWidget.Open(item, "Store");
    }
}
