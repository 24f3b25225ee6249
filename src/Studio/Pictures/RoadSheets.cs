/*
 * Lets a runner go along a road by himself and lays numbered screen pictures of the way on sheets,
 * saved as PNG files. The public Take picks roads by name and gives each a fresh game, which
 * Photographer.Start steps until the run is under way. The private Take then ticks the game, adds
 * up the metres, prints new sights and passes pictures to Lay and full sheets to Save. A Road
 * hides behind its functions whether the newer game or the classic one is running.
 */
using Zephyrine;

namespace Studio;

/// <summary>Sheets with a small picture of every 30 m of a run, on which one sees at a glance what comes back too often.</summary>
static class RoadSheets
{
    const int Rows = 4,
        Height = 320,
        SheetWidth = 1900;

    /// <summary>Pictures have the window's shape: wide ones show what players of wide windows see beside the road.</summary>
    static int Width => Raylib.GetRenderWidth() * Height / Raylib.GetRenderHeight();

    /// <summary>
    /// In a window of 1280 by 720 a picture is 568 wide, so 3 columns fit and a sheet holds 12
    /// pictures, or 360 m. This is worked out anew at each call, so the window must keep its size
    /// during a run.
    /// </summary>
    static int Columns => SheetWidth / Width;

    /// <summary>Metres from one picture to the next.</summary>
    const float Apart = 30;

    /// <summary>Metres in a tick beyond which the runner was put somewhere else.</summary>
    const float LongestStep = 3;

    /// <summary>A road on which somebody runs by himself, and what stands beside him there.</summary>
    sealed record Road(
        string Name,
        Func<string, int, IEnumerator<Wait>> SetOff,
        Func<Vector3> Place,
        Func<bool> IsOver,
        Func<IEnumerable<SceneObject>> Sights
    );

    /// <summary>
    /// The place of a region in the list is also the number handed to SetOff, so the order matters.
    /// The functions look up the runner at each call and thus need a game that has been set off.
    /// </summary>
    static readonly Road[] _roads =
    [
        .. ((string[])["terrace", "frost", "lagoon"]).Select(
            (region, id) =>
                new Road(
                    region,
                    (content, seed) => SetOff(content, id, seed),
                    static () => Runner.CurrentPosition,
                    static () => Runner.IsDead,
                    static () => Runner.CurrentTrackPiece?.Sights.Select(static sight => sight.Object) ?? []
                )
        ),
        new(
            "classic",
            static (content, seed) => ClassicViews.Play(content, 4, seed: seed),
            static () => Classic.GamePlayer.Object.Position,
            static () => Classic.IsGameOver,
            static () => ZP1_SceneryManager.Instance!.SightsNear(Classic.GamePlayer.Object.Position)
        ),
    ];

    /// <summary>Runs so far in each region whose name contains a text, and names what stood beside the road.</summary>
    public static void Take(Window window, string content, string folder, string region, int kilometres, int seed)
    {
        Directory.CreateDirectory(folder);
        // Part of a name is enough, and several roads may match: "la" takes both lagoon and
        // classic.
        foreach (var road in _roads)
            if (road.Name.Contains(region, StringComparison.OrdinalIgnoreCase))
                Take(window, content, Path.Combine(folder, "road-" + road.Name), road, kilometres * 1000, seed);
    }

    static void Take(Window window, string content, string file, Road road, int length, int seed)
    {
        using var game = Photographer.Start(window, new("road", content => road.SetOff(content, seed)), content);
        var sheet = Blank();
        int count = 0;
        float metres = 0;
        var last = road.Place();
        SceneObject[] beside = [];
        while (metres < length && !road.IsOver())
        {
            window.Tick();
            float step = Vector3.Distance(last, road.Place());
            // A jump of 3 m or more adds nothing, but the new place still becomes the start of the
            // next step.
            metres += step < LongestStep ? step : 0;
            last = road.Place();
            var before = beside;
            beside = [.. road.Sights()];
            // Compared at each tick, not only at pictures, so short-lived sights are named too.
            // One that leaves and returns is named again.
            foreach (var sight in beside.Except(before))
                Console.WriteLine($"{metres:0} m: {sight.Name}");
            // The first picture comes after the first tick, as 0 is not below 0; the next are due
            // at 30 m, 60 m and so on.
            if (metres < count * Apart)
                continue;
            // Repeated for each picture, since canvases may have appeared since the last one.
            foreach (var canvas in Canvas.All.ToArray())
                canvas.IsEnabled = false;
            window.Draw();
            Lay(ref sheet, count++ % (Columns * Rows), $"{metres:0}");
            if (count % (Columns * Rows) == 0)
                Save(ref sheet, file, count);
        }
        // A sheet begun but not filled gets the next number: with 12 to a sheet, 17 pictures give
        // (17 + 12) / 12 = 2.
        if (count % (Columns * Rows) > 0)
            Save(ref sheet, file, count + Columns * Rows);
        // Save leaves a new blank sheet behind, so there is one to free here in either case.
        Raylib.UnloadImage(sheet);
    }

    static ZPRunnerPawn Runner => ZPWorldInfo.RunnerGame!.Stage.TheRunner!;

    static ZP1_GameController Classic => ZP1_GameController.SharedInstance!;

    static IEnumerator<Wait> SetOff(string content, int region, int seed)
    {
        // The steps of Ready are passed on one by one, so its waits are kept before the game is
        // started.
        for (var ready = RunViews.Ready(content, region, teaches: false, seed); ready.MoveNext(); )
            yield return ready.Current;
        SceneObject.Create("stranger").Add<Stranger>();
        ZPWorldInfo.RunnerGame!.StartGame();
        yield return Wait.Until(() => ZPWorldInfo.RunnerGame.ActiveGameState is RunningState);
    }

    static Image Blank() => Raylib.GenImageColor(Columns * Width, Rows * Height, Raylib_cs.Color.Black);

    /// <summary>
    /// Fills the sheet row by row: with 3 columns, number 7 goes to column 1 of row 2. Pictures are
    /// 4 pixels smaller than their cell, which leaves black lines between them. The text is drawn
    /// after shrinking, so it keeps its size.
    /// </summary>
    static void Lay(ref Image sheet, int number, string text)
    {
        var picture = Raylib.LoadImageFromScreen();
        Raylib.ImageResize(ref picture, Width - 4, Height - 4);
        Raylib.ImageDrawText(ref picture, text, 4, 4, 20, Raylib_cs.Color.White);
        Raylib.ImageDraw(
            ref sheet,
            picture,
            new(0, 0, Width - 4, Height - 4),
            new(number % Columns * Width, number / Columns * Height, Width - 4, Height - 4),
            Raylib_cs.Color.White
        );
        Raylib.UnloadImage(picture);
    }

    /// <summary>
    /// Frees the saved image and puts a blank one in its place, so the caller's variable stays
    /// usable.
    /// </summary>
    static void Save(ref Image sheet, string file, int count)
    {
        Raylib.ExportImage(sheet, $"{file}-{count / (Columns * Rows)}.png");
        Raylib.UnloadImage(sheet);
        sheet = Blank();
    }
}
