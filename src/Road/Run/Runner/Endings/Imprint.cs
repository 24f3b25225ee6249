namespace Zephyrine;

/// <summary>The hole that a runner leaves in an obstacle: it has his shape, with arms and legs spread.</summary>
sealed class Imprint
{
    /// <summary>Metres before and beyond the runner between which things break.</summary>
    const float Before = 0.3f,
        Beyond = 2.2f;
    static readonly Vector2 _low = new(-0.8f, 0.06f),
        _high = new(0.8f, 1.6f);

    /// <summary>Convex parts of the runner's outline, counter-clockwise, in metres from the ground between his feet.</summary>
    static readonly Vector2[][] _outline =
    [
        Head(),
        [new(-0.2f, 0.45f), new(0.2f, 0.45f), new(0.25f, 1), new(-0.25f, 1)],
        .. Both(new(0.14f, 0.8f), new(0.66f, 1.1f), new(0.7f, 1.28f), new(0.58f, 1.3f), new(0.14f, 1)),
        .. Both(new(0.02f, 0.5f), new(0.3f, _low.Y), new(0.52f, _low.Y), new(0.5f, 0.16f), new(0.2f, 0.6f)),
    ];

    /// <summary>A corner of a triangle, and where it is seen from behind the runner.</summary>
    /// <remarks>A class: code for lists of an own struct would be compiled at the first crash, and hold its picture up.</remarks>
    sealed record Corner(Vector3 Place, Vector2 Seen, Vector3 Normal, Vector4 Color, Vector2 Extra)
    {
        public static Corner Between(Corner a, Corner b, float share) =>
            new(
                Vector3.Lerp(a.Place, b.Place, share),
                Vector2.Lerp(a.Seen, b.Seen, share),
                a.Normal,
                Vector4.Lerp(a.Color, b.Color, share),
                Vector2.Lerp(a.Extra, b.Extra, share)
            );
    }

    readonly List<(MeshRenderer Thing, Mesh Whole)> _broken = [];

    public bool IsSeen => _broken.Count > 0;

