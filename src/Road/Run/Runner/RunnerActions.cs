using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>What the runner does at the player's wish: jump, slide, turn and cheer.</summary>
public sealed class RunnerActions(ZPRunnerPawn runner)
{
    const float LongestSlide = 0.75f;

    /// <summary>Heights of the middle of the runner's collider: upright, and while sliding.</summary>
    public const float Upright = 0.6f;
    public const float Bent = 0.2f;

    /// <summary>Metres by which the glow of powers sinks with a sliding runner.</summary>
    public const float BentEffects = -0.6f;
    const float RoarVolume = 0.75f,
        CrashAfter = 0.25f;
    const float JustTurnedTime = 0.25f,
        FastTurnTime = 1,
        CelebrateTime = 1.5f;

    /// <summary>Seconds that a runner lives after he has missed a turn.</summary>
    const float TimeAfterMissedTurn = 1;

    /// <summary>
    /// Acting with fewer seconds to spare is a close call. It is told after some more, when it is sure that the runner got through.
    /// </summary>
    const float CloseCall = 0.2f,
        CloseCallOver = 0.22f;

    static readonly CoreAnims[] _jumps = [CoreAnims.Jump, CoreAnims.JumpAlt, CoreAnims.JumpAlt1];

    float _jumpDelay,
        _stumbleDelay,
        _slideTime,
        _slideLength,
        _stumbleTime,
        _stumbleLength,
        _celebrateTime,
        _closeCall;
    SceneObject? _missed;

    public bool IsJumping { get; private set; }

    /// <summary>In the first half of a jump.</summary>
    public bool IsJumpingUp { get; private set; } = true;
    public bool IsDucking { get; private set; }
    public bool IsStumbling { get; private set; }
    public bool IsCelebrating { get; private set; }
    public bool IsDelayedJump => _jumpDelay > 0;
    public bool IsPossibleStumble => IsStumbling || _stumbleDelay > 0;

    /// <summary>The turn that the runner takes at the corner ahead.</summary>
    public TurnType TurnNextSegment { get; private set; }

    /// <summary>A turn was asked for within the last quarter of a second.</summary>
    public bool JustTurned { get; private set; }
    public float TimeSinceLastTurn { get; private set; }
    public bool IsFastTurn => runner.CurrentTrackPiece is { Definition.IsTurn: true } && TimeSinceLastTurn < FastTurnTime;

    public void Reset()
    {
        _jumpDelay = _stumbleDelay = _slideTime = _stumbleTime = _celebrateTime = TimeSinceLastTurn = 0;
        IsJumping = IsDucking = IsStumbling = IsCelebrating = JustTurned = false;
        (IsJumpingUp, TurnNextSegment) = (true, TurnType.None);
        runner.Collision.Center = new(0, Upright, 0);
    }

    /// <summary>Drops jumps and stumbles that were still to begin, as a death does.</summary>
    public void ForgetIntents() => (_jumpDelay, _stumbleDelay, _closeCall, JustTurned, TurnNextSegment) = (0, 0, 0, false, TurnType.None);

    public void ForgetTurn() => TurnNextSegment = TurnType.None;

    static bool IsIzodod => PotionsManager.Instance.Active is { HasOwnVoice: true };

    /// <summary>Jumps, or does so after some seconds. False when the runner cannot now.</summary>
    public bool Jump(float delay = 0)
    {
        var movement = runner.Movements.Current;
        if (movement is null && runner.CurrentState != StateType.Running)
            return false;
        if (movement?.TakesJump() == true)
            return true;
        float share = movement?.JumpShare ?? 1;
        if (share <= 0 || IsJumping || IsPossibleStumble)
            return false;
        _jumpDelay = delay;
        if (delay > 0)
            return true;
        if (IsDucking)
        {
            runner.VFX.SetAllPowerEffectOffset(0, 0, 0);
            runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
        }
        if (IsIzodod)
            runner.Audio.PlayFX(AudioManager.Effects.izododRoar, RoarVolume);
        else
            runner.Audio.PlayLeap();
        runner.Dangers.LeapOffEdge();
        runner.CurrentJumpVelocity = share * Math.Clamp(runner.CurrentSpeed, runner.MinJumpVelocity, runner.MaxJumpVelocity);
        StopDucking();
        (IsJumping, IsJumpingUp) = (true, true);
        var clip = runner.CurrentTrackPiece is { Definition.IsZipLine: true }
            ? CoreAnims.Jump
            : _jumps[World.Current.Random.Next(_jumps.Length)];
        if (runner.Body.GetAnimClip(clip) is null)
            clip = CoreAnims.Jump;
        if (movement is null)
            runner.Body.PlayAnimation(clip, blend: false);
        else
            movement.PlayJump(clip);
        runner.Movements.OnJump();
        WatchCloseCall();
        runner.TheGame.Tally.NotifyRunnerJump();
        return true;
    }

