using System.Security.Cryptography;

namespace Zephyrine;

/// <summary>
/// The account that plays. It logs in by itself when the game starts, fetches the copy of the save that its server keeps, and sends newer
/// ones. Where two devices have played on, the player chooses (<see cref="CloudChoice"/>), and until he has, nothing is sent.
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

    /// <summary>Backups that a player may ask for on one day.</summary>
    const int const_BackupDataLimitCount = 3;

    /// <summary>After one of these nobody knows what the server has done.</summary>
    internal static bool IsSilent(NetCode code) => code is NetCode.Unknown or NetCode.JsonError or NetCode.CheckSumError;

    /// <summary>It has nothing of this account that could be lost: some servers know one by its first save only.</summary>
    static bool HasNothing(NetCode code) => code is NetCode.NotData or NetCode.NotBindingUser;

    /// <summary>Seconds that the start of the game waits for the server's copy. One that comes later is compared then.</summary>
    const double Patience = 5;

    /// <summary>A save that the server refuses for one of these will be refused again: the player has to know.</summary>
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

    /// <summary>Saves that wait until those before them have arrived: each counts on from the last one, and is known by it.</summary>
    readonly Queue<Action> _toSend = [];

    public static RecordManager Instance => _instance.Value;

    /// <summary>What the publisher's server calls the device.</summary>
    public const string Platform = "andr";

    /// <summary>The check value that the publisher's server expects over a text.</summary>
    public static string getCheckSum(string data) => SaveLoad.checkState(data + PlatformGameSettings.PublisherKey);

    /// <summary>Who will play, known before he has logged in.</summary>
    internal static string User => PlatformGameSettings.PublisherUser is { Length: > 0 } user ? user : LocalUser;

    public string UserId { get; } = User;

    public string? FormerId => UserId != LocalUser && _copy.CurrentVID == 0 ? LocalUser : null;

    /// <summary>
    /// What servers know the player by. Whoever has no name gets a number that no other installation has, or strangers would share one save
    /// there. On this device he stays who he is.
    /// </summary>
    public static string Number =>
        User != LocalUser || !NetRequest.HasServer && PlatformGameSettings.GiftCodeURL.Length == 0 ? User : OwnNumber;

    /// <summary>18 digits: some servers keep it as a whole number.</summary>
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
            // By the clock of the device: a loading game ticks much faster.
            var end = Time.UtcNow.AddSeconds(Patience);
            yield return Wait.Until(() => !CloudLoadEventInfo.Waiting || Time.UtcNow >= end);
            ready();
        }
    }

    public string? JoinClassicRecords(string? mine, string? theirs) => ZP1_RecordManager.Join(mine, theirs);

    // The server's copy

    /// <summary>
    /// This server looks at the copy from which a save has grown. Others take the save of any device that has saved more often: before them
    /// this device looks itself.
    /// </summary>
    static bool ServerCompares => !NetRequest.HasServer || PlatformGameSettings.PublisherStrict;

    /// <param name="ended">Told whether a save may be sent now, as far as the server is concerned.</param>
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
                // The save that is about to be read may be lost.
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
                // A look before each save is the game's own affair.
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

    public void SaveRead(DateTime? written, bool isSpare, bool fromServer)
    {
        _copy.SaveRead(written, isSpare, fromServer);
        FindChoice();
    }

    void FindChoice()
    {
        if (_copy.Is != ServerCopy.Kind.Anothers)
            return;
        _choice ??= new(this, _copy.Text, _copy.Version);
        AskForChoice();
    }

    /// <summary>The title is open: the player hears what his account has for him.</summary>
    public void CheckNVXDialog()
    {
        RealNameVerificationManager.Instance.CheckShiMing();
        if (_isLoggedOut)
            MSQVSDKLogOut();
        AskForChoice();
        if (_choice is null)
            OldEdition.ProcessOldVersionDataMiration();
    }

    /// <summary>The server has ended the session: the player hears of it between two runs, and can only leave.</summary>
    internal void MSQVSDKLogOut()
    {
        _isLoggedOut = true;
        if (WorldInfo.TheRun is not { IsGameActive: true })
            WorldInfo.UISystemController?.Tell("重启游戏", "账号已登出,请重启游戏!", "退出游戏", static () => World.Current.Quit());
    }

    /// <summary>Lets the player choose between two saves, when there are two and nobody runs. The title asks again.</summary>
    void AskForChoice()
    {
        if (!WorldInfo.IsInRun && WorldInfo.UISystemController is not null && _choice is { IsOpen: false } choice)
            choice.Open();
    }

    /// <summary>The interface was replaced, and an open question with it.</summary>
    internal void AskAgain() => _choice?.Open();

    /// <summary>The player has chosen, and his save stands on the server's copy.</summary>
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

    /// <param name="ended">Told whether the server has it.</param>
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
                // Whoever asked for a backup tells the player himself.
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
            (CloudSaveEventInfo.Waiting, CloudSaveEventInfo.Result, CloudSaveEventInfo.Results) = (false, isSent, isSent ? text : "");
            SendNext();
            ended?.Invoke(isSent);
        }
    }

    /// <summary>A second window of the game has not got the save, and must not send one. What is not kept here any more is not sent either.</summary>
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
                // It may have come all the same.
                if (IsSilent(code))
                    _copy.BeUnknown();
                ended(code);
            },
            Platform + GameProfile.BuildVersion
        );
    }

    /// <summary>Leaves nothing of the save on the server.</summary>
    /// <param name="ended">Told whether it is gone.</param>
    public void DeleteServerCopy(Action<bool> ended)
    {
        SendInTurn(() =>
            NetRequest.Call(
                URL_DownloadSaveData,
                [],
                data =>
                {
                    // Whatever another device has sent goes, too.
                    _copy.Outnumber(Stored.Int(data.GetValueOrDefault("vid")));
                    Send("", code => End(code == NetCode.Success));
                },
                (code, _) => End(HasNothing(code))
            )
        );

        void End(bool isDeleted)
        {
            // What still waits must not take its place.
            if (!isDeleted)
                SendNext();
            ended(isDeleted);
        }
    }

    /// <summary>The account was deleted from elsewhere: this device begins anew, too. Support can still find what lay here.</summary>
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

    /// <summary>How many there were on the last day that had one.</summary>
    internal static (int Count, string Day) LastBackups => (Settings.Int(BackupCountKey), Settings.Text(BackupDateKey));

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
