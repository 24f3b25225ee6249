namespace Zephyrine;

/// <summary>
/// Cards that come unasked after a run or in a pause, as often as the configuration allows, and the offer to buy freedom from them. Some
/// services have only videos that players ask for: then no card comes.
/// </summary>
public static class Interstitials
{
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>A run has ended. Each card that is due counts towards the offer, also when there was none to show.</summary>
    public static void ShowAfterRun()
    {
        if (!AdManager_ConfigData.CanShowInterstitialAd())
            return;
        if (AdManager.LacksService)
            Reports.Send(
                "alm_init_failure",
                ("Ad_SDK_Initialized", false.ToString()),
                ("Network_Status", KorvexNetworkHelper.CheckNetworkStatus().ToString())
            );
        // The card has music of its own.
        AudioManager.Instance?.MuteAudio();
        bool isShown = Show("PostGameMenuSpacedOut", "PostGameCard", OfferRemoval, ConfigData.Latest<AdsConfigData>().IsForceBypassEnabled);
        if (!isShown)
            AudioManager.Instance?.ResumeAudio();
        if (!isShown)
            OfferRemoval();
    }

    /// <summary>The player himself has paused the run.</summary>
    /// <param name="pauses">How often he has done so in this run.</param>
    public static void ShowAfterPause(int pauses)
    {
        if (AdManager_ConfigData.CanShowPauseAd(pauses))
            Show("PauseMenu", "PauseScreenCard", null);
    }

    static bool Show(string place, string cause, Action? closed, bool isForced = false)
    {
        bool isAvailable = AdManager.IsAdAvailable(AdType.Card, isForced);
        AdManager.Report(AdType.Card, isAvailable ? "Available" : "UnAvailable", place);
        if (!isAvailable || !AdPlacementManager.TryTake(place))
            return false;
        AdManager.DisplayAd(
            AdType.Card,
            place,
            cause,
            result =>
            {
                AudioManager.Instance?.ResumeAudio();
                if (result != VideoResult.Failed)
                    AdPlacementManager.OnDismissed(place);
                closed?.Invoke();
            },
            isForced
        );
        return true;
    }

    /// <summary>After some cards, offers freedom from advertisements, if the store sells it.</summary>
    static void OfferRemoval()
    {
        // A new feature is being introduced: the offer must not come between.
        if (FTUEManager.ActiveFTUEModuleTrigger != FTUEModule.Undefined)
            return;
        var config = ConfigData.Latest<PostGameNoAdsPopupConfigData>();
        Player.adsSinceLastNoAdPopup++;
        ZPPersistentData.Instance.SetDelayedSerialize();
        int wait = Player.noOfTimesAdPopupShown < 1 ? config.initialAdAmountForPopup : config.cooldownAdAmountForPopup;
        if (
            Player.noOfTimesAdPopupShown >= config.popupsPerUpdate
            || Player.adsSinceLastNoAdPopup <= wait
            || !KorvexNetworkHelper.CheckNetworkStatus()
            || ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(StorePurchases.AdRemovalProduct)
                is not { ProductData.IsEnabled: true, IsForSale: true } removal
        )
        {
            return;
        }
        // Some offers of partners give the same thing as their reward.
        var wall = OfferWallManager.Instance.GetActiveOffers().Find(static wall => wall.ProductId == StorePurchases.AdRemovalProduct);
        (Player.adsSinceLastNoAdPopup, Player.noOfTimesAdPopupShown) = (0, Player.noOfTimesAdPopupShown + 1);
        WorldInfo.UISystemController?.ShowDialog(
            new()
            {
                TitleText = removal.ProductData.Title,
                Messages = [removal.ProductData.Description],
                LeftButtonText = "不 谢谢",
                CenterButtonText = wall is null ? "" : "免费",
                CenterCallbackFunc = () =>
                    OfferWallManager.Instance.Visit(wall!, () =>
                        WorldInfo.UISystemController.Tell(removal.ProductData.Title, "这个页面暂时打不开。")
                    ),
                RightButtonText = removal.Price,
                // The icon names the currency, which the price does not.
                RightButtonSprite = Kit.Sprite(
                    removal.CostType switch
                    {
                        CostType.Coin => "Icon_Coin",
                        CostType.Special => "Icon_Gem",
                        _ => "no_ads_icon",
                    }
                ),
                RightCallbackFunc = () => ZPKeldaStoreManager.Instance.PurchaseProduct(removal, "PostGameScreen"),
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.LeftButton,
            }
        );
    }
}
