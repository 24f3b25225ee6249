/*
 * Puts a classic runner into single situations on the road and checks how he comes out of them. A
 * test makes its own Game from ClassicKit and often waits for the intro scene to end before it
 * touches the road. It then lays tiles, sets PathRules.Current or the runner's state, sends keys
 * and touches through Input.Current, and steps time with Tick or RunUntil. RunUntil also stops
 * when the game is over, so the asserts after it tell success from an early end. North is growing
 * Z, east is growing X.
 */
using Studio;
using Zephyrine;
using static Zephyrine.ObstacleType;

namespace Content.Tests;

/// <summary>What happens to a classic runner on the road that players meet.</summary>
public sealed class ClassicGameTests : ClassicKit
{
    /// <summary>A runner who turned early runs on along the edge of the road, and may land there after a leap.</summary>
    [Theory]
    [
        InlineData(PathLevel.kPathLevelPlank, 9.9f),
        InlineData(PathLevel.kPathLevelSanctor, 9.9f),
        InlineData(PathLevel.kPathLevelCliff, 8.9f)
    ]
    public void A_classic_runner_who_turns_early_does_not_fall_off_the_edge_of_the_road(PathLevel level, float early)
    {
        // No run is started, as the test asks just for the shape of one tile.
        using var game = new Game(1, starts: false);
        var corner = ZP1_PathElement.Instantiate(PathType.kPathTurnB, level, game.Run.Object);
        corner.Position = default;
        // Turn B leads from the south to the east. With its middle at the origin, a runner who
        // turns too soon runs east along Z = -9.9, so the 30 points from X = 0 to X = 29 on that
        // line must be road. On the cliff the line is 8.9 from the middle.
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
        // The rules ask for the higher level while the first tile stands on the lower one, so the
        // road laid below has to take a step up.
        PathRules.Current = new() { sPathLevel = high };
        var tile = ZP1_PathElement.Instantiate(PathType.kPathStraightVert, low, game.Run.Object);
        tile.Position = default;
        tile.AddObstacle(kObstacleTreeJump);
        tile.SpacesSinceLastTurn = 10;
        tile.AddRandomPath(20, PathDirection.kPathDirectionSouth);
        // Walks north to the first tile of another level. If the road had none, GetPath would give
        // null at its end and the test would fail there.
        while (tile.Level == low)
            tile = tile.GetPath(PathDirection.kPathDirectionNorth)!;
        // Two leaps of 0.8 s at a speed of 210 cover 2 * 0.8 * 210 = 336. Position is the middle
        // of a tile, so half a tile is taken off to get the near edge, where the step begins.
        Assert.True(tile.Position.Z - ZP1_PathElement.Grid / 2 > 2 * flight * fastest, $"the step stands at {tile.Position.Z}");
    }

    [Fact]
    public void A_classic_player_who_acts_in_time_runs_for_kilometres()
    {
        // Both sets gather over the six seeds, as a single run need not meet each obstacle and
        // each level.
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
                    // The side opposite to the way the runner faces is left out: as he comes up to
                    // the corner, that is the road he has already run.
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
        // Enum.GetValues gives the declared values in order, so this holds only if the six runs
        // met each of them and nothing else.
        Assert.Equal(Enum.GetValues<ObstacleType>(), met.Order());
        Assert.Equal([PathLevel.kPathLevelPlank, PathLevel.kPathLevelSanctor, PathLevel.kPathLevelCliff], levels.Order());

        // Nothing in the way right behind a corner: nobody would see it in time.
        static void AssertClear(ZP1_PathElement corner, PathDirection origin)
        {
            // Looks two tiles deep in a straight line from the corner. A side counts once both of
            // its tiles are laid.
            foreach (var side in PathShapes.Sides)
                if (side != origin && corner.GetPath(side) is { } first && first.GetPath(side) is { } second)
                    Assert.False(
                        first.HasObstacles || second.HasObstacles,
                        $"{first.Obstacles} and {second.Obstacles} behind {corner.Type}"
                    );
        }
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
        // A hole and a flame tower are shapes of the tile itself and come from SetPathType; the
        // other obstacles are put on the tile that is there.
        if (type == kObstacleHole)
            tile.SetPathType(PathType.kPathStraightHoleVert, PathLevel.kPathLevelSanctor);
        else if (type == kObstacleFlameTower)
            tile.SetPathType(PathType.kPathStraightFlameTowerHighVert, PathLevel.kPathLevelSanctor);
        else
            tile.AddObstacle(type);
        Assert.True(game.RunUntil(() => game.Runner.IsDead || game.Runner.IsStumbling, 10), "nothing happened");
        // If he is dead by now, RunUntil gives true at once. After a mere stumble it plays one
        // more second, which he has to survive for the expected false.
        Assert.Equal(kills, game.RunUntil(() => game.Runner.IsDead, 1));
    }

