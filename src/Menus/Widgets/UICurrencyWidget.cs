namespace Zephyrine;

/// <summary>Shows how many coins or gems the player has, and leads to the store for more.</summary>
public sealed class UICurrencyWidget(SceneObject well, MoneyType type, float side) : Component
{
    readonly SceneObject _plus = Kit.Picture(well, "PlusIcon", Frame.At(Frame.Right, -6, 0, side * 0.56f, side * 0.56f)).Object;
    readonly Picture _icon = Kit.Picture(well, IconOf(type), Frame.At(Frame.Left, -2, 0, side, side), "Icon");
    readonly Label _count = Kit.Text(well, "", Frame.Fill(side - 2, 4, side * 0.56f + 10, 4), 30, Kit.Light, Frame.Right, "Count");
    bool _isAwaited;

    /// <summary>What stands there after a payment, until the flight.</summary>
    int _left;

    public static UICurrencyWidget Create(SceneObject parent, MoneyType type, Frame frame)
    {
        var well = Kit.Picture(parent, "Plate_Well", frame, type.ToString()).Object;
        UICurrencyWidget purse = new(well, type, frame.Growth.Y - 2);
        well.Add(new Button { IsWayOut = true, Clicked = () => UGUIStoreScreen.GoTo(UGUITabType.Currency, purse.Money) });
        return well.Add(purse);
    }

    /// <summary>The purse's money, as prices name it.</summary>
    CostType Money => type == MoneyType.Gems ? CostType.Special : CostType.Coin;

    public static string IconOf(MoneyType type) => type == MoneyType.Gems ? "Icon_Gem" : "Icon_Coin";

    /// <summary>Where money that flies into the purse arrives.</summary>
    public Vector3 Target => new(_icon.Object.Area!.WorldBox.Middle, 0);

    /// <summary>The player's already, but not told yet: the number leaves it out until it is revealed, or anything else brings it up to date.</summary>
    public int Unseen { private get; set; }

    /// <summary>What the player knows of.</summary>
    public int Seen => GameProfile.GetActiveUserData().Balance(type) - Unseen;

    /// <summary>Lets what was not told yet fly in.</summary>
    public void Reveal()
    {
        if (Unseen > 0 && Object.ActiveInHierarchy)
            GameProfile.GetActiveUserData().NotifyCurrencyAmountChanged(type, UICurrencyChangeReason.Awarded, Unseen);
    }

    /// <summary>Shows a number for a while that is not the player's balance yet.</summary>
    public void Write(int amount) => _count.Write(amount, "#,##0");

    protected override void Enabled()
    {
        _isAwaited = false;
        GameProfile.SharedInstance.CurrencyChanged += OnCurrencyChanged;
        GameProfile.GetActiveUserData().NotifyCurrencyAmountChanged(type, UICurrencyChangeReason.Refresh);
        bool leadsOn = UGUIStoreScreen.CanGo(Money);
        Object.Get<Button>()!.IsEnabled = _plus.Active = leadsOn;
        _count.Object.Area!.OffsetMax = new(leadsOn ? -_plus.Area!.Size.X - 10 : -12, -4);
    }

    protected override void Disabled() => GameProfile.SharedInstance.CurrencyChanged -= OnCurrencyChanged;

    void OnCurrencyChanged(CurrencyChange change)
    {
        if (change.Type != type)
            return;
        Unseen = 0;
        // What flies already brings the number to whatever the balance is by then. While it waits for its turn, he may buy on.
        if (_isAwaited)
        {
            if (change.Balance < _left && !IsFlownTo)
                _count.Write(_left = change.Balance, "#,##0");
            return;
        }
        if (
            change.Reason is UICurrencyChangeReason.Awarded or UICurrencyChangeReason.Deducted
            && change.Delta > 0
            && WorldInfo.UISystemController is { } ui
            && !IsInDialog
        )
        {
            (_isAwaited, _left) = (true, 0);
            // What was bought may fly first: until then, the purse must not show money that is spent.
            if (change.Reason == UICurrencyChangeReason.Deducted)
                _count.Write(_left = change.Balance, "#,##0");
            ui.ShowCurrencyTweenWidget(new(change, _icon.Object.Area!, _count, () => _isAwaited = false));
        }
        else
            _count.Write(change.Balance, "#,##0");
    }

    bool IsFlownTo => WorldInfo.UISystemController?.ActiveDialog is UICurrencyTweenWidget flight && flight.IsFor(_count);

    /// <summary>What flies would have to wait until the dialog closes, and the purse in it would be wrong as long.</summary>
    bool IsInDialog => Object.Above<Dialog>() is not null;

    /// <summary>Whether the player can pay a price; if not, he hears where to get more.</summary>
    public static bool CanPay(CostType cost, int price)
    {
        if (GameProfile.GetActiveUserData().CanPay(cost, price))
            return true;
        OfferMore(cost);
        return false;
    }

    /// <summary>The player wants something that he cannot pay: tells him, and leads to the store.</summary>
    public static void OfferMore(CostType cost)
    {
        var ui = WorldInfo.UISystemController;
        if (cost is CostType.Scroll or CostType.Totem)
        {
            ui?.Tell("卷轴不足", $"你有{GameProfile.GetActiveUserData().ScrollCount}张卷轴。\n{ScrollsManager.Advice}。");
            return;
        }
        if (cost == CostType.Token)
        {
            ui?.Tell("碎片不足", "打开路上的宝箱，就能找到碎片。\n集齐了，就能一起上路。");
            return;
        }
        bool isGems = cost == CostType.Special,
            isInRun = UGUIStoreScreen.IsInRun;
        string advice = isGems ? "一天完成三个挑战就有钻石，路上也能捡到。" : "多跑几局，金币就在路上。";
        if (!isInRun && UIMiniShopDialogWidget.Offer(cost, advice))
            return;
        if (!UGUIStoreScreen.CanGo(cost) || isInRun && !isGems)
            ui?.Tell(isGems ? "钻石不足" : "金币不足", advice);
        else if (isGems)
            ui?.Ask("需要更多钻石!", "您想获得更多钻石吗?", "否", "是", OpenStore);
        else
            ui?.Ask("需要更多金币!", "您想获得更多金币吗?", "否", "是", OpenStore);

        void OpenStore() => UGUIStoreScreen.GoTo(UGUITabType.Currency, cost);
    }
}
