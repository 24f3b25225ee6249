namespace Zephyrine;

/// <summary>Sells the products of the store: takes the price first, then gives the player what he has bought, once.</summary>
public sealed class ZPKeldaStoreManager
{
    const string LogChannel = nameof(ZPKeldaStoreManager),
        FeatureNameIapStore = "ZPIapStore";

    /// <summary>The reason in reports: just bought, or paid for earlier.</summary>
    const string Bought = "Consume",
        Restored = "Restore";

    sealed class NoPayment : IStorePayment;

    static readonly PerGame<ZPKeldaStoreManager> _instance = new(() => new());
    public static ZPKeldaStoreManager Instance => _instance.Value;

    readonly Queue<string> _paid = new();

    /// <summary>
    /// Products for which the player is paying, with the offer that he saw: it may end while he pays, or because he buys it.
    /// </summary>
    readonly Dictionary<string, Terms> _requested = [];
    bool _isGranting;

    public IStorePayment Payment { get; set; } =
        PlatformGameSettings.Payment == SandboxPayment.Name ? new SandboxPayment() : new NoPayment();

    /// <summary>The payment service's name for the publisher's server, if that knows it.</summary>
    internal (string Name, string Value)[] PayTypeField => Payment.PayType.Length > 0 ? [("payType", Payment.PayType)] : [];

    /// <summary>
    /// Whether real money can be taken: there is a payment service, the configuration allows it, the player has not refused it, and the
    /// purchase can be saved.
    /// </summary>
    public bool TakesMoney =>
        Payment.IsAvailable
        && GameProfile.SharedInstance.Prospect != Prospect.Lost
        && FeatureManager.IsFeatureEnabled(FeatureNameIapStore)
        && KorvexPrivacyManager.GetInstance().HasConsent(KorvexConsentGroup.IAP);

    /// <summary>A purchase was given to the player: its product, and what he got.</summary>
    public event Action<string, List<RewardData>>? OnPurchaseCompleted;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static ZPKorvexStoreManager Store => ZPKorvexStoreManager.Instance;

    /// <param name="inLocation">The place where the player pressed, for reports.</param>
    public void PurchaseProduct(StoreItemInfo item, string inLocation)
    {
        Reports.Send("StorePurchase", ("ProductId", item.ProductId), ("Location", inLocation));
        Reports.Send("shop", ("itemclick", item.ProductId));
        if (item.CostType is CostType.Coin or CostType.Special)
            Sell(item);
        else if (item.CostType == CostType.RealMoney && TakesMoney && CanBeSold(item))
            Pay(item, inLocation);
    }

    /// <summary>False for things that the player has, that are no longer sold, or whose offer has no uses left.</summary>
    static bool CanBeSold(StoreItemInfo item) => item.ProductData.IsEnabled && !item.IsOwned(Player) && !item.IsResting;

    // For coins and gems

    void Sell(StoreItemInfo item)
    {
        var cost = item.CostType;
        if (DealData.ReadPrice(item.Price) is not { } price)
        {
            KorvexLog.Error(LogChannel, "{0} is not for sale: \"{1}\" is no price", item.ProductId, item.Price);
            return;
        }
        if (!Player.CanPay(cost, price))
        {
            if (cost == CostType.Coin)
                Tell("金币不足", "您需要更多的金币去兑换之.");
            else
                Tell("没有足够的钻石", "您需要更多的钻石去兑换它.");
            return;
        }
        if (!CanBeSold(item))
            return;
        Player.RemoveCurrency(cost, price, nameof(RewardData.Reason.PurchaseProduct), item.ProductId);
        Grant(
            item,
            item.ProductData.ProductType switch
            {
                DealProductType.Chest => "DealChestProductPurcahse",
                DealProductType.Character => "StoreManager: Purchase",
                _ => SourceOf(item, Bought),
            }
        );
    }

    static void Tell(string title, string message) => WorldInfo.UISystemController?.Tell(title, message);

