namespace Desktop;

/// <summary>Triangles of a mesh that follow each other and hang on the same bone. A mesh without bones is one limb.</summary>
/// <param name="First">Their first corner in the order of the mesh.</param>
/// <param name="Facets">Null where a joint bends the triangles.</param>
public readonly record struct Limb(int Bone, int First, int Count, Facets? Facets)
{
    const int Joint = -1;

    /// <param name="corners">Those of all triangles of a mesh, one after the other.</param>
    public static Limb[] Find(ReadOnlySpan<Vertex> corners)
    {
        var limbs = new List<Limb>();
        for (int first = 0, end; first < corners.Length; first = end)
        {
            int bone = BoneOf(corners[first..]);
            for (end = first + 3; end < corners.Length && BoneOf(corners[end..]) == bone; )
                end += 3;
            limbs.Add(bone == Joint ? new(0, first, end - first, null) : new(bone, first, end - first, new(corners[first..end])));
        }
        return [.. limbs];

        static int BoneOf(ReadOnlySpan<Vertex> triangle) =>
            triangle[0].Bone == triangle[1].Bone && triangle[0].Bone == triangle[2].Bone ? (int)triangle[0].Bone : Joint;
    }

    /// <summary>What carries it, of a renderer that shows the mesh.</summary>
    public SceneObject On(MeshRenderer renderer) => renderer is SkinnedRenderer figure ? figure.Bones[Bone] : renderer.Object;
}
