using static Zephyrine.GiftSystem.GiftShowType;

namespace Zephyrine;

/// <summary>The packs that one screen offers, and which of them is next. Packs that the player has bought are left out.</summary>
public sealed class GiftDialogData(GiftSystem.GiftShowType showType, params string[] products)
{
    /// <summary>The number of packs that take turns. When one is bought, the next in the list joins them.</summary>
    const int InTurn = 3;

    readonly List<string> _products = [.. products],
        _featured = [];
    int _current = -1;

    public GiftSystem.GiftShowType ShowType { get; set; } = showType;

    // Values that only the publisher's tools use.
    public int PopNum { get; set; }
    public int PopProbailty { get; set; }
    public bool HotArea { get; set; }
    public bool ThirdPay { get; set; }

    List<string> Left => _products.FindAll(GiftSystem.isAvailableGift);

    public int Count => Left.Count;

    /// <summary>The next pack to show, or null.</summary>
    public StoreItemInfo? GetNextProduct() => Step(1);

    /// <summary>The last pack before the present one, or null.</summary>
    public StoreItemInfo? GetPreviousProduct() => Step(-1);

    StoreItemInfo? Step(int way)
    {
        var left = Left;
        if (left.Count == 0 || ShowType == Close)
            return null;
        int inTurn = Math.Min(left.Count, InTurn);
        int pick = ShowType switch
        {
            Sequence => _current = way > 0 ? (_current + 1) % inTurn : (Math.Max(_current, 0) - 1 + inTurn) % inTurn,
            GiftSystem.GiftShowType.Random => World.Current.Random.Next(left.Count),
            _ => 0,
        };
        return ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(left[pick]);
    }

    /// <param name="isFeatured">The pack can also be shown apart from the others.</param>
    public void AddProduct(string product, bool isFeatured)
    {
        if (!_products.Contains(product))
            _products.Add(product);
        _featured.Remove(product);
        if (isFeatured)
            _featured.Add(product);
    }

    /// <summary>Removes the last featured pack from the screen's turns and returns it; null when there is none.</summary>
    public string? TakeFeatured()
    {
        if (ShowType == Close || _featured.Count == 0)
            return null;
        string product = _featured[^1];
        _featured.Remove(product);
        _products.Remove(product);
        return product;
    }
}
