namespace Zephyrine;

/// <summary>
/// The parts of the game that read configuration lines, in the order in which they prepare for a new text. Records that none
/// of them asks for are kept all the same, see <see cref="ConfigData.Latest{T}"/>.
/// </summary>
public static class PromoReaders
{
    static readonly Action<PromoFile>[] _all =
    [
        ABTests.InitializeConfig,
        file => ZPWorldInfo.RegionMgr.InitializeConfig(file),
    ];

    public static void Register(PromoFile file)
    {
        foreach (var reader in _all) reader(file);
        file.KeepTheRest();
    }
}
