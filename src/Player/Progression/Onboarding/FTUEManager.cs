using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>
/// Introduces new players to the game: features open one after another with the number of runs, and each screen is explained at the first
/// visit. For players who know the game, all is open from the start.
/// </summary>
public static class FTUEManager
{
    static readonly PerGame<FTUEModule> _trigger = new();

    /// <summary>The feature that the last run has opened, until it is announced.</summary>
    public static FTUEModule ActiveFTUEModuleTrigger
    {
        get => _trigger.Value;
        set => _trigger.Value = value;
    }

    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;
    static FTUECompletionData Known => Profile.FTUECompletionData;
    static ModuleBasedFTUEConfigData Steps => ConfigData.Latest<ModuleBasedFTUEConfigData>();
    static ScreenBasedFTUEConfigData Explained => ConfigData.Latest<ScreenBasedFTUEConfigData>();
    internal static int Runs => GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(Stat.TotalRuns);

    /// <summary>Whether there are introductions at all.</summary>
    public static bool CanShowFTUE => ConfigData.Latest<FTUEConfigData>().IsEnabled;

    /// <summary>Decides once how well the player knows the game. Call it when the whole configuration is read.</summary>
    public static void VerifyUserCohort()
    {
        if (!CanShowFTUE || !Explained.IsEnabled && !Steps.IsEnabled)
            return;
        if (Known.FTUEUserCohort == UserCohort.Undefined)
            FindCohort();
        if (Known is { FTUEUserCohort: UserCohort.NewPlayer, ActiveFTUEModule: FTUEModule.Undefined })
            AimAtNextModule();
    }

    static void FindCohort()
    {
        int runs = Runs;
        Known.FTUEUserCohort =
            runs == 0 ? UserCohort.NewPlayer
            : runs > ConfigData.Latest<FTUECohortConfigData>().RunsCountForFTUE_Cohort ? UserCohort.Experienced
            : UserCohort.Beginner;
        if (Known.FTUEUserCohort == UserCohort.Experienced)
            ShowTutorialMessaages(false);
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>A save from another device was merged into a new installation: the player may know the game already.</summary>
    public static void OnCloudResolveCompleted()
    {
        Known.FTUEUserCohort = UserCohort.Undefined;
        VerifyUserCohort();
    }

    // Features

    public static FTUEModuleData? GetFTUEDataForModule(FTUEModule module)
    {
        if (Steps.IsEnabled)
            foreach (var step in Steps.Modules)
                if (step.ModuleName == module)
                    return step;
        return null;
    }

    /// <summary>Whether a feature is open. One that this game does not know keeps nothing closed.</summary>
    public static bool HasCompletedFTUEModule(FTUEModule module) =>
        module == FTUEModule.Undefined
        || Known.FTUEUserCohort != UserCohort.NewPlayer
        || !CanShowFTUE
        || GetFTUEDataForModule(module) is not { IsModuleEnabled: true }
        || Known.HasCompletedFTUEModule(module);

    public static bool HasCompletedAllFTUEModules() => Steps.Modules.TrueForAll(m => HasCompletedFTUEModule(m.ModuleName));

    /// <summary>After a run: opens the features that its number brings, and announces one of them.</summary>
    public static void SetPostGameFTUETrigger()
    {
        ActiveFTUEModuleTrigger = FTUEModule.Undefined;
        int runs = Runs;
        foreach (var step in Steps.Modules)
        {
            if (runs < step.RunsRequirement || HasCompletedFTUEModule(step.ModuleName))
                continue;
            Known.MarkFTUEModuleComplete(step.ModuleName);
            if (runs > step.RunsRequirement || IsSwitchedOff(step.ModuleName))
                continue;
            ActiveFTUEModuleTrigger = step.ModuleName;
            break;
        }
        AimAtNextModule();
    }

    /// <summary>The configuration has switched the feature off, so no number of runs opens it.</summary>
    static bool IsSwitchedOff(FTUEModule module) =>
        module switch
        {
            FTUEModule.Perks => !PotionCatalogue.Config.IsEnabled,
            FTUEModule.DCM => !DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: false),
            _ => false,
        };

    /// <summary>Makes the first closed feature the next one for the player.</summary>
    static void AimAtNextModule()
    {
        if (Steps.Modules.Find(m => !HasCompletedFTUEModule(m.ModuleName)) is { } next)
            Known.ActiveFTUEModule = next.ModuleName;
    }

    /// <summary>The player's runs so far, and the number with which a feature opens.</summary>
    public static (int Done, int Needed) GetRunsForFtueModule(FTUEModule module) =>
        GetFTUEDataForModule(module) is { } step ? (Math.Min(Runs, step.RunsRequirement), step.RunsRequirement) : default;

