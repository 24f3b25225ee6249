namespace Zephyrine;

/// <summary>Knows all pets. Some belong to a character, the others can be won.</summary>
public sealed class PetManager : WornCatalogue<CharacterPetData, PetBundleInfo>
{
    static readonly PerGame<PetManager> _shared = new(static () => new());

    PetManager()
        : base(ContentUpdater.BundleType.Pet) { }

    public static PetManager SharedInstance => _shared.Value;

    protected internal override int IdOf(PetBundleInfo info) => info.PetId;

    protected override IEnumerable<int> GetWornIds(PlayableCharacter character) => character.CurrPets.Values;

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file) =>
        file.AddPromoLineHandler<CharacterPetBundleConfigData>(line => SharedInstance.AddOrReplaceBundleInfo(line.BundleInfo));

    public static CharacterPetData? GetCharacterPetData(int id) => SharedInstance.GetItem(id);

    public static PetBundleInfo? GetBundleInfoFromPetId(int id) => SharedInstance.GetBundleInfo(id);

    /// <summary>The pet that belongs to a character.</summary>
    public static CharacterPetData? GetPetDataByCharacterId(int characterId) =>
        SharedInstance.Items.FirstOrDefault(p => p.CharacterId == characterId);

    /// <summary>Pets that any character can have; "none" comes first.</summary>
    public List<CharacterPetData> GetAllDetachedPets() => [.. Items.Where(p => p.CharacterId < 0)];

    /// <summary>Pets that the player can choose from: those of his characters, then the others that he has.</summary>
    public static List<int> GetAvailablePets(PlayerStats player) =>
        [
            .. player.Characters.Select(c => GetPetDataByCharacterId(c.CharacterId)?.PetId ?? None).Where(id => id != None),
            .. SharedInstance.GetAllDetachedPets().Select(p => p.PetId).Where(id => id != None && player.IsPetAvailable(id)),
        ];

    /// <summary>The next pet that the player can choose; after the last comes "none", -1, and then the first.</summary>
    public static int GetNextAvailablePetId(PlayerStats player, int id)
    {
        List<int> pets = [None, .. GetAvailablePets(player)];
        int at = pets.IndexOf(id);
        return at < 0 ? None : pets[(at + 1) % pets.Count];
    }

    // What is in memory

    public void SyncActivePets() => SyncActive();

    public void LoadPetById(int id, bool inPriority, bool inUnloadOld) => LoadOne(id, inPriority, inUnloadOld);
}
