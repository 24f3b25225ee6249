using Studio;
using Zephyrine;
using static Zephyrine.ObstacleType;

namespace Content.Tests;

/// <summary>Whole runs of the classic game on the road that players meet.</summary>
public class ClassicGameTests
{
    static readonly Lazy<byte[]> _stage = new(() =>
    {
        using var world = new World();
        var bundle = new Bundle();
        foreach (var (path, thing) in ClassicStage.Recipe.Make())
            bundle.Add(path, thing);
        return bundle.ToBytes();
    });

    /// <summary>A classic game of its own, at the start of a run.</summary>
    sealed class Game : IDisposable
    {
        readonly World _world;
        public readonly List<string> Complaints = [];

        public Game(int seed, bool teaches = false, string? folder = null, bool starts = true)
        {
            // The stage is made first, as it needs its own world.
            byte[] stage = _stage.Value;
            _world = new() { Random = new(seed), DataFolder = folder };
            _world.Journal.Written += (severity, text) =>
            {
                if (severity != Severity.Info)
                    Complaints.Add(text);
            };
            Resources.Mount(Bundle.Open("classic", stage, out _)!);
            for (var effect = (ZP1_AudioManager.Effects)0; effect < ZP1_AudioManager.Effects.MAX; effect++)
                Resources.Put("Sound/" + effect, new Sound { Samples = new short[8] });
            foreach (string music in (string[])["classicMenu", "classicRun"])
                Resources.Put("Music/" + music, new Sound { Samples = new short[8] });
            ClassicLessons.IsWanted = teaches;
            Run = ClassicScene.Open();
            Tick();
            if (!starts)
                return;
            ClassicInterface.Instance!.Menu.HideAll();
            Run.GameStart();
        }

        public ZP1_GameController Run { get; }
        public ZP1_CharacterPlayer Runner => Run.GamePlayer;

        public Game WithPilot()
        {
            SceneObject.Create("pilot").Add<ClassicPilot>();
            return this;
        }

        public void Tick() => _world.Tick();

        public bool RunUntil(Func<bool> reached, float seconds)
        {
            for (int i = 0; i < seconds * 60 && !Run.IsGameOver; i++)
            {
                if (reached())
                    return true;
                Tick();
            }
            return reached();
        }

        public void Quit() => _world.Quit();

        public void Dispose() => _world.Dispose();
    }

    /// <summary>Some shapes come so rarely that no run may meet them.</summary>
    [Fact]
    public void Every_shape_of_the_classic_road_has_a_model()
    {
        using var game = new Game(1, starts: false);
        ZP1_PathElement.WarmResources();
        Assert.Empty(game.Complaints);
    }

    /// <summary>A runner who turned early runs on along the edge of the road, and may land there after a leap.</summary>
    [Theory]
    [
        InlineData(PathLevel.kPathLevelPlank, 9.9f),
        InlineData(PathLevel.kPathLevelSanctor, 9.9f),
        InlineData(PathLevel.kPathLevelCliff, 8.9f)
    ]
    public void A_classic_runner_who_turns_early_does_not_fall_off_the_edge_of_the_road(PathLevel level, float early)
    {
        using var game = new Game(1, starts: false);
        var corner = ZP1_PathElement.Instantiate(PathType.kPathTurnB, level, game.Run.Object);
        corner.Position = default;
        Assert.All(Enumerable.Range(0, 30), ahead => Assert.True(corner.IsPointInsideAnyRegion2D(new(ahead, -early)), $"{ahead} ahead"));
    }

    /// <summary>A leap that is asked for in the air begins on landing.</summary>
    [Theory]
    [InlineData(PathLevel.kPathLevelPlank, PathLevel.kPathLevelSanctor), InlineData(PathLevel.kPathLevelSanctor, PathLevel.kPathLevelCliff)]
    public void A_classic_runner_who_leaps_twice_at_an_obstacle_is_down_again_before_the_next_step_up(PathLevel low, PathLevel high)
    {
        const float fastest = 210,
            flight = 0.8f;
        using var game = new Game(1, starts: false);
        PathRules.Current = new() { sPathLevel = high };
        var tile = ZP1_PathElement.Instantiate(PathType.kPathStraightVert, low, game.Run.Object);
        tile.Position = default;
        tile.AddObstacle(kObstacleTreeJump);
        tile.SpacesSinceLastTurn = 10;
        tile.AddRandomPath(20, PathDirection.kPathDirectionSouth);
        while (tile.Level == low)
            tile = tile.GetPath(PathDirection.kPathDirectionNorth)!;
        Assert.True(tile.Position.Z - ZP1_PathElement.Grid / 2 > 2 * flight * fastest, $"the step stands at {tile.Position.Z}");
    }