    // For money

    void Pay(StoreItemInfo item, string location)
    {
        string id = item.ProductId;
        if (!GameProfile.SharedInstance.WillKeep())
        {
            Tell("付款失败", "没有扣款：现在的进度不会保存。\n请检查磁盘空间，再来购买。");
            return;
        }
        // The player has pressed twice: the first purchase is still under way.
        if (RealNameVerificationManager.Instance.StopsPayment() || !_requested.TryAdd(id, TermsOf(item)))
            return;
        Reports.Send("IAPPurchaseStart", ("ProductId", id), ("Location", location));
        WorldInfo.UISystemController?.ShowFullScreenBlocker(true);
        Payment.Purchase(item, (result, error) =>
        {
            WorldInfo.UISystemController?.ShowFullScreenBlocker(false);
            if (result == PaymentResult.Paid && HandlePurchaseSuccess(id))
                return;
            _requested.Remove(id);
            if (result == PaymentResult.Paid)
            {
                KeepForLater(id);
                Tell("付款成功", "现在的进度不会保存，商品会晚些送到。\n请检查磁盘空间。");
                return;
            }
            if (result == PaymentResult.Cancelled)
            {
                Player.ReportIAPCancel(id);
                Reports.Send("IAPPurchaseCanceled", ("ProductId", id), ("Location", location));
            }
            else
            {
                Player.ReportIAPFailure(id);
                Reports.Send("IAPPurchaseFailed", ("Error", error), ("Location", location));
                Tell("付款失败", "没有扣款，请稍后再试。");
            }
            ZPPersistentData.Instance.SetPendingSerialize();
        });
    }

    /// <param name="Item">The entry itself, because a region and a character may have the same number.</param>
    /// <param name="Deal">The number of the offer; null for the usual price.</param>
    readonly record struct Terms(StoreItemInfo Item, int? Deal, List<RewardData> Goods, int Price);

    static Terms TermsOf(StoreItemInfo item) => new(item, item.GetActiveDeal()?.DealId, item.GetRewards(Player), item.EstimatedRetailPrice);

    /// <summary>The entry for a paid product. The publisher also sells characters that have no entry in the store.</summary>
    static StoreItemInfo? Find(string productId) =>
        Store.GetStoreItemInforFromProductID(productId)
        ?? (
            ConfigCharacterDataBundleInfo.getCharacterIDByProduct(productId) is not CharacterData.InvalidID and var character
                ? new(
                    new()
                    {
                        ProductId = productId,
                        ProductType = DealProductType.ContentPack,
                        Contents = [GiftPacks.Of(RewardType.Character, character)],
                    }
                )
                : null
        );

    const string LateKeys = "PaidLate_";
    static string LateKey => LateKeys + RecordManager.User;

    static void KeepForLater(string productId)
    {
        World.Current.Settings.Set(LateKey, $"{World.Current.Settings.Text(LateKey)} {productId}");
        World.Current.Settings.Save();
    }

    /// <summary>Moves purchases that the player has not received yet to another account.</summary>
    public static void HandOverLate(string from, string to)
    {
        var settings = World.Current.Settings;
        if (!settings.Has(LateKeys + from))
            return;
        settings.Set(LateKeys + to, $"{settings.Text(LateKeys + to)} {settings.Text(LateKeys + from)}");
        settings.Delete(LateKeys + from);
    }

    /// <summary>
    /// Whether a purchase can be given now: the game is loaded, and its save is decided. Before his first game, the player may still be
    /// reading the agreement.
    /// </summary>
    static bool CanHandOver =>
        !World.Current.IsLoading
        && !World.Current.Awaits(typeof(ZPKorvexStoreManager))
        && GameProfile.SharedInstance.Prospect is Prospect.Kept or Prospect.Delayed;

