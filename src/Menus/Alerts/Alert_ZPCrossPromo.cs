namespace Zephyrine;

/// <summary>What a message to players says, for whom it is, and what its buttons do.</summary>
public sealed class Alert_ZPCrossPromo : Record
{
    public enum PromoAlertType
    {
        Dialog,
        ImageDialog,
    }

    public enum ConditionalAlertType
    {
        None,
        ShowIfPurchased,
        HideIfPurchased,
    }

    [Key("ID", Warning = "ZPCrossPromo does NOT contain ID!!!!")]
    public int ID;

    [Key("E", Always = true, Warning = "ZPCrossPromo does NOT contain the IsEnabled!!!!")]
    public bool IsEnabled;

    [Key("LR")]
    public KorvexLocaleRequirements LocaleRequirements = new();

    [Key("SD", Warning = "ZPCrossPromo does NOT contain the Title!!!!")]
    public string Title = "";

    [Key("LD")]
    public string Desc = "";

    [Key("AT", Warning = "ZPCrossPromo does NOT contain the ActionButtonText!!!!")]
    public string ActionButtonText = "";

    /// <summary>Empty for a single button.</summary>
    [Key("DT")]
    public string DismissButtonText = "";

    [Key("U")]
    public string Url = "";

    /// <summary>Names of the values that the address also tells.</summary>
    [Key("UP")]
    public List<string> UrlParameters = [];

    /// <summary>A screen of the game, or "URL_InGame", "URL_InGameNav" or "URL_External".</summary>
    [Key("SN")]
    public string SceneName = "";

    [Key("ALT")]
    public PromoAlertType AlertType;

    [Key("IU")]
    public string ImageURL = "";

    [Key("IIS", IsIdle = true)]
    public bool IsImageShipped;

    [Key("USIS")]
    public bool UseSourceImageSize;

    [Key("ADL")]
    public bool AreDatesLocal;

    [Key("ALP")]
    public AlertMessagePriority Priority = AlertMessagePriority.Normal;

    [Key("CR")]
    public int CoinReward;

    [Key("GR")]
    public int GemReward;

    [Key("TV")]
    public string TargetVersion = "";

    /// <summary>1 for that version only, 2 for all others, 3 up to it, 4 from it on.</summary>
    [Key("TT")]
    public int TargetType;

    [Key("SNA", IsIdle = true)]
    public bool ShowNativeAlert;

    [Key("LDB")]
    public string DescBottom = "";

    [Key("STD", Always = true)]
    public DateTime StartDate;

    [Key("ED", Always = true)]
    public DateTime EndDate;

    [Key("CA")]
    public bool ConditionalAlert;

    [Key("ACT", Always = true)]
    public ConditionalAlertType AlertConditionType;

    [Key("RT")]
    public string RewardTitle = "";

    [Key("SCD")]
    public Dict SceneData = [];

    /// <summary>The things that the condition asks about.</summary>
    [Key("ITD")]
    public Dict ItemData = [];

    [Key("RL")]
    public List<RewardData> RewardList = [];

    /// <summary>The first entry stands in for rewards that the player has already.</summary>
    [Key("ALRD")]
    public List<RewardData> alternateReward = [];

    [Key("TPSDK")]
    public bool Top_Priority_Solo;

    protected override bool DatesAreLocal => AreDatesLocal;
}
