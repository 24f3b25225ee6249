/*
 * Builds a small track in memory for tests, out of pieces whose paths and trigger volumes are
 * given in metres. The static methods make piece definitions with their templates; the constructor
 * puts them into one region and one zone and prepares the track system. A test then has Creator
 * lay a track, takes a point from Start and moves it with Walk. It may push a PlannedPacing to fix
 * the order of the pieces.
 */
namespace Zephyrine.Tests;

/// <summary>A small region made in code: every kind of piece that a run needs, on a track that can be walked.</summary>
public sealed class TrackKit : IDisposable
{
    public World World { get; } = new() { Random = new(1) };
    public RegionInfo Region { get; }
    public RegionZoneInfo Zone { get; }
    public TrackSystem System { get; }
    public TrackCreator Creator => System.Creator;
    public List<string> Complaints { get; } = [];

    /// <param name="definitions">The pieces of the zone; all of <see cref="All"/> when none are given.</param>
    public TrackKit(int seed = 1, params TrackPieceDefinition[] definitions)
    {
        World.Journal.Written += (severity, text) =>
        {
            if (severity != Severity.Info)
                Complaints.Add(text);
        };
        Region = SceneObject.Create("Test region").Add(new RegionInfo { Name = "Test", StartingSection = Section(0, 0, 0) });
        Region.Object.Add<TrackPacing>();
        Zone = SceneObject
            .Create("Test zone")
            .Add(
                new RegionZoneInfo
                {
                    Name = "Base",
                    ID = 1,
                    TransitionToZoneSupported = true,
                }
            );
        Zone.Definitions.AddRange(definitions.Length > 0 ? definitions : All());
        System = SceneObject.Create("Track").Add<TrackSystem>();
        // Seed, region and zone have to be in place before the track is initialised and its pools
        // are made.
        System.Seed = seed;
        System.RegionInfos.Add(Region);
        System.RegionZoneInfos.Add(Zone);
        System.InitializeTrack();
        System.CreatePools();
    }

    public void Dispose() => World.Dispose();

    public static TrackPieceDefinition[] All() =>
        [Straight(0), Straight(1), Left(2), Right(3), Fork(4), JumpOver(5), SlideUnder(6), Stumble(7), Gap(8)];

    /// <summary>
    /// The leading 0 and 1 are those that Piece gives its definitions, which is how a bare number
    /// finds its piece.
    /// </summary>
    public static TrackSection Section(params int[] pieces) =>
        new() { Pieces = [.. pieces.Select(id => new QueuedTrackPiece { ID = new(0, 1, id) })] };

    /// <summary>12 m straight ahead with 5 points.</summary>
    public static TrackPieceDefinition Straight(int id, float length = 12) => Piece(id, "Straight", Ahead(length));

    /// <summary>
    /// The volume lies 10 to 12 m straight on, past the corner at 6 m, so a runner who turns does
    /// not touch it.
    /// </summary>
    public static TrackPieceDefinition Left(int id) =>
        With(Piece(id, "Left", Corner(-90)), d => d.IsTurnLeft = true, (TrackTrigger.MissedTurn, 10, 12));

    public static TrackPieceDefinition Right(int id) =>
        With(Piece(id, "Right", Corner(90)), d => d.IsTurnRight = true, (TrackTrigger.MissedTurn, 10, 12));

    /// <summary>A junction to the left and to the right, each followed by a straight piece with number 0.</summary>
    public static TrackPieceDefinition Fork(int id) =>
        With(
            Piece(id, "Fork", Corner(-90), Corner(90)),
            d =>
            {
                d.IsTurnLeft = d.IsTurnRight = d.IsJunction = true;
                // One list per path, in the order of the paths: 0 for the left, 1 for the right.
                for (int i = 0; i < 2; i++)
                    d.JunctionPostPieces.Add(new() { PathPostPieces = [new() { ID = new(0, 1, 0) }] });
            },
            (TrackTrigger.MissedTurn, 10, 12)
        );

    public static TrackPieceDefinition JumpOver(int id) =>
        With(Straight(id), d => d.IsJumpOver = true, (TrackTrigger.Obstacle, 5.5f, 6.5f, 0, 0.9f));

    /// <summary>
    /// Leaves 0.8 m free above the ground, whereas the volume of JumpOver stands on the ground and
    /// ends at 0.9 m.
    /// </summary>
    public static TrackPieceDefinition SlideUnder(int id) =>
        With(Straight(id), d => d.IsSlideUnder = true, (TrackTrigger.Obstacle, 5.5f, 6.5f, 0.8f, 4));

    public static TrackPieceDefinition Stumble(int id) =>
        With(Straight(id), d => d.IsStumble = true, (TrackTrigger.Stumble, 5.5f, 6.5f, 0, 0.4f));

