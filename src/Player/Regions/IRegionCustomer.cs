namespace Zephyrine;

/// <summary>What the catalogue of regions knows of the active player.</summary>
public interface IRegionCustomer
{
    int LastPlayedRegion { get; }

    /// <summary>The purse holds a price in coins or gems.</summary>
    bool CanPay(CostType money, int price);
    int GetCurrentRank();
    int GetTokensForRegion(int regionID);

    /// <summary>An offer of a region has been shown to the player and still stands.</summary>
    bool MapLtOActivated { get; set; }

    /// <summary>What it offers; below 0 in saves that do not say.</summary>
    int MapLtORegion { get; set; }

    void RemoveCurrency(CostType type, int amount, string reason, string detail);
    void RemoveRegionTokens(int regionID, int amount, string reason);
    void RequestSave();
}
