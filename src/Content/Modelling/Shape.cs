namespace Content;

/// <summary>
/// A body of flat faces in the making. Every operation answers a new shape, so one stone can be moved, turned and
/// painted a hundred times; <see cref="ToMesh"/> bakes the finished whole.
/// </summary>
public sealed class Shape
{
    /// <summary>A corner: where it is, how far wind moves it in metres, and the bone that carries it.</summary>
    internal record struct Corner(Vector3 At, float Sway = 0, byte Bone = 0);

    /// <summary>Some corners in a row, clockwise seen from outside, with their common colour.</summary>
    internal readonly record struct Face(int First, int Count, Color Color);

    internal readonly Corner[] Corners;
    internal readonly Face[] Faces;

    internal Shape(Corner[] corners, Face[] faces) => (Corners, Faces) = (corners, faces);

    /// <summary>A shape from the corners of its faces, clockwise seen from outside.</summary>
    public static Shape Of(IEnumerable<Vector3[]> faces)
    {
        var corners = new List<Corner>();
        var made = new List<Face>();
        foreach (var face in faces)
        {
            made.Add(new(corners.Count, face.Length, Color.White));
            foreach (var corner in face)
                corners.Add(new(corner));
        }
        return new([.. corners], [.. made]);
    }

    /// <summary>As <see cref="Of"/>, for a body without hollows: the order of the corners does not matter.</summary>
    public static Shape Convex(IEnumerable<Vector3[]> faces)
    {
        var all = faces.ToList();
        var middle = Average(all.SelectMany(f => f));
        foreach (var face in all)
            if (Vector3.Dot(Across(face), Average(face) - middle) < 0)
                Array.Reverse(face);
        return Of(all);

        static Vector3 Average(IEnumerable<Vector3> points)
        {
            var (sum, count) = (Vector3.Zero, 0);
            foreach (var point in points)
                (sum, count) = (sum + point, count + 1);
            return sum / Math.Max(1, count);
        }
    }

    public static Shape Join(IEnumerable<Shape> shapes)
    {
        var parts = shapes.ToList();
        var corners = new Corner[parts.Sum(p => p.Corners.Length)];
        var faces = new Face[parts.Sum(p => p.Faces.Length)];
        int corner = 0,
            face = 0;
        foreach (var part in parts)
        {
            part.Corners.CopyTo(corners, corner);
            foreach (var one in part.Faces)
                faces[face++] = one with { First = one.First + corner };
            corner += part.Corners.Length;
        }
        return new(corners, faces);
    }

    public static Shape Join(params ReadOnlySpan<Shape> shapes) => Join((IEnumerable<Shape>)shapes.ToArray());

    public static Shape operator +(Shape a, Shape b) => Join(a, b);

    /// <summary>The corners of its triangles, three by three.</summary>
    internal IEnumerable<Vector3> Triangles()
    {
        foreach (var face in Faces)
            for (int i = 2; i < face.Count; i++)
                foreach (int at in (int[])[0, i - 1, i])
                    yield return Corners[face.First + at].At;
    }

    public int TriangleCount => Faces.Sum(f => f.Count - 2);

