namespace Zephyrine;

/// <summary>How the services of advertisements begin. It ships with the game, in a second form for devices that are to be spared.</summary>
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

    // Those of other devices only travel with the file.

    [Key("iOS")]
    public AdPlatformInitializationInfo? ApplePhones;

    [Key("Kindle")]
    public AdPlatformInitializationInfo? Kindle;

    /// <summary>Without a file every service begins with nothing at hand, and knows the places as the game does.</summary>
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

    /// <summary>An entry that does not name its service says nothing.</summary>
    public AdServiceInitializationInfo this[AdService service] =>
        Array.Find([AppLovin, DMAds, Sigmob], entry => entry.Service == service) ?? new();
}

/// <summary>What one service has to know.</summary>
public sealed class AdServiceInitializationInfo : Record
{
    [Key("Service")]
    public AdService Service = AdService.Unknown;

    /// <summary>The next one is brought near before anybody asks for it.</summary>
    [Key("PrefetchVideo")]
    public bool PrefetchVideo;

    [Key("PrefetchCard")]
    public bool PrefetchCard;

    [Key("PrefetchBanner")]
    public bool PrefetchBanner;

    /// <summary>Its own names for places of the game.</summary>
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
