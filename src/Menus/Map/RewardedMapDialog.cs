/*
 * Steps in before a run when the free time is used up. Offer returns false if the player may
 * simply run; otherwise it turns to the map or to a dialog with three ways on, and returns true.
 * Buying passes a second question and a check of the price before it pays and runs, and a video
 * begins the free time and then the run. A video that fails or is broken off leads to the map.
 */
namespace Zephyrine;

/// <summary>The free runs or days in a region are over, and the player wants another one: he can buy the region, watch again, or choose another place.</summary>
public static class RewardedMapDialog
{
    static RegionManager Regions => ZPWorldInfo.RegionMgr;

    /// <summary>False when nothing keeps the player from running on.</summary>
    public static bool Offer()
    {
        if (!RewardedAdManager.IsUsedUp)
            return false;
        // Asks about the region that comes next, not the one being run in, and needs a game to
        // exist.
        int here = ZPWorldInfo.RunnerGame!.Stage.NextRegion;
        var price = Regions.GetRegionTerms(here);
        // The dialog sells only for coins or the special currency. A region priced in tokens, for
        // example, goes to the map instead, as does one that is unavailable or has no display
        // data.
        if (
            price.Type is not (CostType.Coin or CostType.Special)
            || !Regions.IsAvailable(here)
            || Regions.GetRegionDisplayInfoByID(here) is not { } region
        )
        {
            ChooseRegion();
            return true;
        }
        if (Regions.GetAvailableRegionOffer()?.RegionId == here)
            Regions.KeepOffer();
        // Read once, so that the message and the right button agree.
        bool canWatch = RewardedAdManager.CanWatchForMap(here);
        // Android's back button counts as the left one, so it leads to the map too.
        WorldInfo.UISystemController?.ShowDialog(
            new()
            {
                TitleText = "超时",
                Messages =
                [
                    canWatch ? AdManager_Reward.Invite("观看广告或解锁地图\n继续游戏", "试跑或解锁地图\n继续游戏") : "解锁地图\n继续游戏",
                ],
                LeftButtonText = "返回",
                LeftCallbackFunc = ChooseRegion,
                CenterButtonText = $"购买 {price.Amount:#,##0}",
                CenterButtonSprite = Kit.Sprite(UIUtilities.FindSpriteForCost(price.Type)),
                CenterButtonImage = Kit.Sprite("Button_Orange"),
                CenterCallbackFunc = () => Buy(region, price),
                RightButtonText = canWatch ? AdManager_Reward.Invite(free: "试跑") : "",
                RightButtonImage = Kit.Sprite("Button_Blue"),
                RightCallbackFunc = Watch,
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.LeftButton,
            }
        );
        return true;
    }

    static void ChooseRegion() => UGUIRegionSelectionScreen.OpenForChoice();

    static void Buy(RegionDisplayConfigData region, (CostType, int) shownPrice)
    {
        Reports.Send("ButtonClicked", ("Source", "RegionPurchase"));
        Reports.Send("RegionPurchaseAttemptFromMap", ("Region", region.DisplayName));
        // Comes before any payment, so nobody buys a region that his device cannot run; the check
        // itself tells him why.
        if (UGUIRegionSelectionScreen.IsTooMuchForDevice(region.RegionID))
            return;
        if (!Regions.CanAffordRegion(region.RegionID))
            UICurrencyWidget.OfferMore(Regions.GetRegionCostType(region.RegionID));
        else
            WorldInfo.UISystemController?.Ask("解锁区域", $"需要解锁 {region.DisplayName} 吗?", "否", "是", () =>
            {
                // The price may change while the question is open. If 500 was shown and 800 is due
                // now, or the currency differs, nothing is bought and Offer starts again with the
                // new terms.
                if (Regions.GetRegionTerms(region.RegionID) != shownPrice)
                    Offer();
                else if (Regions.Purchase(region.RegionID))
                    RunWhenPaid();
            });
    }

    /// <summary>The player sees first what he has paid. Who has set off by himself meanwhile, or gone elsewhere, is not sent on another run.</summary>
    static void RunWhenPaid()
    {
        // Read before the wait: inside the callback it would already be the new page, and the
        // comparison could not tell that he had left.
        var page = WorldInfo.UISystemController?.ActiveMenu;
        WorldInfo.UISystemController?.Wait(() =>
        {
            if (WorldInfo.UISystemController.ActiveMenu == page)
                ZPMenu.StartGame();
        });
    }

    static void Watch() => PlayerServices.Current.Videos.Watch(RewardedAdManager.MapLocation, static result =>
        {
            if (result == VideoResult.Failed)
                PlayerServices.Current.Videos.TellFailure(ChooseRegion);
            else if (result == VideoResult.Dismissed)
                WorldInfo.UISystemController?.Tell("视频广告已被驳回", "再试一次!", read: ChooseRegion);
            else
            {
                // Begin comes first, so that the run starts with the free time already under way.
                RewardedAdManager.Begin();
                ZPMenu.StartGame();
            }
        });
}
