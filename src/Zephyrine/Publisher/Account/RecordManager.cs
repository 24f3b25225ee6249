namespace Zephyrine;

/// <summary>
/// The account that plays. It logs in by itself when the game starts, and fetches the copy of the save that its server keeps.
/// <para>
/// Each save that is written here gets the next number, and is sent with it and with that of the copy from which it has grown. A copy
/// that this device does not know was sent by another one: then the player chooses (<see cref="CloudChoice"/>), and until he has,
/// nothing is sent.
/// </para>
/// </summary>
public sealed class RecordManager : Component, IPlayerAccount
{
    const string LogChannel = "RecordManager", URL_DownloadSaveData = "/backup/getBackData", URL_SubmitSaveData = "/backup/saveUserData";
    const string LocalUser = "1", VersionKey = "NVX_VID", KnownVersionKey = "NVX_KNOWN_VID", BackupCountKey = "TodaybackupDataCount", BackupDateKey = "TodaybackupDate";
    /// <summary>Backups that a player may ask for on one day.</summary>
    const int const_BackupDataLimitCount = 3;
    /// <summary>Seconds that the start of the game waits for the server's copy. One that comes later is compared then.</summary>
    const double Patience = 5;

    static readonly PerGame<RecordManager> _instance = new(SceneObject.CreateKept<RecordManager>);

    /// <summary>The copy that lies on the server, as far as it is known.</summary>
    (string Text, int Version) _fetched = ("", 0);
    bool _isSaveRead, _isNewer;
    CloudChoice? _choice;

    public static RecordManager Instance => _instance.Value;

    public string UserId { get; } = PlatformGameSettings.PublisherUser is { Length: > 0 } user ? user : LocalUser;
    public CloudEventInfo CloudLoadEventInfo { get; } = new();
    public CloudEventInfo CloudSaveEventInfo { get; } = new();

    static Settings Settings => World.Current.Settings;

    /// <summary>The number of the save on this device.</summary>
    int CurrentVID { get => Settings.Int(VersionKey + UserId); set => Settings.Set(VersionKey + UserId, value); }
    /// <summary>The number of the server's copy from which this save has grown.</summary>
    int KnownVID { get => Settings.Int(KnownVersionKey + UserId); set => Settings.Set(KnownVersionKey + UserId, value); }

    /// <param name="ready">Called in a later frame, whether the server answered or not: now the save can be read.</param>
    public void SendUserLogin(Action ready)
    {
        RequireUserData();
        ServerTimeManager.ReadServerTime();
        SwitchStateContralData.Instance.GoodsControl();
        ConfigManager.LoadConfig();
        Run(GoOn());

        IEnumerator<Wait> GoOn()
        {
            double end = Time.RealNow + Patience;
            yield return Wait.Until(() => !CloudLoadEventInfo.Waiting || Time.RealNow >= end);
            ready();
        }
    }

    // The server's copy

    void RequireUserData()
    {
        CloudLoadEventInfo.ResetAsWaiting();
        NetRequest.Call(URL_DownloadSaveData, [], data =>
        {
            CloudLoadEventInfo.Reset();
            TakeCopy(data.GetValueOrDefault("data") as string ?? "", Stored.Int(data.GetValueOrDefault("vid")));
        }, (code, text) =>
        {
            CloudLoadEventInfo.Reset();
            if (code is NetCode.MissArgs or NetCode.PhoneFormatError or NetCode.TooOften or NetCode.NotBindingUser or NetCode.VersionTooLow) UISimpleMessageMgr.ShowMessage("拉取用户数据错误：" + text);
        });
    }

    void TakeCopy(string packed, int version)
    {
        string text = "";
        try { text = CGZipUtil.GZipDecompressString(packed); }
        catch (Exception damage) when (damage is FormatException or InvalidDataException or IOException) { KorvexLog.Error(LogChannel, "the server's copy is damaged, the next one replaces it: {0}", damage.Message); }
        if (text.Length == 0)
        {
            KnownVID = version;
            return;
        }
        if (OldEdition.Keep(text))
        {
            KnownVID = version;
            return;
        }
        _fetched = (text, version);
        if (_isSaveRead) Compare();
        else (CloudLoadEventInfo.Result, CloudLoadEventInfo.Results) = (true, text);
    }

