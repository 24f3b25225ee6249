/*
 * Answers from mounted resources, without loading a file. Describe turns mounted templates into
 * configuration entries, and Find goes the other way, from an entry to its template. IsLocal and
 * Load both rest on Find. Nothing is kept between calls, so each one searches the resources again.
 */
namespace Zephyrine;

/// <summary>Regions and zones among the things that the program has mounted: "Regions/NAME" and "Zones/REGION/ZONE".</summary>
public sealed class MountedTrackBundles : ITrackBundles
{
    const string Regions = "Regions",
        Zones = "Zones";

    /// <summary>The mounted regions, in the form that the configuration uses.</summary>
    public static List<RegionBundleInfo> List() =>
        [.. Resources.All<SceneObject>(Regions).Select(r => r.Get<RegionInfo>()).OfType<RegionInfo>().Select(Describe)];

    /// <summary>
    /// Templates without the info component are dropped. The zone folder is found by the region's
    /// name: region "A" with zone "B" is looked up under "Zones/A", while its bundle is named "AB".
    /// </summary>
    static RegionBundleInfo Describe(RegionInfo region) =>
        new()
        {
            RegionID = region.ID,
            PrefabName = region.Name,
            BundleName = region.Name,
            BundleLocation = AssetBundleLocation.Shipped,
            ZoneBundles =
            [
                .. Resources
                    .All<SceneObject>($"{Zones}/{region.Name}")
                    .Select(z => z.Get<RegionZoneInfo>())
                    .OfType<RegionZoneInfo>()
                    .Select(zone => new ZoneBundleInfo
                    {
                        Region = region.Name,
                        ZoneID = zone.ID,
                        PrefabName = zone.Name,
                        BundleName = region.Name + zone.Name,
                        BundleLocation = AssetBundleLocation.Shipped,
                    }),
            ],
        };

    public bool IsLocal(TrackBundleInfo bundle) => Find(bundle) is not null;

    /// <summary>
    /// The search runs inside the posted call, so the answer comes after Load has returned. Here
    /// progress is never told.
    /// </summary>
    public void Load(
        TrackBundleInfo bundle,
        Action<float> progress,
        Action<SceneObject?> completed,
        Action<BundleLoadErrorType, string> failed
    ) =>
        World.Current.Post(() =>
        {
            if (Find(bundle) is { } found)
                completed(found);
            else
                failed(BundleLoadErrorType.NotFound, "not found");
        });

    /// <summary>Mounted regions stay in memory.</summary>
    public void Unload(TrackBundleInfo bundle, bool withObjects) { }

    /// <summary>
    /// Matches by ID, not by name; the first match wins. Zones are sought only in their own
    /// region's folder, so two regions may use the same zone ID.
    /// </summary>
    static SceneObject? Find(TrackBundleInfo bundle) =>
        bundle switch
        {
            ZoneBundleInfo zone => Resources
                .All<SceneObject>($"{Zones}/{zone.Region}")
                .FirstOrDefault(z => z.Get<RegionZoneInfo>()?.ID == zone.ZoneID),
            RegionBundleInfo region => Resources.All<SceneObject>(Regions).FirstOrDefault(r => r.Get<RegionInfo>()?.ID == region.RegionID),
            _ => null,
        };
}
