namespace Zephyrine;

/// <summary>The player's settings. Each change takes effect at once, and the menus save it.</summary>
public static class PlayerSettings
{
    static GameProfileData Data => GameProfile.SharedInstance.ProfileData;

    extension(ZPPersistentData)
    {
        public static void SetMusicVolume(float volume)
        {
            Data.MusicVolume = volume;
            if (AudioManager.Instance is { } audio)
                audio.MusicVolume = volume;
        }

        public static void SetSoundVolume(float volume)
        {
            Data.SoundVolume = volume;
            if (AudioManager.Instance is { } audio)
                audio.SoundVolume = volume;
        }

        public static void SetQuality(int level)
        {
            (Data.Quality, Surroundings.Current.AskedQuality) = (level, null);
            ZPQualitySettingsManager.KeepOwn(null);
            ZPQualitySettingsManager.ApplyQualitySettingsLevel(level);
        }

        /// <summary>Applies single values that the player has chosen, not a whole level.</summary>
        public static void SetQuality(ZPQualitySettings own)
        {
            (Data.Quality, Surroundings.Current.AskedQuality) = (own.QualitySettingLevel, null);
            ZPQualitySettingsManager.KeepOwn(own);
            ZPQualitySettingsManager.ApplyQualitySettings(own);
        }

        public static bool AreTutorialsOn => Data.ShowTutorial;

        /// <summary>Switching explanations on again brings all of them back, also those that the player has seen.</summary>
        public static void SetShowTutorial(bool show)
        {
            if (show && !Data.ShowTutorial)
                Data.TutorialsCompleted.ClearTutorialData();
            Data.ShowTutorial = show;
        }
    }

    /// <summary>
    /// Applies the settings of a save that was just read. Without a choice of his own, the player gets the quality that suits the machine.
    /// </summary>
    public static void Apply(GameProfileData data)
    {
        bool hasChosen = data.Quality >= 0,
            fellBack = ZPQualitySettingsManager.HasEndedGame;
        ZPQualitySettingsManager.InitializeQualitySettingsForDeviceOrUserPreference(hasChosen, data.Quality);
        // Save the level if the player has chosen one, or if another has crashed the game and must not come back. Otherwise the machine is
        // judged anew at each start.
        if (hasChosen || fellBack)
            data.Quality = ZPQualitySettingsManager.CurrentQualitySettingsLevel;
        if (!fellBack && Surroundings.Current.AskedQuality is { } asked)
            ZPQualitySettingsManager.ApplyQualitySettingsLevel((int)asked + 1);
        if (AudioManager.Instance is not { } audio)
            return;
        (audio.SoundVolume, audio.MusicVolume) = (data.SoundVolume, data.MusicVolume);
    }
}
