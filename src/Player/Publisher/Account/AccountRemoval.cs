namespace Zephyrine;

/// <summary>
/// Deletes an account with all its data. The server's copy goes first, as only that can fail. What lies on this device goes as the game
/// starts again, when nobody has any of it open or writes it back; a start that was broken off is made up for by the next one.
/// </summary>
public static class AccountRemoval
{
    const string MarkKey = "DeleteAccount";

    /// <summary>The program holds its claim and writes the log while all this happens; two starts later the last trace of this game has left it.</summary>
    static readonly string[] _kept = ["settings.json", "log.txt", "log-before.txt", "game.lock"];

    /// <summary>The next start begins with nothing.</summary>
    public static bool IsDue => World.Current.Settings.Int(MarkKey) != 0;

    /// <summary>The player was asked before.</summary>
    /// <param name="failed">The server does not answer, and nothing is deleted.</param>
    public static void DeleteAccount(Action failed) =>
        RecordManager.Instance.DeleteServerCopy(isDeleted =>
        {
            if (isDeleted)
                Begin();
            else
                failed();
        });

    static void Begin()
    {
        GameProfile.SharedInstance.SaveEnabled = false;
        World.Current.Settings.Set(MarkKey, 1);
        World.Current.Settings.Save();
        World.Current.Quit(restarts: true);
    }

    /// <summary>Comes before anything of the player is read.</summary>
    public static void Finish()
    {
        if (!IsDue || World.Current.DataFolder is not { } folder)
            return;
        bool isWhole = PlayerFiles.Delete(folder, _kept);
        // Where this installation finds its servers says nothing of the player. And a child could shake off the limit that its parents have set.
        var kept = PlatformGameSettings.Names;
        World.Current.Settings.Keep(PlayTime.Instance.HasWord ? kept.Append(PlayTime.SettingKey).ToHashSet() : kept);
        // The next start tries again.
        if (!isWhole)
            World.Current.Settings.Set(MarkKey, 1);
        World.Current.Settings.Save();
    }
}
