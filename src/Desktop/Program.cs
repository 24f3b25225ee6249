using System.Runtime.InteropServices;
using Desktop;

const int FileSizeSignal = 25;

var (options, wrong) = Options.Parse(args);
if (options is null)
{
    Console.Error.WriteLine($"{wrong}\n\n{Options.Usage}");
    return 2;
}
// Trials hold a thread for each core, and their games open content beside them.
ThreadPool.SetMinThreads(4 * Environment.ProcessorCount, Environment.ProcessorCount);
if (options.Fair > 0) return Fairness.Prove(options.ContentFolder, options.Fair).Bad == 0 ? 0 : 1;
if (options.Mischief > 0) return Mischief.Try(options.ContentFolder, options.Mischief) == 0 ? 0 : 1;
if (options.Month > 0)
{
    Month.Play(options.ContentFolder, options.Month);
    return 0;
}
// A file that grows over the limit of this account then fails like one on a full disk, instead of ending the program.
using var oversize = OperatingSystem.IsWindows() ? null : PosixSignalRegistration.Create((PosixSignal)FileSizeSignal, static signal => signal.Cancel = true);
using var window = new Window(options);
if (options.Pictures is { } folder)
{
    return Photographer.TakeAll(window, View.All.Where(v => v.Name.Contains(options.Only ?? "")), options.ContentFolder, folder) ? 0 : 1;
}
if (options.Bench)
{
    if (options.Only is { } one) Photographer.Measure(window, View.Named(one), options.ContentFolder, options.Quality);
    else Budgets.Measure(window, options.ContentFolder);
    return 0;
}
if (options.Only is { } wanted)
{
    using var view = Photographer.Start(window, View.Named(wanted), options.ContentFolder);
    window.Run();
    return 0;
}
for (bool again = true; again;)
{
    using var game = window.Open(new World { DataFolder = options.DataFolder });
    Zephyrine.GameStart.ShowSplash(options.ContentFolder);
    window.Draw();
    try { Zephyrine.GameStart.Begin(options.ContentFolder, options.Seed); }
    catch (InvalidDataException fault)
    {
        Log.Error(fault.Message);
        game.Show(new("游戏内容缺失或已损坏。\n\n请重新安装游戏。", new(0.1f, 0.1f, 0.15f), "退出", () => game.Quit()));
    }
    if (options.Debug) SceneObject.Create("developer").Add<DeveloperKeys>().Object.IsKept = true;
    window.Run();
    again = game.Restarts;
}
return 0;
