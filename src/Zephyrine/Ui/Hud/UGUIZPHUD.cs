/*
 * Builds the widgets of the run display once and then only changes their content. Most numbers
 * come in through the Show methods, while the distance is also read from the running game on each
 * Update. Score, coins, distance and countdown remember the last value shown and return early when
 * it has not changed. The milestone banner, the best score and the countdown animate by tweens,
 * and the first two switch themselves off when done.
 */
namespace Zephyrine;

/// <summary>The display of a run: score and way above, coins and gems, the power meter, banners and the countdown.</summary>
public sealed class UGUIZPHUD : Component
{
    /// <summary>
    /// Heights of the banner relative to the top edge: 160 lies above it and out of sight, -150
    /// below it.
    /// </summary>
    const float BannerShown = -150, BannerHidden = 160, BannerTime = 0.25f, BannerStay = 2;
    const float BestSize = 1.3f, BestTime = 0.5f, CountSize = 1.6f;

    Label _score = null!, _distance = null!, _coins = null!, _gems = null!, _milestone = null!, _best = null!, _count = null!;
    Area _banner = null!;
    Picture _coinIcon = null!, _pauseFace = null!;
    bool _bestIsShowing;
    /// <summary>
    /// What the labels show now; -1 stands for nothing yet, so that a first zero still counts as a
    /// change.
    /// </summary>
    int _lastScore = -1, _lastCoins = -1, _lastDistance = -1, _lastCount = -1;

    public PowerMeter Meter { get; private set; } = null!;
    public Button PauseButton { get; private set; } = null!;

    public static UGUIZPHUD Create()
    {
        var canvas = Canvas.Create("HUD", order: 10);
        canvas.Object.IsKept = true;
        var hud = canvas.Object.Add<UGUIZPHUD>();
        hud.Build(canvas.Object);
        return hud;
    }

    void Build(SceneObject sheet)
    {
        _score = Kit.Text(sheet, "0", Frame.At(Frame.Top, 0, -16, 380, 88), 76, Kit.Gold, name: "Score");
        _score.EvenDigits = true;
        _distance = Kit.Text(sheet, "", Frame.At(Frame.Top, 0, -98, 260, 38), 32, Kit.Light, name: "Distance");
        _distance.EvenDigits = true;

        _coinIcon = Kit.Picture(sheet, "Icon_Coin", Frame.At(Frame.TopRight, -18, -26, 48, 48));
        _coins = Kit.Text(sheet, "0", Frame.At(Frame.TopRight, -72, -24, 150, 52), 42, Kit.Gold, Frame.Right, "Coins");
        Kit.Picture(sheet, "Icon_Gem", Frame.At(Frame.TopRight, -20, -86, 42, 42));
        _gems = Kit.Text(sheet, "0", Frame.At(Frame.TopRight, -72, -86, 150, 42), 34, Kit.Light, Frame.Right, "Gems");

        PauseButton = Kit.Button(sheet, "Button_Wood", Frame.At(Frame.TopLeft, 18, -20, 84, 84), icon: "Pause", name: "Pause");
        // Kept as a Picture so that Dress can swap the sprite; the cast throws if the button is
        // ever built with another kind of face.
        _pauseFace = (Picture)PauseButton.Face!;
        Meter = PowerMeter.Create(sheet, Frame.At(Frame.Left, 14, 10, 76, 430));

        var pill = Kit.Picture(sheet, "Plate_Pill", Frame.At(Frame.Top, 0, BannerHidden, 330, 74), "Milestone");
        pill.CatchesTouches = false;
        _banner = pill.Object.Area!;
        _milestone = Kit.Text(pill.Object, "", Frame.Fill(20, 6, 20, 6), 42, Kit.Quiet);
        _best = Kit.Text(sheet, "", Frame.At(Frame.Top, 0, -250, 600, 100), 68, Kit.Gold, name: "Best");
        _count = Kit.Text(sheet, "", Frame.At(Frame.Middle, 0, 120, 400, 320), 260, Kit.Gold, name: "Countdown");
        Clear();
    }

