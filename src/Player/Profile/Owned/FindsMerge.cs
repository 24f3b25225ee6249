namespace Zephyrine;

/// <summary>
/// Merges the finds of two copies of a player. Those that only the other copy has wait until the definitions of collectables are loaded.
/// </summary>
public static class FindsMerge
{
    public static void MergeFinds(this PlayerStats player, PlayerStats other)
    {
        foreach (var theirs in other.CollectablesFound)
        {
            if (player.GetCollectableFoundData(theirs.CollectableId) is not { } mine)
            {
                Join(player.PendingCollectablesFound, theirs);
                continue;
            }
            int more = theirs.NumFound - mine.NumFound;
            mine.MergeWith(theirs);
            if (more > 0)
                GoalManager.UpdateStatValueByType(ObjectiveType.CollectablesTotal, more);
        }
        foreach (var theirs in other.PendingCollectablesFound)
            Join(player.PendingCollectablesFound, theirs);
        if (CollectablesManager.Collectables.Count > 0)
            player.ProcessPendingCollectablesFound();
    }

    /// <summary>The definitions are loaded: adds the finds that waited for them.</summary>
    public static void ProcessPendingCollectablesFound(this PlayerStats player)
    {
        if (player.PendingCollectablesFound.Count > 0)
        {
            foreach (var pending in Enumerable.Reverse(player.PendingCollectablesFound))
                if (Join(player.CollectablesFound, pending))
                    GoalManager.UpdateStatValueByType(ObjectiveType.CollectablesUnique);
            player.PendingCollectablesFound = [];
            ObjectivesManager.FillActiveObjectives(player);
            player.VerifyLevelRewards();
        }
        if (!player.HasCleanedCollectablesFoundList)
            player.CleanUpCollectablesFoundList();
    }

    /// <summary>Saves of earlier versions may list a collectable several times: joins them, once for each player.</summary>
    public static void CleanUpCollectablesFoundList(this PlayerStats player)
    {
        List<CollectableFoundData> clean = [];
        foreach (var found in Enumerable.Reverse(player.CollectablesFound))
            Join(clean, found);
        player.CollectablesFound = clean;
        player.HasCleanedCollectablesFoundList = true;
        ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
    }

    /// <summary>Adds to the entry of the same collectable, or as a new one; true when it is new.</summary>
    static bool Join(List<CollectableFoundData> finds, CollectableFoundData more)
    {
        if (finds.Find(f => f.CollectableId == more.CollectableId) is { } known)
        {
            known.MergeWith(more);
            return false;
        }
        finds.Add(more);
        return true;
    }
}
