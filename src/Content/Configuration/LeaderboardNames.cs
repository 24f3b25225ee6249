/*
 * Writes one JSON object that pairs each kind of result with its leaderboard name, for the whole
 * game and again for each region bundle WorldLines lists.
 */
namespace Content;

/// <summary>What the leaderboards are called where results are kept. Saves know them by these names.</summary>
static class LeaderboardNames
{
    /// <summary>
    /// A region with ID 3 gets "score-3" and "score-one-life-3"; distance and coins have no
    /// regional name.
    /// </summary>
    public static string Text =>
        Json.Write(
            new Dict
            {
                ["HS"] = Name("score"),
                ["HSNR"] = Name("score-one-life"),
                ["DR"] = Name("distance"),
                ["CC"] = Name("coins"),
                ["RS"] = WorldLines
                    .Bundles<RegionBundleInfo>()
                    .Select(
                        object? (region) =>
                            new Dict
                            {
                                ["ID"] = region.RegionID,
                                ["HS"] = Name($"score-{region.RegionID}"),
                                ["HSNR"] = Name($"score-one-life-{region.RegionID}"),
                            }
                    )
                    .ToList(),
            }
        );

    /// <summary>
    /// Keyed by LeaderboardData.DeviceKey, so "HS" holds an object, not a bare string.
    /// </summary>
    static Dict Name(string name) => new() { [LeaderboardData.DeviceKey] = name };
}
