namespace Zephyrine;

/// <summary>
/// Writes errors and crashes into a file in the player's folder: when, in which version, what came before, and what failed, but nothing
/// about the player. The first error of a start begins a new file, and the last one is kept beside it.
/// </summary>
public sealed class ExceptionHandler : Component
{
    public const string FileName = "keldaexceptions.txt",
        LastFileName = "keldaexceptions-before.txt";

    /// <summary>Characters after which nothing more is written: an error in every tick would fill the disk.</summary>
    const int Most = 1_000_000;

    static readonly string _home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly ZPCrashlytics _before = new();
    readonly Lock _turn = new();
    Journal _journal = null!;
    string _folder = "";
    StreamWriter? _file;
    int _written;

    /// <summary>Does nothing in a game that saves nothing, and gives up quietly when it cannot write.</summary>
    public static void Begin()
    {
        if (World.Current.DataFolder is not null)
            SceneObject.CreateKept<ExceptionHandler>();
    }

    protected override void Created()
    {
        (_journal, _folder) = (World.Current.Journal, World.Current.DataFolder!);
        _journal.Failed += Keep;
        Reports.Current.Event += _before.LogEvent;
        AppDomain.CurrentDomain.UnhandledException += KeepLast;
    }

    protected override void Destroyed()
    {
        AppDomain.CurrentDomain.UnhandledException -= KeepLast;
        _journal.Failed -= Keep;
        _file?.Dispose();
    }

    /// <summary>Called for an error that ends the program, on any thread.</summary>
    void KeepLast(object sender, UnhandledExceptionEventArgs fault) => Keep($"the game ended: {fault.ExceptionObject}");

    void Keep(string text)
    {
        if (_written > Most)
            return;
        lock (_turn)
        {
            try
            {
                _file ??= Open();
                string head = $"{DateTime.UtcNow:u} {GameProfile.BuildVersion}";
                if (_before.Take() is { Length: > 0 } trail)
                    _file.WriteLine($"{head} after {trail}:");
                // Paths contain the name of the player's account on this machine: shorten them.
                string line = _home.Length > 1 ? text.Replace(_home, "~") : text;
                _file.WriteLine($"{head} {line}");
                _written += line.Length;
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                _written = int.MaxValue;
            }
        }
    }

    StreamWriter Open()
    {
        string path = Path.Combine(Directory.CreateDirectory(_folder).FullName, FileName);
        if (File.Exists(path))
            File.Move(path, Path.Combine(_folder, LastFileName), overwrite: true);
        return new(path) { AutoFlush = true };
    }
}
