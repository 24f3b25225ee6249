namespace Zephyrine;

/// <summary>One line of what a product of the store contains.</summary>
public sealed class ContentPackData : Record
{
    [Key("CT")]
    public RewardType ContentType = RewardType.Unknown;

    [Key("CV")]
    public int ContentValue;

    [Key("CSV")]
    public int ContentSubValue = -1;

    [Key("CCID")]
    public string ContentChestID = "";

    /// <summary>Whether the player has the thing already; false for things that are used up.</summary>
    public bool IsAlreadyRewarded(PlayerStats player) => DuplicateItemManager.IsOwnedByPlayer(player, ContentType, ContentValue);

    /// <summary>Whether the player can use any number of these.</summary>
    public bool IsConsumable =>
        ContentType
            is RewardType.Coins
                or RewardType.Gems
                or RewardType.Chest
                or (>= RewardType.TokenRegion and <= RewardType.MissionKey)
                or RewardType.Potion;

    /// <summary>
    /// Whether the content makes sense for this player. An outfit does not without its character, and a pet is reported until the player
    /// has it; what else the pack contains counts, too.
    /// </summary>
    public bool IsValidReward(PlayerStats player, ref string inErrorText, List<RewardData>? pending)
    {
        string? error = ContentType switch
        {
            RewardType.Character
                when CharacterManager.GetCharacterDataByCharacterId(ContentValue) is { IsOutfit: true, ParentID: var character } outfit
                    && !player.IsCharacterPurchased(character)
                    && !IsPending(character) =>
                $"Rewards character costume {outfit.DisplayName}, but the base character {NameOf(character)} has not been rewarded yet!",
            RewardType.Pet
                when PetManager.GetCharacterPetData(ContentValue) is { CharacterId: < 0 } pet
                    && !player.IsPetAvailable(pet.PetId)
                    && !IsPending(pet.PetId) => $" Rewards pet {pet.DisplayName}",
            _ => null,
        };
        if (error is null)
            return true;
        inErrorText += inErrorText.Length > 0 ? "\n" + error : error;
        return false;

        static string? NameOf(int character) => CharacterManager.GetCharacterDataByCharacterId(character)?.DisplayName;

        bool IsPending(int id) => pending?.Exists(reward => reward.Type == ContentType && reward.Value == id) == true;
    }
}
