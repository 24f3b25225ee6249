using System.Net.NetworkInformation;

namespace Zephyrine;

/// <summary>How a server can be reached now; over a carrier's network each byte may cost the player money.</summary>
public enum NetworkReachability
{
    NotReachable,
    ReachableViaCarrierDataNetwork,
    ReachableViaLocalAreaNetwork,
}

/// <summary>Whether the game may count on a server at this moment, and when that changes.</summary>
public sealed class KorvexNetworkHelper : Component
{
    /// <summary>Set to 1 or 0, this setting stands in for what the device's network says: a folder can play the server.</summary>
    public const string OnlineSetting = "Online";

    /// <summary>The number of the error "not connected" in messages to the player.</summary>
    public const int NotConnectedCode = 404;

    /// <summary>Real seconds between two looks at the network; a shorter change passes unseen.</summary>
    const float ReachabilityCheckTime = 1;

    static readonly PerGame<KorvexNetworkHelper> _instance = new(static () =>
        SceneObject.CreateKept<KorvexNetworkHelper>("NetworkHelperGameObj")
    );

    Action<NetworkReachability, NetworkReachability>? _listeners;
    NetworkReachability _current;
    double _due;

    /// <summary>Told what was and what is now. The network is watched only while there are listeners.</summary>
    public static event Action<NetworkReachability, NetworkReachability>? OnNetworkReachabilityChanged
    {
        add => _instance.Value.Listen(_instance.Value._listeners + value);
        remove => _instance.Value.Listen(_instance.Value._listeners - value);
    }

    public static bool CheckNetworkStatus()
    {
        var settings = World.Current.Settings;
        return settings.Has(OnlineSetting) ? settings.Int(OnlineSetting) != 0 : See(NetworkInterface.GetIsNetworkAvailable, true);
    }

    /// <param name="hidden">Stands for what the game may not see: many sandboxes let a program use the network, but not look at it.</param>
    static T See<T>(Func<T> look, T hidden)
    {
        try
        {
            return look();
        }
        catch (NetworkInformationException)
        {
            return hidden;
        }
    }

    /// <summary>What the last look at the network has shown.</summary>
    public static NetworkReachability CurrentReachability => _instance.Value._current;

    static NetworkReachability Look()
    {
        if (!CheckNetworkStatus())
            return NetworkReachability.NotReachable;
        var ways = See(NetworkInterface.GetAllNetworkInterfaces, [])
            .Where(static way =>
                way is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not NetworkInterfaceType.Loopback }
            )
            .ToList();
        bool isCarrier =
            ways.Count > 0
            && ways.TrueForAll(static way => way.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2);
        return isCarrier ? NetworkReachability.ReachableViaCarrierDataNetwork : NetworkReachability.ReachableViaLocalAreaNetwork;
    }

    protected override void Created() => _current = Look();

    protected override void Update()
    {
        if (Time.RealNow < _due)
            return;
        _due = Time.RealNow + ReachabilityCheckTime;
        var (before, now) = (_current, Look());
        if (now == before)
            return;
        KorvexLog.ForceLog("NetworkHelper", "*** NetworkReachability changed: was {0}, now {1}!", before, now);
        _current = now;
        _listeners?.Invoke(before, now);
    }

    void Listen(Action<NetworkReachability, NetworkReachability>? listeners)
    {
        _listeners = listeners;
        IsEnabled = listeners is not null;
    }
}
