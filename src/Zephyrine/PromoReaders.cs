namespace Zephyrine;

/// <summary>
/// The parts of the game that read configuration lines. Records that none of them asks for are kept all the same, see
/// <see cref="ConfigData.Latest{T}"/>.
/// </summary>
public static class PromoReaders
{
    /// <summary>Before a text is read, in this order: old lists are emptied and lines asked for.</summary>
    static readonly Action<PromoFile>[] _before =
    [
        ABTests.InitializeConfig,
        ZPEventNames.InitializeConfig,
        DeviceConfigManager.InitializeConfig,
        file => ZPWorldInfo.RegionMgr.InitializeConfig(file),
        FeatureManager.InitializeConfig,
        KorvexWebTextureManager.InitializeConfig,
        CoinSetCatalogue.InitializeConfig,
        ChestManager.InitializeConfig,
        HudThemeManager.InitializeConfig,
        ZPKorvexStoreManager.InitializeConfig,
        CharacterManager.InitializeConfig,
        AttachmentManager.InitializeConfig,
        PetManager.InitializeConfig,
        CollectablesManager.InitializeConfig,
        file => ZPAlertManager.Current.InitializeConfig(file),
        RegionChallengeDownloadManager.InitializeConfig,
    ];

    /// <summary>After a whole text has been read, in this order: what several lines say together.</summary>
    static readonly Action[] _after =
    [
        () => FeatureManager.FeatureStatesFullyLoaded = true,
        DeviceConfigManager.LoadConfigFile,
        () => ZPWorldInfo.RegionMgr.InitializeRegionDealData(),
        () => ZPWorldInfo.RegionMgr.AddMissingRegionsToDisplayOrder(),
        () => CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides(),
        // Sells characters, and sets their prices.
        () => ZPKorvexStoreManager.Instance.FinishConfig(),
        () => AttachmentManager.SharedInstance.Rebuild(),
        () => PetManager.SharedInstance.Rebuild(),
        CollectablesManager.ProcessCollectableOverrides,
        () => GameProfile.GetActiveUserData().FetchUnlockedPets(),
        () => TrackSystem.Instance?.RefreshRegions(),
        () => CoinSetCatalogue.Shared.Initialize(),
        FTUEManager.VerifyUserCohort,
        () => RegionChallengeDownloadManager.Instance.ProcessPromoRegionChallengeConfigs(),
        () => ZPPersistentData.Instance.SetPendingSerialize(),
    ];

    public static void Register(PromoFile file)
    {
        foreach (var reader in _before)
            Safely(() => reader(file));
    }

    public static void Finish()
    {
        foreach (var step in _after)
            Safely(step);
    }

    /// <summary>A fault in one part of the game must not keep the others from starting.</summary>
    static void Safely(Action step)
    {
        try
        {
            step();
        }
        catch (Exception fault)
        {
            KorvexLog.Error(PromoFile.LogChannel, "A reader of the configuration failed, the others go on: {0}", fault);
        }
    }
}
