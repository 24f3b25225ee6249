namespace Zephyrine;

/// <summary>All powers of the meter, in the order of the shipped list. Everybody shares these very objects.</summary>
public static class PowerStore
{
    public const string FileName = "Powers.txt";
    const string LogChannel = nameof(PowerStore);

    static readonly PerGame<List<BasePower>> _powers = new(() => []);
    public static List<BasePower> Powers => _powers.Value;

    /// <summary>Reads the shipped list. The player's record needs it.</summary>
    public static void LoadFile() => _powers.Value = ShippedList.Load<BasePower>(FileName, LogChannel);

    public static BasePower? PowerFromID(int id) => Powers.Find(p => p.PowerID == id);

    /// <summary>The first one that everybody has; -1 for none.</summary>
    public static int GetDefaultPowerID() => Powers.Find(p => p.Unlock == UnlockType.Default)?.PowerID ?? -1;
}
