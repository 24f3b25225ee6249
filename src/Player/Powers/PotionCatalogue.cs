namespace Zephyrine;

/// <summary>Which potions there are, and what players read of them.</summary>
public abstract class PotionCatalogue
{
    /// <param name="Name">What players call it.</param>
    /// <param name="Icon">Behind the same name with "_Disabled" lies a grey one.</param>
    readonly record struct Kind(string Name, string Icon);

    /// <summary>All there are. Each also wants its price in the configuration, its icon painted, and its work in a run.</summary>
    static readonly Dictionary<EPotiontype, Kind> _kinds = new()
    {
        [EPotiontype.Mirage] = new("分身", "Mirage"),
        [EPotiontype.PhoenixWings] = new("守护之翼", "PheonixWings"),
        [EPotiontype.Multimeter] = new("万用表", "MultiMeter"),
        [EPotiontype.VevizIzodod] = new("魔兽伪装", "VevizIzodod"),
        [EPotiontype.TimeWarp] = new("慢动作", "Slo-mo"),
    };

    public static IReadOnlyCollection<EPotiontype> Kinds => _kinds.Keys;

    public static PotionsConfigData Config => ConfigData.Latest<PotionsConfigData>();
    public static bool IsPotionsEnabled => Config.IsEnabled && FTUEManager.HasCompletedFTUEModule(FTUEModule.Perks);

    /// <summary>They are sold from some rank on.</summary>
    public static bool AreOnSale => IsPotionsEnabled && GameProfile.GetActiveUserData().GetCurrentRank() >= Config.TabUnlockLevel;

    public static PotionSetConfigData? GetPotionSetDataForPotionType(EPotiontype type)
    {
        if (IsPotionsEnabled)
            foreach (var set in Config.potionsList)
                if (set._PotionType == type)
                    return set;
        return null;
    }

    /// <summary>Empty when there is no such potion, as with its icon.</summary>
    public static string NameOf(EPotiontype type) => _kinds.TryGetValue(type, out var kind) ? kind.Name : "";

    public static string GetPotionIconName(EPotiontype type, bool disabled = false) =>
        !_kinds.TryGetValue(type, out var kind) ? ""
        : disabled ? kind.Icon + "_Disabled"
        : kind.Icon;
}
