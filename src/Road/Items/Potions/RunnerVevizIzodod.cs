namespace Zephyrine;

/// <summary>
/// The izodod that runs in the runner's place: it gallops, leaps when the runner jumps, hangs from cables by its paws and
/// shows the powers that are on.
/// </summary>
[Order(50)]
public sealed class RunnerVevizIzodod : Component
{
    const string Run01 = "Run01",
        Jump01 = "Jump01",
        ZipLineEnter01 = "ZipLineEnter01_New",
        ZipLineIdle01 = "ZipLineIdle01_New",
        ZipLineExit01 = "ZipLineExit01_New";
    const float BlendTime = 0.12f,
        BurstTime = 0.5f;

    /// <summary>Where the light of a power is, on the ground and under a cable.</summary>
    readonly record struct Place(Vector3 OnGround, Vector3 OnZipLine);

    static readonly Place _shield = new(new(0, 0.958f, -0.389f), new(0, 1.28f, -0.51f)),
        _boost = new(default, new(0, 0.28f, -0.73f)),
        _magnet = new(new(0, 0.63f, -0.59f), new(0, 1.08f, -1.14f)),
        _bolt = new();

    /// <summary>The light of each power.</summary>
    public SceneObject? shiledVFX,
        magnetVFX,
        boostVFX,
        boltVFX;

    ZPRunnerPawn _runner = null!;
    AnimationPlayer? _clips;
    SceneObject? _left,
        _right;
    string _playing = "";
    float _burst;

    public void Follow(ZPRunnerPawn runner)
    {
        (_runner, _clips) = (runner, Object.Below<AnimationPlayer>(inactive: true));
        (_left, _right) = (Object.Find("Bone_L_Paw"), Object.Find("Bone_R_Paw"));
        Play(Run01);
        ShowPowers();
    }

    bool Hangs => _runner is { CurrentState: ZPRunnerPawn.StateType.ZipLine, Actions.IsJumping: false };

    /// <summary>It breaks through whatever would have hurt the runner.</summary>
    public void PlayShieldVFX(TrackTrigger trigger)
    {
        if (trigger != TrackTrigger.Obstacle)
            return;
        _burst = BurstTime;
        _runner.Audio.PlayFX(AudioManager.Effects.shieldPop);
        Flourish.Show("Crash", _runner.Object.Position, _runner.Object.Rotation);
    }

    protected override void Update()
    {
        string next =
            Hangs ? ZipLineIdle01
            : _runner.Actions.IsJumping ? Jump01
            : Run01;
        if (next != _playing)
            Play(
                next,
                next == ZipLineIdle01 ? ZipLineEnter01
                    : _playing == ZipLineIdle01 ? ZipLineExit01
                    : null
            );
        if (_clips is not null)
            for (int i = 0; i < _clips.States.Count; i++)
                _clips.States[i].Speed = _runner.TheGame.IsPaused ? 0 : 1;
        _burst -= Time.Delta;
        ShowPowers();
    }

    void ShowPowers()
    {
        var powers = _runner.Powers;
        Show(shiledVFX, powers.HasShield || _burst > 0, _shield);
        Show(magnetVFX, powers.HasVacuum, _magnet);
        Show(boostVFX, powers.HasBoost, _boost);
        Show(boltVFX, powers.HasBolt, _bolt);
    }

    void Show(SceneObject? effect, bool on, in Place place)
    {
        if (effect.Live() is not { } shown)
            return;
        shown.Active = on;
        if (on)
            shown.LocalPosition = Hangs ? place.OnZipLine : place.OnGround;
    }

    /// <summary>The runner's own body is hidden, but still moves along the track: the izodod follows it.</summary>
    protected override void LateUpdate()
    {
        if (_runner.ModelObject.Live() is not { } model)
            return;
        (Object.LocalPosition, Object.LocalRotation) = (model.LocalPosition, model.LocalRotation);
        if (Hangs && _left is not null && _right is not null)
            Object.Position += _runner.CurrentPosition + new Vector3(0, ZipLine.CableHeight, 0) - (_left.Position + _right.Position) / 2;
    }

    /// <param name="by">A short movement that leads there.</param>
    void Play(string clip, string? by = null)
    {
        _playing = clip;
        _clips?.Rewind(by ?? clip);
        _clips?.CrossFade(by ?? clip, BlendTime);
        if (by is not null)
            _clips?.CrossFadeQueued(clip, BlendTime);
    }
}
