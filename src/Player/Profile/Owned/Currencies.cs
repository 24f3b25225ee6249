/*
 * Changes the player's balances and tells the rest of the game about it. An award or a removal
 * maps its reward or cost type to a MoneyType, computes the new balance as a long and hands it to
 * Book, which clamps it to an int, stores it, records the transaction and requests an upload.
 * Coins and gems then go on to reports, a notice with the new balance and, if asked, a request to
 * save; scrolls stop after Book. Types that are not supported end in Refuse and change nothing.
 * Purse and CanPay only read, so a seller can ask them before anything is removed.
 */
namespace Zephyrine;

/// <summary>The player's coins, gems and scrolls. Every change of a balance goes through here and is reported.</summary>
public static class Currencies
{
    /// <summary>
    /// Pays coins, gems or scrolls; the two overloads below translate their own types to RewardType
    /// and end here. With inSerialize false no save is requested here, but Book requests the upload
    /// in either case. inPostGameReward changes only the reason in the notice and an entry in the
    /// transaction's detail.
    /// </summary>
    public static void AwardCurrency(
        this PlayerStats player,
        RewardType inCurrencyType,
        int inAmount,
        string? inReason,
        bool inSerialize = true,
        bool inPostGameReward = false
    )
    {
        KorvexLog.Log(PlayerStats.LogChannel, "AwardCurrency: Type={0}, Amount={1}, Reason={2}", inCurrencyType, inAmount, inReason);
        MoneyType type;
        switch (inCurrencyType)
        {
            case RewardType.Coins:
                type = MoneyType.Coins;
                break;
            case RewardType.Gems:
                type = MoneyType.Gems;
                break;
            case RewardType.Scroll:
                type = MoneyType.Scroll;
                break;
            case RewardType.TokenRegion or RewardType.TokenCharacter or RewardType.TokenAttachment:
                Refuse("AwardCurrency does not support tokens.  Use GiveTokens");
                return;
            default:
                Refuse($"AwardCurrency called with a RewardType that is not supported: RewardType={inCurrencyType}");
                return;
        }
        Dict detail = new()
        {
            ["reason"] = inReason,
            ["inSerialize"] = inSerialize.ToString(),
            ["inPostGameReward"] = inPostGameReward.ToString(),
        };
        // The sum is made as a long, so a large award cannot wrap round to a negative number
        // before Book clamps it. With 2147483000 coins, an award of 1000 leaves 2147483647.
        player.Book(type, player.Balance(type) + (long)inAmount, inAmount, inReason, detail);
        if (type == MoneyType.Scroll)
            return;

        // Lifetime totals take gains only and stop at int.MaxValue; RemoveCurrency leaves them
        // alone, so spending does not lower them.
        if (inAmount > 0 && type == MoneyType.Coins)
            player.LifetimeCoins = int.CreateSaturating((long)player.LifetimeCoins + inAmount);
        if (inAmount > 0 && type == MoneyType.Gems)
            player.LifetimeGems = int.CreateSaturating((long)player.LifetimeGems + inAmount);
        // Scrolls have returned above, so a type that is not Coins can only be Gems here.
        Reports.SetMetric("Lifetime" + type, type == MoneyType.Coins ? player.LifetimeCoins : player.LifetimeGems);
        Reports.Send(type + "_Earned", ("Value", inAmount), ("Origin", inReason), ("DSI", DaysSinceInstall));
        LogCurrencyTransaction("AwardCurrency", inCurrencyType.ToString(), inAmount, inReason);
        // Must come after Book, because the notice reads the balance that is already stored.
        player.NotifyCurrencyAmountChanged(
            type,
            inPostGameReward ? UICurrencyChangeReason.InGameReward : UICurrencyChangeReason.Awarded,
            inAmount
        );
        if (inSerialize)
            ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>
    /// Pays in the currency of a price: Coin becomes coins and Special becomes gems. Any other cost
    /// type is refused, Scroll included, and pays nothing.
    /// </summary>
    public static void AwardCurrency(
        this PlayerStats player,
        CostType inCostType,
        int inAmount,
        string? inReason,
        bool inSerialize = true,
        bool inPostGameReward = false
    )
    {
        switch (inCostType)
        {
            case CostType.Coin:
                player.AwardCurrency(RewardType.Coins, inAmount, inReason, inSerialize, inPostGameReward);
                break;
            case CostType.Special:
                player.AwardCurrency(RewardType.Gems, inAmount, inReason, inSerialize, inPostGameReward);
                break;
            case CostType.Token:
                Refuse("AwardCurrency does not support tokens.  Use GiveTokens");
                break;
            default:
                Refuse($"AwardCurrency called with a CostType that is not supported: CostType={inCostType}");
                break;
        }
    }

    /// <summary>
    /// Has no inPostGameReward, so the notice for these finds carries the reason Awarded.
    /// </summary>
    public static void AwardCurrency(
        this PlayerStats player,
        CollectableRewardType inCollectableRewardType,
        int inAmount,
        string? inReason,
        bool inSerialize = true
    )
    {
        switch (inCollectableRewardType)
        {
            case CollectableRewardType.Coins:
                player.AwardCurrency(RewardType.Coins, inAmount, inReason, inSerialize);
                break;
            case CollectableRewardType.Gems:
                player.AwardCurrency(RewardType.Gems, inAmount, inReason, inSerialize);
                break;
            default:
                Refuse(
                    $"AwardCurrency called with a CollectableRewardType that is not supported: CollectableRewardType={inCollectableRewardType}"
                );
                break;
        }
    }

    /// <summary>Takes an amount away; a balance never falls below 0. Sellers must check first whether the player can pay.</summary>
    public static void RemoveCurrency(
        this PlayerStats player,
        CostType inCostType,
        int inAmount,
        string? inReason,
        string? inExtraDetails = "",
        bool inSerialize = true
    )
    {
        KorvexLog.Log(PlayerStats.LogChannel, "RemoveCurrency: Type={0}, Amount={1}, Reason={2}", inCostType, inAmount, inReason);
        MoneyType type;
        switch (inCostType)
        {
            case CostType.Coin:
                type = MoneyType.Coins;
                break;
            case CostType.Special:
                type = MoneyType.Gems;
                break;
            case CostType.Scroll:
                type = MoneyType.Scroll;
                break;
            // Such prices take nothing from a balance. They are a normal case, unlike the refused
            // types below, so the call ends without an assertion, a record or a notice.
            case CostType.RealMoney or CostType.None or CostType.Free:
                KorvexLog.Log(PlayerStats.LogChannel, "\tSkipping");
                return;
            case CostType.Token:
                Refuse("RemoveCurrency does not support tokens.  Use RemoveTokens");
                return;
            default:
                Refuse($"RemoveCurrency called with a CostType that is not supported: CostType={inCostType}");
                return;
        }
        Dict detail = new() { ["reason"] = inReason };
        if (!string.IsNullOrEmpty(inExtraDetails))
            detail["detail"] = inExtraDetails;
        // The sign is ignored: 50 and -50 both take 50. The cast comes first because Math.Abs
        // throws for int.MinValue as an int.
        long magnitude = Math.Abs((long)inAmount);
        // A price above the balance empties it: 30 less 50 is stored as 0. The record and the
        // report below still carry the amount that was asked for, not the 30 that left.
        player.Book(type, Math.Max(0, player.Balance(type) - magnitude), inAmount, inReason, detail);
        if (type == MoneyType.Scroll)
            return;

        Reports.Send(
            type + "_Spent",
            ("Value", magnitude),
            ("DSI", DaysSinceInstall),
            ("Spent_Reason", inReason),
            ("Details", string.IsNullOrEmpty(inExtraDetails) ? " " : inExtraDetails)
        );
        LogCurrencyTransaction("RemoveCurrency", inCostType.ToString(), inAmount, inReason);
        player.NotifyCurrencyAmountChanged(type, UICurrencyChangeReason.Deducted, inAmount);
        if (inSerialize)
            ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>
    /// Passes delta on as the caller gave it. For a deduction it is usually positive, so the reason
    /// and not the sign tells the direction.
    /// </summary>
    public static void NotifyCurrencyAmountChanged(this PlayerStats player, MoneyType type, UICurrencyChangeReason reason, int delta = 0) =>
        GameProfile.SharedInstance.Show(new(type, reason, delta, player.Balance(type)));

    /// <summary>
    /// Only sends a report; the balance must already have been changed through Book.
    /// </summary>
    public static void LogCurrencyTransaction(string inEventName, string inType, int inAmount, string? inReason) =>
        Reports.Send(inEventName, ("Type", inType), ("Reason", inReason), ("Amount", inAmount));

    public static int DaysSinceInstall => GameProfile.SharedInstance.ProfileData.DaysSinceInstall;

    /// <summary>The player's balance in a currency; null for one that has no balance.</summary>
    public static int? Purse(this PlayerStats player, CostType money) =>
        money switch
        {
            CostType.Coin => player.CoinCount,
            CostType.Special => player.SpecialCurrencyCount,
            CostType.Scroll => player.ScrollCount,
            _ => null,
        };

    /// <summary>Whether the player has enough for a price. Nothing is sold for one with a minus sign, which would cost him as much.</summary>
    public static bool CanPay(this PlayerStats player, CostType money, int price) => price >= 0 && player.Purse(money) >= price;

    /// <summary>
    /// Unlike Purse, this has no null case: whatever is not Coins or Gems reads the scrolls. Book
    /// writes by the same rule, so a new MoneyType needs a case in both.
    /// </summary>
    public static int Balance(this PlayerStats player, MoneyType type) =>
        type switch
        {
            MoneyType.Coins => player.CoinCount,
            MoneyType.Gems => player.SpecialCurrencyCount,
            _ => player.ScrollCount,
        };

    /// <summary>
    /// Expects the finished balance, not the change; amount goes only into the record. It does not
    /// request a local save, which is left to the callers.
    /// </summary>
    static void Book(this PlayerStats player, MoneyType type, long balance, int amount, string? reason, Dict detail)
    {
        int before = player.Balance(type),
            after = int.CreateSaturating(balance);
        switch (type)
        {
            case MoneyType.Coins:
                player.CoinCount = after;
                break;
            case MoneyType.Gems:
                player.SpecialCurrencyCount = after;
                break;
            default:
                player.ScrollCount = after;
                break;
        }
        if (type != MoneyType.Scroll)
            Reports.SetMetric("Current" + type, after);
        // The loss flag compares the stored balances, since the amount of a removal may be
        // positive too. Taking from an empty balance changes nothing and so is not flagged.
        Reports.Book(new(type, amount, after, after < before, ReasonOf(reason), detail));
        // Upload the change: another device would else still have what was spent, and lack what was gained.
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
    }

    /// <summary>The reason with that name or number; the default for any other text.</summary>
    static RewardData.Reason ReasonOf(string? reason) =>
        Stored.Member(typeof(RewardData.Reason), reason) is RewardData.Reason known ? known
        : reason is { Length: > 0 } && reason.All(char.IsAsciiDigit) && int.TryParse(reason, out int number) ? (RewardData.Reason)number
        : RewardData.Reason.Default;

    /// <summary>
    /// Raises an assertion for a wrong call; the callers leave right after it, before anything is
    /// booked.
    /// </summary>
    static void Refuse(string text) => KorvexAssert.Code(text, KorvexAssert.Type.Always);
}
