namespace Content;

/// <summary>
/// Carves solids with cut edges, each a little different; the same seed gives the same ones. A fresh solid stands on
/// the origin, closed all round: what touches or sinks into another solid costs nothing once baked.
/// </summary>
public sealed class Carver(int seed)
{
    readonly Random _chance = new(seed);

    /// <summary>How far corners stray, as a share of the smallest side.</summary>
    public float Unevenness = 0.05f;

    public float Between(float low, float high) => low + (high - low) * _chance.NextSingle();

    public int Between(int low, int high) => _chance.Next(low, high + 1);

    public bool Chance(float share) => _chance.NextSingle() < share;

    public T Pick<T>(params ReadOnlySpan<T> choices) => choices[_chance.Next(choices.Length)];

    /// <summary>The colour of one stone, plank or leaf among many of its kind.</summary>
    public Color Tint(Color color, float spread = 0.07f)
    {
        float light = 1 + Between(-spread, spread),
            warmth = Between(-spread, spread) * 0.3f;
        return new(color.R * (light + warmth), color.G * light, color.B * (light - warmth), color.A);
    }

    public Color Tint(string hex, float spread = 0.07f) => Tint(Color.Hex(hex), spread);

    // Blocks

    /// <summary>A block with all edges cut: 44 triangles.</summary>
    /// <param name="cut">Width of the cut edge; by default a share of the smallest side.</param>
    public Shape Block(float width, float height, float depth, float cut = -1)
    {
        var half = new Vector3(width, height, depth) / 2;
        if (cut < 0)
            cut = 0.12f * MathF.Min(width, MathF.Min(height, depth));
        // The point of a corner that lies on the face across one axis.
        Vector3 Point(Vector3 corner, int axis)
        {
            var inset = new Vector3(cut);
            inset[axis] = 0;
            return corner * (half - inset) + new Vector3(0, half.Y, 0);
        }
        Vector3 Sign(int axis, int side, int next, int third)
        {
            var sign = new Vector3();
            (sign[axis], sign[(axis + 1) % 3], sign[(axis + 2) % 3]) = (side, next, third);
            return sign;
        }
        var faces = new List<Vector3[]>(26);
        for (int axis = 0; axis < 3; axis++)
            foreach (int side in (int[])[-1, 1])
            {
                faces.Add([
                    Point(Sign(axis, side, -1, -1), axis),
                    Point(Sign(axis, side, 1, -1), axis),
                    Point(Sign(axis, side, 1, 1), axis),
                    Point(Sign(axis, side, -1, 1), axis),
                ]);
                foreach (int next in (int[])[-1, 1])
                {
                    Vector3 a = Sign(axis, side, next, -1),
                        b = Sign(axis, side, next, 1);
                    int other = (axis + 1) % 3;
                    if (cut > 0)
                        faces.Add([Point(a, axis), Point(a, other), Point(b, other), Point(b, axis)]);
                    if (cut > 0 && axis == 0)
                        foreach (var corner in (Vector3[])[a, b])
                            faces.Add([Point(corner, 0), Point(corner, 1), Point(corner, 2)]);
                }
            }
        return Uneven(Shape.Convex(faces));
    }

    /// <summary>A paving stone or plank, cut only along its upper edges: 20 triangles.</summary>
    public Shape Slab(float width, float height, float depth, float cut = -1)
    {
        if (cut < 0)
            cut = 0.25f * MathF.Min(width, MathF.Min(height, depth));
        Vector3[] Ring(float y, float inset)
        {
            float x = width / 2 - inset,
                z = depth / 2 - inset;
            return [new(-x, y, -z), new(-x, y, z), new(x, y, z), new(x, y, -z)];
        }
        return Uneven(Rings([Ring(0, 0), Ring(height - cut, 0), Ring(height, cut)]));
    }

    /// <summary>A convex rock with large flat faces; more cuts make it rounder.</summary>
    public Shape Rock(float width, float height, float depth, int cuts = 9)
    {
        var rock = Block(1, 1, 1, 0).Centre();
        for (int i = 0; i < cuts; i++)
        {
            // Spread evenly over the ball, then strayed, so that no side stays square.
            float y = 1 - 2 * (i + 0.5f) / cuts,
                flat = MathF.Sqrt(1 - y * y),
                turn = i * 2.399963f + Between(-0.4f, 0.4f);
            var way = Vector3.Normalize(new Vector3(flat * MathF.Cos(turn), y + Between(-0.2f, 0.2f), flat * MathF.Sin(turn)));
            rock = rock.Cut(way * Between(0.5f, 0.62f), way);
        }
        var (min, _) = rock.Bounds;
        return rock.Move(0, -min.Y, 0).Scale(width, height, depth);
    }

