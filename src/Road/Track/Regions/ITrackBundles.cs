namespace Zephyrine;

/// <summary>Brings the content of regions and zones. Every request is answered exactly once, on a later frame.</summary>
public interface ITrackBundles
{
    /// <summary>The content is on this device.</summary>
    bool IsLocal(TrackBundleInfo bundle);

    /// <param name="progress">Told the share that has come, any number of times before the answer.</param>
    /// <param name="completed">Gets the template of the region or zone; null when the bundle holds none.</param>
    void Load(TrackBundleInfo bundle, Action<float> progress, Action<SceneObject?> completed, Action<BundleLoadErrorType, string> failed);

    /// <summary>Lets the bundle go, with its objects or without them; also one that is still on its way.</summary>
    void Unload(TrackBundleInfo bundle, bool withObjects);
}
