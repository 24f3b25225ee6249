namespace Zephyrine;

/// <summary>How a hat sits on one character, in the space of its bone.</summary>
public class SpecificCharacterAttachmentData : Record
{
    [Key("C", Always = true)]
    public int CharacterId = CharacterData.InvalidID;

    /// <summary>0 for a character that cannot wear the hat.</summary>
    [Key("S", Always = true)]
    public float Scale;

    [Key("O")]
    public Vector3 Offset;

    /// <summary>Degrees.</summary>
    [Key("R")]
    public Vector3 Rotation;

    /// <summary>The record of a character that cannot wear the hat needs no place.</summary>
    public override Dict ToDict() => Scale > 0 ? base.ToDict() : new() { ["C"] = CharacterId, ["S"] = Scale };

    public void Place(SceneObject worn) =>
        (worn.LocalScale, worn.LocalPosition, worn.LocalRotation) = (new(Scale), Offset, Space.FromAngles(Rotation));
}

/// <summary>How a pet stands beside one character.</summary>
public sealed class SpecificCharacterPetData : SpecificCharacterAttachmentData;
