namespace Zephyrine;

/// <summary>
/// Holds the quality in force. Until the first picture with a new one is done, a note in the settings tells a later start that
/// this one died of it.
/// </summary>
public static class ZPQualitySettingsManager
{
    const string LogChannel = "ZPQualitySettingsManager";
    const string NewLevelKey = "QualityLevel",
        OldLevelKey = "QualityLevelOld";
    const int SafeLevel = 1;

    /// <summary>Single values that the player has set himself, beside his level.</summary>
    const string OwnValuesKey = "QualityValues";

    sealed class State
    {
        public ZPQualitySettings Current = new();
        public bool IsApplying;

        /// <summary>The note that lies in the settings was written by this game.</summary>
        public bool IsGuarded;
        public Action<ZPQualitySettings, ZPQualitySettings>? Applied;
    }

    static readonly PerGame<State> _state = new(() => new());
    static ZPQualitySettings Current => _state.Value.Current;
    static Settings Store => World.Current.Settings;

    public static int CurrentQualitySettingsLevel => Current.QualitySettingLevel;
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

    /// <summary>The game before this one ended while a new quality took hold.</summary>
    public static bool HasEndedGame => !_state.Value.IsGuarded && HasQualityCrashGuardMainKey();

    /// <summary>Begins with the player's level, or the machine's; after a crash with the level before it.</summary>
    public static void InitializeQualitySettingsForDeviceOrUserPreference(bool inHasDesiredQualityLevel, int inDesiredQualityLevel)
    {
        ZPQualitySettings settings;
        if (HasEndedGame)
        {
            GetQualityCrashGuardValues(out int tried, out int before);
            KorvexLog.Warn(
                LogChannel,
                "InitializeQualitySettingsForDeviceAndUserPreference detected crash guard active with new quality:{0} old quality:{1}, defaulting to low quality",
                tried,
                before
            );
            settings = DefaultZPQualitySettings.GetMatchingOrClosestDefaultQualitySettingsByLevel(
                before < 0 || before == tried ? SafeLevel : before
            );
            RemoveQualityCrashGuard();
            KeepOwn(null);
        }
        else
            settings = !inHasDesiredQualityLevel
                ? DefaultZPQualitySettings.GetDefaultQualitySettingsForDevice()
                : ReadOwn(inDesiredQualityLevel)
                    ?? DefaultZPQualitySettings.GetMatchingOrClosestDefaultQualitySettingsByLevel(inDesiredQualityLevel);
        ApplyQualitySettings(settings);
    }

    /// <summary>Keeps values that the player has chosen one by one, until he chooses another level.</summary>
    public static void KeepOwn(ZPQualitySettings? settings)
    {
        if (settings is null)
            Store.Delete(OwnValuesKey);
        else
            Store.Set(OwnValuesKey, settings.ToJSONString());
    }

    static ZPQualitySettings? ReadOwn(int level)
    {
        ZPQualitySettings own = new();
        return Store.Text(OwnValuesKey) is { Length: > 0 } text && own.FromJSONString(text) && own.QualitySettingLevel == level
            ? own
            : null;
    }

    public static bool ApplyQualitySettingsLevel(int level) =>
        ApplyQualitySettings(DefaultZPQualitySettings.GetMatchingOrClosestDefaultQualitySettingsByLevel(level));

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
            SetDrawing(state.Current);
            state.Applied?.Invoke(old, state.Current.Copy());
        }
        finally
        {
            // Whoever fails to follow the change has not ended the game.
            if (Surroundings.Current.Pictures == 0)
                RemoveQualityCrashGuard();
            else
                WaitForPicture();
            state.IsApplying = false;
        }
        return true;
    }

    /// <summary>The world has no painted surfaces: what is said of pictures holds for the one that shadows are read from.</summary>
    static void SetDrawing(ZPQualitySettings settings)
    {
        var drawing = Surroundings.Current;
        // Each level above the lowest adds to the drawing; the two lowest differ only in what there is to draw.
        int level = Math.Clamp(settings.QualitySettingLevel - 1, (int)Quality.Low, (int)Quality.Full);
        drawing.LightsPoints = settings.PixelLightCount > 0;
        drawing.Quality = (Quality)(drawing.LightsPoints ? Math.Max(level, (int)Quality.Medium) : level);
        drawing.ShadowsHalved = (int)settings.MasterTextureQuality;
        bool isSoft =
            settings.TextureFilterMode == ZPQualitySettings.TextureFilter.Trilinear
            || settings.AnisotropicSetting != ZPQualitySettings.Anisotropic.Disable;
        drawing.ShadowEdge =
            settings.TextureFilterMode == ZPQualitySettings.TextureFilter.Point ? ShadowEdge.Hard
            : isSoft ? ShadowEdge.Soft
            : ShadowEdge.Smooth;
        drawing.DetailBias = Math.Max(settings.LodBias, 0.1f);
    }

    /// <summary>A quality shows what it does to the machine when it is drawn. The second picture begins when the first is done.</summary>
    static void WaitForPicture()
    {
        var drawing = Surroundings.Current;
        int last = drawing.Pictures + 2;
        var keeper = GameProfile.SharedInstance;
        keeper.StopSteps(nameof(WaitForPicture));
        keeper.Run(Steps(), nameof(WaitForPicture));

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Until(() => drawing.Pictures >= last);
            RemoveQualityCrashGuard();
        }
    }

    // The note of a change that has not been survived yet

    public static bool HasQualityCrashGuardMainKey() => Store.Has(NewLevelKey);

    public static void GetQualityCrashGuardValues(out int outNewQualLevel, out int outOldQualLevel) =>
        (outNewQualLevel, outOldQualLevel) = (Store.Int(NewLevelKey, -1), Store.Int(OldLevelKey, -1));

    public static void SetQualityCrashGuard(int inNewQualityLevel, int inOldQualityLevel)
    {
        _state.Value.IsGuarded = true;
        Store.Set(NewLevelKey, inNewQualityLevel);
        Store.Set(OldLevelKey, inOldQualityLevel);
        Store.Save();
    }

    public static void RemoveQualityCrashGuard()
    {
        if (!HasQualityCrashGuardMainKey())
            return;
        Store.Delete(NewLevelKey);
        Store.Delete(OldLevelKey);
        Store.Save();
    }
}
