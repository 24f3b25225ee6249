namespace Zephyrine;

/// <summary>The powers that the player owns.</summary>
public static class OwnedPowers
{
    /// <summary>What everybody begins with.</summary>
    public static void InitializePowerList(this PlayerStats player) =>
        player.powersPurchased = [.. PowerStore.Powers.Where(p => p.Unlock == UnlockType.Default).Select(p => p.PowerID)];
}
