/*
 * Takes the place of the game's interface and writes down the calls it gets, for tests to read
 * through RunKit.Screens. One object serves as menu system, HUD and lesson display, so everything
 * lands in the same place. Milestones, Tiers and Lessons grow with each call, while Shown keeps
 * just the latest value under each key. Calls with an empty body leave no trace.
 */
namespace Zephyrine.Tests;

/// <summary>An interface that only remembers what it was asked to show.</summary>
public sealed class RunScreens : IUISystemController, IUIHUDController, ILessonDisplay
{
    public List<string> Open { get; } = [];
    /// <summary>
    /// A key is missing until its method has been called once, so reading it earlier throws.
    /// </summary>
    public Dictionary<string, object?> Shown { get; } = [];
    public List<int> Milestones { get; } = [];

    /// <summary>Goals of the tiers of a challenge that were announced.</summary>
    public List<int> Tiers { get; } = [];

    /// <summary>What a tutorial told.</summary>
    public List<ZP2TutorialTrackPacing.DisplayType> Lessons { get; } = [];

    public IUIHUDController UIHUDController => this;

    public void OpenMenu(UIMenuSet set, string menuName) => Open.Add(menuName);

    public void PushMenu(string menuName) => Open.Add(menuName);

    /// <summary>
    /// The call brings no menu name, so this one is made up here; tests look for it in Open.
    /// </summary>
    public void OpenPauseMenu(bool inSystemPause) => Open.Add("pause");

    /// <summary>
    /// Empties the list whichever set is to be closed.
    /// </summary>
    public void CloseMenus(UIMenuSet set) => Open.Clear();

    /// <summary>
    /// Keeps the last configuration even after its callback was used. A test can therefore tell by
    /// the same instance that no new question was asked.
    /// </summary>
    public UIDialogWidget.UIDialogConfiguration? Dialog { get; private set; }

    public void ShowDialog(UIDialogWidget.UIDialogConfiguration inDialogConfiguration, bool rightNow) => Dialog = inDialogConfiguration;

    /// <summary>Whether menus do not answer.</summary>
    public bool IsBlocked { get; private set; }

    public void ShowFullScreenBlocker(bool inShow) => IsBlocked = inShow;

    public void CreateHUD() { }

    public void ShowHUD() => Shown["hud"] = true;

    public void HideHUD() => Shown["hud"] = false;

    public void DestroyHUD() { }

    public void InitializeForRun() { }

    public void CleanupAfterRun() { }

    public void SetScore(int score) => Shown["score"] = score;

    public void SetCoinCount(int coins) => Shown["coins"] = coins;

    public void SetGemCount(int gems) => Shown["gems"] = gems;

    public void SetDistance(float distance) { }

    public void ShowMilestoneBanner(int distance) => Milestones.Add(distance);

    /// <summary>
    /// Keeps the goal's number alone, not the tier.
    /// </summary>
    public void ShowRegionChallengeTier(RegionChallengeTier tier) => Tiers.Add(tier.TierGoalStatValue);

    public void ShowHighScore(string text) => Shown["best"] = text;

    public void SetCountdown(int count) => Shown["countdown"] = count;

    public void TogglePauseButton(bool show) => Shown["pause"] = show;

    public void ShowTutorialDisplay(ZP2TutorialTrackPacing.DisplayType type, string text) => Lessons.Add(type);

    /// <summary>Lessons leave no room for totems.</summary>
    public void ShowDCContainer() => Shown["totems"] = !ZPWorldInfo.RunnerGame!.Tutorials.IsActive;

    public void SetPowerIcon(string? iconName) { }

    public void SetPowerCount() { }

    public void SetPowerPercent(float fill) => Shown["power"] = fill;

    public void ShowGlow() { }

    public void BlinkPowerGlow() { }

    public void SetBlinkPowerSpeed(float modifier) { }

    public void FadePowerGlow() { }

    public Vector2 FinalCollectedCoinPoint => default;
}
