namespace Zephyrine;

/// <summary>How much a player knew when he was first shown around.</summary>
public enum UserCohort
{
    Undefined,
    NewPlayer,
    Beginner,
    Experienced,
}

/// <summary>How far a player has been shown around.</summary>
public enum FTUEProgress
{
    YetToStart,
    InProgress,
    Completed,
    ForceCompleted,
}

/// <summary>What kind of player is being shown around. The last one joins the bits of the others.</summary>
public enum FTUEUserStatus
{
    None,
    ExistingUserFTUE,
    NewUserFTUE,
    CompletedFTUE,
}

/// <summary>What the player has been shown of the menus.</summary>
public sealed class FTUECompletionData : Record
{
    const string LogChannel = "FTUECompletionData";

    [Key("FFTUEPVDK", Always = true)]
    public bool FirstFTUEPopupViewed;

    [Key("FTUEPDK", Always = true)]
    public FTUEProgress FTUEProgress;

    /// <summary>Found out once.</summary>
    [Key("FTUEUCDK", Always = true)]
    public UserCohort FTUEUserCohort;

    /// <summary>What the player is working towards.</summary>
    [Key("FTUEAMDK", Always = true)]
    public FTUEModule ActiveFTUEModule;

    [Key("CFTUES", Always = true)]
    public List<FTUEScreen> CompletedFTUEScreens = [];

    [Key("CFTUEMK", Always = true)]
    public List<FTUEModule> CompletedFTUEModules = [];

    public bool HasCompletedScreenFTUE(FTUEScreen screen) => CompletedFTUEScreens.Contains(screen);

    public bool HasCompletedFTUEModule(FTUEModule module) => CompletedFTUEModules.Contains(module);

    /// <summary>False when it was marked before.</summary>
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
