namespace Content;

/// <summary>Materials that many models share, so that they are drawn together.</summary>
public static class Materials
{
    static readonly PerGame<Material> _solid = new(() => new() { Name = "Solid" }),
        _melting = new(() => Melt(new() { Name = "Melting" }, 5.75f)),
        _meltingNear = new(() => Melt(new() { Name = "MeltingNear" }, 4.6f)),
        _water = new(() => new() { Name = "Water", Shader = "Water" }),
        _ice = new(() => new() { Name = "Ice", Shader = "Ice" }),
        _unharmed =
            new(() =>
                new()
                {
                    Name = "Unharmed",
                    RenderQueue = 3000,
                    Color = new(1.3f, 1.2f, 0.95f, 0.86f),
                }
            ),
        _foam =
            new(() =>
                new()
                {
                    Name = "Foam",
                    RenderQueue = 3000,
                    Color = Color.White.Fade(0.62f),
                }
            ),
        _print =
            new(() =>
                new()
                {
                    Name = "Print",
                    RenderQueue = 3000,
                    Color = Color.White.Fade(0.3f),
                }
            ),
        _light =
            new(() =>
                new()
                {
                    Name = "Light",
                    Shader = "Light",
                    DoubleSided = true,
                }
            ),
        _blob = new(() => new() { Name = "Blob", Shader = "Blob" });

    /// <summary>Lit by sun and sky, coloured by the mesh alone.</summary>
    public static Material Solid => _solid.Value;

    /// <summary>For a runner whom nothing can harm: he shines, and the road shows through him a little.</summary>
    public static Material Unharmed => _unharmed.Value;

    /// <summary>Lets a figure in solid colours change between these materials.</summary>
    public static SceneObject Dress(this SceneObject figure)
    {
        figure.Add(
            new ZPMaterialGroups
            {
                Groups =
                [
                    .. figure
                        .AllBelow<MeshRenderer>(inactive: true)
                        .Where(r => r.SharedMaterial == Solid)
                        .Select(r => new ZPMaterialGroups.ZPMaterialGroup
                        {
                            ObjRenderer = r,
                            DefaultMaterial = Solid,
                            TransparentMaterial = Unharmed,
                        }),
                ],
            }
        );
        return figure;
    }

    /// <summary>As solid, but water shimmers through.</summary>
    public static Material Foam => _foam.Value;

    /// <summary>Whatever was trodden on shows through, a little darker.</summary>
    public static Material Print => _print.Value;

    /// <summary>As solid, but it melts away before the camera: for what comes between it and the runner.</summary>
    public static Material Melting => _melting.Value;

    /// <summary>The same, for places where the camera is nearer to the runner.</summary>
    public static Material MeltingNear => _meltingNear.Value;

    /// <summary>Waves that mirror the sky, for sheets of many small triangles.</summary>
    public static Material Water => _water.Value;

    /// <summary>As solid, but polished: it mirrors what stands around it, where the drawing can afford that.</summary>
    public static Material Ice => _ice.Value;

    /// <summary>Beams and halos: adds its colours to what is behind; their alpha tells how much.</summary>
    public static Material Light => _light.Value;

    /// <summary>The soft round shadow under figures, for a square whose Uvs go from -1 to 1.</summary>
    public static Material Blob => _blob.Value;

    /// <summary>
    /// A thing stays whole until it has passed the runner, who is some metres ahead of the camera. Then it goes within a tenth of a second:
    /// longer it would be a grid of dots, and at once it would blink.
    /// </summary>
    static Material Melt(Material material, float distance)
    {
        (material["_MeltDistFar"], material["_MeltDistNear"]) = (distance, distance - 0.9f);
        return material;
    }
}
