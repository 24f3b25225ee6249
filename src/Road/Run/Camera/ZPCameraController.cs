namespace Zephyrine;

/// <summary>
/// Follows the runner from behind and above, flies over a new region, and leads into a run. It turns with the runner, glides
/// between the views that the track asks for, widens with speed and feels landings and hits.
/// </summary>
public sealed class ZPCameraController : CameraController
{
    /// <summary>Shares of the way that distance and tilt make each second.</summary>
    const float SmoothZoomSpeed = 3,
        SmoothPitchSpeed = 3;

    /// <summary>Shares of the way that the heading makes each second: usually, while riding, in a dash and in a turn.</summary>
    const float UsualTurnSpeed = 2.5f,
        RidingTurnSpeed = 6,
        DashTurnSpeed = 8,
        FastTurnSpeed = 12;
    const float CameraTransitionMaxTime = 5,
        ChangeRate = 0.25f;
    const float YawAfterReset = 25,
        FlyInFarClip = 200,
        IntroEaseTime = 0.1f,
        FadeTime = 1;

    /// <summary>Degrees of view that speed adds, and metres by which a landing presses the camera down.</summary>
    const float WideningWithSpeed = 9,
        WideningInDash = 15,
        WideningShare = 0.06f,
        RushWidening = 7,
        LandingDip = 0.22f,
        LandingSpring = 9;

    /// <summary>
    /// Metres by which the camera steps back for a pack at the runner's heels, and degrees by which the view closes in on a catch.
    /// </summary>
    const float RoomForPack = 1.7f,
        CatchCloseUp = 15;

    /// <summary>
    /// When the runner falls or dies: shares of the way that the camera makes each frame, and metres that it stays behind. It turns faster
    /// than it moves, or it would lose him from view.
    /// </summary>
    const float LookAfterFall = 0.12f,
        BehindFall = 2.5f,
        WatchShare = 0.14f,
        WatchTurnShare = 0.45f;

    /// <summary>Metres that a runner can leap before the camera rises with him; only leaps down a stair are higher.</summary>
    const float FreeHeight = 2.5f;

    /// <summary>Degrees by which the camera tilts for each degree that it still has to turn, and at most.</summary>
    const float TiltInTurn = 0.07f,
        MostTilt = 4;

    enum State
    {
        None,
        FlyIn,
        Follow,
    }

    enum Flight
    {
        None,
        InProgress,
        Ending,
    }

    /// <summary>The values that a transition can change.</summary>
    struct Place
    {
        public Vector3 FixedRotation,
            FocusRotation,
            FollowOffset,
            FocusOffset;
        public float FollowDistance,
            FocusDistance,
            PitchHeight;
    }

    static readonly Place _usual = new()
    {
        FocusOffset = new(0, 2.24f, 0),
        FollowDistance = 6,
        FocusDistance = 3.2f,
        PitchHeight = 0.96f,
    };
    static readonly Vector3 _startLocation = new(0, 4.79f, -8.48f);

    /// <summary>Seen from the runner, before the start: where the camera stands and what it looks at.</summary>
    static readonly Vector3 _faceToFace = new(0, 1.5f, -3.5f),
        _faceAim = new(0, 1.02f, 0);
    static readonly string[] _flights = ["CameraFlyIn", "CameraIntro"];

    /// <summary>Where the flight over a region ends. Angles in degrees.</summary>
    public Vector3 EndLocation = new(0, 3.2f, 8),
        EndRotation = new(10, 180, 0);

    public Camera Eye { get; private set; } = null!;

    [Live]
    public float DefaultFarClip { get; set; }

    AnimationPlayer? _player;
    ZPRunnerPawn? _target;
    State _state;
    Flight _flight;
    Place _place = _usual;
    CameraTransition _regionDefault = new(),
        _transition;
    float _transitionTime = -1,
        _introShare;
    float _yaw,
        _pitch,
        _distance,
        _fieldOfView,
        _dip,
        _dipSpeed;
    bool _wasInAir;
    Tremor _tremor = null!;
    Action? _onFlightOver;

    public ZPCameraController() => _transition = _regionDefault;

