/*
 * Builds a light from three pictures under one node and turns two of them. Create hands back the
 * node, and Update moves the rays on by the clock.
 */
namespace Zephyrine;

/// <summary>Warm light with rays that turn against each other.</summary>
public sealed class Halo : Component
{
    const float DegreesPerSecond = 22;

    SceneObject _wide = null!,
        _narrow = null!;
    float _turn;

    public static SceneObject Create(SceneObject parent, Vector2 place, float size)
    {
        var node = Kit.Node(parent, "Halo", Frame.At(Frame.Middle, place.X, place.Y, size, size));
        node.Add(new Halo { _wide = Light("Rays", 1, "FFC85A90"), _narrow = Light("Rays", 0.72f, "FFF0B0C0") });
        // Not kept in a field, as the glow does not turn.
        Light("Glow", 0.8f, "FFD070E0");
        return node;

        SceneObject Light(string sprite, float share, string tint)
        {
            var light = Kit.Picture(node, sprite, Frame.At(Frame.Middle, 0, 0, size * share, size * share));
            light.Tint = Color.Hex(tint);
            return light.Object;
        }
    }

    protected override void Update()
    {
        _turn += DegreesPerSecond * Clock.Step;
        _wide.LocalRotation = Space.FromAngles(0, 0, _turn);
        // Turns the other way and 1.3 times as fast: after one second the wide rays stand at 22
        // degrees and these at 15 - 28.6 = -13.6.
        _narrow.LocalRotation = Space.FromAngles(0, 0, 15 - _turn * 1.3f);
    }
}
