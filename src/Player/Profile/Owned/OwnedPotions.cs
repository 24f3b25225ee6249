namespace Zephyrine;

/// <summary>The player's potions, and the two that he takes into a run.</summary>
public static class OwnedPotions
{
    static PotionData? Find(this PlayerStats player, EPotiontype type)
    {
        foreach (var stack in player.potionsAvailable)
            if (stack.ptype == type)
                return stack;
        return null;
    }

    public static int GetPotionCountOfType(this PlayerStats player, EPotiontype type) =>
        PotionCatalogue.IsPotionsEnabled ? player.Find(type)?.PotionCount ?? 0 : 0;

    /// <summary>Adds potions, or takes some away.</summary>
    public static void UpdatePotionsCountOfType(this PlayerStats player, EPotiontype type, int change)
    {
        if (!PotionCatalogue.IsPotionsEnabled)
            return;
        if (player.Find(type) is { } stack)
            stack.Add(change);
        else if (change > 0)
            player.potionsAvailable.Add(new() { ptype = type, PotionCount = change });
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>Gives a potion back whose use was cut short.</summary>
    public static void GiveBackPotion(this PlayerStats player, EPotiontype type, int count)
    {
        if (player.Find(type) is { } stack)
            stack.Add(count);
    }

    /// <summary>Removes empty stacks, also from their slots.</summary>
    public static void UpdateAvailablePotions(this PlayerStats player)
    {
        if (!PotionCatalogue.IsPotionsEnabled || player.potionsAvailable.FindIndex(p => p.PotionCount < 1) is not (>= 0 and var empty))
            return;
        player.potionsAvailable.RemoveAt(empty);
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    // Slots

    /// <summary>Called in each frame of a run, so it must make no garbage.</summary>
    public static PotionData? GetPotionDataForEquipType(this PlayerStats player, PotionEquipType slot)
    {
        foreach (var stack in player.potionsAvailable)
            if (stack.pEquipType == slot && PotionCatalogue.GetPotionSetDataForPotionType(stack.ptype) is not null)
                return stack;
        return null;
    }

    /// <summary>Puts a potion into a slot, in place of the last one.</summary>
    public static void SetPotionEquipType(this PlayerStats player, EPotiontype type, PotionEquipType slot)
    {
        if (player.Find(type) is not { } stack)
            return;
        if (slot != PotionEquipType.None && player.potionsAvailable.Find(p => p.pEquipType == slot) is { } before)
            before.pEquipType = PotionEquipType.None;
        stack.pEquipType = slot;
    }

    // Getting them

    /// <summary>Buys potions for coins or gems. Check first whether the player can pay.</summary>
    public static bool PurchasePotion(this PlayerStats player, EPotiontype type, int amount)
    {
        if (PotionCatalogue.GetPotionSetDataForPotionType(type) is not { } set)
            return false;
        if (set._PurchaseCostType is not (CostType.Coin or CostType.Special) || !player.CanPay(set._PurchaseCostType, set._Price))
            return false;
        player.RemoveCurrency(set._PurchaseCostType, set._Price, "PurchasingPotion", type.ToString());
        player.UpdatePotionsCountOfType(type, amount);
        return true;
    }

    /// <summary>Gives each player some free potions, once, and puts them into a free slot.</summary>
    public static void GiveFreePotionsOnFirstLaunch(this PlayerStats player)
    {
        var gifts = ConfigData.Latest<PotionsGiveAwayConfigData>();
        if (!gifts.IsEnabled)
            return;
        foreach (var gift in gifts.potionsGiveAwayList)
        {
            if (
                gift._Value < 1
                || player.potionsGiveAway.Contains(gift._PotionType)
                || PotionCatalogue.GetPotionSetDataForPotionType(gift._PotionType) is null
            )
                continue;
            player.potionsGiveAway.Add(gift._PotionType);
            player.UpdatePotionsCountOfType(gift._PotionType, gift._Value);
            if (player.Find(gift._PotionType) is not { pEquipType: PotionEquipType.None })
                continue;
            foreach (var slot in (PotionEquipType[])[PotionEquipType.Primary, PotionEquipType.Secondary])
                if (player.potionsAvailable.TrueForAll(p => p.pEquipType != slot))
                {
                    player.SetPotionEquipType(gift._PotionType, slot);
                    break;
                }
        }
    }

    /// <summary>Draws the potion for a watched video; nothing when the draw exceeds the sum of all chances.</summary>
    public static (EPotiontype Type, int Amount) CalculateProbabilityDropForAdReward()
    {
        var random = World.Current.Random;
        int draw = random.Next(1, 11);
        foreach (var prize in ConfigData.Latest<PotionsWatchAdsRewardConfigData>().RewardsAmountData)
            if ((draw -= prize.dropProbability) <= 0)
                return (
                    prize.potionToGive,
                    (int)random.NextInt64(prize.minDropAmount, Math.Max(prize.minDropAmount, prize.maxDropAmount) + 1L)
                );
        return (EPotiontype.None, 0);
    }
}
