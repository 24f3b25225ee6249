namespace Content;

/// <summary>Who passes the winter below the wall: each scene stands close to it, and one thing in it moves.</summary>
static class Winterers
{
    /// <summary>A snowman who wears a runner's cap.</summary>
    public static void Snowman(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        FrostSides.Field(piece, side, from, to, -0.2f, 0.08f, 10);
        float x = side * 5,
            z = from + 5.4f;
        Shape Ball(float size, float y) =>
            carver
                .Ball(size, size * 0.94f, size, 1, 0.03f)
                .Move(0, y, 0)
                .Paint((_, normal, _) => Color.Lerp(Snow.Shade, Snow.White, 0.55f + normal.Y / 2));
        var coal = Shape
            .Join(
                ((Vector3[])[new(-0.17f, 2.52f, -0.42f), new(0.17f, 2.52f, -0.42f), new(0, 1.72f, -0.66f), new(0, 1.38f, -0.7f)]).Select(
                    p => carver.Block(0.12f, 0.12f, 0.12f, 0).Move(p)
                )
            )
            .Paint("2A2434");
        var cap =
            carver.Revolve(8, (0.47f, 2.74f), (0.58f, 2.86f), (0.52f, 3.04f), (0.2f, 3.14f)).Paint("A4562C")
            + carver.Slab(0.62f, 0.07f, 0.4f, 0).Move(0, 2.72f, -0.52f).Paint("7A3E20");
        var scarf =
            carver.Prism(8, 0.5f, 0.2f, cut: 0).Move(0, 2.02f, 0).Paint("FFC733")
            + carver.Slab(0.24f, 0.85f, 0.08f, 0).Move(0.26f, 1.3f, -0.62f).Paint("FFC733").Sway(p => p.Y < 1.4f ? 0.05f : 0);
        piece.Add(
            Ball(1.9f, -0.25f)
                + Ball(1.35f, 1)
                + coal
                + cap
                + scarf
                + carver.Ball(0.98f, 0.92f, 0.98f, 1, 0.03f).Move(0, 1.98f, 0).Paint(Snow.White)
                + carver.Revolve(5, (0.08f, 0), (0.01f, 0.5f)).Turn(0, -90).Move(0, 2.38f, -0.44f).Paint("FF8A35"),
            x,
            -0.1f,
            z,
            side * 16
        );
        Vector3 shoulder = new(x - side * 0.55f, 1.65f, z);
        var arm =
            carver.Tube([default, new(-side * 0.5f, 0.5f, 0), new(-side * 0.62f, 1.15f, 0)], t => 0.06f - 0.025f * t, 4)
            + carver.Tube([new(-side * 0.55f, 0.75f, 0), new(-side * 0.9f, 1, 0)], _ => 0.03f, 3);
        piece.Moving("Greeting", 1.6f).Add("Arm", arm.Paint("5A3A34"), shoulder, null, Countryside.Swing(1.6f, new(0, 0, 24)));
        FrostSides.Tent(piece, side, side * 8.2f, from + 8.6f);
    }

    /// <summary>A ship that the ice has caught under full sail; its lamp still swings.</summary>
    public static void FrozenShip(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        FrostSides.Field(piece, side, from, to, -0.7f, -0.03f, 12);
        float x = side * 6.9f,
            z = (from + to) / 2 + 0.8f;
        var ship =
            Snow.On(LagoonSides.Hull(Color.Hex("5A3A44"), Color.Hex("8A5C58")), carver, 0.7f)
            + carver.Prism(5, 0.07f, 3, 0.04f, 0).Move(0, 0.3f, 0.1f).Paint("4A3440");
        Vector3[] sail = [new(-0.75f, 1.15f, 0.05f), new(-0.6f, 2.75f, 0.1f), new(0.6f, 2.75f, 0.1f), new(0.75f, 1.15f, 0.05f)];
        ship +=
            Shape.Of([sail, [.. sail.Reverse()]]).Paint("BFE3F6").Glow(0.3f)
            + carver.Block(1.5f, 0.1f, 0.12f, 0).Move(0, 2.7f, 0.1f).Paint(Snow.White)
            + carver.Block(1.7f, 0.08f, 0.1f, 0).Move(0, 1.1f, 0.05f).Paint("4A3440");
        piece.Add(ship.Scale(2).Turn(180 + side * 24, 6, side * 10), x, -0.5f, z);
        foreach (var (dx, dz, size) in ((float, float, float)[])[(-2.2f, -2.6f, 1.1f), (1.9f, -3.4f, 0.9f), (-2, 2.6f, 0.8f)])
            piece.Add(
                carver
                    .Revolve(5, (0.7f, -0.3f), (0.5f, 0.8f), (0.04f, 1.6f))
                    .Scale(size)
                    .Turn(0, 14, side * 18)
                    .Paint(Color.Hex("3F8FD0"), Color.Hex("C9F4FF"))
                    .Glow(0.35f),
                x + side * dx,
                -0.8f,
                z + dz
            );
        var lamp =
            carver.Block(0.05f, 0.6f, 0.05f, 0).Move(0, -0.6f, 0).Paint("3A3444")
            + carver.Revolve(6, (0.1f, -1.1f), (0.27f, -0.95f), (0.24f, -0.68f), (0.06f, -0.5f)).Paint("FFB04A").Glow(0.9f);
        piece.Add(
            carver
                .Tube(
                    [new(side * 4.3f, -0.8f, z - 3.6f), new(side * 4.3f, 2.3f, z - 3.6f), new(side * 3.7f, 2.6f, z - 3.6f)],
                    _ => 0.07f,
                    4
                )
                .Paint("4A3440")
        );
        piece.Moving("Lamp", 2.6f).Add("Lamp", lamp, new(side * 3.7f, 2.6f, z - 3.6f), null, Countryside.Swing(2.6f, new(10, 0, 16)));
    }

