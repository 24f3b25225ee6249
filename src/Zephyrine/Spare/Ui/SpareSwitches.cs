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

    extension(UGUIDebugScreen)
    {
        /// <summary>Two switches of an earlier edition: nothing here makes goals or runs easier.</summary>
        public static bool GetObjectiveHackEnabled() => false;

        public static bool GetSuperBoltEnabled() => false;
    }
}
