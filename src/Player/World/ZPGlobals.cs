namespace Zephyrine;

/// <summary>Names that many parts of the game need: of store pictures for an amount, and of characters.</summary>
public static class ZPGlobals
{
    static readonly (int Below, string Size)[] _sizes = [(100, "small"), (1000, "medium"), (10000, "large"), (int.MaxValue, "huge")];

    /// <summary>By English name, in small letters, without spaces and full stops.</summary>
    static readonly Dictionary<string, string> _characters = new()
    {
        ["rook"] = "洛克",
        ["mei"] = "阿梅",
        ["bron"] = "布朗",
        ["vix"] = "小狐",
        ["po"] = "包婆婆",
        ["clank"] = "铁丁",
        ["yun"] = "云岚",
    };

    /// <summary>The Chinese name of a character; any other name stays as it is.</summary>
    public static string GetZhsFromEnglish(string inputDisplayName) =>
        _characters.GetValueOrDefault(inputDisplayName.Replace(" ", "").Replace(".", "").ToLowerInvariant(), inputDisplayName);

    public static string GetCoinsSpriteName(int coins) => "store_coins_" + SizeOf(coins);

    public static string GetGemsSpriteName(int gems) => "store_gems_" + SizeOf(gems);

    static string SizeOf(int amount) => _sizes.First(s => amount < s.Below).Size;
}
