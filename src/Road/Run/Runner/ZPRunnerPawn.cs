namespace Zephyrine;

/// <summary>
/// The player's runner. Each frame it goes on along the track by its speed, flies under gravity and leans aside for coins.
/// What it does, what can happen to it, what it gathers and how it looks are parts of their own.
/// </summary>
public sealed class ZPRunnerPawn : ZPPawn, IRunner
{
    public const string LogChannel = "ZPRunnerPawn";

    public enum StateType
    {
        Running,
        Dead,
        Riding,
        ZipLine,
        WaterSlide,
        Falling,
        Luge,
        DownHillSlide,
    }

    public enum TurnType
    {
        None,
        Left,
        Right,
    }

    /// <summary>Metres aside when the runner leans fully, and by how many this changes in a frame where there is more room, or less.</summary>
    internal const float LaneWidth = 0.85f;
    const float Widening = 0.08f;

    /// <summary>Falling off the track is faster than a jump.</summary>
    const float GravityOffGround = 2;

    /// <summary>A running runner within this many metres above the path stands on it.</summary>
    const float StepDown = 3;

    /// <summary>Metres beyond the end of the road at which the runner begins to fall.</summary>
    const float PastBrink = 1;

    /// <summary>Share of a bend that the runner turns each frame.</summary>
    const float TurnShare = 0.5f;

    /// <summary>Seconds off the track before the runner falls.</summary>
    const float TimeToDeadEnd = 0.25f;

    /// <summary>The run's length grows with the square of the speed: credit for a frame of a sixtieth.</summary>
    const float DistanceCredit = 4.5f,
        ReferenceFrame = 1 / 60f;

    /// <summary>
    /// Metres that the runner moves aside in a frame at most, even when he is put back onto a ledge. Being placed anew behind a corner is
    /// no such move.
    /// </summary>
    const float MostAside = 0.25f;
    const float CoinPointAboveFeet = 0.5f,
        CoinPointOnZipLine = 0.25f;

    /// <summary>Share of its speed that a cart without its driver keeps each frame.</summary>
    const float Coasting = 0.61f;

    // What a template may set.
    public float MinJumpVelocity = 8,
        MaxJumpVelocity = 10;

    /// <summary>Seconds of a slide for each metre a second.</summary>
    public float SlideDurationFactor = 0.07f;

    /// <summary>Seconds in which a second stumble is deadly.</summary>
    public float StumbleDeathByIzododTime = 10;

    /// <summary>Speed of the clips when the runner stands, and when it is fastest.</summary>
    public float AnimationPlaybackRateMin = 0.75f,
        AnimationPlaybackRateMax = 1;

    public RunnerActions Actions { get; private set; } = null!;
    public RunnerDangers Dangers { get; private set; } = null!;
    public RunnerMeter Meter { get; private set; } = null!;
    public RunnerBody Body { get; private set; } = null!;
    public RunnerOutfit Outfit { get; private set; } = null!;
    public RunnerMovements Movements { get; private set; } = null!;
    public RunnerPowers Powers { get; private set; } = null!;
    public ZPRunnerAnimator Animator { get; private set; } = null!;
    public RunnerEffects VFX { get; private set; } = null!;
    public RunnerLightAndShadow LightAndShadow { get; private set; } = null!;
    public ZPPawnAudio Audio { get; private set; } = null!;
    public SphereCollider Collision { get; private set; } = null!;

    public ZPGameRunner TheGame { get; private set; } = null!;
    public TrackCreator TrackMgr { get; private set; } = null!;

    public StateType CurrentState { get; private set; }
    public StateType PreviousState { get; private set; }
    public bool IsDead => CurrentState == StateType.Dead;
    public bool IsFalling => CurrentState == StateType.Falling;

    // What others ask

    IRunnerPowers IRunner.Powers => Powers;
    float IRunner.SecondsToObstacle => Dangers.NextObstacle().Seconds;
    float IRunner.ChaserNearness => TheGame.Stage.TheChaser?.Nearness ?? 0;

    // Where it is on the track

