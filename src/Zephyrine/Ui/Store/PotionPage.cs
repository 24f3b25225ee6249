/*
 * Shows the belt of chosen potions above cards for those on sale. A card's button buys one through
 * Buy, and a press on the card itself puts the kind on the belt or takes it off through Pack. Both
 * end in Refresh, which tells belt, counts and choices anew.
 */
namespace Zephyrine;

/// <summary>The potions: the player buys them one by one, and takes two kinds along into his runs.</summary>
public sealed class PotionPage : StorePage
{
    PotionBelt _belt = null!;

    protected override void Furnish() => _belt = PotionBelt.Create(Shelf);

    public override void Refresh()
    {
        _belt.Refresh();
        if (!PotionsManager.IsPotionsEnabled) return;
        foreach (var potion in PotionsManager.Config.potionsList)
        {
            if (!potion._UnlockEnabled || potion._PurchaseCostType is not (CostType.Coin or CostType.Special)) continue;
            var kind = potion._PotionType;
            int count = Player.GetPotionCountOfType(kind);
            var card = Card(kind);
            card.Tell(PotionsManager.GetPotionIconName(kind), potion._PotionTitle, potion._PotionDescription, count, isChosen: PotionBelt.Holds(kind));
            card.Deed.OfferPrice(potion._PurchaseCostType, potion._Price, () => Buy(potion));
            // Cards are reused, so null also takes away the action of a potion that has since run
            // out.
            card.Pressed = count > 0 ? () => Pack(kind) : null;
        }
    }

    void Buy(PotionSetConfigData potion)
    {
        if (!Player.PurchasePotion(potion._PotionType, 1))
        {
            UICurrencyWidget.OfferMore(potion._PurchaseCostType);
            return;
        }
        // Toggle would take off a kind that is already on the belt, hence the check. It comes
        // before Celebrate, whose Refresh shows the new choice.
        if (PotionBelt.HasRoom && !PotionBelt.Holds(potion._PotionType)) PotionBelt.Toggle(potion._PotionType);
        Celebrate();
    }

    void Pack(EPotiontype kind)
    {
        PotionBelt.Toggle(kind);
        Refresh();
    }
}
