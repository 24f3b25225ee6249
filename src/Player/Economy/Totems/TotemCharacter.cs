namespace Zephyrine;

/// <summary>The character that totems earn where there are no scrolls: the first in the order of the configuration that the player lacks.</summary>
public static class TotemCharacter
{
    static DCCharacterRewardOrderConfigData Order => ConfigData.Latest<DCCharacterRewardOrderConfigData>();

    /// <summary>Whether the character can be earned with totems, now or later.</summary>
    public static bool CanBeEarned(int id) => Order.isEnabled && Order.CharacterPriorityOrder.Contains(id);

    /// <summary>The character that can be earned now; null when there is none.</summary>
    public static CharacterData? GetOffered(PlayerStats player) =>
        !Order.isEnabled
            ? null
            : Order
                .CharacterPriorityOrder.Select(CharacterManager.GetCharacterDataByCharacterId)
                .FirstOrDefault(character =>
                    character is { Price: { CostType: CostType.Totem or CostType.Scroll, Cost: > 0 } }
                    && !player.IsCharacterPurchased(character.CharacterId)
                );

    /// <summary>Adds the totems of a run; the last missing one brings the character.</summary>
    internal static List<RewardData> Advance(PlayerStats player, int totems)
    {
        if (GetOffered(player) is not { } character)
            return [];
        player.DCCharacterRewardId = character.CharacterId;
        player.TotalTotemsCollectedForCharReward += totems;
        if (player.TotalTotemsCollectedForCharReward < character.Price!.Cost)
            return [];
        player.TotalTotemsCollectedForCharReward = 0;
        return
        [
            new()
            {
                Type = RewardType.Character,
                Value = character.CharacterId,
                AwardedFor = RewardData.Reason.DCMStore,
                Note = "当天图腾",
            },
        ];
    }
}
