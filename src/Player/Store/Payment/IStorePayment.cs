namespace Zephyrine;

/// <summary>How an attempt to pay ended.</summary>
public enum PaymentResult
{
    Paid,
    Cancelled,
    Failed,
}

/// <summary>
/// Takes real money for things of the store. By default there is nobody to pay, and the store shows nothing that costs money.
/// <para>
/// A service that has the money for a product without having been asked just now, such as for a purchase that the end of the game
/// cut off, hands it to <see cref="ZPKeldaStoreManager.HandlePurchaseSuccess"/>.
/// </para>
/// </summary>
public interface IStorePayment
{
    bool IsAvailable => false;

    /// <summary>What the publisher's server calls it; empty for one that he does not know.</summary>
    string PayType => "";

    /// <summary>What it asks for a product, in the player's own money; null where it takes what the catalogue says.</summary>
    string? GetPrice(StoreItemInfo item) => null;

    /// <summary>Asks the player to pay.</summary>
    /// <param name="finished">Called once, with what went wrong if it failed.</param>
    void Purchase(StoreItemInfo item, Action<PaymentResult, string> finished) { }

    /// <summary>The products that this player has paid for before, on whatever device.</summary>
    IReadOnlyList<string> GetPurchases() => [];
}
