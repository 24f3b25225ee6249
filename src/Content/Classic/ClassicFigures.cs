/*
 * Builds the seven runners and the beast that chases them as finished models with their clips.
 * Runners pairs each look with its number, and Runner puts the body together, dresses it, builds
 * the figure and only then records motions on it. Enemy does the same with a ready-made beast and
 * wraps it in an outer object for the game's component. Both rename their clips through Named,
 * because the classic game uses other names than the motions have.
 */
namespace Content;

/// <summary>The runners of the classic game and the beasts behind them: simpler and coarser than those of the main game.</summary>
static class ClassicFigures
{
    /// <summary>
    /// Left is the name in the finished player, right the motion it is recorded from. A motion that
    /// RunnerMotions.All lacks makes the lookup in Runner throw, except "Jump", which is set there.
    /// </summary>
    static readonly (string Clip, string Motion)[] _clips =
    [
        ("Run", "Run"),
        ("Jump", "Jump"),
        ("Run" + BodyWeight.Landing, "Run" + BodyWeight.Landing),
        ("Slide Start", "SlideDuckStart"),
        ("Slide Loop", "SlideDuckIdle"),
        ("Stumble", "Stumble"),
        ("Idle", "Idle"),
        ("Splat", "DeathSplat"),
        ("Flail", "DeathFall"),
    ];

    /// <summary>The runners in the order of their numbers.</summary>
    static readonly (Clothes Clothes, string Hat, bool IsFemale, float Girth, string Blanket)[] _runners =
    [
        (new("E8B084", "7A3A1C", "E8DCC0", "8A6A44", "C8B08A", "4E3226", "2E1E16", "5A3518"), "9A6A34", false, 1, "2E74B0"),
        (new("F0C09A", "C2502A", "3A8A8E", "4A4438", "8A8270", "3E2A22", "2E1E16", "2E2420"), "", true, 0.94f, "D8902A"),
        (new("B87A50", "2A1C16", "C8902E", "4A5A6A", "7A8A9A", "3E2A22", "2E1E16", "2E2420"), "", false, 1.22f, "2A7A7A"),
        (new("F2CBA4", "1E1614", "C2303A", "2E2A3E", "E8B04A", "2A1E24", "1E1614", "E8B04A"), "C2303A", true, 0.92f, "6A3A8A"),
        (new("C88A5A", "3A2418", "6A7A4A", "B09468", "D8C49A", "5A3A24", "2E1E16", "3A2418"), "7A5A34", false, 1, "3E7A3A"),
        (new("E0A478", "D8D0C0", "7A2A3A", "3E3E4E", "B8A05A", "2E2226", "1E1614", "B8A05A"), "A8A8B0", false, 1.08f, "2A4A8A"),
        (new("8A5A3A", "1A1210", "3A6AB8", "E8E4D8", "3A6AB8", "2A2A2E", "E8E4D8", "E8E4D8"), "", false, 1.06f, "3E9A4A"),
    ];

    /// <summary>
    /// The place in the list becomes part of the path, from Characters/Classic0 to
    /// Characters/Classic6. A look inserted in the middle would give all later runners another path
    /// and another carver number.
    /// </summary>
    public static IEnumerable<(string, SceneObject)> Runners() => _runners.Select((r, i) => ("Characters/Classic" + i, Runner(r, i)));

    static SceneObject Runner((Clothes Clothes, string Hat, bool IsFemale, float Girth, string Blanket) look, int number)
    {
        var person = new Person("Classic" + number, 70 + number, look.Clothes, look.Girth);
        person.Trunk();
        person.Limbs();
        person.Head(lashes: look.IsFemale);
        person.Hair(look.IsFemale ? 0.02f : 0.06f);
        var carver = person.Carver;
        // The plait is carved around the head's own origin and reaches backwards, to negative z.
        if (look.IsFemale)
            person.Figure.Put("Head", Plait(carver, look.Clothes));
        // A runner gets either Tousle or a hat, never both. The crown sits just 0.02 above the
        // brim, which is 0.04 thick, so the two overlap.
        if (look.Hat == "")
            person.Tousle();
        else
            person.Figure.PutOn(
                (carver.Prism(8, 0.4f, 0.04f, 0.36f).Move(0, 0.32f, 0) + carver.Prism(8, 0.26f, 0.2f, 0.2f).Move(0, 0.34f, 0)).Paint(
                    look.Hat
                )
            );
        // Bedroll is carved standing upright; a quarter turn around z lays it across the back.
        person.Figure.Put("Spine1", Bedroll(carver, look.Blanket).Turn(0, 0, 90).Move(0, 0.12f, -0.21f));
        var motions = RunnerMotions.All.ToDictionary(m => m.Name);
        // Replaces the listed jump, so it must come before the clips are recorded.
        motions["Jump"] = RunnerMotions.Leap(1);
        var figure = person.Figure.Build();
        // ToList records at once, on the figure built just above; parts put on the person later
        // would come too late for it.
        var clips = _clips.Select(c => Named(motions[c.Motion].Record(figure), c.Clip)).ToList();
        figure.Model.Add(new AnimationPlayer { Clips = clips });
        Figure.RaiseDust(figure.Model, 1.2f, 0.1f, 3);
        return figure.GiveWeight();
    }

