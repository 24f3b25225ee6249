namespace Zephyrine;

/// <summary>
/// Decides whose tokens the player finds: often those of a character that is almost complete, and at the beginning those of the cheapest.
/// Regions that cost tokens work in the same way.
/// </summary>
public static class TokenManager
{
    const float MinTokenProb = 100,
        MaxTokenProb = 5000,
        FirstTokenBonus = 500;

    /// <summary>A character or region that still needs tokens, and its weight in the draw.</summary>
    public sealed record Token(int Id, int Cost, int Held, float Weight);

    /// <summary>The characters whose tokens the player can still use, in the order of the catalogue.</summary>
    /// <param name="onTheWay">Tokens that are drawn but not given yet.</param>
    public static List<Token> GetCharacterTokens(PlayerStats player, IReadOnlyDictionary<int, int>? onTheWay = null)
    {
        var forTokens = CharacterManager
            .GetCharacterDataList()
            .Where(c => c is { IsAvailable: true, Price: { CostType: CostType.Token } })
            .ToList();
        List<Token> tokens =
        [
            .. from character in forTokens
            let held = player.GetTokensForCharacter(character.CharacterId) + (onTheWay?.GetValueOrDefault(character.CharacterId) ?? 0)
            where held < character.Price!.Cost && !player.IsCharacterPurchased(character.CharacterId)
            select new Token(character.CharacterId, character.Price!.Cost, held, CalcProbabilityIncrease(held, character.Price!.Cost)),
        ];
        int cheapest = forTokens.MinBy(c => c.Price?.Cost)?.CharacterId ?? CharacterData.InvalidID;
        if (tokens.FindIndex(t => t.Id == cheapest) is >= 0 and var first && player.GetLifetimeTokensForCharacter(cheapest) < 1)
            tokens[first] = tokens[first] with { Weight = tokens[first].Weight + FirstTokenBonus * tokens.Count };
        return tokens;
    }

    /// <summary>The regions whose tokens the player can still use.</summary>
    public static List<Token> GetRegionTokens(PlayerStats player)
    {
        var regions = WorldInfo.RegionMgr;
        return
        [
            .. from region in regions.DisplayData.Values
            let id = region.RegionID
            where region is { UnlockEnabled: true, PurchaseCostType: CostType.Token } && !regions.IsRegionPurchased(id)
            let cost = regions.GetRegionTokenPrice(id)
            let held = player.GetTokensForRegion(id)
            where held < cost
            select new Token(id, cost, held, CalcProbabilityIncrease(held, cost)),
        ];
    }

    /// <summary>The weight grows with the tokens that the player has, and is highest when he lacks only one.</summary>
    static float CalcProbabilityIncrease(int held, int cost) =>
        MinTokenProb + (MaxTokenProb - MinTokenProb) * Math.Clamp((float)held / Math.Max(cost - 1, 1), 0, 1);

    /// <summary>Null when no character needs tokens.</summary>
    public static RewardData? DetermineCharacterToken(PlayerStats player, int amount, IReadOnlyDictionary<int, int>? onTheWay = null) =>
        Draw(RewardType.TokenCharacter, GetCharacterTokens(player, onTheWay), amount);

    /// <summary>Null when no region needs tokens.</summary>
    public static RewardData? DetermineRegionToken(PlayerStats player, int amount) =>
        Draw(RewardType.TokenRegion, GetRegionTokens(player), amount);

    static RewardData? Draw(RewardType type, List<Token> tokens, int amount) =>
        WeightedDraw.Pick(tokens, t => t.Weight, RandomStream.OfTrack.Range(0, tokens.Sum(t => t.Weight))) is { } token
            ? new()
            {
                Type = type,
                SubValue = token.Id,
                Value = amount,
                AwardedFor = RewardData.Reason.Pickup,
            }
            : null;
}
