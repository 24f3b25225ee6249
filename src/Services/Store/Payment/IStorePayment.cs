namespace Zephyrine;

/// <summary>The result of a payment.</summary>
public enum PaymentResult
{
    Paid,
    Cancelled,
    Failed,
}

/// <summary>
/// Takes real money for products. By default there is no such service, and the store hides all that costs money.
/// <para>
/// A service that has the money for a product without a present request, such as for a purchase that was cut off by the end of the game,
/// reports it to <see cref="ZPKeldaStoreManager.HandlePurchaseSuccess"/>.
/// </para>
/// </summary>
public interface IStorePayment
{
    bool IsAvailable => false;

    /// <summary>The service's name on the publisher's server; empty if that does not know it.</summary>
    string PayType => "";

    /// <summary>The price in the player's own currency; null when it is that of the catalogue.</summary>
    string? GetPrice(StoreItemInfo item) => null;

    /// <summary>Asks the player to pay.</summary>
    /// <param name="finished">Called once, with the reason if it has failed.</param>
    void Purchase(StoreItemInfo item, Action<PaymentResult, string> finished) { }

    /// <summary>The products that the player has paid for before, on any device.</summary>
    IReadOnlyList<string> GetPurchases() => [];
}
