using static Zephyrine.ZP1_AudioManager;

namespace Zephyrine;

/// <summary>
/// The classic runner: how it jumps, slides, stumbles and falls, what powers it has, and what it has gathered. The run steers
/// it and tells it what it meets.
/// </summary>
[Order(-10)]
public sealed class ZP1_CharacterPlayer : ZP1_MovingObject
{
    public enum DeathTypes
    {
        kDeathTypeUnknown,
        kDeathTypeFall,
        kDeathTypeTree,
        kDeathTypeSlide,
        kDeathTypeLedge,
        kDeathTypeBurnt,
        kDeathTypeEaten,
        kDeathTypeTangle,
        kDeathTypeSceneryTree,
        kDeathTypeSceneryRock,
    }

    public const float kPlayerBoostSlowdownDistance = 50,
        StartRunVelocity = 100,
        MaxRunVelocity = 210;
    public const int CoinCountForBonusThreshold = 100;
    const float Gravity = -250,
        LowestJump = 80,
        HighestJump = 100,
        WaterHeight = -35;

    /// <summary>Seconds in which the runner changes from a slide or a leap to his run, and back.</summary>
    const float TimeToStride = 0.1f,
        TimeToLeap = 0.06f;

    /// <summary>Heard over the music as clearly as a jump.</summary>
    const float TurnVolume = 1.5f;

    /// <summary>A second stumble within so many seconds is deadly.</summary>
    public const float StumbleMemory = 10;
    const float FirstStumbleMemory = 7;
    const float WingsRecharge = 45,
        BoostGrace = 10;

    /// <summary>Points for a full meter, and what the totem adds to them by the level that is reached.</summary>
    const int BonusLevelScore = 500;
    static readonly int[] _levelBonus = [0, 0, 100, 250, 500];

    /// <summary>Seconds in which the totem's points fly to the score.</summary>
    public const float BonusFlight = 1;
    static readonly Vector3 _boundsLow = new(-1.7469f, -0.16485f, -1.7469f),
        _boundsHigh = new(1.7469f, 9.58665f, 1.7469f);

    static readonly PerGame<ZP1_CharacterPlayer?> _instance = new();
    public static ZP1_CharacterPlayer? Instance => _instance.Value;

    public bool IsDead,
        IsFalling,
        IsJumping,
        JumpAfterDelay,
        IsSliding,
        IsStumbling,
        StumbleAfterDelay,
        IsOnGround,
        IsOverGround,
        IsGroundHeightChangeHigher;
    public DeathTypes DeathType;
    public float DeathRunVelocity,
        TimeSinceFallStart,
        JumpDelay,
        TimeSinceSlideStart,
        SlideDuration,
        StumbleDelay,
        TimeSinceStumbleStart,
        StumbleDuration,
        StumbleKillTimer,
        GroundHeight;
    public int Score,
        ScoreMultiplier = 1,
        BonusLevel = 1,
        BonusLevelMax,
        CoinCountTotal,
        CoinCountForBonus,
        AngelWingsCount;

    /// <summary>Points that the totem still owes, and when it pays them.</summary>
    public int AccumulatedScore;
    public float BonusFlightLeft;
    public bool HasInvincibility,
        HasAngelWings,
        AreWingsPermanent,
        HasVacuum,
        HasBoost,
        IsMegaBoost;
    public float InvincibilityTimeLeft,
        AngelWingsTimeLeft,
        AngelWingsRechargeTimeLeft,
        VacuumTimeLeft,
        BoostDistanceLeft,
        VelocityBeforeBoost,
        TimeSinceLastPowerup;

    /// <summary>Where across the road the runner wants to run; negative is to his right.</summary>
    public float PlayerXOffset;

    /// <summary>The runner stands still until the run lets him go.</summary>
    public bool Hold = true;
    public Vector3 PreviousLocation;
    public PathDirection Facing = PathDirection.kPathDirectionNorth;
    public int ActiveCharacterId = -1;

