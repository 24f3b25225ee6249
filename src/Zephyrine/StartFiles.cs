namespace Zephyrine;

/// <summary>All that a start reads, opened on other threads from the first moment of the program. Each start needs its own.</summary>
public sealed class StartFiles
{
    /// <param name="dataFolder">Where the player's files lie; null in a game that keeps nothing.</param>
    public StartFiles(string contentFolder, string? dataFolder)
    {
        ContentFolder = contentFolder;
        Splash = new(Path.Combine(contentFolder, Zephyrine.ContentFolder.SplashFolder));
        Content = new(contentFolder);
        First = new(dataFolder);
        // Found once for all games, among all types.
        Task.Run(static () => MenuAttribute.All);
        Task.Run(Rehearse);
    }

    public string ContentFolder { get; }
    public FolderOpening Splash { get; }
    public FolderOpening Content { get; }
    public FirstBundles First { get; }

    /// <summary>
    /// Configures a game that nobody sees, while the window opens. Code runs slowly for the first time, and the splash would stand still
    /// twice as long if that were in the real game.
    /// </summary>
    void Rehearse()
    {
        if (Content.WaitFor(ShippedConfigManager.BundleName) is not { } configuration)
            return;
        using var game = new World();
        Resources.Mount(configuration);
        ShippedConfigManager.UnpackConfigFiles();
        Promotion.SharedInstance.LoadPromo(inForce: true);
    }
}
