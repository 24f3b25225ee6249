namespace Engine;

/// <summary>How a mesh is painted: the program that draws it, its colour, picture and named values.</summary>
public sealed class Material : Asset
{
    public string Shader = "Solid";
    public Color Color = Color.White;
    public Texture? Texture;
    public Vector2 TextureOffset;
    public bool DoubleSided;

    /// <summary>2000 and above opaque, 3000 and above see-through, drawn from far to near.</summary>
    public int RenderQueue = 2000;
    public Dictionary<string, float> Values = [];

    public bool Has(string name) => Values.ContainsKey(name);

    public float this[string name]
    {
        get => Values.GetValueOrDefault(name);
        set => Values[name] = value;
    }

    public Material Copy() => Copier.Copy(this);
}
