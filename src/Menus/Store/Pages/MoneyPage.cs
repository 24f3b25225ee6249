namespace Zephyrine;

/// <summary>Coins, gems and chests, side by side.</summary>
public sealed class MoneyPage : StorePage
{
    const int Columns = 3;

    readonly Dictionary<string, (SceneObject Head, SceneObject Row)> _sections = [];

    /// <summary>What brings a kind of money.</summary>
    public static List<StoreItemInfo> GetPacks(CostType money) =>
        [
            .. Store.GetNormalStoreItems().Where(item => item.GetQuantities().ContainsKey(money)),
            .. GetOffers(money == CostType.Coin ? RewardType.Coins : RewardType.Gems),
        ];

    /// <summary>Offers that want to stand here, too, by what they bring.</summary>
    static IEnumerable<StoreItemInfo> GetOffers(RewardType type) =>
        Store
            .GetDealStoreItems()
            .Where(item =>
                item.GetActiveDeal() is { ShouldShowOnCurrencyScreen: true }
                && item.GetRewards(Player).Exists(reward => reward.Type == type)
            );

    WareCard _present = null!;

    protected override void Furnish()
    {
        _present = WareCard.Create(Shelf, GiftSystem.FirstCharge);
        _present.Deed.Object.Active = false;
    }

    protected override void Fill()
    {
        ShowPresent();
        HashSet<StoreItemInfo> placed = [];
        Show("金币", GetPacks(CostType.Coin), placed);
        Show("宝箱", [.. Store.GetChestStoreItems(), .. GetOffers(RewardType.Chest)], placed);
        Show("钻石", GetPacks(CostType.Special), placed);
    }

    /// <summary>Before the first payment one should know what comes with it.</summary>
    void ShowPresent()
    {
        var gift = Store.GetStoreItemInforFromProductID(GiftSystem.FirstCharge);
        _present.Object.Active =
            !Limits.IsLimited
            && gift is { ProductData.IsEnabled: true }
            && ZPKeldaStoreManager.Instance.TakesMoney
            && Player is { iapPurchaseCount: < 1, iapMoneySpent: < 1 };
        if (_present.Object.Active)
            _present.Tell(new("Gift", gift!.ProductData.Title), $"{gift.ProductData.Description}: {DealPage.ListOf(gift)}");
    }

    /// <summary>Brings what a player came for into view.</summary>
    public void Find(CostType money)
    {
        Refresh();
        Arranger.ArrangeBelow(Object);
        if (_sections.GetValueOrDefault(money == CostType.Special ? "钻石" : "金币").Row is { Active: true } row)
            List.Centre(row.Area!, now: true);
    }

    /// <param name="placed">What brings several things stands where it was placed first.</param>
    void Show(string title, List<StoreItemInfo> items, HashSet<StoreItemInfo> placed)
    {
        items = items.FindAll(item => Limits.Allows(item) && placed.Add(item));
        if (!_sections.TryGetValue(title, out var section))
            _sections[title] = section = Build(title);
        (section.Head.Active, section.Row.Active) = (items.Count > 0, items.Count > 0);
        List<SceneObject> shown = [];
        foreach (var item in items)
        {
            var tile = section.Row.Find(item.ProductId)?.Get<GoodsTile>() ?? GoodsTile.Create(section.Row, item.ProductId);
            tile.Show(item);
            shown.Add(tile.Object);
        }
        Kit.LineUp(section.Row, shown);
    }

    (SceneObject, SceneObject) Build(string title)
    {
        var head = Kit.Text(Shelf, title, Frame.At(Frame.Top, 0, 0, WareCard.Width, 56), 44, Kit.Gold, name: title).Object;
        var row = Kit.Node(Shelf, title + "Row", Frame.At(Frame.Top, 0, 0, WareCard.Width, GoodsTile.Height));
        row.Add(
            new Layout
            {
                Columns = Columns,
                Gap = new((WareCard.Width - Columns * GoodsTile.Width) / (Columns - 1), Gap),
                Align = Frame.Top,
                FitsHeight = true,
            }
        );
        return (head, row);
    }
}
