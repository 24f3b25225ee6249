using System.Security.Cryptography;

namespace Zephyrine;

/// <summary>
/// The player's account. It logs in when the game starts, downloads the server's copy of the save, and uploads newer ones. If two devices
/// have played on, the player chooses between their saves (<see cref="CloudChoice"/>); until then nothing is uploaded.
/// </summary>
public sealed class RecordManager : Component, IPlayerAccount
{
    internal const string URL_SubmitSaveData = "/backup/saveUserData";
    const string LogChannel = "RecordManager",
        URL_DownloadSaveData = "/backup/getBackData";
    const string LocalUser = "1",
        NumberKey = "PublisherNumber",
        BackupCountKey = "TodaybackupDataCount",
        BackupDateKey = "TodaybackupDate";

    /// <summary>Backups that a player may make by hand on one day.</summary>
    const int const_BackupDataLimitCount = 3;

    /// <summary>Whether the result leaves open what the server has done.</summary>
    internal static bool IsSilent(NetCode code) => code is NetCode.Unknown or NetCode.JsonError or NetCode.CheckSumError;

    /// <summary>Whether the server has no data of this account. Some servers know an account only after its first save.</summary>
    static bool HasNothing(NetCode code) => code is NetCode.NotData or NetCode.NotBindingUser;

    /// <summary>Seconds for which the start waits for the server's copy. One that arrives later is compared then.</summary>
    const double Patience = 5;

    /// <summary>Refusals that would be repeated for each save, so the player is told.</summary>
    static readonly HashSet<NetCode> _refusals =
    [
        NetCode.ServerError,
        NetCode.MissArgs,
        NetCode.NoBindPhone,
        NetCode.PhoneDiffWithBind,
        NetCode.SaveFailed,
        NetCode.ROLELISTEX,
        NetCode.COUNTEX,
    ];

    static readonly PerGame<RecordManager> _instance = new(SceneObject.CreateKept<RecordManager>);

    readonly ServerCopy _copy = new(User);
    CloudChoice? _choice;
    bool _isLoggedOut,
        _toldRefusal;

    /// <summary>Saves that wait until those before them are uploaded, because each one names the last copy.</summary>
    readonly Queue<Action> _toSend = [];

    public static RecordManager Instance => _instance.Value;

    /// <summary>The publisher's name for this kind of device.</summary>
    public const string Platform = "andr";

    /// <summary>The check value for a text, as the publisher's server expects it.</summary>
    public static string getCheckSum(string data) => SaveLoad.checkState(data + PlatformGameSettings.PublisherKey);

    /// <summary>The account's id, known before the login.</summary>
    internal static string User => PlatformGameSettings.PublisherUser is { Length: > 0 } user ? user : LocalUser;

    public string UserId { get; } = User;

    public string? FormerId => UserId != LocalUser && _copy.CurrentVID == 0 ? LocalUser : null;

    public void TookOver() => ZPKeldaStoreManager.HandOverLate(LocalUser, UserId);

    public int Day => ServerTimeManager.Today;

    public void AskServer(string uri, (string Name, string Value)[] args, Action<Dict> answered, string checkSum)
    {
        if (NetRequest.HasServer)
            NetRequest.Call(uri, args, answered, checkSum: checkSum);
    }

    /// <summary>
    /// The player's id for servers. A player without a name gets a number that is unique to this installation, or all of them would share
    /// one save. On this device his id does not change.
    /// </summary>
    public static string Number =>
        User != LocalUser || !NetRequest.HasServer && PlatformGameSettings.GiftCodeURL.Length == 0 ? User : OwnNumber;

    /// <summary>18 digits, because some servers save it as a whole number.</summary>
    static string OwnNumber
    {
        get
        {
            if (!Settings.Has(NumberKey))
            {
                const int Billion = 1_000_000_000;
                Settings.Set(
                    NumberKey,
                    $"{RandomNumberGenerator.GetInt32(Billion / 10, Billion)}{RandomNumberGenerator.GetInt32(Billion):000000000}"
                );
                Settings.Save();
            }
            return Settings.Text(NumberKey);
        }
    }

    public CloudEventInfo CloudLoadEventInfo { get; } = new();
    public CloudEventInfo CloudSaveEventInfo { get; } = new();

    static Settings Settings => World.Current.Settings;

