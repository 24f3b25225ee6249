using System.Globalization;
using System.Reflection;
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>
/// One player: what he owns and has achieved. Methods that change it are in files beside this one, one for each kind of thing.
/// </summary>
public sealed class PlayerStats : PlayerOccasions
{
    public const string LogChannel = "PlayerStats";
    const int CurrentVersion = 2;

    /// <summary>Keys of this class. The first layout contained only those of the base class; these came with the next one.</summary>
    static readonly HashSet<string> _sinceVersion1 =
    [
        .. typeof(PlayerStats)
            .GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            .Select(m => m.GetCustomAttribute<KeyAttribute>()?.Name)
            .OfType<string>(),
    ];

    [Key("v", Always = true, Default = 0)]
    public int Version { get; private set; } = CurrentVersion;

    /// <summary>The number of the player's account.</summary>
    [Key("pid")]
    public int playerId;

    [Key("coinCount")]
    public int CoinCount { get; internal set; }

    /// <summary>Gems.</summary>
    [Key("specialCurrencyCount")]
    public int SpecialCurrencyCount { get; internal set; }

    [Key("scrollCount")]
    public int ScrollCount { get; internal set; }

    [Key("LCC", Merge = Merge.Max)]
    public int LifetimeCoins { get; internal set; }

    [Key("LSCC", Merge = Merge.Max)]
    public int LifetimeGems { get; internal set; }

    [Key("activePlayerCharacter")]
    public int activePlayerCharacter;

    /// <summary>The scores were not sent to the game services yet.</summary>
    [Key("gameCenterNeedsUpdate", Default = false, Omit = false)]
    public bool gameCenterNeedsUpdate = true;

    [Key("artifactsPurchased")]
    public List<int> artifactsPurchased = [];

    [Key("artifactsDiscovered", Merge = Merge.Union)]
    public List<int> artifactsDiscovered = [];

    [Key("objectives", Merge = Merge.Union)]
    public List<int> objectivesEarned = [];

    [Key("powersPurchased", Merge = Merge.Union)]
    public List<int> powersPurchased = [];

    /// <summary>The device that reports have last named.</summary>
    [Key("hashID")]
    public string? hashID;

    /// <summary>0 to 999; -1 until it is needed.</summary>
    [Key("abgid", Omit = 0)]
    internal int DrawnABGroup = -1;

    [Key("iappc", Merge = Merge.Max)]
    public int iapPurchaseCount;

    [Key("iapms", Merge = Merge.Max)]
    public int iapMoneySpent;

    [Key("iapt")]
    public IAPEventTrackingInfo IAPTrackingInfo = new();

    /// <summary>By product.</summary>
    [Key("siapt", Always = true)]
    public Dictionary<string, IAPEventTrackingInfo> SpecificIAPTrackingInfo = [];

    /// <summary>One for each payment.</summary>
    [Key("PAID")]
    public List<Receipt> Receipts = [];

    [Key("LPRID")]
    public int LastPlayedRegion;

    [Key("gameStats")]
    public GameStatsManager GameStatsMgr = new();

    [Key("ldcs")]
    public int LongestDailyStreak;

    [Key("cdcs")]
    public int CurrentDailyStreak;

    /// <summary>The streak that a missed day has ended. It goes on if only the clock was ahead.</summary>
    [Key("edcs")]
    public int EndedDailyStreak;

    [Key("CSRADK")]
    public bool ChallengeStreakAwarded;

    [Key("ldccdl", Always = true)]
    public DateTime LastDailyChallengeCompletionDateLocal;

    [Key("dca")]
    public List<ChallengeProtoData> DailyChallengesActive = [];

    [Key("wca")]
    public List<ChallengeProtoData> WeeklyChallengesActive = [];

    [Key("fca")]
    public List<ChallengeProtoData> FriendChallengesActive = [];

    [Key("rcc", Merge = Merge.Max)]
    public int RegionChallengesCompeted;

    [Key("rctt", Merge = Merge.Max)]
    public int RegionChallengesTopTier;

    [Key("hccfl")]
    public bool HasCleanedCollectablesFoundList;

    [Key("SBC", Omit = 0)]
    public float SecondsBetweenChests = 210;

    [Key("CollectablesFound")]
    public List<CollectableFoundData> CollectablesFound = [];

    /// <summary>Finds from another copy of the save, which count once the definitions of collectables are loaded.</summary>
    [Key("PendingCollectablesFound")]
    public List<CollectableFoundData> PendingCollectablesFound = [];

