namespace Content;

/// <summary>Places where the road ends over the abyss and goes on to the side.</summary>
static class Corners
{
    /// <summary>Metres to the corner, and on from it.</summary>
    const float Arm = 9;
    /// <summary>The floor goes on a little behind the corner: late turns still hold.</summary>
    const float Apron = 3.2f;
    const float Near = Arm - RoadKit.Half, Far = Arm + Apron;

    /// <summary>The road leads to one side, or to both; a sign beyond the abyss points the way.</summary>
    public static Action<PieceMaker> Turn(this RoadKit road, Action<PieceMaker, float, int[]> sign, params int[] sides) => piece =>
    {
        piece.Corner(Arm, Arm, sides);
        road.Road(piece, 0, Near);
        road.Floor(piece, -RoadKit.Half, RoadKit.Half, Near, Far);
        road.Brink(piece, -RoadKit.Half, RoadKit.Half, Far - 0.32f);
        foreach (int side in sides) Branch(road, piece, side);
        if (sides.Length == 1)
        {
            road.Rim(piece, -sides[0], Near, Far);
            road.Open(piece, -sides[0], 0, Far);
            road.Lamp(piece, -sides[0] * 2, 0, Far - 0.5f);
        }
        sign(piece, Far + 13, sides);
        road.Beyond(piece, Far + 13);
        piece.Trigger(TrackTrigger.MissedTurn, new(0, -1.6f, Far + 2), new(9, 2, 4), DeathTypes.Fall);
    };

    /// <summary>The road goes straight on, and a side road leaves it.</summary>
    /// <param name="straight">Lies beside the way straight on.</param>
    public static Action<PieceMaker> Fork(this RoadKit road, int side, Roadside straight) => piece =>
    {
        piece.Corner(Arm, Arm, 0, side);
        road.Road(piece, 0, Near);
        road.Floor(piece, -RoadKit.Half, RoadKit.Half, Near, Arm + RoadKit.Half);
        road.Rim(piece, -side, Near, Arm + RoadKit.Half);
        road.Road(piece, Arm + RoadKit.Half, Arm * 2);
        straight(piece, -side, 0, Arm * 2);
        Branch(road, piece, side);
        road.Lamp(piece, side * 3.6f, 0.1f, Arm + 3.2f);
    };

    static void Branch(RoadKit road, PieceMaker piece, int side)
    {
        road.Crook(piece, side, 0, Near - 0.7f, Arm);
        piece.Course = place => new(side * place.Z, place.Y, Arm - side * place.X);
        road.Road(piece, RoadKit.Half, Arm);
        piece.Course = static place => place;
    }
}
