namespace Zephyrine;

/// <summary>The voice of a pawn and the sounds that its body makes.</summary>
public sealed class ZPPawnAudio : Component
{
    const float StepVolume = 0.7f,
        HeavierLanding = 1.2f,
        LeapVolume = 1.5f,
        SlideVolume = 1.6f,
        TurnVolume = 1.6f;

    /// <summary>Only one jump or landing in so many has a voice: a rare shout is noticed.</summary>
    const int GruntEvery = 3;

    /// <summary>Metres a second at which a landing is silent, and at which it is loudest; harder ones always hurt.</summary>
    const float SoftLanding = 3,
        HardLanding = 13,
        HurtsFrom = 0.85f,
        LandingPitch = 0.72f,
        TurnPitch = 0.85f;

    /// <summary>Seconds from breath to breath: at first, and at full speed with the pack behind.</summary>
    const float Calm = 2.1f,
        Breathless = 0.75f,
        FaintBreath = 0.12f,
        LoudBreath = 0.45f;

    /// <summary>A runner who leans farther than this brushes against what stands beside the way.</summary>
    const float TouchesFrom = 0.9f,
        TouchVolume = 0.4f;

    /// <summary>Pitch of the voice.</summary>
    public float SoundFreqMult = 1;

    ZPRunnerPawn? _runner;
    int _jumps,
        _landings;
    float _untilBreath = Calm;
    bool _touches;

    protected override void Created() => _runner = Object.Get<ZPRunnerPawn>();

    public void PlayVoiceFX(AudioManager.Effects effect, float volumeScale = 1) =>
        AudioManager.Instance?.PlayVoiceFX(
            effect,
            _runner?.Body.CharData?.IsFemale ?? false,
            volumeScale,
            SoundFreqMult,
            _runner?.Body.CharData?.Voice
        );

    public void PlayFX(AudioManager.Effects effect, float volumeScale = 1, float pitch = 1) =>
        AudioManager.Instance?.PlayFX(effect, volumeScale, pitch, AudioManager.Instance.Body);

    /// <summary>The splash ends the runner's scream.</summary>
    public void PlaySplash()
    {
        AudioManager.Instance?.VoiceSource.Stop();
        PlayFX(AudioManager.Effects.splash);
    }

    public void Play(Noise noise, float volume = 1, float pitch = 1) => AudioManager.Instance?.Play(noise, volume, pitch);

    public void PlayStep()
    {
        if (_runner is { IsDead: false, Actions.IsJumping: false })
            Play(_runner.VFX.Step, StepVolume);
    }

    /// <summary>Breath and cloth, and now and then a voice.</summary>
    public void PlayLeap()
    {
        Play(Noise.leap, LeapVolume);
        if (_jumps++ % GruntEvery == 0)
            PlayVoiceFX(AudioManager.Effects.gruntJump);
    }

    /// <summary>Loud enough to be heard over the music.</summary>
    public void PlaySlide() => PlayFX(AudioManager.Effects.slide, SlideVolume);

    /// <summary>A foot is planted, and the air rushes by from the outer side.</summary>
    public void PlayTurn(float from)
    {
        if (_runner is not null)
            Play(_runner.VFX.Step, TurnVolume, TurnPitch);
        AudioManager.Instance?.PlayPassing(AudioManager.Effects.swish, TurnVolume, from);
    }

    /// <param name="speed">Metres a second, downwards.</param>
    public void PlayLanding(float speed)
    {
        if (_runner is null)
            return;
        float weight = Math.Clamp((speed - SoftLanding) / (HardLanding - SoftLanding), 0, 1);
        Play(_runner.VFX.Step, StepVolume + HeavierLanding * weight, LandingPitch);
        if (weight > HurtsFrom || _landings++ % GruntEvery == 0)
            PlayVoiceFX(AudioManager.Effects.gruntJumpLand, 0.5f + weight / 2);
    }

    protected override void Update()
    {
        if (
            _runner
            is not { IsDead: false, CurrentState: ZPRunnerPawn.StateType.Running, TheGame: { IsGameActive: true, IsPaused: false } game }
        )
            return;
        bool touches = MathF.Abs(_runner.PlayerXOffset) > TouchesFrom;
        if (touches && !_touches && !_runner.Actions.IsJumping)
            Play(Noise.handOnStone, TouchVolume);
        _touches = touches;
        if ((_untilBreath -= Time.Delta) > 0 || _runner.Actions.IsJumping)
            return;
        float effort = Math.Clamp(_runner.CurrentSpeed / _runner.MaxSpeed * 0.6f + (game.Stage.TheChaser?.Nearness ?? 0) * 0.5f, 0, 1);
        _untilBreath = Space.Lerp(Calm, Breathless, effort);
        Play(Noise.breath, Space.Lerp(FaintBreath, LoudBreath, effort), SoundFreqMult);
    }
}
