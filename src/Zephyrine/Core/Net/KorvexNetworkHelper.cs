using System.Net.NetworkInformation;

namespace Zephyrine;

/// <summary>Whether the game may count on a server at this moment.</summary>
public static class KorvexNetworkHelper
{
    /// <summary>Set to 1 or 0, this setting stands in for what the device's network says: a folder can play the server.</summary>
    public const string OnlineSetting = "Online";

    /// <summary>The number of the error "not connected" in messages to the player.</summary>
    public const int NotConnectedCode = 404;

    public static bool CheckNetworkStatus()
    {
        var settings = World.Current.Settings;
        return settings.Has(OnlineSetting) ? settings.Int(OnlineSetting) != 0 : NetworkInterface.GetIsNetworkAvailable();
    }
}
