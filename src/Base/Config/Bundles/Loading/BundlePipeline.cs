namespace Zephyrine;

// The way of one bundle from its file to those who asked for it.
public sealed partial class KorvexAssetBundleManager
{
    /// <summary>Waiting bundles that are read and opened beside the one whose turn it is.</summary>
    const int OpenAhead = 4;

    /// <summary>
    /// Seconds that a slow server has for a new version of what is here in another one, and until its answer has to begin: if that took as
    /// long, nobody would notice that the server is silent.
    /// </summary>
    const float LongestWait = 10,
        LongestSilence = 5;

    protected override void Update()
    {
        if (!IsReady || _pending.Count == 0)
            return;
        // Once for each: many may wait long for a silent server.
        foreach (var request in _pending)
            request.IsFar = !IsLate(request) && (request.IsFar ?? (request.DownloadOnly || !Files(request.BundleInfo).Any()));
        foreach (var request in _pending.Where(static waiting => waiting.IsFar == false).Take(OpenAhead))
            if (request.Opening is null && Files(request.BundleInfo).FirstOrDefault().File is { } file)
                request.Opening = (file, First.Take(file));
        Begin(isFar: false, downloadOnly: false);
        Begin(isFar: true, downloadOnly: false);
        Begin(isFar: true, downloadOnly: true);
    }

    /// <summary>
    /// One bundle comes from this device while another is fetched to be used, and a third for later: a bundle on this device does not wait
    /// for the server, nor one that is needed now for a large one that is not.
    /// </summary>
    void Begin(bool isFar, bool downloadOnly)
    {
        if (_underWay.Exists(IsAlike))
            return;
        // What is being fetched already is fetched once.
        if (
            _pending.Find(waiting => IsAlike(waiting) && !_underWay.Exists(other => other.IsFar == isFar && other.Name == waiting.Name))
            is not { } request
        )
            return;
        _underWay.Add(request);
        _pending.Remove(request);
        Run(Bring(request), request.Name, fault => Fail(request, new(fault.Message, null, false)));

        bool IsAlike(AssetBundleTrackingInfo other) => other.IsFar == isFar && other.DownloadOnly == downloadOnly;
    }

    /// <summary>A request that has waited too long takes the version that is here. A region and its zones belong together.</summary>
    bool IsLate(AssetBundleTrackingInfo request, float seconds = LongestWait) =>
        !request.DownloadOnly
        && request.BundleInfo is not TrackBundleInfo
        && Time.UtcNow >= request.Asked.AddSeconds(seconds)
        && (request.HasOther ??= _folders.OtherFiles(request.BundleInfo).Any());

    IEnumerator<Wait> Bring(AssetBundleTrackingInfo request)
    {
        var info = request.BundleInfo;
        // Another request may have fetched the bundle meanwhile in order to use it.
        if (request.DownloadOnly && _folders.CacheFile(info) is { } here && KorvexFileSystem.FileExists(here))
        {
            Complete(request);
            yield break;
        }
        if (!request.DownloadOnly)
            foreach (var wait in FromDisk(request, Files(info)))
                yield return wait;
        if (request.Bundle is null && !request.UnloadOnLoadCompletion && !IsLate(request))
            foreach (var wait in FromServer(request))
                yield return wait;
        // Nobody asks for older downloads any more, but for those of a region while other parts of the new one are still to come.
        if (request.Bundle is not null && !(request.DownloadOnly && info is TrackBundleInfo))
            _folders.DeleteOldCachedBundles(info);
        // Better another version than none.
        else if (!request.DownloadOnly && !request.UnloadOnLoadCompletion)
        {
            // The new one comes for the next time, unless the server has refused at once.
            if (IsLate(request, LongestSilence / 2))
                Request(info, downloadOnly: true, priority: false, completed: null, failed: null, progress: null, content: null);
            foreach (var wait in FromDisk(request, _folders.OtherFiles(info).Select(static other => (other.File, other.IsShipped))))
                yield return wait;
        }
        request.Bundle ??= request.Unfit;
        Answer(request);
    }

