using Zephyrine;

namespace Studio;

/// <summary>Plays one game as its players do: from the title through every region and zone, and then the classic game.</summary>
static class Journey
{
    const int SecondsInPlace = 20,
        MostPasses = 3,
        SecondsOnTitle = 4,
        SecondsInMenu = 2;

    /// <summary>Late pictures that are listed for a place over its budget.</summary>
    const int LatestToTell = 5;

    /// <summary>What a picture may take on a machine that draws as fast as the one that the budgets are for: 99 of 100, and each.</summary>
    const double Late = 15,
        Latest = 30;

    /// <summary>
    /// Some virtual machines slow all memory down for 30 ms every 10 s. A picture that falls into such a moment can take so long; one that
    /// takes longer was late because of the game, even if that happened only once.
    /// </summary>
    const double LatestByMachine = 50;

    static readonly (string Name, int Region, int Zone)[] _places =
    [
        ("terrace", 0, 1),
        ("gorge", 0, 2),
        ("mine", 0, 3),
        ("frost", 1, 1),
        ("piste", 1, 2),
        ("sled", 1, 3),
        ("lagoon", 2, 1),
        ("flume", 2, 2),
        ("cornice", 2, 3),
    ];

    /// <summary>
    /// What the program itself holds, as Linux counts it. What it has read from files is left out: the system may forget that at any time, and
    /// reads it again.
    /// </summary>
    static double Megabytes =>
        File.ReadLines("/proc/self/status")
            .Where(static line => line.StartsWith("RssAnon") || line.StartsWith("RssShmem"))
            .Sum(static line => double.Parse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[^2]) * 1024 / 1e6);

    /// <summary>The window shows a game that has just come to its title.</summary>
    public static void Measure(Window window, DrawingSpeed speed)
    {
        Pace.Of(window, SecondsOnTitle);
        Budgets.Judge("memory on the title", Megabytes, "MB", 252);
        // A new player's lessons would lead back from each zone to the road.
        GameProfile.SharedInstance.ProfileData.ShowTutorial = false;
        foreach (var (name, region, zone) in _places)
        {
            Go(window, RunViews.Travel(region));
            Go(window, ZoneViews.Lead(region, zone));
            Judge(window, name, speed, RunOn);
        }
        ClassicScene.Enter();
        while (ClassicInterface.Instance is null)
            Show(window);
        // Players read the menu for some seconds before they start a run.
        Pace.Of(window, SecondsInMenu);
        ClassicViews.SetOff();
        Judge(window, "classic game", speed);
        Budgets.Judge("memory after a run in each region and a classic one", Megabytes, "MB", 329);
    }

    /// <summary>Runs through a place, and again when it was late: the machine may have been why, so the best pass counts.</summary>
    static void Judge(Window window, string place, DrawingSpeed speed, Action? before = null)
    {
        double lateBudget = Late / speed.Triangles,
            latestBudget = Latest / speed.Triangles;
        double late = double.MaxValue,
            longest = double.MaxValue,
            everLongest = 0;
        for (int pass = 0; pass < MostPasses && (late > lateBudget || longest > latestBudget); pass++)
        {
            var pace = Pace.Of(window, SecondsInPlace, before);
            Console.WriteLine($"  {place}: {pace}");
            if (pace.Late > lateBudget || pace.Longest > latestBudget)
                foreach (string line in pace.Tell(LatestToTell))
                    Console.WriteLine(line);
            late = Math.Min(late, pace.Late);
            longest = Math.Min(longest, pace.Longest);
            everLongest = Math.Max(everLongest, pace.Longest);
        }
        Budgets.Judge($"99 of 100 pictures, {place}", late, "ms", lateBudget);
        Budgets.Judge($"longest picture, {place}", everLongest > LatestByMachine ? everLongest : longest, "ms", latestBudget);
    }

    /// <summary>Starts a new run when the runner was caught.</summary>
    static void RunOn()
    {
        if (ZPWorldInfo.RunnerGame is { Stage.TheRunner.IsDead: true } game)
            game.RestartGame();
    }

    /// <summary>Follows steps in the game that the window shows, and shows all of them.</summary>
    static void Go(Window window, IEnumerator<Wait> steps)
    {
        var way = SceneObject.CreateKept<Guide>().Run(steps);
        while (way is { IsDone: false })
            Show(window);
    }

    static void Show(Window window)
    {
        window.Tick();
        window.Draw();
    }

    sealed class Guide : Component;
}