    // Round bodies

    /// <summary>A column, post, cone or drum; its upper edge is cut.</summary>
    public Shape Prism(int sides, float radius, float height, float topRadius = -1, float cut = -1)
    {
        if (topRadius < 0)
            topRadius = radius;
        if (cut < 0)
            cut = 0.15f * MathF.Min(topRadius, height);
        return cut > 0
            ? Revolve(sides, (radius, 0), (topRadius, height - cut), (topRadius - cut, height))
            : Revolve(sides, (radius, 0), (topRadius, height));
    }

    /// <summary>Turns an outline of radii and heights, from bottom to top, about the upright axis.</summary>
    public Shape Revolve(int sides, params ReadOnlySpan<(float Radius, float Height)> outline)
    {
        var rings = new List<Vector3[]>();
        foreach (var (radius, height) in outline)
        {
            // Half a step of turn lets an even count stand with a flat side forward.
            rings.Add([
                .. Enumerable
                    .Range(0, sides)
                    .Select(i => (i + 0.5f) / sides * MathF.Tau)
                    .Select(a => new Vector3(-MathF.Sin(a) * radius, height, MathF.Cos(a) * radius)),
            ]);
        }
        return Uneven(Rings(rings));
    }

    /// <summary>An arm, leg, branch or beam with rounded ends between two places.</summary>
    public Shape Limb(Vector3 from, Vector3 to, float startRadius, float endRadius, int sides = 6)
    {
        float length = (to - from).Length();
        var upright = Revolve(
            sides,
            (startRadius * 0.6f, -startRadius * 0.55f),
            (startRadius, 0),
            (endRadius, length),
            (endRadius * 0.6f, length + endRadius * 0.55f)
        );
        // Lay the upright axis along the way, with the flat side kept forward.
        var turn = Space.Look(
            Vector3.Cross(MathF.Abs((to - from).X) > 0.99f * length ? Vector3.UnitZ : Vector3.UnitX, to - from),
            to - from
        );
        return upright.Transform(Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(from));
    }

