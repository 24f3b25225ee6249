/*
 * Lists the current promotions as cards. Refresh hides the old cards, fills one for each bundle
 * with text, countdown, ribbon and picture, and ends with its button: an offer when the store has
 * an item for the bundle, a dark button without an action when not.
 */
namespace Zephyrine;

/// <summary>The praised bundles, each with the time that it still has.</summary>
public sealed class PromotionPage : StorePage
{
    protected override float SecondsBetween => 1;

    public override void Refresh()
    {
        HideCards();
        foreach (var bundle in Promotions.GetPromotionsBundleList())
        {
            var card = Card(bundle.productId);
            bool hasEnd = KorvexDateTimeHelper.IsDateTimeValid(bundle.endDate);
            card.Tell(
                bundle.iconName,
                bundle.title,
                bundle.description + (hasEnd ? $"\n还剩 {KorvexDateTimeHelper.GetCountDownString(bundle.GetRemainingTime())}" : "")
            );
            // A percent of "20" gives "-20%", or "20" above the word for good value if the bundle
            // is marked as value and not as discount. Null, empty and "0" give no ribbon.
            card.Ribbon =
                bundle.discountPercent is null or "" or "0" ? ""
                : bundle is { isValue: true, isDiscount: false } ? bundle.discountPercent + "\n超值"
                : $"-{bundle.discountPercent}%";
            if (bundle.iconUrl.Length > 0)
                card.Show(bundle.iconUrl);
            if (Promotions.GetStoreItem(bundle) is { } item)
            {
                Offer(card.Deed, item, "Promotion");
                item.ProcessHasSeenDeal();
            }
            else
                card.Deed.Offer("Button_Dark", Promotions.GetSoldText(bundle), null);
        }
    }
}
