/*
 * Chooses a source for each request: mounted resources come first, and the asset bundle manager
 * serves what they lack. Load passes the manager's answers on in the form that ITrackBundles asks
 * for.
 */
namespace Zephyrine;

/// <summary>Regions and zones from content bundles. What the program has mounted already is taken from there.</summary>
public sealed class TrackBundles : ITrackBundles
{
    readonly MountedTrackBundles _mounted = new();

    public bool IsLocal(TrackBundleInfo bundle) => _mounted.IsLocal(bundle) || KorvexAssetBundleManager.IsBundleLocal(bundle);

    public void Load(
        TrackBundleInfo bundle,
        Action<float> progress,
        Action<SceneObject?> completed,
        Action<BundleLoadErrorType, string> failed
    )
    {
        // From the manager, a main asset that is no SceneObject completes as null. The content
        // test wants the matching ID for a region, but for a zone only that a RegionZoneInfo is
        // present.
        if (_mounted.IsLocal(bundle))
            _mounted.Load(bundle, progress, completed, failed);
        else
            KorvexAssetBundleManager.LoadAssetBundle(
                bundle,
                name => completed(KorvexAssetBundleManager.GetAssetBundleMainAsset(name) as SceneObject),
                (_, error, _, _) => failed(KorvexAssetBundleManager.BundleErrorToType(error), error),
                (_, share) => progress(share),
                content: thing =>
                    thing is SceneObject template
                    && (
                        bundle is RegionBundleInfo region
                            ? template.Get<RegionInfo>()?.ID == region.RegionID
                            : template.Get<RegionZoneInfo>() is not null
                    )
            );
    }

    /// <summary>
    /// Goes to the manager whatever the source was, since mounted content needs no unloading. The
    /// bundle is named by its file name here.
    /// </summary>
    public void Unload(TrackBundleInfo bundle, bool withObjects) =>
        KorvexAssetBundleManager.UnloadAssetBundle(bundle.FileName, withObjects);
}