    /// <param name="ready">Called in a later frame, whether or not the server has answered: the save can be read now.</param>
    public void SendUserLogin(Action ready)
    {
        RequireUserData();
        ServerTimeManager.ReadServerTime();
        SwitchStateContralData.Instance.GoodsControl();
        ConfigManager.LoadConfig();
        Run(GoOn());

        IEnumerator<Wait> GoOn()
        {
            // By the device's clock, because the game's ticks are much faster while it loads.
            var end = Time.UtcNow.AddSeconds(Patience);
            yield return Wait.Until(() => !CloudLoadEventInfo.Waiting || Time.UtcNow >= end);
            ready();
        }
    }

    public string? JoinClassicRecords(string? mine, string? theirs) => ZP1_RecordManager.Join(mine, theirs);

    // The server's copy

    /// <summary>
    /// Whether the server itself checks which copy a save contains. Other servers accept any save with a higher number, so the game has to
    /// check before each upload.
    /// </summary>
    static bool ServerCompares => !NetRequest.HasServer || PlatformGameSettings.PublisherStrict;

    /// <param name="ended">Called with whether, by the server's answer, a save may be uploaded now.</param>
    void RequireUserData(Action<bool>? ended = null)
    {
        CloudLoadEventInfo.ResetAsWaiting();
        NetRequest.Call(
            URL_DownloadSaveData,
            [],
            data =>
            {
                CloudLoadEventInfo.Reset();
                _copy.Take(data.GetValueOrDefault("data") as string ?? "", Stored.Int(data.GetValueOrDefault("vid")));
                // The save of this device is not read yet. If it is lost, this copy replaces it.
                if (_copy is { Is: ServerCopy.Kind.Unknown, Text: { Length: > 0 } text })
                    (CloudLoadEventInfo.Result, CloudLoadEventInfo.Results) = (true, text);
                FindChoice();
                ended?.Invoke(_copy.Is != ServerCopy.Kind.EarlierEditions);
            },
            (code, text) =>
            {
                CloudLoadEventInfo.Reset();
                if (HasNothing(code))
                    _copy.Take("", 0);
                else if (IsSilent(code))
                    _copy.BeUnknown();
                // No messages when the game checks before an upload: the player has not asked for that.
                if (
                    ended is null
                    && code
                        is NetCode.MissArgs
                            or NetCode.PhoneFormatError
                            or NetCode.TooOften
                            or NetCode.NotBindingUser
                            or NetCode.VersionTooLow
                )
                    UISimpleMessageMgr.ShowMessage("拉取用户数据错误：" + text);
                ended?.Invoke(HasNothing(code) || ServerCompares && !IsSilent(code));
            }
        );
    }

    public GameProfileData? FindLaterSave(DateTime? written, bool isSpare, bool fromServer)
    {
        var later = _copy.FindLaterSave(written, isSpare, fromServer);
        FindChoice();
        return later;
    }

    void FindChoice()
    {
        if (_copy.Is != ServerCopy.Kind.Anothers)
            return;
        _choice ??= new(this, _copy.Text, _copy.Version);
        AskForChoice();
    }

    /// <summary>The title is open: shows the player what waits for his account.</summary>
    public void CheckNVXDialog()
    {
        RealNameVerificationManager.Instance.CheckShiMing();
        if (_isLoggedOut)
            MSQVSDKLogOut();
        AskForChoice();
        if (_choice is null)
            OldEdition.ProcessOldVersionDataMiration();
    }

    /// <summary>The server has ended the session. The player is told between two runs, and has to restart the game.</summary>
    internal void MSQVSDKLogOut()
    {
        _isLoggedOut = true;
        if (WorldInfo.TheRun is not { IsGameActive: true })
            WorldInfo.UISystemController?.Tell("重启游戏", "账号已登出,请重启游戏!", "退出游戏", static () => World.Current.Quit());
    }

    /// <summary>Asks the player to choose between two saves, if he has to and is not in a run. The title calls it again.</summary>
    void AskForChoice()
    {
        if (!WorldInfo.IsInRun && WorldInfo.UISystemController is not null && _choice is { IsOpen: false } choice)
            choice.Open();
    }

    /// <summary>The interface was replaced, and the open question was lost with it: ask again.</summary>
    internal void AskAgain() => _choice?.Open();

    /// <summary>The player has chosen: his save is now based on the server's copy.</summary>
    internal void Follow(int known, int current)
    {
        _choice = null;
        _copy.Follow(known, current);
    }

    // Sending

    public void SaveWritten() => _copy.SaveWritten();

    void SendInTurn(Action send)
    {
        _toSend.Enqueue(send);
        if (_toSend.Count == 1)
            send();
    }

    void SendNext()
    {
        _toSend.TryDequeue(out _);
        if (_toSend.TryPeek(out var next))
            next();
    }

    public void SendSave(string text) => SendSave(text, null);

