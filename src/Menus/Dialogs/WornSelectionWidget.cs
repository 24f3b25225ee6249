namespace Zephyrine;

/// <summary>The player tries hats or pets on the character that runs. Of those that he has won he keeps one when he says so.</summary>
public abstract class WornSelectionWidget(string title, RewardType kind) : Dialog
{
    protected const int None = -1;
    const float Width = 660,
        PreviewHeight = 400;

    /// <summary>A hat or pet as the dialog tells of it.</summary>
    /// <param name="Way">How to win one that the player does not have; null for his own.</param>
    protected readonly record struct Item(string Name, string Power, string Portrait, bool IsNew, string? Way = null);

    readonly Dictionary<int, PortraitCard> _cards = [];
    ModelView _view = null!;
    Mannequin? _figure;
    Label _name = null!,
        _power = null!;
    ScrollView _list = null!;
    DeedButton _deed = null!;
    Action<int>? _chosen;
    int _current = None;

    protected static PlayerStats Player => GameProfile.GetActiveUserData();
    protected static int Wearer => Player.GetActiveCharacter()?.CharacterId ?? CharacterManager.DefaultCharacterID;

    /// <summary>First none, then what the player owns, then what he could win.</summary>
    protected abstract IEnumerable<int> Choices { get; }

    /// <summary>What the character wears now; what only it has counts as none.</summary>
    protected abstract int Worn { get; }

    /// <summary>Null for one that only a newer game knows.</summary>
    protected abstract Item? Tell(int id);
    protected abstract int NextOwned(int id);
    protected abstract void ClearNew(int id);
    protected abstract void TryOn(Mannequin figure, int id);

    /// <summary>How to win a hat or pet.</summary>
    protected string WayTo(int id) =>
        WeeklyFeaturedRewardManager.Earns(kind, id) ? "这周看广告就能得到"
        : ChestManager.MayHold(kind, id) ? "打开宝箱就有机会得到"
        : ScrollsManager.IsSold(kind, id) ? "在卷轴商店里可以换到"
        : ZPKorvexStoreManager
            .Instance.GetAllStoreItems()
            .Any(item => item.GetContents().Exists(thing => (thing.ContentType, thing.ContentValue) == (kind, id)))
            ? "在商店里可以买到"
        : "完成全球挑战就能赢到";

    /// <summary>What the choice means for the character.</summary>
    protected virtual int Resolve(int id) => id;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, 1140), "Card").Object;
        Kit.Text(card, title, Frame.Above(76, -18), 58, Kit.Gold, name: "Title");
        Kit.Close(card, OnBackButtonPressed);
        var sky = Kit.Picture(card, "Plate_Sky", Frame.Above(PreviewHeight - 20, -102, 28), "Sky").Object;
        UGUICharacterScreen.PaintScenery(sky);
        // A tap on the figure puts the next of the player's own on it.
        sky.Add(new Button { Clicked = () => Select(NextOwned(_current)), Shrinks = false });
        _view = Kit.Model(sky, Frame.Fill(), share: 0);
        (_view.Heading, _view.Height, _view.Middle) = (168, 2.3f, 1.05f);
        _name = Kit.Text(card, "", Frame.Above(56, -PreviewHeight - 88, 30), 46, Kit.Gold, name: "Name");
        _power = Kit.Text(card, "", Frame.Above(40, -PreviewHeight - 144, 36), 28, Kit.Quiet, name: "Power");
        _list = Kit.List(
            card,
            Frame.At(Frame.Top, 0, -PreviewHeight - 186, Width - 28, PortraitCard.Height * 2 + 68),
            new Layout
            {
                Columns = 4,
                Gap = new(8, 10),
                Left = 8,
                Align = Frame.TopLeft,
            }
        );
        _deed = DeedButton.Create(card, Frame.At(Frame.Bottom, 0, 28, 500, 100), 46, "OK");
        page.Add(new EachSecond(Refresh));
    }

    /// <param name="chosen">Gets the choice, or -1 for none.</param>
    public void ShowDialog(Action<int> chosen)
    {
        _chosen = chosen;
        _figure = _view.Show(CharacterManager.GetCharacterDataByCharacterId(Wearer)?.MenuDataPrefab) is { } model
            ? Mannequin.Dress(model, Wearer, hasShade: true)
            : null;
        Show();
        Select(Worn);
    }

    void Select(int id)
    {
        _current = id;
        // A hat or pet is no longer new once the player has seen it on his character, even if he does not keep it.
        if (Tell(id) is { IsNew: true })
        {
            ClearNew(id);
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        if (_figure.Live() is { } figure)
            TryOn(figure, Resolve(id));
        Refresh();
    }

    void Refresh()
    {
        // A hat or pet that only a newer game knows looks like none, and stays on.
        int current = Tell(_current) is null ? None : _current;
        var item = Tell(current)!.Value;
        (_name.Text, _power.Text) = (item.Name, item.Power);
        List<SceneObject> shown = [];
        var (list, missing) = (_list.Content!.Object, RewardLook.Of(kind).Icon);
        foreach (int id in Choices)
        {
            if (Tell(id) is not { } told)
                continue;
            if (!_cards.TryGetValue(id, out var card))
                _cards[id] = card = PortraitCard.Create(list, told.Portrait, () => Select(id), $"Choice {id}", missing);
            card.Write(id == None ? "无" : told.Name, isShown: id == current, isOwned: told.Way is null, isNew: told.IsNew);
            shown.Add(card.Object);
        }
        Kit.LineUp(list, shown);
        if (item.Way is null)
            _deed.Offer("Button_Green", "确定", () =>
            {
                Hide();
                _chosen?.Invoke(Resolve(_current));
            });
        else
            _deed.Offer("Button_Dark", item.Way, null, "Lock");
    }
}
