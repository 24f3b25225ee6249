/*
 * Keeps a separate event history for purchases, cancels and failures, and a running sum of the
 * money spent.
 */
namespace Zephyrine;

/// <summary>The player's purchases for money, with those that were cancelled or failed.</summary>
public sealed class IAPEventTrackingInfo : Record
{
    [Key("ped", Required = true)]
    public EventTrackingData Purchases = new();

    [Key("ms")]
    public int MoneySpent;

    [Key("ced", Required = true)]
    public EventTrackingData Cancels = new();

    [Key("fed", Required = true)]
    public EventTrackingData Failures = new();

    /// <summary>
    /// Only a purchase changes MoneySpent; the amount is added as given, with no check or
    /// conversion.
    /// </summary>
    public void RecordIAPPurchase(int amount)
    {
        Purchases.EventOccurred();
        MoneySpent += amount;
    }

    public void RecordIAPCancel() => Cancels.EventOccurred();

    public void RecordIAPFailure() => Failures.EventOccurred();
}
