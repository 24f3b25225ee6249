namespace Zephyrine;

/// <summary>The goals of a challenge change while it runs: from one scale towards the next, in steps of six hours.</summary>
public static class RegionChallengeScaleUpdater
{
    public static readonly TimeSpan UpdateRate = TimeSpan.FromHours(6);

    /// <summary>Goals up to this value are not rounded.</summary>
    const int LargestExact = 100;

    /// <summary>The present scale, and the share of the way from it to the next one, from 0 to 1.</summary>
    public static (int Scale, float Share) CalcScaleAtTime(DateTime time, RegionChallengeData challenge)
    {
        var scales = challenge.Scale;
        double elapsed = Math.Floor(Math.Max(0, (time - challenge.StartDate) / UpdateRate)) * UpdateRate.TotalSeconds;
        int next = time >= challenge.EndDate ? -1 : scales.FindIndex(scale => elapsed < scale.ChallengeTimeInSeconds);
        if (next < 0)
            return (scales.Count - 1, 0);
        if (next == 0)
            return (0, 0);
        double from = scales[next - 1].ChallengeTimeInSeconds;
        return (next - 1, (float)((elapsed - from) / (scales[next].ChallengeTimeInSeconds - from)));
    }

    /// <summary>The tier for taking part, and the goals at a time.</summary>
    public static List<RegionChallengeTier> CalcTiersAtTime(DateTime time, RegionChallengeData challenge)
    {
        var (scale, share) = CalcScaleAtTime(time, challenge);
        var tiers = challenge.Scale[scale].GoalTiers;
        var now =
            scale == challenge.Scale.Count - 1
                ? tiers
                : tiers.Zip(challenge.Scale[scale + 1].GoalTiers, (from, to) => With(from, Blend(from, to, share)));
        return [challenge.StartTier, .. challenge.GrowsWithMultiplier ? now.Select(tier => Grow(tier, GetMultiplier(challenge))) : now];
    }

    static int GetMultiplier(RegionChallengeData challenge)
    {
        var player = GameProfile.GetActiveUserData();
        return player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID)?.ScoreMultiplier
            ?? ObjectivesManager.CalcScoreMultiplier(player);
    }

    static RegionChallengeTier Grow(RegionChallengeTier tier, int multiplier) =>
        With(tier, ObjectivesManager.GrowPoints(tier.TierGoalStatValue, multiplier));

    /// <summary>When a goal grows above the player's value, so that he loses a tier; null when he keeps it.</summary>
    public static DateTime? GetTimeWhenPlayerTierProgressFalls(RegionChallengeData challenge, int inEarnedStatValue)
    {
        int tier = challenge.GetHighestTier(inEarnedStatValue);
        if (tier <= 0)
            return null;
        // The last step is the end of the challenge, when its last goals decide.
        for (var time = challenge.StartDate; time - challenge.EndDate < UpdateRate; time += UpdateRate)
            if (time > Time.UtcNow && CalcTiersAtTime(time, challenge)[tier].TierGoalStatValue > inEarnedStatValue)
                return time < challenge.EndDate ? time : challenge.EndDate;
        return null;
    }

    static int Blend(RegionChallengeTier from, RegionChallengeTier to, float share) =>
        RoundTierStatValue(from.TierGoalStatValue + (int)MathF.Round((to.TierGoalStatValue - from.TierGoalStatValue) * share));

    static RegionChallengeTier With(RegionChallengeTier tier, int goal) =>
        new()
        {
            TierGoalStatValue = goal,
            TierTitle = tier.TierTitle,
            TierTickCount = tier.TierTickCount,
        };

    /// <summary>Rounds a goal to the upper half of its digits, so that it is easy to read.</summary>
    /// <param name="inGetCeiling">Adds a step, even for a value that needed no rounding.</param>
    public static int RoundTierStatValue(int value, bool inGetCeiling = false)
    {
        if (value <= LargestExact)
            return value;
        int grid = 1;
        for (int digits = value; digits > 0; digits /= 100)
            grid *= 10;
        return value - value % grid + (inGetCeiling ? grid : 0);
    }
}
