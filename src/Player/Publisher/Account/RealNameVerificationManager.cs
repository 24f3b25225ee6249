using static Zephyrine.ShiMingListenerType;

namespace Zephyrine;

/// <summary>
/// Keeps to what the publisher's server says of the play of minors and of players whose name nobody has verified, and to the hours that
/// parents allow on this device. The server decides; the game asks it now and then, and tells the player between two runs. Whose time is up
/// ends his run with all that it brought and begins no other one, also when the server has fallen silent meanwhile.
/// </summary>
public sealed class RealNameVerificationManager : Component
{
    const string Url = "/game/realName",
        ShownKey = "NVX_ParentModeDialogShowDate";
    const string Notice = "UI_Banding_LevelUp_Tip_Text_Title",
        Parents = "UI_NVX_CHILD_MANAGE_Tip_Text_Title",
        Fine = "UI_SHIMING_YESBTN_OK";

    /// <summary>Coins for a verified name, once.</summary>
    const int Reward = 4000;

    /// <summary>Seconds between two questions.</summary>
    const float Interval = 300,
        ShortestInterval = 10;

    /// <summary>Seconds between two looks at the time that was played, and between two times that it reaches the disk.</summary>
    const float CountInterval = 5,
        KeepInterval = 60;

    /// <summary>Seconds before the end at which the player is warned.</summary>
    const int Warning = 1800;

    static readonly PerGame<RealNameVerificationManager> _instance = new(SceneObject.CreateKept<RealNameVerificationManager>);

    public static RealNameVerificationManager Instance => _instance.Value;

    static IUISystemController? Ui => WorldInfo.UISystemController;

    RealNameReport _report = new();
    double _reported,
        _counted;

    /// <summary>The day on which the server was last asked; null before that.</summary>
    int? _day;

    /// <summary>The player has not been told of what the server says.</summary>
    bool _isNew;

    /// <summary>The end of his time that he has read of: who stays on the title afterwards is left in peace.</summary>
    ShiMingListenerType _told = None;

    /// <summary>A warning that his time comes to its end has not been read yet.</summary>
    bool _isWarning;

    /// <summary>Where he reads of a limit now.</summary>
    IUISystemController? _reads;

    /// <summary>Where parents may just be giving him more time.</summary>
    ParentsDialog? _parents;

    protected override void Created()
    {
        _counted = Time.RealNow;
        Repeat(CountInterval, CountInterval, Count);
        Repeat(KeepInterval, KeepInterval, static () =>
        {
            // No run is to stumble over it.
            if (!WorldInfo.IsInRun)
                PlayTime.Instance.Keep();
        });
    }

    protected override void Quitting()
    {
        Count();
        PlayTime.Instance.Keep();
    }

    void Count()
    {
        // While the machine slept, nobody played.
        if (World.Current is { HasFocus: true, IsPaused: false })
            PlayTime.Instance.Add(Math.Min(Time.RealNow - _counted, 2 * CountInterval));
        _counted = Time.RealNow;
        // What the server said holds for its day, and the machine may have slept since.
        if (ServerTimeManager.Today > _day)
        {
            (_report.Limit, _report.RemainingPlayTime) = (None, -1);
            Ask();
        }
        if (Stop is None)
            _told = None;
        CheckShiMing();
    }

    /// <summary>Asks now, and goes on asking while there is a server.</summary>
    public void Ask()
    {
        _day = ServerTimeManager.Today;
        StopSteps();
        NetRequest.Call(
            Url,
            [],
            data =>
            {
                RealNameReport report = new();
                report.FromDict(data);
                _isNew |= report.News != _report.News;
                (_report, _reported) = (report, Time.RealNow);
                CheckShiMing();
                AskAgain();
            },
            (_, _) => AskAgain()
        );
    }

    void AskAgain()
    {
        if (NetRequest.HasServer)
            Run(AskLater());

        IEnumerator<Wait> AskLater()
        {
            // Right after the time is up, the server says so.
            yield return Wait.RealSeconds(
                _report.RemainingPlayTime > 0 ? Math.Clamp(_report.RemainingPlayTime, ShortestInterval, Interval) : Interval
            );
            Ask();
        }
    }

    /// <summary>Seconds that the server leaves the player; null where it does not count.</summary>
    int? ServersTimeLeft =>
        _report.RemainingPlayTime < 0 ? null : Math.Max(0, (int)(_report.RemainingPlayTime - (Time.RealNow - _reported)));

    /// <summary>Why the player may not run now.</summary>
    ShiMingListenerType Stop =>
        EndsPlay(_report.Limit) || _report.Limit is POLICY_NO_AUTH_PLAYTIMELIMIT or POLICY_MINORS_CURFEWLIMIT ? _report.Limit
        // The server may not have said so yet. Whoever has not verified his name can still gain time by it.
        : ServersTimeLeft == 0 ? (_report.IsVerified ? POLICY_MINORS_PLAYTIMELIMIT : POLICY_NO_AUTH_PLAYTIMELIMIT)
        : PlayTime.Instance.SecondsLeft == 0 ? POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT
        : None;

