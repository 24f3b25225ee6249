namespace Zephyrine;

/// <summary>The packs that one screen offers, and whose turn it is. What the player has bought is left out.</summary>
public sealed class GiftDialogData(GiftSystem.GiftShowType showType, params string[] products)
{
    /// <summary>So many take turns; the next ones move up when one was bought.</summary>
    const int InTurn = 3;

    int _current = -1;

    /// <summary>The pack that is to be shown next, or null.</summary>
    public StoreItemInfo? GetNextProduct()
    {
        var left = Array.FindAll(products, GiftSystem.isAvailableGift);
        if (left.Length == 0 || showType == GiftSystem.GiftShowType.Close)
            return null;
        int pick = showType switch
        {
            GiftSystem.GiftShowType.Sequence => _current = (_current + 1) % Math.Min(left.Length, InTurn),
            GiftSystem.GiftShowType.Random => World.Current.Random.Next(left.Length),
            _ => 0,
        };
        return ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(left[pick]);
    }
}
