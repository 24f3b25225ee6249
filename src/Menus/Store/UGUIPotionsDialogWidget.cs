namespace Zephyrine;

/// <summary>The potions of the store over another page, for a player who is about to run on.</summary>
public sealed class UGUIPotionsDialogWidget : Dialog
{
    const float Width = 704,
        Height = 1120,
        Head = 112,
        Foot = 140;

    PotionPage _potions = null!;
    Button _help = null!;
    Action? _closed;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        Kit.Text(card, "药水", Frame.At(Frame.Top, 0, -18, 250, 84), 62, Kit.Gold, name: "Title");
        UICurrencyWidget.Create(card, MoneyType.Coins, Frame.At(Frame.TopLeft, 30, -34, 164, 52));
        UICurrencyWidget.Create(card, MoneyType.Gems, Frame.At(Frame.TopRight, -30, -34, 150, 52));
        _potions = Kit.Node(card, "Potions", Frame.Fill(0, Foot, 0, 0)).Add<PotionPage>();
        _potions.Build(Head);
        _help = Kit.IconButton(card, "Button_Wood", Frame.At(Frame.BottomLeft, 40, 44, 72, 72), "Question", name: "Help");
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 28, 400, 100), "好的", 46, Hide, "OK");
        page.Add(new EachSecond(OfferHelp));
    }

    void OfferHelp()
    {
        _help.Clicked = ZPMenu.HelpWith(FTUEScreen.Perks);
        _help.Object.Active = _help.Clicked is not null;
    }

    public static void Open(Action? onPotionWidgetClosed = null) =>
        WorldInfo.UISystemController?.Show<UGUIPotionsDialogWidget>(
            dialog =>
            {
                dialog._closed = onPotionWidgetClosed;
                dialog.Show();
                dialog._potions.Refresh();
                dialog.OfferHelp();
                ZPMenu.Explain(FTUEScreen.Perks);
            },
            DialogTurn.Now
        );

    public override void Hide()
    {
        base.Hide();
        var closed = _closed;
        _closed = null;
        closed?.Invoke();
    }
}
