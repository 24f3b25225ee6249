/*
 * Builds one tile of road as a SceneObject through chained calls that end with Make. Floor and
 * RoadEast note a rectangle to step on in _floors and add its look, which Laid joins from a deck
 * and curbs, to the shared _body. Brink and Add put more into that body, while Block keeps
 * obstacles apart, because Make turns each into a child object of its own. Make cuts the body off
 * at the water, turns body, obstacles and outlines by the same quarters and attaches the regions.
 * Shapes are in metres, outlines stay in tenths.
 */
namespace Content;

/// <summary>
/// One model of the classic road in the making: floors in tenths of a metre, with north ahead. Stone, planks or rock carry
/// them above the river.
/// </summary>
sealed class ClassicGround(string ground, int seed)
{
    /// <summary>Half the width of each kind of road, and how much farther than it looks it can be stepped on.</summary>
    static readonly Dictionary<string, (float Half, float Height)> _kinds = new()
    {
        ["plank"] = (9, -15),
        ["sanctor"] = (11, 0),
        ["cliff"] = (9, 15),
    };
    /// <summary>
    /// Reach and WaterHeight are in tenths of a metre, and Metre turns tenths into metres.
    /// WaterHeight has to agree with ClassicJungle.Water, -3.6 m: the supports here are built down
    /// to the one, and Make trims the body by the other.
    /// </summary>
    const float Reach = 1,
        WaterHeight = -36,
        Metre = 0.1f;

    static readonly Color _stone = Color.Hex("A08462"),
        _darkStone = Color.Hex("5A4A48"),
        _moss = Color.Hex("6E7A38"),
        _darkMoss = Color.Hex("4A5230"),
        _wood = Color.Hex("8A5A34"),
        _darkWood = Color.Hex("4E3226"),
        _rock = Color.Hex("7A5E54"),
        _grass = Color.Hex("6A8A3A"),
        _lightGrass = Color.Hex("8CA84A"),
        _earth = Color.Hex("8E6E46"),
        _rope = Color.Hex("C8A468");

    /// <summary>
    /// Rectangles before the quarter turns of Make. Left and Right lie along x, From and To along
    /// z, for the arm to the east too; LeadsAside makes Make widen that arm along z instead of x.
    /// </summary>
    readonly List<(float Left, float Right, float From, float To, bool LeadsAside)> _floors = [];
    /// <summary>
    /// Outline is in tenths, Body in metres with the floor at 0 until Make raises it. Height is
    /// handed to the region just as it was given.
    /// </summary>
    readonly List<(ZP1_Obstacle Obstacle, float Height, Vector2[] Outline, Shape Body)> _obstacles = [];
    Shape _body = Shape.Join();

    public Carver Carver { get; } = new(seed) { Unevenness = 0.06f };
    /// <summary>
    /// An unknown kind of road throws here, at construction, so the default branch in Laid stands
    /// for sanctor and the one in Curb for cliff.
    /// </summary>
    public float Half { get; } = _kinds[ground].Half;
    public float Height { get; } = _kinds[ground].Height;

    /// <summary>Lays a floor between two sides, from south to north; curbs stand along the sides that are named.</summary>
    public ClassicGround Floor(float left, float right, float from, float to, string curbs = "WE")
    {
        _floors.Add((left, right, from, to, false));
        return Add(Laid(left, right, from, to, curbs));
    }

    /// <summary>Straight road between two places.</summary>
    public ClassicGround Road(float from = -30, float to = 30) => Floor(-Half, Half, from, to);

    /// <summary>The road that leads off to the east: built like any other, or the curbs at both ends of its stones would darken them.</summary>
    public ClassicGround RoadEast()
    {
        // The rectangle is noted where the arm ends up, but the stones are laid northward and then
        // turned by 90 degrees. Both must cover the same place: for sanctor, z 11 to 30 in the
        // stones becomes x 11 to 30 in the rectangle.
        _floors.Add((Half, 30, -Half, Half, true));
        return Add(Laid(-Half, Half, Half, 30, "WE").Turn(90));
    }

    Shape Laid(float left, float right, float from, float to, string curbs)
    {
        // An empty curbs string also leaves the planks without tall posts. W stands for the left
        // side, any other letter for the right one.
        var deck = ground switch
        {
            "plank" => Planks(left, right, from, to, hasRail: curbs != ""),
            "cliff" => Cliff(left, right, from, to),
            _ => Paving(left, right, from, to),
        };
        // The eye is always above the road.
        return Shape.Join(curbs.Select(side => Curb(side == 'W' ? left : right, from, to)).Prepend(deck)).Without(-Vector3.UnitY);
    }

