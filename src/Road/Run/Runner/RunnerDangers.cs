using static Zephyrine.AudioManager;
using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>What is under a runner, from safe to hopeless.</summary>
public enum Footing
{
    /// <summary>On the road, or in a leap over it.</summary>
    Road,

    /// <summary>Over a gap or falling: a leap may still carry the runner across, or a volume beside the ledge catch him.</summary>
    Air,

    /// <summary>Falling without rescue, or already down.</summary>
    Gone,
}

/// <summary>What can happen to a runner: the volumes of the track, stumbles, falls and every kind of death.</summary>
public sealed class RunnerDangers(ZPRunnerPawn runner)
{
    const float SpeedAfterStumble = 0.85f,
        SpeedAfterMissedSwipe = 0.95f;

    /// <summary>Seconds for which a broken shield still protects.</summary>
    const float ShieldGrace = 0.2f;
    const float TimeToScream = 0.25f,
        TimeToFallingDeath = 0.5f,
        TimeOffTrackToFall = 0.25f;
    const float StumbleShake = 0.15f,
        FallShake = 0.5f;

    /// <summary>A near miss: metres by which the obstacle trembles, its seconds and swings, and how high above its middle dust falls from.</summary>
    const float Tremble = 0.07f,
        TrembleTime = 0.5f,
        TremblesPerShake = 6,
        ShedHeight = 1;

    /// <summary>How a death looks and sounds.</summary>
    /// <param name="Shake">Metres by which the camera shakes.</param>
    /// <param name="Burst">What flies about.</param>
    /// <param name="Act">What becomes of the runner.</param>
    /// <param name="Also">What else happens to the runner.</param>
    sealed record Death(
        Effects Voice = Effects.none,
        Effects Effect = Effects.none,
        CoreAnims? Clip = null,
        float Shake = 0,
        string? Burst = null,
        Func<ZPRunnerPawn, Ending>? Act = null,
        Action<ZPRunnerPawn>? Also = null
    );

    static readonly Death _crash = new(
        Effects.splat,
        Clip: CoreAnims.DeathSplat,
        Shake: 0.15f,
        Burst: "Crash",
        Act: static runner => new Crash(runner)
    );

    /// <summary>Hits the head only.</summary>
    static readonly Death _knock = new(Effects.splat, Clip: CoreAnims.DeathSlideDuck, Act: static runner => new Crash(runner));

    /// <summary>Each way to die needs a line. Falls have little in theirs: the player has already seen them.</summary>
    static readonly Dictionary<DeathTypes, Death> _deaths = new()
    {
        [DeathTypes.Fall] = new(Effects.scream),
        [DeathTypes.MineLedge] = new(Effects.scream),
        [DeathTypes.Ledge] = new(Effects.scream),
        [DeathTypes.Eaten] = new(Act: static runner => new Feast(runner)),
        [DeathTypes.Fire] = new(Effect: Effects.sizzle, Clip: CoreAnims.DeathFall, Act: static runner => new Burn(runner), Also: Flare),
        [DeathTypes.MineDuck] = _knock,
        [DeathTypes.Mine] = _knock,
        [DeathTypes.Wheel] = _crash,
        [DeathTypes.SceneryRock] = _crash,
        [DeathTypes.SceneryTree] = _crash with { Burst = null, Act = static runner => new Crash(runner, "Birds", "Leaves") },
        [DeathTypes.WaterLeft] = new(Effects.scream, Act: static runner => new Sink(runner)),
        [DeathTypes.WaterRight] = new(Effects.scream, Act: static runner => new Sink(runner)),
        [DeathTypes.DeathThrow] = new(
            Effects.scream,
            Clip: CoreAnims.DeathFall,
            Shake: 0.05f,
            Burst: "Crash",
            Act: static runner => new Fling(runner)
        ),
    };

    /// <summary>Whether a way to die has something to see.</summary>
    public static bool Shows(DeathTypes death) => _deaths.ContainsKey(death);

