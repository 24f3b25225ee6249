namespace Zephyrine;

/// <summary>Sells regions. One method decides the price, so that what is shown and what is charged are always the same.</summary>
public static class RegionSales
{
    /// <summary>The price that the player would pay now.</summary>
    readonly record struct Terms(CostType CostType, int Price, bool IsSale, bool IsOffer);

    static Terms TermsOf(RegionManager regions, RegionDisplayConfigData region, RegionDealData deal)
    {
        if (regions.GetAvailableRegionOffer() is { } offer && offer.RegionId == region.RegionID)
            return new(
                region.PurchaseCostType == CostType.Coin ? CostType.Coin : CostType.Special,
                Discounted(region.Price, offer.discountPercent),
                false,
                true
            );
        if (!IsOnSale(deal))
            return new(region.PurchaseCostType, region.Price, false, false);
        KorvexLog.Log(
            RegionManager.LogChannel,
            "Region is on Sale region={0}, Normal Price={1} {2}, SalePrice={3} {4}.",
            regions.GetRegionNameByID(region.RegionID, ""),
            region.Price,
            region.PurchaseCostType,
            deal.SalePrice,
            deal.SaleCostType
        );
        return new(deal.SaleCostType, deal.SalePrice, true, false);
    }

    /// <summary>Whether the map can take this currency. Real money goes to the store, and others do not buy regions.</summary>
    public static bool Takes(CostType type) =>
        type is CostType.Coin or CostType.Special or CostType.Token or CostType.None or CostType.Free;

    static bool IsOnSale(RegionDealData? deal) => deal is { SalePrice: > 0, IsOnSale: true };

    static int Discounted(int price, float percent) => int.CreateSaturating(price * (100 - (decimal)Math.Clamp(percent, -1000, 100)) / 100);

    /// <summary>The limited offer for this player, or null. One that he has already seen comes first.</summary>
    public static RegionOfferConfigData? GetAvailableRegionOffer(this RegionManager regions) =>
        regions.IsMapOfferEnabled
            ? regions.RegionOffersList.Where(offer => offer.CheckIfOfferIsValid(regions)).MaxBy(regions.WasTold)
            : null;

    /// <summary>Whether the player has seen this offer, which then stays until its end.</summary>
    public static bool WasTold(this RegionManager regions, RegionOfferConfigData offer) =>
        regions.Player is { MapLtOActivated: true } player && player.MapLtORegion is var told && (told == offer.RegionId || told < 0);

    /// <summary>The player has seen the offer: keep it until its end, even if he no longer meets its conditions.</summary>
    public static void KeepOffer(this RegionManager regions)
    {
        if (
            regions.Player is not { } player
            || regions.GetAvailableRegionOffer() is not { RegionId: var region }
            || player.MapLtOActivated && player.MapLtORegion == region
        )
            return;
        (player.MapLtOActivated, player.MapLtORegion) = (true, region);
        player.RequestSave();
    }

    /// <summary>Whether the offer runs and is meant for this player. Forgets one that has ended.</summary>
    public static bool CheckIfOfferIsValid(this RegionOfferConfigData offer, RegionManager regions)
    {
        if (regions.Player is not { } player)
            return false;
        bool wasTold = regions.WasTold(offer);
        if (offer.IsOfferExpired)
        {
            if (wasTold)
            {
                player.MapLtOActivated = false;
                player.RequestSave();
            }
            return false;
        }
        // No offer for a region that the player owns, that is free, or that is not for sale, nor one that takes off more than the price.
        return offer.startDate <= Time.LocalNow
            && offer.discountPercent <= 100
            && !regions.IsRegionPurchased(offer.RegionId)
            && regions.GetRegionDisplayInfoByID(offer.RegionId) is { Price: > 0, PurchaseCostType: not (CostType.None or CostType.Free) }
            && regions.IsSoldAfterLook(offer.RegionId)
            && !regions.IsRegionComingSoon(offer.RegionId)
            && (
                wasTold
                || player.GetCurrentRank() == offer.RequiredLevel
                    && player.CanPay(CostType.Special, Math.Max(0, offer.MinRequiredGems))
                    && !player.CanPay(CostType.Special, Math.Max(0, offer.MaxRequiredGems))
            );
    }

