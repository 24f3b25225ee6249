namespace Zephyrine;

/// <summary>The izodod that runs in the runner's place: it gallops, leaps when the runner jumps and hangs from cables by its paws.</summary>
[Order(50)]
public sealed class RunnerVevizIzodod : Component
{
    const string Run01 = "Run01", Jump01 = "Jump01", ZipLineIdle01 = "ZipLineIdle01_New";
    const float BlendTime = 0.12f;

    ZPRunnerPawn _runner = null!;
    AnimationPlayer? _clips;
    SceneObject? _left, _right;
    string _playing = "";

    public void Follow(ZPRunnerPawn runner)
    {
        (_runner, _clips) = (runner, Object.Below<AnimationPlayer>(inactive: true));
        (_left, _right) = (Object.Find("Bone_L_Paw"), Object.Find("Bone_R_Paw"));
        Play(Run01);
    }

    bool Hangs => _runner is { CurrentState: ZPRunnerPawn.StateType.ZipLine, Actions.IsJumping: false };

    protected override void Update()
    {
        Play(Hangs ? ZipLineIdle01 : _runner.Actions.IsJumping ? Jump01 : Run01);
        if (_clips?[_playing] is { } clip) clip.Speed = _runner.TheGame.IsPaused ? 0 : 1;
    }

    /// <summary>The runner's own body is hidden, but still goes its way.</summary>
    protected override void LateUpdate()
    {
        if (_runner.ModelObject.Live() is not { } model) return;
        (Object.LocalPosition, Object.LocalRotation) = (model.LocalPosition, model.LocalRotation);
        if (Hangs && _left is not null && _right is not null) Object.Position += _runner.CurrentPosition + new Vector3(0, ZipLine.CableHeight, 0) - (_left.Position + _right.Position) / 2;
    }

    void Play(string clip)
    {
        if (clip == _playing) return;
        _playing = clip;
        _clips?.Rewind(clip);
        _clips?.CrossFade(clip, BlendTime);
    }
}