    TrackPoint _point;
    public TrackPiece? CurrentTrackPiece => _point.Piece;
    public int CurrentSegment => _point.Segment;

    /// <summary>The point of the path, without jump and lean.</summary>
    public Vector3 CurrentPosition { get; private set; }
    public Vector3 CurrentDirection { get; private set; } = -Vector3.UnitZ;

    /// <summary>How far the runner leans: -1 is fully left, 1 fully right.</summary>
    [Live]
    public float PlayerXOffset { get; set; }

    /// <summary>Ground is under the runner, and it stands on that ground.</summary>
    public bool IsOverGround => Dangers.Footing == Footing.Road;
    public bool IsOnGround { get; private set; } = true;

    /// <summary>The runner has no ground below him, or has left the track.</summary>
    public bool IsLost => OffTrack || !IsOverGround;

    /// <summary>The runner left the path: past a turn that it did not take, or past the track's end.</summary>
    public bool OffTrack { get; private set; }
    public double OffTrackTime { get; private set; }
    public bool AutoTurn { get; private set; }

    // How it moves

    /// <summary>Metres a second.</summary>
    public float CurrentSpeed { get; private set; } = 10;
    public float MinSpeed { get; private set; } = 10;
    public float MaxSpeed { get; private set; } = 20;

    /// <summary>Metres a second upwards.</summary>
    [Live]
    public float CurrentJumpVelocity { get; set; }

    /// <summary>What the last frame adds to the length of the run.</summary>
    public float AdjustedDeltaDistance { get; private set; }

    /// <summary>Metres along the track in the last frame.</summary>
    public float DeltaDistance { get; private set; }

    /// <summary>The speed of the last death, until the pacing has brought the runner back to it.</summary>
    [Live]
    public float ResurrectRunSpeed { get; set; }

    /// <summary>Coins and pickups near this point are collected.</summary>
    public Vector3 PositionForCoinCollection { get; private set; }

    // Only its length counts: a force acts on all three parts alike.
    Vector3 _velocity;
    float _force,
        _height;
    Vector3 _previousLocation;
    float _room = LaneWidth,
        _aside;

    protected override void Created()
    {
        base.Created();
        Powers = Object.GetOrAdd<RunnerPowers>();
        VFX = Object.GetOrAdd<RunnerEffects>();
        LightAndShadow = Object.GetOrAdd<RunnerLightAndShadow>();
        Audio = Object.GetOrAdd<ZPPawnAudio>();
        Collision = Object.GetOrAdd<SphereCollider>();
        Animator = Object.GetOrAdd<ZPRunnerAnimator>();
        Actions = new(this);
        Dangers = new(this);
        Meter = new(this);
        Body = new(this);
        Outfit = new(this);
        Movements = new(this);
    }

    public override void InitializePawn()
    {
        (TrackMgr, TheGame) = (TrackSystem.TrackMgr, ZPWorldInfo.RunnerGame!);
        TheGame.GameStarted += OnStartGame;
        TheGame.GamePaused += OnPauseGame;
        TheGame.GameResumed += OnResumeGame;
        Outfit.Watch();
        TrackMgr.OnDoTurn += Actions.OnTrackPieceTurnEvent;
        TrackMgr.OnDoZipLineGrab += Dangers.OnStartZipLineGrab;
        TrackMgr.OnDoZipLineHang += Movements.ZipLine.OnStartZipLineHang;
        TrackMgr.OnNextSegment += Movements.ZipLine.OnSegmentChangedEvent;
        Reset();
        Dangers.ResetStumbleDanger();
        Object.Forward = -Vector3.UnitZ;
        CurrentPosition = _previousLocation = Object.Position;
        CurrentDirection = Object.Forward;
        SetSpeed(MinSpeed);
        Meter.ForgetBonusLevels();
        Dangers.ResetShadow();
        OnVisualQualityUpdate();
        VFX.SetActiveZoneIDForEffectsMapping(TrackMgr.GetBaseZoneInfo()?.ID ?? -1);
        if (Object.Below<AudioListener>() is { } ears)
            AudioListenerCoordinator.ActivateListener(ears);
    }

