using System.Diagnostics;
using Content;

const string Usage = """
    usage: Content SOURCE-FOLDER CONTENT-FOLDER [--all | --only TEXT]
           Content SOURCE-FOLDER CONTENT-FOLDER --for-server FILE [RELEASED-CONTENT]
    """;
try
{
    switch (args)
    {
        case [var sources, var content]:
            Build(sources, content);
            return 0;
        case [var sources, var content, "--all"]:
            Build(sources, content, all: true);
            return 0;
        // While one works on them: the other bundles stay as they are.
        case [var sources, var content, "--only", var text]:
            Build(sources, content, only: text);
            return 0;
        case [var sources, var content, "--for-server", var file, .. { Length: < 2 } released]:
            Build(sources, content);
            foreach (string unnoticed in ServerConfiguration.Write(file, content, released.FirstOrDefault()))
                Console.Error.WriteLine($"content: {unnoticed}");
            return 0;
        default:
            Console.Error.WriteLine(Usage);
            return 2;
    }
}
catch (AggregateException failures)
{
    foreach (var failure in failures.InnerExceptions)
        Console.Error.WriteLine($"content: {failure.Message}");
    return 1;
}
// Faults in the content and missing files need no stack trace.
catch (Exception fault) when (fault.GetBaseException() is InvalidDataException or IOException or UnauthorizedAccessException)
{
    foreach (string line in fault.GetBaseException().Message.Split('\n'))
        Console.Error.WriteLine($"content: {line}");
    return 1;
}

static void Build(string sources, string content, bool all = false, string only = "")
{
    var watch = Stopwatch.StartNew();
    int count = new Builder(sources, content).Build(AllBundles.All, all, only);
    Console.WriteLine($"content: {count} of {AllBundles.All.Length} bundles built in {watch.Elapsed.TotalSeconds:0.0} s");
}
