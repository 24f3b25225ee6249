/*
 * Keeps one entry for each collectable found, with counters for how often it was found and how
 * often it was rewarded. FoundCollectable adds or raises entries, and the other methods only count
 * them, looking up categories and rewards in CollectablesManager. With NumFound 5 and NumRewarded
 * 3, an entry adds 1 to the count of unrewarded collectables but 2 to the unrewarded finds of its
 * category.
 */
using static Zephyrine.CollectableFoundData.CollectableFoundState;

namespace Zephyrine;

/// <summary>The collectables that the player has found. Each further find of the same one pays its reward again.</summary>
public static class Finds
{
    public static void FoundCollectable(this PlayerStats player, int inCollectableID)
    {
        if (player.GetCollectableFoundData(inCollectableID) is { } known)
            known.NumFound++;
        else
        {
            // A first find starts as not viewed, which GetNumUnviewedCollectablesInCategory
            // counts. Further finds leave the state as it is.
            player.CollectablesFound.Add(
                new()
                {
                    CollectableId = inCollectableID,
                    NumFound = 1,
                    FoundState = CollectFound_FoundNotViewed,
                }
            );
            // Only a first find raises the unique goal; the total below rises with every find.
            GoalManager.UpdateStatValueByType(ObjectiveType.CollectablesUnique);
        }
        GoalManager.UpdateStatValueByType(ObjectiveType.CollectablesTotal);
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        player.LastCollectableFoundID = inCollectableID;
        Reports.Send("AddCollectable", ("id", inCollectableID.ToString()));
    }

    /// <summary>
    /// Null when there is no entry. Finds still waiting in PendingCollectablesFound are not
    /// searched.
    /// </summary>
    public static CollectableFoundData? GetCollectableFoundData(this PlayerStats player, int collectId) =>
        player.CollectablesFound.Find(f => f.CollectableId == collectId);

    /// <summary>
    /// Counts entries, not finds, so a collectable found five times adds 1. An unknown category
    /// gives 0.
    /// </summary>
    public static int GetNumUniqueCollectablesFoundInCategory(this PlayerStats player, int catId) =>
        CollectablesManager.GetCollectableCategory(catId)?.CollectableIdList.Count(id => player.GetCollectableFoundData(id) is not null)
        ?? 0;

    /// <summary>
    /// A find whose definition is not known has no category to compare and is left out.
    /// </summary>
    public static int GetNumUnviewedCollectablesInCategory(this PlayerStats player, int categoryId) =>
        player.CollectablesFound.Count(f =>
            f.FoundState == CollectFound_FoundNotViewed && CollectablesManager.GetCollectable(f.CollectableId)?.CategoryId == categoryId
        );

    /// <summary>The number of collectables with finds that were not sold yet.</summary>
    public static int GetNumUnRewardedCollectables(this PlayerStats player) =>
        player.CollectablesFound.Count(f =>
            f.NumFound > f.NumRewarded && CollectablesManager.GetCollectable(f.CollectableId) is { HasReward: true }
        );

    /// <summary>The number of finds in a category that were not sold yet.</summary>
    public static int GetNumUnrewardedCollectablesInCategory(this PlayerStats player, int categoryId) =>
        player
            .CollectablesFound.Where(f =>
                f.NumFound > f.NumRewarded
                && CollectablesManager.GetCollectable(f.CollectableId) is { HasReward: true } c
                && c.CategoryId == categoryId
            )
            .Sum(f => f.NumFound - f.NumRewarded);
}
