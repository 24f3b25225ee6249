namespace Content;

/// <summary>The landscapes below and beside the great wall.</summary>
static class FrostSides
{
    const float Near = 3.2f;

    /// <summary>Rock under a shelf, which brings its own snow.</summary>
    static readonly Strata _bare = Snow.Cliff with { Lip = null };

    /// <summary>Snow that falls away, with firs far below.</summary>
    public static void Slope(PieceMaker piece, int side, float from, float to)
    {
        Field(piece, side, from, to, -1.6f, -0.55f, 11);
        for (float z = from + 2; z < to; z += 4)
        {
            Snow.Fir(piece, side * piece.Carver.Between(6.5f, 8.5f), -4.4f, z, 0.8f);
            if (piece.Carver.Chance(0.6f))
                Snow.Fir(piece, side * piece.Carver.Between(10f, 13f), -6.5f, z + 1.5f, 1, Detail.Medium);
        }
    }

    /// <summary>A wood that climbs up to the wall.</summary>
    public static void Firs(PieceMaker piece, int side, float from, float to)
    {
        Field(piece, side, from, to, -0.5f, 0.3f, 10);
        piece.Flurry(new(side * 4.6f, 4, from + 6), Snow.Load, chance: 0.5f);
        for (float z = from + 1.5f; z < to; z += 3.2f)
        {
            Snow.Fir(piece, side * piece.Carver.Between(4.9f, 5.8f), -0.5f, z, 0.75f);
            Snow.Fir(piece, side * piece.Carver.Between(8f, 10), 0.6f, z + piece.Carver.Between(-1f, 1), 1.05f, Detail.Medium);
        }
    }

    /// <summary>Steep rock: water froze on it as it fell, its edge is hung with ice, or firs stand on top.</summary>
    public static void IceFall(PieceMaker piece, int side, float from, float to)
    {
        Snow.Cliff.Line(piece, side, from, to, 4, 0.6f, 2.4f, -RoadKit.Depth);
        var top = Snow.Cliff.Line(piece, side, from, to, 6.6f, 4.5f, 7.5f, -RoadKit.Depth);
        piece.Carver.Pick<Action<PieceMaker, int, float, float, Func<float, float>>>(Frozen, Hung, Wooded)(piece, side, from, to, top);
    }

    static void Frozen(PieceMaker piece, int side, float from, float to, Func<float, float> top)
    {
        var carver = piece.Carver;
        // The frozen water comes from the higher part of the cliff.
        float share = top(from + 0.1f) > top(to - 0.1f) ? 0.27f : 0.73f,
            fall = Space.Lerp(from, to, share);
        // Every second column reaches the ground, the others hang.
        for (int i = 0; i < 7; i++)
        {
            float z = fall + (i - 3) * 0.52f,
                lip = top(z) + 0.2f,
                height = i % 2 == 0 ? lip + 1.5f : lip * carver.Between(0.35f, 0.75f);
            (float, float)[] outline =
                i % 2 == 0
                    ? [(0.62f, 0), (0.3f, height * 0.3f), (0.4f, height * 0.75f), (0.5f, height * 0.96f), (0.3f, height)]
                    : [(0.01f, 0), (0.24f, height * 0.45f), (0.46f, height * 0.93f), (0.3f, height)];
            piece.Add(Ice(carver, 6, outline), side * (6.35f + carver.Between(-0.2f, 0.2f)), lip - height, z);
        }
        Snow.Crystals(piece, side * 4.4f, -0.4f, (from + to) / 2 - 2.4f, 1.1f);
    }

    static void Hung(PieceMaker piece, int side, float from, float to, Func<float, float> top)
    {
        const int parts = 4;
        var carver = piece.Carver;
        float length = (to - from - 1.6f) / parts;
        for (int i = 0; i < parts; i++)
        {
            float middle = from + 0.8f + (i + 0.5f) * length,
                lip = top(middle);
            // Wind has blown the snow out over the edge.
            var edge = carver.Slab(2.2f, 0.42f, length + 0.05f, 0.14f).Paint(carver.Tint(Snow.White, 0.03f));
            for (int k = -1; k <= 1; k++)
            {
                float height = carver.Between(0.5f, 2.1f);
                edge += Ice(carver, 5, (0.01f, 0), (0.13f, height * 0.55f), (0.27f, height))
                    .Move(-side * 0.72f, 0.08f - height, (k + carver.Between(-0.3f, 0.3f)) * length / 3);
            }
            piece.Add(edge, side * 7.1f, lip - 0.1f, middle);
        }
    }

    static void Wooded(PieceMaker piece, int side, float from, float to, Func<float, float> top)
    {
        for (float z = from + 1.5f; z < to - 1; z += piece.Carver.Between(2.6f, 4.4f))
            Snow.Fir(piece, side * piece.Carver.Between(7.9f, 9.2f), top(z), z, piece.Carver.Between(0.5f, 0.8f));
    }

    static Shape Ice(Carver carver, int sides, params (float, float)[] outline) =>
        carver.Revolve(sides, outline).Paint(Color.Hex("3F8FD0"), Color.Hex("BDEBFF")).Glow(0.25f);

