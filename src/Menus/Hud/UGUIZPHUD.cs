namespace Zephyrine;

/// <summary>The display of a run: score and way above, coins and gems beside them, and the theme of the region with its meter.</summary>
public sealed class UGUIZPHUD(SceneObject sheet, HudNotes notes, HudBanners banners) : Component
{
    /// <summary>Times its size for a moment when a coin arrives, and how much of it stays each tick.</summary>
    const float CoinPop = 1.16f,
        PopStay = 0.86f;

    /// <summary>Units of all plates at the right.</summary>
    public const float PlateWidth = 166;
    const float Digits = PlateWidth - 64;

    /// <summary>Seconds until a menu has made room, and those in which the display comes after it.</summary>
    const float ComeDelay = 0.16f,
        ComeTime = 0.2f;

    readonly Label _score = Kit.Text(sheet, "", Frame.At(Frame.Top, 0, -4, 316, 96), 80, Kit.Gold, name: "Score"),
        _distance = Kit.Text(sheet, "", Frame.At(Frame.Top, 0, -107, 260, 40), 34, Kit.Light, name: "Distance");
    readonly Picture _coinsPlate = Kit.Picture(sheet, "", Frame.At(Frame.TopRight, -22, -22, PlateWidth, 46), "CoinsBG"),
        _gemsPlate = Kit.Picture(sheet, "", Frame.At(Frame.TopRight, -22, -84, PlateWidth, 46), "GemsBG"),
        // The coin grows away from the digits.
        _coinIcon = Kit.Picture(sheet, "Icon_Coin", new(Frame.TopRight, Frame.TopRight, Frame.Left, new(-72, -45), new(62)));
    readonly Label _coins = Kit.Text(sheet, "", Frame.At(Frame.TopRight, -76, -19, Digits, 52), 40, Kit.Gold, Frame.Right, "Coins"),
        _gems = Kit.Text(sheet, "", Frame.At(Frame.TopRight, -76, -81, Digits, 52), 36, Kit.Light, Frame.Right, "Gems");
    int _lastScore = -1,
        _lastCoins = -1,
        _lastDistance = -1;
    float _pop = 1;

    public UGUIHUDTheme? HudCanvasContainer { get; private set; }

    /// <summary>Null until a theme has come.</summary>
    public PowerMeter? Meter { get; private set; }
    public HudBanners Banners => banners;
    public LeaderboardSwapper Rivals { get; } = LeaderboardSwapper.Create(sheet);
    public Button PauseButton { get; } = Kit.Button(sheet, "", Frame.At(Frame.TopLeft, 8, -8, 100, 100), name: "Pause");
    public HeadStartButtons HeadStarts { get; } = HeadStartButtons.Create(sheet);
    public UGUIHudDCTotem Totem { get; } = UGUIHudDCTotem.Create(sheet);
    public TutorialSkipButton TutorialSkip { get; } = TutorialSkipButton.Create(sheet);
    public UGUIRegionChallengeHUD RegionChallenge { get; } = UGUIRegionChallengeHUD.Create(sheet, banners);

    public static UGUIZPHUD Create()
    {
        var canvas = Canvas.Create("HUD", order: 10).Object;
        canvas.IsKept = true;
        var sheet = Kit.Node(canvas, "Sheet", Frame.Fill());
        sheet.Add(new WindowFit { MostWidth = UGUIHUDTheme.MostWidth });
        // Sponsors stand behind all that the run has to tell.
        var notes = HudNotes.Create(sheet);
        var banners = Kit.Node(sheet, "Banners", Frame.Fill());
        var hud = canvas.Add(new UGUIZPHUD(sheet, notes, banners.Add(new HudBanners(banners))));
        hud._score.EvenDigits = hud._distance.EvenDigits = true;
        // The theme draws the sign; the button is where it is touched.
        hud.PauseButton.Face!.CatchesTouches = true;
        Kit.Picture(sheet, "Icon_Gem", Frame.At(Frame.TopRight, -13, -79, 56, 56));
        PotionButtons.Create(sheet);
        UIConsumablesButton.Create(sheet);
        UGUIPetHatPerkHUD.Create(sheet);
        hud.Clear();
        return hud;
    }

    /// <summary>Takes the look of a region, in place of the one before.</summary>
    public void SetUpHUDThemeFromPrefab(SceneObject template)
    {
        DestroyHudCanvas();
        var canvas = SceneObject.Instantiate(template);
        canvas.IsKept = true;
        var theme = HudCanvasContainer = canvas.Get<UGUIHUDTheme>()!;
        Meter = canvas.Add(new PowerMeter(theme));
        PauseButton.Body = theme.PauseContainer;
        _coinsPlate.Sprite = _gemsPlate.Sprite = Kit.Sprite(theme.ScoreBGSpriteName);
        theme.PowerCountHolder?.Sprite = _coinsPlate.Sprite;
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
        HudCanvasContainer.Live()?.Object.Active = show;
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
        notes.Show(show);
        HudCanvasContainer.Live()?.PauseButtonMeshObject?.Active = show;
    }

    /// <summary>Everything as at the start of a run.</summary>
    public void Clear()
    {
        ShowScore(0);
        ShowCoins(0);
        ShowGems(0);
        ShowDistance(0);
        _pop = 1;
        banners.Clear();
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
        if (ZPWorldInfo.RunnerGame is { InProgress: true } game)
            ShowDistance(game.Tally.Metres);
        if (_pop == 1)
            return;
        _pop = _pop < 1.005f ? 1 : 1 + (_pop - 1) * PopStay;
        _coinIcon.Object.LocalScale = new(_pop);
    }

    /// <summary>Where coins fly, as a share of the window from its lower left corner.</summary>
    public Vector2 CoinPoint => Screen.Current.ToPixels(_coinIcon.Object.Area!.WorldBox.Middle) / Screen.Current.Window;
}
