namespace Zephyrine;

/// <summary>All goals on which the player works at present, and their progress.</summary>
public static class GoalManager
{
    const int MaxGoals = 18,
        Any = ObjectiveProtoData.InvalidId;

    sealed class State
    {
        public List<ObjectiveProtoData> Goals = [],
            Foremost = [];

        /// <summary>The region of the runner; -1 for none.</summary>
        public int Region = Any,
            Zone = Any;
    }

    static readonly PerGame<State> _state = new(() => new());

    public static IReadOnlyList<ObjectiveProtoData> CurrentGoals => _state.Value.Goals;

    /// <summary>The few goals that every page shows. Each keeps its place until it is done, and then the next goal takes it.</summary>
    public static IReadOnlyList<ObjectiveProtoData> Foremost => _state.Value.Foremost;

    /// <summary>Collects the open objectives and challenges of a player.</summary>
    public static void FillCurrentGoals(PlayerStats player)
    {
        var state = _state.Value;
        state.Goals =
        [
            .. player
                .objectivesActive.Concat(
                    NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true)
                        ?
                        [
                            .. NewDailyChallengeManager.GetNonAwardedChallenges(player, inRequireComplete: false),
                            .. ChallengeManager.GetNotAwardedChallenges(player),
                        ]
                        : Enumerable.Empty<ObjectiveProtoData>()
                )
                .Take(MaxGoals),
            // Not limited here, because the configuration limits the number of missions.
            .. MissionsManager.GetNonAwardedMissions(player, inRequireComplete: false),
        ];
        var places = new ObjectiveProtoData?[Math.Min(ObjectivesManager.MaxActive, state.Goals.Count)];
        foreach (var goal in state.Goals)
            if (goal.Place >= 0 && goal.Place < places.Length)
                places[goal.Place] ??= goal;
        for (int place = 0; place < places.Length; place++)
            places[place] ??= state.Goals.Find(goal => !places.Contains(goal));
        foreach (var goal in state.Goals)
            goal.Place = Array.IndexOf(places, goal);
        state.Foremost = [.. places.OfType<ObjectiveProtoData>()];
    }

    /// <summary>The goals that a run can bring closer, and the easiest of them.</summary>
    public static List<ObjectiveProtoData> CreateInGameGoalList(GameStats run, out ObjectiveProtoData? focused)
    {
        List<ObjectiveProtoData> goals = [.. CurrentGoals.Where(g => CanStatUpdateInGame(GetInGameStatValue(run, g), g))];
        focused = goals.Find(static g => g.StatValue == ObjectiveProtoData.InvalidStatValue) ?? goals.MinBy(static g => g.Difficulty);
        return goals;
    }

    // What may count

    public static void SetRegionIdFilter(int region) => (_state.Value.Region, _state.Value.Zone) = (region, Any);

    /// <summary>Whether the goal can progress with the present character, power and region.</summary>
    public static bool CanStatChange(ObjectiveProtoData goal)
    {
        var player = GameProfile.GetActiveUserData();
        int outfit = player.activePlayerCharacter,
            parent = CharacterManager.GetCharacterDataByCharacterId(outfit) is { IsOutfit: true } data ? data.ParentID : outfit;
        return goal.AllowStatChange
            && (goal.ObjectiveRegionId == Any || IsInRegion(goal.ObjectiveRegionId))
            && (goal.ObjectivePowerId == Any || goal.ObjectivePowerId == player.GetPowerIdOfCharacter(outfit))
            && (
                goal.CostumeOrCollectableCatId == Any
                || goal.ObjType == ObjectiveType.CollectablesUniqueCat
                || goal.CostumeOrCollectableCatId == (goal.UseAsCharacter ? parent : outfit)
            );
    }

    /// <summary>A region counts in each of its variations.</summary>
    static bool IsInRegion(int region) =>
        region == _state.Value.Region || WorldInfo.RegionMgr.GetRegionDisplayInfoByID(region)?.Skins.Contains(_state.Value.Region) == true;

    /// <summary>Whether the run can bring the goal closer now.</summary>
    public static bool CanStatUpdateInGame(int runValue, ObjectiveProtoData goal) =>
        runValue != ObjectiveProtoData.InvalidStatValue
        && CanStatChange(goal)
        && (goal.StatValue == ObjectiveProtoData.InvalidStatValue || goal.EarnedStatValue < goal.StatValue);

    // In a run

    /// <summary>What the run has counted for a goal; -1 when runs do not count it.</summary>
    public static int GetInGameStatValue(GameStats run, ObjectiveProtoData goal) =>
        GoalKinds.Of(goal).InRun?.Invoke(run, goal) ?? ObjectiveProtoData.InvalidStatValue;

    public static bool DoesGoalProgressInGame(ObjectiveProtoData goal) => GoalKinds.Of(goal).InRun is not null;

    public static void UpdateInGameStatValue(ObjectiveProtoData goal, int runValue)
    {
        if (goal.ObjectiveZoneId != Any && goal.ObjectiveZoneId != _state.Value.Zone && goal.ObjType != ObjectiveType.Zone_Exit)
            return;
        goal.InGameStatValue = Cap(
            goal,
            runValue + (goal.TimeType == ObjectiveTimeType.LifeTime ? goal.EarnedStatValue : goal.StartRunStatValue)
        );
    }

    /// <summary>Goals for one zone go on from the value that they show.</summary>
    public static void EnterZone(int zone, GameStats run, List<ObjectiveProtoData> goals)
    {
        _state.Value.Zone = zone;
        foreach (var goal in goals)
            if (goal.ObjectiveZoneId == zone)
                goal.StartRunStatValue = goal.InGameStatValue - GetInGameStatValue(run, goal);
    }

    /// <summary>The run did what some goals forbid: these count from nothing again, unless they were reached before.</summary>
    public static void ResetInGameObjectivesByFilter(ObjectiveFilterType filter, List<ObjectiveProtoData> goals)
    {
        foreach (var goal in goals)
        {
            if (goal.FilterType != filter || IsReached(goal))
                continue;
            goal.StartRunStatValue -= goal.InGameStatValue;
            goal.InGameStatValue = 0;
        }
    }

    /// <summary>Whether the present run has reached the goal; one without a target is never reached.</summary>
    static bool IsReached(ObjectiveProtoData goal) =>
        goal.StatValue != ObjectiveProtoData.InvalidStatValue && goal.InGameStatValue >= goal.StatValue;

    // For good

    /// <summary>Adds progress to a goal. One that counts single runs changes only when a run reaches it.</summary>
    public static void UpdateStatValue(ObjectiveProtoData goal, int value)
    {
        if (!CanStatChange(goal))
            return;
        int reached = goal.TimeType switch
        {
            ObjectiveTimeType.PerRun => value + goal.StartRunStatValue >= goal.StatValue
                ? value + goal.StartRunStatValue
                : goal.EarnedStatValue,
            // The player's statistics already contain all earlier runs, so add only the present one.
            ObjectiveTimeType.LifeTime => GetLifetimeObjEarnedStatValue(GameProfile.GetActiveUserData(), goal)
                + (DoesGoalProgressInGame(goal) ? value : 0),
            _ => goal.EarnedStatValue + value,
        };
        goal.EarnedStatValue = Cap(goal, reached);
    }

    /// <summary>Sets goals that count the player's whole life to his statistics.</summary>
    public static void UpdateLifetime(PlayerStats player, ObjectiveProtoData goal)
    {
        if (goal.TimeType == ObjectiveTimeType.LifeTime)
            goal.EarnedStatValue = Cap(goal, GetLifetimeObjEarnedStatValue(player, goal));
    }

    /// <summary>Counts something that the player did outside a run.</summary>
    public static void UpdateStatValueByType(ObjectiveType type, int value = 1)
    {
        foreach (var goal in CurrentGoals)
            if (goal.ObjType == type)
                UpdateStatValue(goal, value);
    }

    /// <summary>Goals of days in a row begin again when these are over, and go on if they turn out not to be.</summary>
    public static void FollowDaysInARow(PlayerStats player, bool isOver)
    {
        foreach (var goal in player.objectivesActive.Concat(player.WeeklyChallengesActive.Where(static c => !c.Awarded)))
            if (goal.ObjType == ObjectiveType.DailyChallengesConsecutive && isOver == goal.EarnedStatValue > 0)
                (goal.EarnedStatValue, goal.EndedStatValue, goal.InGameStatValue) = (
                    isOver ? 0 : goal.EndedStatValue,
                    goal.EarnedStatValue,
                    0
                );
    }

    public static int GetLifetimeObjEarnedStatValue(PlayerStats player, ObjectiveProtoData goal)
    {
        if (GoalKinds.Of(goal).Lifetime is { } lifetime)
            return lifetime(player, goal);
        KorvexAssert.Code(
            $"The ObjectiveType {goal.ObjType} for the LifeTime objective {goal.Title} does not have a case statement!!",
            KorvexAssert.Type.Once
        );
        return goal.EarnedStatValue;
    }

    static int Cap(ObjectiveProtoData goal, int value) =>
        goal.StatValue == ObjectiveProtoData.InvalidStatValue ? value : Math.Min(value, goal.StatValue);
}
