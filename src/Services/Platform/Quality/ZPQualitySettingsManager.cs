namespace Zephyrine;

/// <summary>
/// Applies the quality. Until the first frame with a new one is drawn, a crash guard in the settings tells the next start that it has ended
/// the game.
/// </summary>
public static class ZPQualitySettingsManager
{
    const string LogChannel = "ZPQualitySettingsManager";
    const string NewLevelKey = "QualityLevel",
        OldLevelKey = "QualityLevelOld";
    const int SafeLevel = 1;

    /// <summary>The key for single values that the player has set beside his level.</summary>
    const string OwnValuesKey = "QualityValues";

    sealed class State
    {
        public ZPQualitySettings Current = new();
        public bool IsApplying;

        /// <summary>Whether the crash guard in the settings was written by this start of the game.</summary>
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

    /// <summary>Gives the old and the new settings.</summary>
    public static event Action<ZPQualitySettings, ZPQualitySettings> EventAppliedNewQualitySettings
    {
        add => _state.Value.Applied += value;
        remove => _state.Value.Applied -= value;
    }

    public static ZPQualitySettings GetCopyOfCurrentQualitySettings() => Current.Copy();

    /// <summary>Whether the last start of the game ended while it applied a new quality.</summary>
    public static bool HasEndedGame => !_state.Value.IsGuarded && HasQualityCrashGuardMainKey();

    /// <summary>Begins with the player's level, or the one for this machine; after a crash with the level before that.</summary>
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

    /// <summary>Saves single values that the player has chosen, until he chooses a level again.</summary>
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

    /// <summary>Applies settings. False when there are none, or when a listener of this change tries to make another.</summary>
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
            // Reached also when a listener fails, which is no crash: remove the guard, at once if nothing is drawn yet.
            if (Surroundings.Current.Pictures == 0)
                RemoveQualityCrashGuard();
            else
                WaitForPicture();
            state.IsApplying = false;
        }
        return true;
    }

    /// <summary>The game paints no textures on surfaces, so settings for textures apply to the shadow map.</summary>
    static void SetDrawing(ZPQualitySettings settings)
    {
        var drawing = Surroundings.Current;
        // Each level above the lowest improves the drawing; the two lowest differ only in how much there is to draw.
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

    /// <summary>
    /// Removes the crash guard when a frame with the new quality is complete, which the beginning of the second one shows.
    /// </summary>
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
