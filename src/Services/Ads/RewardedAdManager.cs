using GameplayType = Zephyrine.RewardedAdConfigData.GameplayType;
using Kind = Zephyrine.RewardedAdConfigData.RewardType;

namespace Zephyrine;

/// <summary>
/// What a video opens for some runs or minutes: a region that the player has not bought, or more coins. So many such sessions fit into
/// a day, which begins with the first of them.
/// </summary>
public static class RewardedAdManager
{
    /// <summary>The map's place name for advertisements.</summary>
    public const string MapLocation = "RewardedMap";
    const string Feature = "RewardedAd";
    const int HoursInDay = 24;

    static RewardedAdConfigData Config => ConfigData.Latest<RewardedAdConfigData>();
    static PlayerStats Player => GameProfile.GetActiveUserData();
    static RegionManager Regions => WorldInfo.RegionMgr;

    /// <summary>Whether videos open this kind of thing now. The cheap comparison comes first, because each coin asks.</summary>
    static bool IsOn(Kind kind) =>
        Config.AdRewardType == kind && Config.GameplayRewardType != GameplayType.None && FeatureManager.IsFeatureEnabled(Feature);

    /// <summary>Videos bring more coins now, or the effect of the last one still lasts.</summary>
    public static bool IsBoostOn =>
        IsOn(Kind.Boost) && (Config.RewardedAmtValue > 0 && Multiplier > 1 || CanPlayerContinueRewardedGameplay);

    /// <summary>The region that videos open, as long as the player has not bought it.</summary>
    public static bool IsRewardedRegion(int id) => id > 0 && id == Config.RewardedMapID && IsOn(Kind.Map) && !Regions.IsRegionPurchased(id);

    /// <summary>Whether a video gives minutes, not runs.</summary>
    public static bool IsTimed => Config.GameplayRewardType == GameplayType.Time;

