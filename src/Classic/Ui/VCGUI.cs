namespace Zephyrine;

/// <summary>The ways to more classic coins: running, a video, a gift code.</summary>
public sealed class VCGUI : ZP1_BasePanel
{
    const float RowHeight = 118;

    Label _coins = null!,
        _offer = null!;
    Button _video = null!;
    SceneObject _code = null!;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "金币", 720);
        var purse = Kit.Picture(card, "Plate_Well", Frame.At(Frame.Top, 0, -122, 300, 74), "Purse").Object;
        Kit.Picture(purse, "Icon_Coin", Frame.At(Frame.Left, 14, 0, 60, 60));
        _coins = Kit.Text(purse, "", Frame.Fill(80, 4, 24, 4), 46, Kit.Gold, Frame.Right);
        Row(0, "running_man", "每跑一局，捡到的金币都归你");
        var video = Row(1, "store_coins_medium", "");
        _offer = video.Below<Label>()!;
        _video = Kit.Button(
            video,
            "Button_Blue",
            Frame.At(Frame.Right, -14, 2, 190, 84),
            $"+{FreeCoins.Amount}",
            "Video",
            38,
            FreeCoins.Watch,
            "Watch"
        );
        _code = Row(2, "Gift", "输入兑换码");
        Kit.Button(_code, "Button_Green", Frame.At(Frame.Right, -14, 2, 190, 84), "兑换", 38, UIRedeem.Open, "Redeem");
        Kit.Button(
            card,
            "Button_Wood",
            Frame.At(Frame.Bottom, 0, 28, 360, 104),
            "返回",
            "Back",
            48,
            () =>
            {
                Reports.Send("CoinStroe", ("back", ""));
                ReturnMenu();
            },
            "Back"
        );

        SceneObject Row(int place, string icon, string text)
        {
            var row = Kit.Picture(
                card,
                "Plate_Parchment",
                Frame.At(Frame.Top, 0, -214 - place * (RowHeight + 8), 560, RowHeight),
                icon
            ).Object;
            Kit.Picture(row, icon, Frame.At(Frame.Left, 14, 2, 84, 84));
            Kit.Text(row, text, Frame.Fill(112, 14, place == 0 ? 20 : 216, 14), 32, Kit.Quiet, Frame.Left).Wraps = true;
            return row;
        }
    }

    protected override void Refresh()
    {
        _coins.Write(ZP1_RecordManager.Instance.Player.coinCount, "#,0");
        OfferVideo();
        _code.Active = SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.RedeemCode);
    }

    /// <summary>Called again and again, because a video may become available while the panel is open.</summary>
    void OfferVideo()
    {
        _video.IsInteractable = FreeCoins.AreOffered;
        _offer.Text = _video.IsInteractable
            ? AdManager_Reward.Invite("看一段广告")
            : AdManager_Reward.Invite("过两分钟再来看广告", "过两分钟再来领取");
    }

    public override void SlideIn(ZP1_BasePanel? returnTo)
    {
        base.SlideIn(returnTo);
        if (_code.Active)
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.wooosh, 0.5f);
    }

    protected override void Update()
    {
        OfferVideo();
        if (IsLeft)
            ReturnMenu();
    }
}
