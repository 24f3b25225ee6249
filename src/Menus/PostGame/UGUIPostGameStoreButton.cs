namespace Zephyrine;

/// <summary>Makes the best offer of the moment after a run: a runner whose tokens are complete, a deal of the store, or else a pack. It goes when it was taken.</summary>
public sealed class UGUIPostGameStoreButton : Component
{
    const string LogChannel = nameof(UGUIPostGameStoreButton);

    WareCard _card = null!;
    StoreItemInfo? _gift;

    public static void Create(SceneObject column)
    {
        var card = WareCard.Create(Kit.Node(column, "Deal", Frame.At(Frame.Top, 0, 0, WareCard.Width, 0)), "Offer");
        card.Object.Active = false;
        card.Object.Parent!.Add(new UGUIPostGameStoreButton { _card = card });
    }

    protected override void Created() => Object.Add(new EachSecond(Choose));

    protected override void Started() => Choose();

    void Choose()
    {
        if (GameProfile.GetActiveUserData().GetLowestCostCompletedTokenCharacter() is >= 0 and var runner)
        {
            OfferRunner(CharacterManager.GetCharacterDataByCharacterId(runner)!);
            return;
        }
        if (_gift is null || !GiftSystem.isAvailableGift(_gift.ProductId))
            _gift = GiftSystem.getNextProduct(GiftSystem.GiftType.PostGamePage);
        var offer = ZPKorvexStoreManager
            .Instance.GetDealStoreItemsForLocation(DealLocation.PostGame, inIncludeNormal: true)
            .FirstOrDefault()
            ?? _gift;
        Show(offer is not null);
        if (offer is not null)
            DealPage.Tell(_card, offer, "PostGame");
    }

    /// <summary>Without an offer it takes no room.</summary>
    void Show(bool isShown)
    {
        _card.Object.Active = isShown;
        Object.Area!.Size = isShown ? new(WareCard.Width, WareCard.Height) : default;
    }

    void OfferRunner(CharacterData runner)
    {
        Show(true);
        _card.Tell(new("Person", runner.Label, Image: runner.BuildPortraitURL()), "碎片集齐了，一起上路吧!");
        _card.Pressed = null;
        _card.Deed.Offer("Button_Green", "去解锁", () => OnUnlockTokenCharacterClicked(runner.CharacterId));
    }

    static void OnUnlockTokenCharacterClicked(int runner)
    {
        KorvexLog.Log(LogChannel, "OnUnlockTokenCharacterClicked: {0}", runner);
        UGUICharacterScreen.Open(runner);
    }
}
