namespace Zephyrine;

/// <summary>One of several like things that stand side by side: its picture, what it holds, and its price.</summary>
public sealed class GoodsTile(SceneObject look, Label time, DeedButton deed, Button whole) : Component
{
    public const float Width = 210,
        Height = 298;
    const float IconSize = 122;

    /// <param name="Image">A remote one that takes the place of the icon, which stands in for an image that does not come.</param>
    /// <param name="Usual">What it holds without the offer, or other words.</param>
    /// <param name="HasMore">Where more is to be read, the picture makes room for it.</param>
    readonly record struct Goods(
        string Icon,
        string Image,
        string Title,
        string Text,
        string Usual,
        bool IsStruck,
        string Badge,
        bool HasMore
    );

    public static GoodsTile Create(SceneObject parent, string name)
    {
        var plate = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, Width, Height), name);
        var node = plate.Object;
        return node.Add(
            new GoodsTile(
                Kit.Node(node, "Look", Frame.Fill()),
                Kit.Text(node, "", Frame.Above(28, -46, 12), 22, Kit.Light, name: "Time"),
                DeedButton.Create(node, Frame.At(Frame.Bottom, 0, 14, Width - 28, 68), 32),
                node.Add(new Button { Face = plate, IsEnabled = false })
            )
        );
    }

    public void Show(StoreItemInfo item)
    {
        var deal = item.GetActiveDeal();
        // Only an amount that the offer replaces is struck out. Its own words stand there otherwise.
        var (usual, isStruck) =
            item.Amount != item.UsualAmount ? (deal is { UseStrikethrough: true } ? item.UsualAmount : "", true)
            : item.TellsAmount ? ("", false)
            : (item.Description, false);
        string badge = deal is { ButtonLabel.Length: > 0 } ? deal.ButtonLabel : DealPage.RibbonOf(item);
        time.Text = DealPage.TimeLeftOf(item);
        look.Show(
            new Goods(
                item.IconName,
                item.IconImageUrl,
                item.Title,
                item.Amount.Length > 0 ? item.Amount : item.Description,
                usual,
                isStruck,
                badge,
                HasMore: time.Text + usual + badge != ""
            ),
            Draw
        );
        StorePage.Offer(deed, item, "Store");
        whole.IsEnabled = item.ProductData.ProductType == DealProductType.Chest;
        whole.Clicked = () => UIStoreProductPreviewWidget.Open(item, "Store");
    }

    static void Draw(SceneObject tile, Goods goods)
    {
        var shine = Kit.Picture(tile, "Glow", Frame.At(Frame.Top, 0, -26, IconSize * 1.5f, IconSize * 1.4f), "Shine");
        (shine.Tint, shine.CatchesTouches) = (Color.Hex("FFC23C70"), false);
        var (top, size) = goods.HasMore ? (-72, 74) : (-50, IconSize);
        string sprite = Kit.Sprite(goods.Icon) is null ? "Question" : goods.Icon;
        var icon = Kit.Picture(tile, sprite, Frame.At(Frame.Top, 0, top, size, size), "Icon");
        icon.CatchesTouches = false;
        RemotePicture.Replace(icon, goods.Image);
        Ribbon.Draw(tile, goods.Badge, Frame.At(Frame.TopLeft, 2, -90, 72, 42), 26, -0.12f, "Badge");
        Kit.Text(tile, goods.Usual, Frame.Above(28, -142, 12), 24, Kit.Pale, name: "Usual").IsStruck = goods.IsStruck;
        Kit.Text(tile, goods.Title, Frame.Above(36, -12, 12), 28, Kit.Pale, name: "Title");
        Kit.Text(tile, goods.Text, Frame.Above(42, -168, 10), 34, Kit.Gold, name: "Text");
    }
}
