namespace Zephyrine;

/// <summary>
/// The one way to advertisements. The configuration names a service, and by it decides which kinds there are: one serves all, one only
/// the videos that players ask for. What the player agreed to, his age and his device decide whether the service is asked at all.
/// </summary>
public static class AdManager
{
    public const string AdError_ServiceNotFound = "ServiceNotFound",
        AdError_ServiceDisabled = "ServiceDisabled",
        AdError_NoConnection = "NoConnection",
        AdError_AdNotAvailable = "AdNotAvailable",
        AdError_ProviderInternal = "ProviderInternal",
        AdError_MissingImplementation = "MissingImplementation";

    const string LogChannel = "Ad";

    /// <summary>Devices with no more megabytes than this show no advertisements.</summary>
    const int TooLittleMemory = 256;

    sealed class State
    {
        public AdService Service = AdService.Unknown;
        public KorvexAdServiceHandler? Handler;
    }

    static readonly PerGame<State> _state = new(static () =>
    {
        KorvexPrivacyManager.GetInstance().Changed += ReapplyConsentSettings;
        return new();
    });

    static AdService ActiveService => ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService;

    /// <summary>The handler of the active service; null when the configuration names none.</summary>
    internal static KorvexAdServiceHandler? ActiveServiceHandler
    {
        get
        {
            var state = _state.Value;
            if (state.Service == ActiveService && state.Handler is null or { IsDestroyed: false })
                return state.Handler;
            End(state);
            (state.Service, state.Handler) = (ActiveService, CreateAdServiceHandler(ActiveService));
            ReapplyConsentSettings();
            return state.Handler;
        }
    }

    static void End(State state)
    {
        if (state.Handler.Live() is { } handler)
        {
            handler.ShutdownAdServiceHandler();
            handler.Object.Destroy();
        }
        state.Handler = null;
    }

    static KorvexAdServiceHandler? CreateAdServiceHandler(AdService service)
    {
        KorvexAdServiceHandler? handler = service switch
        {
            AdService.AppLovin or AdService.Sigmob => SceneObject.CreateKept<SponsorAdHandler>(),
            _ => null,
        };
        handler?.PreInit(service, AdServiceInitInfo.Load(IsSmallDevice));
        return handler;
    }

    /// <summary>Puts another handler in the place of the one that belongs to the active service; null ends the service.</summary>
    public static void Use(KorvexAdServiceHandler? handler)
    {
        End(_state.Value);
        (_state.Value.Service, _state.Value.Handler) = (ActiveService, handler);
        ReapplyConsentSettings();
    }

    /// <summary>Whether advertisements may be chosen to suit the player.</summary>
    static bool HasConsent =>
        KorvexPrivacyManager.GetInstance() is { IsOfAgeToConsent: true, IsCMPRequired: false } privacy
        && privacy.HasConsent(KorvexConsentGroup.Ads);

    static void ReapplyConsentSettings() => _state.Value.Handler?.ReapplyConsentSettings(HasConsent);

    /// <summary>Whether the configuration names a service that the game does not know.</summary>
    public static bool LacksService => ActiveService != AdService.Unknown && ActiveServiceHandler is null;

    /// <summary>Whether videos are missing only because there is no network.</summary>
    public static bool LacksNetwork => Refuse(AdType.Video, isForced: false) == AdError_NoConnection;

    /// <summary>Whether the device has so little memory that it shows only videos that players ask for.</summary>
    static bool IsSmallDevice =>
        ConfigData.Latest<AdsThresholdRAMConfigData>() is { AdThresholdCheckEnabled: true } limit
        && KorvexSystemUtilities.GetHardwareMemorySize() <= limit.MinimumRAM;

