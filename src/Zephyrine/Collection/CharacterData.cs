namespace Zephyrine;

/// <summary>A character that can run, or an outfit of one: its body, its voice and its price.</summary>
public sealed class CharacterData
{
    public const int NO_PARENT_ID = -1;

    public int CharacterId;
    /// <summary>The character whose outfit this is; -1 for the character itself.</summary>
    public int ParentID = NO_PARENT_ID;
    public string DisplayName = "", CostumeName = "";
    public bool IsFemale;
    /// <summary>The model's template.</summary>
    public SceneObject? GameDataPrefab;
    /// <summary>Lit, unlit and see-through; a missing one leaves the model its own.</summary>
    public Material? DefaultMaterial, SimpleMaterial, TransMaterial;
    /// <summary>Pitch of the voice.</summary>
    public float SoundFrequencyMult = 1;

    public bool IsAvailable = true;
    public List<ItemUnlockInfo> UnlockInfos = [];
    /// <summary>Worn by nobody else, and nobody has to buy them.</summary>
    public List<CharacterAttachmentData> PersonalAttachments = [];
    /// <summary>The one that is shown in place of a hat.</summary>
    public CharacterAttachmentData? HairAttachment;
    /// <summary>Put on when the character is new.</summary>
    public List<int> DefaultAttachments = [];

    public bool IsOutfit => ParentID != NO_PARENT_ID;
    /// <summary>The one that counts.</summary>
    public ItemUnlockInfo? Price => UnlockInfos.FirstOrDefault();
    public bool IsPersonalAttachment(int id) => PersonalAttachments.Exists(a => a.AttachmentId == id);

    /// <summary>The name of an outfit follows that of its character.</summary>
    public string Label => IsOutfit ? $"{DisplayName} {CostumeName}" : DisplayName;

    public void SetDefaultAttachments(PlayableCharacter character)
    {
        foreach (int id in DefaultAttachments)
            if (AttachmentManager.GetCharacterAttachmentData(id, CharacterId) is { } attachment) character.SetCurrentAttachment(attachment.AttachLocation, id);
    }
}
