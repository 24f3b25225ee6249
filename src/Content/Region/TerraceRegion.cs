namespace Content;

/// <summary>The first region: an old stone road high in green mountains, in the light of a late afternoon.</summary>
public static class TerraceRegion
{
    public const string Name = "Terrace";

    public static readonly RegionBundleInfo Info = new()
    {
        RegionID = 0, PrefabName = "Region" + Name, BundleName = "Region" + Name, BundleLocation = AssetBundleLocation.Shipped, BundleVersion = 1, ZoneBundles = [TerraceBase.Info, TerraceGorge.Info, TerraceMine.Info],
    };

    public static readonly Recipe Recipe = new(Info, ["Engine/Animation", "Zephyrine/Track", "Zephyrine/Game", "Zephyrine/Runner", "Content/Modelling", "Content/Figures", "Content/Effects", "Content/Region", "Content/Tracks"],
        () => [("Regions/" + Name, Make())]);

    static SceneObject Make()
    {
        var region = new SceneObject(Name);
        region.Add(new RegionInfo
        {
            Name = Name, ID = 0, DisplayName = "Terrace", DistanceTriggers = true,
            StartingSection = RegionPacing.StartingSection(0), DefaultPacing = RegionPacing.Make(0),
            ChaserPrefab = Chasers.Pack(), SkyboxPrefab = TerraceHorizon.Make(),
            AmbientLight = Color.White, GlobalLightColor = new(1, 0.92f, 0.8f), CharacterShadowTint = Color.Hex("9FB4D6"),
        });
        // Low in the left front of a runner who sets out; the horizon has the colour of the air.
        region.Add(new RegionSky { SunDirection = new(0.55f, 0.62f, -0.5f) });
        region.Add(new RegionVertexFog { FogColor = new(1, 0.76f, 0.5f), FogStart = 14, FogEnd = 92, FogStartFlyIn = 40, FogEndFlyIn = 260, FogMultiplier = 1 });
        region.Add(EffectLibrary.Stony);
        region.Add(new RegionCameraSettings { NearClipPlane = 0.3f, FarClipPlane = 160, BackgroundColor = Color.Black, CameraClips = [Flights.Arrival(), Flights.SetOff()] });
        return region;
    }
}