    /// <summary>Somebody fishes through a hole in the ice, and has one on the hook.</summary>
    public static void Fisher(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        FrostSides.Field(piece, side, from, to, -0.4f, 0.1f, 10);
        float x = side * 5.8f,
            z = from + 4.6f;
        piece.Add(
            carver.Prism(9, 2.5f, 0.5f, 2.4f, 0).Paint("A8DDF2").Glow(0.2f) + carver.Prism(8, 0.8f, 0.54f, 0.8f, 0).Paint("123A5E"),
            x,
            -0.45f,
            z
        );
        var fisher =
            Folk.Person(carver, "D2302A", "F4F2FF", 0)
            + Folk.Arm(carver, new(0.12f, 0.62f, -0.42f), "D2302A")
            + carver.Block(0.6f, 0.4f, 0.5f, 0).Move(0, -0.22f, 0.12f).Paint("8A5C38");
        piece.Add(
            fisher.Scale(1.6f)
                + carver
                    .Tube([new(0.2f, 0.95f, -0.65f), new(0.1f, 1.9f, -1.5f), new(0, 2.2f, -2.3f)], t => 0.05f - 0.03f * t, 4)
                    .Paint("C79A63"),
            x,
            0.2f,
            z + 2.3f
        );
        piece.Add(carver.Tube([new(x, 2.4f, z), new(x, 0, z)], _ => 0.015f, 3).Paint("F4F2FF"));
        for (int i = 0; i < 3; i++)
            piece.Add(
                Fish(carver, "7FB6D8").Turn(carver.Between(60f, 120f), 0, 90),
                x + side * 1.5f,
                0.12f + i * 0.1f,
                z + 1.5f + i * 0.25f
            );
        for (int i = 0; i < 2; i++)
            Snow.Fir(piece, side * (9.2f + i), -0.4f, from + 3.5f + i * 5, 0.8f);
        piece
            .Moving("Catch", 1.8f)
            .Add(
                "Fish",
                Fish(carver, "FF9A4A").Turn(0, 78).Scale(1.7f),
                new(x, 0.3f, z),
                null,
                new(0, new(0, -1, 0)),
                new(0.35f, new(0, 0.35f, 0), new(0, 0, 24)),
                new(0.6f, new(0, 0.5f, 0), new(0, 40, -26)),
                new(0.85f, new(0, 0.4f, 0), new(0, 70, 26)),
                new(1.1f, new(0, 0.1f, 0), new(0, 90, -18)),
                new(1.4f, new(0, -1, 0)),
                new(1.8f, new(0, -1, 0))
            );
    }

    /// <summary>The fish swims towards -z.</summary>
    static Shape Fish(Carver carver, string color) =>
        carver.Ball(0.2f, 0.32f, 0.62f, 0, 0.04f).Centre().Paint((_, normal, _) => normal.Y < -0.3f ? Snow.White : carver.Tint(color))
        + carver.Extrude(0.05f, 0, new(0, 0), new(0.2f, 0.17f), new(0.2f, -0.17f)).Turn(-90).Move(0, 0, 0.24f).Paint(color);
}
