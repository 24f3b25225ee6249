using static Zephyrine.ZPQualitySettings;

namespace Zephyrine;

/// <summary>The value that follows when the player steps through a setting.</summary>
public static class ZPQualitySettingsHelpers
{
    public static Anisotropic CycleValueAnisotropicFiltering(Anisotropic now) =>
        Next(now, "None", [Anisotropic.Disable, Anisotropic.Enable, Anisotropic.ForceEnable]);

    public static TextureQuality CycleValueTextureQuality(TextureQuality now) =>
        Next(
            now,
            "None",
            [TextureQuality.HalfQuality, TextureQuality.FullQuality, TextureQuality.EighthQuality, TextureQuality.QuarterQuality]
        );

    /// <summary>Hard edges are not among the choices: they are left once and never come again.</summary>
    public static TextureFilter CycleValueFilterMode(TextureFilter now) =>
        now == TextureFilter.Point ? TextureFilter.Bilinear : Next(now, "None", [TextureFilter.Bilinear, TextureFilter.Trilinear]);

    public static Shadow CycleValueShadow(Shadow now) => Next(now, "None", [Shadow.None, Shadow.Blob, Shadow.Projected]);

    public static Lighting CycleValueLighting(Lighting now) => Next(now, "Unlit", [Lighting.Unlit, Lighting.Diffuse]);

    public static TrackPieceQuality CycleValueTrackPieceQuality(TrackPieceQuality now) =>
        Next(now, "None", [TrackPieceQuality.None, TrackPieceQuality.Low, TrackPieceQuality.Medium, TrackPieceQuality.High]);

    public static PickupBlobShadow CycleValuePickupBlobShadow(PickupBlobShadow now) =>
        Next(now, "Off", [PickupBlobShadow.Off, PickupBlobShadow.On], "BonusItemShadows");

    /// <summary>The next value of a list; a value that is not on it gives the first.</summary>
    internal static T Next<T>(T now, string first, T[] values, string what = "inCurrentValue")
    {
        int at = Array.IndexOf(values, now);
        if (at < 0)
            KorvexLog.Warn(LogChannel, "Unrecognized '" + what + "' value:{0} resetting to " + first, now);
        return values[(at + 1) % values.Length];
    }
}
