namespace Zephyrine;

/// <summary>A small clock that a day fills, with a hand that goes round once; sparks fly when the day is over.</summary>
public sealed class UIAnalogCountdownTimer(Picture fill, SceneObject hand) : UICountdownTimer
{
    public static UIAnalogCountdownTimer Create(SceneObject parent, Frame frame)
    {
        var face = Kit.Picture(parent, "Disc", frame, "Clock", Color.Hex("5A402C")).Object;
        var fill = Kit.Picture(face, "Disc", Frame.Fill(3, 3, 3, 3), "Gone", Color.Hex("F0A030"));
        fill.FillWay = FillWay.Clockwise;
        float side = frame.Growth.Y;
        var hand = Kit.Node(face, "Hand", new(Frame.Middle, Frame.Middle, Frame.Bottom, default, new(side * 0.1f, side * 0.4f)));
        hand.Add(new Shade { Tint = Color.Hex("FFF6D8"), CatchesTouches = false });
        return face.Add(new UIAnalogCountdownTimer(fill, hand));
    }

    protected override void OnCountdownUpdate(TimeSpan left) => Turn(1 - Math.Clamp((float)left.TotalDays, 0, 1));

    protected override void OnCountdownExpire()
    {
        Turn(1);
        Sparkles.Burst(Object, default, 10, 60);
    }

    /// <param name="progress">The share of the day that has gone.</param>
    void Turn(float progress)
    {
        fill.Fill = progress;
        hand.LocalRotation = Space.FromAngles(0, 0, -360 * progress);
    }
}
