namespace Zephyrine;

/// <summary>The materials with which the track fades in, and those of the sky.</summary>
public static class TrackMaterials
{
    const string MaterialFadeOutDistanceFar = "_FadeOutDistFar",
        MaterialFadeOutDistanceNear = "_FadeOutDistNear";

    /// <summary>Tells all fading materials of the region where pieces begin to show, and where they have come whole.</summary>
    public static void SetTrackAlphaFade(this TrackCreator creator, float startFadeInDistance, float fadeInEndDistance)
    {
        foreach (var pair in creator.Info!.CommonFadeMaterials)
            Fade(pair);
        foreach (var zone in creator.AvailableZones)
        foreach (var pair in zone.ZoneCommonFadeMaterials)
            Fade(pair);

        void Fade(TrackMaterialPair pair)
        {
            if (pair.Alpha is { } material)
                SetFade(material, startFadeInDistance, fadeInEndDistance);
        }
    }

    internal static void SetFade(Material material, float startFadeInDistance, float fadeInEndDistance)
    {
        Set(MaterialFadeOutDistanceFar, startFadeInDistance);
        Set(MaterialFadeOutDistanceNear, fadeInEndDistance);

        void Set(string name, float value)
        {
            if (material.Has(name))
                material[name] = value;
            else
                TrackSystem.Warning($"Material {material.Name} DOES NOT have property {name}.  Fix the material!");
        }
    }

    /// <summary>
    /// The pair that a renderer's material belongs to, in the region or any of its zones. At low quality the renderer gets its simple
    /// material first.
    /// </summary>
    public static TrackMaterialPair? FindSharedMaterialForZone(this TrackCreator creator, MeshRenderer renderer)
    {
        if (creator.Info is not { } region || renderer.SharedMaterial is not { } material)
            return null;
        if (ZPQualitySettingsManager.SkinnedTrackLighting == ZPQualitySettings.Lighting.Unlit)
            foreach (var pair in region.SimpleMaterials)
                if (pair.Opaque == material && pair.Alpha is { } simple)
                    renderer.SharedMaterial = material = simple;
        if (Find(region.CommonFadeMaterials, material) is { } common)
            return common;
        foreach (var zone in creator.AvailableZones)
            if (Find(zone.ZoneCommonFadeMaterials, material) is { } own)
                return own;
        return null;
    }

    static TrackMaterialPair? Find(List<TrackMaterialPair> pairs, Material material) =>
        pairs.Find(p => p.Opaque == material || p.Alpha == material);

    /// <summary>How brightly sun and sky shall shine from now on.</summary>
    public static void SetSunlight(this TrackCreator _, float inAmountOfSunMultiplier) =>
        TrackSystem.Instance!.Sunlight = inAmountOfSunMultiplier;

    public static void SetSkyboxTexture(this TrackCreator _, Material material)
    {
        if (TrackSystem.Instance!.SkyBoxRenderer is { Material: not null } sky)
            sky.Material = material;
    }
}
