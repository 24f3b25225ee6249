namespace Zephyrine;

/// <summary>The display of a run.</summary>
public interface IUIHUDController
{
    void CreateHUD();
    void ShowHUD();
    void HideHUD();
    void DestroyHUD();

    /// <summary>Loads and takes the look of a region.</summary>
    void Dress(RegionSaveData region, Action ready) => ready();

    /// <summary>Takes the look of a region.</summary>
    void SetUpHUDThemeFromPrefab(SceneObject theme) { }
    void InitializeForRun();
    void CleanupAfterRun();

    void SetScore(int score);
    void SetCoinCount(int coins);
    void SetGemCount(int gems);
    void SetDistance(float distance);
    void ShowMilestoneBanner(int distance);
    void ShowHighScore(string text);

    /// <summary>Shows points that came at once, with an icon for their reason.</summary>
    void ShowBonus(string icon, int points) { }
    void ShowTotemBanner(int found, int all) { }

    /// <summary>Shows the number of the countdown; -1 hides it.</summary>
    void SetCountdown(int count);
    void TogglePauseButton(bool show);

    void SetPowerIcon(string? iconName);
    void SetPowerCount();

    /// <param name="fill">From 0 to 1.</param>
    void SetPowerPercent(float fill);
    void ShowGlow();
    void BlinkPowerGlow();
    void SetBlinkPowerSpeed(float modifier);
    void FadePowerGlow();

    /// <summary>Shows the button with which the player can leave the lessons.</summary>
    void ActivateTutorialSkipButton() { }
    void HideTutorialSkipButton() { }

    /// <summary>Offers dashes for a moment, if the player has enough coins.</summary>
    void ShowHeadStartButtons(int coins) { }

    /// <summary>Shows the totems that were found today, or how long their buff still works.</summary>
    void ShowDCContainer() { }

    /// <summary>Reminds the player of a goal, or tells him that he has reached it.</summary>
    void DisplayObjective(ObjectiveProtoData goal) { }

    /// <summary>Shows the progress of the region challenge.</summary>
    void SetRegionChallengeProgress(int value) { }

    /// <summary>Shows that the run has reached a tier for the first time.</summary>
    void ShowRegionChallengeTier(RegionChallengeTier tier) { }

    /// <summary>The point to which collected coins fly, as a share of the picture from its lower left corner.</summary>
    Vector2 FinalCollectedCoinPoint { get; }
}
