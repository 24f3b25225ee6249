namespace Zephyrine;

public delegate void AssetBundleDelegate_LoadProgress(string inBundleName, float inProgress);
public delegate void AssetBundleDelegate_LoadCompleted(string inBundleName);

/// <param name="inError">See <see cref="KorvexAssetBundleManager.BundleErrorToType"/>.</param>
/// <param name="inUrl">The file or address that was tried, when there was one.</param>
public delegate void AssetBundleDelegate_LoadFailed(string inBundleName, string inError, string? inUrl, bool inIsShippedBundle);

/// <summary>One bundle that the game asked for: waiting, on its way, or loaded.</summary>
sealed class AssetBundleTrackingInfo(KorvexAssetBundleInfo bundleInfo, bool downloadOnly)
{
    public readonly KorvexAssetBundleInfo BundleInfo = bundleInfo;
    public readonly string Name = bundleInfo.FileName;

    public AssetBundleDelegate_LoadProgress? ProgressDelegate;
    public AssetBundleDelegate_LoadCompleted? CompletedDelegate;
    public AssetBundleDelegate_LoadFailed? FailedDelegate;

    /// <summary>The bundle is fetched into the cache and not loaded.</summary>
    public bool DownloadOnly = downloadOnly;

    /// <summary>The bundle comes from the server; null until its file was looked for.</summary>
    public bool? IsFar;

    /// <summary>When the first caller began to wait for the bundle.</summary>
    public readonly DateTime Asked = Time.UtcNow;

    /// <summary>Another version of the bundle is on this device; null until that was looked for.</summary>
    public bool? HasOther;

    /// <summary>Nobody wants the bundle any more, though it is still on its way.</summary>
    public bool UnloadOnLoadCompletion;

    /// <summary>A file that is being opened before its turn.</summary>
    public (string File, Task<(Bundle? Bundle, string? Error)> Bundle)? Opening;

    public Bundle? Bundle;

    /// <summary>Why no bundle came.</summary>
    public Fault? Failure;

    public readonly record struct Fault(string Error, string? Url, bool IsShipped);

    /// <summary>Finds what the bundle was asked for; null for anything.</summary>
    Predicate<Thing>? _content;

    /// <summary>Holds something else. If there is no other version, whoever asked for the bundle tells what is wrong with it.</summary>
    public Bundle? Unfit;

    public bool IsFit(Bundle bundle) => _content is null || bundle.Things.Values.Any(_content.Invoke);

    public void Join(
        AssetBundleDelegate_LoadCompleted? completed,
        AssetBundleDelegate_LoadFailed? failed,
        AssetBundleDelegate_LoadProgress? progress,
        Predicate<Thing>? content
    )
    {
        _content ??= content;
        CompletedDelegate += completed;
        FailedDelegate += failed;
        ProgressDelegate += progress;
    }
}
