using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Studio;

/// <summary>Goes all the ways that lead to pictures, without a window, and reads what stands there: nothing may be in another language.</summary>
static partial class Reader
{
    /// <summary>Ticks between two looks on the way, since some texts come and go.</summary>
    const int TicksBetweenLooks = 20;

    /// <summary>What is no word: names, units and keys.</summary>
    static readonly HashSet<string> _names = new(StringComparer.OrdinalIgnoreCase)
    {
        "Zephyrine",
        "ZP",
        "ID",
        "km",
        "VIP",
        "Shift",
        "Ctrl",
        "Enter",
        "Esc",
        "Tab",
        "MB",
        "MiB",
        "fps",
        "UID",
    };

    /// <summary>Pages for developers may speak English.</summary>
    static readonly string[] _workshop = ["sketches", "letters", "icons", "images", "page-", "piece-", "effect-", "menu-FE_Debug"];

    // A word in Latin letters, but no part of a code or an address.
    [GeneratedRegex(@"(?<![\w/.])[A-Za-z]{2,}(?![\w/]|\.\w)")]
    private static partial Regex Word();

    [GeneratedRegex(@"-?\d+(\.\d+)?s$")]
    private static partial Regex Moment();

    /// <summary>Prints each foreign text with the view where it was found. Returns how many there are.</summary>
    public static int Read(string contentFolder, string only)
    {
        var found = new ConcurrentDictionary<string, string>();
        // Of a series of pictures only the last view is read: its steps pass all the others.
        var views = View
            .All.Where(view => view.Name.Contains(only) && !_workshop.Any(view.Name.StartsWith))
            .GroupBy(static view => Moment().Replace(view.Name, ""))
            .Select(static series => series.Last())
            .ToList();
        Parallel.ForEach(views, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, view =>
        {
            using var game = new World();
            try
            {
                int ticks = 0;
                foreach (var _ in Photographer.Steps(game, view, contentFolder))
                    if (++ticks % TicksBetweenLooks == 0)
                        Look(view);
                Look(view);
            }
            catch (Exception fault)
            {
                Note(view, fault.ToString());
            }
        });
        Console.WriteLine($"reader: {views.Count} views, {found.Count} texts in another language");
        return found.Count;

        void Note(View view, string text)
        {
            if (found.TryAdd(text, view.Name))
                Console.WriteLine($"{view.Name}: {text.ReplaceLineEndings(" / ")}");
        }

        void Look(View view)
        {
            foreach (string text in Screen.Current.Read())
                if (Word().Matches(text).Any(static word => !_names.Contains(word.Value)))
                    Note(view, text);
        }
    }
}