    [Live]
    public AnimationPlayer? AnimateObject { get; private set; }

    [Live]
    public SceneObject? CharacterModel { get; private set; }

    [Live]
    public SceneObject? ShadowSpot;

    MeshRenderer[] _skins = [];
    BodyWeight? _weight;
    Color _tint = Color.White;

    /// <summary>Seconds from a leap to the landing on level ground.</summary>
    float _flight = 1;

    public Vector3 Forward => PathShapes.Way(Facing);
    public Vector3 Right => PathShapes.Way(PathShapes.Clockwise(Facing));

    public Vector2 GetPreviousPosition2D() => Flat(PreviousLocation);

    public float GetRunVelocity() => Flat(Velocity).Length();

    public float GetMaxRunVelocity() =>
        MaxRunVelocity
        * (
            !HasBoost ? 1
            : IsMegaBoost ? 2.5f
            : 2
        );

    protected override void Created() => _instance.Value = this;

    // A new run

    public void Reset()
    {
        SetupCharacter();
        PlayerXOffset = 0;
        IsOnGround = false;
        IsOverGround = false;
        Hold = true;
        GroundHeight = 0;
        ClearActions();
        ClearPowers();
        Score = 0;
        CoinCountTotal = 0;
        BonusLevelMax = 1;
        AngelWingsCount = 0;
        AccumulatedScore = 0;
        ScoreMultiplier = ZP1_RecordManager.Instance.Player.scoreMultiplier;
        (AngelWingsRechargeTimeLeft, TimeSinceLastPowerup) = (0, 0);
        (StumbleKillTimer, DeathRunVelocity) = (FirstStumbleMemory, 0);
        Velocity = Forward * StartRunVelocity;
        PreviousLocation = Position;
        // The last run may have been left in a pause, which stops the clips.
        SetSpeed(1);
        Play("Idle");
    }

    public void Resurrect()
    {
        ClearActions();
        ClearPowers();
        SetY(GroundHeight);
        // The runner stands on ground at once: else he would begin to fall, and get under the net that carries him.
        IsOnGround = IsOverGround = true;
        StumbleKillTimer = StumbleMemory;
        Play("Run");
    }

    void ClearActions()
    {
        (IsDead, DeathType) = (false, default);
        IsFalling = IsJumping = JumpAfterDelay = IsSliding = IsStumbling = StumbleAfterDelay = IsGroundHeightChangeHigher = false;
        BonusLevel = 1;
        CoinCountForBonus = 0;
        TimeSinceSlideStart = 0;
    }

    void ClearPowers()
    {
        HasInvincibility = HasAngelWings = AreWingsPermanent = HasVacuum = HasBoost = IsMegaBoost = false;
        InvincibilityTimeLeft = AngelWingsTimeLeft = VacuumTimeLeft = BoostDistanceLeft = VelocityBeforeBoost = 0;
    }

    /// <summary>The template of a runner; an unknown number gets the first one.</summary>
    internal static SceneObject? Figure(int character) =>
        Resources.Load<SceneObject>($"Characters/Classic{character}") ?? Resources.Load<SceneObject>("Characters/Classic0");

    /// <summary>Brings the figure that the player has chosen.</summary>
    public void SetupCharacter()
    {
        int wanted = ZP1_RecordManager.Instance.Player.activePlayerCharacter;
        if (ActiveCharacterId == wanted && CharacterModel.IsAlive())
            return;
        ActiveCharacterId = wanted;
        CharacterModel.Live()?.Destroy();
        if (Figure(wanted) is not { } template)
            return;
        CharacterModel = SceneObject.Instantiate(template, Object);
        AnimateObject = CharacterModel.Below<AnimationPlayer>();
        _weight = CharacterModel.Below<BodyWeight>();
        _skins = [.. CharacterModel.AllBelow<MeshRenderer>()];
        _tint = Color.White;
        Play("Idle");
    }

    // The look

