namespace Zephyrine;

/// <summary>Whether there is a leaderboard, and the rivals on it.</summary>
[Line("SOCIAL_LEADERBOARD", 1, 1239)]
public sealed class SocialLeaderboardConfigData : ConfigData
{
    [Key("E", Always = true, Warning = "ZPCrossPromo does NOT contain the IsEnabled!!!!")]
    public bool IsEnabled;

    [Key("DE", Always = true, Warning = "ZPCrossPromo does NOT contain the isDefaultLeaderboard!!!!", IsIdle = true)]
    public bool IsDeleteEnabled;

    [Key("DLL")]
    public List<DefaultLeaderboardData> DefaultLeaderboardList = [];

    /// <summary>Whether the rivals improve every few days; otherwise each keeps the score given here.</summary>
    [Key("RP")]
    public bool RivalsPractise;
}

/// <summary>When the game suggests connecting to a social network.</summary>
[Line("SOCIAL", 1, 1239)]
public sealed class SocialPopupConfigData : WrappedConfigData<Alert_SocialPopup>
{
    public Alert_SocialPopup AlertData => Body;
}

/// <summary>The reward for connecting to a social network.</summary>
[Line("SOCIAL_REWARDS", 1, 1239)]
public sealed class SocialRewardsConfigData : ConfigData
{
    [Key("RL", IsIdle = true)]
    public List<RewardData> RewardList = [];

    [Key("RT", IsIdle = true)]
    public string RewardTitle = "";
}

/// <summary>Rewards for watching a video on each day between two dates; without dates, a new stretch begins each week.</summary>
[Line("SOCIAL_WATCH_ADS", 1, 1239)]
public sealed class SocialWatchAdsConfigData : ConfigData
{
    /// <summary>The preferred ones first.</summary>
    [Key("RL")]
    public List<RewardData> RewardList = [];

    [Key("RT")]
    public string RewardTitle = "";

    [Key("FI")]
    public int FeatureIndex;

    [Key("SD", Always = true)]
    public DateTime StartDate;

    [Key("ED", Always = true)]
    public DateTime EndDate;

    public bool HasDates => KorvexDateTimeHelper.IsDateTimeValid(StartDate) && KorvexDateTimeHelper.IsDateTimeValid(EndDate);

    internal override bool IsForToday => !HasDates || Time.LocalNow > StartDate && Time.LocalNow < EndDate;
}
