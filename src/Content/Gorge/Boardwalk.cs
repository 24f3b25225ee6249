/*
 * Builds the wooden road of the gorge from small shapes, which the piece's carver makes and the
 * piece takes in at road coordinates: x across, z along, with the planks just below height 0. A
 * stretch runs from one z to a greater one, and a side is -1 or 1, so one formula serves both
 * edges. Floor lays the planks and then calls Carry for beams and piles, so a caller of Floor has
 * those already. The scenery beside and beyond the road comes from GorgeSides, with foam and falls
 * from Waters.
 */
namespace Content;

/// <summary>The way through the gorge: planks and ropes on piles that stand in the river.</summary>
sealed class Boardwalk : RoadKit
{
    /// <summary>Height of the river below the planks.</summary>
    public const float River = -3.4f;
    /// <summary>
    /// Wanted lengths, not exact ones: Floor and Rim round to a whole number of planks or fields
    /// and stretch them to fit. Piles steps by FieldOfRope as it stands, so piles and rope posts
    /// need not line up.
    /// </summary>
    const float Plank = 0.62f,
        FieldOfRope = 4;
    static readonly Color _rope = Color.Hex("E6CF9A"),
        _post = Color.Hex("7A4C2C");
    static readonly string[] _planks = ["BE8A55", "AD7B4A", "C8985F", "B8834E", "9E7048"];

    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // A length of 10 gives 16.1, so 16 planks of 0.625 each, and the stretch is filled to its
        // end. Without the lower bound of 1 a stretch under 0.31 would round to no planks and
        // divide by zero.
        int count = Math.Max(1, (int)MathF.Round((to - from) / Plank));
        float depth = (to - from) / count;
        for (int i = 0; i < count; i++)
        {
            // Width, sideways shift, height and turn each vary a little per plank, so the edge
            // looks hand-laid. The 0.05 taken off the depth leaves the gap between neighbours.
            float width = right - left + carver.Between(-0.1f, 0.35f);
            piece.Add(
                carver.Slab(width, 0.15f, depth - 0.05f, 0.035f).Paint(carver.Tint(carver.Pick<string>(_planks), 0.06f)),
                (left + right) / 2 + carver.Between(-0.08f, 0.08f),
                -0.15f - carver.Between(0f, 0.02f),
                from + (i + 0.5f) * depth,
                carver.Between(-1.2f, 1.2f)
            );
        }
        // The foam rings below use the same four bounds as Carry, so they lie around the piles
        // that Carry sets.
        Carry(piece, left, right, from, to);
        foreach (var (x, z) in Piles(left, right, from, to))
            piece.Foam(Waters.Ring(carver, 0.5f).Move(x, River, z));
    }

    /// <summary>
    /// Uses no chance, so that repeated calls with the same bounds give the same places; Floor and
    /// Carry rely on this. A length of 10 from 0 gives z 0.6, 4.6 and 8.6 in each of two rows. A
    /// stretch of 0.6 or less gives no piles, and then Carry, which takes its beams from here, lays
    /// no beams either.
    /// </summary>
    static IEnumerable<(float X, float Z)> Piles(float left, float right, float from, float to)
    {
        // From a width of 2.4 upwards the rows stand 0.6 in from the edges. On narrower ways a
        // quarter of the width keeps them apart: a width of 1.2 puts them at 0.3 and 0.9.
        float inset = MathF.Min(0.6f, (right - left) / 4);
        foreach (float x in (float[])[left + inset, right - inset])
            for (float z = from + 0.6f; z < to; z += FieldOfRope)
                yield return (x, z);
    }

    public override void Carry(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // One beam per row: all piles of a row carry the very same x value, so Distinct may
        // compare floats exactly.
        foreach (float x in Piles(left, right, from, to).Select(p => p.X).Distinct())
            piece.Add(carver.Limb(new(x, -0.34f, from), new(x, -0.34f, to), 0.16f, 0.16f, 5).Paint(_post * 0.8f));
        foreach (var (x, z) in Piles(left, right, from, to))
            Masonry.Deep(piece, carver.Prism(6, 0.2f, 7, 0.17f), carver.Tint(_post), x, -0.3f, z);
    }

    /// <summary>Ropes between posts. The caps are red where the road is about to end.</summary>
    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // MathF.Round takes halves to the even number: a length of 10 is 2.5 fields and becomes 2
        // of 5, while 14 is 3.5 and becomes 4 of 3.5.
        int fields = Math.Max(1, (int)MathF.Round((to - from) / FieldOfRope));
        float step = (to - from) / fields,
            x = side * (Half + 0.15f);
        for (int i = 0; i < fields; i++)
        {
            // Each field sets only its first post. The last ropes end at 0.3 past the stretch,
            // just where a following stretch puts its own first post.
            float z = from + i * step + 0.3f;
            piece.Add(
                carver.Prism(6, 0.15f, 1.75f, 0.13f).Turn(0, 0, carver.Between(-3f, 3)).Paint(carver.Tint(_post))
                    + carver.Prism(6, 0.19f, 0.2f).Move(0, 1.7f, 0).Paint(Palette.Gold),
                x,
                -0.5f,
                z
            );
            // Five points follow half a sine wave, so a rope is level with its posts at both ends
            // and hangs 0.2 lower in the middle: the rope at 0.5 dips to 0.3. The upper rope is
            // kept at every level of detail, the lower one is added as Medium.
            foreach (float height in (float[])[0.5f, 1])
                piece.Add(
                    carver
                        .Tube(
                            [
                                .. Enumerable
                                    .Range(0, 5)
                                    .Select(k => new Vector3(0, height - 0.2f * MathF.Sin(k * MathF.PI / 4), k * step / 4)),
                            ],
                            _ => 0.045f,
                            4
                        )
                        .Paint(_rope),
                    x,
                    0,
                    z,
                    0,
                    height > 0.6f ? Detail.Always : Detail.Medium
                );
        }
    }

    /// <summary>
    /// Returns the shape without adding it, so the caller has to place it. The number must not be
    /// negative, since it picks the colour by remainder: step 7 takes colour 2.
    /// </summary>
    public override Shape Step(PieceMaker piece, int number, float depth) =>
        piece
            .Carver.Slab(Half * 2 + piece.Carver.Between(-0.1f, 0.2f), 0.18f, depth + 0.06f, 0.04f)
            .Paint(piece.Carver.Tint(_planks[number % _planks.Length], 0.05f))
            .Move(0, -0.18f, 0);

    /// <summary>Splintered planks that hang over the water.</summary>
    public override void Break(PieceMaker piece, float z, bool comes)
    {
        var carver = piece.Carver;
        // Eight splinters, from -2.1 to 2.1. The limit lies well between the last x and the next,
        // so rounding in the sum can't change the count.
        for (float x = -2.1f; x < 2.3f; x += 0.6f)
        {
            // The shift by half the length starts each splinter 0.1 behind the edge whatever its
            // length. It comes before the turn, so the splinter tilts about the broken edge and
            // not about its own middle.
            float length = carver.Between(0.5f, 1.1f);
            piece.Add(
                carver
                    .Slab(0.4f, 0.12f, length, 0.03f)
                    .Move(0, -0.12f, length / 2 - 0.1f)
                    .Turn(0, carver.Between(18f, 55f))
                    .Paint(carver.Tint("8A5C38")),
                x,
                -0.06f,
                z,
                comes ? 0 : 180
            );
        }
    }

    public override void Tear(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // The random step has to stay above zero for the loop to end. A stretch of 10 gets between
        // 6 and 11 boards, whose lean is mirrored by the side.
        for (float z = from + 0.5f; z < to; z += carver.Between(0.9f, 1.7f))
            piece.Add(
                carver
                    .Slab(carver.Between(0.4f, 1.1f), 0.12f, 0.4f, 0.03f)
                    .Turn(0, 0, side * -carver.Between(15f, 50f))
                    .Paint(carver.Tint("8A5C38")),
                side * 0.3f,
                -0.25f,
                z
            );
        piece.Add(carver.Limb(new(side * 1.7f, -0.4f, from), new(side * 1.7f, -0.5f, to), 0.12f, 0.12f, 5).Paint(_post * 0.7f));
    }

    public override void Lamp(PieceMaker piece, float x, float ground, float z)
    {
        var carver = piece.Carver;
        piece.Add(
            carver.Prism(6, 0.13f, 2.6f, 0.1f).Paint(_post)
                + carver.Limb(new(0, 2.4f, 0), new(0, 2.5f, -0.7f), 0.07f, 0.06f, 5).Paint(_post)
                + carver
                    .Revolve(8, (0.1f, 0), (0.26f, 0.14f), (0.26f, 0.42f), (0.1f, 0.56f))
                    .Move(0, 1.75f, -0.65f)
                    .PaintLantern(Color.Hex("F25A1E"))
                + carver.Prism(6, 0.14f, 0.08f).Move(0, 2.3f, -0.65f).Paint(Palette.Gold),
            x,
            ground,
            z
        );
    }

    public override void Open(PieceMaker piece, int side, float from, float to) => GorgeSides.River(piece, side, from, to);

    /// <summary>
    /// The reach should be above 5 and the stretch longer than 2, so that the ranges for the
    /// boulders keep their lower bound first.
    /// </summary>
    public override void Crook(PieceMaker piece, int side, float from, float to, float reach)
    {
        GorgeSides.Water(piece, side, from, to, reach);
        for (int i = 0; i < 3; i++)
            GorgeSides.Boulder(
                piece,
                side * piece.Carver.Between(4f, reach - 1),
                piece.Carver.Between(from + 1, to - 1),
                piece.Carver.Between(1f, 1.7f)
            );
    }

    /// <summary>The wall of the gorge behind the sign: water falls on both sides of it, or more of it on the higher one.</summary>
    public override void Beyond(PieceMaker piece, float way)
    {
        var carver = piece.Carver;
        piece.Water(-14, 14, River, way - 13, way + 3);
        GorgeSides.Face(piece, -4.4f, 4.4f, 5.2f, way + 2.2f);
        // Zero means walls of like height with a fall on each side. Otherwise the chosen side
        // rises by 3 to 10 to 12, the other sinks to 4 to 6, and only the high one gets a fall, a
        // larger one.
        int higher = carver.Pick(-1, 0, 1);
        foreach (int side in (int[])[-1, 1])
        {
            float top = carver.Between(7f, 9f) + side * higher * 3;
            // Left must be the smaller x for Face, hence the two choices. The side walls begin at
            // 3.6 and the middle one ends at 4.4, a little farther back, so no gap opens between
            // them.
            GorgeSides.Face(piece, side < 0 ? -15 : 3.6f, side < 0 ? -3.6f : 15, top, way + 1.6f);
            if (higher == 0)
                Waters.Fall(piece, new(side * 5.6f, 6.4f, way + 0.5f), 0, 1.9f, River);
            else if (higher == side)
                Waters.Fall(piece, new(side * 7, top - 0.8f, way + 0.5f), 0, 4.6f, River);
        }
    }
}
