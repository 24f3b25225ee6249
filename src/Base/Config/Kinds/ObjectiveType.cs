namespace Zephyrine;

/// <summary>What an objective counts.</summary>
public enum ObjectiveType
{
    CollectCoins,
    Distance,
    Runs,
    Score,
    CollectPowerups,
    CollectSpecialCurrency,
    HeadStarts,
    Resurrects,
    UnlockPowerups,
    UnlockArtifacts,
    UnlockCharacters,
    UnlockCostumes,
    SoldArtifacts,
    UsedPowerMeter,
    DailyChallengesTotal,
    DailyChallengesConsecutive,
    WeeklyChallengesTotal,
    WeeklyChallengesAllTotal,
    CollectablesTotal,
    CollectablesUnique,
    NumHats,
    RegionChallenges,
    Zone_Exit,
    UnlockRegions,
    RegionChallengesTopTierCompleted,
    CollectablesUniqueCat,
    CollectCharacterTokens,
    CollectCharacterTokensSet,
    CollectRegionTokens,
    CollectRegionTokensSet,
    CollectTokens,
    CollectTokensSet,
    Stumbles,
    Jumps,
    Ducks,
    UnlockPets,

    // Older records name the category in the type.
    CollectablesUniqueCategory_0,
    CollectablesUniqueCategory_1,
    CollectablesUniqueCategory_7,
    CollectablesUniqueCategory_8,
    CollectablesUniqueCategory_9,
    CollectablesUniqueCategory_12,
    CollectablesUniqueCategory_13,
}

/// <summary>Over which time an objective counts.</summary>
public enum ObjectiveTimeType
{
    PerRun,
    OverTime,
    LifeTime,
}

/// <summary>What a run must not do while an objective counts.</summary>
public enum ObjectiveFilterType
{
    None,
    WithoutCoins,
    WithoutPowerups,
    WithoutStumble,
    WithoutSaveMe,
}
