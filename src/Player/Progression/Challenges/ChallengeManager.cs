namespace Zephyrine;

/// <summary>
/// Sets three long challenges from Sunday to Saturday, the same ones for everybody, and keeps the scores that friends dare the
/// player to beat.
/// </summary>
public static class ChallengeManager
{
    public const string FileName = "Challenges.txt";
    public const int ChallengesPerWeek = 3;
    const int DaysInAWeek = 7;

    /// <summary>What a beaten friend pays, and a difficulty that lets every other goal go first.</summary>
    const int FriendCoins = 500,
        FriendDifficulty = 1_000_000;
    const string FriendTitle = "的挑战";

    /// <summary>The sets are counted from this Sunday.</summary>
    static readonly DateTime _firstSunday = new(1969, 12, 28);

    /// <summary>The content of the shipped file.</summary>
    public sealed class Definitions : Record
    {
        /// <summary>One for each day, from a time before there were three.</summary>
        [Key("DC")]
        public List<ChallengeProtoData> DailyChallenges = [];

        /// <summary>Each three in a row belong to one week.</summary>
        [Key("WC", Always = true)]
        public List<ChallengeProtoData> WeeklyChallenges = [];
    }

    static readonly PerGame<Definitions> _known = new(() => new());

    public static List<ChallengeProtoData> DailyChallenges => _known.Value.DailyChallenges;
    public static List<ChallengeProtoData> WeeklyChallenges => _known.Value.WeeklyChallenges;

    public static void LoadFile()
    {
        _known.Value = new();
        if (
            Json.Read(ShippedConfigManager.LoadConfigFile(FileName)) is Dict wrapper
            && SaveLoad.Load(wrapper)
            && wrapper[SaveLoad.DataDictKey] is Dict data
        )
            _known.Value.FromDict(data);
        else
            KorvexLog.Error(nameof(ChallengeManager), "No {0} in shipped config data", FileName);
    }

    public static string Write(IEnumerable<ChallengeProtoData> weekly) =>
        Json.Write(SaveLoad.Save(new Definitions { WeeklyChallenges = [.. weekly] }.ToDict()));

    /// <summary>Says of a task that it is done: "Run 500 m" becomes "Ran 500 m". Empty for a text with none of the usual words.</summary>
    public static string ConstructEarnedString(string text)
    {
        foreach (
            var (task, done) in (ReadOnlySpan<(string, string)>)
                [("Run", "Ran"), ("Score", "Scored"), ("Collect", "Collected"), ("Use", "Used")]
        )
            if (text.Contains(task, StringComparison.Ordinal))
                return text.Replace(task, done, StringComparison.Ordinal);
        return "";
    }

    /// <summary>Weeks since they are counted; each begins on a Sunday.</summary>
    public static int Week => (Today - _firstSunday).Days / DaysInAWeek;

    public static DateTime StartOfWeek => EndOfWeek.AddDays(-DaysInAWeek);
    public static DateTime EndOfWeek => Today.AddDays(DaysInAWeek - (int)Today.DayOfWeek);
    static DateTime Today => GameProfile.GetLocalServerTime().Date;

