namespace Zephyrine;

/// <summary>What comes to the player each day, at the side of the title: red numbers tell what waits.</summary>
public sealed class NewsButtons : Component
{
    const float Size = 94, Step = 99;
    /// <summary>Seconds between two looks at what waits.</summary>
    const float Interval = 1;

    Label _sign = null!, _mail = null!, _board = null!, _missions = null!;

    public static NewsButtons Create(SceneObject parent, Frame frame)
    {
        var buttons = Kit.Node(parent, "News", frame).Add<NewsButtons>();
        buttons._mail = buttons.Add(0, "Mail", "Mail", "邮箱", OpenMail);
        buttons._sign = buttons.Add(2, "SignIn", "Calendar", "签到", static () => WorldInfo.UISystemController?.Show<SevenSignUIDialog>(d => d.ShowDialog(), DialogTurn.Now));
        buttons._board = buttons.Add(1, "NoticeBoard", "Bell", "公告", static () => WorldInfo.UISystemController?.Show<UINoticeBoardWidget>(d => d.ShowDialog(), DialogTurn.Now));
        buttons._missions = buttons.Add(3, "Missions", "Key", "任务", static () => WorldInfo.UISystemController?.PushMenu("FE_Missions"));
        buttons.Look();
        return buttons;
    }

    static void OpenMail()
    {
        Reports.Send("mail", ("clickmail", ""));
        WorldInfo.UISystemController?.Show<UIMailDialog>(d => d.ShowDialog(), DialogTurn.Now);
    }

    Label Add(int row, string name, string icon, string text, Action clicked) =>
        MenuButton.Create(Object, Frame.At(Frame.TopLeft, 0, -row * Step, Size, Size), name, icon, text, clicked);

    protected override void Started()
    {
        SevenSignManager.GetInstance().RequestDataFromServer();
        MailManager.Instance.RequestGetMailList();
        Repeat(0, Interval, Look);
    }

    void Look()
    {
        var calendar = SevenSignManager.GetInstance();
        Show(_sign, calendar.IsInActivity, calendar.HasSign() ? 1 : 0);
        Show(_mail, true, MailManager.Instance.GetUnreadMailCount());
        Show(_missions, MissionsManager.IsOpen, MissionsManager.GetChestCount(GameProfile.GetActiveUserData()));
        Show(_board, ZPAlertManager.IsNoticeBoardEnabled, UINoticeBoardWidget.News);
    }

    static void Show(Label badge, bool isShown, int news)
    {
        badge.Object.Parent!.Parent!.Active = isShown;
        Kit.SetBadge(badge, news);
    }

    /// <summary>The title has opened: what waits may come by itself, once a player knows his way around.</summary>
    public static void Offer()
    {
        var alerts = PlayerServices.Current.Alerts;
        if (!FTUEManager.HasCompletedAllFTUEModules()) return;
        if (!ZPAlertManager.IsNoticeBoardEnabled) alerts.ShowAlertMessageOnTitleScreen();
        else if (!alerts.NoticeBoardAutoOpenedOnceOnLaunch && UINoticeBoardWidget.News > 0)
        {
            alerts.NoticeBoardAutoOpenedOnceOnLaunch = true;
            WorldInfo.UISystemController?.Show<UINoticeBoardWidget>(d => d.ShowDialog());
        }
    }
}