    protected override void Created()
    {
        Eye = Object.GetOrAdd<Camera>();
        _player = Object.Get<AnimationPlayer>();
        Object.GetOrAdd<Slipstream>();
        _tremor = new(Object);
        (DefaultFarClip, _fieldOfView) = (Eye.Far, Eye.FieldOfView);
        Reset();
    }

    public override void InitializingGame()
    {
        var game = ZPWorldInfo.RunnerGame!;
        game.GamePaused += OnPauseGame;
        game.GameResumed += OnResumeGame;
        game.GameContinued += OnContinueGame;
    }

    public override void DestroyingGame()
    {
        if (ZPWorldInfo.RunnerGame is not { } game)
            return;
        game.GamePaused -= OnPauseGame;
        game.GameResumed -= OnResumeGame;
        game.GameContinued -= OnContinueGame;
    }

    public void Reset()
    {
        (Eye.Far, Eye.FieldOfView) = (DefaultFarClip, _fieldOfView);
        _state = State.None;
        _flight = Flight.None;
        _place = _usual;
        _yaw = YawAfterReset;
        _pitch = 0;
        _distance = 0;
        _transitionTime = -1;
        _dip = 0;
        _dipSpeed = 0;
        _tremor.End();
        Object.Position = _startLocation;
        _transition = _regionDefault = new();
    }

    public void SetTarget(ZPRunnerPawn pawn)
    {
        _target = pawn;
        _distance = TargetDistance;
    }

    /// <summary>Shows or hides all that the camera sees, or will see when nothing covers it.</summary>
    public void Enable(bool on)
    {
        _isOn = on;
        if (!_isCovered)
            Eye.IsEnabled = IsEnabled = on;
    }

    /// <summary>A menu has begun or ceased to cover the whole picture.</summary>
    public void FullScreenUI(bool inOpen)
    {
        bool closes = _isCovered && !inOpen;
        _isCovered = inOpen;
        if (closes)
            Enable(_isOn);
    }

    bool _isCovered,
        _isOn;

    // Following

    float TargetPitch => float.RadiansToDegrees(MathF.Atan2(_place.PitchHeight, _place.FocusDistance));
    float TargetDistance => new Vector2(_place.PitchHeight, _place.FollowDistance).Length();

    protected override void LateUpdate()
    {
        if (_state != State.Follow || _target.Live() is not { } runner)
            return;
        float dt = Time.Delta;
        if (runner.Dangers.Act is { IsOn: true } act)
            Watch(act.CameraPlace, act.CameraAim, WatchShare, WatchTurnShare);
        else if (runner.Dangers.Footing == Footing.Gone)
            LookAfter(runner);
        else if (!runner.IsDead)
        {
            AdvanceTransition(dt);
            _distance +=
                (TargetDistance + RoomForPack * (runner.TheGame.Stage.TheChaser?.Nearness ?? 0) - _distance)
                * Math.Clamp(dt * SmoothZoomSpeed, 0, 1);
            _yaw = Space.LerpAngle(_yaw, YawOf(runner), dt * TurnSpeed(runner));
            _pitch = Space.LerpAngle(_pitch, TargetPitch, dt * SmoothPitchSpeed);
            Follow(runner, smooth: true);
            Feel(runner, dt);
        }
        else if (runner.Dangers.DeathType == DeathTypes.Eaten)
            Eye.FieldOfView += (_fieldOfView - CatchCloseUp - Eye.FieldOfView) * WideningShare;
        _tremor.Advance(dt, standsStill: runner.IsDead);
    }

    static float YawOf(ZPRunnerPawn runner) => Space.SignedAngle(Vector3.UnitZ, runner.Object.Forward);

    static float TurnSpeed(ZPRunnerPawn runner) =>
        runner.Actions.IsFastTurn ? FastTurnSpeed
        : runner.Powers.HasBoost || runner.Powers.HasBolt ? DashTurnSpeed
        : runner.CurrentState == ZPRunnerPawn.StateType.Riding ? RidingTurnSpeed
        : UsualTurnSpeed;

