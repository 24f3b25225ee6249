namespace Zephyrine;

/// <summary>What a reward gives.</summary>
public enum RewardType
{
    Unknown = -2,
    None = -1,
    Coins = 0,
    Gems,
    Artifact,
    Region,
    Character,
    Attachment,
    Chest,
    ArtifactRandom,
    ScoreMultiplier,
    Power,
    ArtifactUnique,
    TokenRegion,
    TokenCharacter,
    TokenAttachment,
    TokenCharacterRandom,
    TokenRegionRandom,
    TokenAttachmentRandom,
    TokenRandom,
    MissionKey,
    ChallengeStar,
    Pet,
    DCBronzeChest,
    DCSilverChest,
    DCGoldChest,
    DCWoodenChest,
    DCChestTransition,
    Totem,
    Potion,
    Scroll,

    /// <summary>Something that the classic game sells: its amount, and the number of the thing.</summary>
    ClassicItem,

    /// <summary>A time as VIP of the classic game: how often, and of how many days.</summary>
    ClassicVIP,
}
