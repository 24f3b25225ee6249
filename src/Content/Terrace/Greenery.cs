/*
 * Builds plants and stones for a track piece, plus a particle system of blown leaves. The builders
 * that take a PieceMaker draw sizes, places and tints from its carver and hand the finished shapes
 * back to the piece. Tree settles the measures and colours, packs them into a Plant and passes
 * that to Pine, Willow or Poplar, or builds a round crown itself; parts of a Plant are placed
 * relative to its foot. Finer parts go through Later, which moves them to a higher detail level
 * than the rest. Flowers and Bush share one list of blossom colours.
 */
namespace Content;

/// <summary>What grows on the mountain.</summary>
static class Greenery
{
    /// <summary>
    /// Two triangles share a raised middle line, which gives the leaf a slight fold. The last two
    /// repeat them with the corners in reverse order, so the leaf shows from both sides as it
    /// spins.
    /// </summary>
    static readonly PerGame<Mesh> _leaf = new(() =>
        Shape
            .Of([
                [new(-0.5f, 0, 0), new(0, 0.12f, 1), new(0, 0, -1)],
                [new(0.5f, 0, 0), new(0, 0, -1), new(0, 0.12f, 1)],
                [new(-0.5f, 0, 0), new(0, 0, -1), new(0, 0.12f, 1)],
                [new(0.5f, 0, 0), new(0, 0.12f, 1), new(0, 0, -1)],
            ])
            .Paint("E8A838")
            .ToMesh("leaf")
    );

    /// <summary>A gust that shakes the crowns over the road.</summary>
    public static ParticleSystem Leaves() =>
        new()
        {
            Loops = false,
            PlaysOnStart = false,
            Rate = 14,
            Most = 28,
            Duration = 1.6f,
            Life = new(2, 3.4f),
            StartSpeed = 0.4f,
            StartSize = new(0.07f, 0.13f),
            Emitter = Emitter.Box,
            EmitterSize = new(2.5f, 0.8f, 5),
            Gravity = 0.09f,
            Drag = 0.7f,
            Wind = new(0.8f, -0.3f, 0.5f),
            Spin = new(-200, 200),
            SizeOverLife = [0, 1, 1, 1, 1, 0],
            Mesh = _leaf.Value,
        };

    /// <summary>
    /// Low and High are the two ends of a crown's colour run. Tree picks one pair for the whole
    /// plant, so that the parts of one crown match.
    /// </summary>
    static readonly (Color Low, Color High)[] _crowns =
    [
        (Color.Hex("2E6B28"), Color.Hex("9CC22C")),
        (Color.Hex("2A6330"), Color.Hex("7FAE2E")),
        (Palette.DarkLeaf, Palette.Leaf),
        (Color.Hex("3A7424"), Color.Hex("B4C83A")),
        (Color.Hex("2E6B4A"), Color.Hex("7CC06A")),
    ];

    /// <summary>Trees of which one or two stand among many green ones.</summary>
    static readonly (Color Low, Color High)[] _gold =
    [
        (Color.Hex("B8842A"), Color.Hex("FFD85A")),
        (Color.Hex("A8642A"), Color.Hex("F0A84A")),
    ];
    /// <summary>
    /// Used only when the caller asks for a blooming tree; the random choice of crown colours can't
    /// give it.
    /// </summary>
    static readonly (Color Low, Color High) _blossom = (Color.Hex("B8486E"), Color.Hex("FFB4C4"));
    static readonly string[] _flowers = ["F27BA8", "FFD35C", "F4EAD0", "E85A4A"];

