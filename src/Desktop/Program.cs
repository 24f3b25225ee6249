using Desktop;
using Engine;

var (options, wrong) = Options.Parse(args);
if (options is null)
{
    Console.Error.WriteLine($"{wrong}\n\n{Options.Usage}");
    return 2;
}
using var world = new World
{
    DataFolder = options.DataFolder ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Zephyrine2"),
};
world.Journal.Written += (severity, text) => (severity == Severity.Info ? Console.Out : Console.Error).WriteLine(text);
using var window = new Window(world, options);
window.Run();
return 0;
