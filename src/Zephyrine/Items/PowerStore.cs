namespace Zephyrine;

/// <summary>All powers of the meter.</summary>
public static class PowerStore
{
    static readonly PerGame<List<BasePower>> _powers = new(() => []);
    public static List<BasePower> Powers => _powers.Value;

    public static BasePower? PowerFromID(int id) => Powers.Find(p => p.PowerID == id);
    /// <summary>The first one that everybody has; -1 for none.</summary>
    public static int GetDefaultPowerID() => Powers.Find(p => p.Unlock == UnlockType.Default)?.PowerID ?? -1;
}
