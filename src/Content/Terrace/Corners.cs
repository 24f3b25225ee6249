namespace Content;

/// <summary>Places where the road ends over the abyss and goes on to the side.</summary>
static class Corners
{
    /// <summary>Metres to the corner, and on from it.</summary>
    const float Arm = 9;
    /// <summary>The floor goes on a little behind the corner: late turns still hold.</summary>
    const float Apron = 3.2f;

    public static void Left(PieceMaker piece) => Turn(piece, -1);
    public static void Right(PieceMaker piece) => Turn(piece, 1);

    static void Turn(PieceMaker piece, int side)
    {
        piece.Corner(Arm, Arm, side);
        const float near = Arm - Masonry.HalfRoad, far = Arm + Apron;
        Masonry.Road(piece, 0, near);
        Masonry.Pave(piece, -Masonry.HalfRoad, Masonry.HalfRoad, near, far);
        Masonry.Carry(piece, -Masonry.HalfRoad - 0.6f, Masonry.HalfRoad + 0.6f, near, far);
        Masonry.Rim(piece, -side, near, far);
        Greenery.Terraces(piece, -side, 0, far, -2, 2, 0.3f);
        var arm = new Func<Vector3, Vector3>(place => new(side * place.Z, place.Y, Arm - side * place.X));
        piece.Course = arm;
        Masonry.Road(piece, Masonry.HalfRoad, Arm);
        piece.Course = static place => place;
        piece.Trigger(TrackTrigger.MissedTurn, new(0, -1.6f, far + 2), new(9, 2, 4), DeathTypes.Fall);
    }
}
