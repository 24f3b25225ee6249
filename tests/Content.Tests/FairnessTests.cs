/*
 * Plays runs over the track pieces of nine zones and checks that they can be survived, seen and
 * collected from. The zones are built once in _zones, and the theories take their cases from it by
 * variation name. For each case a copy of the kind is put behind two straight pieces by Approach,
 * and the test ticks the game while it presses keys through the shared Input.Current. IsHurt does
 * this for the danger tests, while the test of the beasts has a loop of its own. The coin tests
 * read the definitions or lay a short track in a TrackKit.
 */
using Studio;
using Zephyrine;
using Zephyrine.Tests;

namespace Content.Tests;

/// <summary>Runs over the real pieces: whoever acts in time must live, whatever the speed.</summary>
public class FairnessTests
{
    const float SlowSpeed = 10,
        TopSpeed = 20;

    /// <summary>Seconds before the danger at which a late and an early player act.</summary>
    static readonly float[] _leads = [0.1f, 0.3f];

    /// <summary>
    /// The World is needed only while the prefabs are made. The model outlives it, and each case
    /// instantiates its own beasts from it.
    /// </summary>
    static readonly Lazy<SceneObject> _beasts = new(() =>
    {
        using var world = new World();
        var pack = (SceneObject)Prefabs.Recipe.Make().First(static made => made.Item1.EndsWith("Chaser")).Item2;
        return pack.Get<ZPChaserPawn>()!.ChaseModel!;
    });

    /// <summary>
    /// Built on first use and then shared by the theory data and the tests, so the cost of making
    /// nine zones is paid once.
    /// </summary>
    static readonly Lazy<List<RegionZoneInfo>> _zones = new(() =>
    {
        using var world = new World();
        SceneObject[] zones =
        [
            TerraceBase.Make(bakes: false),
            TerraceGorge.Make(bakes: false),
            TerraceMine.Make(bakes: false),
            FrostBase.Make(bakes: false),
            FrostPiste.Make(bakes: false),
            FrostSled.Make(bakes: false),
            LagoonBase.Make(bakes: false),
            LagoonFlume.Make(bakes: false),
            LagoonCornice.Make(bakes: false),
        ];
        return [.. zones.Select(z => z.Get<RegionZoneInfo>()!)];
    });

    /// <summary>
    /// Passes names rather than definitions, so each look is a case of its own. A kind that is no
    /// start falls either here or in Harmless, never in both.
    /// </summary>
    public static TheoryData<string> Dangers =>
        [.. Kinds.Where(d => d.IsObstacle || d.IsMandatoryTurn).SelectMany(d => d.Variations).Select(v => v.PieceName)];
    public static TheoryData<string> Harmless =>
        [.. Kinds.Where(d => !d.IsObstacle && !d.IsMandatoryTurn && !d.IsStart).SelectMany(d => d.Variations).Select(v => v.PieceName)];

    [Theory, MemberData(nameof(Dangers))]
    public void Each_obstacle_hurts_an_idle_runner_and_spares_one_who_acts_a_little_early_or_late(string name)
    {
        var faults = new List<string>();
        var kind = Kind(name);
        // Each flag that holds adds one key, and each key is tried alone, so a piece that can be
        // both jumped and slid under must spare the runner either way. A generic obstacle is
        // passed on the side of its coins: A for Left, D for anything else.
        Key[] keys =
        [
            .. new[]
            {
                (kind.IsTurnLeft, Key.Left),
                (kind.IsTurnRight, Key.Right),
                (kind.IsJumpOver || kind.IsStumble || kind.IsZipLine, Key.Up),
                (kind.IsSlideUnder, Key.Down),
                (kind.IsLedgeObstacle && kind.IsLedgeLeft, Key.A),
                (kind.IsLedgeObstacle && kind.IsLedgeRight, Key.D),
                (kind.IsGenericObstacle, kind.Variations[0].CoinPlacement == TrackPieceDefinition.CoinPlacement.Left ? Key.A : Key.D),
            }
                .Where(a => a.Item1)
                .Select(a => a.Item2),
        ];
        // The idle run does not lean, or the held key could carry the runner past a danger on a
        // ledge.
        if (!IsHurt(name, Key.None, 0, SlowSpeed, leans: false))
            faults.Add("does nothing to an idle runner");
        // Four runs for each key: two speeds times two leads. Faults are gathered, so one failure
        // tells all the combinations that hurt.
        foreach (var key in keys)
        foreach (float speed in (float[])[SlowSpeed, TopSpeed])
        foreach (float lead in _leads)
            if (IsHurt(name, key, lead, speed))
                faults.Add($"hurts who presses {key} {lead} s ahead at {speed} m/s");
        Assert.Empty(faults);
    }

