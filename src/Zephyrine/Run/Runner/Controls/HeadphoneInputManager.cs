namespace Zephyrine;

/// <summary>Reads hops, squats and quick turns of the head out of what headphones feel.</summary>
public sealed class HeadphoneInputManager
{
    public enum HeadphoneMotion
    {
        Jump,
        Slide,
        TurnLeft,
        TurnRight,
    }

    /// <summary>What a movement must exceed: upwards and downwards in g, and turning.</summary>
    readonly record struct Thresholds(float Jump, float Slide, float Turn);

    /// <summary>By level: the more sensitive, the smaller the movements that count.</summary>
    static readonly Thresholds[] _levels = [new(0.5f, 0.55f, 2), new(0.425f, 0.45f, 1.5f), new(0.3f, 0.35f, 1)];

    /// <summary>Seconds after a gesture in which the body only comes to rest.</summary>
    const float DurationBetweenGestures = 0.9f;

    static readonly PerGame<HeadphoneInputManager> _instance = new(static () => new());
    public static HeadphoneInputManager Instance => _instance.Value;

    HeadphoneInput _headphones = null!;
    HeadphoneMotionData _last,
        _smooth;
    Thresholds _least = _levels[(int)HarmonyControlsSensitivityLevel.Medium];
    double _lastGesture = double.NegativeInfinity;
    bool _isEnabled;

    public event Action<HeadphoneMotion>? OnMotionDetected;
    public event Action? OnHeadphoneConnected,
        OnHeadphoneDisconnected;

    public bool IsConnected { get; private set; }

    HeadphoneInputManager() => Listen(HeadphoneInput.Instance);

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

    public void DisableHeadphoneInput() => (_isEnabled, _last, _smooth) = (false, default, default);

    public void SetExerciseSensitivityLevel(HarmonyControlsSensitivityLevel level) => _least = _levels[(int)level];

    public Vector3 GetAttitude() => _smooth.Attitude;

    void Read(HeadphoneInput headphones, HeadphoneMotionData felt)
    {
        if (headphones != _headphones)
            return;
        // The newest counts twice: quick enough for a jump, and a single jolt is still no gesture.
        _smooth = new(
            Mix(_last.Attitude, felt.Attitude),
            Mix(_last.RotationRate, felt.RotationRate),
            Mix(_last.Acceleration, felt.Acceleration)
        );
        _last = felt;
        if (!_isEnabled || Time.Now - _lastGesture < DurationBetweenGestures)
            return;
        float turn = _smooth.RotationRate.Z,
            rise = _smooth.Acceleration.Y;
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

        static Vector3 Mix(Vector3 before, Vector3 now) => (before + 2 * now) / 3;
    }
}