    /// <summary>The currency of the price; a sale or an offer may use another one than usual.</summary>
    public static CostType GetRegionCostType(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is not { } region ? CostType.None
        : regions.Player is not null && FindDeal(regions, region) is { } deal ? TermsOf(regions, region, deal).CostType
        : region.PurchaseCostType;

    public static int GetRegionPrice(this RegionManager regions, int id)
    {
        if (id < 0)
            return 0;
        if (regions.GetRegionDisplayInfoByID(id) is not { } region)
        {
            KorvexAssert.Resource("GetRegionPrice - RegionConfigDisplayData is null.", KorvexAssert.Type.Always);
            return 0;
        }
        if (regions.Player is null)
        {
            KorvexLog.Warn(RegionManager.LogChannel, "GetCurrentRegionPrice - PlayerStats is null.");
            return 0;
        }
        return FindDeal(regions, region) is { } deal ? TermsOf(regions, region, deal).Price : region.Price;
    }

    /// <summary>The price at this moment. A sale may end while the player thinks, so compare it again before he pays.</summary>
    public static (CostType Type, int Amount) GetRegionTerms(this RegionManager regions, int id)
    {
        var type = regions.GetRegionCostType(id);
        return (type, type is CostType.Free or CostType.None ? 0 : regions.GetRegionPrice(id));
    }

    /// <summary>The price without the present sale or offer, in words; empty when there is neither.</summary>
    public static string GetUsualRegionPrice(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && regions.GetRegionTerms(id) != (region.PurchaseCostType, region.Price)
            ? new ItemUnlockInfo { CostType = region.PurchaseCostType, Cost = region.Price }.UsualPrice
            : "";

    /// <summary>The region's price in tokens, also while a sale takes another currency; 0 when it cannot be bought with them.</summary>
    public static int GetRegionTokenPrice(this RegionManager regions, int id) =>
        regions.GetRegionTerms(id) is (CostType.Token, var price) ? price
        : regions.GetRegionDisplayInfoByID(id) is { PurchaseCostType: CostType.Token, Price: var usual } ? usual
        : 0;

    public static bool CanAffordRegion(this RegionManager regions, int id)
    {
        if (id < 0)
            return false;
        if (regions.GetRegionDisplayInfoByID(id) is not { } region)
        {
            KorvexAssert.Resource("CanAffordRegion - RegionConfigDisplayData is null.", KorvexAssert.Type.Always);
            return false;
        }
        if (regions.Player is not { } player)
        {
            KorvexLog.Warn(RegionManager.LogChannel, "CanAffordRegion - PlayerStats is null.");
            return false;
        }
        return FindDeal(regions, region) is { } deal && CanPay(player, id, TermsOf(regions, region, deal));
    }

    static RegionDealData? FindDeal(RegionManager regions, RegionDisplayConfigData region)
    {
        var deal = regions.GetRegionDealDataByID(region.RegionID);
        if (deal is null)
            KorvexLog.Error(RegionManager.LogChannel, "regionDealData is null attempting to purchase region: {0}.", region.DisplayName);
        return deal;
    }

    static bool CanPay(IRegionCustomer player, int id, Terms terms)
    {
        switch (terms.CostType)
        {
            case CostType.Coin or CostType.Special:
                return player.CanPay(terms.CostType, terms.Price);
            case CostType.Token:
                return terms.Price >= 0 && player.GetTokensForRegion(id) >= terms.Price;
            case CostType.None or CostType.Free:
                return true;
            default:
                KorvexLog.Warn(RegionManager.LogChannel, "CanAffordRegion - Unable to determine cost type for region.");
                return false;
        }
    }

    /// <summary>Takes the price from the player and gives him the region; false when nothing happened.</summary>
    public static bool Purchase(this RegionManager regions, int id)
    {
        if (
            regions.GetRegionDisplayInfoByID(id) is not { } region
            || regions.GetRegionBundleInfoByID(id) is not { } bundle
            || regions.GetRegionDealDataByID(id) is not { } deal
        )
        {
            KorvexAssert.Resource(
                "regionDisplayInfo, regionBundleInfo, or regionDealData is null when trying to purchase region",
                KorvexAssert.Type.Always
            );
            return false;
        }
        if (regions.Player is not { } player)
            return false;
        // The player may have tapped twice: charge him once.
        if (regions.IsRegionPurchased(id))
            return true;
        var terms = TermsOf(regions, region, deal);
        if (!CanPay(player, id, terms))
        {
            KorvexLog.Warn(
                RegionManager.LogChannel,
                "Unable to purchase region. Not enough {0}.",
                terms.IsOffer || region.PurchaseCostType == CostType.Special ? "gems" : "coins"
            );
            return false;
        }
        if (terms.IsOffer)
            player.MapLtOActivated = false;
        KorvexLog.Log(RegionManager.LogChannel, "Purchasing region={0} for {1} {2}.", bundle.Name, terms.Price, terms.CostType);
        string name = bundle.Name.Replace(" ", "");
        if (terms.CostType == CostType.Token)
            player.RemoveRegionTokens(id, terms.Price, "PurchasedRegion_" + name);
        else
            player.RemoveCurrency(terms.CostType, terms.Price, "PurchasedRegion", name);
        MarkWithEvent(regions, id, isFree: false);
        player.RequestSave();
        return true;
    }

    /// <summary>Gives a region without payment.</summary>
    public static bool UnlockRegion(this RegionManager regions, int id)
    {
        Reports.Send("UnlockRegion", ("Region", regions.GetRegionDisplayNameByID(id, "")));
        if (id < 0)
            return false;
        MarkWithEvent(regions, id, isFree: true);
        return true;
    }

    public static void MarkRegionAsPurchased(this RegionManager regions, int id)
    {
        if (regions.GetRegionSaveDataByID(id) is not { } saved)
        {
            KorvexLog.Error(RegionManager.LogChannel, "Cannot purchase region for missing RegionID = {0}", id);
            return;
        }
        saved.Purchased = true;
        regions.Player?.RequestSave();
    }

    static void MarkWithEvent(RegionManager regions, int id, bool isFree)
    {
        regions.MarkRegionAsPurchased(id);
        Reports.Send("map", ("unlockmap", $"{id},{regions.GetRegionDisplayNameByID(id, "")}"));
        var (region, deal) = (regions.GetRegionDisplayInfoByID(id), regions.GetRegionDealDataByID(id));
        bool isSale = IsOnSale(deal);
        var (type, price) =
            isSale ? (deal!.SaleCostType, deal.SalePrice)
            : !isFree && region is not null ? (region.PurchaseCostType, region.Price)
            : (CostType.None, 0);
        Reports.Send(
            "PurchasedRegion",
            ("Name", regions.GetRegionDisplayNameByID(id, "Missing DisplayName")),
            ("CostType", type.ToString()),
            ("IsSalePrice", isSale.ToString()),
            ("Price", price)
        );
    }
}
