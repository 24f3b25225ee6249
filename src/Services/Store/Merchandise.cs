namespace Zephyrine;

/// <summary>The page that sells real goods: whether it is open, and whether the player has seen its news.</summary>
public static class Merchandise
{
    static MerchandiseData Current => ConfigData.Latest<MerchandiseConfigData>().CurrMerchandiseData;

    public static bool IsMerchandisePromotionActive => Current.URL != "" && Time.LocalNow >= Current.StartDate;

    public static string GetMerchandisePromotionURL() => Current.URL;

    public static string GetMerchandisePromotionDescription() => Current.Description;

    public static bool IsDisplayingMerchandisePromotionAsNew =>
        Current.URL != ""
        && Time.LocalNow >= Current.NewItemDate
        && (
            GameProfile.SharedInstance.ProfileData.MerchandiseNewItemDate is var seen && !KorvexDateTimeHelper.IsDateTimeValid(seen)
            || seen < Current.NewItemDate
        );

    public static void ViewedMerchandisePromotion()
    {
        if (Current.URL == "")
            return;
        // Without a date in the configuration, the page is new until the player has seen it.
        GameProfile.SharedInstance.ProfileData.MerchandiseNewItemDate = KorvexDateTimeHelper.IsDateTimeValid(Current.NewItemDate)
            ? Current.NewItemDate
            : Time.LocalNow;
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