    public override void DestroyPawn()
    {
        VFX.Reset();
        Dangers.Act.End();
        Body.Destroy();
        TheGame.GameStarted -= OnStartGame;
        TheGame.GamePaused -= OnPauseGame;
        TheGame.GameResumed -= OnResumeGame;
        Outfit.Unwatch();
        TrackMgr.OnDoTurn -= Actions.OnTrackPieceTurnEvent;
        TrackMgr.OnDoZipLineGrab -= Dangers.OnStartZipLineGrab;
        TrackMgr.OnDoZipLineHang -= Movements.ZipLine.OnStartZipLineHang;
        TrackMgr.OnNextSegment -= Movements.ZipLine.OnSegmentChangedEvent;
        base.DestroyPawn();
    }

    /// <summary>Ends all that was going on; the runner stands on the track, unhurt.</summary>
    public void Reset()
    {
        Actions.Reset();
        Dangers.Reset();
        PlayerXOffset = 0;
        _aside = 0;
        CurrentJumpVelocity = 0;
        AutoTurn = false;
        VFX.Reset();
        Animator.Stop();
        LightAndShadow.SetLightParent(Object);
        Powers.StopAllPowers(false);
        IsOnGround = true;
        OffTrack = false;
        OffTrackTime = 0;
        if (_point.Piece is null && TrackMgr.Root is { } root)
            _point.Piece = root;
        SetState(StateType.Running);
    }

    public void SetState(StateType newState)
    {
        (PreviousState, CurrentState) = (CurrentState, newState);
        if (newState == StateType.Running)
            Movements.ShowVehicle(false);
    }

    // Speed

    public void InitializeSpeed(float inMin, float inMax)
    {
        (MinSpeed, MaxSpeed) = (inMin, inMax);
        SetSpeed(inMin);
    }

    /// <summary>Sets the speed, never below the lowest.</summary>
    public void SetPlayerVelocity(float speed) => SetSpeed(MathF.Max(speed, MinSpeed));

    /// <summary>Pushes the runner forward in this frame.</summary>
    public void AddForce(float deltaForce) => _force += deltaForce;

    public float GetMaxModifiedSpeed() => Powers.GetMaxSpeed(MaxSpeed);

    void SetSpeed(float speed) => (CurrentSpeed, _velocity) = (speed, Vector3.Abs(CurrentDirection) * speed);

    // Placing

    public void PlaceOnTrack(TrackPiece? piece, int segment)
    {
        if (piece is null)
        {
            KorvexAssert.Resource("ZPRunnerPawn.PlaceOnTrack(): The CurrentTrackPiece is null!!", KorvexAssert.Type.Always);
            return;
        }
        var path = piece.GetMainPath();
        _point = new()
        {
            Piece = piece,
            Segment = segment,
            Position = path[segment],
            Forward = Space.Unit(path[segment + 1] - path[segment]),
        };
        TrackMgr.CalcPointAlongTrack(ref _point, CurrentSpeed, tieToGround: true);
        TrackMgr.UpdateDistanceTracking(_point.Piece, -_point.DistanceOnSegment);
        AcceptShadows(_point.Piece, 2);

        static void AcceptShadows(TrackPiece piece, int levels)
        {
            piece.EnableAcceptProjectedShadows(true);
            if (levels == 0)
                return;
            foreach (var next in piece.NextTrackPieces)
                if (next is not null)
                    AcceptShadows(next, levels - 1);
        }
    }

