namespace Zephyrine;

/// <summary>The player's letters, which of them he has read, and the gifts that came with them.</summary>
public sealed class MailManager
{
    const string LogChannel = "MailProtocol",
        URL_GET_MAIL_LIST = "/mail/getMailList",
        URL_RECIEVE_ATTACHMENT = "/mail/recieveMailAttachment";
    const string KEY_OPEN_MAIL_STATUS = "openMailStatus_",
        AskedKey = "mailAsked_";

    static readonly PerGame<MailManager> _instance = new(() => new());

    readonly List<MailMessage> _mailMessageList = [];
    readonly HashSet<(int Letter, string Mistake)> _told = [];

    public static MailManager Instance => _instance.Value;

    /// <summary>Buying the pack of a daily offer counts in any place, so this listens to all purchases.</summary>
    MailManager() =>
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted += (product, _) =>
        {
            if (_mailMessageList.Exists(mail => mail is { IsSpecial: true, Gift: { } gift } && gift.ProductId == product))
                SpecialMailControl.BuyGiftMailToday();
        };

    /// <summary>Whether a gift is being claimed; another one has to wait.</summary>
    public bool GetingPrize { get; private set; }

    static List<int> Claimed => GameProfile.GetActiveUserData().ClaimedMails;

    /// <summary>All letters of the server's last answer, also hidden ones.</summary>
    internal List<MailMessage> Messages => _mailMessageList;

    /// <summary>Whether the last request for letters failed.</summary>
    public bool IsOutOfReach { get; private set; }

    /// <summary>The values of a request, with those that a payment service adds.</summary>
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
            if (NetRequest.HasServer)
                TellMistakes(mail, dict);
            _mailMessageList.Add(mail);
        }
    }

    /// <summary>Logs once what keeps players from the gifts of a server's letter.</summary>
    void TellMistakes(MailMessage mail, Dict text)
    {
        List<string> mistakes = [.. RewardLook.FindFaults(mail.Rewards)];
        if (mail.FindIdle(text).Distinct().ToList() is { Count: > 0 } idle)
            mistakes.Add($"\"{string.Join("\", \"", idle)}\" without effect in this game");
        if (mail.EndTime > 0 && mail.EndTime <= mail.StartTime)
            mistakes.Add("it ends before it begins");
        if (Math.Max(mail.StartTime, mail.EndTime) > DateTimeOffset.MaxValue.ToUnixTimeSeconds())
            mistakes.Add("its times are no seconds");
        if (_mailMessageList.Exists(other => other.MailId == mail.MailId))
            mistakes.Add("another one has this number: whoever takes the gift of one loses that of the other");
        foreach (string mistake in mistakes)
            KorvexLog.WarnIf(_told.Add((mail.MailId, mistake)), LogChannel, "letter {0}: {1}", mail.MailId, mistake);
    }

    public static bool IsOpen(int mailID) => World.Current.Settings.Int(KEY_OPEN_MAIL_STATUS + mailID) != 0;

    public static void MarkOpen(int mailID) => World.Current.Settings.Set(KEY_OPEN_MAIL_STATUS + mailID, 1);

    /// <summary>
    /// The gift of a letter was requested, and the server has not refused. Its answer may have been lost, or the gift before it was saved,
    /// so the player can ask again until his save contains it.
    /// </summary>
    public static bool IsUnanswered(int mailID) => World.Current.Settings.Int(NameOfClaim(mailID)) != 0;

    static string NameOfClaim(int mailID) => $"{AskedKey}{mailID}_{RecordManager.Instance.UserId}";

    static void Remember(int mailID, bool isAsked)
    {
        World.Current.Settings.Set(NameOfClaim(mailID), isAsked ? 1 : 0);
        World.Current.Settings.Save();
    }

    /// <summary>
    /// The letters that are shown, unread ones first. Of those that were claimed or have expired, only links remain. The game's own
    /// letters, with numbers below 0, are sorted by day, the latest first.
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
        // An offer is hidden when the player already has the pack, or cannot buy it.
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

    /// <summary>Requests the gift of a letter. It is given once, and only if the server agrees.</summary>
    /// <param name="ended">Called with true when the gift was given.</param>
    /// <param name="isEarned">The player has watched the letter's video, so it counts even if the letter has expired meanwhile.</param>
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
                // The server had agreed to an earlier request whose answer was lost.
                bool hasAgreed = wasUnanswered && code is NetCode.AlreadyGetAward or NetCode.GetRewarded;
                if (!hasAgreed && !RecordManager.IsSilent(code))
                    Remember(mail.MailId, isAsked: false);
                End(hasAgreed);
            }
        );

        void End(bool isAgreed)
        {
            GetingPrize = false;
            // Another device may have received it meanwhile.
            if (isAgreed && !Claimed.Contains(mail.MailId))
            {
                Claimed.Add(mail.MailId);
                // The count for each number of a thing.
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
