/*
 * Describes one reward as a type, a value and a sub value, and tells from these whether the player
 * owns it, how it reads in the list and whether it may be given now. The type decides what the two
 * numbers mean, so the methods branch on it and fetch names from the manager of that kind. Nothing
 * here changes the player; the validity check only adds to the error text that the caller passes
 * in.
 */
namespace Zephyrine;

/// <summary>One line of what a product of the store contains.</summary>
public sealed class ContentPackData : Record
{
    /// <summary>
    /// The methods test ranges of this enumeration, TokenRegion to MissionKey and ChallengeStar to
    /// Totem. They follow its numeric order, so a member inserted between those ends joins the
    /// range.
    /// </summary>
    [Key("CT")]
    public RewardType ContentType = RewardType.Unknown;

    /// <summary>
    /// An amount for coins, gems, tokens and keys, but the id of the thing for regions, characters,
    /// hats, powers and pets.
    /// </summary>
    [Key("CV")]
    public int ContentValue;

    /// <summary>
    /// Says whose token it is, by region or character id, while ContentValue holds the amount. For
    /// a potion it is the EPotiontype.
    /// </summary>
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
        // Just 1 takes the singular; 0 reads "Coins" like 2 does.
        bool isOne = ContentValue == 1;
        (bool IsCounted, string Text, string? Thing) line = ContentType switch
        {
            RewardType.Coins => (true, isOne ? "Coin" : "Coins", null),
            RewardType.Gems => (true, isOne ? "Gem" : "Gems", null),
            RewardType.Artifact => (false, "Artifact: {0}", CollectablesManager.GetCollectable(ContentValue)?.Title),
            RewardType.Region => (false, "Map: {0}", RegionName(ContentValue)),
            RewardType.Character => (false, "Character: {0}", CharacterName(ContentValue)),
            RewardType.Attachment => (false, "Hat: {0}", AttachmentManager.GetCharacterAttachmentData(ContentValue)?.DisplayName),
            RewardType.Chest => (false, "Chest", null),
            RewardType.ArtifactRandom => (false, "Random Artifact", null),
            RewardType.Power => (false, "Power: {0}", PowerStore.PowerFromID(ContentValue)?.Title),
            RewardType.ArtifactUnique => (
                false,
                "Unique Artifact From Category: {0}",
                CollectablesManager.GetCollectableCategory(ContentValue)?.DisplayName
            ),
            RewardType.TokenRegion => (true, "Map Token For {0}", RegionName(ContentSubValue)),
            RewardType.TokenCharacter => (true, "Character Token For {0}", CharacterName(ContentSubValue)),
            RewardType.TokenCharacterRandom => (true, isOne ? "Random Character Token" : "Random Character Tokens", null),
            RewardType.MissionKey => (true, isOne ? "Daily Quest Key" : "Daily Quest Keys", null),
            RewardType.Pet => (false, "Pet: {0}", PetManager.GetBundleInfoFromPetId(ContentValue)?.DisplayName),
            RewardType.Potion => (false, "{0}", $"{(EPotiontype)ContentSubValue}({ContentValue})"),
            RewardType.Scroll or (>= RewardType.ChallengeStar and <= RewardType.Totem) => (false, "", null),
            _ => (false, "Unsupported Reward Type!", null),
        };
        // The thing's name goes into the text first, so that the count and "FREE" can be put
        // around the finished name.
        string name = Strings.Say(line.Text, line.Thing);
        // Only counted types show ContentValue, since elsewhere it may be an id. Five gems use "5"
        // before the name, with "FREE" between them when given for free; a hat with id 5 shows no
        // number.
        return (line.IsCounted, inForFree) switch
        {
            (true, true) => Strings.Say("{0} FREE {1}", ContentValue, name),
            (true, false) => $"{ContentValue} {name}",
            (false, true) => Strings.Say("FREE {0}", name),
            _ => name,
        };
    }

    /// <summary>
    /// An unknown region gives an empty text, whereas an unknown character below gives null.
    /// </summary>
    static string RegionName(int id) => ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(id, "") ?? "";

    static string? CharacterName(int id) => CharacterManager.GetCharacterDataByCharacterId(id)?.DisplayName;

    /// <summary>
    /// An outfit is of no use without its character. A pet that comes without one is told, too, until the player has it. What else the
    /// pack holds counts.
    /// </summary>
    public bool IsValidReward(PlayerStats player, ref string inErrorText, List<RewardData>? pending)
    {
        // An outfit passes once its parent character is purchased or pending: with parent 7, a
        // pending Character reward of value 7 is enough. The pet case concerns only pets with a
        // negative CharacterId, and a pending reward for the same pet silences it.
        string? error = ContentType switch
        {
            RewardType.Character
                when CharacterManager.GetCharacterDataByCharacterId(ContentValue) is { IsOutfit: true, ParentID: var character } outfit
                    && !player.IsCharacterPurchased(character)
                    && !IsPending(character) =>
                $"Rewards character costume {outfit.DisplayName}, but the base character {CharacterName(character)} has not been rewarded yet!",
            RewardType.Pet
                when PetManager.GetCharacterPetData(ContentValue) is { CharacterId: < 0 } pet
                    && !player.IsPetAvailable(pet.PetId)
                    && !IsPending(pet.PetId) => $" Rewards pet {pet.DisplayName}",
            _ => null,
        };
        if (error is null)
            return true;
        // Adds to what is there, so one text can collect the errors of several lines, with a line
        // break only between them.
        inErrorText += inErrorText.Length > 0 ? "\n" + error : error;
        return false;

        // Without a pending list the call yields null, which the comparison turns into false.
        bool IsPending(int id) => pending?.Exists(reward => reward.Type == ContentType && reward.Value == id) == true;
    }
}
