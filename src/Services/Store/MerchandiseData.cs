namespace Zephyrine;

/// <summary>The page that sells real goods.</summary>
public sealed class MerchandiseData : Record
{
    [Key("URL")]
    public string URL = "";

    [Key("D")]
    public string Description = "";

    [Key("SD", Always = true)]
    public DateTime StartDate;

    /// <summary>The page is marked as new from this day on.</summary>
    [Key("NID", Always = true)]
    public DateTime NewItemDate;
}