    public (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            if (Corners.Length == 0)
                return default;
            var (min, max) = (Corners[0].At, Corners[0].At);
            foreach (var corner in Corners)
                (min, max) = (Vector3.Min(min, corner.At), Vector3.Max(max, corner.At));
            return (min, max);
        }
    }

    // Placing

    public Shape Move(float x, float y, float z) => Move(new(x, y, z));

    public Shape Move(Vector3 by) => Transform(Matrix4x4.CreateTranslation(by));

    /// <summary>Turns about the origin, in degrees; a positive yaw turns to the right.</summary>
    public Shape Turn(float yaw, float pitch = 0, float roll = 0) =>
        Transform(Matrix4x4.CreateFromQuaternion(Space.FromAngles(pitch, yaw, roll)));

    public Shape Scale(float by) => Scale(by, by, by);

    public Shape Scale(float x, float y, float z) => Transform(Matrix4x4.CreateScale(x, y, z));

    /// <summary>The left half's right twin, or the reverse.</summary>
    public Shape Mirror() => Scale(-1, 1, 1);

    /// <summary>The shape with its mirror image beside it.</summary>
    public Shape Twice() => this + Mirror();

    /// <summary>Moves the middle of the shape to the origin; fresh solids stand on it.</summary>
    public Shape Centre()
    {
        var (min, max) = Bounds;
        return Move(-(min + max) / 2);
    }

    public Shape Transform(Matrix4x4 by)
    {
        var moved = Bend(p => Vector3.Transform(p, by));
        return by.GetDeterminant() < 0 ? moved.Flip() : moved;
    }

    /// <summary>Moves every corner by a rule of your own; equal corners stay together.</summary>
    public Shape Bend(Func<Vector3, Vector3> rule) => new(Array.ConvertAll(Corners, c => c with { At = rule(c.At) }), Faces);

    /// <summary>Turns the inside out, as for a sky or a cave.</summary>
    public Shape Flip()
    {
        var corners = (Corner[])Corners.Clone();
        foreach (var face in Faces)
            Array.Reverse(corners, face.First, face.Count);
        return new(corners, Faces);
    }

    // Cutting

    /// <summary>
    /// Takes away all beyond a plane and closes the cut. Only for one solid without hollows; see <see cref="Trim"/>.
    /// </summary>
    public Shape Cut(Vector3 point, Vector3 outward) => Clip(point, outward, close: true);

    /// <summary>Takes away all beyond a plane, of any shape, and leaves the cut open: for what the ground hides.</summary>
    public Shape Trim(Vector3 point, Vector3 outward) => Clip(point, outward, close: false);

    Shape Clip(Vector3 point, Vector3 outward, bool close)
    {
        outward = Vector3.Normalize(outward);
        var corners = new List<Corner>(Corners.Length);
        var faces = new List<Face>(Faces.Length);
        var rim = new List<Corner>();
        foreach (var face in Faces)
        {
            int first = corners.Count;
            for (int i = 0; i < face.Count; i++)
            {
                Corner a = Corners[face.First + i],
                    b = Corners[face.First + (i + 1) % face.Count];
                float over = Vector3.Dot(a.At - point, outward),
                    next = Vector3.Dot(b.At - point, outward);
                if (over <= 1e-5f)
                    corners.Add(a);
                if (over > 1e-5f == next > 1e-5f)
                    continue;
                var edge = a with { At = Vector3.Lerp(a.At, b.At, over / (over - next)) };
                corners.Add(edge);
                rim.Add(edge);
            }
            if (corners.Count - first >= 3)
                faces.Add(face with { First = first, Count = corners.Count - first });
            else
                corners.RemoveRange(first, corners.Count - first);
        }
        if (close && rim.Count >= 3)
        {
            var middle = rim.Aggregate(Vector3.Zero, (sum, c) => sum + c.At) / rim.Count;
            var side = Vector3.Normalize(rim[0].At - middle);
            var ahead = Vector3.Cross(outward, side);
            var ordered = new List<Corner>();
            foreach (var corner in rim.OrderBy(c => MathF.Atan2(Vector3.Dot(c.At - middle, ahead), Vector3.Dot(c.At - middle, side))))
                if (ordered.Count == 0 || (ordered[^1].At - corner.At).LengthSquared() > 1e-8f)
                    ordered.Add(corner);
            if (ordered.Count >= 3)
            {
                faces.Add(new(corners.Count, ordered.Count, Faces[0].Color));
                corners.AddRange(ordered);
            }
        }
        return new([.. corners], [.. faces]);
    }

    /// <summary>Leaves out the faces that look that way: those that nobody will ever see.</summary>
    public Shape Without(Vector3 direction)
    {
        direction = Vector3.Normalize(direction);
        return new(Corners, [.. Faces.Where(f => Vector3.Dot(NormalOf(f), direction) < 0.9f)]);
    }

    // Painting

    public Shape Paint(Color color) => Paint((_, _, _) => color);

    public Shape Paint(string hex) => Paint(Color.Hex(hex));

    /// <summary>Paints by the middle of each face, the way it looks and its colour so far.</summary>
    public Shape Paint(Func<Vector3, Vector3, Color, Color> rule) =>
        new(Corners, Array.ConvertAll(Faces, f => f with { Color = rule(MiddleOf(f), NormalOf(f), f.Color) }));

    /// <summary>One colour below, another above, blended from face to face.</summary>
    public Shape Paint(Color low, Color high)
    {
        var (min, max) = Bounds;
        return Paint((middle, _, _) => Color.Lerp(low, high, (middle.Y - min.Y) / MathF.Max(1e-4f, max.Y - min.Y)));
    }

    /// <summary>Paper with a light in it, which stands low. Whole glow would make a flat spot of it.</summary>
    public Shape PaintLantern(Color paper) => Paint(Color.Lerp(Color.Hex("FFFBE0"), paper, 0.35f), paper).Glow(0.55f);

    /// <summary>Paints only the faces that look up: moss, snow, worn steps.</summary>
    public Shape PaintTop(Color color) => Paint((_, normal, old) => normal.Y > 0.6f ? color : old);

    /// <summary>Lets the faces shine by themselves: 1 whole, 0 not at all.</summary>
    public Shape Glow(float share = 1) => Paint((_, _, old) => old.Fade(1 - share));

    /// <summary>How far wind moves each corner, in metres.</summary>
    public Shape Sway(Func<Vector3, float> rule) => new(Array.ConvertAll(Corners, c => c with { Sway = rule(c.At) }), Faces);

    public Shape Sway(float metres) => Sway(_ => metres);

    /// <summary>Hangs the corners on bones of a figure.</summary>
    public Shape Hang(Func<Vector3, int> rule) => new(Array.ConvertAll(Corners, c => c with { Bone = (byte)rule(c.At) }), Faces);

    public Shape Hang(int bone) => Hang(_ => bone);

    /// <summary>Bakes the colours, the shade of near surfaces and the triangles; see <see cref="Baker"/>.</summary>
    /// <param name="reach">How far away a surface still casts shade, in metres.</param>
    /// <param name="among">What stands around it in meshes of its own.</param>
    public Mesh ToMesh(string name, float reach = 1.2f, Shape? among = null) => Baker.Bake(this, name, reach, null, among);

    /// <summary>A template that shows the shape, in the material that all plain solids share.</summary>
    public SceneObject ToModel(string name, float reach = 1.2f)
    {
        var model = new SceneObject(name);
        model.Add(new MeshRenderer { Mesh = ToMesh(name, reach), SharedMaterial = Materials.Solid });
        return model;
    }

    internal Vector3 MiddleOf(Face face)
    {
        var sum = Vector3.Zero;
        for (int i = 0; i < face.Count; i++)
            sum += Corners[face.First + i].At;
        return sum / face.Count;
    }

    internal Vector3 NormalOf(Face face)
    {
        var across = Vector3.Zero;
        var first = Corners[face.First].At;
        for (int i = 2; i < face.Count; i++)
            across += Vector3.Cross(Corners[face.First + i - 1].At - first, Corners[face.First + i].At - first);
        return Space.Unit(across * 1000);
    }

    /// <summary>The bone that carries all corners of a face, or -1 when several share them.</summary>
    internal int BoneOf(Face face)
    {
        byte bone = Corners[face.First].Bone;
        for (int i = 1; i < face.Count; i++)
            if (Corners[face.First + i].Bone != bone)
                return -1;
        return bone;
    }

    static Vector3 Across(Vector3[] face)
    {
        var across = Vector3.Zero;
        for (int i = 2; i < face.Length; i++)
            across += Vector3.Cross(face[i - 1] - face[0], face[i] - face[0]);
        return across;
    }
}
