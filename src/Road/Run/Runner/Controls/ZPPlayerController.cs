using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>
/// Turns swipes, keys and tilt into what the runner does. A wish that comes a moment early is kept until the runner can
/// fulfil it. From a swipe to a turn it goes like this:
/// the input manager finds that a finger has gone far enough, and calls <see cref="OnSwipeDeltaCalc"/>;
/// that makes a wish, as <see cref="ReadKeys"/> does for a key;
/// <see cref="ProcessInput"/> hands the wish to <see cref="RunnerActions.Turn"/> as soon as the runner is on a piece with a turn;
/// there it is noted until the track reports the corner itself, and <see cref="RunnerActions.OnTrackPieceTurnEvent"/> takes the path.
/// </summary>
public sealed class ZPPlayerController : PlayerController
{
    /// <summary>Seconds for which a wish is kept.</summary>
    const float TurnWishTime = 1,
        JumpWishTime = 0.5f,
        SlideWishTime = 0.5f;

    /// <summary>A swipe where no turn is near makes the runner stumble after some seconds, to the side of the swipe.</summary>
    const float LeftStumbleDelay = 0.2f,
        RightStumbleDelay = 0.05f;
    const float TiltStrength = 20,
        TiltToTurn = 0.4f;

    /// <summary>Share of the way aside that is made each frame.</summary>
    const float LeanShare = 0.1f;

    // Each movement by its keys: those of the keyboard, and the cross and buttons of a game controller.
    internal static readonly Key[] LeftKeys = [Key.Left, Key.CrossLeft, Key.PadLeft],
        RightKeys = [Key.Right, Key.CrossRight, Key.RightShoulder],
        JumpKeys = [Key.Up, Key.CrossUp, Key.PadUp],
        SlideKeys = [Key.Down, Key.CrossDown, Key.LeftShoulder],
        PowerKeys = [Key.Space, Key.PadDown];

    /// <summary>Something the player asked for, and the seconds that it still counts.</summary>
    struct Wish
    {
        float _left;
        public readonly bool IsOpen => _left > 0;

        public void Make(float seconds) => _left = seconds;

        public void Drop() => _left = 0;

        public void Age(float dt) => _left -= dt;
    }

    Wish _turn,
        _jump,
        _slide;
    bool _turnsLeft;
    readonly PointerLean _pointer = new();
    float _stumbleSide;

    [Live]
    public ZPRunnerPawn? MyPawn { get; private set; }

    /// <summary>A run listens to the player now.</summary>
    public bool IsSteering { get; private set; }

    /// <summary>Leaning far aside turns everywhere, not only where a zone or a fork wants it.</summary>
    [Live]
    public bool TiltForTurn { get; set; }

    /// <summary>A swipe where there is no turn makes the runner stumble.</summary>
    [Live]
    public bool PenalizeOnBadTurn { get; set; } = true;

    public override void Initialize() => ResetInputState();

    public override void AttachToPawn(Pawn? newControlledPawn)
    {
        base.AttachToPawn(newControlledPawn);
        MyPawn = newControlledPawn as ZPRunnerPawn;
    }

    public override void DetachFromPawn()
    {
        MyPawn = null;
        base.DetachFromPawn();
    }

    public void ResetInputState()
    {
        _turn.Drop();
        _jump.Drop();
        _slide.Drop();
        _stumbleSide = 0;
    }

    public void RegisterInputs(InputManager manager, bool reset)
    {
        if (reset)
            ResetInputState();
        // The pointer's place in the menus must not make the runner lean: wait until it moves.
        _pointer.Reset(forget: reset);
        manager.RegisterSwipe(OnSwipeDeltaCalc);
        manager.RegisterDoubleTap(OnDoubleTap);
        IsSteering = true;
    }

    /// <summary>Takes the listeners away, with all others of the input manager.</summary>
    public void RemoveInputs(bool reset)
    {
        if (reset)
            ResetInputState();
        IsSteering = false;
    }

    // Wishes

    public void HandleJumpInput()
    {
        _jump.Make(JumpWishTime);
        _slide.Drop();
    }

    public void HandleSlideInput()
    {
        _slide.Make(SlideWishTime);
        _jump.Drop();
    }

    public void HandleTurnLeftInput() => HandleTurnInput(left: true);

    public void HandleTurnRightInput() => HandleTurnInput(left: false);

    public void HandleUsePowerInput() => MyPawn?.Meter.UsePower();