    /// <summary>
    /// Stands behind the point that it looks at. That point does not rise with a jump unless the runner would leave the picture, and does
    /// not sway with one who hangs on a cable.
    /// </summary>
    void Follow(ZPRunnerPawn runner, bool smooth)
    {
        float above = MathF.Max(0, runner.Object.Position.Y - runner.CurrentPosition.Y - FreeHeight);
        var focus =
            (
                runner.CurrentState == ZPRunnerPawn.StateType.ZipLine
                    ? runner.CurrentPosition
                    : runner.Object.Position with
                    {
                        Y = runner.CurrentPosition.Y + above * above / (above + FreeHeight),
                    }
            )
            + runner.Object.Right * _place.FocusOffset.X
            + new Vector3(0, _place.FocusOffset.Y, 0)
            + runner.Object.Forward * _place.FocusOffset.Z;
        var place = focus + Vector3.Transform(new(0, 0, -_distance), Space.FromAngles(_pitch, _yaw, 0));
        if (smooth && _flight == Flight.Ending)
        {
            place = Space.Slerp(Object.Position, place, _introShare);
            _introShare += Time.Delta / IntroEaseTime;
        }
        if (!smooth || _flight != Flight.InProgress)
            Object.Position = place;
        Object.Forward = focus - Object.Position;
        if (smooth)
            Object.Position += Vector3.Transform(_place.FollowOffset, Object.Rotation);
        var turn = _place.FocusRotation;
        if (turn.Y != 0)
            Object.RotateAround(focus, Vector3.UnitY, turn.Y);
        if (turn.X != 0)
            Object.RotateAround(focus, Object.Right with { Y = 0 }, turn.X);
        if (turn.Z != 0)
            Object.RotateAround(focus, Object.Forward with { Y = 0 }, turn.Z);
        if (_place.FixedRotation != default)
            Object.Rotation *= Space.FromAngles(_place.FixedRotation);
    }

    /// <summary>Steps up to the brink and looks down after a runner who falls.</summary>
    void LookAfter(ZPRunnerPawn runner)
    {
        var brink = runner.Object.Position with { Y = Object.Position.Y } - (runner.Object.Forward with { Y = 0 }) * BehindFall;
        Watch(brink, runner.Object.Position, LookAfterFall, LookAfterFall);
    }

    void Watch(Vector3 place, Vector3 aim, float share, float turnShare)
    {
        Object.Position = Vector3.Lerp(Object.Position, place, share);
        Object.Rotation = Quaternion.Slerp(Object.Rotation, Space.Look(aim - Object.Position), turnShare);
    }

    /// <summary>Closes a circle of darkness around a point that may move.</summary>
    public void CloseOn(Func<Vector3> middle) =>
        RoundWipe.Play(() =>
        {
            var window = Screen.Current.Window;
            var at = Eye.ToPicture(middle(), window.X / window.Y);
            return at.Z > 0 ? new(at.X, at.Y) : new(0.5f);
        });

    /// <summary>Speed widens the view, and a landing presses it down for a moment.</summary>
    void Feel(ZPRunnerPawn runner, float dt)
    {
        float haste = Math.Clamp((runner.CurrentSpeed - runner.MinSpeed) / (runner.MaxSpeed - runner.MinSpeed), 0, 2);
        bool dashes = runner.Powers.GetSpeedBoostState() == RunnerPowers.SpeedBoostState.Active;
        Eye.FieldOfView += (_fieldOfView + WideningWithSpeed * haste + (dashes ? WideningInDash : 0) - Eye.FieldOfView) * WideningShare;
        if (_wasInAir && !runner.Actions.IsJumping)
            _dipSpeed = -LandingDip * LandingSpring * MathF.E;
        _wasInAir = runner.Actions.IsJumping;
        // Critically damped: down and back without swinging.
        _dipSpeed -= (LandingSpring * LandingSpring * _dip + 2 * LandingSpring * _dipSpeed) * dt;
        _dip += _dipSpeed * dt;
        Object.Position += new Vector3(0, _dip, 0);
        float tilt = Math.Clamp(Space.Wrap(YawOf(runner) - _yaw) * TiltInTurn, -MostTilt, MostTilt);
        Object.Rotation *= Space.FromAngles(0, 0, -tilt);
    }

