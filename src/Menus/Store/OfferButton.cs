using static Zephyrine.GiftSystem;

namespace Zephyrine;

/// <summary>A small button for the one thing that a screen sells beside its own. It is there only as long as there is something.</summary>
public sealed class OfferButton(MenuButton button, GiftType screen) : Component
{
    StoreItemInfo? _item,
        _gift;
    PromotionsBundleConfigData? _bundle;

    /// <summary>Something is on offer.</summary>
    bool IsOffering => _item is not null || _bundle is not null;

    public static OfferButton Create(SceneObject parent, Frame frame, GiftType screen)
    {
        OfferButton offer = null!;
        return offer = Over(MenuButton.Create(parent, frame, "Offer" + screen, "Gift", "礼包", () => offer.Open()), screen);
    }

    /// <summary>Lets a button that stands already make the offer.</summary>
    public static OfferButton Over(MenuButton button, GiftType screen) => button.Object.Add(new OfferButton(button, screen));

    /// <summary>The page has opened: another of its packs has its turn.</summary>
    public void Begin() => _gift = null;

    /// <summary>Chooses anew: on the title what the store shows there or the season praises, and then the pack of the screen.</summary>
    public void Refresh()
    {
        bool isTitle = screen == GiftType.MainPage;
        _item = isTitle ? ZPKorvexStoreManager.Instance.GetTitleScreenItems().FirstOrDefault() : null;
        _bundle = isTitle && _item is null ? Promotions.GetPromotionsBundleWithLeastTimeSpan() : null;
        if (!IsOffering)
        {
            if (_gift is null || !isAvailableGift(_gift.ProductId))
                _gift = getNextProduct(screen);
            _item = _gift;
        }
        Object.Active = IsOffering;
        var left =
            _bundle is { } bundle && KorvexDateTimeHelper.IsDateTimeValid(bundle.endDate)
                ? bundle.GetRemainingTime()
                : _item?.GetActiveDeal()?.TimeLeft ?? TimeSpan.Zero;
        button.Note = left > TimeSpan.Zero ? KorvexDateTimeHelper.GetCountDownString(left) : "";
    }

    public void Open()
    {
        if (_bundle is not null)
            UIPromotionsDialogWidget.Open();
        else if (_item is not null)
            UIStoreProductPreviewWidget.Open(_item, screen.ToString());
    }
}
