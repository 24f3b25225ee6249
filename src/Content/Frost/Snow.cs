/*
 * Builds winter scenery from Carver shapes and hands it to a PieceMaker at the x, ground and z the
 * caller gives. The tree builders draw their size and angles through Between, colour faces by
 * normal or height, and end in piece.Add. The palette, On, Crystals, Icicles and Crag are also
 * used by WallWorks, so a changed colour or default shows there too. Load stands apart: it returns
 * particle settings instead of adding to a piece, and its two bursts of 14 and 8 add up to its cap
 * of 22.
 */
namespace Content;

/// <summary>What winter has made: snow on everything, ice, and trees that carry both.</summary>
static class Snow
{
    public static readonly Color White = Color.Hex("DCE7F6"),
        Shade = Color.Hex("AFC0E0"),
        Ice = Color.Hex("79D2EE");

    public static readonly Strata Cliff = new(
        Foot: Color.Hex("39415F"),
        Low: Color.Hex("4E5878"),
        High: Color.Hex("7884A6"),
        Ledge: White,
        Lip: White
    )
    {
        FootHeight = 7,
    };

    static readonly PerGame<Mesh> _powder = new(() =>
        new Carver(2).Ball(2, 2, 2, 0, 0.16f).Centre().Paint("EDF3FF").Glow(0.3f).ToMesh("powder")
    );

    /// <summary>What slides off a branch when the ground trembles.</summary>
    public static ParticleSystem Load() =>
        new()
        {
            Loops = false,
            PlaysOnStart = false,
            Rate = 0,
            Bursts = [new(0, 14), new(0.25f, 8)],
            Most = 22,
            Duration = 0.6f,
            Life = new(0.7f, 1.5f),
            StartSpeed = 0.5f,
            StartSize = new(0.06f, 0.2f),
            Emitter = Emitter.Box,
            EmitterSize = new(0.8f, 0.3f, 1.2f),
            Gravity = 0.45f,
            Drag = 0.5f,
            Spin = new(-90, 90),
            SizeOverLife = [0.5f, 1, 1, 0],
            Mesh = _powder.Value,
        };

    /// <summary>Snow lies on whatever looks up.</summary>
    public static Shape On(Shape solid, Carver carver, float steepness = 0.55f) =>
        solid.Paint((_, normal, old) => normal.Y > steepness ? carver.Tint(White, 0.03f) : old);

    /// <summary>A fir under its load.</summary>
    public static void Fir(PieceMaker piece, float x, float ground, float z, float size = 1, Detail from = Detail.Always)
    {
        var carver = piece.Carver;
        // The other measures follow from height, so a fir keeps its proportions: at size 1 a
        // height of 6 gives a width of 1.8. The lean is an angle in degrees and does not scale.
        float height = carver.Between(5.5f, 7.5f) * size,
            width = height * 0.3f,
            lean = carver.Between(-3f, 3);
        // The trunk is lowered by a fixed 0.6, whatever the size, so that its end stays buried
        // when the tree leans.
        var parts = new List<Shape> { carver.Prism(5, 0.18f * size, height * 0.3f).Paint("4A3440").Move(0, -0.6f, 0) };
        for (int i = 0; i < 3; i++)
        {
            // The three tiers narrow to 1, 0.79 and 0.59 of width and start at 0.14, 0.40 and 0.66
            // of height. Each is 0.42 of height tall, so the next one starts before the last has
            // ended and no gap shows; the tip comes out at 1.08 of height.
            float share = i / 3f,
                radius = width * (1 - share * 0.62f),
                low = height * (0.14f + 0.26f * i),
                high = height * 0.42f;
            // The profile runs outward from 0.55 of the radius to the full radius, then in to the
            // tip. Faces of the underside have their middle below 0.12 of high and get the dark
            // colour; those of the long upper slope lie above it.
            var branches = Carver
                .Rings([Ring(_ => radius * 0.55f, _ => 0), Ring(_ => radius, _ => 0.1f * high), Ring(_ => 0.04f, _ => high)])
                .Paint((middle, _, _) => carver.Tint(middle.Y < high * 0.12f ? "173B4A" : "2C5E68", 0.08f));
            // The load follows the branches, a little wider than they are, down to a jagged hem.
            var load = Carver
                .Rings([Ring(k => radius * (1.16f - Hem(k)), k => Hem(k) * high), Ring(_ => 0.07f, _ => high * 1.05f)])
                .Paint((_, _, _) => carver.Tint(White, 0.04f));
            // Branches and load go through Uneven as one shape, then rise together to the foot of
            // their tier.
            parts.Add(carver.Uneven(branches + load).Move(0, low, 0));
        }
        // Sway grows with height, from 0 at the ground to 0.03 at p.Y = height, so the foot stands
        // still.
        piece.Add(Shape.Join(parts).Turn(carver.Between(0f, 360f), 0, lean).Sway(p => 0.03f * p.Y / height), x, ground, z, 0, from);

        // Even corners hang down to 0.2 of high at 0.96 of the radius, odd ones stop at 0.42 at
        // 0.74. The branches measure about 0.89 and 0.64 there, so the snow stays outside them.
        // The zigzag closes only because Ring has an even number of corners.
        static float Hem(int corner) => corner % 2 == 0 ? 0.2f : 0.42f;
        // Radius and height are asked for per corner, so a ring need not be flat. Rings that are
        // joined must list their corners in the same order, which this one loop ensures.
        static Vector3[] Ring(Func<int, float> radius, Func<int, float> height) =>
            [
                .. Enumerable
                    .Range(0, 6)
                    .Select(k => new Vector3(
                        -MathF.Sin(k * MathF.Tau / 6) * radius(k),
                        height(k),
                        MathF.Cos(k * MathF.Tau / 6) * radius(k)
                    )),
            ];
    }

