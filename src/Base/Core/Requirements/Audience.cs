namespace Zephyrine;

/// <summary>Whether a piece of configuration is meant for this game, device and player, now.</summary>
public static class Audience
{
    static readonly ApplicationVersionInfo? _appVersion = ApplicationVersionInfo.FromString(Installation.BuildVersion);

    /// <summary>The player whom requirements ask about.</summary>
    public static Func<IPlayerFacts> Player { internal get; set; } = null!;

    /// <param name="time">In place of the device's.</param>
    public static bool Includes(KorvexRequirements requirements, DateTime? time = null) =>
        requirements.IsValid(_appVersion, KorvexLocaleInfo.OfDevice, time ?? Time.LocalNow, Player().TestGroups);

    /// <summary>Whether this version of the game lies between two others; a text that is no version sets no bound.</summary>
    public static bool Includes(string? minVersion, string? maxVersion) =>
        _appVersion?.IsInRange(ApplicationVersionInfo.FromString(minVersion), ApplicationVersionInfo.FromString(maxVersion)) == true;
}
