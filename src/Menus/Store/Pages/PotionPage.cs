namespace Zephyrine;

/// <summary>The potions: the player buys them one by one, and takes two kinds along into his runs.</summary>
public sealed class PotionPage : StorePage
{
    PotionBelt _belt = null!;

    protected override void Furnish() => _belt = PotionBelt.Create(Shelf);

    protected override void Fill()
    {
        _belt.Refresh();
        if (!PotionsManager.AreOnSale)
            return;
        OfferVideo();
        foreach (var potion in PotionsManager.Config.potionsList)
        {
            bool isProduct = potion is { _PurchaseCostType: CostType.RealMoney, _ProductID: { Length: > 0 } id } && !id.Contains("DUMMY");
            var product = isProduct ? Store.GetStoreItemInforFromProductID(potion._ProductID) : null;
            bool isForSale =
                potion._UnlockEnabled && (product is not null || potion._PurchaseCostType is CostType.Coin or CostType.Special);
            var kind = potion._PotionType;
            int count = Player.GetPotionCountOfType(kind);
            // A player who has won potions that are not for sale packs them here, too.
            if (!isForSale && count == 0)
                continue;
            var card = Card(kind);
            bool isPacked = PotionBelt.Holds(kind);
            card.Tell(
                new(PotionsManager.GetPotionIconName(kind), potion._PotionTitle, count, IsChosen: isPacked),
                potion._PotionDescription
            );
            if (!isForSale)
                card.Deed.Offer("Button_Green", isPacked ? "放下" : "带上", () => Pack(kind));
            else if (product is not null)
                Offer(card.Deed, product, PotionGift.Location);
            else
                card.Deed.OfferPrice(potion._PurchaseCostType, potion._Price, () => Buy(potion));
            card.Pressed = count > 0 ? () => Pack(kind) : null;
        }
    }

    /// <summary>A surprise for a video, now and then.</summary>
    void OfferVideo()
    {
        if (!PotionGift.IsOffered)
            return;
        var card = Card("Surprise");
        card.Tell(new("store_potions", PotionGift.Title), PotionGift.Text);
        if (PotionGift.Left is { Ticks: > 0 } wait)
            card.Deed.Offer("Button_Dark", KorvexDateTimeHelper.GetCountDownString(wait), null, "Clock");
        else
            card.Deed.Offer("Button_Blue", AdManager_Reward.Invite(), () => PotionGift.Watch(Refresh));
    }

    void Buy(PotionSetConfigData potion)
    {
        if (!UICurrencyWidget.CanPay(potion._PurchaseCostType, potion._Price) || !Player.PurchasePotion(potion._PotionType, 1))
            return;
        if (PotionBelt.HasRoom && !PotionBelt.Holds(potion._PotionType))
            PotionBelt.Toggle(potion._PotionType);
        Celebrate();
    }

    void Pack(EPotiontype kind)
    {
        PotionBelt.Toggle(kind);
        Refresh();
    }
}