    /// <summary>A larch that has kept its gold, with a little snow on it.</summary>
    public static void Larch(PieceMaker piece, float x, float ground, float z, float size)
    {
        var carver = piece.Carver;
        float height = carver.Between(5.5f, 7.5f) * size;
        var tree = carver.Prism(5, 0.16f * size, height * 0.9f, 0.04f, 0).Paint("5A3E3A");
        for (int i = 0; i < 4; i++)
        {
            // Radii shrink to 1, 0.84, 0.68 and 0.51 of the lowest tier, which is 0.17 of height.
            float share = i / 4f,
                radius = height * 0.17f * (1 - share * 0.65f);
            // Tiers are 0.24 of height tall but only 0.19 apart, so they overlap. A five-sided
            // shape repeats after 72 degrees, so that range covers every distinct turn. Paint
            // comes after Turn and darkens the faces that look down.
            tree += carver
                .Revolve(5, (radius * 0.25f, 0), (radius, 0.05f * height), (0.03f, height * 0.24f))
                .Turn(carver.Between(0f, 72))
                .Paint((_, normal, _) => carver.Tint(normal.Y < 0 ? "A85A22" : "F0A83A", 0.09f))
                .Move(0, height * (0.24f + 0.19f * i), 0);
        }
        // The cap starts at 0.92 of height, where the top tier is about as wide as the cap's 0.06,
        // and encloses the golden tip above.
        tree += carver.Revolve(5, (height * 0.06f, 0), (0.02f, height * 0.15f)).Paint(White).Move(0, height * 0.92f, 0);
        // This trunk starts at its own zero, so the whole tree is sunk by 0.3 to root it.
        piece.Add(tree.Turn(0, 0, carver.Between(-4f, 4)).Sway(p => 0.035f * p.Y / height), x, ground - 0.3f, z);
    }

    /// <summary>A round tree in hoar frost.</summary>
    public static void Frosted(PieceMaker piece, float x, float ground, float z, float size)
    {
        var carver = piece.Carver;
        piece.Add(
            carver.Tube([new(0, -0.4f, 0), new(0.15f, 1.2f, 0), new(0, 2.6f, 0)], t => 0.26f - 0.12f * t, 5).Scale(size).Paint("54485C"),
            x,
            ground,
            z
        );
        // The crown's offset scales with size just as the trunk does; the trunk's end at 2.6 times
        // size therefore stays inside the leaves.
        piece.Add(
            carver.Leaves(3.2f * size, 2.9f * size, 3.2f * size, 5, Color.Hex("7FA6DA"), Color.Hex("F2F8FF"), sway: 0.03f),
            x,
            ground + 1.7f * size,
            z
        );
    }

    /// <summary>A soft heap.</summary>
    public static void Drift(PieceMaker piece, float x, float ground, float z, float width, float height, Detail from = Detail.Always) =>
        piece.Add(
            piece
                .Carver.Ball(width, height * 2, width * piece.Carver.Between(0.8f, 1.3f))
                .Centre()
                .Trim(default, -Vector3.UnitY)
                .Paint((_, normal, _) => Color.Lerp(Shade, White, 0.3f + 0.7f * normal.Y)),
            x,
            ground - 0.05f,
            z,
            piece.Carver.Between(0f, 360f),
            from
        );

    /// <summary>Clear spikes in which the last light is caught.</summary>
    public static void Crystals(PieceMaker piece, float x, float ground, float z, float size)
    {
        var carver = piece.Carver;
        // Each spike leans towards its own quarter, and the extra turn of up to 60 degrees breaks
        // the regular cross. The profile starts at -0.3 so that a tilted spike still reaches into
        // the ground.
        for (int i = 0; i < 4; i++)
            piece.Add(
                carver
                    .Revolve(5, (0.22f, -0.3f), (0.27f, 0.7f), (0.02f, 1.5f))
                    .Scale(size * carver.Between(0.6f, 1.1f))
                    .Turn(i * 90, carver.Between(8f, 32f))
                    .Paint(carver.Tint("3F8FD0"), carver.Tint("B4F2FF"))
                    .Glow(0.45f),
                x,
                ground,
                z,
                carver.Between(0f, 60)
            );
    }

    /// <summary>A row of spikes that hangs from an edge.</summary>
    public static void Icicles(PieceMaker piece, float left, float right, float top, float z, float longest, Detail from = Detail.Always)
    {
        var carver = piece.Carver;
        // Spikes stand 0.32 apart: from -1.5 to 1.5 that makes nine, at -1.35 up to 1.21. If right
        // is not beyond left + 0.15, nothing is added. The profile names the low tip first, so the
        // thick end at 0 meets the edge.
        for (float x = left + 0.15f; x < right; x += 0.32f)
            piece.Add(
                carver.Revolve(4, (0.005f, -carver.Between(0.35f, 1) * longest), (0.11f, 0)).Paint("7CCBEF", "D8F8FF").Glow(0.35f),
                x,
                top,
                z,
                0,
                from
            );
    }

    static Shape Paint(this Shape shape, string low, string high) => shape.Paint(Color.Hex(low), Color.Hex(high));

    /// <summary>A great rock with its top in the snow and its foot in the haze.</summary>
    public static void Crag(PieceMaker piece, float x, float top, float z, float size)
    {
        var carver = piece.Carver;
        // The rock reaches down to -RoadKit.Depth but is never taller than 14. Top must lie above
        // -RoadKit.Depth, or the height is not positive.
        float height = MathF.Min(top + RoadKit.Depth, 14);
        // Placing it at top - height keeps the upper end at top, even when the height was capped.
        piece.Add(Cliff.Pillar(carver, size, height, size), x, top - height, z);
    }
}
