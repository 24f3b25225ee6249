namespace Zephyrine;

/// <summary>Questions to the collection that only tools ask.</summary>
public static class SpareFinds
{
    /// <summary>Things that the player found and has not looked at, also those that the game no longer has.</summary>
    public static int GetNumUnviewedCollectables(this PlayerStats player) =>
        player.CollectablesFound.Count(static f => f.FoundState == CollectableFoundData.CollectableFoundState.CollectFound_FoundNotViewed);

    extension(CollectablesManager)
    {
        /// <summary>The first category that no page shows; null when all have their place.</summary>
        public static CollectableCategory? GetUniqueCategoryForPage() =>
            CollectablesManager.Categories.Find(category =>
                !CollectablesManager.Pages.Exists(page => page.CategoryIds.Contains(category.Id))
            );

        /// <summary>The bundle with the pictures of a page.</summary>
        public static string GetCollectableCategoryPageBundleName(int inPageID) => $"CategoryPage{inPageID}";

        /// <summary>Logs how much rarer things become once they were found.</summary>
        public static void PrintAdjustmentInfo()
        {
            var rarities = ConfigData.Latest<CollectablesDuplicateRarityOverrideConfigData>();
            foreach (
                var (name, table) in (ReadOnlySpan<(string, IEnumerable<KeyValuePair<int, float>>)>)
                    [("Normal", rarities.NormalDuplicateRarities), ("Special", rarities.SpecialDuplicateRarities)]
            )
            foreach (var (most, factor) in table)
                KorvexLog.Log(nameof(CollectablesManager), "{0}: ItemMaxCount: {1}, RarityAdjustPercentage: {2}", name, most, factor);
        }

        public static bool AnyAttachmentUnlockIsAvailable() => CollectablesManager.WithHats.Any();

        public static CollectableCategory? GetNewestActiveCategoryWithLockedAttachment() =>
            CollectablesManager.WithHats.MaxBy(c => c.AttachmentId);
    }
}
