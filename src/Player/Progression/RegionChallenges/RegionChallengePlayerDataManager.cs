namespace Zephyrine;

/// <summary>The player's progress in all region challenges.</summary>
public sealed class RegionChallengePlayerDataManager : Record
{
    const int LongestHistory = 5;

    [Key("RCPPD", Always = true)]
    public List<RegionChallengePlayerProgress> PlayerProgressData = [];

    /// <summary>The last finished challenges, kept a while longer.</summary>
    [Key("MYPGD", Always = true)]
    public List<RegionChallengePlayerProgress> PlayerGCData = [];

    /// <summary>
    /// The ids of challenges that are over and paid, kept for ever, so that setting the clock back does not bring them back.
    /// </summary>
    [Key("DONE")]
    public List<long> Settled = [];

    public RegionChallengePlayerProgress? GetRegionChallengePlayerProgress(long id) =>
        PlayerProgressData.Find(p => p.RegionChallengeId == id);

    public int GetRegionChallengeEarnedStatValue(long id) => GetRegionChallengePlayerProgress(id)?.EarnedStatValue ?? 0;

    public bool IsSettled(long id) =>
        Settled.Contains(id) || GetRegionChallengePlayerProgress(id)?.Has(RegionChallengePlayerProgress.Flags.Rewarded) == true;

    /// <summary>Whether the player has taken part, and still has a reward to get.</summary>
    public bool IsOwed(long id) => !IsSettled(id) && GetRegionChallengePlayerProgress(id)?.HasTakenPart == true;

    /// <summary>The player's record of a challenge, made when he first sees it.</summary>
    public RegionChallengePlayerProgress AddRegionChallengePlayerProgressRecord(RegionChallengeData challenge)
    {
        if (GetRegionChallengePlayerProgress(challenge.ID) is { } known)
            return known;
        RegionChallengePlayerProgress progress = new()
        {
            RegionChallengeId = challenge.ID,
            RegionChallengeEndDate = challenge.EndDate,
            ScoreMultiplier = ObjectivesManager.CalcScoreMultiplier(GameProfile.GetActiveUserData()),
            SystemRequirements = challenge.SystemRequirements,
        };
        PlayerProgressData.Add(progress);
        if (PlayerGCData.Count > 0 && PlayerGCData[^1].RegionChallengeId == challenge.ID)
            PlayerGCData.RemoveAt(PlayerGCData.Count - 1);
        PlayerGCData.Add(progress);
        return progress;
    }

    public void Remove(long id)
    {
        if (GetRegionChallengePlayerProgress(id) is not { } progress)
            return;
        if (progress.Has(RegionChallengePlayerProgress.Flags.Rewarded) && !Settled.Contains(id))
            Settled.Add(id);
        if (PlayerGCData.Count > LongestHistory)
            PlayerGCData.RemoveAt(0);
        PlayerProgressData.Remove(progress);
    }

    public override void MergeWith(Record other)
    {
        var copy = (RegionChallengePlayerDataManager)other;
        Settled = [.. Settled.Union(copy.Settled)];
        foreach (var theirs in copy.PlayerProgressData)
        {
            if (GetRegionChallengePlayerProgress(theirs.RegionChallengeId) is { } mine)
                mine.MergeWith(theirs);
            // If the other copy was already rewarded, its record was removed here after the payment: adding it would pay twice.
            else if (!theirs.Has(RegionChallengePlayerProgress.Flags.Rewarded) && !IsSettled(theirs.RegionChallengeId))
                PlayerProgressData.Add(theirs);
        }
    }
}
