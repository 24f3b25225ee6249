namespace Zephyrine;

/// <summary>
/// Three challenges of different kinds each day. Each brings a star, the stars of a day open a chest on the next, and days in a row earn a
/// large reward.
/// </summary>
public static class NewDailyChallengeManager
{
    public const string FileName = "NewDailyChallenge.txt";
    public const int MaxChallengesCount = 3;

    /// <summary>Each skip of a challenge in the same place costs this many times the last price, up to the highest one.</summary>
    const int SkipMultiplier = 2,
        HighestSkipCost = 99;

    /// <summary>The price of the first skip in gems, and how many skips of a day may cost a video instead.</summary>
    const int MinGemsRequiredForSkip = 2,
        MaxAdLimitForSkip_OneDay = 6;
    const int MaxStars = 3,
        DaysToMegaChest = 5;

    static readonly PerGame<List<NewChallengeData>> _challenges = new(() => []);

    /// <summary>The day on which the last run began.</summary>
    static readonly PerGame<DateTime> _dayOfRun = new();

    /// <summary>In the order of the shipped list.</summary>
    public static List<NewChallengeData> Challenges => _challenges.Value;

    public static void LoadFile() => _challenges.Value = ShippedList.Load<NewChallengeData>(FileName, nameof(NewDailyChallengeManager));

    /// <param name="checkFTUE">New players get the challenges only after some runs.</param>
    public static bool IsDailyChallengesEnabled(bool checkFTUE) =>
        !checkFTUE || FTUEManager.HasCompletedFTUEModule(FTUEModule.DailyChallenges);

    /// <summary>Today's challenges whose reward is open, or those that are not completed.</summary>
    public static List<NewChallengeData> GetNonAwardedChallenges(PlayerStats player, bool inRequireComplete) =>
        player.NewChallengeActive.FindAll(c => !c.Awarded && c.IsComplete == inRequireComplete);

    // The day

    public static bool CanChallengesRefill(PlayerStats player) =>
        IsDailyChallengesEnabled(checkFTUE: true)
        && (
            player.LastNewChallengeUpdateDateLocal < Time.Today
            // A clock that was ahead brought today's challenges yesterday. Without any left, the days in a row would end.
            || !player.HasCompletedDailyChallengeToday() && player.NewChallengeActive.TrueForAll(static c => c.Awarded)
        );

    /// <summary>
    /// Begins a new day before a run. If the last day's stars have earned a chest, its challenges stay until the chest can be shown.
    /// </summary>
    public static void PrepareForRun(PlayerStats player)
    {
        _dayOfRun.Value = Time.Today;
        if (player.ChallengeStarCount == 0)
            RefillAwardedActiveChallenges(player);
    }

    /// <summary>Begins a new day if there is one, and returns what the player got for the stars of the last.</summary>
    /// <param name="force">Does so also before the day is over.</param>
    /// <param name="reason">The reason in reports.</param>
    public static List<RewardData> RefillAwardedActiveChallenges(PlayerStats player, bool force = false, string reason = "DCStarTierReward")
    {
        if (!force && !CanChallengesRefill(player))
            return [];
        player.CheckForDailyStreakReset();
        List<RewardData> rewards = [];
        if (player.ChallengeStarCount > 0)
        {
            Reports.Send("Missions_ChestOpen", ("MissionKeysLeft", player.MissionKeyCount));
            rewards = RewardDataManager.AwardRewards(GetTierReward(Math.Min(player.ChallengeStarCount, MaxStars)), player, reason);
        }
        player.ChallengeStarCount = player.NoOfTimesAdsCostTypeUsed = 0;
        var next = Draw(player);
        player.NewChallengeActive = [.. next.Select(Begin)];
        DrawSkipCosts(player);
        player.ActiveDailyChallenegIds = [.. next.Select(c => c.ID)];
        // Not midnight: a journey to another time zone moves it by some hours, but not to another day.
        player.LastNewChallengeUpdateDateLocal = Time.Today.AddHours(8);
        GoalManager.FillCurrentGoals(player);
        ZPPersistentData.Instance.SetPendingSerialize();
        return rewards;
    }

    /// <summary>Draws one of the sets of rewards for a number of stars.</summary>
    public static List<RewardData> GetTierReward(int stars)
    {
        var sets = ConfigData.Latest<DailyChallengeRewardsConfigData>().StarRewardList.FindAll(set => (int)set.StarType == stars);
        return sets.Count == 0 ? [] : [.. Remaining(sets[World.Current.Random.Next(sets.Count)].RewardDataList).Select(MarkAsOurs)];
    }

    /// <summary>Leaves out rewards that the configuration has switched off; if none is left, gives coins instead.</summary>
    static List<RewardData> Remaining(List<RewardData> rewards) =>
        rewards.FindAll(RewardLook.Exists) is { Count: > 0 } left ? left
        : rewards.Count > 0 ? [RewardData.CreateDefaultCoins()]
        : [];

