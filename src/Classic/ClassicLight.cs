namespace Zephyrine;

/// <summary>Dusk over the classic jungle: a red sun low behind the runner's left, violet air over a dark river.</summary>
static class ClassicLight
{
    public static void Apply()
    {
        var light = Surroundings.Current;
        light.SunDirection = Vector3.Normalize(new(-0.6f, 0.5f, 0.45f));
        light.Sun = new Color(1.6f, 0.86f, 0.46f) * 1.7f;
        (light.SkyLight, light.GroundLight) = (new(0.34f, 0.30f, 0.50f), new(0.12f, 0.16f, 0.15f));
        (light.Horizon, light.MiddleSky, light.HighSky, light.DeepAir) = (
            Color.Hex("F08A4A"),
            Color.Hex("8A4E74"),
            Color.Hex("2A2456"),
            Color.Hex("1E3A3C")
        );
        light.FogStart = 14;
        light.FogEnd = 54;
        light.FogStrength = 0.85f;
        light.GroundHeight = -1.5f;
    }
}
