namespace Zephyrine;

/// <summary>Stands in for the publisher's server: the calendar and the letters that ship with the game.</summary>
public static class LocalPublisher
{
    /// <summary>Null for what it knows nothing of.</summary>
    public static Dict? Answer(string uri, (string Name, string Value)[] args) => uri switch
    {
        "/game/getNewHolidayConf" => ConfigData.Latest<PublisherConfigData>().Calendar.ToDict(),
        "/mail/getMailList" => new() { ["mailList"] = ConfigData.Latest<PublisherConfigData>().Mails.Select(Letter).ToList() },
        // Which letters were claimed already, the save knows.
        "/mail/recieveMailAttachment" => new() { ["mailId"] = args[0].Value },
        _ => null,
    };

    /// <summary>They came on the day on which the game did.</summary>
    static object? Letter(MailMessage mail)
    {
        var letter = mail.ToDict();
        letter["startTime"] = letter["ctime"] = (long)Epoch.Seconds(GameProfile.SharedInstance.ProfileData.InstallDate);
        return letter;
    }
}
