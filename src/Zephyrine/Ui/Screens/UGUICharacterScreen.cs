/*
 * Lets the player choose and buy characters and dress the active one with a hat and a pet. Open
 * switches between three tabs, and Refresh is the centre: it rebuilds the tiles for the open tab,
 * sets name, text and bottom button with them, and redraws the model. Each tap on a tile goes
 * through Choose, Wear or Explain. Models may be loaded later than they are asked for, so the
 * Loaded events of three managers call ShowModel again. _shown is the character on view, while
 * Active is the one who will run.
 */
using static Zephyrine.CharacterAttachmentLocation;

namespace Zephyrine;

/// <summary>Who runs, under which hat and with which pet. What the player owns is put on at once; characters can be bought here.</summary>
[Menu("FE_CharacterSelect")]
public sealed class UGUICharacterScreen : ZPMenu
{
    /// <summary>
    /// Stacked from the top as card, tabs and tiles, each top taken from the one above, so a change
    /// of CardHeight moves the rest along.
    /// </summary>
    const float Width = 648, CardTop = -ZPMenu.BarHeight - 12, CardHeight = 650, TabTop = CardTop - CardHeight - 12, TabHeight = 78, ListTop = TabTop - TabHeight - 10, TileWidth = 150, TileHeight = 196;

    enum Tab { Characters, Hats, Pets }

    readonly Dictionary<Tab, Picture> _tabs = [];
    ModelView _model = null!;
    Label _name = null!, _text = null!;
    SceneObject _tiles = null!, _play = null!, _buy = null!;
    Tab _open;
    /// <summary>
    /// Differs from Active while the player looks at a character that he does not own.
    /// </summary>
    int _shown;

