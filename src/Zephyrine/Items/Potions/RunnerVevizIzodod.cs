namespace Zephyrine;

/// <summary>The izodod that runs in the runner's place: it gallops, and leaps when the runner jumps.</summary>
public sealed class RunnerVevizIzodod : Component
{
    const string Run01 = "Run01", Jump01 = "Jump01";
    const float BlendTime = 0.12f;

    ZPRunnerPawn _runner = null!;
    AnimationPlayer? _clips;
    string _playing = "";

    public void Follow(ZPRunnerPawn runner)
    {
        (_runner, _clips) = (runner, Object.Below<AnimationPlayer>(inactive: true));
        Play(Run01);
    }

    protected override void Update()
    {
        Play(_runner.Actions.IsJumping ? Jump01 : Run01);
        if (_clips?[Run01] is { } run) run.Speed = _runner.TheGame.IsPaused ? 0 : 1;
    }

    void Play(string clip)
    {
        if (clip == _playing) return;
        _playing = clip;
        _clips?.Rewind(clip);
        _clips?.CrossFade(clip, BlendTime);
    }
}
