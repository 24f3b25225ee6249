namespace Zephyrine;

/// <summary>What the catalogue of regions needs to know about the player.</summary>
public interface IRegionCustomer
{
    int LastPlayedRegion { get; }

    /// <summary>Whether the player has enough coins or gems for a price.</summary>
    bool CanPay(CostType money, int price);
    int GetCurrentRank();
    int GetTokensForRegion(int regionID);

    /// <summary>Whether the player has seen an offer of a region that still stands.</summary>
    bool MapLtOActivated { get; set; }

    /// <summary>The region of that offer; below 0 in saves that do not say.</summary>
    int MapLtORegion { get; set; }

    void RemoveCurrency(CostType type, int amount, string reason, string detail);
    void RemoveRegionTokens(int regionID, int amount, string reason);
    void RequestSave();
}
