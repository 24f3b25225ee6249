using static Zephyrine.ShiMingListenerType;

namespace Zephyrine;

/// <summary>
/// Applies the publisher's rules for minors and for players without a verified name, and the limit that parents have set on this device.
/// The server decides; the game asks it now and then, and tells the player between two runs. When a player's time is up, his run ends and
/// counts, and he cannot begin another, even if the server no longer answers.
/// </summary>
public sealed class RealNameVerificationManager : Component
{
    const string Url = "/game/realName",
        ShownKey = "NVX_ParentModeDialogShowDate";
    const string Notice = "UI_Banding_LevelUp_Tip_Text_Title",
        Parents = "UI_NVX_CHILD_MANAGE_Tip_Text_Title",
        Fine = "UI_SHIMING_YESBTN_OK";

    /// <summary>Coins for verifying one's name, given once.</summary>
    const int Reward = 4000;

    /// <summary>Seconds between two requests to the server.</summary>
    const float Interval = 300,
        ShortestInterval = 10;

    /// <summary>Seconds between two counts of the time played, and between two saves of it.</summary>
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

    /// <summary>The day of the last request to the server; null before the first.</summary>
    int? _day;

    /// <summary>Whether the server's last answer has not been shown to the player.</summary>
    bool _isNew;

    /// <summary>The limit that the player has already read about: it is not shown again while he stays on the title.</summary>
    ShiMingListenerType _told = None;

    /// <summary>The interface in which the player reads about a limit now.</summary>
    IUISystemController? _reads;

    /// <summary>The dialog in which parents may be changing the limit now.</summary>
    ParentsDialog? _parents;