    /// <summary>Puts a dead runner back on the track, at half the speed at which it died.</summary>
    public void Resurrect(TrackPoint spot, bool giveInvincibility)
    {
        SetVisible(true);
        _force = 0;
        Meter.LosePower();
        Reset();
        _point = spot;
        CurrentPosition = spot.Position;
        CurrentDirection = spot.Forward;
        _previousLocation = spot.Position;
        _height = spot.Position.Y;
        AdjustedDeltaDistance = DeltaDistance = 0;
        Dangers.ResetShadow();
        var chaser = TheGame.Stage.TheChaser.Live();
        chaser?.ReleaseRunner();
        MovePawnToLocation(spot.Position);
        SetPawnRotation(spot.Forward);
        Collision.Teleport();
        Dangers.ResetStumbleDanger();
        Meter.ForgetBonusLevels();
        Movements.ResetBody();
        Body.StopAllAnimation();
        LightAndShadow.ActivateShadows(true);
        if (TrackMgr.GetZoneInfo(spot.Piece.GetZoneID()) is { } zone)
        {
            Body.SetCurrentAnimMap(zone.ID);
            VFX.SetActiveZoneIDForEffectsMapping(zone.ID);
            if (zone.CameraSettings is { } camera)
                TheGame.Stage.TheCamera?.HandleCameraTransition(camera.Transition, CameraTransitionHandleType.Immediate);
            else
                TheGame.Stage.TheCamera?.HandleDefaultCameraTransition(CameraTransitionHandleType.Immediate);
        }
        Body.PlayAnimation(CoreAnims.Default, blend: false);
        Movements.Resume(spot.Piece);
        SetPlayerVelocity(ResurrectRunSpeed / 2);
        Flourish.Show("Revival", spot.Position);
        Body.SetPlayerMaterial(inTransparent: giveInvincibility);
        if (giveInvincibility)
        {
            Powers.Invincible(4, inDraw: true);
            if (DooberometerManager.Instance.FetchAndConsumePowerAfterResurrection() is { } power)
                Meter.PickupPower(power);
        }
        if (chaser is null || TheGame.Stage.TheChaserController.Live() is not { } mind)
            return;
        chaser.IsEnabled = true;
        mind.Process();
        chaser.UpdatePositionImmediate();
    }

    // A frame

    protected override void Update()
    {
        if (CurrentTrackPiece is null)
            return;
        float dt = Time.Delta;
        Body.UpdateTint(dt);
        if (IsDead)
        {
            UpdateDead(dt);
            // The ending moves the runner's body, wherever his node on the track is.
            Dangers.Act.Advance(dt);
            return;
        }
        MeasureDistance(dt);
        if (TrackMgr.Info is { DistanceTriggers: true })
            TrackMgr.CheckTriggers(-_point.DistanceOnPiece, CurrentSpeed / 15, CurrentSpeed / GetMaxModifiedSpeed());
        Actions.StartDelayed(dt);
        if (IsDead)
            return;
        Powers.OnUpdate(AdjustedDeltaDistance);

        Accelerate(dt);
        FollowTrack(dt);
        if (AutoTurn && CurrentDirection != default)
        {
            var forward = Object.Forward;
            Object.Forward = forward + (CurrentDirection - forward) * TurnShare;
            SetSpeed(MathF.Max(CurrentSpeed, MinSpeed));
        }
        Object.Position = CurrentPosition with { Y = _height };
        if (!Actions.IsJumping)
            Dangers.CheckForLedgeDeath(startDeath: true);
        bool wasOnGround = IsOnGround;
        Land();
        if (Actions.IsJumping || CurrentTrackPiece.Definition.IsStairs)
            Object.Forward = Object.Forward with { Y = 0 };
        LeanAside();
        (MathF.Abs(PlayerXOffset) > 0.5f ? OnRunnerPawn_Tilt_Event : OnRunnerPawn_NotTilt_Event)?.Invoke();
        Movements.Move(dt);
        if (_height < CurrentPosition.Y && CurrentState != StateType.Riding)
            Dangers.Fall(dt);
        Actions.Advance(dt, rising: _height > _previousLocation.Y);
        Dangers.Advance(dt);
        if (!wasOnGround && IsOnGround && CurrentState == StateType.Running && Actions is { IsStumbling: false, IsDucking: false })
            Body.PlayAnimation(CoreAnims.Default);
        if (IsFalling)
            Dangers.DieByFalling();
        Body.AdjustAnimationSpeed();
        LightAndShadow.UpdateBlobShadowPositionAndDesiredVisibility(
            CurrentState == StateType.Running && !Dangers.IsOverGap,
            CurrentPosition,
            Object.Position,
            CurrentDirection
        );
        PositionForCoinCollection = WhereCoinsGo();
        Dangers.UpdateKillTimer(dt);
    }

