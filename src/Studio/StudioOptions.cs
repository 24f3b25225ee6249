/*
 * Declares the command line of the studio: each option comes with its argument, its help text and
 * a function that stores the value in a property. Program reads these properties afterwards to
 * choose the job. The content folder, the seed and the usage text come from the base class.
 */
namespace Studio;

/// <summary>What is to be tried, measured or photographed.</summary>
sealed class StudioOptions : Options
{
    /// <summary>
    /// Each function stores the value and answers whether it will do, in one expression: an empty
    /// folder is kept in Pictures but answers false. For --bench, TryParse alone would let a bare
    /// number such as 99 through, so IsDefined is asked as well. Comparing Bench or Speed with the
    /// value just stored is only a way to answer true.
    /// </summary>
    public StudioOptions() =>
        Add(
            new("--pictures", "FOLDER", "save one picture of each view there", value => (Pictures = value) != ""),
            new("--only", "TEXT", "only the views whose name contains it; alone, the first of them runs in the window", value =>
                (Only = value) != ""
            ),
            new(
                "--road",
                "KILOMETRES",
                "with --pictures, lay a small one of every 30 m of a run on sheets; with --only in one region, with --seed of another run",
                value => TakeCount(value, length => Road = length)
            ),
            new("--turn", "", "with --pictures, lay eight sides of each thing on sheets, or with --only of some", _ => Turn = true),
            new("--film", "COUNT", "with --pictures, follow each view for so many pictures, 50 ms apart", value =>
                TakeCount(value, count => Film = count)
            ),
            new("--yardstick", "", "how fast this machine draws triangles and points, as shares of the one that the budgets are for", _ =>
                Yardstick = true
            ),
            new("--bench", "PART", "measure what the game costs: places, pictures, ticks or memory; or, with --only, a view", value =>
                Enum.TryParse(value, ignoreCase: true, out Part part) && Enum.IsDefined(part) && (Bench = part) == part
            ),
            new("--speed", "SHARES", "with --bench, what --yardstick has told", value =>
                DrawingSpeed.TryParse(value, out var speed) && (Speed = speed) == speed
            ),
            new(
                "--title",
                "FOLDER",
                "measure a start of the player whose save lies there: the seconds to the title, and the milliseconds of its longest stop",
                value => (Title = value) != ""
            ),
            new("--fair", "TRACKS", "let a player of its own run on so many tracks, without a window", value =>
                TakeCount(value, count => Fair = count)
            ),
            new("--skills", "RUNS", "let a child, an average player and an expert end so many runs in each region", value =>
                TakeCount(value, runs => Skills = runs)
            ),
            new("--mischief", "SECONDS", "let monkeys play with everything, without a window", value =>
                TakeCount(value, seconds => Mischief = seconds)
            ),
            new(
                "--spoilt",
                "STARTS",
                "start the game so often with spoilt things from a server; with --seed, begin with that number",
                value => TakeCount(value, starts => Spoilt = starts)
            ),
            new("--fresh", "", "look whether open pages keep up with what happens, or with --only some", _ => Fresh = true),
            new("--read", "", "look for texts in another language in all views, or with --only in some", _ => Reads = true),
            new("--month", "DAYS", "let a child, an average player and an expert play for so many days", value =>
                TakeCount(value, days => Month = days)
            )
        );

    public string? Pictures { get; private set; }
    /// <summary>
    /// Null when the option is absent. What it selects depends on the other options: regions with
    /// --road, things with --turn, and views with --pictures alone.
    /// </summary>
    public string? Only { get; private set; }
    public bool Turn { get; private set; }
    public int Film { get; private set; }
    public int Road { get; private set; }
    public bool Yardstick { get; private set; }
    /// <summary>
    /// Null means that no measurement was asked for, which a plain enum could not tell from its
    /// zero value.
    /// </summary>
    public Part? Bench { get; private set; }
    /// <summary>
    /// Stays at Usual unless --speed is given, so a measurement has a speed to work with either
    /// way.
    /// </summary>
    public DrawingSpeed Speed { get; private set; } = DrawingSpeed.Usual;
    public string? Title { get; private set; }
    public bool Reads { get; private set; }
    public bool Fresh { get; private set; }
    /// <summary>
    /// Here and in the counts below, 0 means that the job was not asked for, as Program starts each
    /// only when its count is above 0.
    /// </summary>
    public int Fair { get; private set; }
    public int Skills { get; private set; }
    public int Mischief { get; private set; }
    public int Spoilt { get; private set; }
    public int Month { get; private set; }
}
