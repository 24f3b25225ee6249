namespace Zephyrine;

/// <summary>
/// Greets players with buttons that lead to what is on. It comes once in each start for some days, and not for a day after its player has
/// ticked it off.
/// </summary>
public sealed class UIWelcomeScreen : UIDialogWidget
{
    const float Gap = 16,
        Inset = 14;

    /// <summary>So many days after the first time, everybody has read it.</summary>
    const int Days = 3;

    sealed class Welcome : UIDialogConfiguration
    {
        public required WelcomeScreenConfigData Config;

        public override void Open(IDialogs ui) => Open<UIWelcomeScreen>(ui);
    }

    static readonly PerGame<bool> _isSeen = new(),
        _dontShowAgain = new();

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>For a player who was greeted otherwise in this start, or before he left for the classic mode.</summary>
    public static void Skip() => _isSeen.Value = true;

    /// <summary>Greets the player when the title has opened. False when there is nobody to greet, or nothing to lead to.</summary>
    public static bool Offer()
    {
        ZPAlertManager.Current.TakeWelcomeScreens(Player);
        if (
            _isSeen.Value
            || Player.WelcomeScreenConfig.Count == 0
            || Player.IsNewPlayer()
            || Time.LocalNow - Player.WelcomeScreenDontShowAgainDateLocal < TimeSpan.FromDays(1)
            || Player.WelcomeScreenFirstSeen is var first && first != default && Time.LocalNow - first >= TimeSpan.FromDays(Days)
        )
            return false;
        WelcomeScreenConfigData config = new();
        config.FromDict(Player.WelcomeScreenConfig);
        if (!config.IsActive(Time.LocalNow))
            return false;
        // If there is nothing to say now, no welcome may come later, in the middle of play.
        _isSeen.Value = true;
        if (!config.ButtonInfos.Exists(LeadsOn))
            return false;
        if (Player.WelcomeScreenFirstSeen == default)
        {
            Player.WelcomeScreenFirstSeen = Time.LocalNow;
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        Welcome welcome = new()
        {
            Config = config,
            TitleText = "欢迎!",
            CenterButtonText = "Thanks!",
            CenterCallbackFunc = Close,
            AndroidBackButtonDialogChoice = DialogChoice.CenterButton,
        };
        WorldInfo.UISystemController?.Show<UIWelcomeScreen>(dialog => dialog.Show(welcome), DialogTurn.Greeting);
        return true;
    }

    /// <summary>Whether a button leads to something: no player is invited to what is locked for him, or to what he has or has done.</summary>
    static bool LeadsOn(WelcomeScreenButtonConfigData info) =>
        info.IsActive(Time.LocalNow)
        && MenuWays.IsOpen(info.ScreenName, info.ScreenData)
        && !MenuWays.IsDone(Player, info.ScreenName, info.ScreenData);

    protected override void AddContent(SceneObject card, float width)
    {
        if (Request is not Welcome { Config: var config })
            return;
        var buttons = config.ButtonInfos.FindAll(LeadsOn);
        float height = config.ButtonSize switch
        {
            WelcomeScreenButtonSize.Large => 236,
            WelcomeScreenButtonSize.Medium => 176,
            _ => 104,
        };
        var place = Frame.At(Frame.Top, 0, 0, width + Gap, MathF.Min(740, buttons.Count * (height + Gap) - Gap));
        var list = Kit.List(card, place, Layout.Column(Gap), name: "Ways");
        foreach (var info in buttons)
            Add(list.Content!.Object, info, Frame.At(Frame.Top, 0, 0, width, height));
        var row = Kit.Node(card, "DontShowAgain", Frame.At(Frame.Top, 0, 0, width, 60));
        Kit.Text(row, "今天不再显示", Frame.Fill(0, 0, 130, 0), 30, Kit.Quiet, Frame.Right);
        Kit.Switch(row, Frame.At(Frame.Right, 0, 0, 112, 56), _dontShowAgain.Value, static on => _dontShowAgain.Value = on);
    }

    void Add(SceneObject list, WelcomeScreenButtonConfigData info, Frame frame)
    {
        var button = Kit.Button(list, "Card_Wood", frame, info.ScreenName.Length > 0 ? () => Go(info) : null, info.ScreenName).Object;
        float high = frame.Growth.Y - 2 * Inset,
            wide = info.TextureName.Length > 0 ? high * 640 / 448 : 0;
        if (wide > 0)
            RemotePicture.Create(button, Frame.At(Frame.Left, Inset, 0, wide, high)).Show(info.TextureName);
        var place = Frame.Fill(wide + 2 * Inset, Inset, 2 * Inset, Inset);
        Kit.Text(button, info.FallbackText, place, 38, Kit.Light, name: "Text", wraps: true);
    }

    void Go(WelcomeScreenButtonConfigData info)
    {
        Reports.Send("WelcomeScreenButton", ("Source", info.FallbackText));
        Hide();
        Close();
        MenuWays.Open(info.ScreenName, info.ScreenData);
    }

    static void Close()
    {
        Reports.Send("WelcomeScreenClose", ("DontShowAgain", _dontShowAgain.Value.ToString()));
        if (!_dontShowAgain.Value)
            return;
        Player.WelcomeScreenDontShowAgainDateLocal = Time.LocalNow;
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
