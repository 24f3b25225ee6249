/*
 * Cycles the strength of a material through rest, fade in, full and fade out, with a sound when it
 * is full. While the game is not paused, each game update calls Advance, which either sets the
 * strength from the time left or lets Enter move one state on. Enter also sets the time at which
 * the new state ends.
 */
namespace Zephyrine;

/// <summary>Something that appears from time to time, glows for a while with a sound, and fades again.</summary>
public sealed class MaterialFadeInOut : SpecialFXBase
{
    const string Multiplier = "_AMultiplier";

    public enum State
    {
        Idle,
        FadeIn,
        FullOn,
        FadeOut,
    }

    /// <summary>Seconds of rest between two appearances.</summary>
    public float MinFrequency,
        MaxFrequency;
    public float FadeInLength,
        FullOnLength,
        FadeOutLength;
    public Sound? FullOnAudioClip;
    public Material? FadeMaterial;

    AudioSource? _source;

    /// <summary>When the state ends. The first appearance comes at once.</summary>
    double _end;

    public State CurrentState { get; private set; }

    protected override void SetUp() => _source = Object.Add(new AudioSource { Clip = FullOnAudioClip });

    protected override void Advance(double now)
    {
        float left = (float)(_end - now);
        // The divisions below need time left, so a fade of length 0 never divides by zero. With
        // FadeInLength 2 and 0.5 seconds left, the strength is 1 - 0.5 / 2 = 0.75.
        if (left <= 0)
            Enter(now);
        else if (CurrentState == State.FadeIn)
            Show(1 - left / FadeInLength);
        else if (CurrentState == State.FadeOut)
            Show(left / FadeOutLength);
    }

    void Enter(double now)
    {
        // The order of the enum is the order of the cycle: after FadeOut, (3 + 1) % 4 gives Idle.
        CurrentState = (State)(((int)CurrentState + 1) % 4);
        Show(CurrentState is State.FullOn or State.FadeOut ? 1 : 0);
        if (CurrentState == State.FullOn)
            Play(_source, 1, 1);
        _end =
            now
            + CurrentState switch
            {
                State.FadeIn => FadeInLength,
                State.FullOn => FullOnLength,
                State.FadeOut => FadeOutLength,
                _ => Between(MinFrequency, MaxFrequency),
            };
    }

    void Show(float share)
    {
        if (FadeMaterial is { } material)
            material[Multiplier] = share;
    }
}