    static int RunsSoFar =>
        Config.AdRewardType == Kind.Map
            ? Player.NumRewardedMapRan
            : Player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns);

    static int RunsLeft => Math.Max(0, Player.RewardedAdEndRuns - RunsSoFar);

    /// <summary>Whether runs or minutes of the last video are left.</summary>
    public static bool CanPlayerContinueRewardedGameplay =>
        Config.GameplayRewardType switch
        {
            GameplayType.Time => Player.RewardedAdEndTime > Time.UtcNow,
            GameplayType.Runs => RunsLeft > 0,
            _ => false,
        };

    /// <summary>Whether the player may run in a region for nothing now.</summary>
    public static bool IsOpen(int region) => IsRewardedRegion(region) && CanPlayerContinueRewardedGameplay;

    /// <summary>
    /// Whether the player stands in a region where he may not run any more, because a video's runs or his free days are used up. During a
    /// challenge its region is open.
    /// </summary>
    public static bool IsUsedUp =>
        WorldInfo.TheRun is { NextRegion: > 0 and var here }
        && !Regions.IsAvailableToPlay(here)
        && WorldInfo.RegionChallengeMgr.ActiveChallenge is null;

    static bool IsDayOver => Time.UtcNow > Player.RewardedAdNextVideoAvailableTime;

    /// <summary>
    /// Whether a video can open the region. It is not offered when it would give no run, or for a region that is too heavy for the device,
    /// not released yet, or free anyway.
    /// </summary>
    public static bool CanWatchForMap(int region) =>
        IsRewardedRegion(region)
        && Config is { RewardedAmtValue: > 0, MapRewardedMaxMapOptIns: > 0 }
        && Regions.MeetsDeviceRequirements(region)
        && !Regions.IsRegionComingSoon(region)
        && !Regions.IsLimitedTimeFree(region)
        && Regions.GetRegionDisplayInfoByID(region) is not { PurchaseCostType: CostType.Free }
        && !CanPlayerContinueRewardedGameplay
        && (Player.NumRewardedMapSessionsUsed < Config.MapRewardedMaxMapOptIns || IsDayOver)
        && (Config.GameplayRewardType != GameplayType.Time || Time.UtcNow >= Player.RewardedAdNextVideoWatchTime)
        && PlayerServices.Current.Videos.IsAvailable(MapLocation);

    /// <summary>Whether other pages may point to that region: not while the map is still locked for the player.</summary>
    static bool IsOffered => !FTUEManager.IsShut(FeatureKnobs.Maps) && CanWatchForMap(Config.RewardedMapID);

    public static bool IsOfferedOnTitle => Config.MapRewardedMainMenuButton && IsOffered;

    /// <param name="source">Where the player pressed, for statistics.</param>
    public static void OnRewardedMapButtonTapped(string source)
    {
        Reports.Send("ButtonClicked", ("Source", source + "_RewardedMap"));
        WorldInfo.UISystemController?.OpenMap(Config.RewardedMapID);
    }

    /// <summary>The region that the end of a run may point to, or -1.</summary>
    public static int OfferedAfterRun => Config.MapRewardedPostGameButton && IsOffered ? Config.RewardedMapID : RegionManager.InvalidID;

    // Giving

    /// <summary>
    /// Starts a session after a video, or without one for players who are free of them. A session that still goes on is not made longer.
    /// </summary>
    public static void Begin()
    {
        if (Player.NumRewardedMapSessionsUsed > 0 && IsDayOver)
            Player.NumRewardedMapSessionsUsed = 0;
        if (!CanPlayerContinueRewardedGameplay)
        {
            if (Config.AdRewardType == Kind.Map)
                Player.NumRewardedMapRan = 0;
            if (Config.GameplayRewardType == GameplayType.Time)
                StartTime();
            else
            {
                Player.RewardedAdEndRuns = RunsSoFar + Config.RewardedAmtValue;
                // A boost counts all runs of the player. Mark these runs as used, or the rest would open a region if the configuration
                // offers one next.
                if (Config.AdRewardType == Kind.Boost)
                    Player.NumRewardedMapRan = Player.RewardedAdEndRuns;
            }
        }
        if (Config.AdRewardType == Kind.Map)
            CountSession();
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>Starts the minutes of a session. Call it again when its region is loaded, so that none is lost by waiting.</summary>
    public static void StartTime()
    {
        if (Config.GameplayRewardType == GameplayType.Time)
            Player.RewardedAdEndTime = Time.UtcNow.AddMinutes(Config.RewardedAmtValue);
    }

    static void CountSession()
    {
        if (Player.NumRewardedMapSessionsUsed == 0)
            Player.RewardedAdNextVideoAvailableTime = Time.UtcNow.AddHours(HoursInDay);
        // A session counts from its beginning, so that leaving early does not save one.
        Player.NumRewardedMapSessionsUsed++;
        Player.RewardedAdNextVideoWatchTime = Time.UtcNow.AddMinutes(Config.MapRewardedMapOptInMinTime);
        Reports.Send("map", ("adunlockmap", $"{Config.RewardedMapID},{Regions.GetRegionDisplayNameByID(Config.RewardedMapID, "")}"));
        if (++Player.RewardedMapTotalOptInCount is 1 or 5 or 10 or 25 or 50)
            Reports.Send("RAMapOptInTotal", ("Count", Player.RewardedMapTotalOptInCount));
    }

    /// <summary>A run has ended.</summary>
    public static void CountRun(int region)
    {
        if (
            Config.GameplayRewardType == GameplayType.Runs
            && IsRewardedRegion(region)
            && WorldInfo.RegionChallengeMgr.ActiveChallenge is null
        )
            Player.NumRewardedMapRan++;
    }

    /// <summary>The multiplier for coins, with the boost if it is on.</summary>
    public static int Boost(int multiplier) => IsBoosted ? int.CreateSaturating(Math.Max(1L, multiplier) + Multiplier - 1) : multiplier;

    public static int Multiplier => Math.Max(1, Config.RewardedMultiplier);
    public static bool IsBoosted => IsBoostOn && CanPlayerContinueRewardedGameplay;

    // Texts

    /// <summary>What one video gives.</summary>
    public static string DescribeOffer(string prefix)
    {
        string unit = (Config.GameplayRewardType, Config.RewardedAmtValue > 1) switch
        {
            (GameplayType.Time, true) => "minutes!",
            (GameplayType.Time, false) => "minute!",
            (_, true) => "runs!",
            _ => "run!",
        };
        return Strings.Say($"{prefix} {{0}} {unit}", Config.RewardedAmtValue);
    }

    public static string Offer =>
        AdManager_Reward.Invite(Config.MapRewardedMapScreenText ?? "", Config.MapRewardedMapScreenNoAdsText ?? "");

    /// <summary>How much of the session is left.</summary>
    public static string TimeLeft =>
        Config.GameplayRewardType == GameplayType.Time
            ? "结束于: " + KorvexDateTimeHelper.GetCountDownString(Player.RewardedAdEndTime - Time.UtcNow)
            : $"奔跑次数: {RunsLeft}";

    /// <summary>The time until the region can be opened again.</summary>
    public static string TimeToNextVideo
    {
        get
        {
            bool isDayFull = Player.NumRewardedMapSessionsUsed >= Config.MapRewardedMaxMapOptIns,
                waits = isDayFull || Config.GameplayRewardType == GameplayType.Time;
            var wait = !waits
                ? default
                : (isDayFull ? Player.RewardedAdNextVideoAvailableTime : Player.RewardedAdNextVideoWatchTime) - Time.UtcNow;
            return wait.Ticks <= 0
                ? ""
                : KorvexDateTimeHelper.GetCountDownString(wait) + AdManager_Reward.Invite(" 直到新视频广告可用!", " 直到新游戏上线!");
        }
    }

    /// <summary>How much of the minutes has passed, from 0 to 1.</summary>
    public static float ShareUsed =>
        1 - Math.Clamp((float)((Player.RewardedAdEndTime - Time.UtcNow).TotalMinutes / Math.Max(1, Config.RewardedAmtValue)), 0, 1);

    /// <summary>The text for the display of a run.</summary>
    public static string GetHUDBannerLabel() =>
        Config.GameplayRewardType == GameplayType.Time
            ? Strings.Say("{0} Left", KorvexDateTimeHelper.GetCountDownString(Player.RewardedAdEndTime - Time.UtcNow))
            : Strings.Say(RunsLeft > 1 ? "{0} Runs Left" : "{0} Run Left", RunsLeft);

    /// <summary>
    /// When the session is used up in this region, tells the player how to get another one, instead of a run; false lets him run.
    /// </summary>
    public static bool AskForAnotherVideo()
    {
        if (!IsUsedUp || !IsRewardedRegion(WorldInfo.TheRun!.NextRegion))
            return false;
        WorldInfo.UISystemController?.Tell(
            "这个蛮好玩的!",
            AdManager_Reward.Invite("在地图屏幕上观看另一个视频广告以继续运行.", "在地图屏幕上开始另一次运行以继续游戏."),
            "好的!",
            static () =>
            {
                WorldInfo.UISystemController?.OpenMapForChoice();
            }
        );
        return true;
    }
}
