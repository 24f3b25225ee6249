namespace Content;

/// <summary>
/// Turns a shape into triangles: each face a little lighter or darker than its neighbour, lighter where it looks up,
/// darker in corners. Faces that lie buried in other solids are left out, so solids may overlap freely.
/// </summary>
static class Baker
{
    const float FaceTone = 0.035f,
        TriangleTone = 0.015f,
        UpwardLight = 0.07f,
        CornerShade = 0.62f;

    /// <summary>Faces that look up more squarely than this are walked on.</summary>
    const float FloorSteepness = 0.7f;

    static readonly Vector3[] _rays =
    [
        .. Enumerable
            .Range(0, Fan.Count)
            .Select(i =>
            {
                // Evenly over the half sphere about +y, denser near its pole, as light counts there.
                float share = (i + 0.5f) / Fan.Count,
                    turn = i * 2.399963f,
                    flat = MathF.Sqrt(share * 0.96f);
                return new Vector3(flat * MathF.Cos(turn), MathF.Sqrt(1 - flat * flat), flat * MathF.Sin(turn));
            }),
    ];

    /// <param name="toBones">For figures: from the space of the shape to that of each bone.</param>
    /// <param name="among">Solids of another mesh that stand around it: they shade and bury, but are not in the mesh.</param>
    public static Mesh Bake(Shape shape, string name, float reach, Matrix4x4[]? toBones, Shape? among = null)
    {
        var solids = new Occluders(among is null ? shape : shape + among, static _ => true);
        // What another bone carries may move away: only the solids of a face's own bone bury it for good.
        var rigid = new Dictionary<int, Occluders>();
        if (toBones is null)
            rigid[0] = solids;
        var chance = new Random(shape.Faces.Length);
        var (positions, normals) = (new List<Vector3>(), new List<Vector3>());
        var (colors, sways, bones) = (new List<uint>(), new List<Vector2>(), new List<byte>());
        Span<float> shades = stackalloc float[64];
        foreach (var face in shape.Faces)
        {
            float tone = 1 + (chance.NextSingle() * 2 - 1) * FaceTone;
            var normal = shape.NormalOf(face);
            if (normal == Vector3.Zero)
                continue;
            int bone = shape.BoneOf(face);
            if (bone >= 0 && !rigid.ContainsKey(bone))
                rigid[bone] = new(shape, f => shape.BoneOf(f) == bone);
            if (Shade(shape, face, normal, reach, solids, rigid.GetValueOrDefault(bone), shades))
                continue;
            tone *= 1 + normal.Y * UpwardLight;
            for (int i = 2; i < face.Count; i++)
            {
                float part = tone * (1 + (chance.NextSingle() * 2 - 1) * TriangleTone);
                ReadOnlySpan<int> order = [0, i - 1, i];
                Vector3 a = shape.Corners[face.First].At,
                    ab = shape.Corners[face.First + i - 1].At - a,
                    ac = shape.Corners[face.First + i].At - a;
                var across = Vector3.Cross(ab, ac);
                if (across.LengthSquared() < 1e-13f)
                    continue;
                across = Vector3.Normalize(across);
                foreach (int at in order)
                {
                    var corner = shape.Corners[face.First + at];
                    var into = toBones?[corner.Bone] ?? Matrix4x4.Identity;
                    positions.Add(Vector3.Transform(corner.At, into));
                    normals.Add(Vector3.Normalize(Vector3.TransformNormal(across, into)));
                    // What glows is not shaded.
                    colors.Add((face.Color * float.Lerp(1, part * shades[at], face.Color.A)).Packed);
                    sways.Add(new(corner.Sway, 0));
                    bones.Add(corner.Bone);
                }
            }
        }
        var mesh = new Mesh
        {
            Name = name,
            Positions = [.. positions],
            Normals = [.. normals],
            Colors = [.. colors],
            Uvs = sways.Exists(s => s.X != 0) ? [.. sways] : null,
            Bones = toBones is null ? null : [.. bones],
        };
        mesh.Measure();
        return mesh;
    }

    /// <summary>Finds how much light reaches each corner; true when no part of the face can be seen.</summary>
    static bool Shade(Shape shape, Shape.Face face, Vector3 normal, float reach, Occluders solids, Occluders? buriers, Span<float> shades)
    {
        if (face.Count > shades.Length)
            throw new ArgumentException($"a face has {face.Count} corners: {shades.Length} are the most");
        var middle = shape.MiddleOf(face);
        var turn = Matrix4x4.CreateFromQuaternion(
            Space.Look(MathF.Abs(normal.Y) > 0.99f ? Vector3.UnitX : Vector3.Cross(normal, Vector3.UnitY), normal)
        );
        var lift = normal * MathF.Max(1e-4f, reach * 2e-3f);
        bool hidden = buriers?.IsInside(middle + lift) ?? false;
        // All corners and the places on the way to them have to be buried: a wide face may vanish in solids at its ends and in its middle,
        // and still show between them.
        for (int i = 0; hidden && i < face.Count; i++)
        {
            var corner = shape.Corners[face.First + i].At;
            hidden =
                buriers!.IsInside(Inwards(i))
                // The middle of a bent face may lie below its own skin; those of its triangles do not.
                && buriers.IsInside(On(i) + lift)
                && buriers.IsInside(Vector3.Lerp(middle, corner, 0.5f) + lift)
                && buriers.IsInside(Vector3.Lerp(middle, corner, 0.75f) + lift);
        }
        if (hidden)
            return true;
        var rays = new Fan(_rays, turn);
        for (int i = 0; i < face.Count; i++)
            shades[i] = 1 - CornerShade * (1 - solids.Free(Inwards(i), rays, reach) / reach);
        if (normal.Y > FloorSteepness && buriers is not null)
            Uncover(shades[..face.Count]);
        return false;

        // Corners of a floor that lie under the next stone take the shade of the visible ones, or they would darken all of the face.
        void Uncover(Span<float> shades)
        {
            var (sum, seen) = (0f, 0);
            Span<bool> covered = stackalloc bool[shades.Length];
            for (int i = 0; i < shades.Length; i++)
                if (!(covered[i] = buriers.IsInside(Inwards(i))))
                    (sum, seen) = (sum + shades[i], seen + 1);
            for (int i = 0; i < shades.Length && seen > 0; i++)
                if (covered[i])
                    shades[i] = sum / seen;
        }

        Vector3 On(int i)
        {
            int last = Math.Clamp(i, 2, face.Count - 1);
            return (shape.Corners[face.First].At + shape.Corners[face.First + last - 1].At + shape.Corners[face.First + last].At) / 3;
        }

        // A place just inside a corner, as the corner itself often lies in the next stone. It is found in one of the face's triangles: the
        // middle of a bent face may lie below its skin.
        Vector3 Inwards(int i)
        {
            var corner = shape.Corners[face.First + i].At;
            var on = On(i);
            return Vector3.Lerp(corner, on, MathF.Min(0.2f, 0.05f * reach / MathF.Max(1e-4f, (on - corner).Length()))) + lift;
        }
    }
}
