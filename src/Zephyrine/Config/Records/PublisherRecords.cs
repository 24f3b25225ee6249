namespace Zephyrine;

/// <summary>What players find without the publisher's server.</summary>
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
}

/// <summary>A word that brings a gift, once.</summary>
public sealed class GiftCode : Record
{
    [Key("code", Required = true)]
    public string Code = "";

    [Key("gifts")]
    public List<MailAttachment> Gifts = [];
}