    /// <summary>Whether the service shows this kind. The publisher's server may switch videos off.</summary>
    static bool IsServed(AdType type, bool isForced) =>
        ActiveService switch
        {
            AdService.Sigmob when type != AdType.Video => false,
            _ when type == AdType.Video => SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.VideoAd),
            _ => isForced || !IsSmallDevice,
        };

    /// <summary>The reason why a kind of advertisement cannot be shown; empty when it can.</summary>
    internal static string Refuse(AdType type, bool isForced)
    {
        if (!IsServed(type, isForced))
            return AdError_ServiceDisabled;
        if (ActiveServiceHandler is not { } handler)
            return AdError_ServiceNotFound;
        int memory = KorvexSystemUtilities.GetHardwareMemorySize();
        if (memory <= TooLittleMemory || memory < handler.GetRequiredMinimumDeviceMemoryInMegabytes)
            return AdError_ServiceDisabled;
        if (
            !KorvexSystemUtilities
                .GetOSVersionNumber()
                .IsInRange(handler.GetMinimumCompatibleOSVersion, handler.GetMaximumCompatibleOSVersion)
        )
            return AdError_ServiceDisabled;
        if (!handler.IsPrivacyCompliant && (KorvexPrivacyManager.GetInstance().IsConsentRequiredForCountry || !HasConsent))
            return AdError_ServiceDisabled;
        return handler.NeedsNetwork && !KorvexNetworkHelper.CheckNetworkStatus() ? AdError_NoConnection : "";
    }

    /// <summary>Whether there are any advertisements at all, so that buying freedom from them makes sense.</summary>
    public static bool AreThereAny =>
        IsServed(AdType.Video, isForced: false) || Refuse(AdType.Card, isForced: false) is "" or AdError_NoConnection;

    /// <param name="isForced">Also on a device with little memory.</param>
    public static bool IsAdAvailable(AdType type, bool isForced = false)
    {
        if (Refuse(type, isForced) != "")
            return false;
        ActiveServiceHandler!.Prefetch(type);
        return ActiveServiceHandler.IsAdAvailable(type);
    }

    /// <summary>Shows an advertisement over everything.</summary>
    /// <param name="place">The place in the game that asks for it.</param>
    /// <param name="cause">The reason that reports name if the program is paused meanwhile.</param>
    /// <param name="finished">Called once, in a later tick, whatever happens.</param>
    public static void DisplayAd(AdType type, string place, string cause, Action<VideoResult> finished, bool isForced = false)
    {
        bool isAnswered = false,
            isOpen = false;
        try
        {
            string refusal = Refuse(type, isForced);
            if (refusal != "")
                Answer(VideoResult.Failed, refusal);
            else
            {
                Links.PauseCause = cause;
                ActiveServiceHandler!.Clicked = () => Report(type, "Clicked", place);
                ActiveServiceHandler.DisplayAd(
                    type,
                    ActiveServiceHandler.GetMappedAdSpaceName(AdPlacementManager.GetAdSpaceName(place)),
                    Answer
                );
                if (!isAnswered)
                {
                    isOpen = true;
                    AdPlacementManager.OnOpened(place, type);
                    TellOpened(type, place);
                }
            }
        }
        catch (Exception fault)
        {
            Log.Fault(fault, $"an advertisement at {place}");
            if (!isAnswered)
                Answer(VideoResult.Failed, AdError_ProviderInternal);
        }

        void Answer(VideoResult result, string error)
        {
            if (isAnswered)
                return;
            isAnswered = true;
            if (isOpen)
                AdPlacementManager.OnFinished(place, result);
            if (Links.PauseCause == cause)
                Links.PauseCause = "";
            KorvexLog.LogIf(error != "", LogChannel, "no {0} at {1}: {2}", type, place, error);
            Report(
                type,
                result switch
                {
                    VideoResult.Failed => "Failed",
                    VideoResult.Succeeded when type == AdType.Video => "Complete",
                    _ => "Dismiss",
                },
                place,
                error
            );
            // Posted calls are lost after the last tick, and the last save must contain what the player has earned.
            if (World.Current.IsQuitting)
                finished(result);
            else
                World.Current.Post(() => finished(result));
        }
    }

    // Reports

    /// <summary>The letters that stand for a service in reports.</summary>
    public static string GetAdServiceAnalyticCode(AdService service) =>
        service switch
        {
            AdService.AppLovin => "AL",
            AdService.DMAds => "DM",
            AdService.Sigmob => "SM",
            _ => "??",
        };

    /// <summary>Reports what became of an advertisement.</summary>
    /// <param name="what">The end of the event's name, such as "Failed".</param>
    public static void Report(AdType type, string what, string place, string error = "")
    {
        string kind = type switch
        {
            AdType.Video => "VideoAd",
            AdType.Card => "InterstitialAd",
            _ => "BannerAd",
        };
        (string, object?)[] facts =
        [
            ("Network", GetAdServiceAnalyticCode(ActiveService)),
            ("Location", place),
            ("NetworkStatus", KorvexNetworkHelper.CheckNetworkStatus().ToString()),
            ("Error", ZPAnalyticsHelper.SanitizeEventAttributeLength(error)),
        ];
        Reports.Send(
            kind + what,
            type == AdType.Card ? [.. facts, ("NewAdsFlow", ConfigData.Latest<AdsConfigData>().IsForceBypassEnabled.ToString())] : facts
        );
    }

    static void TellOpened(AdType type, string place)
    {
        if (type != AdType.Card)
        {
            Report(type, "Opened", place);
            return;
        }
        foreach (string name in (string[])["InterstitialAdOpened", "InterstitialAdInitialized"])
            Reports.Send(
                name,
                ("adSubPlacement", ""),
                ("adPlacement", place),
                ("Map", WorldInfo.RegionMgr.GetActiveRegionName()),
                ("PlayerLevel", GameProfile.GetActiveUserData().GetCurrentRank()),
                ("DSI", Currencies.DaysSinceInstall),
                ("RAM", KorvexSystemUtilities.GetHardwareMemorySize())
            );
    }
}
