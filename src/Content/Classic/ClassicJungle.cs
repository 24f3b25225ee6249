/*
 * Builds the scenery that stands in the river, and helpers for water and plants that the road uses
 * too. All yields one named model after another; Thing trims each body at the water, makes a mesh
 * of it and lists the meshes as alternative shapes. The builders take a carver and a size, start
 * their feet below Water and mostly finish with Bank, which adds mud, ripples and floating leaves.
 * Heights of plants count from the water, while coordinates count from the road, so a top is at
 * Water + height.
 */
namespace Content;

/// <summary>What stands in the river beside the classic road. Its foot is under water; height 0 is that of the road.</summary>
static class ClassicJungle
{
    /// <summary>
    /// In metres, and the same level as the WaterHeight of ClassicGround, which is in tenths.
    /// Change both together, since AboveWater trims the road as well.
    /// </summary>
    const float Water = -3.6f;

    static readonly Color _bark = Color.Hex("5A3E34"),
        _dark = Color.Hex("1E4638"),
        _light = Color.Hex("5E8A3C"),
        _gold = Color.Hex("B08A34");
    static readonly Color _rock = Color.Hex("6A5658"),
        _paleRock = Color.Hex("9A8068"),
        _earth = Color.Hex("4A3E38");

    /// <summary>
    /// An iterator: nothing is built until the caller walks through it, and a second walk builds it
    /// all again.
    /// </summary>
    public static IEnumerable<(string Name, SceneObject Model)> All()
    {
        const SceneryType tree = SceneryType.kSceneryTypeTree;
        // Each shape has a carver with its own seed, so one can be altered without changing the
        // draws of the rest.
        yield return Thing("treeAlone", tree, Tree(new(11), 9.6f, _light), Umbrella(new(15), 10.4f, _light), Tree(new(16), 8.2f, _light));
        yield return Thing("treeAlone2", tree, Palm(new(12), 9, _light), Palms(new(17), _light), Bamboo(new(18), 7.6f, _light));
        yield return Thing("treeAlone3", tree, Tree(new(13), 11.4f, _gold), Umbrella(new(19), 8.6f, _gold), Snag(new(20), 8.8f));
        // Narrowed in x and z only. The foot is at about -3.9, so a scale of 0.8 in height as well
        // would lift it to about -3.1, out of the water.
        yield return Thing(
            "treeAlone4",
            tree,
            Palm(new(14), 7.2f, _gold).Scale(0.8f, 1, 0.8f),
            Bamboo(new(51), 6, _gold),
            Palms(new(52), _gold)
        );
        // The first of each kind has no number, so the names run rock, rock2, rock3. Sizes grow
        // with i: cliffs are 6.3, 8.1 and 9.9 m high. The offsets 20, 24, 30 and 34 keep the seeds
        // of the four builders apart.
        for (int i = 1; i <= 3; i++)
        {
            string number = i == 1 ? "" : i.ToString();
            yield return Thing(
                "rock" + number,
                SceneryType.kSceneryTypeRock,
                Rock(new(i + 20), 1.6f + i * 0.5f),
                Stack(new(i + 24), 1.1f + i * 0.3f)
            );
            yield return Thing(
                "cliff" + number,
                SceneryType.kSceneryTypeCliff,
                Cliff(new(i + 30), 4.5f + i * 1.8f),
                Needles(new(i + 34), 3.6f + i * 1.5f)
            );
        }
        // Two plants in one body, each made slimmer or moved aside so that they share one place
        // without growing through each other's trunks.
        yield return Thing(
            "overgrowthTrees",
            tree,
            Tree(new(41), 8.4f, _light).Scale(0.8f, 1, 0.8f).Move(-0.8f, 0, 0.5f)
                + Palm(new(42), 6.4f, _light).Scale(0.7f, 1, 0.7f).Move(0.7f, 0, -0.5f),
            Umbrella(new(43), 9.4f, _gold).Scale(0.8f, 1, 0.8f).Move(0.7f, 0, 0.4f) + Bamboo(new(44), 6, _light).Move(-1.3f, 0, -0.7f),
            Snag(new(45), 7.4f).Move(0.9f, 0, 0) + Palm(new(46), 8, _gold).Scale(0.7f, 1, 0.7f).Move(-0.6f, 0, 0.3f)
        );
        // Idol and Bank share this carver and are built from left to right, so a change in what
        // Idol draws also changes the bank.
        var carver = new Carver(50);
        yield return Thing(
            "sanctorHead",
            SceneryType.kSceneryTypeSanctorHead,
            ClassicRoad.Idol(carver).Scale(2.1f).Turn(20, 0, 6).Move(0, Water - 0.5f, 0) + Bank(carver, 2.4f, _light)
        );
        yield return Thing(
            "groundPatchSanctor",
            SceneryType.kSceneryTypeGroundPatch,
            Patch(new(60)),
            Bank(new(61), 1.5f, _light) + Bank(new(62), 0.9f, _gold).Move(1.9f, 0, 1.2f)
        );
    }

