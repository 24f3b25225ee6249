/*
 * Edits a draft of a goal and writes it over one of the player's active goals. The rows change
 * _inProtoData only; nothing reaches the player until a numbered button calls
 * OnAssignButtonClicked, which fills a copy of the goal in that slot and puts it back into the
 * list. The draft stays as it is, so it can be assigned to several slots.
 */
using System.Collections;

namespace Zephyrine;

/// <summary>Makes up a goal and puts it in the place of one that the player has.</summary>
public sealed class UIDebugObjectiveEditScreen : DebugPage
{
    readonly ObjectiveProtoData _inProtoData = new() { ObjType = ObjectiveType.CollectCoins, StatValue = 10 };

    static PlayerStats Player => GameProfile.GetActiveUserData();

    public override string Title => "Goals";

    protected override void Build()
    {
        // Names and types share one order, so a place in the row is also a place in the array. The
        // draft's type must be among them: IndexOf would otherwise give -1, which Choice uses as
        // an index.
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
        Offer("challenge", Player.NewChallengeActive);
        Offer("weekly challenge", Player.WeeklyChallengesActive);
        Offer("objective", Player.objectivesActive);
        Offer("mission", Player.MissionsActive);

        // The four lists hold different kinds of goals, so they are handled as plain IList. The
        // button "1" stands for slot 0, and an empty list gives a row without buttons.
        void Offer(string kind, IList goals) =>
            Buttons($"In place of {kind}", 60, [.. Enumerable.Range(0, goals.Count).Select(slot => Place(goals, slot))]);
        (string, Action) Place(IList goals, int slot) => ($"{slot + 1}", () => OnAssignButtonClicked(goals, slot));
    }

    /// <summary>The player's own goal keeps its number and its reward.</summary>
    void OnAssignButtonClicked(IList goals, int slot)
    {
        // Copying the player's goal, and not the draft, keeps the fields that are not set below.
        // It also keeps the goal's own class, which matters because a typed list refuses an object
        // of another class through IList.
        var (made, goal) = (_inProtoData, (ObjectiveProtoData)((ObjectiveProtoData)goals[slot]!).Copy());
        goal.ObjType = made.ObjType;
        goal.FilterType = made.FilterType;
        goal.TimeType = made.TimeType;
        goal.StatValue = made.StatValue;
        // Progress made on the old goal must not count for the new one.
        goal.EarnedStatValue = 0;
        goal.CostumeOrCollectableCatId = made.CostumeOrCollectableCatId;
        goal.ObjectiveRegionId = made.ObjectiveRegionId;
        goal.ObjectiveZoneId = made.ObjectiveZoneId;
        goal.ObjectivePowerId = made.ObjectivePowerId;
        goal.UseAsCharacter = made.UseAsCharacter;
        goal.Title = "Testing";
        goal.DescriptionPreEarned = goal.DescriptionEarned = $"{made.ObjType} {made.StatValue} {made.FilterType} {made.TimeType}";
        goals[slot] = goal;
        // Runs after the slot is filled, so that it works with the new goal and not the replaced
        // one.
        GoalManager.FillCurrentGoals(Player);
        ZPPersistentData.Instance.SetPendingSerialize();
        UISimpleMessageMgr.ShowMessage("Assigned");
    }
}
