namespace Zephyrine;

/// <summary>Knows the themes of the display, chooses the one of a region and keeps a single one loaded.</summary>
public static class HudThemeManager
{
    const string LogChannel = "HudManager";

    /// <summary>Shown as soon as a theme is asked for.</summary>
    const float FirstProgress = 0.1f;

    /// <summary>Told the theme's template and its number.</summary>
    public delegate void LoadingComplete(SceneObject inHUDPrefab, int inHUDId);
    public delegate void LoadingFail(int inHUDId);
    public delegate void LoadingProgressChange(int inHUDId, float inProgress);

    sealed class State
    {
        public readonly List<HUDBundleInfo> Themes = [];
        public readonly Dictionary<int, int> OfRegions = [];
        public int OfAllRegions = UGUIHUDTheme.InvalidID;
        public HUDBundleInfo? Loaded,
            Loading;
        public SceneObject? Template;
        public float Progress;
        public LoadingComplete? Completed;
        public LoadingFail? Failed;
        public LoadingProgressChange? Progressed;
    }

    static readonly PerGame<State> _state = new(() => new());

    public static void SubscribeToAllLoadingEvents(LoadingComplete? completed, LoadingFail? failed, LoadingProgressChange? progress)
    {
        var state = _state.Value;
        state.Completed += completed;
        state.Failed += failed;
        state.Progressed += progress;
    }

    public static void UnsubscribeFromAllLoadingEvents(LoadingComplete? completed, LoadingFail? failed, LoadingProgressChange? progress)
    {
        var state = _state.Value;
        state.Completed -= completed;
        state.Failed -= failed;
        state.Progressed -= progress;
    }

    // The configuration

