namespace Zephyrine;

/// <summary>A look of the coins: what lies on the track for each value.</summary>
public sealed class CoinSet : Component
{
    public int CoinSetId = CoinSetCatalogue.INVALID_COIN_SET_ID;
    public CoinSetCategoryFlags Categories = CoinSetCategoryFlags.Normal;
    public string DisplayName = "";
    public SceneObject? SingleCoinPrefab,
        DoubleCoinPrefab,
        TripleCoinPrefab;

    /// <summary>The template of each value, the lowest first.</summary>
    public SceneObject?[] Coins => [SingleCoinPrefab, DoubleCoinPrefab, TripleCoinPrefab];
}
