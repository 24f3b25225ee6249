namespace Zephyrine;

/// <summary>
/// The pack behind the runner. It never touches the track: it keeps a distance behind the runner that tells how great the
/// danger is, leaps when the runner does, and carries it off in the end.
/// </summary>
[Order(10)]
public sealed class ZPChaserPawn : ZPPawn
{
    public enum AnimType
    {
        Idle,
        Run,
        Jump,
        Taunt,
        Roll,
    }

    const float InitialJumpVelocity = 8.5f,
        IntroRollTime = 2,
        RollBlendTime = 0.13f,
        BlendTime = 0.1f,
        QueuedBlendTime = 0.3f;

    /// <summary>Metres a second by which it comes closer or falls back.</summary>
    const float CatchUpSpeed = 100;
    const float StartDistance = 10,
        RoarVolume = 0.75f;
    static readonly Vector3 _runnerInHand = new(-0.4f, -0.5f, 0);
    static readonly string[] _clips = ["Idle01", "Run01", "Jump01", "Taunt01", "Roll01"];

    /// <summary>The visible pack, a child of the pawn.</summary>
    public SceneObject? ChaseModel;

    /// <summary>Roars at the start of a run; without it the usual roar sounds.</summary>
    public AudioSource? IzododSoundSource;
    public bool SupportsColorChangeInShadow = true;

    /// <summary>Metres a second; 0 stands still.</summary>
    [Live]
    public float CurrentSpeed { get; set; }

    /// <summary>The runner's place on the track.</summary>
    [Live]
    public Vector3 TargetPosition { get; set; }

    [Live]
    public Vector3 CurrentDirection { get; set; }

    [Live]
    public float TargetFollowDistance { get; set; }
    public float FollowDistance { get; private set; }

    /// <summary>The pack holds the runner.</summary>
    public bool TauntActive { get; private set; }

    /// <summary>0 while the pack is out of sight, 1 when it is at the runner's heels.</summary>
    public float Nearness => _formation?.Nearness ?? 0;

    ZPGameRunner _game = null!;
    PackFormation? _formation;

    /// <summary>Metres above the road, and metres a second upwards, in a leap.</summary>
    float _height,
        _rise;
    float _rollTime,
        _tintShare;
    bool _jumps;
    Color _tint = Color.White;
    float _tintSpeed = 1;

    public override void InitializePawn()
    {
        _game = ZPWorldInfo.RunnerGame!;
        _game.GameStarted += OnStartGame;
        _game.GamePaused += OnPauseGame;
        _game.GameResumed += OnResumeGame;
        Object.Forward = CurrentDirection = -Vector3.UnitZ;
        TargetFollowDistance = FollowDistance = StartDistance;
        TargetPosition = Object.Position;
        if (ChaseModel.Live() is { } model)
        {
            ModelObject = model;
            ModelAnimComp = model.AllBelow<AnimationPlayer>(inactive: true).Find(p => p[_clips[(int)AnimType.Run]] is not null);
            FindRenderers(model);
            _formation = model.Below<PackFormation>(inactive: true);
        }
        OnVisualQualityUpdate();
        Play(AnimType.Run, blend: false);
    }

    public override void OnVisualQualityUpdate()
    {
        SetLightAndShadow(AllRenderers);
        Object.Below<ZPMaterialGroups>(inactive: true)?.UpdateMaterial(inTransparent: false);
    }

    public override void DestroyPawn()
    {
        _game.GameStarted -= OnStartGame;
        _game.GamePaused -= OnPauseGame;
        _game.GameResumed -= OnResumeGame;
        base.DestroyPawn();
    }

    void Play(AnimType type, bool queued = false, bool blend = true, float blendTime = BlendTime) =>
        PlayAnimationInternal(ModelAnimComp.Live(), _clips[(int)type], queued, blend, queued ? QueuedBlendTime : blendTime);

    protected override void Update()
    {
        float dt = Time.Delta;
        if (_jumps)
        {
            _rise += ZPGameRunner.Gravity * dt;
            _height = MathF.Max(0, _height + _rise * dt);
            _jumps = _height > 0;
        }
        if (_rollTime > 0 && (_rollTime -= dt) <= 0)
            Play(AnimType.Run, blendTime: RollBlendTime);
        FollowDistance = Space.MoveTowards(FollowDistance, TargetFollowDistance, CatchUpSpeed * dt);
        Follow();
        var runner = _game.Stage.TheRunner;
        // A burning runner is watched from where the pack is: send it back, or the camera would go right through it.
        if (runner is { IsDead: true, Dangers.DeathType: DeathTypes.Fire })
            _formation?.Settle();
        _formation?.Arrange(
            TargetPosition,
            Vector3.Dot(TargetPosition - Object.Position, CurrentDirection),
            FollowDistance,
            runner?.PlayerXOffset ?? 0,
            runner?.CurrentTrackPiece?.Definition.IsLedge ?? false,
            TauntActive,
            dt
        );
        if (_tintShare is > 0 and < 1)
        {
            foreach (var renderer in ModelRenderers)
                SetColor(renderer, Color.Lerp(renderer.Shown?.Color ?? Color.White, _tint, _tintShare));
            _tintShare += _tintSpeed * dt;
        }
    }

