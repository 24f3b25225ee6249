namespace Zephyrine;

/// <summary>The powers of the meter: the player buys them, chooses the one of his runner, and strengthens it for some uses.</summary>
public sealed class PowerPage : StorePage
{
    protected override void Fill()
    {
        Player.VerifyLevelRewards();
        foreach (var power in PowerStore.Powers)
        {
            bool isEquipped = Player.IsPowerEquipped(power.PowerID),
                isOwned = Player.IsPowerPurchased(power.PowerID);
            if (!isOwned && power.Unlock is UnlockType.None or UnlockType.FTUEObjective)
                continue;
            var card = Card("Power" + power.PowerID);
            int uses = (int)Player.GetBuffUsesLeft(BuffType.Powerup, power.PowerID);
            card.Tell(
                new(power.IconName, power.Title, IsChosen: isEquipped),
                !isEquipped ? power.Description
                    : uses > 0 ? $"使用中，加强还剩 {uses} 次"
                    : $"使用中。{power.BuffDescription}"
            );
            if (isEquipped)
                OfferBuff(card, power);
            else if (isOwned)
                card.Deed.Offer("Button_Green", "使用", () => Equip(power));
            else if (power.Unlock == UnlockType.Purchase)
                card.Deed.OfferPrice(power.CostType, power.Cost, () => Buy(power));
            else
                card.Deed.Offer(
                    "Button_Dark",
                    power.Unlock == UnlockType.Level
                        ? $"等级 {power.UnlockValue}"
                        : OwnedPowers.GetCharacterThatUnlocksPowerID(power.PowerID)?.DisplayName ?? "角色专属",
                    null,
                    "Lock"
                );
        }
    }

    /// <summary>Names this place to the advertisements.</summary>
    const string Location = "PowerupCharge";

    void OfferBuff(WareCard card, BasePower power)
    {
        if (Player.GetBuffProgress(BuffType.Powerup, power.PowerID, power.ProtoBuff) >= 1)
            card.Deed.Offer("Button_Dark", "已加满", null, "Check");
        else
            card.Deed.OfferPrice(CostType.Special, OwnedPowers.GetBuffCost(power.ProtoBuff), () => Strengthen(power));
    }

    void Equip(BasePower power)
    {
        if (Player.EquipPower(power.PowerID))
            Refresh();
    }

    void Buy(BasePower power)
    {
        if (!UICurrencyWidget.CanPay(power.CostType, power.Cost))
            return;
        Player.PurchasePower(power.PowerID);
        Equip(power);
        Celebrate();
    }

    /// <summary>For gems, or for a video where the configuration allows it.</summary>
    void Strengthen(BasePower power)
    {
        int cost = OwnedPowers.GetBuffCost(power.ProtoBuff);
        if (!ConfigData.Latest<PowerupChargeRewardedAdConfigData>().IsEnabled || !PlayerServices.Current.Videos.IsAvailable(Location))
            Pay(power, cost);
        else
            WorldInfo.UISystemController?.ShowDialog(
                new()
                {
                    TitleText = power.Title,
                    Messages = [power.BuffDescription],
                    LeftButtonText = "以后",
                    CenterButtonText = cost.ToString(),
                    CenterButtonSprite = Kit.Sprite("Icon_Gem"),
                    CenterButtonImage = Kit.Sprite("Button_Orange"),
                    CenterCallbackFunc = () => Pay(power, cost),
                    RightButtonText = "免费",
                    RightButtonSprite = Kit.Sprite("Video"),
                    RightButtonImage = Kit.Sprite("Button_Blue"),
                    RightCallbackFunc = () => Watch(power),
                    AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.LeftButton,
                }
            );
    }

    void Watch(BasePower power) => PlayerServices.Current.Videos.WatchForReward(Location, () =>
        {
            if (Player.CreateBuff(BuffType.Powerup, power.PowerID, power.ProtoBuff))
                Celebrate();
        });

    void Pay(BasePower power, int cost)
    {
        if (!UICurrencyWidget.CanPay(CostType.Special, cost) || !Player.CreateBuff(BuffType.Powerup, power.PowerID, power.ProtoBuff))
            return;
        Player.RemoveCurrency(CostType.Special, cost, nameof(RewardData.Reason.PowerupBuff), power.Title);
        Celebrate();
    }
}
