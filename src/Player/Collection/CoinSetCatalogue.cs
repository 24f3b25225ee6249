namespace Zephyrine;

/// <summary>The coin sets that the configuration names, and those that players may choose from.</summary>
public sealed class CoinSetCatalogue
{
    public const int INVALID_COIN_SET_ID = -1,
        DEFAULT_SHIPPED_COIN_SET_ID = 0;
    const string LogChannel = "CoinSetManager";

    static readonly PerGame<CoinSetCatalogue> _shared = new(() => new());

    readonly List<CoinSetBundleInfo> _sets = [];
    readonly List<int> _onScreen = [DEFAULT_SHIPPED_COIN_SET_ID];
    int _featuredSetID;

    public static CoinSetCatalogue Shared => _shared.Value;

    CoinSetCatalogue() => ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.CoinSet, GetBundleInfoForCoinSetId);

    public CoinSetBundleInfo? GetBundleInfoForCoinSetId(int id) => _sets.Find(s => s.CoinSetId == id);

    // The configuration

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        var catalogue = Shared;
        catalogue._featuredSetID = DEFAULT_SHIPPED_COIN_SET_ID;
        catalogue._onScreen.Clear();
        catalogue._onScreen.Add(DEFAULT_SHIPPED_COIN_SET_ID);
        file.AddPromoLineHandler<CoinSetBundleConfigData>(line => catalogue.AddOrReplaceBundleInfo(line.BundleInfo));
        file.AddPromoLineHandler<FeaturedCoinSetConfigData>(catalogue.ProcessFeaturedCoinSet);
        file.AddPromoLineHandler<CoinSetsDisplayOrderConfigData>(catalogue.ProcessDisplayOrder);
    }

    public bool AddOrReplaceBundleInfo(CoinSetBundleInfo info)
    {
        int at = _sets.FindIndex(s => s.CoinSetId == info.CoinSetId);
        if (at < 0)
            _sets.Add(info);
        else
            _sets[at] = info;
        ContentUpdater.SharedInstance.AddGuid(ContentUpdater.GetBundleGuidFromTypeId(ContentUpdater.BundleType.CoinSet, info.CoinSetId));
        return true;
    }

    bool ProcessFeaturedCoinSet(FeaturedCoinSetConfigData line)
    {
        if (!line.IsInRange)
            return true;
        KorvexLog.WarnIf(
            _featuredSetID != DEFAULT_SHIPPED_COIN_SET_ID,
            LogChannel,
            "Feature Coin Set already set! Current: {0} New: {1}",
            _featuredSetID,
            line.CoinSetId
        );
        _featuredSetID = line.CoinSetId;
        return true;
    }

    /// <summary>Reads which sets are offered, and in which order. The default set must be among them.</summary>
    bool ProcessDisplayOrder(CoinSetsDisplayOrderConfigData line)
    {
        KorvexAssert.Resource(
            line.DisplayOrder.Contains(DEFAULT_SHIPPED_COIN_SET_ID),
            "Promo file must contain default coin set for Coin Set Display Order.",
            KorvexAssert.Type.Always
        );
        KorvexAssert.Code(
            !line.ContainsDuplicates,
            "Promo file cannot have duplicate coin sets for Coin Set Display Order.",
            KorvexAssert.Type.Always
        );
        if (line.DisplayOrder.Contains(DEFAULT_SHIPPED_COIN_SET_ID))
            _onScreen.Remove(DEFAULT_SHIPPED_COIN_SET_ID);
        foreach (int id in line.DisplayOrder)
            if (GetBundleInfoForCoinSetId(id) is not null && !_onScreen.Contains(id))
                _onScreen.Add(id);
        return true;
    }

    // What players see

    /// <summary>The configuration is complete: puts the featured set first, and takes back a choice that is no longer offered.</summary>
    public void Initialize()
    {
        _onScreen.Remove(_featuredSetID);
        _onScreen.Insert(0, _featuredSetID);
        var player = GameProfile.GetActiveUserData();
        if (
            player.PreferredCoinSetID is INVALID_COIN_SET_ID or DEFAULT_SHIPPED_COIN_SET_ID
            || ShouldShowCoinSetOnScreen(player.PreferredCoinSetID)
        )
            return;
        player.PreferredCoinSetID = INVALID_COIN_SET_ID;
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    public bool ShouldShowCoinSetOnScreen(int id) => _onScreen.Contains(id);

    /// <summary>Offers every set that there is, in the order of the configuration.</summary>
    public bool ForceShowAllCoinSetsOnScreen { private get; set; }

    public IEnumerable<CoinSetBundleInfo> GetCoinSetBundleInfosToShowInDesiredOrder() =>
        ForceShowAllCoinSetsOnScreen ? _sets : _onScreen.Select(GetBundleInfoForCoinSetId).OfType<CoinSetBundleInfo>();

    /// <summary>
    /// The set that the player has chosen, else the featured one, else the default one; null when the game has none at all.
    /// </summary>
    public CoinSetBundleInfo? GetPlayerPreferredSet() =>
        GetBundleInfoForCoinSetId(GameProfile.GetActiveUserData().PreferredCoinSetID)
        ?? GetBundleInfoForCoinSetId(_featuredSetID)
        ?? GetBundleInfoForCoinSetId(DEFAULT_SHIPPED_COIN_SET_ID);
}
