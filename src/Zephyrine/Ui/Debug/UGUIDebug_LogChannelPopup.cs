namespace Zephyrine;

/// <summary>Says which channels of the log are written, and which of them with the way that led there.</summary>
public sealed class UGUIDebug_LogChannelPopup : DebugPage
{
    public override string Title => "Log";

    public override void Open() => Rebuild();

    protected override void Build()
    {
        Buttons("", 160, ("All on", () => SetAll(KorvexLog.EnabledState.Enabled)), ("All off", () => SetAll(KorvexLog.EnabledState.Disabled)));
        foreach (string channel in KorvexLog.GetLogChannelKeys()) Choice(channel, KorvexLog.ChannelEnabledState(channel), state => KorvexLog.EnabledChannel(channel, state));
    }

    void SetAll(KorvexLog.EnabledState state)
    {
        KorvexLog.EnabledAllChannels(state);
        Rebuild();
    }
}
