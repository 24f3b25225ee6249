/*
 * Fills the shelf with the day's deals and with offer walls, a card for each. Refresh hides the
 * old cards, gathers the offers and hands each to the Show that fits its kind. The static Tell
 * writes a store item onto a card, with the deal's own words and picture taking precedence over
 * the product's.
 */
namespace Zephyrine;

/// <summary>The offers of the day, and what there is for nothing.</summary>
public sealed class DealPage : StorePage
{
    Label _empty = null!;

    protected override float SecondsBetween => 1;
    public override int News => Store.CountNews();

    protected override void Furnish() => _empty = Kit.Text(Shelf, "今天的特惠都卖完了，明天再来看看。", Frame.At(Frame.Top, 0, 0, WareCard.Width, 120), 34, Kit.Light, name: "Empty");

    public override void Refresh()
    {
        HideCards();
        List<StoreItemInfo> items = [.. StoreAdManager.GetStoreVideoAdItem("Deal_Store") is { } video ? [video] : (StoreItemInfo[])[], .. Store.GetDealStoreItems(), .. Store.GetBundleStoreItems(), .. Store.GetPotionStoreItems()];
        var walls = OfferWallManager.Instance.GetActiveOffers();
        // The notice appears only if both lists are empty; a single wall is enough to hide it.
        _empty.Object.Active = items.Count + walls.Count == 0;
        foreach (var item in items) Show(item, item.GetActiveDeal());
        foreach (var wall in walls) Show(wall);
    }

    /// <summary>A page outside the game that pays for a visit.</summary>
    void Show(WallConfigData wall)
    {
        var offers = OfferWallManager.Instance;
        var card = Card($"Wall {wall.Id}");
        card.Tell(wall.IconName ?? "Icon_Gem", wall.DisplayTitle ?? wall.Name ?? "", wall.Description ?? "");
        // A wall with rewards waiting offers to collect them first; otherwise the button leads to
        // the visit.
        if (offers.IsOfferWallRewardsPendingFor(wall)) card.Deed.Offer("Button_Green", "领取", () => UGUIRewardDialogWidget.Open("Offerwall Rewards", offers.ProcessRewards(wall)));
        else card.Deed.Offer("Button_Blue", "去看看", () => offers.Visit(wall));
    }

    void Show(StoreItemInfo item, DealData? deal)
    {
        Tell(Card(item.ProductId), item, deal, "Deal_Store");
        // Being put on a card counts as having been seen.
        item.ProcessHasSeenDeal();
    }

    /// <summary>Lets a card make the offer.</summary>
    internal static void Tell(WareCard card, StoreItemInfo item, DealData? deal, string location)
    {
        var product = item.ProductData;
        string text = deal is { Description.Length: > 0 } ? deal.Description : product.Description;
        if (deal?.TimeLeft is { Ticks: > 0 } left) text += $"\n还剩 {KorvexDateTimeHelper.GetCountDownString(left)}";
        card.Tell(deal is { IconName.Length: > 0 } ? deal.IconName : product.IconName, deal is { Title.Length: > 0 } ? deal.Title : product.Title, text);
        // The single & makes both parses run, so both numbers are set for the ribbon below. A
        // price that is not a whole number gives no discount.
        bool isCheaper = int.TryParse(product.Price, out int before) & int.TryParse(item.Price, out int now) && now < before;
        card.WasPrice = isCheaper && deal is { UseStrikethrough: true } ? product.Price : "";
        // Whole-number division drops the fraction: from 30 down to 20 is 100 - 2000 / 30 = 100 -
        // 66, shown as -34%.
        card.Ribbon = isCheaper ? $"-{100 - 100 * now / before}%" : "";
        Offer(card.Deed, item, location);
        card.Pressed = () => UIStoreProductPreviewWidget.Open(item, location);
    }
}
