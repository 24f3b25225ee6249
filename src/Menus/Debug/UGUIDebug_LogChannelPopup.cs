/*
 * Sets the state of each log channel, shows the count of errors and raises faults on purpose.
 * Changes to one channel go straight to KorvexLog, while SetAll changes all and then rebuilds the
 * rows.
 */
namespace Zephyrine;

/// <summary>Says which channels of the log are written, and which of them with the way that led there; and tries out what becomes of faults.</summary>
public sealed class UGUIDebug_LogChannelPopup : DebugPage
{
    /// <summary>
    /// The first two throw out of the click itself. Dividing a float by zero throws nothing and
    /// logs infinity; the integer throws. Its zero is parsed from text because the compiler rejects
    /// a constant division by zero.
    /// </summary>
    static readonly (string Text, Action Raise)[] _faults =
    [
        ("Application Exception", static () => throw new InvalidOperationException("raised by a developer")),
        ("Null Reference", static () => throw new NullReferenceException()),
        ("Float Divide By Zero", static () => KorvexLog.ForceLog("Debug", "{0}", 1 / 0f)),
        ("Integer Divide By Zero", static () => KorvexLog.ForceLog("Debug", "{0}", 1 / int.Parse("0"))),
    ];

    public override string Title => "Log";

    protected override void Build()
    {
        Buttons(
            "",
            160,
            ("All on", () => SetAll(KorvexLog.EnabledState.Enabled)),
            ("All off", () => SetAll(KorvexLog.EnabledState.Disabled))
        );
        Fact("Count", static () => World.Current.Journal.Errors);
        foreach (var (text, raise) in _faults)
            Buttons(text, 160, ("Raise", raise));
        Buttons("Bundles", 160, ("To the log", KorvexAssetBundleManager.DumpLoadedBundles));
        foreach (string channel in KorvexLog.GetLogChannelKeys())
            Choice(channel, KorvexLog.ChannelEnabledState(channel), state => KorvexLog.EnabledChannel(channel, state));
    }

    void SetAll(KorvexLog.EnabledState state)
    {
        KorvexLog.EnabledAllChannels(state);
        // Each row keeps its own copy of the chosen state and would go on showing the old one.
        Rebuild();
    }
}
