namespace Content;

/// <summary>Collects the kinds of pieces of a zone and their looks, and makes the zone's template of them.</summary>
public sealed class ZoneMaker(int region, int id, string name)
{
    readonly List<TrackPieceDefinition> _kinds = [];
    readonly List<Draft> _looks = [];
    readonly List<SightDraft> _sights = [];

    sealed record Draft(
        PieceMaker Piece,
        Action<PieceMaker> Author,
        TrackPieceDefinition Kind,
        TrackPieceDefinition.VariationDefinition Variation
    );

    sealed record SightDraft(PieceMaker Piece, Action<PieceMaker> Author, Sight Sight);

    /// <summary>The bundle of a zone, named after its region and itself.</summary>
    public static ZoneBundleInfo Bundle(string region, int id, string zone) =>
        new()
        {
            Region = region,
            ZoneID = id,
            PrefabName = $"Zone{region}{zone}",
            BundleName = $"Zone{region}{zone}",
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
            ParentVersion = 1,
        };

    public TrackID Id(int number) => new(region, id, number);

    /// <summary>Starts a new kind; the looks that follow belong to it.</summary>
    /// <param name="number">Known to pacings and to saved tracks: never give it to another kind.</param>
    public TrackID Kind(int number, string title, TrackPieceDefinition kind)
    {
        (kind.Name, kind.DisplayName, kind.ID) = (title, title, Id(number));
        _kinds.Add(kind);
        return kind.ID;
    }

    /// <param name="coins">Where there is room for them.</param>
    /// <param name="finds">Powers, gems and the like hang above the middle, to be leapt for.</param>
    public ZoneMaker Look(
        string title,
        Action<PieceMaker> author,
        TrackPieceDefinition.CoinPlacement coins = TrackPieceDefinition.CoinPlacement.Any,
        bool finds = true
    )
    {
        // No finds where the runner has to keep to one side or low, and could not reach them.
        finds &= _kinds[^1] is { IsGenericObstacle: false, IsSlideUnder: false };
        var variation = new TrackPieceDefinition.VariationDefinition
        {
            PieceName = name + title,
            CoinPlacement = coins,
            CanSpawnPowerup = finds,
            CanSpawnTotem = finds,
            TotemFrequency = 50,
        };
        // On a ledge coins lie where there is ground.
        if (coins == TrackPieceDefinition.CoinPlacement.Any && _kinds[^1] is { IsLedge: true } ledge)
            variation.CoinPlacement =
                ledge.IsLedgeLeft && ledge.IsLedgeRight ? TrackPieceDefinition.CoinPlacement.Center
                : ledge.IsLedgeLeft ? TrackPieceDefinition.CoinPlacement.Left
                : ledge.IsLedgeRight ? TrackPieceDefinition.CoinPlacement.Right
                : TrackPieceDefinition.CoinPlacement.Center;
        _looks.Add(new(new(variation.PieceName), author, _kinds[^1], variation));
        _kinds[^1].Variations.Add(variation);
        return this;
    }

    /// <summary>
    /// Something to remember, which stands in the free rooms of this zone's pieces now and then. Its author works about the middle of its
    /// ground, with the front towards -z; of what stands across the road, from the beginning of a plain piece.
    /// </summary>
    /// <param name="turn">Degrees by which the front is turned from the coming runner to the road.</param>
    /// <param name="rare">So rare that players tell their friends.</param>
    public ZoneMaker Sight(string title, RoomKind kind, Action<PieceMaker> author, float turn = 0, bool rare = false)
    {
        var sight = new Sight
        {
            Kind = kind,
            Turn = turn,
            IsRare = rare,
        };
        _sights.Add(new(new(name + title) { Foothold = RoomRules.FootholdOf(kind) }, author, sight));
        return this;
    }

    /// <summary>Builds all pieces side by side and checks them.</summary>
    /// <param name="bakes">Without it the pieces can be run on, but not seen.</param>
    public SceneObject Build(RegionZoneInfo zone, bool bakes = true)
    {
        foreach (var kind in _kinds)
            kind.LedgeLeftOrRightIsObstacle = !zone.IsLedgeZone;
        Parallel.ForEach(_looks, look =>
        {
            look.Author(look.Piece);
            if (bakes)
                look.Piece.Bake();
            // Nothing to look at where the player has to look at the road.
            if (!bakes || look.Kind is { IsStraight: false, IsCurve: false } or { IsStart: true } or { IsTurn: true })
                look.Piece.Rooms.Clear();
        });
        foreach (var look in _looks)
            look.Variation.Prefab = look.Piece.Assemble();
        if (bakes)
            Parallel.ForEach(_sights, draft =>
            {
                if (draft.Sight.Kind == RoomKind.Across)
                    draft.Piece.Straight(Stretches.Length);
                draft.Author(draft.Piece);
                draft.Piece.Bake();
            });
        if (bakes)
            Report();
        zone.Name = name;
        zone.ID = id;
        zone.Definitions = _kinds;
        zone.ZoneCommonFadeMaterials = [Fading(Materials.Solid), Fading(Materials.Melting), Fading(Materials.Water), Fading(Materials.Ice)];
        var faults = TrackRules.Violations(new RegionInfo { ID = region }, [zone]);
        if (bakes)
            faults.AddRange(_looks.AsParallel().AsOrdered().SelectMany(l => l.Piece.ViewFaults()));
        List<Room> rooms = [.. _looks.SelectMany(l => l.Piece.Rooms)];
        var sights = bakes ? _sights.ConvertAll(draft => Assemble(draft, rooms, faults)) : [];
        if (faults.Count > 0)
            throw new InvalidDataException($"zone '{name}' breaks the rules of the track:\n" + string.Join("\n", faults));
        var made = new SceneObject(name);
        made.Add(zone);
        if (sights.Count > 0)
            made.Add(new SightList { All = sights });
        return made;
    }

    static SceneObject Assemble(SightDraft draft, List<Room> rooms, List<string> faults)
    {
        var (piece, _, sight) = draft;
        (sight.Width, sight.Length) = RoomRules.Measure(piece.Corners(), sight);
        var made = piece.Assemble();
        made.Add(sight);
        faults.AddRange(RoomRules.Faults(made.Name, sight, piece.Corners(), rooms));
        return made;
    }

    /// <summary>A material with its twin for far pieces; the game sets the distances.</summary>
    static TrackMaterialPair Fading(Material material)
    {
        var twin = material.Copy();
        twin.Name += " far";
        (twin["_FadeOutDistNear"], twin["_FadeOutDistFar"]) = (0, 0);
        return new() { Opaque = material, Alpha = twin };
    }

    void Report()
    {
        string[] counts =
        [
            .. Enum.GetValues<Detail>().Select(detail => $"{detail} {_looks.Average(l => l.Piece.TriangleCount(detail)):0}"),
        ];
        Console.WriteLine($"content: zone {name}, {_looks.Count} looks, triangles of each on average: {string.Join(", ", counts)}");
        if (_sights.Count > 0)
            Console.WriteLine(
                $"content: zone {name}, {_sights.Count} sights for {_looks.Sum(l => l.Piece.Rooms.Count)} rooms, triangles of each on average: {_sights.Average(s => s.Piece.TriangleCount(Detail.High)):0}"
            );
    }
}
