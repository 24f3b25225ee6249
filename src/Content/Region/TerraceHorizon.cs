/*
 * Builds the horizon as four rings around the viewer, each by walking once round the circle in
 * random steps and putting a shape at each stop. Mountains stand farthest at 1400 m and more, then
 * clouds at 1100, pinnacles from 760 and hills from 420. Each ring has a Carver of its own, which
 * shapes, tints and spaces its figures, and a Vista that gathers them and makes the node. Make
 * hangs the four under one parent and reports their triangles.
 */
namespace Content;

/// <summary>What lies around the terraces: stone pinnacles, stepped rice fields and great mountains, melting into the light.</summary>
static class TerraceHorizon
{
    /// <summary>
    /// The Far colours are for the mountains only; the first four serve the pinnacles. The fields
    /// of Terraces spell out the green of Grass again, so a change here does not reach them.
    /// </summary>
    static readonly Color Rock = Color.Hex("A98C6A"), ShadedRock = Color.Hex("6E6257"), Grass = Color.Hex("6F9A35"), Wood = Color.Hex("3F7434"),
        FarRock = Color.Hex("7F8C8E"), FarSnow = Color.Hex("F6E9D2"), Cloud = Color.Hex("FFF3DC");

    public static SceneObject Make()
    {
        var sky = new SceneObject("TerraceSky");
        // Listed from the farthest to the nearest, as are the numbers 0 to 3 that the rings pass
        // first to Vista.Make. The second number there grows too as the rings come nearer.
        foreach (var ring in (SceneObject[])[Mountains(), Clouds(), Pinnacles(), Hills()]) ring.SetParent(sky, keepWorld: false);
        int triangles = sky.AllBelow<MeshRenderer>(inactive: true).Sum(r => r.Mesh!.TriangleCount);
        Console.WriteLine($"content: horizon of the terraces, {triangles} triangles");
        return sky;
    }

    static SceneObject Mountains()
    {
        var carver = new Carver(3) { Unevenness = 0.12f };
        var ring = new Vista("Mountains", 0.56f, (-2, 7));
        // The steps do not add up to 360, so the gap between the last mountain and the first is
        // what remains and can be narrower than 17 degrees.
        for (float to = 0; to < 360; to += carver.Between(17f, 27f))
        {
            float height = carver.Between(190f, 380f), width = height * carver.Between(1.5f, 2.2f);
            ring.Put(Mountain(carver, width, height), to, 1400 + carver.Between(0f, 300f), -2);
        }
        return ring.Make(0, 0.002f);
    }

    static Shape Mountain(Carver carver, float width, float height)
    {
        float half = width / 2;
        // The turn comes before the flattening below, so that each mountain is squeezed across a
        // different side of its seven.
        var body = carver.Revolve(7, (half, 0), (half * 0.62f, height * 0.3f), (half * 0.3f, height * 0.66f), (half * 0.05f, height)).Turn(carver.Between(0f, 360f));
        // Snow starts lower on steep faces. On a mountain of 300 m an upright face is white above
        // 186 m, one whose normal has Y = 0.5 only above 231 m.
        return body.Scale(1, 1, 0.7f).Paint((middle, normal, _) =>
            carver.Tint(middle.Y > height * (0.62f + normal.Y * 0.3f) ? FarSnow : FarRock, 0.05f));
    }

    static SceneObject Pinnacles()
    {
        var carver = new Carver(5) { Unevenness = 0.07f };
        var ring = new Vista("Pinnacles", 0.3f, (-5, 6));
        for (float to = 4; to < 364; to += carver.Between(9f, 22f))
        {
            int group = carver.Between(1, 3);
            for (int i = 0; i < group; i++)
            {
                // The first of a group is the tallest kind; its companions get 0.7 of their own
                // draw, 105 to 210 m, and stand 3 to 5 degrees further on for each place in the
                // group.
                float height = carver.Between(150f, 300f) * (i == 0 ? 1 : 0.7f);
                ring.Put(Pinnacle(carver, height * carver.Between(0.32f, 0.5f), height), to + i * carver.Between(3f, 5f), 760 + carver.Between(0f, 160f), -8);
            }
        }
        return ring.Make(2, 0.006f);
    }

