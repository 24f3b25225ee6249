/*
 * Shows the player's settings and passes each change on as it is made. Build creates the rows with
 * neutral starting values, and OnActive then puts in the stored ones and hides the rows that do
 * not apply here. Handlers write through ZPPersistentData or the manager concerned, and leaving by
 * the back button asks for the profile to be saved. While enabled, the page also listens for
 * remote switches, which decide whether the row for parents is there.
 */
namespace Zephyrine;

/// <summary>Sound, explanations and picture as the player wants them.</summary>
[Menu("FE_Settings")]
public sealed class UGUISettingsScreen : ZPMenu
{
    const float RowHeight = 74,
        CardWidth = 640,
        ControlWidth = 330,
        DetailsWidth = 100;

    Slider _music = null!,
        _sound = null!;
    Toggle _tutorials = null!,
        _explanations = null!,
        _signIn = null!;
    VisualQualityPicker _quality = null!;
    Button _privacy = null!,
        _parents = null!,
        _harmony = null!;
    Label _number = null!;

    static GameProfileData Data => GameProfile.SharedInstance.ProfileData;

    protected override string Title => "设置";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, -ZPMenu.BarHeight - 30, CardWidth, 100), "Card").Object;
        card.Add(
            new Layout
            {
                Left = 36,
                Right = 36,
                Top = 30,
                Bottom = 30,
                FitsHeight = true,
                Widens = true,
            }
        );
        var right = Frame.At(Frame.Right, 0, 0, ControlWidth, 36);
        var switchPlace = Frame.At(Frame.Right, 0, 0, 118, 62);
        // The 0 here, like the true of the switches below, is only a start: OnActive puts the
        // stored value in before the player uses the control.
        _music = Kit.Slider(Row("音乐"), right, 0, ZPPersistentData.SetMusicVolume);
        _sound = Kit.Slider(Row("音效"), right, 0, ZPPersistentData.SetSoundVolume);
        var quality = Row("视觉质量");
        // The picker shares its row with the details button. It is 330 - 100 - 14 = 216 wide and
        // stands 114 from the right, so it ends 14 short of the button and begins at 330, in line
        // with the sliders above.
        _quality = VisualQualityPicker.Create(quality, Frame.At(Frame.Right, -DetailsWidth - 14, 0, ControlWidth - DetailsWidth - 14, 60));
        Kit.Button(
            quality,
            "Button_Wood",
            Frame.At(Frame.Right, 0, 0, DetailsWidth, 66),
            "细节",
            size: 30,
            clicked: static () => WorldInfo.UISystemController?.PushMenu("FE_GraphicsSettings"),
            name: "Details"
        );
        _tutorials = Kit.Switch(Row("教程"), switchPlace, true, OnTutorialsSwitched);
        _explanations = Kit.Switch(Row("新手提示"), switchPlace, true, FTUEManager.ShowTutorialMessaages);
        _signIn = Kit.Switch(Row("记录成绩"), switchPlace, true, OnSignInSwitched);
        _parents = Kit.Button(
            Row("家长守护"),
            "Button_Wood",
            Frame.At(Frame.Right, 0, 0, 180, 72),
            "查看",
            size: 36,
            clicked: RealNameVerificationManager.Instance.ShowParentModeDialog,
            name: "ParentMode"
        );
        _harmony = Kit.Button(
            Row("体感操控"),
            "Button_Wood",
            Frame.At(Frame.Right, 0, 0, 180, 72),
            "查看",
            size: 36,
            name: "Harmony",
            clicked: static () => WorldInfo.UISystemController?.PushMenu("FE_Harmony")
        );
        BackupRow.Create(card, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
        BuildAbout(Kit.Picture(page, "Plate_Wood", Frame.At(Frame.Bottom, 0, 40, CardWidth, 318), "About").Object);

        // The name serves as both the node's name and the visible caption. Controls are made as
        // children of the returned row, which is why OnActive can hide a caption together with its
        // control through Object.Parent.
        SceneObject Row(string name)
        {
            var row = Kit.Node(card, name, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
            Kit.Text(row, name, Frame.At(Frame.Left, 6, 0, 210, 60), 38, Kit.Quiet, Frame.Left);
            return row;
        }
    }

    /// <summary>What the game is, who made it, and what it may know of the player.</summary>
    void BuildAbout(SceneObject card)
    {
        Kit.Text(card, "ZEPHYRINE 2", Frame.Above(84, -14, 30), 66, Kit.Gold);
        var version = Kit.Text(
            card,
            $"当前版本: {GameProfile.BuildVersion}({GameProfile.VersionCode})",
            Frame.Above(44, -94, 60),
            27,
            Kit.Pale,
            name: "Version"
        );
        // The label has to take touches for the support button added to the same object to be
        // reached.
        version.CatchesTouches = true;
        version.Object.Add(new UGUISupportButton());
        _number = Kit.Text(card, "", Frame.Above(36, -136, 60), 25, Kit.Pale, name: "Number");
        var row = Kit.Node(card, "Buttons", Frame.Below(96, 30, 20));
        row.Add(
            new Layout
            {
                Columns = 0,
                Gap = new(14, 0),
                Align = Frame.Middle,
            }
        );
        Add("制作人员", static () => WorldInfo.UISystemController?.PushMenu("FE_Credits"), "Credits");
        _privacy = Add("隐私选择", OnPrivacySettingsButtonClicked, "PrivacySettings");
        Add("用户中心", static () => WorldInfo.UISystemController?.PushMenu("FE_UserCenter"), "UserCenter");

        // Puts one more button in the row at the foot of the card. The layout above places them,
        // so all are given the same frame.
        Button Add(string text, Action clicked, string name) =>
            Kit.Button(row, "Button_Wood", Frame.At(Frame.Middle, 0, 0, 188, 88), text, size: 34, clicked: clicked, name: name);
    }

    public override void OnActive()
    {
        base.OnActive();
        // The handlers behind these controls send reports, sign the player in or out and reset the
        // track. Stored values therefore go in through SetQuietly, so that opening the page does
        // not count as the player's own change.
        _music.SetQuietly(Data.MusicVolume);
        _sound.SetQuietly(Data.SoundVolume);
        _tutorials.SetQuietly(Data.ShowTutorial);
        _explanations.SetQuietly(Data.ShowFTUEMessages);
        // The parent is the whole row, so the caption goes with the switch. Both conditions must
        // hold: the explanations can be shown at all, and the latest configuration has them
        // enabled.
        _explanations.Object.Parent!.Active = FTUEManager.CanShowFTUE && ConfigData.Latest<ScreenBasedFTUEConfigData>().IsEnabled;
        _signIn.SetQuietly(KorvexGameServicesManager.IsSignedIn);
        _signIn.Object.Parent!.Active = KorvexGameServicesManager.IsGameServiceAvailable;
        _quality.ShowStored();
        _number.Text = $"跑号: {RecordManager.Instance.UserId}";
        // Here the button itself is hidden and not its parent, because that parent is the row it
        // shares with the credits and the user centre.
        _privacy.Object.Active = PrivacyManager.CanReconsent;
        _harmony.Object.Parent!.Active = HarmonyTutorialController.IsHarmonyEnabled;
        ShowSwitched();
    }

    protected override void Enabled() => SwitchStateContralData.Instance.SwitchOnChangeEvent += OnSwitched;

    /// <summary>
    /// Mirrors Enabled. Without it the shared instance would go on calling a page that is no longer
    /// shown, and each new showing would add one more call.
    /// </summary>
    protected override void Disabled() => SwitchStateContralData.Instance.SwitchOnChangeEvent -= OnSwitched;

    /// <summary>
    /// Neither argument matters: whichever switch changed, the state of ParentMode is read afresh.
    /// </summary>
    void OnSwitched(SwitchStateContralData.SwitchState type, bool isOn) => ShowSwitched();

    void ShowSwitched() =>
        _parents.Object.Parent!.Active = SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.ParentMode);

    /// <summary>Where the law is strictest, a change must reach the server that was told of the first answers.</summary>
    static void OnPrivacySettingsButtonClicked()
    {
        // The error appears only if all three hold: there is a server, GDPR applies and the
        // network is down. In every other case the flow starts, marked as a repeated consent.
        if (KorvexPrivacyManager.HasServer && KorvexPrivacyManager.GetInstance().IsGDPR && !KorvexNetworkHelper.CheckNetworkStatus())
            ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
        else
            PrivacyManager.Instance.StartPrivacyFlow(null, inReconsent: true);
    }

    /// <summary>Leaderboards and achievements keep something only of those who are signed in.</summary>
    static void OnSignInSwitched(bool on)
    {
        Tell("SignIn", on);
        if (on)
            KorvexGameServicesManager.Authenticate(isSilent: false);
        else
            KorvexGameServicesManager.SignOut();
    }

    static void Tell(string source, bool on) => Reports.Send("Settings", ("Source", source), ("Value", on ? "true" : "false"));

    /// <summary>The track that waits behind was laid for the other answer.</summary>
    static void OnTutorialsSwitched(bool on)
    {
        Tell("Tutorial", on);
        ZPPersistentData.SetShowTutorial(on);
        // Only a game that is not in progress is reset. A run under way keeps its track, and with
        // no runner there is nothing to lay anew.
        if (ZPWorldInfo.RunnerGame is { InProgress: false } game)
            game.ResetGame();
    }

    public override void OnBackButtonPressed()
    {
        // The handlers have already changed the profile by now; this asks for it to be written,
        // once for the whole visit.
        ZPPersistentData.Instance.SetPendingSerialize();
        base.OnBackButtonPressed();
    }
}
