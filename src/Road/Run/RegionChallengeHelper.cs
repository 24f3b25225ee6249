using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine;

/// <summary>Why a challenge could not be started.</summary>
public enum RegionChallengePlayStatus
{
    Success,
    Locked,
    NoNetwork,
    ActivateFailed,
    MissingChallenge,
}

/// <summary>The ways into a region challenge and out of it.</summary>
public static class RegionChallengeHelper
{
    static readonly PerGame<bool> _requireUnlockedRegion = new();

    /// <summary>Whether a challenge needs its region to be unlocked; otherwise the player may run there for the challenge.</summary>
    public static bool RequireUnlockedRegion
    {
        get => _requireUnlockedRegion.Value;
        set => _requireUnlockedRegion.Value = value;
    }

    static RegionChallengeManager Challenges => ZPWorldInfo.RegionChallengeMgr;
    static RegionManager Regions => ZPWorldInfo.RegionMgr;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// The challenge that the quick button leads to: the running one, else the next. False when there is none for this player.
    /// </summary>
    /// <param name="pulses">The button calls for attention: the player does not know the challenge yet, or it is about to end.</param>
    public static bool DetermineQuickAccessState(out RegionChallengeData challenge, out bool isRunning, out bool pulses)
    {
        // While the machine slept, all challenges that were known may have ended: look for new ones.
        if (Challenges.GetFeatureChallenge() is null && Challenges.GetNextFeatureChallenge() is null)
            Challenges.Refresh();
        var running = Challenges.GetFeatureChallenge();
        (isRunning, pulses) = (running is not null, false);
        challenge = running ?? Challenges.GetNextFeatureChallenge()!;
        if (
            challenge is null
            || Player.IsNewPlayer()
            || !FTUEManager.HasCompletedFTUEModule(FTUEModule.GlobalChallenges)
            || !RegionChallengeDownloadManager.Instance.HasChallengeContentDownloaded(challenge.ID)
        )
            return false;
        var progress = Player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID);
        pulses =
            progress?.Has(Flags.Viewed) != true
            || isRunning && progress.HasTakenPart && challenge.TimeLeft.TotalSeconds < challenge.LocNotCfgSecondsBeforeEnd;
        return true;
    }

    public static void PushRegionChallengePage() => WorldInfo.UISystemController?.OpenGlobalChallenges();

    /// <summary>The player has already run for the challenge, so that its page can be skipped.</summary>
    public static bool CanPlayerQuickPlay() =>
        Challenges.GetFeatureChallenge() is { FullRequirementsMet: true } challenge
        && Player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID)?.HasTakenPart == true;

    /// <summary>
    /// What a challenge's button does: it starts a run at once when the player knows the challenge, else it opens the page.
    /// </summary>
    public static void PlayOrShow()
    {
        if (!CanPlayerQuickPlay() || PlayChallenge(Challenges.GetFeatureChallenge(), isCovered: true) != RegionChallengePlayStatus.Success)
            PushRegionChallengePage();
    }

    /// <summary>
    /// Begins a run that counts for the challenge. If the challenge needs another region, the run begins when that one is loaded.
    /// </summary>
    /// <param name="isCovered">A splash covers the loading. Menus above it are blocked: a second press would lead elsewhere.</param>
    public static RegionChallengePlayStatus PlayChallenge(RegionChallengeData? challenge, bool isCovered = false)
    {
        if (challenge is null)
            return RegionChallengePlayStatus.MissingChallenge;
        if (ZPWorldInfo.RunnerGame is not { } game || TrackSystem.Instance is not { } track)
            return RegionChallengePlayStatus.ActivateFailed;
        // The challenge may need a newer version of the region than the one that is loaded.
        bool isHere = game.Stage.GameRegionID == challenge.Region && !game.Stage.IsChangingRegion && !track.IsOutdated;
        if (!isHere)
        {
            if (Regions.GetRegionBundleInfoByID(challenge.Region) is not { } region)
                return RegionChallengePlayStatus.ActivateFailed;
            if (RequireUnlockedRegion && !Regions.IsAvailableToPlay(challenge.Region))
                return RegionChallengePlayStatus.Locked;
            if (!track.IsWithinReach(region))
                return RegionChallengePlayStatus.NoNetwork;
        }
        // When it has just ended, the rules of the last one go as well.
        if (!challenge.IsActive(Time.UtcNow))
            ExitChallenge();
        if (!Activate(challenge))
            return RegionChallengePlayStatus.ActivateFailed;
        if (!isHere)
            track.OnLoadCompleted += OnRegionLoaded;
        if (!isHere && isCovered)
        {
            WorldInfo.UISystemController?.CoverRegionLoad();
            WorldInfo.UISystemController?.ShowFullScreenBlocker(true);
        }
        game.Stage.SetGameType(
            new()
            {
                Region = challenge.Region,
                LoadType = RegionLoadType.FrontEnd,
                Settings = challenge.GameSettings,
                RawPacingData = challenge.RawPacing.Count > 0 ? challenge.RawPacing : null,
            }
        );
        if (isHere)
            game.StartGame();
        Reports.Send("ActivateChallenge", ("ChallengeID", challenge.ID));
        return RegionChallengePlayStatus.Success;
    }

    static void OnRegionLoaded(bool success, BundleLoadErrorType error)
    {
        TrackSystem.Instance!.OnLoadCompleted -= OnRegionLoaded;
        WorldInfo.UISystemController?.ShowFullScreenBlocker(false);
        // When loading fails, the first region is loaded instead: no run may begin there by itself.
        if (success)
            ZPWorldInfo.RunnerGame?.StartGame();
        else
            Activate(null);
    }

    /// <summary>
    /// Sets the challenge that the next runs count for, or none, and whose coins they use; false when the challenge is not open.
    /// </summary>
    static bool Activate(RegionChallengeData? challenge)
    {
        bool hadCoins = OwnCoins >= 0;
        Challenges.DeactivateChallenge();
        bool isActive = challenge is not null && Challenges.ActivateChallenge(challenge);
        if (OwnCoins >= 0)
            CoinSetManager.SharedInstance?.LoadCoinSetByIdAndMakePrimaryImmediately(OwnCoins);
        else if (hadCoins)
            CoinSetManager.SharedInstance?.LoadPreferredCoinSetAndMakePrimaryImmediately();
        return isActive;
    }

    /// <summary>The set of coins that the challenge uses; below 0 where the player keeps his own.</summary>
    static int OwnCoins => Challenges.ActiveChallenge?.GameSettings.CoinSetOverride ?? -1;

    /// <summary>Leaves a challenge that is over, so that the next run has neither its rules nor its region.</summary>
    public static void ExitEndedChallenge()
    {
        if (Challenges.ActiveChallenge?.IsActive(Time.UtcNow) == false)
            ExitChallenge();
    }

    /// <summary>Back to usual runs: in this region if the player may run here, else in his last one. Menus stay as they are.</summary>
    public static void ExitChallenge()
    {
        if (Challenges.ActiveChallenge is null || ZPWorldInfo.RunnerGame is not { } game)
            return;
        Activate(null);
        int here = game.Stage.NextRegion;
        bool stays = Regions.IsAvailableToPlay(here);
        int last = Player.LastPlayedRegion,
            own = Regions.IsAvailableToPlay(last) ? last : RegionManager.DefaultRegionID;
        if (!stays)
            WorldInfo.UISystemController?.CoverRegionLoad();
        game.Stage.SetGameType(new() { Region = stays ? here : own, LoadType = RegionLoadType.FrontEnd });
    }
}
