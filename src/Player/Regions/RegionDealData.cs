namespace Zephyrine;

/// <summary>The sale of a region; the store sets it from the deals in force.</summary>
public sealed class RegionDealData
{
    public DateTime SaleStartDate,
        SaleEndDate;

    /// <summary>0 is no sale.</summary>
    public int SalePrice;
    public CostType SaleCostType = CostType.None;

    public bool IsOnSale => Time.LocalNow >= SaleStartDate && Time.LocalNow <= SaleEndDate;
}
