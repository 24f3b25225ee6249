namespace Zephyrine;

/// <summary>
/// Leaves a trace of errors and crashes in a file among the player's: when, in which version, what came before, and what failed. Nothing
/// in it tells who plays. The file begins anew with the first error of a start, and the one before it is kept.
/// </summary>
public sealed class ExceptionHandler : Component
{
    public const string FileName = "keldaexceptions.txt",
        LastFileName = "keldaexceptions-before.txt";

    /// <summary>Characters after which the file ends: a fault in every tick would fill the disk.</summary>
    const int Most = 1_000_000;

    static readonly string _home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly ZPCrashlytics _before = new();
    readonly Lock _turn = new();
    Journal _journal = null!;
    string _folder = "";
    StreamWriter? _file;
    int _written;

    /// <summary>A game that keeps nothing leaves no trace, and one that cannot write goes on without.</summary>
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

    /// <summary>The program ends with this, on whichever thread it happened.</summary>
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
                // The names of folders tell the name of their owner.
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
