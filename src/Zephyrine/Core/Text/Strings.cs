using System.Text;
using System.Text.RegularExpressions;

namespace Zephyrine;

/// <summary>
/// The game's table of texts: one line for each, its key, "=" and the text. A key is a name, or the English text that the
/// game knows a thing by; the table then puts that into the player's language wherever letters are drawn.
/// </summary>
public sealed partial class Strings
{
    public const string StringsFile = "Texts/Strings";
    const string LogChannel = "Strings";

    /// <summary>Translated texts with changing numbers are remembered, but not for ever.</summary>
    const int MostRemembered = 2000;

    static readonly PerGame<Strings?> _instance = new();

    readonly Dictionary<string, string> _store = [];
    readonly List<(Regex Pattern, string Text)> _patterns = [];
    readonly Dictionary<string, string> _translated = [];

    /// <summary>Reads the table that ships with the game.</summary>
    public static void LoadFile()
    {
        if (Resources.Load<TextAsset>(StringsFile) is not { } file)
        {
            KorvexLog.Error(LogChannel, "Missing strings file");
            return;
        }
        var strings = new Strings(file.Text);
        _instance.Value = strings;
        Screen.Current.Translate = strings.Translate;
    }

    public Strings(string file)
    {
        foreach (string line in file.Split('\n'))
        {
            // Whoever writes a second "=" has forgotten the end of a line.
            if (line.Split('=') is not [var key, var text])
                continue;
            _store[Clean(key)] = Clean(text);
        }
        // The longest first: "{0} Gems" must not take what "You need {0} Gems" knows better.
        foreach (var (key, text) in _store.Where(static pair => pair.Key.Contains("{0}")).OrderByDescending(static pair => pair.Key.Length))
        {
            string pattern = Placeholder().Replace(Regex.Escape(key), static place => $"(?<p{place.Groups[1].Value}>.+?)");
            _patterns.Add((new($"^{pattern}$", RegexOptions.Singleline | RegexOptions.CultureInvariant), text));
        }
    }

    static string Clean(string part) => Widen(part.Trim().Replace("\"", "").Replace("\\n", "\n"));

    /// <summary>Between Chinese words a comma takes the room of one, whoever wrote the text.</summary>
    static string Widen(string text) => text.Contains(',') ? NarrowComma().Replace(text, "，") : text;

    [GeneratedRegex(@"(?<=[\u4e00-\u9fff”》）]),\s*|,(?=[\u4e00-\u9fff“《])")]
    private static partial Regex NarrowComma();

    [GeneratedRegex(@"\\\{(\d)}")]
    private static partial Regex Placeholder();

    /// <summary>The text of a key. A missing one is named in the log and stands for itself.</summary>
    public static string Txt(string key)
    {
        if (_instance.Value is not { } strings)
            return "STRINGS NOT INITILIZED";
        if (strings._store.TryGetValue(key, out string? text))
            return text;
        KorvexLog.Error(LogChannel, "Could not find string for key: [{0}]", key);
        return key;
    }

    /// <summary>A text in the player's language; what the table does not know stays as it is.</summary>
    public string Translate(string text)
    {
        if (_store.TryGetValue(text, out string? whole))
            return whole;
        if (_translated.TryGetValue(text, out string? known))
            return known;
        if (_translated.Count >= MostRemembered)
            _translated.Clear();
        return _translated[text] = Widen(Compose(text));
    }

    string Compose(string text)
    {
        foreach (var (pattern, translation) in _patterns)
        {
            if (pattern.Match(text) is not { Success: true } match)
                continue;
            var composed = new StringBuilder(translation);
            foreach (System.Text.RegularExpressions.Group part in match.Groups)
                if (part.Name.StartsWith('p'))
                    composed.Replace($"{{{part.Name[1..]}}}", Translate(part.Value));
            return composed.ToString();
        }
        return text.Contains('\n') ? string.Join('\n', text.Split('\n').Select(Translate)) : text;
    }
}
