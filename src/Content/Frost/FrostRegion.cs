namespace Content;

/// <summary>The second region: a great wall over frozen mountains, in the last light of a winter's day.</summary>
public static class FrostRegion
{
    public const string Name = "Frost";
    public const int ID = 1;

    internal static readonly string[] Sources = ["Zephyrine/Track", "Content/Modelling", "Content/Tracks", "Content/Terrace", "Content/Frost", "Content/Sounds"];

    public static readonly RegionBundleInfo Info = new()
    {
        RegionID = ID, PrefabName = "Region" + Name, BundleName = "Region" + Name, BundleLocation = AssetBundleLocation.Shipped, BundleVersion = 1, ZoneBundles = [FrostBase.Info, FrostPiste.Info],
    };

    public static readonly Recipe Recipe = new(Info, [.. Sources, "Engine/Animation", "Zephyrine/Game", "Zephyrine/Runner", "Content/Figures", "Content/Effects", "Content/Region"], () => [("Regions/" + Name, Make())]);

    static SceneObject Make()
    {
        var region = new SceneObject(Name);
        region.Add(new RegionInfo
        {
            Name = Name, ID = ID, DisplayName = "Frost", DistanceTriggers = true,
            StartingSection = RegionPacing.StartingSection(ID), DefaultPacing = RegionPacing.Make(ID),
            ChaserPrefab = Chasers.Pack(), SkyboxPrefab = FrostHorizon.Make(),
            AmbientLight = Color.White, GlobalLightColor = new(1, 0.8f, 0.82f), CharacterShadowTint = Color.Hex("8E9CE0"),
        });
        region.Add(new RegionSky
        {
            SunDirection = new(-0.62f, 0.5f, -0.42f), Sun = new Color(2.9f, 1.85f, 1.6f), SkyLight = new(0.34f, 0.42f, 0.78f), GroundLight = new(0.16f, 0.17f, 0.34f),
            MiddleSky = new(0.5f, 0.5f, 0.82f), HighSky = new(0.07f, 0.1f, 0.34f), DeepAir = new(0.36f, 0.38f, 0.62f),
        });
        region.Add(new RegionVertexFog { FogColor = new(1, 0.66f, 0.68f), FogStart = 14, FogEnd = 92, FogStartFlyIn = 40, FogEndFlyIn = 260, FogMultiplier = 1 });
        region.Add(EffectLibrary.Snowy);
        region.Add(new RegionMusic { MenuMusic = FrostMusic.Menu(), GameMusic = FrostMusic.Run() });
        region.Add(new RegionCameraSettings { NearClipPlane = 0.3f, FarClipPlane = 160, BackgroundColor = Color.Black, CameraClips = [Flights.Arrival(), Flights.SetOff()] });
        return region;
    }
}
