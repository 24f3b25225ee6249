namespace Zephyrine;

/// <summary>
/// The whole save: the players of this device, its settings, what has been shown, and the state of other parts of the game, which this
/// class only carries along.
/// </summary>
public sealed class GameProfileData : Record
{
    public const string LogChannel = "GameProfileData";

    /// <summary>
    /// Raise it when an older game would misread this save. When you move or rename a value, also read it from its old place, as <see
    /// cref="FromDict"/> does for the streak, so that older saves stay usable.
    /// </summary>
    public const int CurrentVersion = 7;

    /// <summary>Keys that the server's copy leaves out, because each device has its own.</summary>
    static readonly string[] _notForTheCloud = ["CharacterUnlockInfos", "StoreItems", "StoreItemsOrder", "CHSB"];

    /// <summary>News that wait, and those whose gifts were given. They must stay with the balance to which the gifts were added.</summary>
    static readonly string[] _news = ["Promos", "PromoConfig"];

    [Key("version", Always = true)]
    public int Version { get; private set; } = CurrentVersion;

    /// <summary>When this copy was written.</summary>
    [Key("TS", Always = true)]
    public DateTime SavedAt { get; private set; }

    [Key("HRFL")]
    public bool HasResolvedFileLocation;

    [Key("InstallDate", Always = true, Merge = Merge.Min)]
    public DateTime InstallDate;

    [Key("DaysSinceInstall", Merge = Merge.Max)]
    public int DaysSinceInstall;

    [Key("LastDayPlayed", Always = true, Merge = Merge.Max)]
    public DateTime LastDayPlayed;

    [Key("DaysPlayed", Merge = Merge.Max)]
    public int DaysPlayed;

    [Key("TrackManifestData", Merge = Merge.Or)]
    public bool TrackManifestData;

    /// <summary>One for each account that played here.</summary>
    [Key("Players", Required = true)]
    public List<PlayerStats> Players = [];

    /// <summary>The outfit that menus show in the middle, by character.</summary>
    [Key("CACODK")]
    public Dictionary<int, int> CharacterIdAndCenterOutfit = [];

    // Settings
    [Key("ShowTutorial")]
    public bool ShowTutorial = true;

    [Key("ShowFTUEMessages")]
    public bool ShowFTUEMessages = true;

    // Four for programs that bring controls along by which players steer with their body.
    [Key("ExerciseControlsEnabled")]
    public bool ExerciseControlsEnabled;

    [Key("AccessibilityControlsEnabled")]
    public bool AccessibilityControlsEnabled;

    [Key("HarmonyControlsSensitivityLevel")]
    public HarmonyControlsSensitivityLevel HarmonyControlsSensitivityLevel = HarmonyControlsSensitivityLevel.Medium;

    [Key("HasSeenHarmonyTutorialLaunchPopup")]
    public bool HasSeenHarmonyTutorialLaunchPopup;

    [Key("TutsComp")]
    public TutorialCompletionData TutorialsCompleted = new();

    [Key("ESWST")]
    public bool HasEverShownWaterslideTutorial;

    [Key("ShowFriendMarkers", Merge = Merge.Or)]
    public bool ShowFriendMarkers = true;

    [Key("SoundVolume")]
    public float SoundVolume = 0.75f;

    [Key("MusicVolume")]
    public float MusicVolume = 0.5f;

    // Friends and ads
    [Key("ConnectedToFacebook", Merge = Merge.Or)]
    public bool HasConnectedToFacebook;

    [Key("HasSeenFacebookPopUpInTitle", Merge = Merge.Or)]
    public bool HasSeenFacebookPopUpInTitle;

    [Key("FacebookScore")]
    public long FacebookScore;

    [Key("FBIDDK", Default = null)]
    public string? FBID = "";

    [Key("FHSDK")]
    public long FacebookHighScore;

    [Key("DeviceOwnerFBID", Default = null)]
    public string? DeviceOwnerFBID = "";

    [Key("LeaderBoardPopupControl", Default = 0, Merge = Merge.Or)]
    public int LeaderBoardPopupControl = 6;

    [Key("WeeklyBoardID", Default = null)]
    public string? WeeklyBoardID = "";

    [Key("NoOfGamesPlayedSinceReset", Merge = Merge.Or)]
    public int NoOfGamesPlayedSinceReset;

    [Key("NOAWDK")]
    public long NoOfAdsWatched = -3;

    [Key("WAFIDK")]
    public long WatchAdFeatureId;

    [Key("FirstWeekRewardDone")]
    public bool WatchAdsRewardDone;

