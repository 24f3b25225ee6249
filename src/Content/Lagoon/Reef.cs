/*
 * Supplies the lagoon's water level, colours, rock layers and the parts that dress it. Methods
 * that take a PieceMaker place what they make in it, while Pier, Shell and one overload of
 * Branches take a Carver and return a Shape around its own origin for the caller to place. Sizes,
 * angles and tints are largely drawn from the carver, so two calls with equal arguments can look
 * different. Sea is the default height of the water, and callers whose piece has another origin
 * pass their own.
 */
namespace Content;

/// <summary>What grows and lies around the lagoon: water, coral cliffs, palms, flowers and shells.</summary>
static class Reef
{
    /// <summary>Metres from the road down to the water.</summary>
    public const float Sea = -2.2f;

    /// <summary>What reaches deeper than this ends in the haze, not in water.</summary>
    const float DeepestSea = -6.5f;

    public static readonly Color White = Color.Hex("F6F0E2"),
        Shade = Color.Hex("D8D3CC"),
        Blue = Color.Hex("1F6FC4"),
        Teal = Color.Hex("22A7A8"),
        Coral = Color.Hex("FF6B4E"),
        Sand = Color.Hex("F2DDB0");

    /// <summary>Old coral that the sea has left behind.</summary>
    public static readonly Strata Cliff = new(
        Foot: Color.Hex("8C4A52"),
        Low: Color.Hex("D9806A"),
        High: Color.Hex("F5B490"),
        Ledge: Color.Hex("F6CFA6"),
        Lip: Color.Hex("63B548")
    )
    {
        FootHeight = 2.6f,
    };

    /// <summary>The same in the zones beside the causeway.</summary>
    public static readonly Strata Wall = Cliff with { HasBack = false };
    /// <summary>
    /// Static fields are set in the order they are written, so this and Wall must stay below Cliff,
    /// which they copy. Without a lip the rock has no green head.
    /// </summary>
    static readonly Strata _bare = Cliff with { Lip = null };
    static readonly string[] _blossoms = ["E8308C", "F0509E", "D02A9A", "FF7AB4"],
        _corals = ["FF5A3C", "FF8A3A", "F23E78", "B04AD8", "FFC23A"];

    /// <summary>The lagoon beside the road and half below it.</summary>
    /// <param name="reach">Metres aside to which it is seen as water that moves.</param>
    public static float Water(PieceMaker piece, int side, float from, float to, float reach, float level = Sea)
    {
        // The strip runs from the middle outwards: with a reach of 30 it covers x from -30 to 0
        // for a negative side and from 0 to 30 otherwise. The level is handed back so that a
        // caller can build on it.
        piece.Water(side < 0 ? -reach : 0, side < 0 ? 0 : reach, level, from, to);
        return level;
    }

    /// <summary>A rock of old coral, dark where the water wets it and green on its head.</summary>
    /// <param name="sea">The height of the water around its foot.</param>
    public static void Rock(PieceMaker piece, float x, float top, float z, float size, bool grows = true, float sea = Sea)
    {
        var carver = piece.Carver;
        // The extra half metre puts the foot under the water. With top 1.5 and sea 0 the height is
        // 2 and the rock starts at -0.5.
        float height = top - sea + 0.5f;
        var rock = (grows ? Cliff : _bare).Pillar(carver, size, height, size * carver.Between(0.85f, 1.15f));
        // At -6.5 or deeper the rock is added as a plain part, since no water surrounds its foot
        // there.
        if (sea > DeepestSea)
            piece.AddInWater(rock, sea, x, top - height, z);
        else
            piece.Add(rock, x, top - height, z);
    }

    /// <summary>White stones one above the other, with bands of tiles between them. At least so high.</summary>
    public static Shape Pier(Carver carver, float width, float height, float depth)
    {
        const float stone = 1.2f,
            band = 0.24f;
        var parts = new List<Shape>();
        // Courses are laid from the top down, so the top edge is exact and the surplus goes below
        // 0. A height of 3 gives tops at 3, 1.56 and 0.12, and the last band ends at -1.32. A
        // height of 0 or less gives no parts.
        for (float top = height; top > 0; top -= stone + band)
        {
            parts.Add(carver.Slab(width, stone, depth, 0.08f).Paint(carver.Tint(White, 0.05f)).Move(0, top - stone, 0));
            // The stone is already in the list here, so Count is 1, 3, 5 and so on, and the bands
            // alternate between blue and teal from the top. The band is slightly narrower than the
            // stone and so lies back from its face.
            parts.Add(
                carver
                    .Slab(width - 0.08f, band, depth - 0.08f, 0.02f)
                    .Paint(carver.Tint(parts.Count % 4 == 1 ? Blue : Teal, 0.05f))
                    .Move(0, top - stone - band, 0)
            );
        }
        return Shape.Join(parts);
    }

