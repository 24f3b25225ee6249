using System.Diagnostics;
using System.Runtime.InteropServices;

/// <summary>The time that a processor has spent on the present thread: a busy machine makes nothing slower by it.</summary>
static partial class OwnTime
{
    const int ThreadClock = 3;

    [StructLayout(LayoutKind.Sequential)]
    struct Span
    {
        public nint Seconds,
            Nanoseconds;
    }

    /// <summary>Where the system does not tell, the time that has passed.</summary>
    public static double Milliseconds
    {
        get
        {
            if (!OperatingSystem.IsLinux() || clock_gettime(ThreadClock, out var span) != 0)
                return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            return span.Seconds * 1e3 + span.Nanoseconds / 1e6;
        }
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Span span);
}
