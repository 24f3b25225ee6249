/*
 * Keeps one card in the column and decides anew each second what it offers. Create adds the card
 * hidden, and Choose then fills and shows it, first when the component starts and afterwards from
 * the EachSecond timer. A runner ready to unlock comes before a store deal, and a deal before the
 * pack kept in _gift.
 */
namespace Zephyrine;

/// <summary>Makes the best offer of the moment after a run: a runner whose tokens are complete, a deal of the store, or else a pack. It goes when it was taken.</summary>
public sealed class UGUIPostGameStoreButton : Component
{
    const string LogChannel = nameof(UGUIPostGameStoreButton);

    WareCard _card = null!;
    StoreItemInfo? _gift;

    public static void Create(SceneObject column)
    {
        var card = WareCard.Create(column, "Offer");
        card.Object.Active = false;
        column.Add(new UGUIPostGameStoreButton { _card = card });
    }

    protected override void Created() => Object.Add(new EachSecond(Choose));

    protected override void Started() => Choose();

    void Choose()
    {
        // Id 0 counts as a runner; a negative id means that none is ready, and the store offers
        // follow.
        if (GameProfile.GetActiveUserData().GetLowestCostCompletedTokenCharacter() is >= 0 and var id)
        {
            var runner = CharacterManager.GetCharacterDataByCharacterId(id)!;
            _card.Object.Active = true;
            _card.Tell(new("Person", runner.Label, Image: runner.BuildPortraitURL()), "碎片集齐了，一起上路吧!");
            // The card is reused, so a press action left by an earlier offer must not stay on it.
            _card.Pressed = null;
            _card.Deed.Offer("Button_Green", "去解锁", () => OnUnlockTokenCharacterClicked(id));
            return;
        }
        // The pack is kept while it is available, so the card doesn't change its offer with each
        // second's check.
        if (_gift is null || !GiftSystem.isAvailableGift(_gift.ProductId))
            _gift = GiftSystem.getNextProduct(GiftSystem.GiftType.PostGamePage);
        var deals = ZPKorvexStoreManager.Instance.GetDealStoreItemsForLocation(DealLocation.PostGame, inIncludeNormal: true);
        var offer = deals.FirstOrDefault() ?? _gift;
        // With neither deal nor pack the card is hidden, and a later check can bring it back.
        _card.Object.Active = offer is not null;
        if (offer is not null)
            DealPage.Tell(_card, offer, "PostGame");
    }

    static void OnUnlockTokenCharacterClicked(int runner)
    {
        KorvexLog.Log(LogChannel, "OnUnlockTokenCharacterClicked: {0}", runner);
        UGUICharacterScreen.Open(runner);
    }
}
