namespace Zephyrine;

/// <summary>The powers that the player owns, and the buffs that make them stronger for a while.</summary>
public static class OwnedPowers
{
    /// <summary>Gives a new player the powers that all players have.</summary>
    public static void InitializePowerList(this PlayerStats player) =>
        player.powersPurchased = [.. PowerStore.Powers.Where(p => p.Unlock == UnlockType.Default).Select(p => p.PowerID)];

    /// <summary>Gives a power to the character that runs; false when it cannot use it.</summary>
    public static bool EquipPower(this PlayerStats player, int powerId)
    {
        if (!player.IsProperCharacterSelectedForPower(powerId) || player.GetActiveCharacter() is not { } runner)
            return false;
        runner.CurrPowerId = powerId;
        if (PowerStore.PowerFromID(powerId) is { } power)
            Reports.Send("PowerChange", ("Name", power.Title));
        ZPPersistentData.Instance.SetPendingSerialize();
        return true;
    }

    public static bool IsPowerPurchased(this PlayerStats player, int powerID) => powerID >= 0 && player.powersPurchased.Contains(powerID);

    /// <summary>Gives the player a power without a price.</summary>
    public static void AddPowerupToStats(this PlayerStats player, int inPowerId)
    {
        if (inPowerId < 0 || player.IsPowerPurchased(inPowerId))
            return;
        player.powersPurchased.Add(inPowerId);
        Reports.Send("UnlockPower", ("PowerId", inPowerId.ToString()));
    }

    public static bool CanAffordPower(this PlayerStats player, int powerID) =>
        PowerStore.PowerFromID(powerID) is { Cost: >= 0 } power
        && !player.IsPowerPurchased(powerID)
        && power.CostType switch
        {
            CostType.Coin or CostType.Special => player.CanPay(power.CostType, power.Cost),
            CostType.RealMoney or CostType.None or CostType.Reward => false,
            _ => true,
        };

    public static void PurchasePower(this PlayerStats player, int powerID, bool asReward = false)
    {
        KorvexLog.Log(PlayerStats.LogChannel, "PurchasePower {0}", powerID);
        if (powerID < 0 || !player.CanAffordPower(powerID) || PowerStore.PowerFromID(powerID) is not { } power)
            return;
        player.powersPurchased.Add(powerID);
        if (!asReward)
            player.RemoveCurrency(power.CostType, power.Cost, "PurchasePower", power.Title);
        GoalManager.UpdateStatValueByType(ObjectiveType.UnlockPowerups);
        ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
    }

    /// <summary>The character with which the power comes.</summary>
    public static CharacterData? GetCharacterThatUnlocksPowerID(int powerID) =>
        PowerStore.PowerFromID(powerID) is { Unlock: UnlockType.Character } power
            ? CharacterManager.GetCharacterDataByCharacterId(power.UnlockValue)
            : null;

    public static bool IsPowerEquipped(this PlayerStats player, int powerID) =>
        powerID >= 0 && player.GetActiveCharacter()?.CurrPowerId == powerID;

    /// <summary>
    /// Whether the running character can use the power: one that belongs to a character works only for that one, in any outfit.
    /// </summary>
    public static bool IsProperCharacterSelectedForPower(this PlayerStats player, int powerId) =>
        PowerStore.PowerFromID(powerId) is { } power
        && (
            power.BoundCharacter < 0
            || player.GetActiveCharacterData() is { } character
                && (character.CharacterId == power.BoundCharacter || character.ParentID == power.BoundCharacter)
        );

    /// <summary>Gives the player all powers that his character or rank has earned, and those that all players have.</summary>
    public static void VerifyLevelRewards(this PlayerStats player)
    {
        int rank = player.GetCurrentRank();
        foreach (var power in PowerStore.Powers)
        {
            bool earned = power.Unlock switch
            {
                UnlockType.Character => power.UnlockValue == player.activePlayerCharacter,
                UnlockType.Level => rank >= power.UnlockValue,
                // The player may have been made before the list of powers was read.
                UnlockType.Default => true,
                _ => false,
            };
            if (!earned || player.powersPurchased.Contains(power.PowerID))
                continue;
            string kind = power.Unlock == UnlockType.Character ? "***  CharRewards" : "*** LevelRewards";
            KorvexLog.WarnIf(
                power.Unlock != UnlockType.Default,
                PlayerStats.LogChannel,
                "{0} for {1} - {2} being given",
                kind,
                power.PowerID,
                power.Title
            );
            player.powersPurchased.Add(power.PowerID);
        }
    }

    // Buffs: one for each power or artifact, with some uses left

    public static Buff? findActiveBuff(this PlayerStats player, BuffType bufftype, int itemID) =>
        player.buffs.Find(b => b.buffType == bufftype && b.itemID == itemID);

    /// <summary>Adds a use of a buff; false when the player already has as many as are allowed.</summary>
    public static bool CreateBuff(this PlayerStats player, BuffType bufftype, int itemID, Buff protoBuff)
    {
        if (player.findActiveBuff(bufftype, itemID) is { } known)
        {
            bool allowed = known.usesLeft < protoBuff.usesLeft;
            known.usesLeft = allowed ? known.usesLeft + 1 : protoBuff.usesLeft;
            // The buff may have been worth less when it was bought: take the present value.
            (known.statValueType, known.statValue) = (protoBuff.statValueType, protoBuff.statValue);
            return allowed;
        }
        Buff buff = new();
        buff.FromDict(protoBuff.ToDict());
        buff.buffType = bufftype;
        buff.itemID = itemID;
        buff.usesLeft = 1;
        player.buffs.Add(buff);
        return true;
    }

    public static void ConsumeBuffUse(this PlayerStats player, BuffType bufftype, int itemID)
    {
        if (player.findActiveBuff(bufftype, itemID) is { } buff && --buff.usesLeft <= 0)
            player.buffs.Remove(buff);
    }

    public static int GetBuffCost(Buff? protoBuff) => protoBuff?.cost ?? Buff.BaseCost;

    public static float GetBuffUsesLeft(this PlayerStats player, BuffType bufftype, int itemID) =>
        player.findActiveBuff(bufftype, itemID)?.usesLeft ?? 0;

    /// <summary>0 to 1.</summary>
    public static float GetBuffProgress(this PlayerStats player, BuffType bufftype, int itemID, Buff protoBuff) =>
        player.GetBuffUsesLeft(bufftype, itemID) / Math.Max(1, protoBuff.usesLeft);
}
