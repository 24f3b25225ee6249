/*
 * Makes the models of a test scene and offers them as a recipe of named things. The recipe's
 * method yields them one after another, so each is built only when whoever walks through the
 * sequence asks for it. Four stretches of road come first, put together from blocks, bushes, trees
 * and statues that are joined into one shape per stretch. Water, a shaft of light and a blob
 * follow as scene objects with a material of their own, puff and leaf as bare meshes. Heights
 * count from the road's surface, near 0, and z runs along the road.
 */
using Engine;

namespace Content;

/// <summary>
/// A stretch of old road with a walking figure, on which light, shadows, air and figures are judged without a game.
/// </summary>
static class Trial
{
    /// <summary>
    /// Slabs, walls and trees fill whatever length stands here, but pillars come every 6 m from 1.5
    /// and the gate stands at 6. At 12 the gate is in the middle, and the pillars keep their
    /// distance across the joint: 7.5, then 12 + 1.5.
    /// </summary>
    public const float PieceLength = 12;

    public static readonly Recipe Recipe = new("Studio/trial", Make);

    static IEnumerable<(string, Thing)> Make()
    {
        // The number also chooses the extras: 1 has statues, 3 a gate, 0 and 2 neither.
        for (int i = 0; i < 4; i++)
            yield return ($"Trial/Road{i}", Road(new Carver(i + 1), i));
        var carver = new Carver(9);
        yield return (
            "Trial/Water",
            Show("water", carver.Sheet(90, 90, 45, 45, (_, _) => 0).Paint(Palette.Magic).ToMesh("water"), Materials.Water)
        );
        yield return ("Trial/Beam", Show("beam", Beam(), Materials.Light));
        // The texture coordinates repeat x and z, so they are 0 in the middle and 1 or -1 at the
        // rims. Positions and coordinates must keep the same order.
        yield return (
            "Trial/Blob",
            Show(
                "blob",
                new Mesh
                {
                    Positions = [new(-1, 0, -1), new(-1, 0, 1), new(1, 0, 1), new(-1, 0, -1), new(1, 0, 1), new(1, 0, -1)],
                    Normals = [.. Enumerable.Repeat(Vector3.UnitY, 6)],
                    Colors = new uint[6],
                    Uvs = [new(-1, -1), new(-1, 1), new(1, 1), new(-1, -1), new(1, 1), new(1, -1)],
                },
                Materials.Blob
            )
        );
        yield return ("Trial/Puff", carver.Ball(2, 2, 2).Centre().Paint("D9C6A4").ToMesh("puff"));
        // Two halves share the spine and bend along it. The second lists its corners the other way
        // round, so that both face up.
        yield return (
            "Trial/Leaf",
            Shape
                .Of([
                    [new(-0.5f, 0, 0), new(0, 0.12f, 1), new(0, 0, -1)],
                    [new(0.5f, 0, 0), new(0, 0, -1), new(0, 0.12f, 1)],
                ])
                .Paint("A9C23A")
                .ToMesh("leaf")
        );
    }

    static SceneObject Road(Carver carver, int kind)
    {
        var parts = new List<Shape>();
        // Turns before it moves: the other way round, a part would swing about the origin of the
        // road.
        void Add(Shape part, float x, float y, float z, float turn = 0) => parts.Add(part.Turn(turn).Move(x, y, z));

        for (int row = 0; row < 5; row++)
        for (int column = -1; column <= 1; column++)
        {
            bool sunken = carver.Chance(0.15f);
            // A slab's top ends at 0 to 0.025 below the road's zero, a sunken one's at 0.06, so
            // none sticks out above it.
            Add(
                carver.Slab(1.56f, 0.5f, PieceLength / 5 - 0.04f, 0.07f).Paint(carver.Tint(sunken ? "A48F70" : "BDA885", 0.05f)),
                column * 1.6f + carver.Between(-0.02f, 0.02f),
                -0.5f - (sunken ? 0.06f : carver.Between(0, 0.025f)),
                (row + 0.5f) * PieceLength / 5
            );
        }
        foreach (int side in (int[])[-1, 1])
        {
            for (float z = 0; z < PieceLength; )
            {
                float length = carver.Between(0.8f, 1.5f);
                // A rest shorter than 0.4 m would be a sliver, so this block takes it too: at z =
                // 10.5 a length of 1.2 would end at 11.7, past 11.6, and becomes 1.5. This also
                // ends the loop exactly at the piece's end.
                if (z + length > PieceLength - 0.4f)
                    length = PieceLength - z;
                float height = carver.Between(0.55f, 0.85f);
                Add(
                    carver
                        .Block(0.62f, height + 1.6f, length - 0.05f, 0.08f)
                        .Paint(carver.Tint(carver.Chance(0.3f) ? "75614F" : "96724F", 0.08f)),
                    side * 2.75f,
                    -1.6f,
                    z + length / 2
                );
                if (carver.Chance(0.35f))
                    Add(Bush(carver, 0.35f), side * 2.8f, height - 0.06f, z + length / 2);
                z += length;
            }
            for (float z = 1.5f; z < PieceLength; z += 6)
            {
                Add(carver.Block(0.95f, 7.5f, 0.95f, 0.12f).Paint(carver.Tint("A08D70")), side * 4.1f, -5.2f, z);
                Add(carver.Block(1.3f, 0.4f, 1.3f, 0.08f).Paint(carver.Tint("75614F")), side * 4.1f, 2.2f, z);
                Add(carver.Block(0.6f, 0.5f, 0.6f, 0.14f).Paint("FFC733"), side * 4.1f, 2.58f, z);
                // Of the pillars at 1.5 and 7.5 only the second has a statue behind it.
                if (kind == 1 && z > 3)
                    Add(Statue(carver), side * 5.9f, -0.2f, z, side * 8);
            }
            for (int tree = 0; tree < 2; tree++)
                Add(Tree(carver), side * carver.Between(7f, 13), carver.Between(-1.5f, 0), carver.Between(0, PieceLength));
        }
        if (kind == 3)
        {
            // The posts reach from -4 to 5, where the beam lies on them.
            foreach (int side in (int[])[-1, 1])
                Add(carver.Block(1.1f, 9, 1.1f, 0.12f).Paint("8E7A60"), side * 3.6f, -4, 6);
            Add(carver.Block(9.6f, 0.9f, 1.3f, 0.12f).Paint("A08D70"), 0, 5, 6);
            Add(carver.Block(2, 0.7f, 1, 0.1f).Paint("C79A3A"), 0, 5.9f, 6);
        }
        return Shape.Join(parts).Trim(new(0, -12, 0), -Vector3.UnitY).ToModel($"road {kind}", 1.6f);
    }

