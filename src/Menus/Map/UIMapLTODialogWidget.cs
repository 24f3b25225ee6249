namespace Zephyrine;

/// <summary>A region is cheaper for a while. Who lacks gems for it is shown the pack that comes nearest to what he needs.</summary>
public sealed class UIMapLTODialogWidget : Dialog
{
    const float Width = 640,
        Height = 900,
        PictureWidth = 580;

    RemotePicture _picture = null!;
    Picture _currency = null!;
    Label _name = null!,
        _discount = null!,
        _before = null!,
        _now = null!,
        _text = null!;
    UGUIDigitalCountdownTimer _timer = null!;
    DeedButton _deed = null!;
    Button _close = null!;
    RegionOfferConfigData? _offer;

    static RegionManager Regions => ZPWorldInfo.RegionMgr;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>The offer that stands for the player, in a few words; null when there is none.</summary>
    public static (string Title, string Text, bool IsNew)? News =>
        Regions.GetAvailableRegionOffer() is { } offer && Regions.GetRegionDisplayInfoByID(offer.RegionId) is { } region
            ? (region.DisplayName, Strings.Say("{0:0.##}% OFF !!!", offer.discountPercent), !Regions.WasTold(offer))
            : null;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 0, Width, Height), "Card").Object;
        _name = Kit.Text(card, "", Frame.Above(84, -22, 80), 62, Kit.Gold, name: "Name");
        _close = Kit.Close(card, Hide);
        _picture = RemotePicture.Create(card, Frame.At(Frame.Top, 0, -116, PictureWidth, PictureWidth * 0.7f), "Picture");
        var ribbon = Kit.Picture(card, "Button_Red", Frame.At(Frame.Top, 0, -476, 340, 84), "Ribbon").Object;
        _discount = Kit.Text(ribbon, "", Frame.Fill(16, 6, 16, 4), 48, Kit.Gold, name: "Discount");
        _before = Kit.Text(card, "", Frame.At(Frame.Top, -110, -578, 180, 60), 46, Kit.Quiet, name: "Before");
        _before.IsStruck = true;
        _currency = Kit.Picture(card, "Icon_Gem", Frame.At(Frame.Top, 10, -576, 62, 62));
        _now = Kit.Text(card, "", Frame.At(Frame.Top, 130, -570, 170, 76), 66, Kit.Gold, name: "Now");
        _text = Kit.Text(card, "", Frame.At(Frame.Top, 0, -656, PictureWidth, 44), 32, Kit.Quiet, name: "Text");
        _timer = Kit.Text(card, "", Frame.At(Frame.Top, 0, -700, PictureWidth, 40), 28, Kit.Quiet, name: "Timer")
            .Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "还剩 ", ExpiredText = "时间到" });
        _deed = DeedButton.Create(card, Frame.At(Frame.Bottom, 0, 30, 480, 110), 48);
        page.Add(new EachSecond(Look));
    }

    /// <summary>Enter closes the offer: a player who presses it once too often must not buy the region.</summary>
    public override Control? Main => _close;

    /// <summary>Opens the offer by itself, once, where no notice board tells of it.</summary>
    public static bool Offer()
    {
        if (ZPAlertManager.IsNoticeBoardEnabled || !FTUEManager.HasCompletedAllFTUEModules() || News is not { IsNew: true })
            return false;
        Open();
        return true;
    }

    public static void Open() =>
        WorldInfo.UISystemController?.Show<UIMapLTODialogWidget>(static dialog => dialog.ShowDialog(), DialogTurn.Now);

    void ShowDialog()
    {
        _offer = Regions.GetAvailableRegionOffer();
        if (_offer is null || Regions.GetRegionDisplayInfoByID(_offer.RegionId) is not { } region)
            return;
        Regions.KeepOffer();
        _picture.Show(region.RegionSelectImage);
        Look();
        Show();
    }

    /// <summary>The offer may run out, and the player get gems, while he thinks about it.</summary>
    void Look()
    {
        if (_offer is null)
            return;
        if (
            Regions.GetAvailableRegionOffer() is not { } offer
            || offer.RegionId != _offer.RegionId
            || Regions.GetRegionDisplayInfoByID(offer.RegionId) is not { } region
        )
        {
            _offer = null;
            _deed.Offer("Button_Dark", "时间到", null, "Clock");
            return;
        }
        _offer = offer;
        (_name.Text, _discount.Text) = (region.DisplayName, News!.Value.Text);
        _before.Text = UGUIScreenHelper.GetDefaultFormattedStatString(region.Price);
        _currency.Sprite = Kit.Sprite(IsForCoins ? "Icon_Coin" : "Icon_Gem");
        _timer.Object.Active = KorvexDateTimeHelper.IsDateTimeValid(offer.endDate);
        if (_timer.Object.Active)
            _timer.StartCountdownTimer(offer.endDate, DateTimeKind.Local);
        OfferDeed();
    }

    bool IsForCoins => Regions.GetRegionDisplayInfoByID(_offer!.RegionId) is { PurchaseCostType: CostType.Coin };

    void OfferDeed()
    {
        int id = _offer!.RegionId,
            price = Regions.GetRegionPrice(id),
            lack = Math.Max(0, price - (IsForCoins ? Player.CoinCount : Player.SpecialCurrencyCount));
        _now.Text = UGUIScreenHelper.GetDefaultFormattedStatString(price);
        _text.Text =
            lack == 0 ? ""
            : IsForCoins ? $"还差 {lack:#,##0} 金币"
            : $"您需要超过 {lack} 钻石去解锁它";
        if (lack == 0)
            _deed.Offer("Button_Green", "解锁", Unlock);
        else if (IsForCoins)
            _deed.Offer("Button_Dark", "解锁", null);
        else if (GetNearestProductForRequiredGems(lack) is { } pack)
            _deed.Offer(
                "Button_Orange",
                $"{pack.GetQuantities()[CostType.Special]}  {pack.Price}",
                () => ZPKeldaStoreManager.Instance.PurchaseProduct(pack, "RegionLTO"),
                "Icon_Gem"
            );
        else
            _deed.Offer("Button_Green", "去商店", static () => UGUIStoreScreen.GoTo(UGUITabType.Currency), "Shop");
    }

    /// <summary>Null when no gems are sold.</summary>
    static StoreItemInfo? GetNearestProductForRequiredGems(int gems) =>
        ZPKorvexStoreManager
            .Instance.GetNormalStoreItems()
            .FindAll(static item =>
                item.GetQuantities().ContainsKey(CostType.Special)
                && (item.CostType != CostType.RealMoney || ZPKeldaStoreManager.Instance.TakesMoney)
            )
            .MinBy(item => Math.Abs(item.GetQuantities()[CostType.Special] - gems));

    void Unlock()
    {
        if (_offer is not { RegionId: var region } || !Regions.Purchase(region))
            return;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Hide();
        UGUIRegionSelectionScreen.Open(region);
    }

    public override void Hide()
    {
        _offer = null;
        base.Hide();
    }
}
