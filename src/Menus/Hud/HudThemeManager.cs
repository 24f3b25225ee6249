/*
 * Configuration lines fill a table of themes, and a request picks one of them, loads its asset
 * bundle and tells the subscribers how it goes. The theme asked for stands in Loading until its
 * bundle answers; an answer counts only while its theme is still there. Once the bundle has
 * yielded a template with a UGUIHUDTheme, Loaded and Template are set together and Completed is
 * told. InitializeConfig has to run before the text is read, and subscribers have to be registered
 * before they ask, since a loaded theme is answered within the call.
 */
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
        /// <summary>
        /// One entry for each HUDId, as ProcessHUDBundles replaces an entry whose number comes
        /// again.
        /// </summary>
        public readonly List<HUDBundleInfo> Themes = [];
        /// <summary>
        /// From region to theme number; an entry here goes before the number in the region's own
        /// bundle info.
        /// </summary>
        public readonly Dictionary<int, int> OfRegions = [];
        /// <summary>
        /// InvalidID means that no theme was named for all regions.
        /// </summary>
        public int OfAllRegions = UGUIHUDTheme.InvalidID;
        /// <summary>
        /// At most one of the two is set: a new load clears Loaded, and its end, good or bad,
        /// clears Loading.
        /// </summary>
        public HUDBundleInfo? Loaded,
            Loading;
        public SceneObject? Template;
        public float Progress;
        public LoadingComplete? Completed;
        public LoadingFail? Failed;
        public LoadingProgressChange? Progressed;
    }

    static readonly PerGame<State> _state = new(() => new());
    static State Now => _state.Value;

    /// <summary>
    /// A null handler is allowed and adds nothing, so a caller may listen to just some of the
    /// events.
    /// </summary>
    public static void SubscribeToAllLoadingEvents(LoadingComplete? completed, LoadingFail? failed, LoadingProgressChange? progress)
    {
        Now.Completed += completed;
        Now.Failed += failed;
        Now.Progressed += progress;
    }

    public static void UnsubscribeFromAllLoadingEvents(LoadingComplete? completed, LoadingFail? failed, LoadingProgressChange? progress)
    {
        Now.Completed -= completed;
        Now.Failed -= failed;
        Now.Progressed -= progress;
    }

    // The configuration

    /// <summary>A configuration text is about to be read. What earlier ones said stays.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        // The catalogue is asked with the override for all regions in force, so it finds the same
        // bundle as LoadHUDForRegion would for that number.
        ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.HudTheme, static id => GetBundleInfoForHUDId(id, false));
        file.AddPromoLineHandler<HUDBundleConfigData>(static line => ProcessHUDBundles(line.BundleInfo));
        file.AddPromoLineHandler<HUDOverrideConfigData>(ProcessHUDOverride);
        file.AddPromoLineHandler<HUDRegionOverrideConfigData>(ProcessHUDRegionOverride);
    }

    public static bool ProcessHUDBundles(HUDBundleInfo theme)
    {
        int at = Now.Themes.FindIndex(t => t.HUDId == theme.HUDId);
        if (at < 0)
            Now.Themes.Add(theme);
        else
            Now.Themes[at] = theme;
        return true;
    }

    /// <summary>
    /// The last line counts here, unlike with regions: a second one is warned about and still
    /// taken.
    /// </summary>
    public static bool ProcessHUDOverride(HUDOverrideConfigData line)
    {
        KorvexLog.WarnIf(
            Now.OfAllRegions != UGUIHUDTheme.InvalidID,
            LogChannel,
            "HUD override already set! Current: {0} New: {1}",
            Now.OfAllRegions,
            line.HUDId
        );
        Now.OfAllRegions = line.HUDId;
        return true;
    }

    /// <summary>The first line of a region counts.</summary>
    public static bool ProcessHUDRegionOverride(HUDRegionOverrideConfigData line)
    {
        Now.OfRegions.TryAdd(line.RegionId, line.HUDId);
        return true;
    }

    /// <param name="inIgnoreGlobalOverride">Whether this very theme is meant, even if one was named for all regions.</param>
    public static HUDBundleInfo? GetBundleInfoForHUDId(int inHUDId, bool inIgnoreGlobalOverride)
    {
        // With 7 named for all regions, a request for 3 gives 7, or 3 if the override is ignored;
        // with none named it gives 3.
        int wanted = inIgnoreGlobalOverride || Now.OfAllRegions == UGUIHUDTheme.InvalidID ? inHUDId : Now.OfAllRegions;
        return Now.Themes.Find(t => t.HUDId == wanted);
    }

    /// <param name="inBundleName">With or without its folder and ending.</param>
    public static HUDBundleInfo? GetBundleInfoForBundleName(string inBundleName) =>
        Now.Themes.Find(t => t.BundleName == Path.GetFileNameWithoutExtension(inBundleName));

    // Loading

    /// <summary>Brings the theme of a region. The answer may come within this call.</summary>
    public static void LoadHUDForRegion(RegionSaveData region)
    {
        // A known region takes its override, else its own number; an unknown one takes the
        // default. Numbers below DefaultID are then raised to it.
        int id = ZPWorldInfo.RegionMgr.GetRegionBundleInfoByID(region.RegionID) is { } info
            ? Now.OfRegions.GetValueOrDefault(region.RegionID, info.HUDId)
            : UGUIHUDTheme.DefaultID;
        UnloadLoadingHUDBundleAndLoadNewOne(Math.Max(id, UGUIHUDTheme.DefaultID), false);
    }

    /// <summary>Makes a theme the loaded one; an unknown one is replaced by the default theme.</summary>
    public static void UnloadLoadingHUDBundleAndLoadNewOne(int inHUDId, bool inIgnoreHudGlobalOverride)
    {
        var wanted = GetBundleInfoForHUDId(inHUDId, inIgnoreHudGlobalOverride);
        if (wanted is null)
        {
            KorvexLog.Warn(LogChannel, "GetBundleInfoForHudId({0}) returned null, falling back to default hud", inHUDId);
            // The override is ignored here, or one that names an unknown theme would be looked up
            // again and the default never found.
            wanted = GetBundleInfoForHUDId(UGUIHUDTheme.DefaultID, true);
        }
        if (wanted is null)
        {
            KorvexAssert.Resource("Default bundle was null! This cannot happen!", KorvexAssert.Type.Always);
            ErrorHandler.FatalError(ErrorHandler.BundleHUDDefaultBundleInfoDoesNotExist);
            return;
        }
        // A template that has been destroyed meanwhile doesn't count as loaded; the request then
        // goes on and loads the bundle anew.
        if (Now.Loaded?.HUDId == wanted.HUDId && Now.Template.IsAlive())
        {
            Now.Progressed?.Invoke(wanted.HUDId, 1);
            Now.Completed?.Invoke(Now.Template, wanted.HUDId);
            return;
        }
        // The load under way serves this request too: it hears the progress so far now, and
        // Completed or Failed when the load ends.
        if (Now.Loading?.HUDId == wanted.HUDId)
        {
            Now.Progressed?.Invoke(wanted.HUDId, Now.Progress);
            return;
        }
        foreach (var old in new[] { Now.Loaded, Now.Loading })
            if (old is not null)
                KorvexAssetBundleManager.UnloadAssetBundle(old.FileName, unloadAllObjects: true);
        (Now.Loaded, Now.Template, Now.Loading, Now.Progress) = (null, null, wanted, FirstProgress);
        // Loading is set before this call because an answer that came within it would otherwise be
        // taken for an outdated one and dropped. Each callback holds on to its own theme for that
        // comparison.
        KorvexAssetBundleManager.LoadAssetBundle(
            wanted,
            _ => HUD_AssetBundleLoadCompleted(wanted),
            (_, error, url, _) => HUD_AssetBundleLoadFailed(wanted, error, url),
            (_, progress) => HUD_AssetBundleLoadProgress(wanted, progress),
            content: IsTheme
        );
    }

    static bool IsTheme(Thing thing) => thing is SceneObject template && template.Get<UGUIHUDTheme>() is not null;

    // Answers for a theme that nobody waits for any more change nothing.

    static void HUD_AssetBundleLoadProgress(HUDBundleInfo theme, float progress)
    {
        if (Now.Loading != theme)
            return;
        Now.Progress = progress;
        Now.Progressed?.Invoke(theme.HUDId, progress);
    }

    static void HUD_AssetBundleLoadCompleted(HUDBundleInfo theme)
    {
        string name = theme.FileName;
        // The first object with a theme component is preferred; failing that, the main asset is
        // tried, and one that is no SceneObject becomes null and ends as a failed load.
        var own = KorvexAssetBundleManager.GetAssetBundleObjects(name)?.FirstOrDefault(IsTheme);
        ProcessLoadedHUDDataMainAsset(theme, (own ?? KorvexAssetBundleManager.GetAssetBundleMainAsset(name)) as SceneObject);
    }

    /// <summary>Takes the template that a theme's bundle holds, if it is one.</summary>
    public static void ProcessLoadedHUDDataMainAsset(HUDBundleInfo theme, SceneObject? template)
    {
        if (Now.Loading != theme)
            return;
        // True both for a missing template and for one without the component; the bundle is then
        // given back before the failure is told.
        if (template?.Get<UGUIHUDTheme>() is null)
        {
            string fault = template is null
                ? "Failed to get main asset for HUD bundle loading!!!!!"
                : $"Failed to find UIHUDTheme component on main asset:{template.Name}";
            KorvexAssert.Resource(fault, KorvexAssert.Type.Always);
            KorvexAssetBundleManager.UnloadAssetBundle(theme.FileName, unloadAllObjects: true);
            OnHUDLoadFailed(theme);
            return;
        }
        (Now.Loaded, Now.Template, Now.Loading) = (theme, template, null);
        // Told last, so that a handler asking for this theme again finds it loaded.
        Now.Completed?.Invoke(template, theme.HUDId);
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
        // Every failure is logged, but subscribers hear only of the theme still awaited, not of
        // one that another request has replaced.
        if (Now.Loading == theme)
            OnHUDLoadFailed(theme);
    }

    static void OnHUDLoadFailed(HUDBundleInfo theme)
    {
        // Cleared before Failed is told: a handler that asks for the same theme again would
        // otherwise be treated as waiting for a load still under way.
        Now.Loading = null;
        KorvexLog.Error(LogChannel, "Failed to load hud bundle for hud id:({0})", theme.HUDId);
        Now.Failed?.Invoke(theme.HUDId);
    }
}
