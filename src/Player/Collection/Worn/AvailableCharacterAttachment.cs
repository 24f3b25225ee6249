namespace Zephyrine;

/// <summary>A hat or other attachment that the player owns. The first entry of his list means "none".</summary>
public sealed class AvailableCharacterAttachment : Record
{
    public const int InvalidId = -1;

    [Key("Version", Always = true)]
    public int Version { get; private set; } = 1;

    [Key("AttachmentId", Always = true, Keep = true)]
    public int AttachmentId = InvalidId;

    /// <summary>The player has not looked at it yet.</summary>
    [Key("NewAttachment", Always = true, Keep = true)]
    public bool NewAttachment = true;

    public override bool FromDict(Dict dict) => DictionaryHelper.ReadInt(dict, "Version") <= 0 || base.FromDict(dict);
}
