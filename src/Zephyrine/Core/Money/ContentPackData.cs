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

    /// <summary>The player has it; of what is used up he never has enough.</summary>
    public bool IsAlreadyRewarded(PlayerStats player) => DuplicateItemManager.IsOwnedByPlayer(player, ContentType, ContentValue);

    /// <summary>One can never have enough of it.</summary>
    public bool IsConsumable =>
        ContentType
            is RewardType.Coins
                or RewardType.Gems
                or RewardType.Chest
                or (>= RewardType.TokenRegion and <= RewardType.MissionKey)
                or RewardType.Potion;

    /// <summary>The line of the pack that tells of it.</summary>
    public string GetRewardString(bool inForFree)
    {
        bool isOne = ContentValue == 1;
        var (isCounted, name) = ContentType switch
        {
            RewardType.Coins => (true, isOne ? "Coin" : "Coins"),
            RewardType.Gems => (true, isOne ? "Gem" : "Gems"),
            RewardType.Artifact => (false, $"Artifact: {CollectablesManager.GetCollectable(ContentValue)?.Title}"),
            RewardType.Region => (false, $"Map: {RegionName(ContentValue)}"),
            RewardType.Character => (false, $"Character: {CharacterName(ContentValue)}"),
            RewardType.Attachment => (false, $"Hat: {AttachmentManager.GetCharacterAttachmentData(ContentValue)?.DisplayName}"),
            RewardType.Chest => (false, "Chest"),
            RewardType.ArtifactRandom => (false, "Random Artifact"),
            RewardType.Power => (false, $"Power: {PowerStore.PowerFromID(ContentValue)?.Title}"),
            RewardType.ArtifactUnique => (
                false,
                $"Unique Artifact From Category: {CollectablesManager.GetCollectableCategory(ContentValue)?.DisplayName}"
            ),
            RewardType.TokenRegion => (true, $"Map Token For {RegionName(ContentSubValue)}"),
            RewardType.TokenCharacter => (true, $"Character Token For {CharacterName(ContentSubValue)}"),
            RewardType.TokenCharacterRandom => (true, isOne ? "Random Character Token" : "Random Character Tokens"),
            RewardType.MissionKey => (true, isOne ? "Daily Quest Key" : "Daily Quest Keys"),
            RewardType.Pet => (false, $"Pet: {PetManager.GetBundleInfoFromPetId(ContentValue)?.DisplayName}"),
            RewardType.Potion => (false, $"{(EPotiontype)ContentSubValue}({ContentValue})"),
            RewardType.Scroll or (>= RewardType.ChallengeStar and <= RewardType.Totem) => (false, ""),
            _ => (false, "Unsupported Reward Type!"),
        };
        return (isCounted ? ContentValue + " " : "") + (inForFree ? "FREE " : "") + name;
    }

    static string RegionName(int id) => ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(id, "") ?? "";

    static string? CharacterName(int id) => CharacterManager.GetCharacterDataByCharacterId(id)?.DisplayName;

    /// <summary>An outfit is of no use without its character; those that come with it in the same pack count.</summary>
    public bool IsValidReward(PlayerStats player, ref string inErrorText, List<RewardData>? pending)
    {
        if (
            ContentType != RewardType.Character
            || CharacterManager.GetCharacterDataByCharacterId(ContentValue) is not { IsOutfit: true } outfit
            || player.IsCharacterPurchased(outfit.ParentID)
            || pending?.Exists(r => r.Type == RewardType.Character && r.Value == outfit.ParentID) == true
        )
        {
            return true;
        }
        if (inErrorText.Length > 0)
            inErrorText += "\n";
        inErrorText +=
            $"Rewards character costume {outfit.DisplayName}, but the base character {CharacterName(outfit.ParentID)} has not been rewarded yet!";
        return false;
    }
}
