/*
 * Checks how ErrorHandler reads its table of error texts, picks and expands them, and reports
 * fatal errors, and how ExceptionHandler keeps its error files. Read stores a table as a resource
 * and calls Initialize, which has to happen before a text is looked up. Presenter, Reports.Current
 * and the World's notice are where the tests catch what would be shown or sent.
 */
namespace Zephyrine.Tests;

public class ErrorHandlerTests
{
    readonly World _world = new();

    void Read(string text)
    {
        Resources.Put("Config/ErrorCodes", new TextAsset { Text = text });
        ErrorHandler.Initialize();
    }

    [Fact]
    public void An_error_number_without_a_text_of_its_own_shows_that_of_its_kind()
    {
        // Comments and blank lines are skipped, and the written \n becomes a line break. Number
        // 5001 has no text, so the message comes from 5000 and the title from 50.
        Read("// network\r\n50: Network\r\n5000: No way out.\\nTry again.\r\n\r\n");
        ErrorHandler.Report? shown = null;
        ErrorHandler.Presenter = report => shown = report;
        ErrorHandler.ContinueError(5001);
        Assert.Equal(("Network", "No way out.\nTry again.\n\n错误码: 5001", "好的"), (shown!.Title, shown.Message, shown.Button));
    }

    [Fact]
    public void Error_texts_may_include_others_but_not_themselves()
    {
        Read("1: full disk\n2: Sorry, <1>. Really, <1>!\n3: a <4>\n4: b <3>\nbad line\n5: a: b");
        // Counted before any lookup, so both complaints arise while the table is read.
        Assert.Equal(2, _world.Journal.Errors);
        Assert.Equal("Sorry, full disk. Really, full disk!", ErrorHandler.GetErrorString(2));
        // Text 3 includes 4, which names 3 again. That inner reference stays as written, which
        // ends the recursion.
        Assert.Equal("a b <3>", ErrorHandler.GetErrorString(3));
        Assert.Equal("", ErrorHandler.GetErrorString(9));
    }

    [Fact]
    public void The_report_on_a_failed_bundle_has_short_texts()
    {
        Dict? sent = null;
        // An event of another name resets this to null, so FatalError has to be the last one sent.
        Reports.Current.Event += (name, facts) => sent = name == "FatalError" ? facts : null;
        ErrorHandler.FatalError(
            2002,
            "Regions",
            new('x', 500),
            "https://far.example/Bundles/Android/500/Track/Isles/2/Isles.kelda3d",
            isShippedBundle: true
        );
        // The error of 500 characters is cut to 100, and the address is reduced to scheme and
        // host.
        Assert.Equal(
            (2002, "Regions", 100, "True", "https://far.example"),
            (sent!["Code"], sent["BN"], ((string)sent["BERR"]!).Length, sent["BIS"], sent["UrlHost"])
        );
    }

    [Fact]
    public void The_error_file_of_the_last_start_is_kept_beside_the_new_one()
    {
        string folder = Directory.CreateTempSubdirectory().FullName,
            way = new('x', 3000);
        // The second start moves "lost 1" to the last file and writes "lost 2". The third logs
        // only a warning, which must neither enter the file nor push the older ones out.
        for (int start = 1; start <= 3; start++)
        {
            using var world = new World { DataFolder = folder };
            ExceptionHandler.Begin();
            Log.Warn("late");
            // A start without errors takes nothing away.
            if (start < 3)
                Log.Error($"{way} lost {start}");
        }
        Assert.EndsWith(way + " lost 2", Assert.Single(File.ReadAllLines(Path.Combine(folder, ExceptionHandler.FileName))));
        Assert.EndsWith(way + " lost 1", Assert.Single(File.ReadAllLines(Path.Combine(folder, ExceptionHandler.LastFileName))));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_fatal_error_is_shown_before_any_menu_exists_and_stays()
    {
        // Only number 0 has a text here, so it serves for 10001.
        Read("0: Something broke.");
        Resources.Put(Strings.StringsFile, new TextAsset { Text = "ERROR=出错了" });
        Strings.LoadFile();
        Dict? sent = null;
        Reports.Current.Event += (_, values) => sent = values;
        ErrorHandler.FatalError(10001);
        // The null button means the notice offers nothing to dismiss it with.
        Assert.Equal(("出错了\n\nSomething broke.\n\nError Code: 10001", null), (_world.Notice!.Text, _world.Notice.Button));
        Assert.Equal("""{"Code":10001}""", Json.Write(sent));
    }
}