    [Theory, MemberData(nameof(Harmless))]
    public void Track_pieces_without_an_obstacle_hurt_no_runner(string name) => Assert.False(IsHurt(name, Key.None, 0, TopSpeed));

    /// <summary>The pack comes near to those only who run or ride a sled.</summary>
    public static TheoryData<string> Chased =>
        [
            .. _zones
                .Value.Where(static z => z.Gameplay is ZPGameRunnerGameplay.Run or ZPGameRunnerGameplay.Luge)
                .SelectMany(static z => z.Definitions)
                .Where(static d => !d.IsStart)
                .SelectMany(static d => d.Variations)
                .Select(static v => v.PieceName),
        ];

    [Theory, MemberData(nameof(Chased))]
    public void No_beast_at_his_heels_hides_the_runner_or_his_next_danger(string name)
    {
        // The border is where the tested piece begins, after the two straights. The other two are
        // the greatest shares of points that may be covered.
        const float border = 36,
            mostOfRunner = 0.6f,
            mostOfDanger = 0.4f,
            aspect = 9 / 16f;
        var (piece, beasts) = (Copy(Kind(name), name), _beasts.Value);
        using var kit = Approach(piece, name, leans: false);
        SceneObject.Create("stranger").Add<Stranger>();
        var (runner, pack, eye) = (kit.Runner, kit.Game.Stage.TheChaser!, kit.Game.Stage.TheCamera!.Eye);
        // The model must hang below the pack before the skins are listed, because the list is made
        // only once.
        pack.ChaseModel = SceneObject.Instantiate(beasts, pack.Object);
        pack.InitializePawn();
        var skins = pack.Object.AllBelow<SkinnedRenderer>().ToList();
        // A piece that is an obstacle or a turn gets no extra leap; on the others, runner and pack
        // jump once, 1 m before the border.
        bool leapt = piece.IsObstacle || piece.IsTurn;
        var last = runner.CurrentPosition;
        // The track runs along -z, so -last.Z is the way already covered. Arguments are evaluated
        // from left to right, so Distance compares the old position with the new one while last
        // moves on. The loop ends at 72 m or at death.
        for (float way = -last.Z; way < 2 * border && !runner.IsDead; way += Vector3.Distance(last, last = runner.CurrentPosition))
        {
            // Set again in each round, so that whatever the last ticks did to the timer is undone
            // before the next.
            runner.Dangers.StumbleKillTimer = runner.StumbleDeathByIzododTime + 0.1f;
            // As over an obstacle at the end of the last piece.
            if (!leapt && way > border - 1)
            {
                leapt = true;
                Input.Current.Press(Key.Up);
                Input.Current.Release(Key.Up);
                pack.Jump();
            }
            // The picture is examined every third tick, from 8 m before the border on.
            kit.Tick(3);
            if (way < border - 8)
                continue;
            // Fifteen points in three columns, 0.22 m apart, and five rows from 0.15 to 1.27 m
            // above the runner's position. Point 14 is the right column of the top row. Nine of
            // them may be hidden, ten may not.
            Vector3[] body =
            [
                .. Enumerable
                    .Range(0, 15)
                    .Select(i =>
                        runner.Object.Position + runner.Object.Right * (i % 3 - 1) * 0.22f + Vector3.UnitY * (0.15f + i / 3 * 0.28f)
                    ),
            ];
            Assert.True(Hidden(body) <= mostOfRunner, $"hides the runner after {way - border:0.0} m");
            // NextDanger searches the current piece and the next on the main way. It takes the
            // first box found, not the nearest, whose 27 points all lie more than 5 m ahead, and
            // gives null if there is none; then nothing is checked. Ten of the 27 points may be
            // hidden.
            if (NextDanger() is { } danger)
                Assert.True(Hidden(danger) <= mostOfDanger, $"hides the next danger after {way - border:0.0} m");
        }
        // Death ends the loop early, so without this a run cut short would pass with part of the
        // way unseen.
        Assert.False(runner.IsDead);

        // What is so near that the runner is in the air already needs no eyes any more.
        Vector3[]? NextDanger() =>
            new[] { runner.CurrentTrackPiece, runner.CurrentTrackPiece?.GetNextPieceOnMain() }
                .OfType<TrackPiece>()
                .SelectMany(static piece => piece.Object.AllBelow<TrackPieceCollisionInfo>())
                .Where(static info => info.Trigger is TrackTrigger.Obstacle or TrackTrigger.Stumble)
                .Select(static info => info.Object.Get<BoxCollider>()!)
                .Select(static box =>
                    Enumerable
                        .Range(0, 27)
                        .Select(i => box.Object.ToWorld(box.Center + box.Size / 2 * new Vector3(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1)))
                        .ToArray()
                )
                .FirstOrDefault(box => box.Min(at => Vector3.Dot(at - runner.CurrentPosition, runner.Object.Forward)) > 5);

        // Share of the points that lie behind a triangle of the beasts in the picture. Points and
        // triangles are both projected by the same eye; the aspect must be the same for both.
        float Hidden(Vector3[] points)
        {
            var seen = Array.ConvertAll(points, at => eye.ToPicture(at, aspect));
            bool[] hidden = new bool[points.Length];
            foreach (var skin in skins)
            {
                var mesh = skin.Mesh!;
                // Each corner follows a single bone, whose present matrix puts it where the
                // animation has it in this tick.
                var corners = mesh.Positions.Select(
                    (at, i) => eye.ToPicture(Vector3.Transform(at, skin.Bones[mesh.Bones![i]].Matrix), aspect)
                );
                // Three corners in a row make a triangle. One with a corner behind the eye or
                // almost in it has no usable projection and is left out. The depth of the first
                // corner stands for the whole triangle.
                foreach (var face in corners.Chunk(3).Where(static face => face.All(static corner => corner.Z > 0.1f)))
                    for (int i = 0; i < seen.Length; i++)
                        hidden[i] |= face[0].Z < seen[i].Z && IsInside(face, seen[i]);
            }
            return (float)hidden.Count(static one => one) / hidden.Length;
        }

        static bool IsInside(Vector3[] face, Vector3 at)
        {
            // The sign tells on which side of the edge from i to k the point lies. Inside, all
            // three signs agree, whichever way the triangle winds. For (0,0), (4,0), (0,4) and the
            // point (1,1) they come to 4, 8 and 4.
            float Side(int i, int k) => (face[k].X - face[i].X) * (at.Y - face[i].Y) - (face[k].Y - face[i].Y) * (at.X - face[i].X);
            bool first = Side(0, 1) > 0;
            return Side(1, 2) > 0 == first && Side(2, 0) > 0 == first;
        }
    }

