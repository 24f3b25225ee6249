/*
 * Names character numbers as constants and links products to characters through the rows of
 * ConfigCharacterDataBundleInfo. Questions about a product go through Find; the way back, from
 * number to product, asks the table by key. The constants play no part in these lookups, so a new
 * name here does not make a product known: that takes a row in the table. A lookup without a row
 * gives false, InvalidID or an empty text.
 */
namespace Zephyrine;

/// <summary>The publisher's numbers of characters, and what his table says of their products.</summary>
public static class CharacterIDDefine
{
    /// <summary>
    /// The numbers have gaps, and kMax_ID lies above the highest one named, 95, so not every number
    /// below it has a name here.
    /// </summary>
    public const int kHACK_ROOK_CHARACTER_ID = 0,
        kHACK_VALE_CHARACTER_ID = 1,
        kHACK_CASK_CHARACTER_ID = 2,
        kHACK_SPRINTER_CHARACTER_ID = 4,
        kHACK_STARLET_CHARACTER_ID = 9,
        kHACK_SIFU_CHARACTER_ID = 10,
        kHACK_INGENUE_CHARACTER_ID = 13,
        kHACK_MADAM_CHARACTER_ID = 19,
        kHACK_KUNGFUSTAR1_CHARACTER_ID = 20,
        kHACK_KUNGFUSTAR2_CHARACTER_ID = 21,
        kHACK_KEN_CHARACTER_ID = 22,
        kHACK_STUNTMAN_CHARACTER_ID = 24,
        kHACK_GUESTONE_CHARACTER_ID = 25,
        kHACK_GUESTTWO_CHARACTER_ID = 26,
        kHACK_DUELIST_CHARACTER_ID = 27,
        kHACK_SPRINTER_2015_CHARACTER_ID = 30,
        kHACK_CASTALPHA_CHARACTER_ID = 33,
        kHACK_CASTZETA_CHARACTER_ID = 34,
        kHACK_CASTGAMMA_CHARACTER_ID = 35,
        kHACK_CASTDELTA_CHARACTER_ID = 36,
        kHACK_CASTBETA_CHARACTER_ID = 37,
        kHACK_CASTETA_CHARACTER_ID = 38,
        kHACK_CASTEPSILON_CHARACTER_ID = 39,
        kHACK_CASTALPHA_XUANZHANG_CHARACTER_ID = 41,
        kHACK_CASTZETA_XUANZHANG_CHARACTER_ID = 42,
        kHACK_CASTGAMMA_XUANZHANG_CHARACTER_ID = 43,
        kHACK_CASTDELTA_XUANZHANG_CHARACTER_ID = 44,
        kHACK_CASTBETA_XUANZHANG_CHARACTER_ID = 45,
        kHACK_CASTETA_XUANZHANG_CHARACTER_ID = 46,
        kHACK_CASTEPSILON_XUANZHANG_CHARACTER_ID = 47,
        kHACK_STARLET_SKIN_3_CHARACTER_ID = 50,
        kHACK_STARLET_SKIN_4_CHARACTER_ID = 51,
        kHACK_ZOMBIE_CHARACTER_ID = 65,
        kHACK_SKELETON_CHARACTER_ID = 66,
        kHACK_WEREWOLF_CHARACTER_ID = 67,
        kHACK_PHARAOHQUEEN_CHARACTER_ID = 69,
        kHACK_HIGHPRIEST_CHARACTER_ID = 70,
        kHACK_MAMMON_CHARACTER_ID = 72,
        PoetHero_CHARACTER_ID = 83,
        PoetHero_SKIN_CHARACTER_ID = 84,
        SPEARMAN_CHARACTER_ID = 85,
        ARCHERPRINCESS_CHARACTER_ID = 90,
        kHACK_FilmHero_CHARACTER_ID = 95,
        kMax_ID = 110;

    /// <summary>
    /// Compares the whole text, capitals included, and takes the first matching row.
    /// GetParentCharacterIDByProduct builds on it: a row with CharacterID 50 and ParentID 9 gives
    /// 9, and one whose ParentID is InvalidID gives 50.
    /// </summary>
    static ConfigCharacterDataBundleInfo? Find(string product) => ConfigCharacterDataBundleInfo.Datas.Find(row => row.ProductID == product);

    public static bool containsCharacterProduct(string product) => Find(product) is not null;

    /// <summary>The character to which an outfit belongs, or that the product sells; -1 for other products.</summary>
    public static int GetParentCharacterIDByProduct(string product) =>
        Find(product) switch
        {
            null => CharacterData.InvalidID,
            { ParentID: CharacterData.InvalidID, CharacterID: var own } => own,
            { ParentID: var parent } => parent,
        };

    /// <summary>
    /// An outfit gives its own product here, not that of its parent.
    /// </summary>
    public static string getProductByCharacterID(int characterID) => ConfigCharacterDataBundleInfo.GetByKey(characterID)?.ProductID ?? "";
}
