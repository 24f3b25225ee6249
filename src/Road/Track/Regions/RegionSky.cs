namespace Zephyrine;

/// <summary>Sun and sky of a region. A region without one has the warm afternoon of the first.</summary>
public sealed class RegionSky : Component
{
    public Color Sun,
        SkyLight,
        GroundLight;
    public Color MiddleSky,
        HighSky;

    /// <summary>The colour of the air far below the path.</summary>
    public Color DeepAir;

    public RegionSky()
    {
        var from = new Surroundings();
        Sun = from.Sun;
        SkyLight = from.SkyLight;
        GroundLight = from.GroundLight;
        MiddleSky = from.MiddleSky;
        HighSky = from.HighSky;
        DeepAir = from.DeepAir;
    }

    public void Apply(RegionInfo region)
    {
        var (scene, ambient) = (Surroundings.Current, region.AmbientLight);
        scene.SunDirection = Vector3.Transform(-Vector3.UnitZ, Space.FromAngles(region.RegionSunlightRotation));
        scene.Sun = Sun;
        scene.SkyLight = SkyLight * ambient;
        scene.GroundLight = GroundLight * ambient;
        scene.Shade = region.ProjectedShadowColor;
        scene.MiddleSky = MiddleSky;
        scene.HighSky = HighSky;
        scene.DeepAir = DeepAir;
    }
}
