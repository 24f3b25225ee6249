using System.Diagnostics;
using System.Globalization;

namespace Studio;

/// <summary>
/// How long threads of this program, and of the display that takes its pictures, were ready to go on but got no processor, as Linux counts
/// it. On a virtual machine a processor that has rested may take 40 ms to wake up, which no program can help.
/// </summary>
sealed class Readiness : IDisposable
{
    readonly Dictionary<string, (FileStream File, long Waited)> _threads = [];
    readonly string[] _programs =
    [
        .. Process
            .GetProcessesByName("Xvfb")
            .Select(static display => display.Id)
            .Append(Environment.ProcessId)
            .Select(static id => $"/proc/{id}/task")
            .Where(Directory.Exists),
    ];

    /// <summary>Looks for new threads.</summary>
    public void Refresh()
    {
        foreach (string thread in _programs.Where(Directory.Exists).SelectMany(Directory.GetDirectories))
            if (!_threads.ContainsKey(thread) && Open(thread + "/schedstat") is { } file)
                _threads[thread] = (file, Waited(file));
    }

    /// <summary>Milliseconds for which the thread that waited longest did so since the last call.</summary>
    public double Longest()
    {
        long longest = 0;
        foreach (var (thread, (file, before)) in _threads)
        {
            long now = Waited(file);
            _threads[thread] = (file, now);
            longest = Math.Max(longest, now - before);
        }
        return longest / 1e6;
    }

    static FileStream? Open(string path)
    {
        try
        {
            return new(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite, bufferSize: 0);
        }
        catch (IOException)
        {
            return null;
        }
    }

    /// <summary>The second of three numbers, in nanoseconds; 0 for a thread that has ended.</summary>
    static long Waited(FileStream file)
    {
        Span<byte> text = stackalloc byte[96];
        try
        {
            int length = RandomAccess.Read(file.SafeFileHandle, text, 0);
            var rest = text[(text.IndexOf((byte)' ') + 1)..length];
            return long.Parse(rest[..rest.IndexOf((byte)' ')], CultureInfo.InvariantCulture);
        }
        catch (IOException)
        {
            return 0;
        }
    }

    public void Dispose()
    {
        foreach (var (file, _) in _threads.Values)
            file.Dispose();
    }
}
