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
if (options.Reads)
    return Reader.Read(options.ContentFolder, options.Only ?? "") == 0 ? 0 : 1;
if (options.Month > 0)
{
    Month.Play(options.ContentFolder, options.Month);
    return 0;
}

// As in the game, it opens beside the window.
var files = options is { Bench: true, Only: null } ? new Zephyrine.StartFiles(options.ContentFolder, null, Textures.Ready) : null;
using var window = new Window(options);
if (options.Pictures is { } folder)
{
    return Photographer.TakeAll(
        window,
        View.All.Where(view => view.Name.Contains(options.Only ?? "")),
        options.ContentFolder,
        folder,
        options.Film
    )
        ? 0
        : 1;
}
if (options.Bench)
{
    if (options.Only is { } one)
        Photographer.Measure(window, View.Named(one), options.ContentFolder, options.Quality);
    else
        Budgets.Measure(window, options.ContentFolder, files!);
    return 0;
}
if (options.Only is not { } wanted)
{
    Console.Error.WriteLine(options.Usage);
    return 2;
}
using var view = Photographer.Start(window, View.Named(wanted), options.ContentFolder);
window.Run();
return 0;