    public void LandJump()
    {
        IsJumping = false;
        runner.Movements.OnLanded();
        if (runner.CurrentState != StateType.Running)
            return;
        if (!IsStumbling)
        {
            runner.Body.PlayAnimation(CoreAnims.Default);
            runner.Body.GiveWay();
        }
        runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Land, 1, autoDespawn: true);
        if (!IsIzodod)
            runner.Audio.PlayLanding(-runner.CurrentJumpVelocity);
    }

    /// <summary>Comes down from something that was held on to.</summary>
    public void StartDrop()
    {
        (IsJumping, IsJumpingUp) = (true, false);
        runner.Body.PlayAnimation(CoreAnims.DeathFall);
    }

    /// <summary>Slides along the ground. False when the runner cannot now.</summary>
    public bool Duck()
    {
        var movement = runner.Movements.Current;
        if (
            IsJumping
            || IsDucking
            || IsStumbling
            || (movement is null ? runner.CurrentState != StateType.Running : movement.SlideLength <= 0)
        )
            return false;
        (IsDucking, _slideTime) = (true, 0);
        _slideLength = movement?.SlideLength ?? MathF.Min(runner.CurrentSpeed * runner.SlideDurationFactor, LongestSlide);
        runner.Collision.Center = new(0, movement?.SlideHeight ?? Bent, 0);
        if (movement is null)
            StartSlide();
        else
            movement.StartSlide();
        WatchCloseCall();
        runner.TheGame.Tally.NotifyRunnerDuck();
        return true;
    }

    void StartSlide()
    {
        runner.Audio.PlaySlide();
        runner.Body.PlayAnimation(CoreAnims.SlideDuckStart);
        runner.Body.PlayAnimation(CoreAnims.SlideDuckIdle, queued: true);
        runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
        runner.VFX.SetAllPowerEffectOffset(0, BentEffects, 0);
    }

    public void StopDucking()
    {
        if (!IsDucking)
            return;
        IsDucking = false;
        runner.Collision.Center = new(0, Upright, 0);
        runner.VFX.SetAllPowerEffectOffset(0, 0, 0);
        if (runner.Movements.Current is { } movement)
        {
            movement.EndSlide();
            return;
        }
        runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
        // A runner who falls keeps his falling clip.
        if (!runner.IsFalling)
            runner.Body.PlayAnimation(CoreAnims.Default);
    }

    // Turning

    /// <summary>Keeps a turn for the corner of the piece that the runner is on.</summary>
    public void Turn(TurnType turn) => (TurnNextSegment, JustTurned, TimeSinceLastTurn) = (turn, true, 0);

    /// <summary>The runner has come to the corner of a turn, or is still so near that the turn is open.</summary>
    public void OnTrackPieceTurnEvent(TrackPiece piece)
    {
        if (!runner.IsOverGround)
            return;
        var kind = piece.Definition;
        if (runner.Powers.IsInvincible() && !kind.IsOptionalJunction)
            TurnNextSegment = Corrected(kind);
        int path = ChoosePath(piece, kind);
        if (path < 0)
        {
            if (runner.AutoTurn || runner.OffTrack)
                return;
            if (piece.CloseEnoughToTurn(runner.Object.Position, runner.TheGame.GameMaxTurnDistance))
                piece.RevertToPreviousSegment();
            else
                runner.LeaveTrack(TimeAfterMissedTurn);
            return;
        }
        piece.SetSelectedPath(path);
        if (kind.IsOptionalJunction && path == TrackPieceDefinition.MainPathID)
            return;
        var points = piece.GetPath(path)!;
        runner.FaceTurn(Space.Unit(points[piece.CurrentSegment + 1] - points[piece.CurrentSegment]));
        if (IsJumping)
            return;
        if (runner.CurrentState == StateType.Riding)
            runner.Audio.PlayFX(AudioManager.Effects.mineCartTurn);
        if (runner.CurrentState != StateType.Running)
            return;
        runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Turn, 1, autoDespawn: true);
        runner.Audio.PlayTurn(path == TrackPieceDefinition.MainPathID && kind.IsTurnLeft ? 1 : -1);
    }

    /// <summary>The turn to take by an invincible runner, who never misses one.</summary>
    TurnType Corrected(TrackPieceDefinition kind) =>
        (TurnNextSegment, kind.IsTurnLeft, kind.IsTurnRight) switch
        {
            (TurnType.None, true, true) => TrackSystem.GetRandom().Range(0, 2) == 0 ? TurnType.Left : TurnType.Right,
            (_, true, false) => TurnType.Left,
            (_, false, true) => TurnType.Right,
            _ => TurnNextSegment,
        };

    /// <summary>The path to which the chosen turn leads, or -1 when the runner has not chosen one that exists here.</summary>
    int ChoosePath(TrackPiece piece, TrackPieceDefinition kind)
    {
        var wish = TurnNextSegment;
        int alternate = piece.HasPath(TrackPieceDefinition.AlternatePathID)
            ? TrackPieceDefinition.AlternatePathID
            : TrackPieceDefinition.MainPathID;
        bool left = wish == TurnType.Left && kind.IsTurnLeft,
            right = wish == TurnType.Right && kind.IsTurnRight;
        if (kind.IsOptionalJunction)
            return left || right ? alternate : TrackPieceDefinition.MainPathID;
        TurnNextSegment = TurnType.None;
        return left ? TrackPieceDefinition.MainPathID
            : right ? alternate
            : -1;
    }

    // Stumbling: the runner's dangers decide when, here it only takes its time.

    public void StumbleAfter(float delay) => _stumbleDelay = delay;

    /// <summary>Loses speed and stumbles for as long as the clip lasts.</summary>
    public void StartStumble(float speedKept)
    {
        runner.SetPlayerVelocity(runner.CurrentSpeed * speedKept);
        Flourish.Show("Stumble", runner.Object.Position, runner.Object.Rotation);
        _stumbleLength = Space.Lerp(
            runner.AnimationPlaybackRateMin,
            runner.AnimationPlaybackRateMax,
            runner.CurrentSpeed / runner.MaxSpeed
        );
        HoldStumble();
    }

    /// <summary>Stumbles without losing speed.</summary>
    public void HoldStumble() => (IsStumbling, _stumbleTime) = (true, 0);

    /// <summary>A cheer, with the arms when they are free.</summary>
    public void Celebrate()
    {
        // A goal may be reached in the last moment of a run: a runner who falls or is dead does not cheer.
        if (runner.CurrentState is StateType.Falling or StateType.Dead)
            return;
        runner.Audio.PlayVoiceFX(AudioManager.Effects.woohoo, 1.5f);
        // The cymbal follows the shout.
        runner.Object.GetOrAdd<TimedSound>().PlayWith(AudioManager.Effects.cymbalCrash, CrashAfter);
        runner.VFX.StartPowerEffect(PowerEffectType.ObjectGrab, 2, autoDespawn: true);
        if (IsJumping || IsStumbling || IsDucking || runner.CurrentState is StateType.ZipLine or StateType.WaterSlide)
            return;
        if (runner.Body.Celebrate())
            (IsCelebrating, _celebrateTime) = (true, 0);
    }

    // Time

    void WatchCloseCall()
    {
        var (obstacle, left) = runner.Dangers.NextObstacle();
        if (left < CloseCall)
            (_missed, _closeCall) = (obstacle, left + CloseCallOver);
    }

    void ShowCloseCall()
    {
        if (IsStumbling || runner.IsFalling || runner.Powers.IsInvincible())
            return;
        AudioManager.Instance?.PlayCloseCall(runner.PlayerXOffset);
        runner.TheGame.Stage.TheCamera?.Rush();
        if (_missed.Live() is { } obstacle)
            RunnerDangers.ShakeObstacle(obstacle);
        Flourish.Show("CloseCall", runner.Object.Position, runner.Object.Rotation, carrier: runner.Object);
    }

    public void StartDelayed(float dt)
    {
        TimeSinceLastTurn += dt;
        if (TimeSinceLastTurn > JustTurnedTime)
            JustTurned = false;
        if (_jumpDelay > 0 && (_jumpDelay -= dt) <= 0)
            Jump();
        if (_stumbleDelay > 0 && (_stumbleDelay -= dt) <= 0)
            runner.Dangers.Stumble(0, jumpBlocksStumble: false);
    }

    public void Advance(float dt, bool rising)
    {
        if (IsJumping)
            IsJumpingUp = rising;
        runner.Body.Glance(
            TurnNextSegment switch
            {
                TurnType.Left => -1,
                TurnType.Right => 1,
                _ => 0,
            }
        );
        if (_closeCall > 0 && (_closeCall -= dt) <= 0)
            ShowCloseCall();
        if (IsDucking && (_slideTime += dt) > _slideLength)
            StopDucking();
        if (IsStumbling && (_stumbleTime += dt) > _stumbleLength)
            IsStumbling = false;
        if (IsCelebrating && (_celebrateTime += dt) > CelebrateTime)
        {
            IsCelebrating = false;
            runner.Body.EndCelebration();
        }
    }
}
