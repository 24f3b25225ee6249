namespace Zephyrine;

/// <summary>Something that a character wears or is followed by, and the perk that it brings.</summary>
public abstract class WornBundleInfo : KorvexAssetBundleInfo
{
    [Key("DN")]
    public string? DisplayName;

    [Key("PURL")]
    public string? PortraitURL;

    [Key("PDK")]
    public string? PowerDescription;

    [Key("PTK")]
    public Perks PerkType;

    [Key("BTK")]
    public Boost BoostType;

    [Key("POTK")]
    public PowerUp PowerType;

    [Key("JTK")]
    public Jump PowerType_Jump;

    [Key("RTK")]
    public Running PowerType_Running;

    [Key("STK")]
    public Sliding PowerType_Sliding;

    [Key("PFK")]
    public int perkFactorPrimary;

    [Key("SFK")]
    public int perkFactorSecondary;

    public override int GetBaseVersion() => 0;
}

/// <summary>A hat.</summary>
public sealed class AttachmentBundleInfo : WornBundleInfo
{
    [Key("CID", Always = true)]
    public int AttachmentId = -1;

    [Key("AL")]
    public CharacterAttachmentLocation AttachLocation = CharacterAttachmentLocation.Head;

    public override string GetBaseFolderName() => "Attachment";
}

/// <summary>A pet.</summary>
public sealed class PetBundleInfo : WornBundleInfo
{
    [Key("CID", Always = true)]
    public int PetId = -1;

    /// <summary>The one character that it follows; -1 for all.</summary>
    [Key("CHID", Always = true)]
    public int CharacterId = -1;

    [Key("AL", IsIdle = true)]
    public CharacterAttachmentLocation AttachLocation = CharacterAttachmentLocation.Root;

    /// <summary>The product that sells it.</summary>
    [Key("SIAP")]
    public string? StoreInApp;

    public override string GetBaseFolderName() => "Pet";
}