    /// <summary>A snowy shelf of the mountain as high as the road, with room for something to see before a wood.</summary>
    public static void Glade(PieceMaker piece, int side, float from, float to)
    {
        Shelf(piece, side, from, to, behind: 4.6f);
        for (float z = from + 1.6f; z < to; z += 2.9f)
            Snow.Fir(piece, side * (Back(piece) + piece.Carver.Between(1.9f, 3.6f)), -0.3f, z, piece.Carver.Between(0.65f, 0.95f));
    }

    /// <summary>The same below blue cliffs of ice.</summary>
    public static void Cove(PieceMaker piece, int side, float from, float to)
    {
        Shelf(piece, side, from, to, behind: 3.6f);
        Seracs(piece, side, from, to, Back(piece) + 2.3f, 2.6f);
    }

    /// <summary>The same with the open mountains behind it.</summary>
    public static void Lookout(PieceMaker piece, int side, float from, float to)
    {
        Shelf(piece, side, from, to);
        for (int i = 0; i < 2; i++)
            Snow.Crag(piece, side * (Back(piece) + 1.6f + i), piece.Carver.Between(0.4f, 1.6f), from + 2 + i * 7, 2.6f);
        Snow.Drift(piece, side * (Back(piece) + 1.6f), 0, (from + to) / 2, 2.8f, 0.5f);
    }

    /// <summary>
    /// Level snow on its own rock. Where the road falls, a bank leads up to it, so that whoever comes down sees it over the drifts.
    /// </summary>
    /// <param name="behind">Metres of it on which something stands behind the free room.</param>
    static void Shelf(PieceMaker piece, int side, float from, float to, float behind = 0)
    {
        const float inward = 0.35f,
            level = 4.5f;
        var carver = piece.Carver;
        bool steep = IsSteep(piece);
        float bank = Bank(piece),
            width = 8.9f + bank + behind,
            x = side * (Near + width / 2),
            middle = (from + to) / 2,
            half = (to - from) / 2,
            ground = steep ? 0.65f : 0.05f,
            height = piece.Course(new(0, 0, middle)).Y + ground;
        // At its edges it lies as high as the road.
        float Lift(float aside, float z) =>
            steep && aside * side > 0.2f - width / 2
                ? (height - piece.Course(new(0, 0, z + middle)).Y) * Math.Clamp((half - MathF.Abs(z)) / (half - level), 0, 1)
                : 0;

        var wall = _bare.Wall(carver, width - inward, RoadKit.Depth - 0.1f, to - from).Move(inward - width / 2, 0, 0);
        piece.Add(side < 0 ? wall.Mirror() : wall, x, -RoadKit.Depth - (steep ? 0.4f : 0), from);
        piece.Add(
            carver
                .Sheet(width + 0.3f, to - from, steep ? 6 : 4, 8, (aside, z) => Lift(aside, z) + carver.Between(-0.05f, 0.05f), 0.1f)
                .Paint((_, normal, _) => carver.Tint(Color.Lerp(Snow.Shade, Snow.White, normal.Y), 0.035f)),
            x,
            0.04f,
            middle
        );
        piece.Room(RoomKind.Ground, side * (Near + bank + 4.45f), ground, middle, 8.9f, steep ? level * 2 - 0.4f : to - from - 0.6f);
    }

    /// <summary>The mountain falls away steeply; woods stand so far below that there is room in the air before them.</summary>
    public static void Steeps(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Field(piece, side, from, to, -4.6f, -0.5f, 13);
        for (float z = from + 1.5f; z < to; z += 3.4f)
        {
            Snow.Fir(piece, side * carver.Between(6f, 9), -8.6f, z, 0.85f);
            Snow.Fir(piece, side * carver.Between(11f, 14), -9.8f, z + 1, 1, Detail.Medium);
        }
        Snow.Crag(piece, side * 13.8f, carver.Between(-2f, 1.5f), carver.Between(from + 2, to - 2), 3.2f);
        piece.Room(RoomKind.Air, side * (7 + Bank(piece)), 0, (from + to) / 2, 7.6f, to - from - 1);
    }

    /// <summary>Room for what stands on both sides of the road, and over it.</summary>
    public static void Court(PieceMaker piece)
    {
        if (IsSteep(piece))
            piece.Room(RoomKind.Across, 0, 0.45f, Stretches.Length / 2, 11, 2);
        else
            piece.Room(RoomKind.Across, 0, 0, Stretches.Length / 2, 11, 10);
    }

    /// <summary>Whether the road falls, as where one rides.</summary>
    static bool IsSteep(PieceMaker piece) => piece.Course(new(0, 0, Stretches.Length)).Y < -1;

    /// <summary>Metres from the edge of a landscape to its free rooms: drifts and lamps along a piste need more, and bends cut corners.</summary>
    static float Bank(PieceMaker piece) =>
        IsSteep(piece) ? 1.3f
        : piece.Course(new(0, 0, Stretches.Length)).X != 0 ? 1.1f
        : 0.3f;

