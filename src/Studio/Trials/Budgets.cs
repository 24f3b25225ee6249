using System.Diagnostics;
using Zephyrine;

namespace Studio;

/// <summary>What can be measured, each in a process of its own.</summary>
enum Part
{
    Places,
    Pictures,
    Ticks,
    Memory,
    View,
}

/// <summary>Measures what the game costs on this machine and prints a line for each of its budgets.</summary>
static class Budgets
{
    /// <summary>Other programs slow single moments down, so each is measured so often and the best counts.</summary>
    const int Rounds = 3;
    const int SecondsToRun = 60,
        SecondsOfPictures = 8,
        SecondsOfTicks = 60;

    /// <summary>Pictures a second that each quality of drawing has to reach.</summary>
    const double PlainBudget = 84;
    static readonly (string Name, Quality Quality, double Budget)[] _qualities =
    [
        ("low", Quality.Low, 138),
        ("the default", Quality.Medium, PlainBudget),
        ("high", Quality.High, 71),
        ("the best", Quality.Full, 28),
    ];

    /// <summary>The window has just opened, and nothing else has run in it: what ran before would change the figures.</summary>
    /// <param name="files">For places: what the start needs, on its way since before the window opened.</param>
    public static void Measure(Part part, Window window, string content, DrawingSpeed speed, StartFiles? files)
    {
        Raylib.SetTargetFPS(0);
        switch (part)
        {
            case Part.Places:
                using (var played = window.Open(new World { Threads = TaskScheduler.Default }))
                {
                    Start(window, played, files!);
                    Journey.Measure(window, speed);
                }
                break;
            case Part.Pictures:
                foreach (var (name, quality, budget) in _qualities)
                    Judge(
                        $"pictures at {name} quality, in the slowest second of a run",
                        Pictures(window, content, quality),
                        "a second",
                        Fit(budget, speed),
                        isLeast: true
                    );
                break;
            case Part.Ticks:
                Judge(
                    "what each picture of a run waits for the rules",
                    Slowest(window, content, SecondsOfTicks, Quality.Medium, static game => game.Tick()),
                    "ms",
                    0.045
                );
                Judge("garbage of nine ticks in ten, for which runs would stop", Garbage(window, content), "bytes", 0);
                Judge("what a picture waits for the save of a player who owns everything", Saving.Measure(), "ms", 5);
                break;
            case Part.Memory:
                using (var game = Run(window, content))
                {
                    var (megabytes, things) = Endurance.Measure(window, game);
                    Judge("memory that half an hour of runs keeps", megabytes, "MB", 4);
                    Judge("objects and pictures that it keeps, which would slow later runs down", things, "", 200);
                }
                break;
        }
    }

    /// <summary>
    /// A number of pictures a second for this machine. Up to the default quality a picture takes as long as its triangles do; what better ones
    /// add to it is work on points.
    /// </summary>
    static double Fit(double budget, DrawingSpeed speed)
    {
        double plain = Math.Min(1 / budget, 1 / PlainBudget);
        return 1 / (plain / speed.Triangles + (1 / budget - plain) / speed.Points);
    }

    /// <summary>Prints the seconds from the start of the program to the title, and the longest time in milliseconds in which the picture stood still.</summary>
    public static void MeasureStart(Window window, StartFiles files, string saves)
    {
        using var game = window.Open(new World { DataFolder = saves, Threads = TaskScheduler.Default });
        var (seconds, longest) = Start(window, game, files);
        Console.WriteLine(FormattableString.Invariant($"{seconds:0.00} {longest:0}"));
    }

    public static void Judge(string name, double value, string unit, double budget, bool isLeast = false) =>
        Console.WriteLine(
            FormattableString.Invariant(
                $"{name}: {value:0.###} {unit}, budget {budget:0.##}, {((isLeast ? value >= budget : value <= budget) ? "ok" : "over")}"
            )
        );

    /// <summary>Starts the game as its players do. Seconds from the start of the program to the title, and the longest time in milliseconds in which the picture stood still.</summary>
    static (double Seconds, double Longest) Start(Window window, World game, StartFiles files)
    {
        // The very first start waits for the player's agreement.
        UserLoginManager.LoginSuccess();
        ZPLoadingSplashScreenManager.Show(files.Splash);
        window.Draw();
        GameStart.Begin(files, null, static fault => throw fault);
        double longest = 0;
        while (game.IsLoading)
        {
            var watch = Stopwatch.StartNew();
            if (game.IsLoading)
                window.Load();
            else
            {
                game.Tick();
                window.Draw();
            }
            longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
        }
        window.Draw();
        return ((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds, longest);
    }

    /// <summary>Milliseconds for each step in the slowest second of a run.</summary>
    static double Slowest(Window window, string content, int seconds, Quality quality, Action<World> step)
    {
        var best = Enumerable.Repeat(double.MaxValue, seconds).ToArray();
        for (int round = 0; round < Rounds; round++)
        {
            using var game = Run(window, content);
            Photographer.Choose(quality);
            for (int i = 0; i < 10; i++)
                step(game);
            for (int second = 0; second < seconds; second++)
            {
                var watch = Stopwatch.StartNew();
                for (int i = 0; i < 60; i++)
                    step(game);
                best[second] = Math.Min(best[second], watch.Elapsed.TotalMilliseconds / 60);
                if (ZPWorldInfo.RunnerGame!.Stage.TheRunner!.IsDead)
                    throw new InvalidOperationException("the run to be measured ended too soon");
            }
        }
        return best.Max();
    }

    static double Pictures(Window window, string content, Quality quality) =>
        1000 / Slowest(window, content, SecondsOfPictures, quality, _ =>
        {
            window.Tick();
            window.Draw();
        });

    static double Garbage(Window window, string content)
    {
        using var game = Run(window, content);
        var made = new long[SecondsOfTicks * 60];
        for (int i = 0; i < made.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.Tick();
            made[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // Nine of ten ticks: now and then a new number has to be written.
        Array.Sort(made);
        return made[made.Length * 9 / 10];
    }

    static World Run(Window window, string content)
    {
        var game = Photographer.Start(window, View.Named($"run-{SecondsToRun}s", content)[0], content);
        return ZPWorldInfo.RunnerGame is { InProgress: true }
            ? game
            : throw new InvalidOperationException("the run to be measured did not start");
    }
}
