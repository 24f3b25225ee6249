namespace Engine;

/// <summary>
/// Draws the meshes and particles below it before all widgets, at their place in the interface and in its units: confetti,
/// sparks, a turning chest. Other cameras must leave this layer out.
/// </summary>
public sealed class InFront : Component
{
    /// <summary>The layer of things that stand in the interface.</summary>
    public const int Layer = 5;

    /// <summary>Units before and behind the sheet that are seen.</summary>
    const float Depth = 2000;

    static readonly PerGame<Camera?> _camera = new();

    protected internal override void Enabled()
    {
        Object.SetLayerBelow(Layer);
        if (_camera.Value.IsAlive())
            return;
        var eye = SceneObject.Create("interface camera");
        eye.IsKept = true;
        eye.LocalPosition = new(0, 0, -Depth);
        _camera.Value = eye.Add(
            new Camera
            {
                Near = 1,
                Far = 2 * Depth,
                Layers = 1 << Layer,
                Depth = Camera.OverInterface,
                IsOutdoors = false,
            }
        );
        eye.Add(new Lens());
    }

    /// <summary>Keeps the picture as high as the window.</summary>
    sealed class Lens : Component
    {
        protected internal override void LateUpdate() => Object.Get<Camera>()!.FlatSize = Screen.Current.Whole.Y / 2;

        protected internal override void Enabled() => LateUpdate();
    }
}
