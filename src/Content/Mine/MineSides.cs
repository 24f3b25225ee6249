/*
 * Builds the scenery beside and above the mine's rails by adding shapes, glows and rooms to the
 * PieceMaker it is handed. A side is -1 or 1 and multiplies x, so one body of code serves both
 * edges of the way, while from and to bound the stretch along z. Pit and Wall dress one side each
 * and scatter crystals through Gems; Pit stacks its steps with Rock, Wall draws its faces with the
 * same strata. Random sizes and chances come from the piece's own Carver, and nothing is kept
 * between calls.
 */
namespace Content;

/// <summary>The diggings: dark rock cut open for what shines in it.</summary>
static class MineSides
{
    /// <summary>
    /// Shared by Rock and Wall, so a colour changed here shifts the pit's steps and the cut walls
    /// together.
    /// </summary>
    static readonly Strata _rock = new(
        Foot: Color.Hex("1E2A52"),
        Low: Color.Hex("34406E"),
        High: Color.Hex("5A6C9E"),
        Ledge: Color.Hex("7C92BE"),
        Lip: Color.Hex("3E9A86")
    )
    {
        FootHeight = 7,
        HasBack = false,
    };
    static readonly Color _timber = Color.Hex("C07A3A");

    /// <summary>The open pit with steps cut into its far side.</summary>
    public static void Pit(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // Rows stand 4 apart, beginning 2 past the start: a stretch from 0 to 12 gets them at 2, 6
        // and 10. In each row the outer step tops out higher than the inner one (-4 to -2 against
        // -6.5 to -5), which makes the pit rise away from the rails.
        for (float z = from + 2; z < to; z += 4)
        {
            Rock(piece, side * carver.Between(7.5f, 8.5f), carver.Between(-6.5f, -5), z, 5.5f);
            Rock(piece, side * carver.Between(11.5f, 13), carver.Between(-4f, -2), z, 6);
            if (carver.Chance(0.5f))
                Gems(piece, side * carver.Between(11.5f, 13), -3, z, carver.Between(2.2f, 3.4f));
            if (carver.Chance(0.35f))
                Gems(piece, side * carver.Between(6.6f, 8), -5.2f, z, 1.6f);
        }
        // Centred on the stretch and 0.6 shorter than it, so the room stops 0.3 short of either
        // end.
        piece.Room(RoomKind.Air, side * 7.1f, 0, (from + to) / 2, 7.4f, to - from - 0.6f);
    }

    /// <summary>A cut wall, held by timber, with veins of crystal.</summary>
    public static void Wall(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // The nearer, lower face goes in front of a taller one further out, so rock still shows
        // above the first edge.
        _rock.Line(piece, side, from, to, 3.4f, 1.6f, 3.2f, -RoadKit.Depth);
        _rock.Line(piece, side, from, to, 6.2f, 5, 8, -RoadKit.Depth);
        for (float z = from + 1.9f; z < to; z += 3.7f)
        {
            piece.Add(carver.Slab(0.26f, 7, 0.26f, 0.04f).Paint(carver.Tint(_timber)), side * 3.1f, -3, z + 1.6f);
            // The lean takes the sign of the side, so crystals on the two walls tip in mirrored
            // directions.
            if (carver.Chance(0.75f))
                Gems(piece, side * 3.8f, carver.Between(-0.4f, 1.2f), z, carver.Between(0.9f, 1.5f), side * 55);
        }
        piece.Add(carver.Slab(0.24f, 0.3f, to - from, 0.04f).Paint(carver.Tint(_timber)), side * 3.1f, 3.7f, (from + to) / 2);
    }

    /// <summary>The sign beyond a corner, with lamps before it.</summary>
    public static void Sign(PieceMaker piece, float z, int[] sides)
    {
        Signposts.Slab(piece, z, sides);
        foreach (int side in (int[])[-1, 1])
            piece.Halo(new(side * 1.9f, 2.4f, z - 2.2f), 1.3f, "FFB04A");
    }

