using System.Globalization;
using System.Runtime.InteropServices;
using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine;

/// <summary>The save of this device: it is read at the start, written when asked, and holds the one who plays.</summary>
public sealed class GameProfile : Component
{
    public const string LogChannel = "GameProfile";
    public const string BuildVersion = "1.100.0.0";
    const string SaveFilePath = "profile.sav", BuildVersionKey = "BuildVersion", LastBuildVersionKey = "LastBuildVersion", SavedGameKey = "ZP2SavedGame";
    const int FirstProbability = 10, FirstSpecialProbability = 100, LongestPlainId = 64;
    const string ContinueText = "继续", DiskFullText = "不能保存进度!\n\n请释放设备上的空间来保存游戏进度!",
        RestoredText = "存档已损坏。\n\n已恢复到上一次保存的进度。", LostText = "存档已损坏，无法读取。\n\n损坏的存档已保留，请联系客服。";

    static readonly PerGame<GameProfile> _instance = new(() =>
    {
        var holder = SceneObject.Create("GameProfile");
        holder.IsKept = true;
        return holder.Add<GameProfile>();
    });

    /// <summary>It stands, and has read the save, as soon as somebody asks for it.</summary>
    public static GameProfile SharedInstance => _instance.Value;

    public static PlayerStats GetActiveUserData() => SharedInstance.GetUserData();

    /// <summary>Null in a game that keeps nothing.</summary>
    SaveWriter? _writer;
    PlayerStats? _player;
    bool _toldDiskFull;

    event Action<GameProfileData>? Loaded, Saving;

    public GameProfileData ProfileData { get; private set; } = new();
    public IPlayerAccount Account { get; private set; } = new LocalAccount();
    public InstallStatus InstallStatus { get; private set; }
    /// <summary>Of the start before; empty for a new installation.</summary>
    public string LastBuildVersion { get; private set; } = "";
    /// <summary>Off while the player chooses between this save and the server's.</summary>
    public bool SaveEnabled { get; set; } = true;
    /// <summary>The last run beat the stored best score.</summary>
    public bool IsBestScoreRecord { get; internal set; }

    /// <summary>Displays of coins and gems follow this.</summary>
    public event Action<CurrencyChange>? CurrencyChanged;
    internal void Show(CurrencyChange change) => CurrencyChanged?.Invoke(change);

    /// <summary>Tells how each write went, once it is done.</summary>
    public event Action<Status>? Saved;

    protected override void Created()
    {
        UpdateInstallStatus();
        LogIn(Account);
    }

    // Players

