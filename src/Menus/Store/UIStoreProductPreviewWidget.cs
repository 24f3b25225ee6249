namespace Zephyrine;

/// <summary>Shows what a product of the store holds before it is bought: a character in person, the things of a pack, the chances of a chest.</summary>
public sealed class UIStoreProductPreviewWidget : Dialog
{
    const float Width = 700,
        ViewHeight = 560,
        Rest = 340,
        Gap = 10;
    const int Columns = 3;

    SceneObject _card = null!;
    Label _title = null!,
        _text = null!,
        _costume = null!;
    ScrollView _contents = null!;
    FigureView _figure = null!;
    RemotePicture _scenery = null!,
        _picture = null!;
    DeedButton _deed = null!;
    Button _close = null!;
    StoreItemInfo _item = null!;
    string _location = "",
        _goods = "";

    /// <summary>Enter closes the preview, so that one press too many buys nothing. A gift is taken.</summary>
    public override Control? Main => _item.CostType == CostType.Free ? _deed.Object.Get<Button>() : _close;

    protected override void Build(SceneObject page)
    {
        var card = _card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, ViewHeight + Rest), "Card").Object;
        _title = Kit.Text(card, "", Frame.Above(76, -20, 90), 58, Kit.Gold, name: "Title");
        _close = Kit.Close(card, Hide);
        var sky = Kit.Picture(card, "Plate_Sky", Frame.Fill(20, Rest - 110, 20, 110), "Sky").Object;
        _scenery = UGUICharacterScreen.PaintScenery(sky);
        _figure = FigureView.Create(sky, Frame.Fill());
        _figure.View.Height = 2.2f;
        _costume = Kit.Text(sky, "", Frame.Below(46, 12, 20), 34, Kit.Light, name: "Costume");
        _picture = RemotePicture.Create(sky, Frame.Fill(14, 14, 14, 14));
        // In place of a picture that does not come there is always something to see.
        _picture.Failed = ShowContents;
        _contents = Kit.List(sky, Frame.Fill(8, 10, 8, 10), Layout.Grid(Columns, Gap, Frame.Top), name: "Contents");
        _text = Kit.Text(card, "", Frame.Below(56, 146, 40), 28, Kit.Quiet, name: "Text", wraps: true);
        _deed = DeedButton.Create(card, Frame.At(Frame.Bottom, 0, 30, 380, 104), 50);
        page.Add(new EachSecond(Refresh));
    }

    /// <summary>An offer may hold more than the product, and end while somebody looks at it.</summary>
    void Refresh()
    {
        if (_contents.Object.Active && _goods != _item.Goods)
            ShowContents();
        (_title.Text, _text.Text) = (_item.Title, _item.Description);
        // A letter may lead to what the player has got meanwhile, or to what is sold only once.
        if (!_item.ProductData.IsEnabled || _item.IsOwned(GameProfile.GetActiveUserData()))
            _deed.Offer("Button_Wood", "返回", Hide, "Back");
        else
            StorePage.Offer(_deed, _item, _location, () => ZPKeldaStoreManager.Instance.PurchaseProduct(_item, _location));
    }

    /// <param name="location">Where the player pressed, for statistics.</param>
    /// <param name="closed">The player has bought it, or left it.</param>
    public static void Open(StoreItemInfo item, string location, Action? closed = null) =>
        WorldInfo.UISystemController?.Show<UIStoreProductPreviewWidget>(
            dialog =>
            {
                dialog.Closed = closed;
                dialog.Show(item, location);
            },
            DialogTurn.Now
        );

    void Show(StoreItemInfo item, string location)
    {
        (_item, _location) = (item, location);
        var (product, deal) = (item.ProductData, item.GetActiveDeal());
        var character =
            product.ProductType == DealProductType.Character && int.TryParse(product.ProductId, out int id)
                ? CharacterManager.GetCharacterDataByCharacterId(id)
                : null;
        string picture = deal is { ShowcaseImageUrl.Length: > 0 } ? deal.ShowcaseImageUrl : deal?.PromptImageUrl ?? "";
        _costume.Text = character?.BundleInfo.CostumeName ?? "";
        _scenery.Object.Active = _figure.Object.Active = character is not null;
        _picture.Object.Active = character is null && picture.Length > 0;
        _contents.Object.Active = false;
        Refresh();
        _card.Area!.Growth = new(Width, ViewHeight + Rest);
        Show();
        // The picture of another product may still be on its way.
        _picture.Show(character is null ? picture : null);
        if (character is not null)
            _figure.Show(character.CharacterId);
        else if (picture.Length == 0)
            ShowContents();
        Arranger.ArrangeBelow(Page);
    }

    void ShowContents()
    {
        (_contents.Object.Active, _goods) = (true, _item.Goods);
        var list = _contents.Content!.Object;
        Fill(_item, list);
        int rows = (list.Children.Count + Columns - 1) / Columns;
        _card.Area!.Growth = new(Width, MathF.Min(ViewHeight + 100, rows * (RewardCell.Height + Gap) + 24) + Rest);
    }

    static void Fill(StoreItemInfo item, SceneObject list)
    {
        list.DestroyChildrenNow();
        var player = GameProfile.GetActiveUserData();
        if (item.ProductData.ProductType != DealProductType.Chest)
        {
            foreach (var reward in item.GetRewards(player))
                if (DuplicateItemManager.IsOwnedByPlayer(player, reward.Type, reward.Value))
                    TickOff(RewardCell.Create(list, reward).Object, reward);
                else
                    RewardCell.Create(list, reward);
            // A lasting right has no things that could be listed.
            if (list.Children.Count == 0)
                Kit.Picture(list, item.ProductData.IconName, Frame.Sized(RewardCell.Height), "Icon");
            return;
        }
        var contents = ChestManager.GetPossibleContents(item.ProductId);
        float whole = WeightedDraw.Sum(contents, static content => content.Weight);
        foreach (var content in contents.Where(content => content.Weight > 0))
        foreach (var reward in content.Rewards)
        {
            var cell = RewardCell.Create(list, RewardDataManager.Foresee(player, reward)).Object;
            var chance = Kit.Picture(cell, "Plate_Counter", Frame.At(Frame.TopRight, -6, -6, 76, 42), "Chance").Object;
            float share = content.Weight / whole;
            // What may come is never told as 0%, and only what always comes as 100%.
            Kit.Text(chance, share.ToString(share is < 0.01f or > 0.99f ? "0.##%" : "0%"), Frame.Fill(6, 2, 6, 2), 26, Kit.Light);
        }
    }

    /// <summary>The player has it already: before he pays, he sees what he would get instead.</summary>
    static void TickOff(SceneObject cell, RewardData owned)
    {
        Kit.Picture(cell, "Check", Frame.At(Frame.TopRight, -8, -8, 52, 52), "Owned");
        if (DuplicateItemManager.GetReplacementRewardForRewardId(owned.Type, owned.Value).FirstOrDefault() is not { } instead)
            return;
        var plate = Kit.Picture(cell, "Plate_Counter", Frame.At(Frame.Bottom, 0, 66, 150, 42), "Instead").Object;
        Kit.Picture(plate, RewardLook.IconOf(instead), Frame.At(Frame.Left, 6, 0, 36, 36));
        Kit.Text(plate, $"{instead.Value:#,##0}", Frame.Fill(44, 2, 10, 2), 28, Kit.Light);
    }

    void OnBought(string product, List<RewardData> given) => Hide();

    protected override void Enabled() => ZPKeldaStoreManager.Instance.OnPurchaseCompleted += OnBought;

    protected override void Disabled() => ZPKeldaStoreManager.Instance.OnPurchaseCompleted -= OnBought;
}
