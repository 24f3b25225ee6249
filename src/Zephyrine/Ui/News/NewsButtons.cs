namespace Zephyrine;

/// <summary>What comes to the player each day, at the side of the title: red numbers tell what waits.</summary>
public sealed class NewsButtons : Component
{
    const float Step = 132;
    /// <summary>Seconds between two looks at what waits.</summary>
    const float Interval = 1;

    Label _sign = null!;

    public static NewsButtons Create(SceneObject parent, Frame frame)
    {
        var place = Kit.Node(parent, "News", frame);
        var buttons = place.Add<NewsButtons>();
        buttons._sign = buttons.Add(0, "SignIn", "Calendar", "签到", static () => WorldInfo.UISystemController?.Show<SevenSignUIDialog>(d => d.ShowDialog(), DialogTurn.Now));
        buttons.Look();
        return buttons;
    }

    Label Add(int row, string name, string icon, string text, Action clicked) =>
        MenuButton.Create(Object, Frame.At(Frame.TopLeft, 0, -row * Step, MenuButton.Size, MenuButton.Size), name, icon, text, clicked);

    protected override void Started()
    {
        ServerTimeManager.ReadServerTime();
        SevenSignManager.GetInstance().RequestDataFromServer();
        Repeat(Interval, Interval, Look);
    }

    void Look()
    {
        var calendar = SevenSignManager.GetInstance();
        _sign.Object.Parent!.Parent!.Active = calendar.IsInActivity;
        Kit.SetBadge(_sign, calendar.HasSign() ? 1 : 0);
    }
}