    public bool IsTimeUp => Stop != None;

    /// <summary>There is nothing left to do today but to leave.</summary>
    static bool EndsPlay(ShiMingListenerType limit) =>
        limit is POLICY_MINORS_PLAYTIMELIMIT or POLICY_CHILD_MANAGE_ADULT_PLAY_TIME_LIMIT or POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT;

    /// <summary>Whether a run may not begin; then the player is told why.</summary>
    public bool StopsRun()
    {
        if (Stop is None)
            return false;
        ShowLimit(Stop);
        return true;
    }

    /// <summary>Whether the player may not pay; then he is told why.</summary>
    public bool StopsPayment()
    {
        if (!EndsPayment(_report.Limit))
            return false;
        ShowLimit(_report.Limit);
        return true;
    }

    static bool EndsPayment(ShiMingListenerType limit) =>
        limit
            is POLICY_MINORS_PAYMENTLIMIT
                or POLICY_NO_AUTH_PAYMENTLIMIT
                or POLICY_CHILD_MANAGE_ADULT_PAYMENT_LIMIT
                or POLICY_CHILD_MANAGE_CHILD_PAYMENT_LIMIT;

    static bool IsBetweenRuns => WorldInfo.Played is { IsBetweenRuns: true };

    /// <summary>Holds the run that goes on; false when there is none, or when it cannot be held just now.</summary>
    static bool HoldRun() => WorldInfo.Played?.Hold() == true;

    static void EndHeldRun()
    {
        // A game that is left settles its run by itself.
        if (World.Current.IsQuitting || IsBetweenRuns)
            return;
        WorldInfo.Played?.EndHeld();
    }

    /// <summary>
    /// Tells the player what he has to know, as often as something opens between two runs, but nothing twice. While he runs he is told only
    /// that his time is up.
    /// </summary>
    public void CheckShiMing()
    {
        if (Ui is null || WorldInfo.TheRun is { IsArriving: true } || PrivacyManager.Instance.IsOpen)
            return;
        if (!IsBetweenRuns)
        {
            // The pause menu stands from the next tick on, and without one nothing comes over a run.
            if (IsTimeUp && HoldRun())
                World.Current.Post(() => StopsRun());
            return;
        }
        bool isNew = _isNew;
        _isNew = false;
        if (isNew && _report.IsVerified)
            GetReward();
        if (IsTimeUp)
        {
            if (_told != Stop)
                StopsRun();
        }
        else if (isNew && _report.Limit != None)
            ShowLimit(_report.Limit);
        else if (isNew && !_report.IsVerified && _report.LimitStatus != "0")
        {
            Reports.Send("ShiMing", ("OnShiming", ""));
            Ui.Tell(
                Strings.Txt(Notice),
                $"完成实名认证，就能接着跑，还有{Reward:#,0}枚金币。",
                Strings.Txt("UI_SHIMING_YESBTN_SHIMINGANDGET"),
                OpenVerification
            );
        }
        else if (!CheckIs30Time() && _report.IsVerified)
            RemindParents();
    }

    /// <summary>Warns the player once that his time comes to its end.</summary>
    bool CheckIs30Time()
    {
        int left = Math.Min(ServersTimeLeft ?? int.MaxValue, PlayTime.Instance.SecondsLeft ?? int.MaxValue);
        // Who is given more of it is warned again.
        PlayTime.Instance.IsWarned &= left is <= Warning or int.MaxValue;
        if (PlayTime.Instance.IsWarned || left is < 1 or > Warning)
            return false;
        PlayTime.Instance.IsWarned = true;
        // In a game that is left open for days they would pile up.
        if (_isWarning)
            return true;
        _isWarning = true;
        Ui?.Tell(Strings.Txt(Notice), $"今天还可以玩{(left + 59) / 60}分钟。\n时间到了就休息一下吧!", Strings.Txt(Fine), () =>
            _isWarning = false
        );
        return true;
    }

