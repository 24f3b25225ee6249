namespace Zephyrine;

/// <summary>The services that can show advertisements.</summary>
public enum AdService
{
    Unknown = -1,
    AppLovin,
    DMAds,
    Sigmob,
    AdServiceCount,
}
