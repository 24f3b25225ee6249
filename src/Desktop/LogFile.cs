namespace Desktop;

/// <summary>
/// Writes down what the game reports, beside the save. The log of the start before is kept too, to look for faults afterwards.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const string Name = "log.txt",
        LastName = "log-before.txt";

    /// <summary>Characters after which a log ends: a fault in every tick would fill the disk.</summary>
    const int Most = 8_000_000;

    StreamWriter? _writer;
    int _written;

    public LogFile(string folder)
    {
        try
        {
            string path = Path.Combine(Directory.CreateDirectory(folder).FullName, Name);
            if (File.Exists(path))
                File.Move(path, Path.Combine(folder, LastName), overwrite: true);
            _writer = new(path) { AutoFlush = true };
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"nothing is written down: {fault.Message}");
        }
    }

    public void Write(Severity severity, string text)
    {
        if (_written > Most)
            return;
        string line = severity == Severity.Info ? text : $"{severity}: {text}";
        _written += line.Length;
        try
        {
            _writer?.WriteLine(line);
        }
        catch (IOException)
        {
            _written = int.MaxValue;
        } // The disk is full, and the save tells the player.
    }

    public void Dispose()
    {
        try
        {
            _writer?.Dispose();
        }
        catch (IOException) { }
        _writer = null;
    }
}
