namespace Zephyrine;

/// <summary>What else can be asked about the player's letters, and some to try the letter box with.</summary>
public static class SpareMail
{
    /// <summary>The last seconds of a letter, in which it counts as ending.</summary>
    const int Ending = 1800;

    static readonly (string Kind, int Count, int Param)[] _samples =
    [
        ("Coin", 100, 0),
        ("Coin", 5000, 0),
        ("Special", 5, 0),
        ("Special", 50, 0),
        ("ZP2_Artifact", 1, 1),
        ("ZP2_Artifact", 1, 2),
    ];

    extension(MailManager mails)
    {
        /// <summary>The first letter of the system that will be gone within half an hour.</summary>
        public MailMessage? HasOutOfEmail_By30Minutels() =>
            mails
                .GetAllEmailMessage()
                .Find(static mail =>
                    mail is { Sender: MailMessage.MailType.System, DeleteTime: > 0 }
                    && ServerTimeManager.CurrentTimeStamp >= mail.CTime + mail.DeleteTime - Ending
                );

        /// <summary>The first offer for money that still runs.</summary>
        public MailMessage? ChargePushMessageMail() =>
            mails
                .GetAllEmailMessage()
                .Find(static mail =>
                    mail is { Sender: MailMessage.MailType.System, Kind: MailMessage.MailMessageType.ChargePushMessage }
                    && mail.EndTime > ServerTimeManager.CurrentTimeStamp
                );

        /// <summary>When the first offer for money ends; now, if there is none.</summary>
        public DateTime ChargePushMessageEndTime() =>
            mails.ChargePushMessageMail() is { } offer ? Epoch.LocalDate(offer.EndTime) : ServerTimeManager.RealServerTime;

        /// <summary>
        /// All letters for this player that nobody has claimed, in the order in which they came; the offers of the day stand last.
        /// </summary>
        public List<MailMessage> getAllEmailMessage_New() =>
            [
                .. mails
                    .Messages.Where(static mail =>
                        (mail.CanBeClaimed || mail.IsSpecial) && mail.Extras.IsFor(GameProfile.SharedInstance.ProfileData.allRmb)
                    )
                    .OrderBy(static mail => mail.IsSpecial),
            ];

        public void removeEmailMessage(MailMessage mail) => mails.Messages.Remove(mail);

        /// <summary>Puts seven letters into the box: a text, and six with goods that need no server.</summary>
        public void AddSampleLetters()
        {
            Add(1, []);
            for (int i = 0; i < _samples.Length; i++)
            {
                var (kind, count, param) = _samples[i];
                Add(
                    i + 2,
                    [
                        new()
                        {
                            CostType = kind,
                            Count = count,
                            Param = param,
                        },
                    ]
                );
            }

            void Add(int number, List<MailAttachment> goods) =>
                mails.Messages.Add(
                    new()
                    {
                        MailId = -number,
                        Title = $"测试邮件{number}",
                        Content = $"测试邮件{number}",
                        StartTime = ServerTimeManager.CurrentTimeStamp,
                        AwardList = goods,
                        IsSample = true,
                    }
                );
        }
    }
}