    void Accelerate(float dt)
    {
        _velocity += new Vector3(_force * dt);
        _force = 0;
        CurrentSpeed = _velocity.Length();
        CurrentJumpVelocity += ZPGameRunner.Gravity * (IsOnGround ? 1 : GravityOffGround) * dt;
        _previousLocation = Object.Position;
        _height = _previousLocation.Y + CurrentJumpVelocity * dt;
    }

    Vector3 WhereCoinsGo() =>
        CurrentState == StateType.Riding && Body.ModelHead.Live() is { } head
            ? head.Position
            : Body.FeetPosition + new Vector3(0, CurrentTrackPiece!.Definition.IsZipLine ? CoinPointOnZipLine : CoinPointAboveFeet, 0);

    void MeasureDistance(float dt)
    {
        var made = Object.Position - _previousLocation;
        float flat = new Vector2(made.X, made.Z).Length(),
            ahead = CurrentSpeed * dt;
        if (flat > ahead + MostAside)
            flat = ahead;
        bool moved = flat > 0.001f && dt > 0.0001f;
        float perFrame = moved ? flat / dt * ReferenceFrame : 0;
        DeltaDistance = moved ? Vector3.Distance(_point.Position, _previousLocation) : 0;
        AdjustedDeltaDistance = moved ? dt / ReferenceFrame * perFrame * perFrame * DistanceCredit : 0;
    }

    void FollowTrack(float dt)
    {
        if (!OffTrack)
        {
            var point = _point;
            TrackMgr.CalcPointAlongTrack(ref point, CurrentSpeed, IsOverGround);
            // CalcPointAlongTrack raises the turn event, which may have found that the turn was missed.
            if (!OffTrack)
            {
                bool entered = point.Piece != _point.Piece;
                if (entered && _point.Piece.Live() is { } left)
                    PerkManager.Instance.OnPiecePassed(left, this);
                _point = point;
                (CurrentPosition, CurrentDirection) = (point.Position, point.Forward);
                if (entered)
                {
                    Actions.ForgetTurn();
                    if (point.Piece.IsDeadEnd)
                        LeaveTrack(TimeToDeadEnd);
                }
                AutoTurn = !IsFalling && (!point.Piece.Definition.IsTurn || point.Segment >= 2);
                return;
            }
        }
        CurrentPosition += CurrentDirection * (CurrentSpeed * dt);
    }

    /// <summary>The runner goes straight on from here, and dies after some seconds.</summary>
    public void LeaveTrack(float secondsToLive)
    {
        (OffTrack, OffTrackTime) = (true, Time.Now);
        Dangers.KillTimer = secondsToLive;
    }

    /// <summary>The runner took a turn: it faces along its new path at once.</summary>
    public void FaceTurn(Vector3 direction)
    {
        Object.Forward = direction;
        _force = 0;
        SetSpeed(MathF.Max(CurrentSpeed, MinSpeed));
    }

    void Land()
    {
        if (!IsOverGround)
        {
            // The trail ends at the brink, not in the air.
            if (IsOnGround)
            {
                VFX.DropTrail(PastBrink);
                VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
            }
            IsOnGround = false;
            return;
        }
        float ground = CurrentPosition.Y;
        bool touches = _height < ground || (!Actions.IsJumping || CurrentState == StateType.ZipLine) && _height <= ground + StepDown;
        if (!touches || Dangers.CheckForLedgeDeath(startDeath: false))
            return;
        if (Actions.IsJumping)
            Actions.LandJump();
        Object.Position = CurrentPosition;
        _height = ground;
        CurrentJumpVelocity = 0;
        IsOnGround = true;
    }

    /// <summary>Falls from a place above the path until it lands there.</summary>
    public void DropFrom(Vector3 place)
    {
        Object.Position = place;
        (_height, CurrentJumpVelocity) = (place.Y, 0);
        Dangers.FindGround();
    }