    /// <summary>
    /// Gives purchases that were paid while the game started, or while the player chose between two saves. Products that the store does not
    /// know wait for a configuration that does.
    /// </summary>
    public void HandOverLate()
    {
        var settings = World.Current.Settings;
        string[] late = settings.Text(LateKey).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (late.Length == 0 || !CanHandOver)
            return;
        string[] unknown = Array.FindAll(late, id => !HandlePurchaseSuccess(id));
        GameProfile.SharedInstance.Keeper?.Finish();
        settings.Delete(LateKey);
        Array.ForEach(unknown, KeepForLater);
        settings.Save();
    }

    /// <summary>
    /// Called when the payment service has the money for a product. False when the store does not know the product or cannot save it: then
    /// the service has to call again at the next start.
    /// </summary>
    public bool HandlePurchaseSuccess(string productId)
    {
        // A second window works on copies of the files, which are deleted at its end.
        if (World.Current.IsGuest)
            return false;
        // A service reports unfinished purchases right at the start, before the game is ready.
        if (!CanHandOver)
        {
            KeepForLater(productId);
            return true;
        }
        if (Find(productId) is null)
        {
            KorvexLog.Error(LogChannel, "Paid for, but unknown: {0}", productId);
            return false;
        }
        // The service would forget the purchase, and the player lose it with the end of the game.
        if (!GameProfile.SharedInstance.WillKeep())
            return false;
        _paid.Enqueue(productId);
        // A purchase that is reported while another one is given waits in the queue.
        while (!_isGranting && _paid.TryDequeue(out string? next))
        {
            bool wasRequested = _requested.Remove(next, out var terms);
            if (!wasRequested)
                terms = TermsOf(Find(next)!);
            bool isFirst = Player.ReportIAPPurchase(next, terms.Price);
            // Some letters are only for players who have paid a certain sum.
            GameProfile.SharedInstance.ProfileData.allRmb += terms.Price;
            if (wasRequested)
                Reports.Send(
                    "IAPPurchaseComplete",
                    ("ProductId", next),
                    ("Map", WorldInfo.RegionMgr.GetActiveRegionName()),
                    ("PlayerLevel", Player.GetCurrentRank()),
                    ("DSI", Currencies.DaysSinceInstall)
                );
            Receipt.Write(Player, () =>
            {
                Grant(terms, SourceOf(terms.Item, wasRequested ? Bought : Restored));
                if (isFirst)
                    Welcome(next);
            });
            ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
            // Save now: the player has paid, and during a run nothing else is saved until its end.
            GameProfile.SharedInstance.Serialize();
        }
        return true;
    }

    /// <summary>Gives a pack with the player's first purchase.</summary>
    void Welcome(string productId)
    {
        Reports.Send("IAPFirstPurchase", ("ProductId", productId));
        if (
            Store.GetStoreItemInforFromProductID(GiftSystem.FirstCharge) is { ProductData.IsEnabled: true } gift
            && productId != GiftSystem.FirstCharge
        )
            Grant(gift, SourceOf(gift, Bought));
    }

    /// <summary>
    /// Gives the lasting things that the player has paid for again, after he has begun anew. Things that are used up do not come back.
    /// </summary>
    public void RestorePurchases()
    {
        List<RewardData> given = [];
        int count = 0;
        foreach (string id in Payment.GetPurchases())
        {
            if (Find(id) is not { } item)
                continue;
            bool hadAll = item.Unlocks is null || Player.HasBought(item.Unlocks);
            if (!hadAll)
                Unlock(item.Unlocks);
            var missing = item.GetRewards(Player)
                .FindAll(static reward =>
                    RewardLook.IsThing(reward.Type)
                    // Random collectables were drawn once, and are not drawn again.
                    && reward.Type is not (RewardType.ArtifactRandom or RewardType.ArtifactUnique)
                    && DuplicateItemManager.IsNewTo(Player, reward)
                );
            given.AddRange(RewardDataManager.AwardRewards(missing, Player, Restored + "_GrantProduct"));
            if (hadAll && missing.Count == 0)
                continue;
            count++;
            Store.DisablePurchasedItem(id);
        }
        Tell("恢复购买", count > 0 ? $"已经恢复了{count}件商品。" : "没有可以恢复的商品。");
        if (count == 0)
            return;
        ZPPersistentData.Instance.SetPendingSerialize();
        OnPurchaseCompleted?.Invoke("", given);
    }