    [Key("ATTpopUpDone", Merge = Merge.Or)]
    public bool ATTpopUpDone;

    [Key("SecondWeekRewardDone", Merge = Merge.Or)]
    public bool SecondWeekRewardDone;

    [Key("ShowFBPopupOnStart", Merge = Merge.Or)]
    public bool ShowFBPopupOnStart;

    [Key("ShowFBPopupOnResult", Merge = Merge.Or)]
    public bool ShowFBPopupOnResult;

    [Key("LikeFB", Merge = Merge.Or)]
    public bool HasLikedOnFacebook;

    [Key("LikeTw", Merge = Merge.Or)]
    public bool HasLikedOnTwitter;

    [Key("LastPromoNumber")]
    public int LastPromoNumber;

    [Key("HasHighScoreEncodingRectificationDone")]
    public bool HasHighScoreEncodingRectificationDone;

    // What has been shown
    [Key("HSCCI", Merge = Merge.Or)]
    public bool HasShownCharacterCardInstructions;

    [Key("HSAS", Merge = Merge.Or)]
    public bool HasSeenArtifactStore;

    [Key("HSPS", Merge = Merge.Or)]
    public bool HasSeenPowerupStore;

    [Key("HSNAS", Merge = Merge.Or)]
    public bool HasSeenNagForArtifactStore;

    [Key("GCTUT", Merge = Merge.Or)]
    public bool HasSeenGCTutorial;

    [Key("HSNPS", Merge = Merge.Or)]
    public bool HasSeenNagForPowerupStore;

    [Key("HSGPGSN", Merge = Merge.Or)]
    public bool HasSeenPlayGameNag;

    [Key("HSMS", Merge = Merge.Or)]
    public bool HasSeenMapScreen;

    [Key("HSMST", Merge = Merge.Or)]
    public bool HasSeenTipForMapScreen;

    [Key("HSTTC", Merge = Merge.Or)]
    public bool HasSeenTipTokenCharacter;

    [Key("CSSC", Merge = Merge.Or)]
    public bool CanSeenSocialContent;

    [Key("HSRSC", Merge = Merge.Or)]
    public bool HasSeenRunnerSelectScreen;

    /// <summary>Weights of the collectables, usual and special. GameProfile adds the first ones.</summary>
    [Key("CollectProb")]
    public List<int> CollectableProbabilities = [];

    [Key("CollectSpecProb")]
    public List<int> CollectableSpecialProbabilities = [];

    [Key("HSNTSP", Merge = Merge.Or)]
    public bool HasSeenNagToSwitchPower;

    /// <summary>The player has seen an offer of a region that still stands.</summary>
    [Key("MLTOA")]
    public bool MapLtOActivated;

    /// <summary>The region of that offer.</summary>
    [Key("MLTOR")]
    public int MapLtORegion = RegionManager.InvalidID;

    [Key("CFTUESDK", Merge = Merge.Or)]
    public FTUEUserStatus CurrentFTUEStatus;

    [Key("HSFTUEOPDK", Merge = Merge.Or)]
    public bool HasSeenFTUEObjectivePopupInPostGame;

    [Key("HSCRSFTUEDK", Merge = Merge.Or)]
    public bool HasCompletedRunnerSelectFTUE;

    [Key("HSRSSFTUEDK", Merge = Merge.Or)]
    public bool HasSeenRegionSelectionScreenFTUE;

    [Key("HSPUSFTUEDK", Merge = Merge.Or)]
    public bool HasSeenPowerupScreenFTUE;

    [Key("HSDCMFTUEDK", Merge = Merge.Or)]
    public bool HasSeenDCMFTUEPopup;

    [Key("HSDCMDFTUEDK", Merge = Merge.Or)]
    public bool HasSeenDCMDialogFTUEPopup;

    [Key("HSDUFTUEDK", Merge = Merge.Or)]
    public bool HasSeenDCM2UpdatePopup;

    [Key("HSTSFTUEPDK", Merge = Merge.Or)]
    public bool HasSeenTitleScreenFTUEPopup;

    [Key("HSCFTUEDK", Merge = Merge.Or)]
    public bool HasSeenChallengesFTUE;

    [Key("HSPPFTUEDK", Merge = Merge.Or)]
    public bool HasSeenPlayerProfileFTUE;

    // Both values have always had the same key: seeing one page counts for both.
    [Key("HSMSFTUEDK", Merge = Merge.Or, IsShared = true)]
    public bool HasSeenMapSelectFTUE;

    [Key("HSMSFTUEDK", Merge = Merge.Or, IsShared = true)]
    public bool HasSeenMiniShopFTUE;

