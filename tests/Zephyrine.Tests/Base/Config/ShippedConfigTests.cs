/*
 * Checks how the shipped configuration is unpacked from a text resource and read back by file
 * name, and how folders of other betas are cleared. The Unpack helper stores the text, unpacks it,
 * asks for errors and compares the codes that reach the presenter. All steps of one test share a
 * World and its temporary data folder, so a second Unpack meets what the first one left.
 */
using static Zephyrine.ErrorHandler;

namespace Zephyrine.Tests;

public sealed class ShippedConfigTests : IDisposable
{
    const string First = """{"name":"a.txt","data":"A"}""";

    readonly World _game = new() { DataFolder = Directory.CreateTempSubdirectory().FullName };

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_game.DataFolder!, true);
    }

    [Theory]
    [InlineData("""{"name":"lists/b.txt","data":"B;\n"}""", 0)]
    [InlineData("""{"name":"b.txt"}""", ShippedConfigCorruptError)]
    [InlineData("""[1]""", ShippedConfigCorruptError)]
    public void A_damaged_file_of_the_shipped_configuration_stops_the_start(string second, int error)
    {
        Unpack(XLSHelper.EncryptList([First, second]), error);
        // One bad entry spoils the whole set: a.txt is intact in each case, yet it reads as empty
        // when its neighbour is corrupt.
        Assert.Equal(error == 0 ? "A" : "", ShippedConfigManager.LoadConfigFile("a.txt"));
        Assert.Equal(error == 0 ? "B;\n" : "", ShippedConfigManager.LoadConfigFile("lists/b.txt"));
        Assert.Equal("", ShippedConfigManager.LoadConfigFile("c.txt"));
    }

    [Theory]
    [InlineData("", ShippedConfigLoadFailedError)]
    [InlineData("damaged", ShippedConfigParseFailedError)]
    public void A_damaged_shipped_configuration_stops_the_start(string text, int error) => Unpack(text, error);

    [Fact]
    public void Configuration_files_of_an_older_version_are_deleted()
    {
        Unpack(ShippedConfigManager.Pack([("a.txt", "old"), ("gone.txt", "old")]), 0);
        Unpack(ShippedConfigManager.Pack([("a.txt", "new")]), 0);
        Assert.Equal("new", ShippedConfigManager.LoadConfigFile("a.txt"));
        // Only the first pack held gone.txt, so unpacking the second must have removed it.
        Assert.Equal("", ShippedConfigManager.LoadConfigFile("gone.txt"));
    }

    [Fact]
    public void Deleting_other_trial_versions_removes_their_saves_and_nothing_else()
    {
        string[] files =
        [
            "Promo/cachefile",
            "Beta/one/1_profile.sav",
            "Beta/one/Promo/cachefile",
            "Beta/two/1_profile.sav",
            "Beta/two/mine.txt",
        ];
        foreach (string file in files)
            KorvexFileSystem.WriteFile(Path.Combine(_game.DataFolder!, file), "");
        Directory.CreateDirectory(Path.Combine(_game.DataFolder!, "Beta/three"));
        BetaSettings.DeleteOtherBetas();
        // Promo/cachefile lies outside Beta and mine.txt is not a save, so both stay. Beta/two
        // survives because it still holds mine.txt, while Beta/one and the empty Beta/three
        // disappear.
        Assert.Equal([files[0], files[4]], files.Where(file => File.Exists(Path.Combine(_game.DataFolder!, file))));
        Assert.Single(Directory.GetDirectories(Path.Combine(_game.DataFolder!, "Beta")));
    }

    static void Unpack(string text, int error)
    {
        List<int> shown = [];
        // The presenter is replaced on each call, so the list holds only the codes of this run;
        // zero stands for no report.
        Presenter = report => shown.Add(report.Code);
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = text });
        ShippedConfigManager.UnpackConfigFiles();
        ShippedConfigManager.CheckForErrors();
        Assert.Equal(error == 0 ? [] : [error], shown);
    }
}
