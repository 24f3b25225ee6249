namespace Content;

/// <summary>
/// Rails and arrows of light over the paths of a piece, for runners whom nothing can harm. They have neither holes nor
/// missing halves, for such a runner goes on where the stone is gone.
/// </summary>
static class RoadOfLight
{
    /// <summary>Metres over the ground, and over that of a channel, in which water may lie and make waves.</summary>
    const float Above = 0.1f,
        AboveWater = 0.2f;

    /// <summary>The rails: their places aside, their width, and the length of one part.</summary>
    public const float Rail = 2.05f;
    const float RailWidth = 0.2f,
        Part = 1.6f;

    /// <summary>The arrows: from one to the next, how far each reaches aside and ahead, and how thick it is.</summary>
    const float Apart = 3,
        Reach = 1.5f,
        Tip = 1,
        Thickness = 0.42f;

    public static Mesh Make(string name, List<TrackPieceInfo.PathInfo> paths, Func<float, float, float>? hollow)
    {
        var corners = new List<Vector3>();
        for (int i = 0; i < paths.Count; i++)
        {
            var path = paths[i].SourcePath;
            Vector3 first = Space.Unit(path[1] - path[0]),
                last = Space.Unit(path[^1] - path[^2]);
            if (path.Count > 3 || Vector3.Dot(first, last) > 0.9f)
                Lay([.. path], hollow, corners);
            else
            {
                // Both arms of a junction share the way up to the corner.
                if (i == 0)
                    Lay([path[0], path[1] + first * Rail], hollow, corners);
                Lay([path[1] + last * Rail, path[2]], hollow, corners);
            }
        }
        var mesh = new Mesh
        {
            Name = name + " light",
            Positions = [.. corners],
            Normals = [.. corners.Select(_ => Vector3.UnitY)],
            Colors = [.. corners.Select(_ => Color.White.Fade(0).Packed)],
        };
        mesh.Measure();
        return mesh;
    }

    static void Lay(Vector3[] way, Func<float, float, float>? hollow, List<Vector3> corners)
    {
        float length = 0;
        for (int i = 1; i < way.Length; i++)
            length += Vector3.Distance(way[i - 1], way[i]);
        Vector3 On(float aside, float along)
        {
            var ahead = Space.Unit((Along(way, MathF.Min(along + 0.5f, length)) - Along(way, MathF.Max(along - 0.5f, 0))) with { Y = 0 });
            return Along(way, along)
                + new Vector3(-ahead.Z, 0, ahead.X) * aside
                + new Vector3(0, hollow is null ? Above : AboveWater + hollow(aside, along), 0);
        }
        void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d) => corners.AddRange([a, b, c, a, c, d]);

        int parts = Math.Max(1, (int)MathF.Round(length / Part)),
            arrows = Math.Max(1, (int)MathF.Round(length / Apart));
        foreach (int side in (int[])[-1, 1])
        {
            for (int i = 0; i < parts; i++)
            {
                float from = length * i / parts,
                    to = length * (i + 1) / parts,
                    inner = side * (Rail - RailWidth),
                    outer = side * Rail;
                Face(On(inner, from), On(outer, from), On(outer, to), On(inner, to));
            }
            for (int i = 0; i < arrows; i++)
            for (int half = 0; half < 2; half++)
            {
                // In halves, so that they lie in a hollow, too.
                float at = length * i / arrows,
                    inner = Reach * half / 2,
                    outer = Reach * (half + 1) / 2,
                    near = at + Tip * (1 - outer / Reach),
                    far = at + Tip * (1 - inner / Reach);
                Face(On(side * inner, far), On(side * outer, near), On(side * outer, near + Thickness), On(side * inner, far + Thickness));
            }
        }
    }

    static Vector3 Along(Vector3[] way, float metres)
    {
        int next = 1;
        for (float length; next < way.Length - 1 && metres > (length = Vector3.Distance(way[next - 1], way[next])); next++)
            metres -= length;
        return way[next - 1] + Space.Unit(way[next] - way[next - 1]) * metres;
    }
}
