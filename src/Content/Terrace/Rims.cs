/*
 * Adds a rim along one side of the road to a piece, from one z to another, as a wall, balustrade,
 * fence or hedge. Side multiplies the distance from the road's middle, so the same code serves
 * left and right. Each builder cuts its stretch into blocks or fields, draws uneven sizes and
 * tints from the piece's carver, and starts its footing below 0. The wall and balustrade share one
 * helper for their gold-capped posts.
 */
namespace Content;

/// <summary>What keeps the runner on the road: the edges of its stretches, -1 left and 1 right.</summary>
static class Rims
{
    const float Middle = Masonry.RimMiddle;
    static readonly Color[] _stones = [Color.Hex("96724F"), Color.Hex("A07A52"), Color.Hex("75614F"), Color.Hex("8A6A4C")];

    /// <summary>A low wall of uneven blocks with a gold-capped post here and there.</summary>
    public static void Wall(PieceMaker piece, int side, float from, float to)
    {
        // The last block takes up the remainder, so no stub under half a metre is left. On a
        // stretch from 0 to 10, a block of 1.4 at 8.2 would end at 9.6, past 9.5, and so grows to
        // 1.8. The 0.01 in the loop keeps float rounding from adding a sliver.
        var carver = piece.Carver;
        for (float z = from; z < to - 0.01f; )
        {
            float length = carver.Between(0.9f, 1.6f),
                height = carver.Between(0.55f, 0.85f);
            if (z + length > to - 0.5f)
                length = to - z;
            // The 0.6 added to the height makes up for the start at -0.6, so the top lies at
            // height. The 0.04 taken off the length leaves a joint between blocks.
            piece.Add(
                carver.Slab(0.62f, height + 0.6f, length - 0.04f, 0.08f).Paint(carver.Tint(carver.Pick<Color>(_stones), 0.08f)),
                side * Middle,
                -0.6f,
                z + length / 2
            );
            z += length;
        }
        // A stretch of 4 or less gets no post; one of 12 gets them at 3 and 9.
        for (float z = from + 3; z < to - 1; z += 6)
            Post(piece, side, z, 1.45f);
    }

    /// <summary>A light railing of little columns.</summary>
    public static void Balustrade(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Color light = Color.Hex("D2BC94");
        piece.Add(carver.Slab(0.6f, 0.55f, to - from, 0.06f).Paint(carver.Tint(Palette.OldStone)), side * Middle, -0.4f, (from + to) / 2);
        // Fields are stretched or squeezed to fill the length exactly: 10 gives 3 fields of 3.33.
        // At least one is kept, or a short stretch would divide by zero.
        int fields = Math.Max(1, (int)MathF.Round((to - from) / 3));
        float step = (to - from) / fields;
        for (int i = 0; i < fields; i++)
        {
            float z = from + i * step;
            Post(piece, side, z + 0.3f, 1.2f);
            piece.Add(carver.Slab(0.42f, 0.2f, step, 0.05f).Paint(carver.Tint(light)), side * Middle, 0.78f, z + step / 2);
            // Four columns part the space between two posts into five equal gaps. They start at
            // 0.12, inside the base that ends at 0.15, and reach 0.82, into the rail at 0.78. Even
            // ones are left to medium detail.
            for (int k = 1; k <= 4; k++)
                piece.Add(
                    carver.Prism(5, 0.13f, 0.7f, 0.1f, 0).Paint(carver.Tint(light)),
                    side * Middle,
                    0.12f,
                    z + 0.3f + k * step / 5,
                    0,
                    k % 2 == 0 ? Detail.Medium : Detail.Always
                );
        }
    }

    /// <summary>A farmer's fence of poles.</summary>
    public static void Fence(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(0.7f, 0.6f, to - from, 0.12f).Paint(carver.Tint("7DA03A")), side * Middle, -0.45f, (from + to) / 2);
        int fields = Math.Max(1, (int)MathF.Round((to - from) / 2));
        float step = (to - from) / fields;
        for (int i = 0; i < fields; i++)
        {
            float z = from + i * step;
            piece.Add(
                carver.Prism(5, 0.12f, 1.25f, 0.1f).Turn(0, 0, carver.Between(-5f, 5)).Paint(carver.Tint(Palette.Wood)),
                side * Middle,
                0,
                z + 0.3f
            );
            // Rails run from this pole to the next, so the last pair ends 0.3 past the stretch,
            // where a fence that follows sets its first pole.
            foreach (float height in (float[])[0.5f, 0.95f])
                piece.Add(
                    carver
                        .Limb(
                            new(0, height + carver.Between(-0.07f, 0.07f), 0),
                            new(0, height + carver.Between(-0.07f, 0.07f), step),
                            0.06f,
                            0.05f,
                            4
                        )
                        .Paint(carver.Tint("A9784A")),
                    side * Middle,
                    0,
                    z + 0.3f
                );
        }
    }

    /// <summary>A clipped hedge in flower.</summary>
    public static void Hedge(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(0.62f, 0.6f, to - from, 0.08f).Paint(carver.Tint(Palette.OldStone)), side * Middle, -0.4f, (from + to) / 2);
        // Blocks are 1.25 long but 1.2 apart, so neighbours overlap by 0.05 and show no gap. The
        // last is cut off at the end.
        for (float z = from; z < to - 0.1f; z += 1.2f)
        {
            float length = MathF.Min(1.25f, to - z),
                height = carver.Between(0.75f, 0.95f);
            // Faces turned up get the light green, upright ones the mean and those turned down the
            // dark.
            piece.Add(
                carver
                    .Block(0.62f, height, length, 0.16f)
                    .Paint(
                        (_, normal, _) => carver.Tint(Color.Lerp(Color.Hex("3B7026"), Color.Hex("8DBB34"), 0.5f + 0.5f * normal.Y), 0.08f)
                    ),
                side * Middle,
                0.1f,
                z + length / 2
            );
            for (int i = 0; i < 4; i++)
                piece.Add(
                    carver.Ball(0.12f, 0.12f, 0.12f).Paint(carver.Pick("F27BA8", "F4EAD0", "FFD35C")),
                    side * (Middle - 0.1f) + carver.Between(-0.15f, 0.15f),
                    height + 0.05f,
                    z + carver.Between(0f, length),
                    0,
                    Detail.Medium
                );
        }
    }

    /// <summary>
    /// The shaft ends at height, and the cap sinks 0.02 into it.
    /// </summary>
    static void Post(PieceMaker piece, int side, float z, float height)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(0.74f, height + 0.5f, 0.6f, 0.08f).Paint(carver.Tint("A08D70")), side * Middle, -0.5f, z);
        piece.Add(carver.Slab(0.4f, 0.32f, 0.36f, 0.1f).Paint(Palette.Gold), side * Middle, height - 0.02f, z);
    }
}
