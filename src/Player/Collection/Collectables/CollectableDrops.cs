namespace Zephyrine;

/// <summary>Draws collectables for rewards. Those that the player has already found come less often.</summary>
public static class CollectableDrops
{
    const float FactorWithoutTable = 100;

    /// <summary>Draws some collectables; the same one may come several times.</summary>
    /// <param name="inWasCollectedInGame">Found in a run through the region; otherwise the region must be open to the player.</param>
    public static List<int> AwardCollectables(this PlayerStats player, int regionId, int count, bool inWasCollectedInGame)
    {
        bool isSpecial = player.HasUnfoundActiveSeasonalCollectables();
        var candidates = CollectablesManager.Collectables.FindAll(c => IsValid(c, regionId, inWasCollectedInGame));
        List<int> drawn = [];
        for (int i = 0; i < count; i++)
            if (player.Draw(candidates, isSpecial) is { } collectable)
                drawn.Add(collectable.Id);
        return drawn;
    }

    /// <summary>Draws one collectable; -1 when none can drop.</summary>
    public static int AwardCollectable(this PlayerStats player, int regionId, bool inWasCollectedInGame) =>
        player.AwardCollectables(regionId, 1, inWasCollectedInGame) is [var id] ? id : -1;

    /// <summary>A collectable of a category, or of all with -1, that the player still lacks; when he has all, any of them.</summary>
    public static int GetRandomUniqueCollectableInCategory(this PlayerStats player, int categoryId)
    {
        var all = CollectablesManager
            .Categories.Where(c => c.IsActiveCategory && (categoryId == -1 || c.Id == categoryId))
            .SelectMany(c => c.CollectableList)
            .ToList();
        var missing = all.FindAll(c => player.GetCollectableFoundData(c.Id) is not { NumFound: > 0 });
        return player.Draw(missing.Count > 0 ? missing : all, player.HasUnfoundActiveSeasonalCollectables())?.Id ?? -1;
    }

    /// <summary>Whether the player still lacks something of the season: then all collectables are drawn by their other weights.</summary>
    public static bool HasUnfoundActiveSeasonalCollectables(this PlayerStats player) =>
        CollectablesManager.Categories.Exists(c =>
            c is { IsSeasonalCategory: true, IsActiveCategory: true }
            && player.GetNumUniqueCollectablesFoundInCategory(c.Id) < c.CollectableIdList.Count
        );

    static bool IsValid(CollectableData collectable, int regionId, bool wasCollectedInGame) =>
        CollectablesManager.GetCollectableCategory(collectable.CategoryId) is { IsActiveCategory: true }
        && (
            collectable.CollectableRegionId == -1
            || collectable.CollectableRegionId == regionId && (wasCollectedInGame || WorldInfo.RegionMgr.IsAvailableToPlay(regionId))
        );

    /// <summary>Takes exactly one number from the track's random stream, whatever comes out.</summary>
    static CollectableData? Draw(this PlayerStats player, List<CollectableData> candidates, bool isSpecial)
    {
        int total = WeightedDraw.Sum(candidates, c => player.GetCollectableRarityChance(c, isSpecial));
        if (total < 0)
            return null;
        return WeightedDraw.Pick(candidates, c => player.GetCollectableRarityChance(c, isSpecial), RandomStream.OfTrack.Range(0, total));
    }

    /// <summary>The weight in a draw; it is at least 1 for a collectable that can drop at all.</summary>
    public static int GetCollectableRarityChance(this PlayerStats player, CollectableData collectable, bool isSpecial)
    {
        int chance = isSpecial ? collectable.RarityChanceSpecial : collectable.RarityChance;
        int changed = (int)(GetFactor(isSpecial, player.GetCollectableFoundData(collectable.Id)?.NumFound ?? 0) * chance);
        return chance > 0 ? Math.Max(1, changed) : changed;
    }

    /// <summary>The factor of the first table entry that reaches the number of finds, else that of the last.</summary>
    static float GetFactor(bool isSpecial, int found)
    {
        var rarities = ConfigData.Latest<CollectablesDuplicateRarityOverrideConfigData>();
        float factor = FactorWithoutTable;
        foreach (var (most, value) in isSpecial ? rarities.SpecialDuplicateRarities : rarities.NormalDuplicateRarities)
        {
            factor = value;
            if (most >= found)
                break;
        }
        return factor;
    }
}
