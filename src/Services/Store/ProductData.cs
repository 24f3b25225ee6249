namespace Zephyrine;

/// <summary>One thing that the store sells.</summary>
public sealed class ProductData : Record
{
    /// <summary>For characters and regions, their number.</summary>
    [Key("PID")]
    public string ProductId = "";

    /// <summary>The payment service's ids for the product.</summary>
    [Key("IAPIDS")]
    public List<string> IapIds = [];

    [Key("PT")]
    public DealProductType ProductType = DealProductType.Unknown;

    [Key("IE")]
    public bool IsEnabled;

    [Key("IN")]
    public string IconName = "";

    [Key("T")]
    public string Title = "";

    [Key("D")]
    public string Description = "";

    [Key("C")]
    public List<ContentPackData> Contents = [];

    [Key("Q")]
    public Dictionary<CostType, int> Quantities = [];

    [Key("CT")]
    public CostType DealCostType = CostType.RealMoney;

    [Key("IIU")]
    public string IconImageUrl = "";

    [Key("IIS", IsIdle = true)]
    public bool IsIconShipped;

    /// <summary>A whole number; for real money, the text that is shown.</summary>
    [Key("P")]
    public string Price = "";

    [Key("DOP")]
    public bool DisableOnPurchase;

    [Key("DOPT")]
    public string DisableOnPurchaseText = "已购买";

    /// <summary>The dates are clock readings, the same in every time zone.</summary>
    [Key("ADL")]
    public bool AreDatesLocal;

    [Key("IDR")]
    public bool IsDealRequired;

    [Key("SD")]
    public DateTime StartDate;

    [Key("ED")]
    public DateTime EndDate;

    [Key("MnAV")]
    public string MinApplicationVersion = "1.11";

    [Key("MxAV")]
    public string MaxApplicationVersion = "";

    protected override bool DatesAreLocal => AreDatesLocal;

    /// <summary>The id under which the payment service sells it now; the active deal may choose another one.</summary>
    public string IapId
    {
        get => _iapId.Length > 0 ? _iapId : ProductId;
        private set => _iapId = value;
    }
    string _iapId = "";

    public void SetIapIdIdx(string inIapId)
    {
        if (IapIds.Contains(inIapId))
            IapId = inIapId;
        else
            KorvexAssert.Code($"Deal IAP ID \"{inIapId}\" does not exist in ProductData IAP IDs list.", KorvexAssert.Type.Always);
    }

    public bool IsProductAvailableForVersion() => Audience.Includes(MinApplicationVersion, MaxApplicationVersion);

    /// <summary>Whether the product's season has begun and not ended.</summary>
    public bool IsInSeason => Time.LocalNow >= StartDate && (!KorvexDateTimeHelper.IsDateTimeValid(EndDate) || Time.LocalNow <= EndDate);
}
