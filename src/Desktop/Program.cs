using System.Runtime.InteropServices;
using Desktop;

const int FileSizeSignal = 25;

WindowsSystem.JoinTerminal();
if (args.Contains("--help"))
{
    Console.WriteLine(new Options().Usage);
    return 0;
}

var options = new Options();
if (options.Read(args) is { } wrong)
{
    Console.Error.WriteLine($"{wrong}\n\n{options.Usage}");
    return 2;
}

options.RecallSize();

// A file that grows over the limit of this account then fails like one on a full disk, instead of ending the program.
using var oversize = OperatingSystem.IsWindows()
    ? null
    : PosixSignalRegistration.Create((PosixSignal)FileSizeSignal, static signal => signal.Cancel = true);

using Zephyrine.PlayerFolder player = new(options.DataFolder);

Bundle.Opened += Stage.Ready;

// What takes longest begins first, beside the window.
var files = Open();
using var window = new Window(options);
using var log = new LogFile(player.Folder);
for (bool again = true; again; )
{
    using var game = window.Open(
        new World
        {
            DataFolder = player.Folder,
            IsGuest = player.IsGuest,
            Threads = TaskScheduler.Default,
        }
    );
    game.Journal.Written += log.Write;
    // Publishers of the game name their servers in this file.
    game.Settings.TakeUsual(Path.Combine(AppContext.BaseDirectory, "settings.json"));
    Zephyrine.ZPLoadingSplashScreenManager.Show(files.Splash);
    window.Draw();
    Zephyrine.GameStart.Begin(files, options.Seed, fault =>
    {
        Log.Error(fault.Message);
        game.Show(new("游戏内容缺失或已损坏。\n\n请重新安装游戏。", new(0.1f, 0.1f, 0.15f), "退出", () => game.Quit()));
    });
    if (options.Debug)
        SceneObject.Create("developer").Add<DeveloperKeys>().Object.IsKept = true;
    window.Run();
    again = game.Restarts;
    if (again)
        files = Open();
}
options.KeepSize(window.Place.Size.Width, window.Place.Size.Height, WindowPlace.IsFull, WindowPlace.IsMaximised);
return 0;

Zephyrine.StartFiles Open() => new(options.ContentFolder, player.Folder);