    /// <summary>
    /// Replaces the challenges of a past week. Those of one that has begun stay when the clock is set back, as on a journey to the west:
    /// they would begin anew, and be paid again. A week far ahead comes from a clock that was wrong.
    /// </summary>
    public static void UpdateExpiredChallenges(PlayerStats player)
    {
        var now = GameProfile.GetLocalServerTime();
        int sets = WeeklyChallenges.Count / ChallengesPerWeek;
        if (
            sets == 0
            || player.WeeklyChallengesActive is { Count: ChallengesPerWeek } active
                && active.TrueForAll(c => c.StartDate <= now.AddDays(DaysInAWeek) && now < c.EndDate)
        )
            return;
        player.WeeklyChallengesActive =
        [
            .. WeeklyChallenges.Skip(Week % sets * ChallengesPerWeek).Take(ChallengesPerWeek).Select(c => c.Begin(player)),
        ];
        foreach (var challenge in player.WeeklyChallengesActive)
            (challenge.StartDate, challenge.EndDate) = (StartOfWeek, EndOfWeek);
        GoalManager.FillCurrentGoals(player);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>A day without a completed challenge ends what counts days in a row.</summary>
    public static void CheckConsecutiveChallengeReset(PlayerStats player)
    {
        player.CheckForDailyStreakReset();
        if (player.CurrentDailyStreak == 0)
            GoalManager.ResetObjectiveStat(player, ObjectiveType.DailyChallengesConsecutive);
    }

    /// <summary>Of the week and of friends.</summary>
    public static List<ChallengeProtoData> GetNotAwardedChallenges(PlayerStats player) =>
        [.. player.WeeklyChallengesActive.Where(static c => !c.Awarded), .. player.FriendChallengesActive];

    /// <summary>Pays what a run has completed, also when the week ended while it went on.</summary>
    public static List<RewardData> AwardChallenges(PlayerStats player, List<ChallengeProtoData> completed)
    {
        List<RewardData> rewards = [];
        foreach (var challenge in completed)
        {
            challenge.Awarded = true;
            bool isOfFriend = challenge.ChallengeType == ChallengeType.GameCenter;
            // A chest may hold several.
            foreach (
                var reward in RewardDataManager.AwardRewards(
                    [challenge.ObjectiveRewardData],
                    player,
                    "Weekly Challenge",
                    inPostGameReward: true
                )
            )
            {
                reward.Note = $"{challenge.Title} {challenge.DescriptionPreEarned}";
                // What a friend has asked for belongs to no week, and stands below a heading of its own.
                (reward.Title, reward.AwardedFor) = isOfFriend
                    ? (challenge.Title, RewardData.Reason.Reward)
                    : ("每月挑战!", RewardData.Reason.Challenge);
                rewards.Add(reward);
            }
            Reports.Send("WeeklyChallengeComplete", ("Id", challenge.ID));
            if (isOfFriend)
            {
                player.FriendChallengesActive.Remove(challenge);
                continue;
            }
            GoalManager.UpdateStatValueByType(ObjectiveType.WeeklyChallengesTotal);
            Reports.Send("weekchallenge", ("weekchallengedone", $"{challenge.ID},{challenge.DescriptionEarned}"));
        }
        if (
            completed.Exists(static c => c.ChallengeType == ChallengeType.Weekly)
            && player.WeeklyChallengesActive.TrueForAll(c => c.Awarded)
        )
            GoalManager.UpdateStatValueByType(ObjectiveType.WeeklyChallengesAllTotal);
        return rewards;
    }

    // Friends

    /// <summary>Somebody names a score. His new one takes the place of the one before.</summary>
    /// <param name="inID">Tells friends apart.</param>
    public static void AddFriendChallenge(PlayerStats player, string name, int inScore, ulong inID)
    {
        if (player.FriendChallengesActive.Find(c => c.GCHashU64 == inID) is not { } challenge)
            player.FriendChallengesActive.Add(
                challenge = new()
                {
                    ChallengeType = ChallengeType.GameCenter,
                    GCHashU64 = inID,
                    ObjType = ObjectiveType.Score,
                    TimeType = ObjectiveTimeType.PerRun,
                    Difficulty = FriendDifficulty,
                    Title = name + FriendTitle,
                    DescriptionEarned = $"你超过了{name}!",
                    StartDate = Time.LocalNow,
                    EndDate = Time.LocalNow.AddYears(1),
                    ObjectiveRewardData = new() { Type = RewardType.Coins, Value = FriendCoins },
                }
            );
        (challenge.StatValue, challenge.DescriptionPreEarned) = (inScore, $"单局获得{inScore:#,##0}分");
    }

    static bool IsOfRival(ChallengeProtoData challenge) =>
        challenge.Title.EndsWith(FriendTitle, StringComparison.Ordinal)
        && challenge.GCHashU64 == LocalLeaderboard.NumberOf(challenge.Title[..^FriendTitle.Length]);

    /// <summary>The next rival above the player on the leaderboard dares him, until he is passed.</summary>
    public static void UpdateFriendChallenges(PlayerStats player)
    {
        int best = player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore);
        player.FriendChallengesActive.RemoveAll(c => c.EndDate < Time.LocalNow || c.StatValue <= best);
        // Whoever has no record yet runs against nobody.
        if (best == 0 || !NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true))
            return;
        var rows = LocalLeaderboard.ReorderItems();
        // Another configuration may have other rivals.
        player.FriendChallengesActive.RemoveAll(c =>
            IsOfRival(c) && !rows.Exists(row => LocalLeaderboard.NumberOf(row.Name) == c.GCHashU64)
        );
        // The leaderboard may know less of him than he has run: whom he has beaten does not dare him again.
        var above = rows.TakeWhile(row => !row.IsPlayer && row.Score > best).ToList();
        int rival = above.FindIndex(row => player.FriendChallengesActive.Exists(c => c.GCHashU64 == LocalLeaderboard.NumberOf(row.Name)));
        if (above.Count == 0 || rival < 0 && player.FriendChallengesActive.Count > 0)
            return;
        var (name, score) = rival < 0 ? (above[^1].Name, above[^1].Score) : (above[rival].Name, above[rival].Score);
        AddFriendChallenge(player, name, (int)Math.Min(score, int.MaxValue), LocalLeaderboard.NumberOf(name));
    }
}
