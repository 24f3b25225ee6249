/*
 * Checks the movements that zones and zip lines put in place of running: how the runner gets in,
 * what he can do there, and how he gets out. Zone builds a track with an entrance, a middle and an
 * exit piece and can add a bare vehicle; Line builds a sloping zip line piece. The tests steer by
 * keys or set PlayerXOffset directly, tick the kit, and compare state, place, tilt and animation
 * weights from one tick to the next. The run goes along negative Z, so -CurrentPosition.Z is the
 * distance covered.
 */
using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine.Tests;

/// <summary>The ways to get along other than on one's feet.</summary>
public class MovementTests
{
    /// <summary>
    /// Both in metres from the beginning of the line's piece. As that begins at 12 m, the cable
    /// ends at 66 m of the run and the path at 72 m.
    /// </summary>
    const float LineLength = 60,
        CableEnd = 54;

    /// <summary>A zone that begins at 17 m and ends at 65 m.</summary>
    static RunKit Zone(ZPGameRunnerGameplay gameplay, bool vehicle = false)
    {
        // The first piece begins at 12 m and its trigger lies 5 m in, which makes 17. The exit
        // trigger follows from 12 + 12 + 36 + 5 = 65. Changing a length here shifts the distances
        // used in the tests.
        var kit = new RunKit(
            TrackKit.With(
                TrackKit.Straight(1),
                d => d.CategoryType = TrackPieceDefinition.Category.ZoneEntranceTransition,
                (TrackTrigger.ZoneStart, 5, 6, 0, 6)
            ),
            TrackKit.Straight(2, 36),
            TrackKit.With(
                TrackKit.Straight(3),
                d => d.CategoryType = TrackPieceDefinition.Category.ZoneExitTransition,
                (TrackTrigger.ZoneStop, 5, 6, 0, 6)
            )
        );
        // The zone of the track is changed in place, and this has to be finished before Start lets
        // the run begin.
        var zone = TrackSystem.TrackMgr.AvailableZones[0];
        zone.Gameplay = gameplay;
        if (!vehicle)
            return kit.Start();
        // A bare vehicle with just the parts that are looked up by name: the clip "Roll", which
        // the override refers to, and the anchors "left" and "right", half a metre to each side.
        var template = new SceneObject("cart");
        template.Add(
            new AnimationPlayer
            {
                Clips =
                [
                    new Clip
                    {
                        Name = "Roll",
                        Length = 1,
                        Wrap = Wrap.Loop,
                    },
                ],
            }
        );
        template.Add(new VehicleAnimations { VehicleAnimationOverrides = [new() { VehicleAnim = VehicleAnims.Default, Name = "Roll" }] });
        foreach (int side in (int[])[-1, 1])
            new SceneObject(side < 0 ? "left" : "right") { LocalPosition = new(side * 0.5f, 0, 0) }.SetParent(template, keepWorld: false);
        template.Add(
            new ZPVehicle
            {
                LeftAnchorName = "left",
                RightAnchorName = "right",
                LoopSound = new() { Samples = new short[48000] },
            }
        );
        zone.VehiclePrefab = template;
        // The model is set once more now that the zone has its vehicle, and before the run starts;
        // keep this order.
        kit.Runner.Body.SetModel(CharacterManager.ActiveCharacterData);
        return kit.Start();
    }