    /// <summary>A diving runner can take nothing, and a runner who must swing aside reaches no find above the middle.</summary>
    [Fact]
    public void Coins_and_powers_lie_only_where_a_runner_can_reach_them()
    {
        var dives = Kinds.Where(d => d is { IsWaterSlide: true, IsSlideUnder: true }).ToList();
        // Without a dive the next check would pass on nothing.
        Assert.NotEmpty(dives);
        Assert.All(dives.SelectMany(d => d.Variations), v => Assert.Equal(TrackPieceDefinition.CoinPlacement.None, v.CoinPlacement));
        Assert.All(Kinds.Where(d => d.IsGenericObstacle).SelectMany(d => d.Variations), v =>
            Assert.False(v.CanSpawnPowerup || v.CanSpawnTotem, v.PieceName)
        );
        // At half the speed, as after a revival, a runner who leaps for a find must not land on an obstacle behind it.
        Assert.All(Kinds.Where(d => d.IsJumpOver).SelectMany(d => d.Variations).Where(v => v.CanSpawnPowerup), v =>
        {
            // The harm must begin within 2 m of the middle point of the path. Front counts metres
            // forward while z falls, so they are added: 15 and -16 give 1 and pass, 12 and -16
            // give 4 and fail.
            var path = v.Prefab!.Get<TrackPieceInfo>()!.Paths[0].SourcePath;
            Assert.True(MathF.Abs(Front(v.Prefab!) + path[path.Count / 2].Z) < 2, v.PieceName);
        });
    }

