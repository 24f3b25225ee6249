/*
 * Builds the obstacles that stand or lie across the planks, each as shapes added around the depth
 * At. TerraceGorge.Make hands these methods to Road.Between, which gets them as callbacks on a
 * PieceMaker. What the runner meets is declared apart from the shapes: Stop for the things to
 * jump, Hang for those to slide under, Stumble for the loose planks. The two carry separate
 * numbers, so resizing a shape does not change what the runner hits.
 */
using static Content.InTheWay;

namespace Content;

/// <summary>What the river and its people have left on the planks.</summary>
static class RiverObstacles
{
    static readonly Color _bark = Color.Hex("6A4228");

    // To jump over

    public static void Barrels(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Centres run from -1.65 to 1.65 in steps of 1.1; a barrel is 0.9 long, so 0.2 stays open
        // between neighbours.
        for (int i = 0; i < 4; i++)
        {
            // The turn lays the barrel's axis across the way, the move then centres its 0.9 of
            // length and lifts it by its widest radius, 0.4, so that it rests on the planks. Paint
            // comes after the move, so middle.X is measured from the barrel's centre: 0 to 0.3 is
            // white, the rest red.
            var barrel = carver
                .Revolve(9, (0.3f, 0), (0.4f, 0.45f), (0.3f, 0.9f))
                .Turn(0, 0, 90)
                .Move(0.45f, 0.4f, 0)
                .Paint((middle, _, _) => carver.Tint(middle.X is < 0 or > 0.3f ? Danger.Red : Danger.White, 0.05f));
            piece.Add(barrel, -1.65f + i * 1.1f, 0, At + carver.Between(-0.08f, 0.08f), carver.Between(-4f, 4));
        }
        Stop(piece, 0.8f, 0.9f, DeathTypes.SceneryTree);
    }