    static RewardData MarkAsOurs(RewardData reward)
    {
        var copy = reward.Copy();
        copy.AwardedFor = RewardData.Reason.NewChallenge;
        return copy;
    }

    // Drawing: a challenge does not come again before all others have been drawn

    /// <summary>Draws new challenges first, then skipped ones, then any. None has the same kind as one of today's.</summary>
    static List<NewChallengeData> Draw(PlayerStats player)
    {
        AddNewcomers(player);
        if (player.UsedNewChallenges.Count(c => c.Status == ChallengeStatus.New) < 2)
            FillPool();
        var drawn = Choose();
        if (drawn.Count >= MaxChallengesCount)
            return drawn;
        FillPool();
        return Choose();

        void FillPool() => player.UsedNewChallenges = [.. Challenges.Select(c => (NewChallengeData)c.Copy())];

        List<NewChallengeData> Choose()
        {
            HashSet<ObjectiveType> kinds = [.. player.NewChallengeActive.Select(c => c.ObjType)];
            HashSet<int> ids = [.. player.NewChallengeActive.Select(c => c.ID)];
            List<NewChallengeData> chosen = [];
            foreach (var status in (ChallengeStatus[])[ChallengeStatus.New, ChallengeStatus.Skipped, ChallengeStatus.Seen])
            {
                var candidates = player.UsedNewChallenges.FindAll(c => c.Status == status && !ids.Contains(c.ID) && c.IsPlayable).ToArray();
                World.Current.Random.Shuffle(candidates);
                foreach (var candidate in candidates)
                    if (chosen.Count < MaxChallengesCount && kinds.Add(candidate.ObjType))
                        chosen.Add(candidate);
            }
            return chosen;
        }
    }

    /// <summary>The save contains the pool to draw from: add challenges that are new in this version.</summary>
    static void AddNewcomers(PlayerStats player)
    {
        HashSet<int> known = [.. player.UsedNewChallenges.Select(c => c.ID)];
        player.UsedNewChallenges.AddRange(Challenges.Where(c => !known.Contains(c.ID)).Select(c => (NewChallengeData)c.Copy()));
    }

    static NewChallengeData Begin(NewChallengeData drawn)
    {
        drawn.Status = ChallengeStatus.Seen;
        return (NewChallengeData)drawn.Copy();
    }

    static void Remember(PlayerStats player, NewChallengeData challenge, ChallengeStatus status)
    {
        challenge.Status = status;
        if (player.UsedNewChallenges.Find(c => c.ID == challenge.ID) is { } known)
            known.Status = status;
    }

    // Skipping

    /// <summary>Sets the prices for skipping: gems for challenges without a price of their own, and a video for one of them.</summary>
    public static void DrawSkipCosts(PlayerStats player)
    {
        bool hasVideo = player.NewChallengeActive.Exists(static c => c.SkipCost.Cost == CostType.Ad);
        foreach (var challenge in player.NewChallengeActive)
        {
            if (challenge.SkipCost.Cost != CostType.None)
                continue;
            challenge.SkipCost = DrawSkipCost(player, canBeVideo: !hasVideo);
            hasVideo |= challenge.SkipCost.Cost == CostType.Ad;
        }
    }

    static CostData DrawSkipCost(PlayerStats player, bool canBeVideo)
    {
        bool isVideo =
            canBeVideo
            && !player.IsAdRemovalPurchased()
            && player.NoOfTimesAdsCostTypeUsed < MaxAdLimitForSkip_OneDay
            && World.Current.Random.Next(2) == 0;
        if (isVideo)
            player.NoOfTimesAdsCostTypeUsed++;
        return new() { Cost = isVideo ? CostType.Ad : CostType.Special, Value = MinGemsRequiredForSkip };
    }

    /// <summary>
    /// Replaces a challenge and takes the price for it; false when nothing changes. If the price is a video, it must have been watched
    /// before.
    /// </summary>
    /// <param name="force">Costs nothing, and <paramref name="replacementID"/> is the new challenge.</param>
    public static bool ReplaceActiveChallenge(
        PlayerStats player,
        NewChallengeData challenge,
        bool force = false,
        int replacementID = ObjectiveProtoData.InvalidId
    )
    {
        int place = player.NewChallengeActive.IndexOf(challenge);
        var price = challenge.SkipCost;
        bool canPay =
            force || price.Cost == CostType.Ad || price.Cost is CostType.Coin or CostType.Special && player.CanPay(price.Cost, price.Value);
        if (place < 0 || !force && challenge.Awarded || !canPay)
            return false;
        if (force)
            AddNewcomers(player);
        var candidates = force ? player.UsedNewChallenges.FindAll(c => c.ID == replacementID) : Draw(player);
        if (candidates.Count == 0)
            return false;
        if (!force && price.Cost != CostType.Ad)
            player.RemoveCurrency(price.Cost, price.Value, "SkippingChallenge", $"{challenge.Title}:{challenge.ID}");
        Remember(player, challenge, ChallengeStatus.Skipped);
        var drawn = candidates[World.Current.Random.Next(candidates.Count)];
        bool isVideo = price.Cost == CostType.Ad;
        // The price is also saved in the pool, so that a challenge does not get cheaper on a later day. Videos are drawn anew each day.
        if (!isVideo && !force)
            drawn.SkipCost = new()
            {
                Cost = price.Cost,
                Value = Math.Clamp(price.Value * SkipMultiplier, MinGemsRequiredForSkip, HighestSkipCost),
            };
        var next = Begin(drawn);
        if (force)
            next.SkipCost = price;
        else if (isVideo)
            next.SkipCost = DrawSkipCost(player, canBeVideo: true);
        if (!force)
            Reports.Send("daychallenge", (isVideo ? "daychallengeskipad" : "daychallengeskip", $"{challenge.ID},{challenge.Title}"));
        player.NewChallengeActive[place] = next;
        player.ActiveDailyChallenegIds = [.. player.NewChallengeActive.Select(c => c.ID)];
        GoalManager.FillCurrentGoals(player);
        ZPPersistentData.Instance.SetPendingSerialize();
        return true;
    }

