namespace Zephyrine;

/// <summary>The features that open one after another.</summary>
public enum FTUEModule
{
    Undefined,
    BaseRun,
    Objectives,
    DailyChallenges,
    DCM,
    Perks,
    GlobalChallenges,
}

/// <summary>How a newly opened feature is announced after a run.</summary>
public enum PostGameFTUETriggerType
{
    None,
    Popup,
    Tooltip,
}

/// <summary>Buttons that can stay closed until a feature opens.</summary>
public enum FeatureKnobs
{
    Unknown,
    Maps,
    Perks,
    Store,
    DCM,
    Character,
    NoticeBoard,
    Winback,
    Objectives,
    DailyChallenges,
    WeeklyChallenges,
    GlobalChallenges,
    Leaderboard,
    Stats,
    Artifacts,
}

/// <summary>Screens that are explained at the first visit.</summary>
public enum FTUEScreen
{
    Undefined,
    DailyChallenges,
    WeeklyChallenges,
    GlobalChallenges,
    Maps,
    PowerUps,
    Upgrades,
    Objectives,
    DailyTotems,
    Perks,
    Artifacts,
    Runner,
}
