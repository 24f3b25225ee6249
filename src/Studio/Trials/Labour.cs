using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Studio;

/// <summary>
/// How long the threads behind a picture worked for it, as Linux counts it. A picture that took longer waited: on a virtual machine, a
/// processor that has rested may take 40 ms to wake up, which no program can help. Beware of what looks the same, such as a file that is
/// read meanwhile.
/// </summary>
sealed unsafe partial class Labour
{
    const string Threads = "/proc/self/task";

    /// <summary>The clocks of the other threads, and what they showed last.</summary>
    readonly Dictionary<int, double> _others = [];

    /// <summary>The game runs on the program's first thread.</summary>
    readonly int _game = ClockOf(Environment.ProcessId);

    /// <summary>A display without a screen works in the same way as a graphics card would.</summary>
    readonly int[] _displays = [.. Process.GetProcessesByName("Xvfb").Select(static display => ClockOf(display.Id, isThread: false))];
    double _before;

    /// <summary>Looks for new threads.</summary>
    public void Refresh()
    {
        if (!Directory.Exists(Threads))
            return;
        foreach (string thread in Directory.EnumerateDirectories(Threads))
        {
            int clock = ClockOf(int.Parse(Path.GetFileName(thread)));
            if (clock != _game)
                _others.TryAdd(clock, Read(clock));
        }
    }

    /// <summary>
    /// The most milliseconds that the work since the last call can have taken: first that of the game's thread, then that of the busiest of
    /// the others, then that of the display. On other systems it has no limit.
    /// </summary>
    public double Count()
    {
        if (_others.Count == 0)
            return double.PositiveInfinity;
        double busiest = 0,
            now = Read(_game) + _displays.Sum(Read);
        foreach (var (clock, before) in _others)
        {
            double at = Read(clock);
            _others[clock] = at;
            busiest = Math.Max(busiest, at - before);
        }
        double worked = now - _before + busiest;
        _before = now;
        return worked;
    }

    /// <summary>Linux numbers these clocks by what they belong to.</summary>
    static int ClockOf(int id, bool isThread = true) => ~id << 3 | 2 | (isThread ? 4 : 0);

    /// <summary>Milliseconds; 0 for what has ended.</summary>
    static double Read(int clock)
    {
        nint* time = stackalloc nint[2];
        return GetTime(clock, time) == 0 ? time[0] * 1e3 + time[1] / 1e6 : 0;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, nint* secondsAndNanoseconds);
}
