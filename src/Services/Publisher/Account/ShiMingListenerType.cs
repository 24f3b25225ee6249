namespace Zephyrine;

/// <summary>Why a player may not go on, by the numbers of the publisher's server.</summary>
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

/// <summary>What the channel of this copy knows about the player's name.</summary>
public enum ChannelLoginShiMingListenerType
{
    None = -1,
    KEY_CHANNEL_CERTIFICATION_UNKNOWN = 1,
    KEY_CHANNEL_CERTIFICATION_UNNAMED,
    KEY_CHANNEL_CERTIFICATION_CHILDREN,
    KEY_CHANNEL_CERTIFICATION_ADULT,
    KEY_CHANNEL_CERTIFICATION_NAMED,
}

/// <summary>The server's answer about the player's age and the time that he may play. It is never saved.</summary>
public sealed class RealNameReport : Record
{
    /// <summary>With a higher status, the name is verified.</summary>
    const int Unnamed = 1;

    [Key("limit")]
    public ShiMingListenerType Limit = ShiMingListenerType.None;

    /// <summary>The server's own text for the limit, which replaces the game's.</summary>
    [Key("desc")]
    public string Description = "";

    /// <summary>Seconds left to play; -1 when they are not counted.</summary>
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

    /// <summary>The web pages for verifying a name, and for parents.</summary>
    [Key("verifyUrl")]
    public string VerificationPage = "";

    [Key("parentUrl")]
    public string ParentPage = "";

    /// <summary>Whether parents are reminded of their page after some days.</summary>
    [Key("parentMode")]
    public bool RemindsParents;

    [Key("parentInterval")]
    public int ParentInterval;

    public bool IsVerified => Status > Unnamed || Channel > ChannelLoginShiMingListenerType.KEY_CHANNEL_CERTIFICATION_UNNAMED;

    /// <summary>Servers may write numbers as texts, texts as numbers, and true as 1.</summary>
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

    /// <summary>The parts of an answer that are shown to the player when they change.</summary>
    public (ShiMingListenerType, string, bool) News => (Limit, LimitStatus, IsVerified);
}
