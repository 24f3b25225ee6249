/*
 * Shows one character at a time, with a strip of cards to choose from and a button for running,
 * buying or earning it. Choose makes an owned character the runner and goes on to Show, which sets
 * _shown and _worn, loads the figure and calls ShowAll; ShowAll redraws texts, cards, slots and
 * buttons from the player's data. Follow, driven by EachSecond, notices changes made elsewhere.
 * Buy, for money of the game, and OnBought, for products of the store, both end in Choose, so that
 * a new character runs at once.
 */
namespace Zephyrine;

/// <summary>Who runs, and in which hat and with which pet.</summary>
[Menu("FE_CharacterSelect")]
public sealed class UGUICharacterScreen : ZPMenu
{
    /// <summary>
    /// Each offset builds on the one above it: StripTop is CardTop - 742 - 18, and DeedTop follows
    /// from StripTop. A change of CardHeight therefore moves the strip and the button as well.
    /// </summary>
    const float Width = 664,
        CardTop = -ZPMenu.BarHeight - 18,
        CardHeight = 742,
        StripTop = CardTop - CardHeight - 18,
        DeedTop = StripTop - PortraitCard.Height - 22;
    /// <summary>
    /// The place of _deed and _watch together; ShowWatch divides it between them.
    /// </summary>
    static readonly Frame _deedPlace = Frame.At(Frame.Top, 0, DeedTop, 568, 126);

    /// <summary>The picture behind the character.</summary>
    public const string Scenery = "scenery";

    /// <summary>The character that the screen shall open with.</summary>
    static readonly PerGame<int?> _asked = new();

    /// <summary>
    /// Cards by character id. ArrangeCards makes a card when its character is first offered and
    /// uses it again later, so a card's button and portrait are set once, while its text is written
    /// at each redraw.
    /// </summary>
    readonly Dictionary<int, PortraitCard> _cards = [];
    ScrollView _strip = null!;
    FigureView _figure = null!;
    Label _name = null!,
        _text = null!,
        _before = null!,
        _left = null!;
    DeedButton _deed = null!,
        _watch = null!;
    SlotButton _hat = null!,
        _pet = null!;
    OfferButton _offer = null!;

    /// <summary>The character on show. One that is the player's is the one that runs.</summary>
    int _shown;

    /// <summary>The hat and the pet in which it was put on show.</summary>
    (int, int) _worn;

