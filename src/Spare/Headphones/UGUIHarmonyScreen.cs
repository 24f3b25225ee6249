/*
 * Builds the settings page for control by movement: two switches that exclude each other and a
 * choice of sensitivity. Switching off takes effect at once, while switching on passes a
 * permission check, a short search for headphones and the dialogs of HarmonyTutorialController.
 * The profile holds the truth, and the controls are redrawn from it whenever the page becomes
 * active or an attempt ends.
 */
using Permission = Zephyrine.HeadphoneInput.AuthorizationStatus;
using TriggerAction = Zephyrine.HarmonyTutorialSequence.HarmonyTutorialTriggerAction;

namespace Zephyrine;

/// <summary>The settings for playing by moving.</summary>
[Menu(MenuName)]
public sealed class UGUIHarmonyScreen : ZPMenu
{
    internal const string MenuName = "FE_Harmony";
    const float RowHeight = 128,
        CardWidth = 640;

    readonly List<UGUISettingsHarmonyToggle> _switches = [];
    UGUISettingsHarmonySensitivitySlider _sensitivity = null!;

    protected override string Title => "体感操控";

    /// <summary>
    /// Has to run before OnActive, which uses the slider and the switches made here.
    /// </summary>
    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, -ZPMenu.BarHeight - 30, CardWidth, 100), "Card").Object;
        card.Add(Layout.Column(side: 36, top: 30, bottom: 30, widens: true, fits: true));
        var place = Frame.At(Frame.Right, 0, 0, 118, 62);
        Offer("运动操控", "侧头走位，跳、蹲、转头来闯关", TriggerAction.OnExerciseControlsEnabled);
        Offer("辅助操控", "跳、蹲、转头代替滑动和按键", TriggerAction.OnAccessibilityControlsEnabled);
        _sensitivity = UGUISettingsHarmonySensitivitySlider.Create(
            Row("灵敏度", "越高，动作越小也算数"),
            Frame.At(Frame.Right, 0, 0, 270, 66)
        );

        // Hands ShowStates to the switch as its callback, so that the end of one attempt redraws
        // both.
        void Offer(string name, string about, TriggerAction setting) =>
            _switches.Add(UGUISettingsHarmonyToggle.Create(Row(name, about), place, setting, ShowStates));

        SceneObject Row(string name, string about)
        {
            var row = Kit.Node(card, name, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
            Kit.Text(row, name, Frame.At(Frame.Left, 6, 22, 290, 54), 38, Kit.Quiet, Frame.Left);
            Kit.Text(row, about, Frame.At(Frame.Left, 6, -26, 400, 38), 25, Kit.Quiet, Frame.Left, "About");
            return row;
        }
    }

    public override void OnActive()
    {
        base.OnActive();
        ShowStates();
        _sensitivity.Initialize();
    }

    /// <summary>Shows both switches anew, as one turns the other off.</summary>
    void ShowStates()
    {
        foreach (var toggle in _switches)
            toggle.ShowState();
    }
}

/// <summary>Switches one way of playing by moving, if there are headphones for it.</summary>
public sealed class UGUISettingsHarmonyToggle : Component
{
    /// <summary>Seconds that headphones may take to answer.</summary>
    const float TimeToAnswer = 0.5f;

    Toggle _toggle = null!;
    TriggerAction _setting;
    Action _changed = null!;

    public static UGUISettingsHarmonyToggle Create(SceneObject row, Frame place, TriggerAction setting, Action changed)
    {
        var self = row.Add<UGUISettingsHarmonyToggle>();
        (self._setting, self._changed) = (setting, changed);
        // Starts as off whatever the profile says; ShowState brings in the real value when the
        // page becomes active.
        self._toggle = Kit.Switch(row, place, false, self.OnToggleReleased);
        return self;
    }

    public void ShowState() => _toggle.SetQuietly(HarmonyTutorialController.IsOn(_setting));