    /// <summary>Whether a button is closed because the player has not reached the next feature yet.</summary>
    public static bool IsShut(FeatureKnobs button) =>
        !HasCompletedFTUEModule(Known.ActiveFTUEModule)
        && GetFTUEDataForModule(Known.ActiveFTUEModule)?.ButtonsToDisable.Contains(button) == true;

    /// <summary>The text in the place of a closed feature.</summary>
    public static string GetLockedTextForFtueModule(FTUEModule module)
    {
        if (GetFTUEDataForModule(module) is not { } step || HasCompletedFTUEModule(module) || IsSwitchedOff(module))
            return "Module Locked!";
        // At least one, because features open after a run, also when the configuration has lowered the number since.
        int runs = Runs,
            left = Math.Max(1, step.RunsRequirement - runs);
        bool isFar = runs < step.RunsRequirement - (step.RunsRequirement < Steps.RunThreshold ? 1 : Steps.SecTextRunCap);
        if ((isFar ? step.PrimaryText : step.SecondaryText ?? step.PrimaryText) is { Length: > 0 } own)
            return own.Replace("{0}", left.ToString());
        string text = module switch
        {
            FTUEModule.Objectives => isFar
                ? "Unlock objectives to level up faster! {0} more run{1} to unlock!"
                : "Objectives unlock in just {0} more run{1}! Adventure awaits!",
            FTUEModule.DailyChallenges => isFar
                ? "Challenges offer big rewards! {0} run{1} are left to unlock them!"
                : "Rewards are almost here! {0} run{1} to unlock challenges!",
            FTUEModule.DCM => isFar
                ? "{0} run{1} to unlock!Collecting Totems gives you boosts & new runners!"
                : "Just {0} run{1} to unlock Totems! Boosts & runners await!",
            FTUEModule.Perks => isFar
                ? "Only {0} run{1} to unlock Perks! Spend Perks to boost your run!"
                : "Powerful Perks are almost here! Just {0} run{1} left!",
            _ => "Module Locked!",
        };
        return Strings.Say(text, left, left > 1 ? "s" : "");
    }

    // Screens

    static FTUEModule ModuleOf(FTUEScreen screen) =>
        screen switch
        {
            FTUEScreen.DailyChallenges or FTUEScreen.WeeklyChallenges => FTUEModule.DailyChallenges,
            FTUEScreen.GlobalChallenges => FTUEModule.GlobalChallenges,
            FTUEScreen.Objectives => FTUEModule.Objectives,
            FTUEScreen.DailyTotems => FTUEModule.DCM,
            FTUEScreen.Perks => FTUEModule.Perks,
            _ => FTUEModule.Undefined,
        };

    public static FTUEScreenData? GetFTUEDataForScreen(FTUEScreen screen) =>
        Explained.IsEnabled ? Explained.Screens.Find(s => s.ScreenName == screen) : null;

    /// <summary>Whether a screen has an explanation that the player can open.</summary>
    public static bool CanExplain(FTUEScreen screen) =>
        CanShowFTUE && HasCompletedFTUEModule(ModuleOf(screen)) && GetFTUEDataForScreen(screen) is not null;

    /// <summary>The explanation to show when a screen opens; null when there is none, or the player has seen it.</summary>
    public static FTUEScreenData? TakeExplanation(FTUEScreen screen)
    {
        if (
            !CanShowFTUE
            || !HasCompletedFTUEModule(ModuleOf(screen))
            || Known.FTUEProgress is FTUEProgress.Completed or FTUEProgress.ForceCompleted
            || Known.HasCompletedScreenFTUE(screen)
        )
            return null;
        if (Known.FTUEProgress == FTUEProgress.YetToStart)
            Known.FTUEProgress = FTUEProgress.InProgress;
        return GetFTUEDataForScreen(screen);
    }

    /// <summary>The player has read the explanation of a screen.</summary>
    public static void MarkScreenFTUEComplete(FTUEScreen screen)
    {
        if (!Explained.IsEnabled || !Known.MarkScreenFTUEComplete(screen))
            return;
        if (Explained.Screens.TrueForAll(s => Known.HasCompletedScreenFTUE(s.ScreenName)))
            Finish(FTUEProgress.Completed);
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>Lets all screens be explained once more, or none.</summary>
    public static void ShowTutorialMessaages(bool show)
    {
        Known.FirstFTUEPopupViewed = !show;
        Known.CompletedFTUEScreens = show ? [] : [.. Known.CompletedFTUEScreens.Union(Explained.Screens.Select(s => s.ScreenName))];
        Finish(show ? FTUEProgress.YetToStart : FTUEProgress.ForceCompleted);
    }

    static void Finish(FTUEProgress progress)
    {
        (Known.FTUEProgress, Profile.ShowFTUEMessages) = (progress, progress == FTUEProgress.YetToStart);
        ZPPersistentData.Instance.SetDelayedSerialize();
    }
}
