using System.Diagnostics;
using Content;

// Usage: Content SOURCE-FOLDER CONTENT-FOLDER [--all], or Content --for-server FILE CONTENT-FOLDER [RELEASED-CONTENT]
if (args.Length < 2)
{
    Console.Error.WriteLine("content: name the source folder and the folder for the bundles");
    return 2;
}
if (args is ["--for-server", var text, var built, .. var released])
{
    if (Array.Find([built, .. released], static folder => !Directory.Exists(folder)) is { } missing)
    {
        Console.Error.WriteLine($"content: there is no folder '{missing}'");
        return 2;
    }
    using var world = new Engine.World();
    Builder.NoteFiles(AllBundles.All, built);
    if (released is [var players])
        foreach (var kept in Builder.LetFetch(AllBundles.All, players))
            Console.Error.WriteLine(
                $"content: players keep their old '{kept.BundleName}' until its BundleVersion is above {kept.BundleVersion}"
            );
    File.WriteAllText(text, Zephyrine.XLSHelper.Encrypt(ShippedConfiguration.Text));
    return 0;
}
var watch = Stopwatch.StartNew();
try
{
    int count = new Builder(args[0], args[1]).Build(AllBundles.All, all: args.Contains("--all"));
    Console.WriteLine($"content: {count} of {AllBundles.All.Length} bundles built in {watch.Elapsed.TotalSeconds:0.0} s");
    return 0;
}
catch (AggregateException failures)
{
    foreach (var failure in failures.InnerExceptions)
        Console.Error.WriteLine($"content: {failure.Message}");
    return 1;
}