    void ShowLimit(ShiMingListenerType limit)
    {
        if (Ui is not { } ui || _reads == ui || _parents.Live() is { IsShown: true })
            return;
        var (title, message, button, needsName) = limit switch
        {
            POLICY_MINORS_PLAYTIMELIMIT => (Notice, "UI_SHIMING_POLICY_MINORS_PLAYTIMELIMIT", "UI_SHIMING_YESBTN_REST", false),
            POLICY_NO_AUTH_PLAYTIMELIMIT => (
                "UI_SHIMING_TITLE",
                "UI_SHIMING_POLICY_NO_AUTH_PLAYTIMELIMIT",
                "UI_SHIMING_YESBTN_SHIMINGANDGET",
                true
            ),
            POLICY_MINORS_PAYMENTLIMIT => (Notice, PaymentLimit(_report.Age), Fine, false),
            POLICY_NO_AUTH_PAYMENTLIMIT => (
                "UI_SHIMING_TITLE",
                "UI_SHIMING_POLICY_NO_AUTH_PAYMENTLIMIT",
                "UI_SHIMING_YESBTN_SHIMINGANDGET",
                true
            ),
            POLICY_MINORS_CURFEWLIMIT => (Notice, "UI_SHIMING_MINORS_CURFEWLIMIT", Fine, false),
            _ when EndsPlay(limit) => (Parents, "UI_NVX_CHILD_MANAGE_PAY_TIME_LIMIT_Tip_Text", Fine, false),
            _ => (Parents, "UI_NVX_CHILD_MANAGE_PAYMENT_LIMIT_Tip_Text", Fine, false),
        };
        (_reads, _told) = (ui, limit);
        Reports.Send("ShiMing", ("CheckIsOpenRealNamDialog", limit.ToString()));
        Reports.Send("ShiMing", ("OnOpen", ""));
        bool isParents = limit == POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT && limit != _report.Limit;
        string told = limit == _report.Limit ? _report.Description.Trim() : "";
        // Whatever is open or waits must not keep it from being read.
        ui.HideAllDialog();
        ui.LeaveDialogs(() =>
            ui.ShowDialog(
                new()
                {
                    TitleText = Strings.Txt(title),
                    Messages = [told.Length > 0 ? told : Strings.Txt(message)],
                    // Parents may want to allow more.
                    LeftButtonText = isParents ? "家长设置" : "",
                    LeftCallbackFunc = Read(OpenParentPage),
                    CenterButtonText = Strings.Txt(button),
                    CenterCallbackFunc = Read(() =>
                    {
                        if (needsName)
                            OpenVerification();
                        else
                            QuitOrClose(limit);
                        if (IsTimeUp && !EndsPayment(limit))
                            EndHeldRun();
                    }),
                    AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton,
                }
            )
        );

        Action Read(Action then) =>
            () =>
            {
                _reads = null;
                then();
            };
    }

    static string PaymentLimit(int age) =>
        "UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT"
        + age switch
        {
            >= 1 and < 8 => "_8",
            >= 8 and < 16 => "_16",
            16 or 17 => "_18",
            _ => "",
        };

    /// <summary>Who has no time left can only leave. He may have read until a new day has begun.</summary>
    void QuitOrClose(ShiMingListenerType limit)
    {
        Reports.Send("ShiMing", ("OnClickReset", ""));
        if (IsTimeUp && (ServersTimeLeft == 0 || EndsPlay(limit)))
            World.Current.Quit();
    }

    /// <summary>The name is verified on a page of the web; the game learns of it from the server.</summary>
    void OpenVerification()
    {
        bool isOpen = Links.Open(_report.VerificationPage);
        // Until he says that he is done, nobody sends him there again.
        _reads = Ui;
        Ui?.Tell(
            Strings.Txt("UI_SHIMING_TITLE"),
            isOpen ? "请在打开的页面完成认证,\n然后回到这里。" : "认证页面暂时打不开,请稍后再试。",
            isOpen ? "已完成" : "重试",
            () =>
            {
                _reads = null;
                Ask();
            }
        );
    }

    static void GetReward()
    {
        var player = GameProfile.GetActiveUserData();
        if (player.HasRealNameReward)
            return;
        player.HasRealNameReward = true;
        Reports.Send("ShiMing", ("OnClickGetReward", ""));
        Goods.Give([new() { Type = RewardType.Coins, Value = Reward }], nameof(NVX_Reason.ShiMing));
    }

    // Parents

    void RemindParents()
    {
        int today = DateOnly.FromDateTime(Time.Today).DayNumber;
        if (!_report.RemindsParents || today - World.Current.Settings.Int(ShownKey) <= _report.ParentInterval)
            return;
        World.Current.Settings.Set(ShownKey, today);
        World.Current.Settings.Save();
        ShowParentModeDialog();
    }

    public void ShowParentModeDialog()
    {
        Reports.Send("SettingPage", ("ChildManage", ""));
        Ui?.ShowDialog(
            new()
            {
                TitleText = "给家长的温馨提示",
                Messages = ["在家长守护页面,您可以了解孩子的游戏时间,并设定每天的上限。"],
                LeftButtonText = "返回",
                RightButtonText = "去看看",
                RightCallbackFunc = OpenParentPage,
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.LeftButton,
            }
        );
    }

    /// <summary>The server's own page knows more than this device.</summary>
    void OpenParentPage()
    {
        if (_report.ParentPage.Length == 0 || !Links.Open(_report.ParentPage))
            Ui?.Show<ParentsDialog>(dialog => (_parents = dialog).ShowDialog(), DialogTurn.Now);
    }
}
