namespace Zephyrine;

/// <summary>Stands in for the publisher's server: the calendar and the mails that ship with the game.</summary>
public static class LocalPublisher
{
    /// <summary>Null for what it knows nothing of.</summary>
    public static Dict? Answer(string uri, (string Name, string Value)[] args) => uri switch
    {
        "/game/getNewHolidayConf" => ConfigData.Latest<PublisherConfigData>().Calendar.ToDict(),
        _ => null,
    };
}
