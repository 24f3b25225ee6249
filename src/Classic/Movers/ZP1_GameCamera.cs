namespace Zephyrine;

/// <summary>
/// The camera of the classic game: it flies in behind the menu, follows the runner from above, and shakes with every blow.
/// </summary>
[Order(50)]
public sealed class ZP1_GameCamera : ZP1_MovingObject
{
    const float IntroDuration = 8,
        GroundSpeed = 50,
        FollowSpeed = 1.25f,
        EndSpeed = 260;
    static readonly Vector3 _start = new(90, 110, 150);
    public static readonly Vector3 EndLocation = new(0, 10, 86);

    /// <summary>Metres of the steps in which the water follows the camera.</summary>
    public const float WaterStep = 20;

    /// <summary>
    /// How high and far behind the runner the camera is, and how high the point that it looks at, in each state of the runner.
    /// </summary>
    public static readonly (float Height, float Distance, float Focus) RunView = (31, 40, 14),
        JumpView = RunView,
        SlideView = (22, 32, 12),
        MealView = (25, 35, 14),
        EndView = (24, 30, 6);

    /// <summary>
    /// Degrees of view in a run and behind the menu, where the runner is drawn nearer, and units of the flight over which that changes.
    /// </summary>
    const float RunSight = 60,
        MenuSight = 40,
        SightChange = 70;

    static readonly PerGame<ZP1_GameCamera?> _instance = new();
    public static ZP1_GameCamera? SharedInstance => _instance.Value;

    [Live]
    public ZP1_MovingObject MainCameraFocusPoint = null!;

    /// <summary>Water and sky move along with the camera.</summary>
    [Live]
    public SceneObject? Water,
        Sky;

    /// <summary>The height of the ground to which the camera has settled.</summary>
    [Live]
    public float GroundHeight;

    [Live]
    public Vector3 TargetCameraLocation;

    /// <summary>The runner slides under something low.</summary>
    [Live]
    public bool NeedsToDuckCamera;

    [Live]
    public bool ShowMainMenuAfterFollow;

    /// <summary>The invisible runner that the camera follows while the menu rests.</summary>
    [Live]
    public ZP1_PsuedoRunner? Guide;

    /// <summary>Called when the flight behind the menu is over.</summary>
    [Live]
    public Action? Arrived;

    (float Magnitude, float Duration, float Frequency, float Delay) _shake;
    float _shaken;
    Vector3 _shift;

    protected override void Created() => _instance.Value = this;

    static ZP1_CharacterPlayer Player => ZP1_CharacterPlayer.Instance!;

    public void Reset()
    {
        ClearFollowingPath();
        MainCameraFocusPoint.ClearFollowingPath();
        ShowMainMenuAfterFollow = false;
        _shake = default;
        GroundHeight = Player.GroundHeight;
        FocusOnPlayer(RunView.Focus);
        Position = ZP1_GameController.SharedInstance!.IsIntroScene ? EndLocation : Behind(RunView);
        Look();
    }

    public void SnapStartGame()
    {
        ShowMainMenuAfterFollow = false;
        ClearFollowingPath();
        Position = EndLocation;
        GroundHeight = Player.GroundHeight;
        FocusOnPlayer(RunView.Focus);
    }

    /// <summary>Flies to where the menu is shown, or stands there at once.</summary>
    public void SetMainMenuAniatmion(bool SnapToEnd)
    {
        if (SnapToEnd)
        {
            SnapStartGame();
            Arrived?.Invoke();
            return;
        }
        Position = _start;
        ClearFollowingPath();
        AddFollowingPathNode(0, _start, ease: true);
        AddFollowingPathNode(IntroDuration, EndLocation, ease: true);
        StartFollowingPath();
        ShowMainMenuAfterFollow = true;
    }

    /// <summary>A new shake takes the place of one that runs.</summary>
    public void Shake(float magnitude, float duration, float frequency = 1, float delay = 0)
    {
        if (magnitude > 0 && duration > 0)
            (_shake, _shaken) = ((magnitude, duration, frequency, delay), 0);
    }

    protected override void LateUpdate()
    {
        Position -= _shift;
        _shift = default;
        var run = ZP1_GameController.SharedInstance!;
        // The camera's flight at the beginning of a run waits while the run is held.
        if (run is not ({ IsGameStarted: true, IsIntroScene: true } and ({ IsPaused: true } or { IsInCountdown: true })))
            Simulate();
        if (ShowMainMenuAfterFollow)
        {
            if (!IsMoving())
            {
                ShowMainMenuAfterFollow = false;
                Arrived?.Invoke();
            }
            else if (Input.IsAnyPressed || Input.Touches is [{ Phase: TouchPhase.Began }, ..])
                SetMainMenuAniatmion(SnapToEnd: true);
        }
        if (!run.IsResurrecting && !Player.IsDead)
            Follow(run.IsIntroScene);
        else if (!run.IsResurrecting)
            WatchEnd();
        Look();
        if (Object.Get<Camera>() is { } camera)
            camera.FieldOfView = run.IsIntroScene
                ? float.Lerp(MenuSight, RunSight, MathF.Min(1, Vector3.Distance(Position, EndLocation) / SightChange))
                : RunSight;
        // A boost shakes the camera for seconds: while the run is held, the picture rests, too.
        if (_shake.Magnitude > 0 && run is { IsPaused: false, IsInCountdown: false })
            Tremble();
        if (Sky is { } sky)
            sky.Position = Object.Position with { Y = 0 };
        if (Water is { } water)
            water.Position = Snapped(Object.Position) with { Y = water.Position.Y };
    }

