/*
 * Builds a stone causeway in sections: the methods take a PieceMaker, shape and colour parts with
 * its Carver, and add them to the piece between the distances from and to. Floor lays the paving
 * and then calls Carry for the masonry beneath, so one call gives both. Rim, Dress and Tear treat
 * the edges, while Under, Open, Crook and Beyond set water and scenery around the way. Lengths are
 * divided by a wished size and rounded to at least one whole part, so the parts fill a section
 * without a remainder. The walking surface lies at about height 0.
 */
namespace Content;

/// <summary>A white causeway over the lagoon, edged with blue tiles.</summary>
class Causeway : RoadKit
{
    /// <summary>
    /// Row and Bay are wished lengths that get stretched or squeezed to fit a section; Border and
    /// Band are taken off the paving as they stand.
    /// </summary>
    const float Border = 0.46f,
        Row = 1.9f,
        Bay = 3,
        Band = 0.42f;

    /// <summary>Darker than the parapets: in full sun, white stone would show neither joints nor shadows.</summary>
    static readonly Color[] _slabs = [Color.Hex("DCCBB0"), Color.Hex("CDBB9F"), Color.Hex("E3D5BD"), Color.Hex("C9B6A2")],
        _tiles = [Reef.Blue, Reef.Teal, Color.Hex("2E86D8"), Color.Hex("1C5FB0")];
    static readonly Color _wall = Color.Hex("E2D6C6");

