using System.Globalization;

namespace Zephyrine;

/// <summary>
/// The three places that hold bundle files: the player's cache, the game's own folder and the server. Below each of them
/// a file lies in the folders of its kind, its name and its version, under its name in small letters.
/// </summary>
sealed class BundleFolders
{
    const string LogChannel = "AssetBundle";

    /// <summary>Bundles of another engine have a folder of their own.</summary>
    const string KeldaVersionFolder = "20_03";

    /// <summary>The cache.</summary>
    public string Local = Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), "Bundles");

    /// <summary>What came with the game; empty for none.</summary>
    public string Shipped = "";

    /// <summary>The server, or a folder in its place; empty for none.</summary>
    public string Online = "";

    string Cache => Path.Combine(Local, KorvexAssetBundleInfo.FileInfoPlatformKey, KeldaVersionFolder);

    public static string ShippedPath(KorvexAssetBundleInfo bundle) => $"{KeldaVersionFolder}/{PathOf(bundle)}";

    public string? ShippedFile(KorvexAssetBundleInfo bundle) => Shipped == "" ? null : Inside(Shipped, ShippedPath(bundle));

    /// <summary>Null for a bundle whose name leads out of the cache, or is none: names come from outside.</summary>
    public string? CacheFile(KorvexAssetBundleInfo bundle) => Inside(Cache, PathOf(bundle));

    public string? OnlineFile(KorvexAssetBundleInfo bundle) =>
        Online == "" || CacheFile(bundle) is null
            ? null
            : $"{Online.TrimEnd('/')}/{KorvexAssetBundleInfo.FileInfoPlatformKey}/{KeldaVersionFolder}/{PathOf(bundle)}";

    /// <summary>
    /// Makes room for a new version: older files of the bundle go, and so do all files of an older form of its kind. The zones in an
    /// older version of their region stay: newer ones may still be on their way.
    /// </summary>
    public void DeleteOldCachedBundles(KorvexAssetBundleInfo bundle)
    {
        if (CacheFile(bundle) is null)
            return;
        DeleteBelow(Path.Combine(Cache, bundle.GetBaseFolderName()), bundle.GetBaseVersion());
        foreach (var other in OtherFiles(bundle))
            if (other is { IsShipped: false, IsOlder: true })
                KorvexFileSystem.DeleteFile(other.File);
    }

    /// <summary>
    /// Other versions of a bundle that are here: earlier ones, the newest first, then later ones, as a server's configuration may be older
    /// than the game. Those of a zone lie in the versions of its region.
    /// </summary>
    public IEnumerable<(string File, bool IsShipped, bool IsOlder)> OtherFiles(KorvexAssetBundleInfo bundle) =>
        from place in new[] { (File: CacheFile(bundle), IsShipped: false), (File: ShippedFile(bundle), IsShipped: true) }
        where place.File is not null
        let versions = new DirectoryInfo(place.File).Parent!.Parent!
        let all = bundle is ZoneBundleInfo ? versions.Parent!.Parent! : versions
        where all.Exists
        from file in all.GetFiles(Path.GetFileName(place.File), SearchOption.AllDirectories)
        let version = VersionOf(file)
        let order = version.CompareTo(VersionOf(new(place.File)))
        where order != 0
        orderby order < 0 descending, version descending
        select (file.FullName, place.IsShipped, order < 0);

    /// <summary>That of a zone comes after that of its region; other bundles lie in nothing that has one.</summary>
    public static (int Parent, int Own) VersionOf(FileInfo file) => (NumberOf(file.Directory!.Parent!.Parent!), NumberOf(file.Directory));

    static int NumberOf(DirectoryInfo folder) => int.TryParse(folder.Name, out int number) ? number : int.MaxValue;

    static void DeleteBelow(string folder, int version)
    {
        if (!Directory.Exists(folder) || KorvexFileSystem.GetSubdirectoriesNames(out var names, folder) != KorvexFileSystem.Status.Ok)
            return;
        foreach (string name in names)
        {
            if (!int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out int number) || number >= version)
                continue;
            KorvexLog.Log(LogChannel, "deleting the old version {0}/{1}", folder, name);
            KorvexFileSystem.DeleteDirectory(Path.Combine(folder, name));
        }
    }

    static string PathOf(KorvexAssetBundleInfo bundle) => $"{bundle.GetPartialPath()}/{bundle.FileName.ToLowerInvariant()}";

    /// <summary>Signs that no name of a file may hold, or that stand for any others where files are looked for.</summary>
    const string WrongSigns = "\0*?";

    static string? Inside(string root, string path)
    {
        if (path.AsSpan().ContainsAny(WrongSigns))
            return null;
        string whole = Path.GetFullPath(Path.Combine(root, path));
        return whole.StartsWith(Path.GetFullPath(root) + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? whole : null;
    }
}
