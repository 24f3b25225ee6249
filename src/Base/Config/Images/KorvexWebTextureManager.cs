using Image = Zephyrine.AssetBundleLoadData<Engine.Texture>;

namespace Zephyrine;

/// <summary>
/// Remote images: pictures in content bundles of their own, listed in the configuration. A page asks for an image by name and gives it back
/// in the end; the image stays in memory while any page has it.
/// </summary>
public sealed class KorvexWebTextureManager
{
    const string LogChannel = "WebTextureManager",
        UnknownError = "BundleInfo not found";
    const uint MostHashes = 1_000_000;

    internal static readonly PerGame<KorvexWebTextureManager> Shared = new(() => new());

    readonly List<WebTextureBundleInfo> _catalogue = [];

    /// <summary>By the name of the bundle: images that are here or on their way, and failed ones that a page still holds.</summary>
    internal readonly Dictionary<string, Image> Images = [];

    // Told of all images, after those who asked for them.
    internal Image.LoadingComplete? Completed;
    internal Image.LoadingFail? Failed;
    internal Image.LoadingProgressChange? Progressed;
    internal Image.WillBeUnloaded? Unloading;

    KorvexWebTextureManager() =>
        ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.WebTexture, GetBundleInfoForBundleHashID);

    /// <summary>A configuration text is about to be read.</summary>
    public static void InitializeConfig(PromoFile file) =>
        file.AddPromoLineHandler<WebTextureBundleConfigData>(line => Shared.Value.AddOrReplaceBundleInfo(line.BundleInfo));

    /// <summary>Under this number the content updater knows an image.</summary>
    public static int GetHashID(string bundleName) =>
        (int)(KorvexCRC32.Calculate(System.Text.Encoding.UTF8.GetBytes(bundleName)) % MostHashes);

    /// <summary>What the configuration says of an image; null when it does not know it.</summary>
    public static WebTextureBundleInfo? GetBundleInfoForTextureName(string inTextureName) =>
        Shared.Value._catalogue.Find(known => known.TextureName == inTextureName);

    public static WebTextureBundleInfo? GetBundleInfoForBundleName(string inBundleName) =>
        Shared.Value._catalogue.Find(known => known.BundleName == Path.GetFileNameWithoutExtension(inBundleName));

    public static WebTextureBundleInfo? GetBundleInfoForBundleHashID(int inHashID) =>
        Shared.Value._catalogue.Find(known => GetHashID(known.BundleName) == inHashID);

    /// <summary>Asks for an image; one that is here is handed over within this call. False when no configuration names it, and then there is nothing to give back.</summary>
    public static bool LoadWebTexture(
        string inTextureName,
        Image.LoadingComplete? completed,
        Image.LoadingFail? failed = null,
        Image.LoadingProgressChange? progress = null
    ) => Shared.Value.Load(inTextureName, completed, failed, progress);

    /// <summary>Gives an image back, come or not. With the same functions as before, none of them is called any more.</summary>
    /// <returns>Whether this was its last user.</returns>
    public static bool UnloadWebTexture(
        string inTextureName,
        Image.LoadingComplete? completed = null,
        Image.LoadingFail? failed = null,
        Image.LoadingProgressChange? progress = null
    ) => Shared.Value.Unload(Path.GetFileNameWithoutExtension(inTextureName), completed, failed, progress);

    bool AddOrReplaceBundleInfo(WebTextureBundleInfo info)
    {
        int at = _catalogue.FindIndex(known => known.BundleName == info.BundleName);
        if (at < 0)
            _catalogue.Add(info);
        else
            _catalogue[at] = info;
        return true;
    }

    bool Load(string name, Image.LoadingComplete? completed, Image.LoadingFail? failed, Image.LoadingProgressChange? progress)
    {
        if (GetBundleInfoForTextureName(name) is not { } info)
        {
            KorvexLog.Warn(LogChannel, "LoadTexture: BundleInfo not found for '{0}'", name);
            failed?.Invoke(name, UnknownError);
            Failed?.Invoke(name, UnknownError);
            return false;
        }
        if (!Images.TryGetValue(info.BundleName, out var image))
            Images[info.BundleName] = image = new(name);
        image.BundleRefCount++;
        if (image.IsLoaded)
        {
            progress?.Invoke(name, 1);
            completed?.Invoke(name, image.LoadedObject);
            Progressed?.Invoke(name, 1);
            Completed?.Invoke(name, image.LoadedObject);
            return true;
        }
        image.CompletedCallback += completed;
        image.FailedCallback += failed;
        image.ProgressCallback += progress;
        if (image.LoadingIsInProgress)
            return true;
        image.LoadingIsInProgress = true;
        KorvexAssetBundleManager.LoadAssetBundle(
            info,
            file => OnLoaded(info, image, file),
            (_, error, _, _) => OnFailed(info, image, error),
            (_, share) =>
            {
                image.UpdateProgress(share);
                Progressed?.Invoke(info.TextureName, share);
            },
            content: static thing => thing is Texture
        );
        return true;
    }

    bool IsWanted(WebTextureBundleInfo info, Image image) => Images.GetValueOrDefault(info.BundleName) == image;

    void OnLoaded(WebTextureBundleInfo info, Image image, string file)
    {
        if (!IsWanted(info, image))
            return;
        var texture =
            KorvexAssetBundleManager.GetAssetBundleMainAsset(file) as Texture
            ?? KorvexAssetBundleManager.GetAssetBundleObjects(file)?.OfType<Texture>().FirstOrDefault();
        if (texture is null)
        {
            KorvexAssert.Resource($"Failed to get texture for bundle loading {info.BundleName}", KorvexAssert.Type.Always);
            KorvexAssetBundleManager.UnloadAssetBundle(file, unloadAllObjects: true);
            OnFailed(info, image, $"Failed to get texture for bundle loading {info.BundleName}");
            return;
        }
        image.LoadingIsInProgress = false;
        image.LoadCompleted(texture);
        Completed?.Invoke(info.TextureName, texture);
        image.ClearAllEvents();
    }

    void OnFailed(WebTextureBundleInfo info, Image image, string error)
    {
        if (!IsWanted(info, image))
            return;
        KorvexLog.Warn(LogChannel, "Failed to load image {0}: {1}", info.TextureName, error);
        image.LoadingIsInProgress = false;
        image.LoadFailed(error);
        Failed?.Invoke(info.TextureName, error);
        image.ClearAllEvents();
    }

    internal bool Unload(
        string bundleName,
        Image.LoadingComplete? completed,
        Image.LoadingFail? failed,
        Image.LoadingProgressChange? progress
    )
    {
        if (!Images.TryGetValue(bundleName, out var image))
        {
            KorvexAssert.Code(
                !_catalogue.Exists(info => info.BundleName == bundleName),
                $"image {bundleName} is given back more often than it was asked for",
                KorvexAssert.Type.Always
            );
            return false;
        }
        image.CompletedCallback -= completed;
        image.FailedCallback -= failed;
        image.ProgressCallback -= progress;
        image.BundleRefCount--;
        if (!image.CanUnloadBundle)
            return false;
        image.Unloading();
        Unloading?.Invoke(image.AssetName);
        Images.Remove(bundleName);
        KorvexAssetBundleManager.UnloadAssetBundle(bundleName + KorvexAssetBundleInfo.DefaultBundleExtension, unloadAllObjects: true);
        return true;
    }
}
