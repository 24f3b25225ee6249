/*
 * Pays region challenge rewards by tier number, where 0 is taking part and -1 is no tier at all.
 * AwardTiers serves the time after a run, AwardChallenge the end of the challenge; both pass
 * through GetTierReached to Award, which hands a marked copy to RewardDataManager. With
 * InstantRewards, PaidTiers in the player's progress is the next tier to pay, so the end pays only
 * what the runs left open. Without it, one reward comes at the end.
 */
using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine;

/// <summary>Gives the rewards of region challenges, once for each tier.</summary>
public static class RegionChallengeRewards
{
    /// <summary>
    /// The highest tier that the player has reached. Taking part reaches the first one, and a tier that was paid is not lost.
    /// </summary>
    public static int GetTierReached(RegionChallengeData challenge, RegionChallengePlayerProgress progress)
    {
        // PaidTiers counts from tier 0: at 3, tiers 0 to 2 are paid and this gives 2. The cap
        // keeps it within the challenge's tiers.
        int paid = challenge.InstantRewards ? Math.Min(progress.PaidTiers - 1, challenge.TopTier) : -1;
        // Goals can grow while a challenge runs, so the earned value alone may yield a lower tier
        // than before; the largest of the three counts.
        return Math.Max(progress.HasTakenPart ? 0 : -1, Math.Max(paid, challenge.GetHighestTier(progress.EarnedStatValue)));
    }

    /// <summary>The same for the present player; -1 when he has no progress.</summary>
    public static int GetTierReached(RegionChallengeData challenge) =>
        GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID) is { } progress
            ? GetTierReached(challenge, progress)
            : -1;

    /// <summary>After a run: gives the rewards of new tiers, if the challenge does not pay only at its end.</summary>
    public static List<RewardData> AwardTiers(PlayerStats player, RegionChallengeData challenge)
    {
        var players = player.RegionChallengePlayerDataMgr;
        // IsOwed has to come first, as the progress is then taken to exist.
        return challenge.InstantRewards && players.IsOwed(challenge.ID)
            ? AwardNewTiers(player, challenge, players.GetRegionChallengePlayerProgress(challenge.ID)!, isAfterRun: true)
            : [];
    }

    static List<RewardData> AwardNewTiers(
        PlayerStats player,
        RegionChallengeData challenge,
        RegionChallengePlayerProgress progress,
        bool isAfterRun
    )
    {
        List<RewardData> rewards = [];
        // The tier reached is read once, before PaidTiers moves. With PaidTiers 1 and tier 3
        // reached, it pays 1, 2 and 3 and leaves PaidTiers at 4.
        for (int reached = GetTierReached(challenge, progress); progress.PaidTiers <= reached; progress.PaidTiers++)
        {
            int tier = progress.PaidTiers;
            // Adds one entry for each tier paid, even one without a reward, which gets -1.
            progress.PaidRewards.Add(challenge.GetReward(tier) is { } reward ? challenge.TierRewards[tier].Rewards.IndexOf(reward) : -1);
            rewards.AddRange(Award(player, challenge, tier, isAfterRun));
        }
        return rewards;
    }

    /// <summary>Gives all open rewards of a challenge that is over, and closes it for good.</summary>
    public static List<RewardData> AwardChallenge(PlayerStats player, RegionChallengeData challenge)
    {
        if (!player.RegionChallengePlayerDataMgr.IsOwed(challenge.ID))
            return [];
        var progress = player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID)!;
        // Must precede GetTierReached, which measures the earned value against the tiers.
        challenge.RefreshTiers();
        int reached = GetTierReached(challenge, progress);
        progress.Set(Flags.Rewarded, true);
        // With tier 3 reached and PaidTiers 2, the instant kind pays 2 and 3; the other pays tier
        // 3 alone, nothing for those below.
        var rewards = challenge.InstantRewards
            ? AwardNewTiers(player, challenge, progress, isAfterRun: false)
            : Award(player, challenge, reached, isAfterRun: false);
        player.RegionChallengesCompeted++;
        GoalManager.UpdateStatValueByType(ObjectiveType.RegionChallenges);
        if (reached == challenge.TopTier)
        {
            player.RegionChallengesTopTier++;
            GoalManager.UpdateStatValueByType(ObjectiveType.RegionChallengesTopTierCompleted);
        }
        Reports.Send("GlobalChallenge_Rewarded", [("Tier", reached), .. challenge.Describe()]);
        WorldInfo.RegionChallengeMgr.RemoveExpiredChallenges();
        ZPPersistentData.Instance.SetPendingSerialize();
        return rewards;
    }

    static string Praise(RegionChallengeData challenge, int tier) =>
        tier > 0 && tier <= challenge.TopTier ? $"您已经完成了 {challenge.CurrentTiers[tier].TierTitle}" : "感谢参与";

    static List<RewardData> Award(PlayerStats player, RegionChallengeData challenge, int tier, bool isAfterRun)
    {
        // The marks below go on the copy, not on the challenge's own reward.
        if (challenge.GetReward(tier)?.Copy() is not { } reward)
            return [];
        reward.AwardedFor = RewardData.Reason.GlobalChallenge;
        if (isAfterRun)
            reward.Note = Strings.Say(tier == 0 ? "Global Challenge Participation Reward!" : "Global Challenge Tier {0} Reward!", tier);
        string reason = isAfterRun ? "GlobalChallengesCompletedRewards" : $"{challenge.Title}-GCReward: {challenge.ID}";
        var given = RewardDataManager.AwardRewards([reward], player, reason, inPostGameReward: isAfterRun);
        if (isAfterRun)
            return given;
        string title = challenge.Title.Length > 0 ? challenge.Title : Strings.Say("Global Challenge");
        // A chest gives several rewards.
        foreach (var one in given)
            (one.AwardedFor, one.Title, one.SubNote) = (reward.AwardedFor, title, Praise(challenge, tier));
        return given;
    }
}
