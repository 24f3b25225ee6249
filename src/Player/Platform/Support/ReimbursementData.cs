namespace Zephyrine;

/// <summary>A player's request to get back what he lost.</summary>
public sealed class ReimbursementData : Record
{
    [Key("RT", Always = true)]
    public DateTime RequestTime = KorvexDateTimeHelper.KorvexMinDateTime;

    /// <summary>Support has answered, and the player got what it gave.</summary>
    [Key("A", Merge = Merge.Or)]
    public bool Awarded;
}
