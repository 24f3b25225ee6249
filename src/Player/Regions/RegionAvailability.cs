namespace Zephyrine;

/// <summary>Which regions the player may run in, and which he may buy. All dates are in local time.</summary>
public static class RegionAvailability
{
    /// <summary>Whether a video has opened the region for a while; set by the start of the game.</summary>
    public static Func<int, bool> IsOpenByVideo { private get; set; } = static _ => false;

    public static bool IsRegionPurchased(this RegionManager regions, int id) =>
        regions.GetRegionSaveDataByID(id) is { } saved && (saved.Purchased || id == RegionManager.DefaultRegionID);

    public static bool IsLimitedTimeFree(this RegionManager regions, int id) => regions.IsLimitedTimeFree(Time.LocalNow, id);

    public static bool IsLimitedTimeFree(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.FreeStartDate && time < region.FreeEndDate;

    /// <summary>Whether a countdown to the end of the free time is shown.</summary>
    public static bool IsInLimitedTimeFreeTimer(this RegionManager regions, int id) => regions.IsInLimitedTimeFreeTimer(Time.LocalNow, id);

    public static bool IsInLimitedTimeFreeTimer(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.FreeTimerDate && time < region.FreeEndDate;

    public static bool IsLimitedTimeAvailable(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.LimitedStartDate && time < region.LimitedEndDate;

    public static bool IsLimitedTimeAvailableTimer(this RegionManager regions, int id) =>
        regions.IsLimitedTimeAvailableTimer(Time.LocalNow, id);

    public static bool IsLimitedTimeAvailableTimer(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.LimitedTimerDate && time < region.LimitedEndDate;

    /// <summary>
    /// Whether the player may run there: he owns the region, it is free for now, a video has opened it, or he may have a first look.
    /// </summary>
    public static bool IsAvailableToPlay(this RegionManager regions, int id) =>
        regions.IsRegionPurchased(id)
        || regions.IsLimitedTimeFree(id)
        || IsOpenByVideo(id)
        || regions.GetRegionDisplayInfoByID(id) is { HasFreePreview: true, OnlyShowPurchase: false };

    /// <summary>Whether the player may only have a first look: a part of the region is missing until he buys it.</summary>
    public static bool IsPreview(this RegionManager regions, int id) =>
        regions.GetRegionFreePreviewStatusByID(id)
        && regions.IsAvailableToPlay(id)
        && !regions.IsRegionPurchased(id)
        && !regions.IsLimitedTimeFree(id)
        && !IsOpenByVideo(id);

    /// <summary>Whether the region can be played or bought.</summary>
    public static bool IsAvailable(this RegionManager regions, int id) => id >= 0 && regions.IsAvailable(Time.LocalNow, id);

    public static bool IsAvailable(this RegionManager regions, DateTime time, int id)
    {
        if (regions.GetRegionDisplayInfoByID(id) is not { } region)
        {
            KorvexAssert.Code($"regionDisplayInfo cannot be null when checking availability for RegionID = {id}", KorvexAssert.Type.Always);
            return false;
        }
        return regions.IsAvailableToPlay(id) || regions.CanBeUnlocked(time, region);
    }

    /// <summary>Whether the map shows the region: the configuration lists it, and has not closed it for this player.</summary>
    public static bool IsOnMap(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is not null && (regions.IsAvailable(id) || regions.IsRegionComingSoon(id));

    static bool CanBeUnlocked(this RegionManager regions, DateTime time, RegionDisplayConfigData region) =>
        IsLimited(region) ? regions.IsLimitedTimeAvailable(time, region.RegionID) : region.UnlockEnabled;

    /// <summary>Whether the rest can be bought after a first look.</summary>
    public static bool IsSoldAfterLook(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { OnlyShowFreePreview: false } region && regions.CanBeUnlocked(Time.LocalNow, region);

    public static bool IsRegionComingSoon(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { IsComingSoon: true } region
        && (!IsSet(region.ComingSoonDate) || Time.LocalNow <= region.ComingSoonDate);

    /// <summary>The name on the map, which may differ until the region is released.</summary>
    public static string GetNameOnMap(this RegionManager regions, int id) =>
        regions.IsRegionComingSoon(id)
        && !regions.IsAvailableToPlay(id)
        && regions.GetRegionDisplayInfoByID(id) is { ComingSoonName: { Length: > 0 } secret }
            ? secret
            : regions.GetRegionDisplayNameByID(id, "")!;

    /// <summary>Whether a countdown to the release is shown.</summary>
    public static bool IsRegionInComingSoonTimer(this RegionManager regions, int id) =>
        regions.IsRegionComingSoon(id)
        && regions.GetRegionDisplayInfoByID(id) is { } region
        && IsSet(region.ComingSoonTimerDate)
        && Time.LocalNow >= region.ComingSoonTimerDate
        && Time.LocalNow < region.ComingSoonDate;

    /// <summary>Whether the device has enough memory for the region.</summary>
    public static bool MeetsDeviceRequirements(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region
        && (region.MemoryRequirement == -1 || KorvexSystemUtilities.GetHardwareMemorySize() >= region.MemoryRequirement);

    /// <summary>Whether the player may run in any variation of a place.</summary>
    public static bool IsAnyRegionVariationAvailableToPlay(this RegionManager regions, int gameRegionID) =>
        gameRegionID != RegionManager.InvalidID
        && regions.SaveData.Keys.Any(id => id % RegionManager.MAX_REGIONS == gameRegionID && regions.IsAvailableToPlay(id));

    /// <summary>
    /// The region in which the game starts: a new one that the player shall see first, else the one where he last ran. A region that a
    /// video has opened comes first, because its time may run out.
    /// </summary>
    /// <param name="isNewVersion">The game was installed or updated: it shows those new regions once more.</param>
    /// <param name="canFetch">Whether the content of a region can be loaded now.</param>
    public static int ChooseStart(this RegionManager regions, bool isNewVersion, Func<RegionBundleInfo, bool> canFetch)
    {
        int start = regions.Player?.LastPlayedRegion ?? RegionManager.DefaultRegionID;
        foreach (var (id, saved) in regions.SaveData)
        {
            if (
                IsOpenByVideo(start)
                || regions.GetRegionDisplayInfoByID(id) is not { LoadAtStartup: true }
                || !regions.IsAvailableToPlay(id)
                || saved.DidLoadAtStartup && !isNewVersion
            )
                continue;
            // The region counts as seen when it is loaded.
            saved.DidLoadAtStartup = false;
            regions.Player?.RequestSave();
            start = id;
            break;
        }
        bool canStart =
            regions.GetRegionBundleInfoByID(start) is { } region
            && canFetch(region)
            && regions.IsAvailableToPlay(start)
            && regions.MeetsDeviceRequirements(start);
        return canStart ? start : RegionManager.DefaultRegionID;
    }

    internal static bool IsLimited(RegionDisplayConfigData region) => IsSet(region.LimitedStartDate) && IsSet(region.LimitedEndDate);

    static bool IsSet(DateTime date) => KorvexDateTimeHelper.IsDateTimeValid(date);
}