    /// <summary>Lays a colour over the whole figure.</summary>
    public void SetTint(Color tint)
    {
        if (_tint == tint)
            return;
        _tint = tint;
        foreach (var skin in _skins)
            if (skin.Material is { } material)
                material.Color = tint;
    }

    public void SetVisibility(bool visible)
    {
        foreach (var skin in _skins)
            skin.IsEnabled = visible;
    }

    public void Play(string clip, string? next = null)
    {
        // Rewind the clip: a second leap right after a landing must begin anew.
        if (clip != "Run")
            AnimateObject?.Rewind(clip);
        AnimateObject?.CrossFade(clip, clip == "Run" ? TimeToStride : TimeToLeap);
        if (next is not null)
            AnimateObject?.PlayQueued(next);
    }

    public void PauseAnimation() => SetSpeed(0);

    /// <summary>Lets the clips go on, also that of a dead runner who struggles on the spot.</summary>
    public void UnpauseAnimation()
    {
        SetSpeed((IsDead ? DeathRunVelocity : Velocity.Length()) / StartRunVelocity * 0.65f);
        // A leap is spread over its flight, however fast the runner is.
        if (AnimateObject?["Jump"] is { } jump)
            jump.Speed = jump.Length / _flight;
    }

    void SetSpeed(float speed)
    {
        // A plain loop: an enumerator would be garbage in each frame.
        if (AnimateObject?.States is { } states)
            for (int i = 0; i < states.Count; i++)
                states[i].Speed = speed;
    }

    public bool DoesSphereIntersectBoundingBox(Vector3 middle, float radius)
    {
        var at = Position;
        return Vector3.DistanceSquared(middle, Vector3.Clamp(middle, at + _boundsLow, at + _boundsHigh)) <= radius * radius;
    }

    // What it can do

    public bool Jump(float delay = 0)
    {
        if (IsJumping || IsStumbling || IsFalling)
            return false;
        if (delay > 0)
        {
            (JumpAfterDelay, JumpDelay) = (true, delay);
            return true;
        }
        IsJumping = true;
        JumpAfterDelay = false;
        IsSliding = false;
        Velocity.Y = Math.Clamp(GetRunVelocity(), LowestJump, HighestJump);
        _flight = -2 * Velocity.Y / Gravity;
        PlayFX(Effects.gruntJump);
        Play("Jump");
        return true;
    }

    public bool Slide()
    {
        if (IsSliding || IsJumping || IsFalling)
            return false;
        (IsSliding, TimeSinceSlideStart, SlideDuration) = (true, 0, MathF.Min(GetRunVelocity() * 0.007f, 0.75f));
        PlayFX(Effects.slide);
        Play("Slide Start", "Slide Loop");
        return true;
    }

    public void TurnLeft()
    {
        Face(PathShapes.GetOpposite(PathShapes.Clockwise(Facing)));
        Velocity = new(-Velocity.Z, Velocity.Y, Velocity.X);
        Turned();
    }

    public void TurnRight()
    {
        Face(PathShapes.Clockwise(Facing));
        Velocity = new(Velocity.Z, Velocity.Y, -Velocity.X);
        Turned();
    }

    void Turned()
    {
        ResetForce();
        if (!IsJumping)
            PlayFX(Effects.footstepsTurn, TurnVolume);
    }

    /// <summary>Looks along the road.</summary>
    public void Face(PathDirection way)
    {
        Facing = way;
        Object.Forward = PathShapes.Way(way);
    }

    public void Stumble(float delay = 0)
    {
        if (delay > 0)
        {
            (StumbleAfterDelay, StumbleDelay) = (true, delay);
            return;
        }
        StumbleAfterDelay = false;
        if (StumbleKillTimer < StumbleMemory)
        {
            Kill(DeathTypes.kDeathTypeEaten);
            PlayFX(Effects.izododRoar, 0.8f);
            return;
        }
        Velocity *= 0.85f;
        IsStumbling = true;
        TimeSinceStumbleStart = 0;
        StumbleKillTimer = 0;
        StumbleDuration = MathF.Min(GetRunVelocity() * 0.005f, 0.5f);
        (BonusLevel, CoinCountForBonus) = (1, 0);
        PlayFX(Effects.gruntTrip);
        PlayFX(Effects.izodods);
        Play("Stumble", "Run");
    }

