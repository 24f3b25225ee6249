/*
 * Builds the store entries that cost nothing and hands out what they give. GetFreeStoreItems makes
 * each entry through Free, which attaches a deal and the action for a press. A press on a visit
 * goes through Ask, opens the page, marks the visit in the player's profile and ends in Give,
 * while the merchandise entry only opens its page. OnFreeChest and OnLinkAction take entries from
 * the caller and end in the same Give, which checks the entry once more before the store manager
 * grants it.
 */
namespace Zephyrine;

/// <summary>The free things of the store: a chest now and then, and a reward for visiting a web page.</summary>
public static class StoreFreeStuffManager
{
    const string LogChannel = nameof(StoreFreeStuffManager);
    /// <summary>
    /// These ids are compared as text elsewhere: IsVisit, ProcessMerchandisePromoData and
    /// StoreItemInfo.ProcessHasSeenDeal find their entries by them.
    /// </summary>
    public const string TwitterProduct = "follow_on_twitter",
        FacebookProduct = "like_on_facebook",
        MerchandiseProduct = "merchandise";

    /// <summary>A reward for visiting a page, given once. Without an address it is not offered.</summary>
    sealed record Visit(
        string Id,
        string Title,
        string Question,
        string Description,
        string Price,
        string Message,
        string No,
        string Yes,
        string Icon,
        CostType Money,
        int Amount,
        string Cause,
        Func<string> Address,
        Func<GameProfileData, bool> IsDone,
        Action<GameProfileData> SetDone
    );

    /// <summary>
    /// Address and the profile flag are delegates, so each call reads the present value although
    /// the array is built once. The {0} in a message is filled from the entry's real rewards, but
    /// the description is fixed text: changing the 250 coins means changing "获得250枚金币" as well.
    /// </summary>
    static readonly Visit[] _visits =
    [
        new(
            TwitterProduct,
            "在推特上关注",
            "在推特上关注",
            "获得250枚金币",
            "关注",
            "推特上关注<Zephyrine>\n将获得 {0} 奖励!",
            "不 谢谢",
            "关注!",
            "powerup_coin_bonus",
            CostType.Coin,
            250,
            "Web_FollowOnTwitter",
            () => PlatformGameSettings.TwitterURL,
            data => data.HasLikedOnTwitter,
            data => data.HasLikedOnTwitter = true
        ),
        new(
            FacebookProduct,
            "在脸书上点赞",
            "Facebook上点赞",
            "获得1颗钻石",
            "点赞",
            "为\"Zephyrine\"点赞\n将获得 {0}!",
            "下次再说",
            "点赞!",
            "store_gems_small",
            CostType.Special,
            1,
            "Web_LikeOnFacebook",
            () => PlatformGameSettings.FacebookURL,
            data => data.HasLikedOnFacebook,
            data => data.HasLikedOnFacebook = true
        ),
    ];

    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;

    /// <summary>
    /// True for a visit that is already done, too; the merchandise entry is not a visit.
    /// </summary>
    public static bool IsVisit(string productId) => Array.Exists(_visits, visit => visit.Id == productId);

    static bool IsOpen(Visit visit) => visit.Address().Length > 0 && !visit.IsDone(Profile);

    /// <summary>Visits that were rewarded, on any device, and those whose page no longer exists.</summary>
    internal static IEnumerable<string> PastVisits => _visits.Where(static visit => !IsOpen(visit)).Select(static visit => visit.Id);

    /// <summary>
    /// Runs lazily: which visits are open is decided during enumeration, and each enumeration
    /// builds new entries with new deals.
    /// </summary>
    public static IEnumerable<StoreItemInfo> GetFreeStoreItems()
    {
        foreach (var visit in _visits)
            if (IsOpen(visit))
                yield return Free(
                    new()
                    {
                        ProductId = visit.Id,
                        IsEnabled = true,
                        IconName = visit.Icon,
                        Title = visit.Title,
                        Description = visit.Description,
                        Price = visit.Price,
                        Quantities = new() { [visit.Money] = visit.Amount },
                        DisableOnPurchase = true,
                        DisableOnPurchaseText = "已完成",
                    },
                    pressed => Ask(visit, pressed)
                );
        // IsEnabled stays false here until ProcessMerchandisePromoData sets it. The entry has no
        // quantities or contents, as pressing it grants nothing.
        yield return Free(
            new()
            {
                ProductId = MerchandiseProduct,
                IconName = "store_merchandise",
                Title = "商品",
                Price = "拿下!",
            },
            static _ => OnMerchandise()
        );
    }

