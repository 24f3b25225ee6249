/*
 * Checks how the track creator lays pieces end to end, moves a point along them, removes what is
 * left behind and finds a spot for a revival. Most tests fix the order of pieces with Plan before
 * CreateInitialTrack, since pieces laid in that call already follow the pacing. Turns are decided
 * in a handler of OnDoTurn, and the point is walked in steps of 0.35 m until the state to be
 * checked is reached.
 */
namespace Zephyrine.Tests;

public class TrackTests
{
    static readonly Vector3 Ahead = -Vector3.UnitZ,
        RightOfAhead = -Vector3.UnitX;

    [Fact]
    public void Track_pieces_join_at_their_exits_and_turn_to_the_right_side()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Right(1), TrackKit.Left(2));
        Plan(kit, 1, 0, 2, 0);
        var piece = kit.Creator.CreateInitialTrack(TrackKit.Section(0))!.GetNextPieceOnMain()!;

        // The right turn starts at z = -12, has its corner at -18 and leaves towards -x, so the
        // next piece runs from x = -6 to -18. The left turn after it brings the track back to its
        // first direction.
        Assert.Equal(["Right", "Straight", "Left", "Straight"], Names(piece, 4));
        Near(new(0, 0, -12), piece.GetMainPath()[0]);
        var across = piece.GetNextPieceOnMain()!;
        Near(new(-6, 0, -18), across.GetMainPath()[0]);
        Near(new(-18, 0, -18), across.GetMainPath()[^1]);
        Near(RightOfAhead, across.Object.Rotation.Ahead());
        Near(Ahead, across.GetNextPieceOnMain()!.GetNextPieceOnMain()!.Object.Rotation.Ahead());
    }

    [Fact]
    public void A_long_way_keeps_the_track_built_ahead_and_short_behind_without_garbage()
    {
        using var kit = new TrackKit();
        kit.Creator.CreateInitialTrack();
        var point = kit.Start();
        kit.Creator.OnDoTurn += piece => piece.SetSelectedPath(kit.World.Random.Next(piece.GetNumPaths()));
        // This walks 3000 m in all. With pieces of 12 m, the upper limit of 24 behind the runner
        // is two pieces.
        for (int i = 0; i < 100; i++)
        {
            kit.Walk(ref point, 30);
            Assert.InRange(LengthAhead(kit.Creator.Root!), 78, 140);
            Assert.InRange(kit.Creator.OldTrackPieces.Sum(p => p.Length), 10, 24);
        }
        Assert.Empty(kit.Complaints);
        Assert.InRange(Garbage.Of(() => kit.Walk(ref point, 3000), 2000), 0, 2000);
    }

    [Fact]
    public void The_branch_that_was_not_chosen_is_removed_when_the_runner_has_left_the_junction()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Fork(1));
        Plan(kit, 1, 0);
        kit.Creator.CreateInitialTrack(TrackKit.Section(0, 0));
        kit.Creator.OnDoTurn += piece => piece.SetSelectedPath(1);
        var point = kit.Start();
        while (!point.Piece.Definition.IsJunction)
            kit.Walk(ref point, 0.1f);
        var fork = point.Piece;
        Assert.Equal(2, fork.NextTrackPieces.Count);
        // Segment 0 of the fork is the 6 m up to its corner; beyond it the point faces along path
        // 1, the right one.
        while (point.Segment == 0)
            kit.Walk(ref point, 0.1f);
        Near(RightOfAhead, point.Forward);

        var (left, right) = (fork.GetNextPiece(0)!, fork.GetNextPiece(1)!);
        while (point.Piece == fork)
            kit.Walk(ref point, 0.1f);
        Assert.Same(right, point.Piece);
        // The unused branch outlasts the step off the fork and goes when the runner leaves the
        // piece behind it. A null Creator is the sign that a piece was removed.
        Assert.NotNull(left.Creator);
        while (point.Piece == right)
            kit.Walk(ref point, 0.1f);
        Assert.Null(left.Creator);
        Assert.NotNull(right.Creator);
    }

    [Fact]
    public void A_track_that_ends_right_behind_a_junction_is_removed_whole()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Fork(1));
        Plan(kit, 1, 0);
        kit.Creator.CreateInitialTrack(TrackKit.Section(0, 0));
        kit.Creator.OnDoTurn += piece => piece.SetSelectedPath(1);
        var point = kit.Start();
        // Stops one piece past the fork, where both branches are still laid, so the cleanup has to
        // find the branch not taken as well.
        while (point.Piece.PreviousTrackPiece is not { Definition.IsJunction: true })
            kit.Walk(ref point, 0.1f);
        kit.Creator.CleanupTrack();
        Assert.All(kit.Zone.Definitions, kind => Assert.Empty(kit.System.Pools.Find(kind.Variations[0].PieceName)!.Out));
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_corner_asks_for_a_turn_until_the_runner_may_pass()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Left(1));
        Plan(kit, 1, 0);
        kit.Creator.CreateInitialTrack(TrackKit.Section(0, 0));
        int asked = 0;
        List<int> heard = [];
        kit.Creator.OnDoTurn += piece =>
        {
            // Refuses three times by going back a segment and lets the fourth turn pass. The point
            // meanwhile runs straight on, which is why its distance exceeds the 6 m to the corner.
            if (++asked < 4)
                piece.RevertToPreviousSegment();
        };
        kit.Creator.OnNextSegment += piece =>
        {
            if (piece.Definition.IsTurn)
                heard.Add(piece.CurrentSegment);
        };
        var point = kit.Start();
        while (asked < 3)
            kit.Walk(ref point, 0.1f);
        Near(Ahead, point.Forward);
        Assert.True(point.DistanceOnSegment > 6);
        kit.Walk(ref point, 0.1f);
        Near(-RightOfAhead, point.Forward);
        // Refused turns leave the piece on segment 0; the 1 at the end is the turn that passed.
        Assert.Equal([0, 0, 0, 0, 1], heard);
    }

    [Fact]
    public void A_planned_section_of_the_track_is_laid_through_every_branch()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Fork(1), TrackKit.Left(2));
        Plan(kit, 0);
        // The fork brings its own straight piece for each branch, and this goes before the left
        // turn that the section names next.
        var section = TrackKit.Section(0, 0, 1, 2, 0, 0, 0, 0, 0, 0, 0, 0);
        section.Pieces[2].EnterPiece.DisplayMessageText = "turn";
        var root = kit.Creator.CreateInitialTrack(section)!;
        kit.Creator.AdvanceToNextPieceAndBuild(root);

        var fork = root.GetNextPieceOnMain()!.GetNextPieceOnMain()!;
        Assert.Equal("turn", fork.EnterPiece!.DisplayMessageText);
        for (int branch = 0; branch < 2; branch++)
            Assert.Equal(["Straight", "Left", "Straight"], Names(fork.GetNextPiece(branch)!, 3));
        // Laying the section must not use up the caller's list.
        Assert.Equal(12, section.Count);
    }

    [Fact]
    public void The_safe_spot_for_a_revival_lies_in_the_middle_of_a_plain_track_piece()
    {
        var turn = TrackKit.Left(1);
        var dusk = new TrackTriggerSetSkyboxSunlight
        {
            SetSunlight = TrackTriggerSetSkyboxSunlight.SetSunlightType.CustomValue,
            CustomSunlightValue = 0.3f,
        };
        // The trigger has to be on the template before the kit is made, because the kit's
        // constructor creates the pools.
        turn.Variations[0].Prefab!.Get<TrackPieceInfo>()!.Triggers.Add(turn.Variations[0].Prefab!.Add(dusk));
        using var kit = new TrackKit(1, TrackKit.Straight(0), turn, TrackKit.JumpOver(2));
        Plan(kit, 1, 2, 0);
        var root = kit.Creator.CreateInitialTrack(TrackKit.Section(0))!;
        // The turn is passed over, and the piece after it without a look.
        var safe = root.GetNextPieceOnMain()!.GetNextPieceOnMain()!.GetNextPieceOnMain();
        Assert.True(kit.Creator.FindSafeSpot(root, out var spot));
        Assert.Same(safe, spot.Piece);
        Assert.Same(spot.Piece, kit.Creator.Root);
        // Of the five points, number 2 lies at 6 m, half of the 12.
        Assert.Equal(2, spot.Segment);
        Near(spot.Piece.GetMainPath()[2], spot.Position);
        // The trigger on the turn took effect although the search passed that piece over.
        Assert.Equal(0.3f, kit.System.Sunlight);
    }

    /// <summary>
    /// The numbers are positions in the zone's definitions; they match the piece numbers as long as
    /// a test passes its pieces in that order.
    /// </summary>
    static void Plan(TrackKit kit, params int[] pieces)
    {
        var pacing = SceneObject.Create("Plan").Add<PlannedPacing>();
        foreach (int id in pieces)
            pacing.Plan.Enqueue(kit.Zone.Definitions[id]);
        kit.Creator.PushPacing(pacing);
    }

    /// <summary>
    /// Cuts off what With adds to the name, so "Right MissedTurn1" reads "Right". A track shorter
    /// than count fails with a null reference.
    /// </summary>
    static IEnumerable<string> Names(TrackPiece? piece, int count)
    {
        for (; count > 0; count--, piece = piece!.GetNextPieceOnMain())
            yield return piece!.Definition.DisplayName.Split(' ')[0];
    }

    /// <summary>
    /// Gives the length of the shortest way onward, without the piece itself; an open end counts 0.
    /// If branches of 36 and 24 m follow a fork, the result is 24. Min throws if the list holds
    /// nothing but nulls.
    /// </summary>
    static float LengthAhead(TrackPiece piece) =>
        piece.NextTrackPieces.Count == 0 ? 0 : piece.NextTrackPieces.Where(n => n is not null).Min(n => n!.Length + LengthAhead(n));

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}

static class Directions
{
    /// <summary>Pieces lie along their own -z.</summary>
    public static Vector3 Ahead(this Quaternion rotation) => Vector3.Transform(-Vector3.UnitZ, rotation);
}
