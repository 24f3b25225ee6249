namespace Zephyrine;

/// <summary>All powers of the meter, in the order of the shipped list. These objects are shared, not copied.</summary>
public static class PowerStore
{
    public const string FileName = "Powers.txt";
    const string LogChannel = nameof(PowerStore);

    static readonly PerGame<List<BasePower>> _powers = new(() => []);
    public static List<BasePower> Powers => _powers.Value;

    /// <summary>Reads the shipped list. It must come before the player's save is read.</summary>
    public static void LoadFile() => _powers.Value = ShippedList.Load<BasePower>(FileName, LogChannel);

    public static BasePower? PowerFromID(int id) => Powers.Find(p => p.PowerID == id);

    /// <summary>The first power that every player has; -1 for none.</summary>
    public static int GetDefaultPowerID() => Powers.Find(p => p.Unlock == UnlockType.Default)?.PowerID ?? -1;
}
