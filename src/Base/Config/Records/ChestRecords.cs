namespace Zephyrine;

/// <summary>A kind of chest and what may be in it.</summary>
[Line("Chest", 39, 1232)]
public sealed class ChestConfigData : ConfigData
{
    const string LogChannel = "ChestConfigData";

    [Key("MnAV")]
    public string? MinAppVer;

    [Key("MxAV")]
    public string? MaxAppVer;

    [Key("ID", Default = null, Omit = null)]
    public string? ID = "";

    [Key("DN", Default = null, Omit = null)]
    public string? DisplayName = "INVALID";

    [Key("CT")]
    public ContainerType ContainerType = ContainerType.Chest;

    [Key("L", Always = true)]
    public List<ChestContent> PossibleContents = [];

    /// <summary>Whether it is for this version of the game, and never opens on nothing.</summary>
    public bool IsValid()
    {
        if (!Audience.Includes(MinAppVer, MaxAppVer))
            return false;
        int empty = PossibleContents.FindIndex(content => content.Rewards.Count == 0);
        KorvexLog.ErrorIf(PossibleContents.Count == 0, LogChannel, "Chest has no contents {0}", ID);
        KorvexLog.ErrorIf(empty >= 0, LogChannel, "Chest has no rewards at contents {0}", empty);
        return PossibleContents.Count > 0 && empty < 0;
    }
}

/// <summary>The chest that a streak of daily challenges earns, by its length.</summary>
[Line("StreakChests", 40, 1212)]
public sealed class DailyChallengeStreakChestConfigData : ConfigData
{
    [Key("S", Always = true)]
    public List<ChestBoundary> StreakToChestMap = [];

    [Key("MnAV")]
    public string MinApplicationVersion = "";

    [Key("MxAV")]
    public string MaxApplicationVersion = "";

    internal override bool IsInForce => IsValid();

    public bool IsValid() => Audience.Includes(MinApplicationVersion, MaxApplicationVersion);
}

/// <summary>The chest that lies on the track, by the player's rank.</summary>
[Line("InGameChestsLevels", 41, 1233)]
public sealed class InGameStreakChestConfigData : ConfigData
{
    [Key("MnAV", Always = true)]
    public string? MinAppVer;

    [Key("MxAV", Always = true)]
    public string? MaxAppVer;

    [Key("L", Always = true)]
    public List<ChestBoundary> StreakToChestMap = [];

    public bool IsValid() => Audience.Includes(MinAppVer, MaxAppVer);
}