    // Rewards

    /// <summary>
    /// Gives the rewards for challenges that a run has completed, for the streak, and for the stars of a day that has ended meanwhile.
    /// </summary>
    public static List<RewardData> AwardNewChallenges(PlayerStats player, List<NewChallengeData> completed)
    {
        List<RewardData> earned = [];
        foreach (var challenge in completed)
        {
            string note = $"{challenge.Title}\n{challenge.DescriptionPreEarned}";
            earned.Add(
                new()
                {
                    Type = RewardType.ChallengeStar,
                    Value = challenge.StarRewardCount,
                    Note = note,
                }
            );
            if (challenge.ObjectiveRewardData.Value > 0 || challenge.ObjectiveRewardData.Type == RewardType.Chest)
                earned.Add(challenge.ObjectiveRewardData.Copy());
            earned[^1].Note = note;
            challenge.Awarded = challenge.Completed = true;
            Remember(player, challenge, ChallengeStatus.Awarded);
        }
        if (completed.Count > 0)
        {
            bool isFirstToday = !player.HasCompletedDailyChallengeToday();
            player.UpdateDailyStreak(_dayOfRun.Value);
            if (isFirstToday)
            {
                GoalManager.UpdateStatValueByType(ObjectiveType.DailyChallengesConsecutive);
                if (DailyAwards.GiveDailyAwardForDay(player.CurrentDailyStreak) is { } award)
                {
                    award.Note = $"当日连胜: {player.CurrentDailyStreak} 天!";
                    earned.Add(award);
                }
            }
            AddMegaChest(player, earned);
        }
        foreach (var challenge in completed)
        {
            player.GameStatsMgr.UpdateStat(
                player.activePlayerCharacter,
                player.LastPlayedRegion,
                GameStatsManager.Stats.Type.TotalDailyChallengesCompleted,
                1
            );
            GoalManager.UpdateStatValueByType(ObjectiveType.DailyChallengesTotal);
            Reports.Send("Missions_Complete", ("MissionCompletedID", challenge.ID));
            Reports.Send("daychallenge", ("daychallengedone", $"{challenge.ID},{challenge.Title}"));
            Reports.Send(
                "DailyChallengeComplete",
                ("Id", challenge.ID),
                ("PlayerLevel", player.GetCurrentRank()),
                ("Map", WorldInfo.RegionMgr.GetRegionNameByID(player.LastPlayedRegion, ""))
            );
        }
        var rewards = RewardDataManager.AwardRewards(earned.Select(MarkAsOurs), player, "DC_CompletedRewards", inPostGameReward: true);
        rewards.AddRange(RefillAwardedActiveChallenges(player, reason: "DCTierCompletedRewards"));
        return rewards;
    }

    /// <summary>The reward for a complete streak. It is drawn at the beginning, so that it can be shown before.</summary>
    public static List<RewardData> GetMegaChest(PlayerStats player)
    {
        var sets = ConfigData.Latest<DailyChallengeStreakRewardConfigData>().StreakRewardList;
        if (player.MegaStreakRewardData.Count == 0 && sets.Count > 0)
        {
            player.MegaStreakRewardData = [.. sets[World.Current.Random.Next(sets.Count)].RewardDataList.Select(r => r.Copy())];
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        return Remaining(player.MegaStreakRewardData);
    }

    public static int DaysLeftToMegaChest(PlayerStats player) => DaysToMegaChest - player.CurrentDailyStreak % DaysToMegaChest;

    static void AddMegaChest(PlayerStats player, List<RewardData> earned)
    {
        bool isDue = player.CurrentDailyStreak > 0 && player.CurrentDailyStreak % DaysToMegaChest == 0;
        if (isDue && !player.ChallengeStreakAwarded)
            foreach (var prize in GetMegaChest(player).ConvertAll(static r => r.Copy()))
            {
                // The name under which the reward was shown before.
                prize.Note = "Mega Chest";
                earned.Add(prize);
            }
        player.ChallengeStreakAwarded = isDue;
    }
}
