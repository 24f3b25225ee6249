namespace Zephyrine;

/// <summary>More coins for some runs or minutes, in exchange for a video.</summary>
[Menu("FE_RewardedAd")]
public sealed class UIRewardedBoostScreen : ZPMenu
{
    const float Width = 640;

    Label _headline = null!,
        _text = null!,
        _multiplier = null!,
        _left = null!;
    DeedButton _watch = null!;

    protected override string Title => "Boost";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 60, Width, 720), "Card").Object;
        _headline = Kit.Text(card, "", Frame.Above(90, -24, 30), 60, Kit.Gold, name: "Headline");
        var well = Kit.Picture(card, "Plate_Sky", Frame.At(Frame.Top, 0, -130, Width - 60, 320), "Well").Object;
        Kit.Picture(well, "Rays", Frame.At(Frame.Middle, 0, 0, 310, 310));
        Kit.Picture(well, "store_coins_huge", Frame.At(Frame.Middle, -70, 0, 240, 240), "Coins");
        _multiplier = Kit.Text(well, "", Frame.At(Frame.Middle, 150, 0, 200, 150), 130, Kit.Gold, name: "Multiplier");
        _text = Kit.Text(card, "", Frame.Below(140, 90, 40), 36, Kit.Quiet, name: "Text");
        _text.Wraps = true;
        _left = Kit.Text(card, "", Frame.Below(60, 24, 40), 40, Kit.Quiet, name: "Left");
        _watch = DeedButton.Create(page, Frame.At(Frame.Bottom, 0, 70, 460, 126), 54, "Watch");
        // A boost may run out, and a video come, while somebody looks on.
        page.Add(new EachSecond(Refresh));
    }

    public override void OnActive()
    {
        base.OnActive();
        Refresh();
    }

    protected override void Update() => _left.Text = RewardedAdManager.IsBoosted ? RewardedAdManager.TimeLeft : "";

    void Refresh()
    {
        _multiplier.Text = "x" + RewardedAdManager.Multiplier;
        if (RewardedAdManager.IsBoosted)
        {
            (_headline.Text, _text.Text) = (
                "Congratulations!",
                "You get a Rewarded Boost!\nCoins you collect will be multiplied temporarily!"
            );
            _watch.Offer("Button_Green", "Ok!", OnBackButtonPressed);
            _watch.Object.Active = true;
            return;
        }
        (_headline.Text, _text.Text) = (
            "Rewarded Boost!",
            RewardedAdManager.DescribeOffer(
                AdManager_Reward.Invite(
                    "Watch a short video to multiply the number of coins you collect for",
                    "Free! Multiply the number of coins you collect for"
                )
            )
        );
        _watch.Offer("Button_Blue", AdManager_Reward.Invite(free: "免费"), Watch, "Video");
        _watch.Object.Active = PlayerServices.Current.Videos.IsAvailable(AdManager_Reward.Boost);
    }

    void Watch() => PlayerServices.Current.Videos.Watch(AdManager_Reward.Boost, result =>
        {
            if (result == VideoResult.Succeeded)
                RewardedAdManager.Begin();
            if (result == VideoResult.Failed)
                PlayerServices.Current.Videos.TellFailure(OnBackButtonPressed);
            else
                OnBackButtonPressed();
        });
}
