namespace Zephyrine;

/// <summary>All that a start reads, opened on other threads from the first moment of the program. Each start needs its own.</summary>
/// <param name="dataFolder">Where the player's files lie; null in a game that keeps nothing.</param>
/// <param name="opened">Told of each bundle on the thread that opened it.</param>
public sealed class StartFiles(string contentFolder, string? dataFolder, Action<Bundle>? opened = null)
{
    public string ContentFolder { get; } = contentFolder;
    public FolderOpening Splash { get; } = new(Path.Combine(contentFolder, GameStart.SplashFolder), opened: opened);
    public FolderOpening Content { get; } = new(contentFolder, opened: opened);
    public FirstBundles First { get; } = new(dataFolder);
}
