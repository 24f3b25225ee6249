using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Studio;

/// <summary>
/// How long the threads that paint a picture without a graphics card worked for it, as Linux counts it. What a picture took beyond that it
/// waited: on a virtual machine, a processor that has rested may take 40 ms to wake up, which no program can help.
/// </summary>
sealed unsafe partial class Labour
{
    /// <summary>Clocks of the driver's own threads, and what they showed last.</summary>
    readonly (int Clock, double Before)[] _painters = Directory.Exists("/proc/self/task")
        ?
        [
            .. from thread in Directory.GetDirectories("/proc/self/task")
            where File.ReadAllText(thread + "/comm").StartsWith("llvmpipe")
            select (ClockOf(int.Parse(Path.GetFileName(thread))), 0.0),
        ]
        : [];

    /// <summary>The game runs on the program's first thread, and a display without a screen copies each picture.</summary>
    readonly int[] _others =
    [
        ClockOf(Environment.ProcessId),
        .. Process.GetProcessesByName("Xvfb").Select(static display => ClockOf(display.Id, isThread: false)),
    ];
    double _before;

    /// <summary>
    /// The most milliseconds that the work since the last call can have taken: first that of the game's thread, then that of the painters,
    /// then that of the display. Painters share a picture evenly. One that alone took far longer stood still on a processor that the machine
    /// gave to others, which counts as work: so the second busiest tells. With a graphics card nobody knows.
    /// </summary>
    public double Count()
    {
        if (_painters.Length == 0)
            return double.PositiveInfinity;
        double busiest = 0,
            second = 0,
            now = _others.Sum(Read);
        foreach (ref var painter in _painters.AsSpan())
        {
            double at = Read(painter.Clock);
            second = Math.Max(second, Math.Min(busiest, at - painter.Before));
            busiest = Math.Max(busiest, at - painter.Before);
            painter.Before = at;
        }
        double worked = now - _before + second;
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