    /// <summary>A tree with its roots at a height; one that stands lower than the haze shows ends there.</summary>
    public static void Tree(
        PieceMaker piece,
        float x,
        float ground,
        float z,
        float size = 1,
        Detail from = Detail.Always,
        bool blooms = false,
        float roots = 1
    )
    {
        // Height and width grow with size, but lean doesn't, so a small tree leans more in
        // proportion. All three are drawn before the kind is known, and kinds that have no use for
        // width or lean ignore them.
        var carver = piece.Carver;
        float height = carver.Between(5f, 7.5f) * size,
            width = carver.Between(4.2f, 5.8f) * size,
            lean = carver.Between(-0.5f, 0.5f);
        // Blossom goes first; otherwise about 8 trees in 100 get a golden pair and the others a
        // green one. A pine is given a pair too, but paints its needles in its own colours.
        var (low, high) =
            blooms ? _blossom
            : carver.Chance(0.08f) ? carver.Pick<(Color, Color)>(_gold)
            : carver.Pick<(Color, Color)>(_crowns);
        Plant plant = new(piece, new(x, ground, z), roots, size, height, low, high, from);
        // Blooming forces 0 without a draw, so a blossom tree has the round crown below. 1, 2 and
        // 3 lead to the special kinds and return; any other number also falls through to the round
        // crown.
        switch (blooms ? 0 : carver.Between(0, 5))
        {
            case 1:
                Pine(plant);
                return;
            case 2:
                Willow(plant);
                return;
            case 3:
                Poplar(plant);
                return;
        }
        // The crown is set 1.4 * size below the trunk's top, so the trunk ends inside the leaves:
        // at size 1 and height 6 the crown is placed at 4.6 and the trunk runs on to 6. The second
        // heap is 6% wider and a little flatter, and thickens the crown only at the later detail
        // level.
        plant.Trunk(new(lean, height, 0), 0.42f, 0.24f, Palette.Wood);
        plant.Add(carver.Leaves(width, width * 0.78f, width, 6, low, high, 0, 0.08f), new(lean, height - 1.4f * size, 0));
        plant.Add(
            carver.Leaves(width * 1.06f, width * 0.74f, width * 1.06f, 4, low, high, 1, 0.08f),
            new(lean, height - 1.3f * size, 0),
            later: true
        );
    }

    /// <summary>A tree in the making: where it stands, and what its kind makes use of.</summary>
    readonly record struct Plant(PieceMaker Piece, Vector3 Foot, float Roots, float Size, float Height, Color Low, Color High, Detail From)
    {
        /// <param name="at">From its foot.</param>
        /// <param name="later">Only where more is drawn than of the rest.</param>
        public void Add(Shape part, Vector3 at = default, bool later = false) =>
            Piece.Add(part, Foot.X + at.X, Foot.Y + at.Y, Foot.Z + at.Z, 0, later ? Later(From) : From);

        /// <summary>
        /// The top is measured from the foot and isn't scaled here, so callers pass a height that
        /// already holds the size; the two radii are scaled here and must be passed unscaled.
        /// </summary>
        public void Trunk(Vector3 top, float below, float above, Color color)
        {
            // The limb starts Roots below the foot, so more roots lengthen the trunk downwards,
            // for sloping ground or a wall, without moving the crown.
            var carver = Piece.Carver;
            Add(carver.Limb(new(0, -Roots, 0), top, below * Size, above * Size, 5).Paint(carver.Tint(color)));
        }
    }

    /// <summary>A crooked pine, its needles in flat clouds one above the other.</summary>
    static void Pine(Plant plant)
    {
        var carver = plant.Piece.Carver;
        // The sign decides to which side the trunk bows, the second draw how far.
        float size = plant.Size,
            bend = carver.Pick(-1, 1) * carver.Between(0.6f, 1.2f) * size;
        // Gives the point on the trunk at a share t of its length. On(0) is the foot. With a bend
        // of 1, x swings out to 1 near t = 0.44, is back at 0 near 0.87 and ends at about -0.44,
        // which makes the crook. The needles use the same curve, so they follow the trunk.
        Vector3 On(float t) => new(bend * MathF.Sin(t * 3.6f), plant.Height * 1.05f * t, 0.3f * bend * MathF.Sin(t * 5));
        // One point below the ground is followed by five on the curve, at t = 0, 0.25, 0.5, 0.75
        // and 1. The radius shrinks from 0.38 to 0.12 times the size.
        plant.Add(
            carver
                .Tube([new(0, -plant.Roots, 0), .. Enumerable.Range(0, 5).Select(i => On(i / 4f))], t => (0.38f - 0.26f * t) * size, 5)
                .Paint(carver.Tint("7A5540"))
        );
        for (int i = 0; i < 5; i++)
        {
            // The clouds sit at t = 0.45, 0.59, 0.73, 0.87 and 1.01, the last just past the
            // trunk's tip. i % 2 * 2 - 1 gives -1 and 1 in turn, so they alternate sides, and the
            // reach falls from 1.3 to 0.3 towards the top.
            var at = On(0.45f + i * 0.14f) + new Vector3((i % 2 * 2 - 1) * (1.3f - i * 0.25f), 0, carver.Between(-0.7f, 0.7f)) * size;
            float width = (3.2f - i * 0.35f) * size;
            var needles = carver.Ball(width, width * 0.34f, width * 0.85f).Paint(Color.Hex("22583A"), Color.Hex("6FA84A")).Sway(0.04f);
            // Clouds 1 and 2 wait for the later level; the lowest and the two highest keep the
            // outline until then.
            plant.Add(needles, at, later: i is 1 or 2);
        }
    }

