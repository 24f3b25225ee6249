namespace Zephyrine;

/// <summary>
/// The bundles that a start asks for, such as those of its region. The next start will hardly want others, so it begins to open them
/// in its first moment, long before the save tells what it needs.
/// </summary>
public sealed class FirstBundles
{
    const string ListName = "FirstBundles.txt";

    readonly string? _list;
    readonly Dictionary<string, Task<(Bundle? Bundle, string? Error)>> _opening = [];
    readonly List<string> _asked = [];
    bool _isOver;

    /// <param name="dataFolder">Where the list of the last start lies; null in a game that keeps nothing.</param>
    public FirstBundles(string? dataFolder)
    {
        if (dataFolder is null)
            return;
        _list = Path.Combine(dataFolder, ListName);
        try
        {
            if (!File.Exists(_list))
                return;
            foreach (string file in SafeFile.ReadText(_list).Split('\n'))
                _opening.TryAdd(file, Task.Run(() => Open(file)));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException) { } // Then they are opened when they are asked for.
    }

    static (Bundle? Bundle, string? Error) Open(string file) =>
        (Bundle.Open(Path.GetFileNameWithoutExtension(file), file, out string? error), error);

    /// <summary>A bundle of a file that is read and opened beside the game, perhaps since long ago. Each is handed out once.</summary>
    public Task<(Bundle? Bundle, string? Error)> Take(string file)
    {
        if (!_isOver)
            _asked.Add(file);
        return _opening.Remove(file, out var opening) ? opening : World.Current.Beside(() => Open(file));
    }

    /// <summary>The game stands: what nobody wanted is let go, and the next start is told what to begin with.</summary>
    public void End()
    {
        if (_isOver)
            return;
        _isOver = true;
        _opening.Clear();
        if (_list is not null)
            KorvexFileSystem.WriteFile(_list, string.Join('\n', _asked));
    }
}