    public void SaveRead(bool fromServer)
    {
        _isSaveRead = true;
        if (fromServer) Follow(_fetched.Version, _fetched.Version);
        else Compare();
    }

    void Compare()
    {
        if (_choice is not null || _fetched.Version <= KnownVID) return;
        if (SaveReader.ReadText(_fetched.Text, fromCloud: true, out string failure) is null)
        {
            SaveReader.ReportFailure("CLOUD_" + failure);
            // Only a newer game can read it, and nothing of this one may take its place.
            if (_isNewer = SaveReader.IsNewer(failure)) return;
            GameProfile.SharedInstance.Keeper?.KeepForSupport(_fetched.Text);
            KnownVID = _fetched.Version;
            return;
        }
        _choice = new(this, _fetched.Text, _fetched.Version);
        AskForChoice();
    }

    /// <summary>The title is open: the player hears what his account has for him.</summary>
    public void CheckNVXDialog()
    {
        RealNameVerificationManager.Instance.CheckShiMing();
        AskForChoice();
        if (_choice is null) OldEdition.ProcessOldVersionDataMiration();
    }

    /// <summary>Lets the player choose between two saves, when there are two and nobody runs. The title asks again.</summary>
    void AskForChoice()
    {
        if (_choice is { IsOpen: false } choice && ZPWorldInfo.RunnerGame is not { IsGameActive: true } && WorldInfo.UISystemController is not null) choice.Open();
    }

    /// <summary>The save of this device now stands on the server's copy.</summary>
    internal void Follow(int known, int current)
    {
        (KnownVID, CurrentVID, _choice) = (known, current, null);
        Settings.Save();
    }

    // Sending

    public void SaveWritten() => CurrentVID++;

    public void SendSave(string text) => SendSave(text, null);

    /// <param name="ended">Told whether the server has it.</param>
    public void SendSave(string text, Action<bool>? ended)
    {
        CloudSaveEventInfo.ResetAsWaiting();
        int known = KnownVID, version = CurrentVID = Math.Max(CurrentVID, known + 1);
        // A second window of the game has not got the save, and must not send one.
        if (!_isSaveRead || _isNewer || _choice is not null) End(false);
        else NetRequest.Call(URL_SubmitSaveData, [("data", CGZipUtil.GZipCompressString(text)), ("vid", version.ToString()), ("known", known.ToString())], _ =>
        {
            KnownVID = version;
            Settings.Save();
            End(true);
        }, (code, _) =>
        {
            if (code == NetCode.OldData) RequireUserData();
            End(false);
        });

        void End(bool isSent)
        {
            (CloudSaveEventInfo.Waiting, CloudSaveEventInfo.Result, CloudSaveEventInfo.Results) = (false, isSent, isSent ? text : "");
            ended?.Invoke(isSent);
        }
    }

    // Backups that the player asks for

    static string Today => DateTimeOffset.FromUnixTimeSeconds(ServerTimeManager.CurrentTimeStamp).LocalDateTime.ToString("yyyy-MM-dd");

    static int TodayBackupDataCount => Settings.Text(BackupDateKey) == Today ? Settings.Int(BackupCountKey) : 0;

    public static int BackupsLeft => Math.Max(0, const_BackupDataLimitCount - TodayBackupDataCount);

    /// <summary>Sends the save now. Only what arrived counts against the day's number.</summary>
    public void ForceSubmitUserData(Action<bool> ended) => SendSave(GameProfile.SharedInstance.GetCloudString(), isSent =>
    {
        if (isSent)
        {
            Settings.Set(BackupCountKey, TodayBackupDataCount + 1);
            Settings.Set(BackupDateKey, Today);
            Settings.Save();
        }
        ended(isSent);
    });
}
