namespace Zephyrine;

/// <summary>For tools that take a track piece apart or lay its paths.</summary>
public static class TrackHelper
{
    /// <summary>A smooth path has so many points for each stretch between two given ones.</summary>
    const int SamplesPerStretch = 3;

    // What stands in a piece. Switched-off objects count, and so does the one where the search begins.

    /// <summary>All objects whose name contains a text, in whatever case.</summary>
    public static List<SceneObject> FindChildrenObjectsContainingName(string? partialName, SceneObject? searchRoot) =>
        Search(searchRoot, item => Matches(item, partialName));

    /// <summary>The same for objects that carry a kind of component.</summary>
    public static List<SceneObject> FindChildrenContainingName<T>(string? partialName, SceneObject? searchRoot)
        where T : Component => Search(searchRoot, item => Matches(item, partialName) && item.Get<T>() is not null);

    public static List<SceneObject> FindChildrenWithTag(string tag, SceneObject? searchRoot) => Search(searchRoot, item => item.Tag == tag);

    static bool Matches(SceneObject item, string? partialName) =>
        !string.IsNullOrEmpty(partialName) && item.Name.Contains(partialName, StringComparison.OrdinalIgnoreCase);

    static List<SceneObject> Search(SceneObject? root, Predicate<SceneObject> wanted)
    {
        List<SceneObject> found = [];
        if (root is not null)
            Visit(root);
        return found;

        void Visit(SceneObject item)
        {
            if (wanted(item))
                found.Add(item);
            foreach (var child in item.Children)
                Visit(child);
        }
    }

    /// <summary>Turns off drawing features that nobody would miss on a piece of the track.</summary>
    public static void DisableRendererPropertiesWeDoNotUse(MeshRenderer? renderer)
    {
        if (renderer is not null)
            renderer.CastsShadow = false;
    }

    public static bool AreUnusedRendererPropertiesDisabled(MeshRenderer? renderer) => renderer is { CastsShadow: false };

    /// <summary>Whether two lists hold the same things equally often, in any order.</summary>
    public static bool ListsHaveIdenticalObjectContents<T>(List<T>? a, List<T>? b)
    {
        if (a == b)
            return true;
        if (a is null || b is null || a.Count != b.Count)
            return false;
        List<T> left = [.. b];
        return a.TrueForAll(left.Remove);
    }

    // Paths. New points are added to what the lists hold already; the length of the new stretch is returned.

    /// <summary>Rounds off a piece's path between the points that lie before and after it in the world.</summary>
    public static float GenerateSmoothPath(
        SceneObject place,
        Vector3 before,
        Vector3 after,
        List<Vector3> basePath,
        List<Vector3> path,
        int extraSmoothAmount = 0
    ) => GenerateSmoothPath([before, .. basePath.Select(place.ToWorld), after], path, extraSmoothAmount);

    /// <param name="points">Four or more. The first and the last only bend the ends.</param>
    /// <param name="extraSmoothAmount">Times as many points as usual.</param>
    /// <param name="baseRotations">Angles at each of the points; the rotations get the third of them.</param>
    public static float GenerateSmoothPath(
        Vector3[] points,
        List<Vector3> path,
        int extraSmoothAmount = 0,
        Vector3[]? baseRotations = null,
        List<float>? rotations = null
    )
    {
        var line = new CRSpline(points);
        var turns = baseRotations is null ? null : new CRSpline(baseRotations);
        int steps = Math.Max(extraSmoothAmount, 1) * SamplesPerStretch * (points.Length - 3),
            first = path.Count;
        for (int i = 0; i <= steps; i++)
        {
            float t = steps == 0 ? 0 : (float)i / steps;
            path.Add(line.Interp(t));
            if (turns is not null)
                rotations?.Add(turns.Interp(t).Z);
        }
        return Measure(path, first);
    }

    /// <summary>Takes a piece's path as it is, to where the piece stands.</summary>
    public static float GenerateSimplePath(SceneObject place, List<Vector3> points, List<Vector3> path) =>
        GenerateSimplePath([.. points.Select(place.ToWorld)], path);

    public static float GenerateSimplePath(List<Vector3> points, List<Vector3> path)
    {
        int first = path.Count;
        path.AddRange(points);
        return Measure(path, first);
    }

    static float Measure(List<Vector3> path, int first)
    {
        float length = 0;
        for (int i = first + 1; i < path.Count; i++)
            length += Vector3.Distance(path[i - 1], path[i]);
        return length;
    }
}
