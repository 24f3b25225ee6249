/*
 * Requests a region's bundle and those of its zones, and gathers the answers into one progress
 * value and one end. The constructor picks the bundles, Start requests them, and each answer
 * passes through Complete or Fail, which take the bundle out of the waiting set. When that set is
 * empty, FinishIfDone raises Finished. Subscribe to the events before calling Start, as they are
 * not repeated for late listeners.
 */
namespace Zephyrine;

/// <summary>Loads the bundles of a region and its zones. After <see cref="Release"/> it ignores what still arrives.</summary>
public sealed class RegionLoad
{
    readonly ITrackBundles _bundles;
    readonly RegionBundleInfo _region;
    /// <summary>
    /// Its keys are the accepted bundles and stay the same after the constructor; only the shares
    /// change.
    /// </summary>
    readonly Dictionary<TrackBundleInfo, float> _progress = [];
    /// <summary>
    /// Bundles still without an answer. Removal from here is what makes an answer count only once.
    /// </summary>
    readonly HashSet<TrackBundleInfo> _waiting = [];
    bool _isOver;

    public int RegionID => _region.RegionID;
    public IEnumerable<int> ZoneIDs => _region.ZoneBundles.Select(static zone => zone.ZoneID);

    /// <summary>The mean of all bundles, 0 to 1.</summary>
    public float Progress => _progress.Count == 0 ? 0 : _progress.Values.Sum() / _progress.Count;
    public int FailedCount { get; private set; }
    public BundleLoadErrorType Error { get; private set; }

    public event Action<float>? Progressed;
    public event Action<SceneObject>? Arrived;

    /// <summary>The region's own bundle failed.</summary>
    public event Action<BundleLoadErrorType>? RegionFailed;

    /// <summary>All bundles have arrived or failed.</summary>
    public event Action? Finished;

    public RegionLoad(ITrackBundles bundles, RegionBundleInfo region)
    {
        (_bundles, _region) = (bundles, region);
        // A bundle with an undefined location is logged and left out: it is neither requested nor
        // counted in Progress or FailedCount.
        foreach (TrackBundleInfo bundle in (TrackBundleInfo[])[region, .. region.ZoneBundles])
        {
            if (IsLocationValid(bundle))
                _progress[bundle] = 0;
            else
                TrackSystem.Warning($"Cannot load Zone Bundle {bundle.BundleName}.  BundleType {bundle.BundleLocation} is invalid");
        }
        _waiting.UnionWith(_progress.Keys);
    }

    public static bool IsLocationValid(TrackBundleInfo bundle) => Enum.IsDefined(bundle.BundleLocation);

    /// <param name="stopOnFailure">The first failed bundle ends the whole load.</param>
    public void Start(bool stopOnFailure)
    {
        foreach (var bundle in _progress.Keys.ToArray())
        {
            if (bundle is ZoneBundleInfo)
                TrackSystem.Log($"Load Zone Bundle {bundle.Name} in Region {_region.Name}");
            _bundles.Load(
                bundle,
                p => Report(bundle, p),
                template => Complete(bundle, template),
                (error, text) => Fail(bundle, error, text, stopOnFailure)
            );
        }
    }

    void Report(TrackBundleInfo bundle, float progress)
    {
        if (_isOver)
            return;
        // With four bundles at 1, 0.5, 0 and 0, listeners are told 0.375.
        _progress[bundle] = progress;
        Progressed?.Invoke(Progress);
    }

    void Complete(TrackBundleInfo bundle, SceneObject? template)
    {
        // Drops answers after the end, second answers, and those of bundles that a stopping
        // failure has given up.
        if (_isOver || !_waiting.Remove(bundle))
            return;
        if (template is null)
            TrackSystem.Error($"Missing Main Asset in {Kind(bundle)} bundle {bundle.BundleName}");
        else
            Arrived?.Invoke(template);
        // The objects of a zone are made: free the memory of its file at once.
        if (bundle is ZoneBundleInfo)
            _bundles.Unload(bundle, withObjects: false);
        // A source may never tell progress, so the share is set to full here, before Finished can
        // be raised.
        Report(bundle, 1);
        TrackSystem.Log($"Loaded {Kind(bundle)} bundle: {bundle.BundleName} waiting for: {_waiting.Count}  Progress: {Progress}");
        FinishIfDone();
    }

    void Fail(TrackBundleInfo bundle, BundleLoadErrorType error, string text, bool stop)
    {
        if (_isOver || !_waiting.Remove(bundle))
            return;
        TrackSystem.Error(
            $"Track Bundle Failed: {bundle.BundleName} Reason: {text}, IsShippedBundle: {bundle.BundleLocation == AssetBundleLocation.Shipped}"
        );
        // Bundles given up count as failed too: if the first of four fails with stop set, this
        // adds 1 + 3 = 4. It must be counted before the set is cleared.
        FailedCount += stop ? 1 + _waiting.Count : 1;
        Error = error;
        if (stop)
        {
            foreach (var other in _waiting)
                _bundles.Unload(other, withObjects: true);
            // An empty set lets FinishIfDone end the load below. The shares of these bundles stay
            // as they were, so Progress may end under 1.
            _waiting.Clear();
        }
        // A failed bundle also counts as done, or Progress could not reach 1.
        Report(bundle, 1);
        if (bundle is RegionBundleInfo)
            RegionFailed?.Invoke(error);
        FinishIfDone();
    }

    void FinishIfDone()
    {
        if (_isOver || _waiting.Count > 0)
            return;
        // Set before the event, so that a handler calling back into this object cannot raise
        // Finished again.
        _isOver = true;
        Finished?.Invoke();
    }

    /// <summary>Lets the bundles go; the objects stay while the region is in use.</summary>
    public void Release(bool withObjects)
    {
        // Comes first, so that no answer arriving during the unloading raises an event or changes
        // the shares.
        _isOver = true;
        foreach (var bundle in _progress.Keys)
            _bundles.Unload(bundle, withObjects);
    }

    static string Kind(TrackBundleInfo bundle) => bundle is RegionBundleInfo ? "region" : "zone";
}
