/*
 * Sets the sunlight of the sky through the creator of the piece, either to a fixed value or to
 * that of the piece's zone.
 */
namespace Zephyrine;

/// <summary>Changes how brightly the sky shines.</summary>
public sealed class TrackTriggerSetSkyboxSunlight : TrackPieceTrigger
{
    public enum SetSunlightType
    {
        ZoneSunlightValue,
        CustomValue,
    }

    public SetSunlightType SetSunlight;
    public float CustomSunlightValue = 1;
    protected override bool Lasts => true;

    protected override void DoTrigger(float currentSpeed, float relSpeed)
    {
        if (FindPiece() is not { Creator: { } creator } piece)
            return;
        // Null when the zone is not found; the sky then keeps its present brightness.
        float? value = SetSunlight == SetSunlightType.CustomValue ? CustomSunlightValue : creator.GetZoneInfo(piece.GetZoneID())?.Sunlight;
        if (value is { } sunlight)
            creator.SetSunlight(sunlight);
    }
}