    // The camera moves in the late update, after the runner.
    protected override void Update() { }

    public void SnapBehind(ZP1_PsuedoRunner guide)
    {
        (Guide, GroundHeight) = (guide, 0);
        ClearFollowingPath();
        Position = Behind(guide);
    }

    Vector3 Behind(ZP1_PsuedoRunner guide)
    {
        MainCameraFocusPoint.Position = guide.Position with { Y = RunView.Focus };
        return guide.Position - guide.Object.Forward * RunView.Distance + new Vector3(0, RunView.Height, 0);
    }

    void Follow(bool isIntro)
    {
        if (isIntro && Guide is { IsUnderWay: true } guide)
        {
            Position = Space.MoveTowards(Position, Behind(guide), guide.CalculatedVelocity * FollowSpeed * Time.Delta);
            return;
        }
        var (height, distance, focus) =
            NeedsToDuckCamera ? SlideView
            : Player.IsJumping ? JumpView
            : RunView;
        if (!NeedsToDuckCamera && Player.IsJumping)
        {
            float above = Player.Position.Y - GroundHeight;
            height = height + above / 2;
            distance = distance + above / 2;
            focus = focus + above / 4;
        }
        GroundHeight = Space.MoveTowards(GroundHeight, Player.GroundHeight, GroundSpeed * Time.Delta);
        FocusOnPlayer(focus);
        if (isIntro || IsFollowingPath)
            return;
        TargetCameraLocation = Behind((height, distance, focus));
        float step = Player.Velocity.Length() * FollowSpeed * Time.Delta;
        Position = Space.MoveTowards(Position, TargetCameraLocation, step);
    }

    /// <summary>Keeps a dead runner in the picture, wherever his body goes.</summary>
    void WatchEnd()
    {
        if (Player.CharacterModel is not { } body)
            return;
        bool isCaught = Player.DeathType == ZP1_CharacterPlayer.DeathTypes.kDeathTypeEaten;
        var view = isCaught ? MealView : EndView;
        var at = isCaught ? Player.Position with { Y = GroundHeight } : body.Position * UnitsPerMetre;
        at.Y = MathF.Max(at.Y, ClassicScene.WaterHeight * UnitsPerMetre);
        var eye = EyeOver(at, view);
        // A runner who slips off the edge of a gap is watched from the road before it.
        if (Player.DeathType == ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall)
            eye.Y = at.Y + view.Height;
        float step = EndSpeed * Time.Delta;
        MainCameraFocusPoint.Position = Space.MoveTowards(MainCameraFocusPoint.Position, at + new Vector3(0, view.Focus, 0), step);
        Position = Space.MoveTowards(Position, eye, step);
    }

    /// <summary>Where the camera stands to watch a runner whose run has ended: never below the road.</summary>
    public Vector3 EyeOver(Vector3 body, (float Height, float Distance, float Focus) view) =>
        (body - Player.Forward * view.Distance) with
        {
            Y = MathF.Max(body.Y, GroundHeight) + view.Height,
        };

    void FocusOnPlayer(float height) =>
        MainCameraFocusPoint.Position = Player.Position with
        {
            // The camera looks down after a runner who falls.
            Y = GroundHeight + height + (Player.IsFalling ? MathF.Min(0, Player.Position.Y - GroundHeight) : 0),
        };

    Vector3 Behind((float Height, float Distance, float Focus) view) =>
        MainCameraFocusPoint.Position with { Y = GroundHeight + view.Height } - Player.Forward * view.Distance;

    void Look() => Object.Forward = MainCameraFocusPoint.Object.Position - Object.Position;

    void Tremble()
    {
        if (_shake.Delay > 0)
        {
            _shake.Delay -= Time.Delta;
            return;
        }
        _shaken += Time.Delta;
        float left = _shake.Magnitude * (1 - _shaken / _shake.Duration),
            clock = -_shaken * _shake.Frequency;
        if (left <= 0)
        {
            _shake = default;
            return;
        }
        _shift = Object.Right * left * MathF.Sin(35 * clock) + Object.Up * left * MathF.Sin(50 * clock);
        Position += _shift;
    }

    /// <summary>The water's waves stay in place while its sheet moves along in steps.</summary>
    static Vector3 Snapped(Vector3 place)
    {
        return new(MathF.Truncate(place.X / WaterStep) * WaterStep, 0, MathF.Truncate(place.Z / WaterStep) * WaterStep);
    }
}
