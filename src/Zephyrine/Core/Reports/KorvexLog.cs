/*
 * Builds log lines from a channel, a severity and a format, and hands them to the journal of the
 * current world. Information and warnings pass through the channel's state first; errors and the
 * forced calls go straight to the writing step. The states live in one dictionary per game, which
 * fills itself as channels are first used, so no registration is needed.
 */
using System.Globalization;

namespace Zephyrine;

/// <summary>The game's log: each line names its channel, and channels can be switched off or made to show the call stack.</summary>
public static class KorvexLog
{
    /// <summary>
    /// Disabled comes first and is therefore the default, which ChannelEnabledState gives for a
    /// null or unknown channel.
    /// </summary>
    public enum EnabledState { Disabled, Enabled, EnabledStack }

    static readonly PerGame<Dictionary<string, EnabledState>> _channels = new(() => []);

    public static void Log(string? channel, string format, params object?[] values) => WriteIfOn(Severity.Info, channel, format, values);
    public static void Warn(string? channel, string format, params object?[] values) => WriteIfOn(Severity.Warning, channel, format, values);

    /// <summary>Errors are written whatever the state of their channel.</summary>
    public static void Error(string? channel, string format, params object?[] values) => Write(Severity.Error, channel, format, values);

    /// <summary>
    /// The condition spares the writing, not the arguments: they are evaluated before the call
    /// either way.
    /// </summary>
    public static void LogIf(bool condition, string? channel, string format, params object?[] values) { if (condition) Log(channel, format, values); }
    public static void WarnIf(bool condition, string? channel, string format, params object?[] values) { if (condition) Warn(channel, format, values); }
    public static void ErrorIf(bool condition, string? channel, string format, params object?[] values) { if (condition) Error(channel, format, values); }

    /// <summary>
    /// Ignores a disabled channel, yet one set to EnabledStack still adds its call stack.
    /// </summary>
    public static void ForceLog(string? channel, string format, params object?[] values) => Write(Severity.Info, channel, format, values);
    public static void ForceWarn(string? channel, string format, params object?[] values) => Write(Severity.Warning, channel, format, values);

    /// <summary>A channel becomes known, and enabled, when it is first asked for.</summary>
    public static bool IsChannelEnabled(string? channel) => channel is not null && StateOf(channel) != EnabledState.Disabled;

    /// <summary>
    /// Looks without registering: a channel not yet used reads as Disabled here, though its first
    /// line would enable it and be written.
    /// </summary>
    public static EnabledState ChannelEnabledState(string? channel) => channel is null ? default : _channels.Value.GetValueOrDefault(channel);

    public static void EnabledChannel(string? channel, EnabledState state)
    {
        if (channel is not null) _channels.Value[channel] = state;
    }

    /// <summary>
    /// Reaches only the channels known so far; one first used later still starts as Enabled.
    /// </summary>
    public static void EnabledAllChannels(EnabledState state)
    {
        foreach (string channel in GetLogChannelKeys()) _channels.Value[channel] = state;
    }

    public static List<string> GetLogChannelKeys() => [.. _channels.Value.Keys];

    /// <summary>Fills numbered placeholders; a text that does not fit its values stays as it is.</summary>
    public static string BuildStringWithFormat(string format, params object?[] values)
    {
        // Without values the text is not parsed, so doubled braces stay doubled.
        if (values.Length == 0) return format;
        try { return string.Format(CultureInfo.InvariantCulture, format, values); }
        catch (FormatException) { return format; }
    }

    static EnabledState StateOf(string channel)
    {
        // Asking has a side effect: an unknown channel is stored as Enabled and then shows up
        // among the keys.
        if (!_channels.Value.TryGetValue(channel, out var state)) _channels.Value[channel] = state = EnabledState.Enabled;
        return state;
    }

    static void WriteIfOn(Severity severity, string? channel, string format, object?[] values)
    {
        if (IsChannelEnabled(channel)) Write(severity, channel, format, values);
    }

    static void Write(Severity severity, string? channel, string format, object?[] values)
    {
        // Each tag is four characters wide, which keeps the texts of one channel aligned.
        string type = severity switch { Severity.Warning => "WARN", Severity.Error => "ERR ", _ => "    " };
        string line = $"[{channel}]-{type}-{BuildStringWithFormat(format, values)}";
        // A null channel has no state to look up. Its errors are written under "[]", while its
        // ordinary lines were already dropped by WriteIfOn.
        if (channel is not null && StateOf(channel) == EnabledState.EnabledStack) line += "\n\n" + Environment.StackTrace;
        World.Current.Journal.Write(severity, line);
    }
}
