/*
 * Tries the deletion of an account on a real temporary folder, from the dialog to the cleaning up
 * at the next start. Start plays a restart: it replaces the world by a new one on the same folder
 * and runs AccountRemoval.Finish before the login. Tests either write the mark for a due removal
 * into settings.json themselves or press the buttons of the dialog, which _screens keeps for them.
 */
namespace Zephyrine.Tests;

/// <summary>An account is deleted whole: on the server, and on the device at the next start.</summary>
public sealed class AccountRemovalTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    World _world = new();
    readonly RunScreens _screens = new();

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>
    /// The order matters: the old world lets go of the folder first, and Finish cleans up before
    /// login and profile could pick up anything that is to be deleted.
    /// </summary>
    void Start()
    {
        _world.Dispose();
        _world = new() { DataFolder = _folder };
        WorldInfo.UISystemController = _screens;
        AccountRemoval.Finish();
        RecordManager.Instance.SendUserLogin(static () => { });
        Tick();
        GameProfile.GetActiveUserData().ToDict();
    }

    /// <summary>
    /// Ten ticks give requests and their answers time to come through.
    /// </summary>
    void Tick()
    {
        for (int i = 0; i < 10; i++)
            _world.Tick();
    }

    /// <summary>A player may keep his save among his documents.</summary>
    [Fact]
    public void Deleting_the_account_deletes_only_files_of_the_game()
    {
        // Some of these lie in folders that the game uses as well, such as Promo and Bundles, so
        // removing such a folder whole would fail the test.
        string[] mine = ["diary.txt", "photos/summer.png", "config/router.txt", "Promo/poster.odt", "Bundles/old/list.txt"],
            games =

            [
                "2_profile.sav.old",
                "1_profile_corrupt2.txt",
                "Promo/cachefile",
                "Promo/lostfile",
                "Bundles/a/20_03/Hat/3/hat.kelda3d",
                "Textures/500/a/b.png",
            ];
        // All files are empty, so only their paths tell the player's from the game's.
        foreach (string file in (string[])[.. mine, .. games])
            KorvexFileSystem.WriteFile(Path.Combine(_folder, file), "");
        File.WriteAllText(Path.Combine(_folder, "settings.json"), """{"DeleteAccount":1}""");
        Start();
        // Lists whatever still exists, the player's files first. It equals his list only if none
        // of his is missing and none of the game's is left.
        Assert.Equal(mine, mine.Concat(games).Where(file => File.Exists(Path.Combine(_folder, file))));
        Assert.False(Directory.Exists(Path.Combine(_folder, "Textures")), "empty folders of the game go, too");
        Assert.False(AccountRemoval.IsDue);
    }

    [Fact]
    public void Deleting_the_account_leaves_alone_what_lies_behind_links()
    {
        string album = Directory.CreateTempSubdirectory().FullName,
            photo = Path.Combine(album, "me.png");
        File.WriteAllText(photo, "");
        Directory.CreateDirectory(Path.Combine(_folder, "Textures/500"));
        // The link lies in a folder that the game cleans out, but leads to one outside. Following
        // it while deleting would take the photo along.
        Directory.CreateSymbolicLink(Path.Combine(_folder, "Textures/500/album"), album);
        File.WriteAllText(Path.Combine(_folder, "settings.json"), """{"DeleteAccount":1}""");
        Start();
        Assert.True(File.Exists(photo));
        // The album is not inside the test's folder, so Dispose doesn't reach it.
        Directory.Delete(album, true);
    }

    [Fact]
    public void Deleting_the_account_keeps_only_server_addresses_and_the_parents_time_limit()
    {
        Start();
        // Of these two settings the address has to survive and the login has to go. Coins, a
        // submitted save and a log file follow, so that there is something to delete on each side.
        _world.Settings.Set("ImageURL", "pictures");
        _world.Settings.Set("ZpHasLogin", 1);
        PlayTime.Instance.SetLimit(0, "word");
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 70, "Test", inSerialize: false);
        RecordManager.Instance.ForceSubmitUserData(Assert.True);
        GameProfile.SharedInstance.Serialize();
        GameProfile.SharedInstance.Keeper!.Finish();
        File.WriteAllText(Path.Combine(_folder, "log.txt"), "");
        Tick();

        UserCenterScreen.DeleteAccount();
        // Pressing the left button, if it does anything, must not start the deletion.
        _screens.Dialog!.LeftCallbackFunc?.Invoke();
        Assert.False(_world.IsQuitting);
        _screens.Dialog!.RightCallbackFunc!();
        Assert.True(UIChangeSceneFade.IsShown, "nobody runs while the server is asked");
        Tick();
        // The game ends itself and asks to be started again, because the files are removed only at
        // the next start.
        Assert.True(_world is { IsQuitting: true, Restarts: true });
        // Neither the end of the game nor its last save brings anything back.
        GameProfile.SharedInstance.Serialize();
        Start();
        Assert.Equal(
            (0, false, "pictures"),
            (GameProfile.GetActiveUserData().CoinCount, UserLoginManager.HasLogin, _world.Settings.Text("ImageURL"))
        );
        Assert.True(string.IsNullOrEmpty(GameProfile.SharedInstance.ProfileData.ZP1Data));
        // A limit of 0 was set before the deletion, so time being up shows that it is still in
        // force.
        Assert.True(RealNameVerificationManager.Instance.IsTimeUp, "what parents have set outlives the account");
        Assert.DoesNotContain(Directory.GetFiles(_folder), static file => file.EndsWith("_backup.json") || file.EndsWith(".sav"));
    }

    /// <summary>The account would only seem deleted, and the server's copy would be gone.</summary>
    [Fact]
    public void A_second_window_of_the_game_cannot_delete_the_account()
    {
        using World second = new() { IsGuest = true };
        WorldInfo.UISystemController = _screens;
        UserCenterScreen.DeleteAccount();
        // The dialog explains itself but has no action on the right button, so there is nothing to
        // confirm with.
        Assert.Equal(("删除账号", null), (_screens.Dialog!.TitleText, _screens.Dialog.RightCallbackFunc));
    }

    [Fact]
    public void An_account_is_not_deleted_without_an_answer_of_the_server()
    {
        Start();
        // No server can be reached under this name, so the request fails. The player then gets a
        // message, the screen is uncovered again, and no removal is left due for the next start.
        _world.Settings.Set("PublisherURL", "nowhere");
        UserCenterScreen.DeleteAccount();
        _screens.Dialog!.RightCallbackFunc!();
        Tick();
        Assert.Equal(("删除失败", false, false), (_screens.Dialog!.TitleText, UIChangeSceneFade.IsShown, AccountRemoval.IsDue));
    }
}
