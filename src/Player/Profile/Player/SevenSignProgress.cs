namespace Zephyrine;

/// <summary>The player's progress in a sign-in calendar.</summary>
public sealed class SevenSignProgress : Record
{
    [Key("signedDayCount", Merge = Merge.Max)]
    public int SignedDayCount;

    /// <summary>When the last day was signed, in seconds since 1970; 0 for never.</summary>
    [Key("tickSignedDay", Merge = Merge.Max)]
    public long TickSignedTS;

    [Key("actId")]
    public string ActId = "";

    /// <summary>How many times the player has completed a calendar that starts again.</summary>
    [Key("round")]
    public int Round;

    /// <summary>
    /// Days of different rounds cannot be combined: the later round counts or, for two calendars, the one that was signed last.
    /// </summary>
    public override void MergeWith(Record other)
    {
        var theirs = (SevenSignProgress)other;
        bool isSame = theirs.ActId == ActId;
        if (isSame && theirs.Round == Round)
            base.MergeWith(other);
        else if (isSame ? theirs.Round > Round : theirs.TickSignedTS > TickSignedTS)
        {
            SignedDayCount = theirs.SignedDayCount;
            TickSignedTS = theirs.TickSignedTS;
            ActId = theirs.ActId;
            Round = theirs.Round;
        }
    }
}
