/*
 * Answers for pets what WornSelectionWidget asks: which there are, how each is described or won,
 * and how the figure gets one. Resolve is not overridden, so none stays -1 up to TryOn and the
 * caller.
 */
namespace Zephyrine;

/// <summary>Chooses the pet that runs along.</summary>
public sealed class UIPetSelectionWidget() : WornSelectionWidget("宠物", RewardType.Pet)
{
    /// <summary>
    /// The player's own come first; Union drops those that the bundles name again.
    /// </summary>
    protected override IEnumerable<int> Choices =>
        Player.CharacterPets.Select(p => p.PetId).Union(PetManager.SharedInstance.BundleInfos.Select(p => p.PetId));
    protected override int Worn => Player.GetActiveCharacter()?.GetCurrentPetId(CharacterAttachmentLocation.Root) ?? None;

    protected override Item? Tell(int id) =>
        id == None ? new("没有宠物可装备", "点击下方的宠物来装备宠物", "", false)
        : PetManager.GetCharacterPetData(id) is { } pet
            ? new(
                pet.DisplayName,
                pet.PowerDescription,
                pet.BuildPortraitURL(),
                Player.IsNewPet(id),
                Player.IsPetAvailable(id) ? null : WayToPet(pet)
            )
        : null;

    /// <summary>
    /// A pet that belongs to a known character is said to come with it; otherwise the general ways
    /// are tried.
    /// </summary>
    string WayToPet(CharacterPetData pet) =>
        CharacterManager.GetCharacterDataByCharacterId(pet.CharacterId) is { } owner ? $"和{owner.DisplayName}一起来" : WayTo(pet.PetId);

    protected override int NextOwned(int id) => PetManager.GetNextAvailablePetId(Player, id);

    protected override void ClearNew(int id) => Player.ClearNewPet(id);

    protected override void TryOn(Mannequin figure, int id) => figure.Wear(pet: id);
}