    public void Kill(DeathTypes deathType)
    {
        (IsDead, DeathType, DeathRunVelocity, Velocity) = (true, deathType, GetRunVelocity(), default);
        ZP1_AudioManager.Instance?.StopFX();
        if (deathType != DeathTypes.kDeathTypeEaten)
            PlayFX(
                deathType switch
                {
                    DeathTypes.kDeathTypeFall => Effects.splash,
                    DeathTypes.kDeathTypeBurnt => Effects.sizzle,
                    _ => Effects.splat,
                }
            );
        // Only a runner who falls is hidden; any other end has something to see.
        if (deathType == DeathTypes.kDeathTypeFall)
            SetVisibility(false);
        else
            Play(deathType is DeathTypes.kDeathTypeBurnt or DeathTypes.kDeathTypeEaten ? "Flail" : "Splat");
    }

    // What it gathers

    public void AddScore(int score)
    {
        if (score > 0)
            Score += score * ScoreMultiplier;
    }

    public void AddCoins(int count)
    {
        if (count < 1)
            return;
        CoinCountTotal += count;
        CoinCountForBonus += count;
        if (CoinCountForBonus < CoinCountForBonusThreshold)
            return;
        BonusLevelMax = Math.Max(BonusLevelMax, ++BonusLevel);
        CoinCountForBonus -= CoinCountForBonusThreshold;
        AddScore(BonusLevelScore);
        if (AccumulatedScore == 0)
            BonusFlightLeft = BonusFlight;
        AccumulatedScore += _levelBonus[Math.Min(BonusLevel, _levelBonus.Length - 1)];
    }

    /// <summary>The points on their way from the totem reach the score.</summary>
    public void TakeBonus()
    {
        AddScore(AccumulatedScore);
        AccumulatedScore = 0;
    }

    public void StartInvcibility(float duration)
    {
        HasInvincibility = true;
        InvincibilityTimeLeft = duration;
        TimeSinceLastPowerup = 0;
        if (!HasBoost)
            PlayFX(Effects.shimmer);
    }

    public void StartAngelWings(float duration, bool isPermanent)
    {
        HasAngelWings = true;
        AreWingsPermanent = isPermanent;
        AngelWingsTimeLeft = duration;
        if (!isPermanent)
            (AngelWingsRechargeTimeLeft, AngelWingsCount) = (WingsRecharge, AngelWingsCount - 1);
    }

    public void StartVacuum(float duration) => (HasVacuum, VacuumTimeLeft, TimeSinceLastPowerup) = (true, duration, 0);

    public void StartCoinBonus(int value)
    {
        AddCoins(value);
        TimeSinceLastPowerup = 0;
    }

    public void StartBoost(float distance, bool isMega)
    {
        const float protectedFor = 4;
        if (!HasBoost)
        {
            VelocityBeforeBoost = isMega ? MaxRunVelocity : GetRunVelocity();
            HasBoost = true;
            StartInvcibility(protectedFor);
        }
        HasBoost = true;
        IsMegaBoost = isMega;
        TimeSinceLastPowerup = 0;
        BoostDistanceLeft = distance + kPlayerBoostSlowdownDistance;
        StumbleKillTimer += BoostGrace;
    }

    public void SetGroundHeight(float height)
    {
        IsGroundHeightChangeHigher |= height > GroundHeight;
        GroundHeight = height;
    }

    // Frame by frame

