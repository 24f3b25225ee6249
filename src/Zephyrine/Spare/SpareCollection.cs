namespace Zephyrine;

/// <summary>What characters and their things can tell beyond what the game asks.</summary>
public static class SpareCollection
{
    extension(CharacterData character)
    {
        /// <summary>The character itself, whatever it wears.</summary>
        public int BaseID => character.IsOutfit ? character.ParentID : character.CharacterId;
    }

    extension(CharacterManager)
    {
        public static CharacterData? GetCharacterDataByProductId(string product) => CharacterManager.GetCharacterDataList().FirstOrDefault(c => c.ProductId == product);
    }

    extension(Costumes costumes)
    {
        /// <summary>How many outfits of a character the player could take now.</summary>
        public int GetNumUnpurchasedCharacterCostumes(CharacterData character, PlayerStats player) => character.IsOutfit ? 0
            : costumes.GetCharacterCostumeIDs(character.CharacterId).Select(CharacterManager.GetCharacterDataByCharacterId)
                .Count(c => c is { IsOutfit: true } && !player.IsCharacterPurchased(c.CharacterId) && (c.IsLimited || player.CanAffordCharacter(c)));
    }

    extension<TInfo>(StoreItemData<TInfo> item) where TInfo : KorvexAssetBundleInfo, new()
    {
        public bool IsDownloadable => item.BundleInfo.BundleLocation == AssetBundleLocation.Downloadable;
    }
}
