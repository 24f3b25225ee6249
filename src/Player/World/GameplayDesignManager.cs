namespace Zephyrine;

/// <summary>Rules of play that the configuration may change.</summary>
public static class GameplayDesignManager
{
    /// <summary>With this feature the question after a fall speaks the words of the configuration.</summary>
    public const string FeatureName_SaveMe_UIChanges = "SMUI";

    static SaveMeConfigData SaveMe => ConfigData.Latest<SaveMeConfigData>();
    static GameplayDesignConfigData Controls => ConfigData.Latest<GameplayDesignConfigData>();

    /// <summary>A swipe where no turn is near costs nothing.</summary>
    public static bool OnlyTurnSwiping => Controls.OnlyTurnSwiping;

    /// <summary>Such a swipe costs a little speed, but does not bring the chasers closer.</summary>
    public static bool IgnoreStumblesOnSwipe => Controls.IgnoreStumblesOnSwipe;
    public static string RunAgainText => SaveMe.RunAgainText;
    public static string ContinueText => SaveMe.ContinueText;
    public static int VideoSaveMesPresentedPerRun => SaveMe.VideoSaveMesPresentedPerRun;

    /// <summary>Gems for the first revival of a run.</summary>
    public static int CostPerSaveMe => SaveMe.CostPerSaveMe;
}
