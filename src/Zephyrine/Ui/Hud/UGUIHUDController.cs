/*
 * Passes the run's reports on to the display, which exists only between CreateHUD and DestroyHUD.
 * Outside that span HUD is null and the reports are dropped without an error, so callers need not
 * ask first. The theme is held here and not in the display, so a look chosen early is put on when
 * the display is made.
 */
namespace Zephyrine;

/// <summary>Leads what the run reports to the display.</summary>
public sealed class UGUIHUDController : IUIHUDController
{
    UGUIHUDTheme _theme = new();

    public UGUIZPHUD? HUD { get; private set; }

    public void CreateHUD()
    {
        HUD = UGUIZPHUD.Create();
        HUD.PauseButton.Clicked += static () => ZPWorldInfo.RunnerGame?.OnBackPressed();
        HUD.Dress(_theme);
    }

    public void DestroyHUD()
    {
        // The display may already be gone, so only a live one is destroyed; the null below then
        // silences later reports.
        HUD.Live()?.Object.Destroy();
        HUD = null;
    }

    /// <summary>Takes the look of a region.</summary>
    public void SetUpHUDThemeFromPrefab(SceneObject? theme)
    {
        // Null, or an object without a theme on it, leaves the former look in place.
        if (theme?.Get<UGUIHUDTheme>() is not { } look) return;
        _theme = look;
        HUD?.Dress(look);
    }

    public void ShowHUD() => Show(true);
    public void HideHUD() => Show(false);

    void Show(bool show)
    {
        if (HUD.IsAlive()) HUD.Object.Active = show;
    }

    public void InitializeForRun()
    {
        // Clear does not touch the meter, so its fill and glow are reset separately.
        HUD?.Clear();
        SetPowerPercent(0);
        HUD?.Meter.HideGlow();
    }

    public void CleanupAfterRun() => HUD?.Meter.HideGlow();

    public void SetScore(int score) => HUD?.ShowScore(score);
    public void SetCoinCount(int coins) => HUD?.ShowCoins(coins);
    public void SetGemCount(int gems) => HUD?.ShowGems(gems);
    public void SetDistance(float distance) => HUD?.ShowDistance(distance);
    public void ShowMilestoneBanner(int distance) => HUD?.ShowMilestone(distance);
    public void ShowHighScore(string text) => HUD?.ShowBest(text);
    public void SetCountdown(int count) => HUD?.ShowCount(count);

    public void TogglePauseButton(bool show)
    {
        if (HUD.IsAlive()) HUD.PauseButton.Object.Active = show;
    }

    public void SetPowerIcon(string? iconName) => HUD?.Meter.SetIcon(iconName);
    /// <summary>
    /// Takes no number: it passes zero, which hides the count on the meter.
    /// </summary>
    public void SetPowerCount() => HUD?.Meter.SetCount(0);
    public void SetPowerPercent(float fill) => HUD?.Meter.SetFill(fill);
    public void ShowGlow() => HUD?.Meter.ShowGlow();
    public void BlinkPowerGlow() => HUD?.Meter.BlinkGlow();
    public void SetBlinkPowerSpeed(float modifier) => HUD?.Meter.SetBlinkSpeed(modifier);
    public void FadePowerGlow() => HUD?.Meter.FadeGlow();

    /// <summary>
    /// Without a display this answers (1, 1), the upper right corner when counted as shares from
    /// the lower left.
    /// </summary>
    public Vector2 FinalCollectedCoinPoint => HUD?.CoinPoint ?? Vector2.One;
}
