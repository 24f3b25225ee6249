/*
 * Turns each name and coin form in the list into a recipe for one shipped bundle. An entry's place
 * in the list becomes its id, and the name of the form's method becomes the key for bundle, record
 * and path. The coins themselves are made only when a recipe's delegate runs.
 */
namespace Content;

/// <summary>The looks of coins that players may choose from. The first is what everybody begins with.</summary>
public static class CoinSets
{
    /// <summary>
    /// New looks belong at the end, since one put in between would shift the ids of those after it.
    /// Recipes reads this list while the class initialises, so it has to stand above it.
    /// </summary>
    static readonly (string Name, Coins.Form Form)[] _all =
    [
        ("古道金币", Coins.Round),
        ("串钱", Coins.Strung),
        ("梅花币", Coins.Blossom),
        ("星光币", Coins.Star),
        ("心愿币", Coins.Heart),
        ("齿轮币", Coins.Gear),
    ];

    public static readonly Recipe[] Recipes =
    [
        .. _all.Select(
            (set, id) =>
            {
                // Coins.Round gives "Round", and with it "CoinsRound" and "CoinSets/Round":
                // renaming the method renames both.
                string key = set.Form.Method.Name;
                CoinSetBundleInfo info = new()
                {
                    CoinSetId = id,
                    DisplayName = set.Name,
                    BundleName = "Coins" + key,
                    BundleLocation = AssetBundleLocation.Shipped,
                    BundleVersion = 1,
                };
                return new Recipe(info, () =>
                {
                    var record = new SceneObject(key);
                    var (one, two, three) = (
                        ItemTemplates.Coin(1, set.Form),
                        ItemTemplates.Coin(2, set.Form),
                        ItemTemplates.Coin(3, set.Form)
                    );
                    record.Add(
                        new CoinSet
                        {
                            CoinSetId = id,
                            DisplayName = set.Name,
                            SingleCoinPrefab = one,
                            DoubleCoinPrefab = two,
                            TripleCoinPrefab = three,
                        }
                    );
                    return [("CoinSets/" + key, record)];
                });
            }
        ),
    ];
}
