namespace Content;

/// <summary>Places where the road ends over the abyss and goes on to the side.</summary>
static class Corners
{
    /// <summary>Metres to the corner, and on from it.</summary>
    const float Arm = 9;
    /// <summary>The floor goes on a little behind the corner: late turns still hold.</summary>
    const float Apron = 3.2f;
    const float Near = Arm - Masonry.HalfRoad, Far = Arm + Apron;

    /// <summary>The road leads to one side, or to both; a sign beyond the abyss points the way.</summary>
    public static Action<PieceMaker> Turn(Action<PieceMaker, float, int[]> sign, params int[] sides) => piece =>
    {
        piece.Corner(Arm, Arm, sides);
        Masonry.Road(piece, 0, Near);
        Masonry.Pave(piece, -Masonry.HalfRoad, Masonry.HalfRoad, Near, Far);
        Masonry.Carry(piece, -Masonry.HalfRoad - 0.6f, Masonry.HalfRoad + 0.6f, Near, Far);
        Masonry.Brink(piece, -Masonry.HalfRoad, Masonry.HalfRoad, Far - 0.32f);
        foreach (int side in sides) Branch(piece, side);
        if (sides.Length == 1)
        {
            Rims.Wall(piece, -sides[0], Near, Far);
            Roadsides.Valley(piece, -sides[0], 0, Far);
            Ruins.Lantern(piece, -sides[0] * 2, 0, Far - 0.5f);
        }
        Beyond(piece, sign, sides);
        piece.Trigger(TrackTrigger.MissedTurn, new(0, -1.6f, Far + 2), new(9, 2, 4), DeathTypes.Fall);
    };

    /// <summary>The road goes straight on, and a side road leaves it.</summary>
    public static Action<PieceMaker> Fork(int side) => piece =>
    {
        piece.Corner(Arm, Arm, 0, side);
        Masonry.Road(piece, 0, Near);
        Masonry.Pave(piece, -Masonry.HalfRoad, Masonry.HalfRoad, Near, Arm + Masonry.HalfRoad);
        Masonry.Carry(piece, -Masonry.HalfRoad - 0.6f, Masonry.HalfRoad + 0.6f, Near, Arm + Masonry.HalfRoad);
        Rims.Wall(piece, -side, Near, Arm + Masonry.HalfRoad);
        Masonry.Road(piece, Arm + Masonry.HalfRoad, Arm * 2);
        Roadsides.Fields(piece, -side, 0, Arm * 2);
        Branch(piece, side);
        Ruins.Lantern(piece, side * 3.6f, 0.1f, Arm + 3.2f);
    };

    static void Branch(PieceMaker piece, int side)
    {
        Roadsides.Garden(piece, side, 0, Near - 0.7f, Arm);
        piece.Course = place => new(side * place.Z, place.Y, Arm - side * place.X);
        Masonry.Road(piece, Masonry.HalfRoad, Arm);
        piece.Course = static place => place;
    }

    static void Beyond(PieceMaker piece, Action<PieceMaker, float, int[]> sign, int[] sides)
    {
        var carver = piece.Carver;
        const float way = Far + 13;
        sign(piece, way, sides);
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 2; i++)
            {
                float x = side * (6.5f + 3.5f * i), top = carver.Between(-2.6f, -1f), z = way - 2 + carver.Between(-2f, 3);
                Masonry.Deep(piece, carver.Rock(5.5f, Masonry.Depth + 2, 5.5f, 10), Color.Hex("8A755C"), x, top, z);
                Greenery.Tree(piece, x, top - 0.5f, z, 0.8f, i == 0 ? Detail.Always : Detail.Medium);
            }
    }
}
