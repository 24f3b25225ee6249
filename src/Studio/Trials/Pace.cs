using System.Diagnostics;
using System.Runtime;

namespace Studio;

/// <summary>
/// Times single pictures with their ticks, 60 a second as players get them. A moment in which other programs work is not counted, and the
/// measurement goes on for longer instead.
/// </summary>
sealed class Pace
{
    /// <summary>One picture, and what the program did for it: what late ones have in common shows why they are late.</summary>
    /// <param name="Worked">The most milliseconds that the work for it can have taken.</param>
    /// <param name="Paused">Milliseconds for which the collection of garbage held everything.</param>
    /// <param name="Compiled">Methods that the game had to wait for, as they ran for the first time.</param>
    /// <param name="Made">Meshes and pictures that came to the graphics card.</param>
    readonly record struct Moment(double Tick, double Draw, double Worked, double Paused, int Compiled, int Made)
    {
        /// <summary>Milliseconds until it was there.</summary>
        public double Came => Tick + Draw;

        /// <summary>The same on a machine that lets no thread wait.</summary>
        public double Time => Math.Min(Came, Worked + Paused);
    }

    /// <summary>Pictures between two looks at what else the machine does, and the share of it that others may take.</summary>
    const int PicturesOfStretch = 15;
    const double OthersShare = 0.08;

    /// <summary>On a machine that never rests, pictures are taken for so many times as long.</summary>
    const int Patience = 2;

    readonly List<Moment> _counted = [],
        _disturbed = [];

    /// <summary>Milliseconds that 99 of 100 pictures stay below.</summary>
    public double Late => At(0.99);
    public double Longest => At(1);
    public double Median => At(0.5);

    /// <summary>Takes pictures of the game that the window shows.</summary>
    /// <param name="before">Runs before each tick and is not timed.</param>
    public static Pace Of(Window window, int seconds, Action? before = null)
    {
        var pace = new Pace();
        int wanted = seconds * 60;
        var clock = Stopwatch.StartNew();
        var stretch = new List<Moment>();
        var threads = new Labour();
        while (pace._counted.Count < wanted && clock.Elapsed.TotalSeconds < seconds * Patience)
        {
            stretch.Clear();
            var (idle, own, began) = (Idle(), Environment.CpuUsage.TotalTime, clock.Elapsed);
            for (int i = 0; i < PicturesOfStretch; i++)
            {
                before?.Invoke();
                double next = clock.Elapsed.TotalSeconds + 1.0 / 60;
                stretch.Add(Take(window, threads));
                // The system sleeps a little too long.
                while (next - clock.Elapsed.TotalSeconds is > 0 and var rest)
                    Thread.Sleep(rest > 0.002 ? 1 : 0);
            }
            double all = (clock.Elapsed - began).TotalSeconds * Environment.ProcessorCount;
            double others = all - (Idle() - idle) - (Environment.CpuUsage.TotalTime - own).TotalSeconds ?? 0;
            (others > all * OthersShare ? pace._disturbed : pace._counted).AddRange(stretch);
        }
        // On a machine that never rests, disturbed pictures count as well: an unfair number is better than none.
        if (pace._counted.Count < wanted / 2)
            pace._counted.AddRange(pace._disturbed);
        return pace;
    }

    public override string ToString() =>
        FormattableString.Invariant($"99 of 100 pictures below {Late:0.0} ms, longest {Longest:0.0}, median {Median:0.0}; with what they ")
        + FormattableString.Invariant($"waited for the machine {At(0.99, static m => m.Came):0.0} and {At(1, static m => m.Came):0.0}; ")
        + $"{_disturbed.Count} more not counted, as the machine was busy";

    /// <summary>The latest pictures, to be compared with the usual one above them.</summary>
    public IEnumerable<string> Tell(int count)
    {
        yield return "    ms: tick, drawing, work, pause for garbage; methods compiled, things brought to the card";
        foreach (var moment in (Moment[])[Usual, .. _counted.OrderByDescending(static m => m.Time).Take(count)])
            yield return FormattableString.Invariant(
                $"  {moment.Time, 5:0.0}: {moment.Tick, 5:0.0} {moment.Draw, 5:0.0} {moment.Worked, 5:0.0} {moment.Paused, 5:0.0}; {moment.Compiled, 3} {moment.Made, 3}"
            );
    }

    Moment Usual => _counted.OrderBy(static m => m.Time).ElementAt(_counted.Count / 2);

    static Moment Take(Window window, Labour threads)
    {
        threads.Count();
        var (paused, compiled, held) = (GC.GetTotalPauseDuration(), JitInfo.GetCompiledMethodCount(currentThread: true), window.Stage.Held);
        var watch = Stopwatch.StartNew();
        window.Tick();
        double tick = watch.Elapsed.TotalMilliseconds;
        window.Draw();
        double draw = watch.Elapsed.TotalMilliseconds - tick;
        return new(
            tick,
            draw,
            threads.Count(),
            (GC.GetTotalPauseDuration() - paused).TotalMilliseconds,
            (int)(JitInfo.GetCompiledMethodCount(currentThread: true) - compiled),
            window.Stage.Held - held
        );
    }

    double At(double share) => At(share, static m => m.Time);

    double At(double share, Func<Moment, double> time)
    {
        var times = _counted.Select(time).Order().ToArray();
        return times[Math.Min(times.Length - 1, (int)(times.Length * share))];
    }

    /// <summary>Seconds for which the machine's processors had nothing to do, all together, as Linux counts them; null elsewhere.</summary>
    static double? Idle()
    {
        const string file = "/proc/stat";
        const double ticksPerSecond = 100;
        if (!File.Exists(file))
            return null;
        var counts = File.ReadLines(file).First().Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return (double.Parse(counts[4]) + double.Parse(counts[5])) / ticksPerSecond;
    }
}
