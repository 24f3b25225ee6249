namespace Zephyrine;

/// <summary>The improvements that the player has bought, and their uses.</summary>
public static class ActiveBuffs
{
    public static Buff? findActiveBuff(this PlayerStats player, BuffType bufftype, int itemID) => player.buffs.Find(b => b.buffType == bufftype && b.itemID == itemID);

    /// <summary>Takes one use; with the last one the improvement is gone.</summary>
    public static void ConsumeBuffUse(this PlayerStats player, BuffType bufftype, int itemID)
    {
        if (player.findActiveBuff(bufftype, itemID) is { } buff && --buff.usesLeft < 1) player.buffs.Remove(buff);
    }
}
