using System.Globalization;
using System.Text.RegularExpressions;

namespace Zephyrine;

/// <summary>
/// The game's table of texts: one line for each, its key, "=" and the text. A key is a name, or the English text that the
/// game knows a thing by, with "{0}" for what changes in it.
/// </summary>
public sealed partial class Strings
{
    public const string StringsFile = "Texts/Strings";
    const string LogChannel = "Strings";

    /// <summary>Marks as they are typed, and in the width of a Chinese letter.</summary>
    const string Narrow = ",!?:;.",
        Wide = "，！？：；。";

    static readonly PerGame<Strings?> _instance = new();

    readonly Dictionary<string, string> _store = [];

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
            // A second "=" shows that the end of a line is missing.
            if (line.Split('=') is [var key, var text])
                _store[Clean(key)] = Clean(text);
        }
    }

    static string Clean(string part) => part.Trim().Replace("\"", "").Replace("\\n", "\n");

    /// <summary>An English text in the player's language, with the values in their places. What the table lacks stays as it is.</summary>
    public static string Say(string english, params ReadOnlySpan<object?> values)
    {
        string text = _instance.Value?._store.GetValueOrDefault(english) ?? english;
        return values.Length > 0 ? string.Format(CultureInfo.InvariantCulture, text, values) : text;
    }

    /// <summary>The text of a name. A missing one is told in the log and stands for itself.</summary>
    public static string Txt(string key)
    {
        if (_instance.Value is not { } strings)
            return "STRINGS NOT INITILIZED";
        if (strings._store.TryGetValue(key, out string? text))
            return text;
        KorvexLog.Error(LogChannel, "Could not find string for key: [{0}]", key);
        return key;
    }

    /// <summary>A text as it is drawn: servers, too, may send the English one of a thing.</summary>
    public string Translate(string text) => Widen(_store.GetValueOrDefault(text, text));

    /// <summary>After Chinese words, marks take the room of one, whichever form the text uses.</summary>
    static string Widen(string text) =>
        NarrowMarks()
            .Replace(text, static marks => string.Concat(marks.Value.TrimEnd(' ').Select(static mark => Wide[Narrow.IndexOf(mark)])));

    // Shouts and questions also end behind a number or name. A full stop among others is a pause, before a digit part of a number.
    [GeneratedRegex(@"(?<=[\u4e00-\u9fff”》）])(?:[,:;]|\.(?![.A-Za-z0-9])) *|(?<=[\u4e00-\u9fff].{0,99})[!?]+ *|,(?=[\u4e00-\u9fff“《])")]
    private static partial Regex NarrowMarks();
}
