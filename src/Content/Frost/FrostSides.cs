namespace Content;

/// <summary>The landscapes below and beside the great wall.</summary>
static class FrostSides
{
    const float Near = 3.2f;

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

    /// <summary>Steep rock with frozen water on it.</summary>
    public static void IceFall(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float middle = (from + to) / 2;
        Snow.Cliff.Line(piece, side, from, to, 4, 0.6f, 2.4f, -RoadKit.Depth);
        var top = Snow.Cliff.Line(piece, side, from, to, 6.6f, 4.5f, 7.5f, -RoadKit.Depth);
        // The frozen water comes from the higher part of the cliff.
        float share = top(from + 0.1f) > top(to - 0.1f) ? 0.27f : 0.73f,
            fall = Space.Lerp(from, to, share);
        // Frozen as it fell over the edge: every second column reaches the ground, the others hang.
        for (int i = 0; i < 7; i++)
        {
            float x = side * (6.35f + carver.Between(-0.2f, 0.2f)),
                z = fall + (i - 3) * 0.52f,
                lip = top(z) + 0.2f,
                height = i % 2 == 0 ? lip + 1.5f : lip * carver.Between(0.35f, 0.75f);
            (float, float)[] outline =
                i % 2 == 0
                    ? [(0.62f, 0), (0.3f, height * 0.3f), (0.4f, height * 0.75f), (0.5f, height * 0.96f), (0.3f, height)]
                    : [(0.01f, 0), (0.24f, height * 0.45f), (0.46f, height * 0.93f), (0.3f, height)];
            piece.Add(carver.Revolve(6, outline).Paint(Color.Hex("3F8FD0"), Color.Hex("BDEBFF")).Glow(0.25f), x, lip - height, z);
        }
        Snow.Crystals(piece, side * 4.4f, -0.4f, middle - 2.4f, 1.1f);
    }

    /// <summary>A tower of the wall with a fire on its head.</summary>
    public static void Beacon(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Slope(piece, side, from, to);
        float z = (from + to) / 2,
            x = side * 5.9f;
        Masonry.Deep(piece, carver.Slab(4.2f, RoadKit.Depth, 4.4f, 0.12f), Color.Hex("6C7694"), x, 4.6f, z);
        piece.Heard("fire", new(x, 3, z));
        piece.Add(carver.Slab(4.9f, 0.5f, 5.1f, 0.1f).Paint(carver.Tint("8E9AB6")), x, 4.5f, z);
        for (int i = 0; i < 8; i++)
        {
            float dx = (i % 4 - 1.5f) * 1.45f,
                dz = i < 4 ? -2.2f : 2.2f;
            piece.Add(
                carver.Block(0.85f, 0.75f, 0.6f, 0.06f).Paint(carver.Tint("7C88A6"))
                    + carver.Slab(0.95f, 0.14f, 0.7f, 0.05f).Move(0, 0.72f, 0).Paint(Snow.White),
                x + dx,
                4.95f,
                z + dz
            );
        }
        piece.Add(carver.Slab(0.12f, 1.3f, 0.9f, 0.02f).Paint("FFB04A").Glow(0.85f), x - side * 2.1f, 1.9f, z);
        piece.Add(carver.Slab(0.1f, 2.4f, 1.3f, 0.02f).Paint("D2302A").Sway(p => p.Y < 0.2f ? 0.08f : 0), x - side * 2.2f, 1.2f, z + 1.5f);
        piece.Add(Flames.Fire(carver, 1.9f, 1, 2.5f, 5), x, 5.1f, z);
    }

    /// <summary>Round tents in the snow, with light behind the felt.</summary>
    public static void Camp(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Field(piece, side, from, to, -0.3f, 0.15f, 11);
        for (int i = 0; i < 2; i++)
            Tent(piece, side, side * (6.4f + i * 2.2f), from + 3.2f + i * 5.6f);
        piece.Add(carver.Prism(5, 0.08f, 3).Paint("4A3440"), side * 4.6f, -0.3f, from + 6);
        Vector3 a = new(0, 2.6f, 0),
            b = new(0, 1.8f, 0),
            tip = new(0, 2.2f, 1.3f);
        piece.Add(
            Shape
                .Of([
                    [a, b, tip],
                    [b, a, tip],
                ])
                .Paint("E8B23A")
                .Sway(p => p == tip ? 0.2f : 0),
            side * 4.6f,
            -0.3f,
            from + 6
        );
        Snow.Fir(piece, side * 10.5f, -0.2f, from + 4, 1);
    }

    public static void Tent(PieceMaker piece, int side, float x, float z)
    {
        var carver = piece.Carver;
        piece.Add(
            carver
                .Prism(9, 1.75f, 1.5f, 1.7f, 0.05f)
                .Paint((middle, _, _) => carver.Tint(MathF.Abs(middle.Y - 1.2f) < 0.3f ? "C8402E" : "D9C7B4"))
                + carver.Revolve(9, (1.95f, 1.45f), (0.5f, 2.5f), (0.4f, 2.65f)).Paint((_, _, _) => carver.Tint(Snow.White, 0.05f))
                + carver.Slab(0.1f, 1.15f, 0.8f, 0.02f).Move(-side * 1.72f, 0.1f, 0).Paint("FFA63C").Glow(0.85f),
            x,
            -0.1f,
            z
        );
    }

    /// <summary>Old guards of stone, shoulder deep in snow.</summary>
    public static void Guards(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Slope(piece, side, from, to);
        for (float z = from + 3; z < to; z += 6)
        {
            float x = side * 4.5f;
            Masonry.Deep(piece, carver.Slab(1.7f, 9, 1.6f, 0.12f), Color.Hex("59637F"), x, 0.5f, z);
            var body =
                carver.Slab(1.2f, 1.9f, 0.9f, 0.16f).Paint(carver.Tint("8A94B0"))
                + carver.Slab(0.9f, 0.8f, 0.8f, 0.14f).Move(0, 1.95f, 0).Paint(carver.Tint("97A1BA"))
                + carver.Revolve(6, (0.62f, 0), (0.5f, 0.2f), (0.03f, 0.85f)).Move(0, 2.6f, 0).Paint("C79A3A")
                + carver.Slab(0.5f, 0.12f, 0.1f, 0.02f).Move(0, 2.35f, -0.42f).Paint(Snow.Ice).Glow(0.9f)
                + carver.Prism(5, 0.06f, 4.2f).Move(0.85f, 0, -0.2f).Paint("4A3440")
                + carver.Revolve(4, (0.02f, 0), (0.2f, 0.3f), (0.01f, 0.9f)).Move(0.85f, 4.1f, -0.2f).Paint("C9D6EA");
            piece.Add(Snow.On(body, carver, 0.8f), x, 0.45f, z, side * 12);
        }
    }

    /// <summary>A sheet of snow that begins at a height beside the road and rises or falls.</summary>
    public static void Field(PieceMaker piece, int side, float from, float to, float top, float slope, float width)
    {
        var carver = piece.Carver;
        int rows = (int)MathF.Round((to - from) / 3);
        var sheet = carver.Sheet(width, to - from, 4, rows, (x, z) =>
            (x * side + width / 2) * slope + (MathF.Abs(z) > (to - from) / 2 - 0.1f ? 0 : carver.Between(-0.3f, 0.3f))
        );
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
