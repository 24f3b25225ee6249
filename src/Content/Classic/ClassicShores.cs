/*
 * Builds sixteen strips of river bank for the classic road and hands each out twice, once as made
 * and once turned by 90 degrees. A table of functions puts each strip together from trees of
 * ClassicJungle and from the small makers below, which take a side (-1 or 1) and a place along the
 * road and add random offsets from the carver they are given. Heights are metres from about the
 * level of the road, with the river more than three metres lower.
 */
namespace Content;

/// <summary>What grows on both sides of one classic tile, for a road that leads north. Nothing dense stands between the knees of the runner and the eye of the camera.</summary>
static class ClassicShores
{
    /// <summary>Metres from the middle of the road: its edge, and where trees can stand.</summary>
    const float Edge = 1.75f,
        Far = 2.55f;

    static readonly Color _dark = Color.Hex("1E4638"),
        _light = Color.Hex("5E8A3C"),
        _gold = Color.Hex("B08A34"),
        _reed = Color.Hex("7E9A48"),
        _wet = Color.Hex("6A5A5C"),
        _stone = Color.Hex("A88C70");

    /// <summary>
    /// Four shores for each kind of stretch: under broad trees, among palms, between rocks, and open water. The first and third of each have trees.
    /// </summary>
    public static IEnumerable<(string Name, SceneObject Model)> All()
    {
        // The place in this table becomes the number in the name, and four entries in a row are
        // one kind of stretch: 4 to 7 are the palms, with trees in 4 and 6. An entry put in the
        // middle would shift the names and carver numbers of those after it. Trees are scaled in x
        // and z alone, so they get slimmer but keep their height, and before the move, so that Far
        // stays a true distance.
        Func<Carver, Shape>[] kinds =
        [
            c => ClassicJungle.Tree(c, 10.4f, _light).Scale(0.8f, 1, 0.8f).Move(-Far, 0, 0.6f) + Thicket(c, 1, -1.2f) + Reeds(c, 1, 1.6f),
            c => Thicket(c, -1, -0.4f) + Thicket(c, -1, 1.8f) + Fern(c, 1, -1.4f) + Fern(c, 1, 0.8f),
            c =>
                ClassicJungle.Tree(c, 10.6f, _gold).Scale(0.72f, 1, 0.72f).Move(Far, 0, 1.2f)
                + Fern(c, 1, -1.2f)
                + Thicket(c, -1, -1.6f)
                + Thicket(c, -1, 0.5f),
            c => Thicket(c, 1, 1) + Fern(c, -1, -0.6f) + Reeds(c, 1, -1.7f),
            c => ClassicJungle.Palm(c, 9.4f, _gold).Move(Far, 0, -0.8f) + Reeds(c, -1, -1.5f) + Thicket(c, -1, 1.2f),
            c => Reeds(c, -1, 0.3f) + Reeds(c, -1, 1.9f) + Fern(c, 1, -0.3f),
            c =>
                ClassicJungle.Palm(c, 9.8f, _light).Move(-Far, 0, 1.4f)
                + ClassicJungle.Palm(c, 10.6f, _gold).Move(Far, 0, -1.6f)
                + Reeds(c, 1, 1),
            c => Fern(c, -1, -1.5f) + Fern(c, -1, 1.3f) + Reeds(c, 1, 0.6f),
            c => ClassicJungle.Snag(c, 9.6f).Scale(0.65f, 1, 0.65f).Move(Far + 0.3f, 0, 0) + Stones(c, -1, 1) + Stones(c, 1, -2),
            c => Stones(c, -1, -1) + Stones(c, 1, 0.6f) + Stones(c, 1, 2),
            c =>
                ClassicJungle.Umbrella(c, 11.4f, _light).Scale(0.7f, 1, 0.7f).Move(-Far, 0, -0.6f) + Stones(c, 1, -0.4f) + Fern(c, 1, 1.6f),
            c => Stones(c, 1, -1.5f) + Thicket(c, -1, 0.9f),
            c => ClassicJungle.Bamboo(c, 8.4f, _light).Scale(0.8f, 1, 0.8f).Move(Far + 0.2f, 0, 0.9f) + Lilies(c, -1, 0),
            c => Lilies(c, -1, -0.9f) + Lilies(c, 1, 1),
            c =>
                ClassicJungle.Bamboo(c, 9.2f, _gold).Scale(0.8f, 1, 0.8f).Move(-Far - 0.2f, 0, -1.3f)
                + Lilies(c, 1, -0.8f)
                + Reeds(c, -1, 1.4f),
            c => Lilies(c, 1, 0.2f) + Reeds(c, -1, -1.2f),
        ];
        for (int i = 0; i < kinds.Length; i++)
        {
            // Each entry has a carver of its own, numbered from 70, so one more draw in one strip
            // does not shift the draws of the next. Both directions come from this one shape.
            var shape = ClassicJungle.AboveWater(kinds[i](new(i + 70)));
            yield return ("Shores/Vert" + i, shape.ToModel("shore" + i, 2));
            yield return ("Shores/Horz" + i, shape.Turn(90).ToModel("shore" + i, 2));
        }
    }

