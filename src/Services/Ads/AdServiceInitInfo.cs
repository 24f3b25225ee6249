namespace Zephyrine;

/// <summary>The settings with which the services begin. They ship with the game, in a second form for weak devices.</summary>
public sealed class AdServiceInitInfo : Record
{
    public const string DefaultName = "KorvexAdInit",
        LowEndName = DefaultName + "_lowend";
    const string LogChannel = "Ad";

    /// <summary>Places of the game for which a service may have names of its own.</summary>
    [Key("AdSpaceNames")]
    public List<string> AdSpaceNames = [];

    [Key(KorvexSystemUtilities.Platform)]
    public AdPlatformInitializationInfo PlatformInfo = new();

    // Settings for other devices: kept so that the file can be written again, but not used.

    [Key("iOS")]
    public AdPlatformInitializationInfo? ApplePhones;

    [Key("Kindle")]
    public AdPlatformInitializationInfo? Kindle;

    /// <summary>Reads the shipped file. Without one, no service loads anything ahead, and places have the game's own names.</summary>
    public static AdServiceInitInfo Load(bool isLowEnd) => (isLowEnd ? Read(LowEndName) : null) ?? Read(DefaultName) ?? new();

    public void Dump() => KorvexLog.Log(LogChannel, "{0}", this.ToJSONString());

    static AdServiceInitInfo? Read(string name)
    {
        AdServiceInitInfo info = new();
        if (info.FromJSONString(Resources.Load<TextAsset>(name)?.Text))
        {
            info.Dump();
            return info;
        }
        KorvexLog.Log(LogChannel, "no services in {0}", name);
        return null;
    }
}

/// <summary>The services of one kind of device.</summary>
public sealed class AdPlatformInitializationInfo : Record
{
    [Key("ServicePlatform", Always = true)]
    public string ServicePlatform = KorvexSystemUtilities.Platform;

    [Key("AppLovin")]
    public AdServiceInitializationInfo AppLovin = new();

    [Key("DMAds")]
    public AdServiceInitializationInfo DMAds = new();

    [Key("Sigmob")]
    public AdServiceInitializationInfo Sigmob = new();

    /// <summary>The settings of a service; empty ones when the file does not name it.</summary>
    public AdServiceInitializationInfo this[AdService service] =>
        Array.Find([AppLovin, DMAds, Sigmob], entry => entry.Service == service) ?? new();
}

/// <summary>The settings of one service.</summary>
public sealed class AdServiceInitializationInfo : Record
{
    [Key("Service")]
    public AdService Service = AdService.Unknown;

    /// <summary>Whether the next video is loaded before a player asks for it.</summary>
    [Key("PrefetchVideo")]
    public bool PrefetchVideo;

    [Key("PrefetchCard")]
    public bool PrefetchCard;

    [Key("PrefetchBanner")]
    public bool PrefetchBanner;

    /// <summary>The service's own names for places of the game.</summary>
    [Key("InitializationInfo")]
    public Dictionary<string, string> InitializationInfo = [];

    public bool Prefetches(AdType type) =>
        type switch
        {
            AdType.Video => PrefetchVideo,
            AdType.Card => PrefetchCard,
            _ => PrefetchBanner,
        };
}
