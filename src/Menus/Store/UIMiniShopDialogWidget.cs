/*
 * Offers up to three packs that contain the wanted currency, a rewarded video if there is one, and
 * a way to the full store. Offer is the way in: it looks for packs first, and only then has the
 * dialog shown. Show stores the currency, on which Refresh, the video and the store button all
 * depend. Refresh runs again each second, and a completed purchase closes the dialog.
 */
namespace Zephyrine;

/// <summary>The player lacks coins or gems: a few packs of them, and the way to the whole store.</summary>
public sealed class UIMiniShopDialogWidget : Dialog
{
    const int Slots = 3;
    const float Width = 700,
        Height = 590,
        Gap = 10,
        ButtonWidth = 318;

    readonly GoodsTile[] _tiles = new GoodsTile[Slots];
    Label _title = null!,
        _hint = null!;
    DeedButton _watch = null!;
    Area _store = null!;
    CostType _currency;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        _title = Kit.Text(card, "", Frame.Above(72, -22, 90), 50, Kit.Gold, name: "Title");
        _hint = Kit.Text(card, "", Frame.Above(40, -96, 40), 30, Kit.Quiet, name: "Hint");
        Kit.Close(card, Hide);
        for (int i = 0; i < Slots; i++)
        {
            _tiles[i] = GoodsTile.Create(card, "Slot" + i);
            // Centres the row: for three slots the factors are -1, 0 and 1, each times the tile
            // width plus the gap.
            _tiles[i].Object.Area!.Position = new((i - (Slots - 1) / 2f) * (GoodsTile.Width + Gap), -148);
        }
        var place = Frame.At(Frame.Bottom, 0, 30, ButtonWidth, 94);
        _store = Kit.Button(card, "Button_Green", place, "去商店", "Shop", 40, GoToStore, "Store").Object.Area!;
        _watch = DeedButton.Create(card, Frame.At(Frame.Bottom, -ButtonWidth / 2 - Gap, 30, ButtonWidth, 94), 40, "Watch");
        page.Add(new EachSecond(Refresh));
    }

    /// <summary>False when there is nothing that could be bought now.</summary>
    public static bool Offer(CostType currency, string hint)
    {
        if (GetItems(currency).Count == 0)
            return false;
        WorldInfo.UISystemController?.Show<UIMiniShopDialogWidget>(shop => shop.Show(currency, hint), DialogTurn.Now);
        return true;
    }

    /// <summary>
    /// Filters before it takes three, so packs without this currency use up no slot. The order is
    /// that of the store manager.
    /// </summary>
    static List<StoreItemInfo> GetItems(CostType currency) =>
        [.. ZPKorvexStoreManager.Instance.GetMiniShopStoreItems().Where(item => item.GetQuantities().ContainsKey(currency)).Take(Slots)];

    /// <summary>
    /// The currency must be set before Refresh, which reads it. Each currency other than Special
    /// gets the title for coins.
    /// </summary>
    void Show(CostType currency, string hint)
    {
        (_currency, _title.Text, _hint.Text) = (currency, currency == CostType.Special ? "Add more Gems" : "Add more Coins", hint);
        Refresh();
        Show();
    }

    void Refresh()
    {
        var video = _currency == StoreAdManager.Currency ? StoreAdManager.GetStoreVideoAdItem("Deal_Title") : null;
        _watch.Object.Active = video is not null;
        // Alone, the store button stands in the middle. Beside a video it moves to 318 / 2 + 10 =
        // 169, the mirror image of the watch button at -169, which leaves 20 units between them.
        _store.Position = new(video is null ? 0 : ButtonWidth / 2 + Gap, 30);
        // The label looks the amount up by key, so the video item must contain _currency; an
        // amount of 50 reads "+50".
        if (video is not null)
            _watch.Offer(
                "Button_Blue",
                $"+{video.GetQuantities()[_currency]}",
                () =>
                {
                    Hide();
                    video.UGUICallbackFunction!(video);
                },
                "Video"
            );
        var items = GetItems(_currency);
        for (int i = 0; i < Slots; i++)
        {
            // With two packs the third tile is hidden, and the check below keeps the index within
            // the list.
            _tiles[i].Object.Active = i < items.Count;
            if (i < items.Count)
                _tiles[i].Show(items[i]);
        }
    }

    /// <summary>Closes the dialog, as the player has what he came for.</summary>
    void OnBought(string productId, List<RewardData> given) => Hide();

    /// <summary>
    /// Paired with Disabled: without the removal, the manager would keep calling Hide on a dialog
    /// that is no longer in use.
    /// </summary>
    protected override void Enabled() => ZPKeldaStoreManager.Instance.OnPurchaseCompleted += OnBought;

    protected override void Disabled() => ZPKeldaStoreManager.Instance.OnPurchaseCompleted -= OnBought;

    void GoToStore()
    {
        Hide();
        // In a run GoTo replaces this tab and currency with the gem page, unless the store is
        // already the active menu.
        UGUIStoreScreen.GoTo(UGUITabType.Currency, _currency);
    }
}