    /// <summary>One thing with all its shapes, of which the game picks another one for each place.</summary>
    static (string, SceneObject) Thing(string name, SceneryType type, params Shape[] bodies)
    {
        // Each body is trimmed on its own before it becomes a mesh, so the builders may let roots
        // and feet end anywhere below the water.
        Mesh[] meshes = [.. bodies.Select((body, i) => AboveWater(body).ToMesh(name + i, 2))];
        var model = new SceneObject(name);
        // The first body is what the model shows to begin with, and it is listed among the Shapes
        // too. At least one body is needed, or this index throws.
        model.Add(new MeshRenderer { Mesh = meshes[0], SharedMaterial = Materials.Solid });
        model.Add(new ZP1_SceneryElement { Type = type, Shapes = [.. meshes] });
        return ("Trees/" + name, model);
    }

    /// <summary>A tree whose flat crowns lie one above the other.</summary>
    public static Shape Umbrella(Carver carver, float height, Color light)
    {
        const int crowns = 3;
        // The fork lies 3.2 below the wanted height, which leaves room for the crowns: the last
        // one starts 2.6 above the fork and is 0.8 high.
        Vector3 fork = new(carver.Between(-0.5f, 0.5f), Water + height - 3.2f, carver.Between(-0.4f, 0.4f));
        var wood = carver.Limb(new(0, Water - 0.3f, 0), fork, 0.42f, 0.24f, 6);
        var leaves = Shape.Join();
        float turn = carver.Between(0f, 6f);
        // Turning on by 1.7 to 2.5 radians, about 97 to 143 degrees, sends each crown to another
        // side than the one below.
        for (int i = 0; i < crowns; i++, turn += carver.Between(1.7f, 2.5f))
        {
            float wide = 1.9f - i * 0.3f;
            // Higher crowns sit closer to the trunk and are smaller: they stand 1.2, 0.75 and 0.3
            // out, with radii of 1.9, 1.6 and 1.3.
            var end = fork + new Vector3(MathF.Sin(turn) * (1.2f - i * 0.45f), 0.9f + i * 0.85f, MathF.Cos(turn) * (1.2f - i * 0.45f));
            wood += carver.Limb(fork, end, 0.16f, 0.08f, 4);
            leaves += carver
                .Weather(
                    carver.Revolve(8, (wide * 0.5f, -0.1f), (wide, 0.12f), (wide * 0.62f, 0.6f), (wide * 0.15f, 0.8f)),
                    new(0.18f, 0.06f, 0.18f)
                )
                .Paint((_, normal, _) => carver.Tint(Color.Lerp(_dark, light, 0.5f + 0.5f * normal.Y), 0.08f))
                .Sway(0.05f)
                .Move(end);
        }
        return wood.Paint((_, _, _) => carver.Tint(_bark, 0.1f)) + leaves + Bank(carver, 1.5f, light);
    }

    /// <summary>Two palms that have grown apart.</summary>
    static Shape Palms(Carver carver, Color light) =>
        Palm(carver, 8.4f, light).Scale(0.7f, 1, 0.7f).Move(-0.6f, 0, 0)
        + Palm(carver, 6.2f, light).Scale(0.7f, 1, 0.7f).Move(0.6f, 0, 0.4f);

