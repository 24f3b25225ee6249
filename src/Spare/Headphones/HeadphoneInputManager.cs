namespace Zephyrine;

/// <summary>Reads hops, squats and quick turns of the head out of what headphones feel, and steers the runner by them.</summary>
public sealed class HeadphoneInputManager : ExtraControls
{
    public enum HeadphoneMotion
    {
        Jump,
        Slide,
        TurnLeft,
        TurnRight,
    }

    /// <summary>What a movement must exceed to count: upwards and downwards in g, and turning.</summary>
    readonly record struct Thresholds(float Jump, float Slide, float Turn);

    /// <summary>By level: the more sensitive, the smaller the movements that count.</summary>
    static readonly Thresholds[] _levels = [new(0.5f, 0.55f, 2), new(0.425f, 0.45f, 1.5f), new(0.3f, 0.35f, 1)];

    /// <summary>Seconds after a gesture in which the body only comes to rest.</summary>
    const float DurationBetweenGestures = 0.9f;

    static readonly PerGame<HeadphoneInputManager> _instance = new(static () => new());
    public static HeadphoneInputManager Instance => _instance.Value;

    HeadphoneInput _headphones = null!;
    HeadphoneMotionData _last;
    Thresholds _least = _levels[(int)HarmonyControlsSensitivityLevel.Medium];
    double _lastGesture = double.NegativeInfinity;
    bool _isEnabled;

    /// <summary>The share of the newest sample in the smoothed movement; the one before it makes up the rest.</summary>
    float _newest = 2 / 3f;

    public event Action<HeadphoneMotion>? OnMotionDetected;
    public event Action? OnHeadphoneConnected,
        OnHeadphoneDisconnected;

    public bool IsConnected { get; private set; }

    /// <summary>The last movement, smoothed.</summary>
    public HeadphoneMotionData Felt { get; private set; }

    static GameProfileData Data => GameProfile.SharedInstance.ProfileData;

    public override string? Name =>
        Data.ExerciseControlsEnabled ? "Exercise"
        : Data.AccessibilityControlsEnabled ? "Accessibility"
        : null;

    public override float? Tilt => Data.ExerciseControlsEnabled && IsConnected ? Felt.Attitude.Y : null;

    public override string? Menu =>
        HarmonyTutorialController.IsHarmonyEnabled && _headphones.IsDeviceMotionAvailable() ? UGUIHarmonyScreen.MenuName : null;

    public override bool Asks(Action start) => HarmonyTutorialController.AsksForHeadphones(start);

    HeadphoneInputManager()
    {
        Listen(HeadphoneInput.Instance);
        OnMotionDetected += OnHeadphoneMotionDetected;
        OnHeadphoneConnected += HarmonyTutorialController.OnHeadphonesConnected;
        OnHeadphoneDisconnected += static () => ZPWorldInfo.RunnerGame?.PauseGameIfPossible(inSystemPause: false);
    }

    static void OnHeadphoneMotionDetected(HeadphoneMotion motion)
    {
        if (ZPWorldInfo.RunnerGame?.Stage.ThePlayerController is not { IsSteering: true } controller)
            return;
        Action move = motion switch
        {
            HeadphoneMotion.Jump => controller.HandleJumpInput,
            HeadphoneMotion.Slide => controller.HandleSlideInput,
            HeadphoneMotion.TurnLeft => controller.HandleTurnLeftInput,
            _ => controller.HandleTurnRightInput,
        };
        move();
    }

    internal void Listen(HeadphoneInput headphones)
    {
        _headphones = headphones;
        headphones.OnConnected += () => SetConnected(headphones, true);
        headphones.OnDisconnected += () => SetConnected(headphones, false);
        headphones.OnInputReceived += felt => Read(headphones, felt);
    }

    void SetConnected(HeadphoneInput headphones, bool on)
    {
        if (headphones != _headphones)
            return;
        IsConnected = on;
        (on ? OnHeadphoneConnected : OnHeadphoneDisconnected)?.Invoke();
    }

    public void EnableHeadphoneInput() => _isEnabled = _headphones.EnableHeadphoneInput();

    public void DisableHeadphoneInput() => (_isEnabled, _last, Felt) = (false, default, default);

    public void SetExerciseSensitivityLevel(HarmonyControlsSensitivityLevel level) => _least = _levels[(int)level];

    /// <summary>The more points, the more the newest sample counts. 1 takes it as it is.</summary>
    public void SetMotionDataSmoothing(int numberOfDataPoints)
    {
        _newest = numberOfDataPoints > 1 ? 1 - 1f / numberOfDataPoints : 1;
        _last = Felt = default;
    }

    public Vector3 GetAttitude() => Felt.Attitude;

    public Vector3 GetRotationRate() => Felt.RotationRate;

    public Vector3 GetAcceleration() => Felt.Acceleration;

    public float GetHeading() => Felt.Heading;

    /// <summary>Always 0: the smoothed movement belongs to neither ear.</summary>
    public int GetSensorLocation() => Felt.SensorLocation;

    void Read(HeadphoneInput headphones, HeadphoneMotionData felt)
    {
        if (headphones != _headphones)
            return;
        // Two thirds of the newest sample: quick enough for a jump, and a single jolt is still no gesture.
        Felt = new(
            Vector3.Lerp(_last.Attitude, felt.Attitude, _newest),
            Vector3.Lerp(_last.RotationRate, felt.RotationRate, _newest),
            Vector3.Lerp(_last.Acceleration, felt.Acceleration, _newest),
            float.Lerp(_last.Heading, felt.Heading, _newest)
        );
        _last = felt;
        if (!_isEnabled || Time.Now - _lastGesture < DurationBetweenGestures)
            return;
        float turn = Felt.RotationRate.Z,
            rise = Felt.Acceleration.Y;
        HeadphoneMotion? motion =
            turn > _least.Turn ? HeadphoneMotion.TurnLeft
            : turn < -_least.Turn ? HeadphoneMotion.TurnRight
            : rise > _least.Jump ? HeadphoneMotion.Jump
            : rise < -_least.Slide ? HeadphoneMotion.Slide
            : null;
        if (motion is not { } found)
            return;
        _lastGesture = Time.Now;
        OnMotionDetected?.Invoke(found);
    }
}
