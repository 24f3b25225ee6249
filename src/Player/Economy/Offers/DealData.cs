using System.Globalization;

namespace Zephyrine;

/// <summary>The kind of an offer.</summary>
public enum DealDataType
{
    Sale,
    Limited,
    Showcase,
    Normal,
}

/// <summary>Places outside the store where a deal may be shown.</summary>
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

/// <summary>An offer for a product: its price and texts, who sees it, and how often it may be used.</summary>
public sealed class DealData : Record
{
    /// <summary>If a product has several deals, the one with the highest number wins.</summary>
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

    /// <summary>Minutes from the first time that the player sees the deal.</summary>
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

    /// <summary>A sum of <see cref="DealLocation"/>s; the store always shows the deal.</summary>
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

    [Key("PIIS")]
    public int PromptIntervalInSeconds;

    [Key("PIU")]
    public string? PromptImageUrl;

    // What the player has done with the deal.
    [Key("DUS")]
    public bool DurationStarted;

    [Key("HSPC")]
    public int HasShownPromptCount;

    [Key("PSAT")]
    public DateTime PromptShowAgainTime;

    [Key("HSD")]
    public bool HasSeenDeal;

    /// <summary>Whether the player has bought it, and cannot do so again.</summary>
    [Key("BOUGHT")]
    public bool IsBought;

    /// <summary>Whether the configuration no longer contains the deal. The player's progress is kept, because it may return.</summary>
    public bool IsWithdrawn;

    protected override bool DatesAreLocal => AreDatesLocal;

    /// <summary>A price in coins or gems; null when the text is no whole number.</summary>
    public static int? ReadPrice(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out int price)
            ? price
            : null;

    public bool IsDealAvailableForVersion() => Audience.Includes(MinApplicationVersion, MaxApplicationVersion);

    /// <summary>A deal without an end never expires.</summary>
    public bool IsDealExpired() => KorvexDateTimeHelper.IsDateTimeValid(EndDate) && Time.LocalNow >= EndDate;

    /// <summary>
    /// Whether the save can forget the deal: it will never return, and the player has no progress that it would have to remember.
    /// </summary>
    public bool IsForgettable =>
        !DurationStarted && !IsBought && (IsDealExpired() || DealConstraintsStatus() == DealConstraintStatus.FailedMax);

    /// <summary>Whether the deal has begun and not ended.</summary>
    public bool IsRunning => Time.LocalNow >= StartDate && (!KorvexDateTimeHelper.IsDateTimeValid(EndDate) || Time.LocalNow <= EndDate);

    /// <summary>Whether the store offers the deal to this player now.</summary>
    public bool IsOffered => IsRunning && IsFor;

    /// <summary>Whether the deal is meant for this player, at any time.</summary>
    public bool IsFor =>
        IsEnabled
        && !IsWithdrawn
        && Limit is not { Uses: <= 0 }
        && IsDealAvailableForVersion()
        && DealConstraintsStatus() == DealConstraintStatus.Success;

    /// <summary>When the countdown to the deal's end begins, and that end; both lie for ever ahead for a deal without one.</summary>
    public (DateTime Timer, DateTime End) EndDates =>
        KorvexDateTimeHelper.IsDateTimeValid(EndDate) ? (TimerDate, EndDate) : (DateTime.MaxValue, DateTime.MaxValue);

    /// <summary>The time until the end of a deal that shows a countdown; otherwise zero.</summary>
    public TimeSpan TimeLeft => Time.LocalNow is var now && now >= TimerDate && now <= EndDate ? EndDate - now : TimeSpan.Zero;

    /// <summary>Checks maxima first: a player above one will never see the deal, whatever the minima say.</summary>
    public DealConstraintStatus DealConstraintsStatus()
    {
        var player = GameProfile.GetActiveUserData();
        if (DealConstraints.Exists(c => !c.HasMetMaxConstraint(player)))
            return DealConstraintStatus.FailedMax;
        return DealConstraints.TrueForAll(c => c.HasMetMinConstraint(player)) ? DealConstraintStatus.Success : DealConstraintStatus.Failed;
    }

    /// <summary>Only the first limiter counts.</summary>
    Limiter? Limit => DealLimits.FirstOrDefault();

    /// <summary>Whether all uses of the deal are spent for now.</summary>
    public bool ShouldDisableFromLimiter() => Limit is { } limit && !limit.AreUsesAvailable();

    /// <summary>Counts a use; true when it was the last one for now.</summary>
    public bool UseWithLimiter() => Limit is { } limit && !limit.Use();

    public string GetLimiterText() => Limit?.GetTextTillNextAvailable() ?? "";
}
