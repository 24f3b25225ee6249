namespace Zephyrine;

/// <summary>The display of a run: score and way above, coins and gems beside them, and the theme of the region with its meter.</summary>
public sealed class UGUIZPHUD : Component
{
    /// <summary>Times its size for a moment when a coin arrives, and how much of it stays each tick.</summary>
    const float CoinPop = 1.16f,
        PopStay = 0.86f;

    /// <summary>Units of all plates at the right.</summary>
    public const float PlateWidth = 166;

    /// <summary>Seconds until a menu has made room, and those in which the display comes after it.</summary>
    const float ComeDelay = 0.16f,
        ComeTime = 0.2f;

    Label _score = null!,
        _distance = null!,
        _coins = null!,
        _gems = null!;
    Picture _coinIcon = null!,
        _coinsPlate = null!,
        _gemsPlate = null!;
    int _lastScore = -1,
        _lastCoins = -1,
        _lastDistance = -1;
    float _pop = 1;

    public UGUIHUDTheme? HudCanvasContainer { get; private set; }

    /// <summary>Null until a theme has come.</summary>
    public PowerMeter? Meter { get; private set; }
    public HudBanners Banners { get; private set; } = null!;
    public LeaderboardSwapper Rivals { get; private set; } = null!;
    public Button PauseButton { get; private set; } = null!;
    public TutorialSkipButton TutorialSkip { get; private set; } = null!;
    public UGUIRegionChallengeHUD RegionChallenge { get; private set; } = null!;
    public HeadStartButtons HeadStarts { get; private set; } = null!;
    public UGUIHudDCTotem Totem { get; private set; } = null!;
    HudNotes _notes = null!;

    public static UGUIZPHUD Create()
    {
        var canvas = Canvas.Create("HUD", order: 10);
        canvas.Object.IsKept = true;
        return canvas.Object.Add<UGUIZPHUD>();
    }

    protected override void Created()
    {
        var sheet = Kit.Node(Object, "Sheet", Frame.Fill());
        sheet.Add(new WindowFit { MostWidth = UGUIHUDTheme.MostWidth });
        // Behind all that the run has to tell.
        _notes = HudNotes.Create(sheet);
        Banners = Kit.Node(sheet, "Banners", Frame.Fill()).Add<HudBanners>();
        _score = Kit.Text(sheet, "", Frame.At(Frame.Top, 0, -4, 316, 96), 80, Kit.Gold, name: "Score");
        _distance = Kit.Text(sheet, "", Frame.At(Frame.Top, 0, -107, 260, 40), 34, Kit.Light, name: "Distance");
        _score.EvenDigits = _distance.EvenDigits = true;

        _coinsPlate = Plate("CoinsBG", Frame.At(Frame.TopRight, -22, -22, PlateWidth, 46));
        // The coin grows away from the digits.
        var coin = Frame.At(Frame.TopRight, -10, -14, 62, 62) with { Pivot = Frame.Left, Position = new(-72, -45) };
        _coinIcon = Kit.Picture(sheet, "Icon_Coin", coin);
        _coins = Kit.Text(sheet, "", Frame.At(Frame.TopRight, -76, -19, PlateWidth - 64, 52), 40, Kit.Gold, Frame.Right, "Coins");
        _gemsPlate = Plate("GemsBG", Frame.At(Frame.TopRight, -22, -84, PlateWidth, 46));
        Kit.Picture(sheet, "Icon_Gem", Frame.At(Frame.TopRight, -13, -79, 56, 56));
        _gems = Kit.Text(sheet, "", Frame.At(Frame.TopRight, -76, -81, PlateWidth - 64, 52), 36, Kit.Light, Frame.Right, "Gems");

        Rivals = LeaderboardSwapper.Create(sheet);
        // The theme draws the sign; this is where it is touched.
        var pause = Kit.Node(sheet, "Pause", Frame.At(Frame.TopLeft, 8, -8, 100, 100));
        PauseButton = pause.Add(new Button { Face = pause.Add(new Shade { Tint = Color.Clear }) });
        HeadStarts = HeadStartButtons.Create(sheet);
        PotionButtons.Create(sheet);
        UIConsumablesButton.Create(sheet);
        UGUIPetHatPerkHUD.Create(sheet);
        Totem = UGUIHudDCTotem.Create(sheet);
        TutorialSkip = TutorialSkipButton.Create(sheet);
        RegionChallenge = UGUIRegionChallengeHUD.Create(sheet, Banners);
        Clear();

        Picture Plate(string name, Frame frame) => Kit.Node(sheet, name, frame).Add(new Picture { CatchesTouches = false });
    }

