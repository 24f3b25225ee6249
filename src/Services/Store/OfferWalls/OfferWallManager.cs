namespace Zephyrine;

/// <summary>
/// Pages of partners on which players earn rewards. The server says which payments wait. Each has a number, which is saved together with
/// its reward, so that it is paid only once.
/// </summary>
public sealed class OfferWallManager : IOfferWall
{
    const string RewardTitle = "OfferWall Reward";

    /// <param name="Currency">None when the payment is a product.</param>
    readonly record struct OfferWallRewardData(string Id, RewardType Currency, string ProductId, int Value);

    static readonly PerGame<OfferWallManager> _instance = new(static () => new());
    public static OfferWallManager Instance => _instance.Value;

    readonly List<OfferWallRewardData> _pending = [];
    Action<string>? _unlock;
    bool _hasAsked;

    static OfferWallConfigData Config => ConfigData.Latest<OfferWallConfigData>();
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    public List<WallConfigData> GetActiveOffers() => Config.IsEnabled ? Config.WallsList.FindAll(wall => wall.IsEnabled) : [];

    // What the server says

    /// <summary>Asks once after the start what earlier visits have earned. Later, each revival of a runner asks.</summary>
    public void AskForRewards()
    {
        if (_hasAsked || !Config.IsEnabled)
            return;
        _hasAsked = true;
        GameServer.GetInstance().ProcessLeaderBoardRequest();
    }

    public bool IsAwarded(string id) => Profile.ProcessedRevURewardUts.Contains(id);

    public void AddToPendingRewards(string id, string reward, int amount)
    {
        // The server forgets a payment once it is reported as paid. A second window, or a game on a full disk, cannot save the reward, so
        // it must not take it.
        if (_pending.Exists(p => p.Id == id) || IsAwarded(id) || !GameProfile.SharedInstance.WillKeep())
            return;
        bool isMoney = Enum.TryParse(reward, ignoreCase: true, out RewardType type) && type > RewardType.None && Enum.IsDefined(type);
        _pending.Add(new(id, isMoney ? type : RewardType.None, isMoney ? "" : reward, amount));
    }

    /// <summary>Whether payments of earlier visits may still come: no longer some days after the last one.</summary>
    public bool IsExpectingRewards
    {
        get
        {
            if (!Config.IsEnabled)
                return false;
            if (
                Profile.LastOfferWallRewardReceivedTime > Profile.LastOfferWallLaunchTime
                && (Profile.LastDayPlayed - Profile.LastOfferWallRewardReceivedTime).Days >= Config.LaunchCountResetGracePeriod
            )
            {
                Profile.OfferWallsLaunchedCount = 0;
            }
            return Profile.OfferWallsLaunchedCount > 0;
        }
    }

    // Visits

    /// <summary>Opens a partner's page. One that pays with a product first needs a code of the server.</summary>
    /// <param name="failed">Called when the page cannot be opened.</param>
    public void Visit(WallConfigData wall, Action failed)
    {
        if (wall.OfferwallRewardType is not (OfferwallReward.IAP_Reward or OfferwallReward.CustomItemUnlock))
        {
            Go("");
            return;
        }
        // The server's code does not name its page, so only one request may be open.
        if (_unlock is not null)
            return;
        _unlock = hash =>
        {
            // The answer has come late, and the player is in a run: do not open the page now.
            if (WorldInfo.IsInRun && WorldInfo.UISystemController?.ActiveMenu is null)
                return;
            if (hash.Length > 0)
                Go(hash);
            else
                failed();
        };
        bool isOfStore = wall.OfferwallRewardType == OfferwallReward.IAP_Reward;
        GameServer
            .GetInstance()
            .ProcessRevUItemUnlockRequest(
                wall.Price ?? "",
                wall.Name ?? "",
                wall.ProductId ?? "",
                wall.Id,
                KorvexSystemUtilities.GetVendorID(),
                splitSKU: isOfStore
            );

        void Go(string hash)
        {
            if (!Open(wall, hash))
                failed();
        }
    }

    public void RevUItemUnlockHashRecieved(string hash)
    {
        var unlock = _unlock;
        _unlock = null;
        unlock?.Invoke(hash);
    }

