/*
 * Holds the offers from which LocalPublisher answers requests for letters, calendar, real-name
 * report and gift codes.
 */
namespace Zephyrine;

/// <summary>Letters, gift codes and the like for players without the publisher's server.</summary>
[Line("Publisher", 99, 1294)]
public sealed class PublisherConfigData : ConfigData
{
    [Key("Mails")]
    public List<MailMessage> Mails = [];

    [Key("Calendar")]
    public SevenSignActivity Calendar = new();

    [Key("VideoBoxes")]
    public List<ConfigPostBoxVideo> VideoBoxes = [];

    [Key("Codes")]
    public List<GiftCode> Codes = [];

    [Key("RealName")]
    public RealNameReport RealName = new();

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        // Claims are saved by number alone; duplicates only cause a warning and stay in the list.
        foreach (var letters in Mails.GroupBy(static mail => mail.MailId).Where(static same => same.Count() > 1))
            Warn($"{letters.Count()} letters have the number {letters.Key}: whoever takes the gift of one loses the others");
        return isComplete;
    }
}

/// <summary>A code that gives a gift, once.</summary>
public sealed class GiftCode : Record
{
    /// <summary>
    /// Matched without regard to case or outer spaces, but saved as used exactly as spelled here:
    /// respelling "Abc" as "ABC" makes it redeemable again.
    /// </summary>
    [Key("code", Required = true)]
    public string Code = "";

    [Key("gifts")]
    public List<MailAttachment> Gifts = [];
}
