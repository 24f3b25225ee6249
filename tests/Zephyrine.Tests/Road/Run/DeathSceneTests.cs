/*
 * Checks what a runner's death does to the scene around him and what a revival must undo. The
 * tests build a RunKit, run to a spot on the track and bring on a death through Dangers.Kill, by
 * letting the runner leave the path, or by starting a scene on the act itself. They then read the
 * model, the renderers, the camera or the pickups. Where a revival matters the order is fixed:
 * wait for IsGameOver, call ContinueGame, then wait until the runner is no longer dead. World,
 * input and managers are reached through statics, so each test disposes its kit at its end.
 */
namespace Zephyrine.Tests;

public class DeathSceneTests
{
    [Theory]
    [InlineData(DeathTypes.Fire)]
    [InlineData(DeathTypes.WaterLeft)]
    [InlineData(DeathTypes.SceneryTree)]
    [InlineData(DeathTypes.DeathThrow)]
    public void A_revived_runner_has_his_hat_colour_and_place_again(DeathTypes death)
    {
        using var kit = new RunKit();
        // The smallest body that the scenes can work on: a default clip, a head bone, and a hat
        // with a skinned renderer of its own. The renderer is looked up again below on the
        // runner's model, because that is where the effects show.
        var body = new SceneObject("Rook");
        body.Add(new AnimationPlayer { Clips = [new Clip { Name = "Default", Length = 1 }] });
        new SceneObject("Bone Head").SetParent(body, keepWorld: false);
        var own = new SceneObject(Hat.OwnHat);
        own.SetParent(body, keepWorld: false);
        own.Add(new SkinnedRenderer { SharedMaterial = new() });
        kit.Game.Stage.ChangeRunner(new() { BundleInfo = { CharacterID = 0 }, GameDataPrefab = body });
        kit.Start().RunTo(5);
        var model = kit.Runner.ModelObject!;
        var hat = model.Find(Hat.OwnHat)!.Get<SkinnedRenderer>()!;

        kit.Runner.Dangers.Kill(death);
        kit.Tick(60);
        Assert.False(hat.IsEnabled);
        // NotEqual on two truth values means exactly one holds. For Fire the left side is true, so
        // no lost hat may exist; for the other deaths it is false, so one must lie in the world.
        Assert.NotEqual(death == DeathTypes.Fire, World.Current.Find("Lost hat") is not null);

        kit.Until(() => kit.Game.IsGameOver);
        kit.Game.ContinueGame();
        kit.Until(() => !kit.Game.IsPaused && !kit.Runner.IsDead);
        // Alpha is set to 1 before the comparison, so only red, green and blue have to be white
        // again. The null demands that the lost hat has left the world.
        Assert.Equal((true, Color.White, null), (hat.IsEnabled, hat.Shown!.Color with { A = 1 }, World.Current.Find("Lost hat")));
        Assert.True(model.LocalPosition.Length() < 0.01f, model.LocalPosition.ToString());
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_runner_who_crashes_leaves_a_hole_in_the_wall_until_he_is_revived()
    {
        using var kit = new RunKit();
        kit.Start().RunTo(5);
        // Two metres wide and high, and another one far above him.
        Vector3[] corners = [new(-1, 0, 0), new(1, 0, 0), new(1, 2, 0), new(-1, 0, 0), new(1, 2, 0), new(-1, 2, 0)];
        // Two squares of 2 by 2 metres give 8 square metres, the second lifted by 5 metres so that
        // a crash at body height cannot reach it.
        var wall = new Mesh
        {
            Positions = [.. corners, .. corners.Select(static c => c with { Y = c.Y + 5 })],
            Normals = new Vector3[12],
            Colors = new uint[12],
        };
        var thing = new SceneObject("wall") { Position = kit.Runner.Object.Position + kit.Runner.CurrentDirection };
        thing.SetParent(kit.Runner.CurrentTrackPiece!.Object);
        var renderer = thing.Add(
            new MeshRenderer
            {
                Mesh = wall,
                SharedMaterial = new() { Shader = "Solid" },
            }
        );

        kit.Runner.Dangers.Kill(DeathTypes.Wheel);
        var broken = renderer.Mesh!;
        // Of the 8 square metres 6.7 to 7.4 must remain, so the hole takes between 0.6 and 1.3.
        Assert.InRange(Area(broken.Positions), 6.7f, 7.4f);
        // The upper square must keep its six corners unchanged and in order, which shows that the
        // cut stays near the runner.
        Assert.Equal(wall.Positions[6..], broken.Positions.Where(static p => p.Y >= 5));

        kit.Until(() => kit.Game.IsGameOver);
        kit.Game.ContinueGame();
        kit.Until(() => !kit.Game.IsPaused && !kit.Runner.IsDead);
        // Compares references: the very mesh assigned at the start has to be back, not a patched
        // copy with the same shape.
        Assert.Same(wall, renderer.Mesh);

        // Every three positions form a triangle whose area is half the length of the cross
        // product. For (-1,0), (1,0), (1,2) the edges are (2,0) and (2,2), the product is 4 and
        // the area 2.
        static float Area(Vector3[] places) => places.Chunk(3).Sum(static t => Vector3.Cross(t[1] - t[0], t[2] - t[0]).Length() / 2);
    }

    [Fact]
    public void An_arm_that_throws_the_runner_away_stays_visible_before_the_camera()
    {
        using var kit = new RunKit();
        kit.Start().RunTo(5);
        var melting = new Material { ["_MeltDistFar"] = 6 };
        var arm = new SceneObject("arm");
        arm.SetParent(kit.Runner.CurrentTrackPiece!.Object);
        var renderer = arm.Add(new MeshRenderer { SharedMaterial = melting });

        kit.Runner.Dangers.Kill(DeathTypes.DeathThrow);
        // Only the material shown may lose the property. The shared one must keep it, as the last
        // line of the test checks, because other renderers can use the same instance.
        Assert.False(renderer.Shown!.Has("_MeltDistFar"));

        kit.Until(() => kit.Game.IsGameOver);
        kit.Game.ContinueGame();
        kit.Until(() => !kit.Runner.IsDead);
        Assert.Same(melting, renderer.Shown);
        Assert.True(melting.Has("_MeltDistFar"));
    }

    [Theory]
    [InlineData(float.NegativeInfinity)]
    [InlineData(-2)]
    public void A_runner_who_steps_off_a_ledge_falls_straight_down_without_the_pack(float water)
    {
        var ledge = TrackKit.With(TrackKit.Straight(1), static kind => kind.IsLedgeLeft = true, (TrackTrigger.MissedTurn, 2, 4, -3, -1));
        ledge.Variations[0].Prefab!.Get<TrackPieceInfo>()!.WaterLevel = water;
        using var kit = new RunKit(TrackKit.Straight(2), TrackKit.Straight(3), ledge);
        kit.Start();
        Input.Current.Press(Key.A);
        // The key stays down until he is on the ledge and MetresToGap has dropped below -2;
        // letting go there takes him off the ledge and over the gap.
        kit.Until(() => kit.Runner.CurrentTrackPiece!.Definition.IsLedge && kit.Runner.Dangers.MetresToGap < -2);
        Input.Current.Release(Key.A);
        kit.Until(() => !kit.Runner.IsOverGround);
        var place = kit.Runner.CurrentPosition;
        var body = kit.Runner.ModelObject!;
        float height = body.Position.Y,
            speed = 0,
            leap = 0;
        // Counts only ticks in which the runner is dead, so the loop covers the whole fall and
        // five ticks beyond it, where a switch to the death scene could make the body jump.
        for (int deadFor = 0; deadFor < 5; deadFor += kit.Runner.IsDead ? 1 : 0)
        {
            kit.Tick(1);
            // The height gained in this tick. The next line compares it with the previous gain
            // before overwriting it, as the right side of a tuple is evaluated first: gains of
            // -0.02 and then -0.05 make a leap of 0.03.
            float now = body.Position.Y - height;
            (leap, speed, height) = (MathF.Max(leap, MathF.Abs(now - speed)), now, body.Position.Y);
        }
        Assert.InRange(leap, 0, 0.05f);
        Assert.InRange(Vector3.Dot(body.Position - place, kit.Runner.CurrentDirection), 0, 2);
        // The runner falls clear of the path, which does not come between him and the camera.
        var right = kit.Runner.Object.Right;
        float aside = Vector3.Dot(body.Position - place, right);
        // The upper bound is the camera's own distance aside, so the body has to lie between 1.2
        // metres from the starting place and the camera.
        Assert.InRange(aside, 1.2f, Vector3.Dot(kit.Runner.Dangers.Act.CameraPlace - place, right));
        // The pack stays on the road.
        Assert.True(Vector3.Dot(kit.Game.Stage.TheChaser!.TargetPosition - place, kit.Runner.CurrentDirection) < 0.5f);
    }

    /// <summary>At a corner the camera looks on from over the open water, but not through the road.</summary>
    [Theory]
    [InlineData(TrackTrigger.FallSaver)]
    [InlineData(TrackTrigger.None)]
    public void A_runner_who_jumps_beside_a_narrow_path_is_thrown_back_or_seen_falling(TrackTrigger below)
    {
        var ledge = TrackKit.With(TrackKit.Left(1), static kind => kind.IsLedgeLeft = true, (below, 0, 9, -3, -1));
        ledge.Variations[0].Prefab!.Get<TrackPieceInfo>()!.WaterLevel = -20;
        using var kit = new RunKit(TrackKit.Straight(2), TrackKit.Straight(3), ledge);
        kit.Start();
        kit.Runner.Dangers.ResetStumbleDanger();
        Input.Current.Press(Key.A);
        kit.RunTo(32);
        kit.Press(Key.Up);
        Input.Current.Release(Key.A);
        kit.Until(() => !kit.Runner.IsOverGround);
        var act = kit.Runner.Dangers.Act;
        kit.Tick(2);
        // The scene may start only if nothing below saves him; with a FallSaver there he is still
        // in play.
        Assert.Equal(below == TrackTrigger.None, act.IsOn);
        for (int i = 0; i < 20; i++)
        {
            float aside = kit.Runner.Object.Position.X;
            kit.Tick();
            // The tolerance bounds the sideways movement per step, so being thrown back has to be
            // a glide and not a jump to the path.
            Assert.Equal(aside, kit.Runner.Object.Position.X, 0.3f);
        }
        if (act.IsOn)
            Assert.True(act.CameraPlace.Y > kit.Runner.CurrentPosition.Y);
        else
            Assert.Equal((-1, true), (kit.Runner.PlayerXOffset, kit.Runner.Actions.IsStumbling));
    }

    /// <summary>Beside a corner lies open water, but where the road parts an arm of it would hide him.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_camera_watches_a_drowning_runner_from_the_side_only_over_open_water(bool parts)
    {
        var end = TrackKit.Fork(1);
        (end.IsJunction, end.IsYJunction) = (!parts, parts);
        end.Variations[0].Prefab!.Get<TrackPieceInfo>()!.WaterLevel = -2;
        using var kit = new RunKit(TrackKit.Straight(2), TrackKit.Straight(3), end);
        kit.Start();
        var act = kit.Runner.Dangers.Act;
        // No key is pressed, so the runner takes neither arm and goes straight on at the fork
        // until his scene begins.
        kit.Until(() => act.IsOn);
        float aside = Vector3.Dot(act.CameraPlace - kit.Runner.CurrentPosition, kit.Runner.Object.Right);
        // Where the road parts the camera must stay within a metre of his line; at a plain
        // junction it must stand at least a metre aside.
        Assert.Equal(parts, MathF.Abs(aside) < 1);
    }

    [Fact]
    public void Things_between_the_camera_and_a_dead_runner_are_hidden_until_he_is_revived()
    {
        using var kit = new RunKit();
        kit.Start().RunTo(5);
        var things = PickupManager.Instance!;
        // Both shields hang 3 metres behind him, on the camera's side, one 2 metres up in its view
        // and one 12 metres up, well above it. Hence the expected pair: first hidden, second still
        // active.
        foreach (int up in (int[])[2, 12])
            things.Ask(
                new(
                    kit.Runner.CurrentPosition - 3 * kit.Runner.CurrentDirection + new Vector3(0, up, 0),
                    Quaternion.Identity,
                    BonusItemType.Shield,
                    kit.Runner.CurrentTrackPiece!,
                    up,
                    Time.Now
                )
            );
        kit.Tick(3);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryTree);
        Assert.Equal([false, true], things.OnTrack.Select(static thing => thing.Object.Active));
        kit.Until(() => kit.Game.IsGameOver);
        kit.Game.ContinueGame();
        kit.Until(() => !kit.Game.IsPaused && !kit.Runner.IsDead);
        Assert.All(things.OnTrack, static thing => Assert.True(thing.Object.Active));
    }

