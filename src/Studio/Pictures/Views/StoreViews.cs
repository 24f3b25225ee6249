/*
 * Lists the named views of the store and of the pages around it, such as the character, region and
 * title menus. Each view joins a name to a function that takes the content folder and hands
 * MenuViews.Show three delegates: one opens a page, the next may act on it, and the last prepares
 * the player or the settings. Shop and TakeMoney are the common preparations, and some views wrap
 * one of them to add more. The profile, the configuration and the managers are shared objects, so
 * a preparation has to set what its picture depends on.
 */
using Zephyrine;

namespace Studio;

/// <summary>Every page of the store, as a player sees it who has bought this and that.</summary>
static class StoreViews
{
    /// <summary>
    /// Each read builds the whole list anew, but the delegates inside run only when a view is
    /// shown. The first five views come from the tab names: Deals gives the view store-deals, in
    /// lower case throughout, while the button it presses keeps its capital, DealsTab. Renaming one
    /// of these values of UGUITabType therefore changes both the view's name and the button that is
    /// looked for.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            .. (
                (UGUITabType[])[UGUITabType.Deals, UGUITabType.Currency, UGUITabType.Abilities, UGUITabType.Powers, UGUITabType.Perks]
            ).Select(tab => new View($"store-{tab}".ToLowerInvariant(), content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_Store"), () => MenuViews.Press(tab + "Tab"), Shop)
            )),
            new("store-gain", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Store"),
                    () =>
                        GainDialog.Tell([
                            new() { Type = RewardType.Coins, Value = 3000 },
                            new()
                            {
                                Type = RewardType.Potion,
                                SubValue = (int)EPotiontype.Mirage,
                                Value = 2,
                            },
                            new()
                            {
                                Type = RewardType.Attachment,
                                Value = 7,
                                Note = "小黄鸭",
                            },
                            new()
                            {
                                Type = RewardType.Pet,
                                Value = 2,
                                Note = "跳跳蛙",
                            },
                        ]),
                    Shop
                )),
            new("store-preview-chest", content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_Store"), () => Preview("silverchest"), Shop)
            ),
            new("store-preview-pack", content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_Store"), () => Preview("weekpack"), Shop)
            ),
            new("store-preview-character", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Store"),
                    static () =>
                        UIStoreProductPreviewWidget.Open(
                            new(
                                new()
                                {
                                    ProductId = "6",
                                    ProductType = DealProductType.Character,
                                    IsEnabled = true,
                                    Title = "云岚",
                                    Description = "等风来，不如自己跑起来",
                                    DealCostType = CostType.Special,
                                    Price = "60",
                                }
                            ),
                            "picture"
                        ),
                    Shop
                )),
            new("store-walls", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Store"),
                    static () => { },
                    () =>
                    {
                        Shop();
                        // The switch and the list are set on the object that Latest returns, and
                        // that has to be the one the page reads later. The right side is built in
                        // full before either is assigned. The two walls differ in reward and icon,
                        // one for gems and one for coins, so both kinds stand in one picture.
                        var walls = ConfigData.Latest<OfferWallConfigData>();
                        (walls.IsEnabled, walls.WallsList) = (
                            true,
                            [
                                new()
                                {
                                    IsEnabled = true,
                                    Id = 1,
                                    DisplayTitle = "答题赚钻石",
                                    Description = "每份问卷三颗",
                                    IconName = "Icon_Gem",
                                    OfferReward = RewardType.Gems,
                                },
                                new()
                                {
                                    IsEnabled = true,
                                    Id = 2,
                                    DisplayTitle = "试玩赚金币",
                                    Description = "奖励已经到了!",
                                    IconName = "Icon_Coin",
                                    OfferReward = RewardType.Coins,
                                },
                            ]
                        );
                        // This reward goes to the manager, not into the configuration. It fits the
                        // second wall, which pays coins and whose text says that the reward has
                        // already arrived.
                        OfferWallManager.Instance.AddToPendingRewards("picture", "coins", 900);
                    }
                )),
            new("store-money-deals", content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_Store"), static () => { }, TakeMoney)
            ),
            new("store-money-gifts", content =>
                MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Store"),
                    static () =>
                        World.Current.Find<ZPUIManager>()!.ActiveMenu!.Object.Find("Deals")!.Below<ScrollView>()!.Share = new(0, 0.62f),
                    TakeMoney
                )
            ),
            new("store-money-currency", content =>
                MenuViews.Show(
                    content,
                    static () => UGUIStoreScreen.GoTo(UGUITabType.Currency, CostType.Special),
                    static () => { },
                    TakeMoney
                )
            ),
            new("store-money-pay", content =>
                MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Store"),
                    static () =>
                        ZPKeldaStoreManager.Instance.PurchaseProduct(
                            ZPKorvexStoreManager.Instance.StoreItemsDict["Zephyrine2_OlympicGift"],
                            "picture"
                        ),
                    TakeMoney
                )
            ),
            new("store-money-run", content =>
                MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.OpenMenu(UIMenuSet.InGame, "IG_SaveMe"),
                    static () => UGUIStoreScreen.GoTo(UGUITabType.Currency),
                    TakeMoney
                )
            ),
            new("store-money-character", content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_CharacterSelect"), static () => { }, TakeMoney)
            ),
            new("character-hats", static content =>
                MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("FE_CharacterSelect"),
                    static () => MenuViews.Ui.Show<UIHatSelectionWidget>(static d => d.ShowDialog(static _ => { }), DialogTurn.Now),
                    Shop
                )
            ),
            new("character-pets", static content =>
                MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("FE_CharacterSelect"),
                    static () => MenuViews.Ui.Show<UIPetSelectionWidget>(static d => d.ShowDialog(static _ => { }), DialogTurn.Now),
                    Shop
                )
            ),
            new("store-money-map", content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_RegionSelect"), static () => { }, TakeMoney)
            ),
            new("store-money-title", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.ResetToStartingMenu("FE_Title"),
                    static () => MenuViews.Press("Main"),
                    () =>
                    {
                        // TakeMoney calls Shop itself, so a further call here would run the whole
                        // preparation twice.
                        TakeMoney();
                        MenuViews.KeepTitleFree();
                    }
                )),
            new("store-mini", content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_Store"), () => UICurrencyWidget.OfferMore(CostType.Coin), Shop)
            ),
            new("store-mini-deal", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Store"),
                    () => UICurrencyWidget.OfferMore(CostType.Coin),
                    () =>
                    {
                        Shop();
                        // The deal is added to the product whose id it repeats, coins_medium, and
                        // the two have to agree. The amount stands twice, as the text 12,000 and
                        // as the quantity 12_000 of coins, so change both together. The end is
                        // counted from the moment when the view is prepared, so five hours are
                        // left whenever the picture is taken.
                        ZPKorvexStoreManager
                            .Instance.StoreItemsDict["coins_medium"]
                            .AddDealData(
                                new()
                                {
                                    DealId = 99,
                                    ProductId = "coins_medium",
                                    ProductType = DealProductType.Product,
                                    DealCostType = CostType.Special,
                                    IsEnabled = true,
                                    Price = "20",
                                    Description = "12,000",
                                    UseStrikethrough = true,
                                    ButtonLabel = "多送",
                                    DealQuantities = new() { [CostType.Coin] = 12_000 },
                                    EndDate = Time.LocalNow.AddHours(5),
                                }
                            );
                    }
                )),
            new("store-visit", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Store"),
                    static () =>
                    {
                        // First throws when the list is empty, so this view needs at least one
                        // free item. It takes whichever comes first and does not look for one by
                        // name.
                        var thanks = StoreFreeStuffManager.GetFreeStoreItems().First();
                        thanks.UGUICallbackFunction!(thanks);
                    },
                    static () => World.Current.Settings.Set(nameof(PlatformGameSettings.TwitterURL), "https://example.invalid")
                )),
            new("store-potions", content =>
                MenuViews.Show(content, () => MenuViews.Ui.PushMenu("FE_PostGame"), () => UGUIPotionsDialogWidget.Open(), Shop)
            ),
            new("store-promotions", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.ResetToStartingMenu("FE_Title"),
                    then: static () => { },
                    before: () =>
                    {
                        // The view's second delegate is empty and nothing is pressed, so whatever
                        // appears beyond the title has to follow from the settings made here.
                        Shop();
                        UIWelcomeScreen.Skip();
                        // This line and the next each ask for the latest configuration, so the
                        // switch and the list reach the page together only if both calls give the
                        // same object.
                        ConfigData.Latest<PromotionsConfigData>().isPromotionsEnabled = true;
                        // Replaces the list instead of adding to it, so the picture holds these
                        // two bundles whatever the configuration brought. They cover two shapes: a
                        // small one without discount or end, and one with a discount of 50 and an
                        // end 30 hours after the view is prepared.
                        ConfigData.Latest<PromotionsConfigData>().PromotionsbundleList =
                        [
                            new()
                            {
                                title = "药水礼包",
                                description = "五种药水，各一瓶",
                                productId = "potionpack",
                                iconName = "store_potions",
                                isSmallBundle = true,
                            },
                            new()
                            {
                                title = "新手礼包",
                                description = "金币和三瓶药水",
                                productId = "starterpack",
                                iconName = "store_starterpack",
                                discountPercent = "50",
                                endDate = Time.LocalNow.AddHours(30),
                            },
                        ];
                    }
                )),
        ];

    /// <summary>
    /// Looks a product up by its id, silverchest or weekpack here, and opens its preview. The
    /// exclamation mark checks nothing at run time, so a new id has to be one that the store
    /// manager knows. The character view does not come this way: it builds its item by hand.
    /// </summary>
    static void Preview(string product) =>
        UIStoreProductPreviewWidget.Open(ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(product)!, "picture");

    /// <summary>
    /// Prepares the views whose names begin with store-money: the same player as Shop gives, with a
    /// sandbox payment in place of whatever the store manager held.
    /// </summary>
    static void TakeMoney()
    {
        Shop();
        // The view store-money-pay starts a purchase through this same manager, so it would meet
        // another payment if this were left out.
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
    }

    /// <summary>
    /// Makes the player whom the store pictures show: one with a few runs, some purchases and two
    /// kinds of potions. It adds to the purchases of the active user without emptying them first,
    /// so what they already hold stays in the picture as well.
    /// </summary>
    static void Shop()
    {
        MenuViews.Collect();
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.Beginner;
        var player = GameProfile.GetActiveUserData();
        player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 5);
        // Three runs of numbers, 0 to 2, 10 alone and 20 to 24, make nine purchases. Numbers
        // between them, such as 3 or 11, are not added, so bought and unbought artifacts can stand
        // side by side.
        foreach (int level in (int[])[0, 1, 2, 10, 20, 21, 22, 23, 24])
            player.artifactsPurchased.Add(level);
        player.powersPurchased.AddRange([1, 3]);
        player.UpdatePotionsCountOfType(EPotiontype.TimeWarp, 3);
        player.UpdatePotionsCountOfType(EPotiontype.PhoenixWings, 1);
    }
}
