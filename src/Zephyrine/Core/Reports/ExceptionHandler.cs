namespace Zephyrine;

/// <summary>Keeps the errors since the last start in a file among the player's, and what came before each, for whoever looks for their reason.</summary>
public sealed class ExceptionHandler : Component
{
    public const string FileName = "keldaexceptions.txt";

    Journal _journal = null!;
    StreamWriter? _file;
    readonly ZPCrashlytics _before = new();

    /// <summary>Begins the file anew. A game that keeps nothing has none, and one that cannot write goes on without.</summary>
    public static void Begin()
    {
        if (World.Current.DataFolder is not null) SceneObject.CreateKept<ExceptionHandler>();
    }

    protected override void Created()
    {
        _journal = World.Current.Journal;
        try { _file = new(Path.Combine(Directory.CreateDirectory(World.Current.DataFolder!).FullName, FileName)) { AutoFlush = true }; }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return; }
        _journal.Written += Keep;
        Reports.Current.Event += _before.LogEvent;
    }

    protected override void Destroyed()
    {
        _journal.Written -= Keep;
        _file?.Dispose();
    }

    void Keep(Severity severity, string text)
    {
        if (severity != Severity.Error) return;
        try
        {
            if (_before.Take() is { Length: > 0 } trail) _file!.WriteLine($"{Time.UtcNow:u} after {trail}:");
            _file!.WriteLine($"{Time.UtcNow:u} {text}");
        }
        catch (IOException) { _journal.Written -= Keep; }
    }
}
