/*
 * Leads a player through switching on control by movement and keeps the profile, the headphone
 * input and the dialogs in step. Begin stores the setting and a callback in the state kept per
 * game, then shows the warning; from there the player reads the privacy policy, goes on to the
 * tutorial pages or gives up. The ways out meet in End, which applies the result through Switch
 * and then runs the callback. Beside that path stand the loading of configuration, the question
 * before a run and the popup for newly connected headphones.
 */
using ImageDialog = Zephyrine.UIImageDialogWidget.UIImageDialogConfiguration;
using Page = Zephyrine.UISequentialImageDialogScreen.UISequentialImageElement;
using TriggerAction = Zephyrine.HarmonyTutorialSequence.HarmonyTutorialTriggerAction;

namespace Zephyrine;

/// <summary>
/// Playing by moving, with headphones that feel it. A player who switches that on is warned first and then taught the moves; only when he
/// has seen them all does he play so.
/// </summary>
public static class HarmonyTutorialController
{
    const string LogChannel = nameof(HarmonyTutorialController),
        BackText = "返回";

    sealed class State
    {
        /// <summary>
        /// Filled by configuration lines in the order they arrive. The built-in lessons are not in
        /// here; ShowTutorialSequence appends them when it searches.
        /// </summary>
        public readonly List<HarmonyTutorialSequence> Sequences = [];

        /// <summary>The setting that is being switched on, and who wants to know how that ended.</summary>
        public TriggerAction Action;
        /// <summary>
        /// Set by Begin, taken and cleared by End; null while no attempt is pending.
        /// </summary>
        public Action? Ended;
    }

    static readonly PerGame<State> _state = new(static () => new());

    static IUISystemController? Ui => WorldInfo.UISystemController;
    static GameProfileData Data => GameProfile.SharedInstance.ProfileData;
    static HeadphoneInputManager Headphones => HeadphoneInputManager.Instance;

    public static bool IsHarmonyEnabled => ConfigData.Latest<HarmonyControlsSettingsConfigData>().Enabled;

    /// <summary>
    /// A value other than OnExerciseControlsEnabled is read as the accessibility setting, and
    /// Switch splits the two the same way.
    /// </summary>
    public static bool IsOn(TriggerAction setting) =>
        setting == TriggerAction.OnExerciseControlsEnabled ? Data.ExerciseControlsEnabled : Data.AccessibilityControlsEnabled;

    public static void InitializeConfig(PromoFile file)
    {
        // Emptied first, so that a second load does not pile its sequences on those of the first,
        // where the older ones would win the search.
        _state.Value.Sequences.Clear();
        foreach (var line in HarmonyWords.Lines)
            ConfigData.Keep(line);
        file.AddPromoLineHandler<HarmonyTutorialSequenceConfigData>(line => _state.Value.Sequences.Add(line.HarmonyTutorialSequence));
    }

    /// <summary>What the configuration takes away leaves no switch on.</summary>
    public static void ApplyConfig()
    {
        if (!IsHarmonyEnabled)
            (Data.ExerciseControlsEnabled, Data.AccessibilityControlsEnabled) = (false, false);
    }

    extension(ZPPersistentData)
    {
        // Turning one setting on clears the other, so these setters never leave both on. Turning
        // one off leaves the other alone: from exercise on, accessibility on and then off ends
        // with both off, and exercise does not come back.
        public static void SetExerciseControlsEnabled(bool on)
        {
            Data.ExerciseControlsEnabled = on;
            if (on)
                Data.AccessibilityControlsEnabled = false;
        }

        public static void SetAccessibilityControlsEnabled(bool on)
        {
            Data.AccessibilityControlsEnabled = on;
            if (on)
                Data.ExerciseControlsEnabled = false;
        }
    }

