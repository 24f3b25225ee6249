namespace Zephyrine;

/// <summary>
/// The bundles of a folder on their way into a game. They are opened on other threads from the first moment, so that the window can open
/// meanwhile. Taking them out empties this list: the bundles are large, and a start that keeps its folders would keep them, too.
/// </summary>
public sealed class FolderOpening
{
    public const string Ending = ".kelda3d";

    List<(string Name, Task<(Bundle? Bundle, string? Fault)> Opening)> _bundles = [];

    /// <param name="except">The name of a bundle that is there already.</param>
    public FolderOpening(string folder, string? except = null)
    {
        if (!Directory.Exists(folder))
            return;
        // The largest take longest.
        foreach (var file in new DirectoryInfo(folder).GetFiles("*" + Ending).OrderByDescending(static file => file.Length))
        {
            string name = Path.GetFileNameWithoutExtension(file.Name);
            if (name != except)
                _bundles.Add((name, Task.Run(() => (Bundle.Open(name, file.FullName, out string? fault), fault))));
        }
    }

    /// <summary>Nothing has to be waited for.</summary>
    public bool IsReady => _bundles.TrueForAll(static bundle => bundle.Opening.IsCompleted);

    /// <summary>Takes out the only bundle of the folder, as soon as it is open; null when it is damaged or not there.</summary>
    public Bundle? TakeSingle() => TakeAll() is [var only, ..] ? Finish(only) : null;

    /// <summary>Waits for one of the bundles, on another thread than the game's; null when it is damaged or not there.</summary>
    public Bundle? WaitFor(string name) => _bundles.Find(bundle => bundle.Name == name).Opening?.Result.Bundle;

    /// <summary>Makes findable what has been opened; a damaged bundle is named and left out.</summary>
    public void Mount()
    {
        foreach (var opening in TakeAll().OrderBy(static bundle => bundle.Name, StringComparer.Ordinal))
            if (Finish(opening) is { } bundle)
                Resources.Mount(bundle);
    }

    List<(string Name, Task<(Bundle? Bundle, string? Fault)> Opening)> TakeAll() => Interlocked.Exchange(ref _bundles, []);

    static readonly ErrorHandler.Report _damaged = new(0, "游戏内容", "游戏文件已损坏。请重新安装游戏。", "好的", null);

    static Bundle? Finish((string Name, Task<(Bundle? Bundle, string? Fault)> Opening) opened)
    {
        var (bundle, fault) = opened.Opening.Result;
        if (bundle is null)
        {
            KorvexLog.Error(KorvexAssetBundleManager.LogChannel, "bundle {0} is left out: {1}", opened.Name, fault);
            ErrorHandler.Show(_damaged);
        }
        return bundle;
    }
}
