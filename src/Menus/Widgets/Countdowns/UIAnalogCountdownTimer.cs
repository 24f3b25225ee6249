namespace Zephyrine;

/// <summary>A small clock that a day fills, with a hand that goes round once; sparks fly when the day is over.</summary>
public sealed class UIAnalogCountdownTimer : UICountdownTimer
{
    static readonly TimeSpan _totalTime = TimeSpan.FromDays(1);
    static readonly Color _face = Color.Hex("5A402C"),
        _gone = Color.Hex("F0A030"),
        _pale = Color.Hex("FFF6D8");

    Picture _fill = null!;
    SceneObject _hand = null!;

    public static UIAnalogCountdownTimer Create(SceneObject parent, Frame frame)
    {
        var face = Kit.Picture(parent, "Disc", frame, "Clock");
        (face.Tint, face.CatchesTouches) = (_face, false);
        float side = frame.Growth.Y;
        var fill = Kit.Picture(face.Object, "Disc", Frame.Fill(3, 3, 3, 3), "Gone");
        (fill.Tint, fill.CatchesTouches, fill.FillWay) = (_gone, false, FillWay.Clockwise);
        var hand = Kit.Node(face.Object, "Hand", new(Frame.Middle, Frame.Middle, Frame.Bottom, default, new(side * 0.1f, side * 0.4f)));
        hand.Add(new Shade { Tint = _pale, CatchesTouches = false });
        return face.Object.Add(new UIAnalogCountdownTimer { _fill = fill, _hand = hand });
    }

    protected override void OnCountdownUpdate(TimeSpan left) => Turn(1 - Math.Clamp((float)(left / _totalTime), 0, 1));

    protected override void OnCountdownExpire()
    {
        Turn(1);
        Sparkles.Burst(Object, default, 10, 60);
    }

    /// <param name="progress">The share of the day that has gone.</param>
    void Turn(float progress)
    {
        _fill.Fill = progress;
        _hand.LocalRotation = Space.FromAngles(0, 0, -360 * progress);
    }
}