    // Handing over

    /// <summary>The reason in reports for coins and gems.</summary>
    static string SourceOf(StoreItemInfo item, string way) =>
        way + (item.GetContents().Count > 0 ? "_GrantProduct" : $"_GrantProduct: {item.ProductId}");

    /// <summary>Gives the contents of a product without taking a price, and counts a use of its offer.</summary>
    public void Grant(StoreItemInfo item, string source) => Grant(TermsOf(item), source);

    void Grant(Terms terms, string source)
    {
        var item = terms.Item;
        bool isOutermost = !_isGranting;
        _isGranting = true;
        try
        {
            // Only if the deal was not replaced meanwhile.
            if (item.ItemDeals.Find(deal => deal.DealId == terms.Deal) is { } deal)
            {
                deal.UseWithLimiter();
                deal.HasSeenDeal = true;
            }
            Unlock(item.Unlocks);
            var given = RewardDataManager.AwardRewards(terms.Goods.SelectMany(reward => InsteadOfFind(item, reward)), Player, source);
            Reports.Send("shop", ("itembuy", item.ProductId));
            ZPKorvexStoreManager.Disable(item);
            ZPPersistentData.Instance.SetPendingSerialize();
            AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
            OnPurchaseCompleted?.Invoke(item.ProductId, given);
            Show(item, given);
        }
        finally
        {
            _isGranting = !isOutermost;
        }
    }

    /// <summary>For real money, a collectable that the player has already found is replaced.</summary>
    static List<RewardData> InsteadOfFind(StoreItemInfo item, RewardData reward) =>
        item.CostType == CostType.RealMoney
        && reward.Type == RewardType.Artifact
        && DuplicateItemManager.IsOwnedByPlayer(Player, reward.Type, reward.Value)
            ? DuplicateItemManager.GetReplacementRewardForRewardId(reward.Type, reward.Value)
            : [reward];

    /// <summary>
    /// Shows the purchase. Coins and gems fly to the counter by themselves; replacements for things that the player had are shown on cards.
    /// </summary>
    static void Show(StoreItemInfo item, List<RewardData> given)
    {
        if (WorldInfo.UISystemController is not { } ui)
            return;
        if (item.ProductData.ProductType == DealProductType.Chest)
            ui.ShowRewards("Chest Contains:", given, container: ChestManager.GetChestContainerType(item.ProductId));
        // The pack for the first purchase is shown after the purchase itself, which may contain the same things.
        else if (item.ProductId == GiftSystem.FirstCharge)
            ui.ShowRewards(item.ProductData.Title, given, turn: DialogTurn.First);
        else if (given.Exists(static reward => reward.AwardedFor == RewardData.Reason.DuplicateItem))
            ui.ShowRewards(item.ProductData.Title, given);
        else if (
            item.Unlocks is not null
            || given.Exists(static reward => reward.Type is not (RewardType.Coins or RewardType.Gems))
            || ui.IsMoneyUnseen
        )
        {
            if (given.Count > 0)
                ui.TellGain(given, text: item.Unlocks is null ? null : item.ProductData.Description);
            else
                // The title of a pack may not say what it does.
                Tell("恭喜!", $"{item.ProductData.Title}\n{item.ProductData.Description}".TrimEnd());
        }
    }

    static void Unlock(string? product)
    {
        if (product == StorePurchases.AdRemovalProduct)
            Player.PurchasedAdRemoval();
        if (product == StorePurchases.CoinDoublerProduct)
            Player.GiveCoinDoubler();
    }
}