    /// <summary>
    /// Long hair is tied behind: loose, it would close below the chin like a beard. The band sits at the end of the plait: higher up, the
    /// back of the head would have a nose and eyes.
    /// </summary>
    static Shape Plait(Carver carver, Clothes clothes) =>
        Shape
            .Join([
                carver.Ball(0.2f, 0.16f, 0.17f).Move(0, 0.1f, -0.29f),
                carver.Ball(0.18f, 0.16f, 0.16f).Move(0, 0, -0.33f),
                carver.Ball(0.16f, 0.15f, 0.14f).Move(0, -0.1f, -0.36f),
                carver.Ball(0.1f, 0.12f, 0.1f).Move(0, -0.24f, -0.38f),
            ])
            .Paint(clothes.Hair) + carver.Block(0.11f, 0.045f, 0.11f, 0.01f).Move(0, -0.18f, -0.375f).Paint(clothes.Shirt);

    /// <summary>A rolled blanket on the back; its colour tells runners apart from behind.</summary>
    static Shape Bedroll(Carver carver, string blanket)
    {
        // Seven stripes share the whole length: 0.42 / 7 = 0.06 each.
        const float half = 0.21f,
            radius = 0.092f,
            stripe = half * 2 / 7;
        const string light = "F2DDB0",
            dark = "4A2A18";
        Shape Disc(float wide, float from, float to) => carver.Revolve(9, (wide, from), (wide, to));
        var parts = new List<Shape>();
        // Even stripes have the blanket's colour, so with seven of them both ends do, too: the
        // first runs from -0.21 to -0.15, the last from 0.15 to 0.21.
        for (int i = 0; i < 7; i++)
            parts.Add(Disc(radius, -half + i * stripe, -half + (i + 1) * stripe).Paint(i % 2 == 0 ? blanket : light));
        // Each side gets a strap and three end discs. The narrower a disc, the further it sticks
        // out, by 0.004, 0.008 and 0.012, so each leaves a ring of the wider one visible. They
        // start in the middle of the roll, where their other ends are hidden.
        foreach (int side in (int[])[-1, 1])
        {
            // The strap is 0.012 wider than the roll, or the stripes would cover it.
            parts.Add(Disc(radius + 0.012f, side * 0.1f - 0.014f, side * 0.1f + 0.014f).Paint(dark));
            // Rolled up, as the rings at its ends show.
            foreach (
                var (wide, far, color) in ((float, float, string)[])
                    [(0.068f, 0.004f, dark), (0.05f, 0.008f, blanket), (0.026f, 0.012f, dark)]
            )
                parts.Add(Disc(wide, side > 0 ? 0 : -half - far, side > 0 ? half + far : 0).Paint(color));
        }
        return Shape.Join(parts);
    }

    public static SceneObject Enemy()
    {
        // For each short name the first motion that starts with it is taken, so the order of
        // IzododMotions.All decides between several; if there is none, First throws.
        var beast = Izodod.Build(new("Enemy", 31, 1, default, "2A2230", "5A4250", 1.15f));
        beast.Model.Add(
            new AnimationPlayer
            {
                Clips =
                [
                    .. ((string[])["Run", "Idle", "Taunt"]).Select(clip =>
                        Named(IzododMotions.All.First(m => m.Name.StartsWith(clip)).Record(beast), clip)
                    ),
                ],
            }
        );
        // Only the model shrinks. The outer object, which carries ZP1_Enemy, keeps its own scale.
        beast.Model.LocalScale = new(0.8f);
        var enemy = new SceneObject("Enemy");
        beast.Model.SetParent(enemy, keepWorld: false);
        enemy.Add(new ZP1_Enemy());
        return enemy;
    }

    /// <summary>
    /// Renames the given clip itself and returns it, so that it fits into a query; both callers
    /// pass a clip that Record has just returned.
    /// </summary>
    static Clip Named(Clip clip, string name)
    {
        clip.Name = name;
        return clip;
    }
}