    /// <summary>Canes that rise from one root and bend at the top.</summary>
    public static Shape Bamboo(Carver carver, float height, Color light)
    {
        var canes = new List<Shape>();
        for (int i = 0; i < 7; i++)
        {
            // 2.4 radians are about 137 degrees, so the seven canes spread around the root without
            // two of them standing in line.
            float turn = i * 2.4f,
                high = height * carver.Between(0.75f, 1.05f);
            Vector3 way = new(MathF.Sin(turn), 0, MathF.Cos(turn)),
                foot = way * carver.Between(0.1f, 0.45f) + new Vector3(0, Water - 0.2f, 0),
                top = foot + way * carver.Between(0.3f, 0.8f) + new Vector3(0, high, 0);
            // The middle point is pulled 0.15 back towards the root, so a cane rises steeply first
            // and bends outward near its top.
            canes.Add(
                carver
                    .Tube([foot, Vector3.Lerp(foot, top, 0.6f) - way * 0.15f, top], static t => 0.09f - 0.05f * t, 4)
                    .Paint(carver.Tint(Color.Lerp(_gold, light, carver.Between(0f, 1)), 0.1f))
            );
            canes.Add(carver.Leaves(1.1f, 0.7f, 1.1f, 2, _dark, light).Move(top - new Vector3(0, 0.4f, 0)));
        }
        return Shape.Join(canes) + Bank(carver, 0.9f, light);
    }

    /// <summary>An old tree without leaves; creepers and a few green tufts live on it.</summary>
    public static Shape Snag(Carver carver, float height)
    {
        float top = Water + height;
        // The head leans to the opposite side of the knee, which gives the trunk its bend.
        Vector3 knee = new(carver.Between(-0.5f, 0.5f), Water + height * 0.45f, 0.3f),
            head = new(-knee.X, top, -0.2f);
        var wood = carver.Limb(new(0, Water - 0.3f, 0), knee, 0.4f, 0.28f, 5) + carver.Limb(knee, head, 0.26f, 0.06f, 5);
        var green = Shape.Join();
        for (int i = 0; i < 4; i++)
        {
            float turn = i * 1.9f + carver.Between(0f, 0.8f);
            var from = Vector3.Lerp(knee, head, 0.15f + i * 0.2f);
            // Branches start higher and get shorter as i grows: from 0.15 to 0.75 of the upper
            // trunk, reaching 1.7 down to 0.95. Even ones carry a vine, odd ones a tuft.
            var end = from + new Vector3(MathF.Sin(turn) * (1.7f - i * 0.25f), 0.7f, MathF.Cos(turn) * (1.7f - i * 0.25f));
            wood += carver.Limb(from, end, 0.13f, 0.05f, 4);
            green += i % 2 == 0 ? Vine(carver, end, carver.Between(1.2f, 2.6f)) : carver.Leaves(1.1f, 0.6f, 1, 2, _dark, _light).Move(end);
        }
        return wood.Paint((_, _, _) => carver.Tint("8A7260", 0.1f)) + green + Bank(carver, 1.4f, _gold);
    }

