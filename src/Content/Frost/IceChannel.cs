/*
 * Supplies the ice channel's own parts to the road kit it derives from: the hollow floor with its
 * cracks, the mass beneath, the snowy banks with lamps, and no dressing. Floor lays the sheet and
 * ends by calling Carry for the same stretch, while Rim builds one bank at a time. The curve comes
 * from Flume.Height, which shapes both the ice and the piece's hollow, so that what is seen and
 * what is ridden agree.
 */
namespace Content;

/// <summary>A channel of clear ice between banks of packed snow.</summary>
sealed class IceChannel : Rampart
{
    static readonly Color _deep = Color.Hex("3F8FCB"),
        _clear = Color.Hex("BDEBFA");

    public override float Fall => 2.2f;

    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // A hollow set beforehand is kept, as Station and Finish need for their shallow ends.
        piece.Hollow ??= static (x, _) => Flume.Height(x);
        float middle = (left + right) / 2;
        // About one row per 1.2 units but no fewer than 2: a stretch of 22 gives 18.
        int rows = Math.Max(2, (int)MathF.Round((to - from) / 1.2f));
        // The sheet is modelled around its own middle, so middle is added to x to find the height
        // on the road. The extra 0.02 of length closes the seam to the next stretch.
        var sheet = carver.Sheet(
            right - left,
            to - from + 0.02f,
            Math.Max(4, (int)((right - left) / 0.5f)),
            rows,
            (x, _) => Flume.Height(x + middle),
            0.1f
        );
        // Sleds have polished the middle; the sides are white with frost.
        piece.Ice(
            sheet
                .Paint(
                    (at, _, _) =>
                        carver.Tint(Color.Lerp(_deep, _clear, MathF.Abs(at.X + middle) / Half + carver.Between(-0.07f, 0.07f)), 0.03f)
                )
                .Glow(0.16f),
            middle,
            0,
            (from + to) / 2
        );
        // Cracks that rush past.
        for (float z = from + 0.4f; z < to - 1.4f; z += 0.7f)
        {
            float x = carver.Between(MathF.Max(left, -1.7f), MathF.Min(right, 1.7f)),
                bend = carver.Between(-0.2f, 0.2f);
            // Corners take the height at their own x, raised by 0.05, so a crack follows the curve
            // and is not hidden in the ice. Cracks are 1.3 long and start before to - 1.4, so they
            // end within the stretch.
            Vector3 On(float aside, float along) => new(x + aside, Flume.Height(x + aside) + 0.05f, along);
            piece.Add(
                Shape
                    .Of([
                        [On(0, 0), On(bend - 0.03f, 0.6f), On(bend + 0.03f, 0.6f)],
                        [On(bend - 0.03f, 0.6f), On(0, 1.3f), On(bend + 0.03f, 0.6f)],
                    ])
                    .Paint("D8F4FC")
                    .Glow(0.2f),
                0,
                0,
                z
            );
        }
        Carry(piece, left, right, from, to);
    }

    /// <summary>
    /// Wider than the floor by 1.4, so that it also reaches under the banks.
    /// </summary>
    public override void Carry(PieceMaker piece, float left, float right, float from, float to) =>
        Masonry.Deep(
            piece,
            piece.Carver.Slab(right - left + 1.4f, Depth, to - from + 0.2f, 0.1f),
            Snow.Shade,
            (left + right) / 2,
            -0.2f,
            (from + to) / 2
        );

    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // At least one bay, each near 2 long: a stretch of 5 rounds to 2 bays of 2.5.
        int bays = Math.Max(1, (int)MathF.Round((to - from) / 2));
        float step = (to - from) / bays;
        for (int i = 0; i < bays; i++)
        {
            float z = from + (i + 0.5f) * step;
            piece.Add(
                carver
                    .Slab(0.9f, 1.5f, step + 0.02f, 0.2f)
                    .Paint((_, normal, _) => carver.Tint(Color.Lerp(Snow.Shade, Snow.White, normal.Y), 0.03f)),
                side * (Half + 0.48f),
                -0.28f + carver.Between(-0.04f, 0.04f),
                z
            );
        }
        // Starting half a gap in keeps the lamps 3 apart across stretches whose lengths are
        // multiples of 3. The colour tells the sides apart.
        for (float z = from + 1.5f; z < to; z += 3)
            piece.Add(
                carver.Prism(5, 0.05f, 1, 0.04f).Paint("3A3444")
                    + carver.Ball(0.26f, 0.3f, 0.26f).Move(0, 0.95f, 0).Paint(side < 0 ? "FF8A3A" : "6AE8FF").Glow(0.9f),
                side * (Half + 0.4f),
                1.1f,
                z
            );
    }

    /// <summary>
    /// Left empty on purpose of the override: the channel gets no dressing, whatever share is asked
    /// for.
    /// </summary>
    public override void Dress(PieceMaker piece, float from, float to, float share = 0.35f) { }
}
