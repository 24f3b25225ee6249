using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Decides when hints after a run come; each is shown once.</summary>
public static class Nags
{
    /// <summary>With this feature a hint comes even if the player has already found the place.</summary>
    const string PostGameCleanUpFeature = "PostGameCleanUp";
    const int RunsForStores = 4,
        RunsForMap = 5;

    static bool ComesAnyway => FeatureManager.IsFeatureEnabled(PostGameCleanUpFeature);

    static int Count(GameProfile profile, Type type) => profile.GetUserData().GameStatsMgr.GetCumulativeStat(type);

    extension(GameProfile profile)
    {
        public bool CanShowArtifactStoreNag =>
            (ComesAnyway || !profile.ProfileData.HasSeenArtifactStore)
            && !profile.ProfileData.HasSeenNagForArtifactStore
            && Count(profile, Type.TotalRuns) >= RunsForStores
            && profile.GetUserData().GetBadgeCountForArtifacts() != 0;

        public bool CanShowPowerupStoreNag =>
            (ComesAnyway || !profile.ProfileData.HasSeenPowerupStore)
            && !profile.ProfileData.HasSeenNagForPowerupStore
            && Count(profile, Type.TotalRuns) >= RunsForStores
            && profile.GetUserData().SpecialCurrencyCount != 0;

        /// <summary>The player's new rank has brought a power.</summary>
        public bool CanShowNewPowerupNag =>
            !(ComesAnyway && profile.ProfileData.HasSeenNagToSwitchPower)
            && PowerStore.Powers.Exists(p => p.Unlock == UnlockType.Level && p.UnlockValue == profile.GetUserData().GetCurrentRank());

        public bool CanShowMapTip =>
            (ComesAnyway || !profile.ProfileData.HasSeenMapScreen)
            && !profile.ProfileData.HasSeenTipForMapScreen
            && Count(profile, Type.LifetimePlayerV119) >= RunsForMap;
    }
}
