using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine;

/// <summary>Decides when the save is written: never during a run, and once for all requests before.</summary>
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

    /// <summary>A request to merge the server's copy: null when there is none, true to upload the result.</summary>
    bool? _pendingCloud;
    double _wait = FirstWait,
        _notBefore;
    readonly CloudResolver _cloud = new(GameProfile.SharedInstance);

    protected override void Created() => GameProfile.SharedInstance.Saved += OnSaved;

    /// <summary>Asks for a save in the next frame that is not part of a run.</summary>
    public void SetPendingSerialize() => _pending = true;

    /// <summary>Asks for a save that may wait until the player leaves.</summary>
    public void SetDelayedSerialize() => _delayed = true;

    /// <summary>Writes what was delayed as soon as possible.</summary>
    public void ProcessDelayedSerialize()
    {
        _pending |= _delayed;
        _delayed = false;
    }

    /// <summary>Asks to merge the server's copy into this save, and to upload the result if any of the requests wants that.</summary>
    public void SetPendingCloudResolve(bool inSaveToCloud)
    {
        _pendingCloud = inSaveToCloud || _pendingCloud == true;
        // At the next start, an upload that is later than the save of this device would look like another device's.
        _pending |= inSaveToCloud;
    }

    /// <summary>Merges a copy after the player has decided about it.</summary>
    public void JoinWithCloud(string text) => _cloud.Join(text);

    protected override void Update()
    {
        var run = WorldInfo.TheRun;
        // Only a run of the main game delays the save. In the classic game this is null, and saves are written at once.
        if (run is { InProgress: true })
            return;
        if (_pending && Time.RealNow >= _notBefore)
            Save();
        // After a death the run may still go on: merge only when it has ended.
        if (run is not { IsGameActive: false } || _pendingCloud is not { } sendBack || _cloud.IsRunning)
            return;
        _pendingCloud = null;
        _cloud.ResolveWithCloud(sendBack);
    }

    // The player may not come back after leaving: these return only when the save is on the disk.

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

    /// <summary>
    /// While the player was away, a day may have passed, and he may have played on another device. A run that is not finished yet belongs
    /// to the day on which it began: leave that alone.
    /// </summary>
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