    /// <summary>Its twigs hang down and swing.</summary>
    static void Willow(Plant plant)
    {
        var carver = plant.Piece.Carver;
        float size = plant.Size,
            top = plant.Height * 0.95f;
        plant.Trunk(new(0.3f * size, top, 0), 0.5f, 0.25f, Palette.Wood);
        plant.Add(carver.Leaves(4.2f * size, 2 * size, 4.2f * size, 4, plant.Low, plant.High), new(0, top - 0.6f * size, 0));
        for (int i = 0; i < 9; i++)
        {
            // Nine twigs stand 40 degrees apart on a circle around the trunk.
            float length = carver.Between(1.8f, 3.4f) * size,
                turn = i * MathF.Tau / 9;
            // Taking the length off the height puts the upper ends level at top + 0.4 * size,
            // however long the twigs are. At size 1 the longest twig, 3.4, on the lowest tree,
            // with its top at 4.75, ends 1.75 above the foot. The sway is 0.14 at the lower end
            // and 0 at the upper one, where the twig is held.
            plant.Add(
                carver.Ball(1.1f * size, length, 0.8f * size).Paint(plant.Low, plant.High).Sway(p => 0.14f * (1 - p.Y / length)),
                new(MathF.Sin(turn) * 1.75f * size, top + 0.4f * size - length, MathF.Cos(turn) * 1.75f * size),
                later: i % 3 == 0
            );
        }
    }

    /// <summary>Tall and slender: its three heaps grow into each other, or it would look like a statue of snow or mud.</summary>
    static void Poplar(Plant plant)
    {
        var carver = plant.Piece.Carver;
        float size = plant.Size;
        plant.Trunk(new(0, plant.Height, 0), 0.3f, 0.16f, Color.Hex("C8B8A0"));
        for (int i = 0; i < 3; i++)
        {
            // The heaps are 4.6, 4.2 and 3.8 tall but start only 1.1 apart. At size 1 and height 6
            // they span about 2.5 to 7.1, 3.6 to 7.8 and 4.7 to 8.5; a much larger step would pull
            // them apart.
            float width = (2.4f - i * 0.45f) * size;
            plant.Add(
                carver.Ball(width, (4.6f - i * 0.4f) * size, width, i == 0 ? 1 : 0).Paint(plant.Low, plant.High).Sway(0.05f),
                new(carver.Between(-0.2f, 0.2f), plant.Height * 0.42f + i * 1.1f * size, 0)
            );
        }
    }

    /// <summary>Old stones that lie in the grass, some of them on edge.</summary>
    public static void Stones(PieceMaker piece, float x, float ground, float z)
    {
        var carver = piece.Carver;
        int count = carver.Between(1, 3);
        for (int i = 0; i < count; i++)
        {
            // A factor of 1.6 makes the stone taller than wide, which sets it on edge; the other
            // two let it lie flat.
            float size = carver.Between(0.6f, 1.3f),
                height = size * carver.Pick(0.6f, 0.8f, 1.6f);
            // Faces that look mostly upwards get the mossy colour, the others one of two stone
            // colours. The stone is sunk by 0.12, so no gap shows under its uneven base.
            piece.Add(
                carver
                    .Rock(size, height, size, 7)
                    .Paint((_, normal, _) => carver.Tint(normal.Y > 0.7f ? "93A04E" : carver.Pick("8E7E68", "A08E74"), 0.06f)),
                x + (i - 1) * 0.9f,
                ground - 0.12f,
                z + carver.Between(-0.7f, 0.7f),
                carver.Between(0f, 360)
            );
        }
    }

    /// <summary>Flowers in one colour, as somebody has sown them.</summary>
    public static void Flowers(PieceMaker piece, float x, float ground, float z, float width, float length)
    {
        var carver = piece.Carver;
        // Drawn once before the loop, so the whole bed has one colour.
        string color = carver.Pick<string>(_flowers);
        // The profile is a thin stem up to 0.3 that widens into a cup at 0.42; the paint changes
        // from green to the flower's colour at the same 0.3, so the two numbers belong together.
        // The sway is 0 at the ground, which keeps the stems rooted.
        for (int i = 0; i < 14; i++)
            piece.Add(
                carver
                    .Revolve(5, (0.03f, 0), (0.04f, 0.3f), (0.16f, 0.42f))
                    .Paint((middle, _, _) => Color.Hex(middle.Y > 0.3f ? color : "5A9A2E"))
                    .Sway(p => p.Y * 0.2f),
                x + carver.Between(-0.5f, 0.5f) * width,
                ground,
                z + carver.Between(-0.5f, 0.5f) * length,
                0,
                Detail.Medium
            );
    }

