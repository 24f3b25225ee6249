namespace Zephyrine;

/// <summary>
/// Serves advertisements for <see cref="AdManager"/>, which asks no handler for what the player's consent, his device or the
/// configuration forbid. Another network is one more class like this, named in <see cref="AdManager.CreateAdServiceHandler"/>.
/// </summary>
public abstract class KorvexAdServiceHandler : Component
{
    AdService _service = AdService.Unknown;
    AdServiceInitInfo _initInfo = new();

    /// <summary>What the shipped file says of its service.</summary>
    protected AdServiceInitializationInfo InitInfo => _initInfo.PlatformInfo[_service];

    /// <summary>The player taps on what is shown.</summary>
    public Action? Clicked;

    /// <summary>Comes before everything else.</summary>
    public void PreInit(AdService service, AdServiceInitInfo info) => (_service, _initInfo) = (service, info);

    /// <summary>The service's own name for a place of the game, or that of the game where it has none.</summary>
    public string GetMappedAdSpaceName(string place) =>
        _initInfo.AdSpaceNames.Contains(place) ? InitInfo.InitializationInfo.GetValueOrDefault(place, place) : place;

    /// <summary>The place of the game that the service knows by a name of its own. Where two share one, it is the first.</summary>
    public string GetUnmappedAdSpaceName(string adSpace) =>
        _initInfo.AdSpaceNames.Find(place => GetMappedAdSpaceName(place) == adSpace) ?? adSpace;

    /// <summary>The versions of the system between which it works; null for any.</summary>
    public virtual ApplicationVersionInfo? GetMinimumCompatibleOSVersion => null;
    public virtual ApplicationVersionInfo? GetMaximumCompatibleOSVersion => null;

    /// <summary>Comes before another one takes its place.</summary>
    public virtual void ShutdownAdServiceHandler() { }

    /// <summary>It keeps to what the player agreed to. Whoever does not is never asked where consent is required, refused or a child's.</summary>
    public virtual bool IsPrivacyCompliant => false;

    public virtual bool NeedsNetwork => true;

    /// <summary>Megabytes.</summary>
    public virtual int GetRequiredMinimumDeviceMemoryInMegabytes => 0;

    /// <summary>Called at the start, and whenever the player has changed his mind.</summary>
    /// <param name="hasConsent">He agreed that advertisements are chosen to suit him, and he is old enough to agree.</param>
    public virtual void ReapplyConsentSettings(bool hasConsent) { }

    /// <summary>Brings the next one near, so that it can begin at once. What is here or on its way already stays.</summary>
    public virtual void FetchAd(AdType type) { }

    /// <summary>Lets go of the one that was brought near.</summary>
    public virtual void RemoveAd(AdType type) { }

    /// <summary>Ends the one that is shown.</summary>
    public virtual void HideAd(AdType type) { }

    /// <summary>One can be shown now.</summary>
    public virtual bool IsAdAvailable(AdType type) => false;

    /// <param name="adSpace">Where in the game it comes, by the service's own name.</param>
    /// <param name="finished">Called once, whatever happens; a failure names its reason.</param>
    public virtual void DisplayAd(AdType type, string adSpace, Action<VideoResult, string> finished) =>
        finished(VideoResult.Failed, AdManager.AdError_MissingImplementation);
}
