/*
 * Passes what a run reports (score, coins, power, banners, hints, goals) on to the display, and
 * owns that display from CreateHUD to DestroyHUD. Without one, nearly all calls do nothing, so
 * callers need no checks. CreateHUD builds the canvas, Dress loads a theme onto it, and
 * InitializeForRun resets it for a run whose game must already be in ZPWorldInfo.RunnerGame. The
 * power meter comes with the theme, so calls about power have no effect until one has loaded.
 */
namespace Zephyrine;

/// <summary>Leads what the run reports to the display.</summary>
public sealed class UGUIHUDController : IUIHUDController, ILessonDisplay
{
    /// <summary>Null before the game begins and after its end.</summary>
    public UGUIZPHUD? HUD { get; private set; }
    public UITutorialController? TutorialUIController { get; private set; }
    UGUIHudObjective? _objectives;
    readonly RegionTheme _theme;

    public UGUIHUDController() => _theme = new(this);

    public void CreateHUD()
    {
        HUD = UGUIZPHUD.Create();
        // The game is looked up at the click, so the same button serves one run after another.
        HUD.PauseButton.Clicked += static () => ZPWorldInfo.RunnerGame?.OnBackPressed();
        if (FeatureManager.IsFeatureEnabled("ObjectiveHUD"))
            _objectives = UGUIHudObjective.Create(HUD.Object);
    }

    public void DestroyHUD()
    {
        // Shutdown also destroys the theme's canvas, which is separate from the display's own.
        HUD.Live()?.Shutdown();
        HUD = null;
    }

    /// <summary>
    /// Calls ready once a theme is on. If the region's theme fails, that is after the default one
    /// has loaded.
    /// </summary>
    public void Dress(RegionSaveData region, Action ready) => _theme.Load(region, ready);

    public void SetUpHUDThemeFromPrefab(SceneObject theme) => HUD?.SetUpHUDThemeFromPrefab(theme);

    public void ShowHUD()
    {
        HUD?.Show(true);
        Reports.Send(ZPEventNames.Screen, ("Name", "HUD"));
    }

    public void HideHUD() => HUD.Live()?.Show(false);

    public void InitializeForRun()
    {
        HUD?.Clear();
        HUD?.Rivals.Begin();
        HUD?.RegionChallenge.InitializeForRun();
        SetPowerPercent(0);
        HUD?.Meter?.HideGlow();
        PrepareTutorial();
    }

    /// <summary>The messages of tutorials are there only as long as the region has something to say. None outlives its run.</summary>
    void PrepareTutorial()
    {
        // The old messages go first; a run without any then leaves null here, and
        // ShowTutorialDisplay does nothing.
        TutorialUIController.Live()?.Object.Destroy();
        TutorialUIController =
            HUD is not null && ZPWorldInfo.RunnerGame is { Tutorials.HasMessages: true }
                ? Kit.Node(HUD.Object, "Tutorial", Frame.Fill()).Add<UITutorialController>()
                : null;
    }

    /// <summary>
    /// Leaves score, coins and distance readable; InitializeForRun sets them back to zero.
    /// </summary>
    public void CleanupAfterRun()
    {
        HUD.Live()?.Banners.Clear();
        _objectives.Live()?.Clean();
        HUD.Live()?.Meter?.HideGlow();
    }

    public void SetScore(int score) => HUD?.ShowScore(score);

    public void SetCoinCount(int coins) => HUD?.ShowCoins(coins);

    public void SetGemCount(int gems) => HUD?.ShowGems(gems);

    /// <summary>
    /// While a run is in progress, the display's own Update overwrites this with the metres of the
    /// game's tally.
    /// </summary>
    public void SetDistance(float distance) => HUD?.ShowDistance(distance);

    public void ShowMilestoneBanner(int distance) => HUD?.Banners.ShowBanner("running_man", $"{distance:#,0}米");

    public void ShowBonus(string icon, int points) => HUD?.Banners.ShowBanner(icon, $"+{points:#,##0}分");

    public void ShowTotemBanner(int found, int all) => HUD?.Banners.ShowBanner("General_Relic", $"{found}/{all}");

    public void ShowHighScore(string text) => HUD?.Banners.ShowBest(text);

    public void ShowTutorialDisplay(ZP2TutorialTrackPacing.DisplayType type, string text) =>
        TutorialUIController.Live()?.ShowTutorialDisplay(type, text);

    public void SetRegionChallengeProgress(int value) => HUD?.RegionChallenge.SetRegionChallengeProgress(value);

    public void ShowRegionChallengeTier(RegionChallengeTier tier) => HUD?.RegionChallenge.ShowTier(tier);

    public void ActivateTutorialSkipButton() => HUD?.TutorialSkip.Offer();

    public void HideTutorialSkipButton() => HUD?.TutorialSkip.Hide();

    public void ShowHeadStartButtons(int coins) => HUD?.HeadStarts.Show(coins);

    public void ShowDCContainer() => HUD?.Totem.ShowCount();

    public void SetCountdown(int count)
    {
        TutorialUIController.Live()?.HideCurrentTutorial();
        HUD?.Banners.ShowCount(count);
    }

    public void TogglePauseButton(bool show)
    {
        // Goals follow the button: hiding it drops their card, showing it brings the next one
        // waiting.
        HUD?.ShowPauseButton(show);
        _objectives.Live()?.ShowPausedButton(show);
    }

    public void DisplayObjective(ObjectiveProtoData goal) => _objectives.Live()?.DisplayWithData(goal);

    public void SetPowerIcon(string? iconName)
    {
        if (iconName is not null)
            HUD?.Meter?.SetIcon(iconName);
    }

    /// <summary>
    /// Reads the uses left of the active power from the profile, so call it after they have changed
    /// there.
    /// </summary>
    public void SetPowerCount() =>
        HUD?.Meter?.SetCount((int)GameProfile.GetActiveUserData().GetBuffUsesLeft(BuffType.Powerup, CharacterManager.ActivePowerId));

    public void SetPowerPercent(float fill) => HUD?.Meter?.SetFill(fill);

    public void ShowGlow() => HUD?.Meter?.ShowGlow();

    public void BlinkPowerGlow() => HUD?.Meter?.BlinkGlow();

    public void SetBlinkPowerSpeed(float modifier) => HUD?.Meter?.SetBlinkSpeed(modifier);

    public void FadePowerGlow() => HUD?.Meter?.FadeGlow();

    /// <summary>
    /// A share of the window from its lower left corner; without a display it is (1, 1), the upper
    /// right one.
    /// </summary>
    public Vector2 FinalCollectedCoinPoint => HUD?.CoinPoint ?? Vector2.One;
}