    /// <summary>Metres from the middle of the road to what stands behind a shelf.</summary>
    static float Back(PieceMaker piece) => Near + 9 + Bank(piece);

    /// <summary>Larches in gold, the last leaves before the snow.</summary>
    public static void Larches(PieceMaker piece, int side, float from, float to)
    {
        Field(piece, side, from, to, -0.7f, 0.12f, 10);
        for (float z = from + 1.2f; z < to; z += piece.Carver.Between(1.9f, 3.4f))
            Snow.Larch(piece, side * piece.Carver.Between(4.9f, 9.5f), -0.5f, z, piece.Carver.Between(0.75f, 1.15f));
    }

    /// <summary>Round trees that the hoar frost has turned white.</summary>
    public static void Frosted(PieceMaker piece, int side, float from, float to)
    {
        Field(piece, side, from, to, -1.1f, 0.05f, 11);
        piece.Flurry(new(side * 4.8f, 4, from + 6), Snow.Load, chance: 0.5f);
        for (int i = 0; i < 5; i++)
            Snow.Frosted(piece, side * (5.6f + i * 2 % 5 * 1.2f), -0.9f, from + 1.3f + i * 2.4f, piece.Carver.Between(0.8f, 1.2f));
    }

    /// <summary>Boulders under thick caps of snow, with little firs between them.</summary>
    public static void Boulders(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Field(piece, side, from, to, -0.9f, -0.1f, 11);
        for (int i = 0; i < 6; i++)
        {
            float size = carver.Between(1.2f, 2.9f),
                x = side * (5.2f + i % 2 * 2.9f + carver.Between(0f, 1)),
                z = from + 1.2f + i * 1.95f;
            piece.Add(carver.Rock(size, size * 1.1f, size, 8).Paint(carver.Tint("5E6888", 0.05f)), x, -1.2f, z);
            Snow.Drift(piece, x, size * 1.1f - 1.45f, z, size * 1.05f, 0.42f);
            if (i % 2 == 0)
                Snow.Fir(piece, x + side * 2.4f, -1, z + 1, 0.45f);
        }
    }

    /// <summary>The broken end of a glacier.</summary>
    public static void Glacier(PieceMaker piece, int side, float from, float to)
    {
        Field(piece, side, from, to, -0.8f, 0.1f, 11);
        Seracs(piece, side, from, to, 6.2f, 1.6f);
        Seracs(piece, side, from, to, 9.4f, 3.2f);
    }

    /// <summary>A row of towers of blue ice, leaning this way and that.</summary>
    static void Seracs(PieceMaker piece, int side, float from, float to, float away, float height)
    {
        var carver = piece.Carver;
        // Not at the very edge, where they would hang over the rock that carries them.
        for (float z = from + 1.9f; z < to - 0.8f; z += carver.Between(1.6f, 2.6f))
            piece.Add(
                carver
                    .Block(carver.Between(1.5f, 2.4f), height * carver.Between(0.6f, 1.5f) + 1, carver.Between(1.5f, 2.3f), 0.25f)
                    .Turn(carver.Between(-30f, 30), carver.Between(-9f, 9), carver.Between(-9f, 9))
                    .Paint(
                        (middle, normal, _) =>
                            carver.Tint(
                                normal.Y > 0.7f
                                    ? Snow.White
                                    : Color.Lerp(Color.Hex("3F86C4"), Color.Hex("A9E2F8"), middle.Y / (height + 1)),
                                0.05f
                            )
                    )
                    .Glow(0.14f),
                side * (away + carver.Between(-0.5f, 0.5f)),
                -1.1f,
                z
            );
    }

    /// <summary>A sheet of snow that begins at a height beside the road and rises or falls.</summary>
    public static void Field(PieceMaker piece, int side, float from, float to, float top, float slope, float width)
    {
        var carver = piece.Carver;
        int rows = (int)MathF.Round((to - from) / 3);
        var sheet = carver.Sheet(width, to - from, 4, rows, (x, z) => (x * side + width / 2) * slope
            // Its far edge falls away: level, it would be a sheet of paper in the air.
            - (x * side > width / 2 - 0.1f ? 1.8f : 0)
            + (MathF.Abs(z) > (to - from) / 2 - 0.1f ? 0 : carver.Between(-0.3f, 0.3f)));
        piece.Add(
            sheet.Paint((_, normal, _) => carver.Tint(Color.Lerp(Snow.Shade, Snow.White, normal.Y), 0.03f)),
            side * (Near + width / 2),
            top,
            (from + to) / 2
        );
        if (slope <= 0)
            return;
        // Rocks under a rising sheet, as it is seen from below, too: from the front after a bend, and from the far side where roads part.
        void Carry(float x, float z, float size) =>
            Snow.Crag(piece, side * (Near + x), top + x * slope - carver.Between(0.1f, 0.4f), z, size);
        for (float x = 1; x < width - 2; x += 2.2f)
            Carry(x, from + 1.3f, 3);
        for (float z = from + 2; z < to; z += 4)
            Carry(width - 2.1f, z, 4.4f);
    }
}
