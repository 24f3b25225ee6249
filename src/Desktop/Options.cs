using System.Globalization;

namespace Desktop;

/// <summary>An option of the command line.</summary>
/// <param name="Wants">What has to follow it; empty if nothing does.</param>
/// <param name="Take">Takes what follows. False if that is not what it wants.</param>
public sealed record Option(string Name, string Wants, string Help, Func<string, bool> Take);

/// <summary>What the player asked for on the command line.</summary>
public class Options
{
    const int SmallestWidth = 320,
        SmallestHeight = 480,
        LargestSide = 8192;

    readonly List<Option> _all;

    public Options() =>
        _all = [
            Known("--data", value => value != "" && (DataFolder = Path.GetFullPath(value)) != ""),
            Known("--content", value => (ContentFolder = value) != ""),
            Known("--size", TakeSize),
            Known("--seed", value => Take(value, NumberStyles.AllowLeadingSign, number => Seed = number)),
            Known("--quality", TakeQuality),
            Known("--debug", _ => Debug = true),
        ];

    /// <summary>The game's own options stand in a text of their own: "./play --help" shows it before anything is built.</summary>
    static Option Known(string name, Func<string, bool> take)
    {
        using StreamReader text = new(typeof(Options).Assembly.GetManifestResourceStream("Options.txt")!);
        string line = text.ReadToEnd().Split('\n').First(line => line.TrimStart().StartsWith(name + " "));
        var parts = line.Split("  ", 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return new(name, parts[0][name.Length..].TrimStart(), parts[1], take);
    }

    /// <summary>One of these follows the size of a window that was left so.</summary>
    const string Full = " full",
        Maximised = " maximised";

    bool _isSizeAsked;

    public string DataFolder { get; private set; } =
        Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Zephyrine2"
        );
    public string ContentFolder { get; private set; } = Path.Combine(AppContext.BaseDirectory, "content");
    public int Width { get; private set; } = 540;
    public int Height { get; private set; } = 960;
    public bool IsFull { get; private set; }
    public bool IsMaximised { get; private set; }
    public int? Seed { get; private set; }
    public Quality? Quality { get; private set; }
    public bool Debug { get; private set; }

    public string Usage =>
        "Zephyrine 2\n" + string.Concat(_all.Select(static option => $"  {option.Name + " " + option.Wants, -22} {option.Help}\n"));

    string SizeFile => Path.Combine(Zephyrine.PlayerFolder.PlaceIn(DataFolder), "window.txt");

    /// <summary>The window opens as its player left it, unless he asks for a size.</summary>
    public void RecallSize()
    {
        try
        {
            if (
                !_isSizeAsked
                && File.Exists(SizeFile)
                && File.ReadAllText(SizeFile) is var kept
                && TakeSize(kept.Replace(Full, "").Replace(Maximised, ""))
            )
                (IsFull, IsMaximised) = (kept.EndsWith(Full), kept.EndsWith(Maximised));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"{fault.Message}: the window has its usual size");
        }
    }

    /// <summary>The size of a window that is full or maximised is the one that it goes back to.</summary>
    public void KeepSize(int width, int height, bool isFull = false, bool isMaximised = false)
    {
        try
        {
            // On a scaled screen it may be less than anybody can ask for.
            (width, height) = (Math.Max(width, SmallestWidth), Math.Max(height, SmallestHeight));
            File.WriteAllText(SizeFile, $"{width}x{height}{(isFull ? Full : isMaximised ? Maximised : "")}");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"{fault.Message}: the size of the window is not kept");
        }
    }

    /// <summary>Another program's own options join these.</summary>
    protected void Add(params Option[] more) => _all.AddRange(more);

    /// <summary>Takes the command line. Returns what was wrong with it.</summary>
    public string? Read(string[] args)
    {
        for (int i = 0; i < args.Length; i++)
        {
            if (_all.Find(known => known.Name == args[i]) is not { } option)
                return $"unknown option '{args[i]}'";
            if (option.Wants != "" && ++i == args.Length)
                return $"{option.Name} wants {option.Wants}";
            if (!option.Take(args[i]))
                return $"{option.Name} wants {option.Wants}, {option.Help}, not '{args[i]}'";
        }
        return null;
    }

    /// <summary>For options that want a number of something.</summary>
    protected static bool TakeCount(string value, Action<int> set)
    {
        int count = 0;
        if (!Take(value, NumberStyles.None, number => count = number) || count == 0)
            return false;
        set(count);
        return true;
    }

    static bool Take(string value, NumberStyles style, Action<int> set)
    {
        if (!int.TryParse(value, style, CultureInfo.InvariantCulture, out int number))
            return false;
        set(number);
        return true;
    }

    bool TakeQuality(string value)
    {
        bool isKnown = Enum.TryParse(value, ignoreCase: true, out Quality quality) && Enum.IsDefined(quality);
        if (isKnown)
            Quality = quality;
        return isKnown;
    }

    bool TakeSize(string value)
    {
        var sides = value.Split('x');
        if (sides.Length != 2 || !int.TryParse(sides[0], out int width) || !int.TryParse(sides[1], out int height))
            return false;
        if (width < SmallestWidth || height < SmallestHeight || width > LargestSide || height > LargestSide)
            return false;
        Width = width;
        Height = height;
        _isSizeAsked = true;
        return true;
    }
}
