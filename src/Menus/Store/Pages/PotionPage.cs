namespace Zephyrine;

/// <summary>The potions: the player buys them one by one, and takes two kinds along into his runs.</summary>
public sealed class PotionPage : StorePage
{
    /// <summary>Names this place to the reports.</summary>
    const string Location = "WatchAdForPotions";
    const string Surprise = "Surprise";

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
            bool isProduct = potion._PurchaseCostType == CostType.RealMoney && IsValidProductID(potion._ProductID);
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
                Offer(card.Deed, product, Location);
            else
                card.Deed.OfferPrice(potion._PurchaseCostType, potion._Price, () => Buy(potion));
            card.Pressed = count > 0 ? () => Pack(kind) : null;
        }
    }

    static bool IsValidProductID(string id) => id.Length > 0 && !id.Contains("DUMMY");

    /// <summary>A surprise for a video, now and then.</summary>
    void OfferVideo()
    {
        if (!PotionGift.IsOffered)
            return;
        var card = Card(Surprise);
        card.Tell(new("store_potions", "神秘药水"), PotionGift.Text);
        if (PotionGift.Left is { Ticks: > 0 } wait)
            card.Deed.Offer("Button_Dark", KorvexDateTimeHelper.GetCountDownString(wait), null, "Clock");
        else
            card.Deed.Offer("Button_Blue", AdManager_Reward.Invite(), () => PotionGift.Watch(Refresh));
    }

    void Buy(PotionSetConfigData potion)
    {
        if (!Player.PurchasePotion(potion._PotionType, 1))
        {
            UICurrencyWidget.OfferMore(potion._PurchaseCostType);
            return;
        }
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
