/*
 * Checks which folder the game takes for a player's files: the given one, a subfolder beside
 * somebody else's files, or copies for a guest. Each test works in a temporary folder that Dispose
 * deletes, and disposing a PlayerFolder releases its claim.
 */
namespace Zephyrine.Tests;

public sealed class PlayerFolderTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    string At(string name) => Path.Combine(_folder, name);

    /// <summary>A second window looks the same to the player, but nothing that it does reaches the files of the first one.</summary>
    [Fact]
    public void A_second_window_of_the_game_works_on_copies_of_the_players_files()
    {
        string copies;
        // At the end of this block the second window is disposed before the first. The copies must
        // then be gone, and the third window can own the folder again.
        using (PlayerFolder first = new(_folder))
        {
            Directory.CreateDirectory(At("Promo"));
            foreach (string file in (string[])["settings.json", "Promo/cachefile", "1_profile.sav"])
                File.WriteAllText(At(file), "first");
            using PlayerFolder second = new(_folder);
            Assert.Equal((_folder, false, true), (first.Folder, first.IsGuest, second.IsGuest));
            copies = second.Folder;
            Assert.Equal("first", File.ReadAllText(Path.Combine(copies, "Promo/cachefile")));
            PlayerFiles.Delete(copies);
            Assert.Equal("first", File.ReadAllText(At("settings.json")));
        }
        Assert.False(Directory.Exists(copies));
        using PlayerFolder third = new(_folder);
        Assert.False(third.IsGuest);
    }

    /// <summary>Among a player's documents a file "log.txt" is his own.</summary>
    [Theory]
    [InlineData("log.txt", "diary", "Zephyrine2")]
    [InlineData("settings.json", """{"font":"Mono"}""", "Zephyrine2")]
    [InlineData("settings.json", """{"PublisherUser":77,}""", "")]
    [InlineData("1_profile.sav.old", "", "")]
    public void In_a_data_folder_with_other_files_the_game_makes_a_folder_of_its_own(string there, string text, string place)
    {
        File.WriteAllText(At(there), text);
        // The second start finds the folder made by the first and must choose it again, not
        // another one. A settings file counts as the game's own if it has PublisherUser, even with
        // a trailing comma.
        for (int start = 0; start < 2; start++)
        {
            using PlayerFolder folder = new(_folder);
            Assert.Equal(Path.Combine(_folder, place), folder.Folder);
        }
    }

    /// <summary>For example a folder that the machine's administrator has made. He himself may look into all folders.</summary>
    [Fact]
    public void A_data_folder_without_access_lets_the_game_start_as_a_guest()
    {
        string closed = Directory.CreateDirectory(At("closed")).FullName;
        if (OperatingSystem.IsWindows())
            return;
        File.SetUnixFileMode(closed, UnixFileMode.None);
        using (PlayerFolder folder = new(closed))
            Assert.Equal(!Environment.IsPrivilegedProcess, folder.IsGuest);
        // Without its rights back, the folder could not be deleted by Dispose.
        File.SetUnixFileMode(closed, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
