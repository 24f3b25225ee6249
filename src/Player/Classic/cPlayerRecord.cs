namespace Zephyrine;

/// <summary>What the classic game remembers of its player.</summary>
public sealed class cPlayerRecord : Record
{
    /// <summary>Numbers that do not begin at 0.</summary>
    static readonly Dictionary<RecordFlagType, int> _firstFlags = new()
    {
        [RecordFlagType.kRecordFlagVideoAdOfferAvailable] = 1,
        [RecordFlagType.kRecordFlagVideoAdPercentFlurry] = 100,
        [RecordFlagType.kRecordFlagVideoAdReward] = 250,
        [RecordFlagType.kRecordFlagFullScreenAdOfferAvailable] = 1,
        [RecordFlagType.kRecordFlagFullScreenAdPercentFaad] = 50,
        [RecordFlagType.kRecordFlagFullScreenAdReward] = 5000,
        [RecordFlagType.kRecordFlagFullScreenAdDisableCost] = 2500,
        [RecordFlagType.kRecordFlagFacebookOfferAvailable] = 1,
        [RecordFlagType.kRecordFlagFacebookOfferReward] = 250,
        [RecordFlagType.kRecordFlagFullScreenAdFrequency] = 100,
        [RecordFlagType.kRecordFlagTwitterOfferAvailable] = 1,
    };

    [Key("playerId", Always = true)]
    public int playerId;

    [Key("bestScore", Always = true, Merge = Merge.Max)]
    public int bestScore;

    [Key("bestCoinScore", Always = true, Merge = Merge.Max)]
    public int bestCoinScore;

    [Key("bestDistanceScore", Always = true, Merge = Merge.Max)]
    public int bestDistanceScore;

    [Key("lifetimePlays", Always = true, Merge = Merge.Max)]
    public int lifetimePlays;

    [Key("lifetimeCoins", Always = true, Merge = Merge.Max)]
    public int lifetimeCoins;

    [Key("lifetimeDistance", Always = true, Merge = Merge.Max)]
    public int lifetimeDistance;

    [Key("coinCount", Always = true)]
    public int coinCount;

    [Key("scoreMultiplier", Always = true, Merge = Merge.Max)]
    public int scoreMultiplier = 1;

    [Key("activePlayerCharacter", Always = true)]
    public int activePlayerCharacter;

    /// <summary>By <see cref="StoreItemType"/>.</summary>
    [Key("storeItemLevel", Always = true)]
    public List<int> storeItemLevel = [.. new int[(int)StoreItemType.kStoreItemCount]];

    /// <summary>By <see cref="RecordFlagType"/>.</summary>
    [Key("flags", Always = true)]
    public List<int> flags = MakeFlags();

    static List<int> MakeFlags() =>
        [.. Enumerable.Range(0, (int)RecordFlagType.kRecordFlagCount).Select(static i => _firstFlags.GetValueOrDefault((RecordFlagType)i))];

    /// <summary>The last run has not been sent to leaderboards yet.</summary>
    [Key("gameCenterNeedsUpdate", Always = true)]
    public bool gameCenterNeedsUpdate = true;

    [Key("isBindSns", Always = true)]
    public bool isBindSns;

    /// <summary>A VIP without an end, as only the earlier edition had them.</summary>
    [Key("isVip", Always = true)]
    public bool isVip;

    /// <summary>The number of the last day as VIP.</summary>
    [Key("vipLastDay", Always = true)]
    public int vipLastDay;

    /// <summary>Revivals that the player used on his last day with one, and the number of that day.</summary>
    [Key("ResurrectCount", Always = true)]
    public int ResurrectCount;

    [Key("fistMysteryBox", Always = true)]
    public bool fistMysteryBox = true;

    [Key("resurrectDay")]
    public int ResurrectDay;

    /// <summary>The earlier edition kept its sign-in calendar here.</summary>
    [Key("sevenSignKey")]
    public SevenSignProgress SevenSign = new();

    /// <summary>The last line of the news that was carried out, and the name by which the news know the player.</summary>
    [Key("Instruction", Merge = Merge.Max)]
    public int Instruction;

    [Key("HashID")]
    public string HashID = "";

    public override Dict ToDict()
    {
        var dict = base.ToDict();
        // Other programs read these as numbers.
        dict["storeItemLevel"] = storeItemLevel.ConvertAll(static level => (object?)level);
        dict["flags"] = flags.ConvertAll(static flag => (object?)flag);
        return dict;
    }

    public override bool FromDict(Dict dict)
    {
        bool complete = base.FromDict(dict);
        // Saves of earlier versions have fewer things.
        while (storeItemLevel.Count < (int)StoreItemType.kStoreItemCount)
            storeItemLevel.Add(0);
        while (flags.Count < (int)RecordFlagType.kRecordFlagCount)
            flags.Add(0);
        // In older saves all these numbers are 0, without a meaning: begin with the usual ones.
        if (flags.TrueForAll(static flag => flag == 0))
            flags = MakeFlags();
        return complete;
    }
}