    /// <summary>A palm that leans towards the light.</summary>
    public static void Palm(PieceMaker piece, float x, float ground, float z, float size = 1, Detail from = Detail.Always)
    {
        var carver = piece.Carver;
        float height = carver.Between(5f, 7f) * size,
            lean = carver.Between(0.6f, 1.7f) * size,
            way = carver.Between(0f, 360f);
        // Five points from the root to the crown. At t = 0 the trunk is half a metre below the
        // ground, which hides its end on uneven rock; at t = 1 it is at (lean, height). Squaring t
        // keeps the foot steep and bends the upper part.
        Vector3[] line =
        [
            .. Enumerable.Range(0, 5).Select(i => i / 4f).Select(t => new Vector3(lean * t * t, height * t - 0.5f * (1 - t), 0)),
        ];
        // The truncated height changes parity about every 0.42 metres, which gives the trunk its
        // rings.
        var tree = carver
            .Tube(line, t => (0.26f - 0.12f * t) * size, 5)
            .Paint((middle, _, _) => carver.Tint((int)(middle.Y * 2.4f) % 2 == 0 ? "B08A5E" : "8E6A46", 0.05f));
        var leaves = new List<Shape>();
        for (int i = 0; i < 7; i++)
        {
            // A frond is a bent roof of two rows of leaves.
            float length = carver.Between(2.1f, 2.9f) * size,
                droop = carver.Between(0.8f, 1.4f) * size,
                wide = 0.42f * size;
            // The middle line of a frond lies along z, rises at first and then hangs as the
            // squared term takes over. Edge sets the rim beside and below it; its sine is about
            // 0.25 at the stem, 1 halfway and 0.06 at the tip, so the frond ends almost in a
            // point.
            Vector3 Rib(float t) => new(0, 0.55f * size * MathF.Sin(t * 2.2f) - droop * t * t, length * t);
            Vector3 Edge(float t, int side) =>
                Rib(t) + new Vector3(side * wide * MathF.Sin(t * MathF.PI * 0.9f + 0.25f), -0.22f * size * t - 0.08f, -0.1f);
            var faces = new List<Vector3[]>();
            for (int k = 0; k < 2; k++)
                foreach (int side in (int[])[-1, 1])
                {
                    Vector3[] leaf = [Rib(k / 2f), Rib((k + 1) / 2f), Edge((k + 1) / 2f, side), Edge(k / 2f, side)];
                    // Mirroring a leaf flips its winding, so one side is reversed to match the
                    // other. Both windings are then added, which gives the thin leaf a face above
                    // and below.
                    if (side > 0)
                        Array.Reverse(leaf);
                    faces.Add([.. leaf.Reverse()]);
                    faces.Add(leaf);
                }
            var (low, high) = carver.Pick(("1F7A3E", "7FC83C"), ("2A8A3C", "A4D644"));
            // The paint comes before Turn because it reads z as the way along the frond. Seven
            // steps of 51 degrees make 357, almost a full circle. The sway grows with the distance
            // from the crown, about 0.09 at 2.5 metres, so the stems stay in place.
            leaves.Add(
                Shape
                    .Of(faces)
                    .Paint(
                        (middle, normal, _) =>
                            carver.Tint(
                                Color.Lerp(Color.Hex(low), Color.Hex(high), 0.35f + 0.25f * normal.Y + 0.3f * middle.Z / length),
                                0.04f
                            )
                    )
                    .Turn(i * 51 + carver.Between(-10f, 10f), 0)
                    .Sway(p => 0.035f * new Vector2(p.X, p.Z).Length())
            );
        }
        for (int i = 0; i < 2; i++)
            leaves.Add(
                carver
                    .Ball(0.34f * size, 0.36f * size, 0.34f * size)
                    .Move(MathF.Cos(i * 2.1f) * 0.22f * size, -0.4f * size, MathF.Sin(i * 2.1f) * 0.22f * size)
                    .Paint("C8772E")
            );
        // The crown is built around the origin, so it is first moved to the trunk's last point.
        // Turning afterwards swings trunk and crown together, which gives the lean its random
        // direction.
        piece.Add((tree + Shape.Join(leaves).Move(line[^1])).Turn(way), x, ground, z, 0, from);
    }

    /// <summary>A heap of flowers that spills over whatever carries it.</summary>
    public static void Blossom(
        PieceMaker piece,
        float x,
        float ground,
        float z,
        float size = 0.5f,
        Detail from = Detail.Always,
        string? color = null
    )
    {
        var carver = piece.Carver;
        // A colour given by the caller is kept; null draws one of the pinks.
        color ??= carver.Pick<string>(_blossoms);
        piece.Add(
            carver.Leaves(size * 2.3f, size * 1.4f, size * 2.3f, 3, Color.Hex(color) * 0.72f, Color.Hex(color), 0, 0.03f),
            x,
            ground,
            z,
            0,
            from
        );
        // The greenery is narrower than the flowers and set a quarter of the size lower, so that
        // it shows beneath them.
        piece.Add(
            carver.Leaves(size * 2f, size * 0.8f, size * 2f, 2, Color.Hex("2A7A36"), Color.Hex("5FAE3E"), 0, 0.02f),
            x,
            ground - size * 0.25f,
            z,
            0,
            from
        );
    }

