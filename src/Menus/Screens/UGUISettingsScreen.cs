/*
 * Shows the player's stored settings as rows on a card, with a second card about the game below.
 * While Build makes the rows, each adds to _rows the actions that show its stored value or whether
 * it is offered at all, and Refresh runs them all. The controls work the other way: they pass a
 * change straight to its owner and mark the data to be saved, so there is nothing to apply. The
 * picture quality stands apart, as its picker is brought up to date in OnActive.
 */
namespace Zephyrine;

/// <summary>Sound, explanations and picture as the player wants them.</summary>
[Menu("FE_Settings")]
public sealed class UGUISettingsScreen : ZPMenu
{
    const float RowHeight = 74,
        CardWidth = 640,
        ControlWidth = 330,
        DetailsWidth = 100,
        AboutHeight = 318;

    /// <summary>What the rows do to show the stored values.</summary>
    readonly List<Action> _rows = [];
    VisualQualityPicker _quality = null!;
    SceneObject _card = null!;

    /// <summary>
    /// Looked up at each use, so the rows show the profile data that is current when Refresh runs.
    /// </summary>
    static GameProfileData Data => GameProfile.SharedInstance.ProfileData;

    protected override string Title => "设置";
    protected override bool FillsHeight => false;
    public override Control? Main => _card.Below<Slider>();

