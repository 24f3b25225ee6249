namespace Content;

/// <summary>What lies or stands in the runner's way gets a mesh of its own, so that it can tremble when he has just missed it.</summary>
static class Loose
{
    /// <summary>Metres around the volume of an obstacle in which its solids may have their middle, and by which they may reach below it.</summary>
    const float Beside = 0.5f,
        Below = 0.35f;

    /// <param name="obstacles">Boxes in the space of the mesh.</param>
    public static Mesh? Take(Mesh mesh, IReadOnlyCollection<(Vector3 Low, Vector3 High)> obstacles)
    {
        if (obstacles.Count == 0)
            return null;
        int[] solids = Solids(mesh);
        var boxes = new Dictionary<int, (Vector3 Low, Vector3 High)>();
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            var at = mesh.Positions[i];
            boxes[solids[i / 3]] = boxes.TryGetValue(solids[i / 3], out var box)
                ? (Vector3.Min(box.Low, at), Vector3.Max(box.High, at))
                : (at, at);
        }
        var loose = boxes.Where(b => obstacles.Any(o => IsPart(b.Value.Low, b.Value.High, o.Low, o.High))).Select(b => b.Key).ToHashSet();
        return Sightline.Take(mesh, " loose", [.. solids.Select(loose.Contains)]);
    }

    static bool IsPart(Vector3 low, Vector3 high, Vector3 from, Vector3 to)
    {
        var middle = (low + high) / 2;
        return middle.X > from.X - Beside
            && middle.X < to.X + Beside
            && middle.Z > from.Z - Beside
            && middle.Z < to.Z + Beside
            && low.Y > from.Y - Below
            && low.Y < to.Y
            && high.Y > from.Y;
    }

    /// <summary>For each triangle the number of its solid: the faces of one share their corners.</summary>
    internal static int[] Solids(Mesh mesh)
    {
        int[] parents = [.. Enumerable.Range(0, mesh.TriangleCount)];
        var first = new Dictionary<Vector3, int>();
        for (int i = 0; i < mesh.Positions.Length; i++)
            if (!first.TryAdd(mesh.Positions[i], i / 3))
                parents[Root(i / 3)] = Root(first[mesh.Positions[i]]);
        return [.. Enumerable.Range(0, parents.Length).Select(Root)];

        int Root(int triangle)
        {
            while (parents[triangle] != triangle)
                triangle = parents[triangle] = parents[parents[triangle]];
            return triangle;
        }
    }
}