    [Fact]
    public void The_camera_moves_smoothly_away_from_the_place_where_a_runner_fell()
    {
        using var kit = new RunKit();
        kit.Start().RunTo(5);
        var act = kit.Runner.Dangers.Act;
        // The scene is started and advanced by hand, without ticks of the kit, so nothing but the
        // act moves the camera: 90 steps of 1/60 make 1.5 seconds.
        act.Begin(static runner => new Fall(runner));
        var aim = act.CameraAim;
        var (leap, lowest) = (0f, aim.Y);
        for (int i = 0; i < 90; i++)
        {
            act.Advance(1 / 60f);
            (leap, aim) = (MathF.Max(leap, Vector3.Distance(aim, act.CameraAim)), act.CameraAim);
            // Keeps the deepest point of the aim; the camera has to follow the fall to 4 to 6
            // metres below zero and then stop.
            lowest = MathF.Min(lowest, aim.Y);
        }
        Assert.InRange(lowest, -6, -4);
        Assert.InRange(leap, 0, 0.5f);
    }

    [Fact]
    public void Every_kind_of_death_has_a_scene_of_its_own()
    {
        using var kit = new RunKit();
        kit.Start().RunTo(5);
        // Takes the kinds from the enum, so a newly added one is covered without a change here.
        // None is left out, as it stands for no death.
        foreach (var death in Enum.GetValues<DeathTypes>())
            if (death != DeathTypes.None)
                kit.Runner.Dangers.Kill(death);
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void The_hole_that_a_crashed_runner_left_in_a_wall_closes_when_the_run_begins_anew()
    {
        using var kit = new RunKit();
        kit.Start().RunTo(5);
        // A wall 4 metres wide and 2 high has 8 square metres; the range below therefore allows a
        // hole of 0.4 to 1.5.
        Vector3[] corners = [new(-2, 0, 0), new(-2, 2, 0), new(2, 2, 0), new(-2, 0, 0), new(2, 2, 0), new(2, 0, 0)];
        var whole = new Mesh
        {
            Positions = corners,
            Normals = [.. corners.Select(_ => -Vector3.UnitZ)],
            Colors = new uint[corners.Length],
        };
        var wall = SceneObject.Create("wall", kit.Runner.CurrentTrackPiece!.Object);
        wall.Place(kit.Runner.Object.ToWorld(new(0, 0, 0.5f)), kit.Runner.Object.Rotation);
        var shown = wall.Add(new MeshRenderer { Mesh = whole, SharedMaterial = new() });

        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        Assert.InRange(shown.Mesh!.Positions.Chunk(3).Sum(t => Vector3.Cross(t[1] - t[0], t[2] - t[0]).Length() / 2), 6.5f, 7.6f);

        // Reset alone must give the mesh back, without the way through game over and ContinueGame.
        kit.Runner.Dangers.Reset();
        Assert.Same(whole, shown.Mesh);
    }
}
