namespace Zephyrine;

/// <summary>Whether new players are introduced to the game.</summary>
[Line("FTUE", 84, 1239)]
public sealed class FTUEConfigData : ConfigData
{
    [Key("FTUEIE")]
    public bool IsEnabled;
}

/// <summary>The number of runs up to which a player counts as a beginner.</summary>
[Line("FTUECohort", 104, 1239)]
public sealed class FTUECohortConfigData : ConfigData
{
    [Key("RCFFTUECK")]
    public int RunsCountForFTUE_Cohort;
}

/// <summary>Features that open one after another with the number of runs.</summary>
[Line("ModuleBasedFTUE", 104, 1239)]
public sealed class ModuleBasedFTUEConfigData : ConfigData
{
    [Key("MBFTUEEK")]
    public bool IsEnabled;

    [Key("FTUESK")]
    public List<FTUEModuleData> Modules = [];

    /// <summary>Modules that need at least this many runs switch their text <see cref="SecTextRunCap"/> runs early.</summary>
    [Key("FTUERTK")]
    public int RunThreshold;

    [Key("FTUESTRCK")]
    public int SecTextRunCap;
}

/// <summary>One feature that opens after some runs.</summary>
public sealed class FTUEModuleData : Record
{
    [Key("FTUEMNK")]
    public FTUEModule ModuleName;

    [Key("FTUEISEK")]
    public bool IsModuleEnabled;

    [Key("FTUERRK")]
    public int RunsRequirement;

    [Key("FTUETTK")]
    public PostGameFTUETriggerType TriggerType;

    [Key("FTUETTMK")]
    public string? TooltipMessage;

    [Key("FTUEBNK")]
    public string? ButtonName;

    [Key("FTUEPTK")]
    public string? PrimaryText;

    [Key("FTUESTK")]
    public string? SecondaryText;

    [Key("FTUEBTDK", Always = true)]
    public List<FeatureKnobs> ButtonsToDisable = [];
}

/// <summary>Pages that explain a screen at its first visit.</summary>
[Line("ScreenBasedFTUE", 104, 1239)]
public sealed class ScreenBasedFTUEConfigData : ConfigData
{
    [Key("SBFTUEEK")]
    public bool IsEnabled;

    [Key("FTUESK")]
    public List<FTUEScreenData> Screens = [];
}

/// <summary>The explanation of one screen.</summary>
public sealed class FTUEScreenData : Record
{
    [Key("FTUESDSNK")]
    public FTUEScreen ScreenName;

    [Key("FTUESDTK")]
    public string? Title;

    [Key("FTUESDECIK")]
    public bool EnableCommonImage;

    [Key("FTUESDSK")]
    public bool IsShipped;

    [Key("FTUESDIURLK")]
    public string? ImageURL;

    [Key("FTUESDICNK")]
    public string? IconName;

    [Key("FTUESDPK")]
    public List<FTUEPageData> Pages = [];
}

/// <summary>One page of an explanation.</summary>
public sealed class FTUEPageData : Record
{
    [Key("FTUEPDIDK", IsIdle = true)]
    public int Id;

    [Key("FTUEPDSK")]
    public bool IsShipped;

    [Key("FTUEPDUCIK", IsIdle = true)]
    public bool UseCustomImage;

    [Key("FTUEPDIURLK")]
    public string? ImageURL;

    [Key("FTUEPDMSGK")]
    public string? Message;

    [Key("FTUEPDICNK")]
    public string? IconName;
}
