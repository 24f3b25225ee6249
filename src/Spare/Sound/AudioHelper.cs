namespace Zephyrine;

/// <summary>Plays effects for controls that know them by name.</summary>
public static class AudioHelper
{
    public static void PlaySFX(string name)
    {
        // Only exact names: the parser would also take numbers.
        int index = Array.IndexOf(Enum.GetNames<AudioManager.Effects>(), name);
        if (index < 0)
            KorvexLog.Error(AudioManager.LogChannel, "There is no sound effect '{0}': nothing plays", name);
        else
            AudioManager.Instance?.PlayFX(Enum.Parse<AudioManager.Effects>(name));
    }
}
