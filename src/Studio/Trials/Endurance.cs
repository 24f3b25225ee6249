using Zephyrine;

namespace Studio;

/// <summary>Plays for half an hour, run after run and region after region, and looks whether anything piles up.</summary>
static class Endurance
{
    /// <summary>Regions that are visited in turn, visits altogether, and the seconds of play in each.</summary>
    const int Regions = 2,
        Visits = 8,
        SecondsOfVisit = 225,
        SecondsOfRun = 45;

    /// <summary>What the game holds after a visit.</summary>
    readonly record struct Level(double Megabytes, int Objects, int Textures, int Pages)
    {
        public static Level Now(Window window)
        {
            double megabytes = GC.GetTotalMemory(forceFullCollection: true) / 1e6;
            // Frees what the card still has of things that are gone.
            window.Draw();
            return new(megabytes, World.Current.Roots.Sum(Count), window.Stage.Textures.Count, window.LetterPages);
        }

        static int Count(SceneObject node) => 1 + node.Children.Sum(Count);
    }

    /// <summary>What the second half of the time added to the first: megabytes, and objects with pictures.</summary>
    public static (double Megabytes, int Things) Measure(Window window, World game)
    {
        var levels = new List<Level>();
        for (int visit = 0; visit < Visits; visit++)
        {
            var runner = ZPWorldInfo.RunnerGame!;
            int region = visit % Regions;
            runner.Stage.LoadRegion(region, RegionLoadType.None);
            do
            {
                game.Tick();
                // The region is opened beside the game, in real time.
                Thread.Sleep(1);
            } while (!RunViews.IsAt(region));
            // A stranger remembers what it saw, so each visit gets a new one.
            game.Find("stranger")?.Destroy();
            SceneObject.Create("stranger").Add<Stranger>();
            runner.StartGame();
            for (int i = 1; i <= SecondsOfVisit * 60; i++)
            {
                game.Tick();
                if (i % 60 == 0)
                    window.Draw();
                if (i % (60 * SecondsOfRun) != 0)
                    continue;
                // By turns, the player starts anew at once, or leaves the run.
                if (i % (120 * SecondsOfRun) == 0)
                    runner.RestartGame();
                else
                {
                    runner.QuitGame(inSave: true);
                    runner.StartGame();
                }
            }
            levels.Add(Level.Now(window));
            Console.WriteLine($"  after visit {visit + 1}: {levels[^1]}");
        }
        // The first visit to each region still fills its stores.
        var (early, late) = (levels[Regions..(Visits / 2)], levels[^Regions..]);
        return (
            late.Max(l => l.Megabytes) - early.Max(l => l.Megabytes),
            late.Max(l => l.Objects + l.Textures) - early.Max(l => l.Objects + l.Textures)
        );
    }
}