    /// <summary>
    /// The volume reaches from 1 m below the ground to 0.4 m above it, so it catches a runner who
    /// stays on the ground between 4 and 7 m.
    /// </summary>
    public static TrackPieceDefinition Gap(int id) =>
        With(Straight(id), d => d.IsJumpOver = true, (TrackTrigger.MissedTurn, 4, 7, -1, 0.4f));

    public static TrackPieceDefinition Piece(int id, string name, params TrackPieceInfo.PathInfo[] paths)
    {
        var template = new SceneObject(name + id);
        template.Add(new TrackPieceInfo { Paths = [.. paths] });
        return new()
        {
            DisplayName = name,
            ID = new(0, 1, id),
            Variations =
            [
                new()
                {
                    PieceName = template.Name,
                    Prefab = template,
                    Frequency = 100,
                    PoolPreloadAmount = 30,
                    CanSpawnPowerup = true,
                },
            ],
        };
    }

    static TrackPieceDefinition With(TrackPieceDefinition piece, Action<TrackPieceDefinition> kind, (TrackTrigger, float, float) volume) =>
        With(piece, kind, (volume.Item1, volume.Item2, volume.Item3, 0, 3));

    /// <summary>Adds a volume across the path, from one distance to another and from one height to another.</summary>
    public static TrackPieceDefinition With(
        TrackPieceDefinition piece,
        Action<TrackPieceDefinition> kind,
        (TrackTrigger Trigger, float From, float To, float Bottom, float Top) volume
    )
    {
        kind(piece);
        // The right side is worked out first, from the old display name, and then given to all
        // three. Left(2) becomes "Left MissedTurn2": the number keeps names apart, and the kind
        // stays in front of the space.
        piece.Variations[0].Prefab!.Name =
            piece.Variations[0].PieceName =
            piece.DisplayName =
                $"{piece.DisplayName} {volume.Trigger}{piece.ID.PieceID}";
        var box = new SceneObject(volume.Trigger.ToString());
        // The path runs along -z, so distances change sign: 5.5 to 6.5 m along and 0 to 0.9 m up
        // give a centre of (0, 0.45, -6) and a size of (6, 0.9, 1).
        box.Add(
            new BoxCollider
            {
                Center = new(0, (volume.Bottom + volume.Top) / 2, -(volume.From + volume.To) / 2),
                Size = new(6, volume.Top - volume.Bottom, volume.To - volume.From),
            }
        );
        box.Add(new TrackPieceCollisionInfo { Trigger = volume.Trigger });
        box.SetParent(piece.Variations[0].Prefab, keepWorld: false);
        return piece;
    }

    public static TrackPieceInfo.PathInfo Ahead(float length)
    {
        // Five points at quarters of the length: 0, 3, 6, 9 and 12 m for a piece of 12 m. Both
        // paths are given this same list.
        List<Vector3> points = [.. Enumerable.Range(0, 5).Select(i => new Vector3(0, 0, -length * i / 4))];
        return new()
        {
            SourcePath = points,
            GeneratedPath = points,
            EstimatedPathLength = length,
        };
    }

    /// <summary>6 m to the corner and 6 m beyond.</summary>
    static TrackPieceInfo.PathInfo Corner(float degrees)
    {
        // Looking along -z, the right side is -x, so 90 degrees ends at x = -6 and -90 degrees at
        // x = 6.
        List<Vector3> points = [default, new(0, 0, -6), new(-6 * MathF.Sign(degrees), 0, -6)];
        return new()
        {
            SourcePath = points,
            GeneratedPath = points,
            EstimatedPathLength = 12,
            SourceLastYRot = degrees,
        };
    }

    /// <summary>A point at the start of the track, ready to walk.</summary>
    public TrackPoint Start() => new() { Piece = Creator.Root!, Forward = -Vector3.UnitZ };

    /// <summary>Walks a point on, choosing a branch at random wherever it must.</summary>
    public void Walk(ref TrackPoint point, float metres, float speed = 21)
    {
        // Moves in whole steps of speed / 60, which is 0.35 m at speed 21: a walk of 0.1 m takes
        // one step, and 30 m take 86. No branch is chosen here; tests do that in a handler of
        // OnDoTurn.
        for (float left = metres; left > 0; left -= speed / 60)
        {
            World.Tick();
            Creator.CalcPointAlongTrack(ref point, speed, tieToGround: true);
        }
    }
}

/// <summary>Asks for the given pieces, one after the other, and then for the last one for ever.</summary>
public sealed class PlannedPacing : TrackPacing
{
    [Live]
    public Queue<TrackPieceDefinition> Plan = [];

    /// <summary>
    /// Takes pieces off while more than one is left, then returns the last without removing it: a
    /// plan of 1, 0 gives 1, 0, 0, 0. On an empty plan Peek throws.
    /// </summary>
    public override void SelectPiece(TrackCreator creator, TrackPiece piece, NewTrackPieceInfo info) =>
        info.Definition = Plan.Count > 1 ? Plan.Dequeue() : Plan.Peek();
}
