namespace Zephyrine;

/// <summary>What lies behind one tab of the store: a list that is told anew whenever something was bought.</summary>
public abstract class StorePage : Component
{
    protected const float Gap = 6;

    readonly Dictionary<object, WareCard> _cards = [];

    /// <summary>From the top down.</summary>
    readonly List<SceneObject> _told = [];

    protected static ZPKorvexStoreManager Store => ZPKorvexStoreManager.Instance;
    protected static PlayerStats Player => GameProfile.GetActiveUserData();

    protected SceneObject Shelf { get; private set; } = null!;
    protected ScrollView List { get; private set; } = null!;

    /// <summary>What the store was opened for.</summary>
    public UGUIStoreScreen.StoreScreenConfiguration Limits { get; set; } = new();

    /// <summary>How many things the player could take right now.</summary>
    public virtual int News => 0;

    /// <param name="top">Units below the upper edge of the sheet; the list reaches down to the lower one.</param>
    public void Build(float top)
    {
        // The ribbon of the first card stands over its edge.
        List = Kit.List(Object, Frame.Column(WareCard.Width + 16, top: top), Layout.Column(Gap, top: 20, bottom: 40));
        Shelf = List.Content!.Object;
        Furnish();
        Object.Add(new EachSecond(Refresh));
    }

    /// <summary>Puts up what always stands there, before the first card.</summary>
    protected virtual void Furnish() { }

    /// <summary>Tells all of it anew.</summary>
    public void Refresh()
    {
        _told.Clear();
        Fill();
        Kit.LineUp(Shelf, _told, first: Shelf.Children.Count - _cards.Count);
    }

    protected abstract void Fill();

    /// <summary>The card of a thing, made when it is first told of.</summary>
    protected WareCard Card(object thing)
    {
        if (!_cards.TryGetValue(thing, out var card))
            _cards[thing] = card = WareCard.Create(Shelf, thing.ToString()!);
        if (!_told.Contains(card.Object))
            _told.Add(card.Object);
        return card;
    }

    /// <summary>Lets a button sell or give away something of the catalogue.</summary>
    /// <param name="buy">What pressing the price does. Usually it is paid; but nobody buys a chest without knowing what may be in it.</param>
    public static void Offer(DeedButton deed, StoreItemInfo item, string location, Action? buy = null)
    {
        buy ??=
            item.ProductData.ProductType == DealProductType.Chest
                ? () => UIStoreProductPreviewWidget.Open(item, location)
                : () => ZPKeldaStoreManager.Instance.PurchaseProduct(item, location);
        var (deal, price) = (item.GetActiveDeal(), item.Price);
        var terms = (item.ProductId, deal?.DealId);
        if (deal is null && item.ProductData.IsDealRequired)
            deed.Offer("Button_Dark", "已到期!", null);
        else if (deal?.ShouldDisableFromLimiter() == true)
            deed.Offer("Button_Dark", deal.GetLimiterText(), null, "Clock");
        else if (item.CostType == CostType.Free)
            deed.Offer("Button_Green", price.Length > 0 && DealData.ReadPrice(price) is null ? price : "免费", Take, terms: terms);
        else if (item.ProductId == StoreAdManager.VIDEO_PRODUCT_ID)
            deed.Offer("Button_Blue", price, () => item.UGUICallbackFunction?.Invoke(item), terms: terms);
        else if (item is { CostType: CostType.Coin or CostType.Special, IsForSale: true } && DealData.ReadPrice(price) is { } amount)
            deed.OfferPrice(item.CostType, amount, buy, terms: terms);
        else
            // A letter may lead to a product that cannot be paid for here, for which videos do not pay, or of which a part is gone.
            deed.Offer(
                item.IsForSale ? "Button_Orange" : "Button_Dark",
                price.Length > 0 ? price : "购买",
                item.IsForSale ? buy : null,
                terms: terms
            );

        // Runners are taken on their own page, and a region is only free to run in.
        void Take()
        {
            Action<int>? open = item.ProductData.ProductType switch
            {
                DealProductType.Region => UGUIRegionSelectionScreen.Open,
                DealProductType.Character => UGUICharacterScreen.Open,
                _ => null,
            };
            if (open is not null && int.TryParse(item.ProductId, out int id))
                WorldInfo.UISystemController?.LeaveDialogs(() => open(id));
            else
                (item.UGUICallbackFunction ?? StoreFreeStuffManager.OnFreeChest)(item);
        }
    }

    /// <summary>Rings after a payment, and tells the page anew.</summary>
    protected void Celebrate()
    {
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Refresh();
    }
}
