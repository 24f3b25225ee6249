using System.Diagnostics;

/// <summary>What steps of the game leave to be collected.</summary>
static class Garbage
{
    /// <summary>Seconds until it is certain that a step will always leave some.</summary>
    const int Patience = 60;

    /// <summary>
    /// The fewest bytes that a step leaves. Until the compiler has finished its code in the background, a step leaves more than it will later,
    /// and on a busy machine that takes a while: so it is repeated until it leaves no more than is allowed.
    /// </summary>
    public static long Of(Action step, long allowed = 0) =>
        Settle(
            () =>
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                step();
                return GC.GetAllocatedBytesForCurrentThread() - before;
            },
            allowed
        );

    /// <summary>The same for a measurement of one's own.</summary>
    public static long Settle(Func<long> measure, long allowed = 0)
    {
        long least = long.MaxValue,
            start = Stopwatch.GetTimestamp();
        while ((least = Math.Min(least, measure())) > allowed && Stopwatch.GetElapsedTime(start).TotalSeconds < Patience)
            Thread.Sleep(1);
        return least;
    }
}
