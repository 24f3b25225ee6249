using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine;

/// <summary>What the notice board says of the region challenge that runs: come and play, or hold your place.</summary>
public static class RegionChallengeAlerts
{
    const string FallTitle = "全球挑战",
        FallText = "你已经落后了!是时候迎头赶上了!";

    /// <summary>Numbers of these messages lie below those of all others; each challenge has two.</summary>
    const int FirstID = -1_000_000_000,
        Numbers = 400_000_000;

    static RegionChallengePlayerProgress ProgressOf(RegionChallengeData challenge) =>
        GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);

    /// <summary>Called after a run, and when the player comes back to the game.</summary>
    public static void Check()
    {
        // The page of the challenge is still locked for a new player.
        if (!FTUEManager.HasCompletedFTUEModule(FTUEModule.GlobalChallenges))
            return;
        if (ZPWorldInfo.RegionChallengeMgr.GetFeatureChallenge() is not { FullRequirementsMet: true } challenge)
            return;
        CheckTierFall(challenge);
        var progress = ProgressOf(challenge);
        if (progress.HasTakenPart)
            CallBack(challenge, progress);
        else
            Invite(challenge, progress);
    }

    /// <summary>Invites the player to a challenge: first as news, later with the time that is left.</summary>
    static void Invite(RegionChallengeData challenge, RegionChallengePlayerProgress progress)
    {
        if (progress.NagTime < challenge.StartDate)
            progress.NagTime = challenge.StartDate.AddSeconds(challenge.PopCfgSecondsToNag);
        if (progress.NagTime < Time.UtcNow)
            Add(
                challenge,
                () => progress.Has(Flags.Viewed) ? challenge.GetNonPlayerNagWithTimeRemaining() : challenge.GetNewMsgWithChallName(),
                () => !progress.HasTakenPart,
                () => progress.NagTime = Time.UtcNow.AddSeconds(challenge.PopCfgSecondsToNag)
            );
    }

    /// <summary>
    /// Reminds a player who has begun, but only when the challenge is nearly over, or he has stayed away from it for a while.
    /// </summary>
    static void CallBack(RegionChallengeData challenge, RegionChallengePlayerProgress progress)
    {
        var lastPhase = challenge.EndDate.AddSeconds(-challenge.LocNotCfgSecondsBeforeEnd);
        // The player last ran for the challenge, or was last reminded, at the nag time.
        bool isEnding = lastPhase < Time.UtcNow,
            isAway = progress.NagTime.AddSeconds(challenge.LocNotCfgSecondsToRemindPlayer) < Time.UtcNow;
        if (
            progress.LastTierCompleted >= challenge.TopTier
            || progress.Has(Flags.TierFallAlert)
            || !isAway && !(isEnding && progress.NagTime < lastPhase)
        )
            return;
        int runs = progress.TotalRuns;
        progress.NagTime = Time.UtcNow;
        Add(
            challenge,
            () =>
                isEnding
                    ? challenge.GetEndsInLocMsgWithChallNameAndTime(KorvexDateTimeHelper.GetCountDownString(challenge.TimeLeft))
                    : challenge.GetDailyLocMsgWithChallName(),
            () => progress.TotalRuns == runs
        );
    }

    /// <summary>The goals rise while the challenge runs, and may push the player down.</summary>
    static void CheckTierFall(RegionChallengeData challenge)
    {
        var progress = ProgressOf(challenge);
        if (!progress.HasTakenPart)
            return;
        challenge.RefreshTiers();
        progress.SetTier(RegionChallengeRewards.GetTierReached(challenge, progress));
        if (HasFallen())
            Add(challenge, static () => FallText, HasFallen, () => progress.Set(Flags.TierFallAlert, false), isFall: true);

        bool HasFallen() => progress.Has(Flags.TierFallAlert);
    }

    /// <param name="answered">The player has seen it.</param>
    static void Add(RegionChallengeData challenge, Func<string> text, Func<bool> isDue, Action? answered = null, bool isFall = false) =>
        ZPAlertManager.Current.AddAlert(
            new Reminder(
                FirstID - (int)(challenge.ID % Numbers) * 2 - (isFall ? 1 : 0),
                challenge.Title.Length > 0 ? challenge.Title : FallTitle,
                text,
                "拿下!",
                () => ZPWorldInfo.RegionChallengeMgr.GetFeatureChallenge()?.ID == challenge.ID && isDue(),
                RegionChallengeHelper.PushRegionChallengePage,
                answered
            )
            {
                Type = isFall ? AlertMessageType.RegionChallengeFallTier : AlertMessageType.RegionChallengePlayerNag,
            }
        );

    /// <summary>Tells the player on the challenge's page, at once and only once, that its goals have pushed him down.</summary>
    public static void ShowTierFall(RegionChallengeData challenge)
    {
        CheckTierFall(challenge);
        var progress = ProgressOf(challenge);
        if (!progress.Has(Flags.TierFallAlert))
            return;
        progress.Set(Flags.TierFallAlert, false);
        progress.NagTime = Time.UtcNow;
        WorldInfo.UISystemController?.Tell(FallTitle, FallText, "关闭");
    }
}
