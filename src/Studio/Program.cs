/*
 * Reads the options and does the first job they ask for, in the fixed order below, so a second job
 * on the same command line is left out. The trials come first and return before a window is made;
 * pictures, measurements and a single running view follow. The exit code is 2 for wrong or missing
 * options, 1 for a failed trial, a failed set of pictures or an unknown view, and 0 otherwise.
 */
using Studio;

var options = new StudioOptions();
if (options.Read(args) is { } wrong)
{
    Console.Error.WriteLine($"{wrong}\n\n{options.Usage}");
    return 2;
}

// Trials hold a thread for each core, and their games open content beside them.
ThreadPool.SetMinThreads(4 * Environment.ProcessorCount, Environment.ProcessorCount);
if (options.Fair > 0)
    return Fairness.Prove(options.ContentFolder, options.Fair).Bad == 0 ? 0 : 1;
if (options.Mischief > 0)
    return Mischief.Try(options.ContentFolder, options.Mischief) == 0 ? 0 : 1;
if (options.Spoilt > 0)
    return Spoilage.Try(options.ContentFolder, options.Spoilt, options.Seed ?? 1) == 0 ? 0 : 1;
if (options.Fresh)
    return Freshness.Try(options.ContentFolder, options.Only ?? "") == 0 ? 0 : 1;
if (options.Reads)
    return Reader.Read(options.ContentFolder, options.Only ?? "") == 0 ? 0 : 1;
if (options.Skills > 0)
{
    Skills.Compare(options.ContentFolder, options.Skills);
    return 0;
}
if (options.Month > 0)
{
    Month.Play(options.ContentFolder, options.Month);
    return 0;
}

View[] views = [];
// With --road or --turn, --only names regions or things instead of views, so no view is looked up.
// A name that fits no view ends here, before the window opens.
if (options is { Road: 0, Turn: false } && (options.Pictures is not null || options.Only is not null))
{
    views = View.Named(options.Only ?? "", options.ContentFolder);
    if (views.Length == 0)
    {
        string beginnings = string.Join(' ', View.Named("", options.ContentFolder).Select(view => view.Name.Split('-')[0]).Distinct());
        Console.Error.WriteLine($"No view's name contains '{options.Only}'. They begin with: {beginnings}");
        return 1;
    }
}

// Subscribed before StartFiles and the window are made, so that no bundle opened from there on is
// missed.
Bundle.Opened += Stage.Ready;

// As in the game, the content opens beside the window.
var files = options is { Title: not null } or { Bench: Part.Places }
    ? new Zephyrine.StartFiles(options.ContentFolder, options.Title)
    : null;
using var window = new Window(options);
if (options.Pictures is { } folder)
{
    if (options.Turn)
    {
        Turntable.Take(window, options.ContentFolder, folder, options.Only ?? "");
        return 0;
    }
    if (options.Road > 0)
    {
        RoadSheets.Take(window, options.ContentFolder, folder, options.Only ?? "", options.Road, options.Seed ?? 5);
        return 0;
    }
    return Photographer.TakeAll(window, views, options.ContentFolder, folder, options.Film) ? 0 : 1;
}
if (options.Yardstick)
{
    Console.WriteLine(Yardstick.Measure(window));
    return 0;
}
if (options.Title is { } saves)
{
    // Title is set here, so files was made above and is not null.
    Budgets.MeasureStart(window, files!, saves);
    return 0;
}
if (options.Bench is { } part)
{
    if (part == Part.View && views.Length > 0)
        Photographer.Measure(window, views[0], options.ContentFolder, options.Quality);
    else
        Budgets.Measure(part, window, options.ContentFolder, options.Speed, files);
    return 0;
}
if (views.Length == 0)
{
    Console.Error.WriteLine(options.Usage);
    return 2;
}
// Disposed before the window, since using declarations end in reverse order.
using var view = Photographer.Start(window, views[0], options.ContentFolder);
window.Run();
return 0;