    /// <summary>Arms of living coral that rise from a foot.</summary>
    public static void Branches(PieceMaker piece, float x, float ground, float z, float size, Detail from = Detail.Always) =>
        piece.Add(
            Branches(piece.Carver, size, Color.Hex(piece.Carver.Pick<string>(_corals))),
            x,
            ground,
            z,
            piece.Carver.Between(0f, 360f),
            from
        );

    /// <summary>
    /// Four arms stand about a quarter turn apart, the first nearly upright. An arm covers 0.8 of
    /// its way out by half its height and then steepens: out 0.4 and high 0.8 bend at (0.32, 0.4).
    /// A thinner twig leaves from that bend, so it stays joined to its arm whatever was drawn.
    /// </summary>
    public static Shape Branches(Carver carver, float size, Color color)
    {
        var arms = new List<Shape>();
        for (int i = 0; i < 4; i++)
        {
            float turn = i * 1.571f + carver.Between(-0.3f, 0.3f),
                high = size * carver.Between(0.65f, 1),
                out_ = size * (i == 0 ? 0.08f : carver.Between(0.32f, 0.5f));
            Vector3 way = new(MathF.Cos(turn), 0, MathF.Sin(turn)),
                bend = way * out_ * 0.8f + Vector3.UnitY * high * 0.5f,
                tip = way * out_ + Vector3.UnitY * high;
            arms.Add(carver.Tube([way * 0.03f, bend, tip], t => size * (0.12f - 0.05f * t), 4));
            arms.Add(carver.Tube([bend, bend + way * size * 0.26f + Vector3.UnitY * size * 0.22f], t => size * (0.08f - 0.03f * t), 3));
        }
        return Shape
            .Join(arms)
            .Paint((middle, _, _) => carver.Tint(Color.Lerp(color * 0.75f, Color.Lerp(color, Color.White, 0.35f), middle.Y / size), 0.04f));
    }

    /// <summary>Round leaves on still water, some of them in flower.</summary>
    public static void Lilies(PieceMaker piece, float x, float level, float z, float spread, int count = 6)
    {
        var carver = piece.Carver;
        for (int i = 0; i < count; i++)
        {
            float size = carver.Between(0.35f, 0.75f),
                dx = carver.Between(-spread, spread),
                dz = carver.Between(-spread, spread);
            piece.Add(
                carver.Prism(9, size, 0.07f, size * 0.95f, 0).Without(-Vector3.UnitY).Paint(carver.Tint("4FA84A", 0.1f)),
                x + dx,
                level + 0.09f,
                z + dz,
                carver.Between(0f, 40f),
                i < 3 ? Detail.Always : Detail.Medium
            );
            // Leaves with an even index flower, so the default six carry three blossoms.
            if (i % 2 == 1)
                continue;
            var petal = carver.Revolve(4, (0.02f, 0), (0.1f, 0.14f), (0.01f, 0.34f)).Turn(0, 40).Move(0, 0, 0.06f);
            piece.Add(
                Shape.Join(Enumerable.Range(0, 6).Select(k => petal.Turn(k * 60))).Paint(Color.Hex("F24E96"), Color.Hex("FFE3EE"))
                    + carver.Ball(0.12f, 0.14f, 0.12f).Paint(Palette.Gold),
                x + dx,
                level + 0.14f,
                z + dz
            );
        }
    }

    /// <summary>A scallop as large as a door, its hinge at the origin and its inside towards the coming runner.</summary>
    public static Shape Shell(Carver carver, float size, string color)
    {
        const int ribs = 7;
        var faces = new List<Vector3[]>();
        // Whole values of i are ribs and halves lie between them, further out and further back,
        // which makes the scalloped edge. From i = 0 to 7 the angle runs from -1.25 to 1.25
        // radians. Testing i % 1 against 0 is exact, as halves have no rounding error in a float.
        Vector3 Rim(float i)
        {
            float turn = (i / ribs - 0.5f) * 2.5f,
                far = size * (i % 1 == 0 ? 1 : 1.07f);
            return new(MathF.Sin(turn) * far, MathF.Cos(turn) * far, i % 1 == 0 ? -0.08f * size : -0.17f * size);
        }
        Vector3 foot = new(0, 0, 0.1f * size);
        for (int i = 0; i < ribs; i++)
            foreach (var (a, b) in ((Vector3, Vector3)[])[(Rim(i), Rim(i + 0.5f)), (Rim(i + 0.5f), Rim(i + 1))])
            {
                // The points midway to the rim are pushed forward by 0.12 of the size, so the
                // shell bulges instead of being a flat fan. Each half rib is a triangle at the
                // hinge and a quad beyond it, both in two windings so that either side can be
                // seen.
                Vector3 low = Vector3.Lerp(foot, a, 0.5f) + new Vector3(0, 0, 0.12f * size),
                    high = Vector3.Lerp(foot, b, 0.5f) + new Vector3(0, 0, 0.12f * size);
                faces.AddRange([foot, low, high], [low, a, b, high], [foot, high, low], [high, b, a, low]);
            }
        return Shape
            .Of(faces)
            .Paint((middle, _, _) => carver.Tint(Color.Lerp(Color.Hex(color), Color.Hex("FFF4E4"), 0.6f * middle.Y / size), 0.05f));
    }
}