    /// <summary>
    /// The finds of a run that may still go on. Only a save contains them: if the player never returns to the run, the next start gives
    /// them.
    /// </summary>
    [Key("ofinds")]
    public RunFinds OpenFinds = new();

    /// <summary>Tokens that the player has, by character and by region.</summary>
    [Key("CTKN")]
    public Dictionary<int, int> CharacterTokens = [];

    [Key("RTKN")]
    public Dictionary<int, int> RegionTokens = [];

    /// <summary>Tokens that were spent on each character or region.</summary>
    [Key("UCTKN")]
    public Dictionary<int, int> UsedCharacterTokens = [];

    [Key("URTKN")]
    public Dictionary<int, int> UsedRegionTokens = [];

    [Key("Buffs")]
    public List<Buff> buffs = [];

    [Key("objectivesActiveData")]
    public List<ObjectiveProtoData> objectivesActive = [];

    [Key("PotionsAvailableData")]
    public List<PotionData> potionsAvailable = [];

    [Key("WBRewardsAvailableData")]
    public List<WBRewardsData> WBRewardsAvailable = [];

    /// <summary>The kinds of potions of which the player has received his free ones.</summary>
    [Key("PotionsGiveAwayData", Always = true)]
    public List<EPotiontype> potionsGiveAway = [];

    [Key("Characters")]
    public List<PlayableCharacter> Characters = [];

    [Key("CharacterAttachments")]
    public List<AvailableCharacterAttachment> CharacterAttachments = [new()];

    [Key("CharacterPets")]
    public List<AvailableCharacterPet> CharacterPets = [new()];

    /// <summary>The regions as their catalogue saved them.</summary>
    [Key("RM")]
    public Dict Regions = [];

    /// <summary>-1 for none.</summary>
    [Key("PCSI")]
    public int PreferredCoinSetID = -1;

    [Key("RCPDM")]
    public RegionChallengePlayerDataManager RegionChallengePlayerDataMgr = new();

    /// <summary>Asked for a bonus when character tokens are added. If several listen, the last answer counts.</summary>
    public event Func<int, int>? OnCharacterTokensAddedEvent;

    internal int AskForMoreCharacterTokens(int amount) => OnCharacterTokensAddedEvent?.Invoke(amount) ?? 0;

    /// <summary>Asks whether a reward keeps advertisements away at present.</summary>
    public event Func<bool>? OnWinbackNoadsActivatedEvent;
    internal bool IsFreeOfAdsByReward => OnWinbackNoadsActivatedEvent?.Invoke() ?? false;

    internal PlayableCharacter? LastActiveCharacter;

    /// <summary>The last collectable that was found since the game started; -1 for none.</summary>
    public int LastCollectableFoundID { get; internal set; } = -1;

