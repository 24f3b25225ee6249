namespace Zephyrine;

/// <summary>The collections of pictures that all menus share. Here they are one.</summary>
public enum MasterAtlasType
{
    MasterAtlas_First,
    MasterAtlas_Second,
    MasterAtlas_Third,
}

/// <summary>A lasting improvement that the player can buy, one level of an ability.</summary>
public sealed class ArtifactProtoData : Record
{
    public const int None = -1;

    [Key("IconName")]
    public string? iconName;

    [Key("Atlas", IsIdle = true)]
    public MasterAtlasType iconAtlasType = MasterAtlasType.MasterAtlas_Second;

    [Key("Title")]
    public string title = "Empty";

    [Key("Description")]
    public string description = "none";

    [Key("BuffDescription")]
    public string buffDescription = "Empty";

    /// <summary>Below 0 when the artifact is not for sale.</summary>
    [Key("Cost")]
    public int cost = 10000;

    [Key("StatType")]
    public StatType statType = StatType.Total;

    [Key("StatValueType")]
    public StatValueType statValueType;

    [Key("StatValue")]
    public double statValue;

    [Key("CostType")]
    public CostType costType;

    [Key("PID")]
    public int id;

    /// <summary>The rank at which the artifact is shown to the player.</summary>
    [Key("rank")]
    public int requiredRank;

    [Key("Prog")]
    public int progressionID = None;

    [Key("NextProg")]
    public int nextArtifactIDInProgression = None;

    [Key("boundCharacterId")]
    public int boundCharacterId = None;
}
