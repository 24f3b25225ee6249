namespace Zephyrine;

/// <summary>The sale of a region. The store sets it from the deals that run now.</summary>
public sealed class RegionDealData
{
    public DateTime SaleStartDate,
        SaleEndDate;

    /// <summary>0 when there is no sale.</summary>
    public int SalePrice;
    public CostType SaleCostType = CostType.None;

    public bool IsOnSale => Time.LocalNow >= SaleStartDate && Time.LocalNow <= SaleEndDate;
}