    // Shipped files are read where they lie. A copy in the cache would take room twice and outlive an update of the game.
    IEnumerable<Wait> FromDisk(AssetBundleTrackingInfo request, IEnumerable<(string File, bool IsShipped)> files)
    {
        foreach (var (file, isShipped) in files)
        {
            var opening = request.Opening is { } early && early.File == file ? early.Bundle : First.Take(file);
            yield return Wait.Until(() => opening.IsCompleted);
            request.Bundle = Finish(request, opening);
            if (request.Bundle is not null)
                yield break;
            if (isShipped)
                request.Failure = new(BundleErrors.ShippedCorrupt, file, true);
            // What cannot be read now will not be readable next time.
            else
                KorvexFileSystem.DeleteFile(file);
        }
    }

    IEnumerable<(string File, bool IsShipped)> Files(KorvexAssetBundleInfo info)
    {
        if (_folders.CacheFile(info) is { } cached && KorvexFileSystem.FileExists(cached))
            yield return (cached, false);
        if (_folders.ShippedFile(info) is { } shipped && KorvexFileSystem.FileExists(shipped))
            yield return (shipped, true);
    }

    IEnumerable<Wait> FromServer(AssetBundleTrackingInfo request)
    {
        // A request whose file on this device turned out to be damaged comes here, too.
        request.IsFar = true;
        var info = request.BundleInfo;
        string? error = Refusal(info, out string url);
        if (error is null)
        {
            KorvexLog.Log(LogChannel, "fetching {0}", WebJob.Readable(url));
            Tell(OnBundleLoadStartEvent, listener => listener(request.Name));
            using var job = new WebJob(
                url,
                timeout: NetworkTimeoutLength,
                begin: IsLate(request, 0) ? LongestSilence : 0,
                largest: Bundle.Largest
            );
            while (!job.IsDone)
            {
                if (IsLate(request))
                    yield break;
                Tell(request.ProgressDelegate, listener => listener(request.Name, job.Progress));
                // A page may have asked for this bundle since its download began: it shows the progress, too.
                Tell(_pending.Find(waiting => waiting.Name == request.Name)?.ProgressDelegate, listener =>
                    listener(request.Name, job.Progress)
                );
                Tell(OnBundleLoadProgressEvent, listener => listener(request.Name, job.Progress));
                yield return Wait.Frame;
            }
            (_errorsInRow, _lastError) = job.IsNetworkError ? (_errorsInRow + 1, Time.RealNow) : (0, 0);
            error = job.Error;
            if (job.IsSuccess)
            {
                var opening = Open(info, job.Bytes, info.CRC);
                yield return Wait.Until(() => opening.IsCompleted);
                request.Bundle = Finish(request, opening);
                error = BundleErrors.DownloadCorrupt;
                if (request.Bundle is null)
                    _wrong.Add(url);
                else
                {
                    var keeping = Keep(_folders.CacheFile(info)!, job.Bytes);
                    yield return Wait.Until(() => keeping.IsCompleted);
                    error = FaultOf(keeping);
                    if (error is not null)
                        request.Bundle = null;
                }
            }
        }
        // Nobody would notice: the one that the player has stands in for it.
        if (error is not null && _folders.OtherFiles(info).Any())
            KorvexLog.Warn(LogChannel, "an older '{0}' stands in: {1} ({2})", info.BundleName, error, WebJob.Readable(url));
        // A damaged file of the game itself is worse news than a server that cannot replace it.
        if (error is not null)
            request.Failure ??= new(error, WebJob.Readable(url), false);
    }

    /// <summary>Why the server need not be asked, or null.</summary>
    string? Refusal(KorvexAssetBundleInfo info, out string url)
    {
        url = _folders.OnlineFile(info) ?? "";
        return url == "" || !_downloadEnabled ? BundleErrors.NotAvailable
            : !KorvexFileSystem.CheckFreeSpace(info.BundleSize) ? BundleErrors.NotEnoughSpace
            : _wrong.Contains(url) && _folders.OtherFiles(info).Any() ? BundleErrors.DownloadCorrupt
            : _errorsInRow >= ErrorsOfSilence && Time.RealNow < _lastError + SilencePause ? BundleErrors.Silent
            : null;
    }

