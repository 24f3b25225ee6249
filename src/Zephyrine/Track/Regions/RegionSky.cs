namespace Zephyrine;

/// <summary>Sun and sky of a region. A region without one has the warm afternoon of the first.</summary>
public sealed class RegionSky : Component
{
    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection;
    public Color Sun, SkyLight, GroundLight;
    public Color MiddleSky, HighSky;
    /// <summary>What the eye meets when it looks far down beside the path.</summary>
    public Color DeepAir;

    public RegionSky()
    {
        var from = new Surroundings();
        (SunDirection, Sun, SkyLight, GroundLight) = (from.SunDirection, from.Sun, from.SkyLight, from.GroundLight);
        (MiddleSky, HighSky, DeepAir) = (from.MiddleSky, from.HighSky, from.DeepAir);
    }

    /// <param name="ambient">The tint of all light that does not come from the sun.</param>
    public void Apply(Color ambient)
    {
        var scene = Surroundings.Current;
        (scene.SunDirection, scene.Sun, scene.SkyLight, scene.GroundLight) = (Vector3.Normalize(SunDirection), Sun, SkyLight * ambient, GroundLight * ambient);
        (scene.MiddleSky, scene.HighSky, scene.DeepAir) = (MiddleSky, HighSky, DeepAir);
    }
}
