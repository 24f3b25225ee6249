/*
 * Asks for agreement before the game's own interface exists. Open creates a temporary interface
 * and click sound, keeps what must happen afterwards in per-game slots, and only then pushes the
 * menu. The switch built by Build decides which button is the main one and whether the way in is
 * free. An accepted press reports the login to UserLoginManager, then runs the stored action,
 * which takes the interface down and calls the caller's continuation.
 */
namespace Zephyrine;

/// <summary>Before the first game: what the player agrees to, and the way in.</summary>
[Menu("FE_Login")]
public sealed class UserLoginUI : Menu
{
    /// <summary>Low enough to leave the picture behind to the runner and the game's name.</summary>
    const float Width = 620,
        Height = 342,
        Rise = 112;

    /// <summary>Seconds in which a second press counts for nothing.</summary>
    const float Guard = 0.5f;

    /// <summary>
    /// Both slots carry values from the static Open to the menu, which PushMenu is given only by
    /// name. They must be filled before the push.
    /// </summary>
    static readonly PerGame<Action?> _loggedIn = new();
    static readonly PerGame<Chooser?> _chooser = new();

    Toggle _agreement = null!;
    SceneObject _tip = null!;
    Button _game = null!,
        _words = null!;
    /// <summary>
    /// The lowest value lets the first press through, since no time lies before it plus Guard.
    /// </summary>
    double _pressed = double.MinValue;

    public override Backdrop Backdrop => Backdrop.Clear;
    public override bool IsQuestion => true;
    /// <summary>
    /// Follows the switch: until the player agrees, the main control is the row that agrees, not
    /// the button that enters.
    /// </summary>
    public override Control? Main => _agreement.Value ? _game : _words;

    /// <summary>Shows it with an interface of its own, as that of the game does not stand yet.</summary>
    public static void Open(Action loggedIn)
    {
        KorvexLog.Log(nameof(UserLoginUI), "asking the player for his agreement");
        var ui = SceneObject.CreateKept<ZPUIManager>();
        // The game's own sounds wake with its world.
        var source = SceneObject.CreateKept<AudioSource>();
        (source.Group, source.Volume) = (SoundGroup.Interface, AudioManager.KeptSoundVolume);
        var click = Resources.Load<Sound>(AudioManager.SoundFolder + AudioManager.Effects.buttonClick);
        var pointers = Screen.Current.Pointers;
        // Subscribed by hand on the screen's pointers, so it has to be removed by hand when the
        // login ends.
        pointers.Clicked += Click;
        // The sound source is an object apart from the interface, so it can outlast it by Guard
        // seconds and finish the last click before it is destroyed.
        _loggedIn.Value = () =>
        {
            // The press that leads in is still to be heard.
            source.Delay(Guard, () =>
            {
                pointers.Clicked -= Click;
                source.Object.Destroy();
            });
            // The shared references are emptied and the interface is destroyed before loggedIn
            // runs, so that the continuation does not start with them still set.
            WorldInfo.UISystemController = null;
            ErrorHandler.Presenter = null;
            ui.Object.Destroy();
            loggedIn();
        };
        _chooser.Value = ui.Chooser;
        ui.PushMenu("FE_Login");

        void Click() => source.PlayOnce(click);
    }

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Bottom, 0, Rise, Width, Height), "Card").Object;
        var rows = Kit.Row(card, "Pages", Frame.Above(76, -20, 30), 12);
        Add("用户协议", OnClickUserAgreement);
        Add("隐私政策", OnClickUserPrivacy);
        Add("8+ 适龄提示", NuvexManager.ShowAgeTips);
        // The words answer as well as the switch.
        _words = Kit.Button(card, "Plate_Well", Frame.Above(84, -102, 30), () => _agreement.Value = !_agreement.Value, "Agreement");
        var agreement = _words.Object;
        // Starts switched off, so agreement takes an act of the player. The switch sits inside the
        // row's button, and both change the same value.
        _agreement = Kit.Switch(agreement, Frame.At(Frame.Left, 18, 0, 118, 62), false, Agreed);
        Kit.Text(agreement, "我已阅读并同意用户协议和隐私政策", Frame.Fill(152, 8, 16, 8), 30, Kit.Pale, Frame.Left, "Text", wraps: true);
        var red = Lettering.Plain(Color.Hex("C02818"));
        _tip = Kit.Text(card, "请先同意用户协议和隐私政策", Frame.Above(32, -188, 30), 26, red, name: "Tip").Object;
        _tip.Active = false;
        var place = Frame.At(Frame.Bottom, 0, 20, 420, 100);
        _game = Kit.Button(card, "Button_Green", place, "进入游戏", "Play", 54, OnClickGameButton, "Game");

        void Add(string words, Action clicked) => Kit.Button(rows, "Button_Wood", Frame.Sized(176, 74), words, 32, clicked, words);
    }

    void Agreed(bool agrees)
    {
        // Any change of the switch takes the hint away; agreeing also leads the chooser on to the
        // button that enters.
        _tip.Active = false;
        if (agrees)
            _chooser.Value?.Lead(_game);
    }

    static void OnClickUserAgreement()
    {
        NuvexManager.NewShowUserAgreementViewUnify();
        Reports.Send("UserLogin", ("UserAgreementViewUnify", "show"));
    }

    static void OnClickUserPrivacy()
    {
        NuvexManager.ShowUserPrivacyViewUnify();
        Reports.Send("UserLogin", ("UserPrivacyViewUnify", "show"));
    }

    /// <summary>
    /// More than a test: on refusal it shows the hint, leads the chooser back to the agreement row
    /// and puts a message 20 above the card's upper edge, at 112 + 342 + 20 = 474.
    /// </summary>
    bool CheckAgree()
    {
        if (_agreement.Value)
            return true;
        _tip.Active = true;
        _chooser.Value?.Lead(_words);
        UISimpleMessageMgr.ShowMessage("请勾选同意用户服务协议和隐私政策，即可登录游戏。", above: Rise + Height + 20);
        return false;
    }

    void OnClickGameButton()
    {
        Reports.Send("UserLogin", ("OnClickGameButton", ""));
        // The agreement is checked first, so a press without it gets its hint each time and does
        // not start the guard. After a press accepted at 10.0 s, one at 10.3 s is dropped and one
        // at 10.5 s counts.
        if (!CheckAgree() || Time.RealNow < _pressed + Guard)
            return;
        _pressed = Time.RealNow;
        // Comes before the stored action, because that action destroys this menu's interface and
        // starts what follows.
        UserLoginManager.LoginSuccess();
        _loggedIn.Value?.Invoke();
    }
}