    /// <summary>In which zones the runner can jump and slide.</summary>
    [Theory]
    [InlineData(ZPGameRunnerGameplay.Run, StateType.Running, true, true)]
    [InlineData(ZPGameRunnerGameplay.Ride, StateType.Riding, false, true)]
    [InlineData(ZPGameRunnerGameplay.WaterSlide, StateType.WaterSlide, false, true)]
    [InlineData(ZPGameRunnerGameplay.Luge, StateType.Luge, true, true)]
    [InlineData(ZPGameRunnerGameplay.DownHillSlide, StateType.DownHillSlide, true, true)]
    public void Each_zone_has_its_own_movement_and_the_runner_runs_again_after_it(
        ZPGameRunnerGameplay gameplay,
        StateType state,
        bool jumps,
        bool slides
    )
    {
        using var kit = Zone(gameplay);
        // Two metres past the zone's start at 17 m, so the change of movement has already
        // happened.
        kit.RunTo(19);
        Assert.Equal(state, kit.Runner.CurrentState);
        kit.Press(Key.Up);
        Assert.Equal(jumps, kit.Runner.Actions.IsJumping);
        // Where jumping is barred this is over at once; elsewhere it waits for the landing, which
        // must lead back into the same ride.
        kit.Until(() => !kit.Runner.Actions.IsJumping);
        Assert.Equal(state, kit.Runner.CurrentState);
        kit.Tick(35);
        kit.Press(Key.Down);
        Assert.Equal(slides, kit.Runner.Actions.IsDucking);
        // Two metres past the zone's end at 65 m; the ticks after it give the model time to
        // settle.
        kit.RunTo(67);
        kit.Tick(30);
        Assert.Equal(StateType.Running, kit.Runner.CurrentState);
        // No offset, turn or lowered collision body may be left over from the ride, or he would
        // run on crooked or with a wrong height.
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (kit.Runner.ModelObject!.LocalPosition, kit.Runner.ModelObject.LocalRotation));
        Assert.Equal(0.6f, kit.Runner.Collision.Center.Y);
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_diving_runner_who_hits_something_comes_up_to_the_surface()
    {
        using var kit = Zone(ZPGameRunnerGameplay.WaterSlide);
        kit.RunTo(19);
        kit.Press(Key.Down);
        kit.Tick(30);
        // Taken while he is under water, as the mark from which his rise after the crash is
        // measured.
        float depth = kit.Runner.ModelObject!.Position.Y;
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Tick(45);
        // He must have come up by 0.3 metres after 45 ticks, a rise that is measured relative to
        // the dive and not to the ground.
        Assert.Equal(0.3f, kit.Runner.ModelObject.Position.Y - depth, 0.01f);
    }