    /// <summary>Painted stones across the way, where the floor or a part of it ends.</summary>
    /// <param name="turn">Degrees about the middle of the tile, for another way than north.</param>
    public ClassicGround Brink(float at, float left, float right, float turn = 0)
    {
        var row = Danger.Row(Carver, (right - left) * Metre, 0.32f);
        // Only the upper edges of the stones rise above the floor.
        foreach (var sunk in (Vector3[])[-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
            row = row.Without(sunk);
        // Moved first and turned after, so the turn swings the row about the middle of the tile:
        // at 20 with a turn of 90 it lies 2 m to the east instead of the north.
        return Add(row.Move((left + right) / 2 * Metre, 0, at * Metre).Turn(turn));
    }

    public ClassicGround Brink(float at) => Brink(at, -Half, Half);

    /// <summary>Adds a body in metres, with the floor at height 0.</summary>
    public ClassicGround Add(Shape shape)
    {
        // This one shift brings a body built around floor height 0 to the road's own height, 1.5 m
        // down for planks. Supports that reach the river must therefore subtract Height from the
        // water's height, as Planks and Cliff do.
        _body += shape.Move(0, Height * Metre, 0);
        return this;
    }

    /// <summary>Puts something in the way, between two sides, that must be cleared, ducked under or both.</summary>
    public ClassicGround Block(Shape body, float left, float right, float height, bool jump, bool slide, bool kills)
    {
        const float z = 1.5f;
        // Unlike Add, this leaves the body unraised until Make. The component created here is the
        // very one that Make attaches, not a copy. Its outline is 3 tenths deep, about the middle
        // of the tile.
        _obstacles.Add(
            (
                new()
                {
                    MustJumpOver = jump,
                    MustSlideUnder = slide,
                    DoesKill = kills,
                },
                height,
                [new(left, -z), new(left, z), new(right, z), new(right, -z)],
                body
            )
        );
        return this;
    }

    /// <summary>The ground reaches farther than it looks only across the way: gaps begin where they seem to.</summary>
    public SceneObject Make(string name, int quarters)
    {
        // Trimmed only now that Add has raised the parts, since AboveWater cuts at a fixed height.
        // Pass 0 or more quarters: Turned counts up from 0, so a negative number would turn the
        // shape but not its outlines.
        var model = ClassicJungle.AboveWater(_body).Turn(90 * quarters).ToModel(name);
        foreach (var (left, right, from, to, leadsAside) in _floors)
        {
            // A gap begins where it seems to.
            var (x, z) = leadsAside ? (0f, Reach) : (Reach, 0f);
            // A sanctor road from -30 to 30 gets x -12 to 12 and keeps its z; its arm to the east
            // keeps x 11 to 30 and gets z -12 to 12.
            Vector2[] outline = [new(left - x, from - z), new(left - x, to + z), new(right + x, to + z), new(right + x, from - z)];
            model.Add(new ZP1_Region2D { Points = [.. outline.Select(p => Turned(p, quarters))] });
        }
        foreach (var (obstacle, height, outline, body) in _obstacles)
        {
            var thing = body.Move(0, Height * Metre, 0).Turn(90 * quarters).ToModel("Obstacle");
            if (obstacle is { MustSlideUnder: true, MustJumpOver: false })
                thing.Get<MeshRenderer>()!.SharedMaterial = Materials.MeltingNear;
            thing.Add(obstacle);
            thing.Add(new ZP1_Region2D { Height = height, Points = [.. outline.Select(p => Turned(p, quarters))] });
            // Body and outline are already in the tile's own coordinates, so the child has to keep
            // its local place under the model.
            thing.SetParent(model, keepWorld: false);
        }
        return model;
    }

    /// <summary>
    /// Each pass is a quarter from north to east: (0, 30) becomes (30, 0), then (0, -30). It must
    /// turn the same way as Shape.Turn(90), or outlines and stones would part.
    /// </summary>
    static Vector2 Turned(Vector2 point, int quarters)
    {
        for (int i = 0; i < quarters; i++)
            point = new(point.Y, -point.X);
        return point;
    }

    Shape Paving(float left, float right, float from, float to)
    {
        const float stone = 15;
        var parts = new List<Shape>();
        // Rows are stretched to fill the floor exactly: 60 tenths give 4 rows of 1.5 m, the 19 of
        // the arm to the east one row of 1.9 m. A very short floor still gets one.
        int rows = Math.Max(1, (int)MathF.Round((to - from) / stone));
        float depth = (to - from) / rows * Metre,
            width = (right - left) * Metre;
        for (int row = 0; row < rows; row++)
        {
            // No joint runs on from row to row.
            float[] joints =
                width < 1.5f ? [0, 1]
                : Carver.Chance(0.35f) ? [0, Carver.Between(0.26f, 0.36f), Carver.Between(0.62f, 0.72f), 1]
                : [0, row % 2 == 0 ? Carver.Between(0.34f, 0.46f) : Carver.Between(0.54f, 0.66f), 1];
            // Joints are shares of the width, and each neighbouring pair bounds a stone: [0, 0.4,
            // 1] on 2.2 m gives 0.88 and 1.32 m, less 3 cm for the gap.
            for (int i = 1; i < joints.Length; i++)
            {
                float wide = (joints[i] - joints[i - 1]) * width;
                var slab = Carver.Slab(wide - 0.03f, 0.4f, depth - 0.03f, 0.05f).Paint(Carver.Tint(_stone, 0.13f));
                slab = Wear.Age(slab, wide, depth, seed * 97 + Masonry.NumberOf(from, row, i), Wear.Maze);
                if (Carver.Chance(0.3f))
                    slab += MossOn(wide, depth);
                // The slab is 0.4 high, so this drop leaves its top between 4 cm under the floor
                // and level with it. Moss was joined before and moves along.
                parts.Add(
                    slab.Move(
                        left * Metre + (joints[i] + joints[i - 1]) / 2 * width,
                        Carver.Between(-0.44f, -0.4f),
                        from * Metre + (row + 0.5f) * depth
                    )
                );
            }
        }
        float x = (left + right) / 2 * Metre,
            z = (from + to) / 2 * Metre;
        // This core fills -1 to -0.4 and closes the joints from below, so the river does not show
        // through them. The pillar ends inside it, at -0.9.
        parts.Add(Carver.Block(width * 0.94f, 0.6f, (to - from) * Metre, 0.05f).Paint(_darkStone).PaintTop(_darkMoss).Move(x, -1, z));
        // The pillar's foot stands in the river.
        parts.Add(
            Carver
                .Prism(5, (right - left) * Metre * 0.42f, -(WaterHeight * Metre) - 0.9f, (right - left) * Metre * 0.34f)
                .Paint(_darkStone, Color.Hex("7A6656"))
                .Move(x, WaterHeight * Metre, z)
        );
        parts.Add(ClassicJungle.Ripples(Carver, width * 0.46f).Move(x, 0, z));
        return Shape.Join(parts);
    }

    /// <summary>Moss that covers one corner of a stone.</summary>
    Shape MossOn(float width, float depth)
    {
        const float height = 0.406f;
        float x = width / 2 - 0.06f,
            z = depth / 2 - 0.06f,
            across = Carver.Between(0.4f, 1.1f) * width,
            along = Carver.Between(0.3f, 0.7f) * depth;
        // The patch lies 6 mm above the slab's top, so the two faces do not share a plane. across
        // may reach 1.1 of the width, so Min holds the last point on the stone.
        var patch = Shape.Of([
            [
                new(-x, height, -z),
                new(-x, height, along - z),
                new(-x + across * 0.3f, height, along * 0.8f - z),
                new(-x + across * 0.5f, height, along * 0.4f - z),
                new(-x + across * 0.85f, height, along * 0.3f - z),
                new(-x + MathF.Min(across, 2 * x), height, -z),
            ],
        ]);
        return patch.Paint(Carver.Tint(_moss, 0.1f)).Turn(Carver.Chance(0.5f) ? 180 : 0);
    }

    Shape Planks(float left, float right, float from, float to, bool hasRail)
    {
        const float plank = 6;
        var parts = new List<Shape>();
        // Cut off, not rounded, so that planks grow wider rather than narrower than 6: the 21
        // tenths of the arm to the east give 3 planks of 7.
        int count = Math.Max(1, (int)((to - from) / plank));
        float depth = (to - from) / count;
        for (int i = 0; i < count; i++)
            parts.Add(
                Carver
                    .Slab((right - left + Carver.Between(-1.5f, 1.5f)) * Metre, 0.12f, depth * Metre - 0.05f, 0.02f)
                    .Turn(Carver.Between(-2f, 2f))
                    .Paint(Carver.Tint(_wood, 0.12f))
                    .Move((left + right) / 2 * Metre, -0.13f, (from + (i + 0.5f) * depth) * Metre)
            );
        // Where roads meet, posts that rose above the planks would stand in the way.
        float bottom = WaterHeight * Metre - Height * Metre,
            top = hasRail ? 0.7f : -0.1f;
        // Each side gets a beam whose top reaches 1 cm into the planks, and one post at half the
        // length. With the river 2.1 m below the floor, a post is 2.8 m long with a rail and 2 m
        // without.
        foreach (float x in (float[])[left + 1.5f, right - 1.5f])
        {
            parts.Add(
                Carver.Block(0.14f, 0.16f, (to - from) * Metre, 0.02f).Paint(_darkWood).Move(x * Metre, -0.28f, (from + to) / 2 * Metre)
            );
            parts.Add(Carver.Prism(5, 0.11f, top - bottom, 0.09f).Paint(_darkWood).Move(x * Metre, bottom, (from + to) / 2 * Metre));
        }
        return Shape.Join(parts);
    }

    Shape Cliff(float left, float right, float from, float to)
    {
        var parts = new List<Shape>();
        float width = (right - left) * Metre,
            x = (left + right) / 2 * Metre,
            bottom = (WaterHeight - Height) * Metre;
        const float top = -0.25f;
        int count = Math.Max(1, (int)MathF.Round((to - from) / 20));
        float depth = (to - from) / count * Metre;
        for (int i = 0; i < count; i++)
        {
            float z = from * Metre + (i + 0.5f) * depth;
            parts.Add(Carver.Slab(width, 0.3f, depth + 0.01f, 0.05f).Paint(Carver.Tint(_grass, 0.08f)).Move(x, -0.3f, z));
            parts.Add(Trodden(width, depth).Move(x, 0, z));
            // Layers of rock, each of another width and darker the nearer it is to the river.
            for (float low = bottom, high; low < top; low = high)
            {
                // A rest thinner than 0.6 joins this layer, which also ends the loop: from -2.2 a
                // draw of 1.5 gives -0.7, only 0.45 below the top, so the layer runs on to -0.25.
                high = low + Carver.Between(1.1f, 1.8f);
                if (top - high < 0.6f)
                    high = top;
                var color = Carver.Tint(Color.Lerp(_darkStone, _rock, 1.15f * (high - bottom) / (top - bottom)), 0.1f);
                parts.Add(
                    Carver
                        .Weather(
                            Carver.Slab(width * Carver.Between(1.04f, 1.24f), high - low, depth * 1.04f, 0.16f),
                            new(0.08f, 0.04f, 0.05f)
                        )
                        .Paint((_, normal, _) => color * (normal.Y > 0.7f ? 1.12f : Carver.Between(0.94f, 1.06f)))
                        .Move(x, low, z)
                );
            }
        }
        return Shape.Join(parts);
    }

    /// <summary>A worn way: bare earth with old stones in the middle, flowers beside it.</summary>
    Shape Trodden(float width, float depth)
    {
        const int sides = 8;
        float middle = Carver.Between(-0.1f, 0.1f) * width;
        // Eight points on an uneven oval, just above the grass. None reaches past 0.49 of the
        // depth, so the patches of neighbouring pieces do not meet.
        var earth = Shape.Of([
            [
                .. Enumerable
                    .Range(0, sides)
                    .Select(i => i * MathF.Tau / sides)
                    .Select(turn => new Vector3(
                        middle + MathF.Sin(turn) * width * Carver.Between(0.17f, 0.3f),
                        0.006f,
                        MathF.Cos(turn) * depth * Carver.Between(0.4f, 0.49f)
                    )),
            ],
        ]);
        var parts = new List<Shape> { earth.Paint(Carver.Tint(_earth, 0.08f)) };
        for (int i = 0; i < 2; i++)
            parts.Add(
                Carver
                    .Prism(6, Carver.Between(0.2f, 0.32f), 0.05f, 0.17f)
                    .Turn(Carver.Between(0f, 360))
                    .Paint(Carver.Tint(_stone, 0.12f))
                    .Move(middle + Carver.Between(-0.14f, 0.14f) * width, 0, (i - 0.5f + Carver.Between(-0.12f, 0.12f)) * depth * 0.5f)
            );
        foreach (int side in (int[])[-1, 1])
            parts.Add(Tuft().Move(side * width * Carver.Between(0.34f, 0.42f), 0, Carver.Between(-0.4f, 0.4f) * depth));
        return Shape.Join(parts);
    }

    /// <summary>Some grass, and one blossom in it.</summary>
    Shape Tuft()
    {
        var blades = Enumerable
            .Range(0, 4)
            .Select(_ => Carver.Between(0f, MathF.Tau))
            .Select(turn =>
            {
                // half lies square to way, so a blade is a triangle 10 cm wide at its foot that
                // leans outward to its tip.
                Vector3 way = new(MathF.Sin(turn), 0, MathF.Cos(turn)),
                    half = new Vector3(way.Z, 0, -way.X) * 0.05f;
                return (Vector3[])[way * 0.03f - half, way * 0.2f + new Vector3(0, Carver.Between(0.16f, 0.3f), 0), way * 0.03f + half];
            });
        var grass = Shape.Of(blades);
        var blossom = Carver.Prism(5, 0.05f, 0.06f, 0.09f).Paint(Carver.Chance(0.5f) ? "FFD86A" : "FF9AC0").Glow(0.3f);
        return (grass + grass.Flip()).Paint(Carver.Tint(_lightGrass, 0.1f)) + blossom.Move(0, Carver.Between(0.16f, 0.24f), 0);
    }

    Shape Curb(float place, float from, float to)
    {
        var parts = new List<Shape>();
        // Curbs follow the 15 tenths of the paving's rows, rail posts stand 30 apart: a road of 60
        // gets 4 stones or 2 posts a side.
        int count = Math.Max(1, (int)MathF.Round((to - from) / (ground == "plank" ? 30 : 15)));
        float span = (to - from) / count * Metre;
        for (int i = 0; i < count; i++)
        {
            var stone = ground switch
            {
                "sanctor" => Wall(span, hasPost: i % 2 == 1),
                "plank" => Carver.Prism(5, 0.07f, 0.75f, 0.06f).Paint(_darkWood)
                    + Carver.Block(0.05f, 0.05f, span, 0).Paint(_rope).Move(0, 0.6f, 0),
                _ => Carver.Chance(0.6f)
                    ? Carver.Rock(0.34f, 0.3f, 0.4f, 6).Paint(Carver.Tint(_rock, 0.1f))
                    : Carver.Leaves(0.5f, 0.3f, 0.5f, 2, _moss, _grass),
            };
            parts.Add(stone.Move(place * Metre, -0.04f, from * Metre + (i + 0.5f) * span));
        }
        return Shape.Join(parts);
    }

    /// <summary>One stone of the low wall beside the paving; some have lost a corner. Every other one stands beside a post.</summary>
    Shape Wall(float length, bool hasPost)
    {
        float height = Carver.Between(0.26f, 0.4f);
        var stone = Carver
            .Slab(0.3f, height, length * 0.97f, 0.05f)
            .Paint(Carver.Tint(_stone * 0.86f, 0.12f))
            .PaintTop(Carver.Chance(0.4f) ? _moss : _stone);
        if (Carver.Chance(0.3f))
        {
            // The plane passes through a point near the chosen end, and its normal points up and
            // out there, so the cut takes that end's upper corner.
            int end = Carver.Pick(-1, 1);
            stone = stone.Cut(new(0, height * 0.55f, end * length * 0.46f), Vector3.Normalize(new(0, 1, end * Carver.Between(0.5f, 1.2f))));
        }
        if (!hasPost)
            return stone;
        var post =
            Carver.Block(0.34f, 0.46f, 0.34f, 0).Without(Vector3.UnitY).Paint(Carver.Tint(_stone * 0.8f, 0.1f))
            + Carver.Slab(0.42f, 0.12f, 0.42f, 0.05f).Move(0, 0.44f, 0).Paint(Carver.Tint(_stone, 0.1f));
        // The post covers the joint with the stone before. Curb asks for it at odd numbers, so no
        // post stands at the outer ends of a row.
        return stone + post.Move(0, 0, -length / 2);
    }
}
