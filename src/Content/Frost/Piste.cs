namespace Content;

/// <summary>A run of firm snow down the mountain, between banks and blue flags.</summary>
sealed class Piste : Rampart
{
    static readonly Color _packed = Color.Hex("D3DDF0"),
        _worn = Color.Hex("AEC0E0"),
        _track = Color.Hex("8FA6D2");

    public override float Fall => 2.2f;

    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        int rows = Math.Max(2, (int)MathF.Round((to - from) / 1.5f));
        float width = right - left,
            length = to - from;
        // Level at its edges: where another road begins there, one would throw its shade on the other.
        var sheet = carver.Sheet(
            width,
            length + 0.02f,
            Math.Max(2, (int)(width / 0.8f)),
            rows,
            (x, z) => MathF.Abs(x) > width / 2 - 0.1f || MathF.Abs(z) > length / 2 - 0.1f ? 0 : carver.Between(-0.05f, 0.02f),
            0.12f
        );
        // Boards have worn lanes into it. Fresh snow would be so bright that none of them showed.
        piece.Add(
            sheet.Paint((middle, _, _) => carver.Tint(Color.Lerp(_packed, _worn, MathF.Abs(MathF.Sin(middle.X * 3.6f))), 0.045f)),
            (left + right) / 2,
            0,
            (from + to) / 2
        );
        Carry(piece, left, right, from, to);

        // Tracks of earlier riders. They run in curves, and each piece passes them on to the next.
        int steps = Math.Max(4, (int)(to - from));
        foreach (var (x, swing) in ((float, float)[])[(-1.15f, 0.5f), (0.35f, -0.7f), (1.35f, 0.4f)])
        foreach (float ski in (float[])[-0.08f, 0.08f])
            if (x > left && x < right)
                piece.Add(
                    Wear.Along(from, to, steps, i => x + ski + swing * MathF.Pow(MathF.Sin(i * MathF.PI / steps), 2), 0.06f, 0.03f)
                        .Paint(_track),
                    Detail.Medium
                );
    }

    public override void Carry(PieceMaker piece, float left, float right, float from, float to) =>
        Masonry.Deep(
            piece,
            piece.Carver.Slab(right - left + 1.6f, Depth, to - from + 0.2f, 0.1f),
            Snow.Shade,
            (left + right) / 2,
            -0.12f,
            (from + to) / 2
        );

    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (float z = from + 0.8f; z < to; z += 1.7f)
            Snow.Drift(piece, side * carver.Between(2.95f, 3.2f), 0, z, carver.Between(1.5f, 2f), carver.Between(0.35f, 0.6f));
        for (float z = from + 1.5f; z < to; z += 3)
        {
            var color = Color.Hex("2F7FE0");
            Vector3 a = new(0, 1.7f, 0),
                b = new(0, 1.25f, 0),
                tip = new(side * 0.65f, 1.5f, 0);
            piece.Add(
                carver.Prism(5, 0.05f, 1.8f, 0.04f).Paint(color)
                    + Shape
                        .Of([
                            [a, b, tip],
                            [b, a, tip],
                        ])
                        .Paint(color)
                        .Sway(p => p == tip ? 0.1f : 0),
                side * 2.65f,
                0,
                z
            );
        }
    }

    public override void Dress(PieceMaker piece, float from, float to, float share = 0.35f) { }
}
