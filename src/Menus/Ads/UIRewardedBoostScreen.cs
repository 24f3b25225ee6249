/*
 * Offers a video in exchange for a temporary coin multiplier, and shows the time left while a
 * boost runs. Build lays out the card, the time label and the button; Update rewrites the label
 * and Refresh the button, both by RewardedAdManager.IsBoosted, which also decides what the card
 * says. Watch plays the video, begins the boost on success and then leads back.
 */
namespace Zephyrine;

/// <summary>More coins for some runs or minutes, in exchange for a video.</summary>
[Menu("FE_RewardedAd")]
public sealed class UIRewardedBoostScreen : ZPMenu
{
    const float Width = 640;

    /// <summary>
    /// Both are set in Build, so Update and Refresh rely on it having run first.
    /// </summary>
    Label _left = null!;
    DeedButton _watch = null!;

    protected override string Title => "Boost";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 60, Width, 720), "Card").Object;
        // DrawOffer is static and gets its state only through this pair, so anything more it
        // should depend on has to be added here.
        Kit.Node(card, "Offer", Frame.Fill())
            .Draw(static () => (RewardedAdManager.Multiplier, RewardedAdManager.IsBoosted ? null : Invitation), DrawOffer);
        _left = Kit.Text(card, "", Frame.Below(60, 24, 40), 40, Kit.Quiet, name: "Left");
        _watch = DeedButton.Create(page, Frame.At(Frame.Bottom, 0, 70, 460, 126), 54, "Watch");
    }

    protected override void Update() => _left.Text = RewardedAdManager.IsBoosted ? RewardedAdManager.TimeLeft : "";

    /// <summary>
    /// Both sentences break off at "for", so DescribeOffer has to supply the rest.
    /// </summary>
    static string Invitation =>
        RewardedAdManager.DescribeOffer(
            AdManager_Reward.Invite(
                "Watch a short video to multiply the number of coins you collect for",
                "Free! Multiply the number of coins you collect for"
            )
        );

    /// <param name="told">Without an invitation, the boost works.</param>
    static void DrawOffer(SceneObject card, (int Multiplier, string? Invitation) told)
    {
        string headline = told.Invitation is null ? "Congratulations!" : "Rewarded Boost!",
            text = told.Invitation ?? "You get a Rewarded Boost!\nCoins you collect will be multiplied temporarily!";
        Kit.Text(card, headline, Frame.Above(90, -24, 30), 60, Kit.Gold, name: "Headline");
        var well = Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Top, 0, -130, Width - 60, 320), "Well").Object;
        Rays.Create(well, Frame.Sized(310));
        Kit.Picture(well, "store_coins_huge", Frame.At(Frame.Middle, -70, 0, 240, 240), "Coins");
        Kit.Text(well, "x" + told.Multiplier, Frame.At(Frame.Middle, 150, 0, 200, 150), 130, Kit.Gold, name: "Multiplier");
        Kit.Text(card, text, Frame.Below(140, 90, 40), 36, Kit.Quiet, name: "Text", wraps: true);
    }

    /// <summary>A boost may run out, and a video come, while somebody looks on.</summary>
    protected override void Refresh()
    {
        // During a boost the button only closes the screen and needs no video; otherwise it is
        // hidden while none is available.
        _watch.Object.Active = RewardedAdManager.IsBoosted || PlayerServices.Current.Videos.IsAvailable(AdManager_Reward.Boost);
        if (RewardedAdManager.IsBoosted)
            _watch.Offer("Button_Green", "Ok!", OnBackButtonPressed);
        else
            _watch.Offer("Button_Blue", AdManager_Reward.Invite(free: "免费"), Watch, "Video");
    }

    void Watch() => PlayerServices.Current.Videos.Watch(AdManager_Reward.Boost, result =>
        {
            if (result == VideoResult.Succeeded)
                RewardedAdManager.Begin();
            // Not an else of the check above, since success must leave the screen too. A failure
            // hands the way back to TellFailure; other results go back at once, without a boost.
            if (result == VideoResult.Failed)
                PlayerServices.Current.Videos.TellFailure(OnBackButtonPressed);
            else
                OnBackButtonPressed();
        });
}
