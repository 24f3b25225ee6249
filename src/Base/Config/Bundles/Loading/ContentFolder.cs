namespace Zephyrine;

/// <summary>The built content that this game plays.</summary>
public static class ContentFolder
{
    /// <summary>The bundle with the first picture, apart from all others.</summary>
    public const string SplashFolder = "Start",
        SplashBundle = SplashFolder + "/Splash";

    static readonly PerGame<string?> _path = new();

    /// <summary>Null where nobody has started the game with a folder.</summary>
    public static string? Path
    {
        get => _path.Value;
        set => _path.Value = value;
    }

    /// <summary>The splash, on its way into the game; null without a folder.</summary>
    public static FolderOpening? OpenSplash() => Path is { } folder ? new(System.IO.Path.Combine(folder, SplashFolder)) : null;

    /// <summary>Makes findable what lies in a folder below the content.</summary>
    public static void MountFolder(string name) => Mount(System.IO.Path.Combine(Path ?? "", name));

    /// <summary>Makes findable what a folder holds, without the folders below; a damaged bundle is named and left out.</summary>
    public static void Mount(string folder) => new FolderOpening(folder).Mount();
}