    /// <summary>A pillar of old stone with trees on its head.</summary>
    static Shape Pinnacle(Carver carver, float width, float height)
    {
        float half = width / 2;
        var stone = carver.Revolve(7, (half * 1.5f, 0), (half * 1.05f, height * 0.3f), (half, height * 0.66f), (half * 0.82f, height * 0.86f), (half * 0.34f, height))
            .Turn(carver.Between(0f, 360f), carver.Between(-4f, 4f), carver.Between(-4f, 4f));
        // Paint touches the stone alone, since the leaves join afterwards with their own colours.
        // Move likewise lifts only the leaves, to just below the top.
        return stone.Paint((middle, normal, _) => carver.Tint(normal.Y > 0.3f ? Grass : Color.Lerp(ShadedRock, Rock, middle.Y / height), 0.06f))
            + carver.Leaves(width * 0.8f, width * 0.42f, width * 0.8f, 3, Wood, Grass, 0, 0).Move(0, height * 0.94f, 0);
    }

    static SceneObject Hills()
    {
        var carver = new Carver(8) { Unevenness = 0.1f };
        var ring = new Vista("Hills", 0.18f, (-10, 0));
        for (float to = 12; to < 372; to += carver.Between(24f, 44f))
            ring.Put(Terraces(carver, carver.Between(110f, 190f), carver.Between(46f, 80f)), to, 420 + carver.Between(0f, 120f), -10);
        return ring.Make(3, 0.014f);
    }

    /// <summary>A hill of stepped rice fields; some stand under water and mirror the sky.</summary>
    static Shape Terraces(Carver carver, float width, float height)
    {
        const int steps = 7;
        var outline = new List<(float, float)>();
        for (int i = 0; i <= steps; i++)
        {
            // Each turn closes a field and raises the next wall. With width 150 and height 60, the
            // first field runs from radius 72.8 at 6.8 m in to 66.2 at 7.4 m, and its wall climbs
            // to 64.2 at 15.3 m. The checks on i leave out the field before the first wall and the
            // wall after the last field.
            float share = i / (float)steps, radius = width / 2 * (1 - share * 0.82f);
            if (i > 0) outline.Add((radius, height * (share - 0.02f)));
            if (i < steps) outline.Add((radius * 0.97f, height * (share + 1f / steps - 0.03f)));
        }
        string[] fields = ["8FB03A", "A8BE48", "6F9A35", "C9C25A", "BFE3DC"];
        // The 0.4 parts fields from walls: in the example above a field's normal has Y near 1, a
        // wall's about 0.24. Low, wide hills have gentler walls and come closer to the limit.
        return carver.Revolve(9, [.. outline]).Turn(carver.Between(0f, 360f)).Scale(1, 1, 0.7f)
            .Paint((_, normal, _) => normal.Y > 0.4f ? carver.Tint(carver.Pick<string>(fields), 0.05f) : carver.Tint("8A6B45"));
    }

    static SceneObject Clouds()
    {
        var carver = new Carver(9);
        var ring = new Vista("Clouds", 0.62f, (-2, 1));
        for (float to = 0; to < 360; to += carver.Between(16f, 34f))
        {
            float width = carver.Between(110f, 240f);
            // Four flattened balls stand 0.24 of the width apart, less than the least size of any,
            // so they merge into one bank. The cut is level, at 0.03 of the width: 6 m for a cloud
            // of 200.
            var cloud = Shape.Join(Enumerable.Range(0, 4).Select(i =>
                carver.Ball(width * carver.Between(0.3f, 0.5f), width * carver.Between(0.1f, 0.18f), width * 0.3f, 0, 0.1f).Move((i - 1.5f) * width * 0.24f, carver.Between(-4f, 4f), 0)));
            ring.Put(cloud.Trim(new(0, width * 0.03f, 0), -Vector3.UnitY).Paint(Cloud).Glow(0.55f), to, 1100, carver.Between(5f, 17f));
        }
        return ring.Make(1, 0.003f, 0.12f);
    }
}