    /// <summary>The player's number in an account; 0 for an account whose id is a name.</summary>
    public static int IdOf(string userId) =>
        int.TryParse(userId, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;

    public PlayerStats() { }

    /// <summary>Makes a new player, with what all players own.</summary>
    public PlayerStats(int newPlayerId)
    {
        playerId = newPlayerId;
        Reset();
    }

    /// <summary>Takes the player back to the start, but keeps statistics, tokens, streaks and characters.</summary>
    public override void Reset()
    {
        CoinCount = SpecialCurrencyCount = ScrollCount = LifetimeCoins = LifetimeGems = 0;
        activePlayerCharacter = CharacterManager.DefaultCharacterID;
        gameCenterNeedsUpdate = true;
        LastPlayedRegion = 0;
        artifactsPurchased = [];
        artifactsDiscovered = [];
        objectivesEarned = [];
        objectivesActive = [];
        RankNews = 0;
        potionsAvailable = [];
        potionsGiveAway = [];
        WBRewardsAvailable = [];
        buffs = [];
        this.InitializePowerList();
        if (Characters.Count == 0)
            this.InitializeCharacterList();
        LastActiveCharacter = null;
        (CharacterAttachments, CharacterPets) = ([new()], [new()]);
        (CollectablesFound, PendingCollectablesFound) = ([], []);
        DailyChallengesActive = [];
        WeeklyChallengesActive = [];
        MissionsActive = [];
        DCCharacterRewardId = -1;
        DCTotemBuffActivated = false;
        (TotalTotemsCollectedInaDay, TotalTotemsCollectedForCharReward) = (0, 0);
    }

    // Reading

    /// <summary>The player was read from a layout that kept the characters outside of him.</summary>
    public bool IsOld => Version < CurrentVersion;

    /// <summary>Older layouts name the region that was played last.</summary>
    string? _lastRegionName;

    /// <summary>That name, once, for a player of an older layout.</summary>
    public string? TakeNameOfLastRegion()
    {
        string? name = _lastRegionName;
        _lastRegionName = null;
        return name;
    }

    public override bool FromDict(Dict dict)
    {
        int version = DictionaryHelper.ReadInt(dict, "v");
        base.FromDict(version >= 1 ? dict : new(dict.Where(entry => !_sinceVersion1.Contains(entry.Key))));
        Version = version;
        if (version >= 1)
            ReadOldForms(dict);
        else
            this.InitializePowerList();

        artifactsPurchased = [.. artifactsPurchased.Distinct()];
        artifactsDiscovered = [.. artifactsDiscovered.Distinct()];
        objectivesEarned = [.. objectivesEarned.Distinct()];
        powersPurchased = [.. powersPurchased.Distinct()];
        objectivesActive = [.. objectivesActive.DistinctBy(o => o.ID)];
        CoinCount = AtLeastNone(CoinCount, "Player coinCount < 0... clamping");
        SpecialCurrencyCount = AtLeastNone(SpecialCurrencyCount, "Player specialCurrentCount < 0... clamping");
        ScrollCount = AtLeastNone(ScrollCount, "Player _ScrollCount < 0... clamping");
        LongestDailyStreak = Math.Max(LongestDailyStreak, CurrentDailyStreak);
        if (LifetimeCoins < 1 || LifetimeGems < 1)
            (LifetimeCoins, LifetimeGems) = (
                GameStatsMgr.GetCumulativeStat(Type.TotalCoinsCollected),
                GameStatsMgr.GetCumulativeStat(Type.TotalGemsCollected)
            );

        if (version < 2)
            Characters = [];
        Characters = [.. Characters.DistinctBy(c => c.CharacterId)];
        // A player needs at least one character.
        if (Characters.Count == 0)
            this.InitializeCharacterList();
        if (version < 2)
            (CharacterAttachments, CharacterPets) = ([], []);
        CharacterAttachments.Insert(0, new());
        CharacterPets.Insert(0, new());
        return true;
    }

    static int AtLeastNone(int balance, string warning)
    {
        KorvexLog.WarnIf(balance < 0, LogChannel, warning);
        return Math.Max(0, balance);
    }

    void ReadOldForms(Dict dict)
    {
        if (dict.GetValueOrDefault("gameStats") is not Dict)
        {
            LegacyStats.Read(dict, GameStatsMgr);
            GameStatsMgr.GetCumulativeStats();
        }
        if (dict.TryGetValue("lpr", out object? region))
        {
            _lastRegionName = region as string;
            LastPlayedRegion = 0;
        }
        if (dict.TryGetValue("RegInfo", out object? regions))
            Regions = new() { ["RegInfo"] = regions };
    }

    /// <summary>
    /// Reads the characters of the last layout, which kept one list for all players, with a mark on those that were owned.
    /// </summary>
    public void TakeOldCharacters(IEnumerable<Dict> characters)
    {
        foreach (var stored in characters)
        {
            int id = DictionaryHelper.ReadInt(stored, "cid", -1);
            if (id < 0)
                continue;
            var owned = this.GetPlayableCharacter(id);
            if (owned is null && DictionaryHelper.ReadBool(stored, "u"))
                Characters.Add(owned = new() { CharacterId = id });
            if (owned is not null)
                owned.CurrPowerId = DictionaryHelper.ReadInt(stored, "pid", owned.CurrPowerId);
        }
        Version = CurrentVersion;
    }

    // Writing

    public override Dict ToDict()
    {
        var dict = base.ToDict();
        dict["v"] = CurrentVersion;
        LeaveOutNone("CharacterAttachments", "AttachmentId", AvailableCharacterAttachment.InvalidId);
        LeaveOutNone("CharacterPets", "PetId", AvailableCharacterPet.InvalidId);
        return dict;

        void LeaveOutNone(string key, string idKey, int none)
        {
            if (dict.GetValueOrDefault(key) is not List<object?> owned)
                return;
            owned.RemoveAll(one => one is Dict item && none.Equals(item[idKey]));
            if (owned.Count == 0)
                dict.Remove(key);
        }
    }
}
