namespace Zephyrine;

/// <summary>Holds what the track needs before a piece can be built: the loaded region with its zones, pools and chance.</summary>
public sealed class TrackSystem : Component
{
    const string LogChannel = "Track",
        DefaultPacingPath = "Track/ZPPacing";
    static readonly PerGame<TrackSystem?> _instance = new();

    /// <summary>Copies of pieces made in one frame while a region loads.</summary>
    const int CopiesPerFrame = 100;

    RegionLoad? _load;

    /// <summary>The new version of the loaded region, if it was not there in time.</summary>
    RegionBundleInfo? _missed;

    public static TrackSystem? Instance => _instance.Value;

    /// <summary>The one track creator of the game, on the same object.</summary>
    public static TrackCreator TrackMgr => Instance!.Creator;

    public static RandomStream GetRandom() => RandomStream.OfTrack;

    [Live]
    public TrackCreator Creator { get; private set; } = null!;

    [Live]
    public TrackPools Pools { get; private set; } = null!;

    [Live]
    public Sights Sights { get; private set; } = null!;

    /// <summary>The bottom of every pacing stack.</summary>
    [Live]
    public TrackPacing? DefaultPacing { get; set; }
    public List<RegionInfo> RegionInfos { get; } = [];
    public List<RegionZoneInfo> RegionZoneInfos { get; } = [];

    /// <summary>The regions that can be loaded.</summary>
    public List<RegionBundleInfo> RegionBundles { get; } = [];

    /// <summary>The first failed bundle ends the whole load.</summary>
    public bool StopOnLoadFailure = true;

    /// <summary>Where regions come from.</summary>
    [Live]
    public ITrackBundles Bundles { get; set; } = new TrackBundles();

    /// <summary>The sky around the track, or null.</summary>
    [Live]
    public SceneObject? SkyBox { get; private set; }

    [Live]
    public MeshRenderer? SkyBoxRenderer { get; private set; }

    /// <summary>A region is about to take the place of the one before; true when some of it has to be downloaded.</summary>
    public event Action<bool>? OnLoadStarted;
    public event Action<float>? OnLoadProgress;

    /// <summary>Ends every load: the region stands with its pools, or it could not be loaded.</summary>
    public event Action<bool, BundleLoadErrorType>? OnLoadCompleted;

    /// <summary>The bundle of the region itself could not be loaded.</summary>
    public event Action<BundleLoadErrorType>? OnLoadFailed;

    /// <summary>A run may begin.</summary>
    public bool AreAssetsReady { get; private set; }

    /// <summary>Share of the day's light that the runner's place gets. Eyes, and the picture, need a moment for a change.</summary>
    [Live]
    public float Sunlight { get; set; } = 1;
    const float SunlightChangesASecond = 3.5f;

    protected override void Update()
    {
        var air = Surroundings.Current;
        air.Daylight = Space.Lerp(air.Daylight, Sunlight, MathF.Min(1, Time.Delta * SunlightChangesASecond));
    }

    int _forceOpaqueCount;

    /// <summary>The track is drawn solid at any distance while anyone has set this. Each true needs a false.</summary>
    [Live]
    public bool ForceOpaque
    {
        get => _forceOpaqueCount > 0;
        set
        {
            KorvexAssert.Code(value || _forceOpaqueCount > 0, "ForceOpaque toggle ref count mismatch", KorvexAssert.Type.Always);
            _forceOpaqueCount = Math.Max(0, _forceOpaqueCount + (value ? 1 : -1));
        }
    }

    /// <summary>A seed that builds the same track again; null takes a new one each time.</summary>
    [Live]
    public int? Seed { get; set; }

    protected override void Created()
    {
        _instance.Value = this;
        RandomStream.OfTrack = new();
        Creator = Object.GetOrAdd<TrackCreator>();
        Pools = new(Object);
        Sights = new(Object);
    }

    protected override void Destroyed() => RandomStream.OfTrack = null;

    /// <summary>Readies the creator for a new track in the loaded region.</summary>
    public void InitializeTrack()
    {
        RandomStream.OfTrack = Seed is { } seed ? new(seed) : new();
        Sights.Begin(RandomStream.OfTrack.SeedValue);
        Log($"Track Random initialized with seed: {RandomStream.OfTrack.SeedValue}");
        if (RegionInfos.Count == 0)
            Error("no region is loaded: the track stays empty");
        else
            Creator.Initialize(RegionInfos[0], RegionZoneInfos, DefaultPacing);
    }

