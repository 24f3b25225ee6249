namespace Zephyrine;

/// <summary>A goal: what is counted, the target, the progress, and the reward.</summary>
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

    /// <summary>Easier goals are offered first.</summary>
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

    /// <summary>What days in a row had reached when they ended.</summary>
    [Key("EndedSV")]
    public int EndedStatValue;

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

    /// <summary>The region in which it counts; -1 for any. Zone and power work in the same way.</summary>
    [Key("objectiveRegionId")]
    public int ObjectiveRegionId = InvalidId;

    [Key("ozid")]
    public int ObjectiveZoneId = InvalidId;

    [Key("opid")]
    public int ObjectivePowerId = InvalidId;

    [Key("RD", Keep = true)]
    public RewardData ObjectiveRewardData = new() { Type = RewardType.ScoreMultiplier };

    /// <summary>A character or an outfit; for unique collectables, their category.</summary>
    [Key("COCCI")]
    public int CostumeOrCollectableCatId = InvalidId;

    /// <summary>Whether all outfits of the character count.</summary>
    [Key("UAC")]
    public bool UseAsCharacter;

    /// <summary>
    /// Objectives that the player has exchanged for this one, one after the other. They do not come back by themselves while this one is
    /// open.
    /// </summary>
    [Key("GAVE")]
    public List<int> GivenAway = [];

    /// <summary>The day on which the player chose this objective in exchange for another.</summary>
    [Key("TAKEN", Date = DateForm.LocalSeconds)]
    public DateTime TakenOn;

    /// <summary>Where the pages that show only a few goals have this one, also after a restart; -1 while it waits for a place.</summary>
    [Key("PLACE")]
    public int Place = InvalidId;

    /// <summary>Whether an easier objective may replace it; one that the player has chosen himself stays.</summary>
    public bool IsPrioritySwappable => GivenAway.Count == 0;

    /// <summary>The value with the present run, and the one at its start.</summary>
    public int InGameStatValue,
        StartRunStatValue;

    /// <summary>A goal without a target is complete from the start.</summary>
    public bool IsComplete => EarnedStatValue >= StatValue;

    /// <summary>Whether the player can run in its region, in any variation.</summary>
    public bool IsPlayable => ObjectiveRegionId == InvalidId || WorldInfo.RegionMgr.IsAnyRegionVariationAvailableToPlay(ObjectiveRegionId);

    /// <summary>Whether the goal can still progress.</summary>
    public virtual bool AllowStatChange => true;

    /// <summary>The player's own copy, so that the shared definition does not change with his progress.</summary>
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
