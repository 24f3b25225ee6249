namespace Zephyrine;

/// <summary>What players find without the publisher's server.</summary>
[Line("Publisher", 99, 1294)]
public sealed class PublisherConfigData : ConfigData
{
    [Key("Mails")] public List<MailMessage> Mails = [];
    [Key("Calendar")] public SevenSignActivity Calendar = new();
}