    [Fact]
    public void A_jump_into_a_mine_cart_zone_ends_in_the_cart_which_tilts_with_the_lean()
    {
        using var kit = Zone(ZPGameRunnerGameplay.Ride, vehicle: true);
        // Three metres before the zone, so that its start passes beneath him in mid-air.
        kit.RunTo(14);
        kit.Press(Key.Up);
        kit.RunTo(19);
        var cart = kit.Runner.Movements.ActiveVehicle!;
        Assert.Equal(StateType.Running, kit.Runner.CurrentState);
        // The cart is already waiting on the ground while he is more than half a metre up and
        // still counts as running. He changes to riding only when he lands.
        Assert.True(cart.IsShown && cart.Object.Position.Y < 0.01f && kit.Runner.Object.Position.Y > 0.5f);
        kit.Until(() => kit.Runner.CurrentState == StateType.Riding);
        Assert.Equal(Vector3.Zero, cart.Object.LocalPosition);

        // From here on the test sets the offset itself, so the controller's own inputs are taken
        // away first.
        kit.Runner.TheGame.Stage.ThePlayerController!.RemoveInputs(reset: true);
        foreach (int side in (int[])[-1, 1])
        {
            kit.Runner.PlayerXOffset = side;
            kit.Tick();
            // The wheel on which it stands keeps its place, the other one rises.
            float Height(string wheel) => cart.Object.Find(wheel)!.Position.Y;
            // At offset -1 the left wheel stays at height 0 and the right one is more than 0.1 up;
            // at +1 it is the other way round. A cart turned about its middle would push one wheel
            // into the ground.
            Assert.Equal(0, Height(side < 0 ? "left" : "right"), 0.05f);
            Assert.True(Height(side < 0 ? "right" : "left") > 0.1f);
        }

        // He dies with the cart still tilted from the last offset of 1, so the check after the
        // revival shows whether it gets upright again.
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        kit.Game.ContinueGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        kit.Runner.PlayerXOffset = 0;
        kit.Tick();
        // The Y part of the up vector is the cosine of the tilt, so 1 means that the cart stands
        // level.
        Assert.Equal(1, cart.Object.Up.Y, 0.001f);
        kit.RunTo(67);
        Assert.False(cart.IsShown);
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_runner_who_lands_just_before_a_mine_cart_runs_up_to_it()
    {
        using var kit = Zone(ZPGameRunnerGameplay.Ride, vehicle: true);
        kit.RunTo(7);
        kit.Press(Key.Up);
        kit.Until(() => !kit.Runner.Actions.IsJumping);
        // The landing has to fall short of the zone's start at 17 m, or this would test the jump
        // into the cart instead.
        Assert.InRange(-kit.Runner.CurrentPosition.Z, 12, 16);
        Assert.Equal((StateType.Running, null), (kit.Runner.CurrentState, kit.Runner.Movements.ActiveVehicle));
        kit.RunTo(18);
        Assert.Equal(StateType.Riding, kit.Runner.CurrentState);
        Assert.Empty(kit.Complaints);
    }

    [Theory]
    [InlineData(ZPGameRunnerGameplay.Ride, true)]
    [InlineData(ZPGameRunnerGameplay.WaterSlide, false)]
    [InlineData(ZPGameRunnerGameplay.Luge, true)]
    [InlineData(ZPGameRunnerGameplay.DownHillSlide, true)]
    public void A_leaning_runner_gets_into_every_ride_and_out_of_it_without_a_jerk(ZPGameRunnerGameplay gameplay, bool vehicle)
    {
        using var kit = Zone(gameplay, vehicle);
        Input.Current.Press(Key.A);
        float Aside() => kit.Runner.Object.Position.X;
        // The angle is wrapped, and so is its difference below, so that passing the end of the
        // angle range does not look like a jerk.
        float Tilt() => Space.Wrap(Space.ToAngles(kit.Runner.ModelObject!.LocalRotation).Z);
        var (aside, tilt) = (Aside(), Tilt());
        var last = StateType.Running;
        // Goes on to 75 m, ten past the zone's end, so that both getting in and getting out are
        // watched tick by tick.
        while (-kit.Runner.CurrentPosition.Z < 75)
        {
            kit.Tick();
            Assert.InRange(MathF.Abs(Aside() - aside), 0, 0.15f);
            Assert.InRange(MathF.Abs(Space.Wrap(Tilt() - tilt)), 0, 5);
            // At this point aside still holds the value of the tick before. He must therefore be
            // in the middle before he boards, although the key is held down all the way.
            if (vehicle && last == StateType.Running && kit.Runner.CurrentState != last)
                Assert.Equal(0, aside, 0.05f);
            (aside, tilt, last) = (Aside(), Tilt(), kit.Runner.CurrentState);
        }
        // With the key still down, he has returned to his full place aside after the ride.
        Assert.Equal(0.85f, aside, 0.01f);

        // The next ride does not begin as the last one ended.
        kit.Runner.Movements.Enter(TrackSystem.TrackMgr.AvailableZones[0], StartStateType.Normal);
        kit.Runner.PlayerXOffset = 0;
        kit.Tick();
        // Entering again with a centred offset must not bring back the tilt of the last ride; 5
        // degrees are left as tolerance.
        Assert.Equal(0, Tilt(), 5f);
    }

    [Fact]
    public void A_leaning_runner_leaves_a_mine_cart_at_the_place_where_it_stands()
    {
        using var kit = Zone(ZPGameRunnerGameplay.Ride, vehicle: true);
        kit.RunTo(19);
        while (kit.Runner.CurrentState == StateType.Riding)
        {
            // Set anew before every tick, so that he leans fully up to the very tick in which the
            // ride ends.
            kit.Runner.PlayerXOffset = 1;
            kit.Tick();
        }
        // A full lean would put a running runner well aside, but the cart stands in the middle,
        // and he has to get out there.
        Assert.Equal(0, kit.Runner.Object.Position.X, 0.1f);
    }

    [Fact]
    public void A_snowboarder_sways_leans_and_jumps_and_rides_on_after_a_revival()
    {
        using var kit = Zone(ZPGameRunnerGameplay.DownHillSlide, vehicle: true);
        kit.RunTo(19);
        kit.Tick(80);
        kit.Runner.TheGame.Stage.ThePlayerController!.RemoveInputs(reset: true);
        // A clip that is missing or switched off counts as 0, so that the weights can be added up
        // without regard to which clips are in play.
        float Weight(CoreAnims clip) => kit.Runner.ModelAnimComp![clip.ToString()] is { Enabled: true } state ? state.Weight : 0;
        kit.Runner.PlayerXOffset = -0.3f;
        kit.Tick(2);
        // Read after the ticks, because the offset has already moved back from -0.3 towards the
        // middle. The weight has to match the present value.
        float lean = -kit.Runner.PlayerXOffset;
        Assert.InRange(lean, 0.2f, 0.3f);
        Assert.Equal(lean, Weight(CoreAnims.LeanLeft), 0.05f);
        // The lean and the idle clips share a weight of 1: at an offset of -0.27 the left lean has
        // 0.27 and the others together 0.73.
        Assert.Equal(
            1,
            Weight(CoreAnims.LeanLeft)
                + Weight(CoreAnims.Default)
                + Weight(CoreAnims.IdleAlt)
                + Weight(CoreAnims.IdleAlt2)
                + Weight(CoreAnims.IdleAlt3),
            0.05f
        );
        Assert.True(kit.Runner.Actions.Jump());
        kit.Tick(10);
        // The jump may play as any of three clips, so only their sum is fixed.
        Assert.Equal(1, Weight(CoreAnims.Jump) + Weight(CoreAnims.JumpAlt) + Weight(CoreAnims.JumpAlt1), 0.05f);

        // Out of his leap into a gap.
        kit.Runner.Dangers.LoseGround();
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        kit.Game.ContinueGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        Assert.Equal(StateType.DownHillSlide, kit.Runner.CurrentState);
        // The revival has to restore the board as well as the state, shown and exactly at its
        // resting place, though he died away from the piste.
        Assert.True(kit.Runner.Movements.ActiveVehicle is { IsShown: true, Object.LocalPosition: { X: 0, Y: 0, Z: 0 } });
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_leaning_snowboard_digs_into_the_snow_and_leaves_its_trail_on_top()
    {
        using var kit = Zone(ZPGameRunnerGameplay.DownHillSlide, vehicle: true);
        kit.RunTo(19);
        Input.Current.Press(Key.A);
        kit.Tick(60);
        var board = kit.Runner.Movements.ActiveVehicle!.Object;
        float ground = kit.Runner.CurrentPosition.Y;
        // The leaning board sinks 0.1 metres below the ground.
        Assert.Equal(ground - 0.1f, board.Position.Y, 0.01f);
        // The trail is expected to be the last child of the board. It must make up for the
        // sinking, or it would vanish beneath the snow.
        Assert.Equal(ground, board.Children[^1].Position.Y, 0.01f);
    }

    [Fact]
    public void A_snowboarder_who_jumps_off_the_end_of_the_piste_runs_on_after_landing()
    {
        using var kit = Zone(ZPGameRunnerGameplay.DownHillSlide);
        // Three metres before the zone's end at 65 m, so the jump carries him across it.
        kit.RunTo(62);
        kit.Press(Key.Up);
        kit.Until(() => kit.Runner.CurrentState == StateType.Running);
        Assert.True(kit.Runner.Actions.IsJumping);
        bool Plays(CoreAnims clip) => kit.Runner.ModelAnimComp![clip.ToString()] is { Enabled: true, Weight: > 0 };
        kit.Tick(10);
        // The change to running must not cut the jump short: its clip goes on and the running clip
        // keeps silent until he lands.
        Assert.True(kit.Runner.Actions.IsJumping && Plays(CoreAnims.Jump) && !Plays(CoreAnims.Default));
        kit.Until(() => !kit.Runner.Actions.IsJumping);
        kit.Tick();
        Assert.True(Plays(CoreAnims.Default));
    }

    [Fact]
    public void A_jump_animation_of_a_zone_lasts_as_long_as_the_jump()
    {
        using var kit = new RunKit().Start();
        kit.Runner.AddZPAnimationClips([
            new()
            {
                CoreAnim = CoreAnims.Jump,
                AnimClip = new Clip { Name = nameof(CoreAnims.Jump), Length = 2 },
            },
        ]);
        kit.Tick();
        float Speed(CoreAnims clip) => kit.Runner.ModelAnimComp![clip.ToString()]!.Speed;
        // The jump clip's speed is compared with that of the running clip and not with a fixed
        // figure.
        Assert.Equal(Speed(CoreAnims.Default) / 2, Speed(CoreAnims.Jump), 0.001f);
    }

    /// <summary>As down a stair in a dash.</summary>
    [Fact]
    public void The_camera_shows_the_runners_head_during_the_highest_jump()
    {
        using var kit = new RunKit().Start();
        kit.Press(Key.Up);
        // Set after the key press, so that it replaces the speed with which the jump began.
        kit.Runner.CurrentJumpVelocity = 15;
        // The check sits inside the condition, so it is made each time the kit asks whether the
        // jump is over, including at the top. A picture height between 0 and 1 means that the head
        // is in view.
        kit.Until(() =>
        {
            var head = kit.Runner.Object.Position + new Vector3(0, 1.5f, 0);
            Assert.InRange(kit.Game.Stage.TheCamera!.Eye.ToPicture(head, 0.5625f).Y, 0, 1);
            return !kit.Runner.Actions.IsJumping;
        });
    }

    /// <summary>The path sinks under him as fast as he does.</summary>
    [Fact]
    public void A_runner_who_steps_off_a_ledge_on_a_slope_falls_and_dies()
    {
        // Each step goes 4 metres ahead and 2 down, so the piece is 16 metres long and drops by 8.
        List<Vector3> points = [.. Enumerable.Range(0, 5).Select(i => new Vector3(0, -2 * i, -4 * i))];
        var slope = TrackKit.Piece(1, "Slope", new TrackPieceInfo.PathInfo { SourcePath = points, GeneratedPath = points });
        slope.IsLedgeLeft = true;
        using var kit = new RunKit(slope).Start();
        Input.Current.Press(Key.A);
        kit.RunTo(16);
        Assert.True(kit.Runner.IsOnGround);
        Input.Current.Release(Key.A);
        kit.Until(() => !kit.Runner.IsOverGround);
        // From the moment he loses the ground until he is dead he may not return to running, even
        // for one tick, though the sinking path stays close beneath him.
        kit.Until(() =>
        {
            Assert.NotEqual(StateType.Running, kit.Runner.CurrentState);
            return kit.Runner.IsDead;
        });
    }

    static TrackPieceDefinition Line()
    {
        // The points are 3 metres apart. The first four are level, up to 9 metres, which is 21 m
        // of the run; from there each is 0.4 lower, down to -6.8 at the last.
        List<Vector3> points = [.. Enumerable.Range(0, 21).Select(i => new Vector3(0, i < 4 ? 0 : (i - 3) * -0.4f, -LineLength * i / 20))];
        var piece = TrackKit.Piece(
            1,
            "Line",
            new TrackPieceInfo.PathInfo
            {
                SourcePath = points,
                GeneratedPath = points,
                EstimatedPathLength = LineLength,
            }
        );
        return TrackKit.With(piece, d => d.IsZipLine = true, (TrackTrigger.ZipLineLetGo, CableEnd, CableEnd + 1, -10, 4));
    }

    /// <summary>The line begins at 12 m; its cable can be taken from 21 m on.</summary>
    [Theory]
    [InlineData(17, true)]
    [InlineData(21.2f, true)]
    [InlineData(0, false)]
    public void Only_a_jump_reaches_the_zip_line(float jumpAt, bool hangs)
    {
        using var kit = new RunKit(Line()).Start();
        // Zero stands for no jump at all; that runner simply runs on and falls.
        if (jumpAt > 0)
        {
            kit.RunTo(jumpAt);
            kit.Press(Key.Up);
        }
        kit.RunTo(30);
        kit.Tick(30);
        Assert.Equal(hangs ? StateType.ZipLine : StateType.Dead, kit.Runner.CurrentState);
        // A runner who falls gets a last scene.
        Assert.Equal(!hangs, kit.Runner.Dangers.Act.IsOn);
        if (!hangs)
            return;
        Assert.Equal(ZipLine.CableHeight, kit.Runner.ModelObject!.Position.Y - kit.Runner.CurrentPosition.Y, 0.01f);
        // This is 63 m, three metres before the cable ends, so the speed read next is that of a
        // runner still hanging.
        kit.RunTo(12 + CableEnd - 3);
        float onLine = kit.Runner.CurrentSpeed;
        kit.Until(() => kit.Runner.CurrentState == StateType.Running);
        // He drops from the cable into a jump: more than 3 slower than on the line and still over
        // a metre above the path.
        Assert.True(onLine > kit.Runner.CurrentSpeed + 3 && kit.Runner.Object.Position.Y > kit.Runner.CurrentPosition.Y + 1);
        kit.Until(() => !kit.Runner.Actions.IsJumping, 2);
        kit.Tick(60);
        // An exact comparison: after landing he must stand on the path itself, without a leftover
        // from the hanging height.
        Assert.Equal(kit.Runner.CurrentPosition.Y, kit.Runner.Object.Position.Y);
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_runner_who_jumps_to_a_zip_line_comes_to_hang_there_without_a_jerk()
    {
        using var kit = new RunKit(Line()).Start();
        kit.RunTo(17);
        kit.Press(Key.Up);
        var body = kit.Runner.ModelObject!;
        float jerk = 0;
        // The previous height is read before each tick, so jerk becomes the largest change within
        // one tick. It is measured from the path, otherwise the slope of the line would count as
        // well.
        for (float last = Height(); -kit.Runner.CurrentPosition.Z < 30; last = Height())
        {
            kit.Tick();
            jerk = MathF.Max(jerk, MathF.Abs(Height() - last));
        }
        Assert.Equal(StateType.ZipLine, kit.Runner.CurrentState);
        Assert.InRange(jerk, 0, 0.5f);

        float Height() => body.Position.Y - kit.Runner.CurrentPosition.Y;
    }

    [Fact]
    public void A_runner_who_swings_far_aside_on_a_zip_line_comes_back_over_the_path_without_a_jerk()
    {
        using var kit = new RunKit(Line()).Start();
        var body = kit.Runner.ModelObject!;
        // Gives the body hands 1.7 metres above its feet, at the place where a hanging runner
        // would hold the cable.
        foreach (string hand in (string[])["Bone L Hand", "Bone R Hand"])
            SceneObject.Create(hand, body).LocalPosition = new(0, 1.7f, 0);
        kit.RunTo(17);
        kit.Press(Key.Up);
        Input.Current.Press(Key.D);
        kit.RunTo(12 + CableEnd - 3);
        // One entry per tick. The check at the end pairs each entry with the one three ticks
        // earlier: 1.5 followed by 1.35 is a change of 0.15 and passes, more than 0.2 fails.
        List<float> aside = [body.Position.X];
        Assert.InRange(MathF.Abs(aside[0]), 1, 2);
        // Runs to the end of the path at 72 m, six metres beyond the end of the cable, so the
        // letting go and the way back are both recorded.
        while (-kit.Runner.CurrentPosition.Z < 12 + LineLength)
        {
            kit.Tick();
            aside.Add(body.Position.X);
        }
        Assert.Equal(StateType.Running, kit.Runner.CurrentState);
        // In 50 ms.
        Assert.All(aside.Skip(3).Zip(aside), static places => Assert.InRange(MathF.Abs(places.First - places.Second), 0, 0.2f));
    }

    [Fact]
    public void The_dust_of_a_slide_ends_when_the_runner_falls_or_takes_a_zip_line()
    {
        // The block disposes the first kit before the second is built, as the two runs would
        // otherwise share the static world and input.
        using (var gap = new RunKit(TrackKit.Gap(1)).Start())
        {
            gap.RunTo(12.5f);
            gap.Press(Key.Down);
            gap.Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Constant);
            Assert.True(HasDust(gap));
            gap.Until(() => !gap.Runner.IsOverGround);
            // One tick more, in which the effects can react to the loss of ground.
            gap.Tick();
            Assert.False(gap.Runner.VFX.IsEnvironmentEffectActive(PawnEnvironmentEffectType.Constant));
            Assert.False(HasDust(gap));
            gap.Until(() => gap.Runner.IsDead);
            Assert.True(gap.Runner.ModelAnimComp![nameof(CoreAnims.DeathFall)]!.IsPlaying);
        }
        using var line = new RunKit(Line()).Start();
        line.RunTo(18);
        // Without a jump he would miss the line and die, so he is made invincible to reach it
        // straight out of a slide.
        line.Runner.Powers.Invincible(5, inDraw: false);
        line.Press(Key.Down);
        Assert.True(HasDust(line));
        line.Until(() => line.Runner.CurrentState == StateType.ZipLine);
        Assert.False(HasDust(line));

        static bool HasDust(RunKit kit) => kit.Runner.VFX.IsEnvironmentEffectActive(PawnEnvironmentEffectType.SlideDuck);
    }

    [Fact]
    public void A_sledding_runner_sways_with_the_lean_and_shows_his_jump_only_for_a_moment()
    {
        using var kit = Zone(ZPGameRunnerGameplay.Luge);
        kit.RunTo(19);
        kit.Tick(70);
        // Looks the clip up by the name under which the body plays it, since a zone can put its
        // own clip in place of a movement's usual one.
        float Weight(CoreAnims movement) =>
            kit.Runner.ModelAnimComp![kit.Runner.Body.GetAnimClip(movement)!.PlayedName] is { Enabled: true } state ? state.Weight : 0;
        float Idle() => Weight(CoreAnims.Default) + Weight(CoreAnims.IdleAlt) + Weight(CoreAnims.IdleAlt2) + Weight(CoreAnims.IdleAlt3);
        // A slight lean to the left, one far beyond the range, and none. The second shows that the
        // weight stops at 1.
        foreach (float lean in (float[])[-0.3f, 2, 0])
        {
            kit.Runner.PlayerXOffset = lean;
            kit.Tick();
            float side = Math.Clamp(kit.Runner.Animator.LeanAmount, -1, 1);
            Assert.Equal(MathF.Sign(lean), MathF.Sign(side));
            // One side gets the whole lean and the other exactly 0, while the idle clips take what
            // is left.
            Assert.Equal((MathF.Max(0, -side), MathF.Max(0, side)), (Weight(CoreAnims.LeanLeft), Weight(CoreAnims.LeanRight)));
            Assert.Equal(1 - MathF.Abs(side), Idle(), 0.001f);
        }
        kit.Press(Key.Up);
        kit.Tick(20);
        float Leap() => Weight(CoreAnims.Jump) + Weight(CoreAnims.JumpAlt) + Weight(CoreAnims.JumpAlt1);
        Assert.Equal(1, Leap(), 0.01f);
        // The leap must fade out on its own and give its full weight back to the idle clips.
        kit.Until(() => Leap() == 0, 3);
        Assert.Equal(1, Idle());
    }

    [Fact]
    public void A_sledding_runner_holds_his_pose_during_a_pause()
    {
        using var kit = Zone(ZPGameRunnerGameplay.Luge);
        kit.RunTo(19);
        kit.Tick(60);
        kit.Game.PauseGame();
        // Lets the pause take hold before the pose is noted for comparison.
        kit.Tick(10);
        var pose = Pose();
        for (int i = 0; i < 10; i++)
        {
            kit.Tick(20);
            // Compares the weights one by one, over 200 ticks in all, long enough for a change of
            // idle clip to show.
            Assert.Equal(pose, Pose());
        }
        kit.Game.ResumeGame();
        // A weight strictly between 0 and 1 is a blend in progress, which proves that the idle
        // clips move on again after the pause.
        kit.Until(() => Pose().Any(static weight => weight is > 0 and < 1));

        float[] Pose() => [.. kit.Runner.Animator.Idles.Select(static idle => idle.Weight)];
    }

    /// <summary>It makes calm moments more frequent than play.</summary>
    [Fact]
    public void An_idle_animation_that_is_listed_several_times_plays()
    {
        using var kit = Zone(ZPGameRunnerGameplay.Luge);
        // The same clip is entered again under IdleAlt3, so two idle entries lead to a single
        // animation state.
        var calm = kit.Runner.Body.GetAnimClip(CoreAnims.Default)!.AnimClip;
        kit.Runner.Body.AddZoneAnimationsToRegionList(
            1,
            new() { ZPAnimationClips = [new() { CoreAnim = CoreAnims.IdleAlt3, AnimClip = calm }] }
        );
        kit.RunTo(19);
        kit.Tick(60);
        // The state must carry the full weight; an entry that is not playing may not pull the
        // shared clip down to 0.
        Assert.True(kit.Runner.ModelAnimComp![calm!.Name] is { IsPlaying: true, Weight: 1 });
    }
}
