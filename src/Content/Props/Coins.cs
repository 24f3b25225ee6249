namespace Content;

/// <summary>The coins of the track: one, two or three cut stones on each side tell their value.</summary>
public static class Coins
{
    const float Radius = 0.34f;

    /// <summary>Leaves air between the coins of a row.</summary>
    const float Size = 0.9f;

    static readonly (string Groove, string Rim, string Face, string Stone)[] _values =
    [
        ("B8640A", "F59A12", "FFC02C", "FFF0A0"),
        ("1F7030", "2E9A3C", "7ADB5A", "F2FFC4"),
        ("2060A8", "2F7FD0", "5CC4F0", "D6F8FF"),
    ];

    /// <summary>From the middle of the lower side over the edge to that of the upper one: shares of the outline, and heights.</summary>
    static readonly (float Share, float Height)[] _rings =
    [
        (0, -0.03f),
        (0.7f, -0.03f),
        (0.78f, -0.06f),
        (1, 0),
        (0.78f, 0.06f),
        (0.7f, 0.03f),
        (0, 0.03f),
    ];

    /// <summary>Makes the body from which a coin is cut; it lies flat. The colours of the values are the same in all sets.</summary>
    public delegate Shape Form(Carver carver);

    public static Shape Round(Carver carver) =>
        carver.Revolve(
            10,
            (Radius * 0.78f, -0.03f),
            (Radius * 0.85f, -0.06f),
            (Radius, 0),
            (Radius * 0.85f, 0.06f),
            (Radius * 0.78f, 0.03f)
        );

    /// <summary>Broad and cut by hand, as coins were when they were carried on strings.</summary>
    public static Shape Strung(Carver carver) =>
        carver.Revolve(
            8,
            (Radius * 0.7f, -0.03f),
            (Radius * 0.77f, -0.06f),
            (Radius * 1.04f, 0),
            (Radius * 0.77f, 0.06f),
            (Radius * 0.7f, 0.03f)
        );

    public static Shape Blossom(Carver carver) => Flat(carver, 20, turn => 0.25f + 0.11f * MathF.Abs(MathF.Cos(turn * 2.5f)));

    public static Shape Star(Carver carver) => Flat(carver, 10, turn => MathF.Cos(turn * 5) > 0 ? 0.38f : 0.24f);

    public static Shape Heart(Carver carver) =>
        Flat(
            carver,
            [
                new(0, -0.36f),
                new(0.2f, -0.17f),
                new(0.35f, 0.06f),
                new(0.33f, 0.22f),
                new(0.2f, 0.32f),
                new(0.07f, 0.28f),
                new(0, 0.19f),
                new(-0.07f, 0.28f),
                new(-0.2f, 0.32f),
                new(-0.33f, 0.22f),
                new(-0.35f, 0.06f),
                new(-0.2f, -0.17f),
            ]
        );

    public static Shape Gear(Carver carver) => Flat(carver, 28, turn => MathF.Cos(turn * 7 + 0.4f) > 0 ? 0.37f : 0.29f);

    static Shape Flat(Carver carver, int corners, Func<float, float> radius) =>
        Flat(
            carver,
            [
                .. Enumerable
                    .Range(0, corners)
                    .Select(i => i * MathF.Tau / corners)
                    .Select(turn => new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * radius(turn)),
            ]
        );

    /// <summary>An outline all of whose corners can be seen from its middle, with a raised rim.</summary>
    static Shape Flat(Carver carver, Vector2[] outline) =>
        carver.Uneven(
            Carver.Rings([
                .. _rings.Select(ring => Array.ConvertAll(outline, at => new Vector3(at.X * ring.Share, ring.Height, -at.Y * ring.Share))),
            ])
        );

    /// <param name="value">1 to 3.</param>
    public static SceneObject Make(int value, Form? form = null)
    {
        var (groove, rim, face, stone) = _values[value - 1];
        var carver = new Carver(value) { Unevenness = 0 };
        // The groove inside the rim is dark, as if it were drawn around the face.
        var disc = (form ?? Round)(carver)
            .Paint(
                (at, normal, _) =>
                    Color.Hex(
                        MathF.Abs(normal.Y) > 0.98f ? face
                        : normal.X * at.X + normal.Z * at.Z < 0 ? groove
                        : rim
                    )
            );
        // A cut stone catches the sun on each of its sides as the coin turns.
        var cut = Shape
            .Convex([
                [new(-1, 0, 0), new(0, 0, 1), new(0, 1, 0)],
                [new(0, 0, 1), new(1, 0, 0), new(0, 1, 0)],
                [new(1, 0, 0), new(0, 0, -1), new(0, 1, 0)],
                [new(0, 0, -1), new(-1, 0, 0), new(0, 1, 0)],
                [new(-1, 0, 0), new(0, 0, 1), new(1, 0, 0), new(0, 0, -1)],
            ])
            .Paint(stone);
        float size = value == 1 ? 0.17f : 0.115f;
        var side = Shape.Join(
            Enumerable
                .Range(0, value)
                .Select(i =>
                {
                    float turn = i * MathF.Tau / value,
                        out_ = value == 1 ? 0 : 0.125f;
                    return cut.Scale(size * 0.8f, 0.05f, size)
                        .Move(
                            MathF.Cos(turn + MathF.PI / 2 * (3 - value)) * out_,
                            0.03f,
                            MathF.Sin(turn + MathF.PI / 2 * (3 - value)) * out_
                        );
                })
        );
        return (disc + side + side.Turn(0, 0, 180)).Glow(0.6f).Turn(0, 90).Scale(Size).ToModel("Coin" + value, 0.04f);
    }
}
