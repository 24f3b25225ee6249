namespace Zephyrine;

/// <summary>When the game suggests connecting to a social network.</summary>
public sealed class Alert_SocialPopup : Record
{
    [Key("E", Always = true, Warning = "ZPCrossPromo does NOT contain the IsEnabled!!!!", IsIdle = true)]
    public bool IsEnabled;

    [Key("ITIM", IsIdle = true)]
    public int IntervalTimeInMinutes;

    [Key("CTPIPG")]
    public bool CanTriggerPopupInPostGame;

    /// <summary>Per cent.</summary>
    [Key("POPHS")]
    public float PercentageOfPlayerHighScore;

    [Key("NOGF")]
    public int NoOfGamesFlag;

    [Key("LBPC", IsIdle = true)]
    public int LeaderBoardPopupControl;

    /// <summary>The title makes the suggestion at most so many times.</summary>
    [Key("TPC", IsIdle = true)]
    public int TitlePopupControl;
}
