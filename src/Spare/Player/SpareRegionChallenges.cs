namespace Zephyrine;

/// <summary>Goals as they are written, and what a device with reminders of its own could tell its player.</summary>
public static class SpareRegionChallenges
{
    /// <param name="Type">What analytics calls it.</param>
    public readonly record struct Notification(DateTime Time, string Text, string Type);

    extension(RegionChallengeData challenge)
    {
        /// <summary>The start tier and the goals of one scale; false when there are not as many rewards.</summary>
        public bool GetTiersWithStartAtScale(int inScaleIdx, out List<RegionChallengeTier> tiers)
        {
            tiers = [challenge.StartTier, .. challenge.Scale[inScaleIdx].GoalTiers];
            return tiers.Count == challenge.TierRewards.Count;
        }

        public string GetFallingBehindMsgWithChallName() =>
            RegionChallengeData.Say(challenge.LocNotMsgFallingBehind, "您落后了！玩 {0} 就有机会赢得最高奖金！", challenge.Title);

        public string GetCollectRewardMsgWithChallName() =>
            RegionChallengeData.Say(challenge.LocNotMsgCollectReward, "您在{0}中获奖！立即领取！", challenge.Title);

        public string GetNonPlayerReminderMsgWithTimeRemaining() =>
            RegionChallengeData.Say(challenge.LocNotMsgNonPlayerReminder, "不要错过最新的全球挑战，{0}", challenge.DaysLeft);
    }

    extension(RegionChallengeManager challenges)
    {
        /// <summary>
        /// All reminders that are due from now on: first of the running challenges, by their ends, then of those to come.
        /// </summary>
        public IEnumerable<Notification> GetLocalNotifications()
        {
            var now = Time.UtcNow;
            var known = challenges.Challenges.Where(static c => c.FullRequirementsMet).OrderBy(static c => c.EndDate).ToList();
            foreach (var challenge in known.Where(c => c.IsActive(now)))
            foreach (var notification in Remind(challenge, now))
                yield return notification;
            foreach (var challenge in known.Where(c => c.IsStartingInFuture(now)))
                yield return new(challenge.StartDate, challenge.GetNewMsgWithChallName(), "GlobalChallengeStartingReminder");
        }

        /// <summary>
        /// Hands the reminders to the device. This one has none, so they are only logged: the notice board tells the player instead.
        /// </summary>
        public void ScheduleLocalNotifications()
        {
            foreach (var (time, text, type) in challenges.GetLocalNotifications())
                KorvexLog.Log(nameof(RegionChallengeManager), "{0} at {1:u}: {2}", type, time, text);
        }
    }

    static IEnumerable<Notification> Remind(RegionChallengeData challenge, DateTime now)
    {
        var progress = GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID);
        int tier = progress is null ? -1 : RegionChallengeRewards.GetTierReached(challenge, progress);
        var again = now.AddSeconds(challenge.LocNotCfgSecondsToRemindPlayer);
        if (tier >= 0 && tier < challenge.TopTier && again < challenge.EndDate)
            yield return new(again, challenge.GetDailyLocMsgWithChallName(), "GlobalChallengeReminder");

        var first = now.AddSeconds(challenge.LocNotCfgSecondsToRemindNonPlayer);
        if (tier < 0 && first.AddDays(1) < challenge.EndDate)
            yield return new(first, challenge.GetNonPlayerReminderMsgWithTimeRemaining(), "GlobalChallengeNonPlayerReminder");

        var last = TimeSpan.FromSeconds(challenge.LocNotCfgSecondsBeforeEnd);
        if (now < challenge.EndDate - last)
            yield return new(
                challenge.EndDate - last,
                challenge.GetEndsInLocMsgWithChallNameAndTime(KorvexDateTimeHelper.GetCountDownString(last)),
                "GlobalChallengeAlmostEnded"
            );

        if (
            progress is not null
            && RegionChallengeScaleUpdater.GetTimeWhenPlayerTierProgressFalls(challenge, progress.EarnedStatValue) is { } fall
            && fall < challenge.EndDate
        )
            yield return new(fall, challenge.GetFallingBehindMsgWithChallName(), "GlobalChallengeReminder");

        if (challenge.GetReward(tier) is not null)
            yield return new(
                challenge.EndDate.AddSeconds(challenge.LocNotCfgRewardSecondsAfterEnd),
                challenge.GetCollectRewardMsgWithChallName(),
                "GlobalChallengeCollectRewardReminder"
            );
    }
}
