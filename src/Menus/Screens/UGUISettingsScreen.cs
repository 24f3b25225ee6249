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
    Button _privacy = null!;
    Label _number = null!;

    static GameProfileData Data => GameProfile.SharedInstance.ProfileData;

    protected override string Title => "设置";
    protected override bool FillsHeight => false;
    public override Control? Main => _card.Below<Slider>();

    protected override void Build(SceneObject page)
    {
        var list = Kit.List(
            page,
            Frame.Fill((720 - CardWidth) / 2, AboutHeight + 56, (720 - CardWidth) / 2, BarHeight + 20),
            Layout.Column(widens: true)
        );
        _card = Kit.Picture(list.Content!.Object, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, CardWidth, 100), "Card").Object;
        _card.Add(Layout.Column(side: 36, top: 26, bottom: 26, widens: true, fits: true));
        Volume("音乐", static () => Data.MusicVolume, ZPPersistentData.SetMusicVolume);
        Volume("音效", static () => Data.SoundVolume, ZPPersistentData.SetSoundVolume);
        AddQuality();
        Switch("奔跑教学", static () => Data.ShowTutorial, OnTutorialsSwitched);
        Switch(
            "界面讲解",
            static () => Data.ShowFTUEMessages,
            FTUEManager.ShowTutorialMessaages,
            static () => FTUEManager.CanShowFTUE && ConfigData.Latest<ScreenBasedFTUEConfigData>().IsEnabled
        );
        Switch(
            "记录成绩",
            static () => KorvexGameServicesManager.IsSignedIn,
            OnSignInSwitched,
            static () => KorvexGameServicesManager.IsGameServiceAvailable
        );
        Way(
            "家长守护",
            "ParentMode",
            static () => RealNameVerificationManager.Instance.ShowParentModeDialog(),
            static () => SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.ParentMode)
        );
        Way(
            "更多操控",
            "ExtraControls",
            static () => WorldInfo.UISystemController?.PushMenu(ExtraControls.Current.Menu!),
            static () => ExtraControls.Current.Menu is not null
        );
        page.Add(new EachSecond(Refresh));
        BackupRow.Create(_card, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
        BuildAbout(Kit.Picture(page, "Plate_Wood", Frame.At(Frame.Bottom, 0, 40, CardWidth, AboutHeight), "About").Object);
    }

    SceneObject Row(string name)
    {
        var row = Kit.Node(_card, name, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
        Kit.Text(row, name, Frame.At(Frame.Left, 6, 0, 210, 60), 38, Kit.Quiet, Frame.Left);
        return row;
    }

    void Volume(string name, Func<float> stored, Action<float> changed)
    {
        var slider = Kit.Slider(Row(name), Frame.At(Frame.Right, 0, 0, ControlWidth, 36), 0, changed);
        slider.Finished = static () =>
        {
            // The click shows how loud effects are now.
            AudioManager.Instance?.PlayFX(AudioManager.Effects.buttonClick);
            ZPPersistentData.Instance.SetPendingSerialize();
        };
        _rows.Add(() => slider.SetQuietly(stored()));
    }

    /// <param name="isOffered">Without it, everybody has the row.</param>
    void Switch(string name, Func<bool> stored, Action<bool> changed, Func<bool>? isOffered = null)
    {
        var row = Row(name);
        var toggle = Kit.Switch(
            row,
            Frame.At(Frame.Right, 0, 0, 118, 62),
            true,
            changed + (static _ => ZPPersistentData.Instance.SetPendingSerialize())
        );
        _rows.Add(() =>
        {
            toggle.SetQuietly(stored());
            row.Active = isOffered?.Invoke() != false;
        });
    }

    /// <summary>Leads to a page of its own.</summary>
    void Way(string text, string name, Action clicked, Func<bool> isOffered)
    {
        var row = Row(text);
        Kit.Button(row, "Button_Wood", Frame.At(Frame.Right, 0, 0, 180, 72), "查看", 36, clicked, name);
        _rows.Add(() => row.Active = isOffered());
    }

    void AddQuality()
    {
        var row = Row("视觉质量");
        var picker = VisualQualityPicker.Create(row, Frame.At(Frame.Right, -DetailsWidth - 14, 0, ControlWidth - DetailsWidth - 14, 60));
        _quality = picker;
        Kit.Button(
            row,
            "Button_Wood",
            Frame.At(Frame.Right, 0, 0, DetailsWidth, 66),
            "细节",
            30,
            static () => WorldInfo.UISystemController?.PushMenu("FE_GraphicsSettings"),
            "Details"
        );
    }

    /// <summary>What the game is, who made it, and what it may know of the player.</summary>
    void BuildAbout(SceneObject card)
    {
        Kit.Picture(card, "Emblem", Frame.At(Frame.Top, 0, 4, 288, 112));
        var version = Kit.Text(
            card,
            $"当前版本: {GameProfile.BuildVersion}({GameProfile.VersionCode})",
            Frame.Above(44, -94, 60),
            27,
            Kit.Pale,
            name: "Version"
        );
        version.CatchesTouches = true;
        version.Object.Add(new UGUISupportButton());
        _number = Kit.Text(card, "", Frame.Above(36, -136, 60), 25, Kit.Pale, name: "Number");
        var row = Kit.Row(card, "Buttons", Frame.Below(96, 30, 20), 14);
        Add("制作人员", static () => WorldInfo.UISystemController?.PushMenu("FE_Credits"), "Credits");
        _privacy = Add("隐私选择", OnPrivacySettingsButtonClicked, "PrivacySettings");
        Add("用户中心", OpenUserCenter, "UserCenter");

        Button Add(string text, Action clicked, string name) =>
            Kit.Button(row, "Button_Wood", Frame.Sized(188, 88), text, 34, clicked, name);
    }

    public override void OnActive()
    {
        base.OnActive();
        _quality.ShowCurrent();
        Refresh();
    }

    void Refresh()
    {
        _number.Text = $"跑号: {RecordManager.Number}";
        _privacy.Object.Active = PrivacyManager.CanReconsent;
        foreach (var row in _rows)
            row();
    }

    /// <summary>Where the law is strictest, a change must reach the server that was told of the first answers.</summary>
    static void OnPrivacySettingsButtonClicked()
    {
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

    static void OpenUserCenter()
    {
        WorldInfo.UISystemController?.PushMenu("FE_UserCenter");
        Reports.Send("SettingPage", ("UserCenter", ""));
    }

    static void Tell(string source, bool on) => Reports.Send("Settings", ("Source", source), ("Value", on ? "true" : "false"));

    /// <summary>The track that waits behind was laid for the other answer.</summary>
    static void OnTutorialsSwitched(bool on)
    {
        Tell("Tutorial", on);
        ZPPersistentData.SetShowTutorial(on);
        if (ZPWorldInfo.RunnerGame is { InProgress: false } game)
            game.ResetGame();
    }
}
