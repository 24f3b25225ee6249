using static Zephyrine.GiftSystem.GiftShowType;

namespace Zephyrine;

/// <summary>The packs that one screen offers, and which of them is next. Packs that the player has bought are left out.</summary>
public sealed class GiftDialogData(GiftSystem.GiftShowType showType, params string[] products)
{
    /// <summary>The number of packs that take turns. When one is bought, the next in the list joins them.</summary>
    const int InTurn = 3;

    int _current = -1;

    internal List<string> Products { get; } = [.. products];
    internal List<string> Left => Products.FindAll(GiftSystem.isAvailableGift);

    public GiftSystem.GiftShowType ShowType { get; internal set; } = showType;

    /// <summary>The next pack to show, or null.</summary>
    public StoreItemInfo? GetNextProduct() => Step(1);

    /// <param name="way">-1 for the last pack before the present one.</param>
    internal StoreItemInfo? Step(int way)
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
}
