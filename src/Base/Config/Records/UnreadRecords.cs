/*
 * Two plain keyed records, both marked IsUnread: a download order of characters, and run counts
 * with a closing reward for new players.
 */
namespace Zephyrine;

/// <summary>Which characters to download before the others.</summary>
[Line("CharacterPriorityDownloadOrder", 62, 1217, IsUnread = true)]
public sealed class CharacterPriorityDownloadOrderConfigData : ConfigData
{
    [Key("PDO")]
    public List<int> CharacterPriorityDownloadOrder = [];
}

/// <summary>After how many runs single features open to new players, and what the last of them brings.</summary>
[Line("FTUE_Curated_Values", 85, 1239, IsUnread = true)]
public sealed class FTUEGameFeatureControlConfigData : ConfigData
{
    [Key("NORRTASDK")]
    public int NoOfRunsRequiredToAccessSocial;

    [Key("NORRTAODK")]
    public int NoOfRunsRequiredToAccessObjectives;

    /// <summary>
    /// Named NoOfRunsNeeded, unlike its neighbours, so a search for NoOfRunsRequired misses it.
    /// </summary>
    [Key("NORRTAMSDK")]
    public int NoOfRunsNeededToAccessMiniShop;

    [Key("NORRTTMSFDK")]
    public int NoOfRunsRequiredToTriggerMapScreenFlow;

    [Key("NORRTARSDK")]
    public int NoOfRunsRequiredToAccessRunnerScreen;

    /// <summary>
    /// Differs from the key of NoOfRunsRequiredToAccessObjectives, NORRTAODK, by one letter;
    /// swapping them would exchange two counts without an error.
    /// </summary>
    [Key("NORRTTODK")]
    public int NoOfRunsRequiredToTrackObjectives;

    [Key("NORRTSPGODK")]
    public int NoOfRunsRequiredToShowPostGameObjectives;

    [Key("NORRTSPACRDK")]
    public int NoOfRunsRequiredToShowPowerupAndCharRewards;

    [Key("NORRTAPGADK")]
    public int NoOfRunsRequiredToAccessPostGameAlerts;

    [Key("NORRTAADK")]
    public int NoOfRunsRequiredToAccessAbilities;

    [Key("NORRTVSDK")]
    public int NoOfRunsRequiredToViewSocial;

    [Key("NORRTAPSDK")]
    public int NoOfRunsRequiredToAccessPowerupScreen;

    [Key("NORRTACDK")]
    public int NoOfRunsRequiredToAccessChallenges;

    /// <summary>
    /// A new instance holds None, while the attribute names Character as the key's default, so the
    /// two values must not be taken for one another.
    /// </summary>
    [Key("FTUECRTDK", Default = RewardType.Character)]
    public RewardType FTUECompletionRewardType = RewardType.None;

    [Key("FTUERIDK")]
    public int FTUERewardId;
}