    protected override string Title => "角色";
    protected override bool FillsHeight => false;
    protected override FTUEScreen Explains => FTUEScreen.Runner;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static CharacterManager Characters => CharacterManager.SharedInstance;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, CardTop, Width, CardHeight), "Card").Object;
        var sky = Kit.Picture(card, "Plate_Sky", Frame.Fill(28, 150, 28, 28), "Sky").Object;
        PaintScenery(sky);
        _figure = FigureView.Create(sky, Frame.Fill());
        _figure.View.Height = 2.2f;
        _before = Kit.Text(sky, "", Frame.At(Frame.BottomLeft, 18, 58, 300, 36), 28, Kit.Light, Frame.Left, "Before");
        _before.IsStruck = true;
        _left = Kit.Text(sky, "", Frame.At(Frame.BottomLeft, 18, 16, 400, 40), 30, Kit.Gold, Frame.Left, "Left");
        _hat = SlotButton.Create(sky, Frame.At(Frame.TopLeft, 14, -14, 112, 128), "hat", "帽子", () =>
            OpenChoice<UIHatSelectionWidget>(static id => Player.EquipAttachment(id), static () => Player.TakeOffAttachment())
        );
        _pet = SlotButton.Create(sky, Frame.At(Frame.TopRight, -14, -14, 112, 128), "Heart", "宠物", () =>
            OpenChoice<UIPetSelectionWidget>(static id => Player.EquipPet(id), static () => Player.TakeOffPet())
        );
        _offer = OfferButton.Create(sky, Frame.At(Frame.BottomRight, -14, 14, 104, 104), GiftSystem.GiftType.CharacterPage);
        _name = Kit.Text(card, "", Frame.Below(70, 78, 30), 62, Kit.Gold, name: "Name");
        _text = Kit.Text(card, "", Frame.Below(44, 28, 40), 30, Kit.Quiet, name: "Description");
        // From edge to edge of the window, so that a part of the next card shows that the row goes on.
        var strip = Frame.At(Frame.Top, 0, StripTop, Screen.Width, PortraitCard.Height + 8);
        // The inset puts the first card level with the left edge of the big card: on a screen 720
        // wide it is (720 - 664) / 2 = 28.
        var row = Layout.Grid(0, 12, Frame.Left, side: (Screen.Width - Width) / 2);
        _strip = Kit.List(page, strip, row, isHorizontal: true, name: "Characters");
        _deed = DeedButton.Create(page, _deedPlace, 64);
        _watch = DeedButton.Create(page, _deedPlace, 64, "Watch");
        page.Add(new EachSecond(Follow));
    }

    /// <summary>Puts a blurred landscape behind a figure, which may be stretched a little.</summary>
    internal static RemotePicture PaintScenery(SceneObject sky)
    {
        var picture = RemotePicture.Create(sky, Frame.Fill(4, 4, 4, 4), "Scenery", keepsAspect: false);
        picture.Show(Scenery + ".png");
        return picture;
    }

    /// <summary>Enter does not buy a character: the player may press it once too often on his way here.</summary>
    public override Control? Main => Player.IsCharacterPurchased(_shown) ? null : _cards.GetValueOrDefault(_shown)?.Object.Get<Button>();

    /// <summary>Shows one character, the player's or not.</summary>
    public static void Open(int id)
    {
        // Only the request is stored here; OnActive shows the character and clears the request.
        _asked.Value = id;
        WorldInfo.UISystemController?.PushMenu("FE_CharacterSelect");
    }

    public override void OnActive()
    {
        // A player who comes back with the money that he lacked finds the character that he wanted.
        int? wanted = IsShown || Player.IsCharacterPurchased(_shown) ? null : _shown;
        base.OnActive();
        GameProfile.SharedInstance.ProfileData.HasSeenRunnerSelectScreen = true;
        _offer.Begin();
        // Taking the handler off first keeps it subscribed once, even if OnActive runs twice
        // without OnInactive between. Removing a handler that is not there does nothing.
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted -= OnBought;
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted += OnBought;
        // The first that is known wins: the character asked for, the one still wanted, the runner,
        // the default. The request is cleared afterwards, so it does not come back at the next
        // activation.
        Show(_asked.Value ?? wanted ?? CharacterManager.ActiveCharacterData?.CharacterId ?? CharacterManager.DefaultCharacterID);
        _asked.Value = null;
        // The cards are laid out before the strip is centred, because Centre goes by the area of
        // the card.
        Arranger.ArrangeBelow(Page);
        if (_cards.TryGetValue(_shown, out var card))
            _strip.Centre(card.Object.Area!, now: true);
    }

    public override void OnInactive()
    {
        ZPKeldaStoreManager.Instance.OnPurchaseCompleted -= OnBought;
        base.OnInactive();
    }

    /// <summary>The configuration may have changed who is offered, and in which order. First comes everybody, then what each can wear.</summary>
    void ArrangeCards()
    {
        // A character with outfits is replaced by the list of them, one without stands for itself.
        // OrderBy is stable and puts false first, so roots lead and costumes follow, each group in
        // its configured order. With the order 5, 7 and the outfits 5, 51 for 5, the list goes
        // from 5, 51, 7 to 5, 7, 51.
        List<int> ids =
        [
            .. Characters
                .GetCharacterOrder()
                .SelectMany(id => Characters.Costumes.GetCharacterCostumeIDs(id) is { Count: > 0 } outfits ? outfits : [id])
                .OrderBy(static id => Characters.Costumes.GetCostumeRootID(id) != id)
                .Where(Characters.IsCharacterAvailable),
        ];
        if (WeeklyFeaturedRewardManager.GetFeaturedRewardData() is { Value: var gift } && IsGift(gift))
        {
            // The gift is taken out first so that it does not stand in the row twice. It is put in
            // after the filter, so it appears even if IsCharacterAvailable would leave it out. Its
            // position counts from 1: 3 becomes index 2, 0 is clamped to the front and too high a
            // number to the end.
            ids.Remove(gift);
            ids.Insert(Math.Clamp(WeeklyFeaturedRewardManager.CurrentRewardData!.DisplayPositon - 1, 0, ids.Count), gift);
        }
        var strip = _strip.Content!.Object;
        List<SceneObject> shown = [];
        foreach (int id in ids)
        {
            // An id without character data gets no card, and the rest of the row goes on.
            if (CharacterManager.GetCharacterDataByCharacterId(id) is not { } character)
                continue;
            if (!_cards.TryGetValue(id, out var card))
                _cards[id] = card = PortraitCard.Create(strip, character.BuildPortraitURL(), () => Choose(id), character.Label);
            ShowCard(card, character);
            shown.Add(card.Object);
        }
        Kit.LineUp(strip, shown);
    }

    /// <summary>
    /// An owned character shows its name and whether it runs. For the others the first match
    /// counts: this week's gift is free for a video; no price, or one in real money, shows the
    /// store's price, or nothing if there is no product; an amount above 0 shows with its icon; any
    /// other amount is free.
    /// </summary>
    void ShowCard(PortraitCard card, CharacterData character)
    {
        int id = character.CharacterId;
        bool isShown = id == _shown;
        if (Player.IsCharacterPurchased(id))
        {
            bool isRunner = id == CharacterManager.ActiveCharacterData?.CharacterId;
            card.Write(UICharacterHelper.GetRewardName(id, true), null, isShown, isRunner, isNew: CharacterManager.IsNewPurchase(id));
            return;
        }
        (string Text, string? Icon) price =
            IsGift(id) ? ("免费", "Video")
            : OwnedCharacters.PriceOf(character) is not { Type: not CostType.RealMoney } usual ? (GetProduct(character)?.Price ?? "", null)
            : usual.Amount > 0 ? (UGUIScreenHelper.GetDefaultFormattedStatString(usual.Amount), UIUtilities.FindSpriteForCost(usual.Type))
            : ("免费", null);
        card.Write(price.Text, price.Icon, isShown, isOwned: false, isNew: Player.IsCalledTo(character));
    }

    /// <summary>Shows a character. One that the player owns runs at once.</summary>
    void Choose(int id)
    {
        // The player's data is touched only if the runner really changes. This comes before Show,
        // because Show notes Worn, which belongs to the runner. A character that is not owned is
        // merely shown.
        if (Player.IsCharacterPurchased(id) && Player.activePlayerCharacter != id)
        {
            CharacterManager.ClearNewPurchase(id);
            Player.ChooseCharacter(id);
        }
        Show(id);
        _figure.Figure?.Rejoice();
    }

    /// <summary>
    /// Read from the character that runs, not from the one on show. Without a runner it is (0, 0),
    /// whereas ShowSlots takes a negative id to mean that nothing is worn.
    /// </summary>
    static (int, int) Worn =>
        Player.GetActiveCharacter() is { } runner
            ? (runner.GetCurrentAttachmentId(CharacterAttachmentLocation.Head), runner.GetCurrentPetId(CharacterAttachmentLocation.Root))
            : default;

    /// <summary>What was won or bought over this page may run at once, or be worn.</summary>
    void Follow()
    {
        // If 3 is owned and on show while 7 has become the runner, 7 is shown; new wear on the
        // same runner loads the figure again. While the player looks at a character that he does
        // not own, only the texts and buttons are redrawn, so his view is not taken from him.
        int runner = CharacterManager.ActiveCharacterData?.CharacterId ?? _shown;
        if (Player.IsCharacterPurchased(_shown) && (runner != _shown || Worn != _worn))
            Show(runner);
        else
            ShowAll();
    }

    void Show(int id)
    {
        // An unknown id changes nothing: the character before it stays on show.
        if (CharacterManager.GetCharacterDataByCharacterId(id) is null)
            return;
        (_shown, _worn) = (id, Worn);
        // The characters beside it are loaded, too.
        AttachmentManager.SharedInstance.SyncAttachmentsForCharacterIds(Characters.LoadRequiredCharacters(id, inUnloadOthers: false));
        // The figure comes after the loading of characters and attachments, and ShowAll comes last
        // because it reads _shown.
        _figure.Show(id);
        ShowAll();
    }

    /// <summary>
    /// Redraws all but the figure. The first branch that fits decides the button, so their order
    /// matters: owned, no longer offered, tokens lacking, totems, other money of the game, a
    /// product of the store, and last nothing to offer.
    /// </summary>
    void ShowAll()
    {
        int id = _shown;
        if (CharacterManager.GetCharacterDataByCharacterId(id) is not { } character)
            return;
        (_name.Text, _text.Text) = (character.Label, character.DisplayDescription);
        _offer.Refresh();
        ArrangeCards();
        ShowSlots();
        ShowTerms(character);
        ShowWatch(id);
        // With a price of 50 tokens and 30 in hand, the button counts 30 of 50 and leads to more
        // tokens. Once the player can afford it, the token branch no longer fits and the later one
        // for money offers Buy.
        var price = OwnedCharacters.PriceOf(character);
        if (Player.IsCharacterPurchased(id))
            _deed.Offer("Button_Green", "开始奔跑", StartGame);
        // Another configuration may have come while the player looked at the character.
        else if (!Characters.IsOwnedOrOffered(id))
            _deed.Offer("Button_Dark", "已到期!", null);
        else if (price is { Type: CostType.Token } tokens && !Player.CanAffordCharacter(character))
            _deed.Count(Player.GetTokensForCharacter(id), tokens.Amount, "Token", static () => UICurrencyWidget.OfferMore(CostType.Token));
        else if (price is { Type: CostType.Totem } totems)
        {
            // The totems found belong to the one character that is on offer for them; any other
            // totem character counts from 0.
            int found = TotemCharacter.GetOffered(Player) == character ? Player.TotalTotemsCollectedForCharReward : 0;
            _deed.Count(found, totems.Amount, UIUtilities.FindSpriteForCost(totems.Type));
        }
        else if (price is { Type: not CostType.RealMoney } money)
            // The bar above has no purse for scrolls.
            _deed.OfferPrice(money.Type, money.Amount, () => Buy(character), money.Type == CostType.Scroll ? $"{Player.ScrollCount}/" : "");
        else if (GetProduct(character) is { } product)
            StorePage.Offer(_deed, product, nameof(UGUICharacterScreen));
        else
            _deed.Offer("Button_Dark", "敬请期待", null);
    }

    /// <summary>Whether this week's videos earn the character, whatever its price is.</summary>
    static bool IsGift(int id) => WeeklyFeaturedRewardManager.Earns(RewardType.Character, id);

    /// <summary>Offers this week's videos for the character, beside its price if it has one.</summary>
    void ShowWatch(int id)
    {
        // A gift that is otherwise unavailable shows the video button alone; an available one
        // shows both. Without a gift only the usual button is active.
        bool isGift = IsGift(id);
        (_watch.Object.Active, _deed.Object.Active) = (isGift, !isGift || Characters.IsCharacterAvailable(id));
        DeedButton.Share(_deedPlace, gap: 8, _deed, _watch);
        if (isGift)
            _watch.Offer("Button_Blue", "免费获得", To("UGUIWeeklyRewardsAdScreen"), "Video");
    }

    static StoreItemInfo? GetProduct(CharacterData character) =>
        ZPKorvexStoreManager.Instance.FindForMoney(RewardType.Character, character.CharacterId);

    void ShowSlots()
    {
        (_hat.News, _pet.News) = (Player.GetBadgeCountForAttachments(), Player.CountNewPets());
        // Both slots need an owned character, and the hat also needs CanShowHatButton. The method
        // ends early for the others, since there is no wearer to read from.
        bool isOwned = Player.IsCharacterPurchased(_shown);
        (_hat.Object.Active, _pet.Object.Active) = (isOwned && UICharacterHelper.CanShowHatButton(_shown), isOwned);
        if (!isOwned || Player.GetPlayableCharacter(_shown) is not { } wearer)
            return;
        // A negative id means that nothing is worn, and Show then gets null instead of a picture's
        // address.
        int hat = wearer.GetCurrentAttachmentId(CharacterAttachmentLocation.Head),
            pet = wearer.GetCurrentPetId(CharacterAttachmentLocation.Root);
        _hat.Show(hat < 0 ? null : AttachmentManager.GetCharacterAttachmentData(hat, _shown)?.BuildPortraitURL());
        _pet.Show(pet < 0 ? null : PetManager.GetCharacterPetData(pet)?.BuildPortraitURL());
    }

    /// <summary>What it cost before its sale, and how long sale or offer last.</summary>
    void ShowTerms(CharacterData character)
    {
        // The old price is shown only during a sale on a character that is not owned, and only if
        // it is above 0. If the sale takes the same money, the number is enough, such as 1,200;
        // otherwise UsualPrice is used.
        bool isOffered = !Player.IsCharacterPurchased(character.CharacterId),
            isOnSale = isOffered && character.IsOnSale;
        // A sale may take other money.
        string before =
            !isOnSale || character.Price is not { Cost: > 0 } price ? ""
            : price.CostType == price.SaleCostType ? $"{price.Cost:#,##0}"
            : price.UsualPrice;
        (_before.Object.Active, _before.Text) = (before != "", $"原价 {before}");
        // A sale's time goes before that of a limited offer. With zero or less left, the label is
        // hidden.
        var left = isOnSale
            ? character.GetSaleTimeRemainingOnItem(isTimerCheck: true)
            : character.GetLimitedTimeRemainingOnItem(isTimerCheck: true);
        _left.Object.Active = isOffered && left > TimeSpan.Zero;
        if (_left.Object.Active)
            _left.CountTo(Time.UtcNow + left, isOnSale ? "特惠还剩 " : "还剩 ", over: "", DateTimeKind.Utc);
    }

    /// <summary>
    /// The report is sent for each press, whether or not the player can pay.
    /// </summary>
    void Buy(CharacterData character)
    {
        Reports.Send("character", ("clickunlockcharacter", character.CharacterId));
        if (!Player.CanAffordCharacter(character))
        {
            // The price cannot be null here, because ShowAll offers Buy only in a branch that has
            // matched one.
            UICurrencyWidget.OfferMore(OwnedCharacters.PriceOf(character)!.Value.Type);
            return;
        }
        // The purchase comes before Choose, which makes a character the runner only if it is owned
        // already.
        Player.PurchaseCharacter(character, nameof(UGUICharacterScreen));
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        AudioManager.Instance?.PlayVoiceFX(AudioManager.Effects.woohoo, character.IsFemale, own: character.Voice);
        Choose(character.CharacterId);
    }

    /// <summary>A character that was bought with money runs at once, too.</summary>
    void OnBought(string product, List<RewardData> given)
    {
        // Purchases that do not contain the character on show leave the screen as it is.
        if (given.Exists(reward => reward.Type == RewardType.Character && reward.Value == _shown))
            Choose(_shown);
    }

    /// <summary>Lets the player choose something to wear, or nothing.</summary>
    void OpenChoice<T>(Action<int> wear, Action takeOff)
        where T : WornSelectionWidget, new() =>
        WorldInfo.UISystemController?.Show<T>(
            dialog =>
                dialog.ShowDialog(id =>
                {
                    // A negative id from the dialog stands for wearing nothing.
                    if (id < 0)
                        takeOff();
                    else
                        wear(id);
                    // Show loads the figure in its new wear and notes it in _worn; otherwise
                    // Follow would find a difference a little later and do the same.
                    Show(_shown);
                }),
            DialogTurn.Now
        );
}
