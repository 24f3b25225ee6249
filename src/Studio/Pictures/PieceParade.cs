namespace Studio;

/// <summary>Every piece of a zone as a runner sees it who is about to enter it, between two plain ones.</summary>
static class PieceParade
{
    /// <summary>The number of the plain piece in each zone.</summary>
    const int Plain = 1;

    static readonly (string Region, string[] Zones)[] _zones =
    [
        ("Terrace", ["Base", "Gorge", "Mine"]),
        ("Frost", ["Base", "Piste", "Sled"]),
        ("Lagoon", ["Base", "Flume", "Cornice"]),
    ];

    /// <summary>A view of each piece, with the name of its look, and of each sight beside the road.</summary>
    public static List<View> Pieces(string content)
    {
        using var world = new World();
        List<View> views = [];
        foreach (var (region, zones) in _zones)
        foreach (string zone in zones)
        {
            Workbench.Mount(content, $"Zone{region}{zone}");
            var info = Resources.Load<SceneObject>($"Zones/{region}/{zone}")!.Get<Zephyrine.RegionZoneInfo>()!;
            foreach (string look in info.Definitions.SelectMany(d => d.Variations).Select(l => l.PieceName))
                views.Add(
                    new($"piece-{region}-{zone}-{look[info.Name.Length..]}".ToLowerInvariant(), folder =>
                        Show(folder, region, zone, looks => looks.FindIndex(l => l.PieceName == look))
                    )
                );
            foreach (var sight in info.Object.Get<Zephyrine.SightList>()?.All ?? [])
                views.Add(
                    new($"sight-{region}-{zone}-{sight.Name[info.Name.Length..]}".ToLowerInvariant(), folder =>
                        Show(
                            folder,
                            region,
                            zone,
                            looks => looks.FindIndex(l => FindRoom(l.Prefab!, sight.Get<Zephyrine.Sight>()!) is not null),
                            sight.Name
                        )
                    )
                );
        }
        return views;
    }

    static Zephyrine.Room? FindRoom(SceneObject piece, Zephyrine.Sight sight) => piece.Get<Zephyrine.RoomList>()?.All.Find(sight.Fits);

    /// <param name="sight">Stands on the piece that is shown, and is best seen from a little way off.</param>
    static IEnumerator<Wait> Show(
        string content,
        string region,
        string zone,
        Func<List<Zephyrine.TrackPieceDefinition.VariationDefinition>, int> choose,
        string? sight = null
    )
    {
        Workbench.Mount(content, $"Zone{region}{zone}", "Region" + region);
        Vistas.Surround(region);
        var eye = SceneObject.Create("camera").Add(new Camera { Background = Color.Black, Far = 300 });
        (eye.Object.Position, eye.Object.LocalAngles) = (new(0, 3.9f, 9.2f), new(14, 180, 0));

        var info = Resources.Load<SceneObject>($"Zones/{region}/{zone}")!.Get<Zephyrine.RegionZoneInfo>()!;
        var definitions = info.Definitions;
        var plain = definitions.Find(d => d.ID.PieceID == Plain)!.Variations;
        var looks = definitions.SelectMany(d => d.Variations).ToList();
        Put(plain[0], default, 0, entering: false);
        var (place, heading) = (Vector3.Zero, 0f);
        if (sight is not null)
            (place, heading) = Put(plain[0], place, heading);
        var shown = looks[choose(looks)];
        if (sight is not null)
            Stand(info.Object.Get<Zephyrine.SightList>()!.All.Find(s => s.Name == sight)!, shown.Prefab!, place, heading);
        (place, heading) = Put(shown, place, heading);
        for (int i = 0; i < 5; i++)
            (place, heading) = Put(plain[i % plain.Count], place, heading);
        var figure = Workbench.Put("Models/Rook", new(0, 0, 4));
        figure.LocalAngles = new(0, 180, 0);
        figure.Get<AnimationPlayer>()!.Play("Run");
        yield return Wait.Frame;
        // All that waits for the runner starts now, and is shown in the middle of its movement.
        foreach (var part in World.Current.Roots.SelectMany(r => r.AllBelow<Zephyrine.TrackPieceAnimation>()).ToList())
            part.PlayAnimation(1);
        yield return Wait.Seconds(0.7f);
    }

    static void Stand(SceneObject template, SceneObject piece, Vector3 place, float heading)
    {
        var ground = SceneObject.Create("room");
        ground.Place(place, Space.FromAngles(0, heading, 0));
        var sight = SceneObject.Instantiate(template, ground).Get<Zephyrine.Sight>()!;
        sight.StandOn(FindRoom(piece, sight)!);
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