    [Key("HSLFTUEDK", Merge = Merge.Or)]
    public bool HasSeenLeaderboardScreenFTUE;

    [Key("HSPFTUEDK", Merge = Merge.Or)]
    public bool HasSeenPotionsFTUEPopup;

    [Key("RPFTUEDK", Merge = Merge.Or)]
    public bool RemovePotionsFTUEFromNB;

    [Key("RDCMFTUEDK", Merge = Merge.Or)]
    public bool RemoveDCMFTUEFromNB;

    /// <summary>-1 until the player has chosen a level.</summary>
    [Key("QS")]
    public int Quality = -1;

    [Key("MNID", Always = true)]
    public DateTime MerchandiseNewItemDate = KorvexDateTimeHelper.KorvexMinDateTime;

    [Key("FALVDT", Always = true)]
    public DateTime FacebookAlertLastVisitedDateTime = KorvexDateTimeHelper.KorvexMinDateTime;

    [Key("CloudSavedVersion")]
    public int CloudSavedVersion = 1;

    // Carried along for other parts of the game: they take them when the save is read and put them back before it is written.
    [Key("CharacterUnlockInfos")]
    public Dictionary<int, List<ItemUnlockInfo>> CharacterUnlockInfos = [];

    [Key("StoreItems")]
    public Dict ProductAndDealsDict = [];

    [Key("StoreItemsOrder")]
    public Dict ProductAndDealsOrderDict = [];

    /// <summary>A list; a text in older saves.</summary>
    [Key("Promos")]
    public object? Promos;

    [Key("PromoConfig")]
    public Dict PromoConfig = [];

    /// <summary>The last best score that the server knew, by character.</summary>
    [Key("CHSB")]
    public Dict CloudHighScoreBackup = [];

    /// <summary>The player's open requests to support, by number.</summary>
    [Key("Support")]
    public Dictionary<string, ReimbursementData> Support = [];

    [Key("GS", Merge = Merge.Deep)]
    public GameServicesData GameServices = new();

    // Goods and rewards on their way
    [Key("PDILDK")]
    public List<DuplicatedItem> PendingDuplicatedItemList = [];

    [Key("PRURYDK")]
    public List<string> ProcessedRevURewardUts = [];

    [Key("OWLCDK", Always = true, Merge = Merge.Or)]
    public int OfferWallsLaunchedCount;

    [Key("LOWLTDK", Always = true, Merge = Merge.Max)]
    public DateTime LastOfferWallLaunchTime;

    [Key("LOWRRTDK", Always = true, Merge = Merge.Max)]
    public DateTime LastOfferWallRewardReceivedTime;

    [Key("EWRDK")]
    public List<RewardData> ExpectedWatchAdsRewards = [];

    [Key("PMSCDK", Always = true, Merge = Merge.Or)]
    public int PreviousWatchAdEventMaxStreakCount;

    [Key("PACTDK")]
    public List<string> ProductsAwaitingConfirmation_Telemetry = [];

    [Key("FTUECDDK")]
    public FTUECompletionData FTUECompletionData = new();

    /// <summary>Yuan that the player has paid in all.</summary>
    [Key("ARmb", Merge = Merge.Max)]
    public float allRmb;

    /// <summary>The whole save of the classic game, as one text.</summary>
    [Key("ZP1Data", Default = null)]
    public string? ZP1Data = "";

    /// <summary>A player was read from an older layout: save him in the new one soon.</summary>
    public bool HasOldPlayers { get; private set; }

    public PlayerStats? FindPlayerStats(int playerID) => Players.Find(p => p.playerId == playerID);

    /// <summary>Moves a player to another account.</summary>
    public void HandOver(string from, string to)
    {
        if (FindPlayerStats(PlayerStats.IdOf(from)) is { } player)
            player.playerId = PlayerStats.IdOf(to);
        ZP1Data = ZP1_RecordManager.HandOver(ZP1Data, to);
    }

    public override Dict ToDict()
    {
        // Never earlier than the last save, also when the clock was set back: this one is the newer.
        var (now, last) = (Time.UtcNow, SavedAt.ToUniversalTime());
        SavedAt = now > last ? now : last;
        return base.ToDict();
    }

    /// <summary>The save in the form that the account's server keeps.</summary>
    public Dict ToCloudDict()
    {
        var dict = ToDict();
        foreach (string key in _notForTheCloud)
            dict.Remove(key);
        return dict;
    }

