namespace Zephyrine;

/// <summary>Limits a deal to a number of uses, after which it pauses for some time.</summary>
public sealed class Limiter : Record
{
    [Key("USES", Always = true, Warning = "Parsing did NOT find uses")]
    public int Uses;

    [Key("TIMESPAN", Always = true, Warning = "Parsing did NOT find a time span")]
    public int TimeSpanInSeconds;

    [Key("LOCAL", Always = true, IsIdle = true)]
    public bool UseLocalTime;

    /// <summary>Shown during the pause; "{0}" stands for the time that is left.</summary>
    [Key("UNAVAILTXT", Always = true)]
    public string UnavailableText = "{0}";

    [Key("USEDCOUNT")]
    public int UsedCount;

    /// <summary>The end of the pause; unset before the first.</summary>
    [Key("RESETTIME")]
    public DateTime ResetTime;

    public bool AreUsesAvailable()
    {
        // An end more than a day too far ahead comes from a wrong clock, so the pause is over; one set back a little must not end it. If the configuration has lowered the number of uses below
        // those already made, no pause has begun, and the uses start again, too.
        bool isOver = KorvexDateTimeHelper.IsDateTimeValid(ResetTime)
            ? Time.LocalNow > ResetTime || ResetTime > Time.LocalNow.AddSeconds(TimeSpanInSeconds).AddDays(1)
            : UsedCount >= Uses;
        if (isOver)
            (UsedCount, ResetTime) = (0, default);
        return UsedCount < Uses;
    }

    /// <summary>False when no use is left after this one.</summary>
    public bool Use()
    {
        if (!AreUsesAvailable())
            return false;
        if (++UsedCount < Uses)
            return true;
        ResetTime = Time.LocalNow.AddSeconds(TimeSpanInSeconds);
        return false;
    }

    public string GetTextTillNextAvailable() =>
        UnavailableText.Replace("{0}", KorvexDateTimeHelper.GetCountDownString(ResetTime - Time.LocalNow));
}
