namespace Zephyrine;

/// <summary>Offers dashes for a moment when the runner has set off.</summary>
public sealed class HeadStartButtons : Component
{
    /// <summary>The offer fades and comes back four times, and is gone.</summary>
    const float FadeTime = 0.3125f;
    const int Fades = 8;

    /// <summary>Units between the middle and each of two plates.</summary>
    const float Aside = 122;

    /// <param name="Cost">Null while the player has no use for it.</param>
    /// <param name="Free">In place of the price, when it costs nothing.</param>
    sealed record Offer(Button Button, SceneObject Coin, Label Price, Func<PlayerStats, int?> Cost, string Free)
    {
        /// <summary>The price that the player reads.</summary>
        public int Shown;
    }

    readonly List<Offer> _offers = [];
    SceneObject _row = null!;
    Group _group = null!;

    /// <summary>Seconds of the run for which it has been offered.</summary>
    float _shown;

    public static HeadStartButtons Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "HeadStarts", Frame.At(Frame.Bottom, 0, 152, 480, 236));
        var buttons = node.Add<HeadStartButtons>();
        buttons._row = Kit.Node(node, "Row", Frame.Fill());
        buttons._group = buttons._row.Add<Group>();
        buttons.Add(
            "headstart",
            "冲刺1,000米",
            "Button_Green",
            Key.Q,
            static p =>
                RunHeadStarts.HasCharacterPerk ? null
                : RunHeadStarts.IsFree ? 0
                : p.GetHeadStartCost(),
            static starts => starts.HeadStart()
        );
        buttons.Add(
            "headstart_nutcracker",
            "乘风1,000米",
            "Button_Blue",
            Key.Q,
            static _ => RunHeadStarts.HasCharacterPerk ? 0 : null,
            static starts => starts.CharacterPerkHeadStart(),
            free: "BONUS"
        );
        buttons.Add(
            "headstart_mega",
            "冲刺2,500米",
            "Button_Orange",
            Key.E,
            static p => p.GetMegaHeadStartCost(),
            static starts => starts.MegaHeadStart()
        );
        buttons._row.Active = false;
        return buttons;
    }

    void Add(
        string icon,
        string name,
        string plate,
        Key key,
        Func<PlayerStats, int?> cost,
        Action<RunHeadStarts> choose,
        string free = "免费"
    )
    {
        var button = Kit.Button(_row, plate, Frame.Sized(226), name: icon);
        Kit.Text(button.Object, name, Frame.At(Frame.Top, 0, -12, 206, 42), 32, Kit.Light, name: "Name");
        Kit.Picture(button.Object, icon, Frame.At(Frame.Top, 0, -56, 108, 108));
        var coin = Kit.Picture(button.Object, "Icon_Coin", Frame.At(Frame.BottomLeft, 20, 15, 36, 36)).Object;
        var price = Kit.Text(button.Object, "", Frame.At(Frame.Bottom, 20, 12, 150, 42), 34, Kit.Light, name: "Price");
        Offer offer = new(button, coin, price, cost, free);
        button.Clicked = () =>
        {
            Hide();
            var player = GameProfile.GetActiveUserData();
            // In a pause a gift may have run out, and the purse been emptied.
            if (cost(player) != offer.Shown || offer.Shown > player.CoinCount)
                Show(player.CoinCount);
            else if (
                ZPWorldInfo.RunnerGame is { InProgress: true, IsPaused: false, Stage.TheRunner: { IsDead: false, IsLost: false } } game
            )
                choose(game.HeadStarts);
        };
        KeyCap.Put(button, key, -12, 14);
        _offers.Add(offer);
    }

    /// <summary>The offer waits while the run stands still, and comes back with it.</summary>
    protected override void Update()
    {
        _group.IsInteractable = ZPWorldInfo.RunnerGame is { IsPaused: false };
        if (!_row.Active || !_group.IsInteractable)
            return;
        _shown += Clock.Step;
        _group.Alpha = (1 + MathF.Cos(MathF.PI * _shown / FadeTime)) / 2;
        if (_shown >= Fades * FadeTime || ZPWorldInfo.RunnerGame?.Stage.TheRunner is { IsDead: true })
            Hide();
    }

    public void Show(int coins)
    {
        var player = GameProfile.GetActiveUserData();
        List<Offer> shown = [];
        foreach (var offer in _offers)
        {
            int? cost = offer.Cost(player);
            offer.Button.Object.Active = cost <= coins;
            if (cost > coins || cost is not { } price)
                continue;
            offer.Price.Text = price == 0 ? offer.Free : UGUIScreenHelper.GetDefaultFormattedStatString(price);
            offer.Coin.Active = price > 0;
            offer.Shown = price;
            shown.Add(offer);
        }
        if (shown.Count == 0)
            return;
        // A single offer stands in the middle.
        for (int i = 0; i < shown.Count; i++)
            shown[i].Button.Object.Area!.Position = new(shown.Count == 1 ? 0 : (i * 2 - 1) * Aside, 0);
        (_row.Active, _shown) = (true, 0);
    }

    public void Hide() => _row.Active = false;
}