    protected override void Build(SceneObject page)
    {
        // The card about the game stands 40 above the lower edge and is 318 high, so it reaches
        // 358. The list keeps 318 + 56 = 374 free, which leaves a gap of 16 between them.
        var list = Kit.List(page, Frame.Column(CardWidth, AboutHeight + 56, BarHeight + 20), Layout.Column(widens: true)).Content!.Object;
        _card = Kit.Picture(list, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, CardWidth, 100), "Card").Object;
        _card.Add(Layout.Column(side: 36, top: 26, bottom: 26, widens: true, fits: true));
        Volume("音乐", static () => Data.MusicVolume, ZPPersistentData.SetMusicVolume);
        Volume("音效", static () => Data.SoundVolume, ZPPersistentData.SetSoundVolume);
        AddQuality(Row("视觉质量"));
        Kit.Text(Row("全屏"), "按 F11 键", Frame.At(Frame.Right, 0, 0, ControlWidth, 60), 34, Kit.Quiet, Frame.Right);
        Switch(Row("奔跑教学"), static () => Data.ShowTutorial, OnTutorialsSwitched);
        // Both conditions are asked again at each Refresh, so the row can come and go while the
        // page is open.
        var lessons = Row("界面讲解", static () => FTUEManager.CanShowFTUE && ConfigData.Latest<ScreenBasedFTUEConfigData>().IsEnabled);
        Switch(lessons, static () => Data.ShowFTUEMessages, FTUEManager.ShowTutorialMessaages);
        var records = Row("记录成绩", static () => KorvexGameServicesManager.IsGameServiceAvailable);
        // Shows whether the player is really signed in and not what was last pressed, so a sign-in
        // that came to nothing reads as off at the next Refresh.
        Switch(records, static () => KorvexGameServicesManager.IsSignedIn, OnSignInSwitched);
        var parents = Row("家长守护", static () => SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.ParentMode));
        Way(parents, "ParentMode", static () => RealNameVerificationManager.Instance.ShowParentModeDialog());
        var extra = Row("更多操控", static () => ExtraControls.Current.Menu is not null);
        // The menu can be taken as present, because the row is hidden while there is none.
        Way(extra, "ExtraControls", static () => WorldInfo.UISystemController?.PushMenu(ExtraControls.Current.Menu!));
        BackupRow.Create(_card, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
        BuildAbout(Kit.Picture(page, "Plate_Wood", Frame.At(Frame.Bottom, 0, 40, CardWidth, AboutHeight), "About").Object);
    }

    /// <param name="isOffered">Without it, everybody has the row.</param>
    SceneObject Row(string name, Func<bool>? isOffered = null)
    {
        var row = Kit.Node(_card, name, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
        Kit.Text(row, name, Frame.At(Frame.Left, 6, 0, 210, 60), 38, Kit.Quiet, Frame.Left);
        // Added before the action of the control that the caller puts in the row. That one runs
        // even while the row is hidden, so reading its value must work then too.
        if (isOffered is not null)
            _rows.Add(() => row.Active = isOffered());
        return row;
    }

    void Volume(string name, Func<float> stored, Action<float> changed)
    {
        var slider = Kit.Slider(Row(name), Frame.At(Frame.Right, 0, 0, ControlWidth, 36), 0, changed);
        // The volume follows the slider as it moves, but saving is asked for only once the
        // movement ends.
        slider.Finished = static () =>
        {
            // The click shows how loud effects are now.
            AudioManager.Instance?.PlayFX(AudioManager.Effects.buttonClick);
            ZPPersistentData.Instance.SetPendingSerialize();
        };
        _rows.Add(() => slider.SetQuietly(stored()));
    }

    void Switch(SceneObject row, Func<bool> stored, Action<bool> changed)
    {
        // Appended to the row's own handler, so the new value is in place before the data is
        // marked to be saved.
        changed += static _ => ZPPersistentData.Instance.SetPendingSerialize();
        var toggle = Kit.Switch(row, Frame.At(Frame.Right, 0, 0, 118, 62), true, changed);
        // Quietly, or merely showing the stored value would run the handlers, which for sign-in
        // would mean signing in or out.
        _rows.Add(() => toggle.SetQuietly(stored()));
    }

    /// <summary>Leads to a page of its own.</summary>
    static void Way(SceneObject row, string name, Action clicked) =>
        Kit.Button(row, "Button_Wood", Frame.At(Frame.Right, 0, 0, 180, 62), "查看", 34, clicked, name);

    void AddQuality(SceneObject row)
    {
        // The picker gets 330 - 100 - 14 = 216 and is moved left by 114, so together with the
        // details button it fills the width that other controls have.
        _quality = VisualQualityPicker.Create(row, Frame.At(Frame.Right, -DetailsWidth - 14, 0, ControlWidth - DetailsWidth - 14, 60));
        var place = Frame.At(Frame.Right, 0, 0, DetailsWidth, 66);
        Kit.Button(row, "Button_Wood", place, "细节", 30, To("FE_GraphicsSettings"), "Details");
    }

    /// <summary>What the game is, who made it, and what it may know of the player.</summary>
    void BuildAbout(SceneObject card)
    {
        Kit.Picture(card, "Emblem", Frame.At(Frame.Top, 0, 4, 288, 112));
        string build = $"当前版本: {GameProfile.BuildVersion}({GameProfile.VersionCode})";
        var version = Kit.Text(card, build, Frame.Above(44, -94, 60), 27, Kit.Pale, name: "Version");
        // The version text is also the place to hold for UGUISupportButton, so it must receive
        // touches.
        version.CatchesTouches = true;
        version.Object.Add(new UGUISupportButton());
        var number = Kit.Text(card, "", Frame.Above(36, -136, 60), 25, Kit.Pale, name: "Number");
        _rows.Add(() => number.Text = $"跑号: {RecordManager.Number}");
        var row = Kit.Row(card, "Buttons", Frame.Below(96, 30, 20), 14);
        Add("制作人员", To("FE_Credits"), "Credits");
        var privacy = Add("隐私选择", OnPrivacySettingsButtonClicked, "PrivacySettings");
        _rows.Add(() => privacy.Active = PrivacyManager.CanReconsent);
        Add("用户中心", OpenUserCenter, "UserCenter");

        // Returns the button's object, so that a caller can hide it, as is done with the privacy
        // choices.
        SceneObject Add(string text, Action clicked, string name) =>
            Kit.Button(row, "Button_Wood", Frame.Sized(188, 88), text, 34, clicked, name).Object;
    }

    public override void OnActive()
    {
        base.OnActive();
        // The picker has no action in _rows, so a quality changed on the details page is picked up
        // here on return.
        _quality.ShowCurrent();
    }

    protected override void Refresh() => _rows.ForEach(static show => show());

    /// <summary>Where the law is strictest, a change must reach the server that was told of the first answers.</summary>
    static void OnPrivacySettingsButtonClicked()
    {
        // Only all three together stop the player: a server, the GDPR and no network. Someone
        // offline to whom the GDPR does not apply still gets the flow.
        if (KorvexPrivacyManager.HasServer && KorvexPrivacyManager.GetInstance().IsGDPR && !KorvexNetworkHelper.CheckNetworkStatus())
            ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
        else
            PrivacyManager.Instance.StartPrivacyFlow(null, inReconsent: true);
    }

    /// <summary>Leaderboards and achievements keep something only of those who are signed in.</summary>
    static void OnSignInSwitched(bool on)
    {
        // Reports what the player asked for, before it is known whether signing in succeeds.
        Tell("SignIn", on);
        if (on)
            KorvexGameServicesManager.Authenticate(isSilent: false);
        else
            KorvexGameServicesManager.SignOut();
    }

    static void OpenUserCenter()
    {
        WorldInfo.UISystemController?.PushMenu("FE_UserCenter");
        Reports.Send("SettingPage", ("UserCenter", ""));
    }

    /// <summary>
    /// Written out by hand because a bool turned to text in C# gives True and False with capitals.
    /// </summary>
    static void Tell(string source, bool on) => Reports.Send("Settings", ("Source", source), ("Value", on ? "true" : "false"));

    /// <summary>The track that waits behind was laid for the other answer.</summary>
    static void OnTutorialsSwitched(bool on)
    {
        Tell("Tutorial", on);
        // Must come before the reset, so that the new track is laid for the new answer.
        ZPPersistentData.SetShowTutorial(on);
        // A run in progress is left alone, so there the new answer has no effect on the track
        // already laid.
        if (ZPWorldInfo.RunnerGame is { InProgress: false } game)
            game.ResetGame();
    }
}
