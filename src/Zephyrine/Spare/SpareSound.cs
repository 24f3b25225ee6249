namespace Zephyrine;

/// <summary>Switches of the sound that only tools press.</summary>
public static class SpareSound
{
    extension(AudioManager sound)
    {
        public void StopMusic() => sound.Music.Stop();
    }
}
