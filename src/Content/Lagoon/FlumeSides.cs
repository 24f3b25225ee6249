namespace Content;

/// <summary>The hanging gardens through which the water shoots down.</summary>
static class FlumeSides
{
    const float Deep = -10;

    /// <summary>A wall of coral rock, overgrown with flowers.</summary>
    public static void Wall(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        var top = Reef.Wall.Line(piece, side, from, to, 3.4f, 0.8f, 2.2f, Deep);
        Reef.Wall.Line(piece, side, from, to, 7, 5, 7.5f, Deep);
        for (float z = from + 1.9f; z < to; z += 3.8f)
        {
            Reef.Blossom(piece, side * 4.7f, top(z + 1.5f) - 0.2f, z + 1.5f, carver.Between(0.7f, 1));
            if (carver.Chance(0.7f))
                Reef.Palm(piece, side * 6.8f, top(z), z, 0.75f);
            if (carver.Chance(0.6f))
                Flower(piece, side * 5, top(z - 0.4f) + 0.1f, z - 0.4f, carver.Between(1, 1.4f));
        }
    }

    /// <summary>The open air above the lagoon, with the crowns of palms below.</summary>
    public static void Gulf(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (float z = from + 2; z < to; z += 4)
        {
            float x = side * carver.Between(6f, 8.5f),
                top = carver.Between(-6.5f, -5);
            Reef.Rock(piece, x, top, z, 4.4f, sea: Deep);
            Reef.Palm(piece, x, top - 0.3f, z, 0.9f);
            if (carver.Chance(0.5f))
                Reef.Rock(piece, side * carver.Between(11f, 13), carver.Between(-4f, -1.5f), z + 1, 4.6f, sea: Deep);
        }
    }

    /// <summary>Another fall comes down beside the channel.</summary>
    public static void Falls(PieceMaker piece, int side, float from, float to)
    {
        float middle = (from + to) / 2 + 1;
        Reef.Rock(piece, side * 8.6f, 7.4f, middle + 2.6f, 6.4f, sea: Deep);
        Reef.Rock(piece, side * 6.2f, 2.4f, to - 1, 3.8f, sea: Deep);
        Reef.Rock(piece, side * 11.6f, 9.6f, middle + 0.6f, 6, sea: Deep);
        Reef.Rock(piece, side * 10.6f, 2.8f, from + 1.2f, 4.8f, sea: Deep);
        Waters.Fall(piece, new(side * 7.1f, 6.3f, middle - 0.8f), side * 32, 3, -7);
        Reef.Palm(piece, side * 9.2f, 7, middle + 2.7f, 0.75f);
        Reef.Blossom(piece, side * 5.6f, 2.2f, to - 1.4f, 1);
        Flower(piece, side * 9.8f, 2.6f, from + 1.2f, 1.6f);
    }

    /// <summary>A flower as high as a man, open towards the light.</summary>
    public static void Flower(PieceMaker piece, float x, float ground, float z, float size)
    {
        var carver = piece.Carver;
        var (low, high) = carver.Pick(("F2701E", "FFD85A"), ("C81E7A", "FFB0D8"), ("6A3ED8", "D8B8FF"));
        var petal = Shape.Of([
            [new(0, 0, 0.1f), new(-0.34f, 0.42f, 0.42f), new(0, 0.62f, 0.95f), new(0.34f, 0.42f, 0.42f)],
            [new(0.34f, 0.42f, 0.42f), new(0, 0.62f, 0.95f), new(-0.34f, 0.42f, 0.42f), new(0, 0, 0.1f)],
        ]);
        var head =
            Shape.Join(Enumerable.Range(0, 6).Select(i => petal.Turn(i * 60))).Paint(Color.Hex(low), Color.Hex(high)).Glow(0.12f)
            + carver.Prism(5, 0.07f, 0.6f, 0.11f).Paint("FFE27A").Glow(0.4f);
        var leaf = Shape.Of([
            [new(0, 0.2f, 0), new(-0.22f, 0.6f, 0.5f), new(0, 0.5f, 1.1f), new(0.22f, 0.6f, 0.5f)],
            [new(0.22f, 0.6f, 0.5f), new(0, 0.5f, 1.1f), new(-0.22f, 0.6f, 0.5f), new(0, 0.2f, 0)],
        ]);
        var plant =
            carver.Limb(new(0, -0.3f, 0), new(0.08f, 1.3f, 0), 0.07f, 0.05f, 5).Paint("3E8A3A")
            + Shape.Join(Enumerable.Range(0, 4).Select(i => leaf.Turn(i * 90 + 30))).Paint("4FA844")
            + head.Turn(0, -22).Move(0.08f, 1.25f, 0);
        piece.Add(plant.Scale(size).Sway(p => 0.03f * p.Y), x, ground, z, carver.Between(-40f, 40f));
    }
}
