/*
 * Builds the credits once, as a single scrolling column, from a JSON text in the resources.
 * Sections give a heading and their people, and the blocks under Additional follow as plain lines.
 * Parts that are absent or of another shape count as empty lists; if the text itself is absent or
 * is no JSON object, only the emblem is shown and an error is logged.
 */
namespace Zephyrine;

/// <summary>Who made the game, group by group.</summary>
[Menu("FE_Credits")]
public sealed class UGUICreditsScreen : ZPMenu
{
    const string LogChannel = "UGUICreditsScreen",
        CreditsPath = "Config/credits",
        Somebody = "Korvex";

    protected override string Title => "Credits Screen";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Fill(40, 50, 40, BarHeight + 30), "Card").Object;
        var list = Kit.List(card, Frame.Fill(30, 30, 30, 30), Layout.Column(top: 10, bottom: 10, widens: true)).Content!.Object;
        Kit.Picture(list, "Emblem", Frame.At(Frame.Top, 0, 0, 100, 200));
        if (Resources.Load<TextAsset>(CreditsPath) is not { } text || Json.Read(text.Text) is not Dict credits)
        {
            KorvexLog.Error(LogChannel, "no credits at {0}", CreditsPath);
            return;
        }
        foreach (var section in Lists(credits, "Sections").OfType<Dict>())
        {
            Line("", 14, Kit.Quiet);
            Line((section.GetValueOrDefault("Group") as string ?? "").ToUpperInvariant(), 44, Kit.Gold);
            // A person is either a plain value or an object with a Name; an object without one is
            // shown as Somebody.
            foreach (var person in Lists(section, "People"))
                Line($"{(person is Dict facts ? facts.GetValueOrDefault("Name") ?? Somebody : person)}", 32, Kit.Quiet);
        }
        foreach (var block in Lists(credits, "Additional").OfType<IEnumerable<object?>>())
        {
            Line("", 30, Kit.Quiet);
            foreach (var line in block)
                Line($"{line}", 28, Kit.Quiet);
        }

        static IEnumerable<object?> Lists(Dict from, string key) => from.GetValueOrDefault(key) as IEnumerable<object?> ?? [];
        // The row is half as high again as the lettering: size 44 takes 66 units, and an empty
        // line of size 14 makes a gap of 21.
        void Line(string words, float size, Lettering look) =>
            Kit.Text(list, words, Frame.At(Frame.Top, 0, 0, 100, size * 1.5f), size, look);
    }
}