    /// <summary>
    /// Sets a setting without any dialog or report; callers that want a report send it themselves.
    /// </summary>
    public static void Switch(TriggerAction setting, bool on)
    {
        if (setting == TriggerAction.OnExerciseControlsEnabled)
            ZPPersistentData.SetExerciseControlsEnabled(on);
        else
            ZPPersistentData.SetAccessibilityControlsEnabled(on);
        // Comes after the flags are written, because stopping depends on both. Exercise switched
        // off while accessibility is on leaves the input running; it stops when neither remains.
        if (on)
            Headphones.EnableHeadphoneInput();
        else if (!Data.ExerciseControlsEnabled && !Data.AccessibilityControlsEnabled)
            Headphones.DisableHeadphoneInput();
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    public static void ToggleExerciseControls(bool on)
    {
        // Without a change there is nothing to store, and no report goes out for a setting that
        // stayed as it was.
        if (on == Data.ExerciseControlsEnabled)
            return;
        Switch(TriggerAction.OnExerciseControlsEnabled, on);
        LogHarmonyControlsChanged(TriggerAction.OnExerciseControlsEnabled, on);
    }

    /// <summary>
    /// The words are written out because bool.ToString() would give "True" and "False".
    /// </summary>
    public static void LogHarmonyControlsChanged(TriggerAction setting, bool enabled) =>
        Reports.Send("HarmonyControlsChanged", ("TutorialTriggerAction", setting.ToString()), ("Enabled", enabled ? "true" : "false"));

    // Switching it on

    /// <param name="ended">The player has seen the moves, or thought better of it.</param>
    public static void Begin(TriggerAction setting, Action ended)
    {
        (_state.Value.Action, _state.Value.Ended) = (setting, ended);
        // The state has to be stored before this, as the buttons of the dialog lead to End, which
        // reads it. A further Begin before End replaces both values, and just the later callback
        // runs.
        ShowTutorialSequenceWarningUGUIDialog();
    }

    static void End(bool on)
    {
        var (setting, ended) = (_state.Value.Action, _state.Value.Ended);
        // Cleared before the callback runs, so that a callback which calls Begin again keeps its
        // new entry.
        _state.Value.Ended = null;
        // Comes before the callback, which may ask IsOn how the attempt ended. With off, it also
        // stops input that was started just to look for headphones, unless the other setting still
        // needs it.
        Switch(setting, on);
        ended?.Invoke();
    }

    /// <param name="hasRead">The player has been to the page on privacy; that leads nowhere twice.</param>
    static void ShowTutorialSequenceWarningUGUIDialog(bool hasRead = false)
    {
        var words = ConfigData.Latest<HarmonyTutorialWarningDialogConfigData>();
        // With no policy to show, the left button is the way back from the start. Otherwise it
        // opens the policy the first time and ends the attempt the second time.
        hasRead |= !PrivacyManager.HasPrivacyPolicy;
        Ui?.ShowDialog(
            new()
            {
                TitleText = words.Title ?? "",
                Messages = [words.Description ?? ""],
                LeftButtonText = hasRead ? BackText : words.LeftButtonText ?? BackText,
                LeftCallbackFunc = hasRead ? () => End(on: false) : ShowPrivacyPolicy,
                RightButtonText = words.RightButtonText ?? "",
                RightCallbackFunc = ShowTutorialSequence,
            }
        );
    }

    static void ShowPrivacyPolicy()
    {
        PrivacyManager.Instance.ShowPrivacyPolicy(KorvexConsentGroup.Unknown);
        ShowTutorialSequenceWarningUGUIDialog(hasRead: true);
    }

    static void ShowTutorialSequence()
    {
        var setting = _state.Value.Action;
        // Configured sequences come first and the first match wins, so one configured for exercise
        // replaces that lesson while accessibility still gets the built-in one.
        var sequences = _state.Value.Sequences.Concat(HarmonyWords.Lessons);
        // The test for pages applies to the first match alone: a configured sequence without pages
        // ends the attempt and does not fall through to the lesson.
        if (sequences.FirstOrDefault(s => s.TutorialTriggerAction == setting) is not { TutorialSteps.Count: > 0 } sequence)
        {
            KorvexLog.Warn(LogChannel, "Couldn't find a tutorial sequence for {0}", setting);
            // Ends the attempt properly, so that the caller's callback still runs and can redraw
            // its switch.
            End(on: false);
            return;
        }
        // Closing returns to the warning with hasRead false again, so the policy is offered anew;
        // the ready button is what switches the setting on.
        Ui?.Show<UISequentialImageDialogScreen>(
            dialog =>
                dialog.Show(
                    new()
                    {
                        DialogElements = [.. sequence.TutorialSteps.Select(step => new Page(step.Title ?? "", step.ImageUrl ?? ""))],
                        CloseButtonText = sequence.CloseButtonText ?? BackText,
                        OnCloseButtonClickedCallbackFunc = () => ShowTutorialSequenceWarningUGUIDialog(),
                        ReadyButtonText = sequence.ReadyButtonText ?? "",
                        OnReadyButtonClickedCallbackFunc = () => End(on: true),
                    }
                ),
            DialogTurn.Now
        );
    }

    // What may stand in the way

    public static void ShowHeadphonesConnectionRequiredPopup()
    {
        var words = ConfigData.Latest<HarmonyInvalidDeviceSettingsPopupConfigData>();
        Ui?.ShowDialog(
            Picture(
                words.Title,
                words.Description,
                words.ImageUrl,
                new()
                {
                    CenterButtonText = words.CloseButtonText ?? BackText,
                    AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton,
                }
            )
        );
    }

    /// <summary>
    /// Fills in and returns the very dialog it is given, so the buttons set by the caller stay.
    /// Missing texts become empty, and the size of the source image is used just when there is an
    /// image.
    /// </summary>
    static ImageDialog Picture(string? title, string? text, string? image, ImageDialog dialog)
    {
        (dialog.TitleText, dialog.Messages) = (title ?? "", [text ?? ""]);
        (dialog.ImageUrl, dialog.UseSourceImageSize) = (image ?? "", !string.IsNullOrEmpty(image));
        return dialog;
    }

    public static void ShowFitnessTrackingPopup()
    {
        var words = ConfigData.Latest<HarmonyControlsFitnessTrackingPopupConfigData>();
        Ui?.Tell(words.Title, words.Description, words.ButtonText);
    }

    /// <summary>
    /// A run is about to begin. True when the player wants to play by moving but wears no headphones: he is asked whether to go
    /// on without.
    /// </summary>
    public static bool AsksForHeadphones(Action start)
    {
        if (!Data.ExerciseControlsEnabled && !Data.AccessibilityControlsEnabled)
            return false;
        // The profile remembers that a setting is on, but the manager starts with its input off
        // and at medium sensitivity, so both are applied again before a run.
        Headphones.SetExerciseSensitivityLevel(Data.HarmonyControlsSensitivityLevel);
        Headphones.EnableHeadphoneInput();
        // Accessibility alone never holds up a run. Exercise without connected headphones does,
        // since it also steers by the lean of the head.
        if (Headphones.IsConnected || !Data.ExerciseControlsEnabled)
            return false;
        var words = ConfigData.Latest<HarmonyControlsReconnectPopupConfigData>();
        // The right button and Android's back button have no callback here, so start is not
        // called; the left one gives up exercise and starts.
        Ui?.ShowDialog(
            new()
            {
                TitleText = words.Title,
                Messages = [words.Description],
                RightButtonText = words.RightButtonText,
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.RightButton,
                LeftButtonText = words.LeftButtonText,
                LeftCallbackFunc = () =>
                {
                    // Switched off first, so that a start which asks here again gets false and is
                    // not held up twice.
                    Switch(TriggerAction.OnExerciseControlsEnabled, on: false);
                    start();
                },
            }
        );
        return true;
    }

    /// <summary>Tells a player who puts on such headphones for the first time what they are good for.</summary>
    public static void OnHeadphonesConnected()
    {
        var words = ConfigData.Latest<HarmonyTutorialLaunchPopupConfigData>();
        if (
            !IsHarmonyEnabled
            || !words.Enabled
            || Data.HasSeenHarmonyTutorialLaunchPopup
            || ZPWorldInfo.RunnerGame is not { InProgress: false }
        )
            return;
        // Marked when the popup is about to show, whatever the answer. The checks above return
        // before this, so headphones connected during a run, or with no game there, leave the
        // popup for a later connection.
        Data.HasSeenHarmonyTutorialLaunchPopup = true;
        ZPPersistentData.Instance.SetPendingSerialize();
        Ui?.ShowImageDialog(
            Picture(
                words.TitleText,
                words.Description,
                words.ImageUrl,
                new()
                {
                    LeftButtonText = words.LeftButtonText ?? BackText,
                    LeftCallbackFunc = static () => ToggleExerciseControls(false),
                    RightButtonText = words.RightButtonText ?? "",
                    RightCallbackFunc = static () => Begin(TriggerAction.OnExerciseControlsEnabled, static () => { }),
                }
            )
        );
    }
}
