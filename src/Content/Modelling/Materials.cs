
namespace Content;

/// <summary>Materials that many models share, so that they are drawn together.</summary>
public static class Materials
{
    static readonly PerGame<Material> _solid = new(() => new() { Name = "Solid" });

    /// <summary>Lit by sun and sky, coloured by the mesh alone.</summary>
    public static Material Solid => _solid.Value;
}