    /// <summary>Writes a sound download into the cache beside the game: a slow disk takes seconds for a region.</summary>
    static Task Keep(string file, byte[] bytes) =>
        World.Current.Beside(() =>
        {
            SafeFile.Write(file, bytes);
            return file;
        });

    /// <summary>What went wrong with that, or null.</summary>
    string? FaultOf(Task keeping)
    {
        var status = KorvexFileSystem.DoFileOp(() => keeping.GetAwaiter().GetResult());
        // A full disk will not take the next one either.
        if (status == KorvexFileSystem.Status.NotEnoughSpace)
            _downloadEnabled = false;
        return status == KorvexFileSystem.Status.Ok ? null : status.ToString();
    }

    /// <summary>Opens a bundle beside the game: a large one takes longer than a frame.</summary>
    /// <param name="crc">The checksum that the file must have; 0 when nobody noted it.</param>
    static Task<(Bundle? Bundle, string? Error)> Open(KorvexAssetBundleInfo info, byte[] bytes, uint crc = 0) =>
        World.Current.Beside(() =>
        {
            if (crc != 0 && KorvexCRC32.Calculate(bytes) != crc)
                return ((Bundle?)null, (string?)$"bundle '{info.BundleName}' is not the one that its record tells of");
            var bundle = Bundle.Open(info.BundleName, bytes, out string? error);
            return (bundle, error);
        });

    /// <summary>The opened bundle, unless it is damaged or does not hold what it was asked for.</summary>
    static Bundle? Finish(AssetBundleTrackingInfo request, Task<(Bundle? Bundle, string? Error)> opening)
    {
        var (bundle, error) = opening.IsFaulted ? (null, opening.Exception.Message) : opening.Result;
        if (bundle is not null && !request.IsFit(bundle))
            (request.Unfit, bundle, error) = (bundle, null, $"bundle '{request.Name}' does not hold what it was asked for");
        KorvexLog.WarnIf(bundle is null, LogChannel, "{0}", error);
        return bundle;
    }

    void Answer(AssetBundleTrackingInfo request)
    {
        string name = request.Name;
        if (request.UnloadOnLoadCompletion)
        {
            _underWay.Remove(request);
            Free(request);
            Tell(request.FailedDelegate, listener => listener(name, BundleErrors.Unloaded, null, false));
        }
        else if (request.Bundle is not null)
            Complete(request);
        else
            Fail(request, request.Failure ?? new(BundleErrors.NotAvailable, null, false));
    }

    void Complete(AssetBundleTrackingInfo request)
    {
        // First of all: the caller that hears the answer may ask for the same bundle again.
        _underWay.Remove(request);
        // Requests that wait to use the fetched bundle find it on this device now.
        if (request.DownloadOnly)
            _pending.Find(waiting => waiting.Name == request.Name)?.IsFar = null;
        else
        {
            _loaded[request.Name] = request;
            if (OnFixupNewlyLoadedObject is not null)
                foreach (var thing in request.Bundle!.Things.Values)
                    Tell(OnFixupNewlyLoadedObject, listener => listener(thing));
        }
        Tell(request.CompletedDelegate, listener => listener(request.Name));
        Tell(OnBundleLoadCompletedEvent, listener => listener(request.Name));
    }

    void Fail(AssetBundleTrackingInfo request, AssetBundleTrackingInfo.Fault fault)
    {
        _underWay.Remove(request);
        KorvexLog.ForceWarn(LogChannel, "\tFailed: {0}: {1} ({2})", request.Name, fault.Error, fault.Url);
        Tell(request.FailedDelegate, listener => listener(request.Name, fault.Error, fault.Url, fault.IsShipped));
        // Nobody misses a new version for later while another one is here.
        if (!request.DownloadOnly || !_folders.OtherFiles(request.BundleInfo).Any())
            Tell(OnBundleLoadFailedEvent, listener => listener(request.Name, fault.Error, fault.Url, fault.IsShipped));
    }

    /// <summary>A listener that fails costs the others nothing.</summary>
    static void Tell<T>(T? listeners, Action<T> call)
        where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener);
            }
            catch (Exception fault)
            {
                Log.Fault(fault, "a listener for bundles");
            }
        }
    }
}