    /// <summary>The page's address, with the device, the kind of reward and the server's code filled in.</summary>
    internal static string AddressOf(WallConfigData wall, string hash = "") =>
        (wall.GetUrl() ?? "")
            .Replace("{0}", Uri.EscapeDataString(KorvexSystemUtilities.GetVendorID()))
            .Replace("{1}", wall.OfferReward.ToString().ToUpperInvariant())
            .Replace("{2}", Uri.EscapeDataString(hash));

    static bool Open(WallConfigData wall, string hash)
    {
        if (!Links.Open(AddressOf(wall, hash)))
            return false;
        Profile.OfferWallsLaunchedCount++;
        Profile.LastOfferWallLaunchTime = Time.LocalNow;
        ZPPersistentData.Instance.SetDelayedSerialize();
        return true;
    }

    // Payment

    /// <summary>Whether a payment waits that belongs to one of the pages. Any other is paid after the next run.</summary>
    public bool IsOfferWallRewardsPending => GetActiveOffers().Exists(IsOfferWallRewardsPendingFor);

    public bool IsOfferWallRewardsPendingFor(WallConfigData wall) => Config.IsEnabled && _pending.Exists(reward => Belongs(reward, wall));

    static bool Belongs(OfferWallRewardData reward, WallConfigData wall) =>
        string.IsNullOrEmpty(wall.ProductId)
            ? reward.Currency != RewardType.None && reward.Currency == wall.OfferReward
            : reward.ProductId == wall.ProductId;

    /// <summary>Gives all waiting payments, or the first of one page, and returns what the player got.</summary>
    public List<RewardData> ProcessRewards(WallConfigData? wall = null)
    {
        if (!Config.IsEnabled)
            return [];
        List<RewardData> earned = [];
        List<string> products = [];
        foreach (var payment in _pending.FindAll(reward => wall is null || Belongs(reward, wall)))
        {
            if (payment.Currency != RewardType.None)
                earned.Add(new() { Type = payment.Currency, Value = payment.Value });
            else if (GetActiveOffers().Find(w => w.ProductId == payment.ProductId) is not { } of)
                continue;
            else if (of.GetRewardsForCustomProductId(payment.ProductId) is { } own)
                earned.AddRange(own.Select(reward => reward.Copy()));
            else if (of.OfferwallRewardType == OfferwallReward.IAP_Reward && payment.ProductId == StorePurchases.AdRemovalProduct)
            {
                if (!Player.HasBought(payment.ProductId))
                    products.Add(ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(payment.ProductId)?.ProductData.Title ?? "");
                Player.SetAdRemovalOfferwallRewardOverride(true);
            }
            else if (
                of.OfferwallRewardType == OfferwallReward.IAP_Reward
                && ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(payment.ProductId) is { } item
            )
            {
                earned.AddRange(item.GetRewards(Player));
            }
            else
                continue;
            _pending.Remove(payment);
            Profile.ProcessedRevURewardUts.Add(payment.Id);
            Profile.OfferWallsLaunchedCount = Math.Max(0, Profile.OfferWallsLaunchedCount - 1);
            Profile.LastOfferWallRewardReceivedTime = Time.LocalNow;
            ZPPersistentData.Instance.SetPendingSerialize();
            if (wall is not null)
                break;
        }
        products.RemoveAll(static title => title.Length == 0);
        string told =
            products.Count == 1
                ? products[0] + " 已经解锁并添加到您的库存中"
                : "以下物品已解锁并添加到您的库存中\n" + string.Join('\n', products);
        if (products.Count > 0)
            WorldInfo.UISystemController?.Tell(products.Count > 1 ? "Items Unlocked" : "Item unlocked", told, "Ok!", rightNow: false);
        if (earned.Count == 0)
            return [];
        foreach (var reward in earned)
            (reward.Title, reward.AwardedFor) = (RewardTitle, RewardData.Reason.OfferWall);
        return RewardDataManager.AwardRewards(earned, Player, "OfferwallRewards", inPostGameReward: wall is null);
    }
}
