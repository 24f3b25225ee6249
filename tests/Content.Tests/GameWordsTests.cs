/*
 * Collects with a regular expression the string literals passed to Strings.Say and Strings.Txt
 * under src, and fails for those that Txt gives back unchanged once the table of GameWords is
 * loaded.
 */
using System.Text.RegularExpressions;
using Zephyrine;

namespace Content.Tests;

public partial class GameWordsTests
{
    // The first argument may choose between two texts.
    [GeneratedRegex("""Strings\.(?:Say|Txt)\(\s*(?:[^"(),]+\?\s*)?"((?:\\.|[^"\\])*)"(?:\s*:\s*"((?:\\.|[^"\\])*)")?""")]
    private static partial Regex Asked();

    [Fact]
    public void Every_text_in_the_code_has_a_Chinese_translation()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Zephyrine2.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        using var world = new World();
        Resources.Put(Strings.StringsFile, GameWords.Make());
        Strings.LoadFile();
        // From Say(won ? "Yes" : "No") groups 1 and 2 give both texts; group 0, the whole match,
        // is skipped, as is group 2 where there is no second text. Unescape turns a written \n
        // into the line break that the running program passes.
        var texts = Directory
            .GetFiles(Path.Combine(folder, "src"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(static file => Asked().Matches(File.ReadAllText(file)))
            .SelectMany(static match => match.Groups.Values.Skip(1).Where(static text => text.Success))
            .Select(static text => Regex.Unescape(text.Value))
            .Distinct()
            .ToList();
        // An empty list would pass the check below.
        Assert.NotEmpty(texts);
        string missing = string.Join('\n', texts.Where(static text => Strings.Txt(text) == text));
        Assert.True(missing == "", $"Add the Chinese words for these texts to GameWords:\n{missing}");
    }
}
