/*
 * Compares the running game, system, engine and memory with bounds read from configuration.
 * FromDict fills the keyed fields and then lets the older range keys replace them, while FindIdle
 * keeps those older keys from being reported when they were understood. IsValid then needs every
 * check to pass.
 */
namespace Zephyrine;

/// <summary>Asks for versions of the game, the system and the engine, and for memory. Both bounds of a range belong to it.</summary>
public sealed class KorvexSystemRequirements : Record
{
    /// <summary>Empty for any.</summary>
    [Key("P")]
    public string Platform = "";

    [Key("MinAppVersion")]
    public ApplicationVersionInfo? MinAppVersion;

    [Key("MaxAppVersion")]
    public ApplicationVersionInfo? MaxAppVersion;

    [Key("MinOSVersion")]
    public ApplicationVersionInfo? MinOSVersion;

    [Key("MaxOSVersion")]
    public ApplicationVersionInfo? MaxOSVersion;

    [Key("MinKeldaVersion")]
    public ApplicationVersionInfo? MinKeldaVersion;

    [Key("MaxKeldaVersion")]
    public ApplicationVersionInfo? MaxKeldaVersion;

    // Kinds of device are carried along; this platform has only one kind.
    [Key("D", IsIdle = true)]
    public List<string> Devices = [];

    [Key("OD", IsIdle = true)]
    public List<string> OmitDevices = [];

    /// <summary>Megabytes, -1 for any.</summary>
    [Key("MMi")]
    public int Memory_Min = -1;

    [Key("MMx")]
    public int Memory_Max = -1;

    public override bool FromDict(Dict dict)
    {
        // The keyed fields are read first, because an old range key that is present overwrites
        // both of its bounds, even with null.
        base.FromDict(dict);
        // Older texts write a range as "1.0:2.0" under one key.
        if (dict.TryGetValue("AV", out object? range))
            (MinAppVersion, MaxAppVersion) = ApplicationVersionInfo.RangeFromOldRangeString(range as string);
        if (dict.TryGetValue("OV", out range))
            (MinOSVersion, MaxOSVersion) = ApplicationVersionInfo.RangeFromOldRangeString(range as string);
        if (dict.TryGetValue("UV", out range))
            (MinKeldaVersion, MaxKeldaVersion) = ApplicationVersionInfo.RangeFromOldRangeString(range as string);
        return true;
    }

    /// <summary>
    /// An old range key stays in the idle names only when its text yields neither bound; one bound
    /// is enough to count it as used.
    /// </summary>
    public override IEnumerable<string> FindIdle(Dict dict) =>
        base.FindIdle(dict)
            .Where(name =>
                name is not ("AV" or "OV" or "UV") || ApplicationVersionInfo.RangeFromOldRangeString(dict[name] as string) is (null, null)
            );

    /// <summary>
    /// An unknown game version passes, since only a definite false refuses. Memory is asked last,
    /// so its warning appears only when everything before it has passed.
    /// </summary>
    public bool IsValid(ApplicationVersionInfo? appVersion) =>
        Platform is "" or KorvexSystemUtilities.Platform
        && appVersion?.IsInRange(MinAppVersion, MaxAppVersion) != false
        && KorvexSystemUtilities.GetOSVersionNumber().IsInRange(MinOSVersion, MaxOSVersion)
        && KorvexSystemUtilities.KeldaVersion.IsInRange(MinKeldaVersion, MaxKeldaVersion)
        && IsValidForMemory(KorvexSystemUtilities.GetHardwareMemorySize());

    public bool IsValidForMemory(int megabytes)
    {
        // Here -1 leaves a side open: with a minimum of 512 and a maximum of -1, 512 passes and
        // 511 fails.
        bool valid = (Memory_Min == -1 || megabytes >= Memory_Min) && (Memory_Max == -1 || megabytes <= Memory_Max);
        KorvexLog.WarnIf(
            !valid,
            nameof(KorvexSystemRequirements),
            "IsValidForMemory(): Memory_Max: {0} --- Memory_Min: {1} \n Reported Mem (MB): {2} ---> NOT VALID",
            Memory_Max,
            Memory_Min,
            megabytes
        );
        return valid;
    }
}
