namespace Zephyrine;

/// <summary>Offers dashes for a moment when the runner has set off.</summary>
public sealed class HeadStartButtons(SceneObject row) : Component
{
    /// <summary>The offer fades and comes back four times, and is gone.</summary>
    const float FadeTime = 0.3125f;
    const int Fades = 8;

    /// <summary>Units of the plates: flat ones at the lower edge leave the runner and his chasers to be seen.</summary>
    const float Width = 318,
        Height = 118,
        Gap = 12;

    /// <param name="Free">In place of the price, when it costs nothing.</param>
    readonly record struct Offer(string Icon, string Name, string Plate, Key Key, int Price, string Free);

    readonly Group _group = row.Add<Group>();

    /// <summary>Seconds of the run for which it has been offered.</summary>
    float _shown;

    public static HeadStartButtons Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "HeadStarts", Frame.At(Frame.Bottom, 0, 22, 2 * Width + Gap, Height));
        var buttons = node.Add(new HeadStartButtons(Kit.Node(node, "Row", Frame.Fill())));
        buttons.Hide();
        return buttons;
    }

    /// <summary>What the player can pay.</summary>
    static Offer[] Tell(int coins)
    {
        var player = GameProfile.GetActiveUserData();
        int small = RunHeadStarts.IsFree ? 0 : player.GetHeadStartCost(),
            large = player.GetMegaHeadStartCost();
        Offer[] all =
        [
            RunHeadStarts.HasCharacterPerk
                ? new("headstart_nutcracker", "乘风1,000米", "Button_Blue", Key.Digit4, 0, "BONUS")
                : new("headstart", "冲刺1,000米", "Button_Green", Key.Digit4, small, "免费"),
            new("headstart_mega", "冲刺2,500米", "Button_Orange", Key.Digit5, large, "免费"),
        ];
        return Array.FindAll(all, offer => offer.Price <= coins);
    }

    void Draw(SceneObject row, Offer[] offers)
    {
        foreach (var (i, offer) in offers.Index())
        {
            // A single offer stands in the middle.
            var place = Frame.At(
                offers.Length == 1 ? Frame.Middle
                    : i == 0 ? Frame.Left
                    : Frame.Right,
                0,
                0,
                Width,
                Height
            );
            var button = Kit.Button(row, offer.Plate, place, () => Take(offer), name: offer.Icon);
            Kit.Text(button.Object, offer.Name, Frame.At(Frame.TopRight, -16, -14, 186, 42), 32, Kit.Light, name: "Name");
            Kit.Picture(button.Object, offer.Icon, Frame.At(Frame.Left, 20, 1, 94, 94));
            if (offer.Price > 0)
                Kit.Picture(button.Object, "Icon_Coin", Frame.At(Frame.BottomRight, -158, 17, 36, 36));
            string price = offer.Price > 0 ? UGUIScreenHelper.GetDefaultFormattedStatString(offer.Price) : offer.Free;
            Kit.Text(
                button.Object,
                price,
                Frame.At(Frame.BottomRight, -16, 14, offer.Price > 0 ? 140 : 186, 42),
                34,
                Kit.Light,
                name: "Price"
            );
            KeyCap.Put(button, offer.Key, -14, 14);
        }
    }

    void Take(Offer offer)
    {
        Hide();
        int coins = GameProfile.GetActiveUserData().CoinCount;
        // In a pause a gift may have run out, and the purse been emptied.
        if (!Tell(coins).Contains(offer))
            Show(coins);
        else if (
            ZPWorldInfo.RunnerGame is not { InProgress: true, IsPaused: false, Stage.TheRunner: { IsDead: false, IsLost: false } } game
        )
            return;
        else if (offer.Key == Key.Digit5)
            game.HeadStarts.MegaHeadStart();
        else if (RunHeadStarts.HasCharacterPerk)
            game.HeadStarts.CharacterPerkHeadStart();
        else
            game.HeadStarts.HeadStart();
    }

    /// <summary>The offer waits while the run stands still, and comes back with it.</summary>
    protected override void Update()
    {
        _group.IsInteractable = ZPWorldInfo.RunnerGame is { IsPaused: false };
        if (!row.Active || !_group.IsInteractable)
            return;
        _shown += Clock.Step;
        _group.Alpha = (1 + MathF.Cos(MathF.PI * _shown / FadeTime)) / 2;
        if (_shown >= Fades * FadeTime || ZPWorldInfo.RunnerGame?.Stage.TheRunner is { IsDead: true })
            Hide();
    }

    public void Show(int coins)
    {
        var offers = Tell(coins);
        row.Show(offers, Draw);
        (row.Active, _shown) = (offers.Length > 0, 0);
    }

    public void Hide() => row.Active = false;
}
