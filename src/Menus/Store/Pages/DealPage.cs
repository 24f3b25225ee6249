namespace Zephyrine;

/// <summary>The offers of the day, and what there is for nothing.</summary>
public sealed class DealPage : StorePage
{
    HintCard _empty = null!;
    FeaturedPack _featured = null!;

    public override int News => Store.CountNews();

    protected override void Furnish()
    {
        _empty = HintCard.Create(Shelf, WareCard.Width, 0);
        _featured = FeaturedPack.Create(Shelf);
    }

    protected override void Fill()
    {
        List<StoreItemInfo> items =
        [
            .. Store.GetShowcaseDealStoreItem() is { } showcase ? [showcase] : (StoreItemInfo[])[],
            .. StoreAdManager.GetStoreVideoAdItem("Deal_Store") is { } video ? [video] : (StoreItemInfo[])[],
            .. Store.GetDealPageItems(),
            .. Store.GetBundleStoreItems(),
            .. Store.GetPotionStoreItems(),
        ];
        items.RemoveAll(item => !Limits.Allows(item));
        var walls = OfferWallManager.Instance.GetActiveOffers().FindAll(IsWorthAVisit);
        _empty.Object.Active = items.Count + walls.Count == 0;
        if (_empty.Object.Active)
            _empty.Show("Gift", "今天的特惠都卖完了，明天再来看看。");
        // An offer that was just bought, and rests, leaves the place to another. Links bring nothing that could be shown there.
        var best = items
            .Where(static item =>
                IsShowcase(item) && item.GetRewards(Player).Count > 0
                || item.ProductData.ProductType == DealProductType.ContentPack && SavingOf(item) > 0
            )
            .MaxBy(static item => (!item.IsResting, IsShowcase(item), SavingOf(item)));
        _featured.Object.Active = best is not null;
        foreach (var item in items)
        {
            string left = TimeLeftOf(item);
            if (item == best)
                _featured.Show(item, left.Length > 0 ? left : item.Description, WasPriceOf(item), RibbonOf(item), "Deal_Store");
            else
                // A character may have the same number as a region.
                Tell(Card((item.ProductData.ProductType == DealProductType.Region ? "Region " : "") + item.ProductId), item, "Deal_Store");
            item.ProcessHasSeenDeal();
        }
        foreach (var wall in walls)
            Show(wall);
        ShowGifts(best);
    }

    static bool IsShowcase(StoreItemInfo item) => item.GetActiveDeal() is { DealType: DealDataType.Showcase };

    /// <summary>Packs for money: those that leave soon, and those that stay.</summary>
    /// <param name="best">Stands above them.</param>
    void ShowGifts(StoreItemInfo? best)
    {
        if (!ZPKeldaStoreManager.Instance.TakesMoney)
            return;
        HashSet<StoreItemInfo?> shown = [best];
        foreach (var (item, left) in LimitActivityData.GetActiveGifts())
            if (shown.Add(item))
                ShowGift(item, "限时", $"{ListOf(item)}\n还剩 {KorvexDateTimeHelper.GetCountDownString(left)}");
        foreach (var item in GiftSystem.GetAvailableGifts())
            if (shown.Add(item))
                ShowGift(item);
        var card = Card("Restore");
        card.Tell(new("Restart", "恢复购买"), "换了设备？买过的还是你的");
        card.Deed.Offer("Button_Wood", "恢复", ZPKeldaStoreManager.Instance.RestorePurchases);
    }

    /// <summary>The card shows the first thing that the pack holds.</summary>
    void ShowGift(StoreItemInfo item, string? ribbon = null, string? text = null)
    {
        var thing = item.GetContents().Find(static content => RewardLook.IsThing(content.ContentType));
        Tell(Card(item.ProductId), item, "Gift", ribbon, text, thing is null ? null : StoreItemInfo.RewardOf(thing));
    }

