/*
 * Keeps what the player has paid for as flags and artifact ids in his record, and answers whether
 * he owns it. Freedom from ads rests on several flags, of which one is enough; doubled coins rest
 * on an artifact or an override flag. Methods that change ownership alter the record first and
 * then request a save. The reporting methods only raise counters, once for the player as a whole
 * and once for the product.
 */
namespace Zephyrine;

/// <summary>The player's purchases for money: freedom from advertisements, doubled coins, and their number.</summary>
public static class StorePurchases
{
    public const string CoinDoublerProduct = "com.korvex.zephyrine1.store_Deals_CoinDouble_25",
        AdRemovalProduct = "product.adremoval";

    // Freedom from ads

    public static void PurchasedAdRemoval(this PlayerStats player) => SaveAfter(player.AdRemovalPurchased = true);

    public static void SetAdRemovalSupportOverride(this PlayerStats player, bool on) =>
        SaveAfter(player.AdRemovalPurchasedSupportOverride = on);

    public static void SetAdRemovalOfferwallRewardOverride(this PlayerStats player, bool on) =>
        SaveAfter(player.AdRemovalOfferwallRewardOverride = on);

    public static void SetCoinDoublerSupportOverride(this PlayerStats player, bool on) =>
        SaveAfter(player.CoinDoublerPurchasedSupportOverride = on);

    /// <summary>
    /// C# evaluates the argument before the call, so the flag already has its new value when the
    /// save is requested. The parameter itself is not read: switching a flag off requests a save
    /// just as switching it on does.
    /// </summary>
    static void SaveAfter(bool change) => ZPPersistentData.Instance.SetPendingSerialize();

    /// <summary>
    /// A reward frees the player from ads here, but does not count in HasBought, which looks only
    /// at the three lasting flags.
    /// </summary>
    public static bool IsAdRemovalPurchased(this PlayerStats player) => player.IsFreeOfAdsByReward || player.HasBought(AdRemovalProduct);

    /// <summary>Whether the player has bought a product for good, not only for a while.</summary>
    /// <param name="product">A product that unlocks something.</param>
    public static bool HasBought(this PlayerStats player, string product) =>
        product == CoinDoublerProduct
            ? player.CoinDoublerPurchasedSupportOverride
                || ArtifactStore.GetArtifactProtoDataFromStatType(StatType.CoinMultiplier) is { } doubler
                    && player.IsArtifactPurchased(doubler.id)
            : player.AdRemovalPurchased || player.AdRemovalPurchasedSupportOverride || player.AdRemovalOfferwallRewardOverride;

    /// <summary>Takes the purchase back.</summary>
    public static void RemovePurchasedAdRemoval(this PlayerStats player, string? inProductID = "")
    {
        SaveAfter(player.AdRemovalPurchased = false);
        // Null and empty are treated alike. The id matters only for the report, as the flag has
        // been cleared by now.
        if (string.IsNullOrEmpty(inProductID))
        {
            KorvexLog.Warn(
                PlayerStats.LogChannel,
                "RemovePurchasedAdRemoval - Empty product id provided. Falling back to default ad removal product id"
            );
            inProductID = AdRemovalProduct;
        }
        Reports.Send("RemovePurchasedIAP", ("Product", inProductID));
    }

    /// <summary>Doubled coins are an artifact. This one was paid for in the store, so it costs no gems.</summary>
    public static void GiveCoinDoubler(this PlayerStats player)
    {
        // The check keeps the id from being listed twice. Without such an artifact in the store,
        // only the override below is set, and that alone makes HasBought true.
        if (
            ArtifactStore.GetArtifactProtoDataFromStatType(StatType.CoinMultiplier) is { } doubler
            && !player.IsArtifactPurchased(doubler.id)
        )
            player.artifactsPurchased.Add(doubler.id);
        // This also requests the save that will contain the artifact added above.
        player.SetCoinDoublerSupportOverride(true);
    }

    /// <summary>Takes the purchase back.</summary>
    public static void RemovePurchasedCoinDoubler(this PlayerStats player)
    {
        // Without the artifact nothing is removed, saved or reported.
        if (ArtifactStore.GetArtifactProtoDataFromStatType(StatType.CoinMultiplier) is not { } doubler)
            return;
        player.artifactsPurchased.Remove(doubler.id);
        ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        Reports.Send("RemovePurchasedIAP", ("Product", CoinDoublerProduct));
    }

    // Counted for analytics; nothing is granted here

    /// <summary>True for the player's first purchase.</summary>
    public static bool ReportIAPPurchase(this PlayerStats player, string inProductID, int inEstimatedRetailPrice)
    {
        // Must be read before the counters rise. With 0 purchases and 0 spent, a purchase at 5
        // returns true and leaves 1 and 5, so the next one returns false.
        bool isFirst = player is { iapPurchaseCount: < 1, iapMoneySpent: < 1 };
        player.iapPurchaseCount++;
        player.iapMoneySpent += inEstimatedRetailPrice;
        player.IAPTrackingInfo.RecordIAPPurchase(inEstimatedRetailPrice);
        player.GetSpecificIAPTrackingInfo(inProductID).RecordIAPPurchase(inEstimatedRetailPrice);
        return isFirst;
    }

    public static void ReportIAPCancel(this PlayerStats player, string inProductID)
    {
        player.IAPTrackingInfo.RecordIAPCancel();
        player.GetSpecificIAPTrackingInfo(inProductID).RecordIAPCancel();
    }

    public static void ReportIAPFailure(this PlayerStats player, string inProductID)
    {
        player.IAPTrackingInfo.RecordIAPFailure();
        player.GetSpecificIAPTrackingInfo(inProductID).RecordIAPFailure();
    }

    public static IAPEventTrackingInfo GetSpecificIAPTrackingInfo(this PlayerStats player, string inProductID)
    {
        // The new entry is stored as well as returned, so what the caller records in it stays with
        // the player.
        if (!player.SpecificIAPTrackingInfo.TryGetValue(inProductID, out var info))
            player.SpecificIAPTrackingInfo[inProductID] = info = new();
        return info;
    }
}