    /// <summary>A tree on stilts, whose crowns hang over the road; vines fall from them.</summary>
    public static Shape Tree(Carver carver, float height, Color light)
    {
        float lean = carver.Between(-0.6f, 0.6f),
            top = Water + height;
        // One lean moves fork, head and arm together, so the limbs still meet whatever was drawn.
        Vector3 fork = new(lean * 0.4f, top - 2.6f, lean * 0.3f),
            head = new(lean, top - 0.6f, lean * 0.6f),
            arm = new(lean * 0.4f + 1.5f, top - 1.9f, -0.7f);
        // The trunk begins 1 m above the water, because the stilts carry it. They meet at Water +
        // 1.3, inside the trunk, so no gap shows.
        var trunk =
            carver.Limb(new(0, Water + 1, 0), fork, 0.36f, 0.24f, 5)
            + carver.Limb(fork, head, 0.22f, 0.12f, 4)
            + carver.Limb(fork, arm, 0.15f, 0.08f, 4);
        var stilts = Shape.Join(
            Enumerable
                .Range(0, 4)
                .Select(i => i * MathF.PI / 2 + 0.5f)
                .Select(a =>
                    carver.Limb(new(MathF.Cos(a) * 0.9f, Water - 0.3f, MathF.Sin(a) * 0.9f), new(0, Water + 1.3f, 0), 0.1f, 0.16f, 4)
                )
        );
        var crown =
            carver.Leaves(5, 1.9f, 4.6f, 6, _dark, light).Move(head - new Vector3(0, 0.5f, 0))
            + carver.Leaves(2.3f, 1, 2.2f, 3, _dark, light).Move(arm - new Vector3(0, 0.2f, 0));
        // The four vines start 1.6 to 1.7 m from the head, under the outer part of a crown that is
        // about 5 m wide.
        var vines = Shape.Join(
            Enumerable
                .Range(0, 4)
                .Select(i =>
                    Vine(carver, head + new Vector3(MathF.Cos(i * 1.7f) * 1.7f, 0, MathF.Sin(i * 1.7f) * 1.6f), carver.Between(1.4f, 3.2f))
                )
        );
        return (trunk + stilts).Paint((_, _, _) => carver.Tint(_bark, 0.1f)) + crown + vines + Bank(carver, 1.7f, light);
    }

    /// <summary>
    /// Built hanging from height 0, so the sway grows from nothing at the top to 0.16 at the end.
    /// The tuft below sways by the same 0.16 and stays on its vine. Both are moved last, since the
    /// sway is worked out from local heights.
    /// </summary>
    static Shape Vine(Carver carver, Vector3 from, float length) =>
        carver.Revolve(3, (0.035f, -length), (0.05f, 0)).Paint(_dark).Sway(p => -p.Y / length * 0.16f).Move(from)
        + carver.Ball(0.22f, 0.4f, 0.22f).Paint(_light).Sway(0.16f).Move(from - new Vector3(0, length + 0.2f, 0));

    /// <summary>A palm that leans over the water.</summary>
    public static Shape Palm(Carver carver, float height, Color light)
    {
        const int fronds = 9;
        float lean = carver.Between(0.7f, 1.3f),
            side = carver.Between(0f, 360f);
        // The trunk has made only half its lean at three quarters of its height, so it curves most
        // near the crown.
        Vector3[] line =
        [
            new(0, Water - 0.3f, 0),
            new(lean * 0.15f, Water + height * 0.4f, 0),
            new(lean * 0.5f, Water + height * 0.75f, 0),
            new(lean, Water + height, 0),
        ];
        var trunk = carver.Tube(line, share => 0.26f - 0.12f * share).Paint((_, _, _) => carver.Tint(_bark, 0.12f));
        var leaves = new List<Shape>();
        // Fronds stand 40 degrees apart, give or take 9, and rise by 0, 0.3 or 0.6 in turn, so the
        // crown has three tiers.
        for (int i = 0; i < fronds; i++)
        {
            float rise = i % 3 * 0.3f,
                reach = carver.Between(2.1f, 2.7f),
                half = 0.34f;
            Vector3 bend = new(0, 0.35f + rise, reach * 0.5f),
                tip = new(0, rise - 0.9f, reach);
            // Two halves that hang from the rib, as on a roof.
            var frond = Shape.Of([
                [default, bend, new(half, bend.Y - 0.28f, bend.Z)],
                [bend, tip, new(half, bend.Y - 0.28f, bend.Z)],
                [default, new(-half, bend.Y - 0.28f, bend.Z), bend],
                [bend, new(-half, bend.Y - 0.28f, bend.Z), tip],
            ]);
            // A frond points along z until the turn, so the sway has to be set first: it grows
            // with p.Z from the rib's root to its tip. The flipped copy shows the leaf from below.
            leaves.Add(
                (frond + frond.Flip())
                    .Paint((_, normal, _) => carver.Tint(Color.Lerp(_dark, light, 0.45f + 0.4f * normal.Y), 0.06f))
                    .Sway(p => p.Z / reach * 0.14f)
                    .Turn(i * 360f / fronds + carver.Between(-9f, 9f))
            );
        }
        var nuts = carver.Ball(0.5f, 0.34f, 0.5f).Paint("7A4A2A").Move(0, -0.25f, 0);
        // Trunk and crown turn together about the root, which stands at the middle, so the palm
        // leans to the drawn side without leaving its bank.
        return (trunk + (Shape.Join(leaves) + nuts).Move(line[^1])).Turn(side) + Bank(carver, 1.5f, light);
    }

