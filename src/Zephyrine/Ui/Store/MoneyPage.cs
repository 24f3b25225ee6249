/*
 * Sorts the store's goods into three titled grids and keeps their heads, rows and tiles from one
 * refresh to the next. Refresh picks the items of each group and hands them to Show, which has
 * Build make a section at its first call and later only switches and refills it. The title is the
 * key of a section, so the same title leads back to the same row.
 */
namespace Zephyrine;

/// <summary>Coins, gems and chests, side by side.</summary>
public sealed class MoneyPage : StorePage
{
    const int Columns = 3;

    readonly Dictionary<string, (SceneObject Head, SceneObject Row)> _sections = [];
    readonly Dictionary<string, GoodsTile> _tiles = [];

    public override void Refresh()
    {
        var goods = Store.GetNormalStoreItems();
        Show("金币", goods.FindAll(static item => item.GetQuantities().ContainsKey(CostType.Coin)));
        Show("宝箱", Store.GetChestStoreItems());
        Show("钻石", goods.FindAll(static item => !item.GetQuantities().ContainsKey(CostType.Coin)));
    }

    void Show(string title, List<StoreItemInfo> items)
    {
        if (!_sections.TryGetValue(title, out var section)) _sections[title] = section = Build(title);
        (section.Head.Active, section.Row.Active) = (items.Count > 0, items.Count > 0);
        // Tiles are hidden before the loop, so a product that has left the list disappears while
        // its tile stays in _tiles for later.
        foreach (var child in section.Row.Children) child.Active = false;
        foreach (var item in items)
        {
            if (!_tiles.TryGetValue(item.ProductId, out var tile)) _tiles[item.ProductId] = tile = GoodsTile.Create(section.Row, item.ProductId);
            tile.Object.Active = true;
            tile.Show(item);
        }
    }

    (SceneObject, SceneObject) Build(string title)
    {
        var head = Kit.Text(Shelf, title, Frame.At(Frame.Top, 0, 0, WareCard.Width, 56), 44, Kit.Gold, name: title).Object;
        var row = Kit.Node(Shelf, title + "Row", Frame.At(Frame.Top, 0, 0, WareCard.Width, GoodsTile.Height));
        // Three tiles leave two gaps between them, so the width they do not fill is halved.
        row.Add(new Layout { Columns = Columns, Gap = new((WareCard.Width - Columns * GoodsTile.Width) / (Columns - 1), Gap), Align = Frame.Top, FitsHeight = true });
        return (head, row);
    }
}
