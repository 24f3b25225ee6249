/*
 * Supplies ready-made quality settings from a fixed table, which the lookup by level, the choice
 * by memory and the choice for the device read. ZPQualitySettingsManager looks up a level here
 * before it applies it, and asks for the device's choice at a start where the player has chosen
 * nothing. That choice takes the lowest of three limits: the drawing quality now set, the memory,
 * and the levels that LatePictures has found too slow. Nothing is applied or saved here.
 */
using static Zephyrine.ZPQualitySettings;

namespace Zephyrine;

/// <summary>The five levels of quality that a player can choose, and the choice for a machine on which he has not.</summary>
public static class DefaultZPQualitySettings
{
    /// <summary>
    /// The position of an entry must equal its level number, because the lookups index by level and
    /// the result's QualitySettingLevel is compared and saved. Entries run from the least work to
    /// the most, so the smaller of two levels is the lighter one.
    /// </summary>
    static readonly ZPQualitySettings[] _levels =
    [
        Level(
            0,
            "UltraLow",
            TextureQuality.QuarterQuality,
            TextureFilter.Point,
            0,
            SkinWeights.OneBone,
            0.1f,
            Shadow.None,
            Lighting.Unlit,
            TrackPieceQuality.None,
            0
        ),
        Level(
            1,
            "Low",
            TextureQuality.QuarterQuality,
            TextureFilter.Bilinear,
            0,
            SkinWeights.OneBone,
            0.3f,
            Shadow.Blob,
            Lighting.Unlit,
            TrackPieceQuality.Low,
            0.5f
        ),
        Level(
            2,
            "Medium",
            TextureQuality.FullQuality,
            TextureFilter.Bilinear,
            1,
            SkinWeights.TwoBones,
            1,
            Shadow.Projected,
            Lighting.Diffuse,
            TrackPieceQuality.Medium,
            1
        ),
        Level(
            3,
            "High",
            TextureQuality.FullQuality,
            TextureFilter.Bilinear,
            1,
            SkinWeights.TwoBones,
            2,
            Shadow.Projected,
            Lighting.Diffuse,
            TrackPieceQuality.High,
            1
        ),
        Level(
            4,
            "UltraHigh",
            TextureQuality.FullQuality,
            TextureFilter.Trilinear,
            1,
            SkinWeights.TwoBones,
            2,
            Shadow.Projected,
            Lighting.Diffuse,
            TrackPieceQuality.High,
            1
        ),
    ];

    /// <summary>
    /// Derives what follows from other arguments: one lighting value serves both the runner and the
    /// track, anisotropy is forced only at level 4, and pickups have shadows from level 2 up.
    /// </summary>
    static ZPQualitySettings Level(
        int level,
        string name,
        TextureQuality textures,
        TextureFilter filter,
        int lights,
        SkinWeights weights,
        float lod,
        Shadow shadow,
        Lighting lighting,
        TrackPieceQuality objects,
        float coins
    ) =>
        new()
        {
            QualitySettingName = name,
            QualitySettingLevel = level,
            MasterTextureQuality = textures,
            TextureFilterMode = filter,
            PixelLightCount = lights,
            AnisotropicSetting = level == 4 ? Anisotropic.ForceEnable : Anisotropic.Disable,
            BoneBlendWeights = weights,
            LodBias = lod,
            RunnerAndChaserShadow = shadow,
            RunnerAndChaserLighting = lighting,
            SkinnedTrackLighting = lighting,
            TrackPieceQualityObjects = objects,
            CoinsToMeterPct = coins,
            BonusItemShadows = level < 2 ? PickupBlobShadow.Off : PickupBlobShadow.On,
        };

    public static int GetNumDefaultQualitySettingLevels() => _levels.Length;

    /// <summary>
    /// Clamps, so -1 gives level 0 and 9 gives level 4. The copy keeps a caller's changes out of
    /// the shared table.
    /// </summary>
    public static ZPQualitySettings GetMatchingOrClosestDefaultQualitySettingsByLevel(int inLevel) =>
        _levels[Math.Clamp(inLevel, 0, _levels.Length - 1)].Copy();

    /// <summary>
    /// The best quality that the machine probably draws well, as far as its memory allows. A desktop with a graphics card begins with the
    /// best; if that crashes the game, the next start takes a lower one.
    /// </summary>
    public static ZPQualitySettings GetDefaultQualitySettingsForDevice()
    {
        // The added 1 reverses the subtraction with which ZPQualitySettingsManager.SetDrawing
        // turns a level into a drawing quality.
        var drawn = GetMatchingOrClosestDefaultQualitySettingsByLevel((int)Surroundings.Current.Quality + 1);
        var held = GetDefaultVisualQualityFromDeviceMemory(KorvexSystemUtilities.GetHardwareMemorySize());
        // Without a record for this graphics card this is int.MaxValue, which limits nothing.
        int inTime = LatePictures.HighestInTime;
        // The tightest limit wins: levels 4 by drawing, 1 by memory and 3 by lateness give 1.
        return GetMatchingOrClosestDefaultQualitySettingsByLevel(
            Math.Min(drawn.QualitySettingLevel, Math.Min(held.QualitySettingLevel, inTime))
        );
    }

    /// <summary>
    /// Memory of 3500 MB gives level 1 and 4096 MB gives level 4; levels 2 and 3 never come from
    /// here. The result is the table's own entry, not a copy, so callers must only read it.
    /// </summary>
    public static ZPQualitySettings GetDefaultVisualQualityFromDeviceMemory(int iDeviceSystemMemoryInMB) =>
        _levels[
            iDeviceSystemMemoryInMB switch
            {
                >= 4096 => _levels.Length - 1,
                >= 3072 => 1,
                _ => 0,
            }
        ];
}
