namespace Zephyrine;

/// <summary>The rewards for daily challenges, day by day.</summary>
[Line("DailyRewardTable", 2, 1211)]
public sealed class DailyRewardsConfigData : ConfigData
{
    [Key("RT", Always = true)]
    public RewardType DailyRewardType = RewardType.Coins;

    [Key("DR")]
    public List<int> DailyRewards = [];

    [Key("DI")]
    public List<string> DailyIcons = [];

    public override Dict ToDict()
    {
        KorvexAssert.Code(DailyRewards.Count == DailyIcons.Count, "Length Mismatch in Daily Rewards lists", KorvexAssert.Type.Always);
        return base.ToDict();
    }
}

/// <summary>The rewards for the stars of the daily challenges.</summary>
[Line("DAILYCHALLENGE_REWARDS", 1, 1239)]
public sealed class DailyChallengeRewardsConfigData : ConfigData
{
    [Key("RL")]
    public List<StarRewardData> StarRewardList = [];
}

/// <summary>Sets of rewards, one of which is drawn for a finished streak.</summary>
[Line("DailyChallengeStreakRewards", 1, 1239)]
public sealed class DailyChallengeStreakRewardConfigData : ConfigData
{
    [Key("SRL")]
    public List<StreakRewardData> StreakRewardList = [];
}

/// <summary>When the player is reminded of the daily challenges.</summary>
[Line("DCR_LPN", -1, 1216)]
public sealed class DailyChallengeNotifyConfigData : ConfigData
{
    [Key("DIH")]
    public int DelayInHours = 6;

    [Key("M")]
    public string Message = "保持连胜!每日挑战进行中!";
}

/// <summary>When a player who stays away is invited back.</summary>
[Line("CB_LPN", -1, 1215)]
public sealed class ComebackNotifyConfigData : ConfigData
{
    [Key("DID")]
    public int DelayInDays = 5;

    [Key("M")]
    public string Message = "完成本周挑战,获取丰厚奖励!";
}

/// <summary>The totems of the day: groups with a buff, of which each day picks one.</summary>
[Line("DailyCollectables", 87, 1239)]
public sealed class DailyCollectablesConfigData : ConfigData
{
    [Key("DCEDK")]
    public bool IsEnabled;

    [Key("SRK")]
    public int ScrollReward;

    [Key("MESRK")]
    public int MinExtraScrollReward;

    [Key("MAESRK")]
    public int MaxExtraScrollReward;

    [Key("METCK")]
    public int MinExtraTotemCount;

    [Key("MAETCK")]
    public int MaxExtraTotemCount;

    [Key("DCGLK", Always = true, Warning = "ZPCrossPromo does NOT contain the promotion bundles list!!!!")]
    public List<DCGroupConfigData> DCGroupList = [];
}

/// <summary>A group of totems and the buff that all of them bring. The player's record holds the group of the day.</summary>
public sealed class DCGroupConfigData : Record
{
    [Key("DCGIDK")]
    public int id;

    [Key("BTK")]
    public DCBuffType buffType = DCBuffType.PowerUp;

    [Key("BDK")]
    public string buffDescription = "";

    [Key("BVK")]
    public double buffValue;

    [Key("BDVK")]
    public double buffDuration;

    [Key("DCTLK", Always = true, Warning = "ZPCrossPromo does NOT contain the DCTotem list!!!!")]
    public List<DCTotemConfigData> DCTotemList = [];
}

/// <summary>One totem. The player's record holds the totem of the day.</summary>
public sealed class DCTotemConfigData : Record
{
    [Key("TIK")]
    public int totemId;

    [Key("TTK")]
    public string totemTitle = "";

    [Key("TINK")]
    public string iconName = "";
}
