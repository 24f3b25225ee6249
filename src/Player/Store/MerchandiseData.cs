namespace Zephyrine;

/// <summary>The page that sells real things.</summary>
public sealed class MerchandiseData : Record
{
    [Key("URL")]
    public string URL = "";

    [Key("D")]
    public string Description = "";

    [Key("SD", Always = true)]
    public DateTime StartDate;

    /// <summary>From this day on it is shown as new.</summary>
    [Key("NID", Always = true)]
    public DateTime NewItemDate;
}