    public void Dress(UGUIHUDTheme theme)
    {
        Meter.Dress(theme);
        // A name that yields no sprite leaves the present face on the button.
        if (Kit.Sprite(theme.PauseButton) is { } face) _pauseFace.Sprite = face;
    }

    /// <summary>Everything as at the start of a run.</summary>
    public void Clear()
    {
        // Must come before the calls below: with a last score of 0 still remembered, ShowScore(0)
        // would return without writing.
        _lastScore = _lastCoins = _lastDistance = _lastCount = -1;
        ShowScore(0);
        ShowCoins(0);
        ShowGems(0);
        ShowDistance(0);
        ShowCount(-1);
        _banner.Object.Active = _best.Object.Active = _bestIsShowing = false;
    }

    // Numbers are written without making a text of them: they change all the time.

    public void ShowScore(int score)
    {
        if (score == _lastScore) return;
        _score.Write(_lastScore = score, "#,##0");
    }

    public void ShowCoins(int coins)
    {
        if (coins == _lastCoins) return;
        _coins.Write(_lastCoins = coins, "#,##0");
    }

    public void ShowGems(int gems) => _gems.Write(gems, "#,##0");

    public void ShowDistance(float metres)
    {
        // Whole metres are compared, with the fraction cut off: 12.3 and 12.9 both count as 12, so
        // the label is written once per metre and not on each tick.
        if ((int)metres == _lastDistance) return;
        _distance.Write(_lastDistance = (int)metres, "#,##0 米");
    }

    protected override void Update()
    {
        // Outside a run in progress the last distance stays on screen.
        if (ZPWorldInfo.RunnerGame is { InProgress: true } game) ShowDistance(game.Tally.Stats.DistanceTraveled);
    }

    /// <summary>Where coins fly, as a share of the window from its lower left corner.</summary>
    public Vector2 CoinPoint => Screen.Current.ToPixels(_coinIcon.Object.Area!.WorldBox.Middle) / Screen.Current.Window;

    // Banners

    /// <summary>Slides down, stays a while and goes.</summary>
    public void ShowMilestone(int distance)
    {
        _milestone.Text = distance + "米";
        _banner.Object.Active = true;
        Slide(BannerHidden, BannerShown, Ease.OutBack);
        // When a second milestone comes while the first still shows, the first one's pending hide
        // would cut the second short.
        CancelDelay(nameof(HideMilestone));
        // The stay is counted from the start of the slide: down by 0.25 s, leaving at 2 s,
        // switched off at 2.25 s.
        Delay(BannerStay, HideMilestone, nameof(HideMilestone));
    }

    /// <summary>
    /// The banner is switched off only after the slide up has ended, or it would vanish where it
    /// stands.
    /// </summary>
    void HideMilestone() => Slide(BannerShown, BannerHidden, Ease.InQuad).OnDone(() => _banner.Object.Active = false);

    Tween Slide(float from, float to, Ease ease) => Tween.To(this, from, to, BannerTime, y => _banner.Position = _banner.Position with { Y = y }).With(ease);

    public void ShowBest(string text)
    {
        // While one text is showing, a further one is dropped, not queued.
        if (_bestIsShowing) return;
        _bestIsShowing = _best.Object.Active = true;
        _best.Text = text;
        // Two legs, from 1 to 1.3 and back to 1, take a second in all; only then may another text
        // show.
        Tween.To(this, 1, BestSize, BestTime, size => _best.Object.LocalScale = new(size)).With(Ease.InOutSine).Repeat(2, Loop.BackAndForth)
            .OnDone(() => _bestIsShowing = _best.Object.Active = false);
    }

    /// <summary>The number before play goes on, each one larger for a moment.</summary>
    public void ShowCount(int count)
    {
        if (count == _lastCount) return;
        // Recorded even for zero, which hides the number. After 1, 0 the next 1 is thus a change
        // and shows again.
        _lastCount = count;
        _count.Object.Active = count > 0;
        if (count <= 0) return;
        _count.Text = count.ToString();
        Tween.To(this, CountSize, 1, 0.4f, size => _count.Object.LocalScale = new(size)).With(Ease.OutBack);
    }
}
