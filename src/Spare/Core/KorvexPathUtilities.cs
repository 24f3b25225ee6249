namespace Zephyrine;

/// <summary>Paths in the three forms in use: of the system's files, of the packed content and of addresses.</summary>
public static class KorvexPathUtilities
{
    public static string FormOSPath(string path) =>
        path.Replace('\\', Path.DirectorySeparatorChar).Replace('/', Path.DirectorySeparatorChar);

    public static string FormKeldaPath(string path) => path.Replace('\\', '/');

    public static string FormURL(string path) => FormKeldaPath(path);

    /// <summary>Null for no parts. A part that is a whole path replaces those before it.</summary>
    public static string? CombinePath(params string[] parts) => parts.Length == 0 ? null : Path.Combine(parts);

    public static string? CombineOSPath(params string[] parts) => CombinePath(parts) is { } path ? FormOSPath(path) : null;

    public static string? CombineKeldaPath(params string[] parts) => CombinePath(parts) is { } path ? FormKeldaPath(path) : null;

    public static string? CombineOSPathAsFullPath(params string[] parts) =>
        CombineOSPath(parts) is { } path ? Path.GetFullPath(path) : null;

    /// <summary>The name of the folder in which the game lies.</summary>
    public static string GetRootFolderName() => new DirectoryInfo(AppContext.BaseDirectory).Name;

    public static string GetEditorProjectBaseDirectoryFullOsPath() => Environment.CurrentDirectory;

    public static string GetPlatformFolderName() => GetPlatformFolderName(KorvexSystemUtilities.Platform);

    /// <param name="platform">As the engine calls it, such as "WindowsPlayer".</param>
    public static string GetPlatformFolderName(string platform) =>
        platform switch
        {
            "OSXEditor" or "OSXPlayer" => "OSX",
            "WindowsEditor" or "WindowsPlayer" => "Win",
            "IPhonePlayer" => "iOS",
            _ => platform,
        };

    public static string ConvertKeldaAssetPathToFullOsPath(string? path) =>
        path is null ? "" : FormOSPath(Path.Combine(GetEditorProjectBaseDirectoryFullOsPath(), path));

    /// <summary>The path below the working folder; one that lies elsewhere stays whole but for its first slash.</summary>
    public static string ConvertFullOsPathToKeldaAssetPath(string? path)
    {
        if (path is null)
            return "";
        string full = Path.GetFullPath(FormOSPath(path)),
            root = GetEditorProjectBaseDirectoryFullOsPath();
        // With its separator, or the folder's neighbours of a longer name would count as inside.
        bool isInside = (full + Path.DirectorySeparatorChar).StartsWith(
            root + Path.DirectorySeparatorChar,
            StringComparison.OrdinalIgnoreCase
        );
        string kept = FormKeldaPath(isInside ? full[root.Length..] : full);
        return kept.StartsWith('/') ? kept[1..] : kept;
    }
}
