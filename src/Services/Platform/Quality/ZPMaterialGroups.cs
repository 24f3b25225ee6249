namespace Zephyrine;

/// <summary>The renderers of a figure with the materials that each can have: lit, plain, transparent, and in menus.</summary>
public sealed class ZPMaterialGroups : Component
{
    public sealed class ZPMaterialGroup
    {
        public MeshRenderer? ObjRenderer;
        public Material? DefaultMaterial,
            TransparentMaterial,
            SimpleMaterial,
            MenuMaterial;
    }

    public List<ZPMaterialGroup> Groups = [];

    /// <summary>False when nothing changed: then the caller sets the materials itself.</summary>
    public bool UpdateMaterial(bool inTransparent) =>
        UpdateMaterial(inTransparent, ZPQualitySettingsManager.RunnerAndChaserLighting == ZPQualitySettings.Lighting.Diffuse);

    public bool UpdateMaterial(bool inTransparent, bool inUseLitMaterial) =>
        WorldInfo.TheRun is not null
        && Dress(group =>
        {
            var solid = inUseLitMaterial ? group.DefaultMaterial : group.SimpleMaterial ?? group.DefaultMaterial;
            return solid is not null && inTransparent ? group.TransparentMaterial ?? solid : solid;
        });

    internal bool Dress(Func<ZPMaterialGroup, Material?> choose)
    {
        bool any = false;
        foreach (var group in Groups)
        {
            if (!group.ObjRenderer.IsAlive() || choose(group) is not { } material)
                continue;
            (group.ObjRenderer.SharedMaterial, group.ObjRenderer.Material) = (material, null);
            any = true;
        }
        return any;
    }
}