    protected override void Update()
    {
        if (IsDead || Hold || ZP1_GameController.SharedInstance is not { IsHeld: false })
            return;
        float seconds = Time.Delta;
        if (StumbleAfterDelay && (StumbleDelay -= seconds) <= 0)
            Stumble();
        if (JumpAfterDelay && (JumpDelay -= seconds) <= 0)
            Jump();
        if (IsDead)
            return;
        CountPowers(seconds);
        ApplyForce(new(0, Gravity, 0));
        PreviousLocation = Position;
        Simulate();
        bool wasInAir = !IsOnGround || IsJumping;
        Land();
        if (IsDead)
            return;
        Fall(seconds);
        CountActions(seconds);
        if (wasInAir && IsOnGround && !IsStumbling && !IsSliding)
        {
            Play("Run");
            if (AnimateObject is { } figure)
                BodyWeight.Land(figure, "Run", _flight * -Gravity / 2 / UnitsPerMetre);
        }
        if (Position.Y < WaterHeight)
            Kill(DeathTypes.kDeathTypeFall);
        UnpauseAnimation();
        // Until the corner, nothing else shows that the wish was heard.
        if (_weight.Live() is { } weight && ZP1_TouchInput.Instance is { } input)
            weight.Glance = input.WishedTurn;
    }

    void CountPowers(float seconds)
    {
        if (HasInvincibility)
        {
            if (!HasBoost || BoostDistanceLeft < kPlayerBoostSlowdownDistance)
                InvincibilityTimeLeft -= seconds;
            // A second boost brings no protection of its own: what is left of the first one's lasts until the second has slowed down.
            if (InvincibilityTimeLeft <= 0 && !(HasBoost && GetRunVelocity() > VelocityBeforeBoost))
                HasInvincibility = HasBoost = IsMegaBoost = false;
        }
        if (!AreWingsPermanent)
        {
            if (HasAngelWings && (AngelWingsTimeLeft -= seconds) <= 0)
                HasAngelWings = false;
            if (AngelWingsRechargeTimeLeft > 0 && (AngelWingsRechargeTimeLeft -= seconds) <= 0)
            {
                AngelWingsRechargeTimeLeft = 0;
                if (AngelWingsCount > 0)
                    PlayFX(Effects.recharged);
            }
        }
        if (HasVacuum && (VacuumTimeLeft -= seconds) <= 0)
            HasVacuum = false;
        if (AccumulatedScore > 0 && (BonusFlightLeft -= seconds) <= 0)
            TakeBonus();
        TimeSinceLastPowerup += seconds;
    }

    void Land()
    {
        const float deepest = 6,
            deep = 2;
        float height = Position.Y,
            ground = GroundHeight;
        // A falling runner is lifted onto the ground only if he was at most so deep below it a frame ago.
        IsOnGround = IsOverGround && height <= ground && (!IsFalling || PreviousLocation.Y >= ground - deepest);
        if (ShadowSpot is { } shadow)
        {
            shadow.Active = IsOverGround;
            if (IsOverGround)
                shadow.Position = Object.Position with { Y = ground / UnitsPerMetre + 0.03f };
        }
        if (!IsOnGround)
            return;
        if (IsJumping)
        {
            IsJumping = false;
            PlayFX(Effects.gruntJumpLand);
        }
        bool trips = height < ground - deep && (IsFalling || IsGroundHeightChangeHigher && height >= ground - deepest);
        if (trips && !HasInvincibility)
            Stumble();
        SetY(ground);
        Velocity.Y = 0;
        IsGroundHeightChangeHigher = false;
    }

    void Fall(float seconds)
    {
        const float secondsToScream = 0.25f;
        if (Position.Y >= GroundHeight)
            IsFalling = false;
        else if (!IsFalling)
            (IsFalling, TimeSinceFallStart) = (true, 0);
        else if ((TimeSinceFallStart += seconds) > secondsToScream)
            PlayFX(Effects.scream);
    }

    void CountActions(float seconds)
    {
        if (IsSliding && (TimeSinceSlideStart += seconds) > SlideDuration)
        {
            IsSliding = false;
            PlayFX(Effects.slide);
            Play("Run");
        }
        if (IsStumbling && (TimeSinceStumbleStart += seconds) > StumbleDuration)
            IsStumbling = false;
        StumbleKillTimer += seconds;
    }
}
