namespace Zephyrine;

/// <summary>A chest that waits for its player: it shakes now and then, on real time, for it also waits in a pause.</summary>
public sealed class Impatient : Component
{
    const float Rest = 3,
        Seconds = 0.7f,
        Tilt = 9;

    double _moves;

    protected override void Update()
    {
        if (Time.RealNow < _moves)
            return;
        _moves = Time.RealNow + Rest;
        Tween.To(this, 0, 1, Seconds, share =>
        {
            float swing = MathF.Sin(share * 3 * MathF.Tau) * (1 - share);
            Object.LocalRotation = Space.FromAngles(0, 0, swing * Tilt);
            Object.LocalScale = new(1 + 0.12f * MathF.Sin(share * MathF.PI));
        });
        Sparkles.Burst(Object.Parent!, new(0, 18), 6, 90);
    }
}
