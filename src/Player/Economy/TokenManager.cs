namespace Zephyrine;

/// <summary>
/// Decides whose tokens are found: a character that is almost complete comes often, and the cheapest one makes the beginning. Regions
/// that cost tokens have theirs in the same way.
/// </summary>
public static class TokenManager
{
    const float MinTokenProb = 100,
        MaxTokenProb = 5000,
        FirstTokenBonus = 500;

    /// <summary>A character or region of which tokens are missing, and its weight in the draw.</summary>
    public sealed record Token(int Id, int Cost, int Held, float Weight);

    /// <summary>Those whose tokens the player can still use, in the order of the catalogue.</summary>
    /// <param name="onTheWay">Drawn, and not given yet.</param>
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

    /// <summary>Those that are not the player's yet, and cost more tokens than he has.</summary>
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

    /// <summary>Grows with what the player has, up to the last token that he lacks.</summary>
    static float CalcProbabilityIncrease(int held, int cost) =>
        MinTokenProb + (MaxTokenProb - MinTokenProb) * Math.Clamp((float)held / Math.Max(cost - 1, 1), 0, 1);

    /// <summary>Null when the player needs no tokens of anybody.</summary>
    public static RewardData? DetermineCharacterToken(PlayerStats player, int amount, IReadOnlyDictionary<int, int>? onTheWay = null) =>
        Draw(RewardType.TokenCharacter, GetCharacterTokens(player, onTheWay), amount);

    /// <summary>Null when the player needs no tokens of any region.</summary>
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
