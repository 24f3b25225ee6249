namespace Zephyrine;

/// <summary>What comes to the player each day: red numbers tell what waits. The most important stand in a column, the rest in a tray.</summary>
public sealed class NewsButtons : Component
{
    /// <summary>Seconds between two looks at what waits.</summary>
    const float Interval = 1;
    static readonly Color _done = Color.Hex("A0A0A0");

    DateTime _day;
    Label _sign = null!,
        _mail = null!,
        _board = null!,
        _missions = null!;

    /// <summary>New things behind the buttons of the tray.</summary>
    public int InTray { get; private set; }

    public static NewsButtons Create(SceneObject column, ExpandableButton tray, Frame frame)
    {
        var buttons = column.Add<NewsButtons>();
        buttons._sign = MenuButton.Create(column, frame, "SignIn", "Calendar", "签到", static () =>
            WorldInfo.UISystemController?.Show<SevenSignUIDialog>(d => d.ShowDialog(), DialogTurn.Now)
        );
        buttons._board = MenuButton.Create(column, frame, "NoticeBoard", "Bell", "公告", static () =>
            WorldInfo.UISystemController?.Show<UINoticeBoardWidget>(d => d.ShowDialog(), DialogTurn.Now)
        );
        buttons._mail = tray.AddMenu("Mail", "Mail", "邮箱", OpenMail);
        buttons._missions = tray.AddMenu("Missions", "Key", "任务", static () => WorldInfo.UISystemController?.PushMenu("FE_Missions"));
        buttons.Look();
        return buttons;
    }

    static void OpenMail()
    {
        Reports.Send("mail", ("clickmail", ""));
        WorldInfo.UISystemController?.Show<UIMailDialog>(d => d.ShowDialog(), DialogTurn.Now);
    }

    protected override void Started() => Repeat(0, Interval, Look);

    /// <summary>Each day may bring letters.</summary>
    void AskAnew()
    {
        if (_day == Time.Today)
            return;
        _day = Time.Today;
        SevenSignManager.GetInstance().RequestDataFromServer();
        MailManager.Instance.RequestGetMailList();
    }

    void Look()
    {
        AskAnew();
        var calendar = SevenSignManager.GetInstance();
        int mail = MailManager.Instance.GetUnreadMailCount(),
            chests = MissionsManager.IsOpen ? MissionsManager.GetChestCount(GameProfile.GetActiveUserData()) : 0;
        InTray = mail + chests;
        Show(_sign, calendar.IsInActivity, calendar.HasSign() ? 1 : 0);
        Show(_mail, true, mail);
        Show(_missions, MissionsManager.IsOpen, chests);
        var player = GameProfile.GetActiveUserData();
        var button = _missions.Object.Parent!.Parent!;
        button.Find("Label")!.Get<Label>()!.Text = chests > 0 ? "任务" : $"{player.MissionKeyCount}/{MissionsManager.KeysRequired}";
        // Nothing is left to do today, and nothing to open.
        button.Get<Picture>()!.Tint = chests == 0 && MissionsManager.AreMissionsComplete(player) ? _done : Color.White;
        Show(_board, ZPAlertManager.IsNoticeBoardEnabled, UINoticeBoardWidget.News);
    }

    static void Show(Label badge, bool isShown, int news)
    {
        badge.Object.Parent!.Parent!.Active = isShown;
        Kit.SetBadge(badge, news);
    }

    /// <summary>The title has opened: what waits may come by itself, once a player knows his way around. True when a message came whose end is told.</summary>
    public static bool Offer()
    {
        var alerts = PlayerServices.Current.Alerts;
        if (!FTUEManager.HasCompletedAllFTUEModules())
            return false;
        if (!ZPAlertManager.IsNoticeBoardEnabled)
            return !FeatureNews.TellWhatIsUnknown() && alerts.ShowAlertMessageOnTitleScreen();
        if (alerts.NoticeBoardAutoOpenedOnceOnLaunch || UINoticeBoardWidget.News == 0)
            return false;
        alerts.NoticeBoardAutoOpenedOnceOnLaunch = true;
        WorldInfo.UISystemController?.Show<UINoticeBoardWidget>(d => d.ShowDialog());
        return false;
    }
}
