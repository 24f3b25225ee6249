namespace Zephyrine;

/// <summary>Rules of the game that the configuration may change.</summary>
public static class GameplayDesignManager
{
    /// <summary>With this feature, the offer of a revival uses the configuration's texts.</summary>
    public const string FeatureName_SaveMe_UIChanges = "SMUI";

    static SaveMeConfigData SaveMe => ConfigData.Latest<SaveMeConfigData>();
    static GameplayDesignConfigData Controls => ConfigData.Latest<GameplayDesignConfigData>();

    /// <summary>Whether a swipe where no turn is near has no effect at all.</summary>
    public static bool OnlyTurnSwiping => Controls.OnlyTurnSwiping;

    /// <summary>Whether such a swipe costs only a little speed, and does not bring the pack closer.</summary>
    public static bool IgnoreStumblesOnSwipe => Controls.IgnoreStumblesOnSwipe;
    public static string RunAgainText => SaveMe.RunAgainText;
    public static string ContinueText => SaveMe.ContinueText;
    public static int VideoSaveMesPresentedPerRun => SaveMe.VideoSaveMesPresentedPerRun;

    /// <summary>The price of the first revival of a run, in gems.</summary>
    public static int CostPerSaveMe => SaveMe.CostPerSaveMe;
}