    /// <summary>The river breaks on whatever stands in it.</summary>
    public static Shape Ripples(Carver carver, float radius)
    {
        const int sides = 9;
        const float height = Water + 0.3f;
        var rings = new List<Vector3[]>();
        // An inner ring of 0.12 and, 0.34 farther out, a thinner one. The random gaps are drawn
        // for the outer ring alone, because the first test already fails for the inner one.
        foreach (var (far, wide) in ((float, float)[])[(radius, 0.12f), (radius + 0.34f, 0.06f)])
            for (int i = 0; i < sides; i++)
            {
                // The outer ring is broken.
                if (far > radius && carver.Chance(0.4f))
                    continue;
                Vector3 from = Way(i),
                    to = Way(i + 1);
                rings.Add([from * far, from * (far + wide), to * (far + wide), to * far]);
            }
        return Shape.Of(rings).Paint("A8D8CC").Glow(0.4f).Sway(0.03f).Move(0, height, 0);

        // Corner 9 falls on corner 0 after a full turn, which closes the ring without a special
        // case.
        static Vector3 Way(int corner) => new(MathF.Sin(corner * MathF.Tau / sides), 0, MathF.Cos(corner * MathF.Tau / sides));
    }

    /// <summary>Cuts away what lies below the water, where nobody sees it.</summary>
    public static Shape AboveWater(Shape body) => body.Trim(new(0, Water - 0.05f, 0), -Vector3.UnitY);

    /// <summary>A leaf that lies on the water, with its notch.</summary>
    public static Shape Pad(float radius) =>
        Shape.Of([
            [
                default,
                .. Enumerable
                    .Range(0, 6)
                    .Select(i => i * 1.14f + 0.3f)
                    .Select(turn => new Vector3(MathF.Sin(turn), 0.05f, MathF.Cos(turn)) * radius),
            ],
        ]);

    /// <summary>Mud with green on it, and flowers around it on the water that begin to shine at dusk.</summary>
    public static Shape Bank(Carver carver, float size, Color light)
    {
        const float surface = 0.32f;
        // The mud's top comes to Water + 0.55, and the bushes start 0.2 lower so that they grow
        // out of it. Its green is made from _light whatever the caller passes; light colours the
        // bushes. The ripples lie just outside the mud's foot.
        var parts = new List<Shape>
        {
            carver
                .Prism(7, size, 0.75f, size * 0.6f)
                .Paint((_, normal, _) => normal.Y > 0.7f ? carver.Tint(_light * 0.8f, 0.1f) : carver.Tint(_earth, 0.1f))
                .Move(0, Water - 0.2f, 0),
            carver.Leaves(size, 0.9f, size * 0.8f, 3, _dark, light).Move(size * 0.5f, Water + 0.35f, -size * 0.2f),
            Ripples(carver, size * 1.02f),
        };
        for (int i = 0; i < 4; i++)
        {
            // At least 0.3 beyond the mud's radius, so the leaves float around the bank and not on
            // it.
            float turn = carver.Between(0f, MathF.Tau),
                away = size + carver.Between(0.3f, 1f),
                wide = carver.Between(0.28f, 0.46f);
            Vector3 place = new(MathF.Cos(turn) * away, Water + surface, MathF.Sin(turn) * away);
            // The rim of a pad covers 5.7 of the 6.28 radians, and this turn decides where the
            // notch points.
            parts.Add(Pad(wide).Turn(carver.Between(0f, 360)).Paint(carver.Tint("3E7A4A", 0.1f)).Move(place));
            // The first and third leaf carry a blossom, each in another colour, set at the same
            // place as the leaf.
            if (i % 2 == 0)
                parts.Add(
                    carver.Revolve(5, (0.06f, 0), (0.2f, 0.16f), (0.05f, 0.3f)).Paint(i == 0 ? "FF9AC0" : "8AF0DC").Glow(0.8f).Move(place)
                );
        }
        return Shape.Join(parts);
    }

