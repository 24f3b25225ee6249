namespace Zephyrine;

/// <summary>Which icon and word belong to an amount, a price or a reward, on every screen alike.</summary>
public static class UIUtilities
{
    const int MaxNotifications = 99;

    static readonly (int From, string Size)[]
        _coins = [(200_000, "huge"), (100_000, "large"), (40_000, "big"), (1000, "medium"), (int.MinValue, "small")],
        _gems = [(300, "huge"), (200, "large"), (100, "big"), (20, "medium"), (int.MinValue, "small")];

    public static string GetCoinIconFromAmount(int amount) => "store_coins_" + SizeOf(_coins, amount);
    public static string GetGemIconFromAmount(int amount) => "store_gems_" + SizeOf(_gems, amount);

    static string SizeOf((int From, string Size)[] sizes, int amount) => Array.Find(sizes, s => amount >= s.From).Size;

    /// <summary>Empty for what has no icon of its own.</summary>
    public static string FindSpriteForCost(CostType cost) => cost switch
    {
        CostType.Coin => "Icon_Coin",
        CostType.Special => "Icon_Gem",
        CostType.Token => "Token",
        CostType.Scroll => "Scroll_Icon",
        CostType.Totem => "Icon_Chal_Collect",
        _ => "",
    };

    /// <summary>The number on a badge: above the most it can show stands a plus.</summary>
    public static string FormatBadgeNotifications(int count, int most = MaxNotifications) => count > most ? $"{most}+" : $"{count}";
}
