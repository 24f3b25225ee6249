/*
 * Reads the configured offer and works out from it what a run's buy button needs: the power, its
 * icons, the time left and whether it can be bought. Nothing is stored here; each call looks up
 * the offer, the runner and the player's data again. A purchase goes through ActivateConsumable,
 * which repeats the check of CanUseConsumable, takes the price and then starts the power on the
 * runner.
 */
namespace Zephyrine;

/// <summary>Sells one power during the run. The configuration says which, and for how much.</summary>
public static class ConsumablesManager
{
    const string LogChannel = nameof(ConsumablesManager);

    public static ConsumableOverrideConfigData Offer => ConfigData.Latest<ConsumableOverrideConfigData>();

    /// <summary>
    /// Null when there is no game or no runner; the two getters of what is left then give 0.
    /// </summary>
    static ZPRunnerPawn? Runner => ZPWorldInfo.RunnerGame?.Stage.TheRunner;

    public static BonusItemType Power =>
        Offer.ConsumableType switch
        {
            ConsumableType.Shield => BonusItemType.Shield,
            ConsumableType.Boost => BonusItemType.Boost,
            ConsumableType.Magnet => BonusItemType.Vacuum,
            ConsumableType.Bolt => BonusItemType.Bolt,
            _ => BonusItemType.None,
        };

    public static float GetConsumableDurationLeft() => Runner?.Powers.GetPowerLeft(Power) ?? 0;

    public static float GetConsumablePercent() => Runner?.Powers.GetPowerPercentLeft(Power) ?? 0;

    public static string GetConsumablePostFix() => Offer.ConsumableType is ConsumableType.Boost or ConsumableType.Bolt ? "m" : "s";

    public static string GetConsumableSpriteName() => PowerStore.Powers.Find(p => p.GetBonusItemTypeForPower() == Power)?.IconName ?? "";

    public static string GetCostSpriteName() =>
        Offer.CostType switch
        {
            CostType.Coin => "Icon_Coin",
            CostType.Special => "Icon_Gem",
            _ => "",
        };

    /// <summary>Whether the power can be bought now: the run goes on, the player can pay, and such a power is not on already.</summary>
    public static bool CanUseConsumable()
    {
        // A missing game fails the pattern too, so code after this block has a game in progress
        // and a non-null runner.
        if (
            Power == BonusItemType.None
            || ZPWorldInfo.RunnerGame
                is not {
                    InProgress: true,
                    IsPaused: false,
                    Tutorials.IsActive: false,
                    Stage.TheRunner: { IsDead: false, IsLost: false } runner
                }
        )
        {
            return false;
        }
        var player = GameProfile.GetActiveUserData();
        bool isSold = Offer.CostType is CostType.Coin or CostType.Special;
        // The button asks in every tick: only a complaint may cost memory.
        if (!isSold)
            KorvexLog.Error(LogChannel, "{0} not supported for CanUseConsumable!", Offer.CostType);
        // The currency is tested first, so CanPay is asked only about coins or gems.
        return isSold && player.CanPay(Offer.CostType, Offer.Cost) && !runner.Powers.IsPowerActive(Power);
    }

    public static bool ActivateConsumable()
    {
        // This check also guarantees the runner that the `Runner!` calls below rely on.
        if (!CanUseConsumable())
            return false;
        GameProfile
            .GetActiveUserData()
            .RemoveCurrency(Offer.CostType, Offer.Cost, "ActivateConsumable", Power.ToString(), inSerialize: false);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        // An override of 0 or less selects the overload without a duration; 15 would be passed on
        // as 15.
        if (Offer.OverrideDuration > 0)
            Runner!.Powers.ActivatePower(Power, Offer.OverrideDuration);
        else
            Runner!.Powers.ActivatePower(Power);
        return true;
    }
}
