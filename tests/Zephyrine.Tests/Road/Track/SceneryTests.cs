/*
 * Checks what the player sees of a track: animated scenery, sunlight, distance triggers and the
 * fading of pieces. Each test lays a fixed row of pieces with TrackKit.Section and calls
 * UpdateVisibility with the piece the runner is on, which shows pieces and sets the light. World
 * ticks then move animations and fades on. The fade tests share InStone, which gives the straight
 * pieces a solid material and a fading partner.
 */
namespace Zephyrine.Tests;

public class SceneryTests
{
    /// <summary>A straight piece with a tree that falls for a second, and dust half-way.</summary>
    static TrackPieceDefinition Tree(TrackTrigger trigger, out SceneObject tree)
    {
        // The part is named after its trigger, which is how it is found here and in the test.
        var piece = TrackKit.With(TrackKit.Straight(1), _ => { }, (trigger, 5, 6, 0, 1));
        tree = piece.Variations[0].Prefab!.Find(trigger.ToString())!;
        var fall = new Clip
        {
            Name = "Fall",
            Length = 1,
            Tracks =
            [
                new()
                {
                    Bone = "",
                    Channel = Channel.Position,
                    Times = [0, 1],
                    Values = [default, new(0, -2, 0, 0)],
                },
            ],
        };
        tree.Add(new AnimationPlayer { Clips = [fall] });
        // PlaysOnStart would let the dust fly at once; the test expects none before the event at
        // 0.5 s.
        var dust = tree.Add(
            new ParticleSystem
            {
                PlaysOnStart = true,
                Loops = false,
                Rate = 60,
            }
        );
        tree.Add(
            new TrackPieceAnimation
            {
                AnimParticleEvents = [new() { Time = 0.5f, ParticleSystems = [dust] }, new() { Time = 1, ParticleSystems = [dust] }],
            }
        );
        return piece;
    }

