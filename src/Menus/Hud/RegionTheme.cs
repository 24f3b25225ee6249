namespace Zephyrine;

/// <summary>Dresses the display for a region before the region's track is loaded. The default theme stands in for one that fails.</summary>
sealed class RegionTheme(UGUIHUDController display)
{
    Action? _ready;

    public void Load(RegionSaveData region, Action ready)
    {
        // A second request replaces the first.
        Rest();
        _ready = ready;
        HudThemeManager.SubscribeToAllLoadingEvents(OnHUDLoadCompleted, OnHUDLoadFailed, null);
        HudThemeManager.LoadHUDForRegion(region);
    }

    void Rest() => HudThemeManager.UnsubscribeFromAllLoadingEvents(OnHUDLoadCompleted, OnHUDLoadFailed, null);

    void OnHUDLoadCompleted(SceneObject inHUDPrefab, int inHUDId)
    {
        Rest();
        display.SetUpHUDThemeFromPrefab(inHUDPrefab);
        _ready?.Invoke();
    }

    void OnHUDLoadFailed(int inHUDId)
    {
        if (inHUDId != UGUIHUDTheme.DefaultID)
        {
            HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(UGUIHUDTheme.DefaultID, true);
            return;
        }
        KorvexAssert.Resource("Failed to load Default HUD! This cannot happen!", KorvexAssert.Type.Always);
        ErrorHandler.FatalError(ErrorHandler.BundleHUDDefaultFailedToLoad, " HUDID " + inHUDId);
    }
}