    protected override string Title => "角色";

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static AttachmentManager Hats => AttachmentManager.SharedInstance;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, CardTop, Width, CardHeight)).Object;
        Kit.Picture(card, "Plate_Sky", Frame.Fill(26, 138, 26, 26));
        _model = Kit.Model(card, Frame.Fill(26, 138, 26, 26), share: 0);
        (_model.Heading, _model.Height, _model.Middle) = (160, 2.3f, 0.98f);
        _name = Kit.Text(card, "", Frame.Below(70, 66, 30), 58, Kit.Gold, name: "Name");
        _text = Kit.Text(card, "", Frame.Below(40, 24, 30), 28, Kit.Quiet, name: "Text");
        // Places the buttons at -216, 0 and 216, so the numbers of Tab are also their order on the
        // screen.
        foreach (var (tab, title) in ((Tab, string)[])[(Tab.Characters, "角色"), (Tab.Hats, "帽子"), (Tab.Pets, "宠物")])
            _tabs[tab] = (Picture)Kit.Button(page, "Button_Wood", Frame.At(Frame.Top, ((int)tab - 1) * Width / 3, TabTop, Width / 3 - 8, TabHeight), title, size: 36, clicked: () => Open(tab), name: tab + "Tab").Face!;
        _tiles = Kit.List(page, Frame.At(Frame.Top, 0, ListTop, Width, TileHeight), new Layout { Columns = 0, Gap = new(10, 0), Left = 2, Right = 2, Align = Frame.Left }, isHorizontal: true).Content!.Object;
        // Lies in the same place as _buy, so the two must never be active together; they are
        // switched as a pair.
        _play = Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 24, 480, 104), "开始奔跑", size: 54, clicked: StartGame, name: "Play").Object;
        // Needs both an icon and a label, since ListCharacters looks them up by name to show the
        // price.
        _buy = Kit.Button(page, "Button_Orange", Frame.At(Frame.Bottom, 0, 24, 480, 104), " ", icon: "Icon_Coin", size: 50, clicked: Buy, name: "Buy").Object;
    }

    public override void OnActive()
    {
        base.OnActive();
        // The managers are shared and outlast a visit to this screen, so OnInactive has to take
        // off each handler added here. Otherwise every new visit would add one more call for each
        // load.
        CharacterManager.SharedInstance.Loaded += OnLoaded;
        Hats.Loaded += OnLoaded;
        PetManager.SharedInstance.Loaded += OnLoaded;
        _shown = Active;
        CharacterManager.SharedInstance.LoadRequiredCharacters(_shown, inUnloadOthers: false);
        Open(_open);
    }

    public override void OnInactive()
    {
        CharacterManager.SharedInstance.Loaded -= OnLoaded;
        Hats.Loaded -= OnLoaded;
        PetManager.SharedInstance.Loaded -= OnLoaded;
        _model.Show(null);
        base.OnInactive();
    }

    static int Active => Player.GetActiveCharacter()?.CharacterId ?? CharacterManager.DefaultCharacterID;

    /// <summary>
    /// The id does not matter: whatever has been loaded may be the character, hat or pet that was
    /// missing.
    /// </summary>
    void OnLoaded(int id) => ShowModel();

    void Open(Tab tab)
    {
        _open = tab;
        // Hats and pets go to the active character, so a look at one that is not owned ends when
        // the player changes to another tab.
        if (tab != Tab.Characters) _shown = Active;
        foreach (var (which, face) in _tabs)
            if (Kit.Sprite(which == tab ? "Button_Green" : "Button_Wood") is { } plate) face.Sprite = plate;
        Refresh();
    }

    void Refresh()
    {
        // A copy, because the new tiles join the same parent and must not be destroyed along with
        // the old ones.
        var old = _tiles.Children.ToArray();
        switch (_open)
        {
            case Tab.Characters: ListCharacters(); break;
            case Tab.Hats: ListHats(); break;
            default: ListPets(); break;
        }
        // Only now, so that portraits that stay need not come again.
        foreach (var tile in old) tile.Destroy();
        ShowModel();
    }

    // What there is to choose from

    void ListCharacters()
    {
        var manager = CharacterManager.SharedInstance;
        // The gold card marks the active character and not the one on view, so a character that is
        // only looked at stays unmarked.
        foreach (int id in manager.GetCharacterOrder())
            if (manager.IsCharacterAvailable(id) && manager.GetItem(id) is { } character)
                Tile(character.BuildPortraitURL(), character.DisplayName, id == Active, Player.IsCharacterPurchased(id), () => Choose(id));
        var shown = manager.GetItem(_shown);
        (_name.Text, _text.Text) = (shown?.DisplayName ?? "", shown?.DisplayDescription ?? "");
        bool isOwned = Player.IsCharacterPurchased(_shown);
        (_play.Active, _buy.Active) = (isOwned, !isOwned);
        // The price is written only where it will be seen, and a character without one leaves the
        // button's label and icon as they were.
        if (isOwned || shown?.Price is not { } price) return;
        _buy.Find("Label")!.Get<Label>()!.Write(price.GetCost(), "#,##0");
        _buy.Find("Icon")!.Get<Picture>()!.Sprite = Kit.Sprite(price.CostType == CostType.Coin ? "Icon_Coin" : "Icon_Gem");
    }

    void ListHats()
    {
        // Relies on InvalidId being below zero, as worn < 0 stands for a bare head in the rest of
        // the method.
        int worn = Player.GetActiveCharacter()?.GetCurrentAttachmentId(Head) ?? CharacterAttachmentData.InvalidId;
        Tile(null, "不戴", worn < 0, true, () => Wear(Player.TakeOffAttachment));
        // False sorts before true and the sort is stable, so owned hats come first and both groups
        // keep the order of the manager.
        foreach (int id in Hats.GetPossibleCharacterAttachments(Head, Active).OrderBy(id => !Player.IsAttachmentAvailable(id)))
        {
            var hat = Hats.GetItem(id)!;
            bool isOwned = Player.IsAttachmentAvailable(id);
            // A tap on a hat that is not owned only changes the texts to say how to get it; the
            // hat worn and the tiles stay as they are.
            Tile(hat.BuildPortraitURL(), hat.DisplayName, id == worn, isOwned, () => { if (isOwned) Wear(() => Player.EquipAttachment(id)); else Explain(hat.DisplayName, HowToGetHat(id)); });
        }
        Explain(Hats.GetItem(worn)?.DisplayName ?? "", worn < 0 ? "戴上帽子，跑得更有本事" : Hats.GetItem(worn)!.PowerDescription);
    }

    void ListPets()
    {
        int worn = Player.GetActiveCharacter()?.GetCurrentPetId(Root) ?? CharacterPetData.InvalidId;
        Tile(null, "不带", worn < 0, true, () => Wear(Player.TakeOffPet));
        var owned = PetManager.GetAvailablePets(Player);
        // Owned pets come first, as with the hats, and entries with an id of zero or less are no
        // pets to choose.
        foreach (var pet in PetManager.SharedInstance.Items.Where(p => p.PetId > 0).OrderBy(p => !owned.Contains(p.PetId)))
        {
            bool isOwned = owned.Contains(pet.PetId);
            Tile(pet.BuildPortraitURL(), pet.DisplayName, pet.PetId == worn, isOwned, () => { if (isOwned) Wear(() => Player.EquipPet(pet.PetId)); else Explain(pet.DisplayName, HowToGetPet(pet)); });
        }
        var shown = PetManager.GetCharacterPetData(worn);
        Explain(worn < 0 ? "" : shown?.DisplayName ?? "", worn < 0 ? "带上伙伴，路上不孤单" : shown?.PowerDescription ?? "");
    }

    /// <summary>
    /// A hat that belongs to an active collection is earned by completing it, and the text names
    /// that collection; for others it points to the chests.
    /// </summary>
    static string HowToGetHat(int id) => CollectablesManager.Categories.Find(c => c.IsActiveCategory && c.AttachmentId == id) is { } category ? $"在宝箱里集齐“{category.DisplayName}”就能得到" : "打开白银或黄金宝箱就有机会得到";
    /// <summary>
    /// A pet with a known character as its owner comes with that one only; for others the text
    /// points to the chests.
    /// </summary>
    static string HowToGetPet(CharacterPetData pet) => CharacterManager.GetCharacterDataByCharacterId(pet.CharacterId) is { } owner ? $"它只跟着{owner.DisplayName}来" : "打开白银或黄金宝箱就有机会得到";

    void Tile(string? portrait, string text, bool isChosen, bool isOwned, Action clicked)
    {
        var tile = Kit.Button(_tiles, isChosen ? "Card_Gold" : "Card_Wood", Frame.At(Frame.Left, 0, 0, TileWidth, TileHeight), clicked: clicked, name: text).Object;
        // No portrait means the tile for wearing nothing, which shows a cross.
        if (portrait is null) Kit.Picture(tile, "Close", Frame.At(Frame.Top, 0, -38, 76, 76));
        else RemotePicture.Create(tile, Frame.At(Frame.Top, 0, -10, TileWidth - 24, TileWidth - 24)).Show(portrait);
        if (!isOwned) Kit.Picture(tile, "Lock", Frame.At(Frame.TopRight, -4, -4, 52, 52));
        Kit.Text(tile, text, Frame.Below(40, 12, 8), 28, Kit.Pale);
    }

    // Choosing

    void Choose(int character)
    {
        // An owned character becomes the active one at once. Another is only put on view: it is
        // loaded without unloading the rest, and the refresh brings up the buy button.
        _shown = character;
        if (Player.IsCharacterPurchased(character)) Player.ChooseCharacter(character);
        else CharacterManager.SharedInstance.LoadRequiredCharacters(character, inUnloadOthers: false);
        Refresh();
    }

    /// <summary>
    /// The refresh has to follow the change, as it moves the gold mark and hangs the new piece on
    /// the model.
    /// </summary>
    void Wear(Action change)
    {
        change();
        Refresh();
    }

    /// <summary>
    /// Also brings back the play button, which a look at a character not owned had replaced.
    /// </summary>
    void Explain(string name, string text)
    {
        (_name.Text, _text.Text) = (name, text);
        (_play.Active, _buy.Active) = (true, false);
    }

    void Buy()
    {
        // Without data or a price there is nothing to buy, and the tap does nothing.
        if (CharacterManager.GetCharacterDataByCharacterId(_shown) is not { Price: { } price } character) return;
        if (Player.CanAffordCharacter(character))
        {
            Player.PurchaseCharacter(character, "CharacterScreen");
            // The character is owned by now, so Choose makes it the active one and the refresh
            // puts the play button in place of the buy button.
            Choose(_shown);
        }
        else WorldInfo.UISystemController?.ShowDialog(new() { TitleText = character.DisplayName, Messages = [price.CostType == CostType.Coin ? "金币还不够，再跑几趟吧！" : "宝石还不够，再跑几趟吧！"], CenterButtonText = "好的" });
    }

    // The model

    void ShowModel()
    {
        // Without the data or the model this ends quietly, and OnLoaded tries again after the next
        // load.
        if (CharacterManager.GetCharacterDataByCharacterId(_shown) is not { } character || _model.Show(character.MenuDataPrefab) is not { } model) return;
        model.Get<AnimationPlayer>()?.Play("Idle");
        // A character for whom the player has no entry is shown without hat and pet.
        if (Player.GetPlayableCharacter(_shown) is not { } wearer) return;
        // Scale, offset and rotation are kept for each character apart, so a hat without data for
        // this one is left off.
        if (AttachmentManager.GetCharacterAttachmentData(wearer.GetCurrentAttachmentId(Head)) is { MenuDataPrefab: { } hat } data && data.GetSpecificData(_shown) is { } fit)
        {
            // Hung up first, because the values set below are local to the attachment point.
            var worn = Hang(hat, model, Head);
            (worn.LocalScale, worn.LocalPosition, worn.LocalRotation) = (new(fit.Scale), fit.Offset, Space.FromAngles(fit.Rotation));
        }
        if (PetManager.GetCharacterPetData(wearer.GetCurrentPetId(Root)) is { MenuDataPrefab: { } pet }) Hang(pet, model, Root).Get<AnimationPlayer>()?.Play("Run");
    }

    SceneObject Hang(SceneObject template, SceneObject model, CharacterAttachmentLocation place)
    {
        var worn = SceneObject.Instantiate(template, model.Find(CharacterAttachmentData.GetAttachmentPointName(place)));
        // Moves the copy to the layer of the model view, which the template need not share.
        worn.SetLayerBelow(_model.Layer);
        return worn;
    }
}
