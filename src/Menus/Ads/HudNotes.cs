namespace Zephyrine;

/// <summary>What a run shows beside its numbers: how much of a free session is left, and a sponsor's strip where the configuration wants one.</summary>
public sealed class HudNotes : Component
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
    Picture _used = null!;
    Label _session = null!,
        _name = null!,
        _words = null!;
    SceneObject _banner = null!;
    double _next;

    public static HudNotes Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Notes", Frame.Fill());
        var session = Kit.Picture(node, "Plate_Pill", Frame.At(Frame.TopLeft, Side, Top, 210, 46), "Session");
        var boost = Kit.Picture(session.Object, "powerup_coin_bonus", Frame.At(Frame.Left, -24, 0, 64, 64), "Boost");
        var banner = Kit.Picture(node, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, BannerWidth, BannerHeight), "Banner");
        (session.CatchesTouches, banner.CatchesTouches) = (false, false);
        var notes = node.Add(
            new HudNotes
            {
                _session = Kit.Text(session.Object, "", Frame.Fill(42, 4, 14, 4), 26, Kit.Quiet),
                _used = Kit.Picture(boost.Object, "Disc", Frame.Fill(), "Used"),
                _banner = banner.Object,
                _name = Kit.Text(banner.Object, "", Frame.Fill(20, 8, BannerWidth - 190, 8), 34, Kit.Gold, name: "Name"),
                _words = Kit.Text(banner.Object, "", Frame.Fill(200, 8, 20, 8), 28, Kit.Quiet, name: "Words"),
            }
        );
        (notes._used.FillWay, notes._used.Tint) = (FillWay.Clockwise, Color.Hex("1A1E2EB8"));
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
        bool hasBanner = isDue && AdManager.IsAdAvailable(AdType.Banner) && AdPlacementManager.TryTake(AdSpace, AdType.Banner);
        _banner.Active = hasBanner;
        if (!hasBanner)
        {
            if (isDue)
                AdManager.Report(AdType.Banner, "Failed", "Play_Screen", AdManager.AdError_AdNotAvailable);
            return;
        }
        var sponsor = Sponsor.Next();
        (_name.Text, _words.Text) = (sponsor.Name, sponsor.Lines[^1]);
        _banner.Area!.Frame = Place(
            AdPlacementManager.GetBannerPosition(AdSpace) ?? ConfigData.Latest<BannerAdConfigData>().bannerPosition
        );
        AdManager.Report(AdType.Banner, "Received", "Play_Screen");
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
        if (!_session.Object.Parent!.Active || !RewardedAdManager.IsTimed || Time.RealNow < _next)
            return;
        _next = Time.RealNow + SecondsBetween;
        ShowSession();
    }

    void ShowSession()
    {
        bool isFree =
            ZPWorldInfo.RunnerGame is { Stage.GameRegionID: var here } && RewardedAdManager.IsOpen(here) || RewardedAdManager.IsBoosted;
        _session.Object.Parent!.Active = isFree;
        if (!isFree)
            return;
        _session.Object.Parent!.Area!.Position = new(Side, ZPWorldInfo.RunnerGame?.Challenge.Played is null ? Top : TopInChallenge);
        _session.Text = RewardedAdManager.GetHUDBannerLabel();
        _used.Object.Parent!.Active = RewardedAdManager.IsBoosted;
        _used.Fill = RewardedAdManager.IsTimed ? RewardedAdManager.ShareUsed : 0;
    }
}
