namespace Content;

/// <summary>
/// Keeps the view of the runner free. The camera follows behind and above, so all that he slides under comes between them:
/// such parts get a mesh of their own, which melts away before the camera reaches it. What stays solid must leave the view free.
/// </summary>
public static class Sightline
{
    /// <summary>Metres behind and above the runner's feet: usually, and where the road falls steeply.</summary>
    static readonly (float Behind, float Above)[] _eyes = [(5.8f, 4), (6, 5.5f)];

    /// <summary>The room over the road that the camera looks through: half its width, and its heights.</summary>
    const float HalfWidth = 2.1f,
        Bottom = 1.15f,
        Top = 6.4f;

    /// <summary>Above this height the camera needs a wider free space, as it swings aside.</summary>
    const float Aloft = 3,
        HalfWidthAloft = 3.1f;

    /// <summary>Something flat may hang exactly where two parts of the way meet.</summary>
    const float Overlap = 0.02f;

    /// <summary>Metres along the way.</summary>
    const float LongestBeam = 3.5f;

    /// <summary>Metres over the road from which on a thing hangs, and does not stand there.</summary>
    const float LeastGap = 0.7f;

    /// <summary>Metres that somebody who misses a corner goes straight on, and how deep he may be seen to fall.</summary>
    const float PastCorner = 22,
        Abyss = -30;

    /// <summary>Nearer than this nothing solid may cover more than a share of the picture.</summary>
    const float Near = 4.2f,
        MostCovered = 0.15f;
    const float DownwardLook = 0.3f;

    /// <summary>Ways into the picture, evenly over it.</summary>
    static readonly Vector3[] _looks =
    [
        .. Enumerable.Range(0, Fan.Count).Select(i => Space.Unit(new((i % 4 - 1.5f) * 0.2f, (i / 4 - 1.5f) * 0.35f, 1))),
    ];

    /// <summary>Takes the triangles that hang in the view out of a mesh; null when there are none.</summary>
    public static Mesh? TakeOverhead(Mesh mesh, List<TrackPieceInfo.PathInfo> paths)
    {
        if (paths.Count == 0)
            return null;
        bool[] hangs = [.. Enumerable.Range(0, mesh.TriangleCount).Select(i => IsInView(mesh.Positions.AsSpan(i * 3, 3), paths))];
        // A beam is taken out whole, or its lower side would be left hanging.
        int[] solids = Loose.Solids(mesh);
        var beams = Enumerable
            .Range(0, hangs.Length)
            .GroupBy(i => solids[i])
            .Where(solid => solid.Any(i => hangs[i]))
            .Where(solid =>
                solid.Min(i => mesh.Positions[(i * 3)..(i * 3 + 3)].Min(p => p.Y - RoadBy(p, paths))) is > LeastGap and < Aloft
            );
        foreach (int i in beams.SelectMany(static solid => solid).ToList())
            hangs[i] = true;
        var overhead = Take(mesh, " overhead", hangs);
        if (overhead is not null)
            HoldTogether(overhead, paths);
        return overhead;
    }

    /// <summary>The height of the road at the point of it that lies nearest to a place: many roads rise or fall.</summary>
    static float RoadBy(Vector3 place, List<TrackPieceInfo.PathInfo> paths)
    {
        var (nearest, height) = (float.MaxValue, 0f);
        foreach (var path in paths.Select(static p => p.SourcePath))
            for (int i = 1; i < path.Count; i++)
            {
                Vector3 way = path[i] - path[i - 1],
                    flat = way with { Y = 0 };
                var at = path[i - 1] + way * Math.Clamp(Vector3.Dot(place - path[i - 1], flat) / flat.LengthSquared(), 0, 1);
                float far = ((place - at) with { Y = 0 }).LengthSquared();
                if (far < nearest)
                    (nearest, height) = (far, at.Y);
            }
        return height;
    }

    /// <summary>Whether triangles of something that moves hang in the view, in one of its poses in the piece's frame.</summary>
    public static bool Covers(Vector3[] corners, Matrix4x4 pose, List<TrackPieceInfo.PathInfo> paths)
    {
        var track = pose * Matrix4x4.CreateRotationY(MathF.PI);
        return corners.Select(corner => Vector3.Transform(corner, track)).Chunk(3).Any(triangle => IsInView(triangle, paths));
    }

