/*
 * Holds one complete set of quality values, either a ready-made level or the player's own mixture.
 * ZPQualitySettingsManager copies a set, makes it the current one and translates its values into
 * drawing options. The keyed fields travel through a dictionary to JSON text and back, which is
 * how the player's own values outlast a start. The same text serves to compare two sets.
 */
namespace Zephyrine;

/// <summary>How much work a frame may be. Players' saves contain these numbers.</summary>
public sealed class ZPQualitySettings : Record
{
    public const string LogChannel = "ZPQualitySettings";

    /// <summary>
    /// The number is also how often the shadow map is halved, so the order matters: QuarterQuality
    /// is 2.
    /// </summary>
    public enum TextureQuality
    {
        FullQuality,
        HalfQuality,
        QuarterQuality,
        EighthQuality,
    }

    public enum Shadow
    {
        None,
        Blob,
        Projected,
    }

    public enum Lighting
    {
        Unlit,
        Diffuse,
    }

    public enum TrackPieceQuality
    {
        None,
        Low,
        Medium,
        High,
    }

    public enum PickupBlobShadow
    {
        Off,
        On,
    }

    public enum Anisotropic
    {
        Disable,
        Enable,
        ForceEnable,
    }

    public enum TextureFilter
    {
        Point,
        Bilinear,
        Trilinear,
    }

    /// <summary>
    /// No member is 0, so a field of this type needs an initial value.
    /// </summary>
    public enum SkinWeights
    {
        OneBone = 1,
        TwoBones = 2,
        FourBones = 4,
    }

    [Key("QSName", Always = true)]
    public string QualitySettingName = "";

    /// <summary>
    /// Own values that were saved are used again only if this equals the level in the player's
    /// profile.
    /// </summary>
    [Key("QSLevel", Always = true)]
    public int QualitySettingLevel;

    [Key("Aniso", Always = true)]
    public Anisotropic AnisotropicSetting;

    [Key("MasterTexQual", Always = true)]
    public TextureQuality MasterTextureQuality = TextureQuality.HalfQuality;

    /// <summary>
    /// Decides the edge of shadows: Point gives hard ones and Trilinear soft ones, while Bilinear
    /// gives smooth ones unless anisotropy is on.
    /// </summary>
    [Key("TexFilter", Always = true)]
    public TextureFilter TextureFilterMode = TextureFilter.Bilinear;

    /// <summary>
    /// SetDrawing asks only whether this is above 0; if so, the drawing quality is at least Medium.
    /// </summary>
    [Key("PLC", Always = true)]
    public int PixelLightCount;

    [Key("BoneBW", Always = true)]
    public SkinWeights BoneBlendWeights = SkinWeights.OneBone;

    /// <summary>
    /// SetDrawing raises anything below 0.1 to 0.1.
    /// </summary>
    [Key("LodBias", Always = true)]
    public float LodBias = 0.3f;

    [Key("RACS", Always = true)]
    public Shadow RunnerAndChaserShadow;

    [Key("RACL", Always = true)]
    public Lighting RunnerAndChaserLighting;

    [Key("STL", Always = true)]
    public Lighting SkinnedTrackLighting;

    /// <summary>The decorations of the track that are shown.</summary>
    [Key("TPQO", Always = true)]
    public TrackPieceQuality TrackPieceQualityObjects;

    /// <summary>Share of the collected coins that are seen flying to the counter.</summary>
    [Key("CTMP", Always = true)]
    public float CoinsToMeterPct = 0.5f;

    [Key("BIS", Always = true)]
    public PickupBlobShadow BonusItemShadows;

    public string ToJSONString() => Json.Write(ToDict());

    /// <summary>False for a text that contains no settings.</summary>
    public bool FromJSONString(string text)
    {
        if (Json.Read(text) is Dict values)
            return FromDict(values);
        KorvexLog.Warn(LogChannel, "ZPQualitySettings failed to Parse JSONString. JSONString=({0})", text);
        return false;
    }

    /// <summary>
    /// A shallow copy is enough for the fields declared here, which are plain values and one
    /// immutable string.
    /// </summary>
    public ZPQualitySettings Copy() => (ZPQualitySettings)MemberwiseClone();

    /// <summary>Whether both settings draw the same, whatever their levels are called.</summary>
    public bool QualitySpecificSettingsEqual(ZPQualitySettings? other)
    {
        if (other is null)
            return false;
        // Name and level are evened out on a copy, so that the caller's object stays as it is and
        // only the remaining values decide.
        var same = other.Copy();
        (same.QualitySettingName, same.QualitySettingLevel) = (QualitySettingName, QualitySettingLevel);
        return same.ToJSONString() == ToJSONString();
    }
}
