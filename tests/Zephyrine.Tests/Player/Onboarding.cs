namespace Zephyrine.Tests;

/// <summary>Features that open to a new player one after another.</summary>
static class Onboarding
{
    public static void Begin(params List<FTUEModuleData> steps)
    {
        ConfigData.Latest<FTUEConfigData>().IsEnabled = true;
        var line = ConfigData.Latest<ModuleBasedFTUEConfigData>();
        (line.IsEnabled, line.Modules) = (true, steps);
    }

    /// <param name="after">So many runs.</param>
    /// <param name="shut">What does not answer until then.</param>
    public static FTUEModuleData Opens(FTUEModule module, int after, params List<FeatureKnobs> shut) =>
        new()
        {
            ModuleName = module,
            IsModuleEnabled = true,
            RunsRequirement = after,
            ButtonsToDisable = shut,
        };
}
