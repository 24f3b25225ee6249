namespace Zephyrine;

/// <summary>Short ways to hang objects on one another and to tell where they hang.</summary>
public static class GameObjectExtensions
{
    /// <summary>Hangs the child on its parent's own place, unturned. It keeps its scale.</summary>
    public static void AttachTo(this SceneObject child, SceneObject parent)
    {
        child.SetParent(parent, keepWorld: false);
        child.LocalPosition = Vector3.Zero;
        child.LocalRotation = Quaternion.Identity;
    }
}
