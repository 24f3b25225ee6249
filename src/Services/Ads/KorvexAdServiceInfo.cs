namespace Zephyrine;

/// <summary>Which service serves the advertisements.</summary>
public sealed class KorvexAdServiceInfo : Record
{
    [Key("AS")]
    public AdService ActiveService = AdService.Unknown;
}
