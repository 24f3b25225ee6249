/*
 * Makes short-lived star pictures over its object in repeated rounds. Started schedules Flash,
 * which creates one star per entry of the table and gives each its own tween; the tween grows,
 * turns and finally destroys it, so no star is kept in a field.
 */
namespace Zephyrine;

/// <summary>Light that runs over the emblem every few seconds, from letter to letter.</summary>
public sealed class Glint : Component
{
    const float Interval = 6,
        First = 1.2f,
        Later = 0.13f,
        Seconds = 0.5f,
        Turn = 100;

    /// <summary>Where the light flashes, from the emblem's middle, and how large.</summary>
    static readonly (Vector2 Place, float Size)[] _flashes =
    [
        (new(-262, 78), 86),
        (new(-96, 62), 52),
        (new(58, 64), 46),
        (new(246, 92), 72),
        (new(236, 28), 120),
    ];

    protected override void Started() => Repeat(First, Interval, Flash);

    void Flash()
    {
        // The index staggers the starts: the fifth star waits 4 * 0.13 = 0.52 seconds and is gone
        // after about 1.02, long before the next round.
        foreach (var (i, (place, size)) in _flashes.Index())
        {
            Frame where = new(Frame.Middle, Frame.Middle, Frame.Middle, place, new(size));
            var star = Kit.Picture(Object, "sparkleParticle", where, "Spark").Object;
            // Zero size keeps a star unseen while it waits for its delay.
            star.LocalScale = default;
            Tween
                .Run(star, Seconds, share =>
                {
                    // Half a sine wave: nothing at share 0, full size at 0.5, nothing again at 1.
                    star.LocalScale = new(MathF.Sin(share * MathF.PI));
                    star.LocalRotation = Space.FromAngles(0, 0, share * Turn);
                })
                .With(Ease.Linear)
                .After(i * Later)
                .OnDone(star.Destroy);
        }
    }
}
