namespace Zephyrine;

/// <summary>Whether the game can be played by moving about.</summary>
[Line("HarmonyControlsSettings", 61, 1285)]
public sealed class HarmonyControlsSettingsConfigData : ConfigData
{
    [Key("E")]
    public bool Enabled;
}

/// <summary>Pages that teach the moves for one of the two settings.</summary>
[Line("HarmonyTutorial", 61, 1283)]
public sealed class HarmonyTutorialSequenceConfigData : ConfigData
{
    [Key("HT")]
    public HarmonyTutorialSequence HarmonyTutorialSequence = new();
}

/// <summary>The pages that teach one setting, with their buttons.</summary>
public sealed class HarmonyTutorialSequence : Record
{
    /// <summary>The setting that was switched on.</summary>
    public enum HarmonyTutorialTriggerAction
    {
        OnExerciseControlsEnabled,
        OnAccessibilityControlsEnabled,
    }

    [Key("TTA")]
    public HarmonyTutorialTriggerAction TutorialTriggerAction;

    [Key("CBT")]
    public string? CloseButtonText;

    [Key("RBT")]
    public string? ReadyButtonText;

    [Key("TS")]
    public List<HarmonyTutorialStep> TutorialSteps = [];
}

/// <summary>One page.</summary>
public sealed class HarmonyTutorialStep : Record
{
    [Key("T")]
    public string? Title;

    [Key("IU")]
    public string? ImageUrl;

    [Key("IIS", IsIdle = true)]
    public bool IsImageShipped;
}

/// <summary>Offers to play by moving.</summary>
[Line("HarmonyTutorialLaunchPopup", 61, 1284)]
public sealed class HarmonyTutorialLaunchPopupConfigData : ConfigData
{
    [Key("E")]
    public bool Enabled;

    [Key("T")]
    public string? TitleText;

    [Key("D")]
    public string? Description;

    [Key("IU")]
    public string? ImageUrl;

    [Key("IIS", IsIdle = true)]
    public bool IsImageShipped;

    [Key("LBT")]
    public string? LeftButtonText;

    [Key("RBT")]
    public string? RightButtonText;
}

/// <summary>Warns before the player moves about.</summary>
[Line("HarmonyTutorialWarningDialog", 61, 1286)]
public sealed class HarmonyTutorialWarningDialogConfigData : ConfigData
{
    [Key("T")]
    public string? Title;

    [Key("D")]
    public string? Description;

    [Key("LBT")]
    public string? LeftButtonText;

    [Key("RBT")]
    public string? RightButtonText;
}

/// <summary>Tells that headphones are missing.</summary>
[Line("HarmonyInvalidDeviceSettingsPopup", 61, 1287)]
public sealed class HarmonyInvalidDeviceSettingsPopupConfigData : ConfigData
{
    [Key("T")]
    public string? Title;

    [Key("D")]
    public string? Description;

    [Key("IU")]
    public string? ImageUrl;

    [Key("IIS", IsIdle = true)]
    public bool IsImageShipped;

    [Key("CBT")]
    public string? CloseButtonText;
}

/// <summary>Asks for the headphones again before a run.</summary>
[Line("HarmonyControlsReconnectPopup", 61, 1288)]
public sealed class HarmonyControlsReconnectPopupConfigData : ConfigData
{
    [Key("T")]
    public string Title = "Reconnect Headphones";

    [Key("D")]
    public string Description = "To continue your workout, reconnect your headphones!";

    [Key("LBT")]
    public string LeftButtonText = "Disable";

    [Key("RBT")]
    public string RightButtonText = "Okay";
}

/// <summary>Asks for the permission to follow movements.</summary>
[Line("HarmonyControlsFitnessTrackingPopup", 61, 1289)]
public sealed class HarmonyControlsFitnessTrackingPopupConfigData : ConfigData
{
    [Key("T")]
    public string Title = "Zephyrine: Workout!";

    [Key("D")]
    public string Description =
        "Enable Motion and Fitness Tracking to use this feature. Enable it through Settings -> Privacy -> Motion & Fitness -> Fitness Tracking ON -> Zephyrine 2 ON";

    [Key("BT")]
    public string ButtonText = "Okay";
}
