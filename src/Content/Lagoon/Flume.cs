/*
 * Models a stretch of water channel whose cross-section is a parabola, with x aside, y up and z
 * along the run. Floor gives the piece that profile, lays water, wet stone, foam and streaks on
 * it, and ends by calling Carry for the slabs and piers beneath. Water, foam and streaks take
 * their level from Height plus Film, so a change to the profile moves them together. Rim, Gap,
 * Tear and Open each shape one side, with side serving as the sign of x.
 */
namespace Content;

/// <summary>A hollow channel of white stone in which water shoots down from the cliffs.</summary>
sealed class Flume : Causeway
{
    /// <summary>Metres by which its sides rise, and how far out the water washes up on them.</summary>
    const float Side = 1.15f,
        Wash = 2;

    /// <summary>Metres of water over the stone.</summary>
    internal const float Film = 0.08f;

    /// <summary>
    /// Coral stands here twice, so Rim, which goes round the four in turn, gives it to every second
    /// bay.
    /// </summary>
    static readonly Color[] _caps = [Reef.Coral, Color.Hex("FF9A6A"), Reef.Coral, Reef.Teal];

    public override float Fall => 1.9f;

    /// <summary>The height of the stone at a place aside.</summary>
    public static float Height(float aside) => Side * MathF.Min(1, aside * aside / (Half * Half));