    // Loading

    /// <summary>Call it once the configuration has been read.</summary>
    public void Initialize()
    {
        RefreshRegions();
        if (DefaultPacing.IsAlive())
            return;
        DefaultPacing = Resources.Load<SceneObject>(DefaultPacingPath) is { } template
            ? SceneObject.Instantiate(template, Object).Get<TrackPacing>()
            : Object.GetOrAdd<TrackPacing>();
    }

    /// <summary>Updates the list of regions from the catalogue. A load that is under way keeps the old list.</summary>
    public void RefreshRegions()
    {
        var catalogue = ZPWorldInfo.RegionMgr;
        if (catalogue.BundleData.Count == 0)
            catalogue.UseBuiltIn(MountedTrackBundles.List());
        RegionBundles.Clear();
        RegionBundles.AddRange(catalogue.BundleData.Values);
    }

    public bool IsRegionLocal(RegionBundleInfo? region) =>
        region is not null && Bundles.IsLocal(region) && region.ZoneBundles.TrueForAll(Bundles.IsLocal);

    /// <summary>A new version of the loaded region has arrived since it was loaded.</summary>
    public bool IsOutdated => IsRegionLocal(_missed);

    /// <summary>The region can be loaded now: from the server, or in an older version that is on this device.</summary>
    public bool IsWithinReach(RegionBundleInfo region) =>
        IsRegionLocal(region) || KorvexNetworkHelper.CheckNetworkStatus() || IsAnyVersionLocal(region);

    static bool IsAnyVersionLocal(RegionBundleInfo region) =>
        KorvexAssetBundleManager.IsAnyVersionLocal(region) && region.ZoneBundles.TrueForAll(KorvexAssetBundleManager.IsAnyVersionLocal);

    /// <summary>Loads a region with its zones in place of the one before. It takes many frames and ends with one <see cref="OnLoadCompleted"/>.</summary>
    public void LoadRegion(int regionID)
    {
        if (RegionBundles.Count == 0)
            Initialize();
        if (RegionBundles.Count == 0)
        {
            Error("No Regions Defined");
            return;
        }
        if (RegionBundles.Find(r => r.RegionID == regionID) is not { } region)
        {
            ErrorHandler.FatalError(ErrorHandler.PromoDataNoRegionDataError);
            return;
        }
        if (!RegionLoad.IsLocationValid(region))
        {
            Warning($"region {regionID} lies at an unknown place ({region.BundleLocation}): the region before it stays");
            OnLoadCompleted?.Invoke(false, BundleLoadErrorType.Generic);
            return;
        }
        OnLoadStarted?.Invoke(!IsRegionLocal(region));
        UnloadRegions();
        if (!IsRegionLocal(region) && IsAnyVersionLocal(region))
            Run(Renew(region), nameof(Renew));
        else
            Begin(region);
    }

    /// <summary>
    /// Fetches the new version of a region whose old one is on this device. If that takes too long, the player runs in the old version, and
    /// in the new one once all of it has arrived.
    /// </summary>
    IEnumerator<Wait> Renew(RegionBundleInfo region)
    {
        List<TrackBundleInfo> all = [region, .. region.ZoneBundles];
        var missing = all.FindAll(bundle => !KorvexAssetBundleManager.IsBundleLocal(bundle));
        int done = 0;
        float share = 0;
        // The player waits for these bundles: load them before those for later.
        foreach (var bundle in missing)
            KorvexAssetBundleManager.DownloadAssetBundle(
                bundle,
                _ => End(),
                (_, _, _, _) => End(),
                (_, now) => share = now,
                priority: true
            );
        for (Patience patience = new(); done < missing.Count && !patience.IsOver(done + share); )
        {
            OnLoadProgress?.Invoke((done + share) / missing.Count);
            yield return Wait.Frame;
        }
        _missed = IsRegionLocal(region) ? null : region;
        Begin(_missed is null ? region : KorvexAssetBundleManager.FindOtherVersion(region));

        void End() => (done, share) = (done + 1, 0);
    }

