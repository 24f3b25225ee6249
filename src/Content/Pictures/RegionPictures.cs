namespace Content;

/// <summary>The regions as travellers remember them.</summary>
static class RegionPictures
{
    public static void Terrace(Landscape land)
    {
        Color gold = new(1, 0.76f, 0.5f),
            haze = new(0.98f, 0.84f, 0.66f),
            water = Color.Hex("4FA9B2"),
            shine = Color.Hex("FFE2A6"),
            grass = Palette.Moss;
        land.Sky(new(0.14f, 0.42f, 0.7f), new(0.62f, 0.78f, 0.8f), gold, new(0.3f, 0.3f), new(1, 0.88f, 0.6f));
        land.Mountains([0.42f, 0.27f, 0.4f, 0.33f, 0.18f, 0.3f, 0.22f, 0.4f], Color.Hex("8FB3BC"), haze, 0.03f);
        land.Mist(0.5f, 0.12f, haze with { A = 0.7f });
        land.Mountains([0.36f, 0.5f, 0.54f, 0.55f, 0.5f, 0.4f, 0.3f], Color.Hex("5F8F6A"), Color.Hex("C9C98A"), 0.025f, 18);
        land.Mist(0.62f, 0.1f, haze with { A = 0.55f });
        land.Mountains([0.56f, 0.6f, 0.66f, 0.68f, 0.66f, 0.6f, 0.52f], Color.Hex("6F9A3A"), Color.Hex("4E7A2A"), 0.01f, 16);
        for (int i = 0; i < 6; i++)
        {
            float near = i / 5f;
            land.Terrace(
                -0.05f,
                0.44f - near * 0.12f,
                0.6f + i * 0.068f,
                0.02f + near * 0.03f,
                0.03f + near * 0.014f,
                0.03f + near * 0.01f,
                grass,
                water,
                shine
            );
            land.Terrace(
                0.62f + near * 0.1f,
                1.05f,
                0.57f + i * 0.072f,
                0.02f + near * 0.03f,
                0.03f + near * 0.014f,
                0.03f + near * 0.01f,
                grass,
                water,
                shine
            );
        }
        land.Road(
            Palette.Stone,
            (0.55f, 0.6f, 0.008f),
            (0.57f, 0.66f, 0.018f),
            (0.53f, 0.74f, 0.035f),
            (0.5f, 0.85f, 0.07f),
            (0.52f, 1.03f, 0.14f)
        );
        land.Pillar(0.5f, 0.68f, 0.09f, Palette.Stone);
        land.Pillar(0.62f, 0.68f, 0.09f, Palette.Stone);
        land.Pillar(0.35f, 0.95f, 0.26f, Palette.Stone);
        land.Pillar(0.72f, 0.95f, 0.26f, Palette.Stone);
        land.Tree(0.09f, 0.72f, 0.17f, Palette.Leaf);
        land.Tree(0.9f, 0.7f, 0.2f, Color.Hex("D9822B"));
        land.Tree(0.97f, 0.9f, 0.3f, Palette.Leaf);
    }

