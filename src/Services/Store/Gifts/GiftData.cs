namespace Zephyrine;

/// <summary>A pack that is sold for money, with the publisher's number for it.</summary>
/// <param name="Price">In yuan. A free pack comes with another purchase.</param>
public sealed record GiftData(string ProductId, string Title, string Description, int Price, params List<ContentPackData> Goods)
{
    /// <summary>The number by which the publisher's letters name it; the game's own packs have none.</summary>
    public int ItemId { get; init; }
    public string IconName { get; init; } = "Gift";

    /// <summary>Whether a player can buy it more than once.</summary>
    public bool CanRepeatBuy { get; init; }

    /// <summary>A product whose lasting effect comes with the pack.</summary>
    public string? Unlocks { get; init; }

    /// <summary>Only for players with a contract outside the game, such as that of a telephone.</summary>
    public bool IsTiedToContract { get; init; }

    /// <summary>The store's entry for the pack.</summary>
    public StoreItemInfo ToStoreItem() =>
        new(
            new()
            {
                ProductId = ProductId,
                ProductType = DealProductType.ContentPack,
                IsEnabled = true,
                Title = Title,
                Description = Description,
                IconName = IconName,
                DealCostType = CostType.RealMoney,
                Price = $"¥{Price}",
                Contents = Goods,
                DisableOnPurchase = !CanRepeatBuy,
                IsDealRequired = Price == 0 || IsTiedToContract,
            }
        )
        {
            EstimatedRetailPrice = Price,
        };
}