    /// <summary>The first coin must not sink into the side of the channel, where the ground of the piece before ends.</summary>
    [Fact]
    public void A_row_of_coins_along_the_side_of_a_channel_does_not_sink_into_it()
    {
        var channel = Copy(Kind("FlumeRavine"), "FlumeRavine");
        (channel.PostPieces, channel.Variations[0].CoinPlacement) = ([], TrackPieceDefinition.CoinPlacement.Right);
        // The channel follows a straight piece, because the fault sought lies at the seam between
        // the two.
        using var kit = new TrackKit(1, TrackKit.Straight(0), channel);
        kit.System.Object.Add<CoinSetManager>().MakeLoadedCoinSetNewPrimaryPooled(RunKit.CoinSet(0));
        kit.System.Object.Add<CoinManager>();
        // The coin managers, the settings of the Flume zone and the distance of 0 are all in place
        // before the track is created.
        kit.Zone.CoinSettings = _zones.Value.Find(z => z.Name == "Flume")!.CoinSettings;
        BonusItemProtoData.SharedInstance.MinDistanceBetweenCoinRuns = 0;
        var piece = kit.Creator.CreateInitialTrack(TrackKit.Section(0, 200, 200, 200, 0));
        // The coins are read only after sixty ticks.
        for (int i = 0; i < 60; i++)
            kit.World.Tick();
        // Gathers how high each coin lies above the path below it, in the space of its own piece,
        // so that the slope of the channel drops out.
        List<float> heights = [];
        for (; piece is not null; piece = piece.GetNextPieceOnMain())
            if (piece.TieToGroundCollider is not null)
                foreach (var coin in piece.Items.BonusItems.Select(c => piece.Object.ToLocal(c.Object.Position)))
                    heights.Add(coin.Y - Road(piece, coin.Z));
        // Guards against a track without coins, and makes sure that heights[1] exists.
        Assert.True(heights.Count > 20);
        // The second coin is the measure, since the first is the one that may sink. With the
        // second at 0.8 m, a first at 0.6 m fails, being below 0.75.
        Assert.All(heights, height => Assert.InRange(height, heights[1] - 0.05f, heights[1] + 0.05f));

        static float Road(TrackPiece piece, float z)
        {
            var path = piece.Variation.Prefab!.Get<TrackPieceInfo>()!.Paths[0].SourcePath;
            // The z of the path falls, so this is the first point at or beyond the coin. Between y
            // = 0 at z = -10 and y = 1 at z = -20, a coin at -15 gets 0.5. A coin past the last
            // point gives -1, and the indexing below throws.
            int next = path.FindIndex(1, p => p.Z <= z);
            return float.Lerp(path[next - 1].Y, path[next].Y, (z - path[next - 1].Z) / (path[next].Z - path[next - 1].Z));
        }
    }

    static IEnumerable<TrackPieceDefinition> Kinds => _zones.Value.SelectMany(z => z.Definitions);

    /// <summary>
    /// Throws unless exactly one kind has the name, so names of looks must be unique across all
    /// zones.
    /// </summary>
    static TrackPieceDefinition Kind(string name) => Kinds.Single(d => d.Variations.Exists(v => v.PieceName == name));

    /// <summary>Metres to the first thing that harms.</summary>
    static float Front(SceneObject look) =>
        look.AllBelow<TrackPieceCollisionInfo>(inactive: true)
            .Where(v => v.Trigger is not (TrackTrigger.AnimationStart or TrackTrigger.Shadow or TrackTrigger.FallSaver))
            .Select(v => -v.Object.ToWorld(v.Object.Get<BoxCollider>()!.Center).Z - v.Object.Get<BoxCollider>()!.Size.Z / 2)
            .DefaultIfEmpty(0)
            .Min();

