namespace Zephyrine;

/// <summary>The player's letters: which there are, which were read, and what came with them.</summary>
public sealed class MailManager
{
    const string LogChannel = "MailProtocol",
        URL_GET_MAIL_LIST = "/mail/getMailList",
        URL_RECIEVE_ATTACHMENT = "/mail/recieveMailAttachment";
    const string KEY_OPEN_MAIL_STATUS = "openMailStatus_",
        AskedKey = "mailAsked_";

    static readonly PerGame<MailManager> _instance = new(() => new());

    readonly List<MailMessage> _mailMessageList = [];

    public static MailManager Instance => _instance.Value;

    /// <summary>An offer of the day has done its work wherever its pack was bought.</summary>
    MailManager() =>
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted += (product, _) =>
        {
            if (_mailMessageList.Exists(mail => mail is { IsSpecial: true, Gift: { } gift } && gift.ProductId == product))
                SpecialMailControl.BuyGiftMailToday();
        };

    /// <summary>A claim is on its way; another has to wait.</summary>
    public bool GetingPrize { get; private set; }

    static List<int> Claimed => GameProfile.GetActiveUserData().ClaimedMails;

    /// <summary>The letters of the last answer, shown or not.</summary>
    internal List<MailMessage> Messages => _mailMessageList;

    /// <summary>The server has not answered the last question for letters.</summary>
    public bool IsOutOfReach { get; private set; }

    /// <summary>A payment service may have letters of its own.</summary>
    static (string Name, string Value)[] Ask(string name, string value) => [(name, value), .. ZPKeldaStoreManager.Instance.PayTypeField];

    public void RequestGetMailList() =>
        NetRequest.Call(URL_GET_MAIL_LIST, Ask("userType", "3"), TakeList, (code, _) => IsOutOfReach = RecordManager.IsSilent(code));

    void TakeList(Dict data)
    {
        IsOutOfReach = false;
        if (data.GetValueOrDefault("mailList") is not List<object?> list)
            return;
        _mailMessageList.Clear();
        foreach (var entry in list)
        {
            MailMessage mail = new();
            if (entry is not Dict dict || !mail.FromDict(dict))
            {
                KorvexLog.Warn(LogChannel, "a letter was left out: {0}", mail.MailId);
                continue;
            }
            _mailMessageList.Add(mail);
        }
    }

    public static bool IsOpen(int mailID) => World.Current.Settings.Int(KEY_OPEN_MAIL_STATUS + mailID) != 0;

    public static void MarkOpen(int mailID) => World.Current.Settings.Set(KEY_OPEN_MAIL_STATUS + mailID, 1);

    /// <summary>
    /// The server was asked for what is attached to a letter, and has not refused. It may have agreed without anybody hearing of it, or the
    /// gift may have been lost before the next save: while the save does not have it, the player can ask again.
    /// </summary>
    public static bool IsUnanswered(int mailID) => World.Current.Settings.Int(NameOfClaim(mailID)) != 0;

    static string NameOfClaim(int mailID) => $"{AskedKey}{mailID}_{RecordManager.Instance.UserId}";

    static void Remember(int mailID, bool isAsked)
    {
        World.Current.Settings.Set(NameOfClaim(mailID), isAsked ? 1 : 0);
        World.Current.Settings.Save();
    }

    /// <summary>
    /// Those that are shown: unread ones first. Of what was claimed or has expired only links stay. The game's own letters, which have
    /// numbers below 0, lie by their days, the latest on top.
    /// </summary>
    public List<MailMessage> GetAllEmailMessage() =>
        [
            .. _mailMessageList
                .Where(IsListed)
                .OrderBy(mail => IsOpen(mail.MailId))
                .ThenByDescending(mail => mail.State)
                .ThenByDescending(mail => mail.MailId < 0 ? mail.StartTime : 0)
                .ThenBy(mail => mail.MailId),
        ];

    static bool IsListed(MailMessage mail) =>
        (mail.CanBeClaimed || mail.IsLink)
        && mail.Extras.IsFor(GameProfile.SharedInstance.ProfileData.allRmb)
        && (!mail.IsVideo || mail.CanShowVideo)
        // An offer is no news to whoever has it, or cannot buy it.
        && (!mail.IsChargePushMail || mail.Gift is not { } gift || GiftSystem.isAvailableGift(gift.ProductId))
        && (
            !mail.IsSpecial
            || mail.StartTime < ServerTimeManager.CurrentTimeStamp && mail.Gift is not null && SpecialMailControl.CanBuyGiftToday
        )
        && !mail.IsOver;

    public int GetUnreadMailCount()
    {
        int count = 0;
        foreach (var mail in _mailMessageList)
            if (mail.CanBeClaimed && !IsOpen(mail.MailId) && IsListed(mail))
                count++;
        return count;
    }

    /// <summary>Asks for what is attached to a letter. It is given once, and only when the server agrees.</summary>
    /// <param name="ended">Told whether it was.</param>
    /// <param name="isEarned">Its video was seen, which may have outlasted the letter.</param>
    public void Claim(MailMessage mail, Action<bool> ended, bool isEarned = false)
    {
        if (GetingPrize || !mail.CanBeClaimed)
            return;
        if (mail.IsOver && !isEarned || !GameProfile.SharedInstance.WillKeep())
        {
            ended(false);
            return;
        }
        if (mail.IsSample)
        {
            Goods.Give(mail.Rewards, nameof(NVX_Reason.MAIL_SYSTEM));
            ended(true);
            return;
        }
        GetingPrize = true;
        bool wasUnanswered = IsUnanswered(mail.MailId);
        Remember(mail.MailId, isAsked: true);
        NetRequest.Call(
            URL_RECIEVE_ATTACHMENT,
            Ask("mailId", mail.MailId.ToString()),
            data => End(Stored.Int(data.GetValueOrDefault("mailId")) == mail.MailId),
            (code, _) =>
            {
                // It has agreed to an earlier question, and that answer never came.
                bool hasAgreed = wasUnanswered && code is NetCode.AlreadyGetAward or NetCode.GetRewarded;
                if (!hasAgreed && !RecordManager.IsSilent(code))
                    Remember(mail.MailId, isAsked: false);
                End(hasAgreed);
            }
        );

        void End(bool isAgreed)
        {
            GetingPrize = false;
            // Another device may have had it meanwhile.
            if (isAgreed && !Claimed.Contains(mail.MailId))
            {
                Claimed.Add(mail.MailId);
                // How many of which number.
                Dict gifts = [];
                foreach (var gift in mail.AwardList)
                    gifts[$"{gift.ItemId}"] = gift.Count;
                Reports.Send("mail", ("receivemailreward", mail.Title), ("Attachment", gifts.Count > 0 ? Json.Write(gifts) : ""));
                Goods.Give(mail.IsBox ? [VideoADAwardManager.getRandomPostVideoBox()] : mail.Rewards, nameof(NVX_Reason.MAIL_SYSTEM));
            }
            ended(isAgreed);
        }
    }
}