    void Begin(RegionBundleInfo region)
    {
        var load = _load = new RegionLoad(Bundles, region);
        load.Progressed += progress => OnLoadProgress?.Invoke(progress);
        load.RegionFailed += error => OnLoadFailed?.Invoke(error);
        load.Arrived += Place;
        load.Finished += () => Run(Finish(load), nameof(Finish));
        load.Start(StopOnLoadFailure);
    }

    void Place(SceneObject template)
    {
        var made = SceneObject.Instantiate(template, Object);
        if (made.Get<RegionInfo>() is { } region)
            RegionInfos.Add(region);
        if (made.Get<RegionZoneInfo>() is { } zone)
            RegionZoneInfos.Add(zone);
    }

    IEnumerator<Wait> Finish(RegionLoad load)
    {
        // A wrong configuration may name another region's bundle: that is a failure, or the player would wait for ever.
        bool success = load.FailedCount == 0 && RegionInfos.Count > 0 && RegionInfos[0].ID == load.RegionID && RegionZoneInfos.Count > 0;
        if (success)
        {
            SetScene(RegionInfos[0]);
            // Restore the order of the zones, because runs begin in the first one: those that were fetched from the server have arrived
            // last.
            List<int> order = [.. load.ZoneIDs];
            RegionZoneInfos.Sort((a, b) => order.IndexOf(a.ID) - order.IndexOf(b.ID));
            // The pieces ask the creator for the region's materials when they are made.
            InitializeTrack();
            int made = 0;
            foreach (var _ in Pools.Fill(RegionZoneInfos))
                if (++made % CopiesPerFrame == 0)
                    yield return Wait.Frame;
            Sights.Make(RegionZoneInfos, Creator);
        }
        else
        {
            string region = RegionInfos.Count > 0 ? RegionInfos[0].Name : "null";
            if (RegionInfos.Count > 0 && RegionInfos[0].ID != load.RegionID)
                Error($"the bundle of region {load.RegionID} holds region {RegionInfos[0].ID}");
            Error(
                $"Failed to load region {region}.  Failed Bundle Count: {load.FailedCount}   Region Count: {RegionInfos.Count}   Zone Count: {RegionZoneInfos.Count}"
            );
        }
        yield return Wait.EndOfFrame;
        load.Release(withObjects: !success);
        AreAssetsReady = success;
        // Must stay last: a listener may load another region at once.
        OnLoadCompleted?.Invoke(success, success || load.Error != BundleLoadErrorType.None ? load.Error : BundleLoadErrorType.Generic);
    }

    /// <summary>Light, air and sky of the region.</summary>
    void SetScene(RegionInfo region)
    {
        if (region.SkyboxPrefab is { } sky)
            SkyBoxRenderer = (SkyBox = SceneObject.Instantiate(sky)).Below<MeshRenderer>();
        (region.Object.Get<RegionSky>() ?? new()).Apply(region);
        if (region.Object.Get<RegionVertexFog>() is { } fog)
            fog.SetFogRenderSettings();
        else
            Surroundings.Current.FogStrength = 0;
    }

    public void UnloadRegions()
    {
        StopSteps(nameof(Renew));
        StopSteps(nameof(Finish));
        AreAssetsReady = false;
        Creator.Shutdown();
        Pools.Clear();
        Sights.Clear();
        SkyBox?.DestroyNow();
        (SkyBox, SkyBoxRenderer) = (null, null);
        foreach (var region in RegionInfos)
            region.Object.DestroyNow();
        foreach (var zone in RegionZoneInfos)
            zone.Object.DestroyNow();
        RegionInfos.Clear();
        RegionZoneInfos.Clear();
        _load?.Release(withObjects: true);
        (_load, _missed) = (null, null);
    }

    /// <summary>Shows what the runner can see from its piece, once a frame.</summary>
    public void UpdateVisibility(TrackPiece piece) => piece.RecursiveVisibility();

    public static void Log(string text) => KorvexLog.Log(LogChannel, text);

    public static void Warning(string text) => KorvexLog.Warn(LogChannel, text);

    public static void Error(string text) => KorvexLog.Error(LogChannel, text);
}
