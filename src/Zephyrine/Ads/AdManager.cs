namespace Zephyrine;

/// <summary>
/// Shows advertisements. The configuration names a service, and by it decides which kinds there are: one serves all, one only the
/// videos that players ask for. The cards always come from sponsors of the game's own world.
/// </summary>
public static class AdManager
{
    /// <summary>Devices with little memory show only what players ask for.</summary>
    static bool IsSmallDevice => ConfigData.Latest<AdsThresholdRAMConfigData>() is { AdThresholdCheckEnabled: true } limit && KorvexSystemUtilities.GetHardwareMemorySize() <= limit.MinimumRAM;

    /// <summary>The publisher's server may keep the videos back.</summary>
    public static bool IsAdAvailable(AdType type) => (type != AdType.Video || SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.VideoAd)) && ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService switch
    {
        AdService.AppLovin => type == AdType.Video || !IsSmallDevice,
        AdService.Sigmob => type == AdType.Video,
        _ => false,
    };

    /// <summary>Covers everything with a card.</summary>
    /// <param name="finished">Called once, in a later tick, whatever happens.</param>
    public static void DisplayAd(AdType type, Action<VideoResult> finished)
    {
        bool isShown = false;
        try
        {
            if (IsAdAvailable(type)) WorldInfo.UISystemController?.Show<SponsorCard>(card => isShown = card.TryPlay(type, Answer), DialogTurn.Now);
        }
        finally
        {
            if (!isShown) Answer(VideoResult.Failed);
        }

        void Answer(VideoResult result)
        {
            // After the last tick nothing is delivered any more, and what was earned has to be in the last save.
            if (World.Current.IsQuitting) finished(result);
            else World.Current.Post(() => finished(result));
        }
    }
}
