namespace Zephyrine;

/// <summary>Where a hat or pet is worn.</summary>
public enum CharacterAttachmentLocation
{
    Head,
    Hair,
    Spine,
    Pelvis,
    Root,
    MAX_COUNT,
}
