namespace Zephyrine;

/// <summary>A bundle that the track is built from.</summary>
public abstract class TrackBundleInfo : KorvexAssetBundleInfo
{
    /// <summary>The template's name, and its path inside the bundle.</summary>
    [Key("PN")]
    public string PrefabName = "Missing Prefab";

    [Key("PP", IsIdle = true)]
    public string PrefabPath = "Missing Prefab";

    public abstract string Name { get; }

    public override string GetBaseFolderName() => "Track";

    public override int GetBaseVersion() => 1;
}

/// <summary>A region and the zones that belong to it.</summary>
public sealed class RegionBundleInfo : TrackBundleInfo
{
    [Key("ID")]
    public int RegionID = -1;

    [Key("Z")]
    public List<ZoneBundleInfo> ZoneBundles = [];

    /// <summary>The look of the display in this region.</summary>
    [Key("HI")]
    public int HUDId = -1;

    public override string Name => PrefabName.Replace("Region", "");

    public override string GetPartialPath() => $"{GetBasePartialPath()}/{Name}/{BundleVersion}";
}

/// <summary>A zone of a region. Its folder lies inside the region's own version.</summary>
public sealed class ZoneBundleInfo : TrackBundleInfo
{
    public const int DefaultZoneID = -1;

    /// <summary>The name of its region.</summary>
    [Key("R")]
    public string Region = "Missing Region Name";

    [Key("ID")]
    public int ZoneID = DefaultZoneID;

    [Key("DN")]
    public string DisplayName = "";

    public override string Name => PrefabName.Replace("Zone", "") is var name && Region != "" ? name.Replace(Region, "") : name;

    public override string GetPartialPath() => $"{GetBasePartialPath()}/{Region}/{ParentVersion}/{Name}/{BundleVersion}";
}
