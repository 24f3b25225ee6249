namespace Zephyrine;

/// <summary>A player's request to get something back that he has lost.</summary>
public sealed class ReimbursementData : Record
{
    [Key("RT", Always = true)]
    public DateTime RequestTime = KorvexDateTimeHelper.KorvexMinDateTime;

    /// <summary>Support has answered, and the player has received it.</summary>
    [Key("A", Merge = Merge.Or)]
    public bool Awarded;
}