    /// <summary>The world rushes past for a moment.</summary>
    public void Rush() => Eye.FieldOfView += RushWidening;

    /// <summary>Something heavy comes down near by.</summary>
    public void Jolt(float metres) => _dipSpeed -= metres * LandingSpring * MathF.E;

    // Transitions

    public override void HandleCameraTransition(CameraTransition inTransition, CameraTransitionHandleType inCameraTransitionHandle)
    {
        _transition = inTransition;
        if (inCameraTransitionHandle == CameraTransitionHandleType.Immediate)
            ApplyCurrentTransition();
        else
            _transitionTime = 0;
    }

    public void HandleDefaultCameraTransition(CameraTransitionHandleType handle) => HandleCameraTransition(_regionDefault, handle);

    public override void ApplyCurrentTransition()
    {
        _transitionTime = -1;
        Blend(1);
    }

    /// <summary>Takes the region's usual values; the camera shows them from its next return to them on.</summary>
    public void ApplyRegionDefaultTransitionOverrides(CameraTransition values)
    {
        bool isUsual = _transition == _regionDefault;
        _regionDefault = values;
        if (!isUsual)
            return;
        _transition = values;
        Blend(1);
    }

    void AdvanceTransition(float dt)
    {
        if (_transitionTime < 0)
            return;
        Blend(_transition.ChangeRateSettings == CameraSettingsType.Default ? ChangeRate : _transition.CameraChangeRate);
        if ((_transitionTime += dt) > CameraTransitionMaxTime)
            ApplyCurrentTransition();
    }

    void Blend(float share)
    {
        var to = _transition;
        Turn(ref _place.FixedRotation, to.FixedRotationSettings, _usual.FixedRotation, to.CameraFixedRotation);
        Turn(ref _place.FocusRotation, to.FocusRotationSettings, _usual.FocusRotation, to.CameraFocusRotation);
        Turn(ref _place.FollowOffset, to.FollowOffsetSettings, _usual.FollowOffset, to.CameraFollowOffset);
        Turn(ref _place.FocusOffset, to.FocusOffsetSettings, _usual.FocusOffset, to.CameraFocusOffset);
        Move(ref _place.FollowDistance, to.FollowDistanceSettings, _usual.FollowDistance, to.CameraFollowDistance);
        Move(ref _place.FocusDistance, to.FocusDistanceSettings, _usual.FocusDistance, to.CameraFocusDistance);
        Move(ref _place.PitchHeight, to.PitchHeightSettings, _usual.PitchHeight, to.CameraPitchHeight);

        void Turn(ref Vector3 value, CameraSettingsType how, Vector3 usual, Vector3 own)
        {
            if (how != CameraSettingsType.Inherit)
                value = Space.Slerp(value, how == CameraSettingsType.Custom ? own : usual, share);
        }

        void Move(ref float value, CameraSettingsType how, float usual, float own)
        {
            if (how != CameraSettingsType.Inherit)
                value = Space.Lerp(value, how == CameraSettingsType.Custom ? own : usual, share);
        }
    }

    public void Shake(CameraShake shake) => Shake(shake.Magnitude, shake.Duration, shake.FrequencyMultiplier);

    /// <param name="inMagnitude">Metres at the start.</param>
    public void Shake(float inMagnitude, float inDuration, float inFreqMult) => _tremor.Begin(inMagnitude, inDuration, inFreqMult);

    void OnPauseGame() => _tremor.IsPaused = true;

    void OnResumeGame() => _tremor.IsPaused = false;

    void OnContinueGame()
    {
        _tremor.End();
        UpdateCameraImmediately();
    }

    /// <summary>Places the camera behind the runner at once, without gliding there.</summary>
    public void UpdateCameraImmediately()
    {
        if (_target.Live() is not { } runner)
            return;
        if (runner.CurrentTrackPiece?.GetCollisionInfo(TrackTrigger.CameraTransition)?.Transition is { } own)
            _transition = own;
        ApplyCurrentTransition();
        (_yaw, _pitch, _distance, _dip, _dipSpeed) = (YawOf(runner), TargetPitch, TargetDistance, 0, 0);
        Follow(runner, smooth: false);
    }

