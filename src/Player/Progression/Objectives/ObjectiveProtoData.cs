namespace Zephyrine;

/// <summary>Something to work towards: what is counted, how much is wanted, how much is done, and what it pays.</summary>
public class ObjectiveProtoData : Record
{
    public const int InvalidId = -1,
        InvalidStatValue = -1;

    [Key("Title")]
    public string Title = "";

    [Key("IconNamePre")]
    public string IconNamePreEarned = "";

    [Key("IconName")]
    public string IconNameEarned = "";

    [Key("DescriptionPre")]
    public string DescriptionPreEarned = "";

    [Key("Description")]
    public string DescriptionEarned = "";

    [Key("Points")]
    public int PointValue;

    /// <summary>Easier ones are offered first.</summary>
    [Key("Difficulty")]
    public int Difficulty;

    [Key("T")]
    public ObjectiveType ObjType = ObjectiveType.Distance;

    [Key("TT")]
    public ObjectiveTimeType TimeType;

    [Key("FT")]
    public ObjectiveFilterType FilterType;

    [Key("SV")]
    public int StatValue = InvalidStatValue;

    [Key("EarnedSV")]
    public int EarnedStatValue;

    [Key("PID")]
    public int ID = InvalidId;

    [Key("GCID")]
    public string GameCenterID = "";

    [Key("gchashU64")]
    public ulong GCHashU64;

    [Key("GPGID")]
    public string GooglePlayGameID = "";

    [Key("Progress")]
    public bool DisplayProgression = true;

    /// <summary>-1 for any, as with zone and power.</summary>
    [Key("objectiveRegionId")]
    public int ObjectiveRegionId = InvalidId;

    [Key("ozid")]
    public int ObjectiveZoneId = InvalidId;

    [Key("opid")]
    public int ObjectivePowerId = InvalidId;

    [Key("RD", Keep = true)]
    public RewardData ObjectiveRewardData = new() { Type = RewardType.ScoreMultiplier };

    /// <summary>A character or outfit; a category where unique collectables of one are counted.</summary>
    [Key("COCCI")]
    public int CostumeOrCollectableCatId = InvalidId;

    /// <summary>All outfits of the character count.</summary>
    [Key("UAC")]
    public bool UseAsCharacter;

    /// <summary>What the player gave away for it, one after the other: none of that comes back by itself while this one is open.</summary>
    [Key("GAVE")]
    public List<int> GivenAway = [];

    /// <summary>The day on which the player chose it in place of another.</summary>
    [Key("TAKEN", Date = DateForm.LocalSeconds)]
    public DateTime TakenOn;

    /// <summary>An easier one may take its place; what the player has chosen himself stays.</summary>
    public bool IsPrioritySwappable => GivenAway.Count == 0;

    /// <summary>What the present run has added, and what it began with.</summary>
    public int InGameStatValue,
        StartRunStatValue;

    /// <summary>One without a target is complete from the start.</summary>
    public bool IsComplete => EarnedStatValue >= StatValue;

    /// <summary>The player can run where it counts, in one of the region's looks.</summary>
    public bool IsPlayable => ObjectiveRegionId == InvalidId || WorldInfo.RegionMgr.IsAnyRegionVariationAvailableToPlay(ObjectiveRegionId);

    /// <summary>It can still come closer to its end.</summary>
    public virtual bool AllowStatChange => true;

    /// <summary>A player works on copies: nobody else shares his progress.</summary>
    public ObjectiveProtoData Copy()
    {
        var copy = (ObjectiveProtoData)MemberwiseClone();
        copy.ObjectiveRewardData = ObjectiveRewardData.Copy();
        (copy.InGameStatValue, copy.StartRunStatValue) = (0, 0);
        return copy;
    }

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        if (DictionaryHelper.ReadInt(dict, "costumeId", InvalidId) is >= 0 and var costume)
            CostumeOrCollectableCatId = costume;
        if (!dict.ContainsKey("RD"))
            ObjectiveRewardData = new()
            {
                Type = DictionaryHelper.ReadEnum(dict, "RT", RewardType.ScoreMultiplier),
                Value = DictionaryHelper.ReadInt(dict, "RV", 1),
            };
        if (ObjType is >= ObjectiveType.CollectablesUniqueCategory_0 and <= ObjectiveType.CollectablesUniqueCategory_13)
        {
            CostumeOrCollectableCatId = int.Parse(ObjType.ToString().Split('_')[1]);
            ObjType = ObjectiveType.CollectablesUniqueCat;
        }
        if (GoalKinds.FindFault(this) is { } fault)
            Warn(fault);
        return true;
    }
}