    /// <summary>The player of the account; he is made when the save does not know him.</summary>
    public PlayerStats GetUserData()
    {
        int id = int.TryParse(Account.UserId, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;
        if (_player?.playerId == id) return _player;
        return _player = ProfileData.FindPlayerStats(id) ?? CreatePlayerStats(id);
    }

    public PlayerStats CreatePlayerStats(int inPlayerID)
    {
        if (ProfileData.FindPlayerStats(inPlayerID) is { } known)
        {
            KorvexLog.Error(LogChannel, "PlayerStats with ID {0} already exists", inPlayerID);
            return known;
        }
        PlayerStats player = new(inPlayerID);
        ProfileData.Players.Add(player);
        return player;
    }

    /// <summary>Takes all players of this device back to the start.</summary>
    public void Reset()
    {
        foreach (var player in ProfileData.Players) player.Reset();
        ProfileData.MerchandiseNewItemDate = ProfileData.FacebookAlertLastVisitedDateTime = KorvexDateTimeHelper.KorvexMinDateTime;
    }

    // Reading

    /// <summary>Plays on with another account and its own save.</summary>
    public void LogIn(IPlayerAccount account)
    {
        _writer?.Finish();
        Account = account;
        _player = null;
        ProfileData = Read() ?? new();
        if (ProfileData.CollectableProbabilities.Count == 0) ProfileData.CollectableProbabilities.Add(FirstProbability);
        if (ProfileData.CollectableSpecialProbabilities.Count == 0) ProfileData.CollectableSpecialProbabilities.Add(FirstSpecialProbability);
        GetUserData();
        // The first writing is by far the slowest one: better now than in the first frames.
        ProfileData.ToDict();
        Loaded?.Invoke(ProfileData);
    }

    /// <summary>
    /// For parts of the game that keep their own state in the save: they take it now and whenever a save is read, and give
    /// it back before each write.
    /// </summary>
    public void Share(Action<GameProfileData> take, Action<GameProfileData> giveBack)
    {
        Loaded += take;
        Saving += giveBack;
        take(ProfileData);
    }

    GameProfileData? Read()
    {
        if (World.Current.DataFolder is not { } folder)
        {
            _writer = null;
            return null;
        }
        SaveFiles files = new(Path.Combine(folder, $"{FilePrefix(Account.UserId)}_{SaveFilePath}"));
        _writer = new(files, World.Current, OnWritten);
        TakeServersCopy(files);
        var data = SaveReader.ReadNewest(files, out bool damaged);
        if (damaged) Tell(data is null ? LostText : RestoredText);
        else if (data is null && World.Current.Settings.Has(SavedGameKey)) SaveReader.ReportFailure("InternalAndExternalMainFileDoesNotExist_");
        return data;
    }

    /// <summary>The id comes from outside: it must not lead out of the folder.</summary>
    static string FilePrefix(string userId) =>
        userId.Length is > 0 and <= LongestPlainId && userId.All(c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_') ? userId : SaveLoad.checkState(userId);

    /// <summary>A new device begins with the copy that the server has.</summary>
    void TakeServersCopy(SaveFiles files)
    {
        if (Account.CloudLoadEventInfo is not { Result: true, Waiting: false, Results.Length: > 0 } fetched) return;
        if (!files.Copies.Any(File.Exists) && SaveReader.ReadText(fetched.Results, fromCloud: true, out string failure) is { } data)
            try { files.Write(SaveLoad.Wrap(Json.Write(data.ToDict()))); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { KorvexLog.Error(LogChannel, "The server's copy cannot be kept: {0}", error.Message); }
        fetched.Reset();
    }

    // Writing

    /// <summary>Writes the save, beside the running game.</summary>
    public void Serialize()
    {
        if (!SaveEnabled || _writer is null)
        {
            KorvexLog.Log(LogChannel, "WriteProfileDataToLocalFilesystem - Saving is currently disabled");
            return;
        }
        Saving?.Invoke(ProfileData);
        _writer.Write(ProfileData.ToDict());
    }

    /// <summary>Waits until everything that was asked for is on the disk.</summary>
    public void FinishWriting() => _writer?.Finish();

    void OnWritten(Exception? failure)
    {
        var status = failure is null ? Status.Ok : KorvexFileSystem.StatusOf(failure);
        if (failure is null)
        {
            _toldDiskFull = false;
            Account.SaveWritten();
            if (!World.Current.Settings.Has(SavedGameKey))
            {
                World.Current.Settings.Set(SavedGameKey, 1);
                World.Current.Settings.Save();
            }
        }
        else
        {
            KorvexLog.Error(LogChannel, "WriteProfileDataToLocalFilesystem FAILED: {0}", failure);
            if (status != Status.NotEnoughSpace) KorvexAssert.Code("Unhandled file write error", KorvexAssert.Type.Once);
            else if (!_toldDiskFull) Tell(DiskFullText);
            _toldDiskFull = status == Status.NotEnoughSpace;
        }
        Saved?.Invoke(status);
    }

    static void Tell(string text) => World.Current.Show(new(text, Color.Black, ContinueText));

    // The version that played here before

    void UpdateInstallStatus()
    {
        var settings = World.Current.Settings;
        if (!settings.Has(BuildVersionKey))
        {
            InstallStatus = InstallStatus.NewInstall;
            return;
        }
        LastBuildVersion = settings.Text(BuildVersionKey);
        InstallStatus = LastBuildVersion == BuildVersion ? InstallStatus.CurrentInstall : InstallStatus.NewUpdate;
        settings.Set(LastBuildVersionKey, LastBuildVersion);
        settings.Save();
    }

    /// <summary>The first region stands: from now on this version counts as installed.</summary>
    public void SaveBuildAndAppVersion()
    {
        if (IsNewInstallOrUpdate())
        {
            World.Current.Settings.Set(BuildVersionKey, BuildVersion);
            World.Current.Settings.Save();
            Reports.Send(InstallStatus.ToString(), ("Date", Time.LocalNow.ToString("yyyy-MM-dd")), ("AppVersion", BuildVersion));
        }
        Reports.Send("DeviceInfo", ("OS", Environment.OSVersion.VersionString), ("CPU", RuntimeInformation.ProcessArchitecture.ToString()));
    }

    public bool IsNewInstallOrUpdate() => InstallStatus is InstallStatus.NewInstall or InstallStatus.NewUpdate;

    /// <summary>All that the player's state depends on is loaded: the regions take theirs, and the day counts.</summary>
    public void FinishInitialization()
    {
        Share(TakeRegions, _ => GetUserData().Regions = ZPWorldInfo.RegionMgr.ToDict());
        UpdateDaysPlayed();
        if (ProfileData.HasOldPlayers) Serialize();
    }

    void TakeRegions(GameProfileData data)
    {
        var regions = ZPWorldInfo.RegionMgr;
        foreach (var region in regions.SaveData.Values) region.Purchased = region.DidLoadAtStartup = false;
        regions.FromDict(GetUserData().Regions);
    }

    void UpdateDaysPlayed()
    {
        var data = ProfileData;
        if (data.InstallDate == default) data.InstallDate = Time.Today;
        data.DaysSinceInstall = Math.Max(0, (int)(Time.LocalNow - data.InstallDate).TotalDays);
        if (data.LastDayPlayed < Time.Today)
        {
            data.LastDayPlayed = Time.Today;
            data.DaysPlayed++;
        }
        Reports.SetMetric("DaysSinceInstall", data.DaysSinceInstall);
        Reports.SetMetric("DaysPlayed", data.DaysPlayed);
    }
}
