namespace Zephyrine;

/// <summary>What tools for the challenges of the day reckon with.</summary>
public static class UGUIDebugDailyChallengeConstruct
{
    /// <summary>Challenges whose reward is still open come first.</summary>
    public static List<NewChallengeData> GetSortedChallengesList(IEnumerable<NewChallengeData>? challenges) =>
        [.. (challenges ?? []).OrderBy(static challenge => challenge.Awarded)];

    public static string getChallengeIconNamesForObjectiveType(ObjectiveType type) =>
        type switch
        {
            ObjectiveType.CollectCoins or ObjectiveType.CollectSpecialCurrency => "Icon_Chal_Collect",
            ObjectiveType.Distance => "Icon_PowerupBoost",
            ObjectiveType.Score => "Icon_Chal_Score",
            ObjectiveType.Zone_Exit => "Icon_Chal_Zone",
            _ => "Icon_Chal_Ability",
        };

    public static void OnNeedMoreCurrency() => UGUIStoreScreen.GoTo(UGUITabType.Currency);

    /// <summary>A number between two others, both included, and then the nearest multiple of a step.</summary>
    public static int RandomRangeRoundedToNearestNumber(int min, int max, int roundTo) =>
        ((float)World.Current.Random.NextInt64(min, max + 1L)).MRoundToInt(roundTo);
}