    /// <summary>Tells each corner how far it is from the middle of its beam or roof, along the way: the whole of it shall go at once.</summary>
    public static void HoldTogether(Mesh mesh, List<TrackPieceInfo.PathInfo> paths)
    {
        // Not in bends, where the way has another direction at each place.
        if (paths.Exists(static p => p.SourcePath.Exists(static point => point.X != 0)))
            return;
        int[] solids = Loose.Solids(mesh);
        // Long ceilings, and walls that reach into the view, melt bit by bit and hold nothing else back.
        var beams = Enumerable
            .Range(0, mesh.TriangleCount)
            .GroupBy(i => solids[i])
            .Select(solid =>
                (
                    Corners: solid.SelectMany(i => Enumerable.Range(i * 3, 3)).ToArray(),
                    Low: solid.Min(i => mesh.Positions[(i * 3)..(i * 3 + 3)].Min(p => p.Z)),
                    High: solid.Max(i => mesh.Positions[(i * 3)..(i * 3 + 3)].Max(p => p.Z))
                )
            )
            .Where(solid => solid.High - solid.Low <= LongestBeam)
            .OrderBy(solid => solid.Low)
            .ToList();
        mesh.Uvs ??= new Vector2[mesh.Positions.Length];
        for (int from = 0, to; from < beams.Count; from = to)
        {
            float high = beams[from].High;
            for (to = from + 1; to < beams.Count && beams[to].Low <= high; to++)
                high = MathF.Max(high, beams[to].High);
            if (high - beams[from].Low > LongestBeam)
                continue;
            float middle = (beams[from].Low + high) / 2;
            foreach (var beam in beams[from..to])
            foreach (int i in beam.Corners)
                mesh.Uvs[i].Y = middle - mesh.Positions[i].Z;
        }
    }

    /// <summary>Moves some triangles of a mesh to one of their own; null when there are none.</summary>
    internal static Mesh? Take(Mesh mesh, string name, bool[] taken)
    {
        if (!taken.Contains(true))
            return null;
        var part = Part(mesh, mesh.Name + name, i => taken[i / 3]);
        var left = Part(mesh, mesh.Name, i => !taken[i / 3]);
        mesh.Positions = left.Positions;
        mesh.Normals = left.Normals;
        mesh.Colors = left.Colors;
        mesh.Uvs = left.Uvs;
        mesh.Measure();
        return part;
    }

    static Mesh Part(Mesh mesh, string name, Func<int, bool> belongs)
    {
        var part = new Mesh
        {
            Name = name,
            Positions = [.. mesh.Positions.Where((_, i) => belongs(i))],
            Normals = [.. mesh.Normals.Where((_, i) => belongs(i))],
            Colors = [.. mesh.Colors.Where((_, i) => belongs(i))],
            Uvs = mesh.Uvs?.Where((_, i) => belongs(i)).ToArray(),
        };
        part.Measure();
        return part;
    }

    internal static bool IsInView(ReadOnlySpan<Vector3> corners, List<TrackPieceInfo.PathInfo> paths)
    {
        // Nobody misses a corner where the road also leads straight on: what lies behind it is road.
        bool ends = !paths.Exists(static p => p.SourcePath[^1].X == 0);
        foreach (var path in paths)
            if (IsInView(corners, path.SourcePath, ends))
                return true;
        return false;
    }

    static bool IsInView(ReadOnlySpan<Vector3> corners, List<Vector3> path, bool ends)
    {
        for (int i = 1; i < path.Count; i++)
        {
            Vector3 from = path[i - 1],
                way = path[i] - from,
                ahead = Space.Unit(way with { Y = 0 }),
                aside = new(ahead.Z, 0, -ahead.X);
            float length = (way with { Y = 0 }).Length();
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var corner in corners)
            {
                float along = Vector3.Dot(corner - from, ahead);
                var at = new Vector3(
                    Vector3.Dot(corner - from, aside),
                    corner.Y - from.Y - way.Y * Math.Clamp(along / length, 0, 1),
                    along
                );
                (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
            }
            float half = low.Y >= Aloft ? HalfWidthAloft : HalfWidth;
            if (low.X >= half || high.X <= -half || low.Y >= Top || high.Z <= -Overlap)
                continue;
            if (high.Y > Bottom && low.Z < length)
                return true;
            // A corner piece has one point between its ends.
            if (
                ends
                && i == 1
                && path.Count == 3
                && path[2].X != 0
                && high.Y > Abyss
                && low.Z > length + HalfWidth * 2
                && low.Z < length + PastCorner
            )
                return true;
        }
        return false;
    }

    /// <summary>Follows a runner over the piece with the camera, and tells where something solid covers the picture.</summary>
    public static IEnumerable<string> Faults(string piece, List<TrackPieceInfo.PathInfo> paths, IEnumerable<Mesh> solids)
    {
        var walls = new Occluders(Shape.Of(solids.SelectMany(m => m.Positions.Chunk(3))), static _ => true);
        foreach (var path in paths.Select(p => p.SourcePath))
        foreach (var (behind, above) in _eyes)
            for (int i = 1; i < path.Count; i++)
            {
                Vector3 way = path[i] - path[i - 1],
                    ahead = Space.Unit(way with { Y = 0 });
                var look = new Fan(_looks, Matrix4x4.CreateFromQuaternion(Space.Look(ahead - Vector3.UnitY * DownwardLook)));
                // When the runner has left the piece, the camera still has its last metres before it.
                float length = way.Length() + (i == path.Count - 1 ? behind : 0),
                    covered = 0,
                    at = 0;
                for (float on = 0; on < length; on += 0.7f)
                {
                    var eye = path[i - 1] + Space.Unit(way) * on - ahead * behind + new Vector3(0, above, 0);
                    float now = 1 - walls.Free(eye, look, Near) / Near;
                    if (now > covered)
                        (covered, at) = (now, on);
                }
                if (covered > MostCovered)
                    yield return $"{piece} covers {covered:P0} of the picture when the runner is {at:0.0} m past point {i - 1} and the camera {above} m above";
            }
    }
}