    /// <param name="ended">Called with whether the server has the save.</param>
    public void SendSave(string text, Action<bool>? ended)
    {
        CloudSaveEventInfo.ResetAsWaiting();
        SendInTurn(() =>
        {
            if (!CanSend)
                End(false);
            else if (ServerCompares && _copy.Is is ServerCopy.Kind.None or ServerCopy.Kind.Ours)
                Submit();
            else
                RequireUserData(isFree =>
                {
                    if (isFree && CanSend)
                        Submit();
                    else
                        End(false);
                });
        });

        void Submit() => Send(CGZipUtil.GZipCompressString(text), code =>
            {
                if (code == NetCode.OldData)
                    RequireUserData();
                else if (code == NetCode.MustDeleteData)
                    DeleteSaveData();
                // For a backup that the player has made by hand, the caller shows the message.
                else if (ended is null && !_toldRefusal && _refusals.Contains(code))
                {
                    _toldRefusal = true;
                    WorldInfo.UISystemController?.Tell(
                        Strings.Txt("UI_Banding_Warning_Title"),
                        Strings.Txt("UI_Banding_Failed_Text_EX"),
                        Strings.Txt("UI_Banding_SureButton"),
                        rightNow: false
                    );
                }
                End(code == NetCode.Success);
            });

        void End(bool isSent)
        {
            CloudSaveEventInfo.Waiting = false;
            CloudSaveEventInfo.Result = isSent;
            CloudSaveEventInfo.Results = isSent ? text : "";
            SendNext();
            ended?.Invoke(isSent);
        }
    }

    /// <summary>
    /// Whether a save may be uploaded. Not by a second window, which does not own the save, nor when this device cannot save any more.
    /// </summary>
    bool CanSend =>
        _copy.MayBeReplaced && GameProfile.SharedInstance.Prospect is Prospect.Kept or Prospect.Delayed && !OldEdition.IsWaiting;

    void Send(string packed, Action<NetCode> ended)
    {
        var (version, known) = _copy.Send(packed);
        NetRequest.Call(
            URL_SubmitSaveData,
            [("data", packed), ("vid", version.ToString()), ("known", known.ToString())],
            _ =>
            {
                _copy.Arrived(version);
                _toldRefusal = false;
                ended(NetCode.Success);
            },
            (code, _) =>
            {
                // The save may have arrived nevertheless.
                if (IsSilent(code))
                    _copy.BeUnknown();
                ended(code);
            },
            Platform + GameProfile.BuildVersion
        );
    }

    /// <summary>Deletes the save on the server.</summary>
    /// <param name="ended">Called with whether it is deleted.</param>
    public void DeleteServerCopy(Action<bool> ended)
    {
        SendInTurn(() =>
            NetRequest.Call(
                URL_DownloadSaveData,
                [],
                data =>
                {
                    // Deletes also a copy of another device.
                    _copy.Outnumber(Stored.Int(data.GetValueOrDefault("vid")));
                    Send("", code => End(code == NetCode.Success));
                },
                (code, _) => End(HasNothing(code))
            )
        );

        void End(bool isDeleted)
        {
            // After the deletion, saves that still wait must not be uploaded.
            if (!isDeleted)
                SendNext();
            ended(isDeleted);
        }
    }

    /// <summary>The account was deleted elsewhere: this device starts anew, too. The old files are kept for support.</summary>
    static void DeleteSaveData()
    {
        var profile = GameProfile.SharedInstance;
        profile.SaveEnabled = false;
        profile.Keeper?.PutAside();
        WorldInfo.UISystemController?.Tell("重启游戏", "这个账号的数据已被删除,请重启游戏!", "重启", static () =>
            World.Current.Quit(restarts: true)
        );
    }

    // Backups that the player asks for

    static string Today => ServerTimeManager.RealServerTime.ToString("yyyy-MM-dd");

    static int TodayBackupDataCount => Settings.Text(BackupDateKey) == Today ? Settings.Int(BackupCountKey) : 0;

    /// <summary>The number of backups on the last day with any, and that day.</summary>
    internal static (int Count, string Day) LastBackups => (Settings.Int(BackupCountKey), Settings.Text(BackupDateKey));

    public static int BackupsLeft => Math.Max(0, const_BackupDataLimitCount - TodayBackupDataCount);

    /// <summary>Uploads the save now. Only a successful upload counts towards the day's limit.</summary>
    public void ForceSubmitUserData(Action<bool> ended)
    {
        GameProfile.SharedInstance.Serialize();
        SendSave(GameProfile.SharedInstance.GetCloudString(), isSent =>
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
}
