namespace Zephyrine;

/// <summary>A look of the display during a run, in a bundle of its own.</summary>
[Line("HUDInfo", 57, 1272)]
public sealed class HUDBundleConfigData : BundleConfigData<HUDBundleInfo>;

/// <summary>One look for all regions.</summary>
[Line("HUDOverride", 58, 1273)]
public sealed class HUDOverrideConfigData : ConfigData
{
    [Key("I")]
    public int HUDId = -1;

    public bool IsValid => HUDId != -1;

    public override bool FromDict(Dict dict) => base.FromDict(dict) && IsValid;
}

/// <summary>The look for one region.</summary>
[Line("HUDRegionOverride", 59, 1274)]
public sealed class HUDRegionOverrideConfigData : ConfigData
{
    [Key("R")]
    public int RegionId = -1;

    [Key("H")]
    public int HUDId = -1;

    public bool IsValid => RegionId != -1 && HUDId != -1;

    public override bool FromDict(Dict dict) => base.FromDict(dict) && IsValid;
}

/// <summary>A remote image, in a bundle of its own.</summary>
[Line("WbTxInfo", 55, 1264)]
public sealed class WebTextureBundleConfigData : BundleConfigData<WebTextureBundleInfo>;

/// <summary>Which of the two interfaces the game shows.</summary>
[Line("UISystemToggle", 0, 1290)]
public sealed class UISystemToggleConfigData : ConfigData
{
    [Key("NUISE")]
    public bool NewUISystemEnabled;

    /// <summary>The older pages, for which false asks, are not there.</summary>
    public override IEnumerable<string> FindIdle(Dict dict) => NewUISystemEnabled ? base.FindIdle(dict) : dict.Keys;
}

/// <summary>The named screen layout of each device model; the body is the map itself.</summary>
[Line("DeviceMap", 28, 1265)]
public sealed class DeviceMapConfigData : ConfigData
{
    public Dictionary<string, string?> DeviceMap = [];

    public override Dict ToDict()
    {
        Dict dict = [];
        foreach (var (model, layout) in DeviceMap)
            dict[model] = layout;
        return dict;
    }

    public override bool FromDict(Dict dict)
    {
        DeviceMap = dict.ToDictionary(d => d.Key, d => d.Value as string);
        return true;
    }
}

/// <summary>A named screen layout: the margins that stay clear.</summary>
[Line("DeviceConfig", 29, 1266)]
public sealed class DeviceConfigData : ConfigData
{
    [Key("CN")]
    public string? ConfigurationName;

    [Key("SA")]
    public SafeAreaData SafeArea = new();

    /// <summary>When the device stands on its head; null for the same margins.</summary>
    [Key("UDSA")]
    public SafeAreaData? UpsideDownSafeArea;

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        if (UpsideDownSafeArea == new SafeAreaData())
            UpsideDownSafeArea = null;
        return true;
    }

    /// <summary>Pixels at each edge of the screen that the interface keeps clear.</summary>
    public sealed class SafeAreaData : Record, IEquatable<SafeAreaData>
    {
        [Key("L")]
        public int LeftMargin;

        [Key("R")]
        public int RightMargin;

        [Key("T")]
        public int TopMargin;

        [Key("B")]
        public int BottomMargin;

        public bool Equals(SafeAreaData? other) =>
            other is not null
            && (LeftMargin, RightMargin, TopMargin, BottomMargin)
                == (other.LeftMargin, other.RightMargin, other.TopMargin, other.BottomMargin);

        public override bool Equals(object? other) => Equals(other as SafeAreaData);

        public override int GetHashCode() => LeftMargin << 24 | RightMargin << 16 | TopMargin << 8 | BottomMargin;

        public static bool operator ==(SafeAreaData? a, SafeAreaData? b) => a is null ? b is null : a.Equals(b);

        public static bool operator !=(SafeAreaData? a, SafeAreaData? b) => !(a == b);
    }
}

/// <summary>The parts of the screen that nothing covers, measured by hand for single device models.</summary>
[Line("SafeArea", 86, 1281, IsUnread = true)]
public sealed class SafeAreaConfigData : ConfigData
{
    [Key("SADL", Warning = "ZPCrossPromo does NOT contain the safearea deviceList list!!!!", IsIdle = true)]
    public List<SafeAreaDeviceConfigData> SafeAreaDeviceList = [];
}

/// <summary>One device model, its screen and the uncovered part of it.</summary>
public sealed class SafeAreaDeviceConfigData : Record
{
    [Key("DNK", IsIdle = true)]
    public string deviceName = "";

    [Key("DWK", IsIdle = true)]
    public double deviceWidth;

    [Key("DHK", IsIdle = true)]
    public double deviceHeight;

    [Key("SAYPK", IsIdle = true)]
    public double safeAreaYPosition;

    [Key("SAHK", IsIdle = true)]
    public double safeAreaHeight;
}