    static Shape Bush(Carver carver, float size)
    {
        var bush = carver.Leaves(size * 2.4f, size * 1.5f, size * 2.6f, 3, Color.Hex("3F7A24"), Color.Hex("8FC22F"), sway: 0.02f);
        for (int i = 0; i < 4; i++)
            bush += carver
                .Ball(0.09f, 0.09f, 0.09f)
                .Paint(carver.Pick("F27BA8", "FFD35C", "F4EAD0"))
                .Move(carver.Between(-0.9f, 0.9f) * size, size * 1.25f, carver.Between(-1f, 1) * size);
        return bush;
    }

    /// <summary>
    /// The trunk begins 6 m below the tree's place, as the ground there is out of sight or missing,
    /// and its tip ends 1.6 m inside the crown.
    /// </summary>
    static Shape Tree(Carver carver)
    {
        float height = carver.Between(5.5f, 8),
            width = carver.Between(4.5f, 6.5f);
        var (low, high) = carver.Pick(("2E6B28", "9CC22C"), ("2A6330", "7FAE2E"), ("246B2E", "8FA329"));
        return carver.Limb(new(0, -6, 0), new(carver.Between(-0.5f, 0.5f), height, 0), 0.5f, 0.28f).Paint(carver.Tint("80522F"))
            + carver.Leaves(width, width * 0.75f, width, 9, Color.Hex(low), Color.Hex(high), 1, 0.08f).Move(0, height - 1.6f, 0);
    }

    static Shape Statue(Carver carver)
    {
        var stone = Color.Hex("9C8F78");
        var eye = carver.Block(0.24f, 0.16f, 0.1f, 0.02f).Paint(Palette.Magic).Glow();
        return carver.Block(1.8f, 6, 1.6f, 0.12f).Move(0, -4.6f, 0).Paint("75614F")
            + carver.Block(1.2f, 1.5f, 0.9f, 0.14f).Move(0, 1.4f, 0).Paint(stone)
            + carver.Block(1.05f, 0.95f, 0.95f, 0.2f).Move(0, 2.95f, 0).Paint(stone)
            + (eye.Move(0.25f, 3.4f, -0.47f) + eye.Move(-0.25f, 3.4f, -0.47f));
    }

    /// <summary>
    /// For things that must throw no shadow: water, light and the blob.
    /// </summary>
    static SceneObject Show(string name, Mesh mesh, Material material)
    {
        var thing = new SceneObject(name);
        thing.Add(
            new MeshRenderer
            {
                Mesh = mesh,
                SharedMaterial = material,
                CastsShadow = false,
            }
        );
        return thing;
    }

    /// <summary>A shaft of sunlight, brightest in its upper half.</summary>
    static Mesh Beam()
    {
        // Both colours differ only in their last part, the opacity, so the shaft fades out towards
        // its foot and its top without changing its hue.
        uint bright = new Color(1, 0.85f, 0.55f, 0.3f).Packed,
            dark = new Color(1, 0.85f, 0.55f, 0).Packed;
        Vector3 a = new(-1, 0, 0),
            b = new(1, 0, 0),
            c = new(-0.75f, 6, 0),
            d = new(0.75f, 6, 0),
            e = new(-0.6f, 10, 0),
            f = new(0.6f, 10, 0);
        return new()
        {
            Positions = [a, c, d, a, d, b, c, e, f, c, f, d],
            Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 12)],
            Colors = [dark, bright, bright, dark, bright, dark, bright, dark, dark, bright, dark, bright],
        };
    }
}
