namespace Zephyrine;

/// <summary>Shows some objects of a piece until the runner enters the piece's zone.</summary>
public sealed class TrackEvent : Component
{
    public List<SceneObject> ObjectsToDisable = [];

    public void OnSpawned() => Switch(true);

    public void DisableObjects() => Switch(false);

    void Switch(bool on)
    {
        foreach (var item in ObjectsToDisable)
            item.Active = on;
    }
}