    void OnDoubleTap(Vector2 point) => HandleUsePowerInput();

    /// <param name="way">One step along the axis of the swipe.</param>
    public void OnSwipeDeltaCalc(Vector2 way)
    {
        if (way.X != 0)
            HandleTurnInput(left: way.X < 0);
        else if (way.Y > 0)
            HandleJumpInput();
        else
            HandleSlideInput();
    }

    void HandleTurnInput(bool left)
    {
        if (MyPawn is not { CurrentTrackPiece: { } piece } runner)
            return;
        // A player in a hurry swipes twice for one turn: the second swipe must not make the runner stumble.
        bool repeats = _turn.IsOpen && _turnsLeft == left;
        _turn.Make(TurnWishTime);
        _turnsLeft = left;
        if (
            repeats
            || !PenalizeOnBadTurn
            || piece.CloseEnoughToTurn(runner.Object.Position, runner.TheGame.GameMaxTurnDistance)
            || GameplayDesignManager.OnlyTurnSwiping
        )
            return;
        if (GameplayDesignManager.IgnoreStumblesOnSwipe)
            runner.Dangers.IgnoreStumblesOnSwipe();
        else if (!runner.Dangers.Stumble(left ? LeftStumbleDelay : RightStumbleDelay, jumpBlocksStumble: true))
            return;
        _stumbleSide = left ? -1 : 1;
    }

    // A frame

    /// <summary>Steers, pushes and lets the runner do what was asked. Once a frame of a run.</summary>
    public void ProcessInput()
    {
        if (MyPawn is not { CurrentTrackPiece: { } piece } runner)
            return;
        float dt = Time.Delta;
        if (IsSteering)
            ReadKeys();

        float side = runner.PlayerXOffset,
            target = 0;
        bool stumbles = runner.Actions.IsPossibleStumble;
        var zone = runner.TrackMgr.GetActiveZoneInfo();
        if (!stumbles)
        {
            _stumbleSide = 0;
            target = (zone?.TiltRatePercentModifier ?? 1) * (IsSteering ? ReadLean() : 0);
        }
        else if (_stumbleSide != 0)
            side = _stumbleSide;
        if ((TiltForTurn || zone is { UseTiltForTurn: true } || piece.Definition.IsYJunction) && MathF.Abs(side) > TiltToTurn)
        {
            _turn.Make(TurnWishTime);
            _turnsLeft = side < 0;
        }
        _turn.Age(dt);
        _jump.Age(dt);
        // In the air a slide can only be meant for the landing, however early it is asked for: dropped after a while, as a
        // jump is, it would fail just those who are quick.
        if (!runner.Actions.IsJumping)
            _slide.Age(dt);

        runner.PlayerXOffset = stumbles ? side : side + (target - side) * LeanShare;
        runner.AddForce(runner.TrackMgr.Pacing?.CalcRunnerForce(runner, 0) ?? 0);
        if (_jump.IsOpen && runner.Actions.Jump())
            _jump.Drop();
        if (_slide.IsOpen && runner.Actions.Duck())
            _slide.Drop();
        // Past one corner, a swipe is meant for the next.
        if (!_turn.IsOpen || runner.IsDead || !piece.Definition.IsTurn || piece.CurrentSegment > 0)
            return;
        runner.Actions.Turn(_turnsLeft ? TurnType.Left : TurnType.Right);
        _turn.Drop();
    }

    /// <summary>How far the runner shall lean: by keys or stick, and with the mouse alone towards the pointer.</summary>
    float ReadLean()
    {
        float? extra = ExtraControls.Current.Tilt;
        float tilt = extra ?? Space.Unit(Input.Tilt).X;
        float lean = MathF.Sign(tilt) * MathF.Min(TiltStrength * tilt * tilt, 1);
        return extra is null ? _pointer.Read(lean) ?? lean : lean;
    }

    void ReadKeys()
    {
        if (IsAnyPressed(LeftKeys))
            HandleTurnLeftInput();
        if (IsAnyPressed(RightKeys))
            HandleTurnRightInput();
        if (IsAnyPressed(JumpKeys))
            HandleJumpInput();
        if (IsAnyPressed(SlideKeys))
            HandleSlideInput();
        if (IsAnyPressed(PowerKeys))
            HandleUsePowerInput();
    }

    internal static bool IsAnyPressed(Key[] keys)
    {
        foreach (var key in keys)
            if (Input.IsPressed(key))
                return true;
        return false;
    }
}
