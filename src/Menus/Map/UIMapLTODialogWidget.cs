namespace Zephyrine;

/// <summary>A region is cheaper for a while. Who lacks gems for it is shown the pack that comes nearest to what he needs.</summary>
public sealed class UIMapLTODialogWidget : Dialog
{
    const float PictureWidth = 580;

    SceneObject _terms = null!;
    DeedButton _deed = null!;
    Button _close = null!;

    /// <summary>The region that is cheaper; null once the offer is over.</summary>
    int? _region;

    static RegionManager Regions => ZPWorldInfo.RegionMgr;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>The offer that stands for the player, in a few words; null when there is none.</summary>
    public static (string Title, string Text, bool IsNew)? News =>
        Regions.GetAvailableRegionOffer() is { } offer && Regions.GetRegionDisplayInfoByID(offer.RegionId) is { } region
            ? (region.DisplayName, Discount(offer), !Regions.WasTold(offer))
            : null;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(640, 900), "Card").Object;
        _terms = Kit.Node(card, "Terms", Frame.Fill());
        _close = Kit.Close(card, Hide);
        _deed = DeedButton.Create(card, Frame.At(Frame.Bottom, 0, 30, 480, 110), 48);
        page.Add(new EachSecond(Look));
    }

    /// <param name="Usual">The price before and after the offer.</param>
    /// <param name="Lack">The coins or gems that the player lacks for the region.</param>
    readonly record struct Terms(
        string Region,
        string Picture,
        string Discount,
        int Usual,
        int Price,
        bool IsForCoins,
        int Lack,
        DateTime End
    );

    static void DrawTerms(SceneObject card, Terms terms)
    {
        Kit.Text(card, terms.Region, Frame.Above(84, -22, 80), 62, Kit.Gold, name: "Name");
        RemotePicture.Create(card, Frame.At(Frame.Top, 0, -116, PictureWidth, PictureWidth * 0.7f)).Show(terms.Picture);
        var ribbon = Kit.Picture(card, "Button_Red", Frame.At(Frame.Top, 0, -476, 340, 84), "Ribbon").Object;
        Kit.Text(ribbon, terms.Discount, Frame.Fill(16, 6, 16, 4), 48, Kit.Gold);
        string before = UGUIScreenHelper.GetDefaultFormattedStatString(terms.Usual),
            now = UGUIScreenHelper.GetDefaultFormattedStatString(terms.Price);
        Kit.Text(card, before, Frame.At(Frame.Top, -110, -578, 180, 60), 46, Kit.Quiet, name: "Before").IsStruck = true;
        Kit.Picture(card, terms.IsForCoins ? "Icon_Coin" : "Icon_Gem", Frame.At(Frame.Top, 10, -576, 62, 62));
        Kit.Text(card, now, Frame.At(Frame.Top, 130, -570, 170, 76), 66, Kit.Gold, name: "Now");
        string text =
            terms.Lack == 0 ? ""
            : terms.IsForCoins ? $"还差 {terms.Lack:#,##0} 金币"
            : $"您需要超过 {terms.Lack} 钻石去解锁它";
        Kit.Text(card, text, Frame.At(Frame.Top, 0, -656, PictureWidth, 44), 32, Kit.Quiet, name: "Text");
        if (KorvexDateTimeHelper.IsDateTimeValid(terms.End))
            Kit.Text(card, "", Frame.At(Frame.Top, 0, -700, PictureWidth, 40), 28, Kit.Quiet).CountTo(terms.End, "还剩 ", over: "时间到");
    }

    static string Discount(RegionOfferConfigData offer) => Strings.Say("{0:0.##}% OFF !!!", offer.discountPercent);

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
        _region = Regions.GetAvailableRegionOffer()?.RegionId;
        if (Regions.GetRegionDisplayInfoByID(_region ?? RegionManager.InvalidID) is null)
            return;
        Regions.KeepOffer();
        Look();
        Show();
    }

    /// <summary>The offer may run out, and the player get gems, while he thinks about it.</summary>
    void Look()
    {
        if (_region is not { } id)
            return;
        if (
            Regions.GetAvailableRegionOffer() is not { } offer
            || offer.RegionId != id
            || Regions.GetRegionDisplayInfoByID(id) is not { } region
        )
        {
            _region = null;
            _deed.Offer("Button_Dark", "时间到", null, "Clock");
            return;
        }
        int price = Regions.GetRegionPrice(id);
        bool isForCoins = region.PurchaseCostType == CostType.Coin;
        int lack = Math.Max(0, price - (isForCoins ? Player.CoinCount : Player.SpecialCurrencyCount));
        _terms.Show(
            new Terms(region.DisplayName, region.RegionSelectImage, Discount(offer), region.Price, price, isForCoins, lack, offer.endDate),
            DrawTerms
        );
        if (lack == 0)
            _deed.Offer("Button_Green", "解锁", Unlock, terms: price);
        else if (isForCoins)
            _deed.Offer("Button_Dark", "解锁", null);
        else if (GetNearestProductForRequiredGems(lack) is { } pack)
            _deed.Offer("Button_Orange", $"{pack.GetQuantities()[CostType.Special]}  {pack.Price}", () => Buy(pack), "Icon_Gem");
        else
            _deed.Offer("Button_Green", "去商店", static () => UGUIStoreScreen.GoTo(UGUITabType.Currency), "Shop");
    }

    static void Buy(StoreItemInfo pack) => ZPKeldaStoreManager.Instance.PurchaseProduct(pack, "RegionLTO");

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
        if (_region is not { } region || !Regions.Purchase(region))
            return;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Hide();
        UGUIRegionSelectionScreen.Open(region);
    }

    public override void Hide()
    {
        _region = null;
        base.Hide();
    }
}
