/*
 * Update adds up frame time until it exceeds the delay, plays the effect once and disables the
 * component; PlayWith arms it again.
 */
namespace Zephyrine;

/// <summary>Plays an effect after a delay, then switches itself off.</summary>
public sealed class TimedSound : Component
{
    public AudioManager.Effects FXToPlay = AudioManager.Effects.none;

    /// <summary>Seconds.</summary>
    public new float Delay = 1;
    public bool ignoreTimeScale = true;

    float _activeTime;

    public void PlayWith(AudioManager.Effects effect, float delay)
    {
        FXToPlay = effect;
        Delay = delay;
        // Time left over from an earlier use would make the new effect play too early; a call
        // during a wait restarts it.
        _activeTime = 0;
        IsEnabled = true;
    }

    protected override void Update()
    {
        _activeTime += ignoreTimeScale ? Time.RealDelta : Time.Delta;
        if (_activeTime <= Delay)
            return;
        AudioManager.Instance?.PlayFX(FXToPlay);
        IsEnabled = false;
    }
}
