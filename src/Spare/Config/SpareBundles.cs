using Image = Zephyrine.AssetBundleLoadData<Engine.Texture>;

namespace Zephyrine;

/// <summary>Content of no particular kind.</summary>
public sealed class KorvexGenericAssetBundleInfo : KorvexAssetBundleInfo
{
    public const string BaseFolderName = "Generic";

    public KorvexGenericAssetBundleInfo() { }

    public KorvexGenericAssetBundleInfo(string name) => (BundleName, HashID) = (name, KorvexWebTextureManager.GetHashID(name));

    /// <summary>Made from the name.</summary>
    public int HashID { get; }

    public override string GetBaseFolderName() => BaseFolderName;

    public override int GetBaseVersion() => 0;
}

/// <summary>What tools ask of the records of bundles.</summary>
public static class SpareBundles
{
    const string LogChannel = "CharacterBundleConfigData",
        BundleChannel = "AssetBundle",
        UsualFolder = "20_03";

    extension(KorvexAssetBundleManager)
    {
        /// <summary>The folder for bundles of an engine of that version.</summary>
        public static string GetKeldaVersionFolder(string inKeldaVersionString)
        {
            if (ApplicationVersionInfo.FromKeldaVersionString(inKeldaVersionString) is not { } version)
                return UsualFolder;
            switch (version.Major, version.Minor)
            {
                case (2020 or 2021 or 2022, 3):
                    return UsualFolder;
                case (2019, 4):
                    return "19_02";
                case (2017 or 2018, 4) or (2018 or 2019, 2) or (2019, 3):
                    return $"{version.Major % 100}_{version.Minor:D2}";
            }
            string folder = $"{version.Major % 100}_{version.Minor:D2}";
            KorvexAssert.Resource(
                $"Kelda {version} is not a supported asset bundle version. Failed to locate version folder {folder}",
                KorvexAssert.Type.Always
            );
            return folder;
        }

        /// <summary>Ends the manager with all that it does; the next call makes a new one.</summary>
        public static void DestroyAssetBundleManager() => KorvexAssetBundleManager.GetAssetBundleManager().Object.DestroyNow();

        /// <summary>The record of a loaded bundle, or null.</summary>
        public static KorvexAssetBundleInfo? GetLoadedAssetBundleInfo(string name) =>
            KorvexAssetBundleManager.Loaded.GetValueOrDefault(name)?.BundleInfo;

        /// <summary>Lets all bundles go with everything that they hold.</summary>
        public static void ClearLoadedBundles()
        {
            KorvexLog.ForceWarn(BundleChannel, "Clearing all loaded bundles!!!!");
            foreach (string name in KorvexAssetBundleManager.Loaded.Keys.ToArray())
                KorvexAssetBundleManager.UnloadAssetBundle(name, unloadAllObjects: true);
        }

        /// <summary>Loads a bundle that ships with the game from a copy in the player's cache. One that does not ship is not loaded.</summary>
        public static void CopyShippedBundleToLocalCache(
            KorvexAssetBundleInfo bundleInfo,
            AssetBundleDelegate_LoadCompleted? completed,
            AssetBundleDelegate_LoadFailed? failed
        )
        {
            var folders = KorvexAssetBundleManager.Folders;
            if (
                folders.ShippedFile(bundleInfo) is not { } shipped
                || folders.CacheFile(bundleInfo) is not { } cached
                || !KorvexFileSystem.FileExists(shipped)
            )
                return;
            KorvexFileSystem.CopyFile(cached, shipped);
            KorvexAssetBundleManager.LoadAssetBundle(bundleInfo, completed, failed);
        }
    }

    extension(CharacterDataBundleInfo character)
    {
        /// <summary>Whether the store knows the product that sells the character, or the character needs none.</summary>
        public bool IsProductIDValid()
        {
            if (
                character.ProductID.Length == 0
                || ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(character.ProductID) is not null
            )
                return true;
            KorvexLog.Warn(
                LogChannel,
                "*** CharacterBundleConfigData IsProductIdValid: ({0}) {1} --- {2}",
                character.CharacterID,
                character.DisplayName,
                character.ProductID
            );
            KorvexLog.Warn(LogChannel, "\tProductID not validated!");
            return false;
        }

        /// <param name="inCheckProductID">A character whose product the store does not know is not available either.</param>
        public bool IsAvailableFor(bool inCheckProductID)
        {
            bool isSold = !inCheckProductID || character.IsProductIDValid();
            KorvexLog.WarnIf(!isSold, LogChannel, "INVALID ID {0} - Char ID {1}", character.ProductID, character.CharacterID);
            KorvexLog.WarnIf(!character.UnlockEnabled, LogChannel, "UnlockEnabled is FALSE for {0}", character.CharacterID);
            return isSold && character.UnlockEnabled;
        }

        public bool IsValid => character.CharacterID != -1;
    }

    extension(KorvexWebTextureManager)
    {
        /// <summary>Null while nobody has it in memory.</summary>
        public static Texture? GetLoadedTexture(string inTextureName) =>
            KorvexWebTextureManager.GetBundleInfoForTextureName(inTextureName) is { } info
                ? KorvexWebTextureManager.Shared.Value.Images.GetValueOrDefault(info.BundleName)?.LoadedObject.Live()
                : null;

        public static bool UnloadWebTexture(Texture? inWebTexture) =>
            inWebTexture is not null
            && KorvexWebTextureManager.Shared.Value is var all
            && all.Images.FirstOrDefault(image => image.Value.LoadedObject == inWebTexture).Key is { } name
            && all.Unload(name, null, null, null);

        /// <summary>Takes all images away, also from pages that still show them.</summary>
        public static void UnloadAllWebTextures()
        {
            var all = KorvexWebTextureManager.Shared.Value;
            foreach (string name in all.Images.Keys.ToArray())
            {
                KorvexLog.Warn("WebTextureManager", "bundle to FORCE REMOVE:{0}", name);
                all.Images[name].BundleRefCount = 1;
                all.Unload(name, null, null, null);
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
            var all = KorvexWebTextureManager.Shared.Value;
            all.Completed += inLoadCompleted;
            all.Failed += inLoadFailed;
            all.Progressed += inLoadProgress;
            all.Unloading += inWillBeUnloaded;
        }

        public static void UnsubscribeFromEvents(
            Image.LoadingComplete? inLoadCompleted = null,
            Image.LoadingFail? inLoadFailed = null,
            Image.LoadingProgressChange? inLoadProgress = null,
            Image.WillBeUnloaded? inWillBeUnloaded = null
        )
        {
            var all = KorvexWebTextureManager.Shared.Value;
            all.Completed -= inLoadCompleted;
            all.Failed -= inLoadFailed;
            all.Progressed -= inLoadProgress;
            all.Unloading -= inWillBeUnloaded;
        }

        public static bool IsAssetBundleLoaded(string inTextureName) => KorvexWebTextureManager.GetLoadedTexture(inTextureName) is not null;
    }
}
