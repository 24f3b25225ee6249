namespace Zephyrine;

/// <summary>A number of uses, after which the deal rests for a while.</summary>
public sealed class Limiter : Record
{
    [Key("USES", Always = true, Warning = "Parsing did NOT find uses")]
    public int Uses;

    [Key("TIMESPAN", Always = true, Warning = "Parsing did NOT find a time span")]
    public int TimeSpanInSeconds;

    [Key("LOCAL", Always = true, IsIdle = true)]
    public bool UseLocalTime;

    /// <summary>Shown while it rests; the time that is left takes the place of "{0}".</summary>
    [Key("UNAVAILTXT", Always = true)]
    public string UnavailableText = "{0}";

    [Key("USEDCOUNT")]
    public int UsedCount;

    /// <summary>Unset until the uses were spent for the first time.</summary>
    [Key("RESETTIME")]
    public DateTime ResetTime;

    public bool AreUsesAvailable()
    {
        // A longer rest than it ever takes comes from a clock that was ahead. Where the number was lowered below the uses so far, no rest
        // has begun that could end.
        bool isOver = KorvexDateTimeHelper.IsDateTimeValid(ResetTime)
            ? Time.LocalNow > ResetTime || ResetTime > Time.LocalNow.AddSeconds(TimeSpanInSeconds)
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
