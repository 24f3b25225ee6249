namespace Zephyrine;

/// <summary>Warm light with rays that turn against each other, and swell and shrink, each in its own time.</summary>
public sealed class Halo : Component
{
    const float DegreesPerSecond = 22,
        Smallest = 0.9f,
        Largest = 1.4f;

    /// <summary>From small to large.</summary>
    const float WideSeconds = 4,
        NarrowSeconds = 3,
        GlowSeconds = 6;

    SceneObject _wide = null!,
        _narrow = null!,
        _glow = null!;
    float _time;

    public static SceneObject Create(SceneObject parent, Vector2 place, float size)
    {
        var node = Kit.Node(parent, "Halo", Frame.At(Frame.Middle, place.X, place.Y, size, size));
        node.Add(
            new Halo
            {
                _wide = Light("Rays", 1, "FF9A3090"),
                _narrow = Light("Rays", 0.72f, "FFC860C0"),
                _glow = Light("Glow", 0.8f, "FFD070E0"),
            }
        );
        return node;

        SceneObject Light(string sprite, float share, string tint)
        {
            var light = Kit.Picture(node, sprite, Frame.Sized(size * share));
            light.Tint = Color.Hex(tint);
            return light.Object;
        }
    }

    protected override void Update()
    {
        _time += Clock.Step;
        float turn = DegreesPerSecond * _time;
        _wide.LocalRotation = Space.FromAngles(0, 0, turn);
        _narrow.LocalRotation = Space.FromAngles(0, 0, 15 - turn * 1.3f);
        ScaleTween(_wide, WideSeconds);
        ScaleTween(_narrow, NarrowSeconds);
        ScaleTween(_glow, GlowSeconds);
    }

    void ScaleTween(SceneObject light, float seconds) =>
        light.LocalScale = new(float.Lerp(Smallest, Largest, (1 - MathF.Cos(_time / seconds * MathF.PI)) / 2));
}
