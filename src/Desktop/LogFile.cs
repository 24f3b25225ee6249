using System.Collections.Concurrent;

namespace Desktop;

/// <summary>
/// Writes down what the game reports, beside the save. The log of the start before is kept too, to look for faults afterwards. It has a
/// thread of its own, as no run may wait for a slow disk.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const string Name = "log.txt",
        LastName = "log-before.txt";

    /// <summary>Characters after which a log ends: a fault in every tick would fill the disk.</summary>
    const int Most = 8_000_000;

    /// <summary>A disk that answers no more must not keep the program from ending.</summary>
    static readonly TimeSpan _longestEnd = TimeSpan.FromSeconds(5);

    /// <summary>The lines that wait to be written; null after the last one.</summary>
    readonly BlockingCollection<string?> _lines = [];
    readonly Thread? _thread;

    public LogFile(string folder)
    {
        try
        {
            string path = Path.Combine(Directory.CreateDirectory(folder).FullName, Name);
            if (File.Exists(path))
                File.Move(path, Path.Combine(folder, LastName), overwrite: true);
            StreamWriter file = new(path);
            _thread = new(() => Run(file)) { IsBackground = true };
            _thread.Start();
            // A program that crashes, or ends at once because its display has gone, disposes of nothing.
            AppDomain.CurrentDomain.UnhandledException += (_, _) => Dispose();
            AppDomain.CurrentDomain.ProcessExit += (_, _) => Dispose();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"nothing is written down: {fault.Message}");
        }
    }

    public void Write(Severity severity, string text)
    {
        if (_thread is { IsAlive: true })
            _lines.Add(severity == Severity.Info ? text : $"{severity}: {text}");
    }

    void Run(StreamWriter file)
    {
        try
        {
            using (file)
                for (int written = 0; written < Most && _lines.Take() is { } line; written += line.Length)
                {
                    file.WriteLine(line);
                    if (_lines.Count == 0)
                        file.Flush();
                }
        }
        catch (Exception) { } // The disk is full or has gone, and the save tells the player.
    }

    /// <summary>All that was logged is on the disk when this returns.</summary>
    public void Dispose()
    {
        _lines.Add(null);
        _thread?.Join(_longestEnd);
    }
}
