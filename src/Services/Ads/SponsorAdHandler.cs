namespace Zephyrine;

/// <summary>Shows the sponsors of the game's own world. The picture of the next one is loaded ahead.</summary>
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

    /// <summary>The cards collect nothing about the player.</summary>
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
        // The callbacks may come within this call.
        bool isKnown = KorvexWebTextureManager.LoadWebTexture(
            sponsor.Picture,
            (_, _) => Settle(AdState.Available),
            (_, _) => Settle(AdState.Unavailable)
        );
        if (!isKnown)
            ad.Sponsor = null;

        void Settle(AdState state)
        {
            // The answer belongs to a picture that was given up meanwhile.
            if (ad.State != AdState.Fetching || ad.Sponsor != sponsor)
                return;
            ad.State = state;
            if (state == AdState.Available)
                ad.Failures = 0;
            else if (++ad.Failures <= MaxRetries)
                Run(Retry(type, ad.Failures * FetchRetryDelay));
            // After the last retry, the next request begins anew.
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

    public override void Prefetch(AdType type)
    {
        // After a failure, the next try has its own time.
        if (Of(type).State != AdState.Unavailable)
            base.Prefetch(type);
    }

    /// <summary>A picture that is still loading counts too: the card waits for it.</summary>
    public override bool IsAdAvailable(AdType type)
    {
        var ad = Of(type);
        return ad is { State: AdState.Available } or { State: not AdState.Showing, Failures: 0 };
    }

    /// <param name="adSpace">Some places always show the same sponsor.</param>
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
                    // The dialog was refused at first, and the game has gone on without it.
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

    /// <summary>Closing a card counts as seen, closing a video does not: it pays only at its end.</summary>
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
