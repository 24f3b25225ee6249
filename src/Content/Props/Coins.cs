namespace Content;

/// <summary>The coins of the track: one, two or three cut stones on each side tell their value.</summary>
public static class Coins
{
    const float Radius = 0.34f;

    /// <summary>Leaves air between the coins of a row.</summary>
    const float Size = 0.9f;

    static readonly (string Rim, string Face, string Stone)[] _values =
    [
        ("F59A12", "FFC02C", "FFF0A0"),
        ("2E9A3C", "7ADB5A", "F2FFC4"),
        ("2F7FD0", "5CC4F0", "D6F8FF"),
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

    /// <summary>A round coin with a hole, as they were once carried on strings.</summary>
    public static Shape Strung(Carver carver) =>
        carver.Revolve(
            8,
            (0.1f, -0.035f),
            (Radius * 0.94f, -0.05f),
            (Radius * 1.04f, 0),
            (Radius * 0.94f, 0.05f),
            (0.1f, 0.035f),
            (0.1f, -0.035f)
        );

    public static Shape Blossom(Carver carver) => Flat(carver, 20, turn => 0.25f + 0.11f * MathF.Abs(MathF.Cos(turn * 2.5f)));

    public static Shape Star(Carver carver) => Flat(carver, 12, turn => MathF.Cos(turn * 6) > 0 ? 0.37f : 0.235f);

    public static Shape Heart(Carver carver) =>
        carver
            .Extrude(
                0.1f,
                0.025f,
                new(0, -0.36f),
                new(0.2f, -0.17f),
                new(0.35f, 0.05f),
                new(0.34f, 0.2f),
                new(0.21f, 0.31f),
                new(0.08f, 0.28f),
                new(0, 0.18f),
                new(-0.08f, 0.28f),
                new(-0.21f, 0.31f),
                new(-0.34f, 0.2f),
                new(-0.35f, 0.05f),
                new(-0.2f, -0.17f)
            )
            .Turn(0, -90);

    public static Shape Gear(Carver carver) => Flat(carver, 32, turn => MathF.Cos(turn * 8 + 0.4f) > 0 ? 0.37f : 0.29f);

    /// <summary>A star-shaped outline with cut rims and slightly raised middles.</summary>
    static Shape Flat(Carver carver, int corners, Func<float, float> radius)
    {
        var rings = new List<Vector3[]>();
        foreach (
            var (share, height) in (ReadOnlySpan<(float, float)>)
                [(0, -0.06f), (0.84f, -0.045f), (1, -0.02f), (1, 0.02f), (0.84f, 0.045f), (0, 0.06f)]
        )
            rings.Add([
                .. Enumerable
                    .Range(0, corners)
                    .Select(i => i * MathF.Tau / corners)
                    .Select(turn => new Vector3(MathF.Sin(turn) * radius(turn) * share, height, -MathF.Cos(turn) * radius(turn) * share)),
            ]);
        return carver.Uneven(Carver.Rings(rings));
    }

    /// <param name="value">1 to 3.</param>
    public static SceneObject Make(int value, Form? form = null)
    {
        var (rim, face, stone) = _values[value - 1];
        var carver = new Carver(value) { Unevenness = 0 };
        var disc = (form ?? Round)(carver).Paint((at, normal, _) => Color.Hex(new Vector2(at.X, at.Z).Length() < 0.1f ? face : rim));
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
        return (disc + side + side.Turn(0, 0, 180)).Glow(0.6f).Turn(0, 90).Scale(Size).ToModel("Coin" + value, 0.15f);
    }
}