    // Flights

    /// <summary>Takes the flights of a region in place of those before.</summary>
    public void SetRegionAnimations(RegionInfo? region)
    {
        var clips = region?.Object.Get<RegionCameraSettings>()?.CameraClips ?? [];
        for (int i = 0; i < _flights.Length; i++)
        {
            _player?.Remove(_flights[i]);
            if (i < clips.Count && clips[i] is { } clip)
                _player?.Add(clip, _flights[i]);
        }
    }

    /// <summary>Flies over the region to the start of the track.</summary>
    public void StartFlyToSanctor(Action onComplete)
    {
        (_onFlightOver, _state) = (onComplete, State.FlyIn);
        Eye.Far = MathF.Max(FlyInFarClip, DefaultFarClip);
        if (!Fly(0))
            SkipFlyToSanctor();
    }

    /// <summary>Jumps to the end of that flight.</summary>
    public void SkipFlyToSanctor()
    {
        Eye.Far = DefaultFarClip;
        (_state, _flight) = (State.FlyIn, Flight.None);
        _player?.Stop();
        (Object.Position, Object.Angles) = (EndLocation, EndRotation);
        var over = _onFlightOver;
        _onFlightOver = null;
        over?.Invoke();
    }

    /// <summary>Comes down from the end of that flight to face the figure that waits on the road.</summary>
    /// <param name="share">0 to 1 of the way.</param>
    public void Approach(float share)
    {
        if (_state != State.FlyIn || _flight != Flight.None || _target.Live() is not { } runner)
            return;
        var place = runner.Object.ToWorld(_faceToFace);
        Object.Position = Vector3.Lerp(EndLocation, place, share);
        Object.Rotation = Quaternion.Slerp(Space.FromAngles(EndRotation), Space.Look(runner.Object.ToWorld(_faceAim) - place), share);
    }

    public float GetFlyInAnimationPercentPlayed() => _player?[_flights[0]] is { Enabled: true } clip ? clip.Share : 0;

    /// <summary>Leads from the still view into the run.</summary>
    public void StartIntro(Action onComplete)
    {
        (_onFlightOver, _state) = (onComplete, State.Follow);
        if (Fly(1))
            return;
        StartFlyoutEndingPhase();
    }

    bool Fly(int which)
    {
        if (_player?[_flights[which]] is not { } clip)
            return false;
        clip.Time = 0;
        _player.Play(clip.Name);
        _flight = Flight.InProgress;
        return true;
    }

    /// <summary>Glides from the end of the flight to its place behind the runner, while the player takes over.</summary>
    void StartFlyoutEndingPhase()
    {
        // A clip that has ended would hold the camera at its last place.
        _player?.Stop();
        (_flight, _introShare) = (Flight.Ending, 0);
        _onFlightOver?.Invoke();
    }

    /// <summary>Ends the flight and puts the camera behind the runner at once.</summary>
    void StopFlyOut()
    {
        _player?.Stop();
        _flight = Flight.None;
    }

    /// <summary>Events in the clips end a flight, and name the effects that cross the picture.</summary>
    protected override void ClipEvent(string name, int value)
    {
        if (name == "StopFlyIN")
            SkipFlyToSanctor();
        else if (name == nameof(StartFlyoutEndingPhase))
            StartFlyoutEndingPhase();
        else if (name == nameof(StopFlyOut))
            StopFlyOut();
        else
            Flourish.Show(name, Object.Position, Object.Rotation, Object);
    }

    /// <summary>The player has control already: the end of the flight has nothing left to call.</summary>
    public void ClearAnimCallback()
    {
        _onFlightOver = null;
        if (_flight == Flight.InProgress)
            _flight = Flight.None;
    }

    // Fading

    public void FadeIn() => Tween.To(this, 1, 0, FadeTime, dark => Eye.Fade = Color.Black.Fade(dark)).With(Ease.Linear);

    public void BlackScreen() => Eye.Fade = Color.Black;
}
