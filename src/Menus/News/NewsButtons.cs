namespace Zephyrine;

/// <summary>What comes to the player each day: red numbers tell what waits. The most important stand in a column, the rest in a tray.</summary>
public sealed class NewsButtons : Component
{
    /// <summary>Seconds after which a server that was out of reach is asked again.</summary>
    const float Patience = 60;

    DateTime _day,
        _first;
    double _asked;
    MenuButton _sign = null!,
        _mail = null!,
        _board = null!,
        _missions = null!;

    public static NewsButtons Create(SceneObject column, ExpandableButton tray, Frame frame)
    {
        var buttons = column.Add<NewsButtons>();
        buttons._sign = MenuButton.Create(column, frame, "SignIn", "Calendar", "签到", static () =>
            WorldInfo.UISystemController?.Show<SevenSignUIDialog>(d => d.ShowDialog(), DialogTurn.Now)
        );
        buttons._board = MenuButton.Create(column, frame, "NoticeBoard", "Bell", "公告", static () =>
            WorldInfo.UISystemController?.Show<UINoticeBoardWidget>(d => d.ShowDialog(), DialogTurn.Now)
        );
        buttons._mail = tray.AddMenu("Mail", "Mail", "邮箱", static () =>
        {
            Reports.Send("mail", ("clickmail", ""));
            WorldInfo.UISystemController?.Show<UIMailDialog>(d => d.ShowDialog(), DialogTurn.Now);
        });
        buttons._missions = tray.AddMenu("Missions", "Key", "任务", static () => WorldInfo.UISystemController?.PushMenu("FE_Missions"));
        buttons.Look();
        return buttons;
    }

    protected override void Started() => Repeat(0, 1, Look);

    /// <summary>Each day may bring letters, and so may the older save of another device: some come so many days after the first one.</summary>
    void AskAnew()
    {
        var first = GameProfile.SharedInstance.ProfileData.InstallDate;
        var (calendar, mails) = (SevenSignManager.GetInstance(), MailManager.Instance);
        bool isOutOfReach = calendar.IsOutOfReach || mails.IsOutOfReach;
        if (_day == Time.Today && _first == first && (!isOutOfReach || Time.RealNow < _asked + Patience))
            return;
        (_day, _first, _asked) = (Time.Today, first, Time.RealNow);
        calendar.RequestDataFromServer();
        mails.RequestGetMailList();
    }

    void Look()
    {
        AskAnew();
        var calendar = SevenSignManager.GetInstance();
        int mail = MailManager.Instance.GetUnreadMailCount(),
            chests = MissionsManager.IsOpen ? MissionsManager.GetChestCount(GameProfile.GetActiveUserData()) : 0;
        // The calendar has just ended, at whatever hour.
        if (_sign.IsShown && !calendar.IsInActivity)
            calendar.RequestDataFromServer();
        Show(_sign, calendar.IsInActivity, calendar.HasSign() ? 1 : 0);
        Show(_mail, true, mail);
        Show(_missions, MissionsManager.IsOpen, chests);
        // New players meet one thing after the other.
        Show(_board, ZPAlertManager.IsNoticeBoardEnabled && FTUEManager.HasCompletedAllFTUEModules(), UINoticeBoardWidget.News);
        var player = GameProfile.GetActiveUserData();
        _missions.Note = chests > 0 ? "" : $"{player.MissionKeyCount}/{MissionsManager.KeysRequired}";
        // Nothing is left to do today, and nothing to open.
        _missions.IsDone = chests == 0 && MissionsManager.AreMissionsComplete(player) && !MissionsManager.CanMissionsRefill(player);
    }

    static void Show(MenuButton button, bool isShown, int news) => (button.IsShown, button.News) = (isShown, news);

    /// <summary>The title has opened: what waits may come by itself, once a player knows his way around.</summary>
    public static bool Offer()
    {
        var alerts = ZPAlertManager.Current;
        if (!FTUEManager.HasCompletedAllFTUEModules())
            return false;
        if (!ZPAlertManager.IsNoticeBoardEnabled)
            return FeatureNews.TellWhatIsUnknown() || alerts.ShowAlertMessageOnTitleScreen();
        if (alerts.NoticeBoardAutoOpenedOnceOnLaunch || !UINoticeBoardWidget.IsWorthOpening)
            return false;
        alerts.NoticeBoardAutoOpenedOnceOnLaunch = true;
        WorldInfo.UISystemController?.Show<UINoticeBoardWidget>(d => d.ShowDialog(), DialogTurn.Greeting);
        return true;
    }
}
