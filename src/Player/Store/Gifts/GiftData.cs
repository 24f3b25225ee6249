namespace Zephyrine;

/// <summary>A pack of goods that is sold for money, under the number by which the publisher knows it.</summary>
/// <param name="Price">Yuan. What costs nothing comes with something else.</param>
public sealed record GiftData(string ProductId, string Title, string Description, int Price, params List<ContentPackData> Goods)
{
    /// <summary>By which letters of the publisher name it; the game's own packs have none.</summary>
    public int ItemId { get; init; }
    public string IconName { get; init; } = "Gift";

    /// <summary>Otherwise it is sold once to each player.</summary>
    public bool CanRepeatBuy { get; init; }

    /// <summary>A product whose lasting effect it has beside its goods.</summary>
    public string? Unlocks { get; init; }

    /// <summary>Shown only where something outside the game allows it, such as a telephone contract.</summary>
    public bool IsTiedToContract { get; init; }

    /// <summary>The entry by which the store sells it.</summary>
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
