using System.Text;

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

    /// <summary>Frees the child; it stays where it is in the world.</summary>
    public static void Detach(this SceneObject child) => child.SetParent(null);

    /// <summary>Switches the object that carries a component, when both are still there.</summary>
    public static void SetActive(this Component? component, bool active)
    {
        if (component.IsAlive() && component.Object.IsAlive())
            component.Object.Active = active;
    }

    public static List<SceneObject> CreateListOfChildren(this SceneObject item) => [.. item.Children];

    /// <summary>The object's name behind those of its nearest parents, as "Root/Mid/Leaf".</summary>
    public static string GetHierarchyPath(this SceneObject item, string delimiter = "/", int maxDepth = int.MaxValue)
    {
        var path = new StringBuilder(item.Name);
        for (var above = item.Parent; above is not null && maxDepth-- > 0; above = above.Parent)
            path.Insert(0, above.Name + delimiter);
        return path.ToString();
    }
}
