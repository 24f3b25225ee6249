namespace Zephyrine;

/// <summary>A character that can run, or an outfit of one: its body, its voice and its price.</summary>
public sealed class CharacterData : StoreItemData<CharacterDataBundleInfo>
{
    public const int InvalidID = -1,
        NO_PARENT_ID = -1;

    /// <summary>The templates of the body: in a run and in menus.</summary>
    public SceneObject? GameDataPrefab,
        MenuDataPrefab;

    /// <summary>Lit, unlit and see-through; a missing one leaves the model its own.</summary>
    public Material? DefaultMaterial,
        SimpleMaterial,
        TransMaterial;

    /// <summary>For menus; without it the character looks as in a run.</summary>
    public Material? MenuMaterial;

    /// <summary>Pitch of the voice.</summary>
    public float SoundFrequencyMult = 1;
    public bool IsFemale;

    /// <summary>
    /// The character's own grunts and shouts, in the order of <see cref="AudioManager.Effects"/>; without any it has one of the two usual
    /// voices.
    /// </summary>
    public Sound[] Voice = [];

    /// <summary>Attachments that only this character wears, and that need not be bought.</summary>
    public List<CharacterAttachmentData> PersonalAttachments = [];

    /// <summary>Hair that shows below hats that leave room for it.</summary>
    public CharacterAttachmentData? HairAttachment;

    /// <summary>How pets stand beside the character.</summary>
    public List<SpecificCharacterPetData> PetData = [];

    /// <summary>Attachments that a new character wears at first.</summary>
    public List<int> DefaultAttachments = [];

    public int CharacterId => BundleInfo.CharacterID;

    /// <summary>The character whose outfit this is; -1 for the character itself.</summary>
    public int ParentID => BundleInfo.ParentID;
    public bool IsOutfit => ParentID != NO_PARENT_ID;

    public override string DisplayName => BundleInfo.DisplayName;
    public string DisplayDescription => BundleInfo.DisplayDescription ?? "";
    public override string ProductId => BundleInfo.ProductID;

    /// <summary>The name of an outfit follows that of its character.</summary>
    public string Label => IsOutfit ? $"{BundleInfo.CostumeName} {DisplayName}" : DisplayName;
    protected override string PortraitURLFolderName => "Characters";
    protected override string? PortraitURL => BundleInfo.PortraitURL;

    public override bool IsAvailable => BundleInfo.IsAvailable;

    public bool IsPersonalAttachment(int id) => PersonalAttachments.Exists(a => a.AttachmentId == id);

    public void SetDefaultAttachments(PlayableCharacter character)
    {
        foreach (int id in DefaultAttachments)
            if (AttachmentManager.GetCharacterAttachmentData(id, CharacterId) is { } attachment)
                character.SetCurrentAttachment(attachment.AttachLocation, id);
    }
}
