using System.Globalization;
using System.Text.RegularExpressions;

namespace Zephyrine;

/// <summary>
/// Failures that the player must see, by number. The hundreds of a number name its kind: a number without a text of its own
/// shows the text of its kind, and the kind's title.
/// </summary>
public static partial class ErrorHandler
{
    const string LogChannel = "ErrorHandler",
        CodesPath = "Config/ErrorCodes",
        DefaultTitle = "ERROR",
        ButtonText = "好的",
        FatalEvent = "FatalError";

    static readonly Color _background = Color.Hex("2A2018");

    /// <summary>What the player is shown. Without a button text the game does not go on.</summary>
    public sealed record Report(int Code, string Title, string Message, string? Button, Action? Closed);

    sealed class State
    {
        public readonly Dictionary<int, string> Texts = [];
        public Action<Report>? Presenter;
        public readonly Queue<Report> Waiting = new();
        public Action? Ended;
    }

    static readonly PerGame<State> _state = new(() => new());

    /// <summary>Shows reports as soon as the game has an interface, those that waited for it first.</summary>
    public static Action<Report>? Presenter
    {
        get => _state.Value.Presenter;
        set
        {
            _state.Value.Presenter = value;
            while (value is not null && _state.Value.Waiting.TryDequeue(out var report))
                value(report);
        }
    }

    /// <summary>There was an error that this game cannot go on from.</summary>
    public static event Action? Ended
    {
        add => _state.Value.Ended += value;
        remove => _state.Value.Ended -= value;
    }

    /// <summary>Reads the texts: lines of a number, ": " and a text, in which "&lt;1001&gt;" stands for another number's text.</summary>
    public static void Initialize()
    {
        if (Resources.Load<TextAsset>(CodesPath) is not { } asset)
        {
            KorvexAssert.Resource("Error code config file not found", KorvexAssert.Type.Always);
            return;
        }
        if (asset.Text.Length == 0)
        {
            KorvexAssert.Resource("Error code config file is empty", KorvexAssert.Type.Always);
            return;
        }
        foreach (string raw in asset.Text.Split('\n'))
        {
            if (string.IsNullOrWhiteSpace(raw) || raw.StartsWith("//", StringComparison.Ordinal))
                continue;
            string line = raw.TrimEnd('\r').Replace("\\n", "\n");
            if (
                line.Split(": ") is [var number, var text]
                && int.TryParse(number, NumberStyles.Integer, CultureInfo.InvariantCulture, out int code)
            )
                _state.Value.Texts[code] = text;
            else
                KorvexAssert.Resource($"Invalid error line format: {line}", KorvexAssert.Type.Always);
        }
    }

    public static string GetTitleString(int code) => _state.Value.Texts.GetValueOrDefault(code / 100, DefaultTitle);

    public static string GetErrorString(int code) => Expand(code, []);

    /// <summary>Shows an error after which the game goes on.</summary>
    public static void ContinueError(int code, Action? closed = null) => Continue(code, GetErrorString(code), closed);

    /// <param name="argument">Fills "{0}" in the text.</param>
    public static void ContinueError(int code, string argument, Action? closed) =>
        Continue(code, KorvexLog.BuildStringWithFormat(GetErrorString(code), argument), closed);

    /// <summary>Shows an error that the game cannot go on from; the other values tell of a failed content bundle.</summary>
    public static void FatalError(
        int code,
        string? bundleName = null,
        string? bundleError = null,
        string? bundleUrl = null,
        bool isShippedBundle = false
    )
    {
        string message = GetErrorString(code);
        KorvexLog.Error(
            LogChannel,
            "FatalError Code:({0}) Msg:({1}) Bundle Info: Bundle Name:({2}) inBundleError:({3}) inBundleURL:({4}) inIsShippedBundle:({5})",
            code,
            message,
            bundleName,
            bundleError,
            bundleUrl,
            isShippedBundle
        );
        if (string.IsNullOrEmpty(bundleName))
            Reports.Send(FatalEvent, ("Code", code));
        else
            Reports.Send(
                FatalEvent,
                [
                    ("Code", code),
                    ("BN", ZPAnalyticsHelper.SanitizeEventAttributeLength(bundleName)),
                    ("BERR", ZPAnalyticsHelper.SanitizeEventAttributeLength(bundleError)),
                    ("BIS", isShippedBundle.ToString()),
                    ("BURL", ZPAnalyticsHelper.SanitizeEventAttributeLength(bundleUrl)),
                    ("PF", ZPAnalyticsHelper.SanitizeEventAttributeLength(Environment.OSVersion.VersionString)),
                    .. BundleAddress.Describe(bundleUrl),
                ]
            );
        _state.Value.Ended?.Invoke();
        Show(new(code, GetTitleString(code), Strings.Say("{0}\n\nError Code: {1}", message, code), null, null));
    }

    static void Continue(int code, string message, Action? closed)
    {
        KorvexLog.Error(LogChannel, "ContinueError Code:({0}) Msg:({1})", code, message);
        Show(new(code, GetTitleString(code), $"{message}\n\n错误码: {code}", ButtonText, closed));
    }

    /// <summary>
    /// Shows any report in the interface. While there is none yet, the game goes on towards it and the player reads there what happened;
    /// only what it cannot go on from stands over the picture.
    /// </summary>
    public static void Show(Report report)
    {
        if (Presenter is { } present)
            present(report);
        else if (report.Button is null)
            ShowOverPicture(report);
        else
            _state.Value.Waiting.Enqueue(report);
    }

    /// <summary>Needs no interface, and lets nothing else be touched.</summary>
    public static void ShowOverPicture(Report report)
    {
        World.Current.Show(
            new($"{Strings.Say(report.Title)}\n\n{Strings.Say(report.Message)}", _background, report.Button, report.Closed)
            {
                Paper = Find("Plate_Parchment"),
                Face = Find("Button_Green"),
            }
        );

        static Sprite? Find(string name) =>
            Resources.All<SpriteAtlas>("Interface").Select(atlas => atlas.Find(name)).FirstOrDefault(static sprite => sprite is not null);
    }

    // The numbers on the way here, so that a text cannot contain itself.
    static string Expand(int code, List<int> above)
    {
        var texts = _state.Value.Texts;
        if (!texts.TryGetValue(code, out string? text))
        {
            code = code / 100 * 100;
            if (!texts.TryGetValue(code, out text) && !texts.TryGetValue(0, out text))
            {
                KorvexAssert.Resource("No default error string found", KorvexAssert.Type.Always);
                return "";
            }
        }
        if (above.Contains(code))
        {
            KorvexAssert.Resource($"Infinite recursion in nested error string: {code}: {text}", KorvexAssert.Type.Always);
            return $"<{code}>";
        }
        return Reference()
            .Replace(text, found => Expand(int.Parse(found.Groups[1].ValueSpan, CultureInfo.InvariantCulture), [.. above, code]));
    }

    [GeneratedRegex(@"<(\d{1,9})>")]
    private static partial Regex Reference();
}
