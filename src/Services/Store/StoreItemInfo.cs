using System.Globalization;

namespace Zephyrine;

/// <summary>An entry of the store: a product, and the deals for it.</summary>
public sealed class StoreItemInfo(ProductData product)
{
    const string LogChannel = ZPKorvexStoreManager.LogChannel;

    public string ProductId => ProductData.ProductId;
    public ProductData ProductData { get; set; } = product;
    public List<DealData> ItemDeals { get; } = [];
    readonly HashSet<string> _reported = [];

    /// <summary>Called when the player presses a free thing.</summary>
    public Action<StoreItemInfo>? UGUICallbackFunction { get; set; }

    /// <summary>For reports: the price in yuan, or an estimate of it.</summary>
    public int EstimatedRetailPrice
    {
        get => CostType == CostType.RealMoney && ReadAmount(ListPrice) is { } price ? int.CreateSaturating(decimal.Round(price)) : field;
        init;
    }

    /// <summary>
    /// The deal that applies now: the highest number among those that are offered and can be paid. Null means the usual price. A deal that
    /// runs for some time after the player has first seen it starts here.
    /// </summary>
    public DealData? GetActiveDeal()
    {
        DealData? best = null;
        foreach (var deal in ItemDeals)
            if (!(best?.DealId >= deal.DealId) && deal.IsOffered && (deal.Price.Length == 0 || IsTaken(deal.DealCostType, deal.Price)))
                best = deal;
        // A clock that has lost its time would end the offer as soon as it is right again, and one that was ahead would let it last for years.
        if (
            best is { Duration: > 0 }
            && !DatesAhead.IsClockLost
            && Time.LocalNow.AddMinutes(best.Duration) is var end
            && (!best.DurationStarted || best.EndDate > end.AddDays(1))
        )
        {
            best.DurationStarted = true;
            if (!KorvexDateTimeHelper.IsDateTimeValid(best.EndDate) || best.EndDate > end)
                best.EndDate = end;
            // The player keeps the offer until its end, even if he no longer meets its conditions.
            best.DealConstraints = [];
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        return best;
    }

    /// <summary>Adds a deal; true when it is new. A known one is replaced, but keeps the player's progress.</summary>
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
            // Before this change, the deal may have had a later end, or none.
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
        to.HasShownPromptCount = from.HasShownPromptCount;
        to.PromptShowAgainTime = from.PromptShowAgainTime;
        to.HasSeenDeal = from.HasSeenDeal;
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

    /// <summary>An offer may have its own name.</summary>
    public string Title => GetActiveDeal() is { Title.Length: > 0 } deal ? deal.Title : ProductData.Title;

    /// <summary>
    /// The description. For a character or region on sale it says that the old price is one: a number alone would look like something that
    /// comes with it.
    /// </summary>
    public string Description =>
        GetActiveDeal() is not { } deal ? UsualDescription
        : deal.Description.Length > 0 ? deal.Description
        // Such a deal opens the region for some days, but does not give it to the player.
        : ProductData.ProductType == DealProductType.Region && deal.DealCostType == CostType.Free ? "限时免费开放"
        : UsualPrice is { Length: > 0 } usual ? $"原价 {usual}"
        // A description that consists only of the usual amount is wrong while the offer gives another one.
        : Amount != UsualAmount && ProductData.Description.Replace(",", "") == UsualAmount.Replace(",", "") ? ""
        : UsualDescription;

    /// <summary>A chest does not promise hats to a player who has all that it may hold: it names the best that is left.</summary>
    string UsualDescription
    {
        get
        {
            string text = ProductData.Description;
            if (ProductData.ProductType != DealProductType.Chest)
                return text;
            var (player, contents) = (GameProfile.GetActiveUserData(), ChestManager.GetPossibleContents(ProductId));
            var rewards = contents.SelectMany(static content => content.Rewards).ToList();
            var inside = rewards.ConvertAll(reward => WordOf(RewardDataManager.Foresee(player, reward)));
            return rewards.Exists(reward => WordOf(reward) is var word && text.Contains(word) && !inside.Contains(word))
                ? $"也许有{inside[^1]}"
                : text;

            static string WordOf(RewardData reward) => RewardLook.Of(reward.Type).Word;
        }
    }

    /// <summary>The amount, if the entry gives coins or gems of one kind and nothing else; otherwise empty.</summary>
    public string Amount => AmountOf(GetContents(), GetQuantities());

    /// <summary>The same without the present offer.</summary>
    public string UsualAmount => AmountOf(ProductData.Contents, ProductData.Quantities);

    static string AmountOf(List<ContentPackData> contents, Dictionary<CostType, int> money) =>
        contents.Count == 0 && money.Count == 1 ? $"{money.Values.First():#,##0}" : "";

    /// <summary>Whether the description names the amount. That of an offer may only say "50% off", which is no amount of fifty.</summary>
    public bool TellsAmount =>
        Amount.Replace(",", "") is var amount && Description.Replace(",", "").Replace(amount + "%", "").Contains(amount);

    /// <summary>The regular price of a character or region, in words.</summary>
    string? UsualPrice =>
        Itself is not { } itself ? null
        : itself.ContentType == RewardType.Character
            ? CharacterManager.GetCharacterDataByCharacterId(itself.ContentValue)?.Price?.UsualPrice
        : WorldInfo.RegionMgr.GetUsualRegionPrice(itself.ContentValue);

    public string IconName => GetActiveDeal() is { IconName.Length: > 0 } deal ? deal.IconName : ProductData.IconName;

    /// <summary>A remote image that replaces the icon; empty for none.</summary>
    public string IconImageUrl => GetActiveDeal() is { IconImageUrl.Length: > 0 } deal ? deal.IconImageUrl : ProductData.IconImageUrl;

    // What it gives: the deal may give more than the product

    public Dictionary<CostType, int> GetQuantities() =>
        GetActiveDeal() is { DealQuantities: { Count: > 0 } own } ? own : ProductData.Quantities;

    public List<ContentPackData> GetContents() =>
        GetActiveDeal() is { DealContents: { Count: > 0 } own } ? own
        : ProductData.Contents.Count == 0 && GetQuantities().Count == 0 && SoldCharacter is { } character
            ? [GiftPacks.Of(RewardType.Character, character.CharacterId)]
        : ProductData.Contents;

    /// <summary>The character that is sold as this product for real money. Such a product has no contents of its own.</summary>
    CharacterData? SoldCharacter =>
        ProductId.Length > 0 ? CharacterManager.GetCharacterDataList().FirstOrDefault(character => character.ProductId == ProductId) : null;

    /// <summary>The character or region that this entry sells; null for any other entry.</summary>
    ContentPackData? Itself =>
        ProductData.ProductType is DealProductType.Character or DealProductType.Region && int.TryParse(ProductId, out int id)
            ? GiftPacks.Of(ProductData.ProductType == DealProductType.Region ? RewardType.Region : RewardType.Character, id)
            : null;

    /// <summary>Everything that the player gets for the price.</summary>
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
                    .Where(static r => r.Type != RewardType.Unknown && !r.GivesNothing),
            ];
        if (quantities.Count > 0)
            Report($"Product ID {ProductId} is invalid because it has both Quantities and Contents! Using Contents anyway...");
        List<RewardData> rewards = [];
        foreach (var content in contents)
        {
            string error = "";
            // No report for a new pet: it is what the player buys.
            if (!content.IsValidReward(player, ref error, rewards) && content.ContentType != RewardType.Pet)
                Report($"ProductID {ProductId}:\n{error}");
            rewards.AddRange(UnlessOwned(content, player));
        }
        return rewards;
    }

    /// <summary>The rewards as a short text, which shows pages whether they have changed.</summary>
    public string Goods =>
        string.Join(
            ' ',
            GetRewards(GameProfile.GetActiveUserData())
                .Select(static reward => $"{reward.Type} {reward.Value} {reward.SubValue} {reward.ChestID}")
        );

    /// <summary>Reports a fault once, because pages call this each second.</summary>
    void Report(string fault)
    {
        if (_reported.Add(fault))
            KorvexAssert.Resource(fault, KorvexAssert.Type.Always);
    }

    /// <summary>
    /// For real money, the player gets a replacement for what he already has; for other prices, that part is left out. So is an amount below
    /// 1.
    /// </summary>
    List<RewardData> UnlessOwned(ContentPackData content, PlayerStats player) =>
        CostType != CostType.RealMoney && content.IsAlreadyRewarded(player) || RewardOf(content) is not { GivesNothing: false } reward
            ? []
            : [reward];

    internal static RewardData RewardOf(ContentPackData content) =>
        new()
        {
            Type = content.ContentType,
            // A line always means one chest, whatever its number says.
            Value = content.ContentType == RewardType.Chest ? 1 : content.ContentValue,
            SubValue = content.ContentSubValue,
            ChestID = content.ContentChestID,
        };

    /// <summary>The product whose lasting effect comes with this one, or null.</summary>
    public string? Unlocks =>
        ProductId is StorePurchases.AdRemovalProduct or StorePurchases.CoinDoublerProduct
            ? ProductId
            : GiftSystem.GiftDataByPid(ProductId)?.Unlocks;

    /// <summary>Whether the player already has everything in it.</summary>
    public bool IsOwned(PlayerStats player) =>
        Unlocks is { } lasting
            ? player.HasBought(lasting)
            : GetRewards(player).TrueForAll(reward => DuplicateItemManager.IsOwnedByPlayer(player, reward.Type, reward.Value));

    /// <summary>Whether the player has all its lasting things, and only things to be used up are left.</summary>
    public bool HasNothingNew(PlayerStats player) =>
        GetContents() is var contents
        && contents.Exists(static content => !content.IsConsumable)
        && contents.TrueForAll(content => content.IsConsumable || content.IsAlreadyRewarded(player));

    /// <summary>Whether the uses of its offer are spent for now.</summary>
    public bool IsResting => GetActiveDeal()?.ShouldDisableFromLimiter() == true;

    /// <summary>Whether it contains something that the player does not have.</summary>
    public bool IsWorthOffering(PlayerStats player) => !IsOwned(player) && !HasNothingNew(player);

    // What it costs: a deal may have a price of its own, or none

    /// <summary>
    /// The deal that sets the price, if any. A deal for a product that is free anyway does not, so that the text in place of the price
    /// stays.
    /// </summary>
    DealData? Pricing =>
        GetActiveDeal() is { } deal
        && (deal.Price.Length > 0 || deal.DealCostType == CostType.Free && ProductData.DealCostType != CostType.Free)
            ? deal
            : null;

    public CostType CostType => Pricing?.DealCostType ?? ProductData.DealCostType;
    public string Price =>
        CostType == CostType.RealMoney && ZPKeldaStoreManager.Instance.Payment.GetPrice(this) is { } price ? price : ListPrice;

    /// <summary>The price in the catalogue.</summary>
    internal string ListPrice => Pricing?.Price ?? ProductData.Price;

    /// <summary>The amount of a price, also with a yuan sign; null when the text contains none.</summary>
    internal static decimal? ReadAmount(string text) =>
        decimal.TryParse(text.TrimStart('¥', '￥'), CultureInfo.InvariantCulture, out decimal price) ? price : null;

    /// <summary>Only deals make things free: without one there would be no limit.</summary>
    public bool IsFree => CostType == CostType.Free && GetActiveDeal() is not null;

    /// <summary>Whether the store can take a price. Tokens are paid on the map.</summary>
    bool IsTaken(CostType money, string price) =>
        money switch
        {
            CostType.RealMoney => ZPKeldaStoreManager.Instance.TakesMoney,
            CostType.Token => ProductData.ProductType == DealProductType.Region,
            CostType.Coin or CostType.Special => DealData.ReadPrice(price) is not null,
            _ => money == CostType.Free,
        };

    /// <summary>Whether this version of the game sells the entry, and its price can be paid.</summary>
    public bool IsForSale =>
        ProductData.IsProductAvailableForVersion()
        && CostType switch
        {
            CostType.Free => IsFree,
            CostType.Token => false,
            _ => IsTaken(CostType, Price) && IsOfUse,
        };

    /// <summary>
    /// False for a chest without contents, for things that the configuration has switched off, and for freedom from advertisements when
    /// there are none.
    /// </summary>
    bool IsOfUse =>
        ProductData.ProductType == DealProductType.Chest ? ChestManager.IsFilled(ProductId)
        : ProductId == StorePurchases.AdRemovalProduct ? AdManager.AreThereAny
        : (Itself is { } itself ? [itself] : GetContents()).TrueForAll(static content => RewardLook.Exists(RewardOf(content)));
}
