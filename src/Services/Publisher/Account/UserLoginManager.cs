namespace Zephyrine;

/// <summary>
/// Remembers whether the player has logged in on this device. If so, the next start logs in by itself; the first one asks for his
/// agreement.
/// </summary>
public static class UserLoginManager
{
    const string HasLoginKey = "ZpHasLogin",
        LoginTypeKey = "ZpLoginType";

    /// <summary>The number of the publisher's own accounts, the only kind on this device.</summary>
    const int OwnAccount = 0;

    static Settings Settings => World.Current.Settings;

    public static bool HasLogin => Settings.Int(HasLoginKey) == 1;

    public static void LoginSuccess()
    {
        Settings.Set(LoginTypeKey, OwnAccount);
        Settings.Set(HasLoginKey, 1);
        Settings.Save();
    }

    /// <summary>Logs out. The game restarts and asks for the account.</summary>
    public static void LoginOut()
    {
        Settings.Set(HasLoginKey, 0);
        Settings.Save();
        GameProfile.SharedInstance.Serialize();
        World.Current.Quit(restarts: true);
    }
}
