using static Zephyrine.CharacterAttachmentLocation;

namespace Zephyrine;

/// <summary>A hat or another thing that characters wear. The one without a number means "none".</summary>
public sealed class CharacterAttachmentData : WornData<AttachmentBundleInfo>
{
    public const int InvalidId = -1;

    /// <summary>How the hat sits on characters for which the shipped list says nothing.</summary>
    public List<SpecificCharacterAttachmentData> SpecificCharacterData = [];

    public int AttachmentId => BundleInfo.AttachmentId;
    public CharacterAttachmentLocation AttachLocation => BundleInfo.AttachLocation;
    protected override string PortraitURLFolderName => "Attachments";
    protected override string NoPower => "这顶帽子不带技能加成";

    /// <summary>The name of the bone for a place on the body; empty for no place.</summary>
    public static string GetAttachmentPointName(CharacterAttachmentLocation location) =>
        location switch
        {
            Head or Hair => "Bone Head",
            Spine => "Bone Spine1",
            Pelvis => "Bone Pelvis",
            Root => "Bone Root",
            _ => "",
        };

    public bool IsValidCharacter(int characterId) =>
        AttachmentId == InvalidId || AttachmentManager.IsAttachmentValidForCharacter(AttachmentId, characterId);

    protected override void Fit(SceneObject worn, int characterId) => GetSpecificData(characterId)?.Place(worn);

    /// <summary>How the attachment sits on a character; null when it does not fit.</summary>
    public SpecificCharacterAttachmentData? GetSpecificData(int characterId) =>
        AttachmentManager.GetSpecificCharacterAttachmentData(AttachmentId, characterId);
}
