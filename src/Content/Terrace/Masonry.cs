/*
 * Lays the road's surface and the masonry that bears it. Road and Track build a whole stretch
 * between two z values: a surface on top and, through Carry, a wall below; Road adds the rims.
 * Carry and Posts leave their tall blocks to Deep, which sets the top at a height, cuts the foot
 * off and darkens the stone downwards. Paving, Mosaic, Posts and Overgrow can also be used on
 * their own. Surfaces are built so that the walkable top lies at about y = 0.
 */
namespace Content;

/// <summary>The old stone road: its paving, the rims beside it and the wall that carries it up from the depth.</summary>
static class Masonry
{
    public const float HalfRoad = RoadKit.Half,
        Depth = RoadKit.Depth;
    public const float RimMiddle = 2.75f;
    const float RimWidth = 0.62f,
        RowLength = 2.4f,
        ColumnWidth = 1.6f;

    /// <summary>
    /// Pave and Track both pick from these, so the flat stones in the earth match the paved road.
    /// </summary>
    public static readonly Color[] Paving = [Color.Hex("C6B08A"), Color.Hex("BDA885"), Color.Hex("B49E7B"), Color.Hex("C2A982")];
    static readonly Color _foot = Color.Hex("3E3A38");

    /// <summary>A stretch of whole road.</summary>
    public static void Road(PieceMaker piece, float from, float to)
    {
        Pave(piece, -HalfRoad, HalfRoad, from, to);
        // The wall is wider than the paving by one rim on either side, as the rims stand on it
        // too.
        Carry(piece, -HalfRoad - RimWidth, HalfRoad + RimWidth, from, to);
        foreach (int side in (int[])[-1, 1])
            Rims.Wall(piece, side, from, to);
    }

    /// <summary>Trodden earth with flat stones, as farmers make it.</summary>
    public static void Track(PieceMaker piece, float from, float to)
    {
        var carver = piece.Carver;
        // The sheet has about one row per unit of length, so from and to must be at least 1 apart,
        // or the cast gives 0 rows. Within 0.1 of either end the height is fixed at -0.03 instead
        // of drawn, so that two stretches meet without a step.
        var ground = carver.Sheet(HalfRoad * 2 + 0.1f, to - from, 4, (int)(to - from), (x, z) =>
            MathF.Abs(z) > (to - from) / 2 - 0.1f ? -0.03f : carver.Between(-0.08f, 0)
        );
        piece.Add(
            ground.Paint((middle, _, _) => carver.Tint(MathF.Abs(middle.X) > 1.7f ? "A5A248" : "CFA56C", 0.04f)),
            0,
            0,
            (from + to) / 2
        );
        // The stones are 0.16 thick and set at -0.1, so they stand 0.06 out of the earth.
        for (float z = from + 0.5f; z < to; z += 1.1f)
            piece.Add(
                carver
                    .Prism(6, carver.Between(0.45f, 0.7f), 0.16f, cut: 0.05f)
                    .Scale(1.2f, 1, 0.8f)
                    .Paint(carver.Tint(carver.Pick<Color>(Paving), 0.05f)),
                carver.Between(-1.3f, 1.3f),
                -0.1f,
                z,
                carver.Between(0f, 60)
            );
        for (int i = 0; i < 10; i++)
            Greenery.Tuft(piece, carver.Pick(-1, 1) * carver.Between(1.8f, 2.3f), -0.02f, carver.Between(from, to));
        Carry(piece, -HalfRoad - RimWidth, HalfRoad + RimWidth, from, to);
    }

    /// <summary>A sun of coloured stone, let into the paving.</summary>
    public static void Mosaic(PieceMaker piece, float z)
    {
        var carver = piece.Carver;
        // A thin disc without its underside, which lies on the paving and can't be seen.
        void Ring(float radius, float height, string color, int sides = 12) =>
            piece.Add(
                carver.Prism(sides, radius, 0.03f, radius, 0).Without(-Vector3.UnitY).Paint((_, _, _) => carver.Tint(color, 0.05f)),
                0,
                height,
                z,
                0,
                Detail.Medium
            );
        Ring(1.95f, 0f, "8A4A30");
        Ring(1.75f, 0.006f, "E2C58E");
        // Eight rays 45 degrees apart, from 0.85 to 1.6 from the middle. The layers must keep
        // rising or they would flicker through each other: the tops of the large discs are at 0.03
        // and 0.036, the rays at 0.045 and the inner disc at 0.05.
        for (int i = 0; i < 8; i++)
            piece.Add(
                Shape
                    .Of([
                        [new(-0.3f, 0.045f, 0.85f), new(0, 0.045f, 1.6f), new(0.3f, 0.045f, 0.85f)],
                    ])
                    .Paint(i % 2 == 0 ? "D8902C" : "2E9C94"),
                0,
                0,
                z,
                i * 45,
                Detail.Medium
            );
        Ring(0.8f, 0.02f, "F0B93A", 8);
    }

