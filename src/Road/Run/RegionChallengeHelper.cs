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

    /// <summary>Challenges lead only into regions that the player has; otherwise they let him run anywhere.</summary>
    public static bool RequireUnlockedRegion
    {
        get => _requireUnlockedRegion.Value;
        set => _requireUnlockedRegion.Value = value;
    }

    static RegionChallengeManager Challenges => ZPWorldInfo.RegionChallengeMgr;
    static RegionManager Regions => ZPWorldInfo.RegionMgr;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>The challenge that a button leads to: the one that runs, else the next one. False when there is none, or not for this player.</summary>
    /// <param name="pulses">It calls for attention: the player does not know it yet, or it is about to end.</param>
    public static bool DetermineQuickAccessState(out RegionChallengeData challenge, out bool isRunning, out bool pulses)
    {
        // The machine may have slept over all that were known when it fell asleep.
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

    /// <summary>The player has run for it before: he need not read its page again.</summary>
    public static bool CanPlayerQuickPlay() =>
        Challenges.GetFeatureChallenge() is { FullRequirementsMet: true } challenge
        && Player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID)?.HasTakenPart == true;

    /// <summary>What a challenge's button does: who knows the challenge runs at once, others read its page.</summary>
    public static void PlayOrShow()
    {
        if (!CanPlayerQuickPlay() || PlayChallenge(Challenges.GetFeatureChallenge(), isCovered: true) != RegionChallengePlayStatus.Success)
            PushRegionChallengePage();
    }

    /// <summary>Begins a run that counts for the challenge. Where another region is needed, it begins as soon as that one stands.</summary>
    /// <param name="isCovered">A splash hides the way there. Menus over it wait: a second press would lead elsewhere.</param>
    public static RegionChallengePlayStatus PlayChallenge(RegionChallengeData? challenge, bool isCovered = false)
    {
        if (challenge is null)
            return RegionChallengePlayStatus.MissingChallenge;
        if (ZPWorldInfo.RunnerGame is not { } game || TrackSystem.Instance is not { } track)
            return RegionChallengePlayStatus.ActivateFailed;
        // What it needs may lie in a newer version of the region.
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
        // After a failure another region follows, and nothing must begin there by itself.
        if (success)
            ZPWorldInfo.RunnerGame?.StartGame();
        else
            Activate(null);
    }

    /// <summary>From now on runs count for a challenge, or for none, and have its coins or the player's; false when it is not open.</summary>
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

    /// <summary>Below 0 where there is no challenge, or one that leaves the player his.</summary>
    static int OwnCoins => Challenges.ActiveChallenge?.GameSettings.CoinSetOverride ?? -1;

    /// <summary>One that is over lends no run its rules or its region any more.</summary>
    public static void ExitEndedChallenge()
    {
        if (Challenges.ActiveChallenge?.IsActive(Time.UtcNow) == false)
            ExitChallenge();
    }

    /// <summary>Back to usual runs: in this region when the player may run here, else in his own. Menus stay as they are.</summary>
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
