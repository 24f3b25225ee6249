namespace Content;

/// <summary>What grows on the mountain: trees, bushes and the terraced slopes that carry them.</summary>
static class Greenery
{
    static readonly (Color Low, Color High)[] _crowns =
        [(Color.Hex("2E6B28"), Color.Hex("9CC22C")), (Color.Hex("2A6330"), Color.Hex("7FAE2E")), (Palette.DarkLeaf, Palette.Leaf), (Color.Hex("3A7424"), Color.Hex("B4C83A"))];
    static readonly string[] _flowers = ["F27BA8", "FFD35C", "F4EAD0", "E85A4A"];

    /// <summary>A tree whose roots are at a height; deeper ones show only their crowns.</summary>
    public static void Tree(PieceMaker piece, float x, float ground, float z, float size = 1, Detail from = Detail.Always)
    {
        var carver = piece.Carver;
        float height = carver.Between(5f, 7.5f) * size, width = carver.Between(4.2f, 5.8f) * size;
        var (low, high) = carver.Pick<(Color, Color)>(_crowns);
        piece.Add(carver.Limb(new(0, -1, 0), new(carver.Between(-0.5f, 0.5f), height, 0), 0.42f * size, 0.24f * size, 5).Paint(carver.Tint(Palette.Wood)), x, ground, z, 0, from);
        piece.Add(carver.Leaves(width, width * 0.78f, width, 6, low, high, 0, 0.08f), x, ground + height - 1.4f * size, z, 0, from);
        piece.Add(carver.Leaves(width * 1.06f, width * 0.74f, width * 1.06f, 4, low, high, 1, 0.08f), x, ground + height - 1.3f * size, z, 0, Later(from));
    }

    public static void Bush(PieceMaker piece, float x, float ground, float z, float size = 0.35f, Detail from = Detail.Medium)
    {
        var carver = piece.Carver;
        var bush = carver.Leaves(size * 2.4f, size * 1.5f, size * 2.6f, 3, Color.Hex("3F7A24"), Color.Hex("8FC22F"), sway: 0.02f);
        piece.Add(bush, x, ground, z, 0, from);
        for (int i = 0; i < 4; i++)
            piece.Add(carver.Ball(0.09f, 0.09f, 0.09f).Paint(carver.Pick<string>(_flowers)), x + carver.Between(-0.9f, 0.9f) * size, ground + size * 1.25f, z + carver.Between(-1f, 1) * size, 0, Later(from));
    }

    /// <summary>Bushes on top of a rim.</summary>
    public static void RimBushes(PieceMaker piece, int side, float from, float to, float share = 0.4f)
    {
        for (float z = from + 0.7f; z < to; z += 1.3f)
            if (piece.Carver.Chance(share)) Bush(piece, side * 2.85f, 0.6f, z, piece.Carver.Between(0.25f, 0.38f));
    }

    /// <summary>
    /// Walled fields in steps beside the road. They climb away from it, or with a negative rise fall towards the valley.
    /// </summary>
    public static void Terraces(PieceMaker piece, int side, float from, float to, float rise, int steps = 3, float trees = 0.6f)
    {
        var carver = piece.Carver;
        float near = 3.15f, top = rise > 0 ? 0.15f : rise * 0.8f;
        for (int step = 0; step < steps; step++)
        {
            float width = carver.Between(3f, 4.2f);
            for (float z = from; z < to - 0.01f;)
            {
                float length = carver.Between(3.5f, 6.5f);
                if (z + length > to - 2.5f) length = to - z;
                float height = top + carver.Between(-0.25f, 0.25f), middle = near + width / 2 + carver.Between(-0.2f, 0.2f);
                var field = carver.Slab(width + 0.5f, Masonry.Depth + height, length + 0.1f, 0.18f);
                Masonry.Deep(piece, field, carver.Tint("8E7557"), side * middle, height, z + length / 2);
                piece.Add(carver.Slab(width + 0.25f, 0.25f, length - 0.1f, 0.12f).Paint(carver.Tint("7DA03A", 0.09f)), side * middle, height - 0.1f, z + length / 2);
                if (carver.Chance(trees)) Tree(piece, side * (middle + carver.Between(-0.6f, 0.8f)), height, z + length * carver.Between(0.25f, 0.75f), step == 0 ? 0.7f : 1);
                else if (carver.Chance(0.6f)) Bush(piece, side * (middle + carver.Between(-1f, 1)), height + 0.1f, z + length * carver.Between(0.2f, 0.8f), carver.Between(0.4f, 0.7f));
                z += length;
            }
            near += width;
            top += rise * carver.Between(0.8f, 1.2f);
        }
    }

    static Detail Later(Detail detail) => detail == Detail.Always ? Detail.Medium : Detail.High;
}
