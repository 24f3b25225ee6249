namespace Zephyrine;

/// <summary>The kind of an offer.</summary>
public enum DealDataType
{
    Sale,
    Limited,
    Showcase,
    Normal,
}

/// <summary>Places outside the store where a deal may show itself.</summary>
[Flags]
public enum DealLocation
{
    Title = 1,
    PostGame = 2,
}

/// <summary>How a link opens.</summary>
public enum KorvexOSWebViewLinkType
{
    InGame,
    InGameNav,
    External,
}

/// <summary>An offer for one product: its price and texts, who sees it, and how often it may be used.</summary>
public sealed class DealData : Record
{
    /// <summary>Among the deals of a product the highest wins.</summary>
    [Key("DID", Always = true, Warning = "DealData does NOT contain the DealId!!!!")]
    public int DealId;

    [Key("PID", Always = true, Warning = "DealData does NOT contain the ProductId!!!!")]
    public string ProductId = "";

    [Key("IAPID")]
    public string IapId = "";

    [Key("DPT", Always = true, Warning = "DealData does NOT contain the DealProductType!!!!")]
    public DealProductType ProductType = DealProductType.Unknown;

    [Key("DDT", Always = true, Warning = "DealData does NOT contain the DealType!!!!")]
    public DealDataType DealType;

    [Key("IE", Always = true, Warning = "DealData does NOT contain the IsEnabled!!!!")]
    public bool IsEnabled;

    [Key("CT", Always = true, Warning = "DealData does NOT contain the CostType!!!!")]
    public CostType DealCostType = CostType.RealMoney;

    [Key("DQ")]
    public Dictionary<CostType, int> DealQuantities = [];

    [Key("DECO")]
    public List<ContentPackData> DealContents = [];

    [Key("DC")]
    public List<DealConstraint> DealConstraints = [];

    [Key("P")]
    public string Price = "";

    [Key("IN")]
    public string IconName = "";

    [Key("IIU")]
    public string IconImageUrl = "";

    [Key("INS", IsIdle = true)]
    public bool IsIconShipped;

    [Key("NHEN")]
    public int NumHoursExipireNotification = -1;

    [Key("SCS")]
    public bool ShouldShowOnCurrencyScreen;

    [Key("DSDS")]
    public bool DontShowOnDealScreen;

    [Key("BL")]
    public string ButtonLabel = "";

    /// <summary>The dates are clock readings, the same in every time zone.</summary>
    [Key("ADL")]
    public bool AreDatesLocal;

    [Key("T")]
    public string Title = "";

    [Key("DSC")]
    public string Description = "";

    [Key("SIU")]
    public string ShowcaseImageUrl = "";

    [Key("UST")]
    public bool UseStrikethrough;

    [Key("DOP")]
    public bool DisableOnPurchase;

    [Key("DOPT")]
    public string DisableOnPurchaseText = "已购买";

    /// <summary>Minutes from the first time it is active.</summary>
    [Key("DU")]
    public int Duration;

    [Key("SP")]
    public bool ShouldShowPrompt;

    [Key("PT")]
    public string PromptTitle = "";

    [Key("PD")]
    public string PromptDescription = "";

    [Key("PNB")]
    public string? PromptNegativeButton;

    [Key("PPB")]
    public string? PromptPositiveButton;

    [Key("LU")]
    public string LinkURL = "";

    [Key("LTP")]
    public KorvexOSWebViewLinkType LinkType = KorvexOSWebViewLinkType.External;

    [Key("LD")]
    public string LinkDesc = "";

    [Key("SLC")]
    public bool ShowLinkConfirmation;

    /// <summary>Joined <see cref="DealLocation"/>s; the store always shows it.</summary>
    [Key("DLM")]
    public int DisplayLocationMask;

    [Key("SD")]
    public DateTime StartDate;

    [Key("TD")]
    public DateTime TimerDate;

    [Key("ED")]
    public DateTime EndDate;

    [Key("MnAV")]
    public string MinApplicationVersion = "1.11";

    [Key("MxAV")]
    public string MaxApplicationVersion = "";

