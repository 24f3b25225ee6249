namespace Zephyrine;

/// <summary>A wheel that turns while something is awaited.</summary>
public sealed class LoadingSpinner : Component
{
    const float DegreesPerSecond = -150;

    float _turn;

    public static LoadingSpinner Create(SceneObject parent, Frame frame)
    {
        var wheel = Kit.Picture(parent, "Gear", frame, "Spinner");
        wheel.CatchesTouches = false;
        return wheel.Object.Add<LoadingSpinner>();
    }

    protected override void Update() => Object.LocalRotation = Space.FromAngles(0, 0, _turn += DegreesPerSecond * Clock.Step);
}
