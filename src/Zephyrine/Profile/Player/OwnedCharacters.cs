namespace Zephyrine;

/// <summary>The characters that the player owns, and the one that runs for him.</summary>
public static class OwnedCharacters
{
    /// <summary>What everybody begins with.</summary>
    public static void InitializeCharacterList(this PlayerStats player) =>
        player.Characters = [new() { CharacterId = CharacterManager.DefaultCharacterID, CurrPowerId = PowerStore.GetDefaultPowerID() }];

    public static PlayableCharacter? GetPlayableCharacter(this PlayerStats player, int characterId) => player.Characters.Find(c => c.CharacterId == characterId);
    public static bool IsCharacterPurchased(this PlayerStats player, int characterId) => player.GetPlayableCharacter(characterId) is not null;

    /// <summary>The first owned one stands in for a character that the player does not own.</summary>
    public static PlayableCharacter? GetActiveCharacter(this PlayerStats player) =>
        player.GetPlayableCharacter(player.activePlayerCharacter) ?? player.Characters.FirstOrDefault();
}
