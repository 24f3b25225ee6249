namespace Zephyrine;

/// <summary>Whether a bundle ships with the game or comes from the server.</summary>
public enum AssetBundleLocation
{
    Shipped,
    Downloadable,
}

/// <summary>A content bundle: its name, its version and where its file lies. Each kind of content has a folder of its own.</summary>
public abstract class KorvexAssetBundleInfo : Record
{
    public const string DefaultBundleExtension = ".kelda3d";

    /// <summary>The one platform whose files this game uses, in folders and records.</summary>
    public const string FileInfoPlatformKey = "Android";

    [Key("BN", Default = "Missing Bundle", Omit = "")]
    public string BundleName = "";

    [Key("BT")]
    public AssetBundleLocation BundleLocation = AssetBundleLocation.Downloadable;

    [Key("BV")]
    public int BundleVersion;

    /// <summary>The version of the region that a zone belongs to.</summary>
    [Key("PV")]
    public int ParentVersion = -1;

    [Key("FileInfo")]
    public Dictionary<string, AssetBundleFileInfo> FileInfos = [];

    public override Dict ToDict()
    {
        KorvexAssert.Resource(BundleName.Length > 0, "Bundle Name is a required value", KorvexAssert.Type.Always);
        return base.ToDict();
    }

    public long BundleSize => Known?.Size ?? 0;

    /// <summary>0 when nobody noted it.</summary>
    public uint CRC => Known?.CRC ?? 0;

    /// <summary>The name under which features ask for the bundle.</summary>
    public virtual string FileName => BundleName + DefaultBundleExtension;

    public abstract string GetBaseFolderName();

    /// <summary>Raised when the files of this kind change their form: all older ones are dropped.</summary>
    public abstract int GetBaseVersion();

    public string GetBasePartialPath() => $"{GetBaseFolderName()}/{GetBaseVersion()}";

    /// <summary>The folder of the bundle below any of the places that hold bundles.</summary>
    public virtual string GetPartialPath() => $"{GetBasePartialPath()}/{BundleName}/{BundleVersion}";

    (uint CRC, long Size)? Known => FileInfos.GetValueOrDefault(FileInfoPlatformKey) is { } file ? FactsOf(file) : null;

    /// <summary>The facts of the one file that this game fetches.</summary>
    protected virtual (uint CRC, long Size) FactsOf(AssetBundleFileInfo file) => (file.CRC, file.Size);
}

/// <summary>What is known of a bundle's file before it is there.</summary>
public sealed class AssetBundleFileInfo : Record
{
    [Key("CRC")]
    public uint CRC;

    /// <summary>Bytes.</summary>
    [Key("Size")]
    public long Size;

    /// <summary>The same of a file with smaller pictures, where there is one.</summary>
    [Key("CRCLow")]
    public uint CRCLow;

    [Key("SizeLow")]
    public long SizeLow;
}