    /// <summary>Whether to offer a visit: not for a reward that the player has, unless he still has to be paid.</summary>
    static bool IsWorthAVisit(WallConfigData wall) =>
        OfferWallManager.Instance.IsOfferWallRewardsPendingFor(wall)
        || wall switch
        {
            { OfferwallRewardType: OfferwallReward.IAP_Reward, ProductId: { } product } => Store
                .GetStoreItemInforFromProductID(product)
                ?.IsWorthOffering(Player) != false,
            { OfferwallRewardType: OfferwallReward.CustomItemUnlock, OfferRewardsList: { Count: > 0 } prizes } => prizes.Exists(prize =>
                DuplicateItemManager.IsNewTo(Player, prize)
            ),
            _ => true,
        };

    /// <summary>A page outside the game that pays for a visit.</summary>
    void Show(WallConfigData wall)
    {
        var offers = OfferWallManager.Instance;
        var card = Card($"Wall {wall.Id}");
        string image = wall is { Icontype: WallConfigData.IconType.WebTexture, IconName: { } name } ? name : "";
        card.Tell(new(wall.IconName ?? "Icon_Gem", wall.DisplayTitle ?? wall.Name ?? "", Image: image), wall.Description ?? "");
        if (offers.IsOfferWallRewardsPendingFor(wall))
            card.Deed.Offer("Button_Green", "领取", () => UGUIRewardDialogWidget.Open("Offerwall Rewards", offers.ProcessRewards(wall)));
        else
            card.Deed.Offer("Button_Blue", "去看看", () =>
                offers.Visit(wall, static () => UISimpleMessageMgr.ShowMessage("这个页面暂时打不开。"))
            );
    }

    /// <summary>Lets a card make the offer.</summary>
    /// <param name="text">Null for what it holds, and how long it lasts.</param>
    /// <param name="thing">Takes the place of its picture.</param>
    internal static void Tell(
        WareCard card,
        StoreItemInfo item,
        string location,
        string? ribbon = null,
        string? text = null,
        RewardData? thing = null
    )
    {
        WareCard.Ware ware = new(
            item.IconName,
            item.Title,
            Image: item.IconImageUrl,
            Ribbon: ribbon ?? RibbonOf(item),
            Was: WasPriceOf(item)
        );
        card.Tell(ware, text ?? TextOf(item), thing);
        Offer(card.Deed, item, location);
        card.Pressed = item.Unlocks is null ? () => UIStoreProductPreviewWidget.Open(item, location) : null;
    }

    static string TextOf(StoreItemInfo item)
    {
        string text = item.TellsAmount
            ? item.Description
            : string.Join('，', [.. item.GetRewards(Player).Select(RewardLook.TextOf), item.Description]).TrimEnd('，');
        return $"{text}\n{TimeLeftOf(item)}".Trim();
    }

    /// <summary>All that a pack holds, in one line.</summary>
    internal static string ListOf(StoreItemInfo item) =>
        string.Join('、', item.GetRewards(Player).Where(RewardLook.Exists).Select(RewardLook.TextOf));

    /// <summary>How long the offer still lasts; empty where it has no end.</summary>
    internal static string TimeLeftOf(StoreItemInfo item) =>
        item.GetActiveDeal()?.TimeLeft is { Ticks: > 0 } left ? $"还剩 {KorvexDateTimeHelper.GetCountDownString(left)}" : "";

    internal static string RibbonOf(StoreItemInfo item) => SavingOf(item) is > 0 and var saving ? $"-{saving}%" : "";

    /// <summary>The usual price, written like the one below it; empty where the offer does not strike it out.</summary>
    static string WasPriceOf(StoreItemInfo item) =>
        SavingOf(item) == 0 || item.GetActiveDeal() is not { UseStrikethrough: true } ? ""
        : DealData.ReadPrice(item.ProductData.Price) is { } price ? UGUIScreenHelper.GetDefaultFormattedStatString(price)
        : item.ProductData.Price;

    /// <summary>
    /// Per cent that the offer lies below the usual price. Runners and regions came with an offer: the store knows only what that one asked.
    /// </summary>
    static int SavingOf(StoreItemInfo item) =>
        item.ProductData.ProductType is not (DealProductType.Character or DealProductType.Region)
        && item.CostType == item.ProductData.DealCostType
        && StoreItemInfo.ReadAmount(item.ProductData.Price) is { } before
        && StoreItemInfo.ReadAmount(item.Price) is { } now
        && now < before
            ? (int)Math.Round(100 - 100 * now / before)
            : 0;
}
