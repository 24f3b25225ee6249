namespace Zephyrine;

/// <summary>Which regions the player may run in, and which may be bought. All dates are those of the local clock.</summary>
public static class RegionAvailability
{
    public static bool IsRegionPurchased(this RegionManager regions, int id) =>
        regions.GetRegionSaveDataByID(id) is { } saved && (saved.Purchased || id == RegionManager.DefaultRegionID);

    public static bool IsLimitedTimeFree(this RegionManager regions, int id) => regions.IsLimitedTimeFree(Time.LocalNow, id);

    public static bool IsLimitedTimeFree(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.FreeStartDate && time < region.FreeEndDate;

    /// <summary>A countdown to the end of the free time is shown.</summary>
    public static bool IsInLimitedTimeFreeTimer(this RegionManager regions, int id) => regions.IsInLimitedTimeFreeTimer(Time.LocalNow, id);

    public static bool IsInLimitedTimeFreeTimer(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.FreeTimerDate && time < region.FreeEndDate;

    public static bool IsLimitedTimeAvailable(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.LimitedStartDate && time < region.LimitedEndDate;

    public static bool IsLimitedTimeAvailableTimer(this RegionManager regions, int id) =>
        regions.IsLimitedTimeAvailableTimer(Time.LocalNow, id);

    public static bool IsLimitedTimeAvailableTimer(this RegionManager regions, DateTime time, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region && time >= region.LimitedTimerDate && time < region.LimitedEndDate;

    /// <summary>Owned, free for now, opened by a video, or open for a first look.</summary>
    public static bool IsAvailableToPlay(this RegionManager regions, int id) =>
        regions.IsRegionPurchased(id)
        || regions.IsLimitedTimeFree(id)
        || RewardedAdManager.IsOpen(id)
        || regions.GetRegionDisplayInfoByID(id) is { HasFreePreview: true, OnlyShowPurchase: false };

    /// <summary>Open for a first look alone: some of it waits for whoever buys it.</summary>
    public static bool IsPreview(this RegionManager regions, int id) =>
        regions.GetRegionFreePreviewStatusByID(id)
        && regions.IsAvailableToPlay(id)
        && !regions.IsRegionPurchased(id)
        && !regions.IsLimitedTimeFree(id)
        && !RewardedAdManager.IsOpen(id);

    /// <summary>May be played or bought.</summary>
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

    /// <summary>The map shows it: the configuration knows it, and has not closed it for this player.</summary>
    public static bool IsOnMap(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is not null && (regions.IsAvailable(id) || regions.IsRegionComingSoon(id));

    static bool CanBeUnlocked(this RegionManager regions, DateTime time, RegionDisplayConfigData region) =>
        IsLimited(region) ? regions.IsLimitedTimeAvailable(time, region.RegionID) : region.UnlockEnabled;

    /// <summary>Whoever has had a first look may buy the rest.</summary>
    public static bool IsSoldAfterLook(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { OnlyShowFreePreview: false } region && regions.CanBeUnlocked(Time.LocalNow, region);

    public static bool IsRegionComingSoon(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { IsComingSoon: true } region
        && (!IsSet(region.ComingSoonDate) || Time.LocalNow <= region.ComingSoonDate);

    /// <summary>One that is still to come may have another name until then.</summary>
    public static string GetNameOnMap(this RegionManager regions, int id) =>
        regions.IsRegionComingSoon(id)
        && !regions.IsAvailableToPlay(id)
        && regions.GetRegionDisplayInfoByID(id) is { ComingSoonName: { Length: > 0 } secret }
            ? secret
            : regions.GetRegionDisplayNameByID(id, "")!;

    /// <summary>A countdown to its opening is shown.</summary>
    public static bool IsRegionInComingSoonTimer(this RegionManager regions, int id) =>
        regions.IsRegionComingSoon(id)
        && regions.GetRegionDisplayInfoByID(id) is { } region
        && IsSet(region.ComingSoonTimerDate)
        && Time.LocalNow >= region.ComingSoonTimerDate
        && Time.LocalNow < region.ComingSoonDate;

    /// <summary>The device has the memory that the region needs.</summary>
    public static bool MeetsDeviceRequirements(this RegionManager regions, int id) =>
        regions.GetRegionDisplayInfoByID(id) is { } region
        && (region.MemoryRequirement == -1 || KorvexSystemUtilities.GetHardwareMemorySize() >= region.MemoryRequirement);

    /// <summary>The player may run in some variation of a place.</summary>
    public static bool IsAnyRegionVariationAvailableToPlay(this RegionManager regions, int gameRegionID) =>
        gameRegionID != RegionManager.InvalidID
        && regions.SaveData.Keys.Any(id => id % RegionManager.MAX_REGIONS == gameRegionID && regions.IsAvailableToPlay(id));

    /// <summary>
    /// Where a start of the game leads: to a region that the player has not seen and shall, else to the one where he last ran. What a
    /// video has opened there comes first: it may run out.
    /// </summary>
    /// <param name="isNewVersion">The game was installed or updated: he shall see those regions once more.</param>
    /// <param name="canFetch">Whether a region's content can be had now.</param>
    public static int ChooseStart(this RegionManager regions, bool isNewVersion, Func<RegionBundleInfo, bool> canFetch)
    {
        int start = regions.Player?.LastPlayedRegion ?? RegionManager.DefaultRegionID;
        foreach (var (id, saved) in regions.SaveData)
        {
            if (
                RewardedAdManager.IsOpen(start)
                || regions.GetRegionDisplayInfoByID(id) is not { LoadAtStartup: true }
                || !regions.IsAvailableToPlay(id)
                || saved.DidLoadAtStartup && !isNewVersion
            )
                continue;
            // It counts as seen when it has been loaded.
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
