namespace Zephyrine;

/// <summary>A character as the publisher sells it. Of his table only the names of products matter here.</summary>
public sealed class ConfigCharacterDataBundleInfo : Record
{
    public const string Table = nameof(ConfigCharacterDataBundleInfo);

    [Key("CharacterID", Required = true)]
    public int CharacterID;

    [Key("ProductID", Required = true)]
    public string ProductID = "";

    /// <summary>The first character that a product brings, or <see cref="CharacterData.InvalidID"/>.</summary>
    public static int getCharacterIDByProduct(string product) =>
        ConfigManager.Datas<ConfigCharacterDataBundleInfo>(Table, []).Find(row => row.ProductID == product)?.CharacterID
        ?? CharacterData.InvalidID;
}
