namespace Desktop;

/// <summary>Triangles of a mesh that follow each other and hang on the same bone. A mesh without bones is one limb.</summary>
/// <param name="First">Their first corner in the order of the mesh.</param>
/// <param name="Facets">Null where a joint bends the triangles.</param>
public readonly record struct Limb(int Bone, int First, int Count, Facets? Facets)
{
    const int Joint = -1;

    /// <param name="faces">The triangles of the whole mesh.</param>
    public static Limb[] Find(SharedCorners faces)
    {
        var (corners, order) = faces;
        var limbs = new List<Limb>();
        for (int first = 0, end; first < order.Length; first = end)
        {
            int bone = BoneAt(first);
            for (end = first + 3; end < order.Length && BoneAt(end) == bone; )
                end += 3;
            limbs.Add(
                bone == Joint ? new(0, first, end - first, null) : new(bone, first, end - first, new(corners, order.AsSpan(first..end)))
            );
        }
        return [.. limbs];

        int BoneAt(int i)
        {
            uint bone = corners[order[i]].Bone;
            return bone == corners[order[i + 1]].Bone && bone == corners[order[i + 2]].Bone ? (int)bone : Joint;
        }
    }

    /// <summary>What carries it, of a renderer that shows the mesh.</summary>
    public SceneObject On(MeshRenderer renderer) => renderer is SkinnedRenderer figure ? figure.Bones[Bone] : renderer.Object;
}