    /// <summary>Flagstones over a rectangle, in rows across the way.</summary>
    public static void Pave(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // The counts are rounded and the stones then stretched to fit, so the rectangle is filled
        // exactly: a length of 10 gives 4 rows of 2.5. At least one row and one column are laid,
        // however small the area.
        int rows = Math.Max(1, (int)MathF.Round((to - from) / RowLength)),
            columns = Math.Max(1, (int)MathF.Round((right - left) / ColumnWidth));
        float length = (to - from) / rows,
            width = (right - left) / columns;
        for (int row = 0; row < rows; row++)
        for (int column = 0; column < columns; column++)
        {
            bool sunken = carver.Chance(0.14f),
                mossy = carver.Chance(0.12f);
            var stone = carver
                .Slab(width - 0.04f, 0.5f, length - 0.04f, 0.07f)
                .Paint(carver.Tint(carver.Pick<Color>(Paving) * (sunken ? 0.86f : 1), 0.05f));
            // Only slanted faces, the cut edges of the slab, take on moss; the flat top and the
            // upright sides keep their colour.
            if (mossy)
                stone = stone.Paint((_, normal, old) => normal.Y is > 0.3f and < 0.95f ? Color.Lerp(old, Palette.Moss, 0.6f) : old);
            // The slab is 0.5 thick, so -0.5 brings its top to 0, less a small drop that is larger
            // for sunken stones. NumberOf gives the same stone the same number every time: from =
            // 12, row 1, column 2 makes 120 * 131 + 17 + 2 = 15739.
            piece.Add(
                Wear.Age(stone, width, length, NumberOf(from, row, column), Wear.Gust),
                left + (column + 0.5f) * width,
                -0.5f - (sunken ? 0.06f : carver.Between(0, 0.025f)),
                from + (row + 0.5f) * length
            );
        }
    }

    /// <summary>A number for each paving stone, made of its place.</summary>
    public static int NumberOf(float from, int row, int column) => (int)(from * 10) * 131 + row * 17 + column;

    /// <summary>The wall under the road, down into the haze.</summary>
    public static void Carry(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // Blocks are about 4 long and stretched to fit. Round takes a half to the even number, so
        // a length of 10 gives 2 blocks of 5, not 3.
        int blocks = Math.Max(1, (int)MathF.Round((to - from) / 4));
        float length = (to - from) / blocks;
        // The small chance in the width keeps the wall's face from being one smooth plane. Its top
        // at -0.42 reaches into the paving slabs, whose undersides are at -0.5 or lower, so no gap
        // opens between them.
        for (int i = 0; i < blocks; i++)
            Deep(
                piece,
                carver.Slab(right - left + carver.Between(-0.1f, 0.15f), Depth, length, 0.1f),
                carver.Tint(Palette.OldStone),
                (left + right) / 2,
                -0.42f,
                from + (i + 0.5f) * length
            );
    }

    /// <summary>Something tall whose top is at a height and whose foot is lost in the haze.</summary>
    public static void Deep(PieceMaker piece, Shape solid, Color color, float x, float top, float z)
    {
        // The solid may be modelled at any height, since its highest point is moved to top. What
        // lies below -Depth is cut away, but nothing is lengthened: a slab 8 high with its top at
        // 0.05 ends at -7.95.
        var (min, max) = solid.Bounds;
        var placed = solid.Move(0, top - max.Y, 0).Trim(new(0, -Depth, 0), -Vector3.UnitY);
        // The colour goes from the given one at the top to the dark foot colour at Depth below it.
        // The height is already in the shape, hence the 0 for y.
        piece.Add(placed.Paint((middle, _, _) => Color.Lerp(color, _foot, (top - middle.Y) / Depth)), x, 0, z);
    }

    /// <summary>Posts with golden caps beside the rims.</summary>
    public static void Posts(PieceMaker piece, int side, float first, float last, float step = 6, float height = 2.2f)
    {
        var carver = piece.Carver;
        // Last is included when a step lands on it. The step must be above 0, or the loop doesn't
        // end.
        for (float z = first; z <= last; z += step)
        {
            Deep(piece, carver.Slab(0.95f, height + 5, 0.95f, 0.1f), carver.Tint("A08D70"), side * 3.7f, height, z);
            piece.Add(carver.Slab(1.3f, 0.4f, 1.3f, 0.1f).Paint(carver.Tint(Palette.OldStone)), side * 3.7f, height, z);
            // The cap sits 0.02 inside the slab, which is 0.4 high, so that no seam shows.
            piece.Add(carver.Block(0.6f, 0.5f, 0.6f, 0.14f).Paint(Palette.Gold), side * 3.7f, height + 0.38f, z);
        }
    }

    /// <summary>Grass in the joints and bushes on the rims.</summary>
    public static void Overgrow(PieceMaker piece, float from, float to, float share = 0.35f)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            for (float z = from + 0.7f; z < to; z += 1.3f)
            {
                // Bush and tuft are drawn separately, so a spot may get both, one or neither; at a
                // share of 0.35 about 12 in 100 get both. Bushes stand 0.6 up on the rim, tufts at
                // road height along its inner edge.
                if (carver.Chance(share))
                    Greenery.Bush(piece, side * 2.85f, 0.6f, z, carver.Between(0.25f, 0.38f));
                if (carver.Chance(share))
                    Greenery.Tuft(piece, side * carver.Between(2.25f, 2.35f), 0, z);
            }
    }
}
