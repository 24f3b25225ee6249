using System.Globalization;

namespace Zephyrine;

/// <summary>One entry of the store: a product, with the deals that apply to it for a time.</summary>
public sealed class StoreItemInfo(ProductData product)
{
    const string LogChannel = ZPKorvexStoreManager.LogChannel;

    public string ProductId => ProductData.ProductId;
    public ProductData ProductData { get; set; } = product;
    public List<DealData> ItemDeals { get; } = [];
    readonly HashSet<string> _reported = [];

    /// <summary>What a press does for things that cost nothing.</summary>
    public Action<StoreItemInfo>? UGUICallbackFunction { get; set; }

    /// <summary>For statistics: the yuan that stand in its price, or were estimated for it.</summary>
    public int EstimatedRetailPrice
    {
        get => CostType == CostType.RealMoney && ReadAmount(ListPrice) is { } price ? int.CreateSaturating(decimal.Round(price)) : field;
        init;
    }

    /// <summary>
    /// The deal in force: of those that may be offered now, for what somebody takes, the one with the highest number. Without one the
    /// usual price stays. The clock of a deal that runs for a while from its first sight starts here.
    /// </summary>
    public DealData? GetActiveDeal()
    {
        DealData? best = null;
        foreach (var deal in ItemDeals)
            if (!(best?.DealId >= deal.DealId) && deal.IsOffered && (deal.Price.Length == 0 || IsTaken(deal.DealCostType, deal.Price)))
                best = deal;
        if (best is { Duration: > 0, DurationStarted: false })
        {
            var end = Time.LocalNow.AddMinutes(best.Duration);
            best.DurationStarted = true;
            if (!KorvexDateTimeHelper.IsDateTimeValid(best.EndDate) || best.EndDate > end)
                best.EndDate = end;
            // Whatever the player does meanwhile, he keeps the offer to its end.
            best.DealConstraints = [];
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        return best;
    }

    /// <summary>
    /// True when the deal is new here. A fresh copy of a known one takes its place, and what the player did with it stays.
    /// </summary>
    public bool AddDealData(DealData deal)
    {
        bool isDoubler = ProductId == StorePurchases.CoinDoublerProduct;
        if (isDoubler && deal.DealType != DealDataType.Normal && ZPKorvexStoreManager.IsCoinDoublerPurchased())
            return false;
        int known = ItemDeals.FindIndex(old => old.DealId == deal.DealId);
        if (known >= 0 && !ItemDeals[known].IsForgettable)
            KeepProgress(ItemDeals[known], deal);
        if (deal.IsForgettable)
        {
            KorvexLog.Log(LogChannel, "AddDealData {0}: Deal expired {1}", ProductId, deal.DealId);
            // Until now it may have had a later end, or none.
            if (known >= 0)
                ItemDeals.RemoveAt(known);
            return false;
        }
        if (known >= 0)
            ItemDeals[known] = deal;
        else
        {
            ItemDeals.Add(deal);
            deal.IsEnabled |= isDoubler;
        }
        if (deal.IapId.Length > 0)
            ProductData.SetIapIdIdx(deal.IapId);
        return known < 0;
    }

    static void KeepProgress(DealData from, DealData to)
    {
        to.DurationStarted = from.DurationStarted;
        if (from.DurationStarted)
            (to.EndDate, to.DealConstraints) = (from.EndDate, from.DealConstraints);
        to.IsBought = from.IsBought;
        to.IsEnabled &= !from.IsBought;
        (to.HasShownPromptCount, to.PromptShowAgainTime, to.HasSeenDeal) = (
            from.HasShownPromptCount,
            from.PromptShowAgainTime,
            from.HasSeenDeal
        );
        foreach (var (old, limit) in from.DealLimits.Zip(to.DealLimits))
            (limit.UsedCount, limit.ResetTime) = (old.UsedCount, old.ResetTime);
    }

    public void ProcessHasSeenDeal()
    {
        if (ProductId == StoreFreeStuffManager.MerchandiseProduct && Merchandise.IsDisplayingMerchandisePromotionAsNew)
            Merchandise.ViewedMerchandisePromotion();
        if (GetActiveDeal() is not { HasSeenDeal: false } deal)
            return;
        deal.HasSeenDeal = true;
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>An offer may have a name of its own.</summary>
    public string Title => GetActiveDeal() is { Title.Length: > 0 } deal ? deal.Title : ProductData.Title;

    /// <summary>A bare sum below a runner on sale would read as if it came with him.</summary>
    public string Description =>
        GetActiveDeal() is not { } deal ? ProductData.Description
        : deal.Description.Length > 0 ? deal.Description
        // Nobody gets it by that.
        : ProductData.ProductType == DealProductType.Region && deal.DealCostType == CostType.Free ? "限时免费开放"
        : UsualPrice is { Length: > 0 } usual ? $"原价 {usual}"
        // Words that only name the usual amount are wrong beside another one.
        : Amount != UsualAmount && ProductData.Description.Replace(",", "") == UsualAmount.Replace(",", "") ? ""
        : ProductData.Description;

    /// <summary>How much it brings, where that is money of one kind and nothing else; otherwise empty.</summary>
    public string Amount => AmountOf(GetContents(), GetQuantities());

    /// <summary>The same without the offer of the moment.</summary>
    public string UsualAmount => AmountOf(ProductData.Contents, ProductData.Quantities);

    static string AmountOf(List<ContentPackData> contents, Dictionary<CostType, int> money) =>
        contents.Count == 0 && money.Count == 1 ? $"{money.Values.First():#,##0}" : "";

    /// <summary>An offer may praise itself, and forget to say how much it brings: "50% off" names no fifty gems.</summary>
    public bool TellsAmount =>
        Amount.Replace(",", "") is var amount && Description.Replace(",", "").Replace(amount + "%", "").Contains(amount);

    /// <summary>Of a runner or region, in words.</summary>
    string? UsualPrice =>
        Itself is not { } itself ? null
        : itself.ContentType == RewardType.Character
            ? CharacterManager.GetCharacterDataByCharacterId(itself.ContentValue)?.Price?.UsualPrice
        : WorldInfo.RegionMgr.GetUsualRegionPrice(itself.ContentValue);

    public string IconName => GetActiveDeal() is { IconName.Length: > 0 } deal ? deal.IconName : ProductData.IconName;

    /// <summary>A remote image that stands for it in place of an icon; empty for none.</summary>
    public string IconImageUrl => GetActiveDeal() is { IconImageUrl.Length: > 0 } deal ? deal.IconImageUrl : ProductData.IconImageUrl;

    // What it gives: the deal may give more than the product

    public Dictionary<CostType, int> GetQuantities() =>
        GetActiveDeal() is { DealQuantities: { Count: > 0 } own } ? own : ProductData.Quantities;

    public List<ContentPackData> GetContents() =>
        GetActiveDeal() is { DealContents: { Count: > 0 } own } ? own
        : ProductData.Contents.Count == 0 && GetQuantities().Count == 0 && SoldCharacter is { } character
            ? [GiftPacks.Of(RewardType.Character, character.CharacterId)]
        : ProductData.Contents;

    /// <summary>Characters name the product as which they are sold for real money. It holds nothing by itself.</summary>
    CharacterData? SoldCharacter =>
        ProductId.Length > 0 ? CharacterManager.GetCharacterDataList().FirstOrDefault(character => character.ProductId == ProductId) : null;

    /// <summary>The character or region as which it stands in the store; null for all else.</summary>
    ContentPackData? Itself =>
        ProductData.ProductType is DealProductType.Character or DealProductType.Region && int.TryParse(ProductId, out int id)
            ? GiftPacks.Of(ProductData.ProductType == DealProductType.Region ? RewardType.Region : RewardType.Character, id)
            : null;

    /// <summary>All that the player gets for it.</summary>
    public List<RewardData> GetRewards(PlayerStats player)
    {
        if (ProductData.ProductType == DealProductType.Chest)
            return
            [
                new()
                {
                    Type = RewardType.Chest,
                    Value = 1,
                    ChestID = ProductId,
                    AwardedFor = RewardData.Reason.Free,
                },
            ];
        if (Itself is { } itself)
        {
            var thing = UnlessOwned(itself, player);
            thing.ForEach(static reward => reward.AwardedFor = RewardData.Reason.PurchaseProduct);
            return thing;
        }
        var (contents, quantities) = (GetContents(), GetQuantities());
        if (contents.Count == 0)
            return
            [
                .. quantities
                    .Select(money => new RewardData
                    {
                        Type = money.Key switch
                        {
                            CostType.Coin => RewardType.Coins,
                            CostType.Special => RewardType.Gems,
                            CostType.Scroll => RewardType.Scroll,
                            _ => RewardType.Unknown,
                        },
                        Value = money.Value,
                    })
                    .Where(r => r.Type != RewardType.Unknown),
            ];
        if (quantities.Count > 0)
            Report($"Product ID {ProductId} is invalid because it has both Quantities and Contents! Using Contents anyway...");
        List<RewardData> rewards = [];
        foreach (var content in contents)
        {
            string error = "";
            // A new pet is what the player pays for.
            if (!content.IsValidReward(player, ref error, rewards) && content.ContentType != RewardType.Pet)
                Report($"ProductID {ProductId}:\n{error}");
            rewards.AddRange(UnlessOwned(content, player));
        }
        return rewards;
    }

    /// <summary>The same in a few words, for pages that look whether it has changed.</summary>
    public string Goods =>
        string.Join(
            ' ',
            GetRewards(GameProfile.GetActiveUserData())
                .Select(static reward => $"{reward.Type} {reward.Value} {reward.SubValue} {reward.ChestID}")
        );

    /// <summary>Pages look at their goods each second, and say what is wrong with them once.</summary>
    void Report(string fault)
    {
        if (_reported.Add(fault))
            KorvexAssert.Resource(fault, KorvexAssert.Type.Always);
    }

    /// <summary>Who pays money gets something else in place of what he has.</summary>
    List<RewardData> UnlessOwned(ContentPackData content, PlayerStats player) =>
        CostType != CostType.RealMoney && content.IsAlreadyRewarded(player) ? [] : [RewardOf(content)];

    internal static RewardData RewardOf(ContentPackData content) =>
        new()
        {
            Type = content.ContentType,
            // Each line is one chest, whatever number stands there.
            Value = content.ContentType == RewardType.Chest ? 1 : content.ContentValue,
            SubValue = content.ContentSubValue,
            ChestID = content.ContentChestID,
        };

    /// <summary>The product whose lasting effect it has beside its contents, or null.</summary>
    public string? Unlocks =>
        ProductId is StorePurchases.AdRemovalProduct or StorePurchases.CoinDoublerProduct
            ? ProductId
            : GiftSystem.GiftDataByPid(ProductId)?.Unlocks;

    /// <summary>There is nothing left in it for the player.</summary>
    public bool IsOwned(PlayerStats player) =>
        Unlocks is { } lasting
            ? player.HasBought(lasting)
            : GetRewards(player).TrueForAll(reward => DuplicateItemManager.IsOwnedByPlayer(player, reward.Type, reward.Value));

    /// <summary>The player has all things that it brings; what is left in it can be used up.</summary>
    public bool HasNothingNew(PlayerStats player) =>
        GetContents() is var contents
        && contents.Exists(static content => !content.IsConsumable)
        && contents.TrueForAll(content => content.IsConsumable || content.IsAlreadyRewarded(player));

    /// <summary>Its offer is used up for now.</summary>
    public bool IsResting => GetActiveDeal()?.ShouldDisableFromLimiter() == true;

    /// <summary>There is something in it that this player does not have.</summary>
    public bool IsWorthOffering(PlayerStats player) => !IsOwned(player) && !HasNothingNew(player);

    // What it costs: a deal may have a price of its own, or none

    /// <summary>What costs nothing anyway has a word in place of the price, which stays.</summary>
    DealData? Pricing =>
        GetActiveDeal() is { } deal
        && (deal.Price.Length > 0 || deal.DealCostType == CostType.Free && ProductData.DealCostType != CostType.Free)
            ? deal
            : null;

    public CostType CostType => Pricing?.DealCostType ?? ProductData.DealCostType;
    public string Price =>
        CostType == CostType.RealMoney && ZPKeldaStoreManager.Instance.Payment.GetPrice(this) is { } price ? price : ListPrice;

    /// <summary>What the catalogue asks for it.</summary>
    internal string ListPrice => Pricing?.Price ?? ProductData.Price;

    /// <summary>Coins or gems that a price asks for; null for a text that is no such number.</summary>
    internal static int? ReadPrice(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out int price)
            ? price
            : null;

    /// <summary>How much of any money a price asks for, yuan with either sign among them; null for a text that does not say.</summary>
    internal static decimal? ReadAmount(string text) =>
        decimal.TryParse(text.TrimStart('¥', '￥'), CultureInfo.InvariantCulture, out decimal price) ? price : null;

    /// <summary>Only a deal gives things away: without one, and so without a limit, they would have no end.</summary>
    public bool IsFree => CostType == CostType.Free && GetActiveDeal() is not null;

    /// <summary>Tokens are taken on the map.</summary>
    bool IsTaken(CostType money, string price) =>
        money switch
        {
            CostType.RealMoney => ZPKeldaStoreManager.Instance.TakesMoney,
            CostType.Token => ProductData.ProductType == DealProductType.Region,
            CostType.Coin or CostType.Special => ReadPrice(price) is not null,
            _ => money == CostType.Free,
        };

    /// <summary>It is meant for this version of the game, and somebody takes the money that it costs, or gives it away.</summary>
    public bool IsForSale =>
        ProductData.IsProductAvailableForVersion()
        && CostType switch
        {
            CostType.Free => IsFree,
            CostType.Token => false,
            _ => IsTaken(CostType, Price) && IsOfUse,
        };

    /// <summary>
    /// Nobody pays for a chest that the configuration does not fill, for things that it has taken out of the game, or to be rid of
    /// advertisements that do not come.
    /// </summary>
    bool IsOfUse =>
        ProductData.ProductType == DealProductType.Chest ? ChestManager.IsFilled(ProductId)
        : ProductId == StorePurchases.AdRemovalProduct ? AdManager.AreThereAny
        : (Itself is { } itself ? [itself] : GetContents()).TrueForAll(static content => RewardLook.Exists(RewardOf(content)));
}
