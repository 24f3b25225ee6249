namespace Zephyrine;

/// <summary>A red band that praises an offer, a little askew.</summary>
static class Ribbon
{
    /// <param name="tilt">Radians.</param>
    public static void Draw(SceneObject card, string text, Frame frame, float size, float tilt, string name = "Ribbon")
    {
        if (text == "")
            return;
        var band = Kit.Picture(card, "Button_Red", frame, name);
        (band.CatchesTouches, band.Object.LocalRotation) = (false, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, tilt));
        Kit.Text(band.Object, text, Frame.Fill(6, 4, 6, 2), size, Kit.Light);
    }
}