    /// <summary>Weathered boulders that lean on one another, with moss and ferns on what looks up.</summary>
    static Shape Rock(Carver carver, float size)
    {
        // wide is a radius and high the height before leaning. The shape is leaned, then moved,
        // then painted, so moss follows the faces that look up where the boulder finally lies.
        Shape Boulder(float wide, float high, float lean, Vector3 place)
        {
            float shoulder = carver.Between(0.4f, 0.55f),
                strays = wide * 0.13f;
            var rough = carver.Revolve(7, (wide * 0.82f, 0), (wide, high * shoulder), (wide * 0.62f, high * 0.84f), (wide * 0.2f, high));
            var body = carver.Weather(rough, new(strays, strays * 0.8f, strays));
            return body.Turn(carver.Between(0f, 360f), lean, -lean * 0.6f)
                .Move(place)
                .Paint(
                    (at, normal, _) =>
                    {
                        // The paint sees the body after its move, so the foot has to be taken off
                        // again: up runs from about 0 at the foot to 1 at the top. Moss needs more
                        // than 0.5.
                        float up = (at.Y - place.Y) / high;
                        return normal.Y > 0.62f && up > 0.5f
                            ? carver.Tint("66803C", 0.12f)
                            : carver.Tint(Color.Lerp(_rock, _paleRock, up), 0.1f);
                    }
                );
        }
        // The three lean by 7, -9 and 6 degrees, and their feet are 0.4 under water, which hides
        // the edges that the leaning lifts.
        return Boulder(size * 0.72f, size * 1.7f, 7, new(-size * 0.15f, Water - 0.4f, 0))
            + Boulder(size * 0.5f, size * 1.05f, -9, new(size * 0.72f, Water - 0.4f, size * 0.25f))
            + Boulder(size * 0.4f, size * 0.7f, 6, new(-size * 0.75f, Water - 0.4f, size * 0.5f))
            + carver.Leaves(size * 0.55f, 0.6f, size * 0.5f, 3, _dark, _light).Move(size * 0.6f, Water + size * 0.55f, size * 0.2f)
            + Bank(carver, size * 0.7f, _gold);
    }

    static Shape Cliff(Carver carver, float height)
    {
        // Layers that step back, with grass on each ledge.
        var layers = new List<Shape>();
        float from = -0.2f,
            wide = 2;
        // Each layer sinks 6 percent into the next. The last is cut to what is left: for a height
        // of 6.3, at 5.5 it becomes 0.8 high, from goes to about 6.25, and the loop ends.
        while (from < height - 0.4f)
        {
            // at holds this layer's own start for the paint below. from is shared by all rounds
            // and moves on, so a lambda that captured it could see a later value.
            float high = MathF.Min(carver.Between(1.1f, 2.1f), height - from),
                at = from;
            layers.Add(
                carver
                    .Weather(carver.Revolve(7, (wide, 0), (wide * 1.04f, high * 0.7f), (wide * 0.86f, high)), new(0.16f, 0.07f, 0.16f))
                    .Turn(carver.Between(0f, 360))
                    .Paint(
                        (_, normal, _) =>
                            normal.Y > 0.6f
                                ? carver.Tint("66803C", 0.1f)
                                : carver.Tint(Color.Lerp(_rock, _paleRock, at / height * (0.6f + 0.4f * normal.Y)), 0.12f)
                    )
                    .Move(carver.Between(-0.14f, 0.14f), Water + from, carver.Between(-0.14f, 0.14f))
            );
            from += high * 0.94f;
            wide *= carver.Between(0.8f, 0.95f);
        }
        var pillar = Shape.Join(layers);
        // Three vines about 120 degrees apart hang from just below the top, where the wide crown
        // of leaves covers their beginnings.
        var vines = Shape.Join(
            Enumerable
                .Range(0, 3)
                .Select(i =>
                    Vine(
                        carver,
                        new(MathF.Cos(i * 2.1f) * 1.5f, Water + height - 0.3f, MathF.Sin(i * 2.1f) * 1.5f),
                        carver.Between(1.2f, 2.6f)
                    )
                )
        );
        return pillar
            + carver.Leaves(3.4f, 1.3f, 3.4f, 5, _dark, _light).Move(0, Water + height - 0.7f, 0)
            + vines
            + Bank(carver, 2, _light);
    }

