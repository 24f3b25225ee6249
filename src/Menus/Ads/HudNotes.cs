namespace Zephyrine;

/// <summary>What a run shows beside its numbers: how much of a free session is left, and a sponsor's strip where the configuration wants one.</summary>
/// <param name="boost">The badge of a boost.</param>
public sealed class HudNotes(SceneObject session, SceneObject boost, SceneObject banner) : Component
{
    const string AdSpace = "Banner";
    const float SecondsBetween = 1,
        BannerWidth = 520,
        BannerHeight = 76,
        BelowNumbers = -230;

    /// <summary>Units from the left edge, and below the upper one: the bar of a region challenge goes first.</summary>
    const float Side = 34,
        Top = -118,
        TopInChallenge = -194;

    /// <summary>Grows over the badge of a boost as its minutes pass.</summary>
    readonly Picture _used = Kit.Picture(boost, "Disc", Frame.Fill(), "Used", Color.Hex("1A1E2EB8"));
    readonly Label _text = Kit.Text(session, "", Frame.Fill(42, 4, 14, 4), 26, Kit.Quiet);
    double _next;

    public static HudNotes Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Notes", Frame.Fill());
        var session = Kit.Picture(node, "Plate_Pill", Frame.At(Frame.TopLeft, Side, Top, 210, 46), "Session", isSolid: false).Object;
        var boost = Kit.Picture(session, "powerup_coin_bonus", Frame.At(Frame.Left, -24, 0, 64, 64), "Boost").Object;
        var banner = Kit.Picture(node, "Plate_Parchment", default, "Banner", isSolid: false).Object;
        var notes = node.Add(new HudNotes(session, boost, banner));
        notes._used.FillWay = FillWay.Clockwise;
        notes.Show(false);
        return notes;
    }

    /// <summary>Called when the runner sets off or stands still.</summary>
    public void Show(bool isRunning)
    {
        Object.Active = isRunning;
        if (!isRunning)
            return;
        ShowSession();
        bool isDue = AdManager_ConfigData.CanShowBannerAds();
        banner.Active = isDue && AdManager.IsAdAvailable(AdType.Banner) && AdPlacementManager.TryTake(AdSpace, AdType.Banner);
        if (banner.Active)
        {
            banner.Area!.Frame = Place(
                AdPlacementManager.GetBannerPosition(AdSpace) ?? ConfigData.Latest<BannerAdConfigData>().bannerPosition
            );
            var sponsor = Sponsor.Next();
            banner.Show((sponsor.Name, sponsor.Lines[^1]), DrawBanner);
            AdManager.Report(AdType.Banner, "Received", "Play_Screen");
        }
        else if (isDue)
            AdManager.Report(AdType.Banner, "Failed", "Play_Screen", AdManager.AdError_AdNotAvailable);
    }

    static void DrawBanner(SceneObject banner, (string Name, string Words) sponsor)
    {
        Kit.Text(banner, sponsor.Name, Frame.Fill(20, 8, BannerWidth - 190, 8), 34, Kit.Gold, name: "Name");
        Kit.Text(banner, sponsor.Words, Frame.Fill(200, 8, 20, 8), 28, Kit.Quiet, name: "Words");
    }

    /// <summary>At the upper edge, the numbers of the run stand above the strip.</summary>
    static Frame Place(BannerPosition position) =>
        position switch
        {
            BannerPosition.TopLeft => Frame.At(Frame.TopLeft, 8, BelowNumbers, BannerWidth, BannerHeight),
            BannerPosition.TopCenter => Frame.At(Frame.Top, 0, BelowNumbers, BannerWidth, BannerHeight),
            BannerPosition.TopRight => Frame.At(Frame.TopRight, -8, BelowNumbers, BannerWidth, BannerHeight),
            BannerPosition.Centered => Frame.Sized(BannerWidth, BannerHeight),
            BannerPosition.BottomLeft => Frame.At(Frame.BottomLeft, 8, 8, BannerWidth, BannerHeight),
            BannerPosition.BottomCenter => Frame.At(Frame.Bottom, 0, 8, BannerWidth, BannerHeight),
            _ => Frame.At(Frame.BottomRight, -8, 8, BannerWidth, BannerHeight),
        };

    protected override void Update()
    {
        // A session that is counted in runs changes only between them; only minutes pass meanwhile.
        if (!session.Active || !RewardedAdManager.IsTimed || Time.RealNow < _next)
            return;
        _next = Time.RealNow + SecondsBetween;
        ShowSession();
    }

    void ShowSession()
    {
        session.Active =
            ZPWorldInfo.RunnerGame is { Stage.GameRegionID: var here } && RewardedAdManager.IsOpen(here) || RewardedAdManager.IsBoosted;
        if (!session.Active)
            return;
        session.Area!.Position = new(Side, ZPWorldInfo.RunnerGame?.Challenge.Played is null ? Top : TopInChallenge);
        _text.Text = RewardedAdManager.GetHUDBannerLabel();
        boost.Active = RewardedAdManager.IsBoosted;
        _used.Fill = RewardedAdManager.IsTimed ? RewardedAdManager.ShareUsed : 0;
    }
}
