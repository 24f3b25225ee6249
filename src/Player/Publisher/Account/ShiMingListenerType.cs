namespace Zephyrine;

/// <summary>Why a player may not go on, in the numbers of the publisher's server.</summary>
public enum ShiMingListenerType
{
    None = -1,
    POLICY_MINORS_PLAYTIMELIMIT = 4,
    POLICY_NO_AUTH_PLAYTIMELIMIT = 5,
    POLICY_MINORS_PAYMENTLIMIT = 6,
    POLICY_NO_AUTH_PAYMENTLIMIT = 7,
    POLICY_MINORS_CURFEWLIMIT = 11,
    POLICY_CHILD_MANAGE_ADULT_PLAY_TIME_LIMIT = 16,
    POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT = 17,
    POLICY_CHILD_MANAGE_ADULT_PAYMENT_LIMIT = 18,
    POLICY_CHILD_MANAGE_CHILD_PAYMENT_LIMIT = 19,
}

/// <summary>What the channel that spreads this copy knows of its player's name.</summary>
public enum ChannelLoginShiMingListenerType
{
    None = -1,
    KEY_CHANNEL_CERTIFICATION_UNKNOWN = 1,
    KEY_CHANNEL_CERTIFICATION_UNNAMED,
    KEY_CHANNEL_CERTIFICATION_CHILDREN,
    KEY_CHANNEL_CERTIFICATION_ADULT,
    KEY_CHANNEL_CERTIFICATION_NAMED,
}

/// <summary>What the publisher's server says of a player's age, and of the time that he may play. It is never kept.</summary>
public sealed class RealNameReport : Record
{
    /// <summary>Higher ones mean that his name has been verified.</summary>
    const int Unnamed = 1;

    [Key("limit")]
    public ShiMingListenerType Limit = ShiMingListenerType.None;

    /// <summary>The server's own words for the limit, in place of the game's.</summary>
    [Key("desc")]
    public string Description = "";

    /// <summary>Seconds left to play; -1 where nobody counts.</summary>
    [Key("remainingPlayTime")]
    public int RemainingPlayTime = -1;

    /// <summary>"0" for none.</summary>
    [Key("limitStatus")]
    public string LimitStatus = "0";

    [Key("status")]
    public int Status;

    [Key("channelStatus")]
    public ChannelLoginShiMingListenerType Channel = ChannelLoginShiMingListenerType.None;

    [Key("age")]
    public int Age;

    /// <summary>The page on which a player's name is verified, and the one for parents.</summary>
    [Key("verifyUrl")]
    public string VerificationPage = "";

    [Key("parentUrl")]
    public string ParentPage = "";

    /// <summary>Parents are reminded of their page after so many days.</summary>
    [Key("parentMode")]
    public bool RemindsParents;

    [Key("parentInterval")]
    public int ParentInterval;

    public bool IsVerified => Status > Unnamed || Channel > ChannelLoginShiMingListenerType.KEY_CHANNEL_CERTIFICATION_UNNAMED;

    /// <summary>Servers write numbers as texts and texts as numbers, and yes as 1.</summary>
    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        (Limit, Channel) = (Member("limit", Limit), Member("channelStatus", Channel));
        LimitStatus = Stored.TextOf(dict.GetValueOrDefault("limitStatus") ?? LimitStatus);
        RemindsParents |= Stored.Int(dict.GetValueOrDefault("parentMode")) == 1;
        return isComplete;

        T Member<T>(string key, T known)
            where T : struct, Enum =>
            Enum.TryParse(Stored.TextOf(dict.GetValueOrDefault(key)), out T member) && Enum.IsDefined(member) ? member : known;
    }

    /// <summary>What the player is told once, and not with each answer that repeats it.</summary>
    public (ShiMingListenerType, string, bool) News => (Limit, LimitStatus, IsVerified);
}
