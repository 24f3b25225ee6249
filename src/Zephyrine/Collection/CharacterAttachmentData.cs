namespace Zephyrine;

/// <summary>A hat or another thing that characters wear, and how it sits on each of them.</summary>
public sealed class CharacterAttachmentData
{
    public const int InvalidId = -1;

    public int AttachmentId = InvalidId;
    public string DisplayName = "";
    public CharacterAttachmentLocation AttachLocation;
    /// <summary>Size by character; one that is missing or 0 cannot wear it.</summary>
    public Dictionary<int, float> Scales = [];

    public bool IsValidCharacter(int characterId) => AttachmentId == InvalidId || Scales.GetValueOrDefault(characterId) != 0;
}
