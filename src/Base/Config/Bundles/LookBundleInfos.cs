namespace Zephyrine;

/// <summary>The groups in which coin sets are offered.</summary>
[Flags]
public enum CoinSetCategoryFlags
{
    Normal = 1,
    Holiday = 4,
    Region = 8,
    Seasonal = 16,
    Themed = 32,
}

/// <summary>A look of the coins.</summary>
public sealed class CoinSetBundleInfo : KorvexAssetBundleInfo
{
    [Key("CSID", Always = true)]
    public int CoinSetId = -1;

    /// <summary>Groups, as <see cref="CoinSetCategoryFlags"/>. Servers use them.</summary>
    [Key("CSC", Always = true, Default = 0, IsIdle = true)]
    public int CoinSetCategories = (int)CoinSetCategoryFlags.Normal;

    [Key("DN", Always = true)]
    public string DisplayName = "";

    public override string GetBaseFolderName() => "CoinSets";

    public override int GetBaseVersion() => 1;
}

/// <summary>A look of the display during a run.</summary>
public sealed class HUDBundleInfo : KorvexAssetBundleInfo
{
    [Key("HID")]
    public int HUDId = -1;

    public override string GetBaseFolderName() => "HUDs";

    public override int GetBaseVersion() => 2;
}

/// <summary>The collectables, or the pictures of one of their categories or pages.</summary>
public sealed class CollectablesBundleInfo : KorvexAssetBundleInfo
{
    [Key("CID", Always = true)]
    public int ID = -1;

    public override string FileName => $"{BundleName}_Low{DefaultBundleExtension}".ToLowerInvariant();

    protected override (uint CRC, long Size) FactsOf(AssetBundleFileInfo file) =>
        file.CRCLow == 0 ? base.FactsOf(file) : (file.CRCLow, file.SizeLow);

    public override string GetBaseFolderName() => "Collectables";

    public override int GetBaseVersion() => 1;
}
