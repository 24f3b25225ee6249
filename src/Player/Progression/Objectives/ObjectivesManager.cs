namespace Zephyrine;

/// <summary>
/// All objectives, and the three that a player has at a time. Each completed one raises his multiplier and brings the next rank closer.
/// </summary>
public static class ObjectivesManager
{
    public const string FileName = "Objectives.txt";
    public const int BaseScoreMultiplier = 10,
        MaxActive = 3,
        FirstObjectiveCoins = 300;

    static readonly PerGame<List<ObjectiveProtoData>> _objectives = new(() => []);

    /// <summary>In the order of the shipped list.</summary>
    public static List<ObjectiveProtoData> Objectives => _objectives.Value;

    public static void LoadFile() => _objectives.Value = ShippedList.Load<ObjectiveProtoData>(FileName, nameof(ObjectivesManager));

    /// <param name="checkFTUE">New players get objectives only after their first runs.</param>
    public static bool IsObjectivesEnabled(bool checkFTUE) => !checkFTUE || FTUEManager.HasCompletedFTUEModule(FTUEModule.Objectives);

    public static ObjectiveProtoData? FindObjectiveByID(int id) => Objectives.Find(o => o.ID == id);

    /// <summary>What completed objectives add to the multiplier.</summary>
    public static int CalcScoreMultiplier(PlayerStats player) =>
        BaseScoreMultiplier
        + Objectives
            .Where(o => o.ObjectiveRewardData.Type == RewardType.ScoreMultiplier && player.objectivesEarned.Contains(o.ID))
            .Sum(o => o.ObjectiveRewardData.Value);

    /// <summary>A target for points that takes as long to reach as the given one does for a beginner, rounded to two digits.</summary>
    public static int GrowPoints(int points, int multiplier) =>
        multiplier <= BaseScoreMultiplier ? points : Round((double)points * multiplier / BaseScoreMultiplier);

    /// <summary>Leaves two digits of a target.</summary>
    public static int Round(double target)
    {
        long whole = (long)target,
            grid = 1;
        while (whole / grid >= 100)
            grid *= 10;
        return (int)Math.Min(int.MaxValue, whole / grid * grid);
    }

    /// <summary>Updates saved objectives from the present definitions, and keeps their progress.</summary>
    public static void ResolveObjectiveConflicts(PlayerStats player)
    {
        for (int i = 0; i < player.objectivesActive.Count; i++)
        {
            var saved = player.objectivesActive[i];
            if (FindObjectiveByID(saved.ID) is not { } known)
                continue;
            var objective = player.objectivesActive[i] = known.Copy();
            objective.EarnedStatValue = saved.EarnedStatValue;
            objective.EndedStatValue = saved.EndedStatValue;
            objective.GivenAway = saved.GivenAway;
            objective.TakenOn = saved.TakenOn;
            objective.Place = saved.Place;
        }
    }

    public static void PrepareForRun(IEnumerable<ObjectiveProtoData> goals)
    {
        foreach (var goal in goals)
            goal.InGameStatValue = goal.StartRunStatValue = goal.EarnedStatValue;
    }

    /// <summary>Whether the player owns the region or character that the objective needs.</summary>
    public static bool CanCompleteObjective(PlayerStats player, ObjectiveProtoData objective) =>
        objective.ObjectiveRegionId != ObjectiveProtoData.InvalidId
            ? objective.ObjectiveRegionId == 0 || WorldInfo.RegionMgr.IsRegionPurchased(objective.ObjectiveRegionId)
            : objective.ObjType == ObjectiveType.CollectablesUniqueCat
                || objective.CostumeOrCollectableCatId == ObjectiveProtoData.InvalidId
                || player.IsCharacterPurchased(objective.CostumeOrCollectableCatId);

    /// <summary>
    /// The easiest objective for a free place. It prefers a kind that the other places do not have, and avoids objectives that the player
    /// has exchanged. If one of the active ones cannot be completed now, it chooses one that can.
    /// </summary>
    /// <param name="replaced">The objective that leaves its place; null for a free one.</param>
    static ObjectiveProtoData? FindHighestPriorityObjective(
        PlayerStats player,
        ObjectiveProtoData? replaced,
        IEnumerable<ObjectiveProtoData>? ignored = null
    )
    {
        var active = player.objectivesActive;
        HashSet<int> taken = [.. player.objectivesEarned, .. active.Select(o => o.ID), .. ignored?.Select(o => o.ID) ?? []];
        HashSet<ObjectiveType> kinds = [.. active.Where(o => o != replaced && !o.IsComplete).Select(o => o.ObjType)];
        bool wantsPossible = active.Exists(o => !CanCompleteObjective(player, o));
        var candidates = Objectives.Where(o => !taken.Contains(o.ID)).OrderBy(o => o.Difficulty).ToList();
        var possible = wantsPossible ? candidates.FindAll(o => CanCompleteObjective(player, o)) : candidates;
        if (possible.FindAll(o => !IsGivenAway(player, o)) is { Count: > 0 } wanted)
            possible = wanted;
        return possible.Find(o => !kinds.Contains(o.ObjType)) ?? possible.FirstOrDefault() ?? candidates.FirstOrDefault();
    }

    static bool IsGivenAway(PlayerStats player, ObjectiveProtoData objective) =>
        player.objectivesActive.Exists(o => !o.IsComplete && o.GivenAway.Contains(objective.ID));

    /// <summary>The player's own copy of an objective. One that counts his whole life begins with his statistics.</summary>
    static ObjectiveProtoData Begin(PlayerStats player, ObjectiveProtoData objective)
    {
        var own = objective.Copy();
        ChangerewardOfFTUEObjective(own);
        GoalManager.UpdateLifetime(player, own);
        return own;
    }

