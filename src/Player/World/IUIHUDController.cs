namespace Zephyrine;

/// <summary>What a run shows its player while it goes on.</summary>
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

    /// <summary>So many points at once, with the sign of what brought them.</summary>
    void ShowBonus(string icon, int points) { }
    void ShowTotemBanner(int found, int all) { }

    /// <summary>The number before the run goes on; -1 hides it.</summary>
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

    /// <summary>The player may leave the lessons that begin now.</summary>
    void ActivateTutorialSkipButton() { }
    void HideTutorialSkipButton() { }

    /// <summary>Offers dashes for a moment, as far as the coins reach.</summary>
    void ShowHeadStartButtons(int coins) { }

    /// <summary>How many totems are found today, or how long their buff still works.</summary>
    void ShowDCContainer() { }

    /// <summary>Reminds the player of a goal, or tells him that it is reached.</summary>
    void DisplayObjective(ObjectiveProtoData goal) { }

    /// <summary>Where the run stands in its region challenge.</summary>
    void SetRegionChallengeProgress(int value) { }

    /// <summary>The run is the first one to reach a tier.</summary>
    void ShowRegionChallengeTier(RegionChallengeTier tier) { }

    /// <summary>Where collected coins fly, as a share of the picture from its lower left corner.</summary>
    Vector2 FinalCollectedCoinPoint { get; }
}
