namespace Zephyrine;

// The way of one bundle from its file to those who asked for it.
public sealed partial class KorvexAssetBundleManager
{
    readonly record struct Failure(string Error, string? Url, bool IsShipped);

    protected override void Update()
    {
        if (!IsReady || _current is not null || _pending.Count == 0) return;
        var request = _current = _pending[0];
        _pending.RemoveAt(0);
        Run(Bring(request), request.Name, fault => Answer(request, null, new(fault.Message, null, false)));
    }

    IEnumerator<Wait> Bring(AssetBundleTrackingInfo request)
    {
        var info = request.BundleInfo;
        Bundle? bundle = null;
        Failure? failure = null;
        if (!request.DownloadOnly)
        {
            bundle = FromCache(info) ?? FromShipped(info, out failure);
            yield return Wait.Frame;
        }
        if (bundle is null && !request.UnloadOnLoadCompletion)
        {
            _folders.DeleteOldCachedBundles(info);
            var refusal = Refusal(info, out string url);
            if (refusal is null)
            {
                KorvexLog.Log(LogChannel, "fetching {0}", url);
                Tell(OnBundleLoadStartEvent, listener => listener(request.Name));
                using var job = new WebJob(url, timeout: NetworkTimeoutLength);
                while (!job.IsDone)
                {
                    Tell(request.ProgressDelegate, listener => listener(request.Name, job.Progress));
                    Tell(OnBundleLoadProgressEvent, listener => listener(request.Name, job.Progress));
                    yield return Wait.Frame;
                }
                refusal = Receive(info, job, out bundle);
            }
            // A damaged file of the game itself is worse news than a server that cannot replace it.
            if (refusal is not null) failure ??= new(refusal, url, false);
        }
        Answer(request, bundle, failure);
    }

    Bundle? FromCache(KorvexAssetBundleInfo info)
    {
        if (_folders.CacheFile(info) is not { } file || !KorvexFileSystem.FileExists(file) || KorvexFileSystem.ReadFile(file, out byte[] bytes) != KorvexFileSystem.Status.Ok) return null;
        var bundle = Open(info, bytes);
        // What cannot be read now will not be readable next time.
        if (bundle is null) KorvexFileSystem.DeleteFile(file);
        return bundle;
    }

    // Shipped files are read where they lie. A copy in the cache would take room twice and outlive an update of the game.
    Bundle? FromShipped(KorvexAssetBundleInfo info, out Failure? failure)
    {
        failure = null;
        if (_folders.ShippedFile(info) is not { } file || !KorvexFileSystem.FileExists(file)) return null;
        var bundle = KorvexFileSystem.ReadFile(file, out byte[] bytes) == KorvexFileSystem.Status.Ok ? Open(info, bytes) : null;
        if (bundle is null) failure = new(BundleErrors.ShippedCorrupt, file, true);
        return bundle;
    }

    /// <summary>Why the server need not be asked, or null.</summary>
    string? Refusal(KorvexAssetBundleInfo info, out string url)
    {
        url = _folders.OnlineFile(info) ?? "";
        return url == "" || !_downloadEnabled ? BundleErrors.NotAvailable
            : !KorvexFileSystem.CheckFreeSpace(info.BundleSize) ? BundleErrors.NotEnoughSpace
            : Time.RealNow < _silentUntil ? BundleErrors.Silent : null;
    }

    /// <summary>Checks what came and keeps it in the cache; returns what was wrong, or null.</summary>
    string? Receive(KorvexAssetBundleInfo info, WebJob job, out Bundle? bundle)
    {
        bundle = null;
        if (!job.IsSuccess)
        {
            if (job.IsNetworkError) _silentUntil = Time.RealNow + SilencePause;
            return job.Error;
        }
        if (info.CRC != 0 && info.CRC != KorvexCRC32.Calculate(job.Bytes) || Open(info, job.Bytes) is not { } received) return BundleErrors.DownloadCorrupt;
        var status = KorvexFileSystem.WriteFile(_folders.CacheFile(info)!, job.Bytes);
        // A full disk will not take the next one either.
        if (status == KorvexFileSystem.Status.NotEnoughSpace) _downloadEnabled = false;
        if (status != KorvexFileSystem.Status.Ok) return status.ToString();
        bundle = received;
        return null;
    }

    static Bundle? Open(KorvexAssetBundleInfo info, byte[] bytes)
    {
        var bundle = Bundle.Open(info.BundleName, bytes, Resources.Load<Thing>, out string? error);
        KorvexLog.WarnIf(bundle is null, LogChannel, "{0}", error);
        return bundle;
    }

    void Answer(AssetBundleTrackingInfo request, Bundle? bundle, Failure? failure)
    {
        // First of all: whoever hears the answer may ask for the same bundle again.
        if (_current == request) _current = null;
        string name = request.Name;
        if (bundle is not null && !request.DownloadOnly) (request.MainAsset, request.LoadedObjects) = (bundle.Main, [.. bundle.Things.Values]);
        if (request.UnloadOnLoadCompletion)
        {
            Free(request);
            Tell(request.FailedDelegate, listener => listener(name, BundleErrors.Unloaded, null, false));
        }
        else if (bundle is not null)
        {
            if (!request.DownloadOnly) _loaded[name] = request;
            var completed = request.CompletedDelegate;
            (request.CompletedDelegate, request.FailedDelegate, request.ProgressDelegate) = (null, null, null);
            Tell(completed, listener => listener(name));
            Tell(OnBundleLoadCompletedEvent, listener => listener(name));
        }
        else
        {
            var (error, url, isShipped) = failure ?? new(BundleErrors.NotAvailable, null, false);
            KorvexLog.ForceWarn(LogChannel, "\tFailed: {0}: {1} ({2})", name, error, url);
            Tell(request.FailedDelegate, listener => listener(name, error, url, isShipped));
            Tell(OnBundleLoadFailedEvent, listener => listener(name, error, url, isShipped));
        }
    }

    /// <summary>A listener that fails costs the others nothing.</summary>
    static void Tell<T>(T? listeners, Action<T> call) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { call(listener); }
            catch (Exception fault) { Log.Fault(fault, "a listener for bundles"); }
        }
    }
}
