namespace Studio;

/// <summary>Every piece of a zone as a runner sees it who is about to enter it, between two plain ones.</summary>
static class PieceParade
{
    /// <summary>The number of the plain piece in each zone.</summary>
    const int Plain = 1;

    /// <summary>Zones with the number of their looks.</summary>
    static readonly (string Region, string Zone, int Looks)[] _zones =
    [
        ("Terrace", "Base", 57),
        ("Terrace", "Gorge", 25),
        ("Terrace", "Mine", 17),
        ("Frost", "Base", 42),
        ("Frost", "Piste", 17),
        ("Frost", "Sled", 17),
        ("Lagoon", "Base", 52),
        ("Lagoon", "Flume", 19),
        ("Lagoon", "Cornice", 19),
    ];

    /// <summary>Scenes beside the road, which are best seen from a little way off.</summary>
    static readonly (string Region, string[] Names)[] _scenes =
    [
        ("Terrace", ["Ox", "TeaHouse", "Kite"]),
        ("Frost", ["Snowman", "FrozenShip", "Fisher"]),
        ("Lagoon", ["Wreck", "DivingBell", "Whale", "Falls"]),
    ];

    public static IEnumerable<View> All =>
        _scenes
            .SelectMany(scene =>
                scene.Names.Select(name => new View($"scene-{scene.Region}-{name}".ToLowerInvariant(), content =>
                    Show(content, scene.Region, "Base", looks => looks.FindIndex(l => l.Prefab!.Name.EndsWith(name)), before: 1)
                ))
            )
            .Concat(Pieces);

    static IEnumerable<View> Pieces =>
        _zones.SelectMany(zone =>
            Enumerable
                .Range(0, zone.Looks)
                .Select(i => new View($"piece-{zone.Region}-{zone.Zone}-{i:00}".ToLowerInvariant(), content =>
                    Show(content, zone.Region, zone.Zone, looks => i % looks.Count)
                ))
        );

    /// <param name="before">Plain pieces between the runner and the one that is shown.</param>
    static IEnumerator<Wait> Show(
        string content,
        string region,
        string zone,
        Func<List<Zephyrine.TrackPieceDefinition.VariationDefinition>, int> choose,
        int before = 0
    )
    {
        Trial.Mount(content, $"Zone{region}{zone}", "Region" + region);
        Vistas.Surround(region);
        var eye = SceneObject.Create("camera").Add(new Camera { Background = Color.Black, Far = 300 });
        (eye.Object.Position, eye.Object.LocalAngles) = (new(0, 3.9f, 9.2f), new(14, 180, 0));

        var definitions = Resources.Load<SceneObject>($"Zones/{region}/{zone}")!.Get<Zephyrine.RegionZoneInfo>()!.Definitions;
        var plain = definitions.Find(d => d.ID.PieceID == Plain)!.Variations;
        var looks = definitions.SelectMany(d => d.Variations).ToList();
        Put(plain[0], default, 0, entering: false);
        var (place, heading) = (Vector3.Zero, 0f);
        for (int i = 0; i < before; i++)
            (place, heading) = Put(plain[0], place, heading);
        (place, heading) = Put(looks[choose(looks)], place, heading);
        for (int i = 0; i < 5; i++)
            (place, heading) = Put(plain[i % plain.Count], place, heading);
        var figure = Trial.Put("Models/Rook", new(0, 0, 4));
        figure.LocalAngles = new(0, 180, 0);
        figure.Get<AnimationPlayer>()!.Play("Run");
        yield return Wait.Frame;
        // What waits for the runner is caught in the act.
        foreach (var part in World.Current.Roots.SelectMany(r => r.AllBelow<Zephyrine.TrackPieceAnimation>()).ToList())
            part.PlayAnimation(1);
        yield return Wait.Seconds(0.7f);
    }

    /// <summary>Puts a piece down and answers where, and which way, the next one goes on.</summary>
    static (Vector3 Place, float Heading) Put(
        Zephyrine.TrackPieceDefinition.VariationDefinition look,
        Vector3 place,
        float heading,
        bool entering = true
    )
    {
        var way = look.Prefab!.Get<Zephyrine.TrackPieceInfo>()!.Paths[0];
        var piece = SceneObject.Instantiate(look.Prefab!, place, Space.FromAngles(0, heading, 0));
        if (!entering)
            piece.Position -= piece.ToWorld(way.SourcePath[^1]) - place;
        return (piece.ToWorld(way.SourcePath[^1]), heading + way.SourceLastYRot);
    }
}
