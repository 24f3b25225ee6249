namespace Zephyrine;

/// <summary>How well a player knew the game when the introductions began.</summary>
public enum UserCohort
{
    Undefined,
    NewPlayer,
    Beginner,
    Experienced,
}

/// <summary>How far the introductions have come.</summary>
public enum FTUEProgress
{
    YetToStart,
    InProgress,
    Completed,
    ForceCompleted,
}

/// <summary>The kind of player who is introduced to the game. The last value combines the others.</summary>
public enum FTUEUserStatus
{
    None,
    ExistingUserFTUE,
    NewUserFTUE,
    CompletedFTUE,
}

/// <summary>The features and screens that the player has been introduced to.</summary>
public sealed class FTUECompletionData : Record
{
    const string LogChannel = "FTUECompletionData";

    [Key("FFTUEPVDK", Always = true)]
    public bool FirstFTUEPopupViewed;

    [Key("FTUEPDK", Always = true)]
    public FTUEProgress FTUEProgress;

    /// <summary>Decided once.</summary>
    [Key("FTUEUCDK", Always = true)]
    public UserCohort FTUEUserCohort;

    /// <summary>The feature that opens next for the player.</summary>
    [Key("FTUEAMDK", Always = true)]
    public FTUEModule ActiveFTUEModule;

    [Key("CFTUES", Always = true)]
    public List<FTUEScreen> CompletedFTUEScreens = [];

    [Key("CFTUEMK", Always = true)]
    public List<FTUEModule> CompletedFTUEModules = [];

    public bool HasCompletedScreenFTUE(FTUEScreen screen) => CompletedFTUEScreens.Contains(screen);

    public bool HasCompletedFTUEModule(FTUEModule module) => CompletedFTUEModules.Contains(module);

    /// <summary>Marks a screen as explained; false when it was already.</summary>
    public bool MarkScreenFTUEComplete(FTUEScreen screen) => Mark(CompletedFTUEScreens, screen, "screens");

    public bool MarkFTUEModuleComplete(FTUEModule module)
    {
        if (module != FTUEModule.Undefined)
            return Mark(CompletedFTUEModules, module, "modules");
        KorvexLog.Warn(LogChannel, "Cannot mark Undefined module type as complete, not updating");
        return false;
    }

    static bool Mark<T>(List<T> completed, T one, string what)
    {
        if (completed.Contains(one))
        {
            KorvexLog.Log(LogChannel, "{0} FTUE already exists in completed {1} list, not updating", one, what);
            return false;
        }
        completed.Add(one);
        return true;
    }
}
