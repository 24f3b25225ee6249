using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine;

/// <summary>Decides when the save is written: never during a run, and once for all that asked before.</summary>
public sealed class ZPPersistentData : Component
{
    const string LogChannel = "Game";

    /// <summary>Seconds until a failed write is tried again; they double up to the longest wait.</summary>
    const double FirstWait = 2,
        LongestWait = 60;

    static readonly PerGame<ZPPersistentData> _instance = new(() => GameProfile.SharedInstance.Object.GetOrAdd<ZPPersistentData>());

    public static ZPPersistentData Instance => _instance.Value;

    bool _pending,
        _delayed,
        _toldPause;
    readonly FrameCounter _fps = new(static () => Time.RealNow);
    readonly LatePictures _late = new(static () => Time.RealNow);
    int _pictures;

    /// <summary>Null while nobody asks; true to send the result back.</summary>
    bool? _pendingCloud;
    double _wait = FirstWait,
        _notBefore;
    readonly CloudResolver _cloud = new(GameProfile.SharedInstance);

    /// <summary>The fewest and the most pictures a second that a run has had since the start; 0 before the first.</summary>
    public float MinFPS { get; private set; }
    public float MaxFPS { get; private set; }

    /// <summary>Seconds that a picture takes just now; 0 without a window.</summary>
    public float PictureTime => _fps.FrameTime;

    protected override void Created() => GameProfile.SharedInstance.Saved += OnSaved;

    /// <summary>Asks for a save in the next frame outside a run.</summary>
    public void SetPendingSerialize() => _pending = true;

    /// <summary>Asks for a save when the player leaves, at the latest.</summary>
    public void SetDelayedSerialize() => _delayed = true;

    /// <summary>The time has come for what was delayed.</summary>
    public void ProcessDelayedSerialize()
    {
        _pending |= _delayed;
        _delayed = false;
    }

    /// <summary>Asks for the server's copy to be joined with this one, and for the result to be sent back when one who asks wants that.</summary>
    public void SetPendingCloudResolve(bool inSaveToCloud) => _pendingCloud = inSaveToCloud || _pendingCloud == true;

    /// <summary>Joins a copy that the player has decided about.</summary>
    public void JoinWithCloud(string text) => _cloud.Join(text);

    void MeasurePictures()
    {
        if (Surroundings.Current.Pictures == _pictures)
            return;
        _pictures = Surroundings.Current.Pictures;
        _fps.Update();
        // While the game loads, pictures are late on every machine.
        if (!World.Current.IsLoading)
            _late.Judge(_fps.FrameTime);
        if (WorldInfo.TheRun is not { InProgress: true, IsPaused: false } || _fps.FPS <= 0)
            return;
        MinFPS = MinFPS == 0 ? _fps.FPS : MathF.Min(MinFPS, _fps.FPS);
        MaxFPS = MathF.Max(MaxFPS, _fps.FPS);
    }

    protected override void Update()
    {
        MeasurePictures();
        var run = WorldInfo.TheRun;
        // The classic game has no such run, and what it brings must last, too.
        if (run is { InProgress: true })
            return;
        if (_pending && Time.RealNow >= _notBefore)
            Save();
        // After a death the run may still be continued: the copies join when it is over for good.
        if (run is not { IsGameActive: false } || _pendingCloud is not { } sendBack || _cloud.IsRunning)
            return;
        _pendingCloud = null;
        _cloud.ResolveWithCloud(sendBack);
    }

    // The player may not come back: all goes to the disk before these return.

    protected override void PauseChanged(bool paused)
    {
        if (paused || _toldPause)
            Reports.Send(paused ? "ApplicationPause" : "ApplicationResume", ("Cause", Links.PauseCause));
        _toldPause = paused;
        if (!paused)
        {
            Links.PauseCause = "";
            ComeBack();
            return;
        }
        if (_pending || _delayed)
            Save();
        GameProfile.SharedInstance.Keeper?.Finish();
    }

    /// <summary>Meanwhile a day may have passed, and another device may have played on. A run that is not settled counts for its own day.</summary>
    void ComeBack()
    {
        if (WorldInfo.TheRun is not { IsGameActive: false })
            return;
        GameProfile.GetActiveUserData().CheckForDailyStreakReset();
        SetPendingCloudResolve(inSaveToCloud: true);
    }

    protected override void Quitting()
    {
        Save();
        ZPQualitySettingsManager.RemoveQualityCrashGuard();
        World.Current.Settings.Save();
        GameProfile.SharedInstance.Keeper?.Finish();
    }

    void Save()
    {
        KorvexLog.Log(LogChannel, "GameController: Pending serialize");
        (_pending, _delayed) = (false, false);
        GameProfile.SharedInstance.Serialize();
    }

    void OnSaved(Status status)
    {
        _wait = status == Status.Ok ? FirstWait : Math.Min(_wait * 2, LongestWait);
        _notBefore = status == Status.Ok ? 0 : Time.RealNow + _wait;
        _pending |= status != Status.Ok;
    }
}