    /// <summary>A slim dark tree of the heights.</summary>
    public static void Cypress(PieceMaker piece, float x, float ground, float z, float size = 1, Detail from = Detail.Always)
    {
        var carver = piece.Carver;
        // The height already holds the size, so Scale below stretches only the width. The third
        // ring, at 0.45 * height, stays above the fixed one at 1.1 for the lowest trees only while
        // size is over about 0.54.
        float height = carver.Between(4.5f, 6.5f) * size;
        var tree = carver.Revolve(6, (0.25f, 0.4f), (0.85f, 1.1f), (0.7f, 0.45f * height), (0.08f, height)).Scale(size, 1, size);
        piece.Add(
            tree.Paint(Color.Hex("1F5230"), Color.Hex("5F9A34")).Sway(p => 0.05f * p.Y / height),
            x,
            ground,
            z,
            carver.Between(0f, 60),
            from
        );
        // The trunk runs from 0.3 under the ground to 0.5 above it and so reaches into the
        // foliage, which starts at 0.4.
        piece.Add(carver.Prism(5, 0.14f, 0.8f).Paint(Palette.Wood), x, ground - 0.3f, z, 0, from);
    }

    /// <summary>
    /// A low heap of leaves with four small blossoms, whose colours are drawn one by one, unlike
    /// those of a flower bed.
    /// </summary>
    public static void Bush(PieceMaker piece, float x, float ground, float z, float size = 0.35f, Detail from = Detail.Medium)
    {
        var carver = piece.Carver;
        piece.Add(
            carver.Leaves(size * 2.4f, size * 1.5f, size * 2.6f, 3, Color.Hex("3F7A24"), Color.Hex("8FC22F"), sway: 0.02f),
            x,
            ground,
            z,
            0,
            from
        );
        // The bush is 1.5 * size high and the blossoms sit at 1.25 * size, in its upper part. With
        // the default detail, Medium, they appear only at High.
        for (int i = 0; i < 4; i++)
            piece.Add(
                carver.Ball(0.09f, 0.09f, 0.09f).Paint(carver.Pick<string>(_flowers)),
                x + carver.Between(-0.9f, 0.9f) * size,
                ground + size * 1.25f,
                z + carver.Between(-1f, 1) * size,
                0,
                Later(from)
            );
    }

    /// <summary>Some blades of grass.</summary>
    public static void Tuft(PieceMaker piece, float x, float ground, float z, float size = 0.25f)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 4; i++)
        {
            // A step of 1.9 radians, about 109 degrees, plus up to 1 of chance spreads the four
            // blades around the middle.
            float turn = i * 1.9f + carver.Between(0f, 1),
                lean = carver.Between(0.3f, 0.7f) * size;
            var tip = new Vector3(MathF.Cos(turn) * lean, size * carver.Between(0.8f, 1.2f), MathF.Sin(turn) * lean);
            // Side is level and at right angles to the way the blade leans, so the blade turns its
            // flat face outwards. The foot lies 0.3 of the way out to the tip, which keeps the
            // blades from all starting in one point.
            Vector3 side = new Vector3(-MathF.Sin(turn), 0, MathF.Cos(turn)) * size * 0.16f,
                foot = tip with { Y = 0 } * 0.3f;
            piece.Add(
                Shape
                    .Of([
                        [foot - side, tip, foot + side],
                        [foot + side, tip, foot - side],
                    ])
                    .Paint(carver.Tint("86B02E", 0.15f))
                    .Sway(p => p.Y * 0.1f),
                x,
                ground,
                z,
                0,
                Detail.Medium
            );
        }
    }

    /// <summary>A vine that hangs from an edge.</summary>
    public static void Vine(PieceMaker piece, float x, float top, float z, float length)
    {
        var carver = piece.Carver;
        // The balls are 0.36 high but only 0.32 apart, so they overlap into one strand. A length
        // of 1 gives four, at y = 0, 0.32, 0.64 and 0.96, and the last hangs a little below the
        // given length; a length of 0 gives none. The sway grows with y from 0 at the edge, and
        // the last two fifths are lighter, like young shoots.
        for (float y = 0; y < length; y += 0.32f)
            piece.Add(
                carver.Ball(0.3f, 0.36f, 0.2f).Paint(carver.Tint(y < length * 0.6f ? "4F8A26" : "8FBE36", 0.12f)).Sway(0.03f * y),
                x + carver.Between(-0.07f, 0.07f),
                top - y - 0.3f,
                z,
                0,
                Detail.Medium
            );
    }

    /// <summary>
    /// Always becomes Medium, and anything else becomes High, so a part that is already at High
    /// stays there.
    /// </summary>
    static Detail Later(Detail detail) => detail == Detail.Always ? Detail.Medium : Detail.High;
}
