namespace Zephyrine;

/// <summary>What scrolls buy.</summary>
public sealed class ScrollPage : StorePage
{
    Label _count = null!,
        _advice = null!;

    /// <summary>Lasting things that the player has scrolls enough for.</summary>
    public static int CountNews() =>
        ScrollsManager
            .GetWares(Player)
            .Count(static ware => RewardLook.IsThing(ware.Reward.Type) && ware.Price is { } price && Player.CanPay(CostType.Scroll, price));

    protected override void Furnish()
    {
        var purse = Kit.Picture(Shelf, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, WareCard.Width, 130), "Purse").Object;
        Kit.Picture(purse, "Scroll_Icon", Frame.At(Frame.Left, 26, 0, 92, 92), "Icon");
        _count = Kit.Text(purse, "", Frame.At(Frame.Left, 130, 0, 130, 80), 62, Kit.Gold, Frame.Left, "Count");
        _advice = Kit.Text(purse, "", Frame.Fill(270, 14, 26, 14), 30, Kit.Quiet, Frame.Left, "Advice", wraps: true);
    }

    protected override void Fill()
    {
        // Once they are spent, nobody wants to hear that he has got them.
        UIDailyCollectablesDialogWidget.TellOfScrolls();
        (_count.Text, _advice.Text) = (UGUIScreenHelper.GetDefaultFormattedStatString(Player.ScrollCount), ScrollsManager.Advice);
        foreach (var (item, reward, price) in ScrollsManager.GetWares(Player))
        {
            var card = Card(item);
            card.Tell(
                new(RewardLook.IconOf(reward), TitleOf(item, reward)),
                item.Description.Length > 0 ? item.Description : RewardLook.Explain(reward),
                RewardLook.IsThing(reward.Type) ? reward : null
            );
            if (price is not { } scrolls)
                card.Deed.Offer("Button_Dark", "已拥有", null, "Check");
            else
                card.Deed.OfferPrice(CostType.Scroll, scrolls, () => Buy(item, scrolls));
            // A player who hurries through what he got must not come back to its price by the same key.
            card.Deed.Object.Get<Button>()!.IsWayOut = true;
        }
    }

    /// <summary>A name that is not just that of the ware says by itself how much of it there is.</summary>
    static string TitleOf(ScrollItemConfigData item, RewardData reward)
    {
        string name = RewardLook.NameOf(reward);
        return item.Title.Length > 0 && item.Title != name ? item.Title
            : reward.Value > 1 ? RewardLook.TextOf(reward)
            : name;
    }

    void Buy(ScrollItemConfigData item, int price)
    {
        if (!UICurrencyWidget.CanPay(CostType.Scroll, price) || ScrollsManager.Purchase(Player, item) is not { Count: > 0 } bought)
            return;
        GainDialog.Tell(bought);
        Celebrate();
    }
}
