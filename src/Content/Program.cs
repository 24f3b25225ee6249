using System.Diagnostics;
using Content;

const string Usage = """
    usage: Content CONTENT-FOLDER [--all | --only TEXT]
           Content CONTENT-FOLDER --for-server FILE [RELEASED-CONTENT]
           Content --icon FILE
    """;
try
{
    switch (args)
    {
        case ["--icon", var file]:
            File.WriteAllBytes(file, ProgramIcon.Make());
            return 0;
        case [var content]:
            Build(content);
            return 0;
        case [var content, "--all"]:
            Build(content, all: true);
            return 0;
        // While one works on them: the other bundles stay as they are.
        case [var content, "--only", var text]:
            Build(content, only: text);
            return 0;
        case [var content, "--for-server", var file, .. { Length: < 2 } released]:
            // Told before mistakes stop the build, so that the author hears of all at once.
            Tell(ServerConfiguration.FindUnseen(ShippedConfiguration.Lines, Path.GetDirectoryName(Path.GetFullPath(file))!));
            Build(content);
            Tell(ServerConfiguration.Write(file, content, released.FirstOrDefault()));
            return 0;
        default:
            Console.Error.WriteLine(Usage);
            return 2;
    }
}
catch (AggregateException failures)
{
    Tell(failures.InnerExceptions.Select(static failure => failure.Message));
    return 1;
}
// Faults in the content and missing files need no stack trace.
catch (Exception fault) when (fault.GetBaseException() is InvalidDataException or IOException or UnauthorizedAccessException)
{
    Tell(fault.GetBaseException().Message.Split('\n'));
    return 1;
}

static void Tell(IEnumerable<string> lines)
{
    foreach (string line in lines)
        Console.Error.WriteLine($"content: {line}");
}

static void Build(string content, bool all = false, string only = "")
{
    var watch = Stopwatch.StartNew();
    int count = new Builder(content).Build(AllBundles.All, all, only);
    Console.WriteLine($"content: {count} of {AllBundles.All.Length} bundles built in {watch.Elapsed.TotalSeconds:0.0} s");
}