    [Theory]
    [InlineData(TrackTrigger.Stumble, false)]
    [InlineData(TrackTrigger.AnimationStart, false)]
    [InlineData(TrackTrigger.Shadow, true)]
    public void A_part_of_the_scenery_that_the_runner_sets_moving_waits_for_him(TrackTrigger trigger, bool playsAtOnce)
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), Tree(trigger, out _));
        kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1));
        var piece = kit.Creator.Root!.GetNextPieceOnMain()!;
        kit.System.UpdateVisibility(kit.Creator.Root);
        // The tree from the template is of no use here: the piece on the track has its own, which
        // is looked up by name.
        var tree = piece.Object.Find(trigger.ToString())!;
        for (int i = 0; i < 30; i++)
            kit.World.Tick();
        Assert.Equal(playsAtOnce, tree.Get<AnimationPlayer>()!.IsPlaying());
        if (playsAtOnce)
            return;

        Assert.Equal(0, tree.Get<ParticleSystem>()!.Count);
        // The fall covers 2 m in 1 s. After 12 ticks 0.4 s have gone by, short of the dust at 0.5
        // s; after 24 ticks it is 0.8 s, so the dust is out and the tree is 1.6 m down.
        piece.OnAnimationTrigger(tree, relSpeed: 1);
        for (int i = 0; i < 12; i++)
            kit.World.Tick();
        Assert.Equal(0, tree.Get<ParticleSystem>()!.Count);
        for (int i = 0; i < 12; i++)
            kit.World.Tick();
        Assert.True(tree.Get<ParticleSystem>()!.Count > 0, "the dust of the middle of the fall is missing");
        Assert.Equal(-1.6f, tree.LocalPosition.Y, 0.1f);
    }

    [Fact]
    public void A_tunnel_stays_dark_until_the_runner_has_left_it()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Straight(1));
        var root = kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1))!;
        kit.System.UpdateVisibility(root);
        kit.Creator.SetSunlight(0.3f);
        kit.System.UpdateVisibility(root);
        Assert.Equal(0.3f, kit.System.Sunlight);
        // Light set during one track must not reach the next, which starts at full sunlight again.
        kit.Creator.CleanupTrack();
        kit.System.UpdateVisibility(kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1))!);
        Assert.Equal(1, kit.System.Sunlight);
    }

    [Fact]
    public void A_dark_zone_stays_dark_up_to_its_exit_and_not_behind_it()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0));
        var mine = SceneObject.Create("Mine").Add(new RegionZoneInfo { ID = 2, Sunlight = 0.6f });
        mine.Definitions = [TrackKit.Piece(0, "Tunnel", TrackKit.Ahead(12)), TrackKit.Piece(1, "Exit", TrackKit.Ahead(12))];
        for (int id = 0; id < 2; id++)
            mine.Definitions[id].ID = new(0, 2, id);
        mine.Definitions[1].CategoryType = TrackPieceDefinition.Category.ZoneExitTransition;
        kit.System.RegionZoneInfos.Add(mine);
        kit.System.CreatePools();
        kit.System.InitializeTrack();

        // The way leads through the tunnel and the exit of the mine to a straight piece of the
        // first zone.
        var way = new TrackSection
        {
            Pieces = [.. mine.Definitions.Append(kit.Zone.Definitions[0]).Select(d => new QueuedTrackPiece { ID = d.ID })],
        };
        var tunnel = kit.Creator.CreateInitialTrack(way)!;
        kit.System.UpdateVisibility(tunnel);
        // Nobody has called SetSunlight yet, so the 0.6 comes from the zone itself.
        Assert.Equal(0.6f, kit.System.Sunlight);
        kit.Creator.SetSunlight(0.3f);
        // The root is now the exit piece. It still belongs to the mine, yet it is in full light,
        // and the 0.3 set in the tunnel is gone as well.
        kit.System.UpdateVisibility(kit.Creator.AdvanceToNextPieceAndBuild(tunnel));
        Assert.Equal(1, kit.System.Sunlight);
    }

    /// <summary>Notes when it fires.</summary>
    sealed class Bell : TrackPieceTrigger
    {
        [Live]
        public string Heard = "";

        /// <summary>
        /// Appending makes a second firing visible as "dingding".
        /// </summary>
        protected override void DoTrigger(float currentSpeed, float relSpeed) => Heard += "ding";

        protected override void OnDisableTrigger() => Heard += "off";
    }

    [Fact]
    public void Track_triggers_fire_once_before_the_runner_and_never_on_the_other_branch()
    {
        var bell = TrackKit.Straight(1);
        bell.Variations[0].Prefab!.Get<TrackPieceInfo>()!.Triggers.Add(bell.Variations[0].Prefab!.Add(new Bell { TriggerDistance = 5 }));
        var fork = TrackKit.Fork(2);
        // Both branches begin with the bell piece, so the one not taken has a trigger of its own
        // to switch off.
        foreach (var branch in fork.JunctionPostPieces)
            branch.PathPostPieces[0].ID = new(0, 1, 1);
        using var kit = new TrackKit(1, TrackKit.Straight(0), bell, fork);
        kit.Region.DistanceTriggers = true;
        var root = kit.Creator.CreateInitialTrack(TrackKit.Section(0, 2))!;
        kit.System.UpdateVisibility(root);
        var junction = root.GetNextPieceOnMain()!;
        junction.SetSelectedPath(1);
        // 48 calls in steps of half a metre. An exact "ding" shows that the repeated checks fire
        // the trigger only once, and an exact "off" that the other branch never fired.
        for (float metres = 0; metres < 24; metres += 0.5f)
            kit.Creator.CheckTriggers(-metres, 1, 1);
        Assert.Equal("off", junction.GetNextPiece(0)!.Object.Get<Bell>()!.Heard);
        Assert.Equal("ding", junction.GetNextPiece(1)!.Object.Get<Bell>()!.Heard);
    }

    /// <summary>A track whose straight pieces are of a stone that fades.</summary>
    static TrackKit InStone(out Material solid, out Material fading, params TrackPieceDefinition[] others)
    {
        solid = new() { Name = "stone" };
        fading = new() { Name = "stone fade", Values = { ["_FadeOutDistFar"] = 0, ["_FadeOutDistNear"] = 0 } };
        var piece = TrackKit.Straight(0);
        var template = piece.Variations[0].Prefab!;
        template.Get<TrackPieceInfo>()!.Renderers.Add(template.Add(new MeshRenderer { SharedMaterial = solid }));
        TrackKit kit = new(1, [piece, .. others]);
        kit.Region.CommonFadeMaterials.Add(new() { Opaque = solid, Alpha = fading });
        kit.System.Pools.Clear();
        kit.System.InitializeTrack();
        kit.System.CreatePools();
        return kit;
    }

    [Fact]
    public void Track_pieces_fade_in_far_off_and_are_solid_near_the_runner()
    {
        using var kit = InStone(out var solid, out var fading);
        Assert.Equal((80, 65), (fading["_FadeOutDistFar"], fading["_FadeOutDistNear"]));

        kit.Creator.CreateInitialTrack(TrackKit.Section(0, 0, 0, 0, 0, 0, 0));
        kit.System.UpdateVisibility(kit.Creator.Root!);
        kit.World.Tick();
        string seen = "";
        // The loop ends at the first inactive piece, so seven letters also prove that the whole
        // row is shown. The four nearest pieces are solid and the last three fade.
        for (var next = kit.Creator.Root; next is { Object.Active: true }; next = next.GetNextPieceOnMain())
            seen += next.PieceInfo.Renderers[0].SharedMaterial == solid ? 's' : 'f';
        Assert.Equal("ssssfff", seen);
    }

    /// <summary>Otherwise it would stand there from one picture to the next.</summary>
    [Fact]
    public void Track_pieces_behind_a_corner_fade_in_when_they_come_into_view()
    {
        using var kit = InStone(out var solid, out _, TrackKit.Left(1));
        var root = kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1, 1, 0))!;
        kit.System.UpdateVisibility(root);
        // The fourth piece, behind two left turns, which is out of sight from the first one.
        var hidden = root.GetNextPieceOnMain()!.GetNextPieceOnMain()!.GetNextPieceOnMain()!;
        Assert.False(hidden.Object.Active);

        kit.System.UpdateVisibility(root.GetNextPieceOnMain()!);
        var look = hidden.PieceInfo.Renderers[0];
        float metres = 0;
        for (int tick = 0; tick < 24; tick++)
        {
            // The far distance may grow by 16 m a tick at most and never shrink, starting from 0,
            // so the piece cannot pop up at once.
            Assert.InRange(look.SharedMaterial!["_FadeOutDistFar"] - metres, 0, 16);
            metres = look.SharedMaterial!["_FadeOutDistFar"];
            kit.World.Tick();
        }
        Assert.InRange(metres, 50, 80);
        for (int tick = 0; tick < 12; tick++)
            kit.World.Tick();
        // Once the fade is over the piece goes back to the shared solid material.
        Assert.Same(solid, look.SharedMaterial);
    }

    /// <summary>A player who gives up in that moment finds the road of a later run whole, though a piece of it is the same.</summary>
    [Fact]
    public void A_track_piece_that_was_fading_in_is_whole_in_the_next_run()
    {
        using var kit = InStone(out _, out var fading, TrackKit.Left(1));
        var root = kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1, 1, 0))!;
        kit.System.UpdateVisibility(root);
        kit.System.UpdateVisibility(root.GetNextPieceOnMain()!);
        var arriving = root.GetNextPieceOnMain()!.GetNextPieceOnMain()!.GetNextPieceOnMain()!;

        // New one-piece tracks are laid until the pool hands out the piece that was fading. The
        // bound stops the search with a failure should it never come back.
        for (int start = 0; root != arriving; start++)
        {
            Assert.InRange(start, 0, 99);
            kit.System.InitializeTrack();
            root = kit.Creator.CreateInitialTrack(TrackKit.Section(0))!;
        }
        kit.System.UpdateVisibility(root);
        // This is checked before a tick. The piece must wear the shared fading material with its
        // full distances, not one left half-way through a fade.
        Assert.Same(fading, root.PieceInfo.Renderers[0].SharedMaterial);
    }

    /// <summary>Otherwise the branch would be gone from one picture to the next, though it may bend back into sight.</summary>
    [Fact]
    public void The_branch_of_the_road_that_was_not_taken_fades_out()
    {
        using var kit = InStone(out _, out _, TrackKit.Fork(1));
        // A track that begins with a fork has one branch only.
        var root = kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1, 0, 0))!;
        kit.System.UpdateVisibility(root);
        var fork = kit.Creator.AdvanceToNextPieceAndBuild(root);
        fork.SetSelectedPath(1);
        // Path 1 is taken, so this is the first piece of the other branch. It is held here because
        // the runner then moves two pieces on.
        var left = fork.GetNextPiece(0)!;
        kit.Creator.AdvanceToNextPieceAndBuild(kit.Creator.AdvanceToNextPieceAndBuild(fork));
        var look = left.PieceInfo.Renderers[0];
        // The piece has to stay active while its far distance shrinks from about 80 m to 8 m.
        for (float metres = 80; metres > 8; metres = look.SharedMaterial!["_FadeOutDistFar"])
        {
            Assert.True(left.Object.Active);
            Assert.InRange(look.SharedMaterial!["_FadeOutDistFar"], metres - 8, metres);
            kit.World.Tick();
        }
        // With 8 m or less to go, six more ticks must be enough to take it off the road.
        for (int tick = 0; tick < 6; tick++)
            kit.World.Tick();
        Assert.False(left.Object.Active);
    }
}
