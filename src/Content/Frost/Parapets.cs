/*
 * Builds the edge of the way where there are no battlements, as logs, as a wall with shields, or
 * as frozen lumps. The three methods stand alone and share only Aside, the distance of the edge
 * from the middle. A caller picks one, with side as -1 or 1 and a stretch from one z to a greater
 * one; side mirrors x, so one body of code serves both edges. Heights come from the piece's
 * carver, piece by piece.
 */
namespace Content;

/// <summary>What keeps the runner on the wall where it has no battlements.</summary>
static class Parapets
{
    const float Aside = 2.75f;

    /// <summary>Pointed logs, bound together, with snow on their tips.</summary>
    public static void Palisade(PieceMaker piece, int side, float from, float to)
    {
        // The spacing aimed at, which bends so that whole logs fill the stretch: a length of 1.3
        // gives 2.6, rounded to 3 logs, 0.43 apart. Max keeps one log on a very short stretch, and
        // keeps the division by logs below from meeting zero.
        const float step = 0.5f;
        var carver = piece.Carver;
        int logs = Math.Max(1, (int)MathF.Round((to - from) / step));
        for (int i = 0; i < logs; i++)
        {
            float height = carver.Between(1.15f, 1.4f);
            piece.Add(
                carver
                    .Revolve(5, (0.25f, 0), (0.25f, height), (0.03f, height + 0.3f))
                    .Paint((_, normal, _) => normal.Y > 0.05f ? Snow.White : carver.Tint("846458", 0.08f)),
                side * Aside,
                -0.45f,
                from + (i + 0.5f) * (to - from) / logs
            );
        }
        piece.Add(carver.Block(0.12f, 0.16f, to - from, 0).Paint("5A3E3A"), side * (Aside - 0.24f), 0.3f, (from + to) / 2);
    }

    /// <summary>A low wall under a roll of snow, with a round shield on it here and there.</summary>
    public static void Shields(PieceMaker piece, int side, float from, float to)
    {
        const float step = 3;
        var carver = piece.Carver;
        // No gold, which would look like coins.
        string[] colors = ["3F66B8", "8A5AB0", "2FA8A0"];
        piece.Add(carver.Slab(0.6f, 1.2f, to - from, 0.05f).Paint(carver.Tint("7C88A6")), side * Aside, -0.45f, (from + to) / 2);
        int bays = Math.Max(1, (int)MathF.Round((to - from) / step));
        for (int i = 0; i < bays; i++)
        {
            float length = (to - from) / bays,
                z = from + (i + 0.5f) * length;
            piece.Add(
                carver
                    .Slab(0.8f, carver.Between(0.26f, 0.38f), length, 0.14f)
                    .Paint((_, normal, _) => carver.Tint(Color.Lerp(Snow.Shade, Snow.White, normal.Y), 0.03f)),
                side * Aside,
                0.72f,
                z
            );
            // Only even bays bear a shield. Halving i first lets the colors follow in order: bays
            // 0, 2, 4 and 6 take 0, 1, 2 and 0. Taking i % 3 would give 0, 2, 1.
            if (i % 2 == 0)
                piece.Add(
                    (
                        carver.Prism(8, 0.42f, 0.08f, cut: 0).Paint(colors[i / 2 % 3])
                        + carver.Prism(6, 0.14f, 0.16f, cut: 0).Paint("C9D6EA")
                    ).Turn(0, 0, side * 90),
                    side * (Aside - 0.3f),
                    0.3f,
                    z
                );
        }
    }

    /// <summary>Water has run over the wall and frozen in lumps.</summary>
    public static void Ice(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(0.62f, 0.95f, to - from, 0.05f).Paint(carver.Tint("646F8E")), side * Aside, -0.45f, (from + to) / 2);
        // The first lump lies 0.5 in and none starts within 0.2 of the end, so a stretch of 6 has
        // six, the last at 5.25, and one shorter than 0.7 has bare wall.
        for (float z = from + 0.5f; z < to - 0.2f; z += 0.95f)
        {
            float height = carver.Between(0.55f, 1);
            piece.Add(
                carver
                    .Rock(0.85f, height, 1.25f, 7)
                    .Paint(
                        (_, normal, _) =>
                            carver.Tint(
                                normal.Y > 0.65f ? Snow.White : Color.Lerp(Color.Hex("4E9AD6"), Color.Hex("B4EAFA"), 0.5f + normal.Y),
                                0.05f
                            )
                    )
                    .Glow(0.15f),
                side * Aside,
                0.3f,
                z
            );
        }
    }
}