    /// <summary>What trickles from a roof when a cart rattles below it.</summary>
    public static ParticleSystem Dust() =>
        new()
        {
            Loops = false,
            PlaysOnStart = false,
            Rate = 0,
            Bursts = [new(0, 16), new(0.3f, 10)],
            Most = 26,
            Duration = 1,
            Life = new(0.5f, 1.1f),
            StartSpeed = 0.3f,
            StartSize = new(0.04f, 0.16f),
            Emitter = Emitter.Box,
            EmitterSize = new(2, 0.1f, 3),
            Gravity = 0.5f,
            Spin = new(-180, 180),
            SizeOverLife = [1, 1, 0.6f, 0],
            Mesh = Crashes.Puff,
        };

    /// <summary>An arch of rock over the way; the stone in its middle holds the others.</summary>
    /// <param name="height">Metres up to the lower side of that stone.</param>
    public static void Vault(PieceMaker piece, float height, float z, Func<Vector3, Vector3, Color, Color> paint)
    {
        var carver = piece.Carver;
        piece.Add(carver.Rock(5.6f, 3.2f, 4.6f, 11).Move(0, height, z).Paint(paint));
        foreach (int side in (int[])[-1, 1])
        {
            // The flanking stones sit 0.8 lower and tilt 24 degrees in mirrored directions. With
            // height 5.2, the legs added next start at -3.1 and, being 9 tall, reach 5.9, far
            // enough to overlap the stones they carry.
            piece.Add(carver.Rock(5, 3.3f, 4.4f, 11).Turn(0, 0, side * -24).Move(side * 3.9f, height - 0.8f, z + 0.3f).Paint(paint));
            piece.Add(carver.Rock(2.8f, 9, 3.9f, 10).Move(side * 4.5f, height - 8.3f, z).Paint(paint));
        }
    }

    public static void Rock(PieceMaker piece, float x, float top, float z, float size)
    {
        var carver = piece.Carver;
        // The pillar reaches down to the road kit's depth but is capped at 15. Its foot is then
        // set at top - height, so the top lands where the caller asked even when the cap applies.
        float height = MathF.Min(top + RoadKit.Depth, 15);
        piece.Add(_rock.Pillar(carver, size, height, size), x, top - height, z);
    }

    /// <summary>Crystals that shine from within.</summary>
    public static void Gems(PieceMaker piece, float x, float ground, float z, float size, float lean = 0)
    {
        var carver = piece.Carver;
        // One pick serves the whole cluster, so its crystals and its halo agree in colour. The
        // halo sits above the ground point, or below it once the lean passes 90 degrees and the
        // cluster hangs.
        var (low, light, high) = carver.Pick(
            ("1596B4", "4AF0E0", "B4FFF0"),
            ("6A34D8", "A66CFF", "E2BCFF"),
            ("C42A86", "FF5CB4", "FFB6DC")
        );
        // The light of the crystals lies on the rock around them.
        piece.Halo(new(x, ground + (MathF.Abs(lean) > 90 ? -0.4f : 0.5f) * size, z - 0.6f * size), 1.3f * size, light, reach: 4.4f);
        // A size above 1.5 gives five crystals, 1.5 itself gives three. Steps of 137 degrees
        // spread them around: 0, 137, 274, then 51 and 188. The lean is applied after each
        // crystal's own tilt, so the cluster tips as one.
        for (int i = 0; i < (size > 1.5f ? 5 : 3); i++)
            piece.Add(
                carver
                    .Revolve(5, (0.2f, -0.3f), (0.26f, 0.6f), (0.02f, 1.25f))
                    .Scale(size * carver.Between(0.65f, 1.1f))
                    .Turn(i * 137, carver.Between(10f, 35f))
                    .Turn(0, 0, lean)
                    .Paint(Color.Hex(low), Color.Hex(high))
                    .Glow(0.75f),
                x,
                ground,
                z
            );
    }
}