    /// <summary>Long fronds that bow from a boulder over the water.</summary>
    static Shape Fern(Carver carver, int side, float along)
    {
        const int count = 8;
        // Only x and z of foot count in the end, as fronds and boulder each get their own height
        // below. The boulder is 2.4 high and starts at -3.9, so it ends near -1.5, and the roots
        // at -1.62 sit a little inside it.
        Vector3 foot = new(side * (Edge + carver.Between(0.3f, 0.7f)), -1.5f, along);
        float first = carver.Between(0f, 1);
        var fronds = Enumerable
            .Range(0, count)
            .Select(i => (first + i) * MathF.Tau / count)
            .Select(turn =>
            {
                float reach = carver.Between(0.8f, 1.15f);
                // A frond is a kite: root, two corners at the bend, tip. The bend is 0.7 to 1 high
                // and the tip only 0.25, which makes the bow. aside is way turned by a right angle
                // on the ground, so the kite is 2 x 0.17 = 0.34 wide.
                Vector3 way = new(MathF.Sin(turn), 0, MathF.Cos(turn)),
                    aside = new Vector3(way.Z, 0, -way.X) * 0.17f,
                    bend = way * reach * 0.55f + new Vector3(0, carver.Between(0.7f, 1), 0),
                    tip = way * reach + new Vector3(0, 0.25f, 0);
                var frond = Shape.Of([
                    [default, bend - aside, tip, bend + aside],
                ]);
                // The flipped copy shows the frond from its other side. Sway grows with the height
                // over the root, so it has to come before the move to the boulder, or the root
                // would not be at 0 and would not keep still.
                return (frond + frond.Flip())
                    .Paint(carver.Tint(Color.Lerp(_light, _reed, carver.Between(0f, 1)), 0.1f))
                    .Glow(0.18f)
                    .Sway(p => p.Y * 0.08f);
            });
        return Shape.Join(fronds).Move(foot with { Y = -1.62f }) + Boulder(carver).Move(foot with { Y = -3.9f });
    }

    /// <summary>Rounded rocks of all sizes, the largest with moss.</summary>
    static Shape Stones(Carver carver, int side, float along) =>
        Shape.Join(
            (((float Size, float Along)[])[(1.5f, 0), (0.95f, 1.05f), (0.6f, -0.95f)]).Select(stone =>
                carver
                    .Rock(stone.Size, stone.Size * 1.3f + 0.6f, stone.Size, 8)
                    .Turn(carver.Between(0f, 360))
                    .Paint(
                        (at, normal, _) =>
                            normal.Y > 0.7f && at.Y > 1
                                ? carver.Tint("66803C", 0.1f)
                                : carver.Tint(Color.Lerp(_wet, _stone, at.Y / 1.8f), 0.12f)
                    )
                    .Move(side * (Edge + 0.15f + stone.Size * 0.5f), -3.7f, along + stone.Along)
            )
        );

