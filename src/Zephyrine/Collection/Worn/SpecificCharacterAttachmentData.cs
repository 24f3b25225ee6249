namespace Zephyrine;

/// <summary>How a hat sits on one character, seen from its bone.</summary>
public sealed class SpecificCharacterAttachmentData : Record
{
    [Key("C", Always = true)]
    public int CharacterId = CharacterData.InvalidID;

    /// <summary>0 for a character that cannot wear it.</summary>
    [Key("S", Always = true)]
    public float Scale;

    [Key("O")]
    public Vector3 Offset;

    /// <summary>Degrees.</summary>
    [Key("R")]
    public Vector3 Rotation;
}
