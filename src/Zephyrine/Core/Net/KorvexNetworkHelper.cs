using System.Net.NetworkInformation;

namespace Zephyrine;

/// <summary>Whether the game may count on a server at this moment, and when that changes.</summary>
public sealed class KorvexNetworkHelper : Component
{
    /// <summary>Set to 1 or 0, this setting stands in for what the device's network says: a folder can play the server.</summary>
    public const string OnlineSetting = "Online";

    /// <summary>The number of the error "not connected" in messages to the player.</summary>
    public const int NotConnectedCode = 404;

    /// <summary>Real seconds between two looks at the network; a shorter change passes unseen.</summary>
    const float ReachabilityCheckTime = 1;

    static readonly PerGame<KorvexNetworkHelper> _instance = new(static () => SceneObject.CreateKept<KorvexNetworkHelper>("NetworkHelperGameObj"));

    Action<bool>? _listeners;
    bool _wasReachable;
    double _due;

    /// <summary>Told whether a server can be reached now. The network is watched only while somebody listens.</summary>
    public static event Action<bool>? OnNetworkReachabilityChanged
    {
        add => _instance.Value.Listen(_instance.Value._listeners + value);
        remove => _instance.Value.Listen(_instance.Value._listeners - value);
    }

    public static bool CheckNetworkStatus()
    {
        var settings = World.Current.Settings;
        return settings.Has(OnlineSetting) ? settings.Int(OnlineSetting) != 0 : NetworkInterface.GetIsNetworkAvailable();
    }

    protected override void Created() => _wasReachable = CheckNetworkStatus();

    protected override void Update()
    {
        if (Time.RealNow < _due) return;
        _due = Time.RealNow + ReachabilityCheckTime;
        if (CheckNetworkStatus() is var reachable && reachable == _wasReachable) return;
        _wasReachable = reachable;
        _listeners?.Invoke(reachable);
    }

    void Listen(Action<bool>? listeners)
    {
        _listeners = listeners;
        IsEnabled = listeners is not null;
    }
}
