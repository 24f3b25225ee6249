namespace Zephyrine;

/// <summary>Makes up a goal and puts it in the place of one that the player has.</summary>
public sealed class UIDebugObjectiveEditScreen : DebugPage
{
    enum AssignableObjectives
    {
        DailyChallenge1,
        DailyChallenge2,
        DailyChallenge3,
        WeeklyChallenge1,
        WeeklyChallenge2,
        WeeklyChallenge3,
        ActiveObjective1,
        ActiveObjective2,
        ActiveObjective3,
        ActiveMission1,
        ActiveMission2,
        ActiveMission3,
        ActiveMission4,
        ActiveMission5,
        ActiveMission6,
    }

    readonly ObjectiveProtoData _inProtoData = new() { ObjType = ObjectiveType.CollectCoins, StatValue = 10 };
    AssignableObjectives _assignedTypes;

    public override string Title => "Goals";

    protected override void Build()
    {
        ObjectiveType[] types = [.. GoalKinds.All];
        Choice("Type", [.. types.Select(static type => type.ToString())], Array.IndexOf(types, _inProtoData.ObjType), place =>
            _inProtoData.ObjType = types[place]
        );
        Choice("Filter", _inProtoData.FilterType, filter => _inProtoData.FilterType = filter);
        Choice("Time", _inProtoData.TimeType, time => _inProtoData.TimeType = time);
        Number("Goal", _inProtoData.StatValue, value => _inProtoData.StatValue = value);
        Number("Costume or category", _inProtoData.CostumeOrCollectableCatId, id => _inProtoData.CostumeOrCollectableCatId = id);
        Number("Region", _inProtoData.ObjectiveRegionId, id => _inProtoData.ObjectiveRegionId = id);
        Number("Zone", _inProtoData.ObjectiveZoneId, id => _inProtoData.ObjectiveZoneId = id);
        Number("Power", _inProtoData.ObjectivePowerId, id => _inProtoData.ObjectivePowerId = id);
        Switch("All outfits of the character", _inProtoData.UseAsCharacter, on => _inProtoData.UseAsCharacter = on);
        Choice("In place of", _assignedTypes, target => _assignedTypes = target);
        Buttons("", 200, ("Assign", OnAssignButtonClicked));
    }

    void OnAssignButtonClicked()
    {
        var player = GameProfile.GetActiveUserData();
        bool isAssigned = _assignedTypes switch
        {
            >= AssignableObjectives.ActiveMission1 => Assign(player.MissionsActive, AssignableObjectives.ActiveMission1),
            >= AssignableObjectives.ActiveObjective1 => Assign(player.objectivesActive, AssignableObjectives.ActiveObjective1),
            >= AssignableObjectives.WeeklyChallenge1 => Assign(player.WeeklyChallengesActive, AssignableObjectives.WeeklyChallenge1),
            _ => Assign(player.NewChallengeActive, AssignableObjectives.DailyChallenge1),
        };
        GoalManager.FillCurrentGoals(player);
        ZPPersistentData.Instance.SetPendingSerialize();
        UISimpleMessageMgr.ShowMessage(isAssigned ? "Assigned" : $"{_assignedTypes}: -");
    }

    /// <summary>The player's own goal keeps its number and its reward.</summary>
    bool Assign<T>(List<T> goals, AssignableObjectives first)
        where T : ObjectiveProtoData
    {
        int slot = _assignedTypes - first;
        if (slot >= goals.Count)
            return false;
        var (made, goal) = (_inProtoData, (T)goals[slot].Copy());
        (goal.ObjType, goal.FilterType, goal.TimeType, goal.StatValue, goal.EarnedStatValue) = (
            made.ObjType,
            made.FilterType,
            made.TimeType,
            made.StatValue,
            0
        );
        (goal.CostumeOrCollectableCatId, goal.ObjectiveRegionId, goal.ObjectiveZoneId) = (
            made.CostumeOrCollectableCatId,
            made.ObjectiveRegionId,
            made.ObjectiveZoneId
        );
        (goal.ObjectivePowerId, goal.UseAsCharacter, goal.Title) = (made.ObjectivePowerId, made.UseAsCharacter, "Testing");
        goal.DescriptionPreEarned = goal.DescriptionEarned = $"{made.ObjType} {made.StatValue} {made.FilterType} {made.TimeType}";
        goals[slot] = goal;
        return true;
    }
}
