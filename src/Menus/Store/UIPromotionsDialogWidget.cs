namespace Zephyrine;

/// <summary>Praises the bundles of the season, and leads to all other deals.</summary>
public sealed class UIPromotionsDialogWidget : Dialog
{
    const float Width = 704,
        Height = 900,
        Head = 104,
        Foot = 140;

    static readonly PerGame<bool> _wasOffered = new();

    PromotionPage _bundles = null!;
    Area _card = null!;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        _card = card.Area!;
        Kit.Text(card, "限时特惠", Frame.Above(84, -18, 90), 62, Kit.Gold, name: "Title");
        // Enter closes the page: a player who wants to go on must not be led to the store by the same key.
        Main = Kit.Close(card, Hide);
        _bundles = Kit.Node(card, "Bundles", Frame.Fill(0, Foot, 0, 0)).Add<PromotionPage>();
        _bundles.Build(Head);
        var place = Frame.At(Frame.Bottom, 0, 28, 400, 100);
        Kit.Button(card, "Button_Green", place, "去商店", "Shop", 46, static () => UGUIStoreScreen.GoTo(UGUITabType.Deals), "Store");
    }

    /// <summary>At most once after each start of the game, when there is something new to praise to somebody who knows the store.</summary>
    public static bool Offer()
    {
        if (_wasOffered.Value || !FTUEManager.HasCompletedAllFTUEModules() || !Promotions.HasNews)
            return false;
        _wasOffered.Value = true;
        Open(DialogTurn.Greeting);
        return true;
    }

    public static void Open(DialogTurn turn = DialogTurn.Last) =>
        WorldInfo.UISystemController?.Show<UIPromotionsDialogWidget>(static dialog => dialog.ShowDialog(), turn);

    void ShowDialog()
    {
        Show();
        _bundles.Refresh();
        // A few bundles need no large card.
        _card.Size = new(Width, MathF.Min(Height, Promotions.GetPromotionsBundleList().Count * (WareCard.Height + 12) + Head + Foot + 38));
    }
}
