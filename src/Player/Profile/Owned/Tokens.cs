/*
 * Keeps a player's character and region tokens by item id, with those held apart from those spent.
 * Giving adds to the held side; paying takes from it and notes the amount as used, so the lifetime
 * figures, held plus used, survive a purchase. HeldTokens picks the dictionary for a reward type,
 * and both changing methods stop early when it returns null. The sums over characters and regions
 * build on the lifetime getters.
 */
namespace Zephyrine;

/// <summary>Tokens are collected for one character or region, and buy it when they are enough.</summary>
public static class Tokens
{
    /// <summary>Adds tokens and returns how many: rewards may add a bonus for those of characters.</summary>
    public static int GiveTokens(this PlayerStats player, RewardType inCurrencyType, int inItemId, int inAmount, string? inReason)
    {
        // Any type but the two token types ends here: nothing is stored, and the amount comes back
        // without a bonus.
        if (player.HeldTokens(inCurrencyType) is not { } held)
        {
            KorvexAssert.Code($"RewardType {inCurrencyType} not supported for GiveTokens.  Use AwardCurrency.", KorvexAssert.Type.Always);
            return inAmount;
        }
        if (inCurrencyType == RewardType.TokenCharacter)
            inAmount += player.AskForMoreCharacterTokens(inAmount);
        // The sum is made in long and clamped, so 2,147,483,640 held plus 10 gives 2,147,483,647
        // instead of wrapping below zero. The returned amount ignores that clamp.
        held[inItemId] = int.CreateSaturating((long)held.GetValueOrDefault(inItemId) + inAmount);
        Currencies.LogCurrencyTransaction("GiveTokens", inCurrencyType.ToString(), inAmount, inReason);
        return inAmount;
    }

    /// <summary>Takes tokens as a payment, and remembers how many.</summary>
    public static void RemoveTokens(this PlayerStats player, RewardType inCurrencyType, int inItemId, int inAmount, string? inReason)
    {
        if (player.HeldTokens(inCurrencyType) is not { } held)
        {
            KorvexAssert.Code(
                $"RewardType {inCurrencyType} not supported for RemoveTokens.  Use RemoveCurrency.",
                KorvexAssert.Type.Always
            );
            return;
        }
        bool isCharacter = inCurrencyType == RewardType.TokenCharacter;
        string what = isCharacter ? "character" : "region",
            list = isCharacter ? "UsedCharacterTokens" : "UsedRegionTokens";
        var used = isCharacter ? player.UsedCharacterTokens : player.UsedRegionTokens;
        // The sign does not matter for what is taken: 50 and -50 both take 50. With 70 held, 20
        // stay; with 50 or 30 held the entry is removed, so no zero or negative count is stored.
        // PurchaseCharacter checks beforehand that the tokens suffice.
        int magnitude = Math.Abs(inAmount),
            left = held.GetValueOrDefault(inItemId) - magnitude;
        if (left < 1)
            held.Remove(inItemId);
        else
            held[inItemId] = left;
        // Must run before the write to used, which adds the very key tested here. That write
        // replaces an earlier amount for the id.
        KorvexAssert.Code(
            !used.ContainsKey(inItemId),
            $"PlayerStats.RemoveTokens(): The {what} tokens exist in the {list} list!!  Was the {what} already purchased??",
            KorvexAssert.Type.Always
        );
        used[inItemId] = inAmount;
        if (isCharacter)
            Reports.Send("Tokens_Spent", ("Value", magnitude), ("Runner", inReason), ("DSI", Currencies.DaysSinceInstall));
        Currencies.LogCurrencyTransaction("RemoveTokens", inCurrencyType.ToString(), inAmount, inReason);
    }

    public static int GetTokensForCharacter(this PlayerStats player, int inCharacterId) =>
        player.CharacterTokens.GetValueOrDefault(inCharacterId);

    public static int GetTokensForRegion(this PlayerStats player, int inRegionId) => player.RegionTokens.GetValueOrDefault(inRegionId);

    // Held and spent together

    public static int GetLifetimeTokensForCharacter(this PlayerStats player, int id) =>
        int.CreateSaturating((long)player.GetTokensForCharacter(id) + player.UsedCharacterTokens.GetValueOrDefault(id));

    public static int GetLifetimeTokensForRegion(this PlayerStats player, int id) =>
        int.CreateSaturating((long)player.GetTokensForRegion(id) + player.UsedRegionTokens.GetValueOrDefault(id));

    public static int GetLifetimeCharacterTokens(this PlayerStats player) =>
        WeightedDraw.Sum(CharacterManager.GetCharacterDataList(), c => player.GetLifetimeTokensForCharacter(c.CharacterId));

    /// <summary>
    /// Goes by the regions in the save data, so tokens held for any other id are left out.
    /// </summary>
    public static int GetLifetimeRegionTokens(this PlayerStats player) =>
        WeightedDraw.Sum(WorldInfo.RegionMgr.SaveData.Keys, player.GetLifetimeTokensForRegion);

    public static int GetLifetimeTokens(this PlayerStats player) =>
        int.CreateSaturating((long)player.GetLifetimeCharacterTokens() + player.GetLifetimeRegionTokens());

    /// <summary>The number of characters whose tokens are complete, bought or not, and of regions for tokens that can be played.</summary>
    public static int CompletedTokenSetCount(this PlayerStats player)
    {
        var regions = WorldInfo.RegionMgr;
        // A character counts by lifetime tokens: at a cost of 100, 40 held and 60 used are enough.
        // For a region no tokens are compared.
        return CharacterManager
                .GetCharacterDataList()
                .Count(c =>
                    c is { IsAvailable: true, Price: { CostType: CostType.Token } price }
                    && player.GetLifetimeTokensForCharacter(c.CharacterId) >= price.Cost
                ) + regions.DisplayData.Values.Count(r => r.PurchaseCostType == CostType.Token && regions.IsAvailableToPlay(r.RegionID));
    }

    /// <summary>The cheapest character that the player can buy with his tokens now; -1 for none.</summary>
    public static int GetLowestCostCompletedTokenCharacter(this PlayerStats player) =>
        CharacterManager
            .GetCharacterDataList()
            .Where(c => c.IsAvailable && c.Price?.GetCostType() == CostType.Token && player.CanAffordCharacter(c))
            .MinBy(c => c.Price!.GetCost())
            ?.CharacterId
        ?? -1;

    /// <summary>
    /// GiveTokens and RemoveTokens write through the result, so it must be the player's own
    /// dictionary and not a copy.
    /// </summary>
    static Dictionary<int, int>? HeldTokens(this PlayerStats player, RewardType type) =>
        type switch
        {
            RewardType.TokenCharacter => player.CharacterTokens,
            RewardType.TokenRegion => player.RegionTokens,
            _ => null,
        };
}
