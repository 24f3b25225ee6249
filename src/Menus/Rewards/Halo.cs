/*
 * Builds a halo from two sets of rays and a glow, and keeps them moving. Create hands the three
 * children to the component; Update works out every angle and size afresh from one running time,
 * so no frame builds on the last.
 */
namespace Zephyrine;

/// <summary>Warm light with rays that turn against each other, and swell and shrink, each in its own time.</summary>
public sealed class Halo(SceneObject wide, SceneObject narrow, SceneObject glow) : Component
{
    const float DegreesPerSecond = 22;

    float _time;

    public static SceneObject Create(SceneObject parent, Vector2 place, float size)
    {
        var node = Kit.Node(parent, "Halo", Frame.At(Frame.Middle, place.X, place.Y, size, size));
        var wide = Rays.Create(node, Frame.Sized(size), Color.Hex("FF9A3090"));
        var narrow = Rays.Create(node, Frame.Sized(size * 0.72f), Color.Hex("FFC860C0"));
        node.Add(new Halo(wide, narrow, Kit.Picture(node, "Glow", Frame.Sized(size * 0.8f), tint: Color.Hex("FFD070E0")).Object));
        return node;
    }

    protected override void Update()
    {
        _time += Clock.Step;
        float turn = DegreesPerSecond * _time;
        wide.LocalRotation = Space.FromAngles(0, 0, turn);
        // Turns at 28.6 degrees a second against the 22 of the wide rays.
        narrow.LocalRotation = Space.FromAngles(0, 0, 15 - turn * 1.3f);
        // The wide rays grow from 0.9 to 1.4 in 4 seconds and are small again after 8.
        ScaleTween(wide, 4);
        ScaleTween(narrow, 3);
        ScaleTween(glow, 6);
    }

    /// <param name="seconds">From small to large.</param>
    void ScaleTween(SceneObject light, float seconds) =>
        light.LocalScale = new(float.Lerp(0.9f, 1.4f, (1 - MathF.Cos(_time / seconds * MathF.PI)) / 2));
}