    void Follow()
    {
        if (CurrentSpeed <= 0)
            return;
        SetPawnRotation(CurrentDirection);
        var behind = TargetPosition - CurrentDirection * FollowDistance;
        MovePawnToLocation(behind with { Y = TargetPosition.Y + _height });
    }

    /// <summary>Is behind the runner at once, as after a revival.</summary>
    public void UpdatePositionImmediate()
    {
        FollowDistance = TargetFollowDistance;
        _formation?.Settle();
        Follow();
    }

    /// <summary>Leaps, now or after some seconds.</summary>
    public void Jump(float delay = 0)
    {
        if (_jumps)
            return;
        CancelDelay();
        if (delay > 0)
        {
            Delay(delay, () => Jump());
            return;
        }
        (_jumps, _rise) = (true, InitialJumpVelocity);
        Play(AnimType.Jump);
        Play(AnimType.Run, queued: true);
    }

    /// <summary>Rolls along for some seconds.</summary>
    public void Roll(float inTime, float inBlendTime = 0)
    {
        if (inTime <= 0 || _rollTime > 0)
            return;
        _rollTime = inTime;
        Play(AnimType.Roll, blend: inBlendTime > 0, blendTime: inBlendTime);
    }

    // The catch

    public void GrabRunner(ZPRunnerPawn runner)
    {
        if (TauntActive)
            return;
        TauntActive = true;
        Play(AnimType.Taunt);
        Play(AnimType.Idle, queued: true);
        if (ModelObject.Live()?.Find(runner.PlayerXOffset > 0 ? "Bone_R_Hand" : "Bone_L_Hand") is not { } hand)
            return;
        // In the frame in which the hand arrives, unless the pack has been called off before.
        Delay(PackFormation.LeapTime - Time.Delta, () =>
        {
            if (TauntActive)
                runner.Dangers.Grabbed(Object, hand, _runnerInHand, Quaternion.Identity);
        });
    }

    public void ReleaseRunner()
    {
        TauntActive = false;
        Play(AnimType.Run, blend: false);
        if (_game.Stage.TheRunner is not { } runner)
            return;
        runner.Object.SetParent(null);
        // The hand may have scaled the runner.
        runner.Object.LocalScale = Vector3.One;
    }

    // Colour

    public void SetInShadow(bool inShadow, bool immediate)
    {
        if (!SupportsColorChangeInShadow)
            return;
        Tint(
            inShadow && TrackSystem.TrackMgr.Info is { } region ? region.CharacterShadowTint : Color.White,
            immediate ? 1 : Time.Delta * ZPGameRunner.ShadowFadeSpeed
        );
        if (!immediate)
            return;
        foreach (var renderer in ModelRenderers)
            SetColor(renderer, _tint);
    }

    /// <summary>Lets the colour of the pack go over into another one.</summary>
    /// <param name="lerpAmount">Share of the way that is made at first; at 1 it ends.</param>
    /// <param name="speed">By how much the share grows in a second.</param>
    public void Tint(Color color, float lerpAmount, float speed = 1) => (_tint, _tintShare, _tintSpeed) = (color, lerpAmount, speed);

    static void SetColor(MeshRenderer renderer, Color color)
    {
        if (renderer.IsAlive() && renderer.Shown?.Color != color && renderer.Material is { } material)
            material.Color = color;
    }

    // The run

    public override void OnStartGame()
    {
        if (ModelAnimComp.Live()?[_clips[(int)AnimType.Roll]] is not null)
            Roll(IntroRollTime);
        Run(Roar());
    }

    IEnumerator<Wait> Roar()
    {
        yield return Wait.EndOfFrame;
        if (IzododSoundSource.Live() is not { } source)
            AudioManager.Instance?.PlayFX(AudioManager.Effects.izodods, RoarVolume);
        else
        {
            source.Volume = RoarVolume;
            source.Play();
        }
    }

    public override void OnPauseGame()
    {
        SetClipSpeed(0);
        IsEnabled = false;
    }

    public override void OnResumeGame()
    {
        IsEnabled = true;
        SetClipSpeed(1);
    }

    void SetClipSpeed(float speed)
    {
        foreach (var state in ModelAnimComp.Live()?.States ?? [])
            state.Speed = speed;
    }
}
