namespace Zephyrine;

/// <summary>All powers of the meter.</summary>
public static class PowerStore
{
    static readonly PerGame<List<BasePower>> _powers = new(() => []);
    public static List<BasePower> Powers => _powers.Value;

    public static BasePower? PowerFromID(int id) => Powers.Find(p => p.PowerID == id);
    public static int GetDefaultPowerID() => Powers.Count > 0 ? Powers[0].PowerID : -1;
}
