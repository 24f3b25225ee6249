
namespace Content;

/// <summary>Materials that many models share, so that they are drawn together.</summary>
public static class Materials
{
    static readonly PerGame<Material> _solid = new(() => new() { Name = "Solid" }), _water = new(() => new() { Name = "Water", Shader = "Water" }),
        _light = new(() => new() { Name = "Light", Shader = "Light", DoubleSided = true }), _blob = new(() => new() { Name = "Blob", Shader = "Blob" });

    /// <summary>Lit by sun and sky, coloured by the mesh alone.</summary>
    public static Material Solid => _solid.Value;

    /// <summary>Waves that mirror the sky, for sheets of many small triangles.</summary>
    public static Material Water => _water.Value;
    /// <summary>Beams and halos: adds its colours to what is behind; their alpha tells how much.</summary>
    public static Material Light => _light.Value;
    /// <summary>The soft round shadow under figures, for a square whose Uvs go from -1 to 1.</summary>
    public static Material Blob => _blob.Value;
}
