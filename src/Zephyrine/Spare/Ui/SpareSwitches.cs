namespace Zephyrine;

/// <summary>Switches of sounds and widgets that only tools press.</summary>
public static class SpareSwitches
{
    extension(AudioManager sound)
    {
        public void StopMusic() => sound.Music.Stop();
    }

    extension(LoadingSpinner spinner)
    {
        public void Show() => spinner.Object.Active = true;

        public void Hide() => spinner.Object.Active = false;
    }
}
