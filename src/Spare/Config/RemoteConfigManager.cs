namespace Zephyrine;

/// <summary>Where a service for remote configuration would answer. There is none: it never starts, and the first request waits for ever.</summary>
public sealed class RemoteConfigManager : Component
{
    const string LogChannel = "RemoteConfigManager";

    bool _initialized;
    Action<bool>? _callbackHandler;

    /// <returns>Whether a first fetch has begun.</returns>
    public bool Initialize(Action<bool>? inFetchComplete)
    {
        KorvexAssert.Code(!_initialized, "Called RemoteConfigManager.Initialize more than once", KorvexAssert.Type.Always);
        _initialized = true;
        return false;
    }

    /// <returns>Whether the request was taken: one at a time.</returns>
    public bool RefetchAndActivate(Action<bool> inFetchComplete)
    {
        if (!_initialized || _callbackHandler is not null)
            return false;
        _callbackHandler = inFetchComplete;
        return true;
    }

    public void OnRemoteConfigFetchComplete(bool inSuccess)
    {
        KorvexLog.Log(LogChannel, "OnRemoteConfigFetchComplete success: {0}", inSuccess);
        var waiting = _callbackHandler;
        _callbackHandler = null;
        waiting?.Invoke(inSuccess);
    }
}
