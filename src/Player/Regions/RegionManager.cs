namespace Zephyrine;

/// <summary>
/// The catalogue of all regions: where their content is, how they are shown and sold, and which the player owns. Regions whose ids are
/// equal modulo 100 are variations of the same place.
/// </summary>
public sealed class RegionManager
{
    public const string LogChannel = "RegionManager";
    public const int InvalidID = -1,
        DefaultRegionID = 0,
        MAX_REGIONS = 100;
    const string DefaultRegionName = "Terrace",
        SaveDataKey = "RegSaveData",
        OldSaveDataKey = "RegInfo",
        OldBundleKey = "BI";

    public RegionManager() => ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.TrackRegion, GetRegionBundleInfoByID);

    /// <summary>The player's record of every known region.</summary>
    public OrderedDictionary<int, RegionSaveData> SaveData { get; } = [];
    public OrderedDictionary<int, RegionBundleInfo> BundleData { get; } = [];
    public OrderedDictionary<int, RegionDisplayConfigData> DisplayData { get; } = [];
    public List<int> RegionSelectDisplayOrder { get; private set; } = [];
    public List<RegionOfferConfigData> RegionOffersList { get; private set; } = [];
    public bool IsMapOfferEnabled { get; private set; }

    readonly Dictionary<int, RegionDealData> _deals = [];

    /// <summary>The player; null before his save is read.</summary>
    public IRegionCustomer? Player { get; set; }

    // Configuration

    bool _isBuiltIn;

    /// <summary>Uses a built-in list of regions until a configuration is read.</summary>
    public void UseBuiltIn(IEnumerable<RegionBundleInfo> regions)
    {
        _isBuiltIn = true;
        foreach (var region in regions)
        {
            ProcessRegionBundleInfo(new() { BundleInfo = region });
            ProcessRegionDisplayInfo(new() { RegionID = region.RegionID, DisplayName = region.Name });
        }
        InitializeRegionDealData();
        foreach (int id in SaveData.Keys)
            if (!RegionSelectDisplayOrder.Contains(id))
                RegionSelectDisplayOrder.Add(id);
    }

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public void InitializeConfig(PromoFile file)
    {
        RegionOffersList = [];
        file.AddPromoLineHandler<RegionBundleConfigData>(ProcessRegionBundleInfo);
        file.AddPromoLineHandler<RegionDisplayConfigData>(ProcessRegionDisplayInfo);
        file.AddPromoLineHandler<RegionOrderConfigData>(ProcessRegionOrder);
        file.AddPromoLineHandler<RegionLTOConfigData>(ProcessRegionLTO);
        if (!_isBuiltIn)
            return;
        _isBuiltIn = false;
        BundleData.Clear();
        DisplayData.Clear();
    }

    public bool ProcessRegionBundleInfo(RegionBundleConfigData data)
    {
        if (data.BundleInfo is not { } info)
            return true;
        BundleData[info.RegionID] = info;
        if (!SaveData.ContainsKey(info.RegionID))
            AddRegion(new() { RegionID = info.RegionID });
        return true;
    }

    public bool ProcessRegionDisplayInfo(RegionDisplayConfigData data)
    {
        DisplayData[data.RegionID] = data;
        return true;
    }

    public bool ProcessRegionOrder(RegionOrderConfigData data)
    {
        RegionSelectDisplayOrder = data.Order;
        return true;
    }

    public bool ProcessRegionLTO(RegionLTOConfigData data)
    {
        IsMapOfferEnabled = data.isLTOEnabled;
        if (IsMapOfferEnabled)
            RegionOffersList = data.MapOffersList;
        return true;
    }

    /// <summary>Call it after all lines are read, and before the store sets the sales.</summary>
    public void InitializeRegionDealData()
    {
        KorvexAssert.Resource(
            BundleData.Count == DisplayData.Count,
            "RegionManager - BundleData and DisplayData must have equal counts.",
            KorvexAssert.Type.Always
        );
        if (DisplayData.Count > 0)
            foreach (int id in BundleData.Keys)
                _deals.TryAdd(id, new());
    }

    /// <summary>Call it after the store has set the sales: regions without a place in the order come last.</summary>
    public void AddMissingRegionsToDisplayOrder()
    {
        if (BundleData.Count != DisplayData.Count)
        {
            KorvexAssert.Resource("Region DisplayData and BundleData counts must match.", KorvexAssert.Type.Always);
            return;
        }
        if (RegionSelectDisplayOrder.Count != SaveData.Count)
            KorvexLog.Warn(
                LogChannel,
                "Count mismatch between specified RegionSelectDisplayOrder ({0}) and loaded SavedData ({1}). Pushing any un ordered region IDs to the end of list.",
                RegionSelectDisplayOrder.Count,
                SaveData.Count
            );
        foreach (int id in SaveData.Keys)
        {
            if (RegionSelectDisplayOrder.Contains(id))
                continue;
            KorvexLog.Warn(
                LogChannel,
                "{0} not already in display order list! Adding region ID {1} to the display order.",
                GetRegionDisplayNameByID(id, ""),
                id
            );
            RegionSelectDisplayOrder.Add(id);
        }
    }

    // The save

    public Dict ToDict()
    {
        var dict = new Dict();
        if (SaveData.Count > 0)
            dict[SaveDataKey] = SaveData.Values.Select(r => (object?)r.ToDict()).ToList();
        return dict;
    }

    /// <summary>
    /// Merges saved regions into the record. Older saves have them directly in the player's whole record, which may be given, too.
    /// </summary>
    public bool FromDict(Dict dict)
    {
        if (dict.TryGetValue(OldSaveDataKey, out object? old))
        {
            foreach (var entry in (old as List<object?> ?? []).OfType<Dict>())
                if (entry.TryGetValue(OldBundleKey, out object? bundle) && bundle is Dict info)
                    Add(entry, DictionaryHelper.ReadInt(info, "ID", InvalidID));
        }
        else if (dict.TryGetValue(SaveDataKey, out object? saved))
            foreach (var entry in (saved as List<object?> ?? []).OfType<Dict>())
                Add(entry, DictionaryHelper.ReadInt(entry, "ID", InvalidID));
        return true;

        void Add(Dict entry, int id)
        {
            var region = new RegionSaveData();
            region.FromDict(entry);
            region.RegionID = id;
            if (id != InvalidID)
                AddRegion(region);
        }
    }

    /// <summary>Adds a region to the record, or merges it with the one there: a region that was owned stays owned.</summary>
    public void AddRegion(RegionSaveData? region)
    {
        if (region is null)
            return;
        if (SaveData.TryGetValue(region.RegionID, out var known))
        {
            KorvexLog.Log(
                LogChannel,
                "Replacing RegionSaveData.RegionID {0}, Purchased:{1}, Saved_Purchased:{2}, DidLoadAtStartup:{3}",
                region.RegionID,
                region.Purchased,
                known.Purchased,
                region.DidLoadAtStartup
            );
            known.MergeWith(region);
            return;
        }
        KorvexLog.Log(LogChannel, "Adding RegionSaveData with RegionID: {0}", region.RegionID);
        SaveData[region.RegionID] = region;
    }

    // Looking things up; an id below 0 names no region

    public RegionBundleInfo? GetRegionBundleInfoByID(int id) => id < 0 ? null : BundleData.GetValueOrDefault(id);

    public RegionDisplayConfigData? GetRegionDisplayInfoByID(int id) => id < 0 ? null : DisplayData.GetValueOrDefault(id);

    public RegionDealData? GetRegionDealDataByID(int id) => id < 0 ? null : _deals.GetValueOrDefault(id);

    public RegionSaveData? GetRegionSaveDataByID(int id) => id < 0 ? null : SaveData.GetValueOrDefault(id);

    public string? GetRegionNameByID(int id, string? defaultName) =>
        GetRegionBundleInfoByID(id) is { Name.Length: > 0 } info ? info.Name : defaultName;

    public string? GetRegionDisplayNameByID(int id, string? defaultName) =>
        GetRegionDisplayInfoByID(id) is { DisplayName.Length: > 0 } info ? info.DisplayName : defaultName;

    public int GetRegionIDByName(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            foreach (var (id, info) in BundleData)
                if (info.Name == name)
                    return id;
        return InvalidID;
    }

    public int GetActiveRegionId()
    {
        if (GetRegionSaveDataByID(Player?.LastPlayedRegion ?? InvalidID) is { } region)
            return region.RegionID;
        KorvexLog.Error(LogChannel, "No active region id found!! Returning default region ID: {0}", DefaultRegionID);
        return DefaultRegionID;
    }

    public string GetActiveRegionName() => GetRegionNameByID(Player?.LastPlayedRegion ?? InvalidID, null) ?? DefaultRegionName;

    /// <summary>The regions that the player bought or was given; not the first one, which belongs to all.</summary>
    public List<int> GetPurchasedRegionIDs() =>
        [.. SaveData.Values.Where(r => r is { Purchased: true, RegionID: not DefaultRegionID }).Select(r => r.RegionID)];

    public int GetPurchasedRegionCount() => GetPurchasedRegionIDs().Count;

    public bool GetRegionFreePreviewStatusByID(int id) => GetRegionDisplayInfoByID(id) is { HasFreePreview: true };

    // The picture of a region's token

    public string GetRegionTokenWebTextureURLSectionFromId(int id)
    {
        KorvexAssert.Code(id > InvalidID, "inRegionId must be > RegionManager.InvalidID", KorvexAssert.Type.Always);
        return BuildRegionTokenWebTextureURLFromRegionSelectImageName(GetRegionDisplayInfoByID(id)?.RegionSelectImage);
    }

    /// <summary>"terrace.png" becomes "terrace_token.png".</summary>
    public static string BuildRegionTokenWebTextureURLFromRegionSelectImageName(string? imageName)
    {
        if (string.IsNullOrEmpty(imageName))
            return "";
        string extension = Path.GetExtension(imageName);
        return $"{imageName[..^extension.Length]}_token{extension}";
    }
}