    /// <summary>A configuration text is about to be read. What earlier ones said stays.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.HudTheme, static id => GetBundleInfoForHUDId(id, false));
        file.AddPromoLineHandler<HUDBundleConfigData>(static line => ProcessHUDBundles(line.BundleInfo));
        file.AddPromoLineHandler<HUDOverrideConfigData>(ProcessHUDOverride);
        file.AddPromoLineHandler<HUDRegionOverrideConfigData>(ProcessHUDRegionOverride);
    }

    public static bool ProcessHUDBundles(HUDBundleInfo theme)
    {
        var themes = _state.Value.Themes;
        int at = themes.FindIndex(t => t.HUDId == theme.HUDId);
        if (at < 0)
            themes.Add(theme);
        else
            themes[at] = theme;
        return true;
    }

    public static bool ProcessHUDOverride(HUDOverrideConfigData line)
    {
        var state = _state.Value;
        KorvexLog.WarnIf(
            state.OfAllRegions != UGUIHUDTheme.InvalidID,
            LogChannel,
            "HUD override already set! Current: {0} New: {1}",
            state.OfAllRegions,
            line.HUDId
        );
        state.OfAllRegions = line.HUDId;
        return true;
    }

    /// <summary>The first line of a region counts.</summary>
    public static bool ProcessHUDRegionOverride(HUDRegionOverrideConfigData line)
    {
        _state.Value.OfRegions.TryAdd(line.RegionId, line.HUDId);
        return true;
    }

    /// <param name="inIgnoreGlobalOverride">Whether this very theme is meant, even if one was named for all regions.</param>
    public static HUDBundleInfo? GetBundleInfoForHUDId(int inHUDId, bool inIgnoreGlobalOverride)
    {
        var state = _state.Value;
        int wanted = inIgnoreGlobalOverride || state.OfAllRegions == UGUIHUDTheme.InvalidID ? inHUDId : state.OfAllRegions;
        return state.Themes.Find(t => t.HUDId == wanted);
    }

    /// <param name="inBundleName">With or without its folder and ending.</param>
    public static HUDBundleInfo? GetBundleInfoForBundleName(string inBundleName) =>
        _state.Value.Themes.Find(t => t.BundleName == Path.GetFileNameWithoutExtension(inBundleName));

    // Loading

    /// <summary>Brings the theme of a region. The answer may come within this call.</summary>
    public static void LoadHUDForRegion(RegionSaveData region)
    {
        int id = ZPWorldInfo.RegionMgr.GetRegionBundleInfoByID(region.RegionID) is { } info
            ? _state.Value.OfRegions.GetValueOrDefault(region.RegionID, info.HUDId)
            : UGUIHUDTheme.DefaultID;
        UnloadLoadingHUDBundleAndLoadNewOne(Math.Max(id, UGUIHUDTheme.DefaultID), false);
    }

    /// <summary>Makes a theme the loaded one; an unknown one is replaced by the default theme.</summary>
    public static void UnloadLoadingHUDBundleAndLoadNewOne(int inHUDId, bool inIgnoreHudGlobalOverride)
    {
        var state = _state.Value;
        var wanted = GetBundleInfoForHUDId(inHUDId, inIgnoreHudGlobalOverride);
        if (wanted is null)
        {
            KorvexLog.Warn(LogChannel, "GetBundleInfoForHudId({0}) returned null, falling back to default hud", inHUDId);
            wanted = GetBundleInfoForHUDId(UGUIHUDTheme.DefaultID, true);
        }
        if (wanted is null)
        {
            KorvexAssert.Resource("Default bundle was null! This cannot happen!", KorvexAssert.Type.Always);
            ErrorHandler.FatalError(ErrorHandler.BundleHUDDefaultBundleInfoDoesNotExist);
            return;
        }
        if (state.Loaded?.HUDId == wanted.HUDId && state.Template.IsAlive())
        {
            state.Progressed?.Invoke(wanted.HUDId, 1);
            state.Completed?.Invoke(state.Template, wanted.HUDId);
            return;
        }
        if (state.Loading?.HUDId == wanted.HUDId)
        {
            state.Progressed?.Invoke(wanted.HUDId, state.Progress);
            return;
        }
        foreach (var old in new[] { state.Loaded, state.Loading })
            if (old is not null)
                KorvexAssetBundleManager.UnloadAssetBundle(old.FileName, unloadAllObjects: true);
        (state.Loaded, state.Template, state.Loading, state.Progress) = (null, null, wanted, FirstProgress);
        KorvexAssetBundleManager.LoadAssetBundle(
            wanted,
            _ => HUD_AssetBundleLoadCompleted(wanted),
            (_, error, url, _) => HUD_AssetBundleLoadFailed(wanted, error, url),
            (_, progress) => HUD_AssetBundleLoadProgress(wanted, progress)
        );
    }

    // Answers for a theme that nobody waits for any more change nothing.

    static void HUD_AssetBundleLoadProgress(HUDBundleInfo theme, float progress)
    {
        var state = _state.Value;
        if (state.Loading != theme)
            return;
        state.Progress = progress;
        state.Progressed?.Invoke(theme.HUDId, progress);
    }

    static void HUD_AssetBundleLoadCompleted(HUDBundleInfo theme)
    {
        string name = theme.FileName;
        ProcessLoadedHUDDataMainAsset(
            theme,
            KorvexAssetBundleManager.GetAssetBundleMainAsset(name) as SceneObject
                ?? KorvexAssetBundleManager
                    .GetAssetBundleObjects(name)
                    ?.OfType<SceneObject>()
                    .FirstOrDefault(static o => o.Get<UGUIHUDTheme>() is not null)
        );
    }

    /// <summary>Takes the template that a theme's bundle holds, if it is one.</summary>
    public static void ProcessLoadedHUDDataMainAsset(HUDBundleInfo theme, SceneObject? template)
    {
        var state = _state.Value;
        if (state.Loading != theme)
            return;
        KorvexAssert.Resource(template is not null, "Failed to get main asset for HUD bundle loading!!!!!", KorvexAssert.Type.Always);
        KorvexAssert.Resource(
            template is null || template.Get<UGUIHUDTheme>() is not null,
            $"Failed to find UIHUDTheme component on main asset:{template?.Name}",
            KorvexAssert.Type.Always
        );
        if (template?.Get<UGUIHUDTheme>() is null)
        {
            KorvexAssetBundleManager.UnloadAssetBundle(theme.FileName, unloadAllObjects: true);
            OnHUDLoadFailed(theme);
            return;
        }
        (state.Loaded, state.Template, state.Loading) = (theme, template, null);
        state.Completed?.Invoke(template, theme.HUDId);
    }

    static void HUD_AssetBundleLoadFailed(HUDBundleInfo theme, string error, string? url)
    {
        KorvexLog.Warn(
            LogChannel,
            "Bundle Load FAILED: {0} HUDId:{1} failWasUnloadOnLoadComplete:{2} - Error:({3}){4}",
            theme.BundleName,
            theme.HUDId,
            error == BundleErrors.Unloaded,
            error,
            string.IsNullOrEmpty(url) ? "" : " URL: " + url
        );
        if (_state.Value.Loading == theme)
            OnHUDLoadFailed(theme);
    }

    static void OnHUDLoadFailed(HUDBundleInfo theme)
    {
        _state.Value.Loading = null;
        KorvexLog.Error(LogChannel, "Failed to load hud bundle for hud id:({0})", theme.HUDId);
        _state.Value.Failed?.Invoke(theme.HUDId);
    }
}