    /// <param name="leans">Keeps to the path where that is narrow all along.</param>
    static bool IsHurt(string name, Key key, float lead, float speed, bool leans = true)
    {
        const float start = 36;
        // The copy holds this one variation, so Variations[0] is the look under test.
        var piece = Copy(Kind(name), name);
        var look = piece.Variations[0].Prefab!;
        var path = look.Get<TrackPieceInfo>()!.Paths[0];
        // Where the player has to act, in metres from the start: the second path point of a turn,
        // the fourth of a zip line, 4 m before the piece for ledge and generic obstacles, or else
        // the front of the first harmful box. A box centred at z = -9 and 2 m deep has its front
        // at 8, which gives 44.
        float danger =
            start
            + (
                piece.IsTurn ? -path.SourcePath[1].Z
                : piece.IsZipLine ? -path.SourcePath[3].Z
                : Kind(name).IsLedgeObstacle || piece.IsGenericObstacle ? -4
                : Front(look)
            );

        using var kit = Approach(piece, name, leans);
        float end = start + path.EstimatedPathLength + 20;
        var last = kit.Runner.CurrentPosition;
        float stumble = kit.Runner.Dangers.StumbleKillTimer;
        // An idle runner counts as having pressed already, so no key is sent.
        bool pressed = key == Key.None;
        for (float way = 0, at = -last.Z; at + way < end && !kit.Runner.IsDead; )
        {
            // Pushes only while the runner is below the wanted speed, so he gathers speed on the
            // straights.
            if (kit.Runner.CurrentSpeed < speed)
                kit.Runner.AddForce(300);
            // The lead in seconds becomes metres at the present speed, plus 0.4 m, as much as the
            // radius set in Approach. For a danger at 50 m, 0.3 s and 20 m/s, the key goes down at
            // 43.6 m.
            if (!pressed && at + way >= danger - lead * kit.Runner.CurrentSpeed - 0.4f)
            {
                pressed = true;
                Input.Current.Press(key);
                // A and D stay down to the end of the run, as leaning lasts only while held; the
                // other keys are tapped.
                if (key is not (Key.A or Key.D))
                    Input.Current.Release(key);
            }
            kit.Tick();
            way += Vector3.Distance(last, kit.Runner.CurrentPosition);
            last = kit.Runner.CurrentPosition;
            // A stumble begins its time anew.
            if (kit.Runner.Dangers.StumbleKillTimer < stumble)
                return true;
            // Kept for each tick, so that a drop shows against the tick just before.
            stumble = kit.Runner.Dangers.StumbleKillTimer;
        }
        Assert.Empty(kit.Complaints);
        // A runner who is still falling when the way ends counts as hurt, though he is not dead
        // yet.
        return kit.Runner.IsDead || kit.Runner.IsFalling;
    }

    /// <summary>A run towards a piece, in the way in which its zone is passed.</summary>
    static RunKit Approach(TrackPieceDefinition piece, string name, bool leans)
    {
        var kit = new RunKit(TrackKit.Straight(100), TrackKit.Straight(101), piece).Start();
        // As thick as the game's own.
        kit.Runner.Collision.Radius = 0.4f;
        // Where a zone is ridden, its pieces must be fair to a rider.
        var zone = TrackSystem.TrackMgr.AvailableZones[0];
        // Looks for the kind as _zones holds it, because the copy belongs to no zone.
        var own = _zones.Value.Find(z => z.Definitions.Contains(Kind(name)))!;
        (zone.Gameplay, zone.UseTiltForTurn) = (own.Gameplay, own.UseTiltForTurn);
        // The key is held from the start. A piece of a ledge zone that is not marked left gets D,
        // even if it has no ledge flag.
        if (own.IsLedgeZone && leans)
            Input.Current.Press(piece.IsLedgeLeft ? Key.A : Key.D);
        // Comes after the zone has taken over the gameplay and tilt of the piece's own zone, so
        // that the runner enters it with these.
        kit.Runner.Movements.Enter(zone, StartStateType.Immediate);
        return kit;
    }

    /// <summary>The kind with this look alone, and nothing that must follow it.</summary>
    static TrackPieceDefinition Copy(TrackPieceDefinition kind, string name) =>
        new()
        {
            Name = kind.Name,
            DisplayName = name,
            ID = new(0, 1, 200),
            Variations = [kind.Variations.Find(v => v.PieceName == name)!],
            IsTurnLeft = kind.IsTurnLeft,
            IsTurnRight = kind.IsTurnRight,
            IsJunction = kind.IsJunction,
            IsYJunction = kind.IsYJunction,
            IsOptionalJunction = kind.IsOptionalJunction,
            IsSlideUnder = kind.IsSlideUnder,
            IsJumpOver = kind.IsJumpOver,
            IsStumble = kind.IsStumble,
            IsZipLine = kind.IsZipLine,
            IsLedgeLeft = kind.IsLedgeLeft && !kind.IsZoneTransition,
            IsLedgeRight = kind.IsLedgeRight && !kind.IsZoneTransition,
            IsGenericObstacle = kind.IsGenericObstacle,
            PostPieces = [new() { ID = new(0, 1, 0) }],
        };
}
