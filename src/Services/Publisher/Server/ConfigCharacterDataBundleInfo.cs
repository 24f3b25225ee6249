namespace Zephyrine;

/// <summary>A character in the publisher's table. This game uses only its products.</summary>
public sealed class ConfigCharacterDataBundleInfo : Record
{
    public enum QualityEnum
    {
        SS,
        S,
        A,
        B,
        C,
        None,
    }

    public const string Table = nameof(ConfigCharacterDataBundleInfo);

    [Key("CharacterID", Required = true)]
    public int CharacterID;

    [Key("ProductID", Required = true)]
    public string ProductID = "";

    /// <summary>The character to which an outfit belongs.</summary>
    [Key("ParentID")]
    public int ParentID = CharacterData.InvalidID;

    [Key("EditorResourceFolderName")]
    public string? EditorResourceFolderName;

    [Key("BundleType")]
    public string? BundleType;

    [Key("SourceCharacterDataName")]
    public string? SourceCharacterDataName;

    [Key("BundleName")]
    public string? BundleName;

    [Key("DisplayName")]
    public string? DisplayName;

    [Key("PurchaseCostType")]
    public string? PurchaseCostType;

    [Key("Price")]
    public int Price;

    [Key("CharacterVersion")]
    public int CharacterVersion;

    [Key("DisplayDescription")]
    public string? DisplayDescription;

    [Key("PackageParentID")]
    public int PackageParentID;

    [Key("PortraitURL")]
    public string? PortraitURL;

    [Key("CharacterCamp")]
    public string? CharacterCamp;

    [Key("CompensateGems")]
    public int CompensateGems;

    /// <summary>5 is the best.</summary>
    [Key("Quality")]
    public int Quality;

    [Key("Level")]
    public int Level;

    /// <summary>True, or the text that says so.</summary>
    [Key("Hot")]
    public object? Hot;

    [Key("Effects")]
    public string? Effects;

    public static List<ConfigCharacterDataBundleInfo> Datas => ConfigManager.Datas<ConfigCharacterDataBundleInfo>(Table, []);

    /// <summary>The first character that a product brings, or <see cref="CharacterData.InvalidID"/>.</summary>
    public static int getCharacterIDByProduct(string product) =>
        Datas.Find(row => row.ProductID == product)?.CharacterID ?? CharacterData.InvalidID;
}
