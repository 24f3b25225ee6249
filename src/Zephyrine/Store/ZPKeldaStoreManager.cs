using System.Globalization;

namespace Zephyrine;

/// <summary>Sells the things of the store: first the price is paid, then the player gets what he bought, once.</summary>
public sealed class ZPKeldaStoreManager
{
    const string LogChannel = nameof(ZPKeldaStoreManager), FeatureNameIapStore = "ZPIapStore";

    sealed class NoPayment : IStorePayment;

    static readonly PerGame<ZPKeldaStoreManager> _instance = new(() => new());
    public static ZPKeldaStoreManager Instance => _instance.Value;

    readonly Queue<string> _paid = new();
    bool _isGranting;

    public IStorePayment Payment { get; set; } = new NoPayment();

    /// <summary>Whether real money can be taken: there is somebody to pay, and the configuration allows it.</summary>
    public bool TakesMoney => Payment.IsAvailable && FeatureManager.IsFeatureEnabled(FeatureNameIapStore);

    /// <summary>Something was bought and handed over: its number, and what the player got.</summary>
    public event Action<string, List<RewardData>>? OnPurchaseCompleted;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <param name="inLocation">Where the player pressed, for statistics.</param>
    public void PurchaseProduct(StoreItemInfo item, string inLocation)
    {
        Reports.Send("StorePurchase", ("ProductId", item.ProductId), ("Location", inLocation));
        Reports.Send("shop", ("itemclick", item.ProductId));
        switch (item.CostType)
        {
            case CostType.Coin or CostType.Special: Sell(item); break;
            case CostType.RealMoney when TakesMoney: Payment.Purchase(item); break;
            case CostType.RealMoney:
                Player.ReportIAPFailure(item.ProductId);
                Tell("暂未开放", "这里还不能用现金购买，没有扣款。");
                break;
        }
    }

    void Sell(StoreItemInfo item)
    {
        var cost = item.CostType;
        if (!int.TryParse(item.Price, NumberStyles.None, CultureInfo.InvariantCulture, out int price))
        {
            KorvexLog.Error(LogChannel, "{0} is not for sale: \"{1}\" is no price", item.ProductId, item.Price);
            return;
        }
        if ((cost == CostType.Coin ? Player.CoinCount : Player.SpecialCurrencyCount) < price)
        {
            if (cost == CostType.Coin) Tell("金币不足", "您需要更多的金币去兑换之.");
            else Tell("没有足够的钻石", "您需要更多的钻石去兑换它.");
            return;
        }
        // Nobody pays for what he has, or more often than the offer allows.
        if (item.GetRewards(Player).Count == 0 || item.GetActiveDeal() is { } deal && deal.ShouldDisableFromLimiter()) return;
        item.GetActiveDeal()?.UseWithLimiter();
        Player.RemoveCurrency(cost, price, nameof(RewardData.Reason.PurchaseProduct), item.ProductId);
        Grant(item, "Consume");
    }

    static void Tell(string title, string message) => WorldInfo.UISystemController?.Tell(title, message);

    /// <summary>The payment service has the money for a product. False when the store does not know it.</summary>
    public bool HandlePurchaseSuccess(string productId)
    {
        if (ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(productId) is null)
        {
            KorvexLog.Error(LogChannel, "Paid for, but unknown: {0}", productId);
            return false;
        }
        _paid.Enqueue(productId);
        // What is reported while something is handed over waits for its turn.
        while (!_isGranting && _paid.TryDequeue(out string? next))
        {
            var item = ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(next)!;
            if (Player.ReportIAPPurchase(next, item.EstimatedRetailPrice)) Reports.Send("IAPFirstPurchase", ("ProductId", next));
            Grant(item, "Consume");
            ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        }
        return true;
    }

    /// <summary>Hands over what a product holds, without asking for money.</summary>
    public void Grant(StoreItemInfo item, string source)
    {
        bool isOutermost = !_isGranting;
        _isGranting = true;
        try
        {
            List<RewardData> given = [];
            if (item.ProductId == StorePurchases.CoinDoublerProduct) DoubleCoins();
            else if (item.ProductId == StorePurchases.AdRemovalProduct) Player.PurchasedAdRemoval();
            else given = RewardDataManager.AwardRewards(item.GetRewards(Player), Player, source + "_GrantProduct");
            Reports.Send("shop", ("itembuy", item.ProductId));
            ZPKorvexStoreManager.Instance.DisablePurchasedItem(item.ProductId);
            ZPPersistentData.Instance.SetPendingSerialize();
            AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
            OnPurchaseCompleted?.Invoke(item.ProductId, given);
            // Bought money flies into its purse by itself.
            if (item.ProductData.ProductType == DealProductType.Chest) UGUIRewardDialogWidget.Open(ChestManager.GetChestDisplayName(item.ProductId), given, container: ChestManager.GetChestContainerType(item.ProductId));
            else if (given.Exists(static reward => reward.Type is not (RewardType.Coins or RewardType.Gems))) GainDialog.Tell(given);
        }
        finally { _isGranting = !isOutermost; }
    }

    /// <summary>The ability has been paid for already, so that it takes no gems.</summary>
    static void DoubleCoins()
    {
        if (ArtifactStore.GetArtifactProtoDataFromStatType(StatType.CoinMultiplier) is { } doubler && !Player.IsArtifactPurchased(doubler.id)) Player.artifactsPurchased.Add(doubler.id);
        Player.SetCoinDoublerSupportOverride(true);
    }
}
