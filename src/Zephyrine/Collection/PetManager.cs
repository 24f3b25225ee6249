namespace Zephyrine;

/// <summary>Knows all pets.</summary>
public static class PetManager
{
    static readonly PerGame<List<PetBundleInfo>> _all = new(() => []);

    public static List<PetBundleInfo> Pets => _all.Value;

    public static PetBundleInfo? GetBundleInfoFromPetId(int id) => Pets.Find(p => p.PetId == id);
    /// <summary>The one that comes with a character.</summary>
    public static PetBundleInfo? GetPetDataByCharacterId(int characterId) => characterId < 0 ? null : Pets.Find(p => p.CharacterId == characterId);

    /// <summary>How many the player can choose from.</summary>
    public static int GetMaxAvailablePetCount(PlayerStats player) =>
        Pets.Count(p => p.CharacterId >= 0 ? player.IsCharacterPurchased(p.CharacterId) : player.IsPetAvailable(p.PetId));
}
