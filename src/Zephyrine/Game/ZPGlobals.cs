/*
 * Names a picture by the first bound the amount stays below: 99 gives small, 100 medium.
 */
namespace Zephyrine;

/// <summary>The names of store pictures for an amount.</summary>
public static class ZPGlobals
{
    /// <summary>
    /// Bounds must ascend, because the first match wins.
    /// </summary>
    static readonly (int Below, string Size)[] _sizes = [(100, "small"), (1000, "medium"), (10000, "large"), (int.MaxValue, "huge")];

    public static string GetCoinsSpriteName(int coins) => "store_coins_" + SizeOf(coins);
    public static string GetGemsSpriteName(int gems) => "store_gems_" + SizeOf(gems);
    static string SizeOf(int amount) => _sizes.First(s => amount < s.Below).Size;
}
