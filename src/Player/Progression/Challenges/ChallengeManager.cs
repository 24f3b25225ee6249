namespace Zephyrine;

/// <summary>
/// The three long challenges of a week, which are the same for all players, and scores of friends that the player may beat.
/// </summary>
public static class ChallengeManager
{
    public const string FileName = "Challenges.txt";
    public const int ChallengesPerWeek = 3;
    const int DaysInAWeek = 7;

    /// <summary>Coins for beating a friend's score, and a difficulty that puts such challenges last.</summary>
    const int FriendCoins = 500,
        FriendDifficulty = 1_000_000;
    const string FriendTitle = "的挑战";

    /// <summary>Weeks are counted from this Sunday.</summary>
    static readonly DateTime _firstSunday = new(1969, 12, 28);

    /// <summary>The content of the shipped file.</summary>
    public sealed class Definitions : Record
    {
        /// <summary>One for each day; from an older version, which had one challenge a day.</summary>
        [Key("DC")]
        public List<ChallengeProtoData> DailyChallenges = [];

        /// <summary>Three in a row belong to one week.</summary>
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

    /// <summary>
    /// Changes the text of a task into that of a finished one: "Run 500 m" becomes "Ran 500 m". Empty for a text without any of the usual
    /// words.
    /// </summary>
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

    /// <summary>The number of the week; each begins on a Sunday.</summary>
    public static int Week => (Today - _firstSunday).Days / DaysInAWeek;

    public static DateTime StartOfWeek => EndOfWeek.AddDays(-DaysInAWeek);
    public static DateTime EndOfWeek => Today.AddDays(DaysInAWeek - (int)Today.DayOfWeek);
    internal static DateTime Today => GameProfile.GetLocalServerTime().Date;

    /// <summary>
    /// Replaces the challenges of a past week. If the clock is set back, as on a journey to the west, those of a week that has begun stay,
    /// or they could be completed and paid twice. Dates far ahead come from a wrong clock and do not count.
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
        // A player may begin in the middle of a week.
        double share = player.WeeklyChallengesActive.Count == 0 ? (double)(EndOfWeek - Today).Days / DaysInAWeek : 1;
        player.Pace.EndWeek();
        int multiplier = ObjectivesManager.CalcScoreMultiplier(player);
        player.WeeklyChallengesActive =
        [
            .. WeeklyChallenges
                .Skip(Week % sets * ChallengesPerWeek)
                .Take(ChallengesPerWeek)
                .Select(c => c.Begin(player.Pace, multiplier, share)),
        ];
        foreach (var challenge in player.WeeklyChallengesActive)
            (challenge.StartDate, challenge.EndDate) = (StartOfWeek, EndOfWeek);
        GoalManager.FillCurrentGoals(player);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>Ends the count of days in a row when a day was missed, and takes that back when the clock shows an earlier day again.</summary>
    public static void CheckConsecutiveChallengeReset(PlayerStats player)
    {
        player.CheckForDailyStreakReset();
        GoalManager.FollowDaysInARow(player, isOver: player.CurrentDailyStreak == 0);
    }

    /// <summary>Challenges of the week and of friends whose reward is open.</summary>
    public static List<ChallengeProtoData> GetNotAwardedChallenges(PlayerStats player) =>
        [.. player.WeeklyChallengesActive.Where(static c => !c.Awarded), .. player.FriendChallengesActive];

    /// <summary>Gives the rewards for challenges that a run has completed, also if their week has ended during it.</summary>
    public static List<RewardData> AwardChallenges(PlayerStats player, List<ChallengeProtoData> completed)
    {
        List<RewardData> rewards = [];
        foreach (var challenge in completed)
        {
            challenge.Awarded = true;
            bool isOfFriend = challenge.ChallengeType == ChallengeType.GameCenter;
            // A chest may contain several rewards.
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
                // A friend's challenge is not one of the week, and has a heading of its own.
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

    /// <summary>Adds a friend's score as a challenge. A new score of the same friend replaces the last one.</summary>
    /// <param name="inID">The friend's number.</param>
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

    /// <summary>Returns the rows of the leaderboard, the best first; set by the start of the game.</summary>
    public static Func<List<LeaderBoardItem>> Leaderboard { private get; set; } = static () => [];

    static bool IsOfRival(ChallengeProtoData challenge) =>
        challenge.Title.EndsWith(FriendTitle, StringComparison.Ordinal)
        && challenge.GCHashU64 == LeaderBoardItem.NumberOf(challenge.Title[..^FriendTitle.Length]);

    /// <summary>Makes the next rival above the player on the leaderboard his challenge, until he has passed him.</summary>
    public static void UpdateFriendChallenges(PlayerStats player)
    {
        int best = player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore);
        // One that is complete still has to be paid: the game may have ended before its run did.
        player.FriendChallengesActive.RemoveAll(c => c.EndDate < Time.LocalNow || c.StatValue <= best && !c.IsComplete);
        // A player without a record gets no rival yet.
        if (best == 0 || !NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true))
            return;
        var rows = Leaderboard();
        // A new configuration may have other rivals: remove challenges of those who are gone.
        player.FriendChallengesActive.RemoveAll(c => IsOfRival(c) && !rows.Exists(row => row.Number == c.GCHashU64));
        // The leaderboard may not contain the player's best run: leave out rivals whom he has already beaten.
        var above = rows.TakeWhile(row => !row.IsPlayer && row.Score > best).ToList();
        int rival = above.FindIndex(row => player.FriendChallengesActive.Exists(c => c.GCHashU64 == row.Number));
        if (above.Count == 0 || rival < 0 && player.FriendChallengesActive.Count > 0)
            return;
        var (name, score) = rival < 0 ? (above[^1].Name, above[^1].Score) : (above[rival].Name, above[rival].Score);
        AddFriendChallenge(player, name, (int)Math.Min(score, int.MaxValue), LeaderBoardItem.NumberOf(name));
    }
}
