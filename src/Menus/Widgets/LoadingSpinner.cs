namespace Zephyrine;

/// <summary>A wheel that turns while something is awaited.</summary>
public sealed class LoadingSpinner() : Turning(-150)
{
    public static LoadingSpinner Create(SceneObject parent, Frame frame) =>
        Kit.Picture(parent, "Gear", frame, "Spinner").Object.Add(new LoadingSpinner());
}