    /// <summary>One corner follows the other: a key for the second comes before the first is reached, or right behind it.</summary>
    [Theory]
    [InlineData(90, 0.5f), InlineData(90, 1), InlineData(55, 0.5f)]
    public void A_key_for_the_second_of_two_close_corners_counts_however_early_it_is_pressed(float ahead, float sensitivity)
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        // The same keys must work with the input at half and at full sensitivity.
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
            // The assignment inside the call makes the new corner the current tile, so the next
            // one is attached to it and not to the first.
            corners.Enqueue((tile = corner, key));
            // A left turn is the opposite of a clockwise one. From north, the two right turns lead
            // east and south, then the two left turns lead east and north again.
            way = key == Key.Right ? PathShapes.Clockwise(way) : PathShapes.GetOpposite(PathShapes.Clockwise(way));
        }
        // The last corner is entered on the way east, so west is the side the random road must not
        // grow to.
        tile.AddRandomPath(10, PathDirection.kPathDirectionWest);
        game.Runner.Velocity = game.Runner.Forward * 200;
        var last = tile;
        bool arrived = game.RunUntil(
            () =>
            {
                // At most one key is tapped per tick, in the order of the corners. Since a corner
                // leaves the queue when its key is tapped, a key is sent once and a missed turn is
                // not repaired by a second try.
                if (corners.TryPeek(out var next) && WayTo(next.Corner) < ahead)
                {
                    corners.Dequeue();
                    Input.Current.Press(next.Key);
                    Input.Current.Release(next.Key);
                }
                // The last corner is left to the north, so he has taken all four when the tile
                // behind it is the nearest.
                return game.Run.NearestElement == last.GetPath(PathDirection.kPathDirectionNorth);
            },
            5
        );
        Assert.True(arrived, $"{game.Runner.DeathType} with {corners.Count} corners ahead");

        // All corners here lead on by one side of a tile.
        float WayTo(ZP1_PathElement corner)
        {
            // The road runs along the axes, so its length round a corner is the sum of both parts:
            // 30 across and 40 ahead are 70 to run, not 50.
            var way = corner.Position - game.Runner.Position;
            return MathF.Abs(way.X) + MathF.Abs(way.Z);
        }
    }

    [Theory]
    [InlineData(PathLevel.kPathLevelPlank), InlineData(PathLevel.kPathLevelSanctor), InlineData(PathLevel.kPathLevelCliff)]
    public void A_classic_runner_at_the_edge_of_the_road_can_take_a_corner(PathLevel level)
    {
        // The two keys stand for the two edges of the road. Each gets a game of its own, as the
        // lean key is held down and not released.
        foreach (var lean in (Key[])[Key.A, Key.D])
        {
            using var game = new Game(3);
            Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
            (PathRules.Current.sMinSpaceBetweenObstacles, PathRules.Current.sPathLevel) = (10000, level);
            var tile = game.Run.PathRoot!;
            tile.Prune(PathDirection.kPathDirectionSouth);
            // Four straight tiles, then the corner: a known piece of road at one level, with
            // nothing random before the turn.
            for (int i = 0; i < 5; i++)
            {
                var next = ZP1_PathElement.Instantiate(i < 4 ? PathType.kPathStraightVert : PathType.kPathTurnB, level, game.Run.Object);
                Assert.True(tile.SetPath(next, PathDirection.kPathDirectionNorth));
                tile = next;
            }
            tile.AddRandomPath(10, PathDirection.kPathDirectionSouth);
            // He is set down 150 before the middle of the corner, at the height of the level under
            // test, which leaves him way enough to drift to the edge.
            game.Runner.Position = tile.Position with { Y = level.Height(), Z = tile.Position.Z - 150 };
            Input.Current.Press(lean);
            // Leaning goes on until 50 before the corner. The result is not checked here, as a
            // runner who dies on the way fails the assert below.
            game.RunUntil(() => tile.Position.Z - game.Runner.Position.Z < 50, 5);
            Input.Current.Press(Key.Right);
            // The road up to the corner runs north, so an X beyond 60 means that he has turned
            // east and left the corner behind him.
            Assert.True(game.RunUntil(() => game.Runner.Position.X > 60, 3), $"{game.Runner.DeathType} with {lean}");
        }
    }

    /// <summary>A swipe must not go on with a finger that rests on the glass as the next run begins.</summary>
    [Fact]
    public void A_swipe_at_the_end_of_a_classic_run_does_not_steer_the_next_one()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        var window = Screen.Current.Window;
        // The finger goes down during the first run and is lifted when that run is over, so the
        // input has to forget it without a run to handle the lift.
        Input.Current.Touch(0, new(window.X * 0.2f, window.Y / 2));
        game.Tick();
        game.Run.EndGame(0, autoRestart: false);
        Input.Current.Lift(0, new(window.X * 0.2f, window.Y / 2));
        game.Tick();
        game.Run.RestartGame();
        game.Run.GameStart();
        Input.Current.Touch(0, new(window.X * 0.8f, window.Y / 2));
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        // The new finger moves by a single pixel. Measured from the old touch it would be a long
        // swipe: in a window 1000 wide, from 200 to 800. That would turn him to the right on a
        // road without a corner.
        Input.Current.Drag(0, new(window.X * 0.8f, window.Y / 2 + 1));
        // Here RunUntil has to fail: a full second must pass with neither a stumble nor a death.
        Assert.False(game.RunUntil(() => game.Runner.StumbleAfterDelay || game.Runner.IsDead, 1), "he runs into the wall");
    }

    [Fact]
    public void A_classic_runner_does_not_fall_when_his_protection_ends_before_a_step_down()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        var brink = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!.GetPath(PathDirection.kPathDirectionNorth)!;
        // The tile with the step is at the level he runs on, and the one behind it lies on the
        // plank level.
        brink.SetPathType(PathType.kPathSingleLevelStepDownCapAVert, PathLevel.kPathLevelSanctor);
        brink.GetPath(PathDirection.kPathDirectionNorth)!.SetPathType(PathType.kPathStraightVert, PathLevel.kPathLevelPlank);
        game.Runner.StartInvcibility(60);
        // Protection is ended by hand at a fixed place, 5 past the middle of the step tile, since
        // its own 60 would last beyond it.
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > brink.Position.Z + 5, 10));
        game.Runner.InvincibilityTimeLeft = 0;
        game.Tick();
        game.Tick();
        // Two ticks later he still has to be alive and at height 0; a runner who lost his ground
        // here would have begun to sink.
        Assert.Equal((false, 0), (game.Runner.IsDead, game.Runner.Position.Y));
    }

    /// <summary>In a dash the nets over steps rise as fast as he leaps.</summary>
    [Fact]
    public void A_classic_runner_runs_on_after_a_jump_that_ends_at_once()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        Assert.True(game.Runner.Jump());
        // The ground is lifted before the first tick of the jump, so it meets him at once and the
        // jump is over within that tick.
        game.Runner.GroundHeight += 1.9f;
        game.Tick();
        Assert.False(game.Runner.IsJumping);
        // Ending the jump is not enough: the running animation has to be back as well, or he would
        // glide on in the pose of a leap.
        Assert.True(game.Runner.AnimateObject!.IsPlaying("Run"));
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
                        // The level is set again before each tick, as the condition is asked once
                        // per tick. This holds the road to the cliff even if the game picks
                        // another level in between.
                        PathRules.Current.sPathLevel = PathLevel.kPathLevelCliff;
                        return game.Run is { DistanceTraveled: > 300, LastLevel: PathLevel.kPathLevelCliff };
                    },
                    60
                )
            );
            game.Run.Powers.BoostPlayer(750, isMega: false);
            int corners = 0;
            // The corner taken before the boost is remembered, so that it is not counted as one of
            // the boost.
            var last = game.Run.LastTurnPathPiece;
            game.RunUntil(
                () =>
                {
                    PathRules.Current.sPathLevel = PathLevel.kPathLevelCliff;
                    Input.Current.Press(lean);
                    // A corner counts when the last turn piece changes, so ticks spent on the same
                    // corner add nothing.
                    if (game.Run.LastTurnPathPiece is { } corner && corner != last)
                        (corners, last) = (corners + 1, corner);
                    // The loop ends with the boost, or earlier if he dies; the two asserts below
                    // tell which.
                    return !game.Runner.HasBoost;
                },
                60
            );
            Assert.False(game.Runner.IsDead, $"seed {seed}: {game.Runner.DeathType} after {corners} corners");
            Assert.True(corners > 1, $"seed {seed}: {corners} corners are no trial");
        }
    }

    [Fact]
    public void A_full_coin_meter_of_the_classic_game_pays_points_at_once_and_the_totem_a_moment_later()
    {
        using var game = new Game(6);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Runner.ScoreMultiplier = 3;
        int before = game.Runner.Score;
        game.Runner.AddCoins(ZP1_CharacterPlayer.CoinCountForBonusThreshold);
        // The multiplier applies to the bonus: 3 * 500 = 1500 points are there before a single
        // tick has passed.
        Assert.Equal(before + 3 * 500, game.Runner.Score);
        // The rest is held in AccumulatedScore and has to be paid out within two seconds.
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
        // The fall is forced, as the pilot would avoid one. The wings have to be on before it, or
        // the run would simply end.
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        Assert.True(game.Run.IsResurrecting);
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 600, 60), $"it dies again by {game.Runner.DeathType}");
        // One revival and no second: from there to 600 the pilot has to manage without dying
        // again.
        Assert.Equal(1, game.Run.ResurrectionCount);
    }

    /// <summary>Coins on their way to the purse at the end of a run must not fly on in the next one.</summary>
    [Fact]
    public void Coins_that_flew_to_the_purse_at_the_end_of_a_classic_run_are_gone_in_the_next_one()
    {
        using var game = new Game(3).WithPilot();
        var hud = ClassicInterface.Instance!.Hud.Object;
        // Waits for a moment with a coin in flight; without one the check in the next run would
        // prove nothing.
        Assert.True(game.RunUntil(() => game.Runner.CoinCountTotal > 0 && AnyFlies(), 60));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeTree);
        // The condition is never met, so this just lets up to a second pass, or less if the game
        // is over sooner.
        game.RunUntil(static () => false, 1);
        game.Run.RestartGame();
        game.Run.GameStart();
        game.Tick();
        // The display has to be visible again, so that the coins are looked at in the new run and
        // not behind a hidden screen.
        Assert.Equal((true, false), (hud.Active, AnyFlies()));

        // The display holds its flying coins as Coin0 to Coin11; a missing one would end the test
        // with an exception.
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
        // A tile on the plank level in front of one on the next level makes the step up. The road
        // is then made to begin at the lower tile, with south as the side he comes from.
        road.SetPathType(PathType.kPathStraightVert, PathLevel.kPathLevelPlank);
        step.SetPathType(PathType.kPathSingleLevelStepDownCapBVert, PathLevel.kPathLevelSanctor);
        (game.Run.PathRoot, game.Run.PathRootOrigin) = (road, PathDirection.kPathDirectionSouth);
        // He is made to look like a runner who has left the ground, then killed by a fall while he
        // wears wings, so the next tick revives him.
        game.Runner.IsOverGround = false;
        game.Runner.StartAngelWings(30, isPermanent: false);
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        // Revival puts him on the middle of the root tile, which is the lower one, so the step is
        // still ahead of him.
        Assert.Equal(road.Position.Z, game.Runner.Position.Z);
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > step.Position.Z, 15), $"he dies again by {game.Runner.DeathType}");
        // Height 0 belongs to the upper level: he has climbed the step and not run through it.
        Assert.Equal(0, game.Runner.Position.Y);
    }

    [Fact]
    public void A_classic_runner_who_just_reaches_the_far_edge_of_a_gap_stands_on_the_road()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        (game.Runner.IsFalling, game.Runner.StumbleKillTimer, game.Runner.Velocity.Y) = (true, 20, -70);
        // He starts 5.5 below the road and sinks at 70 a second, about 1.2 more in one tick of
        // 1/60 s. The tick must still lift him to height 0, at the price of a stumble.
        game.Runner.SetY(game.Runner.GroundHeight - 5.5f);
        game.Tick();
        Assert.Equal((true, 0), (game.Runner.IsStumbling, game.Runner.Position.Y));
    }

    [Fact]
    public void A_second_boost_of_the_classic_game_protects_until_the_runner_has_slowed_down()
    {
        using var game = new Game(1).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
        game.Run.Powers.BoostPlayer(100, isMega: false);
        // The second boost begins when the protection of the first has almost run out, so what is
        // left of the first must not cut the second short.
        Assert.True(game.RunUntil(() => game.Runner.InvincibilityTimeLeft < 0.2f, 20));
        game.Run.Powers.BoostPlayer(250, isMega: false);
        Assert.True(game.RunUntil(() => !game.Runner.HasInvincibility, 20));
        // At the moment protection ends he may be no faster than a normal run allows, or he would
        // meet the next obstacle at boost speed. The lower bound shows that he still runs.
        Assert.InRange(game.Runner.GetRunVelocity(), 1, ZP1_CharacterPlayer.MaxRunVelocity);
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
        // The road beyond the tile is cut off before its shape changes, then a new one is grown
        // from the corner with south as the side he comes from.
        corner.Prune(PathDirection.kPathDirectionSouth);
        corner.SetPathType(PathType.kPathTurnB, PathLevel.kPathLevelSanctor);
        corner.AddRandomPath(10, PathDirection.kPathDirectionSouth);
        Assert.True(game.RunUntil(() => corner.Position.Z - game.Runner.Position.Z < 60, 5));
        var middle = Screen.Current.Window / 2;
        Input.Current.Touch(0, middle);
        game.Tick();
        // The finger moves right by a quarter of the window's width: with 1000 pixels, from 500 to
        // 750. It stays on the glass, so the swipe has to count without a lift.
        Input.Current.Drag(0, middle + new Vector2(middle.X / 2, 0));
        Assert.True(game.RunUntil(() => game.Runner.IsStumbling || game.Runner.Position.X > 60, 5), $"he dies by {game.Runner.DeathType}");
        // The wait above also ends on a stumble, so this rules out that he touched the wall before
        // he got round.
        Assert.False(game.Runner.IsStumbling);
    }

    /// <summary>The same buttons as in the main game.</summary>
    [Theory]
    [InlineData(Key.PadUp), InlineData(Key.LeftShoulder), InlineData(Key.PadDown)]
    public void A_game_controller_makes_the_classic_runner_jump_slide_and_use_wings(Key button)
    {
        using var game = new Game(3, starts: false);
        // The wings are put into the store record before the run starts, as the button for them
        // needs one to use.
        ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemAngelWings, 1);
        game.Run.GameStart();
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene && game.Runner.IsOnGround, 5));
        Input.Current.Press(button);
        game.Tick();
        game.Tick();
        // Comparing the three together also shows that a button does nothing else: PadUp has to
        // give (true, false, false).
        Assert.Equal(
            (button == Key.PadUp, button == Key.LeftShoulder, button == Key.PadDown),
            (game.Runner.IsJumping, game.Runner.IsSliding, game.Runner.HasAngelWings)
        );
    }

    [Fact]
    public void A_coin_above_the_classic_road_vanishes_only_when_the_runner_has_passed_it()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        var tile = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!;
        var coin = ZP1_BonusItem.Instantiate(ClassicItem.kBonusItemCoin, tile)!;
        // The coin hangs 20 above the middle of the tile, so he passes beneath it. It must be
        // there at 5 before the middle and gone by 5 behind it.
        coin.Position = tile.Position + new Vector3(0, 20, 0);
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > tile.Position.Z - 5, 5));
        Assert.True(coin.Object.Active);
        Assert.True(game.RunUntil(() => game.Runner.Position.Z > tile.Position.Z + 5, 5));
        Assert.False(coin.Object.Active);
    }
}
