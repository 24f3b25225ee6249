namespace Content;

/// <summary>Places where the road ends over the abyss and goes on to the side.</summary>
static class Corners
{
    /// <summary>Metres to the corner, and on from it.</summary>
    const float Arm = 9;

    /// <summary>The floor goes on a little behind the corner: late turns still hold.</summary>
    const float Apron = 3.2f;
    const float Near = Arm - RoadKit.Half,
        Far = Arm + Apron;

    /// <summary>The road leads to one side, or to both; a sign beyond the abyss points the way.</summary>
    public static Action<PieceMaker> Turn(this RoadKit road, Action<PieceMaker, float, int[]> sign, params int[] sides) =>
        piece =>
        {
            piece.Corner(Arm, Arm, sides);
            road.Road(piece, 0, Near);
            road.Floor(piece, -RoadKit.Half, RoadKit.Half, Near, Far);
            road.Brink(piece, -RoadKit.Half, RoadKit.Half, Far - 0.32f);
            foreach (int side in sides)
                Branch(road, piece, side);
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
    public static Action<PieceMaker> Fork(this RoadKit road, int side, Roadside straight) =>
        piece =>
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
        piece.Course = Towards(side * 90);
        road.Road(piece, RoadKit.Half, Arm);
        piece.Course = static place => place;
    }

    /// <summary>The frame of a road that leads on from the corner; degrees to the right.</summary>
    static Func<Vector3, Vector3> Towards(float degrees, float aside = 0)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return place => new((place.X + aside) * cos + place.Z * sin, place.Y, Arm - (place.X + aside) * sin + place.Z * cos);
    }

    /// <summary>Half the angle between the arms of a parting, and the radius of the round place from which they lead.</summary>
    const float Spread = 45,
        Radius = 3.6f;

    /// <summary>The road parts at a round place; a lean to one side is enough to take that arm. A sign stands between them.</summary>
    public static Action<PieceMaker> Parting(this RoadKit road, Action<PieceMaker, float, int[]> sign) =>
        piece =>
        {
            const float brink = Radius - 0.6f;
            piece.Parting(Arm, Arm, Spread);
            road.Road(piece, 0, Arm - brink);
            road.Carry(piece, -brink, brink, Arm - brink, Arm + brink);
            Rondel(piece, road.Round);
            foreach (int side in (int[])[-1, 1])
            {
                road.Open(piece, side, 0, Near);
                piece.Course = Towards(side * Spread);
                road.Floor(piece, -RoadKit.Half, RoadKit.Half, brink, Arm);
                road.Rim(piece, side, brink, Arm);
                road.Rim(piece, -side, Radius + 0.4f, Arm);
                // Past the round place the rim turns with the road.
                piece.Course = Towards(side * Spread / 2, aside: side * 0.94f);
                road.Rim(piece, side, -1.7f, 1.7f);
                piece.Course = static place => place;
            }
            road.Under(piece, -14, 14, Near, Arm * 2);
            sign(piece, Arm * 2 - 0.5f, [-1, 1]);
            piece.Trigger(TrackTrigger.MissedTurn, new(0, -1.6f, Arm + 5.5f), new(3, 2, 3), DeathTypes.Fall);
        };

    /// <summary>Stones in rings around the corner, a little higher than the roads that meet there.</summary>
    static void Rondel(PieceMaker piece, Color[] colors)
    {
        var carver = piece.Carver;
        float ring = Radius / colors.Length;
        for (int i = 0; i < colors.Length; i++)
        {
            int stones = i == 0 ? 1 : 6 * i;
            if (i == 0)
                piece.Add(carver.Prism(8, ring - 0.02f, 0.43f, cut: 0.04f).Paint(carver.Tint(colors[0])), 0, -0.4f, Arm);
            for (int k = 0; i > 0 && k < stones; k++)
            {
                float half = MathF.PI / stones;
                Vector3 Corner(float far, float turn, float y) => new(MathF.Sin(turn) * far, y, MathF.Cos(turn) * far);
                Vector3[] At(float y, float cut)
                {
                    float near = ring * i + cut,
                        far = ring * (i + 1) - cut,
                        inner = half - cut,
                        outer = half - cut / (i + 1);
                    return [Corner(near, -inner, y), Corner(far, -outer, y), Corner(far, outer, y), Corner(near, inner, y)];
                }
                piece.Add(
                    Carver.Rings([At(0, 0.015f), At(0.38f, 0.015f), At(0.42f, 0.05f)]).Paint(carver.Tint(colors[i], 0.06f)),
                    0,
                    -0.4f,
                    Arm,
                    (k + i * 0.5f) * 360 / stones
                );
            }
        }
    }
}
