namespace Zephyrine;

/// <summary>What designers set for a whole region: distances, materials, light, sky and its usual pacing.</summary>
public sealed class RegionInfo : Component
{
    public string Name = "";
    public int ID;
    public string DisplayName = "";

    /// <summary>Track materials with their fading twins, shared by all zones.</summary>
    public List<TrackMaterialPair> CommonFadeMaterials = [];

    /// <summary>Replacements at low quality: each Opaque gives way to its Alpha.</summary>
    public List<TrackMaterialPair> SimpleMaterials = [];

    /// <summary>The track while the runner is invincible.</summary>
    public Material? TrackInvincibleMaterial;

    /// <summary>The relic of the start scene.</summary>
    public Material? RelicMaterial;

    /// <summary>Metres ahead of the runner up to which the track is built.</summary>
    public float GrowDistance = 80;

    /// <summary>Metres beyond which pieces are hidden, and from which they fade in.</summary>
    public float CullDistance = 80;

    /// <summary>Metres at which a piece has faded in.</summary>
    public float FadeInEndDistnace = 65;

    /// <summary>Metres within which pieces are drawn without fading.</summary>
    public float FullyOpaqueDistance = 50;

    public Color AmbientLight = Color.White;

    /// <summary>The light on the runner: its colour, the strength of the sun's part and that of what the ground throws back.</summary>
    public Color GlobalLightColor = Color.White;
    public float GlobalLightIntensity = 1,
        GlobalLightBounceIntensity = 1;

    /// <summary>What of the sun's light still gets into shadows.</summary>
    public Color ProjectedShadowColor = Color.Black;

    /// <summary>The way of the sun's light, in degrees. It turns all shadows.</summary>
    public Vector3 RegionSunlightRotation = new(43.7f, 332.53f, 359.013f);

    /// <summary>Tint of runner and chaser in shadow.</summary>
    public Color CharacterShadowTint = new(0.12f, 0.39f, 0.71f);

    public TrackSection? StartingSection;

    /// <summary>Templates: a run gets a copy.</summary>
    public ZPTrackPacing? DefaultPacing,
        FreePreviewPacing;
    public SceneObject? SkyboxPrefab;

    /// <summary>A pack of its own; without one the usual beasts come.</summary>
    public SceneObject? ChaserPrefab;

    /// <summary>Triggers of pieces fire by the runner's distance.</summary>
    public bool DistanceTriggers;
}
