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
        (Sun, SkyLight, GroundLight) = (from.Sun, from.SkyLight, from.GroundLight);
        (MiddleSky, HighSky, DeepAir) = (from.MiddleSky, from.HighSky, from.DeepAir);
    }

    public void Apply(RegionInfo region)
    {
        var (scene, ambient) = (Surroundings.Current, region.AmbientLight);
        scene.SunDirection = Vector3.Transform(-Vector3.UnitZ, Space.FromAngles(region.RegionSunlightRotation));
        (scene.Sun, scene.SkyLight, scene.GroundLight, scene.Shade) = (
            Sun,
            SkyLight * ambient,
            GroundLight * ambient,
            region.ProjectedShadowColor
        );
        (scene.MiddleSky, scene.HighSky, scene.DeepAir) = (MiddleSky, HighSky, DeepAir);
    }
}