    /// <summary>A root, rope, horn or pipe along a line of points, as thick at each as the rule says (0 start, 1 end).</summary>
    public Shape Tube(IReadOnlyList<Vector3> line, Func<float, float> radius, int sides = 5)
    {
        var rings = new List<Vector3[]>();
        var side = Vector3.Zero;
        for (int i = 0; i < line.Count; i++)
        {
            var way = Vector3.Normalize(line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)]);
            if (i == 0)
                side = MathF.Abs(way.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY;
            // Carry the first side along, so that the tube does not twist.
            side = Vector3.Normalize(side - way * Vector3.Dot(side, way));
            var other = Vector3.Cross(way, side);
            float thick = radius(i / (line.Count - 1f));
            rings.Add([
                .. Enumerable
                    .Range(0, sides)
                    .Select(k => (k + 0.5f) / sides * MathF.Tau)
                    .Select(a => line[i] + (side * MathF.Cos(a) + other * MathF.Sin(a)) * thick),
            ]);
        }
        return Rings(rings);
    }

    /// <summary>A faceted ball, flattened or stretched: 20 triangles, four times as many with each finer step.</summary>
    public Shape Ball(float width, float height, float depth, int fineness = 0, float roughness = 0.12f)
    {
        var points = new Dictionary<Vector3, Vector3>();
        var shape = _ball;
        for (int i = 0; i < fineness; i++)
            shape = Finer(shape);
        return shape
            .Turn(Between(0, 360), Between(0, 360))
            .Bend(p =>
            {
                if (!points.TryGetValue(p, out var strayed))
                    points[p] = strayed = p * (1 + Between(-roughness, roughness));
                return (strayed + Vector3.UnitY) * new Vector3(width, height, depth) / 2;
            });
    }

    /// <summary>
    /// A crown of leaves: heaped faceted clumps that fill a flattened ball, dark below and light above, moving in the wind.
    /// </summary>
    public Shape Leaves(float width, float height, float depth, int clumps, Color low, Color high, int fineness = 0, float sway = 0.06f)
    {
        var heap = new List<Shape>();
        for (int i = 0; i < clumps; i++)
        {
            float turn = i * 2.399963f + Between(-0.3f, 0.3f),
                out_ = clumps == 1 ? 0 : 0.5f * MathF.Sqrt((i + 0.3f) / clumps);
            float size = clumps == 1 ? 1 : Between(0.85f, 1.15f) * MathF.Pow(clumps, -0.28f);
            float rise = clumps == 1 ? 0 : (1 - size) * (1 - out_ * 1.3f) * Between(0.5f, 1f);
            var place = new Vector3(MathF.Cos(turn) * out_ * (1.35f - size), rise, MathF.Sin(turn) * out_ * (1.35f - size));
            heap.Add(Ball(size * width, size * height, size * depth, fineness).Move(place * new Vector3(width, height, depth)));
        }
        var crown = Shape
            .Join(heap)
            .Paint((middle, normal, _) => Tint(Color.Lerp(low, high, 0.45f * middle.Y / height + 0.3f * (normal.Y + 1)), 0.05f));
        return crown.Sway(p => sway * (0.3f + 0.7f * Math.Clamp(p.Y / height, 0, 1)));
    }

    // Drawn bodies

    /// <summary>
    /// An outline in the x-y plane, given thickness along z, with both rims cut. It may have hollows, but must not cross
    /// itself.
    /// </summary>
    public Shape Extrude(float depth, float cut, params ReadOnlySpan<Vector2> outline)
    {
        var drawn = outline.ToArray();
        if (Outline.Area(drawn) < 0)
            Array.Reverse(drawn);
        var inner = cut > 0 ? Outline.Inset(drawn, cut) : drawn;
        var faces = new List<Vector3[]>();
        void Band(Vector2[] a, float za, Vector2[] b, float zb)
        {
            for (int i = 0; i < drawn.Length; i++)
            {
                int next = (i + 1) % drawn.Length;
                faces.Add([new(a[i], za), new(b[i], zb), new(b[next], zb), new(a[next], za)]);
            }
        }
        float half = depth / 2;
        if (cut > 0)
        {
            Band(inner, half, drawn, half - cut);
            Band(drawn, half - cut, drawn, cut - half);
            Band(drawn, cut - half, inner, -half);
        }
        else
            Band(drawn, half, drawn, -half);
        foreach (var (a, b, c) in Outline.Triangles(inner))
        {
            faces.Add([new(inner[a], half), new(inner[b], half), new(inner[c], half)]);
            faces.Add([new(inner[a], -half), new(inner[c], -half), new(inner[b], -half)]);
        }
        return Shape.Of(faces);
    }

    /// <summary>A gabled roof of two sloping slabs, its ridge along z, its eaves on the ground.</summary>
    public Shape Roof(float width, float height, float depth, float thickness)
    {
        float steep = MathF.Sqrt(height * height + width * width / 4),
            down = thickness * steep / (width / 2),
            inward = thickness * steep / height;
        return Uneven(
            Extrude(
                depth,
                thickness * 0.2f,
                new(-width / 2, 0),
                new(0, height),
                new(width / 2, 0),
                new(width / 2 - inward, 0),
                new(0, height - down),
                new(inward - width / 2, 0)
            )
        );
    }

    /// <summary>
    /// Ground, water or a cliff as one faceted sheet seen from above; the rule gives the height at x and z.
    /// </summary>
    /// <param name="stray">How far the inner corners leave their grid, as a share of a field.</param>
    public Shape Sheet(float width, float depth, int columns, int rows, Func<float, float, float> height, float stray = 0.3f)
    {
        var grid = new Vector3[columns + 1, rows + 1];
        for (int i = 0; i <= columns; i++)
        for (int k = 0; k <= rows; k++)
        {
            float x = i,
                z = k;
            if (i > 0 && i < columns)
                x += Between(-stray, stray);
            if (k > 0 && k < rows)
                z += Between(-stray, stray);
            (x, z) = ((x / columns - 0.5f) * width, (z / rows - 0.5f) * depth);
            grid[i, k] = new(x, height(x, z), z);
        }
        var faces = new List<Vector3[]>();
        for (int i = 0; i < columns; i++)
        for (int k = 0; k < rows; k++)
        {
            Vector3 a = grid[i, k],
                b = grid[i, k + 1],
                c = grid[i + 1, k + 1],
                d = grid[i + 1, k];
            if ((i + k) % 2 == 0)
                faces.AddRange([a, b, c], [a, c, d]);
            else
                faces.AddRange([a, b, d], [b, c, d]);
        }
        return Shape.Of(faces);
    }

    /// <summary>Moves the eight corners of the shape's box a little, and all between them along.</summary>
    public Shape Uneven(Shape shape, float share = -1)
    {
        if (share < 0)
            share = Unevenness;
        if (share == 0)
            return shape;
        var (min, max) = shape.Bounds;
        var size = Vector3.Max(max - min, new(1e-5f));
        float reach = share * MathF.Min(size.X, MathF.Min(size.Y, size.Z));
        var strays = new Vector3[8];
        for (int i = 0; i < 8; i++)
            strays[i] = new Vector3(Between(-1f, 1), Between(-1f, 1), Between(-1f, 1)) * reach;
        return shape.Bend(p =>
        {
            var at = (p - min) / size;
            var low = Vector3.Lerp(Vector3.Lerp(strays[0], strays[1], at.X), Vector3.Lerp(strays[2], strays[3], at.X), at.Z);
            var high = Vector3.Lerp(Vector3.Lerp(strays[4], strays[5], at.X), Vector3.Lerp(strays[6], strays[7], at.X), at.Z);
            return p + Vector3.Lerp(low, high, at.Y);
        });
    }

    /// <summary>Breaks an unpainted body into triangles whose corners stray, as on weathered rock.</summary>
    public Shape Weather(Shape shape, Vector3 reach)
    {
        var strays = new Dictionary<Vector3, Vector3>();
        Vector3 Strayed(Vector3 corner)
        {
            if (!strays.TryGetValue(corner, out var to))
                strays[corner] = to = corner + new Vector3(Between(-1f, 1), Between(-1f, 1), Between(-1f, 1)) * reach;
            return to;
        }
        return Shape.Of(
            shape.Faces.SelectMany(f =>
                Enumerable
                    .Range(2, f.Count - 2)
                    .Select(i =>
                        (Vector3[])
                            [
                                Strayed(shape.Corners[f.First].At),
                                Strayed(shape.Corners[f.First + i - 1].At),
                                Strayed(shape.Corners[f.First + i].At),
                            ]
                    )
            )
        );
    }

    /// <summary>A skin over rings of equally many points, closed at both ends.</summary>
    public static Shape Rings(IReadOnlyList<Vector3[]> rings)
    {
        var faces = new List<Vector3[]> { rings[0], rings[^1].Reverse().ToArray() };
        for (int i = 1; i < rings.Count; i++)
        for (int k = 0; k < rings[i].Length; k++)
        {
            int next = (k + 1) % rings[i].Length;
            faces.Add([rings[i - 1][k], rings[i][k], rings[i][next], rings[i - 1][next]]);
        }
        var skin = Shape.Of(faces);
        return Volume(skin) < 0 ? skin.Flip() : skin;
    }

    static float Volume(Shape shape)
    {
        float sum = 0;
        var from = shape.Corners[0].At;
        foreach (var face in shape.Faces)
            for (int i = 2; i < face.Count; i++)
                sum += Vector3.Dot(
                    shape.Corners[face.First].At - from,
                    Vector3.Cross(shape.Corners[face.First + i - 1].At - from, shape.Corners[face.First + i].At - from)
                );
        return sum;
    }

    static readonly Shape _ball = TwentyFaces();

    static Shape TwentyFaces()
    {
        const float g = 1.618034f;
        Vector3[] points =
        [
            new(-1, g, 0),
            new(1, g, 0),
            new(-1, -g, 0),
            new(1, -g, 0),
            new(0, -1, g),
            new(0, 1, g),
            new(0, -1, -g),
            new(0, 1, -g),
            new(g, 0, -1),
            new(g, 0, 1),
            new(-g, 0, -1),
            new(-g, 0, 1),
        ];
        int[] faces =
        [
            0,
            11,
            5,
            0,
            5,
            1,
            0,
            1,
            7,
            0,
            7,
            10,
            0,
            10,
            11,
            1,
            5,
            9,
            5,
            11,
            4,
            11,
            10,
            2,
            10,
            7,
            6,
            7,
            1,
            8,
            3,
            9,
            4,
            3,
            4,
            2,
            3,
            2,
            6,
            3,
            6,
            8,
            3,
            8,
            9,
            4,
            9,
            5,
            2,
            4,
            11,
            6,
            2,
            10,
            8,
            6,
            7,
            9,
            8,
            1,
        ];
        return Shape.Convex(faces.Chunk(3).Select(f => f.Select(i => Vector3.Normalize(points[i])).ToArray()));
    }

    static Shape Finer(Shape ball) =>
        Shape.Of(
            ball.Faces.SelectMany(f =>
            {
                Vector3 a = ball.Corners[f.First].At,
                    b = ball.Corners[f.First + 1].At,
                    c = ball.Corners[f.First + 2].At;
                Vector3 ab = Vector3.Normalize(a + b),
                    bc = Vector3.Normalize(b + c),
                    ca = Vector3.Normalize(c + a);
                return (Vector3[][])
                    [
                        [a, ab, ca],
                        [ab, b, bc],
                        [ca, bc, c],
                        [ab, bc, ca],
                    ];
            })
        );
}
