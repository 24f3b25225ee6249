namespace Engine;

public enum Severity
{
    Info,
    Warning,
    Error,
}

/// <summary>Every line that a running game writes; listeners print, show or count them.</summary>
public sealed class Journal
{
    /// <summary>Characters of the longest piece that listeners get at once; system logs cut off what is longer.</summary>
    public const int LongestPiece = 1023;

    public int Errors { get; private set; }
    public event Action<Severity, string>? Written;

    /// <summary>Each error as a whole, however long the way is that led to it.</summary>
    public event Action<string>? Failed;

    public void Write(Severity severity, string text)
    {
        if (severity == Severity.Error)
        {
            Errors++;
            Failed?.Invoke(text);
        }
        for (; text.Length > LongestPiece; text = text[LongestPiece..])
            Written?.Invoke(severity, text[..LongestPiece]);
        Written?.Invoke(severity, text);
    }
}

/// <summary>Writes to the running game's journal.</summary>
public static class Log
{
    public static void Info(string text) => World.Current.Journal.Write(Severity.Info, text);

    public static void Warn(string text) => World.Current.Journal.Write(Severity.Warning, text);

    public static void Error(string text) => World.Current.Journal.Write(Severity.Error, text);

    /// <summary>An exception that ended one hook, listener or routine while the game goes on.</summary>
    public static void Fault(Exception error, string where) => Error($"{where} failed and was ended: {error}");
}
