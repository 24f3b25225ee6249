namespace Zephyrine;

/// <summary>A character, in a bundle of its own.</summary>
[Line("CharData", 34, 1220)]
public sealed class CharacterBundleConfigData : BundleConfigData<CharacterDataBundleInfo>;

/// <summary>A hat, in a bundle of its own.</summary>
[Line("AttachmentData", 49, 1207)]
public sealed class CharacterAttachmentBundleConfigData : BundleConfigData<AttachmentBundleInfo>;

/// <summary>A pet, in a bundle of its own.</summary>
[Line("PetData", 50, 1291)]
public sealed class CharacterPetBundleConfigData : BundleConfigData<PetBundleInfo>;

/// <summary>The order in which characters are shown.</summary>
[Line("CharacterDisplayOrder", 6, 1217)]
public sealed class CharacterDisplayOrderConfigData : ConfigData
{
    [Key("DO")]
    public List<int> DisplayOrder = [];

    internal override bool IsInForce => DisplayOrder.Count > 0;
}

/// <summary>The characters that the store offered before each had a line of its own.</summary>
[Line("CharacterStoreList", 9, 1218)]
public sealed class CharacterStoreListConfigData : ConfigData
{
    [Key("SL", IsIdle = true)]
    public List<int> StoreList = [];
}

/// <summary>How many characters the menus keep loaded at a time.</summary>
[Line("DynamicCharactersSetup", 31, 1219)]
public sealed class DynamicCharactersConfigData : ConfigData
{
    [Key("MC", Always = true)]
    public int NumberOfLoadedCharactersInMenus = 10;
}

/// <summary>The characters that scrolls buy.</summary>
[Line("DCMCharacters", 99, 1217)]
public sealed class DCCharacterConfigData : ConfigData
{
    [Key("DCCLK", Always = true, Warning = "ZPCrossPromo does NOT contain the Scrollitems list!!!!")]
    public List<DCCharacterScrollCostConfigData> charScrollCostList = [];

    internal override bool IsInForce => charScrollCostList.Count > 0;
}

/// <summary>One character's price in scrolls.</summary>
public sealed class DCCharacterScrollCostConfigData : Record
{
    [Key("CIK")]
    public int charId;

    [Key("CSCK")]
    public double Cost;
}

/// <summary>The order in which characters are offered as reward of the daily totems.</summary>
[Line("CharacterRewardPriorityOrder", 88, 1217)]
public sealed class DCCharacterRewardOrderConfigData : ConfigData
{
    [Key("DCCREK")]
    public bool isEnabled;

    [Key("PDO")]
    public List<int> CharacterPriorityOrder = [];
}
