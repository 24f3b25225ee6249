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

    static readonly PerGame<KorvexWebTextureManager> _shared = new(() => new());

    readonly List<WebTextureBundleInfo> _catalogue = [];

    /// <summary>By the name of the bundle: images that are here or on their way, and failed ones that a page still holds.</summary>
    readonly Dictionary<string, Image> _images = [];

    Image.LoadingComplete? _completed;
    Image.LoadingFail? _failed;
    Image.LoadingProgressChange? _progressed;
    Image.WillBeUnloaded? _unloading;

    KorvexWebTextureManager() =>
        ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.WebTexture, GetBundleInfoForBundleHashID);

    /// <summary>A configuration text is about to be read.</summary>
    public static void InitializeConfig(PromoFile file) =>
        file.AddPromoLineHandler<WebTextureBundleConfigData>(line => _shared.Value.AddOrReplaceBundleInfo(line.BundleInfo));

    /// <summary>Under this number the content updater knows an image.</summary>
    public static int GetHashID(string bundleName) =>
        (int)(KorvexCRC32.Calculate(System.Text.Encoding.UTF8.GetBytes(bundleName)) % MostHashes);

    /// <summary>What the configuration says of an image; null when it does not know it.</summary>
    public static WebTextureBundleInfo? GetBundleInfoForTextureName(string inTextureName) =>
        _shared.Value._catalogue.Find(known => known.TextureName == inTextureName);

    public static WebTextureBundleInfo? GetBundleInfoForBundleName(string inBundleName) =>
        _shared.Value._catalogue.Find(known => known.BundleName == Path.GetFileNameWithoutExtension(inBundleName));

    public static WebTextureBundleInfo? GetBundleInfoForBundleHashID(int inHashID) =>
        _shared.Value._catalogue.Find(known => GetHashID(known.BundleName) == inHashID);

    /// <summary>Null while nobody has it in memory.</summary>
    public static Texture? GetLoadedTexture(string inTextureName) =>
        GetBundleInfoForTextureName(inTextureName) is { } info
            ? _shared.Value._images.GetValueOrDefault(info.BundleName)?.LoadedObject.Live()
            : null;

    /// <summary>Takes all images away, also from pages that still show them.</summary>
    public static void UnloadAllWebTextures()
    {
        foreach (string name in _shared.Value._images.Keys.ToArray())
        {
            KorvexLog.Warn(LogChannel, "bundle to FORCE REMOVE:{0}", name);
            _shared.Value._images[name].BundleRefCount = 1;
            _shared.Value.Unload(name, null, null, null);
        }
    }

    /// <summary>Listens to all images, after those who asked for them.</summary>
    public static void SubscribeToEvents(
        Image.LoadingComplete? inLoadCompleted = null,
        Image.LoadingFail? inLoadFailed = null,
        Image.LoadingProgressChange? inLoadProgress = null,
        Image.WillBeUnloaded? inWillBeUnloaded = null
    )
    {
        var all = _shared.Value;
        all._completed += inLoadCompleted;
        all._failed += inLoadFailed;
        all._progressed += inLoadProgress;
        all._unloading += inWillBeUnloaded;
    }

    public static void UnsubscribeFromEvents(
        Image.LoadingComplete? inLoadCompleted = null,
        Image.LoadingFail? inLoadFailed = null,
        Image.LoadingProgressChange? inLoadProgress = null,
        Image.WillBeUnloaded? inWillBeUnloaded = null
    )
    {
        var all = _shared.Value;
        all._completed -= inLoadCompleted;
        all._failed -= inLoadFailed;
        all._progressed -= inLoadProgress;
        all._unloading -= inWillBeUnloaded;
    }

    /// <summary>Asks for an image; one that is here is handed over within this call. False when no configuration names it, and then there is nothing to give back.</summary>
    public static bool LoadWebTexture(
        string inTextureName,
        Image.LoadingComplete? completed,
        Image.LoadingFail? failed = null,
        Image.LoadingProgressChange? progress = null
    ) => _shared.Value.Load(inTextureName, completed, failed, progress);

    /// <summary>Gives an image back, come or not. With the same functions as before, none of them is called any more.</summary>
    /// <returns>Whether this was its last user.</returns>
    public static bool UnloadWebTexture(
        string inTextureName,
        Image.LoadingComplete? completed = null,
        Image.LoadingFail? failed = null,
        Image.LoadingProgressChange? progress = null
    ) => _shared.Value.Unload(Path.GetFileNameWithoutExtension(inTextureName), completed, failed, progress);

    public static bool UnloadWebTexture(Texture? inWebTexture) =>
        inWebTexture is not null
        && _shared.Value._images.FirstOrDefault(image => image.Value.LoadedObject == inWebTexture).Key is { } name
        && _shared.Value.Unload(name, null, null, null);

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
            _failed?.Invoke(name, UnknownError);
            return false;
        }
        if (!_images.TryGetValue(info.BundleName, out var image))
            _images[info.BundleName] = image = new(name);
        image.BundleRefCount++;
        if (image.IsLoaded)
        {
            progress?.Invoke(name, 1);
            completed?.Invoke(name, image.LoadedObject);
            _progressed?.Invoke(name, 1);
            _completed?.Invoke(name, image.LoadedObject);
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
                _progressed?.Invoke(info.TextureName, share);
            }
        );
        return true;
    }

    bool IsWanted(WebTextureBundleInfo info, Image image) => _images.GetValueOrDefault(info.BundleName) == image;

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
        _completed?.Invoke(info.TextureName, texture);
        image.ClearAllEvents();
    }

    void OnFailed(WebTextureBundleInfo info, Image image, string error)
    {
        if (!IsWanted(info, image))
            return;
        KorvexLog.Warn(LogChannel, "Failed to load image {0}: {1}", info.TextureName, error);
        image.LoadingIsInProgress = false;
        image.LoadFailed(error);
        _failed?.Invoke(info.TextureName, error);
        image.ClearAllEvents();
    }

    bool Unload(string bundleName, Image.LoadingComplete? completed, Image.LoadingFail? failed, Image.LoadingProgressChange? progress)
    {
        if (!_images.TryGetValue(bundleName, out var image))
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
        _unloading?.Invoke(image.AssetName);
        _images.Remove(bundleName);
        KorvexAssetBundleManager.UnloadAssetBundle(bundleName + KorvexAssetBundleInfo.DefaultBundleExtension, unloadAllObjects: true);
        return true;
    }
}