    /// <summary>
    /// The strip from left to right may be only part of the width. Water is cut to it, and a side
    /// gets wet stone and foam only if the strip reaches 2 aside there: from -1 to 2, that is the
    /// right side alone.
    /// </summary>
    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // Set only while empty, so a profile that the piece already has is kept.
        piece.Hollow ??= static (x, _) => Height(x);
        piece.Water(MathF.Max(left, -Wash), MathF.Min(right, Wash), from, to, 0.8f, x => Height(x) + Film);
        foreach (int side in (int[])[-1, 1])
        {
            if (side < 0 ? left > -2 : right < 2)
                continue;
            // The wet stone above the water.
            int rows = Math.Max(1, (int)MathF.Round((to - from) / 1.5f));
            // Dividing again by the rounded count makes the rows fill the stretch exactly: 10
            // metres give 7 rows of about 1.43.
            float depth = (to - from) / rows;
            for (int i = 0; i < rows; i++)
            {
                // The face starts 0.15 inside the water's edge, so that no slit opens between the
                // two.
                Vector3 a = new(side * (Wash - 0.15f), Height(Wash - 0.15f), 0),
                    b = new(side * Half, Side, 0),
                    on = new(0, 0, depth);
                Vector3[] face = [a, a + on, b + on, b];
                // Changing the sign of x turns the order of the corners round, so one side is
                // reversed to let both face the same way.
                if (side > 0)
                    Array.Reverse(face);
                piece.Add(
                    Shape.Of([face]).Paint(carver.Tint(i % 2 == 0 ? Reef.Teal : Color.Hex("3EC4C0"), 0.05f)),
                    0,
                    0.01f,
                    from + i * depth
                );
            }
        }
        // Foam where the water meets the stone.
        int waves = Math.Max(4, (int)((to - from) * 1.5f));
        // Where the index is a multiple of waves there is no jitter, which pins the line to 1.9
        // aside, so that it can meet the foam of a neighbouring stretch without a step.
        foreach (int side in (int[])[-1, 1])
            if (side < 0 ? left <= -2 : right >= 2)
                piece.Foam(
                    Wear.Along(
                            from,
                            to,
                            waves,
                            i => side * (Wash - 0.1f - (i % waves == 0 ? 0 : carver.Between(0f, 0.14f))),
                            0.1f,
                            Height(Wash - 0.1f) + Film
                        )
                        .Paint(Waters.Ribbon)
                );
        // Ribbons that the runner rushes past.
        for (float z = from + 0.2f; z < to - 1; z += 1.3f)
        {
            // The margin of 0.35 keeps streaks off the edges, and needs a strip wider than 0.7 to
            // leave any range. Their length is cut to what remains before the end.
            float x = carver.Between(MathF.Max(left, -Wash) + 0.35f, MathF.Min(right, Wash) - 0.35f);
            piece.Foam(
                Waters
                    .Streak(carver, x, MathF.Min(carver.Between(1.1f, 2.2f), to - z), carver.Between(0.2f, 0.4f), static aside =>
                        Height(aside) + Film
                    )
                    .Move(0, 0, z)
            );
        }
        Carry(piece, left, right, from, to);
    }

    /// <summary>The belly of the channel, on slim piers.</summary>
    public override void Carry(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // In short parts, so that it follows each fall and stays below the water.
        int parts = Math.Max(1, (int)MathF.Round((to - from) / 2.5f));
        float step = (to - from) / parts;
        for (int i = 0; i < parts; i++)
            piece.Add(
                carver.Slab(right - left, 0.7f, step + 0.02f, 0.05f).Paint(Color.Hex("B9C6C4")),
                (left + right) / 2,
                -0.9f,
                from + (i + 0.5f) * step
            );
        for (float z = from + 2; z < to; z += 6)
            Masonry.Deep(piece, carver.Slab(MathF.Min(3.4f, right - left), 11, 1.3f, 0.1f), Reef.Shade, (left + right) / 2, -0.8f, z);
    }

    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        int bays = Math.Max(1, (int)MathF.Round((to - from) / 1.5f));
        // The wall's inner face lies 0.02 outside Half, and its top at 1.1 reaches into the caps,
        // which start at 1.08.
        float step = (to - from) / bays,
            x = side * (Half + 0.24f);
        for (int i = 0; i < bays; i++)
        {
            float z = from + (i + 0.5f) * step;
            piece.Add(carver.Slab(0.44f, 2, step - 0.02f, 0.04f).Paint(carver.Tint(Reef.White, 0.03f)), x, -0.9f, z);
            piece.Add(carver.Slab(0.62f, 0.14f, step - 0.04f, 0.05f).Paint(carver.Tint(_caps[i % _caps.Length], 0.07f)), x, 1.08f, z);
            if (carver.Chance(0.2f))
                Reef.Blossom(piece, x + side * 0.2f, 1.1f, z, carver.Between(0.3f, 0.45f), Detail.Medium);
        }
    }

    public override void Dress(PieceMaker piece, float from, float to, float share = 0.35f) { }

    /// <summary>Keeps people off whatever is in the way.</summary>
    public static Shape Buoy(Carver carver) =>
        carver.Prism(7, 0.2f, 0.34f, 0.2f).Paint(Danger.White) + carver.Prism(7, 0.21f, 0.3f, 0.06f).Move(0, 0.34f, 0).Paint(Danger.Red);

    /// <summary>A row of buoys lies before the gap: from afar, nobody could tell the water there from that in the depth.</summary>
    public override void Gap(PieceMaker piece, int side)
    {
        Danger.Flag(piece, side, 0.2f);
        piece.Bank(p =>
        {
            for (float x = 0.4f; x < Half; x += 0.45f)
                p.Add(Buoy(p.Carver).Scale(1.2f), side * x, 0.02f, -0.3f);
        });
    }

    /// <summary>Water runs over the broken edge into the depth.</summary>
    public override void Tear(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (float z = from + 0.5f; z < to; z += 1)
        {
            float length = carver.Between(2.4f, 4);
            // Each sheet is 1 metre wide, like the step of the loop, so sheets join along the
            // edge. The lip drops half a metre outwards, then the fall narrows to 0.7 of that
            // width. Only points below -1 sway, which keeps the top fixed to the stone.
            Vector3 a = new(0, 0.06f, -0.5f),
                b = new(0, 0.06f, 0.5f),
                out_ = new(side * 0.5f, -0.5f, 0),
                deep = new(side * 0.75f, -length, 0);
            Vector3[] lip = [a, b, b + out_, a + out_],
                fall = [a + out_, b + out_, b * 0.7f + deep, a * 0.7f + deep];
            if (side < 0)
            {
                Array.Reverse(lip);
                Array.Reverse(fall);
            }
            piece.Add(
                Shape
                    .Of([lip, fall])
                    .Paint((middle, _, _) => carver.Tint(middle.Y > -0.4f ? "9CECE6" : "E4FFFB", 0.05f))
                    .Glow(0.35f)
                    .Sway(p => p.Y < -1 ? 0.06f : 0),
                side * 0.1f,
                0,
                z
            );
            if (carver.Chance(0.5f))
                piece.Add(carver.Rock(0.6f, 0.6f, 0.7f, 7).Paint(carver.Tint("C4B8AA")), side * 0.2f, -0.7f, z);
        }
    }

    public override void Open(PieceMaker piece, int side, float from, float to) => FlumeSides.Gulf(piece, side, from, to);
}