    /// <summary>Flat boulders that the river has left one on the other.</summary>
    static Shape Stack(Carver carver, float size)
    {
        var stones = new List<Shape>();
        float at = Water - 0.3f,
            wide = size * 1.5f;
        for (int i = 0; i < 4; i++, wide *= carver.Between(0.66f, 0.84f))
        {
            // up is 0, 1/3, 2/3 and 1 for the four stones, so moss can lie on the upper two and
            // the rock gets paler from stone to stone.
            float high = wide * carver.Between(0.4f, 0.6f),
                up = i / 3f;
            stones.Add(
                carver
                    .Rock(wide * 1.7f, high, wide * 1.5f, 8)
                    .Turn(carver.Between(0f, 360), carver.Between(-5f, 5), carver.Between(-5f, 5))
                    .Paint(
                        (_, normal, _) =>
                            normal.Y > 0.75f && up > 0.5f
                                ? carver.Tint("66803C", 0.1f)
                                : carver.Tint(Color.Lerp(_rock, _paleRock, up), 0.1f)
                    )
                    .Move(carver.Between(-0.12f, 0.12f), at, carver.Between(-0.12f, 0.12f))
            );
            // Less than the full height, so a stone rests a little inside the one below and the
            // random tilt opens no gap.
            at += high * 0.92f;
        }
        return Shape.Join(stones) + Bank(carver, size, _light);
    }

    /// <summary>Two slender towers of rock, the lower one with a tree.</summary>
    static Shape Needles(Carver carver, float height)
    {
        // Painted before it is moved, unlike a boulder, so at.Y already counts from the needle's
        // foot and at.Y / high is the share of its height.
        Shape Needle(float high, float wide) =>
            carver
                .Weather(
                    carver.Revolve(
                        6,
                        (wide, 0),
                        (wide * 0.8f, high * 0.35f),
                        (wide * 0.86f, high * 0.6f),
                        (wide * 0.4f, high * 0.93f),
                        (wide * 0.1f, high)
                    ),
                    new(0.16f, 0.1f, 0.16f)
                )
                .Paint(
                    (at, normal, _) =>
                        normal.Y > 0.6f ? carver.Tint("66803C", 0.1f) : carver.Tint(Color.Lerp(_rock, _paleRock, at.Y / high), 0.12f)
                )
                .Move(0, Water - 0.2f, 0);
        // The leaves sit on the lower needle: for a height of 5.1 its tip is about 3.6 above the
        // water, and they start at about the same level and cover it.
        return Needle(height * 1.3f, 1.2f).Move(-0.8f, 0, 0.4f)
            + Needle(height * 0.75f, 1).Move(1, 0, -0.4f)
            + carver.Leaves(1.9f, 1, 1.7f, 4, _dark, _gold).Move(1, Water + height * 0.7f, -0.4f)
            + Bank(carver, 1.7f, _light);
    }

    /// <summary>
    /// The two leaning blocks start at Water + 0.3, a quarter of a metre below the top of the mud,
    /// so their tilted feet stay buried.
    /// </summary>
    static Shape Patch(Carver carver) =>
        Bank(carver, 2.3f, _gold)
        + carver.Block(0.5f, 1.9f, 0.5f, 0.06f).Turn(15, 0, 7).Paint("8E7660").Move(0.5f, Water + 0.3f, 0.2f)
        + carver.Block(0.6f, 1.1f, 0.6f, 0.06f).Turn(40, 0, -5).Paint("8E7660").Move(-0.9f, Water + 0.3f, -0.5f)
        + carver.Leaves(1.3f, 0.9f, 1.3f, 3, _dark, _gold).Move(-0.6f, Water + 0.4f, 0.7f);
}