    static void Flare(ZPRunnerPawn runner) =>
        runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.DeathByFire, 1, autoDespawn: true);

    TrackTrigger _lastTrigger;
    DeathTypes _lastDeathType = DeathTypes.None;
    bool _lastShake;
    float _fallTime;
    int _shadows;
    bool _hasSunk;

    /// <summary>Asked when the runner hits or stumbles over something: true means that the listener takes the blow for him.</summary>
    public event Func<bool>? IsHitTaken;

    /// <summary>The runner has come to where a zone begins, or ends.</summary>
    public event Action? OnZoneEnter_Event,
        OnZoneExit_Event;
    public event Action? OnPlayerDeath;

    public DeathTypes DeathType { get; private set; } = DeathTypes.None;

    /// <summary>The ending that is played when the runner dies.</summary>
    public LastAct Act { get; } = new(runner);

    public Footing Footing { get; private set; }

    /// <summary>The side on which the runner stepped off a narrow path: 1 right, -1 left, 0 neither.</summary>
    public float SideOfStep { get; private set; }

    /// <summary>Seconds since the last stumble. Another one is deadly while they are few.</summary>
    public float StumbleKillTimer { get; set; }

    /// <summary>Seconds that a runner off the track has left; 0 while it is on the track.</summary>
    public float KillTimer { get; set; }

    float SafeTime => 2 * runner.StumbleDeathByIzododTime;

    /// <summary>0 right after a stumble, 1 and more when the chasers have fallen back.</summary>
    public float CalcStumbleKillPercent() => StumbleKillTimer / SafeTime;

    public void ResetStumbleDanger() => StumbleKillTimer = SafeTime;

    /// <summary>The pack cannot follow over a cable: the danger of the last stumble is over.</summary>
    public void OnStartZipLineGrab(TrackPiece piece) => ResetStumbleDanger();

    public void Reset()
    {
        DeathType = DeathTypes.None;
        KillTimer = 0;
        _fallTime = 0;
        _hasSunk = false;
        SideOfStep = 0;
        Footing = Footing.Road;
        ForgetVolume();
        Act.End();
    }

    // Volumes

    public void EnterVolume(Collider volume)
    {
        if (volume.Object.Get<TrackPieceCollisionInfo>() is not { } info || runner.CurrentTrackPiece is not { } piece)
            return;
        bool safe = runner.IsDead || runner.Powers.IsInvincible(),
            rides = runner.CurrentState == StateType.Riding;
        // A jump that still rises clears the edge, but not the end of the road at a turn.
        bool leaps = runner.Actions is { IsJumping: true, IsJumpingUp: true } && !piece.Definition.IsMandatoryTurn;
        switch (info.Trigger)
        {
            case TrackTrigger.CameraTransition when info.Transition is { } way:
                runner.TheGame.Stage.TheCamera?.HandleCameraTransition(way, CameraTransitionHandleType.Normal);
                break;
            case TrackTrigger.Water when !safe && !leaps && !rides:
                LoseGround();
                runner.Body.PlayAnimation(CoreAnims.DeathWaterfall);
                KorvexAssert.Resource(
                    info.DeathType is DeathTypes.WaterLeft or DeathTypes.WaterRight,
                    "Water track trigger cannot have any other death type than WaterLeft or WaterRight!",
                    KorvexAssert.Type.Always
                );
                Kill(info.DeathType);
                Record(info);
                break;
            case TrackTrigger.MissedTurn when !safe && !leaps && !rides:
                LoseGround();
                runner.Body.PlayAnimation(CoreAnims.DeathFall);
                Record(info);
                break;
            case TrackTrigger.Obstacle when !safe:
                HitObstacle(info, piece);
                break;
            case TrackTrigger.Stumble when !safe:
                Stumble(0, jumpBlocksStumble: false);
                Record(info);
                volume.Object.Above<TrackPiece>()?.OnStumble(volume.Object);
                break;
            case TrackTrigger.FallSaver when !safe && Footing != Footing.Gone && runner.Actions.IsJumping:
                SaveFromLedge(volume);
                Record(info);
                break;
            case TrackTrigger.Shadow:
                if (_shadows++ == 0)
                    runner.Body.SetInShadow(true, inImmediate: false);
                break;
            case TrackTrigger.ZoneStart when !runner.IsDead && !runner.IsFalling:
                EnterZone(piece);
                break;
            case TrackTrigger.ZoneStop when runner.TrackMgr.GetZoneInfo(piece.GetZoneID()) is { } zone:
                LeaveZone(zone);
                break;
            case TrackTrigger.ZipLineLetGo when runner.CurrentState == StateType.ZipLine:
                runner.Movements.ZipLine.Stop();
                break;
            case TrackTrigger.AnimationStart:
                if (volume.Object.Above<TrackPiece>() is { } owner)
                    owner.OnAnimationTrigger(volume.Object, runner.CurrentSpeed / runner.GetMaxModifiedSpeed());
                else
                    KorvexLog.Error(
                        ZPRunnerPawn.LogChannel,
                        "ZPRunnerPawn: The piece is null in the Animation case: " + volume.Object.Name
                    );
                break;
        }
    }

    public void LeaveVolume(Collider volume)
    {
        if (volume.Object.Get<TrackPieceCollisionInfo>() is not { Trigger: TrackTrigger.Shadow })
            return;
        if (--_shadows == 0)
            runner.Body.SetInShadow(false, inImmediate: false);
    }

    /// <summary>The next deadly thing on this piece or the one after it, and the time until the runner meets it; infinite without one.</summary>
    public (SceneObject? Obstacle, float Seconds) NextObstacle()
    {
        for (var (piece, i) = (runner.CurrentTrackPiece, 0); piece is not null && i < 2; piece = piece.GetSelectedNextPiece(), i++)
            if (piece.GetCollisionInfo(TrackTrigger.Obstacle) is { } obstacle && obstacle.Object.Get<BoxCollider>() is { } box)
            {
                float metres = MetresTo(box);
                if (metres > 0)
                    return (obstacle.Object, metres / runner.CurrentSpeed);
            }
        return (null, float.PositiveInfinity);
    }

    /// <summary>Metres along the path until the runner touches a volume; less than none from then on.</summary>
    public float MetresTo(BoxCollider volume) =>
        Vector3.Dot(volume.Object.ToWorld(volume.Center) - runner.CurrentPosition, runner.CurrentDirection)
        - volume.Size.Z / 2
        - runner.Collision.Radius;

    /// <summary>An obstacle has just been missed: it trembles and sheds dust, or drops where water runs.</summary>
    public static void ShakeObstacle(SceneObject obstacle)
    {
        if (obstacle.Get<BoxCollider>() is not { } box || obstacle.Above<TrackPiece>() is not { } piece)
            return;
        Flourish.Show(
            piece.Definition.IsWaterSlide ? "Drip" : "Shed",
            obstacle.ToWorld(box.Center) + new Vector3(0, MathF.Min(box.Size.Y / 2, ShedHeight), 0),
            obstacle.Rotation
        );
        if (piece.Object.Find("Loose") is { } standing)
            Shiver(standing);
        // What hangs over a low obstacle is at most a tree's crown, which the runner does not touch.
        if (box.Size.Y > ShedHeight && piece.Object.Find("Overhead") is { } hanging)
            Shiver(hanging);

        static void Shiver(SceneObject part) =>
            Tween
                .Run(part, TrembleTime, share =>
                    part.LocalPosition = new Vector3(0.4f, 1, 0) * (Tremble * (1 - share) * MathF.Sin(share * TremblesPerShake * MathF.Tau))
                )
                .OnGameTime();
    }

    public bool IsInShadow => _shadows > 0;

    /// <summary>The runner is over a gap, where his shadow has no ground to lie on.</summary>
    public bool IsOverGap => Gap?.Get<BoxCollider>() is { } box && MathF.Abs(MetresToGap) < box.Size.Z / 2;

    /// <summary>Metres to the middle of the gap; infinite when the piece has none.</summary>
    public float MetresToGap =>
        Gap is { } gap ? Vector3.Dot(gap.Position - runner.CurrentPosition, runner.CurrentDirection) : float.PositiveInfinity;

    SceneObject? Gap =>
        runner.CurrentTrackPiece is { } piece
            ? (piece.GetCollisionInfo(TrackTrigger.MissedTurn) ?? piece.GetCollisionInfo(TrackTrigger.Water))?.Object
            : null;

    public void ResetShadow()
    {
        _shadows = 0;
        runner.Body.SetInShadow(false, inImmediate: true);
    }

    void Record(TrackPieceCollisionInfo info) =>
        (_lastTrigger, _lastDeathType, _lastShake) = (info.Trigger, info.DeathType, info.ShakeCamera);

    void ForgetVolume() => (_lastTrigger, _lastDeathType, _lastShake) = (TrackTrigger.None, DeathTypes.None, false);

    void EnterZone(TrackPiece piece)
    {
        OnZoneEnter_Event?.Invoke();
        if (runner.TrackMgr.GetZoneInfo(piece.GetZoneID()) is { } zone)
        {
            runner.Body.SetCurrentAnimMap(zone.ID);
            runner.VFX.SetActiveZoneIDForEffectsMapping(zone.ID);
            runner.Movements.Enter(zone, StartStateType.Normal);
            if (zone.CameraSettings is { } camera)
                runner.TheGame.Stage.TheCamera?.HandleCameraTransition(camera.Transition, CameraTransitionHandleType.Normal);
        }
        piece.OnEnterZone();
    }

    void LeaveZone(RegionZoneInfo zone)
    {
        OnZoneExit_Event?.Invoke();
        if (!runner.IsDead && !runner.IsFalling && runner.CurrentState != StateType.ZipLine)
        {
            runner.Movements.Leave(zone);
            runner.Body.SetAnimMap();
            runner.VFX.SetActiveZoneIDForEffectsMapping(runner.TrackMgr.GetBaseZoneInfo()?.ID ?? -1);
        }
        runner.TheGame.Stage.TheCamera?.HandleDefaultCameraTransition(CameraTransitionHandleType.Normal);
    }

    void HitObstacle(TrackPieceCollisionInfo info, TrackPiece piece)
    {
        if (piece.Definition.IsObstacle)
        {
            if (runner.Powers.HasShield)
            {
                runner.Powers.Invincible(ShieldGrace, inDraw: false);
                runner.Powers.EndShield(playSound: true);
                return;
            }
            if (TakeHit())
                return;
        }
        var death = info.DeathType;
        KorvexAssert.Resource(
            death is not (DeathTypes.WaterLeft or DeathTypes.WaterRight),
            "Obstacle track trigger cannot have WaterLeft or WaterRight death type!",
            KorvexAssert.Type.Always
        );
        if (death == DeathTypes.None)
        {
            death = DeathTypes.SceneryRock;
            KorvexLog.Warn(ZPRunnerPawn.LogChannel, "Death Type not set for " + piece.Object.Name + "!  Defaulting to Rock");
        }
        Kill(death);
        Record(info);
    }

    bool TakeHit()
    {
        if (IsHitTaken?.Invoke() != true)
            return false;
        runner.Powers.Invincible(ShieldGrace, inDraw: false);
        return true;
    }

    /// <summary>A runner that jumped off a ledge is put back onto its side of the path, stumbling.</summary>
    void SaveFromLedge(Collider volume)
    {
        if (runner.CurrentState != StateType.Luge)
        {
            runner.SetState(StateType.Running);
            Stumble(0, jumpBlocksStumble: false);
        }
        FindGround();
        if (volume.Object.Above<TrackPiece>() is not { } piece)
            KorvexLog.Error(ZPRunnerPawn.LogChannel, "Fall Saver: Could not find TrackPiece Component on : " + volume.Object.Name);
        else if (piece.Definition.IsLedgeLeft)
            runner.PlayerXOffset = -1;
        else if (piece.Definition.IsLedgeRight)
            runner.PlayerXOffset = 1;
    }

    // Stumbling

    /// <summary>Whether nothing can make the runner stumble now.</summary>
    public bool IgnoreStumble(bool jumpBlocksStumble) =>
        runner.CurrentState is not (StateType.Running or StateType.Falling)
        || jumpBlocksStumble && (runner.Actions.IsJumping || runner.Actions.IsDelayedJump)
        || runner.Powers.IsInvincible();

    /// <summary>True when the runner stumbles now or after the delay. A second stumble soon after the first is its end.</summary>
    public bool Stumble(float delay, bool jumpBlocksStumble)
    {
        if (IgnoreStumble(jumpBlocksStumble))
            return false;
        runner.Actions.StumbleAfter(delay);
        if (delay > 0)
            return true;
        if (runner.Powers.HasShield)
        {
            runner.Powers.EndShield(playSound: true);
            return false;
        }
        if (TakeHit())
            return false;
        if (StumbleKillTimer < runner.StumbleDeathByIzododTime)
        {
            Kill(DeathTypes.Eaten);
            runner.Audio.PlayFX(Effects.izododRoar, 0.75f);
            runner.TheGame.Tally.UpdateStatsOnStumble();
            return true;
        }
        if (runner.CurrentState != StateType.Running)
            return true;
        Shake(StumbleShake);
        runner.TheGame.Tally.UpdateStatsOnStumble();
        runner.Meter.LosePowerAndResetBonus();
        runner.Audio.PlayVoiceFX(Effects.gruntTrip);
        runner.Audio.PlayFX(Effects.izodods, 0.75f);
        runner.Body.PlayAnimation(CoreAnims.Stumble, blend: false);
        runner.Body.PlayAnimation(CoreAnims.Default, queued: true);
        if (PlayerServices.Current.Totems.ForgivesStumbles)
        {
            runner.Actions.StartStumble(speedKept: 1);
            runner.Powers.ActivatePower(BonusItemType.Shield);
            return true;
        }
        runner.Actions.StartStumble(SpeedAfterStumble);
        StumbleKillTimer = 0;
        return true;
    }

    /// <summary>A swipe where there is no turn costs a little speed, but does not bring the pack closer.</summary>
    public void IgnoreStumblesOnSwipe()
    {
        if (IgnoreStumble(false) || runner.CurrentState != StateType.Running)
            return;
        runner.Actions.StartStumble(SpeedAfterMissedSwipe);
        runner.Body.PlayAnimation(CoreAnims.Default);
    }

    // Falling

    /// <summary>The road has ended under the runner: he falls unless he leaps.</summary>
    public void LoseGround()
    {
        if (Footing == Footing.Road)
            Footing = Footing.Air;
    }

    public void FindGround() => Footing = Footing.Road;

    /// <summary>Whether the runner has stepped off a narrow path, or falls already.</summary>
    public bool CheckForLedgeDeath(bool startDeath)
    {
        if (runner.IsDead || runner.IsFalling)
            return true;
        if (
            runner.CurrentTrackPiece?.Definition is not { IsLedge: true, IsZoneTransition: false, IsLedgeTransition: false } kind
            || runner.Powers.IsInvincible()
        )
            return false;
        if (runner.TrackMgr.GetActiveZoneInfo() is not { } zone)
            return false;
        float side = 0,
            at = runner.PlayerXOffset,
            least = zone.LedgeLeftRightMinTolerance,
            most = zone.LedgeLeftRightMaxTolerance;
        if (least > 0)
            side =
                kind.IsLedgeLeft && at > -least ? 1
                : kind.IsLedgeRight && at < least ? -1
                : 0;
        else if (most < 1 && MathF.Abs(at) > most)
            side = MathF.Sign(at);
        if (side == 0)
            return false;
        runner.Body.PlayAnimation(CoreAnims.DeathFall);
        // A runner who comes down from a leap can still be caught by a volume beside the path, where there is one.
        if (startDeath || runner.CurrentTrackPiece.GetCollisionInfo(TrackTrigger.FallSaver) is null)
        {
            SideOfStep = side;
            StartFalling();
        }
        LoseGround();
        return true;
    }

    /// <summary>A leap in the moment in which the gap begins still carries the runner across. Past a missed corner no leap helps.</summary>
    public void LeapOffEdge()
    {
        if (runner.IsOverGround || runner.CurrentTrackPiece is { Definition.IsMandatoryTurn: true })
            return;
        FindGround();
        ForgetVolume();
    }

    void StartFalling()
    {
        runner.SetState(StateType.Falling);
        _fallTime = 0;
        Footing = Footing.Air;
        GiveUp();
    }

    /// <summary>No volume can catch a runner who has run past a corner, missed a cable or stepped off without a leap.</summary>
    void GiveUp()
    {
        if (
            runner.OffTrack
            || _lastTrigger == TrackTrigger.MissedTurn
            || SideOfStep != 0
            || runner.CurrentTrackPiece is { Definition.IsZipLine: true }
        )
            Footing = Footing.Gone;
    }

    /// <summary>The runner is below the path in this frame.</summary>
    public void Fall(float dt)
    {
        if (!runner.IsFalling)
            StartFalling();
        else if (_fallTime > TimeToScream && !_hasSunk)
            runner.Audio.PlayVoiceFX(Effects.scream);
        _fallTime += dt;
        GiveUp();
        if (Footing == Footing.Gone)
            Act.Fall(dt);
        Sink();
    }

    /// <summary>A runner who falls below the water's surface sinks.</summary>
    void Sink()
    {
        if (_hasSunk || runner.CurrentTrackPiece is not { } piece || runner.Object.Position.Y > piece.WaterLevel)
            return;
        _hasSunk = true;
        // An ending that is being played shows the splash itself.
        if (Act.IsOn)
            return;
        Flourish.Show("Splash", runner.Object.Position with { Y = piece.WaterLevel });
        runner.Audio.PlaySplash();
        runner.SetVisible(false);
    }

    public void DieByFalling()
    {
        if (_fallTime <= TimeToFallingDeath)
            return;
        var (death, shake) = (DeathTypes.Fall, false);
        if (_lastTrigger == TrackTrigger.Water || _hasSunk)
            death = runner.PlayerXOffset > 0 && _hasSunk ? DeathTypes.WaterRight : DeathTypes.WaterLeft;
        else if (_lastDeathType != DeathTypes.None)
            (death, shake) = (_lastDeathType, _lastShake);
        else if (runner.CurrentTrackPiece?.GetDeathInfo(out shake) is { } own and not DeathTypes.None)
            death = own;
        Kill(death, shake ? FallShake : 0);
    }

    /// <summary>Ends the run of a runner that has left the track.</summary>
    public void UpdateKillTimer(float dt)
    {
        if (KillTimer <= 0 || runner.IsDead)
            return;
        KillTimer -= dt;
        if (!runner.IsFalling && Time.Now > runner.OffTrackTime + TimeOffTrackToFall)
        {
            StartFalling();
            runner.Body.PlayAnimation(CoreAnims.DeathFall);
        }
        if (KillTimer > 0)
            return;
        KillTimer = 0;
        Kill(DeathTypes.Fall);
    }

    // Dying

    public void Kill(DeathTypes deathType, float shakeCamMagnitude = 0)
    {
        runner.Body.ResetTint();
        // The speed for a revival is the runner's own, without the dash that he may have begun while falling.
        runner.ResurrectRunSpeed = runner.Powers.ReturnToOwnSpeed();
        runner.SetState(StateType.Dead);
        runner.Actions.ForgetIntents();
        DeathType = deathType;
        if (_hasSunk || deathType is DeathTypes.Fall or DeathTypes.Ledge or DeathTypes.MineLedge)
            Footing = Footing.Gone;
        // Water stops the fall.
        if (_hasSunk)
            runner.CurrentJumpVelocity = 0;
        runner.Powers.StopAllPowers(true);
        runner.VFX.CleanupEnvironmentEffects();
        runner.Animator.Stop();
        runner.Movements.ActiveVehicle?.StopAllVehicleSounds();
        if (!_hasSunk)
            Show(deathType);
        if (shakeCamMagnitude > 0)
            Shake(shakeCamMagnitude);
        OnPlayerDeath?.Invoke();
    }

    void Show(DeathTypes type)
    {
        if (!_deaths.TryGetValue(type, out var death))
        {
            KorvexLog.Error(ZPRunnerPawn.LogChannel, "the death {0} shows nothing: give it a line in {1}", type, nameof(RunnerDangers));
            return;
        }
        if (death.Act is { } act)
            Act.Begin(act);
        if (death.Voice != Effects.none)
            runner.Audio.PlayVoiceFX(death.Voice);
        runner.Audio.PlayFX(death.Effect);
        if (death.Clip is { } clip)
            runner.Body.PlayAnimation(clip);
        if (death.Shake > 0)
            Shake(death.Shake);
        if (death.Burst is { } burst)
            Flourish.Show(burst, runner.Object.Position, runner.Object.Rotation);
        death.Also?.Invoke(runner);
    }

    void Shake(float metres) => runner.TheGame.Stage.TheCamera?.Shake(metres, 1, 1);

    /// <summary>The chaser holds the runner in its hand.</summary>
    public void Grabbed(SceneObject grabber, SceneObject hand, Vector3 offset, Quaternion rotation)
    {
        Flourish.Show("Poof", runner.Object.Position);
        runner.Object.SetParent(hand, keepWorld: false);
        (runner.Object.LocalPosition, runner.Object.LocalRotation) = (offset, rotation);
        runner.Body.PlayAnimation(CoreAnims.DeathFall, blend: false);
        runner.LightAndShadow.SetLightParent(grabber);
    }

    public void Advance(float dt) => StumbleKillTimer += dt;
}
