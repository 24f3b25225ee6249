namespace Zephyrine;

/// <summary>The goals that a run can bring closer: they are followed one a frame, shown when reached, and credited at the end.</summary>
public sealed class RunGoals(ZPGameRunner game)
{
    List<ObjectiveProtoData> _open = [];
    int _next;

    /// <summary>The easiest open goal; the player is reminded of it as he takes over.</summary>
    public ObjectiveProtoData? Focused { get; private set; }
    GameStats Stats => game.Tally.Stats;

    public void Begin(PlayerStats player)
    {
        NewDailyChallengeManager.PrepareForRun(player);
        ChallengeManager.UpdateExpiredChallenges(player);
        ChallengeManager.CheckConsecutiveChallengeReset(player);
        ChallengeManager.UpdateFriendChallenges(player);
        MissionsManager.RefillAwardedActiveMissions(player);
        GoalManager.FillCurrentGoals(player);
        ObjectivesManager.PrepareForRun(GoalManager.CurrentGoals);
        GoalManager.SetRegionIdFilter(game.Stage.GameRegionID);
        _open = GoalManager.CreateInGameGoalList(Stats, out var focused);
        (Focused, _next) = (focused, 0);
        if (game.Stage.TrackMgr.GetBaseZoneInfo() is { } zone)
            EnterZone(zone.ID);
    }

    void EnterZone(int zone)
    {
        // The last steps in the zone before still belong to that zone's goals.
        UpdateAll();
        GoalManager.EnterZone(zone, Stats, _open);
    }

    /// <summary>
    /// The runner has come onto a piece. He has changed the zone when he has passed the last of the pieces between two zones.
    /// </summary>
    public void OnNewRootEntered(TrackPiece piece)
    {
        if (!piece.Definition.IsZoneTransition || piece.GetNextPieceOnMain()?.Definition.CategoryType == piece.Definition.CategoryType)
            return;
        int zone = piece.GetZoneID();
        if (piece.Definition.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition)
        {
            EnterZone(zone);
            return;
        }
        Stats.ZoneExitCounts[zone] = Stats.ZoneExitCounts.GetValueOrDefault(zone) + 1;
        if (game.Stage.TrackMgr.GetBaseZoneInfo() is { } around)
            EnterZone(around.ID);
    }

    public void Remind()
    {
        if (Focused is not null && !game.Tutorials.IsActive && game.Challenge.Played is null)
            game.HUDController?.DisplayObjective(Focused);
    }

    /// <summary>Checks one goal a frame. In a tutorial no goal is announced: the player has enough to read.</summary>
    public void Update()
    {
        if (_open.Count == 0 || game.Tutorials.IsActive)
            return;
        _next %= _open.Count;
        var goal = _open[_next];
        Follow(goal);
        if (goal.InGameStatValue < goal.StatValue)
        {
            _next++;
            return;
        }
        _open.RemoveAt(_next);
        game.HUDController?.DisplayObjective(goal);
    }

    public void UpdateAll()
    {
        // Called for each coin: a loop, because a delegate would be garbage each time.
        foreach (var goal in _open)
            Follow(goal);
    }

    void Follow(ObjectiveProtoData goal) => GoalManager.UpdateInGameStatValue(goal, GoalManager.GetInGameStatValue(Stats, goal));

    /// <summary>The run did what some goals forbid: those count from nothing again.</summary>
    public void Break(ObjectiveFilterType condition)
    {
        if (game.Tutorials.IsActive)
            return;
        game.Challenge.Break(condition);
        UpdateAll();
        GoalManager.ResetInGameObjectivesByFilter(condition, _open);
    }

    /// <summary>
    /// Adds the run to the goals. Call it before the run is added to the player's statistics, because some goals add both.
    /// </summary>
    public void Credit()
    {
        UpdateAll();
        GoalManager.UpdateStatValueByType(ObjectiveType.Runs);
        foreach (var goal in GoalManager.CurrentGoals)
        {
            if (!GoalManager.CanStatUpdateInGame(GoalManager.GetInGameStatValue(Stats, goal), goal))
                continue;
            goal.StartRunStatValue = goal.EarnedStatValue;
            GoalManager.UpdateStatValue(goal, goal.InGameStatValue - goal.EarnedStatValue);
            goal.InGameStatValue = 0;
        }
    }

    /// <summary>Adds the run to the goals for a save while it may still go on. The returned action takes that back.</summary>
    public Action CreditForNow()
    {
        var before = GoalManager
            .CurrentGoals.Select(static goal => (goal, goal.EarnedStatValue, goal.StartRunStatValue, goal.InGameStatValue))
            .ToArray();
        Credit();
        return () =>
        {
            foreach (var (goal, earned, start, now) in before)
            {
                goal.EarnedStatValue = earned;
                goal.StartRunStatValue = start;
                goal.InGameStatValue = now;
            }
        };
    }

    /// <summary>The run was given up: its goals forget it.</summary>
    public void Drop()
    {
        foreach (var goal in GoalManager.CurrentGoals)
            goal.InGameStatValue = 0;
    }
}
