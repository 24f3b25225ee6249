/*
 * Checks that starting a new log keeps exactly one older log beside it.
 */
using Engine;

namespace Desktop.Tests;

public class LogFileTests
{
    [Fact]
    public void The_log_file_of_the_last_start_stays_beside_the_new_one()
    {
        // This inner folder does not exist yet, so LogFile has to make it.
        string folder = Path.Combine(Directory.CreateTempSubdirectory().FullName, "new");
        // Each log is closed before the next one starts. The third start pushes out "first" and
        // leaves "second" as the last log.
        foreach (string text in (string[])["first", "second", "third"])
            using (var log = new LogFile(folder))
                log.Write(Severity.Error, text);
        Assert.Equal(
            ("Error: second\n", "Error: third\n"),
            (File.ReadAllText(Path.Combine(folder, LogFile.LastName)), File.ReadAllText(Path.Combine(folder, LogFile.Name)))
        );
        Directory.Delete(Path.GetDirectoryName(folder)!, true);
    }
}
