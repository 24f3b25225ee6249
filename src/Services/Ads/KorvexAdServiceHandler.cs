namespace Zephyrine;

/// <summary>
/// Connects a service to <see cref="AdManager"/>, which checks consent, device and configuration before it asks. For another service,
/// derive a class and name it in <see cref="AdManager.CreateAdServiceHandler"/>.
/// </summary>
public abstract class KorvexAdServiceHandler : Component
{
    AdService _service = AdService.Unknown;
    AdServiceInitInfo _initInfo = new();

    /// <summary>The service's settings from the shipped file.</summary>
    protected AdServiceInitializationInfo InitInfo => _initInfo.PlatformInfo[_service];

    /// <summary>The player has tapped on the advertisement.</summary>
    public Action? Clicked;

    /// <summary>Called before everything else.</summary>
    public void PreInit(AdService service, AdServiceInitInfo info) => (_service, _initInfo) = (service, info);

    /// <summary>The service's own name for a place of the game, or the game's name when it has none.</summary>
    public string GetMappedAdSpaceName(string place) =>
        _initInfo.AdSpaceNames.Contains(place) ? InitInfo.InitializationInfo.GetValueOrDefault(place, place) : place;

    /// <summary>The place of the game behind a service's own name; the first one when several share it.</summary>
    public string GetUnmappedAdSpaceName(string adSpace) =>
        _initInfo.AdSpaceNames.Find(place => GetMappedAdSpaceName(place) == adSpace) ?? adSpace;

    /// <summary>The versions of the system with which the service works; null for any.</summary>
    public virtual ApplicationVersionInfo? GetMinimumCompatibleOSVersion => null;
    public virtual ApplicationVersionInfo? GetMaximumCompatibleOSVersion => null;

    /// <summary>Called before another service takes its place.</summary>
    public virtual void ShutdownAdServiceHandler() { }

    /// <summary>
    /// Whether the service respects what the player has agreed to. One that does not is never used where consent is required, refused, or a
    /// child's.
    /// </summary>
    public virtual bool IsPrivacyCompliant => false;

    public virtual bool NeedsNetwork => true;

    public virtual int GetRequiredMinimumDeviceMemoryInMegabytes => 0;

    /// <summary>Called at the start, and whenever the player has changed his choice.</summary>
    /// <param name="hasConsent">The player is old enough and has agreed that advertisements are chosen to suit him.</param>
    public virtual void ReapplyConsentSettings(bool hasConsent) { }

    /// <summary>Loads the next advertisement ahead. The game asks at each look: do nothing if it is loaded or loading, or has just failed.</summary>
    public virtual void FetchAd(AdType type) { }

    /// <summary>Called whenever the game looks for an advertisement: loads the next one ahead if the service's settings say so.</summary>
    public virtual void Prefetch(AdType type)
    {
        if (InitInfo.Prefetches(type))
            FetchAd(type);
    }

    /// <summary>Frees the advertisement that was loaded ahead.</summary>
    public virtual void RemoveAd(AdType type) { }

    /// <summary>Closes the advertisement that is shown.</summary>
    public virtual void HideAd(AdType type) { }

    /// <summary>Whether an advertisement can be shown now.</summary>
    public virtual bool IsAdAvailable(AdType type) => false;

    /// <param name="adSpace">The place in the game, by the service's own name.</param>
    /// <param name="finished">Called exactly once; a failure names its reason.</param>
    public virtual void DisplayAd(AdType type, string adSpace, Action<VideoResult, string> finished) =>
        finished(VideoResult.Failed, AdManager.AdError_MissingImplementation);
}
