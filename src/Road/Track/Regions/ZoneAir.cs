namespace Zephyrine;

/// <summary>Light, air and sky of a zone that has its own, as a mine does: they take the place of the region's while the runner is there.</summary>
public sealed class ZoneAir : Component
{
    public Color Sun,
        SkyLight,
        GroundLight;
    public Color Horizon,
        MiddleSky,
        HighSky,
        DeepAir;

    /// <summary>Metres where the air begins to hide things, and where it hides them whole.</summary>
    public float FogStart,
        FogEnd;

    /// <param name="share">Share of the way from what is there now.</param>
    public void Mix(float share)
    {
        var scene = Surroundings.Current;
        scene.Sun = Color.Lerp(scene.Sun, Sun, share);
        scene.SkyLight = Color.Lerp(scene.SkyLight, SkyLight, share);
        scene.GroundLight = Color.Lerp(scene.GroundLight, GroundLight, share);
        scene.Horizon = Color.Lerp(scene.Horizon, Horizon, share);
        scene.MiddleSky = Color.Lerp(scene.MiddleSky, MiddleSky, share);
        scene.HighSky = Color.Lerp(scene.HighSky, HighSky, share);
        scene.DeepAir = Color.Lerp(scene.DeepAir, DeepAir, share);
        scene.FogStart = float.Lerp(scene.FogStart, FogStart, share);
        scene.FogEnd = float.Lerp(scene.FogEnd, FogEnd, share);
    }
}
