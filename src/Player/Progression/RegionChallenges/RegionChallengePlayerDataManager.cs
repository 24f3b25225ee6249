namespace Zephyrine;

/// <summary>What the player has done in the region challenges that he has met.</summary>
public sealed class RegionChallengePlayerDataManager : Record
{
    const int LongestHistory = 5;

    [Key("RCPPD", Always = true)]
    public List<RegionChallengePlayerProgress> PlayerProgressData = [];

    /// <summary>The last ones met, kept a while longer.</summary>
    [Key("MYPGD", Always = true)]
    public List<RegionChallengePlayerProgress> PlayerGCData = [];

    /// <summary>Those that are over and paid, for good: a clock that is set back brings none of them back.</summary>
    [Key("DONE")]
    public List<long> Settled = [];

    public RegionChallengePlayerProgress? GetRegionChallengePlayerProgress(long id) =>
        PlayerProgressData.Find(p => p.RegionChallengeId == id);

    public int GetRegionChallengeEarnedStatValue(long id) => GetRegionChallengePlayerProgress(id)?.EarnedStatValue ?? 0;

    public bool IsSettled(long id) =>
        Settled.Contains(id) || GetRegionChallengePlayerProgress(id)?.Has(RegionChallengePlayerProgress.Flags.Rewarded) == true;

    /// <summary>The player has taken part, and his reward waits or will come.</summary>
    public bool IsOwed(long id) => !IsSettled(id) && GetRegionChallengePlayerProgress(id)?.HasTakenPart == true;

    /// <summary>The record of a challenge; it is made when the player first meets it.</summary>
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
            // One that was rewarded there and is gone here would be rewarded again.
            else if (!theirs.Has(RegionChallengePlayerProgress.Flags.Rewarded) && !IsSettled(theirs.RegionChallengeId))
                PlayerProgressData.Add(theirs);
        }
    }
}
