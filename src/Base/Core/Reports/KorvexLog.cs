using System.Globalization;

namespace Zephyrine;

/// <summary>The game's log: each line names its channel, and channels can be switched off or made to show the call stack.</summary>
public static class KorvexLog
{
    public enum EnabledState
    {
        Disabled,
        Enabled,
        EnabledStack,
    }

    const string LogChannel = "KorvexLog",
        ChannelsPath = "GameConfig/LogChannels";

    sealed class State
    {
        public readonly OrderedDictionary<string, EnabledState> Channels = [];
        public bool IsEnabled = true;
    }

    static readonly PerGame<State> _state = new(() => new());

    static OrderedDictionary<string, EnabledState> Channels => _state.Value.Channels;

    /// <summary>Switches everything but forced lines.</summary>
    public static bool IsEnabled
    {
        get => _state.Value.IsEnabled;
        set
        {
            if (value == IsEnabled)
                return;
            Engine.Log.Info($"################### {(value ? "ENABLING" : "DISABLING")} KORVEXLOG ###################");
            _state.Value.IsEnabled = value;
        }
    }

    public static void Log(string? channel, string format, params object?[] values) => WriteIfOn(Severity.Info, channel, format, values);

    public static void Warn(string? channel, string format, params object?[] values) =>
        WriteIfOn(Severity.Warning, channel, format, values);

    /// <summary>Errors are written whatever the state of their channel.</summary>
    public static void Error(string? channel, string format, params object?[] values)
    {
        if (IsEnabled)
            Write(Severity.Error, channel, format, values);
    }

    public static void LogIf(bool condition, string? channel, string format, params object?[] values) =>
        WriteIfOn(Severity.Info, channel, format, values, condition);

    public static void WarnIf(bool condition, string? channel, string format, params object?[] values) =>
        WriteIfOn(Severity.Warning, channel, format, values, condition);

    public static void ErrorIf(bool condition, string? channel, string format, params object?[] values)
    {
        if (condition)
            Error(channel, format, values);
    }

    public static void ForceLog(string? channel, string format, params object?[] values) => Write(Severity.Info, channel, format, values);

    public static void ForceWarn(string? channel, string format, params object?[] values) =>
        Write(Severity.Warning, channel, format, values);

    public static void ForceError(string? channel, string format, params object?[] values) =>
        Write(Severity.Error, channel, format, values);

    /// <summary>A channel becomes known, and enabled, when it is first asked for.</summary>
    public static bool IsChannelEnabled(string? channel) => channel is not null && StateOf(channel) != EnabledState.Disabled;

    /// <summary>Its lines show the way that led to them.</summary>
    public static bool IsChannelEnabledStack(string? channel) => channel is not null && StateOf(channel) == EnabledState.EnabledStack;

    public static EnabledState ChannelEnabledState(string? channel) => channel is null ? default : Channels.GetValueOrDefault(channel);

    public static void EnabledChannel(string? channel, EnabledState state)
    {
        if (channel is not null)
            Channels[channel] = state;
    }

    public static void EnabledAllChannels(EnabledState state)
    {
        foreach (string channel in GetLogChannelKeys())
            Channels[channel] = state;
    }

    public static List<string> GetLogChannelKeys() => [.. Channels.Keys];

    /// <summary>Takes the channels' states from a resource such as {"Shop":"Disabled"}; without one, all channels are enabled again.</summary>
    public static void LoadLogChannelConfig()
    {
        Channels.Clear();
        if (Resources.Load<TextAsset>(ChannelsPath) is not { Text.Length: > 0 } config)
            return;
        Log(LogChannel, "Loaded Config: {0}", config.Text);
        foreach (var (channel, state) in Json.Read(config.Text) as Dict ?? [])
            Channels[channel] = Stored.Member(typeof(EnabledState), state) as EnabledState? ?? EnabledState.Disabled;
    }

    /// <summary>Fills numbered placeholders; a text that does not fit its values stays as it is.</summary>
    public static string BuildStringWithFormat(string format, params object?[] values)
    {
        if (values.Length == 0)
            return format;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, values);
        }
        catch (FormatException)
        {
            return format;
        }
    }

    /// <summary>A line as the log shows it.</summary>
    /// <param name="type">Four characters.</param>
    public static string GetOSString(string? channel, string type, string format, params object?[] values)
    {
        string line = $"[{channel}]-{type}-{BuildStringWithFormat(format, values)}";
        return IsChannelEnabledStack(channel) ? line + "\n\n" + Environment.StackTrace : line;
    }

    static EnabledState StateOf(string channel)
    {
        if (!Channels.TryGetValue(channel, out var state))
            Channels[channel] = state = EnabledState.Enabled;
        return state;
    }

    static void WriteIfOn(Severity severity, string? channel, string format, object?[] values, bool condition = true)
    {
        // A channel becomes known whether or not this line is written.
        if (IsEnabled && IsChannelEnabled(channel) && condition)
            Write(severity, channel, format, values);
    }

    static void Write(Severity severity, string? channel, string format, object?[] values)
    {
        string type = severity switch
        {
            Severity.Warning => "WARN",
            Severity.Error => "ERR ",
            _ => "    ",
        };
        World.Current.Journal.Write(severity, GetOSString(channel, type, format, values));
    }
}
