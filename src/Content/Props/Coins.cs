namespace Content;

/// <summary>The coins of the track: one, two or three cut stones on each side tell their value.</summary>
public static class Coins
{
    const float Radius = 0.34f;

    static readonly (string Rim, string Face, string Stone)[] _values =
    [
        ("F59A12", "FFC02C", "FFF0A0"),
        ("D8482A", "FF8A4E", "FFD9A0"),
        ("2F7FD0", "5CC4F0", "D6F8FF"),
    ];

    /// <param name="value">1 to 3.</param>
    public static SceneObject Make(int value)
    {
        var (rim, face, stone) = _values[value - 1];
        var carver = new Carver(value) { Unevenness = 0 };
        var disc = carver.Revolve(10, (Radius * 0.78f, -0.03f), (Radius * 0.85f, -0.06f), (Radius, 0), (Radius * 0.85f, 0.06f), (Radius * 0.78f, 0.03f))
            .Paint((at, normal, _) => Color.Hex(new Vector2(at.X, at.Z).Length() < 0.1f ? face : rim));
        // A cut stone catches the sun on each of its sides as the coin turns.
        var cut = Shape.Convex([[new(-1, 0, 0), new(0, 0, 1), new(0, 1, 0)], [new(0, 0, 1), new(1, 0, 0), new(0, 1, 0)], [new(1, 0, 0), new(0, 0, -1), new(0, 1, 0)], [new(0, 0, -1), new(-1, 0, 0), new(0, 1, 0)],
            [new(-1, 0, 0), new(0, 0, 1), new(1, 0, 0), new(0, 0, -1)]]).Paint(stone);
        float size = value == 1 ? 0.17f : 0.115f;
        var side = Shape.Join(Enumerable.Range(0, value).Select(i =>
        {
            float turn = i * MathF.Tau / value, out_ = value == 1 ? 0 : 0.125f;
            return cut.Scale(size * 0.8f, 0.05f, size).Move(MathF.Cos(turn + MathF.PI / 2 * (3 - value)) * out_, 0.03f, MathF.Sin(turn + MathF.PI / 2 * (3 - value)) * out_);
        }));
        return (disc + side + side.Turn(0, 0, 180)).Glow(0.6f).Turn(0, 90).ToModel("Coin" + value, 0.15f);
    }
}
