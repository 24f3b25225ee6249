namespace Zephyrine;

/// <summary>Holds what the track needs before a piece can be built: the loaded region with its zones, pools and chance.</summary>
public sealed class TrackSystem : Component
{
    const string LogChannel = "Track";
    static readonly PerGame<TrackSystem?> _instance = new();
    RandomStream _random = new();

    public static TrackSystem? Instance => _instance.Value;
    /// <summary>The one track creator of the game, on the same object.</summary>
    public static TrackCreator TrackMgr => Instance!.Creator;
    /// <summary>All decisions of a track draw from this stream, in the order in which they happen.</summary>
    public static RandomStream GetRandom() => Instance!._random;

    [Live] public TrackCreator Creator { get; private set; } = null!;
    [Live] public TrackPools Pools { get; private set; } = null!;
    /// <summary>The bottom of every pacing stack.</summary>
    [Live] public TrackPacing? DefaultPacing { get; set; }
    public List<RegionInfo> RegionInfos { get; } = [];
    public List<RegionZoneInfo> RegionZoneInfos { get; } = [];

    /// <summary>The sky around the track, or null.</summary>
    [Live] public SceneObject? SkyBox { get; private set; }

    /// <summary>A region is about to take the place of the one before.</summary>
    public event Action? OnLoadStarted;
    /// <summary>The region stands, or could not be loaded.</summary>
    public event Action<bool>? OnLoadCompleted;
    /// <summary>A run may begin.</summary>
    public bool AreAssetsReady => RegionInfos.Count > 0;

    /// <summary>Set it to build the same track again; null takes a new seed each time.</summary>
    [Live] public int? Seed { get; set; }

    protected override void Created()
    {
        _instance.Value = this;
        Creator = Object.GetOrAdd<TrackCreator>();
        Pools = new(Object);
    }

    /// <summary>Readies the creator for a new track in the loaded region.</summary>
    public void InitializeTrack()
    {
        _random = Seed is { } seed ? new(seed) : new();
        Log($"Track Random initialized with seed: {_random.SeedValue}");
        if (RegionInfos.Count == 0) Error("no region is loaded: the track stays empty");
        else Creator.Initialize(RegionInfos[0], RegionZoneInfos, DefaultPacing);
    }

    /// <summary>Loads a region with its zones in place of the one before.</summary>
    public void LoadRegion(int regionID)
    {
        OnLoadStarted?.Invoke();
        UnloadRegions();
        if (Resources.All<SceneObject>("Regions").FirstOrDefault(r => r.Get<RegionInfo>()?.ID == regionID) is { } region)
        {
            RegionInfos.Add(SceneObject.Instantiate(region, Object).Get<RegionInfo>()!);
            foreach (var zone in Resources.All<SceneObject>("Zones/" + RegionInfos[0].Name).ToArray())
                RegionZoneInfos.Add(SceneObject.Instantiate(zone, Object).Get<RegionZoneInfo>()!);
            if (RegionInfos[0].SkyboxPrefab is { } sky) SkyBox = SceneObject.Instantiate(sky);
            InitializeTrack();
            CreatePools();
        }
        OnLoadCompleted?.Invoke(AreAssetsReady);
    }

    public void UnloadRegions()
    {
        Creator.Shutdown();
        foreach (var region in RegionInfos) region.Object.Destroy();
        foreach (var zone in RegionZoneInfos) zone.Object.Destroy();
        RegionInfos.Clear();
        RegionZoneInfos.Clear();
        SkyBox?.Destroy();
        SkyBox = null;
    }

    /// <summary>Shows what the runner can see from its piece, once a frame.</summary>
    public void UpdateVisibility(TrackPiece piece) { }

    public void CreatePools()
    {
        foreach (var zone in RegionZoneInfos) Pools.Create(zone);
    }

    public static void Log(string text) => KorvexLog.Log(LogChannel, text);
    public static void Warning(string text) => KorvexLog.Warn(LogChannel, text);
    public static void Error(string text) => KorvexLog.Error(LogChannel, text);
}
