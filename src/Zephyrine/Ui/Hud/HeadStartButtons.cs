/*
 * Watches the running game each tick: an active intro marks an offer as due, and the first tick
 * after the intro spends that mark and shows the row once, if the game then offers head starts.
 * Which buttons appear depends on the player's coins or a free start. The row goes again after a
 * short time or as soon as a button is pressed. Hiding switches off only the row below this
 * component's node, not the node itself, whose Update has to see the next intro.
 */
namespace Zephyrine;

/// <summary>Offers dashes for a moment when the runner has set off.</summary>
public sealed class HeadStartButtons : Component
{
    const float DisplayTime = 2.5f, PulseTime = 0.3125f;
    const int Pulses = 4;
    const string Free = "免费";

    sealed record Offer(Button Button, Label Price, Func<PlayerStats, int> Cost, bool CanBeFree);

    readonly List<Offer> _offers = [];
    SceneObject _row = null!;
    Group _group = null!;
    /// <summary>
    /// Set while the intro runs and cleared on the first tick after it, so one intro leads to at
    /// most one offer.
    /// </summary>
    bool _isDue;

    public static HeadStartButtons Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "HeadStarts", Frame.At(Frame.Bottom, 0, 152, 460, 190));
        var buttons = node.Add<HeadStartButtons>();
        buttons._row = Kit.Node(node, "Row", Frame.Fill());
        buttons._group = buttons._row.Add<Group>();
        buttons.Add(-116, "headstart", "Button_Green", static p => p.GetHeadStartCost(), canBeFree: true, static starts => starts.HeadStart());
        buttons.Add(116, "headstart_mega", "Button_Orange", static p => p.GetMegaHeadStartCost(), canBeFree: false, static starts => starts.MegaHeadStart());
        buttons.Hide();
        return buttons;
    }

    void Add(float x, string icon, string plate, Func<PlayerStats, int> cost, bool canBeFree, Action<RunHeadStarts> choose)
    {
        var button = Kit.Button(_row, plate, Frame.At(Frame.Middle, x, 0, 212, 184), name: icon);
        Kit.Picture(button.Object, icon, Frame.At(Frame.Top, 0, -10, 116, 116));
        Kit.Picture(button.Object, "Icon_Coin", Frame.At(Frame.BottomLeft, 18, 15, 36, 36));
        var price = Kit.Text(button.Object, "", Frame.At(Frame.Bottom, 20, 12, 140, 42), 34, Kit.Light, name: "Price");
        button.Clicked = () =>
        {
            // The row goes first, so a press ends the offer even when the check below finds the
            // run paused, over or its runner dead and starts nothing.
            Hide();
            if (ZPWorldInfo.RunnerGame is { InProgress: true, IsPaused: false, Stage.TheRunner: { IsDead: false } } game) choose(game.HeadStarts);
        };
        _offers.Add(new(button, price, cost, canBeFree));
    }

    protected override void Update()
    {
        if (ZPWorldInfo.RunnerGame is not { } game) return;
        if (game.IsIntroActive) _isDue = true;
        else if (_isDue)
        {
            _isDue = false;
            if (game is { InProgress: true, HeadStarts.AreOffered: true }) Show();
        }
        // It is no time to think about it: the offer comes back with the run.
        _group.IsInteractable = !game.IsPaused;
    }

    void Show()
    {
        var player = GameProfile.GetActiveUserData();
        bool any = false;
        foreach (var offer in _offers)
        {
            int cost = offer.Cost(player);
            // A free start shows even with zero coins; otherwise the coins must cover the cost.
            // Nothing is charged here, the coins are only compared.
            bool isFree = offer.CanBeFree && RunHeadStarts.IsFree, shows = isFree || player.CoinCount >= cost;
            offer.Button.Object.Active = shows;
            offer.Price.Text = isFree ? Free : cost.ToString();
            any |= shows;
        }
        if (!any) return;
        // Alone it stands in the middle.
        _offers[0].Button.Object.Area!.Position = new(_offers[1].Button.Object.Active ? -116 : 0, 0);
        _row.Active = true;
        // Each pulse is one fade out and one back, hence twice Pulses: 8 legs of 0.3125 s fill the
        // 2.5 s of DisplayTime. Change these constants together.
        Tween.To(this, 1, 0, PulseTime, alpha => _group.Alpha = alpha).Repeat(Pulses * 2, Loop.BackAndForth);
        // A timer left from an earlier offer would otherwise hide this one too soon.
        CancelDelay(nameof(Hide));
        Delay(DisplayTime, Hide, nameof(Hide));
    }

    void Hide() => _row.Active = false;
}
