using static Content.InTheWay;

namespace Content;

/// <summary>What winter and old guards have left across the wall.</summary>
static class FrostObstacles
{
    static readonly Color _timber = Color.Hex("4E3440"),
        _iron = Color.Hex("343A52");

    // To jump over

    /// <summary>A barrier of crossed stakes.</summary>
    public static void Stakes(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (float x = -2.25f; x < 2.5f; x += 0.75f)
        {
            piece.Add(carver.Limb(new(-0.4f, 0.42f, 0), new(0.4f, 0.42f, 0), 0.1f, 0.1f, 6).Paint(Danger.Red), x, 0, At);
            foreach (int lean in (int[])[-1, 1])
                piece.Add(
                    carver
                        .Revolve(5, (0.09f, 0), (0.09f, 0.9f), (0.01f, 1.15f))
                        .Turn(0, lean * 42)
                        .Move(0, 0, lean * -0.35f)
                        .Paint((middle, _, _) => carver.Tint(middle.Y > 0.62f ? Danger.White : Danger.Red)),
                    x,
                    0,
                    At
                );
        }
        Stop(piece, 0.8f, 0.9f, DeathTypes.SceneryTree);
    }

    /// <summary>Blocks of ice that slid off a tower.</summary>
    public static void IceBlocks(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 5; i++)
        {
            float height = carver.Between(0.65f, 0.8f);
            var ice = carver
                .Block(0.95f, height, 0.8f, 0.1f)
                .Paint((_, normal, _) => carver.Tint(normal.Y > 0.6f ? "FFFFFF" : "CFE6F6", 0.05f));
            // Without their straps, blocks of ice could not be seen on an icy road.
            var strap = carver.Slab(0.36f, height + 0.04f, 0.88f, 0.03f).Paint(Danger.Red);
            piece.Add((ice + strap).Glow(0.25f), -2 + i, 0, At + carver.Between(-0.12f, 0.12f), carver.Between(-12f, 12));
        }
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Prism(5, 0.05f, 1.1f).Paint(_timber)
                    + carver.Slab(0.5f, 0.3f, 0.04f, 0.01f).Move(0.28f, 0.78f, 0).Paint(Danger.Red).Sway(0.04f),
                side * 2.2f,
                0,
                At - 0.5f
            );
        Stop(piece, 0.8f, 0.95f, DeathTypes.SceneryRock);
    }

    /// <summary>A trench of fire that keeps the beasts off.</summary>
    public static void Fire(PieceMaker piece)
    {
        Flames.Trench(piece, At);
        Stop(piece, 0.7f, 1.45f, DeathTypes.Fire);
    }

    // To slide under

    /// <summary>The gate of a tower, half down.</summary>
    public static void Portcullis(PieceMaker piece)
    {
        var carver = piece.Carver;
        Arch(piece, At, 4.4f);
        for (int i = 0; i < 8; i++)
            piece.Add(
                carver.Revolve(4, (0.01f, 0), (0.11f, 0.3f), (0.11f, 3)).Paint((middle, _, _) => middle.Y < 0.3f ? Danger.Red : _iron),
                -2.3f + i * 0.66f,
                0.87f,
                At
            );
        for (int i = 0; i < 3; i++)
            piece.Add(carver.Block(5.4f, 0.2f, 0.24f, 0.03f).Paint(Danger.Of(i + 1)), 0, 1.4f + i * 0.75f, At);
        Hang(piece, 0.9f, DeathTypes.SceneryTree);
    }

    /// <summary>A beam from which the ice has grown down.</summary>
    public static void Icicles(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            Masonry.Deep(piece, carver.Slab(0.6f, 7, 0.6f, 0.08f), _timber, side * 2.95f, 2.9f, At);
        piece.Add(Snow.On(carver.Block(6.9f, 0.5f, 0.7f, 0.08f).Paint(Danger.Red), carver), 0, 2.3f, At);
        foreach (float row in (float[])[-0.2f, 0.2f])
            Snow.Icicles(piece, -2.5f, 2.5f, 2.34f, At + row, 1.45f);
        Hang(piece, 1, DeathTypes.SceneryTree);
    }

    /// <summary>Banners on a rope; their points show that there is room below.</summary>
    public static void Banners(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            Masonry.Deep(piece, carver.Prism(6, 0.17f, 8, 0.14f), _timber, side * 2.9f, 3.4f, At);
        piece.Add(carver.Limb(new(-2.9f, 3.1f, 0), new(2.9f, 3.1f, 0), 0.08f, 0.08f, 5).Paint(_timber), 0, 0, At);
        for (int i = 0; i < 7; i++)
        {
            // Each falls from the rope to a point, with light between it and the next.
            Vector3[] cloth = [new(-0.33f, 3.1f, 0), new(0.33f, 3.1f, 0), new(0.33f, 1.65f, 0), new(0, 0.88f, 0), new(-0.33f, 1.65f, 0)];
            piece.Add(
                Shape
                    .Of([cloth, [.. cloth.Reverse()]])
                    .Paint(carver.Tint(Danger.Of(i), 0.05f))
                    .Sway(p =>
                        p.Y < 1 ? 0.09f
                        : p.Y < 2 ? 0.04f
                        : 0
                    ),
                (i - 3) * 0.76f,
                0,
                At
            );
        }
        Hang(piece, 0.8f, DeathTypes.SceneryTree);
    }

    // To stumble on

    /// <summary>Shields of guards who are long gone; they spin away.</summary>
    public static void Shields(PieceMaker piece)
    {
        var carver = piece.Carver;
        var heap = piece.Stumble(new(0, 0, At), new(4.8f, 0.35f, 2), "Shields", 1.1f);
        for (int i = 0; i < 6; i++)
        {
            // Two of the shields still stand in the snow, facing the runner.
            bool stands = i is 1 or 4;
            var shield = carver
                .Revolve(9, (0.5f, 0), (0.39f, 0.08f), (0.1f, 0.16f))
                .Paint(
                    (middle, normal, _) =>
                        // Rim and boss in the other colour.
                        Danger.Of(middle.Y > 0.14f || (middle.Y < 0.06f && normal.Y > 0) ? i + 1 : i)
                );
            var way = new Vector3(carver.Between(-2.4f, 2.4f), 0, carver.Between(2f, 6));
            heap.Add(
                $"Shield{i}",
                shield,
                new(-2 + i * 0.8f, stands ? 0.26f : 0.06f, At + (i % 2 - 0.5f) * 0.9f),
                null,
                new(0, default, new(carver.Between(-12f, 12) - (stands ? 62 : 0), 0, 0)),
                new(0.35f, way * 0.4f + Vector3.UnitY * 1.1f, new(170, 60, 30)),
                new(0.75f, way * 0.8f, new(330, 160, 10)),
                new(1.1f, way, new(360, 260, 0))
            );
        }
    }

    /// <summary>A gate with a tower's window above it.</summary>
    public static void Arch(PieceMaker piece, float z, float height = 5)
    {
        var carver = piece.Carver;
        piece.Shade(z - 1, z + 1);
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Deep(piece, carver.Slab(1.5f, height + 5, 1.8f, 0.1f), Color.Hex("74809E"), side * 3.85f, height, z);
            piece.Add(carver.Slab(0.1f, 0.9f, 0.5f, 0.02f).Paint("FFB04A").Glow(0.8f), side * 3.08f, 2.2f, z - 0.2f, 0, Detail.Medium);
        }
        piece.Add(carver.Block(9.4f, 1.2f, 1.9f, 0.1f).Paint(carver.Tint("8490AC")), 0, height - 0.2f, z);
        for (int i = 0; i < 6; i++)
            piece.Add(
                carver.Block(0.9f, 0.7f, 0.6f, 0.06f).Paint(carver.Tint("7C88A6"))
                    + carver.Slab(1, 0.16f, 0.7f, 0.06f).Move(0, 0.68f, 0).Paint(Snow.White),
                -3.9f + i * 1.56f,
                height + 0.95f,
                z - 0.6f
            );
        Snow.Icicles(piece, -2.8f, 2.8f, height - 0.15f, z - 0.8f, 0.7f, Detail.Medium);
    }
}