    /// <summary>The view must not nod at a leap or slide, nor may the runner lie in one picture and run in the next.</summary>
    [Fact]
    public void Neither_the_camera_nor_the_classic_runner_jerks_at_a_jump_or_slide()
    {
        using var game = new Game(3).WithPilot();
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Run.DistanceTraveled > 200, 60));
        bool leaps = false,
            slides = false;
        float nod = 0,
            rise = 0;
        var hips = game.Runner.CharacterModel!.Find("Bone Pelvis")!;
        var (lastTilt, lastHips) = (Tilt(), Hips());
        game.RunUntil(
            () =>
            {
                leaps |= game.Runner.IsJumping;
                slides |= game.Run.MainCamera.NeedsToDuckCamera;
                nod = MathF.Max(nod, MathF.Abs(Tilt() - lastTilt));
                rise = MathF.Max(rise, MathF.Abs(Hips() - lastHips));
                (lastTilt, lastHips) = (Tilt(), Hips());
                return game.Run.DistanceTraveled > 1500;
            },
            90
        );
        Assert.True(leaps && slides);
        Assert.InRange(nod, 0, 4.5f);
        Assert.InRange(rise, 0, 0.2f);

        float Tilt() => float.RadiansToDegrees(MathF.Asin(game.Run.MainCamera.Object.Forward.Y));
        float Hips() => hips.Position.Y - game.Runner.Object.Position.Y;
    }

    /// <summary>Bubble and rings must not disappear before their power ends.</summary>
    [Theory]
    [InlineData("magnet"), InlineData("shield")]
    public void The_light_of_a_classic_power_blinks_in_its_last_seconds(string name)
    {
        using var game = new Game(1).WithPilot();
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 10));
        game.Runner.StartVacuum(4);
        game.Runner.StartInvcibility(4);
        var light = game.Runner.Object.Find(name + "(Clone)")!;
        var ring = light.AllBelow<ParticleSystem>().First(static sparks => sparks.Spark == Spark.Ring);
        game.RunUntil(() => game.Runner.VacuumTimeLeft < 1, 4);
        int blinks = 0;
        bool shone = false;
        game.RunUntil(
            () =>
            {
                // A spark that has just begun is still dark.
                bool shines = light is { Active: true, Scale.X: > 0 } && ring.Flying.ToArray().Any(static one => one.Age > 0.05f);
                blinks += shines && !shone ? 1 : 0;
                shone = shines;
                return !game.Runner.HasVacuum;
            },
            2
        );
        Assert.InRange(blinks, 3, 5);
    }

    /// <summary>A pause between two blinks must not leave the runner without his magnet, or standing on air.</summary>
    [Theory]
    [InlineData("magnet"), InlineData("shield")]
    public void The_light_of_an_ending_classic_power_stays_on_during_a_pause(string name)
    {
        using var game = new Game(1).WithPilot();
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 10));
        game.Runner.StartVacuum(3);
        game.Runner.StartInvcibility(3);
        var light = game.Runner.Object.Find(name + "(Clone)")!;
        Assert.True(
            game.RunUntil(() => game.Runner.VacuumTimeLeft < 2 && light.Scale.X == 0 && PathRules.Current.SafetyNetAlpha < 0.9f, 2)
        );
        game.Run.Pause();
        game.Tick();
        Assert.Equal(1, light.Scale.X);
        game.Run.Unpause();
        game.Tick();
        Assert.Equal((1, 1), (light.Scale.X, PathRules.Current.SafetyNetAlpha));
    }

    /// <summary>
    /// The pack must not run on the spot in a pause, nor may a run that is left from there leave a motionless runner behind.
    /// </summary>
    [Fact]
    public void A_pause_freezes_the_classic_runner_and_his_pack_and_the_menu_after_it_does_not()
    {
        using var game = new Game(3).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 50, 30));
        var arm = game.Run.Enemies[0].Object.Find("Bone_R_Hand")!;
        Assert.True(Moves(arm));
        game.Run.Pause();
        Assert.False(Moves(arm));
        game.Run.Unpause();
        Assert.True(Moves(arm));
        game.Run.Pause();
        game.Run.SnapMainMenu();
        Assert.True(Moves(game.Runner.CharacterModel!.Find("Bone Head")!));

        bool Moves(SceneObject limb)
        {
            game.Tick();
            var before = limb.Rotation;
            for (int i = 0; i < 10; i++)
                game.Tick();
            return limb.Rotation != before;
        }
    }

    /// <summary>The picture must not tremble on behind the pause menu.</summary>
    [Fact]
    public void The_camera_of_the_classic_game_stands_still_when_a_boost_is_paused()
    {
        using var game = new Game(3).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 100, 30));
        game.Run.Powers.BoostPlayer(750, isMega: false);
        game.RunUntil(static () => false, 1);
        game.Run.Pause();
        // The camera may still come up to its runner.
        for (int i = 0; i < 60; i++)
            game.Tick();
        var place = game.Run.MainCamera.Position;
        for (int i = 0; i < 10; i++)
        {
            game.Tick();
            Assert.Equal(0, Vector3.Distance(place, game.Run.MainCamera.Position), 0.01f);
        }
    }

    /// <summary>Coins that are in the air when a run is held must not be lost.</summary>
    [Fact]
    public void Coins_that_fly_to_a_magnet_wait_during_a_pause_and_then_arrive()
    {
        using var game = new Game(3).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 100, 30));
        game.Runner.StartVacuum(100);
        List<ZP1_BonusItem> pulled = [];
        Assert.True(
            game.RunUntil(
                () =>
                    (
                        pulled = [
                            .. game.Run.Object.AllBelow<ZP1_BonusItem>().Where(static coin => coin.isMagnetized && coin.Object.Active),
                        ]
                    ).Count > 4,
                30
            )
        );
        var places = pulled.ConvertAll(static coin => coin.Position);
        game.Run.Pause();
        for (int i = 0; i < 60; i++)
            game.Tick();
        game.Run.Unpause();
        for (int i = 0; i < 60; i++)
            game.Tick();
        Assert.Equal(places, pulled.ConvertAll(static coin => coin.Position));
        Assert.True(game.RunUntil(() => pulled.TrueForAll(static coin => !coin.Object.Active), 4));
    }

    /// <summary>The runner moves his arms and legs, instead of only bobbing up and down.</summary>
    [Fact]
    public void A_classic_runner_who_falls_into_the_river_moves_his_arms_and_legs()
    {
        using var game = new Game(1);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 10));
        game.Runner.IsFalling = true;
        game.Runner.SetY(-40);
        game.Tick();
        Assert.Equal(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall, game.Runner.DeathType);
        for (int i = 0; i < 40; i++)
            game.Tick();
        Assert.InRange(game.Runner.AnimateObject!["Flail"]!.Time, 0.2f, 1);
    }

    /// <summary>
    /// Neither a wall nor a bush may stand between the camera and the runner, also not from the tile behind, or where the road ends beside
    /// him.
    /// </summary>
    [Theory]
    [InlineData(kObstacleNone, -25), InlineData(kObstacleLevelChange, 20)]
    public void No_wall_or_bush_hides_a_classic_runner_who_falls_into_the_river(ObstacleType kind, float ahead)
    {
        using var game = new Game(1).WithPilot();
        var (run, runner) = (game.Run, game.Runner);
        Assert.True(game.RunUntil(() => run is { IsIntroScene: false, DistanceTraveled: > 60 } && run.PathRoot!.Obstacles == kind, 90));
        var tile = run.PathRoot!;
        runner.IsFalling = true;
        runner.Position = (tile.Position + runner.Forward * ahead + runner.Right * 14) with { Y = -40 };
        var rock = ZP1_SceneryManager
            .Instance!.Object.AllBelow<ZP1_SceneryElement>()
            .First(static e => e.Type == SceneryType.kSceneryTypeRock);
        rock.Object.Position = (runner.Object.Position + runner.Object.Right * 1.2f - runner.Object.Forward * 2) with { Y = 0 };
        game.Tick();
        Assert.False(rock.Object.Active);
        var body = runner.CharacterModel!.Position * ZP1_MovingObject.UnitsPerMetre;
        foreach (int back in (int[])[0, 10, 20, 30])
        foreach (int aside in (int[])[-10, 0, 10])
        {
            var at = ZP1_MovingObject.Flat(body - runner.Forward * back + runner.Right * aside);
            Assert.False(tile.IsRoad(at), $"road {back} back, {aside} aside");
        }
        Assert.DoesNotContain(
            run.Object.AllBelow<ZP1_PathElement>().Where(near => Vector3.Distance(near.Position, tile.Position) <= ZP1_PathElement.Grid),
            static near => near.Object.AllBelow<MeshRenderer>().Any(static thing => thing.Object.Name.StartsWith("shore"))
        );
    }

    /// <summary>No piece of road may rise from the river right before a corner, and no tree may vanish there.</summary>
    [Fact]
    public void Roads_and_trees_of_the_classic_game_appear_and_vanish_only_far_from_the_runner()
    {
        const float near = 35,
            wide = 0.35f;
        using var game = new Game(2).WithPilot();
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Run.NearestElement is not null, 10));
        // From there on one corner follows close upon the other.
        game.Run.DistanceTraveled = 4500;
        var before = Shown();
        int turns = 0;
        game.RunUntil(
            () =>
            {
                var now = Shown();
                if (game.Run.GameInput.JustTurned)
                    turns++;
                else
                    Assert.DoesNotContain(
                        now.Keys.Except(before.Keys)
                            .Select(o => (o.Name, now[o]))
                            .Concat(before.Keys.Except(now.Keys).Select(o => (o.Name, before[o]))),
                        change => IsInSight(change.Item2)
                    );
                before = now;
                return false;
            },
            40
        );
        Assert.True(turns > 100);

        static Dictionary<SceneObject, Vector3> Shown() =>
            ZP1_GameController
                .SharedInstance!.Object.AllBelow<ZP1_PathElement>()
                .Select(static tile => tile.Object)
                .Concat(ZP1_SceneryManager.Instance!.Object.AllBelow<ZP1_SceneryElement>().Select(static element => element.Object))
                .Where(static thing => thing.Active)
                .ToDictionary(static thing => thing, static thing => thing.Position);

        bool IsInSight(Vector3 place)
        {
            var eye = game.Run.MainCamera.Object;
            var away = place - eye.Position;
            float ahead = Vector3.Dot(away, game.Runner.Forward);
            return ahead is > 5 and < near && MathF.Abs(Vector3.Dot(away, game.Runner.Right)) < ahead * wide;
        }
    }

    /// <summary>The camera is highest over the cliffs, 4.6 m above the stone road. Thin creepers may hang beside it.</summary>
    [Fact]
    public void No_plant_beside_the_classic_road_hangs_before_the_camera()
    {
        const float eye = 0.7f,
            nextSquare = 5;
        using var game = new Game(1, starts: false);
        var shores = Enumerable.Range(0, 16).Select(static i => ClassicPools.Template("Shores/Vert" + i)!.Get<MeshRenderer>()!.Mesh!);
        // They are turned anew for each square.
        var others = ZP1_SceneryManager.Instance!.Object.AllBelow<ZP1_SceneryElement>(inactive: true).SelectMany(static e => e.Shapes);
        string[] hang =
        [
            .. shores.Where(static mesh => Reach(mesh, static at => -MathF.Abs(at.X)) > -eye).Select(static mesh => mesh.Name),
            .. others
                .Distinct()
                .Where(static mesh => Reach(mesh, static at => ZP1_MovingObject.Flat(at).Length()) > nextSquare - eye)
                .Select(static mesh => mesh.Name),
        ];
        Assert.Empty(game.Complaints);
        Assert.True(hang.Length == 0, $"Make them slimmer or higher: {string.Join(", ", hang)}");

        // Long leaves may cross the road between two corners.
        static float Reach(Mesh mesh, Func<Vector3, float> far) =>
            Enumerable
                .Range(0, mesh.Positions.Length / 3)
                .Select(i => mesh.Positions.AsSpan(i * 3, 3).ToArray())
                .SelectMany(static c => (Vector3[])[c[0], c[1], c[2], (c[0] + c[1]) / 2, (c[1] + c[2]) / 2, (c[2] + c[0]) / 2])
                .Where(static at => at.Y is > 0.5f and < 4.8f)
                .Select(far)
                .DefaultIfEmpty(float.MinValue)
                .Max();
    }

    /// <summary>What one remembers must stand free beside the road, come often enough, and not come back soon.</summary>
    [Fact]
    public void No_sight_of_the_classic_road_comes_back_within_400_metres_or_stands_in_the_way()
    {
        var passed = new Dictionary<SceneObject, float>();
        var names = new HashSet<string>();
        float all = 0;
        int count = 0;
        for (int seed = 1; seed <= 3; seed++)
        {
            using var game = new Game(seed).WithPilot();
            float metres = 0;
            var last = game.Runner.Object.Position;
            passed.Clear();
            SceneObject[] beside = [];
            game.RunUntil(
                () =>
                {
                    var here = game.Runner.Object.Position;
                    metres += Vector3.Distance(here with { Y = 0 }, last with { Y = 0 });
                    last = here;
                    var before = beside;
                    beside = [.. ZP1_SceneryManager.Instance!.SightsNear(here)];
                    foreach (var sight in beside.Except(before))
                    {
                        bool isKnown = passed.TryGetValue(sight, out float place);
                        Assert.True(!isKnown || metres - place is < 60 or > 400, $"{sight.Name} came back after {metres - place:0} m");
                        count += isKnown && metres - place < 60 ? 0 : 1;
                        passed[sight] = metres;
                        Assert.False(StandsOnRoad(sight, game.Run.PathRoot!), $"{sight.Name} stands on the road");
                        names.Add(sight.Name);
                    }
                    return game.Run.DistanceTraveled > 3000;
                },
                240
            );
            all += metres;
        }
        Assert.InRange(all / count, 25, 60);
        Assert.True(names.Count >= 15, $"only {names.Count} different sights in {all:0} m");

        // What lies under the bridges is in nobody's way.
        static bool StandsOnRoad(SceneObject sight, ZP1_PathElement road) =>
            sight
                .Get<MeshRenderer>()!
                .Mesh!.Positions.Where(static corner => corner.Y > -2)
                .Any(corner => road.IsRoad(ZP1_MovingObject.Flat(sight.ToWorld(corner)) * ZP1_MovingObject.UnitsPerMetre));
    }

    [Fact]
    public void A_classic_player_who_acts_in_time_runs_for_kilometres()
    {
        var met = new HashSet<ObstacleType>();
        var levels = new HashSet<PathLevel>();
        for (int seed = 1; seed <= 6; seed++)
        {
            using var game = new Game(seed).WithPilot();
            bool arrived = game.RunUntil(
                () =>
                {
                    if (game.Run.NearestElement is { } tile)
                        met.Add(tile.Obstacles);
                    if (game.Run.NearestElement is { } corner && corner.Type.IsTurn())
                        AssertClear(corner, PathShapes.GetOpposite(game.Runner.Facing));
                    levels.Add(game.Run.LastLevel);
                    return game.Run.DistanceTraveled > 4000;
                },
                240
            );
            Assert.True(
                arrived,
                $"seed {seed} ended at {game.Run.DistanceTraveled:0} m by {game.Runner.DeathType} on {game.Run.NearestElement?.Type} at {game.Run.NearestElement?.Level}, speed {game.Runner.DeathRunVelocity:0}"
            );
            Assert.Empty(game.Complaints);
            Assert.True(game.Runner.CoinCountTotal > 100, $"only {game.Runner.CoinCountTotal} coins in 4 km");
        }
        Assert.Equal(Enum.GetValues<ObstacleType>(), met.Order());
        Assert.Equal([PathLevel.kPathLevelPlank, PathLevel.kPathLevelSanctor, PathLevel.kPathLevelCliff], levels.Order());

        // Nothing in the way right behind a corner: nobody would see it in time.
        static void AssertClear(ZP1_PathElement corner, PathDirection origin)
        {
            foreach (var side in PathShapes.Sides)
                if (side != origin && corner.GetPath(side) is { } first && first.GetPath(side) is { } second)
                    Assert.False(
                        first.HasObstacles || second.HasObstacles,
                        $"{first.Obstacles} and {second.Obstacles} behind {corner.Type}"
                    );
        }
    }

    /// <summary>Neither the edge of the road nor the thing that he hit may hide what becomes of the runner.</summary>
    [Fact]
    public void The_camera_sees_a_classic_runner_until_the_end_of_his_fall_at_a_missed_corner_or_step()
    {
        const int pictures = 20;
        for (int seed = 1; seed <= 14; seed++)
        {
            using var game = new Game(seed).WithPilot();
            Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 60 * seed && IsBefore(game), 120));
            World.Current.Roots.First(static root => root.Name == "pilot").Destroy();
            game.RunUntil(() => game.Runner.IsDead, 20);
            int hidden = 0;
            for (int i = 0; i < pictures; i++)
            {
                for (int tick = 0; tick < 3; tick++)
                    game.Tick();
                hidden += IsHidden(game) ? 1 : 0;
            }
            Assert.True(hidden <= pictures / 3, $"seed {seed}, {game.Runner.DeathType}: {hidden} of {pictures} pictures do not show him");
        }

        static bool IsBefore(Game game)
        {
            var way = PathShapes.GetOpposite(game.Runner.Facing);
            return game.Run.NearestElement is { HasObstacles: false } tile
                && tile.GetPathForward(way) is { } next
                && next != game.Run.LastTurnPathPiece
                && (next.Type.IsTurn() || next.GetPathForward(way)?.GetPathHeight() > next.GetPathHeight());
        }
        static bool IsHidden(Game game)
        {
            foreach (var renderer in MeshRenderer.All.ToArray())
                if (renderer.Object.Above<ZP1_PathElement>() is not null || renderer.Object.Above<ZP1_SceneryElement>() is not null)
                    renderer.Object.GetOrAdd<MeshCollider>().Mesh = renderer.Mesh;
            var eye = game.Run.MainCamera.Object.Position;
            var way = game.Runner.CharacterModel!.Find("Bone Head")!.Position - eye;
            return Physics.Ray(eye, way, way.Length() - 0.3f, -1, out _);
        }
    }

    [Fact]
    public void The_classic_pack_leaps_at_a_runner_whom_it_catches()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        (PathRules.Current.sMinSpaceBetweenObstacles, game.Runner.StumbleKillTimer) = (10000, 20);
        game.Runner.Stumble();
        Assert.False(game.RunUntil(() => game.Runner.IsDead, 1.5f));
        game.Runner.Stumble();
        var first = game.Run.Enemies[0];
        for (int i = 0; i < 10; i++)
        {
            var before = first.Position;
            game.Tick();
            Assert.InRange(Vector3.Distance(before, first.Position), 0, 8);
        }
        Assert.InRange(Vector3.Distance(game.Runner.Position, first.Position), 0, 5);
        Assert.True(Vector3.Dot(first.Object.Forward, game.Runner.Forward) < -0.99f, "it does not show what it has caught");
    }

    /// <summary>The backs of the beasts must not rise between the runner and the camera.</summary>
    [Fact]
    public void The_pack_never_stands_between_the_camera_and_a_classic_runner_who_hit_an_obstacle()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        (PathRules.Current.sMinSpaceBetweenObstacles, game.Runner.StumbleKillTimer) = (10000, 20);
        game.Runner.Stumble();
        Assert.False(game.RunUntil(() => game.Runner.IsDead, 1));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeTree);
        for (int i = 0; i < 60; i++)
        {
            game.Tick();
            var eye = game.Run.MainCamera.Position;
            if (i > 10)
                Assert.All(game.Run.Enemies, beast => Assert.True(Vector3.Dot(beast.Position - eye, game.Runner.Forward) < 0));
        }
    }

    [Fact]
    public void A_classic_runner_who_died_in_the_air_raises_no_landing_dust_when_the_next_run_begins()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        var dust = game.Runner.Object.Find("land(Clone)")!;
        Assert.True(game.Runner.Jump());
        game.Tick();
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeTree);
        game.Tick();
        game.Run.RestartGame();
        game.Run.GameStart();
        game.Tick();
        Assert.False(dust.Active);
    }

    [Fact]
    public void The_camera_keeps_its_distance_while_wings_carry_the_classic_runner_back()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        Assert.True(game.RunUntil(() => game.Run.PathRoot is { } tile && game.Runner.Position.Z > tile.Position.Z + 22, 5));
        game.Runner.StartAngelWings(30, isPermanent: false);
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeEaten);
        for (int i = 0; i < 100; i++)
        {
            game.Tick();
            Assert.InRange(Vector3.Distance(game.Run.MainCamera.Position, game.Runner.Position), 40, 70);
        }
        Assert.False(game.Runner.IsDead);
    }

    /// <summary>The runner must not hang in a torch, or lie across a wall.</summary>
    [Theory]
    [InlineData(ZP1_CharacterPlayer.DeathTypes.kDeathTypeEaten), InlineData(ZP1_CharacterPlayer.DeathTypes.kDeathTypeTree)]
    public void A_classic_runner_who_dies_at_the_edge_of_the_road_does_not_lie_in_its_wall(ZP1_CharacterPlayer.DeathTypes death)
    {
        foreach (int side in (int[])[-1, 1])
        {
            using var game = new Game(3);
            Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
            game.Runner.Position = game.Runner.Position with { X = side * 9.5f };
            game.Runner.Kill(death);
            for (int i = 0; i < 60; i++)
            {
                game.Tick();
                if (i > 30)
                    Assert.InRange(game.Runner.CharacterModel!.Position.X, -0.6f, 0.6f);
            }
        }
    }

    /// <summary>The beast must not stand on air over the river with the runner in its paw.</summary>
    [Fact]
    public void A_beast_that_catches_the_classic_runner_over_a_gap_stands_on_the_road()
    {
        using var game = new Game(3).WithPilot();
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsJumping && !IsAtRoad(game.Runner), 60));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeEaten);
        for (int i = 0; i < 30; i++)
            game.Tick();
        Assert.True(game.Run.Enemies[0].Object.Active);
        Assert.All(game.Run.Enemies, enemy => Assert.True(IsAtRoad(enemy) || !enemy.Object.Active));

        bool IsAtRoad(ZP1_MovingObject who) => game.Run.PathRoot!.IsRoad(who.GetPosition2D());
    }

    /// <summary>The picture must not show nothing but water for half a second.</summary>
    [Fact]
    public void The_camera_turns_to_the_classic_runner_soon_after_wings_carry_him_round_a_missed_corner()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        Assert.True(game.RunUntil(() => game.Runner.IsFalling, 30));
        game.Runner.StartAngelWings(30, isPermanent: false);
        Assert.True(game.RunUntil(() => game.Run.IsResurrecting, 3));
        Assert.True(game.RunUntil(IsSeen, 0.35f));

        bool IsSeen()
        {
            var eye = game.Run.MainCamera.Object;
            return Vector3.Dot(Vector3.Normalize(game.Runner.Object.Position - eye.Position), eye.Forward) > 0.87f;
        }
    }

    [Fact]
    public void A_classic_run_leaves_hardly_any_garbage()
    {
        using var game = new Game(1).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 1500, 200));
        // Now and then a new number has to be written: half of all ticks leave nothing.
        const int ticks = 600;
        long usual = Garbage.Settle(() =>
        {
            long[] left = new long[ticks];
            for (int i = 0; i < ticks; i++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                game.Tick();
                left[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            }
            Array.Sort(left);
            return left[ticks / 2];
        });
        Assert.Equal(0, usual);
    }

    [Theory]
    [
        InlineData(kObstacleTreeStumble, false),
        InlineData(kObstacleTreeJump, true),
        InlineData(kObstacleTreeSlide, true),
        InlineData(kObstacleHole, true),
        InlineData(kObstacleFlameTower, true)
    ]
    public void Each_obstacle_of_the_classic_road_hurts_a_runner_who_does_nothing(ObstacleType type, bool kills)
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        // Plain road ahead, with one danger on it.
        (PathRules.Current.sMinSpaceBetweenObstacles, game.Runner.StumbleKillTimer) = (10000, 20);
        var tile = game.Run.PathRoot!;
        for (int i = 0; i < 2; i++)
            tile = tile.GetPath(PathDirection.kPathDirectionNorth)!;
        if (type == kObstacleHole)
            tile.SetPathType(PathType.kPathStraightHoleVert, PathLevel.kPathLevelSanctor);
        else if (type == kObstacleFlameTower)
            tile.SetPathType(PathType.kPathStraightFlameTowerHighVert, PathLevel.kPathLevelSanctor);
        else
            tile.AddObstacle(type);
        Assert.True(game.RunUntil(() => game.Runner.IsDead || game.Runner.IsStumbling, 10), "nothing happened");
        Assert.Equal(kills, game.RunUntil(() => game.Runner.IsDead, 1));
    }

    /// <summary>One corner follows the other: a key for the second comes before the first is reached, or right behind it.</summary>
    [Theory]
    [InlineData(90, 0.5f), InlineData(90, 1), InlineData(55, 0.5f)]
    public void A_key_for_the_second_of_two_close_corners_counts_however_early_it_is_pressed(float ahead, float sensitivity)
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Run.GameInput.Sensitivity = sensitivity;
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        var tile = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!;
        tile.Prune(PathDirection.kPathDirectionSouth);
        var way = PathDirection.kPathDirectionNorth;
        Queue<(ZP1_PathElement Corner, Key Key)> corners = [];
        foreach (
            var (type, key) in ((PathType, Key)[])
                [
                    (PathType.kPathTurnB, Key.Right),
                    (PathType.kPathTurnA, Key.Right),
                    (PathType.kPathTurnD, Key.Left),
                    (PathType.kPathTurnC, Key.Left),
                ]
        )
        {
            var corner = ZP1_PathElement.Instantiate(type, PathLevel.kPathLevelSanctor, game.Run.Object);
            Assert.True(tile.SetPath(corner, way));
            corners.Enqueue((tile = corner, key));
            way = key == Key.Right ? PathShapes.Clockwise(way) : PathShapes.GetOpposite(PathShapes.Clockwise(way));
        }
        tile.AddRandomPath(10, PathDirection.kPathDirectionWest);
        game.Runner.Velocity = game.Runner.Forward * 200;
        var last = tile;
        bool arrived = game.RunUntil(
            () =>
            {
                if (corners.TryPeek(out var next) && WayTo(next.Corner) < ahead)
                {
                    corners.Dequeue();
                    Input.Current.Press(next.Key);
                    Input.Current.Release(next.Key);
                }
                return game.Run.NearestElement == last.GetPath(PathDirection.kPathDirectionNorth);
            },
            5
        );
        Assert.True(arrived, $"{game.Runner.DeathType} with {corners.Count} corners ahead");

        // All corners here lead on by one side of a tile.
        float WayTo(ZP1_PathElement corner)
        {
            var way = corner.Position - game.Runner.Position;
            return MathF.Abs(way.X) + MathF.Abs(way.Z);
        }
    }

    [Theory]
    [InlineData(PathLevel.kPathLevelPlank), InlineData(PathLevel.kPathLevelSanctor), InlineData(PathLevel.kPathLevelCliff)]
    public void A_classic_runner_at_the_edge_of_the_road_can_take_a_corner(PathLevel level)
    {
        foreach (var lean in (Key[])[Key.A, Key.D])
        {
            using var game = new Game(3);
            Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
            (PathRules.Current.sMinSpaceBetweenObstacles, PathRules.Current.sPathLevel) = (10000, level);
            var tile = game.Run.PathRoot!;
            tile.Prune(PathDirection.kPathDirectionSouth);
            for (int i = 0; i < 5; i++)
            {
                var next = ZP1_PathElement.Instantiate(i < 4 ? PathType.kPathStraightVert : PathType.kPathTurnB, level, game.Run.Object);
                Assert.True(tile.SetPath(next, PathDirection.kPathDirectionNorth));
                tile = next;
            }
            tile.AddRandomPath(10, PathDirection.kPathDirectionSouth);
            game.Runner.Position = tile.Position with { Y = level.Height(), Z = tile.Position.Z - 150 };
            Input.Current.Press(lean);
            game.RunUntil(() => tile.Position.Z - game.Runner.Position.Z < 50, 5);
            Input.Current.Press(Key.Right);
            Assert.True(game.RunUntil(() => game.Runner.Position.X > 60, 3), $"{game.Runner.DeathType} with {lean}");
        }
    }

    [Fact]
    public void Escape_in_the_classic_menu_asks_before_the_classic_game_closes()
    {
        using var game = new Game(3, starts: false);
        var ui = ClassicInterface.Instance!;
        for (int i = 0; i < 600 && !ui.Menu.IsShown; i++)
            game.Tick();
        foreach (bool isAsking in (bool[])[true, false])
        {
            Input.Current.Press(Key.Escape);
            game.Tick();
            Input.Current.Release(Key.Escape);
            for (int i = 0; i < 60; i++)
                game.Tick();
            Assert.Equal(isAsking, ui.IsAsking);
        }
        Assert.Same(ui.Menu, ui.Foremost);
    }

    [Fact]
    public void The_classic_game_can_be_played_with_the_mouse_alone()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        var window = Screen.Current.Window;
        Vector2 middle = window / 2,
            way = new(0, window.Y / 8);
        Drag(way);
        Assert.True(game.RunUntil(() => game.Runner.IsJumping, 0.5f));
        Assert.True(game.RunUntil(() => !game.Runner.IsJumping, 3));
        Drag(-way);
        Assert.True(game.RunUntil(() => game.Runner.IsSliding, 0.5f));
        foreach (int side in (int[])[-1, 1])
        {
            Input.Current.Point(middle + new Vector2(side * window.X * 0.4f, 0));
            Assert.True(game.RunUntil(() => game.Runner.PlayerXOffset * -side > 5, 1), "he does not lean to where the pointer is");
        }

        void Drag(Vector2 by)
        {
            Input.Current.Touch(0, middle);
            game.Tick();
            Input.Current.Drag(0, middle + by);
            game.Tick();
            Input.Current.Lift(0, middle + by);
        }
    }

    [Fact]
    public void Pressing_Enter_too_often_in_the_classic_store_buys_nothing_unseen()
    {
        using var game = new Game(1, starts: false);
        var (store, player) = (ClassicInterface.Instance!.Store, ZP1_RecordManager.Instance.Player);
        // Buttons have no pictures in this game, so a finger or key would not find them.
        foreach (var button in store.Object.AllBelow<Button>())
            Kit.Node(button.Object, "Face", Frame.Fill()).Add(new Shade());
        ZP1_RecordManager.Instance.AddCoins(5000);
        Input.Current.WalksByKeys = true;
        store.Show();
        for (int i = 0; i < 4; i++)
            Press(Key.Enter);
        Assert.Equal((5000, false), (player.coinCount, store.IsShown));

        // The next level costs more than the player has read: the first press only shows its price.
        store.Show();
        Wait(90);
        Press(Key.Up);
        Press(Key.Enter);
        int left = player.coinCount;
        Press(Key.Enter);
        Assert.InRange(left, 1, 4999);
        Assert.Equal(left, player.coinCount);

        void Press(Key key)
        {
            Input.Current.Press(key);
            Input.Current.Release(key);
            Wait(40);
        }
        void Wait(int ticks)
        {
            for (int i = 0; i < ticks; i++)
                game.Tick();
        }
    }

    [Fact]
    public void Arrow_keys_in_the_classic_menu_make_a_click()
    {
        using var game = new Game(1, starts: false);
        Resources.Load<Sound>("Sound/" + ZP1_AudioManager.Effects.buttonClick)!.Samples = new short[Mixer.Rate];
        ClassicInterface.Instance!.Menu.ShowAll();
        game.Tick();
        Assert.False(IsHeard());
        // The first press only shows which button is marked.
        for (int i = 0; i < 2; i++)
        {
            Input.Current.Press(Key.Down);
            Input.Current.Release(Key.Down);
            game.Tick();
            game.Tick();
        }
        Assert.True(IsHeard());

        static bool IsHeard() =>
            ZP1_AudioManager
                .Instance!.Object.Components.OfType<AudioSource>()
                .Any(static source => source is { Clip: null, IsPlaying: true });
    }

    [Theory]
    [InlineData(PathLevel.kPathLevelPlank, ZP1_AudioManager.Effects.footstepsPlank)]
    [InlineData(PathLevel.kPathLevelCliff, ZP1_AudioManager.Effects.footstepsCliff)]
    public void Steps_of_the_fastest_classic_runner_sound_of_the_ground_below_him(PathLevel level, ZP1_AudioManager.Effects steps)
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        game.Runner.Velocity = game.Runner.Forward * ZP1_CharacterPlayer.MaxRunVelocity;
        game.Run.NearestElement!.SetPathType(PathType.kPathStraightVert, level);
        game.Runner.SetY(level.Height());
        game.Tick();
        var sound = Resources.Load<Sound>("Sound/" + steps);
        Assert.Contains(ZP1_AudioManager.Instance!.Object.Components.OfType<AudioSource>(), source => source.Clip == sound);
    }

    /// <summary>A swipe must not go on with a finger that rests on the glass as the next run begins.</summary>
    [Fact]
    public void A_swipe_at_the_end_of_a_classic_run_does_not_steer_the_next_one()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        var window = Screen.Current.Window;
        Input.Current.Touch(0, new(window.X * 0.2f, window.Y / 2));
        game.Tick();
        game.Run.EndGame(0, autoRestart: false);
        Input.Current.Lift(0, new(window.X * 0.2f, window.Y / 2));
        game.Tick();
        game.Run.RestartGame();
        game.Run.GameStart();
        Input.Current.Touch(0, new(window.X * 0.8f, window.Y / 2));
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        Input.Current.Drag(0, new(window.X * 0.8f, window.Y / 2 + 1));
        Assert.False(game.RunUntil(() => game.Runner.StumbleAfterDelay || game.Runner.IsDead, 1), "he runs into the wall");
    }

    [Fact]
    public void A_classic_runner_does_not_fall_when_his_protection_ends_before_a_step_down()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        var brink = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!.GetPath(PathDirection.kPathDirectionNorth)!;
        brink.SetPathType(PathType.kPathSingleLevelStepDownCapAVert, PathLevel.kPathLevelSanctor);
        brink.GetPath(PathDirection.kPathDirectionNorth)!.SetPathType(PathType.kPathStraightVert, PathLevel.kPathLevelPlank);
        game.Runner.StartInvcibility(60);
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > brink.Position.Z + 5, 10));
        game.Runner.InvincibilityTimeLeft = 0;
        game.Tick();
        game.Tick();
        Assert.Equal((false, 0), (game.Runner.IsDead, game.Runner.Position.Y));
    }

    /// <summary>In a dash the nets over steps rise as fast as he leaps.</summary>
    [Fact]
    public void A_classic_runner_runs_on_after_a_jump_that_ends_at_once()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        Assert.True(game.Runner.Jump());
        game.Runner.GroundHeight += 1.9f;
        game.Tick();
        Assert.False(game.Runner.IsJumping);
        Assert.True(game.Runner.AnimateObject!.IsPlaying("Run"));
    }

    [Fact]
    public void The_classic_lessons_lead_into_a_usual_run()
    {
        using var game = new Game(2, teaches: true).WithPilot();
        string arrows = "";
        game.Run.Lessons.Hinted += way => arrows += way.ToString()["kPathDirection".Length];
        int coins = 0,
            level = 1;
        Assert.True(
            game.RunUntil(
                () =>
                {
                    (coins, level) = (Math.Max(coins, game.Runner.CoinCountTotal), Math.Max(level, game.Runner.BonusLevel));
                    return !game.Run.IsTutorialMode;
                },
                240
            ),
            $"stuck in lesson {game.Run.TutorialID}, {game.Runner.DeathType} on {game.Run.NearestElement?.Type}"
        );
        Assert.False(ClassicLessons.IsWanted);
        // Four corners, three leaps, three slides.
        Assert.Equal("EEWWNNNSSS", arrows);
        Assert.True(level > 1, "the coins of the last lesson do not fill the meter");
        Assert.InRange(game.Runner.Score, 0, 5);
        // What the lessons brought is no record of a run, but it is the player's.
        Assert.Equal((0, 1), (game.Runner.CoinCountTotal, game.Runner.BonusLevel));
        Assert.InRange(ZP1_RecordManager.Instance.Player.coinCount, coins, coins + 5);
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 500, 60), "the run after the lessons ends early");
        Assert.Empty(game.Complaints);
    }

    /// <summary>The hint must not come long before its corner: a player who obeys it at once would run into the wall.</summary>
    [Fact]
    public void A_player_who_follows_each_hint_of_the_classic_lessons_at_once_never_stumbles()
    {
        const int reaction = 24;
        using var game = new Game(2, teaches: true);
        var (wishes, lessons, read) = (new Queue<(int Tick, Key Key)>(), game.Run.Lessons, -1);
        int tick = 0;
        // The words of a lesson are read once, its arrows are followed each time.
        lessons.Hinted += way =>
            Want(
                way == PathDirection.kPathDirectionEast ? Key.Right
                : way == PathDirection.kPathDirectionWest ? Key.Left
                : way == PathDirection.kPathDirectionNorth ? Key.Up
                : Key.Down
            );
        while (game.Run is { TutorialID: < 3, IsGameOver: false } && tick++ < 90 * 60)
        {
            if (lessons.Alpha > 0 && read < game.Run.TutorialID)
                Want(
                    (read = game.Run.TutorialID) switch
                    {
                        0 => Key.Right,
                        1 => Key.Up,
                        _ => Key.Down,
                    }
                );
            var pressed = wishes.TryPeek(out var next) && next.Tick <= tick ? wishes.Dequeue().Key : Key.None;
            if (pressed != Key.None)
                Input.Current.Press(pressed);
            game.Tick();
            Assert.False(game.Runner.IsStumbling, $"stumbled in lesson {game.Run.TutorialID} on {game.Run.NearestElement?.Type}");
            if (pressed != Key.None)
                Input.Current.Release(pressed);
        }
        Assert.Equal(3, game.Run.TutorialID);

        void Want(Key key) => wishes.Enqueue((tick + reaction, key));
    }

    [Fact]
    public void A_classic_run_goes_on_as_it_was_after_the_game_was_closed()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            (float Distance, int Coins, int Score, int? LastTurn, string Road) before;
            using (var game = new Game(4, folder: folder.FullName).WithPilot())
            {
                Assert.True(game.RunUntil(() => game.Run is { DistanceTraveled: > 900, LastTurnPathPiece: not null }, 60));
                ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemAngelWings, 2);
                game.Quit();
                before = State(game);
            }
            using (var game = new Game(99, folder: folder.FullName, starts: false).WithPilot())
            {
                Assert.Equal(before.Road, State(game).Road);
                Assert.Equal(before, State(game));
                Assert.True(game.Run.IsPaused);
                Assert.Equal(2, game.Runner.AngelWingsCount);
                ClassicInterface.Instance!.Pause.HideAll();
                game.Run.Unpause();
                Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > before.Distance + 500, 60), $"died by {game.Runner.DeathType}");
                Assert.True(game.Run.Powers.UseAngelWings());
                Assert.Empty(game.Complaints);
            }
            // The game before ended without a last save, as in a crash.
            using (var game = new Game(5, folder: folder.FullName, starts: false))
            {
                Assert.InRange(game.Run.DistanceTraveled, before.Distance + 300, before.Distance + 520);
                Assert.Equal((true, 1), (game.Runner.HasAngelWings, game.Runner.AngelWingsCount));
                game.Runner.HasAngelWings = false;
                ClassicInterface.Instance!.Pause.HideAll();
                game.Run.Unpause();
                Assert.True(game.RunUntil(() => !game.Run.IsInCountdown, 5));
                game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
                game.Tick();
            }
            using (var game = new Game(6, folder: folder.FullName, starts: false))
                Assert.False(game.Run.IsGameStarted);
        }
        finally
        {
            folder.Delete(recursive: true);
        }

        static (float Distance, int Coins, int Score, int? LastTurn, string Road) State(Game game) =>
            (
                MathF.Round(game.Run.DistanceTraveled),
                game.Runner.CoinCountTotal,
                game.Runner.Score,
                game.Run.LastTurnPathPiece?.TileIndex,
                Road(game.Run.PathRoot!, PathDirection.kPathDirectionNone)
            );

        static string Road(ZP1_PathElement tile, PathDirection from) =>
            $"{tile.Type}{tile.Level}{tile.Obstacles}{tile.Items.Count}({tile.SafteyNet is not null})"
            + string.Concat(
                PathShapes
                    .Sides.Where(s => s != from && tile.GetPath(s) is not null)
                    .Select(s => "," + Road(tile.GetPath(s)!, PathShapes.GetOpposite(s)))
            );
    }

    [Theory]
    [InlineData(Key.A), InlineData(Key.D)]
    public void A_boost_takes_every_classic_corner_for_a_runner_who_leans_to_the_side(Key lean)
    {
        for (int seed = 1; seed <= 4; seed++)
        {
            using var game = new Game(seed).WithPilot();
            Assert.True(
                game.RunUntil(
                    () =>
                    {
                        PathRules.Current.sPathLevel = PathLevel.kPathLevelCliff;
                        return game.Run is { DistanceTraveled: > 300, LastLevel: PathLevel.kPathLevelCliff };
                    },
                    60
                )
            );
            game.Run.Powers.BoostPlayer(750, isMega: false);
            int corners = 0;
            var last = game.Run.LastTurnPathPiece;
            game.RunUntil(
                () =>
                {
                    PathRules.Current.sPathLevel = PathLevel.kPathLevelCliff;
                    Input.Current.Press(lean);
                    if (game.Run.LastTurnPathPiece is { } corner && corner != last)
                        (corners, last) = (corners + 1, corner);
                    return !game.Runner.HasBoost;
                },
                60
            );
            Assert.False(game.Runner.IsDead, $"seed {seed}: {game.Runner.DeathType} after {corners} corners");
            Assert.True(corners > 1, $"seed {seed}: {corners} corners are no trial");
        }
    }

    [Fact]
    public void The_classic_menu_shows_the_runner_from_the_front_after_a_run()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 100, 30));
        game.Run.SnapMainMenu();
        for (int i = 0; i < 60; i++)
            game.Tick();
        Assert.Equal(ZP1_GameCamera.EndLocation, game.Run.MainCamera.Position);
    }

    [Fact]
    public void A_full_coin_meter_of_the_classic_game_pays_points_at_once_and_the_totem_a_moment_later()
    {
        using var game = new Game(6);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Runner.ScoreMultiplier = 3;
        int before = game.Runner.Score;
        game.Runner.AddCoins(ZP1_CharacterPlayer.CoinCountForBonusThreshold);
        Assert.Equal(before + 3 * 500, game.Runner.Score);
        Assert.True(game.RunUntil(() => game.Runner.AccumulatedScore == 0, 2));
        // The road gives a few points, too.
        Assert.InRange(game.Runner.Score, before + 3 * (500 + 100), before + 3 * (500 + 100 + 40));
    }

    [Fact]
    public void Wings_carry_a_fallen_classic_runner_on()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
        game.Runner.StartAngelWings(30, isPermanent: false);
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        Assert.True(game.Run.IsResurrecting);
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 600, 60), $"it dies again by {game.Runner.DeathType}");
        Assert.Equal(1, game.Run.ResurrectionCount);
    }

    /// <summary>Coins on their way to the purse at the end of a run must not fly on in the next one.</summary>
    [Fact]
    public void Coins_that_flew_to_the_purse_at_the_end_of_a_classic_run_are_gone_in_the_next_one()
    {
        using var game = new Game(3).WithPilot();
        var hud = ClassicInterface.Instance!.Hud.Object;
        Assert.True(game.RunUntil(() => game.Runner.CoinCountTotal > 0 && AnyFlies(), 60));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeTree);
        game.RunUntil(static () => false, 1);
        game.Run.RestartGame();
        game.Run.GameStart();
        game.Tick();
        Assert.Equal((true, false), (hud.Active, AnyFlies()));

        bool AnyFlies() => Enumerable.Range(0, 12).Any(i => hud.Find("Coin" + i)!.Active);
    }

    [Fact]
    public void A_classic_runner_who_is_revived_before_a_step_up_runs_over_it()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        var road = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!;
        var step = road.GetPath(PathDirection.kPathDirectionNorth)!;
        road.SetPathType(PathType.kPathStraightVert, PathLevel.kPathLevelPlank);
        step.SetPathType(PathType.kPathSingleLevelStepDownCapBVert, PathLevel.kPathLevelSanctor);
        (game.Run.PathRoot, game.Run.PathRootOrigin) = (road, PathDirection.kPathDirectionSouth);
        game.Runner.IsOverGround = false;
        game.Runner.StartAngelWings(30, isPermanent: false);
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        Assert.Equal(road.Position.Z, game.Runner.Position.Z);
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > step.Position.Z, 15), $"he dies again by {game.Runner.DeathType}");
        Assert.Equal(0, game.Runner.Position.Y);
    }

    [Fact]
    public void A_classic_runner_who_just_reaches_the_far_edge_of_a_gap_stands_on_the_road()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        (game.Runner.IsFalling, game.Runner.StumbleKillTimer, game.Runner.Velocity.Y) = (true, 20, -70);
        game.Runner.SetY(game.Runner.GroundHeight - 5.5f);
        game.Tick();
        Assert.Equal((true, 0), (game.Runner.IsStumbling, game.Runner.Position.Y));
    }

    /// <summary>The camera is still on its way to the runner, or he is dead and the player is asked whether to run on.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_classic_run_counts_down_after_a_pause_only_when_its_runner_stands_ready(bool hasWings)
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
        if (hasWings)
            game.Runner.StartAngelWings(30, isPermanent: false);
        else
            ClassicVip.Add(7);
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.RunUntil(static () => false, 0.3f);
        Assert.True(game.Run.Hold());
        Assert.False(ClassicInterface.Instance!.IsAsking);
        ClassicInterface.Instance.Pause.HideAll();
        game.Run.Unpause();
        game.Tick();
        game.Tick();
        Assert.Equal((0, !hasWings), (game.Run.Revival.Count, ClassicInterface.Instance.IsAsking));
        Assert.Contains(game.Runner.AnimateObject!.States, static state => state is { IsPlaying: true, Speed: > 0 });
        if (!hasWings)
            Answer();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 400, 30));
    }

    /// <summary>Agrees to what the game asks.</summary>
    static void Answer()
    {
        var dialog = ZP1_GameController.SharedInstance!.Object.Get<ZPUIManager>()!.Find<UIDialogWidget>();
        Assert.True(dialog.IsShown);
        dialog.ProcessButtonClick(
            dialog.Object.Find("RightButton") is null ? UIDialogWidget.DialogChoice.CenterButton : UIDialogWidget.DialogChoice.RightButton
        );
    }

    [Fact]
    public void Options_of_the_classic_game_are_saved_as_soon_as_they_are_set()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new Game(6, folder: folder, starts: false))
        {
            var sliders = ClassicInterface.Instance!.Options.Object.AllBelow<Slider>().ToList();
            foreach (var slider in sliders)
                slider.Value = 0.2f;
            sliders[0].Finished!();
            for (int i = 0; i < 30; i++)
                game.Tick();
            GameProfile.SharedInstance.Keeper!.Finish();
        }
        // The game before ended without a last save, as in a crash.
        using (new Game(6, folder: folder, starts: false))
            Assert.Equal(
                (0.2f, 0.2f, 0.2f),
                (ZP1_AudioManager.Instance!.SoundVolume, ZP1_AudioManager.Instance.MusicVolume, ZP1_TouchInput.Instance!.Sensitivity)
            );
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_key_P_pauses_a_classic_run_and_lets_it_go_on()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 50, 30));
        foreach (bool isPaused in (bool[])[true, false])
        {
            Input.Current.Press(Key.P);
            Input.Current.Release(Key.P);
            game.Tick();
            game.Tick();
            Assert.Equal(isPaused, game.Run.IsPaused);
        }
    }

    [Fact]
    public void A_vip_of_the_classic_game_may_run_on_three_times_a_day()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
        ClassicVip.Add(7);
        for (int left = 3; left > 0; left--)
        {
            Assert.Equal(left, ClassicVip.RevivalsLeft);
            game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
            // The player asked for a pause at the same moment: the question whether to run on comes first.
            Input.Current.Press(Key.P);
            for (int i = 0; i < 100; i++)
                game.Tick();
            Input.Current.Release(Key.P);
            Assert.False(game.Run.IsGameOver);
            Answer();
            game.Tick();
            // The camera is behind the runner again, and not still where his end was seen.
            Assert.Equal(ZP1_GameCamera.RunView.Height, game.Run.MainCamera.Position.Y - game.Runner.GroundHeight, 1f);
            Assert.True(game.RunUntil(() => !game.Run.IsResurrecting && !game.Run.IsInCountdown, 10));
        }
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        Assert.True(game.Run.IsGameOver);
    }

    [Fact]
    public void A_classic_run_that_a_time_limit_for_minors_ends_keeps_its_coins_and_says_why_it_ended()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Runner.CoinCountTotal > 5, 60));
        int coins = game.Runner.CoinCountTotal;
        ConfigData.Latest<PublisherConfigData>().RealName = new() { Limit = ShiMingListenerType.POLICY_NO_AUTH_PLAYTIMELIMIT };
        RealNameVerificationManager.Instance.Ask();
        for (int i = 0; i < 5; i++)
            game.Tick();
        Assert.Equal((true, false), (game.Run.IsPaused, game.Run.IsGameOver));
        Answer();
        Assert.True(game.Run.IsGameOver);
        Assert.Equal(coins, ZP1_RecordManager.Instance.Player.coinCount);
        // The runner has hit nothing, so the results only say that the run is over.
        Assert.Contains(ClassicInterface.Instance!.Results.Object.AllBelow<Label>(), static label => label.Text == "这次先跑到这里。");
    }

    [Fact]
    public void A_kept_classic_run_waits_until_the_time_limit_for_minors_lets_its_player_go_on_and_then_has_music()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using (var game = new Game(6, folder: folder.FullName).WithPilot())
            {
                Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
                PlayTime.Instance.DayLimit = 1;
                PlayTime.Instance.Add(2);
                game.Quit();
            }
            using (var game = new Game(7, folder: folder.FullName, starts: false))
            {
                var ui = ClassicInterface.Instance!;
                Assert.False(game.Run.IsGameStarted);
                PlayTime.Instance.DayLimit = -1;
                Assert.True(game.RunUntil(() => ui.Menu.IsShown, 10));
                ui.Menu.Object.Find("Play")!.Get<Button>()!.Press();
                game.Tick();
                Assert.Same(ui.Pause, ui.Foremost);
                Assert.InRange(game.Run.DistanceTraveled, 150, 152);
                ui.Pause.Object.Find("Resume")!.Get<Button>()!.Press();
                var music = AudioSource.All.Single(static source => source.Group == SoundGroup.Music);
                Assert.Equal((true, Resources.Load<Sound>("Music/classicRun")), (music.IsPlaying, music.Clip));
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void A_kept_classic_run_goes_on_for_the_account_that_began_it_only()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new Game(6, folder: folder).WithPilot())
        {
            Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
            LeaveTo("77", game);
        }
        using (var game = new Game(7, folder: folder, starts: false))
        {
            Assert.False(game.Run.IsGameStarted);
            LeaveTo("", game);
        }
        using (var game = new Game(8, folder: folder, starts: false))
            Assert.InRange(game.Run.DistanceTraveled, 150, 152);
        Directory.Delete(folder, recursive: true);

        static void LeaveTo(string player, Game game)
        {
            World.Current.Settings.Set("PublisherUser", player);
            World.Current.Settings.Save();
            game.Quit();
        }
    }

    /// <summary>Its way from the gate is long, and has nothing new to show.</summary>
    [Fact]
    public void A_runner_who_misses_the_first_corner_of_the_classic_lessons_is_put_back_close_to_it()
    {
        using var game = new Game(6, teaches: true);
        game.RunUntil(static () => false, 60);
        Assert.Equal((0, true), (game.Run.TutorialID, game.Run.IsGameOver));
        while (game.Run.IsGameOver)
            game.Tick();
        Assert.False(game.Run.IsIntroScene);
        int ticks = 0;
        for (; game.Run.PathRoot!.GetPathElementIfPointOverTurn(game.Runner.GetPosition2D(), 10) is null; ticks++)
            game.Tick();
        Assert.InRange(ticks / 60f, 0.5f, 4);
    }

    [Fact]
    public void A_repeated_classic_lesson_waits_while_the_window_has_no_focus()
    {
        using var game = new Game(6, teaches: true);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        World.Current.SetFocus(false);
        for (int i = 0; i < 300; i++)
            game.Tick();
        Assert.Equal((true, true, false), (game.Run.IsGameStarted, game.Run.IsPaused, game.Run.IsGameOver));
        Assert.True(ClassicInterface.Instance!.Pause.IsShown);
    }

    [Fact]
    public void A_time_limit_that_ends_a_classic_lesson_does_not_count_as_a_run()
    {
        using var game = new Game(6, teaches: true);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        ConfigData.Latest<PublisherConfigData>().RealName = new() { Limit = ShiMingListenerType.POLICY_NO_AUTH_PLAYTIMELIMIT };
        RealNameVerificationManager.Instance.Ask();
        for (int i = 0; i < 5; i++)
            game.Tick();
        Answer();
        Assert.Equal((false, 0), (game.Run.IsGameStarted, ZP1_RecordManager.Instance.Player.lifetimePlays));
    }

    [Fact]
    public void A_second_boost_of_the_classic_game_protects_until_the_runner_has_slowed_down()
    {
        using var game = new Game(1).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
        game.Run.Powers.BoostPlayer(100, isMega: false);
        Assert.True(game.RunUntil(() => game.Runner.InvincibilityTimeLeft < 0.2f, 20));
        game.Run.Powers.BoostPlayer(250, isMega: false);
        Assert.True(game.RunUntil(() => !game.Runner.HasInvincibility, 20));
        Assert.InRange(game.Runner.GetRunVelocity(), 1, ZP1_CharacterPlayer.MaxRunVelocity);
    }

    [Fact]
    public void A_key_during_the_countdown_does_not_turn_the_classic_runner_into_a_wall()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        game.Run.Pause();
        game.Run.Unpause();
        Input.Current.Press(Key.Left);
        Assert.True(game.RunUntil(() => !game.Run.IsInCountdown, 5));
        Assert.False(game.RunUntil(() => game.Runner is { IsDead: true } or { IsStumbling: true }, 1));
    }

    [Fact]
    public void A_turn_asked_for_before_a_pause_or_in_its_countdown_takes_the_next_classic_corner()
    {
        foreach (bool before in (bool[])[true, false])
        {
            using var game = new Game(3);
            Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
            PathRules.Current.sMinSpaceBetweenObstacles = 10000;
            var corner = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!;
            corner.Prune(PathDirection.kPathDirectionSouth);
            corner.SetPathType(PathType.kPathTurnB, PathLevel.kPathLevelSanctor);
            corner.AddRandomPath(10, PathDirection.kPathDirectionSouth);
            Assert.True(game.RunUntil(() => corner.Position.Z - game.Runner.Position.Z < 20, 5));
            if (before)
                Input.Current.Press(Key.Right);
            game.Tick();
            Assert.True(game.Run.Hold());
            game.RunUntil(static () => false, 2);
            ClassicInterface.Instance!.Pause.HideAll();
            game.Run.Unpause();
            game.Tick();
            if (!before)
                Input.Current.Press(Key.Right);
            Assert.True(game.RunUntil(() => game.Runner.Position.X > 60, 8), $"he dies by {game.Runner.DeathType}");
        }
    }

    [Theory]
    [InlineData(0.5f), InlineData(1)]
    public void A_swipe_in_time_takes_a_classic_corner_at_any_sensitivity(float sensitivity)
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Run.GameInput.Sensitivity = sensitivity;
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        var corner = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!.GetPath(PathDirection.kPathDirectionNorth)!;
        corner.Prune(PathDirection.kPathDirectionSouth);
        corner.SetPathType(PathType.kPathTurnB, PathLevel.kPathLevelSanctor);
        corner.AddRandomPath(10, PathDirection.kPathDirectionSouth);
        Assert.True(game.RunUntil(() => corner.Position.Z - game.Runner.Position.Z < 60, 5));
        var middle = Screen.Current.Window / 2;
        Input.Current.Touch(0, middle);
        game.Tick();
        Input.Current.Drag(0, middle + new Vector2(middle.X / 2, 0));
        Assert.True(game.RunUntil(() => game.Runner.IsStumbling || game.Runner.Position.X > 60, 5), $"he dies by {game.Runner.DeathType}");
        Assert.False(game.Runner.IsStumbling);
    }

    /// <summary>The same buttons as in the main game.</summary>
    [Theory]
    [InlineData(Key.PadUp), InlineData(Key.LeftShoulder), InlineData(Key.PadDown)]
    public void A_game_controller_makes_the_classic_runner_jump_slide_and_use_wings(Key button)
    {
        using var game = new Game(3, starts: false);
        ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemAngelWings, 1);
        game.Run.GameStart();
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        Input.Current.Press(button);
        game.Tick();
        game.Tick();
        Assert.Equal(
            (button == Key.PadUp, button == Key.LeftShoulder, button == Key.PadDown),
            (game.Runner.IsJumping, game.Runner.IsSliding, game.Runner.HasAngelWings)
        );
    }

    [Fact]
    public void Results_of_the_classic_game_are_out_of_sight_before_they_slide_in_on_a_tall_window()
    {
        using var game = new Game(3);
        Screen.Current.Fit(360, 1000);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        game.Tick();
        var lowest = ClassicInterface.Instance!.Results.Object.AllBelow<Widget>().Min(static widget => widget.Object.Position.Y);
        Assert.True(lowest > Screen.Current.Size.Y / 2, $"something hangs down to {lowest}");
    }

    [Fact]
    public void A_coin_above_the_classic_road_vanishes_only_when_the_runner_has_passed_it()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        var tile = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!;
        var coin = ZP1_BonusItem.Instantiate(ClassicItem.kBonusItemCoin, tile)!;
        coin.Position = tile.Position + new Vector3(0, 20, 0);
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > tile.Position.Z - 5, 5));
        Assert.True(coin.Object.Active);
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > tile.Position.Z + 5, 5));
        Assert.False(coin.Object.Active);
    }

    [Fact]
    public void The_classic_store_can_keep_a_fully_upgraded_power_off_the_road()
    {
        using var game = new Game(1, starts: false);
        var records = ZP1_RecordManager.Instance;
        records.GetItem(StoreItemType.kStoreItemVacuum, 6);
        // A gift may hold more uses than a thing has levels.
        records.GetItem(StoreItemType.kStoreItemBoost, 9);
        records.Switch(StoreItemType.kStoreItemVacuum);
        game.Run.GameStart();
        Assert.Equal((0, true), (PathRules.Current.sProbabilityVacuum, PathRules.Current.sProbabilityBoost > 0));
        records.Switch(StoreItemType.kStoreItemVacuum);
        game.Run.RestartGame();
        Assert.True(PathRules.Current.sProbabilityVacuum > 0);
    }

    [Fact]
    public void The_runner_chosen_in_the_classic_store_stands_behind_the_menu()
    {
        using var game = new Game(1, starts: false);
        var ui = ClassicInterface.Instance!;
        ui.Menu.Show();
        ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemPlayerConquistador, 1);
        ui.Menu.Object.Find("商店")!.Get<Button>()!.Press();
        ui.Store.Object.Find("老船长")!.Find("Buy")!.Get<Button>()!.Press();
        ui.Store.ReturnMenu();
        Assert.Equal(5, game.Runner.ActiveCharacterId);
        Assert.True(game.Runner.AnimateObject!.IsPlaying("Idle"));
    }

    /// <summary>The copy of another device comes in the middle of a run, and its player leaves after it.</summary>
    [Fact]
    public void Coins_of_a_classic_run_are_saved_while_the_player_still_has_to_choose_between_two_saves()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        int coins;
        using (var game = new Game(6, folder: folder).WithPilot())
        {
            Assert.True(game.RunUntil(() => game.Runner.CoinCountTotal > 5, 60));
            coins = game.Runner.CoinCountTotal;
            string theirs = GameProfile.SharedInstance.GetCloudString(),
                server = Directory.CreateDirectory(Path.Combine(folder, "server", "backup")).FullName;
            Dict copy = new() { ["vid"] = 900, ["data"] = CGZipUtil.GZipCompressString(theirs) };
            File.WriteAllText(Path.Combine(server, "getBackData"), Json.Write(new Dict { ["code"] = 0, ["data"] = copy }));
            World.Current.Settings.Set("PublisherURL", Path.Combine(folder, "server"));
            RecordManager.Instance.SendSave(theirs);
            Assert.True(game.RunUntil(static () => !RecordManager.Instance.CloudSaveEventInfo.Waiting, 5));
            game.Run.EndGame(0, autoRestart: false);
            game.Quit();
        }
        using (new Game(6, folder: folder, starts: false))
            Assert.InRange(ZP1_RecordManager.Instance.Player.coinCount, coins, coins + 3);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Results_of_the_classic_game_name_achievements_as_their_list_does()
    {
        using var game = new Game(3);
        game.Runner.Score = 30_000;
        game.Run.EndGame(0, autoRestart: false);
        Assert.NotEmpty(game.Run.AwardedAchievements);
        Assert.Empty(game.Run.AwardedAchievements.Except(ClassicAchievements.All.Select(static a => a.Text)));
    }

    [Fact]
    public void Each_line_of_the_classic_news_pays_each_player_once()
    {
        using var game = new Game(1, starts: false);
        var records = ZP1_RecordManager.Instance;
        var menu = ClassicInterface.Instance!.Menu;
        menu.ShowAll();
        string hash = records.GetHash(),
            number = GameProfile.GetActiveUserData().GetHash();
        string news =
            $"\uFEFF4;AWARD;{number};100\r\n// news\n5;AWARD;{hash.ToUpperInvariant()};200\n3;AWARD;{hash};1000\nx;AWARD;{hash};1000\n6;AWARD;{hash};-5\n7;AWARD;somebody else;50\n8;PROMO;yes;too short\n8;PROMO;yes;Title;Text;Go;Later;https://example.org;100";
        ClassicPromotion.CheckForNewInstructions(news);
        Assert.Equal((300, 8), (records.Player.coinCount, records.Player.Instruction));
        ClassicPromotion.CheckForNewInstructions(news);
        Assert.Equal(300, records.Player.coinCount);
        game.RunUntil(static () => false, 1.1f);
        Assert.Equal(3, menu.Object.Find("商店")!.Get<MenuButton>()!.News);
        // The gift is told first, then the promotion; its coins come with a visit.
        Uri? visited = null;
        World.Current.Browse = page => visited = page;
        for (int i = 0; i < 2; i++)
            Answer();
        Assert.Equal(("https://example.org/", 400), (visited?.ToString(), records.Player.coinCount));
    }

    [Fact]
    public void Classic_news_that_shorten_their_own_interval_are_not_fetched_again_at_once()
    {
        string file = Path.GetTempFileName();
        try
        {
            using var game = new Game(1, starts: false);
            var player = ZP1_RecordManager.Instance.Player;
            ClassicInterface.Instance!.Menu.ShowAll();
            var settings = World.Current.Settings;
            settings.Set("ClassicPromoURL", file);
            settings.Set("ZP NextPromoCheck", Time.LocalNow.AddHours(-1).ToBinary().ToString());
            Look("1;NEXT;12");
            Assert.Equal(1, player.Instruction);
            Look("2;NEXT;12");
            Assert.Equal(1, player.Instruction);

            void Look(string news)
            {
                File.WriteAllText(file, news);
                ClassicPromotion.Begin();
                for (int i = 0; i < 100 && player.Instruction < news[0] - '0'; i++)
                {
                    Thread.Sleep(2);
                    game.Tick();
                }
            }
        }
        finally
        {
            File.Delete(file);
        }
    }

    [Fact]
    public void A_gift_code_in_the_classic_game_says_that_its_coins_go_to_the_main_game()
    {
        using var game = new Game(1, starts: false);
        Goods.Give([new() { Type = RewardType.Coins, Value = 500 }], "code");
        Assert.Equal(0, ZP1_RecordManager.Instance.Player.coinCount);
        var told = game.Run.Object.Get<ZPUIManager>()!.Find<GainDialog>();
        Assert.Contains(told.Object.AllBelow<Label>(), static label => label.Text.Contains("主游戏"));
    }
}