    /// <summary>The server's copy in the form that a device keeps: the device's own parts are put back.</summary>
    /// <param name="device">The last save of the device.</param>
    public Dict ToDictOn(Dict device)
    {
        var dict = ToCloudDict();
        // Copies of earlier versions contain no news: keep the device's.
        foreach (string key in PromoConfig.Count > 0 ? _notForTheCloud : [.. _notForTheCloud, .. _news])
            if (device.TryGetValue(key, out object? own))
                dict[key] = own;
        return dict;
    }

    /// <summary>Reads a save of this layout or an older one. Returns what is wrong with it, or null.</summary>
    public SaveFault? Read(Dict dict)
    {
        int version = DictionaryHelper.ReadInt(dict, "version", -1);
        if (version < 0)
            return new(SaveCondition.Damaged, "VersionKeyNotFound_");
        if (version > CurrentVersion)
            return new(SaveCondition.Newer, "InvalidVersion_" + version);
        if (dict.GetValueOrDefault("Players") is not List<object?> || !FromDict(dict))
            return new(SaveCondition.Damaged, "DeserializeVersion7_PlayersKeyMissingOrLoadedListWasNull");
        Version = CurrentVersion;
        return null;
    }

    public override bool FromDict(Dict dict)
    {
        bool complete = base.FromDict(dict);
        var oldCharacters = dict.GetValueOrDefault("Characters") as List<object?> ?? [];
        foreach (var player in Players.Where(p => p.IsOld))
        {
            player.TakeOldCharacters(oldCharacters.OfType<Dict>());
            HasOldPlayers = true;
        }
        ReadOldStreak(dict);
        ReadOldChallenges(dict);
        // In older saves the quality has another key, and its level 2 is the present level 3.
        if (dict.TryGetValue("Q", out object? old))
        {
            if (!dict.ContainsKey("QS"))
                Quality = Stored.Int(old);
            if (Quality == 2)
                Quality = 3;
        }
        return complete;
    }

    /// <summary>Older saves kept the streak of daily challenges outside the player.</summary>
    void ReadOldStreak(Dict dict)
    {
        if (Players.Count == 0)
            return;
        if (dict.TryGetValue("LCD", out object? last))
            Players[0].LastDailyChallengeCompletionDateLocal = KorvexDateTimeHelper.Unpack(Stored.Int64(last));
        if (!dict.TryGetValue("CCD", out object? streak))
            return;
        Players[0].CurrentDailyStreak = Stored.Int(streak);
        Players[0].LongestDailyStreak = Math.Max(Players[0].LongestDailyStreak, Players[0].CurrentDailyStreak);
    }

    /// <summary>Older saves kept the challenges of the week outside the player, with each task in place of the title.</summary>
    void ReadOldChallenges(Dict dict)
    {
        List<ChallengeProtoData> old = [];
        if (Players.Count == 0 || !DictionaryHelper.ReadCustomList(dict, "Challenges", old))
            return;
        var (now, week) = (Time.LocalNow, Players[0].WeeklyChallengesActive);
        foreach (var challenge in old)
        {
            if (week.Count >= ChallengeManager.ChallengesPerWeek)
                return;
            if (challenge.ChallengeType != ChallengeType.Weekly || now < challenge.StartDate || challenge.EndDate <= now)
                continue;
            if (challenge.Title.Length > 0)
            {
                string task = challenge.Title.Replace('\n', ' ');
                (challenge.Title, challenge.DescriptionPreEarned, challenge.DescriptionEarned) = (
                    challenge.DescriptionPreEarned,
                    task,
                    ChallengeManager.ConstructEarnedString(task)
                );
            }
            week.Add(challenge);
        }
    }

    /// <summary>Merges another copy of the save into this one. The other copy must not be used any more.</summary>
    /// <param name="inFileLocation">The copy comes from this device, so balances and streaks count, too.</param>
    public void ResolveConflicts(GameProfileData other, bool inFileLocation)
    {
        KorvexLog.Log(LogChannel, "GameProfileData:ResolveConflicts");
        if (Players.Count != other.Players.Count)
            KorvexLog.Log(LogChannel, "\tMismatched players count: {0} vs {1}", Players.Count, other.Players.Count);
        MergeWith(other);
        ZP1Data = GameProfile.SharedInstance.Account.JoinClassicRecords(ZP1Data, other.ZP1Data);
        foreach (var (id, theirs) in other.Support)
            if (!Support.TryAdd(id, theirs))
                Support[id].MergeWith(theirs);
        foreach (var theirs in other.Players)
        {
            if (FindPlayerStats(theirs.playerId) is { } mine)
                mine.ResolveConflicts(theirs, inFileLocation);
            else
                Players.Add(theirs);
        }
    }
}
