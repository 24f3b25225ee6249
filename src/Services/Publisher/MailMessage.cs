namespace Zephyrine;

/// <summary>A letter to the player, with its gifts.</summary>
public sealed class MailMessage : Record
{
    public enum MailType
    {
        System = 1,
        User,
    }

    /// <summary>The kinds of letters: with gifts, only a text, an offer for money, or a link to a group of players or a page.</summary>
    public enum MailMessageType
    {
        AnnexeMessage,
        LabelMessage,
        ChargePushMessage,
        AddQQGroupMessage,
        JumpUrlMessage,
    }

    const int Link = 2;

    /// <summary>
    /// The players for whom a letter is meant: all, those of a group, and those who see an offer for some time each day. Any other number
    /// is an offer, too.
    /// </summary>
    const int Everybody = 0,
        Group = 1,
        DailyOffer = 5;

    [Key("mailId", Required = true)]
    public int MailId;

    [Key("title")]
    public string Title = "";

    [Key("content")]
    public string Content = "";

    [Key("mailType")]
    public MailType Sender = MailType.System;

    const int Waiting = 0,
        Claimed = 1;

    /// <summary>The server's value for <see cref="State"/>.</summary>
    [Key("status")]
    public int Status;

    /// <summary>Seconds since 1970.</summary>
    [Key("startTime")]
    public long StartTime;

    [Key("ctime")]
    public long CTime;

    /// <summary>The last moment, in the same form; 0 for none.</summary>
    [Key("endTime")]
    public long EndTime;

    /// <summary>Seconds until the letter disappears; 0 for never.</summary>
    [Key("deleteTime")]
    public int DeleteTime;

    [Key("userArea")]
    public int UserArea;

    [Key("award")]
    public List<MailAttachment> AwardList = [];

    [Key("extraInfo")]
    public MailExtras Extras = new();

    /// <summary>A sample for testing: its gifts are given without a server, any number of times.</summary>
    public bool IsSample;

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        // Only letters of the system may have it as their sender.
        if (dict.TryGetValue("mailType", out object? sender) && Stored.TextOf(sender) is not ("1" or nameof(MailType.System)))
            Sender = MailType.User;
        return isComplete;
    }

    /// <summary>0 while the attachments can be claimed, 1 once the player has them; any other value when it is too late.</summary>
    public int State =>
        GameProfile.GetActiveUserData().ClaimedMails.Contains(MailId) ? Claimed
        : Status == Claimed && MailManager.IsUnanswered(MailId) ? Waiting
        : Status;
    public bool IsClaimed => State == Claimed;
    public bool CanBeClaimed => State == Waiting;
    public bool IsLink => Extras.JumpType == Link;
    public bool IsChargePushMail => UserArea is not (Everybody or Group);
    public bool IsSpecial => UserArea == DailyOffer;

    /// <summary>When the letter disappears, in seconds since 1970; 0 for never.</summary>
    public long Deadline
    {
        get
        {
            if (DeleteTime <= 0)
                return EndTime;
            long life = (IsSpecial ? SpecialMailControl.FirstLook(MailId) : CTime) + DeleteTime;
            return EndTime > 0 ? Math.Min(life, EndTime) : life;
        }
    }

    public bool IsOver => Deadline is > 0 and var end && ServerTimeManager.CurrentTimeStamp >= end;

    public bool IsVideo => Extras.IsView != 0;

    /// <summary>The letters' place name for advertisements.</summary>
    public const string VideoLocation = "MailVideo";
    public bool CanShowVideo => IsVideo && PlayerServices.Current.Videos.IsAvailable(VideoLocation);

    /// <summary>Whether the gift is drawn when the letter is opened.</summary>
    public bool IsBox => IsVideo && AwardList.Count == 0;

    /// <summary>The gifts; those for other games are left out.</summary>
    public List<RewardData> Rewards =>
        IsBox
            ? [new() { Type = RewardType.DCGoldChest, Value = 1 }]
            :
            [
                .. AwardList
                    .Where(line => !IsChargePushMail || line.ProductId.Length == 0)
                    .Select(static line => Goods.Read(line.CostType, line.Count, line.Param))
                    .OfType<RewardData>(),
            ];

    /// <summary>The pack that the letter offers.</summary>
    public GiftData? Gift =>
        !IsChargePushMail ? null
        : AwardList.FindLast(static line => line.ProductId.Length > 0) is { } line ? GiftSystem.GiftDataByPid(line.ProductId)
        : AwardList is [{ ItemId: > 0 and var number }, ..] ? GiftSystem.GiftDataByGiftID(number)
        : null;

    public MailMessageType Kind =>
        IsLink ? MailMessageType.JumpUrlMessage
        : IsChargePushMail ? MailMessageType.ChargePushMessage
        : Rewards.Count > 0 ? MailMessageType.AnnexeMessage
        : UserArea == Group && Extras.GroupKey.Trim().Length > 0 ? MailMessageType.AddQQGroupMessage
        : MailMessageType.LabelMessage;
}

/// <summary>One gift of a letter.</summary>
public sealed class MailAttachment : Record
{
    /// <summary>A name or a number.</summary>
    [Key("type")]
    public object? CostType;

    /// <summary>In an offer, the number of its pack if no product is named.</summary>
    [Key("awardId")]
    public int ItemId;

    [Key("awardNum")]
    public int Count;

    [Key("numbers")]
    public int Param;

    /// <summary>A pack of the store, in an offer.</summary>
    [Key("productid")]
    public string ProductId = "";
}

/// <summary>
/// Parts of only some letters: a web page, a group of players, a video before the gift, or a condition on what the player has paid.
/// </summary>
public sealed class MailExtras : Record
{
    [Key("jumpType")]
    public int JumpType = 1;

    [Key("jumpUrl")]
    public string JumpUrl = "";

    [Key("img", IsIdle = true)]
    public string Img = "";

    [Key("isDispTip", IsIdle = true)]
    public int IsDispTip;

    [Key("androidKey")]
    public string GroupKey = "";

    [Key("isView")]
    public int IsView;

    /// <summary>"least-most"; the upper limit itself is excluded.</summary>
    [Key("totalPay")]
    public string TotalPay = "";

    public bool IsFor(float paid)
    {
        var bounds = TotalPay.Split('-');
        if (bounds.Length < 2)
            return true;
        int least = Stored.Int(bounds[0]),
            most = Stored.Int(bounds[1]);
        return least >= most || least <= paid && paid < most;
    }
}
