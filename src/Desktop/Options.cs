using System.Globalization;

namespace Desktop;

/// <summary>What the player asked for on the command line.</summary>
public sealed record Options
{
    public const string Usage = """
        Zephyrine 2
          --data FOLDER      where the game keeps what it saves; usually a folder of yours
          --content FOLDER   where the built content is
          --size WxH         size of the window, from 320x480
          --seed N           the same track each time
          --quality NAME     low, medium, high or full
          --pictures FOLDER  save one picture of each view there and end
          --only TEXT        only the views whose name contains it; without --pictures,
                             the first of them runs in the window
          --debug            F1 opens the developers' menu, F3 shows what the game is doing
          --bench            measure what the game costs and end; with --only, how fast that view is drawn
          --fair COUNT       let a player of its own run on so many tracks, without a window, and end
          --mischief SECONDS let monkeys play with everything, without a window, and end
          --month DAYS       let one play for so many days, print what he earned and bought, and end
        """;

    public string DataFolder { get; init; } = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Zephyrine2");
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");
    public int Width { get; init; } = 540;
    public int Height { get; init; } = 960;
    public int? Seed { get; init; }
    public Quality? Quality { get; init; }
    public string? Pictures { get; init; }
    public string? Only { get; init; }
    public bool Bench { get; init; }
    public bool Debug { get; init; }
    public int Fair { get; init; }
    public int Mischief { get; init; }
    public int Month { get; init; }

    /// <summary>The options, or a text that says what was wrong with them.</summary>
    public static (Options? Options, string? Error) Parse(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            if (name is "--bench" or "--debug")
            {
                options = name == "--bench" ? options with { Bench = true } : options with { Debug = true };
                continue;
            }
            if (name is not ("--data" or "--content" or "--size" or "--seed" or "--quality" or "--pictures" or "--only" or "--fair" or "--month" or "--mischief")) return (null, $"unknown option '{name}'");
            if (++i == args.Length) return (null, $"{name} wants a value");
            string value = args[i];
            switch (name)
            {
                case "--data": options = options with { DataFolder = value }; break;
                case "--content": options = options with { ContentFolder = value }; break;
                case "--quality":
                    if (!Enum.TryParse(value, ignoreCase: true, out Quality quality) || !Enum.IsDefined(quality)) return (null, $"--quality wants low, medium, high or full, not '{value}'");
                    options = options with { Quality = quality };
                    break;
                case "--pictures": options = options with { Pictures = value }; break;
                case "--only": options = options with { Only = value }; break;
                case "--fair":
                    if (!int.TryParse(value, out int count) || count < 1) return (null, $"--fair wants how many tracks, not '{value}'");
                    options = options with { Fair = count };
                    break;
                case "--mischief":
                    if (!int.TryParse(value, out int seconds) || seconds < 1) return (null, $"--mischief wants how many seconds, not '{value}'");
                    options = options with { Mischief = seconds };
                    break;
                case "--month":
                    if (!int.TryParse(value, out int days) || days < 1) return (null, $"--month wants how many days, not '{value}'");
                    options = options with { Month = days };
                    break;
                case "--seed":
                    if (!int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int seed)) return (null, $"--seed wants a whole number, not '{value}'");
                    options = options with { Seed = seed };
                    break;
                case "--size":
                    var parts = value.Split('x');
                    if (parts.Length != 2 || !int.TryParse(parts[0], out int width) || !int.TryParse(parts[1], out int height) || width < 320 || height < 480 || width > 16384 || height > 16384)
                        return (null, $"--size wants width x height from 320x480, not '{value}'");
                    options = options with { Width = width, Height = height };
                    break;
            }
        }
        return (options, null);
    }
}
