namespace Zephyrine;

/// <summary>Knows all characters and the one that runs.</summary>
public static class CharacterManager
{
    /// <summary>The one that everybody begins with.</summary>
    public const int DefaultCharacterID = 0;

    static readonly PerGame<CharacterData> _rook = new(() => new() { DisplayName = "Rook", GameDataPrefab = Resources.Load<SceneObject>("Models/Rook") });

    public static CharacterData ActiveCharacterData => _rook.Value;
    /// <summary>The power of the character's meter.</summary>
    public static int ActivePowerId =>
        GameProfile.GetActiveUserData().GetActiveCharacter() is { CurrPowerId: >= 0 and var power } ? power : PowerStore.GetDefaultPowerID();
}
