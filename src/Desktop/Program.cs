using Desktop;

var (options, wrong) = Options.Parse(args);
if (options is null)
{
    Console.Error.WriteLine($"{wrong}\n\n{Options.Usage}");
    return 2;
}
using var world = new World();
world.Journal.Written += Print;
using var window = new Window(world, options);
if (options.Pictures is { } folder)
{
    window.TakePictures(View.All.Where(v => v.Name.Contains(options.Only ?? "")), options.ContentFolder, folder);
    return 0;
}
if (options.Bench)
{
    window.Measure(View.All[0], options.ContentFolder);
    return 0;
}
using var sound = new SoundOutput(Mixer.Current);
Trial.Build(options.ContentFolder);
window.Run();
return 0;

partial class Program
{
    public static void Print(Severity severity, string text) => (severity == Severity.Info ? Console.Out : Console.Error).WriteLine(text);
}
