/*
 * Watches classic runs tick by tick and measures what the player would see or hear: camera,
 * runner, pack, road, scenery, lights and steps. Most tests bring a run to a certain moment with
 * RunUntil, often steered by a pilot, force an event such as Kill or StartVacuum, and then compare
 * values between ticks. Two scales meet here: the Position of a ZP1_MovingObject counts in road
 * units, while that of its Object counts in metres, and UnitsPerMetre leads from one to the other.
 * Mixing them up makes the limits meaningless. The seed fixes the road, so limits and waiting
 * times belong to it.
 */
using Studio;
using Zephyrine;
using static Zephyrine.ObstacleType;

namespace Content.Tests;

/// <summary>What the camera of the classic game sees, and what is heard.</summary>
public sealed class ClassicPictureTests : ClassicKit
{
    /// <summary>Some shapes come so rarely that no run may meet them.</summary>
    [Fact]
    public void Every_shape_of_the_classic_road_has_a_model()
    {
        using var game = new Game(1, starts: false);
        // Loads the models of the road in one go, whether a run would need them or not. What
        // cannot be found shows up in Complaints.
        ZP1_PathElement.WarmResources();
        Assert.Empty(game.Complaints);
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
        // The hips are measured against the runner's own object, so the height of a leap does not
        // count, only how far the pose changes.
        var hips = game.Runner.CharacterModel!.Find("Bone Pelvis")!;
        var (lastTilt, lastHips) = (Tilt(), Hips());
        game.RunUntil(
            () =>
            {
                leaps |= game.Runner.IsJumping;
                slides |= game.Run.MainCamera.NeedsToDuckCamera;
                // The largest change from one tick to the next is kept, not the range over the
                // run. A tilt may grow slowly to any angle, but 4.5 degrees within one tick is a
                // nod.
                nod = MathF.Max(nod, MathF.Abs(Tilt() - lastTilt));
                rise = MathF.Max(rise, MathF.Abs(Hips() - lastHips));
                (lastTilt, lastHips) = (Tilt(), Hips());
                return game.Run.DistanceTraveled > 1500;
            },
            90
        );
        // Without a leap and a slide on the way, the two limits below would prove nothing.
        Assert.True(leaps && slides);
        Assert.InRange(nod, 0, 4.5f);
        Assert.InRange(rise, 0, 0.2f);

        // For a direction of length 1, Y is the sine of its angle to the ground: 0.5 gives 30
        // degrees.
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
        // Both powers start together with the same time, so VacuumTimeLeft can serve as the clock
        // for the shield as well.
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
                // Counts the changes from dark to bright: dark, bright, bright, dark, bright gives
                // 2. A light that already shines at the first look counts as one, since shone
                // starts as false.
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
        // Waits for a moment in which the light is off and the safety net is faint as well, so
        // that the pause falls exactly between two blinks.
        Assert.True(
            game.RunUntil(() => game.Runner.VacuumTimeLeft < 2 && light.Scale.X == 0 && PathRules.Current.SafetyNetAlpha < 0.9f, 2)
        );
        game.Run.Pause();
        game.Tick();
        Assert.Equal(1, light.Scale.X);
        game.Run.Unpause();
        game.Tick();
        // The blinking must not start again in the first tick after Unpause, when the run is still
        // being counted down.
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
        // Shows that the arm moves at all; otherwise a limb without animation would pass as frozen
        // below.
        Assert.True(Moves(arm));
        game.Run.Pause();
        Assert.False(Moves(arm));
        game.Run.Unpause();
        Assert.True(Moves(arm));
        // The run is paused and left for the menu without Unpause, so the menu itself has to set
        // the animation going again.
        game.Run.Pause();
        game.Run.SnapMainMenu();
        Assert.True(Moves(game.Runner.CharacterModel!.Find("Bone Head")!));

        bool Moves(SceneObject limb)
        {
            // One tick passes before the first look, so that a pause or its end has taken effect
            // and a last movement is not counted.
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
        // Gives the boost a second to get the camera shaking before the pause.
        game.RunUntil(static () => false, 1);
        game.Run.Pause();
        // The camera may still come up to its runner.
        for (int i = 0; i < 60; i++)
            game.Tick();
        var place = game.Run.MainCamera.Position;
        for (int i = 0; i < 10; i++)
        {
            // Each picture is compared with the same place, not with the one before, so a slow
            // drift would be found as well as a tremble.
            game.Tick();
            Assert.Equal(0, Vector3.Distance(place, game.Run.MainCamera.Position), 0.01f);
        }
    }

    /// <summary>The runner moves his arms and legs, instead of only bobbing up and down.</summary>
    [Fact]
    public void A_classic_runner_who_falls_into_the_river_moves_his_arms_and_legs()
    {
        using var game = new Game(1);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 10));
        // Puts him below the road as if he had run off its edge. The tick after it has to notice
        // the depth and make it a death by falling.
        game.Runner.IsFalling = true;
        game.Runner.SetY(-40);
        game.Tick();
        Assert.Equal(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall, game.Runner.DeathType);
        for (int i = 0; i < 40; i++)
            game.Tick();
        // The time of the animation must have moved on during the 40 ticks. A state that is chosen
        // but stands still would stay at 0.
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
        // Beside the road and far below it: 14 to the right of the middle and 25 behind or 20
        // ahead of the middle of the tile. The first case brings the tile behind him into view,
        // the second the end of a step.
        runner.Position = (tile.Position + runner.Forward * ahead + runner.Right * 14) with { Y = -40 };
        var rock = ZP1_SceneryManager
            .Instance!.Object.AllBelow<ZP1_SceneryElement>()
            .First(static e => e.Type == SceneryType.kSceneryTypeRock);
        // Some existing rock is moved between him and the camera: 2 m behind him and a little to
        // the right. The next tick must take it away.
        rock.Object.Position = (runner.Object.Position + runner.Object.Right * 1.2f - runner.Object.Forward * 2) with { Y = 0 };
        game.Tick();
        Assert.False(rock.Object.Active);
        var body = runner.CharacterModel!.Position * ZP1_MovingObject.UnitsPerMetre;
        // Twelve points on the camera's side of him, up to 30 units back and 10 to either side. If
        // one of them were on the road, its wall could stand in the picture.
        foreach (int back in (int[])[0, 10, 20, 30])
        foreach (int aside in (int[])[-10, 0, 10])
        {
            var at = ZP1_MovingObject.Flat(body - runner.Forward * back + runner.Right * aside);
            Assert.False(tile.IsRoad(at), $"road {back} back, {aside} aside");
        }
        // Shores of the neighbouring tiles, up to one Grid away, can reach into the picture too,
        // so checking his own tile would not be enough.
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
                // What is new is judged by where it stands now, and what has gone by where it was
                // last seen, because its own Position may have changed since.
                var now = Shown();
                // At a turn the whole view swings round, so the game may swap road and trees in
                // that tick without being caught.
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
                // There is no goal to reach: the run is simply watched for its 40 seconds.
                return false;
            },
            40
        );
        // Makes sure that the run did come past many corners and did not end early.
        Assert.True(turns > 100);

        static Dictionary<SceneObject, Vector3> Shown() =>
            ZP1_GameController
                .SharedInstance!.Object.AllBelow<ZP1_PathElement>()
                .Select(static tile => tile.Object)
                .Concat(ZP1_SceneryManager.Instance!.Object.AllBelow<ZP1_SceneryElement>().Select(static element => element.Object))
                .Where(static thing => thing.Active)
                .ToDictionary(static thing => thing, static thing => thing.Position);

        // The view is a wedge along the runner's way, from 5 to 35 m before the camera. It widens
        // with distance: 20 m ahead it reaches 7 m to either side.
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
        // Reach gives the largest value of far among corners and edge middles of the triangles
        // between 0.5 and 4.8 m high. Shores keep their direction, so their distance from the
        // middle line counts: a leaf at X = 0.5 gives -0.5, more than -0.7, and is reported. The
        // others may be turned any way on the next square, 5 m off, so they must stay within 4.3 m
        // of their own middle. A mesh with nothing at that height gives the lowest number and
        // passes.
        string[] hang =
        [
            .. shores.Where(static mesh => Reach(mesh, static at => -MathF.Abs(at.X)) > -eye).Select(static mesh => mesh.Name),
            .. others
                .Distinct()
                .Where(static mesh => Reach(mesh, static at => ZP1_MovingObject.Flat(at).Length()) > nextSquare - eye)
                .Select(static mesh => mesh.Name),
        ];
        // A missing shore or plant would be noted here, and its absence must not be taken for a
        // free view.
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
        // For each sight, the metres run when it last came near. It is emptied for each seed,
        // while the names, the count and the whole way are added up over the three runs.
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
                    // The way is measured on the flat, so leaps and steps do not lengthen it.
                    metres += Vector3.Distance(here with { Y = 0 }, last with { Y = 0 });
                    last = here;
                    var before = beside;
                    beside = [.. ZP1_SceneryManager.Instance!.SightsNear(here)];
                    // Only sights that were not near one tick ago are looked at, so one that stays
                    // beside him is not counted again and again.
                    foreach (var sight in beside.Except(before))
                    {
                        // A sight last noted at 100 m may turn up again at 130 m: that is the same
                        // meeting, as he bends round it. At 300 m it has come back too soon and
                        // the test fails; at 550 m it counts as a new one.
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
        // The mean way between two sights. Without a single sight the division gives infinity,
        // which lies outside the range as well.
        Assert.InRange(all / count, 25, 60);
        Assert.True(names.Count >= 15, $"only {names.Count} different sights in {all:0} m");

        // What lies under the bridges is in nobody's way.
        static bool StandsOnRoad(SceneObject sight, ZP1_PathElement road) =>
            sight
                .Get<MeshRenderer>()!
                .Mesh!.Positions.Where(static corner => corner.Y > -2)
                .Any(corner => road.IsRoad(ZP1_MovingObject.Flat(sight.ToWorld(corner)) * ZP1_MovingObject.UnitsPerMetre));
    }

    /// <summary>Neither the edge of the road nor the thing that he hit may hide what becomes of the runner.</summary>
    [Fact]
    public void The_camera_sees_a_classic_runner_until_the_end_of_his_fall_at_a_missed_corner_or_step()
    {
        const int pictures = 20;
        for (int seed = 1; seed <= 14; seed++)
        {
            using var game = new Game(seed).WithPilot();
            // Each seed dies elsewhere, from 60 on for the first to 840 for the last, so that
            // different grounds, corners and steps are met.
            Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 60 * seed && IsBefore(game), 120));
            // Without the pilot nobody turns or jumps any more, and he misses the corner or step
            // that IsBefore has found.
            World.Current.Roots.First(static root => root.Name == "pilot").Destroy();
            game.RunUntil(() => game.Runner.IsDead, 20);
            int hidden = 0;
            for (int i = 0; i < pictures; i++)
            {
                for (int tick = 0; tick < 3; tick++)
                    game.Tick();
                hidden += IsHidden(game) ? 1 : 0;
            }
            // The division is between whole numbers, so 6 of the 20 pictures may hide him and 7
            // are too many.
            Assert.True(hidden <= pictures / 3, $"seed {seed}, {game.Runner.DeathType}: {hidden} of {pictures} pictures do not show him");
        }

        static bool IsBefore(Game game)
        {
            var way = PathShapes.GetOpposite(game.Runner.Facing);
            // The tile under him must be free, so that no obstacle there kills him first. The next
            // one must be a turn, or the one after it must lie higher. Where the road is not laid
            // that far the comparison with null is false, and the wait goes on. A corner already
            // taken is left out.
            return game.Run.NearestElement is { HasObstacles: false } tile
                && tile.GetPathForward(way) is { } next
                && next != game.Run.LastTurnPathPiece
                && (next.Type.IsTurn() || next.GetPathForward(way)?.GetPathHeight() > next.GetPathHeight());
        }
        static bool IsHidden(Game game)
        {
            // The colliders are brought up to date for each picture, since tiles and plants may
            // have got another mesh or come into use since the last one.
            foreach (var renderer in MeshRenderer.All.ToArray())
                if (renderer.Object.Above<ZP1_PathElement>() is not null || renderer.Object.Above<ZP1_SceneryElement>() is not null)
                    renderer.Object.GetOrAdd<MeshCollider>().Mesh = renderer.Mesh;
            var eye = game.Run.MainCamera.Object.Position;
            var way = game.Runner.CharacterModel!.Find("Bone Head")!.Position - eye;
            // The ray ends 0.3 m before the head, so that something right at his head does not
            // count as standing in the way.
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
            // The beast may come quickly, but not by a jump from one place to another: at most 8
            // units in a tick.
            Assert.InRange(Vector3.Distance(before, first.Position), 0, 8);
        }
        Assert.InRange(Vector3.Distance(game.Runner.Position, first.Position), 0, 5);
        // It must face the other way than the runner does. Two opposite directions give -1, and
        // -0.99 allows about 8 degrees.
        Assert.True(Vector3.Dot(first.Object.Forward, game.Runner.Forward) < -0.99f, "it does not show what it has caught");
    }

    /// <summary>The backs of the beasts must not rise between the runner and the camera.</summary>
    [Fact]
    public void The_pack_never_stands_between_the_camera_and_a_classic_runner_who_hit_an_obstacle()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        (PathRules.Current.sMinSpaceBetweenObstacles, game.Runner.StumbleKillTimer) = (10000, 20);
        // A first stumble does not kill him but brings the pack up close, which is where it could
        // get into the picture.
        game.Runner.Stumble();
        Assert.False(game.RunUntil(() => game.Runner.IsDead, 1));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeTree);
        for (int i = 0; i < 60; i++)
        {
            game.Tick();
            var eye = game.Run.MainCamera.Position;
            // A negative product means that the beast is behind the camera, seen along the
            // runner's way. The first 11 ticks are left out, to give the pack time to fall back.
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
        // He must really be in the air when he dies, and he never lands in this run. The next run
        // starts him on the ground, which must not be taken for that landing.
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
        // He is caught well past the middle of his tile, so the wings have to carry him back a
        // good way and the camera has to follow.
        Assert.True(game.RunUntil(() => game.Run.PathRoot is { } tile && game.Runner.Position.Z > tile.Position.Z + 22, 5));
        game.Runner.StartAngelWings(30, isPermanent: false);
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeEaten);
        for (int i = 0; i < 100; i++)
        {
            game.Tick();
            // Checked in each tick of the flight, since a camera that falls behind or rushes in
            // for a moment would be missed by a look at the end.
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
            // Put at the very edge, in road units, once on each side. The limit below is in
            // metres, on the body and not on the runner's own place.
            game.Runner.Position = game.Runner.Position with { X = side * 9.5f };
            game.Runner.Kill(death);
            for (int i = 0; i < 60; i++)
            {
                game.Tick();
                // The first half second or so is left free, as he is still falling and being moved
                // towards the middle.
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
        // If the whole pack were hidden, the check below would pass without showing anything; the
        // beast that holds him has to be there.
        Assert.True(game.Run.Enemies[0].Object.Active);
        Assert.All(game.Run.Enemies, enemy => Assert.True(IsAtRoad(enemy) || !enemy.Object.Active));

        // Asks only the tile under the runner and leaves height out, so it is false over a gap in
        // it even while he is above.
        bool IsAtRoad(ZP1_MovingObject who) => game.Run.PathRoot!.IsRoad(who.GetPosition2D());
    }

    /// <summary>The picture must not show nothing but water for half a second.</summary>
    [Fact]
    public void The_camera_turns_to_the_classic_runner_soon_after_wings_carry_him_round_a_missed_corner()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        // Nobody steers him, so he runs past the first corner and falls. The wings come only now,
        // when the camera already looks after him.
        Assert.True(game.RunUntil(() => game.Runner.IsFalling, 30));
        game.Runner.StartAngelWings(30, isPermanent: false);
        Assert.True(game.RunUntil(() => game.Run.IsResurrecting, 3));
        Assert.True(game.RunUntil(IsSeen, 0.35f));

        bool IsSeen()
        {
            var eye = game.Run.MainCamera.Object;
            // The product is the cosine of the angle between the view and the way to him; 0.87 is
            // about 30 degrees to either side of the middle.
            return Vector3.Dot(Vector3.Normalize(game.Runner.Object.Position - eye.Position), eye.Forward) > 0.87f;
        }
    }

    [Fact]
    public void A_classic_run_leaves_hardly_any_garbage()
    {
        using var game = new Game(1).WithPilot();
        // The long way beforehand lets pools and lists grow to their size, so that only what a run
        // leaves again and again is measured.
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 1500, 200));
        // Now and then a new number has to be written: half of all ticks leave nothing.
        const int ticks = 600;
        long usual = Garbage.Settle(() =>
        {
            long[] left = new long[ticks];
            for (int i = 0; i < ticks; i++)
            {
                // Counts what this thread alone allocates, so work on other threads does not
                // disturb the result. The array for the results is made before the first reading.
                long before = GC.GetAllocatedBytesForCurrentThread();
                game.Tick();
                left[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            }
            Array.Sort(left);
            // The middle of the sorted values: if it is 0, at least 301 of the 600 ticks have left
            // nothing, however much a few others needed.
            return left[ticks / 2];
        });
        Assert.Equal(0, usual);
    }

    [Theory]
    [InlineData(PathLevel.kPathLevelPlank, ZP1_AudioManager.Effects.footstepsPlank)]
    [InlineData(PathLevel.kPathLevelCliff, ZP1_AudioManager.Effects.footstepsCliff)]
    public void Steps_of_the_fastest_classic_runner_sound_of_the_ground_below_him(PathLevel level, ZP1_AudioManager.Effects steps)
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        game.Runner.Velocity = game.Runner.Forward * ZP1_CharacterPlayer.MaxRunVelocity;
        // The ground is changed under his feet. His height must follow it in the next step, or he
        // would hang above it or stand below it and make no steps.
        game.Run.NearestElement!.SetPathType(PathType.kPathStraightVert, level);
        game.Runner.SetY(level.Height());
        game.Tick();
        // The source must play the steps of exactly this ground at the highest speed too, instead
        // of one sound for all fast running.
        var sound = Resources.Load<Sound>("Sound/" + steps);
        Assert.Contains(ZP1_AudioManager.Instance!.Object.Components.OfType<AudioSource>(), source => source.Clip == sound);
    }
}
