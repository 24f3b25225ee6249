namespace Zephyrine;

/// <summary>The outfits of each character, itself among them, and the one that it wears in menus.</summary>
public sealed class Costumes
{
    readonly CharacterManager _characters;
    readonly Dictionary<int, List<int>> _outfits = [];
    readonly Dictionary<int, int> _current = [];

    internal Costumes(CharacterManager characters) => _characters = characters;

    /// <summary>Finds the outfits that the player can have. Each character wears the outfit that runs, else its own look.</summary>
    internal void Rebuild(int activeId)
    {
        _outfits.Clear();
        foreach (
            var outfits in _characters
                .BundleInfos.Where(i => i.ParentID != CharacterData.NO_PARENT_ID && _characters.IsOwnedOrOffered(i.CharacterID))
                .GroupBy(i => i.ParentID, i => i.CharacterID)
        )
            if (Sorted(outfits.Key, [outfits.Key, .. outfits]) is { Count: > 1 } list)
                _outfits[outfits.Key] = list;
        foreach (var (character, outfits) in _outfits)
            _current[character] = outfits.Contains(activeId) ? activeId : character;
    }

    /// <summary>A character may list the outfits that are shown, in their order.</summary>
    List<int> Sorted(int character, List<int> outfits) =>
        _characters.GetBundleInfo(character)?.CostumeOrder is { } order ? [.. order.Where(outfits.Contains).Distinct()] : outfits;

    public IReadOnlyList<int> GetCharacterCostumeIDs(int characterId) => _outfits.GetValueOrDefault(characterId) ?? [];

    public bool IsValidCostumeID(int characterId, int outfitId) =>
        _outfits.TryGetValue(characterId, out var outfits) && outfits.Contains(outfitId);

    /// <summary>The character to which an outfit belongs; for a character, itself.</summary>
    public int GetCostumeRootID(int id) =>
        _characters.GetBundleInfo(id) is { ParentID: not CharacterData.NO_PARENT_ID and var parent } ? parent : id;

    public int GetCurrentCharacterCostume(int characterId) => _current.GetValueOrDefault(characterId, characterId);

    public bool SetCurrentCharacterCostume(int characterId, int outfitId)
    {
        if (!IsValidCostumeID(characterId, outfitId))
            return false;
        _current[characterId] = outfitId;
        return true;
    }
}