    /// <summary>The product, with a deal that makes it free.</summary>
    static StoreItemInfo Free(ProductData product, Action<StoreItemInfo> pressed)
    {
        (product.ProductType, product.DealCostType) = (DealProductType.Free, CostType.Free);
        StoreItemInfo item = new(product) { UGUICallbackFunction = pressed };
        // StoreItemInfo.IsFree needs an active deal besides the free price, and Give refuses an
        // entry that is not free.
        item.AddDealData(
            new()
            {
                ProductId = product.ProductId,
                ProductType = product.ProductType,
                DealCostType = product.DealCostType,
                IsEnabled = true,
                DisableOnPurchase = product.DisableOnPurchase,
                DisableOnPurchaseText = product.DisableOnPurchaseText,
            }
        );
        return item;
    }

    /// <summary>Shows the entry for the page with real goods while the configuration names one.</summary>
    internal static void ProcessMerchandisePromoData(ZPKorvexStoreManager store)
    {
        // Writes into the product that the store's entry already holds, so the entry itself stays
        // in place; without such an entry nothing happens.
        if (store.GetStoreItemInforFromProductID(MerchandiseProduct) is { ProductData: var product })
            (product.Description, product.IsEnabled) = (
                Merchandise.GetMerchandisePromotionDescription(),
                Merchandise.IsMerchandisePromotionActive
            );
    }

    /// <summary>
    /// The promotion counts as viewed even if the page then fails to open.
    /// </summary>
    static void OnMerchandise()
    {
        Merchandise.ViewedMerchandisePromotion();
        Links.Open(Merchandise.GetMerchandisePromotionURL(), "Web_Merch");
    }

    static void Ask(Visit visit, StoreItemInfo item) =>
        Ask(item, visit.Question, string.Format(visit.Message, GetRewardsString(item)), visit.No, visit.Yes, () =>
        {
            // The answer comes later than the press, so the flag is read again, and before the
            // page is opened. If opening fails, the flag stays unset and the player can try again.
            if (visit.IsDone(Profile) || !Links.Open(visit.Address(), visit.Cause))
                return;
            visit.SetDone(Profile);
            Give(item);
        });

    /// <summary>
    /// Without a UI controller no question appears, so neither action runs and nothing is reported.
    /// </summary>
    static void Ask(StoreItemInfo item, string title, string message, string no, string yes, Action agreed) =>
        WorldInfo.UISystemController?.Ask(
            title,
            message,
            no,
            yes,
            () =>
            {
                // Reported first, because Report reads the active deal, and a grant could change
                // which one that is.
                Report(item, "Yes");
                agreed();
            },
            () => Report(item, "No")
        );

    static void Report(StoreItemInfo item, string answer)
    {
        if (item.GetActiveDeal() is { } deal)
            Reports.Send(
                "PurchaseDealFromStore",
                ("DealID", deal.DealId),
                ("ProductID", deal.ProductId),
                ("DealDsc", deal.Description),
                ("Accept", answer)
            );
    }

    public static void OnFreeChest(StoreItemInfo item) => Give(item);

    /// <summary>Opens the page of a deal, and gives the reward if that succeeds.</summary>
    public static void OnLinkAction(StoreItemInfo item)
    {
        // Also catches an entry without any active deal.
        if (item.GetActiveDeal() is not { LinkURL.Length: > 0 } deal)
        {
            KorvexLog.Error(LogChannel, "PerformLinkAction - No link URL");
            return;
        }
        // Only the way through the question sends a report; a direct visit sends none.
        if (deal.ShowLinkConfirmation)
            Ask(
                item,
                item.Title,
                deal.LinkDesc.Replace("{0}", GetRewardsString(item)),
                "不 谢谢",
                // A button without a text would not be shown, and the page could not be opened.
                deal.ButtonLabel.Length > 0
                    ? deal.ButtonLabel
                    : "去看看",
                Visit
            );
        else
            Visit();

        void Visit()
        {
            // The limit is checked before opening, so a spent deal does not open its page. The
            // deal is the one from the press, whereas Give looks up the active one again.
            if (!deal.ShouldDisableFromLimiter() && Links.Open(deal.LinkURL, $"Web_DealData_{deal.LinkType}"))
                Give(item);
        }
    }

    static void Give(StoreItemInfo item)
    {
        // IsFree is tested first and implies an active deal, which is why the null-forgiving
        // operator holds. The last argument names the grant: a chest gives "Free Chest", an entry
        // with contents "StoreItemRewards", and the Twitter visit, which has only quantities, its
        // id "follow_on_twitter".
        if (item is { ProductData.IsEnabled: true, IsFree: true } && !item.GetActiveDeal()!.ShouldDisableFromLimiter())
            ZPKeldaStoreManager.Instance.Grant(
                item,
                item.ProductData.ProductType == DealProductType.Chest ? "Free Chest"
                    : item.GetContents().Count > 0 ? "StoreItemRewards"
                    : item.ProductId
            );
    }

    /// <summary>All rewards in one line, for the question before the visit.</summary>
    static string GetRewardsString(StoreItemInfo item) =>
        string.Join("、", item.GetRewards(GameProfile.GetActiveUserData()).Select(RewardLook.TextOf));
}
