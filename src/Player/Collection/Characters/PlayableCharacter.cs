namespace Zephyrine;

/// <summary>A character that the player owns, with what it wears and its power.</summary>
public sealed class PlayableCharacter : Record
{
    const int NoItem = -1;

    [Key("Version", Always = true)]
    public int Version { get; private set; } = 1;

    [Key("CharId", Always = true, Keep = true)]
    public int CharacterId;

    /// <summary>0 for none.</summary>
    [Key("SkinId", Always = true, Keep = true)]
    public int CurrSkinId;

    /// <summary>-1 until one is chosen.</summary>
    [Key("PowerId", Always = true, Keep = true)]
    public int CurrPowerId = -1;

    [Key("Attachments")]
    public Dictionary<CharacterAttachmentLocation, int> CurrAttachments = [];

    [Key("Pets")]
    public Dictionary<CharacterAttachmentLocation, int> CurrPets = [];

    public int GetCurrentAttachmentId(CharacterAttachmentLocation location) => CurrAttachments.GetValueOrDefault(location, NoItem);

    public int GetCurrentPetId(CharacterAttachmentLocation location) => CurrPets.GetValueOrDefault(location, NoItem);

    /// <summary>What the character wears at a place on its body, from the catalogue or its own; null for nothing.</summary>
    public CharacterAttachmentData? GetAttachmentData(CharacterAttachmentLocation location) =>
        GetCurrentAttachmentId(location) is not NoItem and var id ? AttachmentManager.GetCharacterAttachmentData(id, CharacterId) : null;

    public CharacterPetData? GetPetData(CharacterAttachmentLocation location) =>
        GetCurrentPetId(location) is not NoItem and var id ? PetManager.GetCharacterPetData(id) : null;

    public void SetCurrentAttachment(CharacterAttachmentLocation location, int id) => CurrAttachments[location] = id;

    public void SetCurrentPet(CharacterAttachmentLocation location, int id) => CurrPets[location] = id;

    public void RemoveCurrentAttachment(CharacterAttachmentLocation location) => CurrAttachments.Remove(location);

    public void RemoveCurrentPet(CharacterAttachmentLocation location) => CurrPets.Remove(location);

    /// <summary>Back to the character's own look and the first power. It keeps hats and pets.</summary>
    public override void Reset() => (CurrSkinId, CurrPowerId) = (0, PowerStore.GetDefaultPowerID());

    public override bool FromDict(Dict dict)
    {
        // A record without a version contains only hats and pets.
        base.FromDict(
            DictionaryHelper.ReadInt(dict, "Version") > 0 ? dict : new(dict.Where(entry => entry.Key is "Attachments" or "Pets"))
        );
        Version = 1;
        foreach (var location in Enum.GetValues<CharacterAttachmentLocation>())
        {
            if (GetCurrentAttachmentId(location) == NoItem)
                CurrAttachments.Remove(location);
            if (GetCurrentPetId(location) == NoItem)
                CurrPets.Remove(location);
        }
        return true;
    }
}
