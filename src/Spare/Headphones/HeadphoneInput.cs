namespace Zephyrine;

/// <summary>What headphones feel at one moment.</summary>
/// <param name="Attitude">How the head is held; y is its lean.</param>
/// <param name="RotationRate">Turns about each axis; z is to the left.</param>
/// <param name="Acceleration">In g; y is upwards.</param>
/// <param name="Heading">Degrees from north.</param>
/// <param name="SensorLocation">Which ear the sensor is in, as the headphones count them.</param>
public readonly record struct HeadphoneMotionData(
    Vector3 Attitude,
    Vector3 RotationRate,
    Vector3 Acceleration,
    float Heading = 0,
    int SensorLocation = 0
);

/// <summary>
/// Headphones that feel how their wearer moves. This class knows none, so players are not offered to steer with them; a program that can
/// reach such headphones derives its own class and puts it in place.
/// </summary>
public class HeadphoneInput
{
    /// <summary>Whether the player lets programs know his movements.</summary>
    public enum AuthorizationStatus
    {
        NotDetermined,
        Restricted,
        Denied,
        Authorized,
    }

    /// <summary>Opens the house of the game with this feature in it. Call it in place of <see cref="House.Open"/>.</summary>
    public static void Open()
    {
        GameTypes.Floors.Add(typeof(HeadphoneInput).Assembly);
        House.Open();
        PromoFile.Asking += HarmonyTutorialController.InitializeConfig;
        PromoLoader.Finished += HarmonyTutorialController.ApplyConfig;
        ExtraControls.Find = static () => HeadphoneInputManager.Instance;
    }

    static readonly PerGame<HeadphoneInput> _instance = new(static () => new());
    public static HeadphoneInput Instance
    {
        get => _instance.Value;
        set
        {
            HeadphoneInputManager.Instance.Listen(value);
            _instance.Value = value;
        }
    }

    public event Action<HeadphoneMotionData>? OnInputReceived;
    public event Action? OnConnected,
        OnDisconnected;

    public virtual AuthorizationStatus GetMotionAndFitnessAuthorizationStatus() => AuthorizationStatus.NotDetermined;

    public virtual bool IsDeviceMotionAvailable() => false;

    /// <summary>Asks for movements; false when none will come.</summary>
    public virtual bool EnableHeadphoneInput() => false;

    protected void Connected() => OnConnected?.Invoke();

    protected void Disconnected() => OnDisconnected?.Invoke();

    protected void OnMotionDataUpdate(in HeadphoneMotionData moved) => OnInputReceived?.Invoke(moved);
}
