namespace Zephyrine;

/// <summary>
/// What a feature notes about one object that it loads from a bundle: who waits for it, how far it has come and how many
/// use it. The feature itself asks for the bundle and passes the answers on.
/// </summary>
public class AssetBundleLoadData<T>(string assetName = "", float progress = 0)
    where T : Thing
{
    public delegate void LoadingComplete(string inAssetName, T? inObject);
    public delegate void LoadingFail(string inAssetName, string inError);
    public delegate void LoadingProgressChange(string inAssetName, float inProgress);
    public delegate void WillBeUnloaded(string inAssetName);

    public string AssetName { get; } = assetName;
    public event LoadingComplete? CompletedCallback;
    public event LoadingFail? FailedCallback;
    public event LoadingProgressChange? ProgressCallback;
    public event WillBeUnloaded? WillBeUnloadedCallback;

    public float LoadingProgress { get; private set; } = progress;
    public bool LoadingIsInProgress = progress > 0;

    /// <summary>Users of the bundle.</summary>
    public int BundleRefCount;
    public T? LoadedObject { get; private set; }

    /// <summary>Nobody wants it any more, though it is still on its way.</summary>
    public bool UnloadOnLoadCompletion;

    public bool IsLoaded => LoadedObject.IsAlive();
    public bool CanUnloadBundle => BundleRefCount < 1;

    public void UpdateProgress(float progress)
    {
        LoadingProgress = progress;
        ProgressCallback?.Invoke(AssetName, progress);
    }

    public void LoadCompleted(T? loaded)
    {
        LoadedObject = loaded;
        CompletedCallback?.Invoke(AssetName, loaded);
    }

    public void LoadFailed(string error) => FailedCallback?.Invoke(AssetName, error);

    /// <summary>Tells the users before the object goes.</summary>
    public void Unloading() => WillBeUnloadedCallback?.Invoke(AssetName);

    public void ClearAllEvents() =>
        (CompletedCallback, FailedCallback, ProgressCallback, WillBeUnloadedCallback) = (null, null, null, null);
}