    /// <summary>Leaves on the water, with blossoms that shine.</summary>
    static Shape Lilies(Carver carver, int side, float along) =>
        Shape.Join(
            Enumerable
                .Range(0, 7)
                .Select(i =>
                {
                    // Seven leaves lie half a metre apart, from along - 1.5 to along + 1.5. Leaves
                    // 0, 3 and 6 carry a blossom, which moves by the same place and so stays on
                    // its leaf.
                    Vector3 place = new(side * (Edge + carver.Between(0f, 1.5f)), -3.28f, along + (i - 3) * 0.5f);
                    var leaf = ClassicJungle
                        .Pad(carver.Between(0.35f, 0.62f))
                        .Turn(carver.Between(0f, 360))
                        .Paint(carver.Tint("3E8A4E", 0.12f))
                        .Move(place);
                    return i % 3 != 0
                        ? leaf
                        : leaf
                            + carver
                                .Revolve(6, (0.1f, 0), (0.34f, 0.2f), (0.22f, 0.42f))
                                .Paint(carver.Pick("FF9AC0", "FFE08A", "C8A0FF"))
                                .Glow(0.7f)
                                .Move(place + new Vector3(0, 0.05f, 0));
                })
        );

    /// <summary>Bushes up to the height of the road.</summary>
    static Shape Thicket(Carver carver, int side, float along)
    {
        // Bush and boulder share this x, so that the bush stands on its rock, which ends near -3.7
        // + 2.4 = -1.3.
        float x = side * (Edge + carver.Between(0.2f, 0.6f));
        return carver.Leaves(1.3f, 1.5f, 1.6f, 4, _dark, carver.Chance(0.4f) ? _gold : _light).Move(x, -1.35f, along)
            + Boulder(carver).Move(x, -3.7f, along);
    }

    /// <summary>What bushes grow on: wet and dark in the river, pale above.</summary>
    static Shape Boulder(Carver carver) =>
        carver
            .Weather(carver.Revolve(5, (0.95f, 0), (0.72f, 1.2f), (0.5f, 2.4f)), new(0.1f, 0.12f, 0.1f))
            .Turn(carver.Between(0f, 72))
            .Paint((at, _, _) => carver.Tint(Color.Lerp(_wet, _stone, at.Y / 1.8f), 0.14f))
            .Glow(0.12f);

    /// <summary>Blades that stand in the water, with shining flowers between them.</summary>
    static Shape Reeds(Carver carver, int side, float along)
    {
        var blades = new List<Shape>();
        for (int i = 0; i < 9; i++)
        {
            // With the foot at -3.7, a blade of 1.8 to 3.3 ends between -1.9 and -0.4: out of the
            // water, but below the road. Half a circle is enough for turn, since a blade has two
            // equal sides.
            float high = carver.Between(1.8f, 3.3f),
                turn = carver.Between(0f, MathF.PI),
                lean = carver.Between(-0.35f, 0.35f);
            Vector3 foot = new(side * (Edge + carver.Between(0f, 0.9f)), -3.7f, along + carver.Between(-0.7f, 0.7f)),
                half = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn)) * 0.07f;
            Vector3[] blade = [foot - half, foot + half, foot + new Vector3(lean, high, lean * 0.5f)];
            // The second triangle lists the corners backwards and is the back of the blade. The
            // corners already hold their final place, so the sway must subtract the foot: 0 there,
            // 3.3 x 0.05 = 0.165 at the highest tip.
            blades.Add(
                Shape
                    .Of([blade, [blade[2], blade[1], blade[0]]])
                    .Paint(Color.Lerp(_dark, _reed, carver.Between(0.3f, 1f)))
                    .Sway(p => (p.Y - foot.Y) * 0.05f)
            );
        }
        var flower = carver
            .Revolve(5, (0.05f, 0), (0.17f, 0.14f), (0.04f, 0.26f))
            .Paint(carver.Chance(0.5f) ? "FF9AC0" : "8AF0DC")
            .Glow(0.8f);
        return Shape.Join(blades)
            + flower.Move(side * (Edge + 0.5f), -3.25f, along + 0.3f)
            + flower.Move(side * (Edge + 0.1f), -3.25f, along - 0.5f);
    }
}
