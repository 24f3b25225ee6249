namespace Zephyrine;

/// <summary>The kinds of potions, with their names and icons.</summary>
public abstract class PotionCatalogue
{
    /// <param name="Name">The name that players see.</param>
    /// <param name="Icon">A grey one has the same name with "_Disabled".</param>
    readonly record struct Kind(string Name, string Icon);

    /// <summary>A new kind also needs a price in the configuration, an icon, and a class for its effect in a run.</summary>
    static readonly Dictionary<EPotiontype, Kind> _kinds = new()
    {
        [EPotiontype.Mirage] = new("分身", "Mirage"),
        [EPotiontype.PhoenixWings] = new("守护之翼", "PheonixWings"),
        [EPotiontype.Multimeter] = new("万用表", "MultiMeter"),
        [EPotiontype.VevizIzodod] = new("异兽伪装", "VevizIzodod"),
        [EPotiontype.TimeWarp] = new("慢动作", "Slo-mo"),
    };

    public static IReadOnlyCollection<EPotiontype> Kinds => _kinds.Keys;

    public static PotionsConfigData Config => ConfigData.Latest<PotionsConfigData>();
    public static bool IsPotionsEnabled => Config.IsEnabled && FTUEManager.HasCompletedFTUEModule(FTUEModule.Perks);

    /// <summary>Potions are sold from a certain rank on.</summary>
    public static bool AreOnSale => IsPotionsEnabled && GameProfile.GetActiveUserData().GetCurrentRank() >= Config.TabUnlockLevel;

    public static PotionSetConfigData? GetPotionSetDataForPotionType(EPotiontype type)
    {
        if (IsPotionsEnabled)
            foreach (var set in Config.potionsList)
                if (set._PotionType == type)
                    return set;
        return null;
    }

    /// <summary>The name of a potion; empty for an unknown one.</summary>
    public static string NameOf(EPotiontype type) => _kinds.TryGetValue(type, out var kind) ? kind.Name : "";

    public static string GetPotionIconName(EPotiontype type, bool disabled = false) =>
        !_kinds.TryGetValue(type, out var kind) ? ""
        : disabled ? kind.Icon + "_Disabled"
        : kind.Icon;
}