    [Key("LIMITS")]
    public List<Limiter> DealLimits = [];

    [Key("SLNA", IsIdle = true)]
    public bool SendLocNotWhenLimiterResets;

    [Key("LNMWLR", IsIdle = true)]
    public string LocNotMsgWhenLimitsReset = "{0} is available now!";

    [Key("CSPC")]
    public int CanShowPromptCount = 1;

    /// <summary>Seconds.</summary>
    [Key("PIIS")]
    public int PromptIntervalInSeconds;

    [Key("PIU")]
    public string? PromptImageUrl;

    // What this player did with it.
    [Key("DUS")]
    public bool DurationStarted;

    [Key("HSPC")]
    public int HasShownPromptCount;

    [Key("PSAT")]
    public DateTime PromptShowAgainTime;

    [Key("HSD")]
    public bool HasSeenDeal;

    /// <summary>What is sold once is sold out for him.</summary>
    [Key("BOUGHT")]
    public bool IsBought;

    /// <summary>The configuration names it no longer. What the player did with it is kept, as it may come back.</summary>
    public bool IsWithdrawn;

    protected override bool DatesAreLocal => AreDatesLocal;

    public bool IsDealAvailableForVersion() => Audience.Includes(MinApplicationVersion, MaxApplicationVersion);

    /// <summary>A deal without an end never expires.</summary>
    public bool IsDealExpired() => KorvexDateTimeHelper.IsDateTimeValid(EndDate) && Time.LocalNow >= EndDate;

    /// <summary>It will never come back, and would not begin anew either if the save knew nothing of it.</summary>
    public bool IsForgettable =>
        !DurationStarted && !IsBought && (IsDealExpired() || DealConstraintsStatus() == DealConstraintStatus.FailedMax);

    /// <summary>It has begun and not ended.</summary>
    public bool IsRunning => Time.LocalNow >= StartDate && (!KorvexDateTimeHelper.IsDateTimeValid(EndDate) || Time.LocalNow <= EndDate);

    /// <summary>It has a place in the store now, and in this player's.</summary>
    public bool IsOffered => IsRunning && IsFor;

    /// <summary>Nothing but its time stands between it and this player.</summary>
    public bool IsFor =>
        IsEnabled
        && !IsWithdrawn
        && Limit is not { Uses: <= 0 }
        && IsDealAvailableForVersion()
        && DealConstraintsStatus() == DealConstraintStatus.Success;

    /// <summary>From when on its end is counted down to, and that end: never, where it has none.</summary>
    public (DateTime Timer, DateTime End) EndDates =>
        KorvexDateTimeHelper.IsDateTimeValid(EndDate) ? (TimerDate, EndDate) : (DateTime.MaxValue, DateTime.MaxValue);

    /// <summary>How long it still runs, for a deal that shows its end already; otherwise zero.</summary>
    public TimeSpan TimeLeft => Time.LocalNow is var now && now >= TimerDate && now <= EndDate ? EndDate - now : TimeSpan.Zero;

    /// <summary>A maximum that is exceeded outweighs every minimum: the deal will never come back.</summary>
    public DealConstraintStatus DealConstraintsStatus()
    {
        var player = GameProfile.GetActiveUserData();
        if (DealConstraints.Exists(c => !c.HasMetMaxConstraint(player)))
            return DealConstraintStatus.FailedMax;
        return DealConstraints.TrueForAll(c => c.HasMetMinConstraint(player)) ? DealConstraintStatus.Success : DealConstraintStatus.Failed;
    }

    /// <summary>Only the first limiter counts.</summary>
    Limiter? Limit => DealLimits.FirstOrDefault();

    /// <summary>Its uses are spent for now.</summary>
    public bool ShouldDisableFromLimiter() => Limit is { } limit && !limit.AreUsesAvailable();

    /// <summary>Counts a use; true when it was the last one for now.</summary>
    public bool UseWithLimiter() => Limit is { } limit && !limit.Use();

    public string GetLimiterText() => Limit?.GetTextTillNextAvailable() ?? "";
}
