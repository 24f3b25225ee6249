namespace Zephyrine;

/// <summary>The voice of a pawn and the sounds that it makes.</summary>
public sealed class ZPPawnAudio : Component
{
    /// <summary>Pitch of the voice.</summary>
    public float SoundFreqMult = 1;

    public void PlayVoiceFX(AudioManager.Effects effect, float volumeScale = 1) =>
        AudioManager.Instance?.PlayVoiceFX(effect, Object.Get<ZPRunnerPawn>()?.Body.CharData?.IsFemale ?? false, volumeScale, SoundFreqMult);

    public void PlayFX(AudioManager.Effects effect, float volumeScale = 1, float pitch = 1) =>
        AudioManager.Instance?.PlayFX(effect, volumeScale, pitch);
}
