namespace Zephyrine;

/// <summary>What the classic game remembers of its player.</summary>
public sealed class cPlayerRecord : Record
{
    const int Flags = 36;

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

    /// <summary>Only the earlier edition knew VIPs without an end, and kept its sign-in calendar here.</summary>
    [Key("isVip")]
    public bool isVip;

    [Key("sevenSignKey")]
    public SevenSignProgress SevenSign = new();

    /// <summary>The number of the last day as VIP, and that of the last day with a revival.</summary>
    [Key("vipLastDay")]
    public int vipLastDay;

    [Key("resurrectDay")]
    public int ResurrectDay;

    /// <summary>Revivals of that day.</summary>
    [Key("ResurrectCount")]
    public int ResurrectCount;

    /// <summary>The last line that <see cref="ClassicPromotion"/> has carried out, and the name by which it knows the player.</summary>
    [Key("Instruction", Merge = Merge.Max)]
    public int Instruction;

    [Key("HashID")]
    public string HashID = "";

    /// <summary>By <see cref="StoreItemType"/>.</summary>
    [Key("storeItemLevel", Always = true)]
    public List<int> storeItemLevel = [.. new int[(int)StoreItemType.kStoreItemCount]];

    [Key("flags", Always = true)]
    public List<int> flags = [.. new int[Flags]];

    public override bool FromDict(Dict dict)
    {
        bool complete = base.FromDict(dict);
        // Earlier versions sold fewer things.
        while (storeItemLevel.Count < (int)StoreItemType.kStoreItemCount)
            storeItemLevel.Add(0);
        while (flags.Count < Flags)
            flags.Add(0);
        return complete;
    }
}
