/*
 * Keeps promised items in three slots until play resumes. AddPendingItem fills a slot and hooks
 * Award to the game's GameResumed event; Award then has AwardPendingItems report the items to the
 * current run's Tally and empty the slots. SlotMachineBonusItemInfo adds a rarity, forced into
 * range as it is read.
 */
namespace Zephyrine;

/// <summary>An item that something outside the run has promised, such as a wheel of fortune.</summary>
public class SlotMachineBonusItem : Record
{
    [Key("BonusType", Always = true, Required = true)]
    public BonusItemType BonusType = BonusItemType.None;

    [Key("DisplayName", Always = true, Required = true)]
    public string DisplayName = "*** NULL ***";

    /// <summary>Replaces the item's usual strength.</summary>
    [Key("Quantity", Always = true, Required = true)]
    public float Quantity;
}

/// <summary>One of the items that may come.</summary>
public sealed class SlotMachineBonusItemInfo : SlotMachineBonusItem
{
    const int Rarest = 1,
        MostCommon = 100;

    [Key("Rarity", Always = true, Required = true)]
    public int Rarity = MostCommon;

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        KorvexLog.WarnIf(Rarity < Rarest, GameProfile.LogChannel, "Wheel bonus item rarity less than 1... clamping");
        KorvexLog.WarnIf(Rarity > MostCommon, GameProfile.LogChannel, "Wheel bonus item rarity greater than 100... clamping");
        // Has to follow the base call, which reads the values: 0 becomes 1, and 250 becomes 100.
        // The result still tells only what the base reported.
        Rarity = Math.Clamp(Rarity, Rarest, MostCommon);
        return isComplete;
    }
}

/// <summary>Three places for items that the runner gets when play goes on after a pause.</summary>
public static class PendingItems
{
    const int MaxPendingItems = 3;

    static readonly PerGame<SlotMachineBonusItem?[]> _slots = new(static () => new SlotMachineBonusItem?[MaxPendingItems]);

    extension(ZPGameRunner game)
    {
        public void AddPendingItem(int index, BonusItemType type, float quantity)
        {
            if (index is < 0 or >= MaxPendingItems)
                return;
            // Only warns: the newer item replaces the one still waiting.
            KorvexLog.WarnIf(
                _slots.Value[index] is not null,
                GameController.LogChannel,
                "Setting pending buff to '{0}' when it was already set to '{1}'",
                type,
                _slots.Value[index]?.BonusType
            );
            _slots.Value[index] = new() { BonusType = type, Quantity = quantity };
            // Removing first keeps a single subscription, however many items are added.
            game.GameResumed -= Award;
            game.GameResumed += Award;
        }

        public void AwardPendingItems()
        {
            // Without a runner the slots stay filled for a later resume.
            if (game.Stage.TheRunner is null)
                return;
            // By reference, so that setting null empties the array's own slot. An item of type
            // None is dropped without a pickup.
            foreach (ref var slot in _slots.Value.AsSpan())
            {
                if (slot is { BonusType: not BonusItemType.None and var type, Quantity: var quantity })
                    game.Tally.NotifyItemPickedUp(type, inOverrideValue: quantity);
                slot = null;
            }
        }
    }

    static void Award() => ZPWorldInfo.RunnerGame?.AwardPendingItems();
}
