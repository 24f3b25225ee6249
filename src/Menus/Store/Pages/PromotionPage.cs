namespace Zephyrine;

/// <summary>The praised bundles, each with the time that it still has.</summary>
public sealed class PromotionPage : StorePage
{
    /// <summary>All bundles that there were since the page opened: none goes away under the player's finger.</summary>
    readonly OrderedDictionary<string, PromotionsBundleConfigData> _bundles = [];

    protected override void Disabled() => _bundles.Clear();

    protected override void Fill()
    {
        foreach (var bundle in Promotions.GetPromotionsBundleList())
            _bundles[bundle.productId] = bundle;
        foreach (var bundle in _bundles.Values)
        {
            var card = Card(bundle.productId);
            bool hasEnd = KorvexDateTimeHelper.IsDateTimeValid(bundle.endDate) && !bundle.IsBundleExpired,
                isValue = bundle is { isValue: true, isDiscount: false };
            string ribbon = bundle.discountPercent is null or "" or "0"
                ? ""
                : Strings.Say(isValue ? "{0}\nValue" : "{0}%\nOff", bundle.discountPercent);
            card.Tell(
                new(bundle.iconName, bundle.title, Image: bundle.iconUrl, Ribbon: ribbon),
                bundle.description + (hasEnd ? $"\n还剩 {KorvexDateTimeHelper.GetCountDownString(bundle.GetRemainingTime())}" : "")
            );
            if (bundle.IsBundleExpired)
                card.Deed.Offer("Button_Dark", "Timed Out", null);
            else if (Promotions.GetStoreItem(bundle) is { } item)
            {
                Offer(card.Deed, item, "Promotion");
                item.ProcessHasSeenDeal();
            }
            else
                card.Deed.Offer("Button_Dark", Promotions.GetSoldText(bundle), null);
        }
    }
}
