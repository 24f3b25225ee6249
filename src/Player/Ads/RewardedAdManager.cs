using GameplayType = Zephyrine.RewardedAdConfigData.GameplayType;
using Kind = Zephyrine.RewardedAdConfigData.RewardType;

namespace Zephyrine;

/// <summary>
/// What a video opens for some runs or minutes: a region that the player has not bought, or more coins. So many such sessions fit into
/// a day, which begins with the first of them.
/// </summary>
public static class RewardedAdManager
{
    /// <summary>Names the map to the advertisements.</summary>
    public const string MapLocation = "RewardedMap";
    const string Feature = "RewardedAd";
    const int HoursInDay = 24;

    static RewardedAdConfigData Config => ConfigData.Latest<RewardedAdConfigData>();
    static PlayerStats Player => GameProfile.GetActiveUserData();
    static RegionManager Regions => WorldInfo.RegionMgr;

    /// <summary>Without runs or minutes there is nothing to give. The kind is looked at first: coins ask for it all the time.</summary>
    static bool IsOn(Kind kind) =>
        Config.AdRewardType == kind && Config.GameplayRewardType != GameplayType.None && FeatureManager.IsFeatureEnabled(Feature);

    /// <summary>A video brings more coins, or one has.</summary>
    public static bool IsBoostOn =>
        IsOn(Kind.Boost) && (Config.RewardedAmtValue > 0 && Multiplier > 1 || CanPlayerContinueRewardedGameplay);

    /// <summary>The region that videos open, as long as the player has not bought it.</summary>
    public static bool IsRewardedRegion(int id) => id > 0 && id == Config.RewardedMapID && IsOn(Kind.Map) && !Regions.IsRegionPurchased(id);

    /// <summary>Minutes are given, not runs.</summary>
    public static bool IsTimed => Config.GameplayRewardType == GameplayType.Time;

    static int RunsSoFar =>
        Config.AdRewardType == Kind.Map
            ? Player.NumRewardedMapRan
            : Player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns);

    static int RunsLeft => Math.Max(0, Player.RewardedAdEndRuns - RunsSoFar);

    /// <summary>Some of what the last video gave is left.</summary>
    public static bool CanPlayerContinueRewardedGameplay =>
        Config.GameplayRewardType switch
        {
            GameplayType.Time => Player.RewardedAdEndTime > Time.UtcNow,
            GameplayType.Runs => RunsLeft > 0,
            _ => false,
        };

    /// <summary>The player may run there for nothing now.</summary>
    public static bool IsOpen(int region) => IsRewardedRegion(region) && CanPlayerContinueRewardedGameplay;

    /// <summary>
    /// The player stands where he may not run any more: what a video opened is used up, or the free days are over. A challenge opens its
    /// region by itself.
    /// </summary>
    public static bool IsUsedUp =>
        WorldInfo.TheRun is { NextRegion: > 0 and var here }
        && !Regions.IsAvailableToPlay(here)
        && WorldInfo.RegionChallengeMgr.ActiveChallenge is null;

    static bool IsDayOver => Time.UtcNow > Player.RewardedAdNextVideoAvailableTime;

    /// <summary>
    /// Another video would open the region. Nobody watches one for no run at all, or for a region that his device cannot bear, that is still to
    /// come, or where he may run for nothing.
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

    /// <summary>Other pages may point to the region that a video opens, but not while the player is kept from the map.</summary>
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

    /// <summary>A video was watched, or need not be: the session begins. One that still goes on is not made longer.</summary>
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
                // That counts all runs of the player. The configuration may offer a region next, and none of them opens it.
                if (Config.AdRewardType == Kind.Boost)
                    Player.NumRewardedMapRan = Player.RewardedAdEndRuns;
            }
        }
        if (Config.AdRewardType == Kind.Map)
            CountSession();
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>The minutes of a session count from now on: none is lost while its region is still being fetched.</summary>
    public static void StartTime()
    {
        if (Config.GameplayRewardType == GameplayType.Time)
            Player.RewardedAdEndTime = Time.UtcNow.AddMinutes(Config.RewardedAmtValue);
    }

    static void CountSession()
    {
        if (Player.NumRewardedMapSessionsUsed == 0)
            Player.RewardedAdNextVideoAvailableTime = Time.UtcNow.AddHours(HoursInDay);
        // It counts from its beginning, so that nobody gains by leaving before its end.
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

    /// <summary>What coins are worth, given what they are worth without a boost.</summary>
    public static int Boost(int multiplier) => IsBoosted ? Math.Max(1, multiplier) + Multiplier - 1 : multiplier;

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

    /// <summary>Until the region can be opened again.</summary>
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

    /// <summary>For the display of a run.</summary>
    public static string GetHUDBannerLabel() =>
        Config.GameplayRewardType == GameplayType.Time
            ? Strings.Say("{0} Left", KorvexDateTimeHelper.GetCountDownString(Player.RewardedAdEndTime - Time.UtcNow))
            : Strings.Say(RunsLeft > 1 ? "{0} Runs Left" : "{0} Run Left", RunsLeft);

    /// <summary>The session is over where the player stands. Shows him the way to another one instead of a run; false lets him run.</summary>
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
