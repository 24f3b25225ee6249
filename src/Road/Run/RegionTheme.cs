namespace Zephyrine;

/// <summary>Dresses the display for a region before the region's track is loaded. The default theme stands in for one that fails.</summary>
sealed class RegionTheme(ZPGameRunner game, Action ready)
{
    public void Load(RegionSaveData region)
    {
        // A second request replaces the first.
        Rest();
        HudThemeManager.SubscribeToAllLoadingEvents(OnHUDLoadCompleted, OnHUDLoadFailed, null);
        HudThemeManager.LoadHUDForRegion(region);
    }

    void Rest() => HudThemeManager.UnsubscribeFromAllLoadingEvents(OnHUDLoadCompleted, OnHUDLoadFailed, null);

    void OnHUDLoadCompleted(SceneObject inHUDPrefab, int inHUDId)
    {
        Rest();
        game.HUDController?.SetUpHUDThemeFromPrefab(inHUDPrefab);
        ready();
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