    /// <summary>The timbers of a painted boat.</summary>
    public static void Driftwood(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Whole-number steps make the timbers cross: the left ends alternate between 0.25 and
        // 0.53, while i / 2 raises the right ends in pairs, 0.22, 0.22, 0.42, 0.42, 0.62. The
        // paint lambda holds the loop's one i and no copy of it, so a colour per timber relies on
        // Paint calling it within the same pass.
        for (int i = 0; i < 5; i++)
            piece.Add(
                carver
                    .Limb(
                        new(-2.9f + carver.Between(-0.4f, 0.4f), 0.25f + i % 2 * 0.28f, carver.Between(-0.3f, 0.3f)),
                        new(2.9f, 0.22f + i / 2 * 0.2f, carver.Between(-0.3f, 0.3f)),
                        carver.Between(0.14f, 0.22f),
                        0.1f,
                        6
                    )
                    .Paint((_, _, _) => carver.Tint(Danger.Of(i), 0.06f)),
                0,
                0,
                At
            );
        // The red band is 0.01 thicker than the white post, or both surfaces would lie in the same
        // place and flicker.
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Prism(6, 0.1f, 1).Paint(Danger.White) + carver.Prism(6, 0.11f, 0.3f).Move(0, 0.55f, 0).Paint(Danger.Red),
                side * 2.1f,
                0,
                At
            );
        Stop(piece, 0.8f, 0.9f, DeathTypes.SceneryTree);
    }

    // To slide under

    /// <summary>A wooden channel leads water across the way, and spills.</summary>
    public static void Flume(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            Masonry.Deep(piece, carver.Slab(0.5f, 6, 0.5f, 0.07f), _bark, side * 3.1f, 2.2f, At);
        // The heights build on each other: this floor starts at 1.12 and is 0.16 thick, so the
        // water begins at 1.28 and ends at 1.72, below the boards' upper edge at 1.91. Eight
        // boards at 1.175 apart cover the same 9.4 of width. Move one and the others must follow.
        piece.Add(carver.Slab(9.4f, 0.16f, 1.3f, 0.03f).Paint(Danger.Red), 0, 1.12f, At);
        // Painted, or nobody would see planks over planks.
        foreach (int edge in (int[])[-1, 1])
            for (int i = 0; i < 8; i++)
                piece.Add(
                    carver.Slab(1.16f, 0.75f, 0.16f, 0.04f).Paint(carver.Tint(Danger.Of(i), 0.05f)),
                    (i - 3.5f) * 1.175f,
                    1.16f,
                    At + edge * 0.62f
                );
        // A solid, since water would stay before the camera when all else has melted.
        piece.Add(carver.Slab(9.4f, 0.44f, 1.1f, 0).Paint("33D9BF").Glow(0.3f), 0, 1.28f, At);
        // Drops 0.34 tall start at 0.84 and so reach 1.18, just into the floor slab, which makes
        // them hang from it instead of floating.
        for (int i = 0; i < 9; i++)
        {
            float x = -2.2f + i * 0.55f;
            piece.Add(
                carver.Revolve(5, (0.01f, 0), (0.07f, 0.12f), (0.01f, 0.34f)).Paint("DDF8F4").Glow(0.5f).Sway(0.05f),
                x,
                0.84f,
                At + carver.Between(-0.5f, 0.5f)
            );
        }
        Hang(piece, 1.3f, DeathTypes.SceneryTree);
    }

    /// <summary>Washing, nets and paper lanterns on a line.</summary>
    public static void Lanterns(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            Masonry.Deep(piece, carver.Prism(6, 0.18f, 8, 0.14f), _bark, side * 2.9f, 3, At);
        piece.Add(carver.Limb(new(-3, 2.75f, 0), new(3, 2.75f, 0), 0.1f, 0.1f, 5).Paint(_bark), 0, 0, At);
        // Lanterns hang 0.9 apart and are 0.88 wide at most, so neighbours just miss each other.
        for (int i = 0; i < 6; i++)
        {
            float x = -2.25f + i * 0.9f,
                low = i % 2 == 0 ? 0.88f : 1.25f;
            // The cord starts at low + 0.6, inside the 0.8 tall lantern, so no gap shows. Here
            // Paint comes before Move, so middle.Y is the height within the lantern: the ring from
            // 0.33 to 0.47 has its middle at 0.4 and turns white, whatever low is.
            piece.Add(
                carver.Limb(new(x, low + 0.6f, 0), new(x, 2.7f, 0), 0.025f, 0.025f, 3).Paint("E6CF9A")
                    + carver
                        .Revolve(8, (0.16f, 0), (0.4f, 0.2f), (0.44f, 0.33f), (0.44f, 0.47f), (0.4f, 0.6f), (0.16f, 0.8f))
                        // The light inside shows through the paper, less so at its ends.
                        .Paint(
                            (middle, normal, _) =>
                                MathF.Abs(normal.Y) > 0.9f
                                    ? _bark
                                    // Only a band is white: white lanterns hang at houses in mourning.
                                    : carver
                                        .Tint(MathF.Abs(middle.Y - 0.4f) > 0.08f ? Danger.Red : Danger.White, 0.06f)
                                        .Fade(MathF.Abs(normal.Y) > 0.3f ? 0.8f : 0.45f)
                        )
                        .Move(x, low, 0)
                        .Sway(0.05f),
                0,
                0,
                At
            );
        }
        // The cloth hangs from 2.65 down to 2.15, above the highest lantern top at 1.25 + 0.8 =
        // 2.05.
        piece.Add(carver.Slab(5.6f, 0.5f, 0.08f, 0.01f).Paint(Danger.Red).Sway(0.04f), 0, 2.15f, At + 0.1f);
        Hang(piece, 0.9f, DeathTypes.SceneryTree);
    }

    // To stumble on

    /// <summary>Planks that have come loose and fly up under the feet.</summary>
    public static void LoosePlanks(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Stumble comes first because the planks are added to the heap it returns, not to the
        // piece.
        var heap = piece.Stumble(new(0, 0, At), new(4.6f, 0.35f, 2), "Planks", 1);
        for (int i = 0; i < 4; i++)
        {
            // Drawn once per plank and used in all its poses, so that it keeps its heading and
            // drifts to one side; a fresh draw per pose would make it jerk.
            float turn = carver.Between(-14f, 14),
                aside = carver.Between(-2f, 2);
            // Three poses follow at 0, 0.35 and 1: lying askew, thrown up by 1.5, then 3.5 below
            // the start and 4 further on. The sideways drift grows from 0.6 to 2 times aside, at
            // most 4 metres.
            heap.Add(
                $"Plank{i}",
                carver.Slab(4.3f, 0.12f, 0.42f, 0.03f).Paint(carver.Tint(Danger.Of(i), 0.05f)),
                new(0, 0.1f + i % 2 * 0.1f, At + (i - 1.5f) * 0.6f),
                null,
                new(0, default, new(0, turn, carver.Between(-5f, 5))),
                new(0.35f, new(aside * 0.6f, 1.5f, 1), new(160, turn, 20)),
                new(1, new(aside * 2, -3.5f, 4), new(420, turn, 60))
            );
        }
    }
}
