namespace Zephyrine;

/// <summary>The player's state in all that comes and goes: challenges, totems of the day, rewards, offers and advertisements.</summary>
public abstract class PlayerOccasions : Record
{
    [Key("wsdsadl", Always = true)]
    public DateTime WelcomeScreenDontShowAgainDateLocal;

    /// <summary>When the present welcome screen came for the first time.</summary>
    [Key("wsfs")]
    public DateTime WelcomeScreenFirstSeen;

    /// <summary>The welcome screen shown last, in the form of its configuration.</summary>
    [Key("wsi")]
    public Dict WelcomeScreenConfig = [];

    [Key("wkp", Merge = Merge.Deep)]
    public PlayerPace Pace = new();

    [Key("MA")]
    public List<MissionData> MissionsActive = [];

    [Key("NCA")]
    public List<NewChallengeData> NewChallengeActive = [];

    [Key("DACI")]
    public List<int> ActiveDailyChallenegIds = [];

    [Key("UNCA")]
    public List<NewChallengeData> UsedNewChallenges = [];

    [Key("MSRCA")]
    public List<RewardData> MegaStreakRewardData = [];

    [Key("MKC")]
    public int MissionKeyCount;

    [Key("NCSC")]
    public int ChallengeStarCount;

    [Key("NOTDCTU")]
    public int NoOfTimesAdsCostTypeUsed;

    [Key("CSTA")]
    public bool ChallengeStarTierAwarded;

    [Key("CSTPFA")]
    public bool ChallengeStarTierPendingForAward;

    [Key("PSCDK")]
    public int PreviousStarCountForPendingReward;

    [Key("DCII")]
    public int ChestImageIndex;

    [Key("LMUDL", Always = true)]
    public DateTime LastMissionUpdateDateLocal;

    [Key("LNCUDL", Always = true)]
    public DateTime LastNewChallengeUpdateDateLocal;

    // Coming back after days away
    [Key("LLTDL", Always = true)]
    public DateTime LastLaunchTime;

    [Key("ACCDL", Default = 0, Omit = 0)]
    public int AntiCheatCounter = -1;

    [Key("WBRGDL")]
    public bool WBRewardsGiven;

    [Key("WBRSOLDL")]
    public bool ShowWBRewardsOnLaunch;

    [Key("sevenSignKey", Merge = Merge.Deep)]
    public SevenSignProgress SevenSign = new();

    /// <summary>Letters whose gifts the player has received.</summary>
    [Key("claimedMails", Merge = Merge.Union)]
    public List<int> ClaimedMails = [];

    /// <summary>The game's own gift codes that the player has used.</summary>
    [Key("usedCodes", Merge = Merge.Union)]
    public List<string> UsedCodes = [];

    /// <summary>The player has received the coins for a verified name.</summary>
    [Key("isGR", Merge = Merge.Or)]
    public bool HasRealNameReward;

    // Rewarded videos
    [Key("RAT", Always = true, Date = DateForm.KindedUtc)]
    public DateTime RewardedAdEndTime;

    [Key("RAR")]
    public int RewardedAdEndRuns;

    [Key("RAVW")]
    public int NumRewardedMapSessionsUsed;

    [Key("RANMRK")]
    public int NumRewardedMapRan;

    [Key("RANVAT", Always = true, Date = DateForm.KindedUtc)]
    public DateTime RewardedAdNextVideoAvailableTime;

    [Key("RALVWT", Always = true, Date = DateForm.KindedUtc)]
    public DateTime RewardedAdNextVideoWatchTime;

    [Key("RATMOI")]
    public int RewardedMapTotalOptInCount;

    // Freedom from ads and doubled coins: bought, or given by support or an offer wall
    [Key("ARP")]
    public bool AdRemovalPurchased { get; internal set; }

    [Key("ARPSO")]
    public bool AdRemovalPurchasedSupportOverride { get; internal set; }

    [Key("AROROK")]
    public bool AdRemovalOfferwallRewardOverride { get; internal set; }

    [Key("CDSO")]
    public bool CoinDoublerPurchasedSupportOverride { get; internal set; }

    // Totems of the day
    /// <summary>The character that they work towards; -1 for none.</summary>
    [Key("DCCRIK", Default = 0, Omit = 0)]
    public int DCCharacterRewardId = -1;

    [Key("DCTCIDK")]
    public int TotalTotemsCollectedInaDay;

    [Key("DCETCIDK")]
    public int ExtraTotemsCollected;

    [Key("DCTCFCRK")]
    public int TotalTotemsCollectedForCharReward;

    [Key("DCETTCK")]
    public int ExtraTotemToCollect;

    [Key("DCESRK")]
    public int ExtraScrollReward;

    [Key("DCTBAK")]
    public bool DCTotemBuffActivated;

    [Key("DCBATK", Always = true)]
    public DateTime DCTotemBuffActivatedTime;

    [Key("DCSGAAK")]
    public bool DefaultScrollsGiven;

    [Key("DCPGPSK")]
    public bool DCMPostgamePopupSeen;

    [Key("FCSISK")]
    public bool FreeChestSeen;

    [Key("WCSISK")]
    public bool WatchAdSeen;

    [Key("DCPGDK")]
    public DCGroupConfigData DCPickedGroupData = new();

    [Key("DCPTDK")]
    public DCTotemConfigData DCPickedTotemData = new();

    [Key("LDCUDLK", Always = true)]
    public DateTime LastDCUpdateDateLocal;

    /// <summary>The days on which the player last answered the reminders of his streak and of the challenges of the week.</summary>
    [Key("SRD")]
    public DateTime StreakReminderDay;

    [Key("CRD")]
    public DateTime ComebackReminderDay;

    /// <summary>A new rank whose reward the player already has, but of which he was not told yet; 0 for none.</summary>
    [Key("rnews")]
    public int RankNews;

    // Offers
    [Key("PWALWTK", Always = true)]
    public DateTime PotionsWatchAdLastWatchTime;

    [Key("PWAPRKE")]
    public bool PotionsWatchAdsPopupRejected;

    [Key("PWAPRTKE", Always = true)]
    public DateTime NextPotionAdPopupTime;

    [Key("ASLNAPK")]
    public int adsSinceLastNoAdPopup;

    [Key("NOTAPSK")]
    public int noOfTimesAdPopupShown;

    [Key("NOAPGPIK")]
    public bool NoAdsPostGamePopupInit;

    [Key("LSGAIK")]
    public int LastSilentGiveAwayIndex;

    [Key("WFRDK")]
    public WeeklyFeaturedRewardData weeklyFeaturedRewardData = new();

    [Key("TRVVCK")]
    public int TotalRVViewCount;

    [Key("RCARVWK")]
    public int RunCountAfterRVWatch;

    [Key("RVWK")]
    public bool RVWatched;

    [Key("ALNPSK")]
    public bool allowNotificationPopupShown;

    // What an account of the earlier edition brought along, and when, in seconds since 1970
    [Key("DMIRAT", Merge = Merge.Max)]
    public int dataMirationFlag;

    [Key("DMIRATConsume", Merge = Merge.Max)]
    public int dataMirationOldTotalConsume;

    [Key("DMIRATCoin", Merge = Merge.Max)]
    public int dataMirationOldCoinCount;
}