    // The theme

    /// <summary>Takes the look of a region, in place of the one before.</summary>
    public void SetUpHUDThemeFromPrefab(SceneObject template)
    {
        DestroyHudCanvas();
        var canvas = SceneObject.Instantiate(template);
        canvas.IsKept = true;
        if (canvas.Get<UGUIHUDTheme>() is not { } theme)
        {
            canvas.Destroy();
            return;
        }
        HudCanvasContainer = theme;
        Meter = canvas.Add<PowerMeter>();
        PauseButton.Body = theme.PauseContainer;
        var plate = Kit.Sprite(theme.ScoreBGSpriteName);
        _coinsPlate.Sprite = _gemsPlate.Sprite = plate;
        if (theme.PowerCountHolder is { } holder)
            holder.Sprite = plate;
        canvas.Active = Object.Active;
    }

    void DestroyHudCanvas()
    {
        HudCanvasContainer.Live()?.Object.Destroy();
        (HudCanvasContainer, Meter, PauseButton.Body) = (null, null, null);
    }

    public void Show(bool show)
    {
        bool comes = show && !Object.Active;
        Object.Active = show;
        if (HudCanvasContainer.Live() is { } theme)
            theme.Object.Active = show;
        if (!comes)
            return;
        var (own, themed) = (Object.GetOrAdd<Group>(), HudCanvasContainer.Live()?.Object.GetOrAdd<Group>());
        Appear(0);
        Tween.To(this, 0, 1, ComeTime, Appear).With(Ease.OutQuad).After(ComeDelay);

        void Appear(float alpha)
        {
            own.Alpha = alpha;
            if (themed.IsAlive())
                themed.Alpha = alpha;
        }
    }

    public void Shutdown()
    {
        DestroyHudCanvas();
        Object.Destroy();
    }

    public void ShowPauseButton(bool show)
    {
        PauseButton.Object.Active = show;
        _notes.Show(show);
        if (HudCanvasContainer.Live()?.PauseButtonMeshObject is { } sign)
            sign.Active = show;
    }

    /// <summary>Everything as at the start of a run.</summary>
    public void Clear()
    {
        _lastScore = _lastCoins = _lastDistance = -1;
        ShowScore(0);
        ShowCoins(0);
        ShowGems(0);
        ShowDistance(0);
        _pop = 1;
        Banners.Clear();
        Rivals.Clear();
        TutorialSkip.Hide();
        HeadStarts.Hide();
        Totem.Hide();
    }

    // Numbers are written without making a text of them: they change all the time.

    public void ShowScore(int score)
    {
        if (score == _lastScore)
            return;
        _score.Write(_lastScore = score, "#,##0");
        Rivals.UpdateDeltaScore(score);
    }

    public void ShowCoins(int coins)
    {
        if (coins == _lastCoins)
            return;
        _coins.Write(_lastCoins = coins, "#,##0");
        _pop = CoinPop;
    }

    public void ShowGems(int gems) => _gems.Write(gems, "#,##0");

    public void ShowDistance(float metres)
    {
        if ((int)metres != _lastDistance)
            _distance.Write(_lastDistance = (int)metres, "#,##0 米");
    }

    protected override void Update()
    {
        // The way of a lesson does not count: nobody is shown metres that will be gone.
        if (ZPWorldInfo.RunnerGame is { InProgress: true, Tutorials.IsActive: false } game)
            ShowDistance(game.Tally.Stats.DistanceTraveled);
        if (_pop == 1)
            return;
        _pop = _pop < 1.005f ? 1 : 1 + (_pop - 1) * PopStay;
        _coinIcon.Object.LocalScale = new(_pop);
    }

    /// <summary>Where coins fly, as a share of the window from its lower left corner.</summary>
    public Vector2 CoinPoint => Screen.Current.ToPixels(_coinIcon.Object.Area!.WorldBox.Middle) / Screen.Current.Window;
}
