namespace Zephyrine.Tests;

public class TrackVisibilityTests
{
    static TrackPieceDefinition Curve(int id, bool left) => Bend(TrackKit.Straight(id, 6), left);

    static TrackPieceDefinition Bend(TrackPieceDefinition piece, bool left)
    {
        (piece.IsCurveLeft, piece.IsCurveRight) = (left, !left);
        return piece;
    }

    /// <summary>The way may go straight on, or aside.</summary>
    static TrackPieceDefinition SideRoad(int id)
    {
        var piece = TrackKit.Fork(id);
        piece.IsOptionalJunction = true;
        return piece;
    }

    /// <param name="track">l and r are turns, c is a bend to the left, s is straight, j is a fork with a straight piece behind it.</param>
    [Theory]
    [InlineData("sllss", "11100", "after two left turns the track would come back from the side")]
    [InlineData("slrlrs", "11111", "turns to both sides")]
    [InlineData("sccccs", "111111", "bends near the runner")]
    [InlineData("ssssccccs", "111111100", "bends far off")]
    [InlineData("sjlss", "111111", "straight on at a fork is no turn")]
    public void The_track_behind_two_turns_to_the_same_side_is_hidden(string track, string shown, string why)
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Left(1), TrackKit.Right(2), Curve(3, left: true), SideRoad(4));
        kit.Region.CullDistance = kit.Region.GrowDistance = 500;
        kit.Creator.CreateInitialTrack(TrackKit.Section([.. track.Select(c => "slrcj".IndexOf(c))]));
        kit.System.UpdateVisibility(kit.Creator.Root!);
        string seen = "";
        for (var piece = kit.Creator.Root; piece is not null && seen.Length < shown.Length; piece = piece.GetNextPieceOnMain())
            seen += piece.Object.Active ? '1' : '0';
        Assert.True(shown == seen, $"{why}: {seen}");
    }
}
