/*
 * Picks three weekly challenges from a shipped list by the number of the week, so that equal dates
 * and lists give equal challenges. LoadFile fills the list, UpdateExpiredChallenges gives the
 * player dated copies, and AwardChallenges pays for completed ones and marks them. The definitions
 * are held per game; progress lives in the player's record.
 */
namespace Zephyrine;

/// <summary>Sets three long challenges from Sunday to Saturday, the same ones for everybody.</summary>
public static class ChallengeManager
{
    public const string FileName = "Challenges.txt";
    public const int ChallengesPerWeek = 3;
    const int DaysInAWeek = 7;
    /// <summary>The sets are counted from this Sunday.</summary>
    static readonly DateTime _firstSunday = new(1969, 12, 28);

    /// <summary>The content of the shipped file.</summary>
    public sealed class Definitions : Record
    {
        /// <summary>Each three in a row belong to one week.</summary>
        [Key("WC", Always = true)] public List<ChallengeProtoData> WeeklyChallenges = [];
    }

    static readonly PerGame<Definitions> _known = new(() => new());

    public static List<ChallengeProtoData> WeeklyChallenges => _known.Value.WeeklyChallenges;

    public static void LoadFile()
    {
        // Emptied first, so after a failed load there are no sets and UpdateExpiredChallenges
        // leaves the player's challenges alone.
        _known.Value = new();
        if (Json.Read(ShippedConfigManager.LoadConfigFile(FileName)) is Dict wrapper && SaveLoad.Load(wrapper) && wrapper[SaveLoad.DataDictKey] is Dict data) _known.Value.FromDict(data);
        else KorvexLog.Error(nameof(ChallengeManager), "No {0} in shipped config data", FileName);
    }

    /// <summary>
    /// Wraps the definitions in the form that LoadFile unpacks.
    /// </summary>
    public static string Write(IEnumerable<ChallengeProtoData> weekly) => Json.Write(SaveLoad.Save(new Definitions { WeeklyChallenges = [.. weekly] }.ToDict()));

    /// <summary>Weeks since they are counted; each begins on a Sunday.</summary>
    public static int Week => (Time.Today - _firstSunday).Days / DaysInAWeek;

    public static DateTime StartOfWeek => EndOfWeek.AddDays(-DaysInAWeek);
    /// <summary>
    /// The Sunday after today, and on a Sunday the one a week later. On a Wednesday (3) it is 4
    /// days ahead, and StartOfWeek lies 3 days back.
    /// </summary>
    public static DateTime EndOfWeek => Time.Today.AddDays(DaysInAWeek - (int)Time.Today.DayOfWeek);

    /// <summary>Replaces the challenges of a past week.</summary>
    public static void UpdateExpiredChallenges(PlayerStats player)
    {
        var now = Time.LocalNow;
        // Whole sets only: 14 definitions make 4 sets, and the last two are not used.
        int sets = WeeklyChallenges.Count / ChallengesPerWeek;
        // The current challenges stay only if there are exactly three and now lies within the
        // dates of each. The end date itself is already outside.
        if (sets == 0 || player.WeeklyChallengesActive is { Count: ChallengesPerWeek } active && active.TrueForAll(c => c.StartDate <= now && now < c.EndDate)) return;
        // The sets repeat in turn: with 4 sets, week 6 gives 6 % 4 = 2, so 6 definitions are
        // skipped and the next three taken. Copies keep dates and awards out of the shared
        // definitions.
        player.WeeklyChallengesActive = [.. WeeklyChallenges.Skip(Week % sets * ChallengesPerWeek).Take(ChallengesPerWeek).Select(c => (ChallengeProtoData)c.Copy())];
        foreach (var challenge in player.WeeklyChallengesActive) (challenge.StartDate, challenge.EndDate) = (StartOfWeek, EndOfWeek);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    public static List<ChallengeProtoData> GetNotAwardedChallenges(PlayerStats player) => player.WeeklyChallengesActive.FindAll(c => !c.Awarded);

    /// <summary>Pays what a run has completed, also when the week ended while it went on.</summary>
    public static List<RewardData> AwardChallenges(PlayerStats player, List<ChallengeProtoData> completed)
    {
        List<RewardData> rewards = [];
        foreach (var challenge in completed)
        {
            challenge.Awarded = true;
            // One reward goes in, so its result is the first entry.
            var reward = RewardDataManager.AwardRewards([challenge.ObjectiveRewardData], player, "Weekly Challenge", inPostGameReward: true)[0];
            (reward.Title, reward.Note, reward.AwardedFor) = ("每月挑战!", $"{challenge.Title} {challenge.DescriptionPreEarned}", RewardData.Reason.Challenge);
            rewards.Add(reward);
            GoalManager.UpdateStatValueByType(ObjectiveType.WeeklyChallengesTotal);
            Reports.Send("WeeklyChallengeComplete", ("Id", challenge.ID));
            Reports.Send("weekchallenge", ("weekchallengedone", $"{challenge.ID},{challenge.DescriptionPreEarned}"));
        }
        // Checked after the loop, when the new awards are marked. Without the count, a run that
        // completes nothing would add to the total again in a week already finished.
        if (completed.Count > 0 && player.WeeklyChallengesActive.TrueForAll(c => c.Awarded)) GoalManager.UpdateStatValueByType(ObjectiveType.WeeklyChallengesAllTotal);
        return rewards;
    }
}