    public static void Frost(Landscape land)
    {
        Color rose = new(1, 0.66f, 0.68f),
            haze = new(0.86f, 0.72f, 0.86f),
            snow = Color.Hex("DCE7F6"),
            brick = Color.Hex("8E9AB6"),
            fir = Color.Hex("2C5E68");
        land.Sky(new(0.07f, 0.1f, 0.34f), new(0.5f, 0.5f, 0.82f), rose, new(0.74f, 0.34f), new(1, 0.8f, 0.72f));
        land.Mountains([0.3f, 0.16f, 0.34f, 0.22f, 0.38f, 0.2f, 0.32f, 0.24f], Color.Hex("A9B4E0"), haze, 0.03f);
        land.Mist(0.48f, 0.12f, haze with { A = 0.7f });
        land.Mountains([0.4f, 0.5f, 0.42f, 0.52f, 0.47f, 0.38f, 0.46f], Color.Hex("8C9CCB"), snow, 0.03f, 18);
        land.Mist(0.62f, 0.1f, haze with { A = 0.5f });
        land.Mountains([0.66f, 0.6f, 0.66f, 0.72f, 0.66f, 0.6f, 0.58f], snow, Color.Hex("AFC0E0"), 0.012f, 16);
        land.Road(brick, (0.7f, 0.57f, 0.008f), (0.6f, 0.63f, 0.018f), (0.62f, 0.72f, 0.035f), (0.5f, 0.84f, 0.07f), (0.52f, 1.03f, 0.15f));
        land.Pillar(0.7f, 0.6f, 0.12f, brick);
        land.Pillar(0.56f, 0.72f, 0.16f, brick);
        land.Pillar(0.35f, 0.96f, 0.32f, brick);
        land.Pillar(0.72f, 0.96f, 0.32f, brick);
        foreach (
            var (x, y, size) in ((float, float, float)[])
                [(0.1f, 0.72f, 0.16f), (0.2f, 0.8f, 0.2f), (0.88f, 0.74f, 0.2f), (0.96f, 0.92f, 0.3f), (0.04f, 0.95f, 0.28f)]
        )
            land.Tree(x, y, size, fir);
    }

    public static void Lagoon(Landscape land)
    {
        Color peach = new(1, 0.9f, 0.78f),
            haze = new(0.72f, 0.94f, 0.92f),
            sea = Color.Hex("1FB8C4"),
            deep = Color.Hex("1E86CC"),
            rock = Color.Hex("E8A890"),
            marble = Color.Hex("F4ECDD"),
            coral = Color.Hex("FF6B4E"),
            green = Color.Hex("4FA84A");
        land.Sky(new(0.05f, 0.36f, 0.78f), new(0.36f, 0.76f, 0.92f), peach, new(0.2f, 0.26f), new(1, 0.92f, 0.7f));
        land.Mist(0.34f, 0.1f, Color.Hex("FFD8CC") with { A = 0.75f });
        land.Mountains([0.46f, 0.36f, 0.43f, 0.47f, 0.45f, 0.47f, 0.3f, 0.42f, 0.47f], Color.Hex("8FB4C8"), haze, 0.02f);
        land.Mountains([0.47f, 0.47f, 0.47f, 0.47f], deep, sea, 0.002f, 18);
        land.Mist(0.49f, 0.05f, haze with { A = 0.6f });
        land.Dome(0.56f, 0.52f, 0.17f, marble, Color.Hex("1F74C8"));
        land.Dome(0.45f, 0.52f, 0.1f, marble, coral);
        land.Dome(0.67f, 0.52f, 0.1f, marble, Color.Hex("22A7A8"));
        land.Cliff(-0.04f, 0.24f, 0.4f, 0.78f, rock, green);
        land.Cliff(0.82f, 1.05f, 0.44f, 0.74f, rock, green);
        land.Road(
            marble,
            (0.56f, 0.53f, 0.007f),
            (0.6f, 0.6f, 0.018f),
            (0.55f, 0.7f, 0.036f),
            (0.5f, 0.84f, 0.075f),
            (0.52f, 1.03f, 0.15f)
        );
        land.Pillar(0.46f, 0.7f, 0.1f, marble);
        land.Pillar(0.64f, 0.7f, 0.1f, marble);
        land.Pillar(0.34f, 0.95f, 0.26f, marble);
        land.Pillar(0.72f, 0.95f, 0.26f, marble);
        land.Palm(0.12f, 0.5f, 0.26f, green);
        land.Palm(0.2f, 0.62f, 0.24f, green);
        land.Palm(0.9f, 0.54f, 0.26f, green);
        foreach (
            var (x, y, size, color) in ((float, float, float, string)[])
                [
                    (0.08f, 0.98f, 0.24f, "E8308C"),
                    (0.2f, 1.02f, 0.2f, "FF7A3A"),
                    (0.92f, 0.98f, 0.26f, "F0509E"),
                    (0.82f, 1.04f, 0.18f, "FF7A3A"),
                ]
        )
            land.Bush(x, y, size, Color.Hex(color));
    }
}
