namespace Zephyrine;

/// <summary>A storm: lightning stands in the sky, all the land flashes, and thunder follows. Sometimes it strikes twice.</summary>
public sealed class HalloweenFlash : SpecialFXBase
{
    const string BoltName = "lightning";

    /// <summary>The quality at which the land does not flash.</summary>
    const int LevelWithoutFlashes = 1;

    public enum State
    {
        Idle,
        RampUp,
        RampDown,
    }

    /// <summary>Seconds between flashes.</summary>
    public float MinFrequency,
        MaxFrequency;

    /// <summary>Seconds in which a flash rises, and in which it falls.</summary>
    public float Ramp;
    public float MinIntensity,
        MaxIntensity;

    /// <summary>0 to 1.</summary>
    public float DoubleStrikeChance;
    public Sound? ThunderAudioClip;

    readonly List<SceneObject> _bolts = [];

    // The second strike must not cut off the thunder of the first.
    AudioSource? _thunder,
        _secondThunder;
    double _next,
        _rampEnd;
    float _peak;
    bool _isSecond;
    int _bolt;

    public State CurrentState { get; private set; }

    protected override void SetUp()
    {
        (_thunder, _secondThunder) = (
            Object.Add(new AudioSource { Clip = ThunderAudioClip }),
            Object.Add(new AudioSource { Clip = ThunderAudioClip })
        );
        if (TrackSystem.Instance?.SkyBox.Live() is { Children: [var first, ..] })
            foreach (var child in first.Children)
                if (child.Name.Contains(BoltName))
                    _bolts.Add(child);
    }

    protected override void End() => Hide();

    protected override void Begin()
    {
        foreach (var bolt in _bolts)
            bolt.Active = false;
        Rest();
    }

    protected override void Hide() => Flash(0);

    static void Flash(float value) =>
        Surroundings.Current.Flash = ZPQualitySettingsManager.CurrentQualitySettingsLevel == LevelWithoutFlashes ? 0 : value;

    void Rest()
    {
        Flash(0);
        _next = Time.RealNow + Between(MinFrequency, MaxFrequency);
        _isSecond = false;
        CurrentState = State.Idle;
    }

    protected override void Advance(double now)
    {
        // Down in a mine the sky is not seen: no storm there.
        if (ZPWorldInfo.RunnerGame!.Stage.TheRunner is { CurrentState: ZPRunnerPawn.StateType.Riding })
        {
            Hide();
            return;
        }
        float left = (float)((_rampEnd - now) / Ramp);
        switch (CurrentState)
        {
            case State.Idle when now >= _next:
                Strike(now);
                break;
            case State.RampUp when left > 0:
                Flash((1 - left) * _peak);
                break;
            case State.RampUp:
                Fall(now);
                break;
            case State.RampDown when left > 0:
                Flash(left * _peak);
                break;
            case State.RampDown when !_isSecond && DoubleStrikeChance >= World.Current.Random.NextSingle():
                _isSecond = true;
                Strike(now);
                break;
            case State.RampDown:
                Rest();
                break;
        }
    }

    void Strike(double now)
    {
        if (_bolts.Count > 0)
        {
            // The last bolt is kept for second strikes.
            _bolt = _isSecond ? (_bolt + 1) % _bolts.Count : World.Current.Random.Next(Math.Max(1, _bolts.Count - 1));
            _bolts[_bolt].Active = true;
            // The bolts were made for a camera that looks along -z: turn one to where the camera looks now.
            if (ZPWorldInfo.RunnerGame!.Stage.TheCamera is { } camera)
                _bolts[_bolt].Rotation = Space.FromAngles(0, Space.SignedAngle(-Vector3.UnitZ, camera.Object.Forward), 0);
        }
        Flash(0);
        (_rampEnd, _peak, CurrentState) = (now + Ramp, Between(MinIntensity, MaxIntensity), State.RampUp);
    }

    void Fall(double now)
    {
        if (_bolts.Count > 0)
            _bolts[_bolt].Active = false;
        // A weak flash is far away: it rumbles deeper.
        float far = MaxIntensity > MinIntensity ? Math.Clamp((MaxIntensity - _peak) / (MaxIntensity - MinIntensity), 0, 1) : 0;
        Play(_isSecond ? _secondThunder : _thunder, 1.5f * far + 0.5f, 1.5f - far);
        Flash(_peak);
        (_rampEnd, CurrentState) = (now + Ramp, State.RampDown);
    }
}
