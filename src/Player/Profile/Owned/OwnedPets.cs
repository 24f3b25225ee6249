namespace Zephyrine;

/// <summary>The pets that the player owns. Some come with a character.</summary>
public static class OwnedPets
{
    public static void UnlockPet(this PlayerStats player, int petId)
    {
        if (player.IsPetAvailable(petId))
            return;
        if (PetManager.GetBundleInfoFromPetId(petId) is null)
            KorvexLog.Warn(PlayerStats.LogChannel, "Cannot unlock pet with ID {0}.  There is no PetBundleConfigData", petId);
        else
            player.CharacterPets.Add(new() { PetId = petId });
    }

    /// <summary>Adds pets that now come with the player's characters, but did not when he got them.</summary>
    public static void FetchUnlockedPets(this PlayerStats player)
    {
        foreach (var character in player.Characters)
            if (PetManager.GetPetDataByCharacterId(character.CharacterId) is { } pet && !player.IsPetAvailable(pet.PetId))
                player.CharacterPets.Add(new() { PetId = pet.PetId, NewPet = false });
    }

    public static bool IsPetAvailable(this PlayerStats player, int petId) => player.Find(petId) is not null;

    /// <summary>The number of pets that the player has not looked at yet.</summary>
    public static int CountNewPets(this PlayerStats player) =>
        player.CharacterPets.Count(p => p.NewPet && PetManager.GetBundleInfoFromPetId(p.PetId) is not null);

    public static bool IsNewPet(this PlayerStats player, int petId) => player.Find(petId) is { NewPet: true };

    public static void ClearNewPet(this PlayerStats player, int petId)
    {
        if (player.Find(petId) is { } owned)
            owned.NewPet = false;
    }

    static AvailableCharacterPet? Find(this PlayerStats player, int id) => player.CharacterPets.Find(p => p.PetId == id);
}
