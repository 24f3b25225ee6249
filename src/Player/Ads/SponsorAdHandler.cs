namespace Zephyrine;

/// <summary>Lets the sponsors of the game's own world speak. The picture of the next one is fetched while nobody waits for it.</summary>
public sealed class SponsorAdHandler : KorvexAdServiceHandler
{
    /// <summary>Seconds by which each wait after a failure is longer than the one before.</summary>
    const float FetchRetryDelay = 4;
    const int MaxRetries = 8;

    sealed class Ad
    {
        public AdState State;
        public Sponsor? Sponsor;
        public int Failures;
        public SponsorCard? Card;
    }

    readonly Dictionary<AdType, Ad> _ads = [];
    bool _hasConsent;

    /// <summary>A card learns nothing of who looks at it.</summary>
    public override bool IsPrivacyCompliant => true;
    public override bool NeedsNetwork => false;

    Ad Of(AdType type)
    {
        if (!_ads.TryGetValue(type, out var ad))
            _ads[type] = ad = new();
        return ad;
    }

    public override void ReapplyConsentSettings(bool hasConsent) => _hasConsent = hasConsent;

    public override void FetchAd(AdType type)
    {
        var ad = Of(type);
        if (ad.State is AdState.Fetching or AdState.Available or AdState.Showing)
            return;
        Release(ad);
        if (type == AdType.Card)
            AdManager.Report(type, "Fetch", "");
        var sponsor = Sponsor.Next(_hasConsent);
        (ad.State, ad.Sponsor) = (AdState.Fetching, sponsor);
        // The answer may come within the call.
        bool isKnown = KorvexWebTextureManager.LoadWebTexture(
            sponsor.Picture,
            (_, _) => Settle(AdState.Available),
            (_, _) => Settle(AdState.Unavailable)
        );
        if (!isKnown)
            ad.Sponsor = null;

        void Settle(AdState state)
        {
            // Late answers to what was given up long ago change nothing.
            if (ad.State != AdState.Fetching || ad.Sponsor != sponsor)
                return;
            ad.State = state;
            if (state == AdState.Available)
                ad.Failures = 0;
            else if (++ad.Failures <= MaxRetries)
                Run(Retry(type, ad.Failures * FetchRetryDelay));
            // Whoever asks again begins anew.
            else
                (ad.State, ad.Failures) = (AdState.WaitingForFetch, 0);
        }
    }

    IEnumerator<Wait> Retry(AdType type, float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        if (Of(type).State == AdState.Unavailable)
            FetchAd(type);
    }

    /// <summary>One that is on its way, or not asked for yet, counts too: the card itself waits for its picture.</summary>
    public override bool IsAdAvailable(AdType type)
    {
        var ad = Of(type);
        if (InitInfo.Prefetches(type) && ad.State != AdState.Unavailable)
            FetchAd(type);
        return ad is { State: AdState.Available } or { State: not AdState.Showing, Failures: 0 };
    }

    /// <param name="adSpace">Some places belong to one of the sponsors.</param>
    public override void DisplayAd(AdType type, string adSpace, Action<VideoResult, string> finished)
    {
        var ad = Of(type);
        FetchAd(type);
        bool isShown = false,
            isRefused = false;
        if (ad is { State: AdState.Available or AdState.Fetching, Sponsor: { } next })
            WorldInfo.UISystemController?.Show<SponsorCard>(
                card =>
                {
                    // Something else stood in the way, and whoever asked has gone on without it.
                    if (isRefused)
                        return;
                    (ad.State, ad.Card) = (AdState.Showing, card);
                    isShown = card.TryPlay(type, Sponsor.Find(adSpace) ?? next, End, () => Clicked?.Invoke());
                    if (!isShown)
                        ad.State = AdState.Show_Failed;
                },
                DialogTurn.Now
            );
        isRefused = !isShown;
        if (isRefused)
            finished(VideoResult.Failed, AdManager.AdError_AdNotAvailable);

        void End(VideoResult result)
        {
            ad.State = result switch
            {
                VideoResult.Succeeded => AdState.Showed_Complete,
                VideoResult.Dismissed => AdState.Showed_Incomplete,
                _ => AdState.Show_Failed,
            };
            finished(result, result == VideoResult.Failed ? AdManager.AdError_ProviderInternal : "");
            if (InitInfo.Prefetches(type) && !World.Current.IsQuitting && !IsDestroyed)
                FetchAd(type);
        }
    }

    public override void RemoveAd(AdType type)
    {
        var ad = Of(type);
        if (ad.State == AdState.Showing)
            return;
        Release(ad);
        ad.State = AdState.WaitingForFetch;
    }

    /// <summary>A card has been seen then. A video pays only those who stay to its end.</summary>
    public override void HideAd(AdType type)
    {
        if (Of(type) is { State: AdState.Showing, Card: { } card })
            card.Break(isSeen: type == AdType.Card);
    }

    public override void ShutdownAdServiceHandler()
    {
        foreach (var type in _ads.Keys.ToArray())
        {
            HideAd(type);
            RemoveAd(type);
        }
    }

    static void Release(Ad ad)
    {
        if (ad.Sponsor is { } sponsor)
            KorvexWebTextureManager.UnloadWebTexture(sponsor.Picture);
        ad.Sponsor = null;
    }
}
