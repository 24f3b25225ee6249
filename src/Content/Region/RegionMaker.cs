namespace Content;

/// <summary>Puts the templates of regions together: what all of them have, around what is each one's own.</summary>
static class RegionMaker
{
    const float ShadeOfShadows = 0.07f;

    public static RegionBundleInfo Bundle(int id, string name, params List<ZoneBundleInfo> zones) =>
        new()
        {
            RegionID = id,
            PrefabName = "Region" + name,
            BundleName = "Region" + name,
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
            ZoneBundles = zones,
        };

    /// <param name="sun">The way to it.</param>
    /// <param name="air">The colour of far things, and of the sky at the horizon.</param>
    /// <param name="light">Tints the runner in the sun.</param>
    /// <param name="shadow">Tints figures in the shade, and a little what lies in shadows.</param>
    /// <param name="clear">Metres to which the air hides nothing; from some more on it hides all.</param>
    /// <param name="glow">The road under a runner whom nothing can harm.</param>
    /// <param name="arrival">How travellers come here, when not from high above.</param>
    /// <param name="music">Without any the game's own music plays.</param>
    public static SceneObject Make(
        RegionBundleInfo bundle,
        SceneObject horizon,
        RegionSky sky,
        Vector3 sun,
        Color air,
        RunnerEffectsMapping ground,
        Color light,
        string shadow,
        string glow,
        RegionMusic? music = null,
        float clear = 14,
        float lost = 92,
        Clip? arrival = null
    )
    {
        string name = bundle.PrefabName["Region".Length..];
        var region = new SceneObject(name);
        region.Add(
            new RegionInfo
            {
                Name = name,
                ID = bundle.RegionID,
                DisplayName = name,
                DistanceTriggers = true,
                StartingSection = RegionPacing.StartingSection(bundle.RegionID),
                DefaultPacing = RegionPacing.Make(bundle.RegionID),
                FreePreviewPacing = RegionPacing.MakePreview(bundle.RegionID),
                SkyboxPrefab = horizon,
                AmbientLight = Color.White,
                RegionSunlightRotation = Space.ToAngles(Space.Look(-sun)),
                ProjectedShadowColor = (Color.Hex(shadow) * ShadeOfShadows).Fade(1),
                GlobalLightColor = light,
                // Real shadows darken figures already, where they are drawn.
                CharacterShadowTint = Color.Lerp(Color.Hex(shadow), Color.White, 0.6f),
                TrackInvincibleMaterial = new()
                {
                    Name = "RoadOfLight",
                    DoubleSided = true,
                    Color = Color.Hex(glow).Fade(0.82f),
                },
            }
        );
        region.Add(sky);
        region.Add(
            new RegionVertexFog
            {
                FogColor = air,
                FogStart = clear,
                FogEnd = lost,
                FogStartFlyIn = 40,
                FogEndFlyIn = 260,
                FogMultiplier = 1,
            }
        );
        region.Add(ground);
        if (music is not null)
            region.Add(music);
        region.Add(
            new RegionCameraSettings
            {
                NearClipPlane = 0.3f,
                FarClipPlane = 160,
                BackgroundColor = Color.Black,
                CameraClips = [arrival ?? Flights.Arrival(), Flights.SetOff()],
            }
        );
        return region;
    }
}
