namespace Zephyrine;

/// <summary>A pet that the player owns. The first entry of his list means "none".</summary>
public sealed class AvailableCharacterPet : Record
{
    public const int InvalidId = -1;

    [Key("Version", Always = true)]
    public int Version { get; private set; } = 1;

    [Key("PetId", Always = true, Keep = true)]
    public int PetId = InvalidId;

    /// <summary>The player has not looked at it yet.</summary>
    [Key("NewPet", Always = true, Keep = true)]
    public bool NewPet = true;

    public override bool FromDict(Dict dict) => DictionaryHelper.ReadInt(dict, "Version") <= 0 || base.FromDict(dict);
}
