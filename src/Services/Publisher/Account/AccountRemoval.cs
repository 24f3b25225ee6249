namespace Zephyrine;

/// <summary>
/// Deletes an account with all its data. The server's copy is deleted first, because only that can fail. The files on this device are
/// deleted at the next start, before anything opens them; if that start is broken off, the one after it goes on.
/// </summary>
public static class AccountRemoval
{
    const string MarkKey = "DeleteAccount";

    /// <summary>The running program needs these files. What they still say about this game is gone after two more starts.</summary>
    static readonly string[] _kept = ["settings.json", "log.txt", "log-before.txt", "game.lock"];

    /// <summary>Whether the next start has to delete everything.</summary>
    public static bool IsDue => World.Current.Settings.Int(MarkKey) != 0;

    /// <summary>Deletes the account. Ask the player before.</summary>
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

    /// <summary>Call it before any data of the player is read.</summary>
    public static void Finish()
    {
        if (!IsDue || World.Current.DataFolder is not { } folder)
            return;
        bool isWhole = PlayerFiles.Delete(folder, _kept);
        // Keep the addresses of servers, which belong to the installation, and the limit for play time, which a child could otherwise
        // remove.
        var kept = PlatformGameSettings.Names;
        World.Current.Settings.Keep(PlayTime.Instance.HasWord ? kept.Append(PlayTime.SettingKey).ToHashSet() : kept);
        // The next start tries again.
        if (!isWhole)
            World.Current.Settings.Set(MarkKey, 1);
        World.Current.Settings.Save();
    }
}
