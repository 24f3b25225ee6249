namespace Zephyrine;

/// <summary>Remembers whether the player of this device has logged in. Then the next start does it by itself; the first one asks for his agreement.</summary>
public static class UserLoginManager
{
    const string HasLoginKey = "ZpHasLogin",
        LoginTypeKey = "ZpLoginType";

    /// <summary>The publisher's own account, the only kind that there is on this device.</summary>
    const int OwnAccount = 0;

    static Settings Settings => World.Current.Settings;

    public static bool HasLogin => Settings.Int(HasLoginKey) == 1;

    public static void LoginSuccess()
    {
        Settings.Set(LoginTypeKey, OwnAccount);
        Settings.Set(HasLoginKey, 1);
        Settings.Save();
    }

    /// <summary>The game begins anew, and asks who plays.</summary>
    public static void LoginOut()
    {
        Settings.Set(HasLoginKey, 0);
        Settings.Save();
        GameProfile.SharedInstance.Serialize();
        World.Current.Quit(restarts: true);
    }
}
