namespace Engine;

/// <summary>Draws a mesh where its object stands.</summary>
public class MeshRenderer : Component
{
    static readonly PerGame<List<MeshRenderer>> _all = new(() => []);
    Material? _own;

    public Mesh? Mesh;

    /// <summary>The material that all users of this template share.</summary>
    public Material? SharedMaterial;
    public bool CastsShadow = true;

    /// <summary>Its sides differ in the light. Without that it is one flat colour.</summary>
    public bool IsLit = true;

    /// <summary>A private copy, made when first asked for, so that one object can be tinted alone.</summary>
    [Live]
    public Material? Material
    {
        get => _own ??= SharedMaterial?.Copy();
        set => _own = value;
    }

    /// <summary>What is drawn: the private material when there is one, else the shared one.</summary>
    public Material? Shown => _own ?? SharedMaterial;

    /// <summary>Every renderer of the running game that is switched on.</summary>
    public static List<MeshRenderer> All => _all.Value;

    protected internal override void Enabled() => _all.Value.Add(this);

    protected internal override void Disabled() => _all.Value.Remove(this);
}

/// <summary>Draws a figure whose parts hang on bones.</summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    /// <summary>The nodes that the mesh's bone numbers mean.</summary>
    public List<SceneObject> Bones = [];

    internal override string? FindFault() =>
        Mesh is null || Bones.Count > 0 && Array.TrueForAll(Mesh.Bones ?? [], bone => bone < Bones.Count) ? null : "lacks bones";
}
