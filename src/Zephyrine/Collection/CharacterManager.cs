namespace Zephyrine;

/// <summary>Knows all characters and the one that runs.</summary>
public static class CharacterManager
{
    /// <summary>The one that everybody begins with.</summary>
    public const int DefaultCharacterID = 0;

    sealed class Catalogue
    {
        public readonly List<CharacterData> All = [new() { DisplayName = "Rook", GameDataPrefab = Resources.Load<SceneObject>("Models/Rook") }];
        public readonly HashSet<int> New = [];
    }

    static readonly PerGame<Catalogue> _catalogue = new(() => new());

    public static List<CharacterData> GetCharacterDataList() => _catalogue.Value.All;
    public static CharacterData? GetCharacterDataByCharacterId(int id) => GetCharacterDataList().Find(c => c.CharacterId == id);

    /// <summary>A character that is not known here runs as the first one.</summary>
    public static CharacterData ActiveCharacterData =>
        GetCharacterDataByCharacterId(GameProfile.GetActiveUserData().GetActiveCharacter()?.CharacterId ?? DefaultCharacterID) ?? GetCharacterDataList()[0];

    /// <summary>The power of the character's meter.</summary>
    public static int ActivePowerId =>
        GameProfile.GetActiveUserData().GetActiveCharacter() is { CurrPowerId: >= 0 and var power } ? power : PowerStore.GetDefaultPowerID();

    // Bought, and not looked at yet

    public static void SetNewPurchase(int id) => _catalogue.Value.New.Add(id);
    public static void ClearNewPurchase(int id) => _catalogue.Value.New.Remove(id);
    public static bool IsNewPurchase(int id) => _catalogue.Value.New.Contains(id);
}
