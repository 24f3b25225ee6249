namespace Zephyrine;

/// <summary>
/// Holds the quality in force. While a new one takes hold, a note in the settings tells a later start that this one died of
/// it.
/// </summary>
public static class ZPQualitySettingsManager
{
    const string LogChannel = "ZPQualitySettingsManager";
    const string NewLevelKey = "QualityLevel", OldLevelKey = "QualityLevelOld";
    const int SafeLevel = 1;

    sealed class State
    {
        public ZPQualitySettings Current = new();
        public bool IsApplying;
        public Action<ZPQualitySettings, ZPQualitySettings>? Applied;
    }

    static readonly PerGame<State> _state = new(() => new());
    static ZPQualitySettings Current => _state.Value.Current;
    static Settings Store => World.Current.Settings;

    public static int CurrentQualitySettingsLevel => Current.QualitySettingLevel;
    public static string CurrentQualitySettingsName => Current.QualitySettingName;
    public static ZPQualitySettings.Shadow RunnerAndChaserShadow => Current.RunnerAndChaserShadow;
    public static ZPQualitySettings.Lighting RunnerAndChaserLighting => Current.RunnerAndChaserLighting;
    public static ZPQualitySettings.Lighting SkinnedTrackLighting => Current.SkinnedTrackLighting;
    public static ZPQualitySettings.TrackPieceQuality TrackPieceQualityObjects => Current.TrackPieceQualityObjects;
    public static float CoinsToMeterPct => Current.CoinsToMeterPct;
    public static ZPQualitySettings.PickupBlobShadow BonusItemShadows => Current.BonusItemShadows;

    /// <summary>Told the old and the new settings.</summary>
    public static event Action<ZPQualitySettings, ZPQualitySettings> EventAppliedNewQualitySettings
    {
        add => _state.Value.Applied += value;
        remove => _state.Value.Applied -= value;
    }

    public static ZPQualitySettings GetCopyOfCurrentQualitySettings() => Current.Copy();

    /// <summary>Begins with the player's level, or the machine's; after a crash with the level before it.</summary>
    public static void InitializeQualitySettingsForDeviceOrUserPreference(bool inHasDesiredQualityLevel, int inDesiredQualityLevel)
    {
        ZPQualitySettings settings;
        if (HasQualityCrashGuardMainKey())
        {
            GetQualityCrashGuardValues(out int tried, out int before);
            KorvexLog.Warn(LogChannel, "InitializeQualitySettingsForDeviceAndUserPreference detected crash guard active with new quality:{0} old quality:{1}, defaulting to low quality", tried, before);
            settings = DefaultZPQualitySettings.GetMatchingOrClosestDefaultQualitySettingsByLevel(before < 0 || before == tried ? SafeLevel : before);
            RemoveQualityCrashGuard();
        }
        else settings = inHasDesiredQualityLevel ? DefaultZPQualitySettings.GetMatchingOrClosestDefaultQualitySettingsByLevel(inDesiredQualityLevel)
            : DefaultZPQualitySettings.GetDefaultQualitySettingsForDevice();
        ApplyQualitySettings(settings);
    }

    public static bool ApplyQualitySettingsLevel(int level) => ApplyQualitySettings(DefaultZPQualitySettings.GetMatchingOrClosestDefaultQualitySettingsByLevel(level));

    /// <summary>False for no settings, and for a listener that wants to apply others meanwhile.</summary>
    public static bool ApplyQualitySettings(ZPQualitySettings? settings)
    {
        var state = _state.Value;
        if (settings is null)
        {
            KorvexLog.Warn(LogChannel, "ApplyQualitySettings was called with a null ZPQualitySettings object");
            return false;
        }
        if (state.IsApplying)
        {
            KorvexLog.Warn(LogChannel, "ApplyQualitySettings reentrant call detected, this is not supported, bailing out!!!");
            return false;
        }
        state.IsApplying = true;
        var old = state.Current;
        SetQualityCrashGuard(settings.QualitySettingLevel, old.QualitySettingLevel);
        try
        {
            state.Current = settings.Copy();
            state.Current.CoinsToMeterPct = Math.Clamp(settings.CoinsToMeterPct, 0, 1);
            // Each level above the lowest adds to the drawing; the two lowest differ only in what there is to draw.
            Surroundings.Current.Quality = (Quality)Math.Clamp(settings.QualitySettingLevel - 1, (int)Quality.Low, (int)Quality.Full);
            state.Applied?.Invoke(old, state.Current.Copy());
        }
        finally
        {
            // Whoever fails to follow the change has not ended the game.
            RemoveQualityCrashGuard();
            state.IsApplying = false;
        }
        return true;
    }

    // The note of a change that has not been survived yet

    public static bool HasQualityCrashGuardMainKey() => Store.Has(NewLevelKey);

    public static void GetQualityCrashGuardValues(out int outNewQualLevel, out int outOldQualLevel) =>
        (outNewQualLevel, outOldQualLevel) = (Store.Int(NewLevelKey, -1), Store.Int(OldLevelKey, -1));

    public static void SetQualityCrashGuard(int inNewQualityLevel, int inOldQualityLevel)
    {
        Store.Set(NewLevelKey, inNewQualityLevel);
        Store.Set(OldLevelKey, inOldQualityLevel);
        Store.Save();
    }

    public static void RemoveQualityCrashGuard()
    {
        Store.Delete(NewLevelKey);
        Store.Delete(OldLevelKey);
        Store.Save();
    }
}
