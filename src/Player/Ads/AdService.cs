namespace Zephyrine;

/// <summary>Those who serve advertisements.</summary>
public enum AdService
{
    Unknown = -1,
    AppLovin,
    DMAds,
    Sigmob,
    AdServiceCount,
}
