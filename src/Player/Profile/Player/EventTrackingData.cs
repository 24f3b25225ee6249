namespace Zephyrine;

/// <summary>Counts one kind of event, and keeps the times between the last ones.</summary>
public sealed class EventTrackingData : Record
{
    const string LogChannel = "TimeTrack";

    [Key("ec")]
    public int EventCount;

    [Key("net")]
    public int NumberOfEventsToTrack = 10;

    [Key("led", Date = DateForm.LocalSeconds)]
    public DateTime LastEventDate;

    /// <summary>The latest first.</summary>
    [Key("sbe")]
    public List<int> SecondsBetweenEvents = [];

    public static int ConvertDoubleToInt(double value, int fallback)
    {
        value = Math.Round(value);
        if (value is >= int.MinValue and <= int.MaxValue)
            return (int)value;
        KorvexLog.Error(LogChannel, "Failed seconds conversion on {0}.\n{1}", value, "It does not fit a whole number");
        return fallback;
    }

    public void EventOccurred()
    {
        var now = Time.LocalNow;
        int gap = KorvexDateTimeHelper.IsDateTimeValid(LastEventDate) ? ConvertDoubleToInt((now - LastEventDate).TotalSeconds, 0) : 0;
        EventCount++;
        LastEventDate = now;
        SecondsBetweenEvents.Insert(0, gap);
        // Removes one entry above the limit. Older saves may contain more entries, which stay.
        int last = Math.Max(1, NumberOfEventsToTrack);
        if (SecondsBetweenEvents.Count > last)
            SecondsBetweenEvents.RemoveAt(last);
    }
}