    protected override void Created()
    {
        _counted = Time.RealNow;
        Repeat(CountInterval, CountInterval, Count);
        Repeat(KeepInterval, KeepInterval, static () =>
        {
            // Not during a run, which could stutter.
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
        // Only time in which the game is in the foreground counts.
        if (World.Current is { HasFocus: true, IsPaused: false })
            PlayTime.Instance.Add(Math.Min(Time.RealNow - _counted, 2 * CountInterval));
        _counted = Time.RealNow;
        // The server's answer is valid only for its day, which may have ended while the machine slept.
        if (ServerTimeManager.Today > _day)
        {
            (_report.Limit, _report.RemainingPlayTime) = (None, -1);
            Ask();
        }
        if (Stop is None)
            _told = None;
        CheckShiMing();
    }

    /// <summary>Asks the server now, and then regularly.</summary>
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

    /// <summary>Takes what the publisher's shell tells between two answers of the server.</summary>
    internal void Learn(Action<RealNameReport> told)
    {
        var before = _report.News;
        _report.RemainingPlayTime = ServersTimeLeft ?? -1;
        _reported = Time.RealNow;
        told(_report);
        _isNew |= _report.News != before;
        CheckShiMing();
    }

    void AskAgain()
    {
        if (NetRequest.HasServer)
            Run(AskLater());

        IEnumerator<Wait> AskLater()
        {
            // When the player's time is limited, ask right after its end.
            yield return Wait.RealSeconds(
                _report.RemainingPlayTime > 0 ? Math.Clamp(_report.RemainingPlayTime, ShortestInterval, Interval) : Interval
            );
            Ask();
        }
    }

    /// <summary>Seconds that the server still allows; null when it does not count.</summary>
    int? ServersTimeLeft =>
        _report.RemainingPlayTime < 0 ? null : Math.Max(0, (int)(_report.RemainingPlayTime - (Time.RealNow - _reported)));

    /// <summary>Why the player may not run now, or None.</summary>
    ShiMingListenerType Stop =>
        EndsPlay(_report.Limit) || _report.Limit is POLICY_NO_AUTH_PLAYTIMELIMIT or POLICY_MINORS_CURFEWLIMIT ? _report.Limit
        // The time is up, but the server may not have said so yet. A player without a verified name can verify it to get more.
        : ServersTimeLeft == 0 ? (_report.IsVerified ? POLICY_MINORS_PLAYTIMELIMIT : POLICY_NO_AUTH_PLAYTIMELIMIT)
        : PlayTime.Instance.SecondsLeft == 0 ? POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT
        : None;

    public bool IsTimeUp => Stop != None;

    /// <summary>Whether the limit ends all play for today.</summary>
    static bool EndsPlay(ShiMingListenerType limit) =>
        limit is POLICY_MINORS_PLAYTIMELIMIT or POLICY_CHILD_MANAGE_ADULT_PLAY_TIME_LIMIT or POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT;

    /// <summary>Whether a run may not begin; if so, the player is told why.</summary>
    public bool StopsRun()
    {
        if (Stop is None)
            return false;
        ShowLimit(Stop);
        return true;
    }

    /// <summary>Whether the player may not buy anything; if so, he is told why.</summary>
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

    /// <summary>Pauses the run; false when there is none, or when it cannot be paused now.</summary>
    static bool HoldRun() => WorldInfo.Played?.Hold() == true;

    static void EndHeldRun()
    {
        // When the program ends, it settles the run itself.
        if (World.Current.IsQuitting || IsBetweenRuns)
            return;
        WorldInfo.Played?.EndHeld();
    }

    /// <summary>
    /// Shows the player new messages about his time, each only once. It is called whenever a page opens between two runs; during a run it
    /// shows only that the time is up.
    /// </summary>
    public void CheckShiMing()
    {
        if (Ui is null || WorldInfo.TheRun is { IsArriving: true } || PrivacyManager.Instance.IsOpen)
            return;
        if (!IsBetweenRuns)
        {
            // Pausing opens the pause menu in the next tick, and the message must come above it.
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

    /// <summary>Warns the player, once, that his time is nearly up.</summary>
    bool CheckIs30Time()
    {
        int left = Math.Min(ServersTimeLeft ?? int.MaxValue, PlayTime.Instance.SecondsLeft ?? int.MaxValue);
        // A player who gets more time is warned again at its end.
        PlayTime.Instance.IsWarned &= left is <= Warning or int.MaxValue;
        if (PlayTime.Instance.IsWarned || left is < 1 or > Warning)
            return false;
        PlayTime.Instance.IsWarned = true;
        string text = $"今天还可以玩{(left + 59) / 60}分钟。\n时间到了就休息一下吧!";
        Ui?.Tell(Strings.Txt(Notice), text, Strings.Txt(Fine), topic: nameof(Warning));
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
        string told =
            limit == _report.Limit ? _report.Description.Trim()
            : isParents && World.Current.IsGuest ? "游戏已在另一个窗口中运行，或存档文件夹无法写入。"
            : "";
        // Close other dialogs, so that this one is certainly read.
        ui.HideAllDialog();
        ui.LeaveDialogs(() =>
            ui.ShowDialog(
                new()
                {
                    TitleText = Strings.Txt(title),
                    Messages = [told.Length > 0 ? told : Strings.Txt(message)],
                    // Parents may want to change their limit.
                    LeftButtonText = isParents && !World.Current.IsGuest ? "家长设置" : "",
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

    /// <summary>Ends the program if the player has no time left. While he was reading, a new day may have begun.</summary>
    void QuitOrClose(ShiMingListenerType limit)
    {
        Reports.Send("ShiMing", ("OnClickReset", ""));
        if (IsTimeUp && (ServersTimeLeft == 0 || EndsPlay(limit)))
            World.Current.Quit();
    }

    /// <summary>Opens the web page on which the name is verified. The game gets the result from the server.</summary>
    void OpenVerification()
    {
        bool isOpen = Links.Open(_report.VerificationPage);
        // Do not send the player there again before he says that he is done.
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
                Topic = nameof(RemindParents),
            }
        );
    }

    /// <summary>If the server has a page for parents, it shows more than the dialog of this device.</summary>
    void OpenParentPage()
    {
        if (_report.ParentPage.Length == 0 || !Links.Open(_report.ParentPage))
            Ui?.Show<ParentsDialog>(dialog => (_parents = dialog).ShowDialog(), DialogTurn.Now);
    }
}