    static Vector2[] Head()
    {
        var head = new Vector2[8];
        for (int i = 0; i < head.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / head.Length);
            head[i] = new(0.29f * cos, 1.22f + 0.27f * sin);
        }
        return head;
    }

    static Vector2[][] Both(params Vector2[] right)
    {
        var left = new Vector2[right.Length];
        for (int i = 0; i < left.Length; i++)
            left[^(i + 1)] = right[i] with { X = -right[i].X };
        return [right, left];
    }

    /// <summary>Cuts the hole into all parts of a piece that stand right before the runner.</summary>
    public void Break(TrackPiece piece, SceneObject runner)
    {
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(runner.Rotation) * Matrix4x4.CreateTranslation(runner.Position), out var toRunner);
        foreach (var thing in piece.Object.AllBelow<MeshRenderer>())
        {
            if (
                thing is not { IsOn: true, Mesh: { } whole, Shown: { Shader: "Solid", Color.A: >= 1 } }
                || Cut(whole, thing.Object.Matrix * toRunner) is not { } rest
            )
                continue;
            _broken.Add((thing, whole));
            thing.Mesh = rest;
            // The hole shows the inside of the mesh, and the camera comes near: draw both sides, and do not fade.
            var material = thing.Material!;
            material.DoubleSided = true;
            material.Values.Remove("_MeltDistFar");
        }
    }

    public void Mend()
    {
        foreach (var (thing, whole) in _broken)
        {
            thing.Mesh.Live()?.Unload();
            if (thing.IsAlive())
                (thing.Mesh, thing.Material) = (whole, null);
        }
        _broken.Clear();
    }

    /// <summary>What is left of a mesh, or null when nothing of it was in the way.</summary>
    static Mesh? Cut(Mesh mesh, in Matrix4x4 toRunner)
    {
        // The corners of the first triangles that the hole does not touch.
        var whole = new List<int>(mesh.Positions.Length / 3);
        var left = new List<Corner>();
        bool isCut = false;
        for (int i = 0; i < mesh.Positions.Length; i += 3)
        {
            Vector3 a = Vector3.Transform(mesh.Positions[i], toRunner),
                b = Vector3.Transform(mesh.Positions[i + 1], toRunner),
                c = Vector3.Transform(mesh.Positions[i + 2], toRunner);
            if (!IsNear(a, b, c))
            {
                whole.Add(i);
                continue;
            }
            List<Corner[]> parts =
            [
                [CornerAt(i, a), CornerAt(i + 1, b), CornerAt(i + 2, c)],
            ];
            float area = parts.Sum(Area);
            foreach (var hole in _outline)
                parts = [.. parts.SelectMany(part => Outside(part, hole))];
            isCut |= parts.Sum(Area) < area * 0.999f;
            foreach (var part in parts)
                for (int k = 2; k < part.Length; k++)
                    left.AddRange([part[0], part[k - 1], part[k]]);
        }
        if (!isCut)
            return null;
        int count = whole.Count * 3 + left.Count,
            at = 0;
        var rest = new Mesh
        {
            Name = mesh.Name + " broken",
            Positions = new Vector3[count],
            Normals = new Vector3[count],
            Colors = new uint[count],
            Uvs = mesh.Uvs is null ? null : new Vector2[count],
        };
        foreach (int first in whole)
            for (int i = first; i < first + 3; i++)
                Put(mesh.Positions[i], mesh.Normals[i], mesh.Colors[i], mesh.Uvs?[i] ?? default);
        foreach (var corner in left)
            Put(corner.Place, corner.Normal, ((Color)corner.Color).Packed, corner.Extra);
        rest.Measure();
        return rest;

        Corner CornerAt(int at, Vector3 seen)
        {
            uint color = mesh.Colors[at];
            return new(
                mesh.Positions[at],
                new(seen.X, seen.Y),
                mesh.Normals[at],
                new Vector4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) / 255,
                mesh.Uvs?[at] ?? default
            );
        }

        void Put(Vector3 place, Vector3 normal, uint color, Vector2 extra)
        {
            (rest.Positions[at], rest.Normals[at], rest.Colors[at]) = (place, normal, color);
            if (rest.Uvs is { } extras)
                extras[at] = extra;
            at++;
        }
    }

    static bool IsNear(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 low = Vector3.Min(a, Vector3.Min(b, c)),
            high = Vector3.Max(a, Vector3.Max(b, c));
        return low.X < _high.X && high.X > _low.X && low.Y < _high.Y && high.Y > _low.Y && high.Z > -Before && low.Z < Beyond;
    }

    static float Area(Corner[] part)
    {
        float sum = 0;
        for (int i = 2; i < part.Length; i++)
            sum += Vector3.Cross(part[i - 1].Place - part[0].Place, part[i].Place - part[0].Place).Length();
        return sum;
    }

    /// <summary>The parts of a flat convex face that lie beside a convex hole.</summary>
    static IEnumerable<Corner[]> Outside(Corner[] face, Vector2[] hole)
    {
        for (int i = 0; i < hole.Length; i++)
            if (face.All(c => Inwards(hole, i, c.Seen) <= 0))
                return [face];
        var beside = new List<Corner[]>();
        for (int i = 0; i < hole.Length && face.Length >= 3; i++)
        {
            if (Half(face, hole, i, -1) is { Length: >= 3 } part)
                beside.Add(part);
            face = Half(face, hole, i, 1);
        }
        return beside;
    }

    /// <summary>How far a place lies on the inner side of an edge of a hole.</summary>
    static float Inwards(Vector2[] hole, int edge, Vector2 place)
    {
        Vector2 from = hole[edge],
            way = Vector2.Normalize(hole[(edge + 1) % hole.Length] - from),
            to = place - from;
        return way.X * to.Y - way.Y * to.X;
    }

    static Corner[] Half(Corner[] face, Vector2[] hole, int edge, int side)
    {
        var half = new List<Corner>(face.Length + 1);
        for (int i = 0; i < face.Length; i++)
        {
            var (corner, next) = (face[i], face[(i + 1) % face.Length]);
            float now = Inwards(hole, edge, corner.Seen) * side,
                then = Inwards(hole, edge, next.Seen) * side;
            if (now >= 0)
                half.Add(corner);
            if (now >= 0 != then >= 0)
                half.Add(Corner.Between(corner, next, now / (now - then)));
        }
        return [.. half];
    }
}
