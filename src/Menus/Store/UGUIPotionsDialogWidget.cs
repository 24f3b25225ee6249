/*
 * Sets a PotionPage on a card between the player's purses and a closing button. Build makes the
 * page once and keeps it; Open has the UI controller bring up the dialog, then sets the Closed
 * callback, shows the dialog and fills the page. Without a controller Open does nothing, and the
 * callback is not called either.
 */
namespace Zephyrine;

/// <summary>The potions of the store over another page, for a player who is about to run on.</summary>
public sealed class UGUIPotionsDialogWidget : Dialog
{
    PotionPage _potions = null!;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(704, 1120), "Card").Object;
        Kit.Text(card, "药水", Frame.At(Frame.Top, 0, -18, 250, 84), 62, Kit.Gold, name: "Title");
        UICurrencyWidget.Create(card, MoneyType.Coins, Frame.At(Frame.TopLeft, 30, -34, 164, 52));
        UICurrencyWidget.Create(card, MoneyType.Gems, Frame.At(Frame.TopRight, -30, -34, 150, 52));
        // The 140 units below keep the list clear of the button, whose upper edge is at 28 + 100 =
        // 128.
        _potions = Kit.Node(card, "Potions", Frame.Fill(bottom: 140)).Add<PotionPage>();
        _potions.Build(112);
        ZPMenu.AddHelp(card, Frame.At(Frame.BottomLeft, 40, 44, 72, 72), FTUEScreen.Perks);
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 28, 400, 100), "好的", 46, Hide, "OK");
    }

    public static void Open(Action? onPotionWidgetClosed = null) =>
        WorldInfo.UISystemController?.Show<UGUIPotionsDialogWidget>(
            dialog =>
            {
                dialog.Closed = onPotionWidgetClosed;
                dialog.Show();
                // Filled at each opening, so that the cards are right at once and do not wait for
                // the page's own refresh each second.
                dialog._potions.Refresh();
                ZPMenu.Explain(FTUEScreen.Perks);
            },
            DialogTurn.Now
        );
}