    /// <summary>
    /// The switch has already moved when this runs, so a refusal must call ShowState to put it
    /// back. NotDetermined is no refusal and goes on to the search.
    /// </summary>
    void OnToggleReleased(bool on)
    {
        if (!on)
        {
            // No redraw is needed, since switching one setting off does not touch the other.
            HarmonyTutorialController.Switch(_setting, on: false);
            HarmonyTutorialController.LogHarmonyControlsChanged(_setting, enabled: false);
        }
        else if (HeadphoneInput.Instance.GetMotionAndFitnessAuthorizationStatus() is Permission.Denied or Permission.Restricted)
        {
            HarmonyTutorialController.ShowFitnessTrackingPopup();
            ShowState();
        }
        else
            Run(LookForHeadphones());
    }

    IEnumerator<Wait> LookForHeadphones()
    {
        // Input is asked for before the wait, to give the headphones that time to answer before
        // they are checked. The profile is still unchanged here.
        HeadphoneInputManager.Instance.EnableHeadphoneInput();
        yield return Wait.Seconds(TimeToAnswer);
        if (HeadphoneInput.Instance.IsDeviceMotionAvailable())
            HarmonyTutorialController.Begin(_setting, OnEnded);
        else
        {
            HarmonyTutorialController.ShowHeadphonesConnectionRequiredPopup();
            // The setting was never stored, so this moves the switch back to off.
            ShowState();
        }
    }

    /// <summary>
    /// Runs after End has applied the outcome, so IsOn tells a finished tutorial from a cancelled
    /// one, and just the finished one is reported.
    /// </summary>
    void OnEnded()
    {
        if (HarmonyTutorialController.IsOn(_setting))
            HarmonyTutorialController.LogHarmonyControlsChanged(_setting, enabled: true);
        _changed();
    }
}

/// <summary>Three steps that fill up to the chosen one.</summary>
public sealed class UGUISettingsHarmonySensitivitySlider : Component
{
    /// <summary>
    /// The index is the numeric value of the level and also picks the thresholds in
    /// HeadphoneInputManager. Order and count must match there: index 2, the highest, picks the
    /// smallest thresholds.
    /// </summary>
    static readonly string[] _names = ["低", "中", "高"];

    readonly List<Picture> _steps = [];

    static GameProfileData Data => GameProfile.SharedInstance.ProfileData;

    public static UGUISettingsHarmonySensitivitySlider Create(SceneObject row, Frame place)
    {
        var node = Kit.Node(row, "Sensitivity", place);
        var self = node.Add<UGUISettingsHarmonySensitivitySlider>();
        // A width of 270 gives three steps of 90, placed at 0, 90 and 180; each button is 84 wide
        // and leaves a gap of 6.
        float width = place.Growth.X / _names.Length;
        for (int i = 0; i < _names.Length; i++)
        {
            // Declared inside the loop so that each button keeps its own level; a lambda that
            // captured i would see 3 after the loop.
            var level = (HarmonyControlsSensitivityLevel)i;
            var room = Frame.At(Frame.Left, i * width, 0, width - 6, place.Growth.Y);
            var step = Kit.Button(node, "Button_Wood", room, _names[i], 34, () => self.UpdateSensitivityLevel(level), level.ToString());
            self._steps.Add((Picture)step.Face!);
        }
        return self;
    }

    /// <summary>
    /// Passes the stored level to the manager and redraws the steps. A level of value 1 marks steps
    /// 0 and 1 and leaves step 2 unmarked.
    /// </summary>
    public void Initialize()
    {
        HeadphoneInputManager.Instance.SetExerciseSensitivityLevel(Data.HarmonyControlsSensitivityLevel);
        for (int i = 0; i < _steps.Count; i++)
            Kit.SetChosen(_steps[i], i <= (int)Data.HarmonyControlsSensitivityLevel);
    }

    void UpdateSensitivityLevel(HarmonyControlsSensitivityLevel level)
    {
        if (level == Data.HarmonyControlsSensitivityLevel)
            return;
        // Stored before Initialize, which reads the level back from the profile.
        Data.HarmonyControlsSensitivityLevel = level;
        Reports.Send("Settings", ("Source", "HarmonySensitivityLevel"), ("Value", level.ToString()));
        Initialize();
    }
}