    /// <summary>The first objective gives a power to new players who are introduced to the game, and coins to all others.</summary>
    public static void ChangerewardOfFTUEObjective(ObjectiveProtoData objective)
    {
        if (objective.ID != 0)
            return;
        bool isLed = FTUEManager.CanShowFTUE && GameProfile.SharedInstance.ProfileData.CurrentFTUEStatus == FTUEUserStatus.NewUserFTUE;
        (objective.ObjectiveRewardData.Type, objective.ObjectiveRewardData.Value) = isLed
            ? (RewardType.Power, 0)
            : (RewardType.Coins, FirstObjectiveCoins);
    }

    /// <summary>
    /// Marks completed objectives as earned, and returns them, together with the next ones that the player's statistics already complete.
    /// </summary>
    public static List<ObjectiveProtoData> DetermineCompletedObjectives(PlayerStats player)
    {
        if (!IsObjectivesEnabled(checkFTUE: true))
            return [];
        // Goals that runs count have been updated by the run.
        foreach (var objective in player.objectivesActive)
            if (!GoalManager.DoesGoalProgressInGame(objective))
                GoalManager.UpdateLifetime(player, objective);
        var completed = player.objectivesActive.FindAll(o => o.IsComplete);
        List<ObjectiveProtoData> seen = [.. completed];
        for (int left = completed.Count; left > 0; )
        {
            if (FindHighestPriorityObjective(player, replaced: null, seen) is not { } candidate)
                break;
            var next = Begin(player, candidate);
            seen.Add(next);
            if (next.IsComplete)
                completed.Add(next);
            else
                left--;
        }
        foreach (var objective in completed)
            MarkObjectiveEarned(player, objective);
        return completed;
    }

    static void MarkObjectiveEarned(PlayerStats player, ObjectiveProtoData objective)
    {
        if (player.objectivesEarned.Contains(objective.ID))
            return;
        player.objectivesEarned.Add(objective.ID);
        Reports.Send("ObjectiveComplete", ("ObjectiveCompletedID", objective.ID));
    }

    /// <summary>Fills the places of earned objectives. One without progress is also replaced if an easier one exists.</summary>
    public static void FillActiveObjectives(PlayerStats player)
    {
        var active = player.objectivesActive;
        bool hasChanged = false;
        for (int i = 0; i < active.Count; i++)
        {
            var objective = active[i];
            bool isEarned = player.objectivesEarned.Contains(objective.ID),
                isKept = objective is { TimeType: ObjectiveTimeType.OverTime, EarnedStatValue: not 0 } or { IsPrioritySwappable: false };
            var next = isEarned || !isKept ? FindHighestPriorityObjective(player, objective) : null;
            if (!isEarned && !IsBetter(next, objective))
            {
                // Reports name all places from the first change on.
                if (hasChanged)
                    Report(i, "Status", null, objective);
                continue;
            }
            hasChanged = true;
            Report(
                i,
                !isEarned ? "SwappedAuto"
                    : objective.IsComplete ? "Completed"
                    : "AlreadyEarned",
                objective,
                next
            );
            if (next is null)
                active.RemoveAt(i--);
            else
                active[i] = Begin(player, next);
        }
        while (active.Count < MaxActive && FindHighestPriorityObjective(player, replaced: null) is { } more)
        {
            Report(active.Count, "Empty", null, more);
            active.Add(Begin(player, more));
        }

        bool IsBetter(ObjectiveProtoData? next, ObjectiveProtoData now) =>
            next is not null && next.Difficulty < now.Difficulty && CanCompleteObjective(player, next) && !IsGivenAway(player, next);
    }

    /// <summary>Whether another objective exists for a place that the player can complete, and he would lose no progress.</summary>
    public static bool CanReplaceObjectiveAtSlot(PlayerStats player, int slot) =>
        player.objectivesActive[slot] is { IsComplete: false } objective
        && (objective.TimeType != ObjectiveTimeType.OverTime || objective.EarnedStatValue == 0)
        && FindHighestPriorityObjective(player, objective) is { } next
        && CanCompleteObjective(player, next);

    /// <summary>
    /// An objective that was exchanged today cannot be exchanged again until tomorrow, or players would search for the easiest one.
    /// </summary>
    public static bool OffersReplacementAtSlot(PlayerStats player, int slot) =>
        player.objectivesActive[slot].TakenOn != Time.Today && CanReplaceObjectiveAtSlot(player, slot);

    /// <summary>Exchanges an objective at the player's wish.</summary>
    public static bool ReplaceObjectiveAtSlot(PlayerStats player, int slot)
    {
        var old = player.objectivesActive[slot];
        if (FindHighestPriorityObjective(player, old) is not { } next)
            return false;
        var chosen = player.objectivesActive[slot] = Begin(player, next);
        chosen.TakenOn = Time.Today;
        chosen.GivenAway = [.. old.GivenAway.Where(id => id != next.ID), old.ID];
        Report(slot, "SwappedPlayer", old, next);
        GoalManager.FillCurrentGoals(player);
        ZPPersistentData.Instance.SetPendingSerialize();
        return true;
    }

    static void Report(int place, string reason, ObjectiveProtoData? old, ObjectiveProtoData? now)
    {
        string slot = $"Obj{place + 1}";
        Reports.Send("Objectives", (slot + "Old", Describe(old)), (slot + "OldR", reason), (slot, Describe(now)));

        static string Describe(ObjectiveProtoData? objective) =>
            objective is null ? "" : $"{objective.Title},{objective.ID},{objective.DescriptionPreEarned}";
    }
}