    /// <summary>
    /// An edge more than 2 from the middle counts as an outer edge of the way and gives up a Border
    /// strip for tiles. Any other edge is paved right up to left or right, so a narrower piece gets
    /// no tiles on its inner side.
    /// </summary>
    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // A section of length 8 gives 8 / 1.9 = 4.2, so 4 rows of 2 each. The minimum of 1 keeps
        // the division below from dividing by zero on a very short section.
        int rows = Math.Max(1, (int)MathF.Round((to - from) / Row));
        float depth = (to - from) / rows,
            inner = left + (left < -2 ? Border : 0),
            outer = right - (right > 2 ? Border : 0);
        // With left and right at -2.5 and 2.5, the slabs share 4.08 between the borders: 4.08 /
        // 1.35 rounds to 3 columns, each 1.36 wide.
        int columns = Math.Max(1, (int)MathF.Round((outer - inner) / 1.35f));
        float width = (outer - inner) / columns;
        for (int row = 0; row < rows; row++)
        {
            // The middle of the row; the offsets below are measured from here.
            float z = from + (row + 0.5f) * depth;
            // Now and then a band of little tiles crosses the way.
            float band = row % 4 == 1 && to - from > 7 ? Band : 0;
            // In a row with a band, the slabs lose the band's depth and move forward by half of
            // it, which leaves the first 0.42 of the row free. They start as far below 0 as they
            // are thick, and sink up to 0.02 more, so their tops are slightly uneven but never
            // rise above the surface.
            for (int i = 0; i < columns; i++)
                piece.Add(
                    Wear.Age(
                        carver
                            .Slab(width - 0.035f, 0.4f, depth - band - 0.035f, 0.045f)
                            .Paint(carver.Tint(carver.Pick<Color>(_slabs), 0.03f)),
                        width,
                        depth - band,
                        Masonry.NumberOf(from, row, i)
                    ),
                    inner + (i + 0.5f) * width,
                    -0.4f - carver.Between(0f, 0.02f),
                    z + band / 2
                );
            // The tiles fill the strip that the shortened slabs left at the start of the row.
            // Bands come in rows 1, 5, 9 and so on.
            if (band > 0)
            {
                // Nearly square tiles: 4.08 / 0.42 rounds to 10, so each takes 0.408 of the width.
                int tiles = (int)MathF.Round((outer - inner) / band);
                for (int i = 0; i < tiles; i++)
                    piece.Add(
                        carver
                            .Slab((outer - inner) / tiles - 0.025f, 0.4f, band - 0.025f, 0.03f)
                            .Paint(carver.Tint(i % 2 == 0 ? Reef.Teal : Reef.Blue, 0.05f)),
                        inner + (i + 0.5f) * (outer - inner) / tiles,
                        -0.41f,
                        z + (band - depth) / 2
                    );
            }
            // The border is placed from Half and not from left or right, so it meets the slabs
            // when the outer edge of the piece lies at Half.
            foreach (int side in (int[])[-1, 1])
            {
                // The same limits as for inner and outer above. If one changes without the other,
                // a strip stays bare or tiles and slabs overlap.
                if (side < 0 ? left >= -2 : right <= 2)
                    continue;
                // Two tiles to a row, a quarter of the depth before and behind its middle. The
                // colour index runs 0, 1 in one row and 2, 3 in the next, then starts again.
                for (int half = 0; half < 2; half++)
                    piece.Add(
                        carver.Slab(Border - 0.03f, 0.4f, depth / 2 - 0.03f, 0.04f).Paint(carver.Tint(_tiles[(row * 2 + half) % 4], 0.05f)),
                        side * (Half - Border / 2),
                        -0.405f,
                        z + (half - 0.5f) * depth / 2
                    );
            }
        }
        Carry(piece, left, right, from, to);
    }

    /// <summary>Walls down to the water, with an arch in each bay.</summary>
    public override void Carry(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // The bays have their own division and need not line up with the rows of slabs above.
        int bays = Math.Max(1, (int)MathF.Round((to - from) / 4));
        float length = (to - from) / bays;
        // Each block is 9 high and starts at -9.36, so its top at -0.36 is hidden within the
        // slabs. It sticks out 0.6 on either side. The colour changes at 7.2 in the block's own
        // height, which is -2.16 in the piece.
        for (int i = 0; i < bays; i++)
            piece.Add(
                carver
                    .Slab(right - left + 1.2f, 9, length, 0.1f)
                    .Paint((middle, _, _) => carver.Tint(middle.Y < 7.2f ? Color.Hex("7FA6A8") : _wall, 0.03f)),
                (left + right) / 2,
                -9.36f,
                from + (i + 0.5f) * length
            );
    }

    /// <summary>A low white parapet under a blue coping; here and there flowers grow over it.</summary>
    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // The middle of the parapet, which reaches from 2.5 to 3 on its side.
        float x = side * 2.75f;
        int bays = Math.Max(1, (int)MathF.Round((to - from) / Bay));
        float step = (to - from) / bays;
        // The parapet ends at 0.22 and the coping starts at 0.2, so no gap shows between them.
        for (int i = 0; i < bays; i++)
        {
            float z = from + (i + 0.5f) * step;
            piece.Add(carver.Slab(0.5f, 0.72f, step - 0.02f, 0.04f).Paint(carver.Tint(Reef.White, 0.03f)), x, -0.5f, z);
            piece.Add(carver.Slab(0.64f, 0.13f, step - 0.04f, 0.05f).Paint(carver.Tint(Reef.Blue, 0.06f)), x, 0.2f, z);
            // Only bays 0, 2, 4 and so on get a post with a bowl.
            if (i % 2 == 1)
                continue;
            // The post stands near the start of its bay, not in the middle. The bowl reaches up to
            // 0.99, so flowers at 0.92 grow out of its rim.
            float at = from + i * step + 0.4f;
            piece.Add(
                carver.Slab(0.74f, 1.05f, 0.7f, 0.06f).Paint(carver.Tint(Reef.White, 0.03f))
                    + carver
                        .Revolve(8, (0.16f, 0), (0.32f, 0.22f), (0.26f, 0.4f), (0.34f, 0.46f))
                        .Move(0, 1.03f, 0)
                        .Paint(carver.Pick(Reef.Coral, Reef.Teal)),
                x,
                -0.5f,
                at
            );
            if (carver.Chance(0.7f))
                Reef.Blossom(piece, x, 0.92f, at, 0.28f, Detail.Medium);
        }
    }

    /// <summary>
    /// Faces that look up keep the colour of the stone; the others take the tile colour, which
    /// alternates from step to step. The number must not be negative, since -1 % 2 is -1 and would
    /// index outside _slabs.
    /// </summary>
    public override Shape Step(PieceMaker piece, int number, float depth) =>
        Stones(piece.Carver, number, depth, _slabs[number % 2])
            .Paint((_, normal, stone) => normal.Y > 0.6f ? stone : piece.Carver.Tint(number % 2 == 0 ? Reef.Blue : Reef.Teal, 0.04f));

    /// <summary>Sand and shells that the last storm threw up, and flowers that hang over the parapet.</summary>
    public override void Dress(PieceMaker piece, float from, float to, float share = 0.35f)
    {
        var carver = piece.Carver;
        // Each spot draws three times independently, so one place can get flowers, sand and a
        // starfish together. With a share of 0.35 the chances are 0.35, 0.175 and 0.14.
        foreach (int side in (int[])[-1, 1])
            for (float z = from + 0.8f; z < to; z += 1.6f)
            {
                if (carver.Chance(share))
                    Reef.Blossom(piece, side * 2.85f, 0.12f, z, carver.Between(0.3f, 0.46f), Detail.Medium);
                if (carver.Chance(share * 0.5f))
                    piece.Add(
                        carver.Ball(0.9f, 0.14f, 0.8f).Centre().Trim(default, -Vector3.UnitY).Paint(Reef.Sand),
                        side * 2.1f,
                        -0.01f,
                        z,
                        0,
                        Detail.Medium
                    );
                // A turn of up to 72 degrees covers all positions, because the five arms repeat
                // after that. The height of 0.01 keeps the star just clear of the slabs.
                if (carver.Chance(share * 0.4f))
                    piece.Add(Star(carver, 0.22f), side * carver.Between(1.6f, 2.1f), 0.01f, z, carver.Between(0f, 72f), Detail.Medium);
            }
    }

    /// <summary>A starfish, flat on the ground.</summary>
    public static Shape Star(Carver carver, float size) =>
        Shape
            .Join(
                Enumerable
                    .Range(0, 5)
                    .Select(i =>
                        Shape
                            .Of([
                                [new(-0.28f, 0.02f, 0.2f), new(0, 0.03f, 1), new(0, 0.26f, 0)],
                                [new(0, 0.26f, 0), new(0, 0.03f, 1), new(0.28f, 0.02f, 0.2f)],
                            ])
                            .Turn(i * 72)
                    )
            )
            .Scale(size)
            .Paint(carver.Pick("B89AE0", "F4E2C4", "7AC0D8"));

    /// <summary>
    /// The flag moves the closing wall 0.02 to one side of z or the other, and sets the rubble 0.2
    /// higher when it is true.
    /// </summary>
    public override void Break(PieceMaker piece, float z, bool comes)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(5.9f, 3, 0.3f, 0.05f).Paint("4E7A86"), 0, -3.5f, comes ? z + 0.02f : z - 0.02f);
        // The random stride gives between 5 and 7 rocks across the way.
        for (float x = -2.3f; x < 2.4f; x += carver.Between(0.7f, 1.1f))
            piece.Add(
                carver.Rock(carver.Between(0.6f, 1), carver.Between(0.7f, 1.2f), 0.8f, 7).Paint(carver.Tint("C9BFB2")),
                x,
                comes ? -1.25f : -1.45f,
                z
            );
    }

    /// <summary>
    /// Here x counts from the torn edge itself, unlike in Rim, where it counts from the middle of
    /// the way.
    /// </summary>
    public override void Tear(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (float z = from + 0.4f; z < to; z += carver.Between(0.7f, 1.3f))
            piece.Add(
                carver.Rock(carver.Between(0.35f, 0.75f), 0.8f, carver.Between(0.5f, 0.9f), 7).Paint(carver.Tint("C4B8AA")),
                side * 0.15f,
                -0.8f,
                z
            );
    }

    /// <summary>A lamp of glass in the shape of a drop.</summary>
    public override void Lamp(PieceMaker piece, float x, float ground, float z)
    {
        var carver = piece.Carver;
        // The drop starts at 1.85, just inside the top of the pole at 1.9. Glow belongs to the
        // drop alone, because it is called before the parts are added together.
        piece.Add(
            carver.Prism(6, 0.3f, 0.3f).Paint(Reef.White)
                + carver.Prism(6, 0.09f, 1.9f).Paint(Reef.Blue)
                + carver
                    .Revolve(7, (0.08f, 0), (0.3f, 0.25f), (0.24f, 0.5f), (0.02f, 0.85f))
                    .Move(0, 1.85f, 0)
                    .Paint(Color.Hex("FFB23A"), Color.Hex("FFF0B0"))
                    .Glow(0.85f),
            x,
            ground,
            z
        );
    }

    public override Color[] Round => [Palette.Gold, Reef.Teal, Reef.White, Reef.Blue];

    public override void Under(PieceMaker piece, float left, float right, float from, float to) =>
        piece.Water(left, right, Reef.Sea, from, to);

    public override void Open(PieceMaker piece, int side, float from, float to) => LagoonSides.Lagoon(piece, side, from, to);

    public override void Crook(PieceMaker piece, int side, float from, float to, float reach)
    {
        // This must come first: it lays the water and returns the level on which the lilies and
        // branches are placed.
        float level = Reef.Water(piece, side, from, to, reach);
        // Halfway between 3 and reach: a reach of 9 puts the lilies at 6.
        Reef.Lilies(piece, side * (reach + 3) / 2, level, (from + to) / 2, 1.6f);
        // These ranges run upwards only if reach is more than 5 and the section is longer than 2.
        for (int i = 0; i < 2; i++)
            Reef.Branches(piece, side * piece.Carver.Between(4, reach - 1), level - 0.2f, piece.Carver.Between(from + 1, to - 1), 1.1f);
    }

    public override void Beyond(PieceMaker piece, float way)
    {
        var carver = piece.Carver;
        float brink = way - 13;
        piece.Water(-16, 16, Reef.Sea, brink, way + 4);
        // Whoever misses the turn sees nothing but this water for a moment.
        piece.Foam(Waters.Surf(carver, 7.6f).Move(0, Reef.Sea, brink));
        // Four columns at -3, -1, 1 and 3, in three rows 2 apart. The whole division i / 4 must
        // come before the doubling: i = 6 gives 2, whereas i * 2 / 4 would give 3. Streak gets the
        // water level through its function, so Move adds no height.
        for (int i = 0; i < 12; i++)
            piece.Foam(
                Waters
                    .Streak(carver, 0, carver.Between(1.4f, 2.4f), carver.Between(0.3f, 0.5f), _ => Reef.Sea)
                    .Paint(Waters.Foam)
                    .Move((i % 4 - 1.5f) * 2 + carver.Between(-0.5f, 0.5f), 0, brink + 0.3f + i / 4 * 2 + carver.Between(0f, 0.8f))
            );
        // Three rocks on each side, at 6.2, 10 and 13.8, and on the whole higher towards the
        // outside. The plants start a little below the top so that they don't float.
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 3; i++)
            {
                float x = side * (6.2f + 3.8f * i),
                    top = carver.Between(-0.6f, 1.6f) + i * 0.8f,
                    z = way + carver.Between(-1f, 2.5f);
                Reef.Rock(piece, x, top, z, 5);
                if (i < 2)
                    Reef.Palm(piece, x, top - 0.3f, z, 0.8f, i == 0 ? Detail.Always : Detail.Medium);
                else
                    Reef.Blossom(piece, x, top - 0.2f, z, 1.1f);
            }
    }
}
