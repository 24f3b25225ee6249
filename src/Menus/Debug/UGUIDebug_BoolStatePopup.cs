/*
 * Gives each named feature a switch that sets its state at once, with two buttons that set all of
 * them.
 */
namespace Zephyrine;

/// <summary>Switches the features of the configuration, until another one is read.</summary>
public sealed class UGUIDebug_BoolStatePopup : DebugPage
{
    public override string Title => "Features";

    protected override void Build()
    {
        Buttons("", 160, ("All on", () => SetAll(true)), ("All off", () => SetAll(false)));
        foreach (string feature in FeatureManager.Names)
            Switch(feature, FeatureManager.IsFeatureEnabled(feature), on => FeatureManager.SetFeatureEnabledState(feature, on));
    }

    void SetAll(bool on)
    {
        foreach (string feature in FeatureManager.Names)
            FeatureManager.SetFeatureEnabledState(feature, on);
        // The switches got their positions when they were built, so they must be made again to
        // show the new states.
        Rebuild();
    }
}
