namespace Studio;

/// <summary>Takes the pictures of all views, and measures how fast pictures come.</summary>
static class Photographer
{
    const double SecondsToMeasure = 3;
    const int SecondsOfPace = 40,
        LatestToTell = 20;
    const int TicksBetweenPictures = 3;

    /// <summary>Saves a picture of each view, each from a fresh game. False when a game reported an error meanwhile.</summary>
    /// <param name="film">How many pictures show what happens from there on; 0 for one that stands still.</param>
    public static bool TakeAll(Window window, IEnumerable<View> views, string content, string folder, int film = 0)
    {
        Directory.CreateDirectory(folder);
        int errors = 0;
        foreach (var view in views)
        {
            using var game = Start(window, view, content);
            for (int i = 0; i < Math.Max(1, film); i++)
            {
                for (int tick = 0; i > 0 && tick < TicksBetweenPictures; tick++)
                    window.Tick();
                window.Draw();
                var picture = Raylib.LoadImageFromScreen();
                Raylib.ExportImage(picture, Path.Combine(folder, view.Name + (film > 0 ? $"-{i:00}" : "") + ".png"));
                Raylib.UnloadImage(picture);
            }
            errors += game.Journal.Errors;
        }
        if (errors > 0)
            Console.Error.WriteLine($"{errors} errors were reported while the pictures were taken");
        return errors == 0;
    }

    /// <summary>Prints how many pictures a second a quality reaches, or each of them, with a tick for each picture.</summary>
    public static void Measure(Window window, View view, string content, Quality? only)
    {
        using var game = Start(window, view, content);
        // From here on the game uses other threads, as it does for players.
        game.Threads = TaskScheduler.Default;
        Raylib.SetTargetFPS(0);
        if (only is null or Quality.Medium)
        {
            // The steps to the view were not drawn: the first pictures take longer, and are not measured.
            for (int i = 0; i < 60; i++)
            {
                window.Tick();
                window.Draw();
            }
            var pace = Pace.Of(window, SecondsOfPace);
            Console.WriteLine(FormattableString.Invariant($"{view.Name}: {pace}"));
            foreach (string line in pace.Tell(LatestToTell))
                Console.WriteLine(line);
        }
        foreach (var quality in Enum.GetValues<Quality>())
        {
            if (only is not null && only != quality)
                continue;
            Choose(quality);
            for (int i = 0; i < 10; i++)
                window.Draw();
            int pictures = 0;
            var worked = Environment.CpuUsage.TotalTime;
            double start = Raylib.GetTime();
            for (; Raylib.GetTime() < start + SecondsToMeasure; pictures++)
            {
                window.Tick();
                window.Draw();
            }
            double rate = pictures / (Raylib.GetTime() - start);
            double work = (Environment.CpuUsage.TotalTime - worked).TotalMilliseconds / pictures;
            Console.WriteLine(FormattableString.Invariant($"pictures at quality {quality}: {rate:0.0} a second, {work:0} ms of work each"));
        }
    }

    /// <summary>Sets the game to a quality of drawing, with all that its players get there. The very lowest level shows still less.</summary>
    public static void Choose(Quality quality) => Zephyrine.ZPQualitySettingsManager.ApplyQualitySettingsLevel((int)quality + 1);

    /// <summary>A fresh game that has gone all the steps to a view.</summary>
    public static World Start(Window window, View view, string content)
    {
        var game = window.Open(new World());
        foreach (var _ in Steps(game, view, content)) { }
        window.Tick();
        return game;
    }

    /// <summary>Goes the steps to a view, tick by tick.</summary>
    public static IEnumerable<World> Steps(World game, View view, string content)
    {
        var steps = SceneObject.Create("view").Add<Guide>().Run(view.Show(content));
        while (steps is { IsDone: false })
        {
            game.Tick();
            yield return game;
        }
    }

    sealed class Guide : Component;
}