    void LeanAside()
    {
        // A cart carries the runner aside by itself.
        if (CurrentState == StateType.Riding)
        {
            _aside = 0;
            return;
        }
        float farthest = Movements.FarthestLean();
        PlayerXOffset = Math.Clamp(PlayerXOffset, -farthest, farthest);
        var right = Object.Right;
        var aside = Object.Position - CurrentPosition;
        float now = right.X * aside.X + right.Z * aside.Z;
        float share =
            !CurrentTrackPiece!.Definition.IsZipLine ? 1
            : CurrentState == StateType.ZipLine ? 0
            : ZipLine.ShareOfLean(CurrentTrackPiece, CurrentSegment, _point.DistanceOnSegment);
        _room = Space.MoveTowards(_room, (Movements.Current?.LaneWidth ?? LaneWidth) * share, Widening);
        _aside = Space.MoveTowards(_aside, PlayerXOffset * _room, MostAside);
        Object.Position += right * (_aside - now);
        Animator.LeanAmount = PlayerXOffset;
    }

    /// <summary>A jump that death cut short comes down at once.</summary>
    void UpdateDead(float dt)
    {
        if (Dangers.DeathType is DeathTypes.WaterLeft or DeathTypes.WaterRight or DeathTypes.SceneryTree)
            LightAndShadow.ActivateShadows(false);
        if (Dangers.DeathType == DeathTypes.Eaten)
            return;
        if (Dangers.Footing == Footing.Gone)
        {
            MovePawnInDirection(-Vector3.UnitY, -CurrentJumpVelocity, float.MaxValue);
            return;
        }
        if (!Actions.IsJumping)
        {
            if (Dangers.DeathType != DeathTypes.MineDuck || PreviousState != StateType.Riding)
                return;
            SetSpeed(CurrentSpeed * Coasting);
            Object.Position = CurrentPosition += CurrentDirection * (CurrentSpeed * dt);
            return;
        }
        CurrentJumpVelocity = MathF.Min(0, CurrentJumpVelocity) + ZPGameRunner.Gravity * dt;
        float height = Object.Position.Y + CurrentJumpVelocity * dt;
        if (height >= CurrentPosition.Y)
            Object.Position = Object.Position with { Y = height };
    }

    /// <summary>Once a frame: the runner leans more than half aside, or less.</summary>
    public event Action? OnRunnerPawn_Tilt_Event,
        OnRunnerPawn_NotTilt_Event;

    // The volumes of the track

    /// <summary>The runner touched a volume of this kind, whether that can harm him or not.</summary>
    public event Action<TrackTrigger>? OnRunnerPawn_TriggerEnter_Event;

    protected override void TriggerEntered(Collider other)
    {
        if (other.Object.Get<TrackPieceCollisionInfo>() is { } info)
            OnRunnerPawn_TriggerEnter_Event?.Invoke(info.Trigger);
        Dangers.EnterVolume(other);
    }

    protected override void TriggerLeft(Collider other) => Dangers.LeaveVolume(other);

    // The run

    public override void OnStartGame()
    {
        Meter.ResetPowerMeterTreshold();
        LightAndShadow.ActivateShadows(true);
    }

    public override void OnPauseGame()
    {
        Body.PauseAnimation();
        VFX.OnPauseGame();
        Movements.ActiveVehicle?.OnPauseGame();
        IsEnabled = Animator.IsEnabled = false;
    }

    public override void OnResumeGame()
    {
        IsEnabled = Animator.IsEnabled = true;
        Body.AdjustAnimationSpeed();
        VFX.OnResumeGame();
        Movements.ActiveVehicle?.OnResumeGame();
    }

    public override void OnVisualQualityUpdate()
    {
        LightAndShadow.OnVisualQualityUpdate();
        Movements.OnVisualQualityUpdate();
        Body.SetPlayerMaterial(IsTransparent);
        if (Dangers.IsInShadow)
            Body.SetInShadow(true, inImmediate: true);
    }

    /// <summary>The run has just passed the player's best.</summary>
    public void OnHighScore() => Audio.PlayVoiceFX(AudioManager.Effects.woohoo);

    public override void SetVisible(bool visible) => Body.SetVisible(visible);

    protected internal override void BuildAnimStateMap() => Body.FindStates();
}
