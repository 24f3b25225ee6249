namespace Zephyrine;

/// <summary>
/// A remote image. Its bundle bears the name of the picture without folder and ending, and so does the texture inside.
/// </summary>
public sealed class WebTextureBundleInfo : KorvexAssetBundleInfo
{
    /// <summary>The name by which screens ask for it.</summary>
    [Key("TN")]
    public string TextureName = "";

    [Key("TW")]
    public int TextureWidth = 128;

    [Key("TH")]
    public int TextureHeight = 128;

    public override string GetBaseFolderName() => "WebTextures";

    public override int GetBaseVersion() => 0;
}
