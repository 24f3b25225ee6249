namespace Zephyrine;

/// <summary>A character or one of its outfits, with all that the menus tell before the bundle is loaded.</summary>
public sealed class CharacterDataBundleInfo : KorvexAssetBundleInfo
{
    [Key("CID")]
    public int CharacterID = -1;

    /// <summary>The character that an outfit belongs to; -1 for the character itself.</summary>
    [Key("PID")]
    public int ParentID = -1;

    [Key("UE")]
    public bool UnlockEnabled = true;

    [Key("PCT")]
    public CostType PurchaseCostType = CostType.None;

    [Key("PRC")]
    public int Price;

    [Key("SPRC")]
    public int ScrollPrice;

    /// <summary>The bundle's own folder. Each character needs one, or older versions of others are deleted with its own.</summary>
    [Key("ERFN")]
    public string EditorResourceFolderName = "";

    /// <summary>Fetched as soon as a menu comes near it; otherwise only when the player looks at it.</summary>
    [Key("AD")]
    public bool AutoDownload = true;

    /// <summary>Only passes through, for servers that use it.</summary>
    [Key("SCDN", IsIdle = true)]
    public string SourceCharacterDataName = "";

    [Key("PrID")]
    public string ProductID = "";

    [Key("DN")]
    public string DisplayName = "";

    [Key("DD")]
    public string? DisplayDescription;

    [Key("CN")]
    public string CostumeName = "";

    [Key("PURL")]
    public string? PortraitURL;

    /// <summary>The outfits that are shown, and their order; an empty one shows none, a missing one all.</summary>
    [Key("COO")]
    public List<int>? CostumeOrder;

    public bool IsAvailable => UnlockEnabled;

    public override string GetBaseFolderName() => "Characters";

    public override int GetBaseVersion() => 0;

    public override string GetPartialPath()
    {
        string folder = EditorResourceFolderName == "" ? GetBasePartialPath() : $"{GetBasePartialPath()}/{EditorResourceFolderName}";
        return BundleVersion < 0 ? folder : $"{folder}/{BundleVersion}";
    }
}
