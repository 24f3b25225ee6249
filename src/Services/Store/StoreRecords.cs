namespace Zephyrine;

/// <summary>A product of the store.</summary>
[Line("ProductData", 35, 1237)]
public sealed class ProductConfigData : WrappedConfigData<ProductData>
{
    public ProductData ProdData => Body;
}

/// <summary>An offer for a product.</summary>
[Line("DealData", 36, 1225)]
public sealed class DealConfigData : WrappedConfigData<DealData>
{
    public DealData DealDataInstance => Body;
}

/// <summary>The page that sells real goods.</summary>
[Line("Merchandise", 16, 1236)]
public sealed class MerchandiseConfigData : WrappedConfigData<MerchandiseData>
{
    public MerchandiseData CurrMerchandiseData => Body;

    internal override bool IsForToday => Time.LocalNow >= Body.StartDate;
}

/// <summary>The products of the mini shop, in their order.</summary>
[Line("MiniShopProductData", 81, 1237)]
public sealed class MiniShopProductConfigData : ConfigData
{
    [Key("PIFMSKDK")]
    public List<string> ProductIdListForMiniStore = [];
}

/// <summary>The products on the title screen, in their order.</summary>
[Line("TitleScreenStore", 36, 1281)]
public sealed class TitleScreenStoreConfigData : ConfigData
{
    [Key("O")]
    public List<string> ProductIdOrder = [];
}

/// <summary>The bundles that the title screen advertises.</summary>
[Line("Promotions", 99, 1281)]
public sealed class PromotionsConfigData : ConfigData
{
    [Key("PE", Always = true, Warning = "ZPCrossPromo does NOT contain the IsPromotionsEnabled!!!!")]
    public bool isPromotionsEnabled;

    [Key("PBL", Always = true, Warning = "ZPCrossPromo does NOT contain the promotion bundles list!!!!")]
    public List<PromotionsBundleConfigData> PromotionsbundleList = [];
}

/// <summary>One advertised bundle.</summary>
public sealed class PromotionsBundleConfigData : Record
{
    [Key("ISBK")]
    public bool isSmallBundle;

    [Key("TK")]
    public string title = "";

    [Key("IK")]
    public string iconName = "";

    [Key("IUK")]
    public string iconUrl = "";

    [Key("SDK")]
    public DateTime startDate;

    [Key("EDK")]
    public DateTime endDate;

    [Key("PCK", IsIdle = true)]
    public string? purchaseCost;

    [Key("DK")]
    public string? discountPercent;

    [Key("PK")]
    public int priorityIndex;

    [Key("DEK")]
    public string description = "";

    [Key("PIK")]
    public string productId = "";

    [Key("IDK")]
    public bool isDiscount;

    [Key("IVK")]
    public bool isValue;

    [Key("CTK", IsIdle = true)]
    public CostType CostType = CostType.RealMoney;

    /// <summary>The image ships with the game; set for the store's own bundles.</summary>
    public bool isShippedImage;

    public bool IsBundleExpired => endDate > Epoch.Start && Time.LocalNow >= endDate;

    public TimeSpan GetRemainingTime() => endDate - Time.LocalNow;
}

/// <summary>When freedom from advertisements is offered after a run, in numbers of advertisements.</summary>
[Line("PostGameNoAdsPopup", 102, 1281)]
public sealed class PostGameNoAdsPopupConfigData : ConfigData
{
    [Key("IAAFP")]
    public int initialAdAmountForPopup;

    [Key("CAAFP")]
    public int cooldownAdAmountForPopup;

    [Key("PPU")]
    public int popupsPerUpdate;
}
