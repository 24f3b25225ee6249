namespace Zephyrine;

/// <summary>Takes real money for things of the store. By default there is nobody to pay, and nothing can be bought this way.</summary>
public interface IStorePayment
{
    bool IsAvailable => false;

    /// <summary>Asks the player to pay. Only when the money has come, <see cref="ZPKeldaStoreManager.HandlePurchaseSuccess"/> is called, once.</summary>
    void Purchase(StoreItemInfo item) { }
}
