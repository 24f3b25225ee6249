namespace Zephyrine;

/// <summary>Finds, makes and arranges scene objects.</summary>
public static class GameObjectHelper
{
    const string LogChannel = "Utilities";

    /// <summary>The object of that name, or at that path, below another: its own children first.</summary>
    public static SceneObject? GetChildByName(string name, SceneObject parent) => parent.Find(name);

    /// <summary>A copy of the template at a resource path, named "_" and the path; null with an error line when there is none.</summary>
    public static SceneObject? CreateObjectFromPrefab(string path)
    {
        if (Resources.Load<SceneObject>(path) is not { } template)
        {
            KorvexLog.Error(LogChannel, "WorldInfo::CreateObjectFromPrefab() - Could not load prefab: {0}!", path);
            return null;
        }
        var made = SceneObject.Instantiate(template);
        made.Name = "_" + path;
        return made;
    }

    /// <summary>The wanted component of a new copy. The copy stays in the scene when it has none.</summary>
    public static T? CreateObjectFromPrefab<T>(string path)
        where T : Component
    {
        if (CreateObjectFromPrefab(path) is not { } made)
            return null;
        var component = made.Get<T>();
        KorvexLog.ErrorIf(
            component is null,
            LogChannel,
            "WorldInfo::CreateObjectFromPrefab() - Could not find component in prefab: {0}!",
            path
        );
        return component;
    }

    public static bool GetActive(SceneObject? item) => item.IsAlive() && item.ActiveInHierarchy;

    /// <summary>Puts the child at its parent's place, unturned and in natural size, on the parent's layer.</summary>
    public static void AddChild(SceneObject parent, SceneObject child)
    {
        child.AttachTo(parent);
        child.LocalScale = Vector3.One;
        child.Layer = parent.Layer;
    }

    /// <summary>A copy of a template that hangs below the parent as after <see cref="AddChild"/>.</summary>
    public static SceneObject AddChildGO(SceneObject parent, SceneObject template)
    {
        var made = SceneObject.Instantiate(template);
        AddChild(parent, made);
        made.SetLayerBelow(parent.Layer);
        return made;
    }

    /// <summary>Sets the switch of every object of a branch: parents first when on, children first when off.</summary>
    public static void SetActiveRecursively(SceneObject item, bool active)
    {
        if (active)
            item.Active = true;
        foreach (var child in item.Children.ToArray())
            SetActiveRecursively(child, active);
        if (!active)
            item.Active = false;
    }

    /// <summary>Switches off the first component of a kind on the object or below it.</summary>
    public static void DisableComponent<T>(SceneObject item)
        where T : Component
    {
        if (item.Below<T>(inactive: true) is { } found)
            found.IsEnabled = false;
    }
}
