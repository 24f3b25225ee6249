namespace Content;

/// <summary>The runners of the classic game and the beasts behind them: simpler and coarser than those of the main game.</summary>
static class ClassicFigures
{
    static readonly (string Clip, string Motion)[] _clips =
    [
        ("Run", "Run"), ("Jump", "Jump"), ("Slide Start", "SlideDuckStart"), ("Slide Loop", "SlideDuckIdle"), ("Stumble", "Stumble"), ("Idle", "Idle"),
        ("Splat", "DeathSplat"), ("Fold", "DeathSlideDuck"), ("Flail", "DeathFall"),
    ];

    /// <summary>In the order of their numbers.</summary>
    static readonly (Clothes Clothes, string Hat, bool IsFemale, float Girth)[] _runners =
    [
        (new("E8B084", "7A3A1C", "E8DCC0", "8A6A44", "C8B08A", "4E3226", "2E1E16", "5A3518"), "9A6A34", false, 1),
        (new("F0C09A", "C2502A", "3A8A8E", "4A4438", "8A8270", "3E2A22", "2E1E16", "2E2420"), "", true, 0.94f),
        (new("B87A50", "2A1C16", "C8902E", "4A5A6A", "7A8A9A", "3E2A22", "2E1E16", "2E2420"), "", false, 1.22f),
        (new("F2CBA4", "1E1614", "C2303A", "2E2A3E", "E8B04A", "2A1E24", "1E1614", "E8B04A"), "C2303A", true, 0.92f),
        (new("C88A5A", "3A2418", "6A7A4A", "B09468", "D8C49A", "5A3A24", "2E1E16", "3A2418"), "7A5A34", false, 1),
        (new("E0A478", "D8D0C0", "7A2A3A", "3E3E4E", "B8A05A", "2E2226", "1E1614", "B8A05A"), "A8A8B0", false, 1.08f),
        (new("8A5A3A", "1A1210", "3A6AB8", "E8E4D8", "3A6AB8", "2A2A2E", "E8E4D8", "E8E4D8"), "", false, 1.06f),
    ];

    public static IEnumerable<(string, SceneObject)> Runners() => _runners.Select((r, i) => ("Characters/Classic" + i, Runner(r, i)));

    static SceneObject Runner((Clothes Clothes, string Hat, bool IsFemale, float Girth) look, int number)
    {
        var person = new Person("Classic" + number, 70 + number, look.Clothes, look.Girth);
        person.Trunk();
        person.Limbs();
        person.Head(lashes: look.IsFemale);
        person.Hair(look.IsFemale ? -0.06f : 0.06f);
        var carver = person.Carver;
        if (look.Hat != "") person.Figure.PutOn((carver.Prism(8, 0.4f, 0.04f, 0.36f).Move(0, 0.32f, 0) + carver.Prism(8, 0.26f, 0.2f, 0.2f).Move(0, 0.34f, 0)).Paint(look.Hat));
        // A bedroll on the back tells them apart from behind.
        person.Figure.Put("Spine1", carver.Revolve(7, (0.08f, -0.2f), (0.08f, 0.2f)).Turn(0, 0, 90).Move(0, 0.12f, -0.2f).Paint(look.Clothes.Cuffs));
        var motions = RunnerMotions.All.ToDictionary(m => m.Name);
        var figure = person.Figure.Build();
        var clips = _clips.Select(c => Named(motions[c.Motion].Record(figure), c.Clip)).ToList();
        figure.Model.Add(new AnimationPlayer { Clips = clips });
        Figure.RaiseDust(figure.Model, 1.2f, 0.1f, 3);
        return figure.Model;
    }

    public static SceneObject Enemy()
    {
        var beast = Izodod.Build(new("Enemy", 31, 1, default, "2A2230", "5A4250", 1.15f));
        beast.Model.Add(new AnimationPlayer { Clips = [.. ((string[])["Run", "Idle"]).Select(clip => Named(IzododMotions.All.First(m => m.Name.StartsWith(clip)).Record(beast), clip))] });
        beast.Model.LocalScale = new(0.8f);
        var enemy = new SceneObject("Enemy");
        beast.Model.SetParent(enemy, keepWorld: false);
        enemy.Add(new ZP1_Enemy());
        return enemy;
    }

    static Clip Named(Clip clip, string name)
    {
        clip.Name = name;
        return clip;
    }
}
